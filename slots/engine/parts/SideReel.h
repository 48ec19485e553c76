#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// One more reel beside the others, which turns with them. What it shows multiplies all wins on lines, wins the jackpot
// of that name, or opens something if there is a win.
struct SideReel {
    std::string_view Name = "SideReel";
    std::string_view Reel;           // the name of reels of which it is the only one; its numbers are factors: "X5=5"
    std::string_view Opener, Opens;  // "FG", "FreeSpins*7"
    std::string_view HeldIn;         // it doesn't turn while this part's spins are played
    std::string_view Beside;         // another side reel: while that one shows its opener, this one turns on
    std::string_view BesideReel;     // these reels
    bool IsAfterWins = false;        // it only turns once the others have won
    std::string_view TurnedBy;       // and then only for such a symbol in the middle row
    bool TurnsForEach = false;       // of them, and the win is paid for each turn
    float BuildsUp = 0;              // seconds in which it turns faster and faster, unless the player presses SPIN
    std::string_view AddsTo;         // its number and that of this other side reel are added up
    std::string_view Nudges;         // "0:21 4:5": from these places it moves on to those
    bool IsForShow = false;          // it turns, but its numbers don't count
    int JackpotTimesFrom = 0;        // the number in the middle of that reel multiplies its jackpots

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
