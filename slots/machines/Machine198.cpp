/*
 * Declares a 25-line machine as data, with wild factors, free spins and named stop positions. The
 * factors multiply: three B with a Z among them pay 0.8 x 2 = 1.6, and 4.8 in free spins.
 * Machine198EvaluationController applies the same two factors, so both places have to agree.
 */
#include "slots/engine/parts/Machine.h"

// 25 lines of animals over five reels. Wins with a wild Z are doubled; three scatters S win free games, which pay
// threefold.
MACHINE(Machine198, "Amberclaw Jungle") {
    look({.Main = "#1c3012",
          .Accent = "#fff0a0",
          .Buttons = "#e8822a",
          .InfoButton = "#18a890",
          .BackgroundMain = "#ffe07a",
          .FreeGameMain = "#ff8a4a",
          .FreeGamePaper = "url(#dusk)",
          .Symbols = "* ink=#241004; B jaguar; C gorilla; D snake; E chameleon; F frog; T 10; N 9",
          .Music = "machine_music_temple",
          .Tunes = ">4 >10 >15",
          .SeenFirst = "Z",
          .GreetingsIfStopped = 1});
    symbols("Z B C D E F A K Q J T N S");
    // Each strip has 27 symbols with exactly one Z and one S. The number before the bar is the
    // position of that S, counted from zero, the same five as in the 5xFG preset.
    reels(R"(
         14 | F K C T F N D A B J E A F Q S K Z N F J D Q E J B Q C
         18 | K N Z Q J C E B N E Q D N F E K C J S T D A E N F A B
         20 | T N E A Q C K Q D K T B Q K B A C B T J S T Q Z T Q F
         23 | J A D K B Q F N K F N Z K A B K C N K E A C T S J F N
          0 | S Q E J B Q F T C J D K B Q C K Z J C A B N E J C A E
    )");
    // Rows can overlap: Z Z Z Z B fits four Z at 15 as well as five B at 10, before the doubling.
    lines(25, R"(
        run with Z  5    4    3     2
        Z           20   15   2     0.16
        B           10   2    0.8   0.08
        C           10   2    0.8   0.08
        D           8    2    0.6   -
        E           4    1.6  0.4   -
        F           4    1.6  0.4   -
        A           3    1.2  0.24  -
        K           2    1    0.2   -
        Q           2    1    0.16  -
        J           1.2  0.6  0.16  -
        T           1.2  0.6  0.12  -
        N           1.2  0.6  0.12  -
    )");
    anywhere(R"(
        any  5    4   3  2
        S    100  10  5  2
    )");
    // Counted once, the factor stays 2 however many Z are in the win. The evaluation controller
    // does the same by asking only whether there is one.
    add(WildFactors{.Wilds = "Z:2", .AreCountedOnce = true});
    // No Count is given here, while the text below promises ten spins, so that text relies on the
    // default.
    add(FreeSpins{.When = "any>=3 S", .Times = 3});
    // Positions on the strips, from zero: 5xLion, 8 7 11 4 4, finds B on all five reels. In the
    // shorter runs the last numbers break the run, which is why 3xJack has 1 on the fourth reel,
    // where 0 would be another J. A symbol put into a strip shifts the positions behind it.
    presets(R"(
        5xWILD: 16 2 23 11 16, 4xWILD: 16 2 23 11 0, 3xWILD: 16 2 23 0 0, 2xWILD: 16 2 0 0 0, 5xLion: 8 7 11 4 4
        4xLion: 8 7 11 4 0, 3xLion: 8 7 11 0 0, 2xLion: 8 7 0 0 0, 5xElephant: 2 5 5 16 8, 4xElephant: 2 5 5 16 0
        3xElephant: 2 5 5 0 0, 2xElephant: 2 5 0 0 0, 5xCheetah: 6 20 8 2 10, 4xCheetah: 6 20 8 2 0
        3xCheetah: 6 20 8 0 0, 5xGiraffe: 10 6 2 19 2, 4xGiraffe: 10 6 2 19 0, 3xGiraffe: 10 6 2 0 0
        5xWarthog: 0 13 26 6 6, 4xWarthog: 0 13 26 6 0, 3xWarthog: 0 13 26 0 0, 5xAce: 7 21 15 1 19
        4xAce: 7 21 15 1 0, 3xAce: 7 21 15 0 0, 5xKing: 1 0 6 3 11, 4xKing: 1 0 6 3 0, 3xKing: 1 0 6 0 0
        5xQueen: 13 10 4 5 5, 4xQueen: 13 10 4 5 0, 3xQueen: 13 10 4 0 0, 5xJack: 9 4 19 0 3, 4xJack: 9 4 19 0 1
        3xJack: 9 4 19 1 1, 5x10: 3 19 0 22 7, 4x10: 3 19 0 22 0, 3x10: 3 19 0 0 0, 5x9: 5 8 1 7 21, 4x9: 5 8 1 7 0
        3x9: 5 8 1 0 0, 5xFG: 14 18 20 23 0, 4xFG: 14 18 20 23 2, 3xFG: 14 18 20 2 2, 3xFG: 14 18 1 2 2
    )");
    tell("Z", "Stands for any animal, letter or number on a line and doubles the win, also where wilds win alone.");
    tell("S", "Three or more, wherever they land, win 10 free spins. All their wins are tripled.");
    returns(0.9310, 0x7201cd31d91d0eb4);
}
