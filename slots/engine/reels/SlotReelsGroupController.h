#pragma once
#include <functional>

#include "slots/engine/reels/SlotReelController.h"

namespace pyxa {

// The reels that a machine shows together. It spins them to the stops that were evaluated, each by its own times, and
// holds back those behind a reel that anticipates. Machines may have several groups, of which one is in play.
class SlotReelsGroupController : public Component {
public:
    int Id = 0;
    std::vector<Ref<SlotReelController>> ReelControllers;  // by the index of their reel
    ReelsSpinProfile SpinProfiles;
    bool GaffingEnabled = true;
    int stepsPerSecond = 10;

    Event<> onReelsSpinBegin, onReelsSpinComplete;
    Event<SlotReelController&> onReelSpinStart, onReelSpinning, onReelSpinStop;
    Event<SlotReelController&> onAnticipationStart, onAnticipationFinish;
    Event<> onGaffingStart, onGaffingUpdated;

    void initialize(const SlotReelsSet& reelsSet);
    void setGaffingButtons(bool areShown);  // with which testers step the reels
    SlotReelController& getReelByIndex(int index) const { return *ReelControllers.at(static_cast<std::size_t>(index)); }
    void showDefaultReelStops();
    void setInitialSymbols(const std::vector<int>& stops);
    int column(const SlotReelController& reel) const;  // from the left; some reels stand above each other

    // Done when all reels rest. A spin that is asked for too early begins when the last one has ended.
    OperationPtr spin(std::vector<ReelStop> stops, SpinDirection direction = SpinDirection::DOWN);
    // One reel on its own, as for a nudge or a bonus wheel.
    OperationPtr processReelSpin(SlotReelController& reel, int targetStop, const ReelsSpinData& timing,
                                 SpinDirection direction);
    void turnLonger(float duration);           // than usual, from the next spin on; 0: no longer
    void forceStop() { _isForceStop = true; }  // even those that are held back
    bool isForceStop() const { return _isForceStop; }
    bool isSpinning() const;
    bool isGaffing() const { return _gaffing.isRunning(); }

    float anticipationDuration(int index) const {
        return SpinProfiles.at(static_cast<std::size_t>(index)).AnticipationDuration;
    }

    void darkenReelsBackground();
    void resetReelsBackgroundColor();
    void layGrounds(const std::vector<PicturePtr>& grounds);  // behind each reel; none: their own

    using Action = std::function<void(ReelSymbolData&)>;
    using Predicate = std::function<bool(const SlotSymbol&)>;
    void forEachSymbolInCurrentDisplayed(const Action& action, const Predicate& predicate = {}) const;

private:
    Routine spinAll(std::vector<ReelStop> stops, SpinDirection direction);
    Routine spinOne(std::vector<ReelStop> stops, std::size_t place, SpinDirection direction);
    Routine spinAlone(SlotReelController& reel, int targetStop, ReelsSpinData timing, SpinDirection direction);
    Routine speedUp(SlotReelController& reel, int targetStop, ReelsSpinData timing, SpinDirection direction);
    bool canStop(const std::vector<ReelStop>& stops, std::size_t place) const;

    void onGaffingPressed(Button& button);
    Routine processGaffing(SlotReelController& reel, Button& held, SpinDirection direction);

    bool _isForceStop = false;
    float _longer = 0;  // seconds
    RoutineHandle _gaffing;
};

}  // namespace pyxa
