/*
 * Sets up a one-line game in which ordinary symbols pay by a table and sevens lead to one of three
 * wheels. The pays never list H7 or L7 and the wheels never list COMPASS, so it can't complete a
 * row of sevens. Each wheel has its own condition and wedges, and its name ties it to its colours
 * in the look; the first goes without a name and is called Wheel where another refers to it.
 */
#include "slots/engine/parts/Machine.h"

// One line at sea. Sevens pay nothing themselves, but three of them turn one of three helms: the one for red sevens,
// the one for blue ones, or the one for a mix.
MACHINE(Machine027, "Helmsman's Sevens") {
    look({.Main = "#0e2e50",
          .Accent = "#ffe0a0",
          .Buttons = "#a8641c",
          .InfoButton = "#2a8a7a",
          .Paper = "#f4efdc",
          .BackgroundMain = "#c89a6a",
          .Symbols = "H7 seven color=#c8202c; L7 seven color=#2a7ac8; COMPASS compass; SPYGLASS spyglass; LANTERN "
                     "lantern; KNOT knot; BAR3 color=#0e2e50; BAR2 color=#0e2e50; BAR1 color=#0e2e50",
          .Wheel = "wood @spyglass #c8202c #0e3a66; LowWheel silver @spyglass #2a7ac8 #0e3a66; AnyWheel copper "
                   "@spyglass #a8501c #0e3a66",
          .WheelGuests = "lantern swings 208 324 100; lantern swings 1072 324 100",
          .Music = "machine_music_sea",
          .Tunes = "10 >25"});
    oldTimer();
    symbols("H7* L7* COMPASS SPYGLASS LANTERN KNOT BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          3 | BLANK:37? / BAR3:150 KNOT:180 LANTERN:140 L7:160 BAR1:230 H7:95 KNOT:180 SPYGLASS:100 BAR1:230
              COMPASS:70 BAR2:190
          5 | BLANK:37? / LANTERN:130 BAR1:240 KNOT:190 BAR3:150 BAR2:180 LANTERN:130 SPYGLASS:110 COMPASS:64 L7:156
              BAR2:180 H7:92
          7 | BLANK:37? / BAR3:140 L7:158 BAR1:220 SPYGLASS:100 KNOT:170 LANTERN:150 BAR2:180 BAR1:220 BAR3:140 H7:90
              COMPASS:60
    )");
    // COMPASS H7 H7 turns no wheel, but fits the last row, which gives the bet back.
    lines(1, R"(
        COMPASS    600  all    COMPASS
        SPYGLASS   100  all    SPYGLASS COMPASS
        LANTERN    40   all    LANTERN COMPASS
        KNOT       20   all    KNOT COMPASS
        BAR3       25   all    BAR3 COMPASS
        BAR2       12   all    BAR2 COMPASS
        BAR1       6    all    BAR1 COMPASS
        ANY BAR    2    all    BAR3 BAR2 BAR1 COMPASS
        1 COMPASS  1    any=1  COMPASS
    )");
    // The text for H7 names the lowest and the highest wedge, so it has to change with them. The
    // 5000 has 5 of a weight of 1,050, or one turn in 210.
    add(Wheel{.When = "all H7 on line",
              .Wedges = "250:150 5000:5 300:147 750:80 500:200 1000:10 300:80 2000:8 400:120 500:50 250:150 750:50",
              .Fanfare = "feature_trigger"});
    add(Wheel{.Name = "LowWheel",
              .When = "all L7 on line",
              .Wedges = "150:50 1000:15 200:75 500:40 250:130 400:110 150:125 500:20 250:120 400:110 200:130 300:120"});
    // Three red or three blue sevens meet this condition too. Unless leaves them to the other two
    // wheels: H7 L7 H7 comes here, H7 H7 H7 does not. Without it a row of one colour would call
    // for two wheels.
    add(Wheel{.Name = "AnyWheel",
              .When = "all H7 L7 on line",
              .Unless = "Wheel LowWheel",
              .Wedges = "100:10 500:3 150:8 250:8 175:13 300:4 100:10 400:4 175:12 250:6 125:15 200:12"});
    presets("HIGH: 11 21 19, LOW: 7 17 3, MIX: 11 17 19, COMPASS: 19 15 21 mega_win, SPYGLASS: 15 13 7 super_win");
    tell("COMPASS", "On the line it stands for any symbol but the sevens, and a single one gives your bet back.");
    tell("H7", "Three red sevens on the line turn the wooden helm, which pays 250 to 5,000 times your bet.");
    tell("L7",
         "Three blue ones turn the silver helm, which pays 150 to 1,000 times, and a mix of both the copper one: 100 "
         "to 500 times.");
    returns(0.9227, 0x556b6813e4897e17);
}
