#pragma once
#include <functional>
#include <optional>

#include "slots/v2/engine/evaluation/SlotEvaluationDataV2.h"
#include "slots/v2/engine/reels/SlotReelControllerV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// The reels that a machine shows together. It spins them to the stops that were evaluated, each by its own times, and
// holds back those behind a reel that anticipates. Machines may have several groups, of which one is in play.
class SlotReelsGroupControllerV2 : public Component {
public:
    int Id = 0;
    std::vector<Ref<SlotReelControllerV2>> ReelControllers;  // by the index of their reel
    ReelsSpinProfileV2 ReelsSpinProfile;
    bool SkipAnticipation = false;  // the player may cut short even that
    bool GaffingEnabled = true;
    int stepsPerSecond = 10;

    Event<> onReelsSpinBegin, onReelsSpinComplete;
    Event<SlotReelControllerV2&> onReelSpinStart, onReelSpinning, onReelSpinStop;
    Event<SlotReelControllerV2&> onAnticipationStart, onAnticipationFinish;
    Event<> onGaffingStart, onGaffingUpdated;

    void initialize(const SlotReelsSetV2& reelsSet);
    void setGaffingButtons(bool areShown);  // with which testers step the reels
    SlotReelControllerV2& getReelByIndex(int index) const {
        return *ReelControllers.at(static_cast<std::size_t>(index));
    }
    void showDefaultReelStops();
    void SetInitialSymbols(const std::vector<int>& stops);

    // Done when all reels rest. A spin that is asked for too early begins when the last one has ended.
    OperationPtr spin(SlotEvaluationDataV2::Reels reelsData, SpinDirection direction = SpinDirection::DOWN);
    // One reel on its own, as for a nudge or a bonus wheel.
    OperationPtr processReelSpin(SlotReelControllerV2& reel, int targetStop, const ReelsSpinData& timing,
                                 SpinDirection direction);
    void forceStop() { _isForceStop = true; }  // as soon as the rules allow
    bool IsForceStop() const { return _isForceStop; }
    bool IsSpinning() const;
    bool IsGaffing() const { return _gaffing.isRunning(); }

    // Features may spin by other times for a while.
    const ReelsSpinProfileV2& GetCurrentReelSpinProfile() const;
    float AnticipationDuration(int index) const;
    void OverrideReelSpinProfile(ReelsSpinProfileV2 profile) { _profileOverride = std::move(profile); }
    void ResetReelSpinProfile() { _profileOverride.reset(); }

    // After an evaluation has changed strips. What is in sight may stay until it scrolls away.
    void checkModifiedStripsAndRedraw(const SlotEvaluationDataV2::Reels& reelsData, bool updateDisplayedSymbols);

    void darkenReelsBackground();
    void resetReelsBackgroundColor();

    using Action = std::function<void(ReelSymbolDataV2&)>;
    using Predicate = std::function<bool(const SlotSymbolV2&)>;
    void ForEachSymbolInStrip(const Action& action, const Predicate& predicate = {}) const;
    void ForEachSymbolInCurrentDisplayed(const Action& action, const Predicate& predicate = {}) const;

private:
    Routine spinAll(SlotEvaluationDataV2::Reels reelsData, SpinDirection direction);
    Routine spinOne(SlotEvaluationDataV2::Reels reelsData, std::size_t place, SpinDirection direction);
    Routine spinAlone(SlotReelControllerV2& reel, int targetStop, ReelsSpinData timing, SpinDirection direction);
    Routine speedUp(SlotReelControllerV2& reel, int targetStop, ReelsSpinData timing, SpinDirection direction);
    bool canStop(const SlotEvaluationDataV2::Reels& reelsData, int index) const;

    void onGaffingPressed(Button& button);
    Routine ProcessGaffing(SlotReelControllerV2& reel, Button& held, SpinDirection direction);

    std::optional<ReelsSpinProfileV2> _profileOverride;
    bool _isForceStop = false;
    RoutineHandle _gaffing;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
