/*
 * Builds on two kinds of wild that share the group WILDS, so each pay row takes either. One of
 * them carries a factor, which symbolsMultiply brings into the wins. HeldReels names the same two
 * symbols, so a new kind of wild has to be added there as well as to the group.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of smith's work. Wilds that stop in the middle of a reel are welded fast: the reel is held for the next
// spin, as long as each spin adds another one.
MACHINE(Machine154, "Holdfast Forge") {
    look({.Main = "#2a1a1c",
          .Accent = "#ffb45a",
          .Buttons = "#c8481c",
          .InfoButton = "#4a5a78",
          .Paper = "#ead9c0",
          .BackgroundMain = "#ff9a4a",
          .Symbols =
              "WILD2X hot-shoe; WILD shoe; SEVEN color=#b8321c; ANVIL anvil; STAR color=#c8861c; BAR3 color=#3a4258; "
              "BAR2 color=#3a4258; BAR1 color=#3a4258",
          .Music = "machine_music_clockwork",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILD2X=2 WILD SEVEN ANVIL STAR BAR3 BAR2 BAR1 BLANK");
    group("WILDS", "WILD2X WILD");
    // Blanks stand between the symbols, so a wild in the middle row has a blank above and below
    // it. HOLD uses place 3 on reel 1, where WILD stands.
    reels(R"(
          3 | BLANK:99? / BAR1:200 WILD:60 BAR2:160 SEVEN:90 BAR1:220 ANVIL:110 BAR3:150 STAR:130 BAR2:160 WILD2X:20
              STAR:110
          3 | BLANK:99? / BAR2:180 WILD:50 BAR1:240 ANVIL:90 BAR3:160 STAR:130 BAR1:200 SEVEN:80 BAR2:170 WILD2X:20
              BAR1:180
          3 | BLANK:99? / BAR1:240 WILD:40 BAR3:170 STAR:110 BAR2:200 SEVEN:70 BAR1:220 BAR2:180 ANVIL:80 WILD2X:15
              STAR:100
    )");
    lines(5, R"(
        WILDS    40   all  WILDS
        SEVEN    20   all  SEVEN WILDS
        ANVIL    12   all  ANVIL WILDS
        STAR     8    all  STAR WILDS
        BAR3     5    all  BAR3 WILDS
        BAR2     3    all  BAR2 WILDS
        BAR1     1.4  all  BAR1 WILDS
        ANY BAR  0.6  all  BAR3 BAR2 BAR1 WILDS
    )");
    // The =2 of WILD2X applies once for each one in the win: SEVEN between two WILD2X pays 20
    // times 2 times 2, or 80.
    symbolsMultiply();
    awaits("all WILDS on line");
    add(HeldReels{.Symbols = "WILD2X WILD", .PlaysAllHeld = true});
    add(Tips{.Says = "EACH NEW WILD IN THE MIDDLE HOLDS ITS REEL"});
    presets("WILDS: 3 3 3 mega_win, HOLD: 3 1 1, SEVEN: 7 15 11 super_win, ANVIL: 11 7 17 big_win");
    tell("WILD WILD2X",
         "Stand for any symbol on a line, and each glowing one doubles the win. In the middle of a reel they hold it "
         "for your next spin, as long as each spin adds another one.");
    returns(0.9263, 0xa13c85084bee3add);
}
