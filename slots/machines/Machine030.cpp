/*
 * Sets up a one-line game whose sevens lie in stacks of three, one of H7 alone and one of M7 and
 * L7 mixed on each reel. A win from a row named SEVENS leads to the paid nudges, which move reels
 * that stand at listed stops. That list, the strips and the names of the pays therefore belong
 * together.
 */
#include "slots/engine/parts/Machine.h"

// One line through the department store, with stacks of sevens as high as its lift. After a win of sevens the reels
// that stand within a stack go up one more floor.
MACHINE(Machine030, "Department Store Lift") {
    look({.Main = "#1c2a3a",
          .Accent = "#ffd88a",
          .Buttons = "#a82a4a",
          .InfoButton = "#2a7a70",
          .Paper = "#f8f0dc",
          .BackgroundMain = "#f0d8a8",
          .Symbols =
              "WILD liftboy; H7 seven color=#a01428; M7 seven color=#2a5a9a; L7 seven color=#7ccc5a; HAT hatbox; "
              "BEAR bear; LAMP lamp; SHOE shoe color=#8a4a2a; CAKE cake color=#e07aa8",
          .Music = "machine_music_classic",
          .Tunes = "5"});
    oldTimer();
    symbols("WILD H7 M7 L7 HAT BEAR LAMP CAKE SHOE");
    reels(R"(
          2 | SHOE:220 CAKE:150 H7:62? H7:62? H7:62? LAMP:90 SHOE:220 BEAR:80 CAKE:150 WILD:40 SHOE:220 HAT:70 M7:60
              M7:60 L7:60 CAKE:150 LAMP:90 SHOE:220 BEAR:70 CAKE:150
          4 | CAKE:150 SHOE:220 LAMP:80 BEAR:70 H7:57? H7:57? H7:57? SHOE:220 CAKE:150 WILD:36 LAMP:80 SHOE:220 HAT:60
              CAKE:150 M7:56 L7:56 M7:56 BEAR:70 SHOE:220 LAMP:80
          4 | LAMP:80 SHOE:220 CAKE:150 HAT:50 H7:49? H7:49? H7:49? BEAR:60 SHOE:220 CAKE:150 WILD:30 SHOE:220 M7:50
              M7:50 L7:50 LAMP:80 CAKE:150 SHOE:220 BEAR:60 CAKE:150
    )");
    // H7 M7 WILD fits no row of one colour and falls to ANY SEVENS, for 8.
    lines(1, R"(
        WILD        300  all  WILD
        H7 SEVENS   75   all  H7 WILD
        M7 SEVENS   50   all  M7 WILD
        L7 SEVENS   50   all  L7 WILD
        ANY SEVENS  8    all  H7 M7 L7 WILD
        HAT         100   all  HAT WILD
        BEAR        40   all  BEAR WILD
        LAMP        20   all  LAMP WILD
        CAKE        8    all  CAKE WILD
        SHOE        5    all  SHOE WILD
        ANY GOODS   1    all  HAT LAMP SHOE WILD
    )");
    // These are the second and third stops of each stack, counted from 0: on the first reel H7
    // lies at 2, 3 and 4, the mix at 12, 13 and 14. A floor up is the stop before, so from 3 or 4
    // a seven comes to the line again. Stop 2 is left out, as its step would lead to the CAKE at
    // 1.
    add(PaidNudges{.Places = "3 4 13 14 | 5 6 15 16 | 5 6 13 14", .After = "SEVENS"});
    presets(
        "LIFT: 4 6 6 mega_win, ONE FLOOR: 3 15 13 super_win, H7: 2 4 4 super_win, WILD: 9 9 10 mega_win, HAT: 11 12 3 "
        "mega_win, BEAR: 7 3 7 super_win");
    tell("WILD", "Stands for any symbol on the line.");
    tell("H7 M7 L7",
         "After a win of sevens, each reel within a stack of sevens goes up one more floor, and that is paid as well.");
    returns(0.9311, 0xa865c9a979bb303a);
}
