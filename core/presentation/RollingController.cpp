/*
 * Moves a number from a start to an end value in steps of STEP_INTERVAL and tells callbacks about
 * it. The state lives in a shared Roll, so copies of a controller steer the same one; the running
 * task knows it only weakly and stops once it is gone or no longer rolling. Callbacks are added
 * first, then Start sets it going.
 */
#include "core/presentation/RollingController.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/scene/Task.h"
#include "engine/scene/World.h"

namespace Kelvra::Zimbre {

constexpr double STEP_INTERVAL = 0.05;

struct RollingController::Roll {
    double startValue, endValue;
    float interval;
    double startTime = 0;
    bool isRolling = false;
    std::vector<std::function<void(double)>> onUpdate;
    std::vector<std::function<void()>> onComplete, onKill;

    // Whether it goes on.
    bool update() {
        const double progress = std::min(1.0, (World::current().time().now - startTime) / interval);
        for (const auto& callback : onUpdate) callback(std::lerp(startValue, endValue, progress));
        // A callback may have ended the roll just now; then it is not reported as complete.
        if (progress < 1 || !isRolling) return isRolling;
        for (const auto& callback : onComplete) callback();
        return isRolling = false;
    }

    // Holds the roll only while it calls, so that it can end with its owner.
    static Task<> run(std::weak_ptr<Roll> roll) {
        const auto update = [&] {
            // Keeps the roll alive through its own callbacks, even if one of them drops the last
            // controller.
            const auto held = roll.lock();
            return held && held->isRolling && held->update();
        };
        while (update()) co_await seconds(STEP_INTERVAL);
    }
};

RollingController::RollingController(double startValue, double endValue, float seconds)
    : _roll(new Roll{.startValue = startValue, .endValue = endValue, .interval = seconds}) {}

// Needs a controller made with values, as do the other callbacks and Start: a default one has no
// roll.
RollingController& RollingController::OnUpdate(std::function<void(double)> callback) {
    return _roll->onUpdate.push_back(std::move(callback)), *this;
}
RollingController& RollingController::OnComplete(std::function<void()> callback) {
    return _roll->onComplete.push_back(std::move(callback)), *this;
}
RollingController& RollingController::OnKill(std::function<void()> callback) {
    return _roll->onKill.push_back(std::move(callback)), *this;
}

RollingController& RollingController::Start() {
    _roll->startTime = World::current().time().now;
    _roll->isRolling = true;
    // The first update reads both fields above, so they must be set before this.
    Roll::run(_roll);
    return *this;
}

void RollingController::Kill() {
    const auto roll = _roll;
    const bool wasRolling = roll && roll->isRolling;
    // Lets go before the callbacks run, so that one of them may put a new roll into this
    // controller without losing it. The local copy keeps the old callbacks alive.
    Clear();
    if (!wasRolling) return;
    for (const auto& callback : roll->onKill) callback();
}

void RollingController::Clear() {
    if (_roll) _roll->isRolling = false;
    _roll.reset();
}

}  // namespace Kelvra::Zimbre
