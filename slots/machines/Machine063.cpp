/*
 * Sets up a five-reel machine without lines: a symbol pays when it stands on neighbouring reels
 * from the first one on, at any height. Free spins swap in a second set of strips and keep the
 * same pays. Wilds, like scatters, stand on the inner reels alone in both sets, and the pay table
 * relies on that.
 */
#include "slots/engine/parts/Machine.h"

// Animals on 1024 ways over five reels. Scatters S stand on the three inner reels; one on each of them wins free games
// with more eagles and wilds Z.
MACHINE(Machine063, "Northwind Eagles") {
    look({.Main = "#163a50",
          .Accent = "#ffd27a",
          .Buttons = "#c8321e",
          .InfoButton = "#2a7a96",
          .BackgroundMain = "#b8dccc",
          .FreeGameMain = "#4af0b8",
          .FreeGamePaper = "url(#dusk)",
          .Symbols = "* ink=#0a1c28; B-Eagle eagle; C-Lion bear; D-Wolf wolf; E-Deer stag; A-Ace a; K-King k; Q-Queen "
                     "q; J-Jack j; T-10 10; N-9 9",
          .Music = "machine_music_snow",
          .FreeGameMusic = "free_spins_music_night",
          .Tunes = ">5 >10"});
    symbols(
        "S:S-FREE_GAME Z:Z-WILD B:B-Eagle C:C-Lion D:D-Wolf E:E-Deer A:A-Ace K:K-King Q:Q-Queen J:J-Jack T:T-10 N:N-9");
    // Four rows on five reels give 4 x 4 x 4 x 4 x 4 = 1,024 ways.
    rows(4);
    // These strips carry no weights, so a symbol comes up more often only by standing there more
    // often. A block such as B B B B can fill all four rows of a reel. Scatters on a strip are at
    // least six stops apart, so a reel shows one at most.
    reels(R"(
         40 | K J T K D J A C C C K K E C K T E B B B B B E N T A D D J Q K K J Q D D J C C K Q D A N K E A J
            D T E
          3 | E K T Z A D J K K Q D T S A N K B B B B K T C A S J T E A N Z D T N K T S C T N C Q N C A N B B
            B B K
          3 | E J T Z E A D J C Q J T S A B B B B N Q K C C A S T A J Q N D T C S N T E K T B B B B J A N D T
            D N Q
          3 | E K T Z J A N K D Q K T S A K K D T S Q K J J A N S A K C N K T E D N J T D T D E E B B B B E T
            E N D
         44 | C Q N D D E T N B B B B T D N A N Q N T D A Q N T K E N Q A D D N A K T E Q A J K T A A Q A E E
            N A D
    )");
    // Compared with the strips above, Z goes from one to three on the third reel and from one to
    // two on the fourth, and the first reel gets a second block of B. The last strip is the same
    // in both sets.
    reels("free", R"(
          0 | K J T K D N A C C C K K E C K T E B B B B B B N T A D D J Q K K T Q D D J C C B B B B N K E A J
            D T E
          0 | E K T Z A D J B B B B T S A N K B B B B K T C A S J T E A N Z D T N K T S C T N C Q N C A N B B
            B B K
          0 | E J T Z E A B B B B J T S A B B B B N Q K C C A S T A J Q Z D T C S N T E K T B B B B J A N D Z
            D N Q
          0 | E K T Z J A N K D Q K T S A K K D T S Q K J J A N S A K C B B B B D N J Z D T D E E B B B B E T
            E N D
          0 | C Q N D D E T N B B B B T D N A N Q N T D A Q N T K E N Q A D D N A K T E Q A J K T A A Q A E E
            N A D
    )");
    // Matching cells multiply from reel to reel: two B on the first, one on the second and three
    // on the third make 2 x 1 x 3 = 6 ways, which pay 6 x 0.4 = 2.4. Z needs no row of its own,
    // because the first reel has none and wilds alone can't form a win.
    anywhere(R"(
        ways with Z  5    4    3     2
        B            4    1    0.4   0.1
        C            3    0.6  0.3   -
        D            2.5  0.5  0.2   -
        E            2.5  0.5  0.2   -
        A            2    0.4  0.1   -
        K            2    0.4  0.1   -
        Q            1.5  0.3  0.1   -
        J            1.5  0.3  0.1   -
        T            1    0.2  0.08  -
        N            1    0.2  0.08  -
    )");
    anywhere("Sx3  1  any=3  S");
    // The same three scatters also pay 1 by the rule above, besides starting the round.
    add(FreeSpins{.When = "any=3 S", .Count = "8", .Reels = "free"});
    tell("Z-WILD", "Stands for any animal, letter or number.");
    tell("S-FREE_GAME", "Lands on the three middle reels. Three of them win 8 free spins.");
    returns(0.9316, 0x5b16c2fc73f1b2c5);
}
