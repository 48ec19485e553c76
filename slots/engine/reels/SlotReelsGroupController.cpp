/*
 * Runs the spins of several reels as coroutines and reports their stages through the on... hooks.
 * spinAll starts one spinOne for each named stop and waits for them all; in each, speedUp brings
 * the reel to full speed, then the routine waits for its time and its turn before it calls
 * spinStop. The reels move by their own updates, and the routines here just watch their states.
 * _isForceStop is shared by all of them and cuts short the waiting at full speed. Gaffing steps a
 * single reel through spinAlone in the same way.
 */
#include "slots/engine/reels/SlotReelsGroupController.h"

#include <cmath>
#include <set>

#include "engine/scene/World.h"

namespace pyxa {
namespace {

double now() {
    return World::current().time().now;
}

// A reel whose spin breaks off must not go on for ever.
struct Spinning {
    Ref<SlotReelController> reel;
    // Runs when the coroutine's frame goes, whether it came to its end or was dropped halfway.
    // After a normal end the reel is idle and finishSpin does nothing.
    ~Spinning() {
        if (reel) reel->finishSpin();
    }
};

}  // namespace

void SlotReelsGroupController::initialize(const SlotReelsSet& reelsSet) {
    // The set needs a reel for each controller; at() throws if there are fewer.
    for (std::size_t i = 0; i < ReelControllers.size(); i++) ReelControllers[i]->initialize(reelsSet.Reels.at(i));
}

void SlotReelsGroupController::showDefaultReelStops() {
    for (const auto& reel : ReelControllers) reel->showDefaultReelStop();
}

void SlotReelsGroupController::setInitialSymbols(const std::vector<int>& stops) {
    // Fewer stops than reels leave the remaining reels as they are; more of them throw.
    for (std::size_t i = 0; i < stops.size(); i++) ReelControllers.at(i)->showSymbolsByStopIndex(stops[i]);
}

int SlotReelsGroupController::column(const SlotReelController& reel) const {
    std::set<long> before;
    const auto left = [](const SlotReelController& each) { return std::lround(each.object().place.position.x); };
    for (const auto& each : ReelControllers) {
        // Different positions are counted, not reels, so reels that stand above one another share
        // a column: with x at 0, 0, 200 and 200, the last two are in column 1. Rounding keeps tiny
        // differences from making a new one.
        if (left(*each) < left(reel)) before.insert(left(*each));
    }
    return static_cast<int>(before.size());
}

bool SlotReelsGroupController::isSpinning() const {
    return std::ranges::any_of(ReelControllers, [](const auto& reel) { return !reel->isIdle(); });
}

OperationPtr SlotReelsGroupController::spin(std::vector<ReelStop> stops, SpinDirection direction) {
    if (!object().activeInHierarchy()) {
        // Reels that can't be seen take their stops at once, before the routine is even started.
        for (const ReelStop& stop : stops) getReelByIndex(stop.Reel).showSymbolsByStopIndex(stop.Stop);
    }
    return present(*this, "spin", spinAll(std::move(stops), direction));
}

Routine SlotReelsGroupController::spinAll(std::vector<ReelStop> stops, SpinDirection direction) {
    if (isSpinning()) co_await until([this] { return !isSpinning(); });
    onReelsSpinBegin();
    // Cleared after the wait, so that a forced stop of the spin before doesn't shorten this one.
    _isForceStop = false;
    std::vector<OperationPtr> spins;
    for (std::size_t i = 0; i < stops.size(); i++)
        spins.push_back(present(*this, "spin", spinOne(stops, i, direction)));
    // All of them have been started by now and run side by side, so the order of waiting doesn't
    // matter; the loop ends with the slowest.
    for (const OperationPtr& spin : spins) co_await spin;
    onReelsSpinComplete();
}

Routine SlotReelsGroupController::speedUp(SlotReelController& reel, int targetStop, ReelsSpinData timing,
                                          SpinDirection direction) {
    // spinStart ignores a reel that still moves, and the new target would be lost.
    if (!reel.isIdle()) co_await until([&] { return reel.isIdle(); });
    reel.spinStart(targetStop, timing, direction);
    if (timing.SpinningDelay > 0) co_await seconds(timing.SpinningDelay);
    onReelSpinStart(reel);
    // Waits for the end of START, not for SPIN, since a reel that was finished early goes straight
    // to IDLE.
    co_await until([&] { return reel.currentState() != ReelSpinState::START; });
    onReelSpinning(reel);
}

// The stops are taken by value, because the coroutine lives on after the call and canStop reads
// them in later frames.
Routine SlotReelsGroupController::spinOne(std::vector<ReelStop> stops, std::size_t place, SpinDirection direction) {
    const auto [index, target, anticipates] = stops[place];
    SlotReelController& reel = getReelByIndex(index);
    // A copy, so a call of turnLonger during the spin affects the next one.
    const ReelsSpinData timing = SpinProfiles.at(static_cast<std::size_t>(index));
    // Stands before the first wait, so the reel is covered from the moment it can begin to turn.
    const Spinning spinning{reel};
    co_await speedUp(reel, target, timing, direction);

    double due = now() + timing.SpinningDuration;
    // The spinning time runs on during this wait. A reel that was held back longer than that stops
    // as soon as its turn comes.
    co_await until([&] { return canStop(stops, place) || _isForceStop; });
    if (anticipates) {
        onAnticipationStart(reel);
        // Counted anew from the moment it is this reel's turn, so the full anticipation follows
        // after the reel before has come to rest.
        due = now() + timing.AnticipationDuration;
    }
    co_await until([&] { return now() >= due || _isForceStop; });

    reel.spinStop();
    // finishSpin sets this flag as well, so the routine doesn't hang if the reel was finished from
    // elsewhere. The stop is reported here, while the reel may still swing; the routine itself
    // ends when it rests.
    co_await until([&] { return reel.hasReachedStop(); });
    if (anticipates) onAnticipationFinish(reel);
    onReelSpinStop(reel);
    co_await until([&] { return reel.isIdle(); });
}

// From the first reel that anticipates on, each waits until the one before it rests.
bool SlotReelsGroupController::canStop(const std::vector<ReelStop>& stops, std::size_t place) const {
    if (place == 0) return true;
    // If the third of four stops anticipates, the first two are free, the third waits for the
    // second and the fourth for the third. Order in the list counts, not the index of the reel.
    const bool isHeld = std::ranges::any_of(std::span(stops).first(place + 1), &ReelStop::Anticipates);
    return !isHeld || getReelByIndex(stops[place - 1].Reel).isIdle();
}

OperationPtr SlotReelsGroupController::processReelSpin(SlotReelController& reel, int targetStop,
                                                       const ReelsSpinData& timing, SpinDirection direction) {
    return present(*this, "processReelSpin", spinAlone(reel, targetStop, timing, direction));
}

// Follows no other reel and knows no anticipation. Unlike spinOne, it reports the stop when the
// reel is at rest.
Routine SlotReelsGroupController::spinAlone(SlotReelController& reel, int targetStop, ReelsSpinData timing,
                                            SpinDirection direction) {
    const Spinning spinning{reel};
    co_await speedUp(reel, targetStop, timing, direction);
    const double due = now() + timing.SpinningDuration;
    co_await until([&] { return now() >= due || _isForceStop; });
    reel.spinStop();
    co_await until([&] { return reel.isIdle(); });
    onReelSpinStop(reel);
}

void SlotReelsGroupController::turnLonger(float duration) {
    // The duration replaces the one from the last call and isn't added to it: 1.5 adds 1.5,
    // another 1.5 adds nothing, and 0 takes it away again.
    const float more = duration - std::exchange(_longer, duration);
    for (ReelsSpinData& timing : SpinProfiles) timing.SpinningDuration += more;
}

void SlotReelsGroupController::darkenReelsBackground() {
    for (const auto& reel : ReelControllers) reel->View->darkenBackground();
}

void SlotReelsGroupController::resetReelsBackgroundColor() {
    for (const auto& reel : ReelControllers) reel->View->resetBackgroundColor();
}

void SlotReelsGroupController::layGrounds(const std::vector<PicturePtr>& grounds) {
    // An empty list gives all reels their own backgrounds back; otherwise it must hold one entry
    // for each reel.
    for (std::size_t i = 0; i < ReelControllers.size(); i++)
        ReelControllers[i]->View->setBackground(grounds.empty() ? nullptr : grounds[i]);
}

void SlotReelsGroupController::forEachSymbolInCurrentDisplayed(const Action& action, const Predicate& predicate) const {
    for (const auto& reel : ReelControllers) {
        // The loop goes over a list of its own that shares the symbols, so the action may change
        // what the reel displays.
        for (const ReelSymbol& symbol : reel->getCurrentDisplayedSymbols()) {
            if (!predicate || predicate(*symbol->Symbol)) action(*symbol);
        }
    }
}

void SlotReelsGroupController::setGaffingButtons(bool areShown) {
    for (const auto& reel : ReelControllers) {
        for (const auto& button : {reel->buttonGaffingPrev, reel->buttonGaffingNext}) {
            if (!button) continue;
            button->object().setActive(areShown);
            button->pressed.add<&SlotReelsGroupController::onGaffingPressed>(*this);
        }
    }
}

void SlotReelsGroupController::onGaffingPressed(Button& button) {
    // One routine at a time: a second button does nothing while the first is being held.
    if (!GaffingEnabled || isGaffing()) return;
    for (const auto& reel : ReelControllers) {
        if (reel->buttonGaffingNext == &button) _gaffing = start(processGaffing(*reel, button, SpinDirection::UP));
        if (reel->buttonGaffingPrev == &button) _gaffing = start(processGaffing(*reel, button, SpinDirection::DOWN));
    }
}

Routine SlotReelsGroupController::processGaffing(SlotReelController& reel, Button& held, SpinDirection direction) {
    // Without durations the reel leaves START in its first moving update and is told to stop right
    // after. The stopping distance of 0 makes it land from where it is, so the neighbouring stop
    // slides in without a jump to another part of the strip.
    constexpr ReelsSpinData atOnce{.AccelerationDuration = 0,
                                   .SpinningSpeed = 200,
                                   .SpinningDuration = 0,
                                   .StoppingDuration = 0,
                                   .StoppingDistance = 0};
    onGaffingStart();
    while (held.isHeld()) {
        // May be -1 or one past the end; the view wraps it round the strip. Moving up brings in
        // the symbol from below, which is the next stop.
        const int stop = reel.View->currentSymbol()->Stop + (direction == SpinDirection::UP ? 1 : -1);
        co_await processReelSpin(reel, stop, atOnce, direction);
        onGaffingUpdated();
        // The pause begins when the step is complete, so steps follow a little more slowly than
        // the rate says. Letting go of the button ends the pause early and with it the loop.
        const double due = now() + 1.0 / stepsPerSecond;
        co_await until([&] { return !held.isHeld() || now() >= due; });
    }
}

}  // namespace pyxa
