#pragma once
#include "app/session/ShellSignals.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/WidgetPrefabs.h"
#include "game/ui/Question.h"
#include "game/ui/Rewards.h"

namespace pyxa {

// How a gift bag looks, from the smallest to the largest.
struct GiftLook {
    std::string_view key, role, color, ribbon, title, sound;
    float size;

    static const GiftLook& of(std::string_view key);  // one of ResourcesKeys::GIFTS
};

struct GiftWidgetData {
    std::string Gift;  // one of ResourcesKeys::GIFTS
    std::int64_t Credits = 0;
    std::int64_t BingoBalls = 0;
    std::function<void(Vec2)> Callback;  // where the coins were seen last
};

class GiftWidget : public BasicCanvasWidget {
public:
    Ref<SceneObject> Bag, Ribbon;
    Ref<Label> CreditsText, HintText;
    Ref<ButtonWidget> TapArea;
};

// A gift that trembles until the player opens it, or by itself.
class GiftWidgetController : public QuestionController<GiftWidget, GiftWidgetData, Vec2> {
    void onCreated() override;
    void onWidgetSeen(Widget& widget) override { start(open()); }
    Routine open();
    void showBalls();
    void press() { _isPressed = true; }
    void onSpaceBar(const SpaceBarSignalArgs& args) { _isPressed = _isPressed || !args.IsDown; }
    Vec2 silence() const override { return {640, 360}; }

    Inject<SpaceBarSignal> _spaceBarSignal{this};
    bool _isPressed = false;
};

void registerGiftDialog(WidgetPrefabs& widgets);

}  // namespace pyxa
