/*
 * Takes over the game of Machine080 and turns its fixed middle wild into a drawn one. The strip
 * still holds WILD5X, which DrawnSymbols replaces with one of five wilds, itself among them.
 */
#include "slots/engine/parts/Machine.h"

// The lines, reels and pays of Machine080, but each spin draws anew how often the wild of the middle reel pays.
MACHINE(Machine137, "Moonveil Mystery") {
    look({.Main = "#082038",
          .Accent = "#c8d8ff",
          .Buttons = "#a84a8a",
          .InfoButton = "#2a8a98",
          .BackgroundMain = "#7ad8f0",
          .Symbols = "* ink=#06142e metal=silver gloss=.1; SEVEN3 garnet7; SEVEN2 sapphire7; SEVEN1 emerald7; BAR3 "
                     "letter3; BAR2 letter2; BAR1 letter1",
          .Music = "machine_music_night",
          .FreeGameMusic = "free_spins_music_night",
          .Tunes = ">4 >8",
          .DancesAwaited = 0});
    LIKE(Machine080);
    // WILD5X is not listed because it comes with Machine080. The number is the multiplier: WILD7X
    // turns a win of 2 into 14.
    symbols("WILD3X=3* WILD4X=4* WILD6X=6* WILD7X=7*");
    group("WILDS", "WILD3X WILD4X WILD5X WILD6X WILD7X WILD");
    add(DrawnSymbols{.Places = "WILD5X", .Draws = "WILD3X WILD4X WILD5X WILD6X WILD7X"});
    add(Landings{.When = "any>=1 WILD3X WILD4X WILD5X WILD6X WILD7X"});
    tell("WILD", "Stands for any symbol on a line.");
    tell("WILD3X WILD4X WILD5X WILD6X WILD7X",
         "Stand for any symbol on a line and multiply the win. Each spin draws which one the middle reel has.");
    returns(0.9368, 0x15c3fad87d30fc42);
}
