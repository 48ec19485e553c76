/*
 * Sets up a game in two phases. The base strips pay nine lines or bring three coins, and
 * HoldAndRespin then draws from strips that hold only coins, blanks and the wheel. The parts are
 * linked by names, so COIN, WHEEL, respins, scarce and lucky must be spelled alike wherever they
 * appear. The wheel stands on no base strip, so it can come in respins alone.
 */
#include "slots/engine/parts/Machine.h"

// Nine reels of one symbol each. Three coins are held while the others spin again. A mill among them turns the wheel,
// which multiplies them all.
MACHINE(Machine148, "Tulip Mill Turnaround") {
    look({.Main = "#1c3f8a",
          .Accent = "#fff0d8",
          .Buttons = "#e83a4a",
          .InfoButton = "#2a78c8",
          .BackgroundMain = "#ffd0a0",
          .FreeGameMain = "#c8a0ff",
          .Symbols = "* ink=#0c1c48; WHEEL sails",
          .Wheel = "wood #2a5ad0 #e83a4a",
          .WheelGuests = "petal flies",
          .Music = "machine_music_meadow",
          .Tunes = "5 15"});
    symbols("WILD H1 H2 H3 L1 L2 L3 L4 COIN* WHEEL BLANK");
    rows(1);
    reels(R"(
        15 | H2:18 L2:32 WILD:20 L4:35 H1:15 L3:33 L1:44 COIN:8 COIN:8 COIN:8 H3:40 L2:32 H1:12 H2:18 L4:35 WILD:10 L3:32
         8 | H2:20 L2:30 WILD:10 L4:35 H1:15 L3:33 L1:45 COIN:5 COIN:5 COIN:5 H3:40 L2:32 H1:12 H2:18 L4:35 WILD:10 L3:32
         8 | H2:18 L2:31 WILD:12 L4:35 H1:15 L3:33 L1:44 COIN:6 COIN:6 COIN:6 H3:40 L2:32 H1:12 H2:18 L4:35 WILD:12 L3:32
         8 | H2:15 L2:32 WILD:5 L4:35 H1:10 L3:33 L1:45 COIN:10 COIN:10 COIN:10 H3:40 L2:32 H1:10 H2:15 L4:35 WILD:5 L3:32
        15 | H2:19 L2:28 WILD:10 L4:35 H1:15 L3:33 L1:45 COIN:7 COIN:7 COIN:7 H3:40 L2:32 H1:12 H2:18 L4:35 WILD:10 L3:32
         8 | H2:8 L2:32 WILD:5 L4:35 H1:5 L3:33 L1:45 COIN:8 COIN:8 COIN:8 H3:30 L2:32 H1:5 H2:8 L4:35 WILD:5 L3:32
         8 | H2:18 L2:30 WILD:12 L4:35 H1:12 L3:33 L1:45 COIN:7 COIN:7 COIN:7 H3:40 L2:32 H1:12 H2:18 L4:35 WILD:12 L3:32
         8 | H2:18 L2:33 WILD:10 L4:35 H1:12 L3:33 L1:45 COIN:5 COIN:5 COIN:5 H3:40 L2:32 H1:12 H2:18 L4:35 WILD:10 L3:32
        15 | H2:20 L2:31 WILD:20 L4:35 H1:12 L3:33 L1:45 COIN:6 COIN:6 COIN:6 H3:40 L2:32 H1:12 H2:18 L4:35 WILD:10 L3:32
    )");
    // The number after a symbol is its weight. COIN adds up to 8 of 72 here, or 1 in 9, and WHEEL
    // weighs 0, so it never lands from this strip. The other eight reels repeat the first.
    reels("respins", R"(
        0 | COIN:1 BLANK:10 WHEEL:0 BLANK:5 BLANK:2 BLANK:3 BLANK:10 COIN:2 COIN:1
            COIN:1 BLANK:6 BLANK:10 COIN:2 COIN:1 BLANK:5 BLANK:3 BLANK:10
        0 | = respins 1
        0 | = respins 1
        0 | = respins 1
        0 | = respins 1
        0 | = respins 1
        0 | = respins 1
        0 | = respins 1
        0 | = respins 1
    )");
    // The same 8 for COIN stand against 4,000 for blanks, which leaves 8 in 4,008, or 1 in 501.
    reels("scarce", R"(
        0 | COIN:1 BLANK:800 WHEEL:0 BLANK:500 BLANK:100 BLANK:100 BLANK:500 COIN:2 COIN:1
            COIN:1 BLANK:400 BLANK:800 COIN:2 COIN:1 BLANK:200 BLANK:100 BLANK:500
    )");
    // The one strip that can bring the wheel: WHEEL and COIN weigh 15 each out of 100.
    reels("lucky", R"(
        0 | COIN:3 BLANK:15 WHEEL:15 BLANK:5 BLANK:5 BLANK:5 BLANK:10 COIN:3 COIN:1
            COIN:3 BLANK:5 BLANK:10 COIN:3 COIN:2 BLANK:5 BLANK:5 BLANK:5
    )");
    lines(9, R"(
        WILD  20    all  WILD
        H1    10    all  H1 WILD
        H2    5     all  H2 WILD
        H3    2     all  H3 WILD
        L1    1.2   all  L1 WILD
        L2    0.8   all  L2 WILD
        L3    0.4   all  L3 WILD
        L4    0.2   all  L4 WILD
    )");
    add(ValuedCoins{.Coin = "COIN", .Values = "0.5:260 1:200 2:150 3:125 4:100 5:75 10:50 15:18 20:14 25:12 50:6"});
    // Each wedge is a factor and its weight. The weights add up to 36, so 10 comes once in 36
    // turns on average, and 2, with two wedges of 8, comes 16 times.
    add(Wheel{.Name = "WHEEL", .Wedges = "2:8 4:3 5:2 3:6 10:1 2:8 3:6 5:2", .Title = "MULTIPLIES ALL COINS"});
    // The texts below repeat FullPays as 1,000 and the highest wedge as 10, so a change to either
    // must reach them.
    add(HoldAndRespin{
        .Reels = "respins", .OnOneEach = "scarce lucky", .FullPays = 1000, .Wheel = "WHEEL", .TellsPrize = true});
    add(Tips{.Says = "THREE COINS START RESPINS, AND THEN THEY PAY"});
    tell("WILD", "Stands for any symbol on a line but coins.");
    tell("COIN",
         "Three or more are held, and the other reels spin again: three times, and three times anew after each symbol "
         "that joins them. Then every coin pays what is written on it. Nine held reels pay 1,000 times your bet "
         "besides.");
    tell("WHEEL", "Lands in respins only and is held, too. At the end its wheel multiplies all coins by up to 10.");
    returns(0.9382, 0x627becb6d4ffb0ff);
}
