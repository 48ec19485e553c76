/*
 * Sets up a five-reel machine with three features side by side: runs on 25 lines, scatters on
 * neighbouring reels at any height, and a board opened by wilds on the outer reels. All of them
 * look at the same stops, so one spin can bring more than one.
 */
#include "slots/engine/parts/Machine.h"

// 25 lines over five reels. Wilds Z on both outer reels open a board of three picks; three scatters S in a row win free
// games, whose lines pay double.
MACHINE(Machine061, "Chili Confetti") {
    look({.Main = "#0a3a4a",
          .Accent = "#ffe890",
          .Buttons = "#f01870",
          .InfoButton = "#f07a10",
          .BackgroundMain = "#3ac0a8",
          .FreeGameMain = "#f04a9a",
          .FreeGamePaper = "url(#dusk)",
          .Symbols = "* ink=#2c0a2e; B chili; C guitar; D cactus; T 10; N 9",
          .Music = "machine_music_fiesta"});
    symbols("Z B C D A K Q J T N S");
    reels(R"(
          2 | Q A Z J K N C T A J B T S Q D K N C J N T D Q J T S K N T D K Q N S
          2 | A T Z K Q N C A K S T D J A S J Q C N D K Q N B J A K C N T A S T J
          2 | K T Z A K S J Q D J N D Q N C T A B J T D K N C T Q S N A B J Q C
          2 | J A Z T Q D K T C N Q B N J T B Q J D N T S J K C A N D K A B
          2 | K N Z A Q D T J C A J B A K D Q Z C Q T B Q J C K J T D N K S N T B
    )");
    // The columns are lengths of a run, and a dash means no pay: Z, B, C and D pay from two on,
    // the others from three. S has no row, so Z can't complete it.
    lines(25, R"(
        run with Z  5   4    3    2
        Z           20  9    4    0.4
        B           10  6    1    0.2
        C           8   5    0.8  0.12
        D           8   5    0.8  0.12
        A           4   2    0.6  -
        K           4   2    0.6  -
        Q           3   0.8  0.4  -
        J           3   0.8  0.4  -
        T           2   0.6  0.2  -
        N           2   0.6  0.2  -
    )");
    // Two S pay 2 but start nothing, as the free spins below ask for at least three.
    anywhere(R"(
        ways  5   4   3  2
        S     50  15  3  2
    )");
    add(FreeSpins{.When = "ways>=3 S", .Times = 2});
    // The weights add up to 1,000, so 25 has a chance of 1% and 2 one of 32%. The two Z on the
    // last strip are at least 14 stops apart and can't be in view together; any=2 therefore means
    // one on each outer reel.
    add(PickBoard{.When = "any=2 Z on reels 1 5",
                  .Prizes = "25:10 15:20 10:50 5:100 4:250 3:250 2:320",
                  .Title = "LIFT THREE MASKS",
                  .Cover = "mask",
                  .Inside = "star",
                  .Rows = "4 5"});
    add(Tips{.Says = R"(
        CONFETTI ON REELS 1, 2 AND 3 WINS FREE SPINS
        WILDS ON REELS 1 AND 5 SHOW YOU THREE MASKS
    )"});
    add(Greeting{.Symbols = "Z S", .IsBeforeMusic = true});
    // Z is at stop 2 on all five strips. The second preset stops each reel on an S.
    presets("PINATA: 2 2 2 2 2, HOT SAUCE: 12 9 5 21 30");
    tell("Z",
         "Stands for any symbol on a line but the confetti. Seen on the first and the last reel at once, it lets you "
         "look behind three masks.");
    tell("S",
         "Three or more on neighbouring reels, from the first one on, win 10 free spins. What their reels pay is "
         "doubled.");
    returns(0.9320, 0xf15a2a753d1e2b43);
}
