/*
 * Describes a game of three reels and five lines with four sets of strips: one for the base game
 * and one for each medal. Three FG start the free spins, and the strips gold, silver and bronze
 * are drawn by weight. Their names link the reels, the free spins and the grounds behind them, so
 * they must be the same in all three places.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of medals. Three FG win free spins, each on reels of nothing but gold, silver or bronze.
MACHINE(Machine173, "Snowfield Medals") {
    look({.Main = "#12307e",
          .Accent = "#ffd8f0",
          .Buttons = "#ec2426",
          .InfoButton = "#1a6ae0",
          .Paper = "#16307e",
          .BackgroundMain = "#6ab8f8",
          .FreeGameMain = "#ffb45a",
          .Symbols = "GD gold; SR silver; BR bronze; FG scatter",
          .Music = "machine_music_snow",
          .Tunes = ">5 >10"});
    symbols("BL GD SR BR FG*");
    reels(R"(
          2 | BR BL SR BL BR BL SR BL FG BL GD BL FG BL SR BL BR BL SR BL BR BL
          4 | BR BL FG BL GD BL BR BL GD BL SR BL FG BL BR BL SR BL FG BL SR BL GD BL
          4 | BR BL BR BL SR BL BR BL BR BL SR BL FG BL BR BL SR BL BR BL GD BL
    )");
    // The medal strips have no FG, so free spins cannot win further ones.
    reels("gold", R"(
          2 | GD BL GD BL
          0 | = gold 1
          0 | = gold 1
    )");
    reels("silver", R"(
          2 | SR BL SR BL
          0 | = silver 1
          0 | = silver 1
    )");
    reels("bronze", R"(
          2 | BR BL BR BL
          0 | = bronze 1
          0 | = bronze 1
    )");
    lines(5, R"(
        GD   10  all  GD
        SR   5   all  SR
        BR   3   all  BR
        ANY  1   all  GD SR BR
    )");
    // The weights add up to 100: gold comes in 20%, silver in 37% and bronze in 43% of the draws.
    add(FreeSpins{.When = "any=3 FG", .Reels = "gold:20 silver:37 bronze:43"});
    add(ReelGrounds{.Colors = "gold:url(#gold) silver:url(#silver) bronze:url(#bronze)"});
    add(Tips{.Says = "THREE FREE SPINS SYMBOLS IN FULL VIEW WIN 10 SPINS"});
    tell("FG", "Three of them in full view win 10 free spins. Each is played for medals of one kind alone.");
    returns(0.9323, 0xf58a031bd2e995fb);
}
