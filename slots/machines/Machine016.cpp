/*
 * Takes over the setup of Machine186 and replaces its look, symbols, strips, pay table and jackpot
 * keys. What isn't set here, such as the side reel, comes from there, so a change to that machine
 * reaches this one too.
 */
#include "slots/engine/parts/Machine.h"

// One line of wares on the quay. The side reel stamps jackpots, whatever the line does.
MACHINE(Machine016, "Customs House Seals") {
    LIKE(Machine186);
    look({.Main = "#1c3448",
          .Accent = "#ffe0a0",
          .Buttons = "#a8342c",
          .InfoButton = "#2a7a8a",
          .Paper = "#f4ecd8",
          .BackgroundMain = "#a8d8e8",
          .Symbols = "WILD seal; CRATE crate; BOOK ledger; ANCHOR anchor; BELL bell; BAR3 color=#2a5a7a; BAR2 "
                     "color=#2a5a7a; BAR1 color=#2a5a7a",
          .Music = "machine_music_sea",
          .Tunes = "6 16"});
    symbols("WILD ANCHOR BOOK BELL CRATE BAR3 BAR2 BAR1 BLANK");
    // The blank before the slash goes before each symbol, so the symbols have the odd stops: WILD
    // is sixth on the first reel, at 2 * 5 + 1 = 11.
    reels(R"(
          11 | BLANK:40? / BAR3:140 BOOK:90 BAR2:170 CRATE:150 BAR1:200 WILD:50 CRATE:150 BAR2:170 BELL:120 BAR1:200 ANCHOR:60
          19 | BLANK:40? / BELL:110 BAR2:180 ANCHOR:54 CRATE:140 BAR2:180 CRATE:140 BAR1:210 BOOK:80 BAR3:150 WILD:44 BAR1:210
          1 | BLANK:40? / WILD:38 BAR2:170 BOOK:70 BAR1:190 CRATE:130 BAR1:190 BELL:100 BAR2:170 ANCHOR:46 BAR3:130 BAR1:190
    )");
    lines(1, R"(
        WILD     1000  all  WILD
        ANCHOR   300   all  ANCHOR WILD
        BOOK     125   all  BOOK WILD
        BELL     60    all  BELL WILD
        BAR3     40    all  BAR3 WILD
        CRATE    30    all  CRATE WILD
        BAR2     20    all  BAR2 WILD
        BAR1     10    all  BAR1 WILD
        ANY BAR  1     all  BAR3 BAR2 BAR1 WILD
    )");
    // This is a copy, so the new keys only count once it is added again. Its other options stay as
    // they were.
    auto jackpots = added<Jackpots>();
    jackpots.Keys = "qorva-jackpot-*";
    add(jackpots);
    // Stop 0 is a blank on each reel. The second preset thus shows the jackpot without a win on
    // the line.
    presets("WILD: 11 19 1 mega_win, JACKPOT MEGA: 0 0 0 SideReel=MEGA");
    tell("WILD", "A stamped seal stands for any symbol on the line.");
    tell("MEGA", "The reel at the left pays the jackpot in its middle, at any bet, even if the line wins nothing.");
    returns(0.9228, 0x878ccaad794dd828);
}
