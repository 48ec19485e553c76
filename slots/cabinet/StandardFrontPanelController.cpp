/*
 * Turns presses, holds and pulls of the lever into events, and keeps the bet index, the current
 * bet and the meters in step. A change of bet first picks an index into the levels and then goes
 * through refreshBetMeter, which stores the bet, notes whether + and − have anywhere to go, and
 * tells the listeners. Those notes reach the buttons when they are next enabled. The win meter
 * runs apart from this, on a tween that is completed before anything else is written to it.
 * Injection and bindParts have to come before initialize and before any change of bet or win.
 */
#include "slots/cabinet/StandardFrontPanelController.h"

#include <algorithm>

#include "app/api/records/Progression.h"
#include "app/session/BetLevels.h"
#include "core/audio/ISoundService.h"
#include "core/logging/LogMan.h"
#include "engine/scene/World.h"
#include "slots/cabinet/CabinetController.h"
#include "slots/services/IProgressivesService.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

void StandardFrontPanelController::members(Members& m) {
    m("_winMeter", _winMeter)("_betMeter", _betMeter)("_progInfo", _progInfo);
}

void StandardFrontPanelController::bindParts(FrontPanelMeterDisplay& winMeter, FrontPanelMeterDisplay& betMeter,
                                             FrontPanelProgressiveDisplay& progInfo) {
    _winMeter = winMeter;
    _betMeter = betMeter;
    _progInfo = progInfo;
}

void StandardFrontPanelController::initialize(std::vector<ProgressiveInfo> siteWideProgressives) {
    // Collected once: a spin area added later is not in this list, so enable, hold and disable
    // leave it alone.
    _buttons = object().getAllBelow<FrontPanelButtonDisplay>(true);
    for (FrontPanelButtonDisplay* button : _buttons) {
        button->OnPressed.add<&StandardFrontPanelController::handleButtonPress>(*this);
        button->OnHeld.add<&StandardFrontPanelController::handleButtonHold>(*this);
    }
    // Both services are optional; if either is absent, the progressive display is not set up.
    if (_progressives && _benefits) _progInfo->initialize(std::move(siteWideProgressives), *_progressives, *_benefits);
}

void StandardFrontPanelController::addSpinArea(SceneObject& reels) {
    auto& area = reels.add<FrontPanelButtonDisplay>();
    area.Type = FrontPanelButtonType::SpinAux;
    // OnHeld is left out, so holding a finger on the reels doesn't start auto spin.
    area.OnPressed.add<&StandardFrontPanelController::handleButtonPress>(*this);
}

void StandardFrontPanelController::addLever(SceneObject& lever) {
    // The object must already carry a LeverGrip, as the pointer is used unchecked.
    lever.get<LeverGrip>()->OnPulled.add<&StandardFrontPanelController::handlePull>(*this);
}

// A press ends auto spin at any time, though it may do nothing else.
bool StandardFrontPanelController::refusesInput() const {
    const ISlotGame* game = _slotServiceCommon->currentSlotGame();
    return !game || (game->isInteractionLocked() && !game->isAutoPlay());
}

void StandardFrontPanelController::handleButtonPress(FrontPanelButtonDisplay& button) {
    if (refusesInput()) return;
    // For Spin and Info alone. The bet buttons make no sound here, because stepBetMeter plays one
    // that depends on the outcome.
    const auto click = [&] { _soundService->play(button.Sound, false); };
    switch (button.Type) {
        case FrontPanelButtonType::Spin:
            click();
            OnSpin();
            return OnClickSpin();
        case FrontPanelButtonType::SpinAux:
            return OnSpinAux();
        case FrontPanelButtonType::BetPlus:
            return OnBetUp();
        case FrontPanelButtonType::BetMinus:
            return OnBetDown();
        case FrontPanelButtonType::Info:
            click();
            return OnInfo();
        case FrontPanelButtonType::GaffReel:
            return;
    }
}

// Whoever lets the button go has begun auto spin, and doesn't end it.
void StandardFrontPanelController::handleButtonHold(FrontPanelButtonDisplay& button) {
    // refusesInput also rules out a missing game, which the next line relies on.
    if (button.Type != FrontPanelButtonType::Spin || refusesInput()) return;
    // Leaving before endHold keeps the hold open, so letting go still counts as a press, and that
    // is what stops auto spin.
    if (_slotServiceCommon->currentSlotGame()->isAutoPlay()) return;
    _soundService->play(button.Sound, false);
    OnAutoSpin();
    button.endHold();
}

void StandardFrontPanelController::handlePull() {
    if (!refusesInput()) OnSpinAux();
}

void StandardFrontPanelController::enable() {
    _isEnabled = true;
    // Through light, not enable directly, or + and − would shine at the ends of the bets.
    for (FrontPanelButtonDisplay* button : _buttons) light(*button);
}

void StandardFrontPanelController::disable() {
    _isEnabled = false;
    for (FrontPanelButtonDisplay* button : _buttons) button->disable();
}

// Unlike the version for the whole row, this leaves _isEnabled as it is.
void StandardFrontPanelController::enable(FrontPanelButtonType type) {
    for (FrontPanelButtonDisplay* button : _buttons) {
        if (button->Type == type) light(*button);
    }
}

// Where the bets end, + or − is dark.
void StandardFrontPanelController::light(FrontPanelButtonDisplay& button) const {
    const bool isEnd = (button.Type == FrontPanelButtonType::BetPlus && !_isMore) ||
                       (button.Type == FrontPanelButtonType::BetMinus && !_isLess);
    isEnd ? button.disable() : button.enable();
}

void StandardFrontPanelController::hold(FrontPanelButtonType type) {
    const ISlotGame* game = _slotServiceCommon->currentSlotGame();
    for (FrontPanelButtonDisplay* button : _buttons) {
        if (button->Type == type) game && game->isAutoPlay() ? button->holdAuto() : button->hold();
    }
}

void StandardFrontPanelController::disable(FrontPanelButtonType type) {
    for (FrontPanelButtonDisplay* button : _buttons) {
        if (button->Type == type) button->disable();
    }
}

void StandardFrontPanelController::setBetLevels(const std::vector<std::int64_t>& levels) {
    static const auto& log = LogMan::getClassLogger<StandardFrontPanelController>();
    // The old levels stay, because refreshBetMeter indexes the list without checking that it has
    // entries.
    if (levels.empty()) return log.e("BetLevels.Count = 0");
    _betLevels = SecureBets(levels);
    // The bet is matched by value, as its old index may mean another level in the new list. Of two
    // levels equally near, min_element takes the first: a bet of 300 becomes 200 among 200 and
    // 400.
    const auto distance = [bet = currentBetLevel()](std::int64_t level) { return std::abs(level - bet); };
    _currentBetLevelIndex = static_cast<int>(std::ranges::min_element(levels, {}, distance) - levels.begin());
    refreshBetMeter();
}

void StandardFrontPanelController::setBetMeter(std::int64_t wager) {
    const auto levels = betLevels();
    _currentBetLevelIndex = getClosestBetLevelIndexGreaterOrEqual(wager, levels);
    keepWithinLimits(levels);
    refreshBetMeter();
}

void StandardFrontPanelController::holdBetMeter(std::int64_t wager) {
    _currentBetLevelIndex = getClosestBetLevelIndexGreaterOrEqual(wager, betLevels());
    refreshBetMeter();
}

void StandardFrontPanelController::stepBetMeter(int increment) {
    const auto levels = betLevels();
    const int before = _currentBetLevelIndex;
    // Going up from the last of four levels asks for index 4 and gets 3 again.
    _currentBetLevelIndex = std::clamp(before + increment, 0, static_cast<int>(levels.size()) - 1);
    keepWithinLimits(levels);
    refreshBetMeter();
    // The same index means that either the end of the list or a session limit stopped the step.
    // The meter was refreshed all the same, so listeners have heard of an unchanged bet.
    if (_currentBetLevelIndex == before) {
        _soundService->play("error", false);
        if (increment > 0 && _highestBetSignal) _highestBetSignal->dispatch();
        return;
    }
    // A semitone higher with each level, up to an octave.
    const float pitch = std::exp2(static_cast<float>(std::min(_currentBetLevelIndex, 12)) / 12);
    // Index 3 gives a pitch of 2^(3/12), about 1.19; from index 12 on it stays at 2.
    _soundService->play(increment > 0 ? "bet_up" : "bet_down", false).setPitch(pitch);
}

// The session's least and largest bet; 0 is no limit.
void StandardFrontPanelController::keepWithinLimits(const std::vector<std::int64_t>& levels) {
    // The levels must ascend for the binary searches below. The maximum is applied last and so
    // wins over the minimum: with levels 100, 200, 500 and limits 250 to 400, a bet of 200 is
    // lifted to 500 and then brought back to 200.
    const std::int64_t min = _slotServiceCommon->minWager(), max = _slotServiceCommon->maxWager();
    const auto level = [&] { return levels[static_cast<std::size_t>(_currentBetLevelIndex)]; };
    if (min > 0 && level() < min) {
        const auto enough = std::ranges::lower_bound(levels, min);
        // If no level reaches the minimum, the lowest is taken.
        _currentBetLevelIndex = enough == levels.end() ? 0 : static_cast<int>(enough - levels.begin());
    }
    if (max > 0 && level() > max) {
        const auto above = std::ranges::upper_bound(levels, max);
        // One before the first level above the maximum. If even the lowest is above it, that would
        // be −1, so index 0 is used and the bet exceeds the maximum.
        _currentBetLevelIndex = std::max(0, static_cast<int>(above - levels.begin()) - 1);
    }
}

void StandardFrontPanelController::refreshBetMeter() {
    const auto levels = betLevels();
    // Read before setValue overwrites it, as OnBetChanged reports both.
    const std::int64_t old = currentBetLevel();
    const std::int64_t bet = levels[static_cast<std::size_t>(_currentBetLevelIndex)];
    const std::int64_t min = _slotServiceCommon->minWager(), max = _slotServiceCommon->maxWager();
    _isLess = bet > std::max(levels.front(), min);
    // A maximum of 0 must be kept out of std::min, where it would win and darken + at every level.
    _isMore = bet < (max > 0 ? std::min(levels.back(), max) : levels.back());
    _currentBet.setValue(bet);
    _betMeter->setValue(bet);
    _progInfo->updateWager(bet);
    // Last, so that listeners already find the new bet and the meters in place.
    OnBetChanged(old, bet);
}

void StandardFrontPanelController::setWinMeter(std::int64_t value) {
    // Completing first lets a running count write its final amount and call its onComplete; done
    // afterwards, it would overwrite the new value.
    _bang.complete();
    _winMeter->setValue(value);
}

void StandardFrontPanelController::bangMeter(std::int64_t from, std::int64_t to, float duration,
                                             std::function<void()> onComplete) {
    // This also ends an earlier count, whose onComplete therefore runs before the new one starts.
    setWinMeter(from);
    if (from == to) return;
    _bang = world().tweens().animate(duration, [=, this](float t) {
        // The last step writes the target itself, since a double can't hold every whole number
        // above 2^53. On the way, 200 to 1000 shows 600 at half time.
        _winMeter->setValue(t == 1 ? to : from + static_cast<std::int64_t>(static_cast<double>(to - from) * t));
    });
    const auto hush = [counting = _soundService->play("coin_count", true)]() mutable {
        counting.fadeOut(0.15F, ActionType::Kill);
    };
    // The sound fades on kill rather than on completion, which also covers a count cut off before
    // its end.
    _bang.ease(Ease::Linear).with(*this).onComplete(std::move(onComplete)).onKill(hush);
}

}  // namespace pyxa
