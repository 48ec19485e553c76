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
    std::string_view In;               // but only in these spins, see During
    std::string_view After;  // or coins stay where they land in these free spins, and begin it when those are over
    int Count = 3;                     // respins in a row without another coin
    std::string_view New;  // by the coins held, how often none, one, two … join them: "3: 300 550 140, 4: 470 425"
    double FullPays = 0;   // besides, if every reel is held

    // Or each open reel turns by itself, as on these reels. For each of the others one open reel is drawn when the
    // respins begin, which stops as often as that one's weights say.
    std::string_view Reels;
    std::string_view OnOneEach;  // "scarce lucky"

    // A symbol that is held like a coin. At the end it turns the wheel of its name, which multiplies what all coins pay.
    std::string_view Wheel;

    Part* make(Rules& rules) const;
};

}  // namespace Kelvra::Pyxa::Slots
