#pragma once
#include <memory>

#include "slots/services/ISlotGameResult.h"

namespace pyxa {

// The player's account, as the machine that is played sees it. Every game goes through these steps:
//
//   _account->beginGame(game);    // the whole game is decided, and nothing moves yet
//   _account->changeGame(game);   // only where the player has chosen another outcome than the default
//   _account->endGame();          // the show is over
//
// The machine promises:
//  - canWager() has allowed the bet, and the game is decided down to its last free spin and its last jackpot. Where the
//    player may choose, the result holds what they get if they never do.
//  - A choice is told before anything of what it brings is shown.
//  - endGame() comes once for each game, also when its show breaks off. What the machine keeps for the next visit
//    travels in the result and nowhere else.
// The account promises:
//  - From the return of beginGame() on the bet and the win count, once and together with the jackpots and the machine's
//    progress, even if the game is killed at that moment or never has a network again.
//  - No step waits for the disk or the server, and none throws for their sake.
//  - The coins on the screen lose the bet at the beginning and gain the win at the end. A game whose end is not told
//    ends when the next one begins or the machine is left.
class ISlotGameDelegate {
public:
    virtual ~ISlotGameDelegate() = default;

    virtual void beginGame(std::shared_ptr<ISlotGameResult> game) = 0;
    virtual void changeGame(std::shared_ptr<ISlotGameResult> game) = 0;
    virtual void endGame() = 0;
};

}  // namespace pyxa
