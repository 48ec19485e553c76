#include "slots/engine/parts/Machine.h"

// One line of fireworks in the making. Each rocket draws by how much it multiplies.
MACHINE(Machine010, "Rocket Maker's Shed") {
    look({.Main = "#3a2464",
          .Accent = "#ffd86a",
          .Buttons = "#d83a5a",
          .InfoButton = "#2a7ac8",
          .Paper = "#f6f0e0",
          .BackgroundMain = "#8a6ad8",
          .Symbols =
              "WILD rocket; WILD2X rocket name=2X color=#2a7ac8; WILD3X rocket name=3X color=#a83ab0; WILD5X rocket "
              "name=5X color=#e0702a; WHEEL firewheel; SEVEN color=#c8284a; STAR color=#d89a1c; FUSE fuse; BAR3 "
              "color=#3a2464; BAR2 color=#3a2464; BAR1 color=#3a2464",
          .Music = "machine_music_neon",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILD WILD2X=2 WILD3X=3 WILD5X=5 WHEEL SEVEN STAR FUSE BAR3 BAR2 BAR1 BLANK");
    group("ROCKETS", "WILD2X WILD3X WILD5X");
    reels(R"(
          3 | BLANK:35? / BAR1:300 WILD:54 BAR2:240 STAR:148 BAR1:280 SEVEN:94 FUSE:188 BAR3:210 WHEEL:80 BAR2:220
              FUSE:162
          5 | BLANK:35? / BAR2:260 FUSE:188 WILD:48 BAR1:300 STAR:136 BAR3:200 SEVEN:86 BAR2:240 FUSE:162 WHEEL:72
              BAR1:280
          7 | BLANK:35? / BAR1:300 STAR:122 BAR2:260 WILD:44 FUSE:176 BAR3:200 SEVEN:76 BAR1:280 WHEEL:62 FUSE:148
              BAR2:240
    )");
    lines(1, R"(
        ROCKETS  120  all  ROCKETS
        WHEEL    250  all  WHEEL ROCKETS
        SEVEN    150  all  SEVEN ROCKETS
        STAR     60   all  STAR ROCKETS
        FUSE     25   all  FUSE ROCKETS
        BAR3     10   all  BAR3 ROCKETS
        BAR2     5    all  BAR2 ROCKETS
        BAR1     3    all  BAR1 ROCKETS
        ANY BAR  1    all  BAR3 BAR2 BAR1 ROCKETS
    )");
    symbolsMultiply();
    add(DrawnSymbols{.Places = "WILD", .Draws = "WILD2X:22 WILD3X:20 WILD5X:8"});
    presets("WILD: 3 5 7 mega_win, WHEEL: 17 19 17 mega_win, SEVEN: 11 13 13 super_win, 2 WILD: 3 9 7 mega_win");
    tell("WILD2X WILD3X WILD5X", "Rockets stand for any symbol on the line and multiply your win by their numbers.");
    returns(0.9341, 0xdefecd857b80e44d);
}
