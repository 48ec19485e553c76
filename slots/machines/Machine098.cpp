/*
 * Puts a slot together from text tables: two sets of strips, pays for runs on lines and for
 * scatters, and two features that each wait for a symbol of their own. The tables and features
 * find one another only by symbol letters and set names, so "free" in FreeSpins has to match the
 * name of the second set of strips.
 */
#include "slots/engine/parts/Machine.h"

// 25 lines over five reels. Wilds Z on both outer reels win a fruit, which the player uncovers on a board; three
// scatters S in a row win free games on reels with more wilds.
MACHINE(Machine098, "Clover Patch Cobbler") {
    look({.Main = "#3a200e",
          .Accent = "#f0ffb0",
          .Buttons = "#2a9a34",
          .InfoButton = "#c8641c",
          .BackgroundMain = "#c8f0b0",
          .FreeGameMain = "#ffb870",
          .Symbols = "* ink=#1c2410; B cobbler; C pie; D ladybird; T 10; N 9",
          .Music = "machine_music_meadow",
          .Tunes = ">2 >4 >8 >20",
          .GreetingsIfStopped = 0});
    symbols("Z B C D A K Q J T N S");
    reels(R"(
          2 | Q A Z J K N C A J B T S Q D K N C Z N D Q T S J T S N B
          2 | A T Z K Q C N A C Q T D J A T S J Q N D K S N B J K N T
          2 | K T Z A K S J Q B J N D Q N C T A B J T D K N C T Q S N
          2 | J A Z T Q N D K T C Q N K B Q N T J S A J C T K B A N D
          2 | K N Z A Q D T J C N S B A K D N A C Q T B Q J C K J T D
    )");
    // Against the set above, Z goes from 2 to 3 on the first strip, 1 to 2 on the second, 1 to 3
    // on the third and 1 to 2 on the fourth. The fifth strip is unchanged, and S keeps its number
    // on each reel.
    reels("free", R"(
          2 | Q A Z J K N C A S J B T S Q D K N C Z N D Q T S J T Z B
          2 | A T Z K Q C N A C Q Z D J A T S J Q B D K S N B J K N T
          2 | K T Z A K S J Q B J N D Q N C Z A B J T D K Z C T Q S N
          2 | J A Z T Q N D B T C Q Z K B Q N B J S A J C T K B A N D
          2 | K N Z A Q D T J C N S B A K D N A C Q T B Q J C K J T D
    )");
    // S has no row here, so Z cannot complete a row of scatters. A dash means that two alike pay
    // nothing.
    lines(25, R"(
        run with Z  5    4    3     2
        Z           20   6    3     0.2
        B           8    4    1     0.16
        C           4    3.2  0.6   0.12
        D           4    3.2  0.6   0.12
        A           3    1.6  0.4   -
        K           3    1.6  0.4   -
        Q           2    0.8  0.2   -
        J           2    0.8  0.2   -
        T           1.2  0.6  0.12  -
        N           1.2  0.6  0.12  -
    )");
    anywhere(R"(
        ways  5    4   3
        S     100  10  2
    )");
    add(FreeSpins{.When = "ways>=3 S", .Reels = "free"});
    // Prizes and Inside are matched by place, from watermelon with 25 to cherry with 2. The
    // weights add up to 1000, so 25 comes 100 times in 1000, and the average prize is 10.15.
    add(PickBoard{.When = "any=2 Z on reels 1 5",
                  .Prizes = "25:100 15:200 10:300 5:250 3:100 2:50",
                  .Alike = 3,
                  .Title = "FIND THREE OF A KIND",
                  .Cover = "clover",
                  .Inside = "watermelon grapes plum orange lemon cherry",
                  .Rows = "5 5 5"});
    add(Tips{.Says = R"(
        THREE BOOTS ON REELS 1, 2 AND 3 WIN FREE SPINS
        WILDS ON REELS 1 AND 5 HIDE FRUIT UNDER CLOVERS
    )"});
    tell("Z",
         "Stands for any symbol on a line but the boot. Seen on the first and the last reel at once, it hides fruit "
         "under clovers: find three of a kind.");
    tell("S", "Three or more on neighbouring reels, from the first one on, win 10 free spins.");
    returns(0.9303, 0xfa3d15f39ad0d05d);
}
