#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/InputEvent.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scheduler.h"
#include "engine/scene/Tweens.h"

namespace engine {

// The game's time, fixed at the start of each frame.
struct Time {
    double now = 0;          // seconds of game time since the run began; stands still while scale is 0
    double unscaledNow = 0;  // the same, whatever the scale
    double begun = 0;        // when this frame did, by the clock outside the game
    double sceneStart = 0;   // when the current scene was loaded, in game time
    float delta = 0;         // of this frame
    float unscaledDelta = 0;
    float smoothDelta = 0;  // evened out over some frames, for what scrolls
    float scale = 1;
    std::uint64_t frame = 0;
};

// Everything that lives during one run: the scene, its time and its routines. Each call of step is one frame:
// input, starts, updates, tweens, routines and tasks, animations, late updates, end-of-frame waits, destruction.
// What a callback throws is logged, and the frame goes on.
class World {
public:
    World();
    ~World();
    World(const World&) = delete;
    static World& current();

    void step(float seconds, const std::vector<InputEvent>& input = {});

    SceneObject& addRoot(std::string name);
    const std::vector<std::unique_ptr<SceneObject>>& roots() const { return _roots; }
    SceneObject* find(std::string_view name) const;
    SceneObject* findByTag(std::string_view tag) const;

    const Time& time() const { return _time; }
    void setTimeScale(float scale) { _time.scale = scale; }
    Tweens& tweens() { return _tweens; }

    // The screen must not go dark in this frame, though nobody touches anything.
    void keepScreenAwake() { _screenAwakeFrame = _time.frame; }
    bool isScreenKeptAwake() const { return _screenAwakeFrame == _time.frame; }

    // Begins anew: drops every routine and task, destroys the scene at the end of the frame and then calls build.
    void reload(std::function<void()> build);
    // Ends everything that lives here, while stage and sound are still there for its last wishes.
    void end();

    Event<const InputEvent&> input;

private:
    friend class Component;
    friend class SceneObject;
    using Callback = void (Component::*)();

    void guard(Component& component, Callback callback);
    void enlist(Component& component);
    void delist(Component& component);
    void runPhase(Component::Phase phase, Callback callback);
    void destroyDoomed();
    void destroyComponent(Component& component);
    void destroyTree(SceneObject& object);

    Time _time;
    std::uint64_t _screenAwakeFrame = 0;
    Scheduler _scheduler;
    Tweens _tweens;
    std::vector<std::unique_ptr<SceneObject>> _roots;
    std::vector<Component*> _phases[Component::PhaseCount];  // with gaps, closed after each phase
    std::vector<Ref<SceneObject>> _doomed;
    std::vector<Ref<Component>> _doomedComponents;
    std::function<void()> _rebuild;
    bool _isEnding = false;
};

}  // namespace engine
