/*
 * Describes a game of three reels and five lines in which wilds of three kinds share the group
 * WILDS. Each kind has a row of its own for three alike, and the group completes the rows below. A
 * part for near misses names its outcomes by stop number and so depends on the order of the
 * strips.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of sevens, cherries and bars. Three kinds of wilds stand in for them and pay most among themselves.
MACHINE(Machine171, "Three Jade Charms") {
    look({.Main = "#0c3a34",
          .Accent = "#ffe27a",
          .Buttons = "#0e8a66",
          .InfoButton = "#c8322a",
          .BackgroundMain = "#5ad89a",
          .Symbols = "H7 seven; BAR ink-stick",
          .Music = "machine_music_blossom",
          .FreeGameMusic = "gold_free_spins_music"});
    symbols("BLANK WILDA WILDB WILDC H7 CHERRY BAR");
    group("WILDS", "WILDA WILDB WILDC");
    reels(R"(
          7 | BLANK:10 BAR:15 BLANK:10 BAR:15 BLANK:10 CHERRY:15 BLANK:7 WILDA:6 BLANK:7 H7:25 BLANK:8
            WILDB:7 BLANK:8 WILDC:12 BLANK:10 CHERRY:14 BLANK:12 BAR:14 BLANK:15 CHERRY:15 BLANK:10 H7:25
         13 | BLANK:25 H7:15 BLANK:15 CHERRY:10 BLANK:20 BAR:15 BLANK:5 WILDA:5 BLANK:5 BAR:10 BLANK:15
            WILDC:10 BLANK:5 WILDB:7 BLANK:5 BAR:15 BLANK:20 CHERRY:15 BLANK:15 CHERRY:10 BLANK:20 H7:10
         13 | BLANK:15 BAR:20 BLANK:35 BAR:20 BLANK:10 CHERRY:20 BLANK:3 WILDA:2 BLANK:3 H7:20 BLANK:6
            WILDB:4 BLANK:5 WILDC:5 BLANK:7 CHERRY:25 BLANK:15 CHERRY:25 BLANK:20 BAR:20 BLANK:15 H7:20
    )");
    // WILDA WILDA WILDA pays 1000, but with one WILDB among them the line fits no row above WILD
    // and pays 50.
    lines(5, R"(
        WILDA   1000  all  WILDA
        WILDB   250   all  WILDB
        WILDC   100   all  WILDC
        WILD    50    all  WILDS
        H7      25    all  H7 WILDS
        CHERRY  5     all  CHERRY WILDS
        BAR     2     all  BAR WILDS
    )");
    // Each triple is one stop per reel, counted from 0. 7 7 6 puts WILDA on two reels and the
    // blank before WILDA on the third. A symbol added to or taken from a strip shifts these
    // numbers.
    add(NearMisses{.Chance = 0.02, .Stops = R"(
            7 7 6, 7 7 8, 7 7 12, 7 7 10, 7 7 10, 8 7 7, 6 7 7, 11 13 12, 13 11 12, 13 11 12, 11 7 10, 11 11 10
            11 11 12, 11 11 8, 13 13 8, 13 13 10, 13 13 10, 12 12 11, 12 12 13
    )"});
    tell("WILDA WILDB WILDC", "Stand for any symbol on a line. Three of the same kind win most.");
    returns(0.9322, 0xeddc758d5c6e4449);
}
