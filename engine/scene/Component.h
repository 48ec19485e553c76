#pragma once
#include <cstdint>

#include "engine/base/Living.h"
#include "engine/base/Members.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Scheduler.h"

namespace engine {

class SceneObject;
class World;

// A part of a scene object: what it shows or does. Derived classes override the callbacks they need;
// the world calls only those. A component's routines end with it, or when its object is switched off.
class Component : public Living {
public:
    SceneObject& object() const { return *_object; }
    World& world() const;

    bool enabled() const { return _enabled; }
    void setEnabled(bool enabled);
    bool isActive() const;  // enabled, on an object that is active with all its ancestors
    void destroy();         // at the end of the frame

    RoutineHandle start(Routine routine);
    void stopAllRoutines();

    // What a template or a tuning file sets on it, listed once. References that nobody set get stand-ins.
    virtual void members(Members& members) {}

    virtual void onCreate() {}      // at once when added, or when the object is first switched on
    virtual void onEnable() {}      // each time it becomes active
    virtual void onStart() {}       // once, in a later frame before the first update
    virtual void onUpdate() {}      // each frame
    virtual void onAnimate() {}     // each frame, after the routines
    virtual void onLateUpdate() {}  // each frame, after everything else has moved
    virtual void onDisable() {}
    virtual void onDestroy() {}

protected:
    // What the drawing pass looks for; components that it doesn't concern have none.
    enum class Role : std::uint8_t { None, Graphic, Canvas, Group, Clip };
    Role role = Role::None;

private:
    friend class SceneObject;
    friend class Scheduler;
    friend class Stage;
    friend class World;

    // The phases of a frame that a class takes part in.
    enum Phase { Start, Update, Animate, LateUpdate, PhaseCount };
    template <class T>
    static constexpr std::uint8_t phasesOf() {
        using Callback = void (Component::*)();
        return static_cast<std::uint8_t>((!std::is_same_v<decltype(&T::onStart), Callback> << Start) |
                                         (!std::is_same_v<decltype(&T::onUpdate), Callback> << Update) |
                                         (!std::is_same_v<decltype(&T::onAnimate), Callback> << Animate) |
                                         (!std::is_same_v<decltype(&T::onLateUpdate), Callback> << LateUpdate));
    }

    void updateState();

    SceneObject* _object = nullptr;
    Strand* _routines = nullptr;
    std::size_t _places[PhaseCount];  // in the world's lists
    std::uint8_t _phases = 0;
    bool _enabled = true;
    bool _isCreated = false;
    bool _isLive = false;  // between onEnable and onDisable
    bool _isStarted = false;
    bool _isDoomed = false;
};

}  // namespace engine
