/*
 * Sets up three reels with five lines and one feature, reels held by sevens. The group SEVENS
 * joins both kinds, so a mix of them pays too, and HeldReels is given the same two. WILD isn't
 * among them: it can complete a line of sevens, but it doesn't freeze its reel.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of frozen goods. Sevens in the middle of a reel freeze it for the next spin, as long as each spin adds
// one.
MACHINE(Machine220, "Iceman's Wagon") {
    look({.Main = "#1a4a7a",
          .Accent = "#d8f6ff",
          .Buttons = "#e0602c",
          .InfoButton = "#2a8a9a",
          .Paper = "#f0f6f4",
          .BackgroundMain = "#c8ecff",
          .Symbols = "SEVEN_A ice7; SEVEN_B seven color=#c83040; WILD wild color=#2a7ab0; FISH fish; BUTTER butter; "
                     "PEAR pear; BAR3 "
                     "color=#1a4a7a; BAR2 color=#1a4a7a; BAR1 color=#1a4a7a",
          .Music = "machine_music_snow",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILD SEVEN_A SEVEN_B FISH BUTTER PEAR BAR3 BAR2 BAR1 BLANK");
    group("SEVENS", "SEVEN_A SEVEN_B");
    reels(R"(
          3 | BLANK:45 / BAR1:503 SEVEN_A:60 BAR2:160 FISH:90 PEAR:150 WILD:30 BAR3:150 BUTTER:120 SEVEN_B:260?
              BAR1:503 PEAR:110
          3 | BLANK:45 / BAR2:180 SEVEN_A:54 PEAR:150 FISH:80 BAR3:160 BUTTER:130 BAR1:518 SEVEN_B:238? WILD:26
              BAR2:170 BAR1:467
          3 | BLANK:45 / PEAR:140 SEVEN_A:48 BAR3:170 BUTTER:100 BAR2:200 SEVEN_B:217? BAR1:570 WILD:24 FISH:70
              BAR1:415 PEAR:100
    )");
    // Three SEVEN_A pay 100, three SEVEN_B 60 and a mix 30, so three frozen reels win on the
    // middle line whatever kinds they hold.
    lines(5, R"(
        WILD     300  all  WILD
        SEVEN_A  100   all  SEVEN_A WILD
        SEVEN_B  60   all  SEVEN_B WILD
        SEVENS   30   all  SEVENS WILD
        FISH     40   all  FISH WILD
        BUTTER   20    all  BUTTER WILD
        PEAR     10    all  PEAR WILD
        BAR3     15    all  BAR3 WILD
        BAR2     8    all  BAR2 WILD
        BAR1     4    all  BAR1 WILD
        ANY BAR  1.2  all  BAR3 BAR2 BAR1 WILD
    )");
    awaits("all SEVENS on line");
    // As each spin has to add a seven, three reels are full after three spins at most: one, then
    // two, then three.
    add(HeldReels{.Symbols = "SEVEN_A SEVEN_B"});
    add(Tips{.Says = "EACH NEW SEVEN IN THE MIDDLE FREEZES ITS REEL"});
    // Stop 3 is SEVEN_A on each reel, and 0 is a blank, so HOLD freezes just the first.
    presets("SEVENS: 3 3 3 mega_win, HOLD: 3 0 0, FISH: 7 7 17 big_win");
    tell("WILD", "Stands for any symbol on a line.");
    tell("SEVEN_A SEVEN_B",
         "In the middle of a reel they freeze it for your next spin, as long as each spin adds another one. Three "
         "frozen reels always win: they take their time, and are worth it.");
    returns(0.9283, 0xab1bc2bdf0513d96);
}
