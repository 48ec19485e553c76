/*
 * A popup that presents a newly opened world and reports whether the player wants to go there. The
 * data names the world and takes the answer, the widget holds the buttons, and the controller
 * turns a press on either into that bool.
 */
#pragma once
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/WidgetPrefabs.h"
#include "game/ui/Question.h"

namespace pyxa {

struct WorldOpenedWidgetData {
    std::string WorldId;
    std::function<void(bool takesTour)> Callback;
};

class WorldOpenedWidget : public BasicCanvasWidget {
public:
    Ref<ButtonWidget> CloseButton, TakeTourButton;
};

// Celebrates a world that has opened, shows one after another what it brings, and offers the way there.
class WorldOpenedController : public QuestionController<WorldOpenedWidget, WorldOpenedWidgetData, bool> {
    void onCreated() override;
    void onWidgetSeen(Widget&) override { playSound("world_opened"); }
    void onWidgetActivated(Widget& widget) override;
    Routine showBenefits();
    void takeTour() { answer(true); }
    void close() { answer(false); }
    bool silence() const override { return false; }

    Inject<struct GlobalBenefitsData> _player{this};
    Inject<class WorldMapSubSystem> _worldMap{this};
    // Filled in onCreated in the order of showing, all hidden at first; showBenefits wakes them.
    std::vector<Ref<SceneObject>> _benefits;
};

void registerWorldOpenedPopup(WidgetPrefabs& widgets);

}  // namespace pyxa
