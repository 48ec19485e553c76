#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Spins that cost nothing, played at the bet that won them. Free spins may win more of them.
struct FreeSpins {
    std::string_view Name = "FreeSpins";
    std::string_view When;           // see Trigger; open: only another part wins them
    double Chance = 0;               // that a paid spin wins them, whatever it shows
    bool AreForLosers = false;       // only one that has won nothing
    std::string_view Count = "10";   // or by the number of the symbols: "3:8 4:12 5:16"
    std::string_view Drawn;          // or by luck: "3:6 4:4 10:1"
    std::string_view More = "same";  // that free spins win again, written like Count; "none"
    bool MoreFly = false;            // from their symbols to the counter, and nothing else tells them
    bool ForEachLine = false;        // that the symbols are on
    bool ShowsLinesAtOnce = false;   // and not one after another
    bool PaysLate = false;           // what the symbols pay waits, too, if respins are played before
    std::string_view Reels;          // other ones; of several, "gold:20 silver:37", each free spin draws its own
    bool AreInTurn = false;          // those reels: the first free spin has the first, and so on
    bool ShareReels = false;         // those that the first free spin draws are for all of them
    // How many times the wins on the reels are paid: always as often, as each spin draws, or more with each spin.
    double Times = 1;
    std::string_view TimesDrawn, TimesRising;
    bool AreForStreaks = false;  // a win costs none of them, and only wins in a row raise the times
    std::string_view TimesFor;   // or by the number of the symbols that have won them: "4:1 5:2"
    std::string_view Title = "FREE SPINS";
    bool CountsPlainFirst = false;             // wins, and then multiplies them in sight
    bool CountsUp = false;                     // they are announced one by one: "1 SPIN", "2 SPINS" …
    std::string_view Light;                    // of the ground behind the symbols, if not the machine's FreeGamePaper
    bool AwaitsPress = false;                  // they begin when the player presses, also in auto spin
    std::string_view WaitingMusic;             // until then; open: the machine's own
    std::string_view Music;                    // of their own, if not the machine's FreeGameMusic
    bool TellsAll = false;                     // the counter says "3 SPINS REMAINING", with the one that is played
    std::string_view Reported = "free_games";  // what they are called where games are reported

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
