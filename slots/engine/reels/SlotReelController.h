#pragma once
#include "engine/ui/Button.h"
#include "slots/engine/math/SlotReel.h"
#include "slots/engine/reels/ReelView.h"
#include "slots/engine/reels/ReelsSpinData.h"

namespace pyxa {

enum class ReelSpinState { IDLE, START, SPIN, STOP };  // at rest, speeding up, at full speed, landing

// One reel on the screen. It knows which reel of the mathematics it shows, and it moves: speeds up, runs until it is
// told to stop, and swings into its stop. A reel that is switched off on the way stands on its stop at once.
class SlotReelController : public Component {
public:
    Ref<ReelView> View;
    Ref<Button> buttonGaffingPrev, buttonGaffingNext;  // testers step the reel with them

    const SlotReel& reel() const { return *_reel; }
    void initialize(const SlotReel& reel);
    void showDefaultReelStop() { showSymbolsByStopIndex(_reel->DefaultReelStop); }
    void showSymbolsByStopIndex(int stop) { View->showSymbolsByStopIndex(stop); }

    std::vector<ReelSymbol> getCurrentDisplayedSymbols() const;  // one for each row, from the top

    void spinStart(int targetStop, const ReelsSpinData& timing, SpinDirection direction);
    void spinStop();    // lands a reel that runs at full speed
    void finishSpin();  // without any movement
    ReelSpinState currentState() const { return _state; }
    bool isIdle() const { return _state == ReelSpinState::IDLE; }
    bool hasReachedStop() const { return _hasReachedStop; }  // though it may still swing

    void onUpdate() override;
    void onDisable() override { finishSpin(); }

private:
    void run();
    void land();

    const SlotReel* _reel = nullptr;
    ReelSpinState _state = ReelSpinState::IDLE;
    int _targetStop = 0;
    ReelsSpinData _timing;
    float _direction = 0;    // 1: upwards or to the right
    float _elapsed = 0;      // in this state
    float _landingFrom = 0;  // where the stop was when the reel began to land
    bool _hasReachedStop = true;
};

}  // namespace pyxa
