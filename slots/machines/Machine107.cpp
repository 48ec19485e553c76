/*
 * Takes Machine119 as its base, then gives it a look and presets of its own, drops one part, adds
 * jackpots and changes the free spins. LIKE has to come first, because without and added work on
 * what it brought in. The strips after forOthers(1) have a returns line of their own.
 */
#include "slots/engine/parts/Machine.h"

// The game of Machine119 with another look.
MACHINE(Machine107, "Anglerlight Abyss") {
    LIKE(Machine119);
    // On the strips below, FirstStops puts FG on both outer reels and three SCAT_1 on each reel
    // between them.
    look({.Main = "#b87a10",
          .Accent = "#8affea",
          .Buttons = "#1c8ac8",
          .InfoButton = "#d8487a",
          .BackgroundMain = "#4ab0e0",
          .FreeGameMain = "#b070ff",
          .Symbols = "* ink=#061a34; FG scatter; SCAT_1 prize",
          .FirstStops = "7 23 17 27 15",
          .Music = "machine_music_sea",
          .FreeGameMusic = "machine_music_sea",
          .Tunes = "1 5 15"});
    without("Greeting");
    // The tiers overlap. As the presets show, MINOR_A is reels 1 to 3 full, MINOR_B reels 2 to 4
    // and MINOR_C reels 3 to 5. MINOR_A with MINOR_B therefore fills reels 1 to 4, which is
    // MAJOR_A, and all three together fill the board for GRAND.
    add(Jackpots{.Tiers = "MINOR_A 50 0.001, MINOR_B 50 0.001, MINOR_C 50 0.001, MAJOR_A 250 of MINOR_A MINOR_B, "
                          "MAJOR_B 250 of MINOR_B MINOR_C, GRAND 1475 of MINOR_A MINOR_B MINOR_C"});
    // This is a copy, so the change below does nothing to the machine until add hands it back.
    auto spins = added<FreeSpins>();
    spins.PaysLate = true;
    add(spins);
    // One stop for each reel, landing in the middle row. SCATx7 has three SCAT_1 on each outer
    // reel and one on the second, where stop 21 shows places 20 to 22 and the coins begin at 22.
    presets(R"(
        FREE GAMEx3: 7 8 8 8 15, FREE GAMEx4: 7 10 8 16 12, FREE GAMEx5: 7 10 8 16 15, FGx3+SCATx6: 7 23 8 27 15,
        Base+FGx3+SCATx6: 7 48 27 27 31, SCATx6: 15 4 4 4 31, SCATx7: 15 21 4 4 31, SCATx8: 15 22 4 4 31,
        SCATx9: 15 4 17 4 31, SCATx10: 15 22 16 4 31, SCATx11: 15 22 16 25 31, SCATx12: 15 22 16 26 31,
        SCATx13: 15 23 15 27 31, SCATx14: 15 23 16 27 31, SCATx15: 15 23 17 27 31, MinorA: 15 23 17 4 4,
        MinorB: 4 23 17 27 4, MinorC: 4 4 17 27 31, MajorA: 15 23 17 27 4, MajorB: 4 23 17 27 31,
        Mega Win: 4 14 12 5 12 scripted_win, Mega Win2: 5 15 12 4 12 scripted_win, Mega Win3: 3 16 12 3 13 scripted_win
    )");
    // Here each cell has a stop of its own, three for each reel in turn, fifteen in all. Stop 1 in
    // the first cell misses, which leaves 14 of 15; elsewhere 4 is the miss.
    presets("Respins", R"(
        Begin Grand state (14/15): 1 15 15 23 23 23 17 17 17 27 27 27 31 31 31,
        Complete Grand state (15/15): 15 15 15 23 23 23 17 17 17 27 27 27 31 31 31,
        Grand: 15 15 15 23 23 23 17 17 17 27 27 27 31 31 31, MinorA: 15 15 15 23 23 23 17 17 17 4 4 4 4 4 4,
        MinorB: 4 4 4 23 23 23 17 17 17 27 27 27 4 4 4, MinorC: 4 4 4 4 4 4 17 17 17 27 27 27 31 31 31,
        MajorA: 15 15 15 23 23 23 17 17 17 27 27 27 4 4 4, MajorB: 4 4 4 23 23 23 17 17 17 27 27 27 31 31 31
    )");
    // The same states with the stops of the free strips: coins are at 14 instead of 23 on the
    // second reel, 30 instead of 27 on the fourth and 6 instead of 31 on the fifth. Stop 1 is the
    // miss throughout.
    presets("free Respins", R"(
        Begin Grand state (14/15): 1 15 15 14 14 14 17 17 17 30 30 30 6 6 6,
        Complete Grand state (15/15): 15 15 15 14 14 14 17 17 17 30 30 30 6 6 6,
        Grand: 15 15 15 14 14 14 17 17 17 30 30 30 6 6 6, MinorA: 15 15 15 14 14 14 17 17 17 1 1 1 1 1 1,
        MinorB: 1 1 1 14 14 14 17 17 17 30 30 30 1 1 1, MinorC: 1 1 1 1 1 1 17 17 17 30 30 30 6 6 6,
        MajorA: 15 15 15 14 14 14 17 17 17 30 30 30 1 1 1, MajorB: 1 1 1 14 14 14 17 17 17 30 30 30 6 6 6
    )");
    returns(0.9211, 0xa5ebd0416177b58c);

    forOthers(1);
    // The number after each symbol is its weight, so stops aren't equally likely: on the first
    // reel the middle SCAT_1, which fills the reel with coins, has 20 and its neighbours 10.
    // Presets go by place, not weight, so weights can change freely but the order can't.
    reels(R"(
         37 | K:10 PIC5:10 Q:10 K:10 PIC1:15 TEN:10 J:10 FG:15 Q:10 PIC3:10 PIC4:10 NINE:10 K:10 TEN:10 SCAT_1:10
              SCAT_1:20 SCAT_1:10 NINE:10 PIC2:10 J:10 K:10 TEN:10 PIC1:20 K:10 PIC4:10 J:10 PIC5:10 TEN:10 Q:10 PIC1:10
              PIC2:10 J:10 TEN:10 K:10 PIC3:10 NINE:10 Q:10 FG:10 K:10 TEN:10 PIC1:10 K:10 PIC4:10 NINE:10 PIC5:10
              TEN:10 K:10 PIC5:10 TEN:10 K:10 PIC3:10 PIC2:10
         30 | NINE:10 Q:10 PIC4:10 NINE:10 PIC5:10 J:10 K:10 PIC4:10 TEN:10 PIC3:10 FG:12 NINE:10 Q:10 K:10 NINE:10
              PIC1:12 TEN:10 J:10 Q:10 WILD:15 PIC4:10 J:10 SCAT_1:10 SCAT_1:20 SCAT_1:10 K:10 PIC5:10 Q:10 J:10 PIC2:10
              Q:10 WILD:15 TEN:10 PIC5:10 NINE:10 PIC2:10 PIC5:10 Q:10 PIC4:10 NINE:10 PIC5:10 TEN:10 NINE:10 PIC3:10
              PIC4:10 Q:10 J:10 K:10 FG:15 Q:10 PIC4:10 PIC5:10 TEN:10
         17 | PIC3:10 J:10 PIC2:10 K:10 NINE:10 J:10 PIC3:10 TEN:10 FG:15 J:10 Q:10 WILD:20 NINE:10 PIC1:15 J:10 NINE:10
              SCAT_1:10 SCAT_1:15 SCAT_1:10 PIC2:10 K:10 J:10 WILD:15 PIC5:10 TEN:10 J:10 Q:10 FG:10 PIC3:10 NINE:10
              J:10 PIC2:10 TEN:10 J:10 NINE:10 TEN:10 PIC1:12 Q:10 PIC4:10 NINE:10 J:10 PIC5:10 K:10 TEN:10 NINE:10
              PIC4:10 J:10 TEN:10 PIC4:10 PIC2:10 NINE:10 PIC3:10 TEN:10 NINE:10
         40 | TEN:10 PIC4:10 Q:10 K:10 PIC1:12 PIC3:10 J:10 PIC2:10 TEN:10 NINE:10 PIC5:10 Q:10 WILD:15 TEN:10 K:10
              PIC4:10 FG:10 NINE:10 Q:10 K:10 PIC5:10 NINE:10 PIC3:10 PIC4:10 TEN:10 J:10 SCAT_1:10 SCAT_1:12 SCAT_1:10
              Q:10 PIC2:10 WILD:12 NINE:10 PIC5:10 K:10 NINE:10 PIC4:10 TEN:10 J:10 PIC4:10 TEN:10 PIC1:10 NINE:10
              PIC5:10 TEN:10 Q:10 NINE:10 PIC5:10 K:10 TEN:10 Q:10 K:10
         15 | Q:10 J:10 WILD:10 TEN:10 K:10 NINE:10 PIC4:10 PIC2:10 Q:10 WILD:10 K:10 TEN:10 K:10 PIC1:10 NINE:10 FG:10
              Q:10 PIC5:10 J:10 PIC3:10 K:10 TEN:10 PIC5:10 WILD:12 NINE:10 J:10 PIC4:10 TEN:10 PIC5:10 K:10 SCAT_1:10
              SCAT_1:15 SCAT_1:10 PIC4:10 NINE:10 PIC1:10 PIC5:10 Q:10 FG:10 K:10 WILD:10 TEN:10 PIC4:10 Q:10 PIC5:10
              TEN:10 K:10 PIC3:10 WILD:10 J:10 Q:10 PIC5:10 K:10 J:10 PIC2:10 PIC5:10 TEN:10 PIC4:10 NINE:10 J:10
              PIC4:10 PIC3:10 TEN:10 PIC1:10 J:10 PIC3:10 NINE:10 PIC2:10 NINE:10 PIC4:10
    )");
    returns(1.2451, 0xd770b75562c15da2);
}
