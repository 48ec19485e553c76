/*
 * Starts from Machine195 and sets up eight variants of one game: the normal one, one for high
 * bets, and three others for low and high bets each. They share the strips and differ in their
 * blanks, and high bets also get other pays and one offer more. Each block ends with its own
 * return, so a change to the strips touches all eight figures.
 */
#include "slots/engine/parts/Machine.h"

// The offers of Machine195, which the drums beside the auctioneer make here, and a line of old things that come under
// his hammer.
MACHINE(Machine066, "Auctioneer's Last Call") {
    LIKE(Machine195);
    look({.Main = "#5a2438",
          .Accent = "#ffdc98",
          .Buttons = "#2a6a5a",
          .InfoButton = "#b8842a",
          .Paper = "#f6ecd8",
          .BackgroundMain = "#f0c890",
          .Symbols = "BONUS gavel; WILD paddle; H7 seven color=#b8283a; M7 vase; L7 clock; BAR7 painting; BAR3 "
                     "color=#5a2438; BAR2 color=#5a2438; BAR1 color=#5a2438",
          .Music = "machine_music_saloon",
          .Tunes = "4 10 15"});
    oldTimer();
    // Takes out a part that the calls above have brought in, so it has to come after them.
    without("WildFactors");
    // The slash puts a blank before each symbol, and the question mark marks the weight that
    // blanks() changes later. The gavel stands on the third reel alone, with 19 of 1768, about
    // once in 93 spins. No line pays with it, so offers come instead of a line win.
    reels(R"(
          3 | BLANK:41? / BAR1:250 L7:150 BAR2:200 WILD:36 M7:110 BAR1:210 H7:80 BAR3:160 L7:120 BAR7:60 BAR2:180
         13 | BLANK:41? / BAR2:210 M7:100 BAR1:240 H7:74 L7:140 BAR3:160 WILD:30 BAR1:200 BAR7:54 BAR2:170 L7:110
         17 | BLANK:41? / L7:130 BAR1:230 BAR7:48 BAR2:200 H7:66 BAR3:150 M7:90 BAR1:190 BONUS:19 BAR2:170 WILD:24
    )");
    lines(1, R"(
        PADDLES    500  all  WILD
        PAINTING   250  all  BAR7 WILD
        H7         100  all  H7 WILD
        VASE       50   all  M7 WILD
        CLOCK      25   all  L7 WILD
        BAR3       20   all  BAR3 WILD
        BAR2       10   all  BAR2 WILD
        BAR1       5    all  BAR1 WILD
        ANTIQUES   4    all  BAR7 M7 L7 WILD
        ANY BAR    1    all  BAR3 BAR2 BAR1 WILD
    )");
    // This is a copy of the inherited part: the changes count only once add() has handed it back.
    auto offers = added<DrumOffers>();
    offers.IsForSomething = true;
    offers.AdvisesAfter = 3;
    add(offers);
    add(BetSign{.Says = "Bet 10,000+ for One Offer More"});
    add(Tips{.Says = "A GAVEL ON THE LINE MAKES YOU OFFERS"});
    // Stops count from 0 with the blanks, so symbols have odd numbers: 7, 13 and 21 are the three
    // paddles.
    presets(
        "BONUS: 1 5 17 mini_game, PADDLES: 7 13 21 mega_win, PAINTING: 19 17 5 mega_win, H7: 13 7 9 mega_win, VASE: 9 "
        "3 13 super_win, CLOCK: 3 9 1 big_win");
    tell("WILD", "A bidder's paddle stands for any symbol on the line but the gavel.");
    tell("BONUS",
         "On the line the gavel makes the drums beside the reels turn, whose prizes are your offer. Take it, or let "
         "them turn again: there are up to 3 offers, and the last one is yours as it comes.");
    tell("BONUS", "Bets from 10,000 get one offer more.");
    returns(0.9378, 0x0db15c4329866bc7);

    // From here on the settings are for bets from 10,000. Paddles now pay 1000 instead of 500 and
    // a painting 200 instead of 250, and with 48 instead of 41 for each blank the return stays
    // close to the normal one.
    fromBet(10'000);
    add(BetSign{.Says = "You Get One Offer More"});
    blanks(48);
    lines(1, R"(
        PADDLES    1000  all  WILD
        PAINTING   200   all  BAR7 WILD
        H7         100   all  H7 WILD
        VASE       50    all  M7 WILD
        CLOCK      25    all  L7 WILD
        BAR3       20    all  BAR3 WILD
        BAR2       10    all  BAR2 WILD
        BAR1       5     all  BAR1 WILD
        ANTIQUES   4     all  BAR7 M7 L7 WILD
        ANY BAR    1     all  BAR3 BAR2 BAR1 WILD
    )");
    returns(0.9353, 0x27a498d690cc8089);
    // Only the blanks change in the variants below. More of them lower the return: 21 give 1.2043,
    // and 77 give 0.6567.
    forOthers(1);
    blanks(21);
    returns(1.2043, 0x4c4946892c5a2fda);

    forOthers(1, 10'000);
    blanks(26);
    returns(1.2047, 0xc9a7ff1557063532);

    forOthers(2);
    blanks(46);
    returns(0.8867, 0xf3bce3ab576f2a05);

    forOthers(2, 10'000);
    blanks(54);
    returns(0.8802, 0x0d8f9415c48e27b5);

    forOthers(3);
    blanks(77);
    returns(0.6567, 0xb996cb405045684a);

    forOthers(3, 10'000);
    blanks(88);
    returns(0.6547, 0x1b912b8fdfbe1874);
}
