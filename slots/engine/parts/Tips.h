#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Advice above the reels: some for whoever comes, and another piece every fifth game. Each goes by itself, or at a tap.
struct Tips {
    std::string_view Name = "Tips";
    std::string_view Says;        // a piece a line
    std::string_view InFeatures;  // "Respins: A FULL BOARD WINS THE GRAND": while that part is played, every third spin
    bool StayInFeatures = false;  // and as long as it is played
    std::string_view LastCell;    // in place of these while a board lacks but one coin
    bool AreForNewBets = false;   // seen when the bet changes
    std::string_view AskedAt;     // marks of the machine's drawing at which a tap shows the first piece again: "rung"

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
