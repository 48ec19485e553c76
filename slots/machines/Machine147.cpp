/*
 * Declares a whole game as a run of calls: symbols and window size, two sets of strips, one pay
 * table, the free spins and the texts. The parts find each other by name, so the set called free
 * must match both the Reels of FreeSpins and the second call of presets. Base spins use the
 * unnamed set.
 */
#include "slots/engine/parts/Machine.h"

// 50 lines over five reels of four rows. A scatter S on each of the three middle reels wins free games, whose reels
// carry more wilds.
MACHINE(Machine147, "Owlwood Hollow") {
    look({.Main = "#10283a",
          .Accent = "#d8ff7a",
          .Buttons = "#e8822a",
          .InfoButton = "#5a9a34",
          .BackgroundMain = "#2a8088",
          .FreeGameMain = "#8a4ae0",
          .Symbols = "* ink=#0c1420; B owl; C fox; D moth; E toadstools; T 10; N 9",
          .Music = "machine_music_night",
          .FreeGameMusic = "free_spins_music_night",
          .SeenFirst = "Z",
          .GreetingsIfStopped = 1});
    symbols("Z B C D E A K Q J T N S");
    rows(4);
    reels(R"(
         10 | Z Z Z Z A B T K N E T K A C K T E E N T A Q D N T A N K K A N D D N J
          1 | Z Z Z Z E J T K N D Q J T S Q B J D T N Q J C T A N N Q J C T S Q J N
         11 | Z Z Z Z D J E Q T J S A J D D Q E C J S Q J N A E B J S Q A J B E J K
          1 | Z Z Z Z E E T N C J S A N Q J C B T C K N Q J C B Q E S Q N Q J D C A
         15 | Z Z Z Z C Q N B N N B J D N K E Q N T D K N Q J C Q N J C C N Q A D A
    )");
    // Only reels 1, 2 and 4 differ from the base set. Reels 1 and 2 swap four symbols for Z and
    // reel 4 swaps five, and each strip keeps its length of 35, so stop numbers fit both sets.
    reels("free", R"(
         10 | Z Z Z Z A B T K N E T K A C K T E E N T A Q D Z Z Z Z K K A N D D N J
          1 | Z Z Z Z E J T K N D Q J T S Q B J D Z Z Z Z C T A N N Q J C T S Q J N
         11 | Z Z Z Z D J E Q T J S A J D D Q E C J S Q J N A E B J S Q A J B E J K
          1 | Z Z Z Z Z E T N C J S A N Q J C B T C K Z Z Z Z B Q E S Q N Q J D C A
         15 | Z Z Z Z C Q N B N N B J D N K E Q N T D K N Q J C Q N J C C N Q A D A
    )");
    lines(50, R"(
        run with Z  5    4    3
        Z           10   1.5  0.4
        B           3    0.6  0.3
        C           3    0.6  0.3
        D           2    0.5  0.2
        E           2    0.5  0.2
        A           1.5  0.4  0.1
        K           1.5  0.4  0.1
        Q           1    0.3  0.1
        J           1    0.3  0.1
        T           1    0.2  0.06
        N           1    0.2  0.06
    )");
    // No strip has two S within four places of each other, so a window holds at most one per reel,
    // and three S need all three middle reels.
    add(FreeSpins{.When = "any>=3 S", .Count = "6", .Reels = "free"});
    const std::string_view outcomes = R"(
        3xFG: 13 13 19 27 16, 20xWILD: 1 1 1 1 1, 5xCUB: 5 15 25 16 10, 5xEAGLE: 13 29 17 15 24, 5xDEER: 31 9 13 32 33
        5xFOREST: 9 4 6 26 15, 5xACE: 12 24 11 11 32, 5xKING: 14 7 34 19 20, 5xQEEN: 21 20 20 21 22
        5xJACK: 34 28 9 9 11, 5xTEN: 6 6 8 6 18, 5xNINE: 8 8 22 7 6
    )";
    presets(outcomes);
    // The same stops serve the free set. 5xQEEN stops reels 2 and 4 on Z there instead of Q, which
    // still counts in the run.
    presets("free", outcomes);
    tell("Z", "Stands for any symbol on a line but jars of fireflies.");
    tell("S", "Lands on the three middle reels. Three of them win 6 free spins, with more wilds on the reels.");
    returns(0.9313, 0x3d245309938edebe);
}
