/*
 * Lights the reels that a shown line hits, provided the whole spin has won enough. The win
 * controller drives it: each line about to be shown calls light(), and a reset calls rest().
 */
#include "slots/engine/dress/GreatWinLights.h"

#include "slots/engine/dress/MachineDress.h"

namespace pyxa {

GreatWinLights::GreatWinLights(SlotGameController& game)
    : _game(game), _lights(addReelLights(game.object(), *game.BaseReels, game.Look.Accent)) {
    game.WinController->onPlayWinLineBefore.add<&GreatWinLights::light>(*this);
    game.WinController->onReset.add<&GreatWinLights::rest>(*this);
}

void GreatWinLights::light(const WinData& shown) {
    constexpr std::int64_t great = 5;  // bets
    const Spin& spin = _game.spin();
    const auto holds = [](const Spin& any) { return std::ranges::any_of(any.Reels, &SpunReel::IsHeld); };
    const Spin* next = _game.nextSpin();
    const bool looksHeld = next && (holds(spin) || holds(*next));  // which is shown in the same way
    // With a bet of 20 the spin must win 100 in all, however little this line pays. If another
    // spin follows and either of the two holds a reel, nothing is lit.
    const bool isGreat = spin.totalWin() >= great * spin.Bet && !looksHeld;
    // Sets every light on or off, so those of the line before go out.
    for (std::size_t reel = 0; reel < _lights.size(); reel++)
        _lights[reel]->setActive(isGreat && shown.hitsReel(static_cast<int>(reel)));
}

void GreatWinLights::rest() {
    for (const Ref<SceneObject>& light : _lights) light->setActive(false);
}

}  // namespace pyxa
