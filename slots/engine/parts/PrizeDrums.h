#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Drums of prizes that stand around the machine. What opens them turns them all; they stop one after another, and what
// they show is added up. Each has a line of faces with weights:
//
//     5:8 10:3      so many bets
//     3X:10         multiplies the sum; several of these add up first
//     CLIMB:5       nothing yet, but the next drum turns: then they turn one by one, and the first prize is the last
struct PrizeDrums {
    std::string_view Name = "Drums";
    std::string_view When;  // see Trigger
    std::string_view Drums;
    bool AreForSymbols = false;    // only as many of them turn as there are symbols that open them
    std::string_view Doubles;      // among these symbols, they count twice
    std::string_view TimesFor;     // by their number, to which the drums add theirs: "3:1 4:2"; others don't open them
    std::string_view SeldomAfter;  // if this is all that has won, they open only once in so many times: "BET BACK 15"
    bool MultiplyWins = false;     // those of the reels, and not what the drums show
    std::string_view Great;        // faces that are heard as such: "15 20 5X"
    std::string_view Wheel;        // multiplies it, and takes the place of one drum

    // Or most drums stop between their prizes, and turn again. Those that show one rest. By their number, a line each,
    // it says how often none, one, two … of the others join them.
    std::string_view Filling;
    int Turns = 3;            // each prize gives them all back
    bool CountsThis = false;  // the counter of those that are left tells the present one, too
    double FullPays = 0;      // besides, if every drum shows one
    std::string_view Sign;    // what a sign at the machine says of it

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
