/*
 * Moves one reel through a spin: START waits out the delay and speeds up, SPIN scrolls evenly,
 * STOP slides the target into place and IDLE rests. spinStart and spinStop set the state and the
 * clock _elapsed; onUpdate adds the frame's time and lets run or land do the moving. spinStop
 * counts only in SPIN, so a caller has to wait for that state first.
 */
#include "slots/v2/engine/reels/SlotReelControllerV2.h"

#include "core/utility/MathUtil.h"
#include "engine/scene/World.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {
namespace {

constexpr float frameTime = 1 / 60.0F;  // a reel moves as far in each frame, however long the frame took

float progressAfter(float elapsed, float duration) {
    return duration > 0 ? std::min(1.0F, elapsed / duration) : 1;
}

}  // namespace

void SlotReelControllerV2::initialize(const SlotReelV2& reel) {
    _reel = &reel;
    ReelView->initialize(reel.Strip());
    showDefaultReelStop();
}

std::vector<ReelSymbol> SlotReelControllerV2::getCurrentDisplayedSymbols() const {
    const auto& displayed = ReelView->DisplayedSymbolsOnReel();
    const auto current = std::ranges::find(displayed, ReelView->CurrentSymbol()) - displayed.begin();
    const auto count = static_cast<std::ptrdiff_t>(displayed.size());
    std::vector<ReelSymbol> symbols;
    for (int offset : _reel->Offsets) {
        const auto place = current + offset;
        // With the current symbol at place 2 of 5, offsets -1, 0 and 1 give places 1, 2 and 3. If
        // even one falls outside, the view looks up the whole list instead.
        if (current == count || place < 0 || place >= count) return ReelView->getSymbolsByOffsets(_reel->Offsets);
        symbols.push_back(displayed[static_cast<std::size_t>(place)]);
    }
    return symbols;
}

void SlotReelControllerV2::spinStart(int targetStop, const ReelsSpinData& timing, SpinDirection direction) {
    if (!IsIdle()) return;
    _state = ReelSpinState::START;
    _hasReachedStop = false;
    _targetStop = targetStop;
    _timing = timing;
    _direction = direction == SpinDirection::UP || direction == SpinDirection::RIGHT ? 1 : -1;
    // Below zero the clock counts the delay: from -0.5 it takes half a second before run moves the
    // reel.
    _elapsed = -timing.SpinningDelay;
    if (!isActive()) finishSpin();
}

void SlotReelControllerV2::finishSpin() {
    if (IsIdle()) return;
    _state = ReelSpinState::IDLE;
    _hasReachedStop = true;
    if (!object().isDoomed()) ShowSymbolsByStopIndex(_targetStop);
}

void SlotReelControllerV2::onUpdate() {
    if (IsIdle()) return;
    _elapsed += world().time().delta;
    _state == ReelSpinState::STOP ? land() : run();
}

void SlotReelControllerV2::run() {
    float speed = _timing.SpinningSpeed;
    if (_state == ReelSpinState::START) {
        if (_elapsed < 0) return;
        const float progress = progressAfter(_elapsed, _timing.AccelerationDuration);
        speed *= eased(_timing.StartEasing, progress);
        if (progress == 1) _state = ReelSpinState::SPIN;
    }
    ReelView->scroll(speed * _direction * frameTime);
}

void SlotReelControllerV2::spinStop() {
    if (_state != ReelSpinState::SPIN) return;
    _state = ReelSpinState::STOP;
    _elapsed = 0;
    // Without a stopping distance the reel goes on from where it is. Otherwise the target starts
    // off its place, at -2 for a distance of 2 and direction 1, and land brings it to 0.
    if (MathUtil::NearEqual(_timing.StoppingDistance, 0)) {
        ReelView->aimAt(_targetStop);
        _landingFrom = ReelView->offsetOfCurrentSymbol();
        ReelView->placeCurrentSymbol(_landingFrom);
    } else {
        _landingFrom = -_timing.StoppingDistance * _direction;
        ReelView->showSymbolsByStopIndex(_targetStop, _landingFrom);
    }
}

void SlotReelControllerV2::land() {
    const float progress = progressAfter(_elapsed, _timing.StoppingDuration);
    const float offset = progress == 1 ? 0 : _landingFrom * (1 - eased(_timing.StopEasing, progress));
    ReelView->placeCurrentSymbol(offset);
    // With an easing that overshoots, the offset may go from -2 through 0 to 0.2; the change of
    // sign marks the stop as reached while the reel still swings back.
    if (offset * _landingFrom <= 0) _hasReachedStop = true;
    if (progress == 1) _state = ReelSpinState::IDLE;
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
