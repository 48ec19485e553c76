/*
 * Sets up a machine of three reels that pays for symbols anywhere in sight instead of on lines.
 * Scatters lead from the base strips to free spins on the strips named free, where the plain wild
 * gives way to wilds with a factor. Two parts that work in free spins alone draw these wilds and
 * apply their factors.
 */
#include "slots/engine/parts/Machine.h"

// 64 ways over three reels. Three scatters S win free spins, in which two of them win more; there each wild in sight
// doubles or triples all ways.
MACHINE(Machine077, "Midnight Masquerade") {
    look({.Main = "#4a1456",
          .Accent = "#ffd060",
          .Buttons = "#c81e6a",
          .InfoButton = "#16988e",
          .BackgroundMain = "#ffeecc",
          .FreeGameMain = "#ff7ab8",
          .Symbols = "* ink=#1c0628; PIC1 mask; PIC2 jester; PIC3 rose; PIC4 fan; PIC5 goblet; TEN 10",
          .Music = "machine_music_night",
          .FreeGameMusic = "free_spins_music_night",
          .Tunes = "PIC1:3 >1 5 15",
          .FeaturesTurnQuietly = true});
    symbols("P1:PIC1 P2:PIC2 P3:PIC3 P4:PIC4 P5:PIC5 A K Q J T:TEN S:SCATTER W:WILD W2:WILD2X=2* W3:WILD3X=3*");
    group("WILDS", "W W2 W3");
    // Four rows on three reels make the 4 x 4 x 4 = 64 ways.
    rows(4);
    reels(R"(
         33 | K A A P5 S J P2 T P1 P1 J P3 P3 Q J P2 K A Q J S K T Q P5 J P5 T Q P4 P4 K A S J P4 P4 K Q Q S
            T T J P3 P3 J K P4 A P2 T P3 K T K P5 P5 K J K S Q J K Q P1 Q P1 P1 Q P2 P2 Q A J A P4 Q P5 J
            P5 P2
         57 | Q P3 A J P2 T T J P5 Q A T S J P2 P2 T T P5 J P5 K T Q J Q P3 P3 T S Q A T T A P5 P4 T T P4 Q J
            Q Q J S T P4 P4 S Q Q W K T A A P1 P1 J P1 P3 P2 P2 A K K P4 T T J
         55 | P4 P4 A P3 P3 P5 P5 J P2 P2 K T P5 K K P4 P3 J P3 K A A T T J K A A Q P4 P4 T P2 P2 P1 K P1 P1
            P5 Q P1 P1 P4 P1 J P5 P5 S A Q K S A P4 P4 Q W P3 K J P1 P1 P2 S P3 P2 P2 P4 T A P3 P3 K Q K Q
            J P5 P4 P3 P3 Q K P2 A P5 P5 T P3 P1 P1 P5 P5 P2 P2 A P2 J P5 P5 S A P3 T P5 A
    )");
    // W2 and W3 stand once each on the last two reels and not on the first, so a way cannot
    // consist of wilds alone.
    reels("free", R"(
          0 | K A A P5 S J P1 T P1 P1 J P3 P3 Q J P2 K A Q J S K T Q P5 J P5 T Q P4 P4 K A S J P4 P4 K Q Q S
            T T J P3 P3 P1 P1 P4 P1 P2 T P3 K T K P5 P5 K J K S Q J K Q P1 Q P1 P1 Q P2 P2 P2 A J A P4 Q P5
            J P5 P2
          0 | Q P3 A J P2 T T J P5 Q A T S J P2 P2 T T P5 J P5 K T W2 J Q P3 P3 T S Q P1 P1 T P1 P5 P4 T T P4
            Q J Q Q J S T P4 P4 S Q Q W3 K T A A P1 P1 P1 A P3 P2 P2 A K K P4 T T J
          0 | P4 P4 A P3 P3 P5 P5 J P2 P2 K T P5 K K P4 P3 J P3 K A A T T J K A A Q P4 P4 T W2 P2 P1 K P1 P1
            P5 Q P1 P1 P4 P1 J P5 P5 S A Q K S A P4 P4 Q W3 P3 K J P1 P1 P2 S P3 P2 P2 P4 T A P3 P3 K Q K Q
            J P5 P4 P3 P3 Q K P2 A P5 P5 T P3 P1 P1 P5 P5 P2 P2 A P2 J P5 P5 S A P3 T P5 A
    )");
    // Ways multiply over the reels: two P1 on the first, a wild on the second and three P1 on the
    // last make 2 x 1 x 3 = 6 ways of PIC1_3.
    anywhere(R"(
        PIC1_3  4    ways=3  WILDS P1
        PIC1_2  0.5  ways=2  WILDS P1
        PIC2    3    ways=3  WILDS P2
        PIC3    2    ways=3  WILDS P3
        PIC4    1.5  ways=3  WILDS P4
        PIC5    1.5  ways=3  WILDS P5
        A       1    ways=3  WILDS A
        K       1    ways=3  WILDS K
        Q       0.4  ways=3  WILDS Q
        J       0.4  ways=3  WILDS J
        10      0.2  ways=3  WILDS T
    )");
    anywhere("SCATTER x3  2  any=3  S");
    // When lets two scatters through for the sake of More, which gives 3 spins for them. Count has
    // an entry for three only, so two in the base game win nothing.
    add(FreeSpins{.When = "any>=2 S", .Count = "3:8", .More = "2:3 3:8", .Reels = "free"});
    add(DrawnSymbols{.Places = "W2 W3", .Draws = "W2:2 W3:3", .In = "FreeSpins"});
    // Here the numbers are factors, and a wild counts even if it is in no winning way. Four rows
    // never show both wilds of one reel, so the most is a W3 on each of the last two reels, 3 x 3
    // = 9. Scatter wins stay as they are.
    add(WildFactors{.Wilds = "W2:2 W3:3", .Except = "SCATTER", .AreAllInSight = true, .In = "FreeSpins"});
    presets(R"(
        FREE SPINS: 4 12 51, MEGA WIN: 67 58 35, SUPER WIN: 67 59 36, BIG WIN: 69 60 36
    )");
    tell("WILD", "Stands for any symbol but the scatter.");
    tell("WILD2X WILD3X", "Land in free spins, where they also multiply all wins of the spin but those of scatters.");
    tell("SCATTER", "Three of them win 8 free spins. In free spins, two win 3 more and three win 8 more.");
    returns(0.9360, 0xfcef1ef1918a99dc);
}
