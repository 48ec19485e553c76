#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Each coin that a reel shows is worth a number of bets of its own, drawn when it lands. Alone it pays nothing: another
// part collects it, unless it is told to pay.
struct ValuedCoins {
    std::string_view Name = "Coins";
    std::string_view Coin;    // on the strips
    std::string_view Alike;   // counts as one, too; another part puts it there and says what it is worth
    std::string_view Values;  // "0.5:200 1:120 MINI:3", see Prizes. Open: all are worth what another part has won
    std::string_view Later;   // other weights of them, from so many coins on that have one: "7: 42 30, 10: 33 1"
    std::string_view In;      // only on these reels, or while these parts play: "base", "FreeSpins"
    bool Pays = false;        // whatever is in sight
    std::string_view PaidBy;  // but only with this symbol
    std::string_view On;      // but only where this part has the reels lit, see ActiveReels

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
