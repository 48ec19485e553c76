/*
 * Defines a machine that takes over Machine116 and then changes its look, prize row, pick board,
 * suspense, tips, help text and return.
 */
#include "slots/engine/parts/Machine.h"

// Three Cuckoo Doors by night: its prizes come at another pace.
MACHINE(Machine141, "Three Teapot Genies") {
    LIKE(Machine116);
    look({.Main = "#5c1a5e",
          .Accent = "#ffcf70",
          .Buttons = "#12948c",
          .InfoButton = "#d8481e",
          .BackgroundMain = "#ff9ad0",
          .FreeGameMain = "#7ad8ff",
          .Symbols = "* ink=#2a0a30",
          .Music = "machine_music_temple",
          .FreeGameMusic = "free_spins_music_night",
          .Tunes = ">5 >10"});
    // With auto, row is a copy, so the new numbers count only once add(row) hands it back.
    auto row = added<PrizeRow>();
    row.FirstFree = 1;
    row.FirstAgain = 4;
    row.IsRefilledWell = true;
    add(row);
    // The same goes for board: Cover and Inside are changed on a copy, and what is not named here
    // stays as added returned it.
    auto board = added<PickBoard>();
    board.Cover = "teapot";
    board.Inside = "pearl ring gem ruby emerald sapphire diamond trophy bag chest crown star";
    add(board);
    add(Suspense{.Before = "BN", .Chance = 0.49, .ChanceInFeatures = 0.74});
    add(Tips{.Says = "WHAT IS IN THE TEAPOTS MOVES ON WITH EACH SPIN. A GENIE IN FULL VIEW OPENS THE ONE ABOVE"});
    tell("BN",
         "In full view the genie opens the teapot above its reel and gives you what is in it: coins, a jackpot, 10 "
         "free spins, or BONUS, where you look for three treasures of a kind. Free spins win no further free spins. "
         "Each bet has its own teapots.");
    returns(0.8903, 0x97b88115d0737b0c);
}
