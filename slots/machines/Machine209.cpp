/*
 * Sets up five lines on which one hidden dish is drawn for all reels, and a choice of bonuses for
 * covered dishes. REVEAL is filled first and the lines are read after that. Three BONUS on a line
 * open the choice, and the number of such lines decides what it offers: two kinds of free spins or
 * a prize. The name of the free spins then leads to their strips, their own draw for REVEAL and,
 * for two of the three, a factor for WILD.
 */
#include "slots/engine/parts/Machine.h"

// Five lines in a bistro. Each spin uncovers one dish on all reels, and covers on a line let the player choose.
MACHINE(Machine209, "Dish of the Day") {
    look({.Main = "#7a2436",
          .Accent = "#ffe6b0",
          .Buttons = "#2a7a5c",
          .InfoButton = "#c8862a",
          .Paper = "#fbf4e4",
          .BackgroundMain = "#f0d8b0",
          .FreeGameMain = "#d8a0a8",
          .Symbols =
              "WILD chef; BONUS cloche; REVEAL cloche; FISH trout; PIE pie; SOUP soup; H7 seven color=#c8283a; L7 "
              "seven color=#2a5a9a; H7WILD dishseven color=#c8283a; L7WILD dishseven color=#2a5a9a; BAR3 "
              "color=#7a2436; BAR2 color=#7a2436; BAR1 color=#7a2436",
          .Music = "machine_music_saloon",
          .Tunes = "2 5 15",
          .FeaturesTurnQuietly = true});
    oldTimer();
    symbols("WILD H7 L7 H7WILD L7WILD FISH PIE SOUP BAR3 BAR2 BAR1 BONUS* REVEAL");
    // Wild sevens complete lines like the chef, but stay symbols of their own, so the best pay and
    // the factors can leave them out.
    group("WILDS", "WILD H7WILD L7WILD");
    // Five REVEAL in a row can fill a reel's window. As the draw is shared, even nine BONUS can
    // come at once.
    reels(R"(
          3 | BAR1:190 FISH:90 L7:90 BAR2:150 SOUP:120 H7:50 PIE:110 BONUS:14 BAR3:110 REVEAL:18
              REVEAL:18 REVEAL:18 REVEAL:18 REVEAL:18 SOUP:130 WILD:30 BAR1:190 PIE:100 BAR2:140 L7:70
              BAR3:90
          4 | PIE:120 BAR2:150 H7:44 SOUP:130 BAR1:180 BONUS:14 FISH:80 BAR3:110 L7:80 REVEAL:18
              REVEAL:18 REVEAL:18 REVEAL:18 REVEAL:18 BAR2:140 PIE:100 BAR1:190 WILD:26 SOUP:120 BAR3:90
              L7:60
          2 | SOUP:120 L7:70 BAR3:100 FISH:70 BAR1:190 BONUS:14 PIE:110 H7:36 BAR2:150 REVEAL:18
              REVEAL:18 REVEAL:18 REVEAL:18 REVEAL:18 PIE:100 BAR1:180 SOUP:110 BAR3:90 WILD:22 BAR2:140
              FISH:60
    )");
    // Sevens are wild here. In this set and the two below, BAR1 has the place of BONUS, and their
    // draws lack it, too, so free spins can't win another choice. REVEAL weighs 112 instead of 18.
    reels("sevens", R"(
          3 | BAR1:190 FISH:90 L7WILD:90 BAR2:150 SOUP:120 H7WILD:50 PIE:110 BAR1:60 BAR3:110 REVEAL:112
              REVEAL:112 REVEAL:112 REVEAL:112 REVEAL:112 SOUP:130 WILD:30 BAR1:190 PIE:100 BAR2:140
              L7WILD:70 BAR3:90
          4 | PIE:120 BAR2:150 H7WILD:44 SOUP:130 BAR1:180 BAR1:60 FISH:80 BAR3:110 L7WILD:80 REVEAL:112
              REVEAL:112 REVEAL:112 REVEAL:112 REVEAL:112 BAR2:140 PIE:100 BAR1:190 WILD:26 SOUP:120
              BAR3:90 L7WILD:60
          2 | SOUP:120 L7WILD:70 BAR3:100 FISH:70 BAR1:190 BAR1:60 PIE:110 H7WILD:36 BAR2:150 REVEAL:112
              REVEAL:112 REVEAL:112 REVEAL:112 REVEAL:112 PIE:100 BAR1:180 SOUP:110 BAR3:90 WILD:22
              BAR2:140 FISH:60
    )");
    reels("double", R"(
          3 | BAR1:190 FISH:90 L7:90 BAR2:150 SOUP:120 H7:50 PIE:110 BAR1:60 BAR3:110 REVEAL:40 REVEAL:40
              REVEAL:40 REVEAL:40 REVEAL:40 SOUP:130 WILD:30 BAR1:190 PIE:100 BAR2:140 L7:70 BAR3:90
          4 | PIE:120 BAR2:150 H7:44 SOUP:130 BAR1:180 BAR1:60 FISH:80 BAR3:110 L7:80 REVEAL:40 REVEAL:40
              REVEAL:40 REVEAL:40 REVEAL:40 BAR2:140 PIE:100 BAR1:190 WILD:26 SOUP:120 BAR3:90 L7:60
          2 | SOUP:120 L7:70 BAR3:100 FISH:70 BAR1:190 BAR1:60 PIE:110 H7:36 BAR2:150 REVEAL:40 REVEAL:40
              REVEAL:40 REVEAL:40 REVEAL:40 PIE:100 BAR1:180 SOUP:110 BAR3:90 WILD:22 BAR2:140 FISH:60
    )");
    // Apart from REVEAL, 37 for 40, these are the strips of double. The draw and the factor make
    // the difference.
    reels("triple", R"(
          3 | BAR1:190 FISH:90 L7:90 BAR2:150 SOUP:120 H7:50 PIE:110 BAR1:60 BAR3:110 REVEAL:37 REVEAL:37
              REVEAL:37 REVEAL:37 REVEAL:37 SOUP:130 WILD:30 BAR1:190 PIE:100 BAR2:140 L7:70 BAR3:90
          4 | PIE:120 BAR2:150 H7:44 SOUP:130 BAR1:180 BAR1:60 FISH:80 BAR3:110 L7:80 REVEAL:37 REVEAL:37
              REVEAL:37 REVEAL:37 REVEAL:37 BAR2:140 PIE:100 BAR1:190 WILD:26 SOUP:120 BAR3:90 L7:60
          2 | SOUP:120 L7:70 BAR3:100 FISH:70 BAR1:190 BAR1:60 PIE:110 H7:36 BAR2:150 REVEAL:37 REVEAL:37
              REVEAL:37 REVEAL:37 REVEAL:37 PIE:100 BAR1:180 SOUP:110 BAR3:90 WILD:22 BAR2:140 FISH:60
    )");
    // These pay in line bets, so RED 7 on one line makes 18 times the bet. WILD names the chef
    // alone: three wild sevens fit RED 7 with 90, not the 250. ANY 7 is for red and blue together.
    lines(5, R"(
        WILD    250  all  WILD
        RED 7   90   all  H7 WILDS
        BLUE 7  40   all  L7 WILDS
        ANY 7   12   all  H7 L7 WILDS
        FISH    15   all  FISH WILDS
        PIE     10   all  PIE WILDS
        BAR3    6    all  BAR3 WILDS
        SOUP    4    all  SOUP WILDS
        BAR2    3    all  BAR2 WILDS
        BAR1    2    all  BAR1 WILDS
    )")
        .inLineBets();
    // BONUS has 30 of a weight of 56, so the places turn into covered dishes in more than half of
    // the spins.
    add(DrawnSymbols{
        .Places = "REVEAL", .Draws = "WILD:1 H7:2 L7:4 BAR3:4 BAR2:7 BAR1:8 BONUS:30", .In = "base", .IsShared = true});
    // H7 and L7 are left out of this draw, as they are not in the group of wilds and would break
    // the promise that all sevens are wild.
    add(DrawnSymbols{.Name = "SevensDish",
                     .Places = "REVEAL",
                     .Draws = "WILD:24 BAR3:18 BAR2:18 BAR1:19",
                     .In = "SevensSpins",
                     .IsShared = true});
    add(DrawnSymbols{.Name = "DoubleDish",
                     .Places = "REVEAL",
                     .Draws = "WILD:12 H7:8 L7:8 BAR3:8 BAR2:8 BAR1:11",
                     .In = "DoubleSpins",
                     .IsShared = true});
    add(DrawnSymbols{.Name = "TripleDish",
                     .Places = "REVEAL",
                     .Draws = "WILD:6 H7:7 L7:3 BAR3:3 BAR2:4 BAR1:4",
                     .In = "TripleSpins",
                     .IsShared = true});
    // The rows are for one to five lines. One line offers 5 or 10 free spins, or 15 to 100 times
    // the bet, where 100 has 3 of a weight of 124. Nine BONUS make five lines and so the last row,
    // the one that has TripleSpins.
    add(Choice{.When = "all BONUS on lines", .Offers = R"(
        SevensSpins*5  | DoubleSpins*10 | 15:20 20:43 25:45 50:13 100:3
        SevensSpins*10 | DoubleSpins*20 | 25:18 40:30 50:75 100:15 200:2
        SevensSpins*15 | DoubleSpins*30 | 40:3 50:12 75:20 100:8 250:2
        SevensSpins*20 | DoubleSpins*40 | 50:10 75:26 100:55 200:10 300:3
        SevensSpins*25 | TripleSpins*35 | 50:8 75:17 100:24 250:10 500:3
    )"});
    // The names of these three are used in the choice, and by the draws and factors to tell in
    // which spins they work.
    add(FreeSpins{.Name = "SevensSpins", .Reels = "sevens", .Title = "WILD SEVENS SPINS"});
    add(FreeSpins{.Name = "DoubleSpins", .Reels = "double", .Title = "2X WILDS SPINS"});
    add(FreeSpins{.Name = "TripleSpins", .Reels = "triple", .Title = "3X WILDS SPINS"});
    // A win is doubled once, however many chefs help: WILD WILD BAR1 makes 4 line bets, not 8.
    // Three chefs stay at 250.
    add(WildFactors{.Wilds = "WILD:2", .Except = "WILD", .AreCountedOnce = true, .In = "DoubleSpins"});
    add(WildFactors{
        .Name = "TripleWilds", .Wilds = "WILD:3", .Except = "WILD", .AreCountedOnce = true, .In = "TripleSpins"});
    add(Tips{.Says = "THREE COVERED DISHES ON A LINE LET YOU CHOOSE A BONUS"});
    // The first one has covered dishes on a single line, so it gets the first row of offers.
    presets("BONUS: 7 5 5 free_game, RED 7: 5 2 7 super_win, BLUE 7: 2 8 1 big_win, FISH: 1 6 3 big_win");
    tell("WILD", "The chef stands for any symbol on a line but covered dishes.");
    tell("BONUS",
         "Three covered dishes on a line let you choose: free spins in which all sevens are wild, more free spins in "
         "which the chef doubles wins that he completes, or a prize. More lines offer more, and with five he triples "
         "them.");
    returns(0.9300, 0xab388e74bb7f5abf);
}
