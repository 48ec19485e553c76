#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// A wheel of fortune above the machine. A wedge pays, or begins what it names: free spins, or another wheel. AGAIN
// turns it once more, for a prize that is paid 2, 4, 6 … times. DOUBLE doubles all that it gives from then on.
struct Wheel {
    std::string_view Name = "Wheel";
    std::string_view When;                      // see Trigger; open: another part turns it
    std::string_view Unless;                    // one of these wheels has been turned by the same spin
    bool ForEachLine = false;                   // once for each line that the symbols are on
    std::string_view Wedges;                    // clockwise; see Prizes
    std::string_view In;                        // see During
    std::string_view TimesFor;                  // its prize is paid so many times, by the number of the symbols: "3:2"
    bool MultipliesWin = false;                 // it pays what the reels have won so many times
    bool TakesNeighbours = false;               // two symbols win the wedge before it, too, and three the one after it
    bool TurnsOn = false;                       // until it stops on a prize that it has already given
    std::string_view Within;                    // that other wheel, which lies around it
    std::string_view Same;                      // as that other one, which other symbols turn
    std::string_view Title;                     // above it, if there is something to explain
    bool DrawsNear = false;                     // the player, while it turns
    float Stays = 1;                            // seconds after the prize has shone
    std::string_view Reported = "wheel_bonus";  // what it is called where games are reported
    // Heard while the symbols that turn it shine.
    std::string_view Fanfare = "bonus_trigger";

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
