#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Reels that stop with such a symbol in their middle are held, and the others turn again at no cost. So it goes on as
// long as each of these respins holds another reel.
struct HeldRespins {
    std::string_view Name = "HeldRespins";
    std::string_view Symbols;
    std::string_view In;        // or as long as the spins of this part are played, in place of respins: "FreeSpins"
    int Reels = 1;              // so many must be held for the first respin
    bool AreWhileWins = false;  // it goes on as long as the respins win, whatever they hold
    bool PlaysAllHeld = false;  // once more when every reel is held, and pays it again
    // Respins may have reels of their own, "few:2 many:1", and other ones after some time.
    std::string_view Sets, LaterSets;
    int LaterFrom = 4;
    double Announced = 0;    // seconds: so long the held symbols turn all eyes to them before each respin
    std::string_view Music;  // as long as they last, if they have their own

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
