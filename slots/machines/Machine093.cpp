/*
 * Describes a machine of three reels and five lines on which the pieces pay nothing by themselves.
 * SCAT stands in no row of pays: HeldWilds gathers it for each reel and then turns that reel into
 * WILD for some games. As WILD is named in each row, a held reel fits whatever the other two show.
 */
#include "slots/engine/parts/Machine.h"

// Five lines on the jigsaw maker's table. The third piece that a reel has gathered completes it: it is all wild for the
// next three games.
MACHINE(Machine093, "Jigsaw Maker's Third Piece") {
    look({.Main = "#a0482c",
          .Accent = "#b8f4ff",
          .Buttons = "#2a7a8a",
          .InfoButton = "#6a8a2c",
          .Paper = "#f6f0e0",
          .BackgroundMain = "#ffdca8",
          .Symbols = "WILD picture; SCAT piece; SAW fretsaw; CASTLE castle; SHIP ship; TRAIN train; DUCK duck; HEART "
                     "color=#c83a4a; STAR color=#e0a02a; CLUB color=#2a6a54",
          .Music = "machine_music_clockwork",
          .Tunes = "10"});
    oldTimer();
    symbols("WILD SCAT CASTLE SHIP TRAIN SAW DUCK HEART STAR CLUB");
    // In the middle row each reel is short of another cheap symbol: HEART:128 on the first,
    // CLUB:144 on the second and STAR:128 on the third. A reel that is held wild takes away that
    // shortage, so these weights and the held games have to be balanced together.
    reels(R"(
          2 | CLUB:1989 STAR:800 CASTLE:140 SCAT:1114? SHIP:220 HEART:128 DUCK:500 CLUB:1989 STAR:800 SAW:400 HEART:128
              CLUB:1989 TRAIN:300 STAR:800 HEART:128 WILD:140 CLUB:1989 STAR:800 DUCK:500 HEART:128 CLUB:1989
         17 | STAR:1768 CLUB:144 DUCK:480 HEART:800 TRAIN:280 STAR:1768 CLUB:144 HEART:800 STAR:1768 SAW:380 CLUB:144
              WILD:130 HEART:800 STAR:1768 CLUB:144 SHIP:200 CASTLE:130 SCAT:1114? DUCK:480 HEART:800
          6 | HEART:1768 SAW:360 CLUB:900 STAR:128 HEART:1768 SHIP:180 SCAT:1114? CASTLE:120 DUCK:460 CLUB:900 STAR:128
              HEART:1768 CLUB:900 TRAIN:260 STAR:128 DUCK:460 HEART:1768 CLUB:900 WILD:120 STAR:128
    )");
    // The cheapest rows pay less than the bet, so one line of CLUB gives back 0.4 of it. Three
    // wild reels at once would fill all five lines for 5 * 20 = 100 bets.
    lines(5, R"(
        WILD    20   all  WILD
        CASTLE  15   all  CASTLE WILD
        SHIP    8    all  SHIP WILD
        TRAIN   5    all  TRAIN WILD
        SAW     3    all  SAW WILD
        DUCK    2    all  DUCK WILD
        HEART   0.8  all  HEART WILD
        STAR    0.6  all  STAR WILD
        CLUB    0.4  all  CLUB WILD
    )");
    add(HeldWilds{.Wild = "WILD", .Symbols = "SCAT", .PerReel = 3, .Games = 3});
    // Stops count from 0 without blanks: SCAT is at 3, 17 and 6.
    presets("PIECES: 3 17 6, CASTLES: 2 16 7 mega_win, SHIPS: 4 15 5 super_win, TRAINS: 12 4 13 big_win");
    tell("WILD", "Stands for any symbol on a line.");
    tell("SCAT",
         "Each reel gathers pieces, at each bet its own. The third one turns the whole reel wild for your next three "
         "games, and the bet stays as it is meanwhile.");
    returns(0.9300, 0xc73a608fc7ff6884);
}
