#pragma once
#include <string_view>

namespace pyxa {

class Part;
class Rules;

// Coins that land together are held, and every other place of the window goes on spinning by itself: the window becomes
// a board of cells. When no respin is left, every coin pays; one that names a jackpot pays that.
// Another part may award them with so many coins on the board: those that are missing lie anywhere.
struct HoldAndRespin {
    std::string_view Name = "Respins";
    std::string_view Coins = "Coins";  // see ValuedCoins
    int From = 3;                      // so many of them in sight begin it, in free spins, too
    std::string_view When;             // or these symbols do, see Trigger
    std::string_view Unless;           // but these begin something greater
    std::string_view In;               // but only in these spins, see During
    std::string_view After;     // or coins stay where they land in these free spins, and begin it when those are over
    int Count = 3;              // respins
    bool AreRenewed = true;     // each coin that joins the others gives the full number back
    std::string_view Renewing;  // so does this symbol, which isn't held

    // How coins join the others. Either so many together, in any cells. By the coins held, it says how often none, one,
    // two … come: "3: 300 550 140, 4: 470 425"
    std::string_view New;

    // Or each open cell has a chance of its own. One of those that are open at first may be harder to fill than the
    // others, so that a full board stays a rare thing.
    std::string_view Chance;      // "1 in 10"; or by its place in an order that is drawn: "5 in 40, 3 in 40, 11 in 40"
    std::string_view LastCell;    // "20 in 2480": while it is the only one
    std::string_view HardCell;    // "1 in 3001"
    std::string_view HardCellIn;  // how often it lies in each column: "2 5 6 5 2"; open: anywhere

    // Or each open cell turns by itself, as on these reels. For each of the others one open cell is drawn when the
    // respins begin, which stops as often as that one's weights say. With one of the ways above, these only show what
    // else the cells have.
    std::string_view Reels;
    std::string_view OnOneEach;  // "scarce lucky"
    // Where they begin in free spins on these reels, the cells turn like those instead.
    std::string_view FreeReels;

    // Whenever coins join the others, those pay at once. At the end coins pay only if this has never happened.
    bool PaysLandings = false;

    // Besides, if every cell is held: so many bets, a jackpot, or that each coin pays so many times.
    double FullPays = 0;
    std::string_view FullWins;  // "GRAND"
    double FullTimes = 1;
    // Otherwise, if at least these cells are held: "1 3 5 7 9", in the order of the reels.
    std::string_view Shape;
    double ShapePays = 0;
    bool PaysColumns = false;  // one after another, though nine reels of one symbol lie row by row

    // A symbol that pays all coins on the board as it lands, and frees their cells; those that begin the respins are
    // paid at once. Then respins aren't counted: they end when every cell is held, and what still lies there is lost.
    // The cells of OnOneEach are drawn anew each time.
    std::string_view Collector;

    // A symbol that is held like a coin. At the end it turns the wheel of its name, which multiplies what all coins
    // pay.
    std::string_view Wheel;

    std::string_view Music = "respins_music";  // of several, each full row brings the next one
    int TenseFrom = 0;                         // so many coins, which bring other music
    bool LastIsAwaited = false;                // the only open cell turns longer than others
    bool TellsPrize = false;                   // what a full board pays is seen between games, too
    bool IsForetold = false;                   // in half of the spins that begin it all reels turn longer

    Part* make(Rules& rules) const;
};

}  // namespace pyxa
