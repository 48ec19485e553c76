#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Symbols that begin nothing by themselves, and are greeted all the same when they land: they fill a meter, or a great
// win grows with them. They are for the ear alone, so a machine's approved mathematics know nothing of them.
struct Landings {
    std::string_view Name = "Landings";
    std::string_view When;   // see Trigger; of several, "any>=1 RT, any>=3 MONEY", the first that fits
    bool AreSure = false;    // only when nothing is missing any more
    std::string_view Sound;  // open: higher with each reel

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
