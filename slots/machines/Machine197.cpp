/*
 * Declares a slot machine as data: its look, symbols, strips, pays, free-spin rule and help texts.
 * The strips and pays appear again in Machine197MathConfig, and the twelve spins in its
 * FREE_SPINS, so both descriptions have to change together. The help texts are plain strings and
 * do not follow a changed number.
 */
#include "slots/engine/parts/Machine.h"

// Five lines over five reels, which pay for the symbols on them wherever they stand. Three scatters S win free games.
MACHINE(Machine197, "Paper Lantern Pandas") {
    look({.Main = "#4a0a20",
          .Accent = "#ffd24d",
          .Buttons = "#f08a1a",
          .InfoButton = "#2a5ad0",
          .BackgroundMain = "#f09ab0",
          .FreeGameMain = "#ffd070",
          .FreeGamePaper = "url(#dusk)",
          .Symbols = "* ink=#180a2c; B panda; C red-panda; D crane; E umbrella; T 10; N 9",
          .Music = "machine_music_blossom",
          .Tunes = ">4 >10 >15",
          .DancesAwaited = 0,
          .GreetingsIfStopped = 0});
    symbols("W B C D E A K Q J T N S");
    // W stands only on the second and fourth strips, so a line holds at most two, and the pays,
    // which begin at three, need no row for W alone.
    reels(R"(
         11 | Q A D J K E Q N S A K B T E N K S J T D Q T D Q A E C J N D
          2 | A T W K Q E A T C J N S J A C T Q C N K E Q N B J D K C A D
         12 | K T B A K S N D A E Q C J A D Q J D N Q D J T D Q E T N E
          2 | J A W T Q E N A E K T C Q N C J A B Q J C T N D A K S K T C
         16 | K N D A Q D T K A E N Q J B N Q C K N S A J E A Q E K T J E
    )");
    // The symbols need not adjoin: B Q B W N counts as three B and pays 10.
    lines(5, R"(
        any with W  5    4   3
        B           100  30  10
        C           60   15  4
        D           40   5   2
        E           40   5   2
        A           25   4   1
        K           25   4   1
        Q           20   3   0.8
        J           20   3   0.8
        T           16   2   0.4
        N           16   2   0.4
    )");
    anywhere(R"(
        any  5   4  3
        S    50  5  2
    )");
    add(FreeSpins{.When = "any>=3 S", .Count = "12"});
    tell("", "Three or more alike on a line pay, also with others between them.");
    tell("W", "Stands for any symbol on a line but FREE.");
    tell("S", "Three or more, wherever they land, win 12 free spins.");
    returns(0.9320, 0xf276d41c228d9fab);
}
