#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// A board of closed things above the machine. The player opens some of them; what they hold is drawn with the spin and
// shown in that order, wherever they pick. What wasn't picked is uncovered at the end.
struct PickBoard {
    std::string_view Name = "PickBoard";
    std::string_view When;        // see Trigger
    std::string_view ChancesFor;  // then it opens with some luck, by the number of the symbols: "1:0.05 2:0.2"
    int Picks = 3;
    std::string_view DrawnPicks;  // or as many as are drawn: "3:850 4:100"
    std::string_view PicksFor;    // or by the number of the symbols: "5:2 6:4"
    std::string_view Prizes;      // see Prizes
    bool AreDealt = false;        // their weights are how many things hold them, and each thing is found only once
    int Alike = 0;                // or a single prize, which is found as soon as it has shown so many times
    bool ComesLate = false;       // others are found before it, each time one or two; else it is found first
    // How likely each prize shows on the way there: "2 3 3, GRAND: 474 25 1, GRAND MAJOR: 99 10 1" has other chances
    // while only one more GRAND is missing, or one more of both. Open: evenly.
    std::string_view Chances;
    std::string_view Wheel;   // that multiplies what has been found
    std::string_view For;     // or a part that makes something of their sum, such as the worth of all coins
    std::string_view In;      // see During
    bool PicksAlone = false;  // while the machine spins by itself and nobody picks for ten seconds
    // The board: its title, the role of the symbol that all things look like while they are closed, that of what they
    // hold (of each prize, if there are several), how many things stand in each row from the top, what their sum is,
    // and what picks are that the player still has.
    std::string_view Title, Cover = "gift", Inside = "coin", Rows = "6 6", Sum = "WIN", Left = "LEFT";
    bool TellsCoins = false;                   // that things hold at the bet, and not "5X"
    std::string_view Reported = "pick_bonus";  // what it is called where games are reported

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
