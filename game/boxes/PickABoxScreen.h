#pragma once
#include "core/operations/Operation.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/WidgetPrefabs.h"
#include "game/boxes/GiftBox.h"

namespace pyxa {

class PyxaUISubsystem;

class PickABoxWidget : public BasicCanvasWidget {
public:
    Ref<SceneObject> Stage, Background, Picks, Level, Hidden, Ball;
    Ref<CanvasGroup> Field;  // of boxes
    Ref<Label> TimeText, BallsText;
    Ref<ButtonWidget> CloseButton, SpinButton;
    std::vector<Ref<GiftBox>> Boxes;
};

// The gift boxes on their stage, which the player may leave at any moment. Each pick opens one, and what was in it
// flies to its counter; behind the last box the next level begins. Coins and level stay in sight above.
class PickABoxController : public WidgetController<PickABoxWidget> {
public:
    void onUpdate() override;

private:
    void onCreated() override;
    void onWidgetActivated(Widget& widget) override { start(entice()); }
    void onBoxClicked(GiftBox& box);
    void showLevel();
    void showBoxes();
    void showPicks();
    void showHidden();
    Routine pick(GiftBox& box);
    Routine celebrateLevel();
    Routine entice();

    Inject<class MiniGamePickABox> _boxes{this};
    Inject<class MiniGameSubsystem> _game{this};
    Inject<class CasinoPictures> _pictures{this};
    Inject<class PlayerResources> _resources{this};
    Inject<class ScreenPositionsModel> _screenPositions{this};
    RoutineHandle _picking;
};

std::shared_ptr<Operation<>> showBoxes(PyxaUISubsystem& uiManager);  // done when they have gone
void registerPickABox(WidgetPrefabs& widgets);

}  // namespace pyxa
