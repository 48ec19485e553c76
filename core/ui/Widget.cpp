/*
 * Takes a widget through its states, from hidden to shown and back, and ends it once. activate(),
 * deactivate() and dismiss() first ask mayDo(); then begin() stops the transition that runs and
 * starts theirs, which waits for the derived class's activate_co() or deactivate_co() between two
 * calls of setState(). A change of state is told at once, and a listener may start another
 * transition from there. Both dismiss() and onDestroy() lead to end().
 */
#include "core/ui/Widget.h"

#include "core/logging/LogMan.h"
#include "engine/scene/World.h"

namespace pyxa {
namespace {

ILog& log() {
    static ILog& log = LogMan::getClassLogger<Widget>();
    return log;
}

}  // namespace

void WidgetPart::playSound(const Sound& sound) {
    OnSoundPlay(sound);
    // The search starts at the parent, so that a part doesn't hand the sound to itself.
    const SceneObject* above = object().parent();
    if (auto* part = above ? above->getInParents<WidgetPart>() : nullptr) part->playSound(sound);
}

void Widget::members(Members& m) {
    m("DelayWhenIgnoreClose", DelayWhenIgnoreClose)("NeverLockingWidget", NeverLockingWidget);
}

void Widget::onCreate() {
    try {
        onCreated();
        deactivate(false);
    } catch (const std::exception& error) {
        log().e("Widget exception in onCreated(). Exception message: {0}", {error.what()});
        _isDismissed = true;
        end();
    }
}

bool Widget::isInLockingState() const {
    return !NeverLockingWidget && (_state == WidgetState::ActivatingTransition || _state == WidgetState::Activated);
}

bool Widget::isTooNewToClose() const {
    return !_seenAt || world().time().now - *_seenAt < DelayWhenIgnoreClose;
}

// Whoever was only covered comes back without a fanfare.
void Widget::see() {
    if (_seenAt) return;
    _seenAt = world().time().now;
    OnSeen(*this);
}

void Widget::activate(bool animated) {
    if (mayDo("activate")) begin(activateInternal_co(animated));
}

void Widget::deactivate(bool animated) {
    if (mayDo("deactivate")) begin(deactivateInternal_co(animated));
}

void Widget::dismiss(bool animated) {
    if (!mayDo("dismiss")) return;
    // Set before the transition begins, so that mayDo() turns down a listener that would activate
    // the widget again and thereby stop its dismissal.
    _isDismissed = true;
    begin(dismiss_co(animated));
}

bool Widget::mayDo(std::string_view attempt) const {
    const bool isDestroyed = object().isDoomed();
    if (!isDestroyed && !_isDismissed) return true;
    log().w("You are trying to {0} already {1} widget: {2}",
            {attempt, isDestroyed ? "destroyed" : "dismissed", object().name});
    return false;
}

void Widget::begin(Routine transition) {
    _transition.stop();
    const RoutineHandle begun = start(std::move(transition));
    if (begun.isRunning()) _transition = begun;  // else who heard of its end may have begun the next
}

Routine Widget::activateInternal_co(bool animated) {
    if (!setState(WidgetState::ActivatingTransition)) co_return;
    co_await activate_co(animated);
    setState(WidgetState::Activated);
}

Routine Widget::deactivateInternal_co(bool animated) {
    if (!setState(WidgetState::DeactivatingTransition)) co_return;
    co_await deactivate_co(animated);
    setState(WidgetState::Deactivated);
}

Routine Widget::dismiss_co(bool animated) {
    // Even if a listener makes the hiding give up early, the widget still ends.
    co_await deactivateInternal_co(animated);
    end();
}

// Whoever hears of it may have another wish: then it isn't so any more.
bool Widget::setState(WidgetState state) {
    if (_state != state) {
        _state = state;
        // These stand in the order of WidgetState, whose value is the index.
        const Event<Widget&>* events[] = {&OnDeactivated, &OnActivationBegin, &OnActivated, &OnDeactivationBegin};
        (*events[static_cast<int>(state)])(*this);
    }
    return _state == state;
}

void Widget::end() {
    // Destroying the object brings onDestroy(), which calls this again; the flag keeps OnDismissed
    // to a single time.
    if (std::exchange(_hasEnded, true)) return;
    OnDismissed(*this);
    object().destroy();
}

void Widget::onDestroy() {
    onDestroyed();
    end();
}

}  // namespace pyxa
