/*
 * Describes a machine of three reels and five lines with a bonus of drums and a wheel. A roped
 * symbol counts in two ways: on a line like its plain twin, and together with the other ropes
 * towards the bonus. PrizeDrums draws the loads, and the wheel that it names multiplies their sum.
 */
#include "slots/engine/parts/Machine.h"

// Five lines on the tower's hoist. Symbols with a rope around them count wherever they lie. Three or more wind up loads
// from the landings, one fewer than there are ropes, and the windlass multiplies what they bring.
MACHINE(Machine164, "Windlass Tower") {
    look({.Main = "#7a4a22",
          .Accent = "#ffd890",
          .Buttons = "#3a7a5a",
          .InfoButton = "#a83a3a",
          .Paper = "#f4e8d0",
          .BackgroundMain = "#f8d8a0",
          .Symbols = "WILD hoist; WILDW hoist-rope; 7 seven color=#b0342a; 7W seven-rope; BARREL barrel; SACK sack; "
                     "BAR3 color=#7a4a22; BAR2 color=#7a4a22; BAR1 color=#7a4a22; BAR3W bar3-rope; BAR2W bar2-rope; "
                     "BAR1W bar-rope",
          .Wheel = "wood #9a5c28 #3a7a5a",
          .WheelGuests = "load lifts 165 210 440; load lifts 1115 210 440",
          .Music = "machine_music_saloon",
          .Tunes = "10"});
    oldTimer();
    symbols("WILD WILDW 7 7W BARREL SACK BAR3 BAR3W BAR2 BAR2W BAR1 BAR1W BLANK");
    // One name for all roped symbols, so that the conditions below can count them whatever they
    // are.
    group("ROPES", "WILDW 7W BAR3W BAR2W BAR1W");
    // On each strip one blank lies between two ropes. A reel that stops there shows both, which
    // makes six ropes the most that three reels can have.
    reels(R"(
          1 | BLANK:90 BAR2:200 BLANK:90 SACK:150 BLANK:90 BAR1:240 BLANK:26 7W:36 BLANK:40 BAR2W:60 BLANK:26
              BARREL:110 BLANK:90 BAR3:170 BLANK:90 WILD:6? BLANK:90 SACK:120 BLANK:90 BAR1:200 BLANK:90 7:70
          5 | BLANK:90 SACK:140 BLANK:90 BAR3:170 BLANK:90 WILD:5? BLANK:90 BAR1:230 BLANK:90 BARREL:100 BLANK:26
              BAR1W:56 BLANK:40 BAR3W:50 BLANK:26 BAR2:190 BLANK:90 7:80 BLANK:90 BAR1:190 BLANK:90 SACK:100
         13 | BLANK:90 BAR1:230 BLANK:26 BAR2W:50 BLANK:40 WILDW:24 BLANK:26 BARREL:90 BLANK:90 BAR2:190 BLANK:90
              SACK:130 BLANK:90 7:60 BLANK:90 BAR3:160 BLANK:90 BAR1:200 BLANK:90 WILD:4? BLANK:90 BAR2:160
    )");
    // Each symbol is listed with its roped twin, if it has one. The row of the 7 lacks WILD and
    // WILDW, so a hoist beside two of them pays nothing for the 7.
    lines(5, R"(
        HOIST    250  all  WILD WILDW
        7        100  all  7 7W
        BARREL   40   all  BARREL WILD WILDW
        BAR3     20   all  BAR3 BAR3W WILD WILDW
        SACK     15   all  SACK WILD WILDW
        BAR2     8    all  BAR2 BAR2W WILD WILDW
        BAR1     4    all  BAR1 BAR1W WILD WILDW
        ANY BAR  1    all  BAR3 BAR3W BAR2 BAR2W BAR1 BAR1W WILD WILDW
    )");
    // Six ropes wind up five loads, hence five drums. The best they can bring is 5 + 10 + 25 + 100
    // + 200 = 340 bets, which a 10 on the windlass makes 3,400. Wheel has to be the Name of the
    // wheel added below.
    add(PrizeDrums{.When = "any>=3 ROPES thrilling 2",
                   .Drums = R"(
                       2:40 3:40 5:20
                       5:55 8:25 10:20
                       10:65 15:25 25:10
                       25:5 50:4 100:1
                       50:4 100:5 200:1
                   )",
                   .AreForSymbols = true,
                   .Wheel = "Windlass"});
    add(Landings{.When = "any>=1 ROPES"});
    add(Tips{.Says = R"(
        ROPES COUNT IN THE MIDDLE OF A REEL OR BESIDE A BLANK THERE
        THREE ROPED SYMBOLS WIND UP PRIZES
        EACH FURTHER ROPE WINDS UP ONE MORE PRIZE
    )"});
    // The weights add up to 100, so the 10 comes up in 5 of 100 turns.
    add(Wheel{.Name = "Windlass", .Wedges = "2:21 3:19 2:21 5:16 3:18 10:5"});
    // Stops count from 0. At 8 12 4 each reel stops at the blank between its two ropes, which
    // makes six. With the third reel at 0 its ropes are out of sight and four are left.
    presets(
        "SIX ROPES: 8 12 4 mini_game, FOUR ROPES: 8 12 0 mini_game, THREE ROPES: 7 12 7 mini_game, HOIST: 15 5 19 "
        "mega_win, 7: 21 17 13 mega_win, BARREL: 11 9 7 super_win, SACK: 3 1 11 big_win");
    tell("WILD WILDW", "The hoist stands for any symbol on a line but the 7.");
    tell("7W BAR3W BAR2W BAR1W",
         "Three roped symbols in the middle of their reels, or next to a blank there, wind up two loads, four wind up "
         "three, and so on. Their prizes are added up, in bets, and multiplied by the windlass.");
    returns(0.9300, 0x0ab593aa4300b7d6);
}
