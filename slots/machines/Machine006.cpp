#include "slots/engine/parts/Machine.h"

// Three lines, one for each row. Three diamonds or wilds in the top row multiply the win, in the middle row they pay a
// prize, and in the bottom row they bring free spins: each has a film reel of its own.
MACHINE(Machine006, "Projectionist's Reels") {
    look({.Main = "#14121e",
          .Accent = "#ffe08a",
          .Buttons = "#a82434",
          .InfoButton = "#1f5a8a",
          .Paper = "#f2eee2",
          .BackgroundMain = "#b88ac8",
          .FreeGameMain = "#8ab8e8",
          .Symbols = "DIAMOND gem; WILD filmreel; PROJECTOR projector; TICKET ticket; POPCORN popcorn; SEVEN "
                     "color=#a82434; BAR3 color=#14121e; BAR2 color=#14121e; BAR1 color=#14121e",
          .Wheel = "silver @popcorn #a82434 #2c2c5a; Multiplier silver @projector #7a3c9c #2c2c5a; FreeWheel silver "
                   "@ticket #2a6aa8 #a82434",
          .WheelGuests = "hub turns 165 420 100; hub turns 1115 420 100; kernel flies",
          .Music = "machine_music_night",
          .FreeGameMusic = "free_spins_music_night",
          .Tunes = "5 >20",
          .FeaturesTurnQuietly = true});
    oldTimer();
    symbols("DIAMOND* WILD* SEVEN PROJECTOR TICKET POPCORN BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          3 | WILD:60 BAR2:120 BAR1:130 DIAMOND:84 BAR2:120 BAR3:100 BAR1:130 DIAMOND:84 BAR2:120 POPCORN:120
              TICKET:110 BAR1:130 PROJECTOR:100 TICKET:110 POPCORN:120 DIAMOND:84 SEVEN:44? POPCORN:120 BAR1:130
              BAR3:100 PROJECTOR:100 TICKET:110
          8 | POPCORN:120 PROJECTOR:90 BAR3:110 DIAMOND:80 POPCORN:120 BAR3:110 BAR1:130 WILD:54 TICKET:110
              POPCORN:120 BAR1:130 BAR2:120 DIAMOND:80 SEVEN:50? POPCORN:120 TICKET:110 BAR2:120 DIAMOND:80
              BAR1:130 PROJECTOR:90 TICKET:110 BAR2:120
          5 | BAR1:130 BAR3:100 BAR2:120 DIAMOND:82 POPCORN:120 BAR3:100 PROJECTOR:100 TICKET:100 DIAMOND:82
              POPCORN:120 TICKET:100 BAR1:130 DIAMOND:82 POPCORN:120 TICKET:100 BAR2:120 WILD:48 BAR1:130
              PROJECTOR:100 BAR3:100 SEVEN:44? BAR2:120
    )");
    // Each strip keeps 22 stops, but has four diamonds instead of three, with more weight on each.
    // On the first reel they hold 600 of 2550 against 252 of 2326 in the base game, so one lands
    // on a given row in about 24% of the spins instead of 11%.
    reels("free", R"(
          1 | BAR1:120 SEVEN:90 DIAMOND:150 PROJECTOR:100 POPCORN:120 BAR3:100 DIAMOND:150 TICKET:110 POPCORN:120
              BAR2:110 DIAMOND:150 BAR1:120 TICKET:110 BAR2:110 WILD:80 POPCORN:120 BAR2:110 BAR3:100 DIAMOND:150
              BAR1:120 TICKET:110 PROJECTOR:100
          6 | BAR2:120 POPCORN:120 BAR3:110 WILD:70 BAR2:120 POPCORN:120 DIAMOND:144 PROJECTOR:90 BAR1:120 POPCORN:120
              DIAMOND:144 TICKET:110 BAR1:120 BAR3:110 PROJECTOR:90 DIAMOND:144 SEVEN:90 TICKET:110 BAR2:120 BAR1:120
              TICKET:110 DIAMOND:144
          2 | WILD:60 BAR1:120 TICKET:100 BAR2:120 BAR1:120 DIAMOND:148 SEVEN:80 BAR1:120 DIAMOND:148 BAR3:100
              BAR2:120 DIAMOND:148 POPCORN:120 BAR3:100 PROJECTOR:100 DIAMOND:148 TICKET:100 PROJECTOR:100 POPCORN:120
              TICKET:100 BAR2:120 POPCORN:120
    )");
    lines(3, R"(
        WILD       100  all  WILD
        DIAMONDS   5    all  DIAMOND WILD
        SEVEN      20   all  SEVEN WILD
        PROJECTOR  8    all  PROJECTOR WILD
        TICKET     4    all  TICKET WILD
        POPCORN    3    all  POPCORN WILD
        BAR3       5    all  BAR3 WILD
        BAR2       3    all  BAR2 WILD
        BAR1       1.6  all  BAR1 WILD
        ANY BAR    0.4  all  BAR3 BAR2 BAR1 WILD
    )");
    // A wedge is a result and its weight. The weights add up to 121, so the 2 comes up in 40 of
    // 121 turns and the 10 in one. The three symbols that turn the wheel pay at least 5
    // themselves, so there is a win to multiply: a 4 makes 20 of it.
    add(Wheel{.Name = "Multiplier",
              .When = "all DIAMOND WILD on line 2",
              .Wedges = "5:2 3:20 8:1 4:25 2:40 10:1 3:30 6:2",
              .MultipliesWin = true,
              .Fanfare = "feature_trigger"});
    add(Wheel{.When = "all DIAMOND WILD on line", .Wedges = "75:10 40:20 1000:1 25:30 100:10 30:25 250:5 20:25"});
    add(Wheel{
        .Name = "FreeWheel",
        .When = "all DIAMOND WILD on line 3",
        .Wedges =
            "FreeSpins*8:5 FreeSpins*12:2 FreeSpins*7:7 FreeSpins*25:1 FreeSpins*5:5 FreeSpins*10:2 FreeSpins*6:6 "
            "FreeSpins*15:1",
        .Title = "HOW MANY FREE SPINS?",
        .Fanfare = "free_spins_trigger"});
    add(FreeSpins{.Reels = "free"});
    add(Tips{.Says = "THREE DIAMONDS IN A ROW TURN A FILM REEL"});
    // Places count from 0, and place 3 is a diamond on each base strip. Stops 3 3 3 therefore put
    // them in the middle row, 4 4 4 one row higher and 2 2 2 one row lower. Moving symbols on a
    // strip means working these numbers out again.
    presets("MULTIPLIER: 4 4 4, FREE SPINS: 2 2 2, PRIZE: 3 3 3, WILD: 0 7 16 mega_win, SEVEN: 16 13 20 super_win");
    presets("free", "MULTIPLIER: 3 7 6, FREE SPINS: 1 5 4, PRIZE: 2 6 5");
    tell("WILD", "Stands for any symbol on a line.");
    tell("DIAMOND",
         "Three diamonds or wilds in a row turn a film reel. In the top row it multiplies your win by up to 10, in the "
         "middle row it pays 20 to 1,000 times your bet, and in the bottom row it brings 5 to 25 free spins.");
    returns(0.9284, 0xf80938f3c6aa66cb);
}
