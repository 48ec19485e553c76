/*
 * Plays the sounds and dances of reels that stop, and the suspense before those still awaited.
 * begin clears the counts of the last spin; greetings then raise them, and finish reads them to
 * decide whether to wait for the dances. startAnticipation starts the hopping routine, which runs
 * until endAnticipation, breakOff or the next anticipation stops it.
 */
#include "slots/engine/game/ReelLanding.h"

#include "slots/engine/rules/Trigger.h"
#include "slots/engine/symbols/OverlayingSymbolAnimator.h"

namespace pyxa {
namespace {

// Adds the reel to these, and tells whether it is new there.
bool note(std::uint64_t& reels, const SlotReelController& reel) {
    // One bit for each reel, so Index must stay below 64. Reel 1 turns 0b001 into 0b011 and is
    // new; a second time the bit is found set.
    const std::uint64_t bit = std::uint64_t{1} << reel.reel().Index;
    return (std::exchange(reels, reels | bit) & bit) == 0;
}

}  // namespace

void ReelLanding::begin(bool isHeard) {
    _greeted = 0;
    _greetedOn = _coinsHeard = 0;
    _stopsHeard.clear();
    _pitch = 1;
    if (isHeard) _turning = _game.play(_game.rules().isOldTimer() ? "drum_spin" : "reel_spin");
}

Routine ReelLanding::finish() {
    // The reels' sound goes on through this pause and fades after it.
    if (isStillDancing()) co_await seconds(0.5);
    _turning.fadeOut(0.25F, ActionType::Kill);
}

void ReelLanding::breakOff() {
    _turning.fadeOut(0.25F, ActionType::Kill);
    // The parameter is ignored and all reels are reset, so the first one serves as well as
    // another.
    endAnticipation(*_game.reels().ReelControllers.front());
}

// Cells that stand above each other are heard as one reel.
void ReelLanding::playStop(const SlotReelController& reel) {
    const int column = _game.reels().column(reel), index = reel.reel().Index;
    // emplace keeps the first entry: if cell 7 has stopped in a column, cell 12 finds 7 there and
    // counts as heard already. It is silent while the game is spinning, but not in other phases.
    const bool isHeard = _stopsHeard.emplace(column, index).first->second != index;
    if (isHeard && _game.state() == GamePhase::Spinning) return;
    // Five sounds are used in turn: column 4 plays number 5, column 5 number 1 again.
    _game.play((_game.rules().isOldTimer() ? "drum_stop_" : "reel_stop_") + std::to_string(column % 5 + 1));
}

void ReelLanding::greetTriggers(const SlotReelController& reel) {
    const std::vector<Trigger*>& triggers = _game.rules().triggers();
    const auto isGreeted = [&](const Trigger* trigger) {
        return trigger->isGreeted(_game.spin(), static_cast<std::size_t>(reel.reel().Index));
    };
    const auto hoped = std::ranges::find_if(triggers, isGreeted);
    // Just the first trigger that greets this reel is served, even if several would.
    if (hoped != triggers.end()) greet(reel, (*hoped)->symbols());
}

void ReelLanding::greet(const SlotReelController& reel, std::span<const Symbol> symbols, const Sound& sound) {
    const bool isFirst = note(_greetedOn, reel);
    // Counted before the return below, since isStillDancing needs the number even when a stopped
    // spin greets nobody.
    if (isFirst) _greeted++;
    const bool isStopped = _game.reels().isForceStop();
    if (isStopped && _game.Look.GreetingsIfStopped == 0) return;
    // With GreetingsIfStopped at 2, the third reel of a stopped spin is silent but still dances.
    const bool isHeard = (isFirst || sound) && (!isStopped || _greeted <= _game.Look.GreetingsIfStopped);
    if (isHeard) _game.play(sound ? sound : "scatter_landing_" + std::to_string(std::min(_greeted, 5)));
    dance(reel, symbols);
}

void ReelLanding::dance(const SlotReelController& reel, std::span<const Symbol> symbols) {
    for (const ReelSymbol& shown : reel.getCurrentDisplayedSymbols()) {
        if (!shown->isInWindow() || !shown->Symbol->isAnyOf(symbols)) continue;
        if (auto* animator = dynamic_cast<OverlayingSymbolAnimator*>(shown->view().Animator.get())) {
            animator->SortingOrder = reel.reel().Index + 1;  // later reels above earlier ones
            animator->showStopping();
        }
    }
}

AudioHandler ReelLanding::greetCoins(const SlotReelController& reel, Symbol coin) {
    AudioHandler heard;
    for (const ReelSymbol& symbol : reel.getCurrentDisplayedSymbols()) {
        if (!symbol->Symbol->is(coin)) continue;  // or it is still covered
        // Two coins on one reel sound once, yet both play their landing. The handle returned stays
        // empty if the reel was heard before.
        if (note(_coinsHeard, reel)) heard = _game.play("coin_value_land");
        symbol->view().Animator->playLanding();
    }
    return heard;
}

// Old-timers only wait for several at once. Reels that were stopped by hand have landed all at once, so that one dance
// is reason enough.
bool ReelLanding::isStillDancing() const {
    if (_game.rules().isOldTimer()) return _game.Look.DancesAwaited > 1 && _greeted >= _game.Look.DancesAwaited;
    // With DancesAwaited at 3, two greeted reels don't hold up a normal spin, but do hold up a
    // stopped one, where 1 is enough.
    const int awaited = _game.reels().isForceStop() ? std::min(_game.Look.DancesAwaited, 1) : _game.Look.DancesAwaited;
    const auto isInSight = [this](Symbol symbol) {
        return std::ranges::any_of(_game.spin().Reels, [=](const SpunReel& reel) { return reel.shows(symbol); });
    };
    return (awaited > 0 && _greeted >= awaited) ||
           std::ranges::any_of(_game.rules().Tables.symbols(_game.Look.SeenFirst), isInSight);
}

void ReelLanding::startAnticipation(SlotReelController& reel) {
    if (_game.rules().isOldTimer()) _turning.fadeOut(0.25F, ActionType::Kill);  // the last drum is heard alone
    if (!_game.reels().isForceStop()) {
        _anticipation = _game.play("anticipation").setPitch(_pitch);
        // The first three play at 1, 1.12 and about 1.25; a stopped spin neither plays nor raises
        // it.
        _pitch *= 1.12F;  // by a tone for each further reel
    }
    const auto index = static_cast<std::size_t>(reel.reel().Index);
    reel.View->startBlurring(_game.reels().anticipationDuration(reel.reel().Index));
    const bool isOfMachine = &_game.reels() == &*_game.BaseReels;  // cells of boards have their own
    // showFrame doesn't check its index, and the frames belong to the machine's own reels.
    if (isOfMachine) showFrame(index);
    if (_game.Look.DimsWhileHoping) dimOthers(index);
    _hoping.stop();  // for the reel before: stopped by hand, both land at once
    _hoping = start(hopeFor(index));
}

void ReelLanding::dimOthers(std::size_t awaited) {
    const auto isHoped = [&](const SlotSymbol& landed) {
        return std::ranges::any_of(_game.rules().triggers(), [&](const Trigger* trigger) {
            return trigger->isAwaited(_game.spin(), awaited) && landed.isAnyOf(trigger->symbols());
        });
    };
    // Just the reels before the awaited one: for reel 2 these are 0 and 1.
    for (const auto& reel : std::span(_game.reels().ReelControllers).first(awaited)) {
        reel->View->darkenBackground();
        for (const ReelSymbol& symbol : reel->getCurrentDisplayedSymbols()) {
            if (!isHoped(*symbol->Symbol)) symbol->view().Animator->darken();
        }
    }
}

// What has landed before the reel that is awaited hops until that one rests.
Routine ReelLanding::hopeFor(std::size_t reel) {
    // Has no end of its own: it runs until _hoping is stopped.
    while (true) {
        for (const Trigger* trigger : _game.rules().triggers()) {
            if (!trigger->isAwaited(_game.spin(), reel)) continue;
            for (std::size_t landed = 0; landed < reel; landed++)
                dance(*_game.reels().ReelControllers[landed], trigger->symbols());
        }
        co_await seconds(0.9);
    }
}

void ReelLanding::endAnticipation(SlotReelController&) {
    _anticipation.stop();
    // Asked before _hoping is stopped below, as its running is the sign that symbols may be
    // dimmed. Without it, symbols would be reset even when no reel was awaited.
    if (_game.Look.DimsWhileHoping && _hoping.isRunning()) {
        _game.reels().resetReelsBackgroundColor();
        _game.reels().forEachSymbolInCurrentDisplayed([](ReelSymbolData& symbol) { symbol.view().Animator->reset(); });
    }
    _hoping.stop();
    for (const auto& reel : _game.reels().ReelControllers) reel->View->endBlurring();
    hideFrames();
}

void ReelLanding::hideFrames() const {
    for (const auto& frame : _frames) frame->setActive(false);
}

}  // namespace pyxa
