#include "slots/engine/parts/Machine.h"

// Twenty lines of sevens and bars. Each win in a row multiplies the next one more.
MACHINE(Machine161, "Snowpeak Streak") {
    look({.Main = "#182464",
          .Accent = "#e0f8ff",
          .Buttons = "#d8285a",
          .InfoButton = "#18907c",
          .BackgroundMain = "#3cf0b0",
          .Symbols = "H7 red7; M7 violet7; L7 blue7; BAR3 snowboard3; BAR2 snowboard2; BAR1 snowboard1",
          .Music = "machine_music_snow",
          .Tunes = ">50 >100"});
    symbols("WILD H7 M7 L7 BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          8 | BLANK:8 BAR2:10 BLANK:5 WILD:5 BLANK:5 BAR3:10 BLANK:8 H7:8 H7:4 H7:8 BLANK:3 BAR2:10 BLANK:5
            BAR1:10 BLANK:3 L7:8 L7:4 L7:8 BLANK:6 M7:5 M7:3 M7:5
          3 | BLANK:5 BAR2:10 BLANK:3 WILD:4 BLANK:3 BAR3:8 BLANK:4 H7:4 H7:2 H7:4 BLANK:7 BAR2:10 BLANK:8
            BAR1:10 BLANK:4 L7:8 L7:4 L7:8 BLANK:8 M7:5 M7:3 M7:5
         16 | BLANK:5 BAR3:15 BLANK:3 WILD:3 BLANK:3 BAR1:10 BLANK:4 H7:3 H7:1 H7:3 BLANK:8 BAR2:12 BLANK:8
            BAR1:12 BLANK:4 L7:6 L7:2 L7:6 BLANK:3 M7:4 M7:2 M7:4
    )");
    lines(20, R"(
        WILD    5    all  WILD
        H7      3    all  WILD H7
        M7      2    all  WILD M7
        L7      2    all  WILD L7
        BAR3    2    all  WILD BAR3
        BAR2    1.5  all  WILD BAR2
        BAR1    1    all  WILD BAR1
        ANYBAR  0.5  all  WILD BAR3 BAR2 BAR1
    )");
    add(StreakLadder{.Steps = "1 2 5 10 25"});
    tell("",
         "Every win takes you a step up the ladder beside the reels, which multiplies the wins of your next spin by up "
         "to 25. A spin without a win takes you all the way down again. Each bet has its own ladder.");
    tell("WILD", "Stands for any symbol on a line.");
    returns(0.9387, 0x058f122e734864ae);
}
