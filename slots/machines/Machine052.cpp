/*
 * Sets up a one-line machine with a second way to win beside the line pays. Symbols with a bell
 * pay like their plain twins and are also counted, on the line or next to a blank on it. From
 * three bells on, as many prize drums are drawn as there are bells. The strips put two bells
 * around one blank on each reel, which limits the count to six, the number of drums.
 */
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
    // OWL and ROPE have no twin with a bell. WILDW is in both groups, so it can complete a line
    // and ring as well.
    group("BELLS", "WILDW 7W BAR3W BAR2W BAR1W");
    // The blank of 46 lies between the two bells of its reel and shows both; those of 30 show one.
    // All three reels must stop on their 46 for six bells, about 1 spin in 78,000.
    reels(R"(
          3 | BLANK:54? BAR1:269+ BLANK:54? OWL:120 BLANK:54? BAR2:200 BLANK:54? 7:70 BLANK:30 BAR1W:60 BLANK:46
              WILDW:26 BLANK:30 ROPE:150 BLANK:54? BAR3:150 BLANK:54? BAR1:233+ BLANK:54? WILD:30 BLANK:54? BAR2:170
         13 | BLANK:54? ROPE:160 BLANK:54? BAR1:258+ BLANK:54? WILD:26 BLANK:54? BAR3:150 BLANK:30 BAR2W:56 BLANK:46
              7W:30 BLANK:30 BAR1:234+ BLANK:54? OWL:110 BLANK:54? BAR2:190 BLANK:54? 7:50 BLANK:54? ROPE:120
         21 | BLANK:54? BAR2:200 BLANK:54? 7:60 BLANK:54? ROPE:140 BLANK:54? BAR1:248+ BLANK:30 BAR3W:50 BLANK:46
              BAR1W:50 BLANK:30 OWL:100 BLANK:54? BAR2:170 BLANK:54? BAR3:140 BLANK:54? WILD:40 BLANK:54? BAR1:224+
    )");
    lines(1, R"(
        RINGER   1000  all  WILDS
        7        150   all  7 7W WILDS
        OWL      75    all  OWL WILDS
        ROPE     30    all  ROPE WILDS
        BAR3     25    all  BAR3 BAR3W WILDS
        BAR2     12    all  BAR2 BAR2W WILDS
        BAR1     4.4   all  BAR1 BAR1W WILDS
        ANY BAR  1.5   all  BAR3 BAR3W BAR2 BAR2W BAR1 BAR1W WILDS
    )");
    // Each row is a drum with its prizes and weights, in the order in which the bells ring. Three
    // bells pay from 2 + 5 + 10 = 17 to 5 + 15 + 40 = 60 bets. With six, the first five drums add
    // up to between 92 and 360, and the last one multiplies that by 2 to 10.
    add(PrizeDrums{.When = "any>=3 BELLS thrilling 2",
                   .Drums = R"(
                       2:3 3:5 5:2
                       5:6 10:3 15:1
                       10:64 20:25 40:11
                       25:5 50:4 100:1
                       50:4 100:5 200:1
                       2X:2 3X:4 5X:4 10X:2
                   )",
                   .AreForSymbols = true});
    add(Tips{.Says = "THREE BELLS ON THE LINE OR BESIDE ITS BLANKS WIN PRIZES"});
    add(Landings{.When = "any>=1 BELLS"});
    // Stop 10 is the blank between two bells on each reel, so 10 10 10 gives six. Stop 0 of the
    // third reel has no bell beside it, which leaves four.
    presets(
        "SIX BELLS: 10 10 10 mini_game, FOUR BELLS: 10 10 0 mini_game, THREE BELLS: 9 10 13 mini_game, RINGER: 19 5 "
        "19 mega_win, 7: 7 19 3 super_win, OWL: 3 15 13 super_win, ROPE: 13 1 5 big_win");
    tell("WILD WILDW", "The ringer stands for any symbol on the line.");
    tell("7W BAR3W BAR2W BAR1W",
         "Three or more symbols with a bell, on the line or next to a blank on it, ring as many bells beside the "
         "reels, whose prizes are added up, in bets. The sixth one multiplies them.");
    returns(0.9273, 0x3f0843404aaff380);
    forOthers(1);
    blanks(31);
    returns(1.1961, 0xa3864b6a1f310c4c);

    forOthers(2);
    // The bells and the blanks beside them keep their weights. Just the other blanks go from 54 to
    // 59 and each BAR1 up by 4, so both bells and good lines come less often.
    reels(R"(
          3 | BLANK:59? BAR1:273+ BLANK:59? OWL:120 BLANK:59? BAR2:200 BLANK:59? 7:70 BLANK:30 BAR1W:60 BLANK:46
              WILDW:26 BLANK:30 ROPE:150 BLANK:59? BAR3:150 BLANK:59? BAR1:237+ BLANK:59? WILD:30 BLANK:59? BAR2:170
         13 | BLANK:59? ROPE:160 BLANK:59? BAR1:262+ BLANK:59? WILD:26 BLANK:59? BAR3:150 BLANK:30 BAR2W:56 BLANK:46
              7W:30 BLANK:30 BAR1:238+ BLANK:59? OWL:110 BLANK:59? BAR2:190 BLANK:59? 7:50 BLANK:59? ROPE:120
         21 | BLANK:59? BAR2:200 BLANK:59? 7:60 BLANK:59? ROPE:140 BLANK:59? BAR1:252+ BLANK:30 BAR3W:50 BLANK:46
              BAR1W:50 BLANK:30 OWL:100 BLANK:59? BAR2:170 BLANK:59? BAR3:140 BLANK:59? WILD:40 BLANK:59? BAR1:228+
    )");
    returns(0.8800, 0x3369d466385caa72);
}
