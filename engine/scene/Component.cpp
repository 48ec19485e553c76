/*
 * Turns the switches on a component and its object into matching callbacks. Enabling and
 * activation both end in updateState(), which calls on the world only when the live state has
 * changed.
 */
#include "engine/scene/Component.h"

#include "engine/base/ClassName.h"
#include "engine/base/Console.h"
#include "engine/scene/World.h"

namespace engine {

World& Component::world() const {
    return _object->world();
}

void Component::setEnabled(bool enabled) {
    _enabled = enabled;
    updateState();
}

bool Component::isActive() const {
    return _enabled && !_isDoomed && _object->activeInHierarchy();
}

void Component::destroy() {
    if (_isDoomed || _object->isDoomed()) return;
    _isDoomed = true;
    world()._doomedComponents.emplace_back(*this);
}

RoutineHandle Component::start(Routine routine) {
    if (!_object->activeInHierarchy()) {
        console::write(console::Level::Warning, className(typeid(*this)) + " on " + _object->name +
                                                    " is switched off and can't start a routine");
        return {};
    }
    return Scheduler::current().start(std::move(routine), this);
}

void Component::stopAllRoutines() {
    Scheduler::current().stopAll(*this);
}

void Component::updateState() {
    if (!_isCreated && !_isDoomed && _object->activeInHierarchy()) {
        // Set before the callback, so that an onCreate that calls setEnabled() doesn't create it
        // twice. A disabled component is created too.
        _isCreated = true;
        world().guard(*this, &Component::onCreate);
    }
    // Worked out after onCreate, which may have disabled the component.
    const bool live = _isCreated && isActive();
    if (live == _isLive) return;
    _isLive = live;
    live ? world().enlist(*this) : world().delist(*this);
    world().guard(*this, live ? &Component::onEnable : &Component::onDisable);
}

}  // namespace engine
