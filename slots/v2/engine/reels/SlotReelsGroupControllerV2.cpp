/*
 * Spins a set of reels together, or one alone, by coroutines that run beside each other. spinAll
 * starts a spinOne for each reel that is not locked and ends when all of them have; each goes
 * through speedUp, waits for its time and its turn, then calls spinStop and waits for the reel to
 * rest. They share _isForceStop, which shortens these waits, and they follow each other only
 * through the reels' states. Holding a gaffing button spins a single reel one stop at a time.
 */
#include "slots/v2/engine/reels/SlotReelsGroupControllerV2.h"

#include "engine/scene/World.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {
namespace {

double now() {
    return World::current().time().now;
}

// A reel whose spin breaks off must not go on for ever.
struct Spinning {
    Ref<SlotReelControllerV2> reel;
    // Runs also when the coroutine is destroyed while it waits. After a normal end the reel is
    // idle already and finishSpin does nothing.
    ~Spinning() {
        if (reel) reel->finishSpin();
    }
};

}  // namespace

void SlotReelsGroupControllerV2::initialize(const SlotReelsSetV2& reelsSet) {
    for (std::size_t i = 0; i < ReelControllers.size(); i++) ReelControllers[i]->initialize(reelsSet.Reels.at(i));
}

void SlotReelsGroupControllerV2::showDefaultReelStops() {
    for (const auto& reel : ReelControllers) reel->showDefaultReelStop();
}

void SlotReelsGroupControllerV2::SetInitialSymbols(const std::vector<int>& stops) {
    for (std::size_t i = 0; i < stops.size(); i++) ReelControllers.at(i)->ShowSymbolsByStopIndex(stops[i]);
}

bool SlotReelsGroupControllerV2::IsSpinning() const {
    return std::ranges::any_of(ReelControllers, [](const auto& reel) { return !reel->IsIdle(); });
}

OperationPtr SlotReelsGroupControllerV2::spin(SlotEvaluationDataV2::Reels reelsData, SpinDirection direction) {
    if (!object().activeInHierarchy()) {
        for (const auto& data : reelsData)
            getReelByIndex(data->Reel().Index).ShowSymbolsByStopIndex(data->TargetStop());
    }
    return present(*this, "spin", spinAll(std::move(reelsData), direction));
}

Routine SlotReelsGroupControllerV2::spinAll(SlotEvaluationDataV2::Reels reelsData, SpinDirection direction) {
    if (IsSpinning()) co_await until([this] { return !IsSpinning(); });
    onReelsSpinBegin();
    // Cleared only after the wait, so a forceStop that was meant for the previous spin does not
    // carry over to this one.
    _isForceStop = false;
    std::vector<OperationPtr> spins;
    for (std::size_t i = 0; i < reelsData.size(); i++) {
        if (!reelsData[i]->IsLocked) spins.push_back(present(*this, "spin", spinOne(reelsData, i, direction)));
    }
    for (const OperationPtr& spin : spins) co_await spin;
    onReelsSpinComplete();
}

Routine SlotReelsGroupControllerV2::speedUp(SlotReelControllerV2& reel, int targetStop, ReelsSpinData timing,
                                            SpinDirection direction) {
    // spinStart ignores a reel that is not idle, so without this wait the new target would be
    // lost.
    if (!reel.IsIdle()) co_await until([&] { return reel.IsIdle(); });
    reel.spinStart(targetStop, timing, direction);
    // The reel counts the same delay on its own clock; waiting here as well lets onReelSpinStart
    // come when it begins to move.
    if (timing.SpinningDelay > 0) co_await seconds(timing.SpinningDelay);
    onReelSpinStart(reel);
    // A reel that is not active goes from spinStart straight to IDLE, which ends this wait too.
    co_await until([&] { return reel.CurrentState() != ReelSpinState::START; });
    onReelSpinning(reel);
}

Routine SlotReelsGroupControllerV2::spinOne(SlotEvaluationDataV2::Reels reelsData, std::size_t place,
                                            SpinDirection direction) {
    const ReelEvaluationDataV2& data = *reelsData[place];
    const int index = data.Reel().Index;
    const bool anticipates = data.Anticipation;
    SlotReelControllerV2& reel = getReelByIndex(index);
    // A copy, because the profile may be overridden or reset while the reel still spins.
    const ReelsSpinData timing = GetCurrentReelSpinProfile().at(static_cast<std::size_t>(index));
    const Spinning spinning{reel};
    co_await speedUp(reel, data.TargetStop(), timing, direction);

    // The spinning time runs on while the reel is held. If it is due at 2 s and released at 3 s,
    // an ordinary reel stops at once, while one that anticipates for 1.5 s counts from its release
    // and stops at 4.5 s.
    double due = now() + timing.SpinningDuration;
    co_await until([&] { return canStop(reelsData, index) || (SkipAnticipation && _isForceStop); });
    if (anticipates) {
        onAnticipationStart(reel);
        due = now() + timing.AnticipationDuration;
    }
    // A forced stop ends the wait of an ordinary reel; one that anticipates gives way only with
    // SkipAnticipation.
    co_await until([&] { return now() >= due || (_isForceStop && (!anticipates || SkipAnticipation)); });

    reel.spinStop();
    // The stop can be reached before the reel rests, so onReelSpinStop may come while it still
    // swings back; the coroutine itself ends only at rest.
    co_await until([&] { return reel.hasReachedStop(); });
    if (anticipates) onAnticipationFinish(reel);
    onReelSpinStop(reel);
    co_await until([&] { return reel.IsIdle(); });
}

// From the first reel that anticipates on, each waits until the one before it rests.
bool SlotReelsGroupControllerV2::canStop(const SlotEvaluationDataV2::Reels& reelsData, int index) const {
    if (index == 0) return true;
    // Takes the first index + 1 entries, so reelsData has to be in the order of the reels and
    // without gaps. If reel 2 of five anticipates, reels 0 and 1 stop freely, 2 waits for 1, 3 for
    // 2 and 4 for 3.
    const auto upToThis = std::span(reelsData).first(static_cast<std::size_t>(index) + 1);
    const bool isHeld = std::ranges::any_of(upToThis, [](const auto& data) { return data->Anticipation; });
    return !isHeld || getReelByIndex(index - 1).IsIdle();
}

OperationPtr SlotReelsGroupControllerV2::processReelSpin(SlotReelControllerV2& reel, int targetStop,
                                                         const ReelsSpinData& timing, SpinDirection direction) {
    return present(*this, "processReelSpin", spinAlone(reel, targetStop, timing, direction));
}

Routine SlotReelsGroupControllerV2::spinAlone(SlotReelControllerV2& reel, int targetStop, ReelsSpinData timing,
                                              SpinDirection direction) {
    // The coroutine holds its own copy of timing, since it may outlive the reference that
    // processReelSpin was given.
    const Spinning spinning{reel};
    co_await speedUp(reel, targetStop, timing, direction);
    const double due = now() + timing.SpinningDuration;
    co_await until([&] { return now() >= due || _isForceStop; });
    reel.spinStop();
    co_await until([&] { return reel.IsIdle(); });
    onReelSpinStop(reel);
}

const ReelsSpinProfileV2& SlotReelsGroupControllerV2::GetCurrentReelSpinProfile() const {
    return _profileOverride ? *_profileOverride : ReelsSpinProfile;
}

float SlotReelsGroupControllerV2::AnticipationDuration(int index) const {
    return GetCurrentReelSpinProfile().at(static_cast<std::size_t>(index)).AnticipationDuration;
}

void SlotReelsGroupControllerV2::checkModifiedStripsAndRedraw(const SlotEvaluationDataV2::Reels& reelsData,
                                                              bool updateDisplayedSymbols) {
    for (const auto& data : reelsData) {
        getReelByIndex(data->Reel().Index).ReelView->modifyStrip(data->Strip(), updateDisplayedSymbols);
    }
}

void SlotReelsGroupControllerV2::darkenReelsBackground() {
    for (const auto& reel : ReelControllers) reel->ReelView->darkenBackground();
}

void SlotReelsGroupControllerV2::resetReelsBackgroundColor() {
    for (const auto& reel : ReelControllers) reel->ReelView->resetBackgroundColor();
}

void SlotReelsGroupControllerV2::ForEachSymbolInStrip(const Action& action, const Predicate& predicate) const {
    for (const auto& reel : ReelControllers) {
        for (const ReelSymbol& symbol : reel->ReelView->Strip()) {
            if (!predicate || predicate(*symbol->Symbol)) action(*symbol);
        }
    }
}

void SlotReelsGroupControllerV2::ForEachSymbolInCurrentDisplayed(const Action& action,
                                                                 const Predicate& predicate) const {
    for (const auto& reel : ReelControllers) {
        for (const ReelSymbol& symbol : reel->getCurrentDisplayedSymbols()) {
            if (!predicate || predicate(*symbol->Symbol)) action(*symbol);
        }
    }
}

void SlotReelsGroupControllerV2::setGaffingButtons(bool areShown) {
    for (const auto& reel : ReelControllers) {
        for (const auto& button : {reel->buttonGaffingPrev, reel->buttonGaffingNext}) {
            if (!button) continue;
            button->object().setActive(areShown);
            button->pressed.add<&SlotReelsGroupControllerV2::onGaffingPressed>(*this);
        }
    }
}

void SlotReelsGroupControllerV2::onGaffingPressed(Button& button) {
    // One run at a time, so _gaffing is not replaced while its routine still steps a reel.
    if (!GaffingEnabled || IsGaffing()) return;
    for (const auto& reel : ReelControllers) {
        if (reel->buttonGaffingNext == &button) _gaffing = start(ProcessGaffing(*reel, button, SpinDirection::UP));
        if (reel->buttonGaffingPrev == &button) _gaffing = start(ProcessGaffing(*reel, button, SpinDirection::DOWN));
    }
}

Routine SlotReelsGroupControllerV2::ProcessGaffing(SlotReelControllerV2& reel, Button& held, SpinDirection direction) {
    constexpr ReelsSpinData atOnce{.AccelerationDuration = 0,
                                   .SpinningSpeed = 200,
                                   .SpinningDuration = 0,
                                   .StoppingDuration = 0,
                                   .StoppingDistance = 0};
    onGaffingStart();
    while (held.isHeld()) {
        const int stop = reel.ReelView->CurrentSymbol()->Stop + (direction == SpinDirection::UP ? 1 : -1);
        co_await processReelSpin(reel, stop, atOnce, direction);
        onGaffingUpdated();
        // The pause starts when the step is over: 10 steps per second give 0.1 s between steps, on
        // top of the time that each step takes.
        const double due = now() + 1.0 / stepsPerSecond;
        co_await until([&] { return !held.isHeld() || now() >= due; });
    }
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
