#include "slots/engine/parts/Machine.h"

// One line of sevens and bars, for which multiplying wilds stand in. The wild of the third reel also turns the wheel,
// which is a reel of prizes.
MACHINE(Machine230, "Harbour Lights Bonanza") {
    look({.Main = "#10244c",
          .Accent = "#ffd45a",
          .Buttons = "#c8343c",
          .InfoButton = "#1c8a8c",
          .Paper = "#eef8ff",
          .BackgroundMain = "#ff9a4a",
          .Symbols = "H1 red7; H2 blue7; WILD2X green-lamp; WILD3X red-lamp; WILD3X_W lighthouse",
          .Music = "machine_music_classic",
          .Tunes = "1 5 25"});
    symbols("BLANK BAR3 BAR2 BAR1 H1 H2 WILD2X=2 WILD3X=3 WILD3X_W=3");
    group("WILDS", "WILD2X WILD3X WILD3X_W");
    reels(R"(
          5 | BLANK:6 BAR2:15 BLANK:6 H2:30 BLANK:10 WILD2X:15 BLANK:10 BAR1:30 BLANK:6 H1:20 BLANK:6 BAR3:10
              BLANK:4 BAR2:15 BLANK:12 WILD3X:5 BLANK:12 BAR3:10 BLANK:6 H2:30 BLANK:6 H1:20
          1 | BLANK:12 WILD3X:3 BLANK:12 BAR2:20 BLANK:8 H1:10 BLANK:10 H2:15 BLANK:12 WILD2X:8 BLANK:12 BAR1:25
              BLANK:4 BAR3:25 BLANK:4 BAR2:20 BLANK:6 H1:10 BLANK:6 BAR1:25 BLANK:6 H2:16
         15 | BLANK:8 BAR1:25 BLANK:12 WILD2X:5 BLANK:12 BAR3:25 BLANK:8 H2:12 BLANK:8 BAR2:35 BLANK:7 BAR1:25
              BLANK:8 H1:10 BLANK:12 WILD3X_W:3 BLANK:12 H2:12 BLANK:8 H1:10 BLANK:8 BAR3:25
    )");
    lines(1, R"(
        WILD   25  all  WILDS
        H1     25  all  WILDS H1
        H2     10  all  WILDS H2
        ANY_H  5   all  WILDS H1 H2
        L1     10  all  WILDS BAR3
        L2     5   all  WILDS BAR2
        L3     2   all  WILDS BAR1
        ANY_L  1   all  WILDS BAR3 BAR2 BAR1
    )");
    symbolsMultiply();
    add(Wheel{.When = "any=1 WILD3X_W on line", .Wedges = "50:15 15:30 500:1 10:20 100:5 25:50 250:3 10:20"});
    add(NearMisses{.Chance = 0.05, .Stops = R"(
        5 1 2, 5 9 4, 5 17 14, 5 21 16, 5 9 0, 15 1 4, 15 9 2, 15 5 16, 15 7 14, 15 1 2, 5 1 20
        15 9 4, 9 1 12, 21 9 14, 9 9 14, 21 1 12, 5 10 3, 5 2 14, 15 0 16, 4 1 16, 6 9 3, 16 1 14
    )"});
    add(Tips{.Says = "A LIGHTHOUSE ON THE LINE TURNS THE WHEEL"});
    tell("WILD2X WILD3X", "Stand for any symbol on the line and multiply the win. Several multiply each other.");
    tell("WILD3X_W",
         "The same on the last reel. On the line it also turns the wheel beside the reels, which pays up to 500 times "
         "your bet.");
    returns(0.9374, 0x213bcf8bff95a1cf);
}
