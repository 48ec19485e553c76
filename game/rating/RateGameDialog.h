#pragma once
#include <array>

#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/WidgetPrefabs.h"
#include "engine/ui/Image.h"
#include "game/ui/Question.h"

namespace pyxa {

struct RateGameDialogData {
    std::int64_t BasicCredits = 0;                     // for any answer
    std::function<void(std::optional<int>)> Callback;  // the stars, 0 without any; nothing from who doesn't answer
};

// How many stars does the player give the game?
class RateGameDialogWidget : public BasicCanvasWidget {
public:
    static constexpr int STARS = 5;

    std::array<Ref<Button>, STARS> Stars;
    Ref<Label> Reward;
    Ref<ButtonWidget> Submit, Close;
};

class RateGameDialogController
    : public QuestionController<RateGameDialogWidget, RateGameDialogData, std::optional<int>> {
    void onCreated() override;
    void onStar(Button& star);
    void submit() { answer(_rating); }
    void close() { answer(silence()); }
    std::optional<int> silence() const override { return std::nullopt; }

    int _rating = 0;
};

void registerRateGameDialog(WidgetPrefabs& widgets);

}  // namespace pyxa
