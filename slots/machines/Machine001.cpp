/*
 * Describes a whole slot machine as data: its look, symbols, two sets of strips, pay tables,
 * features and help texts. Names tie the pieces together: strips, tables and features refer to the
 * symbols declared here, and the free spins turn the strips called free. A change to a rule
 * therefore usually needs a matching change in the texts shown to the player.
 */
#include "slots/engine/parts/Machine.h"

// 25 lines over five reels. The wild Z expands over its reel; scatters S on adjacent reels from the first on pay and
// win free games, whose pays are doubled.
MACHINE(Machine001, "Sunfire Scarabs") {
    look({.Main = "#0e1c66",
          .Accent = "#ffe27a",
          .Buttons = "#d8401a",
          .InfoButton = "#1a4ad8",
          .FreeGamePaper = "url(#dusk)",
          .Symbols = "B scarab; C falcon; D cat; E ankh; A main=#e8281a; K main=#f07a10; Q main=#12a8a0 size=172 "
                     "y=158; J main=#8a4af0; T main=#2a6ae8 size=150 y=152; N main=#d83a8a",
          .Music = "machine_music_temple",
          .FreeGameMusic = "free_spins_music_night",
          .FreeGameTunes = "night",
          .DancesAwaited = 5});
    symbols("Z B C D E A K Q J T N S");
    // Z stands on the second and fourth strips alone, as the spreading wilds and the help text for
    // Z expect.
    reels(R"(
         14 | E J B E K D N A B Q N E K Q S C T D N C A D T K C T J S
          7 | T N Z T N D T B C J A E J C Q B A Q D K J C K S Q E K S
          8 | A Q D B T C N Q B J T C J E K T D N S A D J E K B S E
         11 | T N Z T N S A E K D J B Q J C A Q E K B K D J E A C Q D C
         19 | A Q D J T C Q N E J K C N J E A D K T S A T E N K C A Q B
    )");
    // The second and fourth strips carry four Z each instead of one, so wilds come more often in
    // free games.
    reels("free", R"(
         14 | E J Q E K D N A B Q N E K Q S J T D N C A D T K C T J S
          7 | T N Z T N Z T N Z T N Z T N B A Q D A J C N K S Q E K S
          8 | A Q B A T C N Q B J T C N E K T D N S A D J E K B S E
         11 | T N Z T N Z T N Z T N Z T N C A Q E S B K D J E A C Q D C
         19 | A Q D J T C Q N E J K C N J E A D K T S A T E N K C A Q B
    )");
    lines(25, R"(
        run with Z  5    4    3     2
        B           20   4    1.2   0.2
        C           12   2    0.8   0.12
        D           8    1.2  0.6   0.08
        E           8    1.2  0.6   0.08
        A           4    1    0.4   -
        K           4    1    0.4   -
        Q           3    0.8  0.32  -
        J           3    0.8  0.32  -
        T           2    0.6  0.2   -
        N           2    0.6  0.2   -
    )");
    // Two scatters already pay, but free spins need three.
    anywhere(R"(
        ways  5    4    3     2
        S     50   10   3     2
    )");
    // Reels are counted from one here, whereas the evaluation's code uses the indexes 1 and 3.
    add(SpreadingWilds{.Wild = "Z", .Reels = "2 4"});
    // Times doubles the pays in free spins: five B on a line bring 40 instead of 20.
    add(FreeSpins{.When = "ways>=3 S", .Count = "10", .Reels = "free", .Times = 2});
    add(Tips{.Says = "THREE PYRAMIDS ON REELS 1, 2 AND 3 WIN FREE SPINS"});
    tell("Z",
         "Stands for any symbol on a line but the scatter. It lands on the second and the fourth reel and covers the "
         "whole reel.");
    tell("S",
         "Three or more on neighbouring reels, from the first one on, win 10 free spins. All their wins are doubled.");
    returns(0.9214, 0xfa5e0b9aabc90dfd);
}
