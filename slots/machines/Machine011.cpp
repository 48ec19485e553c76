/*
 * Sets up a one-line slot without any feature, so the whole return comes from the strips and the
 * pay table, in which the hatbox fits each row.
 */
#include "slots/engine/parts/Machine.h"

// One line of hats. The hatbox holds whatever the line needs.
MACHINE(Machine011, "Hatbox Parade") {
    look({.Main = "#6a2a5c",
          .Accent = "#ffe0ec",
          .Buttons = "#2a8a8a",
          .InfoButton = "#c8702a",
          .Paper = "#f8eef0",
          .BackgroundMain = "#f0c8d8",
          .Symbols = "BOX hatbox; BONNET bonnet; TOPPER tophat color=#3a3a4a; CAP cap color=#4a8a7a; SEVEN "
                     "color=#b02a5a; BAR3 color=#6a2a5c; BAR2 color=#6a2a5c; BAR1 color=#6a2a5c",
          .Music = "machine_music_blossom",
          .Tunes = "5"});
    oldTimer();
    symbols("BOX BONNET TOPPER CAP SEVEN BAR3 BAR2 BAR1 BLANK");
    // The weights of the first reel add up to 2148 with its eleven blanks, so its box lands in 70
    // of 2148 spins, about 3%.
    reels(R"(
          3 | BLANK:36? / BAR1:321+ BOX:70 BAR2:160 BONNET:80 CAP:150 SEVEN:100 BAR3:140 TOPPER:120 BAR2:160 BAR1:321+
              CAP:130
          3 | BLANK:36? / BAR3:140 SEVEN:90 CAP:150 BONNET:72 BAR2:160 BOX:63 BAR1:321+ CAP:130 BAR1:321+ BAR2:160
              TOPPER:120
          3 | BLANK:36? / TOPPER:120 BAR2:160 BAR1:321+ CAP:130 BAR1:321+ BOX:54 BAR2:160 BONNET:62 CAP:150 SEVEN:78
              BAR3:140
    )");
    // Only the best fitting row is paid. BAR1 BOX BAR1 fits both BAR1 and ANY BAR and gets 5.2,
    // while BAR1 BOX BAR2 fits the latter alone and gets 2.6.
    lines(1, R"(
        BOX      400  all  BOX
        BONNET   200  all  BONNET BOX
        SEVEN    100   all  SEVEN BOX
        TOPPER   60   all  TOPPER BOX
        CAP      35   all  CAP BOX
        BAR3     35   all  BAR3 BOX
        BAR2     20   all  BAR2 BOX
        BAR1     5.2   all  BAR1 BOX
        ANY BAR  2.6  all  BAR3 BAR2 BAR1 BOX
    )");
    presets("TOPPER: 15 11 1");
    tell("BOX", "Stands for any symbol on the line.");
    returns(0.9245, 0xd6f4d76f3af5a89b);
}
