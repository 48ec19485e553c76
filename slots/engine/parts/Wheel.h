#pragma once
#include <string_view>

namespace Kelvra::Pyxa::Slots {

class Part;
class Rules;

// A wheel of fortune above the machine. A wedge pays, or begins what it names: free spins, or another wheel.
struct Wheel {
    std::string_view Name = "Wheel";
    std::string_view When;    // see Trigger; open: another part turns it
    std::string_view Wedges;  // clockwise; see Prizes
    std::string_view In;      // see During
    bool TurnsOn = false;     // until it stops on a prize that it has already given
    std::string_view Title;   // above it, if there is something to explain
    float Stays = 1;          // seconds after the prize has shone

    Part* make(Rules& rules) const;
};

}  // namespace Kelvra::Pyxa::Slots
