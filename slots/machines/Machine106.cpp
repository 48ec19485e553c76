/*
 * Declares a five-reel slot game as data: strips, pay tables and parts go to the engine, and no
 * code here runs during a spin. The base strips can start two features, respins from RS_1 and free
 * spins from S. Free spins play on the strip set "free", so the two features meet only when one
 * base spin wins both. Figures in the tell and Tips texts are written by hand and have to change
 * together with the parts.
 */
#include "slots/engine/parts/Machine.h"

// 25 lines over five reels. Six coins are held for five respins, which bring all coins they can. In free spins the
// second and the fourth reel are all wild.
MACHINE(Machine106, "Twin Geyser Park") {
    look({.Main = "#2f5a2a",
          .Accent = "#e8fff4",
          .Buttons = "#c8601c",
          .InfoButton = "#2a86b0",
          .BackgroundMain = "#b8f0e8",
          .FreeGameMain = "#ffc8a0",
          .FreeGamePaper = "url(#dusk)",
          .Symbols = "* ink=#142a18; RS_1 prize",
          .Music = "machine_music_meadow",
          .FreeGameMusic = "free_spins_music"});
    symbols("Z B C D E A K Q J T S RS_1*");
    // Stops count from zero and land in the middle of three rows: stop 25 on the second reel shows
    // places 24 to 26, all RS_1. The presets rely on these places, so adding or removing a symbol
    // shifts them.
    reels(R"(
         37 | B B B K E J B Q S E C Q J D RS_1 RS_1 RS_1 C A Q E K J C S D J C A T D RS_1 RS_1 C T Q T S T E K S C
          1 | Z Z Z Z Z Z T A J J K C RS_1 RS_1 E S Q D Z J E Q S D RS_1 RS_1 RS_1 T K C E B J Z B T D T S K C E Q A E
         38 | B D C B D C E RS_1 C Q D C J RS_1 RS_1 E J C Q D K S E D T B A E T B A E T D E D T A S K E A D
          1 | Z Z Z Z Z Z T K E B E Q B D E A K Z Q J B T J E RS_1 RS_1 RS_1 D C RS_1 E A T E B C K A S Q A RS_1 RS_1 E
              C
         34 | RS_1 RS_1 RS_1 Q K B A T E C Q K E A K Q J T D T RS_1 RS_1 Q T S Q T C K T B D T Q S T Q B T C
    )");
    // Neither S nor RS_1 is on these strips, so free spins can't reach six coins. With Z alone on
    // two reels, equal symbols on the first and third make a line of at least four: K pays 0.2,
    // not 0.08.
    reels("free", R"(
          0 | B B B K E J B Q A E C Q J D B K C D A C Q E K J C T D J C A T D E B C Q E C T E K A C
          0 | Z
          0 | B D C B D C E B C Q D C J B B E J C Q D K C E D T B A E T B A E T D E D T A C K E A D
          0 | Z
          0 | B J C Q K B A T E C Q K E A K Q J T D T B J Q T C Q T C K T B D T Q C T Q B T C
    )");
    lines(25, R"(
        run with Z  5    4    3
        B           10   2    0.4
        C           6    1.2  0.2
        D           6    1    0.2
        E           6    1    0.2
        A           1    0.2  0.08
        K           1    0.2  0.08
        Q           1    0.2  0.08
        J           1    0.2  0.08
        T           1    0.2  0.08
    )");
    anywhere(R"(
        ways  5    4   3
        S     100  15  2
    )");
    add(SpreadingWilds{.Wild = "Z", .Reels = "2 4", .IsWholeOnly = true});
    // Read as value and weight, the weights sum to 100 and the mean is (50 + 40 + 45 + 40 + 25) /
    // 100 = 2.
    add(ValuedCoins{.Coin = "RS_1", .Values = "1:50 2:20 3:15 4:10 5:5"});
    add(HoldAndRespin{.From = 6, .Count = 5, .AreRenewed = false, .Chance = "13 in 100", .FullPays = 1000});
    add(FreeSpins{.When = "ways>=3 S", .Count = "5", .More = "none", .Reels = "free"});
    add(Tips{.Says = R"(
        THREE CAMERAS ON REELS 1, 2 AND 3 WIN FREE SPINS
        SIX COMPASSES START RESPINS
    )"});
    add(Greeting{.Symbols = "S Z", .After = 2, .IsBeforeMusic = true});
    // One stop for each reel. SCATx8 gets three coins from each of the first two reels and two
    // from stop 41 on the fourth.
    presets(R"(
        FREE GAMEx3: 37 38 38 8 15, FREE GAMEx4: 37 38 38 38 12, FREE GAMEx5: 37 38 38 38 34,
        FGx3+RSx6: 37 38 38 25 1, SCATx6: 15 25 4 4 4, SCATx7: 15 25 7 4 4, SCATx8: 15 25 4 41 4,
        SCATx9: 15 25 4 25 4, SCATx10: 15 25 7 25 4, SCATx11: 15 25 13 25 4, SCATx12: 15 25 13 25 22,
        SCATx13: 15 25 13 25 21, SCATx14: 15 25 13 25 1
    )");
    tell("Z", "Stands for any symbol but cameras and compasses.");
    tell("RS_1",
         "Six or more are held, and every other cell spins again, five times. Then all compasses pay what is written "
         "on them. A full board pays 1,000 times your bet besides.");
    tell("S",
         "Three, four or five on neighbouring reels, from the first one on, pay 2, 15 or 100 times your bet and win 5 "
         "free spins, in which the second and the fourth reel are all wild. In respins they don't count.");
    returns(0.9305, 0xc487568f053b0745);
}
