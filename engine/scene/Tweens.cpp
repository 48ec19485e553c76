/*
 * Moves values and objects over time. A Tween is a handle on a shared State, which Tweens also
 * lists. Tweens::advance() steps the states that no sequence drives: a step counts off the delay,
 * then the loops, and setProgress() eases the progress and applies it. A sequence is a state with
 * items instead of a function to apply, and it places them in time through seek(). Callbacks may
 * end or start movements during a step, so finished states are emptied after the pass, not within
 * it.
 */
#include "engine/scene/Tweens.h"

#include <algorithm>

#include "engine/base/Console.h"
#include "engine/base/Random.h"
#include "engine/scene/SceneObject.h"

namespace engine {

struct Tween::State : Waitable {
    struct Item {  // of a sequence
        float at;
        std::shared_ptr<State> tween;
        bool isDone = false;

        float begin() const { return at + tween->delay; }
        // Endless loops count as one here. An item at 0.5 with delay 0.25, duration 1 and 2 loops
        // begins at 0.75 and ends at 2.75.
        float end() const { return begin() + tween->duration * static_cast<float>(std::max(1, tween->loops)); }
    };

    float duration = 0;
    float delay = 0;
    float elapsed = 0;  // since the delay was over, in the current loop
    int loops = 1;
    int loop = 0;
    Loop kind = Loop::Restart;
    Ease ease = Ease::Unset;
    float overshoot = usualOvershoot;
    bool isDriven = false;  // by a sequence
    bool isOver = false;
    bool isComplete = false;
    bool hasBegun = false;
    bool hasTarget = false;
    Ref<const Living> target;
    std::function<void()> begin;
    std::function<void(float)> apply;
    std::function<void()> completed, killed;
    std::vector<Item> items;
    float lastItemAt = 0;
    float played = 0;  // how far the items have come

    bool keepWaiting() override { return !isOver && !isDriven; }
    bool isFinished() const override { return isOver; }
    bool isOrphan() const { return hasTarget && !target; }

    void setProgress(float progress) {
        if (!hasBegun) {
            hasBegun = true;
            if (begin) begin();
        }
        // Odd loops run backwards: in loop 1 a progress of 0.25 is applied as 0.75.
        const bool back = kind == Loop::BackAndForth && loop % 2 == 1;
        if (apply) apply(eased(ease, back ? 1 - progress : progress, overshoot));
        // Items get the progress without the ease, since each has its own. The function just
        // applied may have ended this movement.
        if (!items.empty() && !isOver) playItems((back ? 1 - progress : progress) * duration);
    }

    // Backwards they take their turns in reverse, so that of two that move the same thing the earlier one wins.
    void playItems(float time) {
        const float before = std::exchange(played, time);
        const bool back = time < before;
        for (std::size_t i = 0; i < items.size() && !isOver; i++) {
            Item& item = items[back ? items.size() - 1 - i : i];
            const float end = item.end();
            // Going back from 2.5 to 1.5, an item from 1 to 2 is set to 0.5. Going on to 0.5 still
            // reaches it, so that it returns to its start, and after that it is skipped. Forwards,
            // an item is left alone once it is done.
            if (back ? time > end || before < item.begin() : item.isDone || time < item.begin()) continue;
            item.isDone = !back && time >= end;
            if (item.tween->isOver || item.tween->isOrphan()) continue;
            item.tween->seek(time - item.begin(), time >= end);
            if (item.isDone && item.tween->completed) item.tween->completed();
        }
    }

    // Moves to a time within all loops together.
    void seek(float time, bool isEnd) {
        // With duration 2 and 3 loops, time 5 gives 2.5 rounds: loop 2, progress 0.5. Time 6 would
        // give loop 3 at progress 0, so the end is set directly as loop 2 at progress 1.
        const float rounds = isEnd || duration == 0 ? 0 : std::max(0.0F, time) / duration;
        loop = isEnd ? std::max(0, loops - 1) : static_cast<int>(rounds);
        setProgress(isEnd ? 1 : rounds - static_cast<float>(loop));
    }

    void advance(float seconds) {
        if (isOrphan()) return end(false);
        if (delay > 0) {
            delay -= seconds;
            if (delay > 0) return;
            seconds = -delay;
        }
        elapsed += seconds;
        // A long step may finish several loops, each brought to its exact end. With duration 1, 3
        // loops and elapsed 2.5 it passes two and leaves 0.5 for the last, whose end is handled
        // below.
        while (duration > 0 && elapsed >= duration && (loops < 0 || loop + 1 < loops)) {
            setProgress(1);
            if (isOver) return;
            elapsed -= duration;
            loop++;
            // Rewinds the items and clears their marks; otherwise finished ones would be skipped
            // in the next loop.
            if (kind == Loop::Restart) playItems(0);
        }
        // A duration of 0 is over at the first step after the delay, even with endless loops.
        const float progress = duration > 0 ? std::min(1.0F, elapsed / duration) : 1;
        setProgress(progress);
        if (progress == 1 && !isOver) end(true);
    }

    void end(bool complete) {
        // Set first, so that a callback that kills or completes this movement again finds it
        // inactive.
        isOver = true;
        isComplete = complete;
        for (const Item& item : items) {
            if (item.tween->isOver) continue;
            item.tween->end(false);
            item.tween->isComplete = item.isDone;
        }
        if (complete) tell(completed);
        tell(killed);
    }

    // Whoever fails to listen doesn't keep the others from hearing that it is over.
    static void tell(const std::function<void()>& listener) {
        try {
            if (listener) listener();
        } catch (...) {
            console::writeCurrentException("A movement's end failed");
        }
    }

    // Not as soon as it ends: one of these may have ended it and is still running.
    void forget() {
        // A callback may hold the Tween itself and so keep this state alive; dropping the
        // functions breaks that ring.
        begin = completed = killed = nullptr;
        apply = nullptr;
        items.clear();
    }
};

Tween& Tween::ease(Ease ease, float overshoot) {
    _state->ease = ease;
    _state->overshoot = overshoot;
    return *this;
}
Tween& Tween::delay(float seconds) {
    return _state->delay = seconds, *this;
}
Tween& Tween::loops(int times, Loop loop) {
    return _state->loops = times, _state->kind = loop, *this;
}
Tween& Tween::with(const Living& target) {
    return _state->target = Ref<const Living>(&target), _state->hasTarget = true, *this;
}
Tween& Tween::onComplete(std::function<void()> callback) {
    return _state->completed = std::move(callback), *this;
}
Tween& Tween::onKill(std::function<void()> callback) {
    return _state->killed = std::move(callback), *this;
}

bool Tween::isActive() const {
    return _state && !_state->isOver;
}
bool Tween::isComplete() const {
    return _state && _state->isComplete;
}
void Tween::kill() {
    if (isActive()) _state->end(false);
}
void Tween::complete() {
    if (!isActive()) return;
    auto state = _state;
    if (state->isOrphan()) return state->end(false);
    // Jumps to the last loop without playing those between. With 2 loops back and forth this is
    // loop 1, so it ends where it began.
    state->loop = std::max(0, state->loops - 1);
    state->setProgress(1);
    if (!state->isOver) state->end(true);
}
WaitFor<std::shared_ptr<Waitable>> Tween::operator co_await() const {
    static const auto over = [] {
        auto state = std::make_shared<State>();
        state->isOver = true;
        return state;
    }();
    return WaitFor<std::shared_ptr<Waitable>>(_state ? _state : over);
}

TweenSequence& TweenSequence::append(const Tween& tween) {
    return insert(_state->duration, tween);
}
TweenSequence& TweenSequence::join(const Tween& tween) {
    return insert(_state->lastItemAt, tween);
}
TweenSequence& TweenSequence::insert(float at, const Tween& tween) {
    tween._state->isDriven = true;
    _state->items.push_back({at, tween._state});
    _state->lastItemAt = at;
    // Uses the item's end as it is now, so its delay and loops must be set before it is inserted.
    // After a first item of 1 second, one of 2 seconds with delay 0.5 is appended at 1 and makes
    // the duration 3.5.
    _state->duration = std::max(_state->duration, _state->items.back().end());
    return *this;
}

Tweens::Tweens() = default;
Tweens::~Tweens() {
    for (const auto& state : _running) state->forget();
}

Tween Tweens::add(std::shared_ptr<Tween::State> state) {
    Tween tween;
    tween._state = state;
    _running.push_back(std::move(state));
    return tween;
}

Tween Tweens::animate(float seconds, std::function<void(float)> apply, std::function<void()> begin) {
    auto state = std::make_shared<Tween::State>();
    state->duration = seconds;
    state->apply = std::move(apply);
    state->begin = std::move(begin);
    return add(std::move(state));
}

namespace {

// A movement of one vector of an object from where it is when it begins.
Tween vectorTo(Tweens& tweens, SceneObject& object, Vec3 to, bool relative, float seconds,
               Vec3 (*get)(const SceneObject&), void (*set)(SceneObject&, Vec3)) {
    // Shared, because begin fills it and the movement reads it. The start is read at begin, so
    // moveBy with 2 goes from 3 to 5 if the object is at 3 by then, wherever it was at the call.
    auto range = std::make_shared<std::pair<Vec3, Vec3>>();
    SceneObject* target = &object;
    return tweens
        .animate(
            seconds, [=](float t) { set(*target, t == 1 ? range->second : lerp(range->first, range->second, t)); },
            [=] { *range = {get(*target), relative ? get(*target) + to : to}; })
        .with(object);
}

Vec3 getPosition(const SceneObject& object) {
    return object.localPosition();
}
void setPosition(SceneObject& object, Vec3 position) {
    object.setLocalPosition(position);
}

}  // namespace

Tween Tweens::move(SceneObject& object, Vec3 to, float seconds) {
    return vectorTo(*this, object, to, false, seconds, getPosition, setPosition);
}

Tween Tweens::moveBy(SceneObject& object, Vec3 by, float seconds) {
    return vectorTo(*this, object, by, true, seconds, getPosition, setPosition);
}

Tween Tweens::scale(SceneObject& object, Vec3 to, float seconds) {
    return vectorTo(
        *this, object, to, false, seconds, [](const SceneObject& o) { return o.place.scale; },
        [](SceneObject& o, Vec3 scale) { o.place.scale = scale; });
}

// Works on plain degrees, without choosing the shorter way: from 350 to 10 it goes back through
// 180. Rotation about x and y stays as it is.
Tween Tweens::turn(SceneObject& object, float toDegrees, float seconds) {
    return vectorTo(
        *this, object, {0, 0, toDegrees}, false, seconds,
        [](const SceneObject& o) { return Vec3{0, 0, o.place.rotation.z}; },
        [](SceneObject& o, Vec3 turn) { o.place.rotation.z = turn.z; });
}

Tween Tweens::shake(SceneObject& object, Vec3 strength, int vibrations, float randomness, float seconds) {
    struct Shake {
        Vec3 origin;
        std::vector<Vec3> points;
    };
    auto shake = std::make_shared<Shake>();
    SceneObject* target = &object;
    Tween tween = animate(
        seconds,
        [=](float t) {
            if (t == 1) return target->setLocalPosition(shake->origin);
            const float step = t * static_cast<float>(vibrations);
            const auto index = static_cast<std::size_t>(step);
            const Vec3 offset = lerp(shake->points[index], shake->points[index + 1], step - static_cast<float>(index));
            // The offset fades as t grows: at 0.5 half of it is left.
            target->setLocalPosition(shake->origin + offset * (1 - t));
        },
        [=] {
            Random random;
            shake->origin = target->localPosition();
            shake->points.assign(1, {});
            float angle = 0;
            // With the zero point in front there are vibrations + 2 points, so index + 1 exists
            // even if rounding makes step equal to vibrations.
            for (int i = 0; i <= vibrations; i++) {
                // Half a turn takes each point to the other side. With randomness 0 the angles are
                // 180, 360, 540 and so on, and the object swings along x only.
                angle += 180 + randomness * static_cast<float>(random.real() * 2 - 1);
                const float direction = radians(angle);
                shake->points.push_back({strength.x * std::cos(direction), strength.y * std::sin(direction), 0});
            }
        });
    return tween.ease(Ease::Linear).with(object);
}

TweenSequence Tweens::sequence() {
    auto state = std::make_shared<Tween::State>();
    state->ease = Ease::Linear;
    TweenSequence sequence;
    sequence._state = state;
    _running.push_back(std::move(state));
    return sequence;
}

void Tweens::killAll(const Living& target) {
    // A copy, since a killed callback may start movements and so change the list.
    auto running = _running;
    for (const auto& state : running) {
        if (!state->isOver && state->hasTarget && state->target == &target) state->end(false);
    }
}

void Tweens::clear() {
    // Neither completed nor killed is called; the end of the next or current advance() empties and
    // removes the states.
    for (const auto& state : _running) state->isOver = true;  // one of them may have asked for it
}

void Tweens::advance(float seconds) {
    const std::size_t count = _running.size();  // what begins now moves first in the next frame
    for (std::size_t i = 0; i < count && i < _running.size(); i++) {
        // Held by its own pointer, as the step may grow the list and move its elements.
        auto state = _running[i];
        if (state->isOver || state->isDriven) continue;
        try {
            state->advance(seconds);
        } catch (...) {
            console::writeCurrentException("A movement failed");
            if (!state->isOver) state->end(false);
        }
    }
    for (std::size_t i = 0; i < _running.size(); i++) {
        if (_running[i]->isOver) _running[i]->forget();
    }
    // One that a sequence drives need not stay here once nobody else holds it.
    std::erase_if(_running,
                  [](const auto& state) { return state->isOver || (state->isDriven && state.use_count() == 1); });
}

}  // namespace engine
