/*
 * Declares a five-reel game as data: symbols, strips and pay tables first, then parts that refer
 * to one another by name. ActiveReels chooses the lit reels, and the first ValuedCoins pays in the
 * base game on those alone. In free spins FreeCoins takes its place without that limit. Both coin
 * tables can name a tier of Jackpots, so a coin is worth either a number or a jackpot.
 */
#include "slots/engine/parts/Machine.h"

// 50 lines over five reels. Coins come in stacks of three and pay on the reels whose lamps are lit, in free spins on
// all. Some of them win a jackpot.
MACHINE(Machine133, "Lamplighter Lane") {
    look({.Main = "#14284a",
          .Accent = "#ffd070",
          .Buttons = "#c8452a",
          .InfoButton = "#1f7a86",
          .BackgroundMain = "#ffb070",
          .FreeGameMain = "#ff8ab0",
          .Symbols = "* ink=#1a1430; C coin",
          .Music = "machine_music_night",
          .FreeGameMusic = "free_spins_music_night",
          .Tunes = "A1:3 A2:3 Z:3 5 10"});
    symbols("Z A1 A2 A3 A4 K Q J T N S C*");
    // Reels 1 to 4 carry one stack of three C and reel 5 carries two. Reel 1 has no Z, and the
    // table of lines has no row for Z either.
    reels(R"(
          7 | A3 K A1 T A4 N C C C K J A1 Q A4 K S T A1 K A4 Q A1 K Q A4 K S Q J A4 N A3 T A2 N A1 T A3 J A2 N A3 J A1
              K A2 T A4 N A3 T A1 Q A4 J S T J A4 K Q A2 K A4 N A1 T A3 J A2 N A3 J N A1 T A4 N A1 Q A3 J A2 N A3 J A1
              K A2 T A4 N A3 J T A3 J A1 K A2 T A4 N A2
          4 | K A2 J Z N A2 J A3 N J A4 N A1 T Q A3 J A4 K A2 Q S N T A2 N A1 J T Z K A2 J A1 T Z J A3 N J A4 N A1 T Q
              A3 J A4 K A2 J S Q T A2 N A1 J K A3 K A2 J A1 Q Z K A2 N J A4 N A1 T Q A3 N C C C J A3 Q T S N A1 J A2 N
              A4 K A2 J A2 N A4 K
         32 | T N A4 K J A3 Q A2 K Z J A3 K A1 Q A4 K A2 N A1 Q Z J A3 N A4 K T A3 Q A2 K S J A3 N A1 Q A2 K Z N A1 J
              T A3 N A1 J S T A4 Q Z T A4 N Q A1 N A4 K T A3 Q A2 N A1 J A3 K A1 Q A2 K T N A1 T A3 J T A1 J S T A4 Q
              Z T A3 K Q C C C J A1 N S Q A4 K Z T A3 K Q A4 T A3 K Q A4
         11 | J T A3 K T A3 K A1 Q N A2 K A1 T Z N A3 Q A2 T J S T J A3 Q T C C C K A2 N A4 K T A4 N T J A1 N Q A1 J K
              Q A1 K N A2 K A1 T Z N A3 Q A2 T J S T J K A3 T J A4 Q K A2 N A4 K T A4 N S J A2 N T A1 N A2 Q A1 K N A2
              K A1 K Z T A3 N A2 T J S T N J A3 T J A2 Q K A1 N A4 K T A4 N J A2 N Q
          4 | T Q J C C C T A2 K A3 T A1 K Q S N A3 T A4 Q Z K A2 N Q A4 J A3 T K A2 T Q A1 T A2 J A4 N K S Q J A3 T Z
              Q A2 N J A2 K A3 T K Z Q J A4 T Z Q N A2 K Q S N A3 T K A4 Q A1 K A2 N T A4 N J A3 K A4 T J A1 Q T S K J
              A3 N Z J N A2 N J A4 K A3 T N A1 Q J A3 T K Q A2 N Q S N A3 T K A4 Q A1 J A2 N C C C J A3 T K A4
    )");
    lines(50, R"(
        run with Z  5    4    3
        A1          4    1    0.3
        A2          2    0.8  0.2
        A3          2    0.6  0.2
        A4          2    0.6  0.2
        K           1.5  0.4  0.1
        Q           1    0.3  0.1
        J           1    0.3  0.1
        T           1    0.2  0.1
        N           1    0.2  0.1
    )");
    anywhere(R"(
        any  5    4    3
        S    20   10   3
    )");
    // The digits name the lit reels, and the number after the colon is the weight of that set. All
    // sets of two or more reels are listed, 1194 in sum: 1000 for the pairs, 150 for the threes,
    // 40 for the fours and 4 for all five. Weights depend only on the size of a set, so each reel
    // is lit equally often, 526 times in 1194.
    add(ActiveReels{.Sets = "12:100 13:100 14:100 15:100 23:100 24:100 25:100 34:100 35:100 45:100 123:15 "
                            "124:15 134:15 234:15 125:15 135:15 235:15 145:15 245:15 345:15 1234:8 1235:8 "
                            "1245:8 1345:8 2345:8 12345:4"});
    // Three S pay 3 by the table above and bring 8 spins here as well.
    add(FreeSpins{.When = "any>=3 S", .Count = "3:8 4:15 5:20"});
    add(NudgedStacks{.Wild = "C", .IsAfterPays = true, .In = "FreeSpins"});
    add(Jackpots{.Tiers = "MINI 20 0.004, MINOR 100 0.003, MAJOR 600 0.0025, GRAND 1000 0.0005"});
    // The words among the values must match the tiers of Jackpots. The weights add up to 1201986,
    // so a coin bears GRAND 6 times in that many, about once in 200000.
    add(ValuedCoins{.Coin = "C",
                    .Values = "1:510000 2:400000 3:200000 4:35000 5:20000 10:10000 15:2000 20:1800 50:1600 "
                              "MINI:18000 MINOR:3500 MAJOR:80 GRAND:6",
                    .In = "base",
                    .Pays = true,
                    .On = "ActiveReels"});
    // A second part of the same type needs a name of its own. Only the weight of the value 1
    // differs from the base table, 442000 instead of 510000, which makes all the other values
    // slightly likelier.
    add(ValuedCoins{.Name = "FreeCoins",
                    .Coin = "C",
                    .Values = "1:442000 2:400000 3:200000 4:35000 5:20000 10:10000 15:2000 20:1800 50:1600 "
                              "MINI:18000 MINOR:3500 MAJOR:80 GRAND:6",
                    .In = "FreeSpins",
                    .Pays = true});
    add(Tips{.Says = R"(
        COINS PAY ONLY BELOW A LIT LAMP
        IN FREE SPINS ALL LAMPS ARE LIT
    )"});
    add(Greeting{.Symbols = "*", .IsBeforeMusic = true});
    // Stops count from 0 and name the middle row. On reel 1 the coins fill stops 6 to 8, so 7
    // shows the whole stack. Any change to a strip shifts these numbers.
    presets(R"(
        3xFG: 15 21 32 19 16, 4xFG: 15 21 32 61 12, 5xFG: 15 21 32 61 66
        3xCOIN: 7 8 9 2 41, 6xCOIN: 7 78 9 2 41, 9xCOIN: 7 78 94 2 41, 12xCOIN: 7 78 94 28 41, 15xCOIN: 7 78 94 28 4
        3xFG+3xCOIN: 15 4 32 61 4, 3xFG+3xCOIN_FREE: 16 4 32 61 4
    )");
    tell("Z", "Stands for any symbol on a line but coins and watches.");
    tell("C",
         "Each coin pays what is written on it if the lamp above its reel is lit. MINI, MINOR, MAJOR and GRAND win the "
         "jackpot of that name.");
    tell("S",
         "Three, four or five of them, wherever they land, win 8, 15 or 20 free spins. In these all lamps are lit, and "
         "reels that show a part of a stack of coins move on until all of it is in sight.");
    returns(0.9420, 0x22c065b302ec6466);
}
