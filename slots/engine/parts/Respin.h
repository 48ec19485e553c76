#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// One more spin that costs nothing, in which the reels that show certain symbols stay as they are. Paid spins win it.
struct Respin {
    std::string_view Name = "Respin";
    std::string_view When;   // see Trigger; open: only another part wins it
    std::string_view Holds;  // symbols
    std::string_view Reels;  // other ones for those that turn
    std::string_view Title;  // by which it is announced

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
