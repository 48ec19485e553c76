/*
 * Sets out a game of three reels and one line twice over: first for bets below 500, then, after
 * fromBet(500), with strips, line pays and a return of its own. The respins are added once, ahead
 * of that call, but they need a GEM, which the strips for low bets lack. So what the sign and the
 * text promise from 500 on hangs on the second set of strips.
 */
#include "slots/engine/parts/Machine.h"

// One line of cut stones. From a certain bet on there are fire gems, which hold their reels while the others turn
// again.
MACHINE(Machine168, "Gemcutter's Bench") {
    look({.Main = "#3a1a5a",
          .Accent = "#a8f0ff",
          .Buttons = "#d83a6a",
          .InfoButton = "#1c8a9a",
          .Paper = "#f2f0fa",
          .BackgroundMain = "#b090f0",
          .Symbols = "GEM firegem; RUBY ruby; LENS loupe; RING ring; SEVEN color=#c82a5a; BAR3 "
                     "color=#3a1a5a; BAR2 color=#3a1a5a; BAR1 color=#3a1a5a",
          .Music = "machine_music_temple",
          .Tunes = ">5",
          .FeaturesTurnQuietly = true});
    oldTimer();
    symbols("GEM RUBY SEVEN RING LENS BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          3 | BLANK:15? / BAR1:300+ LENS:196 BAR2:240 RUBY:112 BAR1:300+ RUBY:84 BAR3:210 SEVEN:126 BAR2:220 RING:154
              LENS:182
          3 | BLANK:15? / BAR2:260 RING:140 BAR1:300+ LENS:182 SEVEN:112 RUBY:84 BAR2:240 BAR3:210 LENS:168 RUBY:84
              BAR1:270+
          3 | BLANK:15? / BAR1:280+ LENS:182 BAR2:260 SEVEN:98 RING:126 RUBY:70 BAR3:210 BAR1:270+ RUBY:70 LENS:154
              BAR2:220
    )");
    lines(1, R"(
        GEM      600  all  GEM
        RUBY     200  all  RUBY GEM
        SEVEN    120  all  SEVEN GEM
        RING     60   all  RING GEM
        LENS     30   all  LENS GEM
        BAR3     20   all  BAR3 GEM
        BAR2     10    all  BAR2 GEM
        BAR1     5    all  BAR1 GEM
        ANY BAR  3    all  BAR3 BAR2 BAR1 GEM
    )");
    // By the text for GEM, the respins go on while another gem lands. With three reels that makes
    // two at most: one gem holds its reel, a second lands, then a third, and nothing is left to
    // turn.
    add(HeldRespins{.Symbols = "GEM", .Music = "respins_music"});
    add(BetSign{.Says = "Bet 500+ and Fire Gems Hold Their Reels"});
    // Stops count from 0 with a blank before each symbol, so symbols have odd numbers. Stop 11 is
    // GEM on all three strips for bets from 500 on, but RUBY on those for lower bets.
    presets("3 GEMS: 11 11 11 mega_win, SEVEN: 15 9 7 super_win, RING: 19 3 9 big_win, GEM: 11 1 2, 2 GEMS: 11 11 2");
    tell("GEM",
         "There are fire gems from bets of 500 on. One on the line stands for any symbol and holds its reel while the "
         "others turn again, as long as each spin adds another one.");
    returns(0.9312, 0x8cd177bea48a3328);

    fromBet(500);
    add(BetSign{.Says = "A Fire Gem on the Line Holds Its Reel"});
    // The order is that of the strips above, with one RUBY on each reel replaced by GEM. As long
    // as it stays so, the presets for SEVEN and RING reach the same symbols at any bet.
    reels(R"(
          3 | BLANK:51? / BAR1:427+ LENS:196 BAR2:240 RUBY:112 BAR1:427+ GEM:70 BAR3:210 SEVEN:126 BAR2:220 RING:154
              LENS:182
          3 | BLANK:51? / BAR2:260 RING:140 BAR1:433+ LENS:182 SEVEN:112 GEM:64 BAR2:240 BAR3:210 LENS:168 RUBY:98
              BAR1:390+
          3 | BLANK:51? / BAR1:409+ LENS:182 BAR2:260 SEVEN:98 RING:126 GEM:56 BAR3:210 BAR1:394+ RUBY:84 LENS:154
              BAR2:220
    )");
    // Two rows differ from those for low bets: BAR1 pays 2.8 instead of 5, and ANY BAR 1.7 instead
    // of 3.
    lines(1, R"(
        GEM      600  all  GEM
        RUBY     200  all  RUBY GEM
        SEVEN    120  all  SEVEN GEM
        RING     60   all  RING GEM
        LENS     30   all  LENS GEM
        BAR3     20   all  BAR3 GEM
        BAR2     10    all  BAR2 GEM
        BAR1     2.8  all  BAR1 GEM
        ANY BAR  1.7  all  BAR3 BAR2 BAR1 GEM
    )");
    returns(0.9353, 0xc84f81cc9c4190ba);
}
