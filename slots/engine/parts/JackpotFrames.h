#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Frames around whole columns of the board on which coins are held. When the respins are over, the best frame that is
// full of coins wins the jackpot of its name.
struct JackpotFrames {
    std::string_view Name = "JackpotFrames";
    std::string_view Respins = "Respins";    // see HoldAndRespin, which stands before it
    std::string_view Jackpots = "Jackpots";  // whose meters shine with their frames
    std::string_view Frames;                 // the best one first: "GRAND 12345, MAJOR 1234, MINOR 123"

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
