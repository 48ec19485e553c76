/*
 * Sets up a machine of three reels and one line as a list of parts for the slots engine. What
 * comes before fromBet serves the smaller bets, and what follows gives bets from 10,000 up their
 * own reels, pays and number of offers. The two sets of drums are written once and used by both
 * through their names. A BONUS on the line leads from the reels to these drums, and the second set
 * serves the offer that can't be refused.
 */
#include "slots/engine/parts/Machine.h"

// One line of sevens and bars, on which each wild doubles the win. A BONUS on the line turns a tower of drums, which
// makes offers. Big bets are paid a little less on the line, but get one more offer.
MACHINE(Machine195, "Brasswork Tower") {
    look({.Main = "#26324e",
          .Accent = "#ffc04a",
          .Buttons = "#a82c18",
          .InfoButton = "#2f7a72",
          .Paper = "#f8eedc",
          .BackgroundMain = "#d08a30",
          .Symbols = "* ink=#141624; WILD wildx name=2X; H7 seven; M7 blue-seven; L7 green-seven; BONUS tower",
          .Music = "machine_music_clockwork"});
    symbols(R"(
        WILD BLANK H7 M7 L7 BAR1 BAR2 BAR3 BAR7 BONUS*
        DRUM_0=0 DRUM_1=1 DRUM_2=2 DRUM_5=5 DRUM_10=10 DRUM_25=25 DRUM_50=50 DRUM_100=100
    )");
    // The number after a colon is the weight of that stop. The third reel adds up to 327 and is
    // the only one with a BONUS, of weight 3, so about one spin in 109 turns the tower.
    reels(R"(
         11 | BLANK:10 WILD:6 BLANK:10 BAR2:15 BLANK:10 H7:10 BLANK:10 BAR1:40 BLANK:8 M7:35 BLANK:10 WILD:6
              BLANK:10 BAR3:25 BLANK:8 L7:40 BLANK:8 BAR2:15 BLANK:8 H7:10 BLANK:8 BAR7:20
         11 | BLANK:12 WILD:5 BLANK:12 BAR2:40 BLANK:12 H7:10 BLANK:12 BAR1:25 BLANK:8 M7:15 BLANK:12 WILD:5
              BLANK:12 BAR3:30 BLANK:8 L7:10 BLANK:8 BAR1:25 BLANK:8 L7:10 BLANK:10 BAR7:20
          1 | BLANK:15 BONUS:3 BLANK:15 BAR3:20 BLANK:8 L7:20 BLANK:8 BAR3:25 BLANK:8 M7:15 BLANK:10 BAR7:20
              BLANK:15 WILD:4 BLANK:15 BAR2:25 BLANK:15 H7:8 BLANK:15 BAR1:40 BLANK:8 M7:15
    )");
    // A mixed line needs a row that takes in all three symbols: H7 BAR7 WILD fits ANY_7 but none
    // of the rows of bars. BLANK and BONUS stand in no row, so either one on the line leaves it
    // without a win.
    lines(1, R"(
        WILDS    100  all  WILD
        H7       50   all  WILD H7
        M7       40   all  WILD M7
        L7       30   all  WILD L7
        BAR1     5    all  WILD BAR1
        BAR2     8    all  WILD BAR2
        BAR3     10   all  WILD BAR3
        BAR7     15   all  WILD BAR7
        ANY_BAR  1    all  WILD BAR1 BAR2 BAR3 BAR7
        ANY_7    5    all  WILD H7 M7 L7 BAR7
    )");
    // One wild makes the 50 of H7 into 100, two make it 200. Without the exception three wilds
    // would pay 100 × 8 = 800.
    add(WildFactors{.Wilds = "WILD:2", .Except = "WILDS"});
    add(Landings{.When = "any=3 WILD"});
    reels("tower", R"(
          2 | DRUM_5:2 DRUM_0:3 DRUM_10:1 DRUM_0:3 DRUM_5:2 DRUM_0:3 DRUM_10:1 DRUM_0:3
          2 | DRUM_5:2 DRUM_0:2 DRUM_10:1 DRUM_0:2 DRUM_5:2 DRUM_0:2 DRUM_10:1 DRUM_0:2
          2 | DRUM_10:2 DRUM_0:3 DRUM_25:1 DRUM_0:3 DRUM_10:2 DRUM_0:3 DRUM_25:1 DRUM_0:3
          2 | DRUM_10:3 DRUM_0:5 DRUM_50:2 DRUM_0:5 DRUM_10:3 DRUM_0:5 DRUM_50:2 DRUM_0:5
          2 | DRUM_50:3 DRUM_0:30 DRUM_100:1 DRUM_0:30 DRUM_50:3 DRUM_0:30 DRUM_100:1 DRUM_0:30
          2 | DRUM_2:1 DRUM_1:4 DRUM_2:1 DRUM_1:4 DRUM_2:1 DRUM_1:4 DRUM_2:1 DRUM_1:4
    )");
    // These are the faces of the tower in the same order, with other weights. The zeros of the
    // second drum weigh 0, so it stops on 5 or 10 and the last offer comes to at least 5.
    reels("last tower", R"(
          2 | DRUM_5:2 DRUM_0:3 DRUM_10:1 DRUM_0:3 DRUM_5:2 DRUM_0:3 DRUM_10:1 DRUM_0:3
          2 | DRUM_5:2 DRUM_0:0 DRUM_10:1 DRUM_0:0 DRUM_5:2 DRUM_0:0 DRUM_10:1 DRUM_0:0
          2 | DRUM_10:2 DRUM_0:4 DRUM_25:1 DRUM_0:4 DRUM_10:2 DRUM_0:4 DRUM_25:1 DRUM_0:4
          2 | DRUM_10:4 DRUM_0:6 DRUM_50:1 DRUM_0:6 DRUM_10:4 DRUM_0:6 DRUM_50:1 DRUM_0:6
          2 | DRUM_50:3 DRUM_0:35 DRUM_100:1 DRUM_0:35 DRUM_50:3 DRUM_0:35 DRUM_100:1 DRUM_0:35
          2 | DRUM_2:1 DRUM_1:5 DRUM_2:1 DRUM_1:5 DRUM_2:1 DRUM_1:5 DRUM_2:1 DRUM_1:5
    )");
    // The bounds in WorthTaking go with one, two and three offers still to follow. Of three offers
    // the first is measured by 37 and the second by 24, while 46 comes into use with the four of
    // big bets.
    add(DrumOffers{.When = "any=1 BONUS on line",
                   .Drums = "tower",
                   .LastDrums = "last tower",
                   .Offers = 3,
                   .WorthTaking = "24 37 46"});
    add(BetSign{.Says = "BET 10K + FOR AN EXTRA TOP TOWER OFFER!"});
    add(Tips{.Says = "A TOWER ON THE LINE TURNS THE GREAT ONE"});
    tell(
        "WILD",
        "Stands for any symbol on the line but the tower, and doubles the win. Two multiply it by 4. Three are paid as "
        "they are.");
    tell("BONUS",
         "On the line it turns the tower beside the reels, which makes you up to 3 offers. Take one, or let the drums "
         "turn again: the last one is yours as it comes. Bets from 10,000 get one more.");
    returns(0.9287, 0x102a825e8e1e5843);

    fromBet(10'000);
    // Both wilds of the first reel weigh 8 instead of 6 and its BAR1 35 instead of 40, so a wild
    // stops there 16 times in 321 instead of 12 in 322. The other reels stay the same.
    reels(R"(
         11 | BLANK:10 WILD:8 BLANK:10 BAR2:15 BLANK:10 H7:10 BLANK:10 BAR1:35 BLANK:8 M7:35 BLANK:10 WILD:8
              BLANK:10 BAR3:25 BLANK:8 L7:40 BLANK:8 BAR2:15 BLANK:8 H7:10 BLANK:8 BAR7:20
         11 | BLANK:12 WILD:5 BLANK:12 BAR2:40 BLANK:12 H7:10 BLANK:12 BAR1:25 BLANK:8 M7:15 BLANK:12 WILD:5
              BLANK:12 BAR3:30 BLANK:8 L7:10 BLANK:8 BAR1:25 BLANK:8 L7:10 BLANK:10 BAR7:20
          1 | BLANK:15 BONUS:3 BLANK:15 BAR3:20 BLANK:8 L7:20 BLANK:8 BAR3:25 BLANK:8 M7:15 BLANK:10 BAR7:20
              BLANK:15 WILD:4 BLANK:15 BAR2:25 BLANK:15 H7:8 BLANK:15 BAR1:40 BLANK:8 M7:15
    )");
    // Each pay is four fifths of the one for smaller bets, such as 6.4 for the 8 of BAR2, so the
    // two tables have to be changed together.
    lines(1, R"(
        WILDS    80   all  WILD
        H7       40   all  WILD H7
        M7       32   all  WILD M7
        L7       24   all  WILD L7
        BAR1     4    all  WILD BAR1
        BAR2     6.4  all  WILD BAR2
        BAR3     8    all  WILD BAR3
        BAR7     12   all  WILD BAR7
        ANY_BAR  0.8  all  WILD BAR1 BAR2 BAR3 BAR7
        ANY_7    4    all  WILD H7 M7 L7 BAR7
    )");
    add(DrumOffers{.When = "any=1 BONUS on line",
                   .Drums = "tower",
                   .LastDrums = "last tower",
                   .Offers = 4,
                   .WorthTaking = "24 37 46"});
    add(BetSign{.Says = "EXTRA TOP TOWER OFFER ACTIVATED!"});
    returns(0.9269, 0x565e9f6a06553118);
}
