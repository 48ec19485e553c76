/*
 * Drives one reel through its states, one step with each update: spinStart sets it going, run
 * scrolls it, spinStop chooses where the landing starts and land eases the target stop to offset
 * 0. Reaching full speed is decided here, but leaving it is up to the caller, so without spinStop
 * or finishSpin the reel runs on. The view does all the placing; this class hands it distances and
 * offsets.
 */
#include "slots/engine/reels/SlotReelController.h"

#include "core/utility/MathUtil.h"
#include "engine/scene/World.h"

namespace pyxa {
namespace {

constexpr float frameTime = 1 / 60.0F;  // a reel moves as far in each frame, however long the frame took

float progressAfter(float elapsed, float duration) {
    // A phase without duration is over at once, which also avoids dividing by zero.
    return duration > 0 ? std::min(1.0F, elapsed / duration) : 1;
}

}  // namespace

void SlotReelController::initialize(const SlotReel& reel) {
    _reel = &reel;
    View->initialize(reel.strip());
    showDefaultReelStop();
}

std::vector<ReelSymbol> SlotReelController::getCurrentDisplayedSymbols() const {
    const auto& displayed = View->displayedSymbolsOnReel();
    const auto current = std::ranges::find(displayed, View->currentSymbol()) - displayed.begin();
    const auto count = static_cast<std::ptrdiff_t>(displayed.size());
    std::vector<ReelSymbol> symbols;
    for (int offset : _reel->Offsets) {
        const auto place = current + offset;
        // Rows are counted from the current symbol among those displayed, so repeated copies are
        // found too. If it isn't displayed or one row falls outside, the whole answer comes from
        // the strip.
        if (current == count || place < 0 || place >= count) return View->getSymbolsByOffsets(_reel->Offsets);
        symbols.push_back(displayed[static_cast<std::size_t>(place)]);
    }
    return symbols;
}

void SlotReelController::spinStart(int targetStop, const ReelsSpinData& timing, SpinDirection direction) {
    if (!isIdle()) return;
    _state = ReelSpinState::START;
    _hasReachedStop = false;
    _targetStop = targetStop;
    _timing = timing;
    _direction = direction == SpinDirection::UP || direction == SpinDirection::RIGHT ? 1 : -1;
    // The delay is counted up from below zero, and run() stands still until 0 is passed.
    _elapsed = -timing.SpinningDelay;
    // Has to come last, since finishSpin ignores an idle reel and needs the target stop.
    if (!isActive()) finishSpin();
}

void SlotReelController::finishSpin() {
    if (isIdle()) return;
    _state = ReelSpinState::IDLE;
    _hasReachedStop = true;
    if (!object().isDoomed()) showSymbolsByStopIndex(_targetStop);
}

void SlotReelController::onUpdate() {
    if (isIdle()) return;
    _elapsed += world().time().delta;
    _state == ReelSpinState::STOP ? land() : run();
}

void SlotReelController::run() {
    float speed = _timing.SpinningSpeed;
    if (_state == ReelSpinState::START) {
        if (_elapsed < 0) return;
        const float progress = progressAfter(_elapsed, _timing.AccelerationDuration);
        speed *= eased(_timing.StartEasing, progress);
        // The progress is capped at 1, so the exact comparison is met.
        if (progress == 1) _state = ReelSpinState::SPIN;
    }
    View->scroll(speed * _direction * frameTime);
}

void SlotReelController::spinStop() {
    if (_state != ReelSpinState::SPIN) return;
    _state = ReelSpinState::STOP;
    _elapsed = 0;
    // With no distance given, the reel lands from where the target really is, and nothing jumps.
    // Otherwise the strip is exchanged for the surroundings of the target: 390 pixels above its
    // rest when turning down, as the direction is -1.
    if (MathUtil::nearEqual(_timing.StoppingDistance, 0)) {
        View->aimAt(_targetStop);
        _landingFrom = View->offsetOfCurrentSymbol();
        View->placeCurrentSymbol(_landingFrom);
    } else {
        _landingFrom = -_timing.StoppingDistance * _direction;
        View->showSymbolsByStopIndex(_targetStop, _landingFrom);
    }
}

void SlotReelController::land() {
    const float progress = progressAfter(_elapsed, _timing.StoppingDuration);
    const float offset = progress == 1 ? 0 : _landingFrom * (1 - eased(_timing.StopEasing, progress));
    View->placeCurrentSymbol(offset);
    // An easing that overshoots changes the sign: from 390, an eased 1.05 gives -19.5. The stop
    // has then been passed once, and waiting routines may go on while the reel swings back.
    if (offset * _landingFrom <= 0) _hasReachedStop = true;
    if (progress < 1) return;
    _state = ReelSpinState::IDLE;
    View->placeCurrentSymbol(0);  // nothing is smeared any more, however fast it came
}

}  // namespace pyxa
