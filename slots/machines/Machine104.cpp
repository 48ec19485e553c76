/*
 * Takes over the whole of Machine127 and then changes it: its look, the strips of free spins, the
 * coins, respins, free spins and tips. The new symbol MYSTERY stands in stacks on the free strips
 * and is replaced before anybody sees what it is, by wilds or coins in free spins and by wilds in
 * respins. Calls after LIKE add to what was taken over or put something else in its place.
 */
#include "slots/engine/parts/Machine.h"

// The game of Machine127. In free spins stacks of heather cover the reels, and hide the same everywhere.
MACHINE(Machine104, "Heatherhorn Highlands") {
    // Has to come first, as the calls below build on the parts that it brings.
    LIKE(Machine127);
    sharesProgressOf("Machine127");  // so that nobody is welcomed twice
    look({.Main = "#5a2f6e",
          .Accent = "#f4e4b8",
          .Buttons = "#c8661c",
          .InfoButton = "#2a7a4a",
          .BackgroundMain = "#d8c8f0",
          .FreeGameMain = "#ffc48a",
          .Symbols = "* ink=#24122e; Bonus prize",
          .FirstStops = "6 3 34 67 96",
          .Music = "machine_music_meadow",
          .FreeGameMusic = "free_spins_music",
          .CelebratesFrom = 10,
          .LinesComeLater = true});
    symbols("MYSTERY");
    // MYSTERY is on all strips but the first. Scatter is only on the middle three, so winning free
    // spins again takes one on each of them.
    reels("free", R"(
          6 | PICd J PICc A Q Q PICb J PICe PICb A Q PICb J Q PICe PICe Q PICb J A A Q PICb J J PICb A PICd Bonus Bonus
              Q Q PICb J PICd Q PICb J A PICd Q J PICa Q Q J Q PICc J Q PICb J K PICd PICe J PICb A A PICb A A J Q PICc
              J
          3 | PICb PICe K MYSTERY MYSTERY MYSTERY PICe PICe Q PICb A Q PICb Q WILD WILD WILD PICc PICb MYSTERY MYSTERY
              MYSTERY PICb PICe A Q MYSTERY MYSTERY MYSTERY PICe PICb PICb Scatter PICc PICe MYSTERY MYSTERY MYSTERY
              PICd PICb MYSTERY MYSTERY MYSTERY J A Bonus Bonus Bonus PICe PICc MYSTERY MYSTERY MYSTERY PICb PICe K
              MYSTERY MYSTERY MYSTERY PICe Q PICb Q MYSTERY MYSTERY MYSTERY J
         34 | K PICd Scatter PICb PICe MYSTERY MYSTERY MYSTERY PICc PICe Q PICa MYSTERY MYSTERY MYSTERY J PICe PICe Q
              PICb MYSTERY MYSTERY MYSTERY K PICd Scatter PICc K Bonus Bonus Bonus PICc PICe MYSTERY MYSTERY PICc K
              Scatter A PICe MYSTERY MYSTERY MYSTERY PICd K PICc MYSTERY MYSTERY MYSTERY PICd PICd PICb PICe Q WILD WILD
              WILD A PICe PICe PICb MYSTERY MYSTERY MYSTERY K PICd Q
          0 | PICd MYSTERY MYSTERY MYSTERY PICd PICb PICe MYSTERY MYSTERY MYSTERY PICe PICd Bonus Bonus Bonus PICc PICe
              MYSTERY MYSTERY MYSTERY A PICe MYSTERY MYSTERY MYSTERY J A Bonus Bonus Bonus PICc PICe MYSTERY MYSTERY
              MYSTERY A PICb MYSTERY MYSTERY MYSTERY PICb PICe MYSTERY MYSTERY MYSTERY K J Scatter A PICe WILD WILD WILD
              K PICc J Bonus Bonus Bonus PICc PICa A MYSTERY MYSTERY MYSTERY PICd Q
         29 | A PICe Q MYSTERY MYSTERY MYSTERY J PICe PICb MYSTERY MYSTERY MYSTERY PICb PICe PICd PICb PICe PICb Q PICb
              PICb Q MYSTERY MYSTERY MYSTERY Q PICc J PICb Q Bonus Bonus Bonus PICe K PICb Q PICb PICb J A PICd PICa Q
              PICb J A PICd PICb J A PICc PICa WILD WILD WILD WILD WILD WILD WILD WILD WILD WILD WILD WILD WILD WILD
    )");
    // Each row of weights adds up to 100000, and the rows in Later follow the order of Values.
    // MAXI has a weight only from row 10 on and MEGA only in row 13, so neither can come early.
    // GRAND is not among the values: it takes a full board.
    add(ValuedCoins{
        .Coin = "Bonus",
        .Values = "1:39921 1.4:40479 2:5000 2.4:5000 3:5000 5:1000 9:1000 MINI:2000 18:100 MAJOR:500 MAXI:0 MEGA:0",
        .Later = "7: 42000 30000 5000 5000 5000 1000 3000 5000 2000 2000 0 0, 10: 33020 1000 1000 5000 5000 15000 "
                 "10000 20000 0 5000 4980 0, 13: 1000 1000 1000 1000 1000 1000 1000 25000 0 25000 23000 20000",
        .In = "Respins"});
    add(HoldAndRespin{
        .From = 6,
        .Chance = "1 in 1000000001, 5 in 40, 5 in 40, 3 in 40, 11 in 40, 7 in 40, 6 in 40, 1 in 40, 2 in 40",
        .LastCell = "20 in 2480",
        .FreeReels = "free",
        .PaysLandings = true,
        .FullWins = "GRAND",
        .LastIsAwaited = true});
    // The free strips have Scatter too, so the same condition can be met again during free spins.
    add(FreeSpins{
        .When = "any>=3 Scatter", .Count = "5", .Reels = "free", .AwaitsPress = true, .WaitingMusic = "bonus_music"});
    without("BurningSpin");
    // One draw serves all MYSTERY cells of a spin: with 15 in 100 they are all coins, otherwise
    // all wilds. Two full stacks of coins are six, which is enough for respins.
    add(DrawnSymbols{.Places = "MYSTERY",
                     .Draws = "Bonus:15 WILD:85",
                     .In = "FreeSpins",
                     .IsShared = true,
                     .SeenWhen = DrawnSymbols::Seen::Resting});
    // Needs a name of its own beside the DrawnSymbols above, which keeps the default one. WILD is
    // the sole choice here, so MYSTERY cannot turn into a coin on a respin board, where it would
    // count as a new one.
    add(DrawnSymbols{.Name = "BoardSymbols", .Places = "MYSTERY", .Draws = "WILD:1", .In = "Respins"});
    // A copy of the tips from Machine127. Changes to it count only once it is added again below.
    auto tips = added<Tips>();
    tips.Says = R"(
        SIX COINS START RESPINS, AND EACH NEW ONE MAKES THOSE BEFORE IT PAY
        THREE CAPS WIN FREE SPINS
        A FULL BOARD WINS THE GRAND
    )";
    tips.InFeatures = R"(
        FreeSpins: ALL HEATHER HIDES THE SAME: WILDS OR COINS
        Respins: EVERY NEW COIN MAKES ALL COINS BEFORE IT PAY, SO THE LAST ONE PAYS NOTHING
        Respins: THE MORE COINS LIE THERE, THE BETTER THE NEXT ONE
        Respins: A FULL BOARD WINS THE GRAND
    )";
    add(tips);
    presets(R"(
        FreeGame: 0 34 34 18 0, FG+Respin x6: 6 34 34 18 96, Respin x6: 6 0 0 0 96, Respin x9: 6 26 0 0 96,
        Respin x12: 6 26 0 80 96, Respin x14: 6 26 4 80 96
    )");
    // The number after x counts cells. Reveal x6 stops at the middle of a MYSTERY stack on the
    // second and third reels, 2 x 3 = 6; x9 and x12 do so on the fourth and then the fifth reel as
    // well.
    presets("free", R"(
        Retrigger FG: 0 32 2 47 0, Respin x6: 46 46 29 5 0, Respin x9: 46 46 29 13 0, Respin x12: 46 46 29 13 31,
        Reveal x6: 0 4 6 5 0, Reveal x9: 0 4 6 8 0, Reveal x12: 0 4 6 8 4
    )");
    tell("Scatter",
         "Three of them, wherever they land, pay 2 times your bet and win 5 free spins. In respins they only pay. "
         "Free spins bring stacks that hide the same everywhere: wilds or coins.");
    returns(0.9230, 0x6689307b328b6a3b);
}
