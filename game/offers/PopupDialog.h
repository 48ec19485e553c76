#pragma once
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/WidgetPrefabs.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/offers/Popup.h"
#include "game/ui/Question.h"

namespace pyxa {

class Timer;

struct PopupWidgetData {
    DynamicPopupData PopUp;
    PicturePtr Picture;
    std::shared_ptr<Timer> EndsWith;  // none: it has time
    std::function<void(DynamicPopupCloseArgs)> Callback;
};

class PopupWidget : public BasicCanvasWidget {
public:
    Ref<ButtonWidget> DismissButton;
    std::vector<Ref<Button>> PricePoints;
    std::vector<Ref<ButtonWidget>> ActionButtons;
};

// The casino's picture, and on it what can be pressed: cards with what they sell for play money, buttons with what they
// give.
class PopupWidgetController : public QuestionController<PopupWidget, PopupWidgetData, DynamicPopupCloseArgs> {
public:
    void onUpdate() override;

private:
    void onCreated() override;
    void showPricePoints();
    void addActionButtons(float middle, std::size_t count);
    void addReward(const DynamicPopupActionButtonData& button, float x, float room);
    void addTimer();
    void onPricePoint(Button& card);
    void pressFirst() { press(0); }
    void pressSecond() { press(1); }
    void press(std::size_t button);
    void dismiss() { answer({}); }
    DynamicPopupCloseArgs silence() const override { return {}; }

    Inject<class StoreModel> _store{this};
    Ref<SceneObject> _prices;
    Ref<Label> _time;
    std::pair<int, float> _shownEdition;  // of the store
};

void registerPopupDialog(WidgetPrefabs& widgets);

}  // namespace pyxa
