/*
 * Sets up a three-reel game with one line and no extra features, where SIPHON completes each kind
 * of line and carries the value 2. The table finds the prize, and symbolsMultiply then multiplies
 * it by the siphons that took part.
 */
#include "slots/engine/parts/Machine.h"

// One line at the fountain bar. The siphon doubles, and two of them double twice.
MACHINE(Machine180, "Soda Siphon Sevens") {
    look({.Main = "#1f9a84",
          .Accent = "#ffffff",
          .Buttons = "#d8305a",
          .InfoButton = "#7a4ac0",
          .Paper = "#f4fbf4",
          .BackgroundMain = "#c0f4e4",
          .Symbols = "SIPHON siphon; R7 seven color=#b0103c; G7 seven color=#7adcc0; GLASS soda; CHERRY color=#d82a44; "
                     "LEMON color=#e8b82a; ORANGE color=#f0802a",
          .Music = "machine_music_neon",
          .Tunes = "5"});
    oldTimer();
    symbols("SIPHON=2 R7 G7 GLASS CHERRY ORANGE LEMON BLANK");
    reels(R"(
          3 | BLANK:51? / LEMON:200 SIPHON:70 ORANGE:160 R7:90 CHERRY:150 G7:110 LEMON:180 GLASS:110 ORANGE:160
              LEMON:200 CHERRY:130
          3 | BLANK:51? / LEMON:180 G7:99 CHERRY:150 R7:81 ORANGE:160 SIPHON:63 LEMON:200 CHERRY:130 LEMON:200
              ORANGE:160 GLASS:99
          3 | BLANK:51? / GLASS:85 ORANGE:160 LEMON:200 CHERRY:130 LEMON:200 SIPHON:54 ORANGE:160 R7:70 CHERRY:150
              G7:85 LEMON:180
    )");
    // Lines of one kind pay more than mixed ones: R7, R7, SIPHON gives 77 times 2, or 154, but R7,
    // G7, SIPHON 20 times 2, or 40.
    lines(1, R"(
        SIPHON  400!  all  SIPHON
        R7      77    all  R7 SIPHON
        G7      40    all  G7 SIPHON
        ANY 7   20    all  R7 G7 SIPHON
        GLASS   25    all  GLASS SIPHON
        CHERRY  15    all  CHERRY SIPHON
        ORANGE  10    all  ORANGE SIPHON
        LEMON   5     all  LEMON SIPHON
        FRUITS  2     all  CHERRY ORANGE LEMON SIPHON
    )");
    symbolsMultiply();
    // The middle reel stops on a siphon between two glasses, so this shows a doubled win of 50
    // rather than the plain 25.
    presets("GLASS: 15 11 1");
    tell("SIPHON", "Stands for any symbol on the line and doubles the win. Two pay four times as much.");
    returns(0.9326, 0x7b1eb4a891bea810);
}
