#pragma once
#include <functional>

#include "slots/engine/game/SlotGameController.h"

namespace pyxa {

// Reels that land covered: some of their symbols look like others until a show uncovers what the spin has decided.
class CoveredReels {
public:
    // How a symbol looks meanwhile, by what it is and by what the strip bears in its place.
    using Cover = std::function<Symbol(Symbol decided, Symbol onStrip)>;

    explicit CoveredReels(SlotGameController& game) : _game(game) {}

    void cover(const Spin& spin, const Cover& cover);  // before they turn: what is in sight scrolls away as it is
    Symbol hidden(std::size_t reel) const;             // the first one there that is in sight, or none
    void uncover(std::size_t reel);                    // what it has hidden makes a show of itself
    void uncover();                                    // all of them
    void coverAgain();                                 // until they turn

private:
    struct Reel {
        std::vector<Symbol> Decided, Covered;  // strips
        std::vector<std::size_t> Hidden;       // places there that are in sight, as long as they are covered
    };
    ReelView& viewOf(std::size_t reel) const { return *_game.BaseReels->ReelControllers[reel]->View; }

    SlotGameController& _game;
    std::vector<Reel> _reels;  // none on a board of respins
    engine::Random _random;    // for symbols that only rush past
};

}  // namespace pyxa
