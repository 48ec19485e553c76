#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Reels that are lit until the next spin, because of what they show.
struct ReelLights {
    std::string_view Name = "ReelLights";
    std::string_view When;    // see Trigger: "all WILD on line"; the reels that show some of these symbols there
    bool AsTheyLand = false;  // each of them at once; otherwise when all rest
    std::string_view During;  // the part in whose spins all reels are lit: "FreeSpins"

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
