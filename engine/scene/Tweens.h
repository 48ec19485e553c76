#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Living.h"
#include "engine/scene/Ease.h"
#include "engine/scene/Wait.h"

namespace engine {

class SceneObject;

// A movement in progress, as everyone holds it. Unless told otherwise it eases out and runs once. Awaiting it waits
// until it no longer plays.
class Tween {
public:
    enum class Loop { Restart, BackAndForth };

    Tween& ease(Ease ease, float overshoot = usualOvershoot);  // may still be changed while it runs
    Tween& delay(float seconds);
    Tween& loops(int times, Loop loop = Loop::Restart);  // -1: for ever
    Tween& with(const Living& target);                   // ends silently when the target vanishes
    Tween& onComplete(std::function<void()> callback);
    Tween& onKill(std::function<void()> callback);  // at its end, however it ends

    bool isActive() const;    // neither finished nor killed
    bool isComplete() const;  // it reached its end
    void kill();
    void complete();  // jumps to the end

    struct State;
    WaitFor<std::shared_ptr<Waitable>> operator co_await() const;

protected:
    friend class Tweens;
    friend class TweenSequence;
    std::shared_ptr<State> _state;
};

// Movements one after another or side by side, which then behave as one.
class TweenSequence : public Tween {
public:
    TweenSequence& append(const Tween& tween);
    TweenSequence& join(const Tween& tween);  // beside the one appended last
    TweenSequence& insert(float at, const Tween& tween);
};

// All movements of a run.
class Tweens {
public:
    Tweens();
    ~Tweens();

    // Calls apply with the eased progress, 0 to 1, each frame. begin is called when the movement really
    // starts, after its delay or when its turn in a sequence comes.
    Tween animate(float seconds, std::function<void(float)> apply, std::function<void()> begin = {});

    template <class T>
    Tween value(T from, T to, float seconds, std::function<void(T)> set) {
        return animate(seconds, [=, set = std::move(set)](float t) { set(t == 1 ? to : lerp(from, to, t)); });
    }

    Tween move(SceneObject& object, Vec3 to, float seconds);  // local position
    Tween moveBy(SceneObject& object, Vec3 by, float seconds);
    Tween scale(SceneObject& object, Vec3 to, float seconds);
    Tween turn(SceneObject& object, float toDegrees, float seconds);  // about z, through as many turns as it takes
    Tween shake(SceneObject& object, Vec3 strength, int vibrations, float randomness, float seconds);
    TweenSequence sequence();

    void killAll(const Living& target);  // those begun with this target
    void clear();
    void advance(float seconds);
    std::size_t count() const { return _running.size(); }

private:
    Tween add(std::shared_ptr<Tween::State> state);

    std::vector<std::shared_ptr<Tween::State>> _running;
};

inline double lerp(double from, double to, float t) {
    return from + (to - from) * t;
}
inline float lerp(float from, float to, float t) {
    return from + (to - from) * t;
}

}  // namespace engine
