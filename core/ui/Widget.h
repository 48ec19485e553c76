#pragma once
#include "engine/base/Event.h"
#include "engine/base/Sound.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Task.h"
#include "engine/scene/Wait.h"

namespace pyxa {

using namespace engine;

PYXA_ENUM(WidgetState, int, Deactivated, ActivatingTransition, Activated, DeactivatingTransition);

// A part of the screen that may ask for sounds. The request climbs from part to part up to the widget's controller,
// which plays it.
class WidgetPart : public Component {
public:
    Event<const Sound&> OnSoundPlay;

    void playSound(const Sound& sound);
};

// What the player sees of a dialog, a screen or a panel. It shows and hides itself and tells what the player does; all
// else is the work of its controller. Nearly all widgets derive from BasicCanvasWidget.
//
// A new widget is hidden. It comes with `activate` and goes for good with `dismiss`, which destroys its object.
class Widget : public WidgetPart {
public:
    Event<Widget&> OnActivationBegin;
    Event<Widget&> OnSeen;  // for the first time: its pictures are there, and it comes
    Event<Widget&> OnActivated;
    Event<Widget&> OnDeactivationBegin;
    Event<Widget&> OnDeactivated;
    Event<Widget&> OnDismissed;  // once, however it went

    float DelayWhenIgnoreClose = 1;   // seconds in which a press that was meant for something else doesn't close it
    bool CoversPurse = false;         // it is seen once all that flies there has been counted
    double NotBefore = 0;             // when that is
    bool NeverLockingWidget = false;  // leaves the layers behind it open to the player

    void activate(bool animated = true);
    void deactivate(bool animated = true);
    void dismiss(bool animated = true);

    WidgetState state() const { return _state; }
    bool isDismissed() const { return _isDismissed; }
    bool isInLockingState() const;
    bool isTooNewToClose() const;

    void members(Members& m) override;
    void onCreate() final;
    void onDestroy() final;

protected:
    void see();  // from now on
    virtual void onCreated() {}
    virtual void onDestroyed() {}
    virtual Routine activate_co(bool animated) = 0;
    virtual Routine deactivate_co(bool animated) = 0;

private:
    bool mayDo(std::string_view attempt) const;
    void begin(Routine transition);
    bool setState(WidgetState state);
    Routine activateInternal_co(bool animated);
    Routine deactivateInternal_co(bool animated);
    Routine dismiss_co(bool animated);
    void end();

    WidgetState _state = WidgetState::Deactivated;
    RoutineHandle _transition;
    std::optional<double> _seenAt;
    bool _isDismissed = false;
    bool _hasEnded = false;
};

// A widget as whoever presented it holds it. It reads as absent once the widget is gone:
//
//   auto paytable = _uiManager->presentWidget("Paytable", Additive | Animated, PaytableWidgetData{bet});
//   co_await waitForWidgetDismissed(paytable);
using WidgetMonitor = Ref<Widget>;

inline auto waitForWidgetDismissed(WidgetMonitor widget) {
    return until([widget = std::move(widget)] { return !widget; });
}

}  // namespace pyxa
