/*
 * Describes a three-reel slot whose strips exist in three colours that differ only in their
 * sevens. A set is drawn for the spin, the lines are paid from it, and a line full of SPIN turns
 * the wheel. The wheel pays at once or starts one of two kinds of free spins, which it finds by
 * name: FreeSpins or GoldSpins. In those the same SPIN symbols add spins instead of turning the
 * wheel.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of sevens, which are blue, red or gold in each spin and pay accordingly. Three SPINs on a line turn a
// wheel that pays or wins free spins; in those, SPINs win more of them.
MACHINE(Machine100, "Prism Parade Sevens") {
    // The five drawings are shared by all colours: red uses them as they are, while gold and blue
    // replace light, mid and dark. Each of these shades is written out five times, so a new tone
    // has to be changed in all five places.
    look({.Main = "#1c1a5c",
          .Accent = "#7ad0ff",
          .Buttons = "#e8182d",
          .InfoButton = "#1c6fe8",
          .BackgroundMain = "#f6f4ff",
          .FreeGameMain = "#d8b0ff",
          .GoldGameMain = "#ffd45a",
          .Symbols = "SEVA_R triple7; SEVB_R pair7; SEVC_R single7; SEVD_R drum7; SEVE_R flag7; SEVA_G triple7 "
                     "light=#fff0a0 mid=#ffb41a dark=#c86a0a; SEVB_G pair7 light=#fff0a0 mid=#ffb41a dark=#c86a0a; "
                     "SEVC_G single7 light=#fff0a0 mid=#ffb41a dark=#c86a0a; SEVD_G drum7 light=#fff0a0 mid=#ffb41a "
                     "dark=#c86a0a; SEVE_G flag7 light=#fff0a0 mid=#ffb41a dark=#c86a0a; SEVA_B triple7 light=#9ad4ff "
                     "mid=#1c6fe8 dark=#12309a; SEVB_B pair7 light=#9ad4ff mid=#1c6fe8 dark=#12309a; SEVC_B single7 "
                     "light=#9ad4ff mid=#1c6fe8 dark=#12309a; SEVD_B drum7 light=#9ad4ff mid=#1c6fe8 dark=#12309a; "
                     "SEVE_B flag7 light=#9ad4ff mid=#1c6fe8 dark=#12309a",
          .Wheel = "silver lamps @drum7 #e0182d #1c6fe8 #4a28b0",
          .WheelGuests = "particle/star flies; drum7 hops 165 424 100; flag7 hops 1115 424 100",
          .FirstReels = "gold",
          .Music = "machine_music_neon",
          .Tunes = ">1 5 10",
          .FeaturesTurnQuietly = true});
    symbols(R"(
        BLANK SPIN WILD WILD3X=3
        SEVA_R SEVB_R SEVC_R SEVD_R SEVE_R SEVA_G SEVB_G SEVC_G SEVD_G SEVE_G SEVA_B SEVB_B SEVC_B SEVD_B SEVE_B
    )");
    // Lets each row of the line table name both wilds at once. SPIN is not among them, so a wild
    // never helps to turn the wheel.
    group("WILDS", "WILD WILD3X");
    // The same for each colour: blue, red and gold.
    reels(R"(
          9 | BLANK:15 SEVD_B:15 BLANK:15 SEVB_B:15 BLANK:15 SEVD_B:15 BLANK:15 SEVC_B:15 BLANK:10 SEVA_B:15
              BLANK:20 SPIN:30 SPIN:30 SPIN:30 BLANK:20 SEVA_B:10 BLANK:15 SEVE_B:20 BLANK:10 SEVA_B:10 BLANK:10
              SEVB_B:15
          1 | BLANK:10 WILD3X:15 BLANK:10 SEVA_B:10 BLANK:15 WILD:15 BLANK:15 SEVA_B:10 BLANK:10 SEVB_B:15 BLANK:10
              SEVD_B:10 BLANK:30 SPIN:30 BLANK:30 SEVD_B:10 BLANK:15 SEVE_B:15 BLANK:10 SEVC_B:10 BLANK:15 SEVA_B:10
          3 | BLANK:20 SEVD_B:15 BLANK:10 SEVA_B:15 BLANK:15 SEVE_B:10 BLANK:15 SPIN:15 BLANK:15 SEVC_B:15 BLANK:15
              SEVE_B:15 BLANK:15 SPIN:15 BLANK:15 SEVE_B:15 BLANK:15 SEVB_B:20 BLANK:20 SEVD_B:10 BLANK:10 SEVB_B:10
    )");
    // DrawnReels and the free spins ask for the sets by these names; the unnamed one above is
    // their "base".
    reels("red", R"(
          9 | BLANK:15 SEVD_R:15 BLANK:15 SEVB_R:15 BLANK:15 SEVD_R:15 BLANK:15 SEVC_R:15 BLANK:10 SEVA_R:15
              BLANK:20 SPIN:30 SPIN:30 SPIN:30 BLANK:20 SEVA_R:10 BLANK:15 SEVE_R:20 BLANK:10 SEVA_R:10 BLANK:10
              SEVB_R:15
          1 | BLANK:10 WILD3X:15 BLANK:10 SEVA_R:10 BLANK:15 WILD:15 BLANK:15 SEVA_R:10 BLANK:10 SEVB_R:15 BLANK:10
              SEVD_R:10 BLANK:30 SPIN:30 BLANK:30 SEVD_R:10 BLANK:15 SEVE_R:15 BLANK:10 SEVC_R:10 BLANK:15 SEVA_R:10
          3 | BLANK:20 SEVD_R:15 BLANK:10 SEVA_R:15 BLANK:15 SEVE_R:10 BLANK:15 SPIN:15 BLANK:15 SEVC_R:15 BLANK:15
              SEVE_R:15 BLANK:15 SPIN:15 BLANK:15 SEVE_R:15 BLANK:15 SEVB_R:20 BLANK:20 SEVD_R:10 BLANK:10 SEVB_R:10
    )");
    // SPIN has the same weights in each set, 90 of 365 on the first reel and 30 of 320 on each of
    // the others, so the drawn colour does not change how often the wheel turns.
    reels("gold", R"(
          9 | BLANK:15 SEVD_G:15 BLANK:15 SEVB_G:15 BLANK:15 SEVD_G:15 BLANK:15 SEVC_G:15 BLANK:10 SEVA_G:15
              BLANK:20 SPIN:30 SPIN:30 SPIN:30 BLANK:20 SEVA_G:10 BLANK:15 SEVE_G:20 BLANK:10 SEVA_G:10 BLANK:10
              SEVB_G:15
          1 | BLANK:10 WILD3X:15 BLANK:10 SEVA_G:10 BLANK:15 WILD:15 BLANK:15 SEVA_G:10 BLANK:10 SEVB_G:15 BLANK:10
              SEVD_G:10 BLANK:30 SPIN:30 BLANK:30 SEVD_G:10 BLANK:15 SEVE_G:15 BLANK:10 SEVC_G:10 BLANK:15 SEVA_G:10
          3 | BLANK:20 SEVD_G:15 BLANK:10 SEVA_G:15 BLANK:15 SEVE_G:10 BLANK:15 SPIN:15 BLANK:15 SEVC_G:15 BLANK:15
              SEVE_G:15 BLANK:15 SPIN:15 BLANK:15 SEVE_G:15 BLANK:15 SEVB_G:20 BLANK:20 SEVD_G:10 BLANK:10 SEVB_G:10
    )");
    // There is no row for wilds alone, because they are on the middle strip only. The ANY7 rows
    // catch mixed sevens of one colour; colours cannot mix, as all three strips come from one set.
    lines(5, R"(
        SEVA_B  15   all  SEVA_B WILDS
        SEVB_B  8    all  SEVB_B WILDS
        SEVC_B  5    all  SEVC_B WILDS
        SEVD_B  3    all  SEVD_B WILDS
        SEVE_B  2    all  SEVE_B WILDS
        ANY7_B  0.4  all  SEVA_B SEVB_B SEVC_B SEVD_B SEVE_B WILDS
        SEVA_R  25   all  SEVA_R WILDS
        SEVB_R  15   all  SEVB_R WILDS
        SEVC_R  10   all  SEVC_R WILDS
        SEVD_R  5    all  SEVD_R WILDS
        SEVE_R  3    all  SEVE_R WILDS
        ANY7_R  2    all  SEVA_R SEVB_R SEVC_R SEVD_R SEVE_R WILDS
        SEVA_G  50   all  SEVA_G WILDS
        SEVB_G  25   all  SEVB_G WILDS
        SEVC_G  15   all  SEVC_G WILDS
        SEVD_G  10   all  SEVD_G WILDS
        SEVE_G  5    all  SEVE_G WILDS
        ANY7_G  3    all  SEVA_G SEVB_G SEVC_G SEVD_G SEVE_G WILDS
    )");
    // Makes the 3 of WILD3X count in line wins. SEVB_R WILD3X SEVD_R is no run of one kind, so it
    // pays ANY7_R, 2 tripled to 6. With one wild on a line at most, 3 is also the highest factor.
    symbolsMultiply();
    // Of 8 parts, blue gets 4, red 3 and gold 1, so gold comes in one spin out of eight.
    add(DrawnReels{.Sets = "base:4 red:3 gold:1"});
    // The weights add up to 782. FreeSpins wedges hold 275 of them, GoldSpins 25 and the prize of
    // 500 only 2, or 1 in 391. Here "base" means the game outside free spins, not the blue strips,
    // so the wheel also turns on red and gold ones.
    add(Wheel{.When = "all SPIN on lines",
              .Wedges = R"(
                  100:10 5:75 FreeSpins*12:50 15:50 25:20 5:75 GoldSpins*10:25 25:20 5:60 500:2 10:45 25:20
                  FreeSpins*8:125 25:20 10:45 50:20 FreeSpins*10:100 25:20
              )",
              .In = "base"});
    // With no count of its own, this starts only from a wheel wedge, which brings the number of
    // spins. After that each line adds for itself: three SPINs on one line and two on another give
    // 8 + 2 = 10 more.
    add(FreeSpins{.When = "any>=2 SPIN on lines",
                  .Count = "none",
                  .More = "2:2 3:8",
                  .ForEachLine = true,
                  .ShowsLinesAtOnce = true,
                  .Reels = "base red gold"});
    // Needs its own name, since the wedge and DrawnSymbols refer to it. The rule for more spins is
    // a copy of the one above, and the text for SPIN describes both, so change them together.
    add(FreeSpins{.Name = "GoldSpins",
                  .When = "any>=2 SPIN on lines",
                  .Count = "none",
                  .More = "2:2 3:8",
                  .ForEachLine = true,
                  .ShowsLinesAtOnce = true,
                  .Reels = "gold",
                  .Title = "GOLD SPINS",
                  .Music = "gold_free_spins_music"});
    // Their golden light lies over that of free spins, which have been added before.
    add(ReelGrounds{.Colors = "gold:url(#gold)"});
    // In both kinds of free spins the plain wild becomes a tripling one, so each win with a wild
    // is tripled there.
    add(DrawnSymbols{.Places = "WILD", .Draws = "WILD3X", .In = "FreeSpins GoldSpins"});
    add(Tips{.Says = "THREE SPIN SYMBOLS ON A LINE TURN THE WHEEL"});
    tell("WILD", "Stands for any seven on a line.");
    tell("WILD3X", "Stands for any seven on a line and triples the win.");
    // This holds row by row in the line table, from 15, 25 and 50 for SEVA to 0.4, 2 and 3 for
    // ANY7. New pays have to keep that order for the text to stay true.
    tell("SEVA_B SEVA_R SEVA_G",
         "Each spin brings sevens of one colour. Red ones pay more than blue ones, and golden ones pay most.");
    tell("SPIN",
         "Three on a line turn the wheel, for coins, free spins, or gold spins with golden sevens alone. In these "
         "spins, two on a line win 2 more and three win 8 more.");
    returns(0.9367, 0x8e44f9dead50a4ce);
}
