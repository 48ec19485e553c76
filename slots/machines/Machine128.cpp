/*
 * Describes a slot machine of three reels and one line as a single list of calls, from looks and
 * symbols to presets and texts. The symbol names tie it together, as reels, pay rows, conditions
 * and texts all refer to them.
 */
#include "slots/engine/parts/Machine.h"

// One line of sevens, high and low ones. Each wild that stands in for them adds ten times the pay.
MACHINE(Machine128, "Red Planet Sevens") {
    look({.Main = "#4a160c",
          .Accent = "#ffd070",
          .Buttons = "#e0502a",
          .InfoButton = "#0e8a90",
          .BackgroundMain = "#f09a5a",
          .Symbols = "* ink=#34100c metal=cer gloss=.1; H71 ruby; H72 amethyst; L71 rust7; L72 lichen7; L73 ice7",
          .Music = "machine_music_space"});
    symbols("BLANK H71 H72 L71 L72 L73 WILD=10");
    // The numbers after the colons weigh the stops. WILD is rarest on the third reel, with 6 of
    // 516 against 30 of 424 on the first.
    reels(R"(
          6 | L73:60 BLANK:20 H71:10 BLANK:20 L72:5 BLANK:20 WILD:12 BLANK:20 L71:5 BLANK:20 H72:15 BLANK:20
            L73:60 BLANK:15 L72:5 BLANK:15 H71:15 BLANK:15 WILD:18 BLANK:15 H72:20 BLANK:19
          4 | L71:25 BLANK:25 H72:6 BLANK:20 WILD:8 BLANK:20 L72:40 BLANK:22 L71:25 BLANK:25 H71:6 BLANK:25
            L73:90 BLANK:25 H72:6 BLANK:20 WILD:8 BLANK:20 L72:40 BLANK:25 H71:6 BLANK:24
          0 | WILD:3 BLANK:30 L73:40 BLANK:20 H72:4 BLANK:20 H71:5 BLANK:20 WILD:3 BLANK:20 L72:60 BLANK:30
            L73:50 BLANK:30 H72:3 BLANK:30 L71:25 BLANK:30 H71:4 BLANK:20 L71:40 BLANK:29
    )");
    // Rows overlap: three H71 fit ANY_H7_RULE and ANY_7_RULE as well. The factors of the wilds add
    // up, so one L73 with two wilds comes to 3 x 20 = 60.
    lines(1, R"(
        WILD         66.66666666666667  all  WILD
        H71_RULE     30                 all  H71 WILD
        H72_RULE     20                 all  H72 WILD
        ANY_H7_RULE  10                 all  H71 H72 WILD
        L71_RULE     5                  all  L71 WILD
        L72_RULE     4                  all  L72 WILD
        L73_RULE     3                  all  L73 WILD
        ANY_L7_RULE  2                  all  L71 L72 L73 WILD
        ANY_7_RULE   0.5                all  H71 H72 L71 L72 L73 WILD
    )");
    symbolsAddUp();
    awaits("all WILD on line");
    add(Landings{.When = "any>=1 WILD on line"});
    // Stops count from 0 along each reel, so 6 4 0 are three WILD. An entry put into a reel shifts
    // those after it.
    presets(R"(
        WILD: 6 4 0, H71: 2 10 18, H72: 10 2 4, L71: 8 8 16, L72: 14 6 10, L73: 12 12 12, ANYL7: 8 6 12
        ANYH7: 2 2 0
    )");
    tell("WILD", "Stands for any seven. One on the line multiplies the win by 10, two multiply it by 20.");
    returns(0.9347, 0xb8c4e0697534206a);
}
