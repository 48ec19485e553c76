/*
 * Sets up a three-reel machine with one line, in which three jewels form the group JEWELS and
 * together act as the wild. Nudges brings a jewel beside a blank onto the line, where the prize
 * rows then count it.
 */
#include "slots/engine/parts/Machine.h"

// One line of treasures. The magpie steals three kinds of jewels onto the line, and even one of them pays.
MACHINE(Machine190, "Magpie Antiques") {
    look({.Main = "#3a2a5a",
          .Accent = "#e8e0ff",
          .Buttons = "#2a8a7a",
          .InfoButton = "#b03a6a",
          .Paper = "#f0ecf4",
          .BackgroundMain = "#c8b8e8",
          .Symbols = "RUBY jewel color=#d02a48; PEARL jewel color=#e8e4f0; EMERALD jewel color=#2a9a5a; SEVEN "
                     "color=#7a3aa8; CROWN color=#c8861c; TEAPOT kettle color=#a8b4c4; KEY key; BAR3 color=#3a2a5a; "
                     "BAR2 color=#3a2a5a; BAR1 color=#3a2a5a",
          .Music = "machine_music_night",
          .Tunes = "5 15"});
    oldTimer();
    symbols("RUBY EMERALD PEARL SEVEN CROWN TEAPOT KEY BAR3 BAR2 BAR1 BLANK");
    group("JEWELS", "RUBY EMERALD PEARL");
    // Jewels weigh 0, so a reel does not stop on one by itself; the blanks around it set how often
    // it comes. PEARL on the first reel has 30 + 30. The preset JEWELS therefore names blanks: 8 4
    // 4 lie beside EMERALD, PEARL and PEARL.
    reels(R"(
          3 | BLANK:34? BAR1:220 BLANK:34? KEY:140 BLANK:34? BAR2:170 BLANK:34? TEAPOT:110 BLANK:30 EMERALD:0
              BLANK:30 BAR1:200 BLANK:34? SEVEN:70 BLANK:34? BAR3:150 BLANK:34? CROWN:80 BLANK:30 PEARL:0 BLANK:30
              KEY:120
          3 | BLANK:34? BAR2:180 BLANK:30 PEARL:0 BLANK:30 BAR1:220 BLANK:34? CROWN:70 BLANK:34? KEY:130 BLANK:24
              RUBY:0 BLANK:24 BAR3:150 BLANK:34? TEAPOT:100 BLANK:34? SEVEN:60 BLANK:34? BAR1:200 BLANK:34?
              KEY:110
          3 | BLANK:34? BAR1:220 BLANK:34? KEY:120 BLANK:27 PEARL:0 BLANK:27 BAR2:180 BLANK:34? CROWN:60
              BLANK:34? TEAPOT:90 BLANK:24 EMERALD:0 BLANK:24 BAR3:150 BLANK:34? SEVEN:50 BLANK:34? BAR1:200
              BLANK:34? KEY:100
    )");
    // Prizes fall from row to row, so the first row that fits is also the best. Two jewels with a
    // KEY fit KEY for 9 but also 2 JEWELS for 10; one jewel with two different bars fits ANY BAR
    // for 1 but also 1 JEWEL for 2.
    lines(1, R"(
        JEWELS    150  all    JEWELS
        SEVEN     60   all    SEVEN JEWELS
        CROWN     40   all    CROWN JEWELS
        TEAPOT    20   all    TEAPOT JEWELS
        2 JEWELS  10   any=2  JEWELS
        KEY       9    all    KEY JEWELS
        BAR3      8    all    BAR3 JEWELS
        BAR2      5    all    BAR2 JEWELS
        BAR1      3    all    BAR1 JEWELS
        1 JEWEL   2    any=1  JEWELS
        ANY BAR   1    all    BAR3 BAR2 BAR1 JEWELS
    )");
    add(Nudges{.Symbols = "RUBY EMERALD PEARL"});
    presets("JEWELS: 8 4 4 mega_win, SEVEN: 13 17 17 super_win, CROWN: 17 7 9 big_win");
    tell("RUBY EMERALD PEARL",
         "Jewels stand for any symbol on the line. One above or below a blank on the line is stolen onto it: one pays "
         "2, two pay 10 times your bet.");
    returns(0.9330, 0xda80917b88f5c296);
}
