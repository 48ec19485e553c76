/*
 * Describes a whole slot machine as data: look, symbols, strips, line pays, a scatter that pays
 * and opens a board of picks, and the texts for the player. The scatter S links the pay table, the
 * pick board and the tips, so a change to when it wins has to be made in each of them.
 */
#include "slots/engine/parts/Machine.h"

// 25 lines over five reels. Scatters S on the first three reels pay and open a board of three picks.
MACHINE(Machine002, "Barnacle Bill's Bounty") {
    look({.Main = "#0a3a3c",
          .Accent = "#ffe0a0",
          .Buttons = "#d8472a",
          .InfoButton = "#14786e",
          .BackgroundMain = "#f0a040",
          .Symbols = "* ink=#14202c; B bill; C parrot; D compass; T 10; N 9",
          .Music = "machine_music_sea"});
    symbols("Z B C D A K Q J T N S");
    reels(R"(
         11 | Q A Z J K N C A J B T S Q D K N C Z N D Q T S J T S N B
          2 | A T Z K Q C N A C Q Z D J A T S J Q N D K S N B J K N T
          2 | K T Z A K S J Q B J N D Q N C T A B J T D K N C T Q S N
          2 | J A Z T Q N D K T C Q N K B Q N T J S A J C T K B A N D
         10 | K N Z A Q D T J C N S B A K D N A C Q T B Q J C K J T D
    )");
    // Unlike a wild that only stands in, Z has pays of its own, from two on.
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
    // Two scatters pay nothing, and three are also what opens the board.
    anywhere(R"(
        ways  5    4   3
        S     100  10  2
    )");
    // Each prize is followed by its weight. The weights add up to 1000, so 50 is drawn with 20 in
    // 1000. Inside names one picture for each of the nine prizes in the same order, which gives
    // the coin to the last one, 2.
    add(PickBoard{.When = "ways>=3 S",
                  .Prizes = "50:20 25:30 20:50 10:170 8:170 6:180 5:170 4:50 2:160",
                  .Title = "OPEN THREE CHESTS",
                  .Cover = "chest",
                  .Inside = "pirate pirate pirate pirate pirate pirate pirate pirate coin"});
    add(Tips{.Says = "THREE BOUNTIES ON REELS 1, 2 AND 3 LEAD TO A TREASURE"});
    // Stops count from zero: stop 2 is Z on every strip, and the five stops of BONUS are all S.
    presets("WILD: 2 2 2 2 2, BONUS: 11 15 5 18 10");
    tell("Z", "Stands for any symbol on a line but the bounty.");
    tell("S",
         "Three or more on neighbouring reels, from the first one on, lead to a treasure: open three of the chests.");
    returns(0.9330, 0x5fae226a8f276501);
}
