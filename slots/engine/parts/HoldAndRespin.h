#pragma once
#include <string_view>

namespace Kelvra::Pyxa::Slots {

class Part;
class Rules;

// Coins that land together are held, and the other reels spin again. Each coin that joins them gives the full number of
// respins back; when none is left, every coin pays. It is for reels that show one symbol each.
struct HoldAndRespin {
    std::string_view Name = "Respins";
    std::string_view Coins = "Coins";  // see ValuedCoins
    int From = 3;                      // so many of them in sight begin it, in free spins, too
    int Count = 3;                     // respins in a row without another coin
    std::string_view New;  // by the coins held, how often none, one, two … join them: "3: 300 550 140, 4: 470 425"
    double FullPays = 0;   // besides, if every reel holds a coin

    Part* make(Rules& rules) const;
};

}  // namespace Kelvra::Pyxa::Slots
