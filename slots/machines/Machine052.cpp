#include "slots/engine/parts/Machine.h"

// One line up in the belfry. Symbols with a bell behind them count wherever they lie: as many as there are in sight, as
// many of the six bells ring, each lower and dearer than the last, and the sixth one multiplies the others.
MACHINE(Machine052, "Six Bells Belfry") {
    look({.Main = "#3a3a6a",
          .Accent = "#ffdc8a",
          .Buttons = "#a8642a",
          .InfoButton = "#4a7a9a",
          .Paper = "#f0ead8",
          .BackgroundMain = "#c8d8f8",
          .Symbols = "WILD ringer; WILDW ringer-bell; 7 seven color=#b8342c; 7W seven-bell; OWL owl; ROPE rope; BAR3 "
                     "color=#3a3a6a; BAR2 color=#3a3a6a; BAR1 color=#3a3a6a; BAR3W bar3-bell; BAR2W bar2-bell; BAR1W "
                     "bar-bell",
          .Music = "machine_music_temple",
          .Tunes = "5 25"});
    oldTimer();
    symbols("WILD WILDW 7 7W OWL ROPE BAR3 BAR3W BAR2 BAR2W BAR1 BAR1W BLANK");
    group("WILDS", "WILD WILDW");
    group("BELLS", "WILDW 7W BAR3W BAR2W BAR1W");
    reels(R"(
          3 | BLANK:63? BAR1:230 BLANK:63? OWL:120 BLANK:63? BAR2:200 BLANK:63? 7:70 BLANK:30 BAR1W:60 BLANK:46
              WILDW:26 BLANK:30 ROPE:150 BLANK:63? BAR3:150 BLANK:63? BAR1:200 BLANK:63? WILD:30 BLANK:63? BAR2:170
         13 | BLANK:63? ROPE:160 BLANK:63? BAR1:220 BLANK:63? WILD:26 BLANK:63? BAR3:150 BLANK:30 BAR2W:56 BLANK:46
              7W:30 BLANK:30 BAR1:200 BLANK:63? OWL:110 BLANK:63? BAR2:190 BLANK:63? 7:50 BLANK:63? ROPE:120
         21 | BLANK:63? BAR2:200 BLANK:63? 7:60 BLANK:63? ROPE:140 BLANK:63? BAR1:210 BLANK:30 BAR3W:50 BLANK:46
              BAR1W:50 BLANK:30 OWL:100 BLANK:63? BAR2:170 BLANK:63? BAR3:140 BLANK:63? WILD:40 BLANK:63? BAR1:190
    )");
    lines(1, R"(
        RINGER   1000  all  WILDS
        7        150   all  7 7W WILDS
        OWL      75    all  OWL WILDS
        ROPE     30    all  ROPE WILDS
        BAR3     25    all  BAR3 BAR3W WILDS
        BAR2     12    all  BAR2 BAR2W WILDS
        BAR1     6     all  BAR1 BAR1W WILDS
        ANY BAR  2     all  BAR3 BAR3W BAR2 BAR2W BAR1 BAR1W WILDS
    )");
    add(PrizeDrums{.When = "any>=3 BELLS",
                   .Drums = R"(
                       2:3 3:5 5:2
                       5:6 10:3 15:1
                       10:64 20:25 40:11
                       25:5 50:4 100:1
                       50:4 100:5 200:1
                       2X:2 3X:4 5X:4 10X:2
                   )",
                   .AreForSymbols = true});
    presets(
        "SIX BELLS: 10 10 10 mini_game, FOUR BELLS: 10 10 0 mini_game, THREE BELLS: 9 10 13 mini_game, RINGER: 19 5 "
        "19 mega_win, 7: 7 19 3 super_win, OWL: 3 15 13 super_win, ROPE: 13 1 5 big_win");
    tell("WILD WILDW", "The ringer stands for any symbol on the line.");
    tell("7W BAR3W BAR2W BAR1W",
         "Symbols with a bell behind them count wherever they are in sight. Three or more ring as many bells beside "
         "the reels, whose prizes are added up, in bets. The sixth one multiplies them.");
    returns(0.9358, 0x24512a3f383ff80c);
    forOthers(1);
    reels(R"(
          3 | BLANK:40? BAR1:230 BLANK:40? OWL:120 BLANK:40? BAR2:200 BLANK:40? 7:70 BLANK:30 BAR1W:60 BLANK:46
              WILDW:26 BLANK:30 ROPE:150 BLANK:40? BAR3:150 BLANK:40? BAR1:200 BLANK:40? WILD:30 BLANK:40? BAR2:170
         13 | BLANK:40? ROPE:160 BLANK:40? BAR1:220 BLANK:40? WILD:26 BLANK:40? BAR3:150 BLANK:30 BAR2W:56 BLANK:46
              7W:30 BLANK:30 BAR1:200 BLANK:40? OWL:110 BLANK:40? BAR2:190 BLANK:40? 7:50 BLANK:40? ROPE:120
         21 | BLANK:40? BAR2:200 BLANK:40? 7:60 BLANK:40? ROPE:140 BLANK:40? BAR1:210 BLANK:30 BAR3W:50 BLANK:46
              BAR1W:50 BLANK:30 OWL:100 BLANK:40? BAR2:170 BLANK:40? BAR3:140 BLANK:40? WILD:40 BLANK:40? BAR1:190
    )");
    returns(1.2071, 0x6e1e702864894f10);

    forOthers(2);
    reels(R"(
          3 | BLANK:69? BAR1:230 BLANK:69? OWL:120 BLANK:69? BAR2:200 BLANK:69? 7:70 BLANK:30 BAR1W:60 BLANK:46
              WILDW:26 BLANK:30 ROPE:150 BLANK:69? BAR3:150 BLANK:69? BAR1:200 BLANK:69? WILD:30 BLANK:69? BAR2:170
         13 | BLANK:69? ROPE:160 BLANK:69? BAR1:220 BLANK:69? WILD:26 BLANK:69? BAR3:150 BLANK:30 BAR2W:56 BLANK:46
              7W:30 BLANK:30 BAR1:200 BLANK:69? OWL:110 BLANK:69? BAR2:190 BLANK:69? 7:50 BLANK:69? ROPE:120
         21 | BLANK:69? BAR2:200 BLANK:69? 7:60 BLANK:69? ROPE:140 BLANK:69? BAR1:210 BLANK:30 BAR3W:50 BLANK:46
              BAR1W:50 BLANK:30 OWL:100 BLANK:69? BAR2:170 BLANK:69? BAR3:140 BLANK:69? WILD:40 BLANK:69? BAR1:190
    )");
    returns(0.8787, 0x48c7e3ee7be8e48e);
}
