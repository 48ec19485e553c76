#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// A wild that stops on one of these reels covers the whole reel, and whatever else it shows, before pays are found.
struct SpreadingWilds {
    std::string_view Name = "SpreadingWilds";
    std::string_view Wild;
    std::string_view Reels;    // "2 4"
    bool IsWholeOnly = false;  // only where the reel shows nothing else anyway: then it is merely seen so
    bool Stays = false;        // from the first spin that has it until the game is over, while its reel turns beneath
    // Or each of those reels is covered by chance, whatever it shows: "1 in 5, 1 in 3". What counts wherever it lies
    // does so beneath them, too.
    std::string_view Chances;
    bool GrowsEarly = false;  // what chance covers: one by one while the reels turn, and these turn longer for it
    std::string_view Count;   // or so many of them are covered, by chance or by another part: "0:90 1:10"
    std::string_view In;      // see During

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
