#pragma once
#include "app/session/ShellSignals.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/WidgetPrefabs.h"
#include "engine/ui/Image.h"
#include "game/tutorial/Glim.h"
#include "game/ui/Question.h"

namespace pyxa {

// Something that Glim says. What it is about lies in the light, all else in the dark.
struct HostLine {
    std::string Text;
    std::string Hint;        // what to do, in smaller letters
    Ref<SceneObject> About;  // none: nothing in particular
    float Pause = 3;         // seconds to read it; a press ends it earlier
    std::function<void()> Begun = {};
};

struct HostData {
    std::vector<HostLine> Lines;
    bool IsPressAwaited = false;         // on what the last line is about
    std::function<void()> Skipped;       // the player knows all this
    std::function<void(bool)> Callback;  // whether they have listened to the end
};

class HostWidget : public BasicCanvasWidget {
public:
    Ref<Image> Dusk;
    Ref<Glim> Host;
    Ref<SceneObject> Arrow;
    Ref<ButtonWidget> TapArea, Place, SkipButton;
};

// Glim comes, speaks and flies to what it has shown. Whoever is in a hurry presses anywhere.
class HostController : public QuestionController<HostWidget, HostData, bool> {
public:
    void onUpdate() override;

private:
    void onCreated() override;
    void onMoved(const WorldNavigationMoveArgs&) { answer(false); }  // what this is about is out of sight
    void onWidgetSeen(Widget&) override { _telling = start(tell()); }
    Routine tell();
    const SceneObject* find(const Ref<SceneObject>& about);
    Routine light(const SceneObject* about);
    void stand();
    Routine say(HostLine line);
    float roomForWords() const;
    Ref<Label> write(const std::string& text, const std::string& hint);
    void placeSkip();
    void onTapped() { _isTapped = true; }
    void onPressed() { start(leave()); }
    Routine leave();
    void onSkipped();
    bool silence() const override { return false; }

    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};

    RoutineHandle _telling;
    std::size_t _line = 0;     // that is said; behind the last one Glim leaves
    Vec2 _fitted;              // screen
    Ref<SceneObject> _screen;  // where there is what the line is about
    std::string _name;         // of that
    Ref<SceneObject> _speech, _hint;
    Rect _place;      // that is lit, counted from the middle of the screen
    Rect _seen;       // the same on the screen
    float _side = 1;  // to which Glim looks; -1: the left
    bool _isTapped = false;
};

// Ends with whether the player has listened to the end, or with an error where Glim can't come.
std::shared_ptr<Operation<bool>> speak(PyxaUISubsystem& uiManager, HostData data);

void registerHostDialog(WidgetPrefabs& widgets);

}  // namespace pyxa
