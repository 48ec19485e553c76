/*
 * Lays a set of changes over Machine121: a look, tunes, strips for the free spins, line pays, coin
 * values and presets. Three or more SCAT1 win eight free spins, which run on the strips named
 * free. Those strips hold WILD2X, which shares a group with WILD, so it completes the runs of the
 * pay table and doubles them as well.
 */
#include "slots/engine/parts/Machine.h"

// The base game of Machine121. In free spins every wild doubles the wins of its lines.
MACHINE(Machine131, "Gumbo Gator Jazz") {
    // Comes first, since the calls below build on what it brings in: WILD and the symbols of the
    // pay table are used here without being declared.
    LIKE(Machine121);
    look({.Main = "#1f5a3c",
          .Accent = "#ffd58a",
          .Buttons = "#8a3ac0",
          .InfoButton = "#d8641c",
          .BackgroundMain = "#b8e0a0",
          .FreeGameMain = "#c090ff",
          .Symbols = "* ink=#0c281c; SCAT2_1 prize",
          .FirstStops = "11 26 20 28 83",
          .Music = "machine_music_saloon",
          .FreeGameMusic = "gold_free_spins_music",
          .MusicRests = true,
          .Tunes = "PIC1:3 PIC2:3 5 10"});
    add(Tips{.Says = R"(
        SIX RECORDS START RESPINS
        IN FREE SPINS WILDS DOUBLE THE WINS
        A FULL BOARD WINS THE GRAND
    )"});
    // The 2 is what symbolsMultiply below makes a win grow by. Factors multiply, so two WILD2X in
    // one win give 2 x 2 = 4.
    symbols("WILD2X=2");
    // The pay table takes its wilds from this group; a wild left out of it would break a run.
    group("WILDS", "WILD2X WILD");
    symbolsMultiply();
    // FreeSpins below asks for these strips by the name free. The first strip holds no WILD2X, so
    // a line has four of them at most.
    reels("free", R"(
          0 | TEN PIC3 NINE PIC1 K TEN SCAT2_1 SCAT2_1 NINE Q SCAT1 TEN PIC3 J SCAT2_1 SCAT2_1 NINE PIC3 Q PIC1 TEN PIC3
              SCAT2_1 SCAT2_1 Q NINE SCAT2_1 SCAT2_1 SCAT2_1 Q PIC2 K PIC3 Q SCAT2_1 SCAT2_1 NINE TEN PIC2 NINE PIC3 Q
              PIC1 TEN PIC2 Q TEN SCAT2_1 SCAT2_1 NINE PIC3 Q PIC1 TEN PIC4 Q PIC2 NINE SCAT1 J K PIC1 NINE PIC2
          0 | PIC4 NINE PIC2 K PIC1 J K SCAT1 J PIC4 SCAT2_1 SCAT2_1 J PIC4 K PIC1 J PIC2 K PIC4 Q PIC2 PIC4 K SCAT2_1
              SCAT2_1 SCAT2_1 K Q PIC1 Q PIC4 J SCAT1 TEN PIC3 NINE PIC2 J PIC4 PIC1 K PIC4 J SCAT2_1 SCAT2_1 K TEN PIC4
              J PIC1 K PIC2 J NINE WILD2X WILD2X WILD2X WILD2X WILD2X WILD2X WILD2X WILD2X TEN
          0 | PIC1 K SCAT1 Q PIC3 J PIC1 J PIC4 Q SCAT2_1 SCAT2_1 K PIC2 Q PIC3 K PIC2 J SCAT1 K J PIC3 NINE SCAT2_1
              SCAT2_1 SCAT2_1 J PIC4 TEN PIC1 J PIC3 SCAT2_1 SCAT2_1 J PIC2 K PIC4 PIC2 Q PIC4 SCAT2_1 SCAT2_1 K PIC4 J
              PIC2 NINE J PIC1 K TEN WILD2X WILD2X WILD2X WILD2X WILD2X WILD2X WILD2X WILD2X WILD2X WILD2X K
          0 | TEN PIC3 J PIC2 PIC4 TEN PIC3 Q SCAT2_1 SCAT2_1 PIC4 Q PIC2 K PIC4 J K SCAT1 NINE PIC4 J PIC2 K PIC3 Q
              PIC4 TEN SCAT2_1 SCAT2_1 J PIC2 K PIC1 J SCAT2_1 SCAT2_1 SCAT2_1 NINE PIC4 Q PIC2 TEN PIC3 K PIC4 Q SCAT1
              NINE PIC1 Q PIC4 NINE PIC1 Q PIC4 NINE WILD2X WILD2X WILD2X WILD2X WILD2X WILD2X WILD2X WILD2X
          0 | TEN K SCAT2_1 SCAT2_1 SCAT2_1 PIC3 NINE SCAT1 Q NINE PIC2 J SCAT1 Q K SCAT2_1 SCAT2_1 PIC4 K NINE SCAT2_1
              SCAT2_1 SCAT2_1 K PIC4 TEN SCAT2_1 SCAT2_1 J PIC4 K PIC1 TEN PIC3 Q SCAT2_1 SCAT2_1 NINE PIC2 K TEN PIC1 J
              PIC3 SCAT2_1 SCAT2_1 SCAT2_1 K PIC3 Q PIC2 TEN PIC1 K TEN PIC2 J NINE PIC3 Q PIC1 TEN K SCAT1 NINE PIC3 Q
              J PIC2 TEN PIC1 K PIC4 J PIC1 K NINE SCAT2_1 SCAT2_1 K TEN WILD2X WILD2X WILD2X WILD2X
    )");
    lines(50, R"(
        run with WILDS  5    4    3    2
        PIC1            3    1    0.2  0.04
        PIC2            2    0.6  0.1  -
        PIC3            2    0.5  0.1  -
        PIC4            2    0.5  0.1  -
        K               1.5  0.4  0.1  -
        Q               1    0.2  0.1  -
        J               1    0.2  0.1  -
        TEN             1    0.2  0.1  -
        NINE            1    0.2  0.1  -
    )");
    // Pairs of value and weight. The weights add up to 989,280, so about 40 coins in 100 show a 1,
    // and one in about 3,533 shows MAJOR. GRAND has no weight, as a full board wins it instead.
    add(ValuedCoins{.Coin = "SCAT2_1",
                    .Values = "1:400000 2:350000 3:98000 4:35000 5:20000 10:10000 15:1000 20:1000 50:2500 "
                              "MINI:64000 MINOR:7500 MAJOR:280"});
    // The text for SCAT1 below tells the 8 as well, so both have to change together.
    add(FreeSpins{.When = "any>=3 SCAT1", .Count = "8", .Reels = "free"});
    // Five stops each, one a reel. They are positions on the strips, so a symbol put in or taken
    // out shifts what the presets behind it show.
    presets(R"(
        FREE GAMEx3: 10 7 2 19 16, FREE GAMEx4: 10 7 2 17 12, FREE GAMEx5: 10 7 2 17 14, FGx3+SCATx6: 10 7 2 35 21,
        SCATx6: 15 4 4 35 21, SCATx7: 15 21 27 35 21, SCATx8: 15 22 26 35 21, SCATx9: 15 4 25 35 21,
        SCATx10: 15 27 25 35 21, SCATx11: 15 26 25 35 21, SCATx12: 15 25 25 35 21, SCATx13: 29 25 25 35 21,
        SCATx14: 28 25 25 35 21, SCATx15: 27 25 25 35 21
    )");
    tell("SCAT2_1",
         "Six or more are held, and every other cell spins again: three times, and three times anew after each record "
         "that joins them. Then all records pay what is written on them. A full board wins the GRAND jackpot.");
    tell("WILD2X",
         "Comes in free spins, stands for the same symbols as WILD and doubles the win. Two make it fourfold.");
    tell("SCAT1",
         "Three, four or five of them, wherever they land, pay 2, 15 or 100 times your bet and win 8 free spins. In "
         "respins they don't count.");
    returns(0.9395, 0x179cc0a8afcfcec6);
}
