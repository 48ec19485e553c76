/*
 * Swaps the strips of the reels for a disguise and back. cover() keeps two strips for each reel,
 * the decided and the covered one, and notes where they differ in sight. These hidden places drive
 * hidden() and uncover(), so a reel on which nothing is hidden is left alone.
 */
#include "slots/engine/dress/CoveredReels.h"

#include <algorithm>

#include "slots/engine/symbols/OverlayingSymbolAnimator.h"

namespace pyxa {

void CoveredReels::cover(const Spin& spin, const Cover& cover) {
    _reels.clear();
    // On a board with another number of reels _reels stays empty, which makes the other methods do
    // nothing.
    if (spin.Reels.size() != _game.BaseReels->ReelControllers.size()) return;
    for (std::size_t i = 0; i < spin.Reels.size(); i++) {
        const SpunReel& spun = spin.Reels[i];
        Reel& reel = _reels.emplace_back();
        reel.Decided = _game.rules().stripOf(spin, i, _random);
        std::ranges::transform(reel.Decided, spun.reel().strip(), std::back_inserter(reel.Covered), cover);
        for (int stop : spun.reel().shownAt(spun.stop())) {
            const auto place = static_cast<std::size_t>(stop);
            // If A B C are in sight and B is covered as X, only the place of B is noted.
            if (reel.Covered[place] != reel.Decided[place]) reel.Hidden.push_back(place);
        }
        viewOf(i).modifyStrip(reel.Covered, spun.IsHeld);
    }
}

Symbol CoveredReels::hidden(std::size_t reel) const {
    if (reel >= _reels.size() || _reels[reel].Hidden.empty()) return nullptr;
    return _reels[reel].Decided[_reels[reel].Hidden.front()];
}

void CoveredReels::uncover(std::size_t reel) {
    if (!hidden(reel)) return;
    viewOf(reel).modifyStrip(_reels[reel].Decided, true);
    // The decided strip has to be in place before its views are asked for their animators.
    // Emptying Hidden makes a second call do nothing.
    for (std::size_t place : std::exchange(_reels[reel].Hidden, {})) {
        SymbolView& shown = viewOf(reel).strip()[place]->view();
        if (auto* animator = dynamic_cast<OverlayingSymbolAnimator*>(shown.Animator.get())) animator->showStopping();
    }
}

void CoveredReels::uncover() {
    for (std::size_t reel = 0; reel < _reels.size(); reel++) uncover(reel);
}

// Hidden isn't filled again, so a reel once uncovered has nothing for uncover() to show until the
// next cover().
void CoveredReels::coverAgain() {
    for (std::size_t reel = 0; reel < _reels.size(); reel++) {
        if (!_reels[reel].Covered.empty()) viewOf(reel).modifyStrip(_reels[reel].Covered, true);
    }
}

}  // namespace pyxa
