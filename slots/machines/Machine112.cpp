/*
 * Builds a machine of five reels whose moss hides coins, and holds the whole feature of these
 * coins: the data, the rule that decides and the show that presents. WellsRule works in the order
 * begin, reveal, collect, end and keeps what the wells have gathered between spins. Each outcome
 * goes into a WellsWoken, together with a copy of the wells as they stood after collecting, and
 * WellsShow plays the spin from that record. Which wells have won the free spins is remembered
 * until the last of these, and only then are they emptied. Wells::make ties rule and show
 * together.
 */
#include <algorithm>
#include <cmath>

#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/base/Format.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/CoveredReels.h"
#include "slots/engine/dress/PrizeFlight.h"
#include "slots/engine/game/GameWidget.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/kit/SymbolLook.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/FreeSpinsRule.h"
#include "slots/engine/parts/JackpotsRule.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/FixedDraw.h"
#include "slots/engine/win/ProgressiveJackpotCounter.h"

namespace pyxa {
namespace {

// Whatever lies on moss is the same in all of a spin. In paid spins it may hold coins for three wells: the first adds a
// free spin to those that can be won, the second raises a jackpot, the third clears a low symbol off the free spins'
// reels. Each coin may also win the free spins, and what its well has gathered holds for these. With a coin of the
// second kind they bring tokens of the jackpots: who has all of one wins it.
struct Wells {
    std::string_view Name = "Wells";
    std::string_view Moss;     // the placeholder on the strips
    std::string_view Symbols;  // that it stands for; the third well clears them from the end
    std::string_view Coins;    // how many fall, at most as many as there are mossy places
    // Needs three entries, since the number of coins picks one. Of each only the third word is
    // read: "1 in 21" gives 21.
    std::string_view Chances;  // that one, two, three coins win the free spins: "1 in 21, 1 in 16, 1 in 9"
    std::string_view Raises;   // of a jackpot, in bets
    // Each must also be a tier of Jackpots, because join asks there for its worth.
    std::string_view Raised;   // the jackpots that the second well raises
    // How many tokens a free spin brings, as number and weight: with "0:650 1:200 2:100 3:50", 350
    // of 1000 draws bring at least one.
    std::string_view TokenCounts;
    std::string_view Tokens;  // "MINI: 250 1000, MINOR: 100 1000": of each jackpot, how easily each is found
    // Needs three entries like Chances, picked in the same way.
    std::string_view Music;   // of the free spins that one, two, three coins win

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Fifty lines. All that lies on moss is the same, and the coins that it hides wake three wells.
MACHINE(Machine112, "Three Whispering Wells") {
    look({.Main = "#2a5a3e",
          .Accent = "#d0ffc0",
          .Buttons = "#c0407a",
          .InfoButton = "#2a7ac0",
          .BackgroundMain = "#b8f0c0",
          .FreeGameMain = "#c8a8ff",
          .Symbols = "* ink=#0e2a1e; MYST moss",
          .Music = "machine_music_blossom",
          .FreeGameMusic = "free_spins_music",
          .Tunes = "PIC1 PIC2 5 10"});
    symbols("WILD PIC1 PIC2 PIC3 PIC4 PIC5 A K Q J TEN MYST COIN1 COIN2 COIN3");
    // The runs of MYST let moss fill several neighbouring places of a reel.
    reels(R"(
         35 | TEN PIC5 Q PIC2 K PIC1 TEN PIC4 Q A PIC4 TEN PIC3 J A PIC2 K PIC3 Q TEN PIC5 Q K PIC3 Q TEN PIC1 Q MYST
              MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST TEN PIC4 Q PIC2 J PIC4 J PIC5 K A
              PIC5 K PIC1 Q PIC3 A PIC1 K PIC2 J PIC1 Q PIC3 TEN PIC5 A PIC3 Q PIC2 A PIC5 TEN K PIC1 TEN PIC4 A Q
              PIC1 TEN PIC3 J TEN PIC2 K PIC3 Q PIC5 TEN PIC3 A PIC2 K PIC5 Q TEN PIC2
         35 | PIC4 Q PIC2 J PIC1 J A PIC3 J WILD K PIC2 J PIC1 K PIC1 J PIC2 K WILD Q PIC5 A Q PIC4 J WILD K PIC5 J
              PIC1 K MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST Q PIC2 Q PIC4 J PIC4
              Q TEN WILD J K PIC5 J PIC3 A TEN PIC4 A K PIC2 J PIC5 K TEN WILD Q K PIC3 K PIC2 J PIC3 K TEN WILD J
              PIC1 A Q PIC2 Q PIC5 J
         35 | PIC1 K PIC2 Q PIC3 J PIC4 A WILD K J PIC2 Q PIC3 A PIC2 K WILD J PIC3 TEN PIC1 J PIC2 Q J MYST MYST
              MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST K Q PIC4 TEN K PIC4 J PIC1 J PIC3 K J
              PIC2 A WILD Q PIC3 TEN PIC4 A PIC2 K PIC1 Q PIC3 TEN K PIC5 K J WILD Q PIC3 A PIC4 Q PIC3 J PIC4 Q PIC3
              TEN A WILD K J PIC5 Q PIC3 A PIC4 Q PIC3 TEN PIC4 Q
         45 | TEN PIC3 J PIC2 PIC4 TEN PIC5 Q PIC2 K PIC3 A PIC2 K WILD J PIC1 TEN PIC4 J PIC2 K PIC3 A K PIC1 J A
              WILD Q PIC2 TEN PIC3 K PIC4 Q PIC2 TEN PIC1 Q MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST
              MYST MYST MYST MYST MYST MYST PIC1 A PIC3 TEN PIC1 Q PIC4 TEN PIC1 Q PIC5 TEN PIC1 A PIC4 TEN PIC1 Q A
              WILD K Q PIC5 TEN PIC1 A PIC5 TEN PIC1
         45 | TEN PIC4 A PIC2 J PIC3 K WILD Q A PIC2 J PIC3 Q PIC5 K Q PIC4 K PIC1 TEN WILD Q A PIC4 K PIC1 TEN PIC3
              Q K PIC2 A PIC4 J WILD K PIC5 TEN PIC2 Q PIC4 J TEN MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST
              MYST MYST MYST MYST Q J PIC2 TEN PIC5 K WILD J PIC1 A PIC3 K TEN PIC5 A PIC2 J PIC5 A PIC1 Q K PIC2 J
              PIC3 Q PIC5 K Q WILD K PIC1 TEN PIC3 Q A PIC4 K PIC1 TEN PIC3 Q K PIC2 A PIC4 J PIC1
    )");
    // Played as long as no symbol is cleared. It is as long as the paid set and differs from it
    // only in some places where one of them has a wild and the other a picture.
    reels("free", R"(
          0 | TEN PIC5 Q PIC2 K PIC1 TEN PIC4 Q A PIC4 TEN PIC3 J A PIC2 K PIC3 Q TEN PIC5 Q K PIC3 Q TEN PIC1 Q MYST
              MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST TEN PIC4 Q PIC2 J PIC4 J PIC5 K A
              PIC5 K PIC1 Q PIC3 A PIC1 K PIC2 J PIC1 Q PIC3 TEN PIC5 A PIC3 Q PIC2 A PIC5 TEN K PIC1 TEN PIC4 A Q
              PIC1 TEN PIC3 J TEN PIC2 K PIC3 Q PIC5 TEN PIC3 A PIC2 K PIC5 Q TEN PIC2
          0 | PIC4 Q PIC2 J PIC1 J A PIC3 J WILD K PIC2 J PIC1 K WILD J PIC2 K PIC4 Q PIC5 A Q PIC4 J PIC3 K PIC5 J
              PIC1 K MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST Q PIC2 Q PIC4 J PIC4
              Q TEN PIC4 J K PIC5 J PIC3 A TEN PIC4 A K PIC2 J PIC5 K TEN WILD Q K PIC3 K PIC2 J PIC3 K TEN PIC2 J
              PIC1 A Q PIC2 Q PIC5 J
          0 | PIC1 K PIC2 Q PIC3 J PIC4 A WILD K J PIC2 Q WILD A PIC2 K PIC5 J PIC3 TEN PIC1 J PIC2 Q J MYST MYST
              MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST K Q PIC4 TEN K PIC4 J PIC1 J WILD K J
              PIC2 A PIC5 Q PIC3 TEN PIC4 A PIC2 K PIC1 Q PIC3 TEN K PIC5 K J WILD Q PIC3 A PIC4 Q PIC3 J PIC4 Q PIC3
              TEN A PIC2 K J PIC5 Q PIC3 A PIC4 Q PIC3 TEN PIC4 Q
          0 | TEN PIC3 J PIC2 PIC4 TEN PIC5 Q PIC2 K PIC3 A PIC2 K WILD J PIC1 TEN PIC4 J PIC2 K PIC3 A K PIC1 J A
              PIC4 Q PIC2 TEN PIC3 K PIC4 Q PIC2 TEN PIC1 Q MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST
              MYST MYST MYST MYST MYST MYST PIC1 A PIC3 TEN PIC1 Q PIC4 TEN PIC1 Q PIC5 TEN PIC1 A PIC4 TEN PIC1 Q A
              WILD K Q PIC5 TEN PIC1 A PIC5 TEN PIC1
          0 | TEN PIC4 A PIC2 J PIC3 K WILD Q A PIC2 J PIC3 Q PIC5 K Q PIC4 K PIC1 TEN PIC3 Q A PIC4 K PIC1 TEN PIC3
              Q K PIC2 A PIC4 J PIC1 K PIC5 TEN PIC2 Q PIC4 J TEN MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST
              MYST MYST MYST MYST Q J PIC2 TEN PIC5 K WILD J PIC1 A PIC3 K TEN PIC5 A PIC2 J PIC5 A PIC1 Q K PIC2 J
              PIC3 Q PIC5 K Q PIC4 K PIC1 TEN PIC3 Q A PIC4 K PIC1 TEN PIC3 Q K PIC2 A PIC4 J PIC1
    )");
    // From here on each set leaves out one more symbol, in the order in which WellsRule::cleared
    // names them: TEN, then J, Q, K, A and, in free6, PIC5. The weights of what moss hides drop
    // the same symbols, so the strips and the order of Symbols must be changed together.
    reels("free1", R"(
          0 | PIC5 Q PIC2 K PIC1 PIC4 Q A PIC4 PIC3 J A PIC2 K PIC3 Q PIC5 Q K PIC3 A PIC1 Q MYST MYST MYST MYST MYST
              MYST MYST MYST MYST MYST MYST MYST PIC4 Q PIC2 J PIC4 J PIC5 K A PIC5 K PIC1 Q PIC3 A PIC1 K PIC2 J
              PIC1 Q PIC3 PIC5 A PIC3 Q PIC2 A PIC5 K PIC1 PIC4 A Q PIC1 PIC3 J PIC2 K PIC3 Q PIC5 PIC3 A PIC2 K PIC5
              Q PIC2
          0 | PIC4 Q PIC2 J PIC1 J A PIC3 J WILD K PIC2 J PIC1 K WILD J PIC2 K PIC4 Q PIC5 A Q PIC4 J PIC3 K PIC5 J
              PIC1 K MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST Q PIC2 Q PIC4 J PIC4 Q PIC4 J K PIC5
              J PIC3 A PIC4 A K PIC2 J PIC5 K WILD Q K PIC3 K PIC2 J PIC3 K PIC2 J PIC1 A Q PIC2 Q PIC5 J
          0 | PIC1 K PIC2 Q PIC3 J PIC4 A WILD K J PIC2 Q WILD A PIC2 K PIC5 J PIC3 PIC1 J PIC2 Q J MYST MYST MYST
              MYST MYST MYST MYST MYST MYST MYST MYST MYST K Q PIC4 K PIC4 J PIC1 J PIC3 K J WILD A PIC5 Q PIC3 PIC4
              A PIC2 K PIC1 Q PIC3 K PIC5 K J WILD Q PIC3 A PIC4 Q PIC3 J PIC4 Q PIC3 A PIC2 K J PIC5 Q PIC3 A PIC4 Q
              PIC3 PIC4 Q
          0 | PIC3 J PIC2 PIC4 PIC5 Q PIC2 K PIC3 A PIC2 K WILD J PIC1 PIC4 J PIC2 K PIC3 A K PIC1 J A PIC4 Q PIC2
              PIC3 K PIC4 Q PIC2 PIC1 Q MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST PIC1 A
              PIC3 PIC1 Q PIC4 PIC1 Q PIC5 PIC1 A PIC4 PIC1 Q A WILD K Q PIC5 PIC1 A PIC5 PIC1
          0 | PIC4 A PIC2 J PIC3 K WILD Q A PIC2 J PIC3 Q PIC5 K Q PIC4 K PIC1 PIC3 Q A PIC4 K PIC1 PIC3 Q K PIC2 A
              PIC4 J PIC1 K PIC5 PIC2 Q PIC4 J MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST Q J PIC2 PIC5 K
              WILD J PIC1 A PIC3 K PIC5 A PIC2 J PIC5 A PIC1 Q K PIC2 J PIC3 Q PIC5 K Q PIC4 K PIC1 PIC3 Q A PIC4 K
              PIC1 PIC3 Q K PIC2 A PIC4 J PIC1
    )");
    reels("free2", R"(
          0 | PIC5 Q PIC2 K PIC1 PIC4 Q A PIC4 PIC3 A PIC2 K PIC3 Q PIC5 Q K PIC3 A PIC1 Q MYST MYST MYST MYST MYST
              MYST MYST MYST MYST MYST PIC4 Q PIC2 PIC4 PIC5 K A PIC5 K PIC1 Q PIC3 A PIC1 K PIC2 PIC1 Q PIC3 PIC5 A
              PIC3 Q PIC2 A PIC5 K PIC1 PIC4 A Q PIC1 PIC3 PIC2 K PIC3 Q PIC5 PIC3 A PIC2 K PIC5 Q PIC2
          0 | PIC4 Q PIC2 PIC1 A PIC3 WILD K PIC2 PIC1 K PIC1 PIC2 K WILD Q PIC5 A Q PIC4 PIC3 K PIC5 PIC1 K MYST
              MYST MYST MYST MYST MYST MYST MYST MYST MYST Q PIC2 Q PIC4 PIC4 Q PIC4 K PIC5 PIC3 A PIC4 A K PIC2 PIC5
              K WILD Q K PIC3 K PIC2 PIC3 K PIC2 PIC1 A Q PIC2 Q PIC5
          0 | PIC1 K PIC2 Q PIC3 PIC4 A WILD K PIC2 Q WILD A PIC2 K PIC5 PIC3 PIC1 PIC2 Q MYST MYST MYST MYST MYST
              MYST MYST MYST MYST MYST K Q PIC4 K PIC4 PIC1 WILD K PIC2 A PIC5 Q PIC3 PIC4 A PIC2 K PIC1 Q PIC3 K
              PIC5 K WILD Q PIC3 A PIC4 Q PIC3 PIC4 Q PIC3 A PIC2 K PIC5 Q PIC3 A PIC4 Q PIC3 PIC4 Q
          0 | PIC3 PIC2 PIC4 PIC5 Q PIC2 K PIC3 A PIC2 K WILD PIC1 PIC4 PIC2 K PIC3 A K PIC1 A PIC4 Q PIC2 PIC3 K
              PIC4 Q PIC2 PIC1 Q MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST PIC1 A PIC3 PIC1 Q PIC4
              PIC1 Q PIC5 PIC1 A PIC4 PIC1 Q A WILD K Q PIC5 PIC1 A PIC5 PIC1
          0 | PIC4 A PIC2 PIC3 K WILD Q A PIC2 PIC3 Q PIC5 K Q PIC4 K PIC1 PIC3 Q A PIC4 K PIC1 PIC3 Q K PIC2 A PIC4
              PIC1 K PIC5 PIC2 Q PIC4 MYST MYST MYST MYST MYST MYST MYST MYST MYST Q PIC2 PIC5 K WILD PIC1 A PIC3 K
              PIC5 A PIC2 PIC5 A PIC1 Q K PIC2 PIC3 Q PIC5 K Q PIC4 K PIC1 PIC3 Q A PIC4 K PIC1 PIC3 Q K PIC2 A PIC4
              PIC1
    )");
    reels("free3", R"(
          0 | PIC5 PIC2 K PIC1 PIC4 A PIC4 PIC3 A PIC2 K PIC3 PIC5 K PIC3 A PIC1 MYST MYST MYST MYST MYST MYST MYST
              MYST PIC4 PIC2 PIC4 PIC5 K A PIC5 K PIC1 PIC3 A PIC1 K PIC2 PIC1 PIC3 PIC5 A PIC3 PIC2 A PIC5 K PIC1
              PIC4 A PIC1 PIC3 PIC2 K PIC3 PIC5 PIC3 A PIC2 K PIC5 PIC2
          0 | PIC4 PIC2 PIC1 A PIC3 WILD K PIC2 PIC1 K PIC1 WILD K PIC4 PIC5 A PIC4 PIC3 K PIC5 PIC1 K MYST MYST MYST
              MYST MYST MYST MYST MYST PIC2 PIC4 PIC4 PIC4 K PIC5 PIC3 A PIC4 A K PIC2 PIC5 K WILD K PIC3 K PIC2 PIC3
              K PIC2 PIC1 A PIC2 PIC5
          0 | PIC1 K PIC2 PIC3 PIC4 A WILD K PIC2 PIC3 A PIC2 K PIC5 PIC3 PIC1 PIC2 MYST MYST MYST MYST MYST MYST
              MYST MYST K PIC4 K PIC4 PIC1 PIC3 K PIC2 A PIC5 WILD PIC4 A PIC2 K PIC1 PIC3 K PIC5 K WILD PIC3 A PIC4
              PIC3 PIC4 PIC3 A PIC2 K PIC5 PIC3 A PIC4 PIC3 PIC4
          0 | PIC3 PIC2 PIC4 PIC5 PIC2 K PIC3 A PIC2 K WILD PIC1 PIC4 PIC2 K PIC3 A K PIC1 A PIC4 PIC2 PIC3 K PIC4
              PIC2 PIC1 MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST PIC1 A PIC3 PIC1 PIC4 PIC1 PIC5 PIC1 A PIC4
              PIC1 A WILD K PIC5 PIC1 A PIC5 PIC1
          0 | PIC4 A PIC2 PIC3 K WILD A PIC2 PIC3 PIC5 K PIC4 K PIC1 PIC3 A PIC4 K PIC1 PIC3 K PIC2 A PIC4 PIC1 K
              PIC5 PIC2 PIC4 MYST MYST MYST MYST MYST MYST MYST PIC2 PIC5 K WILD PIC1 A PIC3 K PIC5 A PIC2 PIC5 A
              PIC1 K PIC2 PIC3 PIC5 K PIC4 K PIC1 PIC3 A PIC4 K PIC1 PIC3 K PIC2 A PIC4 PIC1
    )");
    reels("free4", R"(
          0 | PIC5 PIC2 PIC1 PIC4 A PIC4 PIC3 A PIC2 PIC3 PIC5 PIC3 A PIC1 MYST MYST MYST MYST MYST MYST MYST MYST
              PIC4 PIC2 PIC4 PIC5 A PIC5 PIC1 PIC3 A PIC1 PIC2 PIC1 PIC3 PIC5 A PIC3 PIC2 A PIC5 PIC1 PIC4 A PIC1
              PIC3 PIC2 PIC3 PIC5 PIC3 A PIC2 PIC5 PIC2
          0 | PIC4 PIC2 PIC1 A PIC3 WILD PIC2 PIC1 PIC1 PIC2 PIC4 WILD A PIC4 PIC3 PIC5 PIC1 MYST MYST MYST MYST MYST
              MYST MYST MYST PIC2 PIC4 PIC4 PIC4 PIC5 PIC3 A PIC4 A PIC2 PIC5 WILD PIC3 PIC2 PIC3 PIC2 PIC1 A PIC2
              PIC5
          0 | PIC1 PIC2 PIC3 PIC4 A WILD PIC2 PIC3 A PIC2 PIC5 PIC3 PIC1 PIC2 MYST MYST MYST MYST MYST MYST MYST MYST
              PIC4 PIC4 PIC1 PIC3 PIC2 A PIC5 PIC3 WILD A PIC2 PIC1 PIC3 PIC5 WILD PIC3 A PIC4 PIC3 PIC4 PIC3 A PIC2
              PIC5 PIC3 A PIC4 PIC3 PIC4
          0 | PIC3 PIC2 PIC4 PIC5 PIC2 PIC3 A PIC2 WILD PIC1 PIC4 PIC2 PIC3 A PIC1 A PIC4 PIC2 PIC3 PIC4 PIC2 PIC1
              MYST MYST MYST MYST MYST MYST MYST MYST MYST MYST PIC1 A PIC3 PIC1 PIC4 PIC1 PIC5 PIC1 A PIC4 PIC1 A
              WILD PIC5 PIC1 A PIC5 PIC1
          0 | PIC4 A PIC2 PIC3 WILD A PIC2 PIC3 PIC5 PIC4 PIC1 PIC3 A PIC4 PIC1 PIC3 PIC2 A PIC4 PIC1 PIC5 PIC2 PIC4
              MYST MYST MYST MYST MYST MYST MYST PIC2 PIC5 WILD PIC1 A PIC3 PIC5 A PIC2 PIC5 A PIC1 PIC2 PIC3 PIC5
              PIC4 PIC1 PIC3 A PIC4 PIC1 PIC3 PIC2 A PIC4 PIC1
    )");
    reels("free5", R"(
          0 | PIC5 PIC2 PIC1 PIC4 PIC4 PIC3 PIC2 PIC3 PIC5 PIC3 PIC1 MYST MYST MYST MYST MYST MYST PIC4 PIC2 PIC4
              PIC5 PIC5 PIC1 PIC3 PIC1 PIC2 PIC1 PIC3 PIC5 PIC3 PIC2 PIC5 PIC1 PIC4 PIC1 PIC3 PIC2 PIC3 PIC5 PIC3
              PIC2 PIC5 PIC2
          0 | PIC4 PIC2 PIC1 PIC3 WILD PIC2 PIC1 PIC1 PIC2 PIC4 WILD PIC4 PIC3 PIC5 PIC1 MYST MYST MYST MYST MYST
              MYST PIC2 PIC4 PIC4 PIC4 PIC5 PIC3 PIC4 PIC2 PIC5 WILD PIC3 PIC2 PIC3 PIC2 PIC1 PIC2 PIC5
          0 | PIC1 PIC2 PIC3 PIC4 WILD PIC2 PIC3 PIC2 PIC5 PIC3 PIC1 PIC2 MYST MYST MYST MYST MYST MYST PIC4 PIC4
              PIC1 PIC3 PIC2 PIC5 PIC3 PIC4 PIC2 PIC1 PIC3 PIC5 WILD PIC3 PIC4 PIC3 WILD PIC3 PIC2 PIC5 PIC3 PIC4
              PIC3 PIC4
          0 | PIC3 PIC2 PIC4 PIC5 PIC2 PIC3 PIC2 WILD PIC1 PIC4 PIC2 PIC3 PIC1 PIC4 PIC2 PIC3 PIC4 PIC2 PIC1 MYST
              MYST MYST MYST MYST MYST MYST MYST PIC1 PIC3 PIC1 PIC4 PIC1 PIC5 PIC1 PIC4 PIC1 WILD PIC5 PIC1 PIC5
              PIC1
          0 | PIC4 PIC2 PIC3 WILD PIC2 PIC3 PIC5 PIC4 PIC1 PIC3 PIC4 PIC1 PIC3 PIC2 PIC4 PIC1 PIC5 PIC2 PIC4 MYST
              MYST MYST MYST MYST PIC2 PIC5 WILD PIC1 PIC3 PIC5 PIC2 PIC5 PIC1 PIC2 PIC3 PIC5 PIC4 PIC1 PIC3 PIC4
              PIC1 PIC3 PIC2 PIC4 PIC1
    )");
    reels("free6", R"(
          0 | PIC2 PIC1 PIC4 PIC4 PIC3 PIC2 PIC3 PIC3 PIC1 MYST MYST MYST MYST MYST PIC4 PIC2 PIC4 PIC1 PIC3 PIC1
              PIC2 PIC1 PIC3 PIC3 PIC2 PIC1 PIC4 PIC1 PIC3 PIC2 PIC3 PIC3 PIC2 PIC2
          0 | PIC4 PIC2 PIC1 PIC3 WILD PIC2 PIC1 PIC1 PIC2 PIC4 PIC4 PIC3 PIC1 MYST MYST MYST MYST MYST PIC2 PIC4
              PIC4 PIC4 PIC3 PIC4 PIC2 WILD PIC3 PIC2 PIC3 PIC2 PIC1 PIC2
          0 | PIC1 PIC2 PIC3 PIC4 WILD PIC2 PIC3 PIC2 PIC3 PIC1 PIC2 MYST MYST MYST MYST MYST PIC4 PIC4 PIC1 PIC3
              PIC2 PIC3 PIC4 PIC2 PIC1 PIC3 WILD PIC3 PIC4 PIC3 PIC4 PIC3 WILD PIC3 PIC4 PIC3 PIC4
          0 | PIC3 PIC2 PIC4 PIC2 PIC3 PIC2 WILD PIC1 PIC4 PIC2 PIC3 PIC1 PIC4 PIC2 PIC3 PIC4 PIC2 PIC1 MYST MYST
              MYST MYST MYST MYST MYST PIC1 PIC3 PIC1 PIC4 PIC1 PIC1 PIC4 PIC1 WILD PIC1 PIC1
          0 | PIC4 PIC2 PIC3 WILD PIC2 PIC3 PIC4 PIC1 PIC3 PIC4 PIC1 PIC3 PIC2 PIC4 PIC1 PIC2 PIC4 MYST MYST MYST
              MYST PIC2 WILD PIC1 PIC3 PIC2 PIC1 PIC2 PIC3 PIC4 PIC1 PIC3 PIC4 PIC1 PIC3 PIC2 PIC4 PIC1
    )");
    // The heading gives the length of the run for each column: five PIC1 pay 4, three pay 0.4.
    lines(50, R"(
        run with WILD  5    4     3
        PIC1           4    1.5   0.4
        PIC2           3    1.2   0.3
        PIC3           3    1.2   0.3
        PIC4           2    0.8   0.25
        PIC5           2    0.8   0.25
        A              1.5  0.4   0.2
        K              1    0.25  0.1
        Q              1    0.25  0.1
        J              1    0.25  0.1
        TEN            1    0.25  0.1
    )");
    // Of 1000 draws 200 bring at least one coin. The first token of each jackpot has the smallest
    // weight and so tends to be the one that is missing: that of MEGA weighs 5, while all its six
    // weigh 3755 together.
    add(Wells{.Moss = "MYST",
              .Symbols = "PIC1:110 PIC2:110 PIC3:110 PIC4:110 PIC5:110 A:100 K:100 Q:100 J:100 TEN:100",
              .Coins = "0:800 1:110 2:60 3:30",
              .Chances = "1 in 21, 1 in 16, 1 in 9",
              .Raises = "0.2:1000 0.3:800 0.4:600 0.5:500 0.75:400 1:350 1.5:300 2:250 2.5:200 3:100 4:50 5:25",
              .Raised = "MINI MINOR MAXI MAJOR",
              .TokenCounts = "0:650 1:200 2:100 3:50",
              .Tokens = "MEGA: 5 250 500 1000 1000 1000, GRAND: 20 250 500 1000 1000, MAJOR: 100 1000 1000 1000, "
                        "MAXI: 100 1000 1000, MINOR: 100 1000, MINI: 250 1000",
              .Music = "free_spins_music free_spins_music_night gold_free_spins_music"});
    // WellsRule looks up this part and FreeSpins in join, so both have to be there. MINI to MAJOR
    // begin at 5, 10, 15 and 25 bets, the worths to which their jackpots return after the free
    // spins that the second well wins.
    add(Jackpots{.Tiers = "MINI 5, MINOR 10, MAXI 15, MAJOR 25, GRAND 100 0.0025, MEGA 500 0.001"});
    add(FreeSpins{.More = "none", .Reels = "free"});
    add(Tips{.Says = "COINS FILL THE WELLS, AND MAY WIN WHAT THEY HOLD"});
    add(Greeting{.Symbols = "*", .IsBeforeMusic = true});
    const std::string_view outcomes = R"(
        MYSTx5: 37 37 37 51 51, PIC1x3: 5 4 21 1 1, PIC1x4: 5 4 21 16 1, PIC1x5: 5 4 21 16 19, PIC2x3: 3 48 15 16 14,
        PIC2x4: 3 48 15 3 14, PIC2x5: 3 48 15 3 3, PIC3x3: 12 74 73 16 11, PIC3x4: 12 74 73 10 10,
        PIC3x5: 12 74 73 10 12, PIC4x3: 7 63 46 10 10, PIC4x4: 7 63 46 18 10, PIC4x5: 7 63 46 18 17,
        PIC5x3: 1 28 68 2 2, PIC5x4: 1 28 68 6 2, PIC5x5: 1 28 68 6 14, Ax3: 8 5 6 1 1, Ax4: 8 5 6 10 0,
        Ax5: 8 5 6 10 1, Kx3: 4 57 1 3 3, Kx4: 4 57 1 24 3, Kx5: 4 57 1 24 30, Qx3: 18 1 24 25 25,
        Qx4: 18 1 24 35 25, Qx5: 18 1 24 35 40, Jx3: 13 12 5 4 1, Jx4: 13 12 5 2 1, Jx5: 13 12 5 2 4,
        TENx3: 11 62 66 25 25, TENx4: 11 62 66 17 25, TENx5: 11 62 66 17 90
    )";
    presets(outcomes);
    // The same stops serve both sets, since these are equally long: PIC1, for one, lies at stops
    // 5, 4 and 21 in each. The sets free1 to free6 are shorter and have other symbols at many of
    // these stops.
    presets("free", outcomes);
    tell("WILD", "Stands for any picture or letter.");
    tell("MYST",
         "All moss of a spin hides the same. It may hide coins for the wells, too, and each of them may win free "
         "spins.");
    tell("COIN1",
         "Its well counts the free spins that it wins: 10 and more. Without this coin you win 7. Each bet has its "
         "own wells.");
    tell("COIN2",
         "Its well raises a jackpot. In the free spins that it wins you find tokens: all of one jackpot win it.");
    tell("COIN3", "Its well takes low symbols off the reels of the free spins that it wins.");
    returns(0.9300, 0xf8a5838cd42d6d2c);
}

namespace pyxa {
namespace {

// leastSpins is one below the smallest number that the first well can win: its coin adds one
// before the spins are awarded, which makes 10. otherSpins is the fixed number when that well has
// no part in the win.
constexpr int leastSpins = 9, mostSpins = 100, otherSpins = 7;

// What the wells have gathered at one bet.
struct WellsFilled {
    // Stays between leastSpins and mostSpins; check puts a stored number outside of them back to
    // leastSpins.
    int Spins = leastSpins;
    // In the order of the raised jackpots, and empty until check has run.
    std::vector<double> Jackpots;  // those that are raised, in bets
    int Cleared = 0;               // low symbols
    // No draw depends on these; they only set how many coins float in a well.
    std::array<int, 3> Coins{};    // by well, since it has won free spins the last time
};

using Kinds = std::array<bool, 3>;  // of coins, by well

// All that the show needs to know of one spin. The rule fills it in steps, the moss in reveal,
// coins and tokens in collect. Its copy of the wells does not change when end empties them later.
struct WellsWoken : Decision {
    Symbol Mystery = nullptr;
    std::uint64_t Mossy = 0;  // bit i: reel i shows such places
    Kinds Coins{};
    bool WinsSpins = false;                                        // with these coins
    // The token is an index into the jackpot's Weights, not the lamp that lights up for it.
    std::vector<std::pair<std::size_t, std::size_t>> Tokens = {};  // jackpot and token
    WellsFilled Wells;                                             // after this spin

    bool hasCoins() const { return Coins[0] || Coins[1] || Coins[2]; }
};

// Keeps two kinds of state apart: _wells is what has been gathered at a bet, _woken tells which
// wells have won the running free spins. Both are needed together, because a gain counts in free
// spins only if the coin of its own well has won them. The steps build on each other: begin picks
// the strips, reveal counts the mossy places, collect limits coins and tokens by that count, and
// end comes last, so that the last free spin still plays with full wells.
class WellsRule : public Deciding<WellsWoken> {
public:
    // The texts are cut into views and not copied, so what the options point to has to outlive the
    // rule, as string literals do.
    WellsRule(Rules& rules, const Wells& options)
        : Deciding(rules, options.Name),
          _options(options),
          _moss(rules.Tables.symbol(options.Moss)),
          _symbols(rules, rules.Tables.weightedSymbols(options.Symbols)),
          _coins(rules.Tables.weightedNumbers(options.Coins)),
          _raises(rules, rules.Tables.weightedNumbers(options.Raises)),
          _raised(split(options.Raised)),
          _tokenCounts(rules.Tables.weightedNumbers(options.TokenCounts)),
          _music(split(options.Music)) {
        for (std::string_view text : split(options.Chances, ",")) _chances.push_back(wholeNumber(split(text).at(2)));
        for (std::string_view text : split(options.Tokens, ",\n")) {
            const auto [jackpot, weights] = divide(text, ':');
            // The order in the text becomes the number of the jackpot, which the decisions and the
            // board of the show use as an index.
            Tokens& tokens = _tokens.emplace_back(trim(jackpot));
            for (std::string_view weight : split(weights)) tokens.Weights.push_back(wholeNumber(weight));
            tokens.AreFound.resize(tokens.Weights.size());
        }
        // Makes one list of weights for each number of cleared symbols, from 0 to 6. With ten
        // symbols and two cleared, the indices 8 and 9, J and TEN, get weight 0 and cannot be
        // drawn. There must be more symbols than MOST_CLEARED, or the last list would have nothing
        // left to draw.
        for (std::size_t cleared = 0; cleared <= MOST_CLEARED; cleared++) {
            std::vector<int> weights;
            for (std::size_t i = 0; i < _symbols.values().size(); i++)
                weights.push_back(i + cleared < _symbols.values().size() ? _symbols.weight(i) : 0);
            _mysteries.emplace_back(std::move(weights));
        }
        rules.Tables.record(options.Moss, options.Chances, options.Raised, options.Tokens);
    }

    // Weights and AreFound run in parallel, with one entry for each token. What is found lasts
    // from one free spin to the next.
    struct Tokens {
        explicit Tokens(std::string_view jackpot) : Jackpot(jackpot) {}

        std::string_view Jackpot;
        std::vector<int> Weights = {};
        std::vector<bool> AreFound = {};
    };
    const std::vector<Tokens>& tokens() const { return _tokens; }
    const std::vector<double>& first() const { return _first; }  // of the jackpots that the second well raises
    const WellsFilled& wells() const { return _wells; }
    std::string_view raised(std::size_t jackpot) const { return _raised[jackpot]; }
    bool findsTokens() const { return _woken[1]; }
    int mostCleared() const { return MOST_CLEARED; }
    // Counts from the end of the list: 0 is TEN, 5 is PIC5. The number has to stay below the count
    // of symbols.
    Symbol cleared(int number) const {
        return _symbols.values()[_symbols.values().size() - 1 - static_cast<std::size_t>(number)];
    }

    // The position in _reels is the number of cleared symbols, so "free" has to come first, and
    // each set up to "free6" has to exist.
    void prepare() override {
        _reels.push_back(_rules.Tables.reels("free"));
        for (int i = 1; i <= MOST_CLEARED; i++) _reels.push_back(_rules.Tables.reels("free" + std::to_string(i)));
    }
    // Notes what the raised jackpots are worth at first, as the lower bound for check and the
    // value to which end returns. This has to happen before check runs, which sizes the jackpots
    // by _first.
    void join(Order& order) override {
        _spins = &_rules.part<FreeSpinsRule>("FreeSpins");
        _jackpots = &_rules.part<JackpotsRule>("Jackpots");
        for (std::string_view jackpot : _raised) _first.push_back(_jackpots->worth(jackpot).value());
        order.at<&WellsRule::begin>(Step::Begin, *this);
        order.at<&WellsRule::reveal>(Step::Values, *this);
        order.at<&WellsRule::collect>(Step::Collect, *this);
        order.at<&WellsRule::end>(Step::End, *this);
    }
    // As long as the spin has no decision, moss is handed back unchanged; after that its place is
    // taken by the symbol drawn for this spin.
    Symbol passing(const Spin& spin, Symbol symbol, engine::Random&) const override {
        return symbol->is(_moss) && in(spin) ? in(spin)->Mystery : symbol;
    }

    // The values are kept under these names, so renaming one would cut it off from what is already
    // stored. The names count the wells from 1, the array from 0: Coins[0] is "Scat1Count".
    void keptPerBet(engine::Members& m) override {
        m("JackpotsProgress@arrMaxSum", _wells.Jackpots)("FGProgress", _wells.Spins)("ReplaceProgress", _wells.Cleared);
        for (std::size_t well = 0; well < _wells.Coins.size(); well++)
            m("Scat" + std::to_string(well + 1) + "Count", _wells.Coins[well]);
    }
    // Brings each value back into its range and hands the jackpots to JackpotsRule. It serves
    // stored values as well as those that end has just set back.
    void check() override {
        constexpr double most = 1000;
        if (_wells.Spins < leastSpins || _wells.Spins > mostSpins) _wells.Spins = leastSpins;
        if (_wells.Cleared < 0 || _wells.Cleared > MOST_CLEARED) _wells.Cleared = 0;
        for (int& coins : _wells.Coins) coins = std::max(coins, 0);
        _wells.Jackpots.resize(_first.size());
        for (std::size_t i = 0; i < _first.size(); i++) {
            // The range is negated as a whole so that a value which is not a number fails it, too.
            // An entry added by the resize is 0 and thus begins at its first worth, 5 bets for
            // MINI.
            if (!(_wells.Jackpots[i] >= _first[i] && _wells.Jackpots[i] <= most)) _wells.Jackpots[i] = _first[i];
            _jackpots->begin(_raised[i], _wells.Jackpots[i]);
        }
    }
    std::vector<std::string> cheats() const override {
        std::vector<std::string> all{"rnd",         "first",        "second",    "third", "first second",
                                     "first third", "second third", "all",       "spins", "no spins",
                                     "drop first",  "drop second",  "drop third"};
        for (const std::string& symbol : _symbols.cheats()) all.push_back("moss " + symbol);
        for (const std::string& bets : _raises.cheats()) all.push_back("raises " + bets);
        for (std::string_view jackpot : _raised) all.push_back("raises " + std::string(jackpot));
        all.emplace_back("tokens rnd");
        for (const Tokens& tokens : _tokens) all.push_back("tokens " + std::string(tokens.Jackpot));
        return all;
    }
    // What is chosen here stays in force for later spins until another choice replaces it, except
    // "drop", which fills a well right now and without a spin. Naming wells also makes their coins
    // win the free spins. "spins" and "no spins" decide only about the win and leave the chosen
    // coins alone.
    void force(std::string_view text) override {
        const auto [what, value] = divide(text, ' ');
        if (what == "moss") return _symbols.fix(value);
        if (what == "raises") return wantRaise(value);
        if (what == "drop") return fill(wellOf(value));  // at once
        if (what == "tokens") return wantTokens(value);
        // Without a value the win is left to chance, which is what "rnd" brings back.
        _winsSpins.reset();
        if (text != "rnd") _winsSpins = text != "no spins";
        if (text.ends_with("spins")) return;
        _forced = {};
        for (std::string_view well : split(text == "rnd" ? "" : text == "all" ? "first second third" : text))
            _forced[wellOf(well)] = true;
    }

private:
    // Bound to the strips: prepare loads one more set for each number up to this one.
    static constexpr int MOST_CLEARED = 6;

    bool isFree(const Spin& spin) const { return spin.Modes.back().Part == _spins->Number; }
    // The third well may have gathered symbols while other coins have won the spins. Then nothing
    // is cleared, and its count waits for a win of its own.
    int cleared(const Spin& spin) const { return isFree(spin) && _woken[2] ? _wells.Cleared : 0; }

    void begin(Spin& spin) {
        if (isFree(spin)) _rules.playOn(*_reels[static_cast<std::size_t>(cleared(spin))]);
    }

    // The symbol is drawn even when no moss lands. It comes from the list that fits the strips in
    // play, so moss cannot bring back a symbol that is cleared.
    void reveal(Spin& spin) {
        WellsWoken& woken = decide(spin);
        woken.Mystery = _symbols.draw(_mysteries[static_cast<std::size_t>(cleared(spin))]);
        _mossy = 0;
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
            for (std::size_t row = 0; row < spin.Reels[reel].symbols().size(); row++) {
                if (!spin.Reels[reel].symbols()[row]->is(_moss)) continue;
                spin.Reels[reel].replace(row, woken.Mystery);
                // One bit for a reel, however many places it has: moss on reels 1 and 3 gives
                // binary 1010. _mossy counts the places themselves.
                woken.Mossy |= std::uint64_t{1} << reel;
                _mossy++;
            }
        }
    }

    // Coins fall in paid spins only, tokens only in free spins that a coin of the second well has
    // won, and neither without moss. The copy of the wells is taken last, so that it includes the
    // coins of this spin.
    void collect(Spin& spin) {
        if (_mossy > 0 && spin.isBaseGame()) dropCoins(spin);
        if (_mossy > 0 && isFree(spin) && _woken[1]) findTokens(spin);
        decide(spin).Wells = _wells;
    }

    // Settles how many coins fall, into which wells, and whether they win the free spins. Wells
    // that testers have chosen replace both the number and the kinds, even if there are fewer
    // mossy places than coins.
    void dropCoins(Spin& spin) {
        // Each drawn coin needs a place of its own: when 3 are drawn and 2 places are mossy, 2
        // fall.
        const int drawn = std::min(static_cast<int>(_rules.draw(_coins)), _mossy);
        const auto wanted = static_cast<int>(std::ranges::count(_forced, true));
        const int coins = wanted > 0 ? wanted : drawn;
        if (coins == 0) return;
        // With one coin this is the well that gets it, with two the well that goes without: if it
        // is 1, two coins go to wells 0 and 2. With three it has no effect.
        const std::size_t one = _rules.Randomizer.below(3);
        Kinds kinds = _forced;
        for (std::size_t well = 0; wanted == 0 && well < kinds.size(); well++)
            kinds[well] = coins == 3 || (coins == 1 ? well == one : well != one);
        // The wells are filled before the spins are awarded, so that the winning coin counts as
        // well: a first well that has just begun anew gives 10 spins and not 9.
        for (std::size_t well = 0; well < kinds.size(); well++) {
            if (kinds[well]) fill(well);
        }
        decide(spin).Coins = kinds;
        const int of = _chances[static_cast<std::size_t>(coins - 1)];
        // Exactly one of the possible numbers wins, so a single coin has a chance of 1 in 21 and
        // three coins together 1 in 9.
        const bool isDrawn = _rules.Randomizer.below(static_cast<std::uint32_t>(of)) == 0;
        if (!_winsSpins.value_or(isDrawn)) return;
        _woken = kinds;
        // Multiplying by false sets the count of a winning well to 0, and the others keep theirs.
        // What the winners have gathered stays until end, because the free spins still use it.
        for (std::size_t well = 0; well < kinds.size(); well++) _wells.Coins[well] *= !kinds[well];
        decide(spin).WinsSpins = true;
        _spins->award(spin, kinds[0] ? _wells.Spins : otherSpins, _music[static_cast<std::size_t>(coins - 1)]);
    }

    // With one coin.
    void fill(std::size_t well) {
        // Spins stop at 100 and cleared symbols at 6, but further coins still count in Coins.
        if (well == 0) _wells.Spins = std::min(_wells.Spins + 1, mostSpins);
        if (well == 1) raise();
        if (well == 2) _wells.Cleared = std::min(_wells.Cleared + 1, MOST_CLEARED);
        _wells.Coins[well]++;
    }
    // Any word but "first" and "second" means the third well.
    static std::size_t wellOf(std::string_view name) { return name == "first" ? 0 : name == "second" ? 1 : 2; }

    // Each of the raised jackpots is equally likely, whatever it is worth. JackpotsRule is told at
    // once, because findTokens pays the worth that it names.
    void raise() {
        const std::size_t drawn = _rules.Randomizer.below(static_cast<std::uint32_t>(_raised.size()));
        const std::size_t which = _wantedRaise.value_or(drawn);
        _wells.Jackpots[which] += _raises.draw();
        _jackpots->begin(_raised[which], _wells.Jackpots[which]);
    }

    // A jackpot, or by how much one is raised.
    void wantRaise(std::string_view text) {
        const auto jackpot = std::ranges::find(_raised, text);
        // A text that names no jackpot is taken for an amount. "rnd" goes this way, too, and below
        // it also frees the choice of the jackpot.
        if (jackpot == _raised.end()) _raises.fix(text);
        if (jackpot != _raised.end()) _wantedRaise = jackpot - _raised.begin();
        if (text == "rnd") _wantedRaise.reset();
    }

    // "MINI MEGA": one of each in every spin that has the places.
    void wantTokens(std::string_view jackpots) {
        // A word that names no jackpot, such as "rnd", leaves the list empty, and an empty list
        // means chance. The list follows the order of _tokens and not that of the text.
        _wanted.clear();
        for (std::size_t jackpot = 0; jackpot < _tokens.size(); jackpot++) {
            if (std::ranges::count(split(jackpots), _tokens[jackpot].Jackpot) > 0) _wanted.push_back(jackpot);
        }
    }

    // At most one of each jackpot in a spin. All of one win it, and can be found anew.
    void findTokens(Spin& spin) {
        const int drawn = static_cast<int>(_rules.draw(_tokenCounts));
        const int count = std::min(_wanted.empty() ? drawn : static_cast<int>(_wanted.size()), _mossy);
        WellsWoken& woken = decide(spin);
        // Each round finds something to draw from. Complete jackpots are opened again at the end
        // of this method, so each has a token left. Chance brings 3 tokens at most for six
        // jackpots, and a wanted list names each jackpot only once.
        for (int i = 0; i < count; i++) {
            std::vector<int> weights;
            std::vector<std::pair<std::size_t, std::size_t>> places;
            for (std::size_t jackpot = 0; jackpot < _tokens.size(); jackpot++) {
                const auto isOfIt = [=](const auto& token) { return token.first == jackpot; };
                if (std::ranges::any_of(woken.Tokens, isOfIt)) continue;
                if (!_wanted.empty() && _wanted[static_cast<std::size_t>(i)] != jackpot) continue;
                for (std::size_t token = 0; token < _tokens[jackpot].Weights.size(); token++) {
                    if (_tokens[jackpot].AreFound[token]) continue;
                    // Both lists grow together, so that the index drawn from the weights finds its
                    // token in places. Tokens that are found drop out: MINI offers 250 and 1000 at
                    // first, and only 250 once the other is found.
                    weights.push_back(_tokens[jackpot].Weights[token]);
                    places.emplace_back(jackpot, token);
                }
            }
            woken.Tokens.push_back(places[static_cast<std::size_t>(_rules.draw(WeightList(std::move(weights))))]);
            _tokens[woken.Tokens.back().first].AreFound[woken.Tokens.back().second] = true;
        }
        // Looks at each jackpot after the last token, since one spin can complete several. A
        // complete one is paid and opened again at once, so it can be won once more in the same
        // free spins.
        for (Tokens& tokens : _tokens) {
            if (std::ranges::find(tokens.AreFound, false) != tokens.AreFound.end()) continue;
            spin.pay(tokens.Jackpot, _jackpots->worth(tokens.Jackpot).value());
            tokens.AreFound.assign(tokens.AreFound.size(), false);
        }
    }

    // Only the wells that have won the free spins begin anew.
    void end(Spin& spin) {
        const FreeSpinsPlayed* played = _spins->in(spin);
        // Acts only after the last free spin. Until then the wells have to stay as they are,
        // because each free spin reads them again.
        if (!isFree(spin) || !played || played->Left > 0) return;
        if (_woken[0]) _wells.Spins = leastSpins;
        if (_woken[1]) _wells.Jackpots = _first;
        if (_woken[2]) _wells.Cleared = 0;
        for (Tokens& tokens : _tokens) tokens.AreFound.assign(tokens.AreFound.size(), false);
        // Cleared after the three questions above, which still need it.
        _woken = {};
        // Passes the jackpots on to JackpotsRule, so that those set back above are worth their
        // first value there, too.
        check();
    }

    const Wells _options;
    const Symbol _moss;
    FixedDraw<Symbol> _symbols;
    std::vector<WeightList> _mysteries;  // by the symbols that are cleared
    const WeightedValues<double> _coins;
    FixedDraw<double> _raises;
    const std::vector<std::string_view> _raised;
    const WeightedValues<double> _tokenCounts;
    const std::vector<std::string_view> _music;
    std::vector<int> _chances;  // one in so many, by the number of coins
    std::vector<Tokens> _tokens;
    std::vector<const SlotReelsSet*> _reels;  // of free spins, by the symbols that are cleared
    std::vector<double> _first;               // what the raised jackpots begin with
    // Both are null until join has run, and the other methods use them without asking.
    FreeSpinsRule* _spins = nullptr;
    JackpotsRule* _jackpots = nullptr;
    WellsFilled _wells;
    // Set by the paid spin that wins and kept through all its free spins.
    Kinds _woken{};   // the coins that have won the free spins
    // Counted anew in reveal and read in collect of the same spin.
    int _mossy = 0;   // places in this spin
    Kinds _forced{};  // by testers
    std::optional<std::size_t> _wantedRaise;
    std::vector<std::size_t> _wanted;  // the same: jackpots
    std::optional<bool> _winsSpins;    // the same
};

// Coins fly from the moss into the wells, where they float, and tokens to the board beside the reels.
class WellsShow : public Show {
public:
    // Puts one object for each well where the artwork marks its place. _wells holds the labels, so
    // the parent of a label is the well with its animation. The tokens come last, because
    // addTokens ends with breakOff, which needs the labels and floating coins made before.
    WellsShow(SlotGameController& game, WellsRule& rule)
        : Show(game, rule), _rule(rule), _art(MachineArt::of(game.Look.Art)), _covered(game) {
        for (int well = 1; well <= 3; well++) {
            const Rect place = _art.mark("well" + std::to_string(well)).value();
            SceneObject& object = Skin::addObject(game.object(), "Well", place.center(), {place.width, place.height});
            object.add<Canvas>(60);
            // The 1.2 seconds of Win are also the time that play waits before it opens the pop-up.
            object.add<AnimationMachine>("Idle loop; Fill: pop 0.4 then Idle; Win: cheer 1.2 then Idle");
            _wells.emplace_back(Skin::addText(object, "", {}, {place.width - 28, place.height}, Skin::golden(26)));
            _wells.back()->shrinksTo = 12;
            addFloating(object, well);
        }
        addPopUps();
        addTokens();
    }

    // Writes what the rule holds at the moment. During a spin drop writes from the decision
    // instead, so that a label changes when its coin arrives.
    void refresh() override {
        for (std::size_t well = 0; well < _wells.size(); well++) write(well, _rule.wells());
    }

    // The moss lands as it is, and what it hides is uncovered everywhere at once.
    Routine begin(const Spin& spin) override {
        _covered.cover(spin, [](Symbol, Symbol moss) { return moss; });
        co_return;
    }
    Routine settle(const Spin& spin) override {
        // Without moss there is nothing to uncover, and the spin goes on without a pause.
        if (_rule.in(spin)->Mossy == 0) co_return;
        co_await game().pause(0.2);
        game().play("symbol_reveal_coin");
        _covered.uncover();
        co_await game().pause(0.3);
    }

    Routine collect(const Spin& spin) override {
        const WellsWoken* woken = _rule.in(spin);
        // At most one of the two happens, since the rule gives coins in paid spins and tokens in
        // free spins.
        if (woken->hasCoins()) co_await drop(*woken);
        if (!woken->Tokens.empty()) co_await find(*woken);
    }

    // The wells whose coins have won free spins cheer and tell what they give, the others sleep, and the third one
    // shows what it has taken off their reels.
    Routine play(const Spin& spin) override {
        const WellsWoken& woken = *_rule.in(spin);
        if (!woken.WinsSpins) co_return;
        for (std::size_t well = 0; well < _wells.size(); well++) {
            if (woken.Coins[well]) _wells[well]->object().parent()->get<AnimationMachine>()->trigger("Win");
            // Wells without a coin are dimmed here and stay so until breakOff wakes them.
            wake(well, woken.Coins[well]);
        }
        game().Music->playFanfare("feature_trigger");
        co_await seconds(1.2);
        lineUp(_given, 210, [&](std::size_t well) { return woken.Coins[well]; });
        co_await tell(_givenPopUp);
        if (!woken.Coins[2]) co_return;
        // At least one symbol is shown, because the coin that leads here has itself raised
        // Cleared. The pictures were made in the order of WellsRule::cleared, so with Cleared at 2
        // the first two are TEN and J.
        lineUp(_cleared, 98, [&](std::size_t i) { return static_cast<int>(i) < woken.Wells.Cleared; });
        co_await tell(_clearedPopUp);
    }

    void rest(const Spin& spin) override {
        for (auto& [jackpot, found] : _found) {
            // The assignment in the call also sets the stored count back, so that the next token
            // of this jackpot flies to the first lamp again. Until here the full row stays lit.
            if (found == _tokens[jackpot].size()) light(_tokens[jackpot], found = 0);  // they can be found anew
        }
        // Coins are set in paid spins only, so this can hold just after the paid spin whose second
        // coin leads to free spins. During these the board is left as it is.
        const bool isFree = spin.HasNext && _rule.in(spin)->Coins[1];
        if (isFree) _board->appear();
        if (!spin.HasNext) breakOff();
    }
    void breakOff() override {
        // This also runs after paid spins that win no free spins, when the board is hidden
        // already.
        if (_board->object().activeInHierarchy()) _board->disappear();
        for (std::size_t well = 0; well < _wells.size(); well++) wake(well, true);
        for (const auto& lights : _tokens) light(lights, 0);
        _found.clear();
    }

private:
    using Lights = std::vector<Ref<Image>>;

    void addTokens() {
        constexpr Vec2 size{136, 290};
        SceneObject& board = Skin::addObject(game().object(), "Tokens", {568, -74}, size);
        board.add<Canvas>(55);
        addPicture(board, "panel", {{"main", game().Look.Main}});
        // The middle of the board is 0 and up is positive. The rows begin at 119 and go down by
        // 42, so the sixth jackpot stands at -91 and its lamps at -111, still above the lower edge
        // at -145.
        float y = size.y / 2 - 26;
        for (const WellsRule::Tokens& tokens : _rule.tokens()) {
            Skin::addText(board, std::string(tokens.Jackpot), {0, y}, {116, 22}, Skin::plain(18));
            Lights& lights = _tokens.emplace_back();
            for (std::size_t i = 0; i < tokens.Weights.size(); i++) {
                // Centres the row: six lamps get -2.5 to 2.5, which a step of 17 spreads from
                // -42.5 to 42.5.
                const float x = static_cast<float>(i) - static_cast<float>(tokens.Weights.size() - 1) / 2;
                Image& lamp = Skin::addImage(board, "boxes/lamp", {17 * x, y - 20}, {20, 20}, {{"star", "none"}});
                lamp.object().add<AnimationMachine>("Idle loop; Hope: pulse 0.8 loop");
                lights.emplace_back(lamp);
            }
            y -= 42;
        }
        _board = board.add<GameWidget>();
        // Gives the lamps their unlit look and the wells their colour before the first spin. It
        // needs _board, which is why it follows the line above.
        breakOff();
        board.setActive(false);
    }

    // The more coins a well has, the more of them float in it.
    void addFloating(SceneObject& well, int number) {
        // Has to have as many places as write has sizes, because write uses the same index for
        // both.
        constexpr Vec2 places[] = {{-16, 30}, {18, 27}, {-44, 25}, {46, 31}};
        Lights& floating = _floating.emplace_back();
        for (Vec2 place : places)
            floating.emplace_back(Skin::addImage(well, _art.name("coin" + std::to_string(number)), place, {26, 26}));
    }

    void addPopUps() {
        constexpr float size = 90;
        constexpr std::string_view gifts[] = {"FREE SPINS", "JACKPOT TOKENS", "BETTER REELS"};
        _givenPopUp = addPopUp("THE WELLS GIVE");
        for (std::size_t well = 0; well < std::size(gifts); well++) {
            SceneObject& gift = Skin::addObject(_givenPopUp->object(), "Gift", {0, -32}, {200, 150});
            Skin::addImage(gift, _art.name("coin" + std::to_string(well + 1)), {0, 12}, {size, size});
            Skin::addText(gift, std::string(gifts[well]), {0, -54}, {200, 30}, Skin::plain(22));
            _given.emplace_back(gift);
        }
        _clearedPopUp = addPopUp("OFF THE REELS");
        // Makes a picture for each symbol that can be cleared at all; play later shows only the
        // first of them.
        for (int i = 0; i < _rule.mostCleared(); i++) {
            SceneObject& symbol = Skin::addObject(_clearedPopUp->object(), "Symbol", {0, -32}, {size, size});
            symbol.add<Image>(SymbolLook(*_rule.cleared(i), game().Look.Symbols).picture({size, size}));
            _cleared.emplace_back(symbol);
        }
    }

    Ref<GameWidget> addPopUp(std::string title) {
        SceneObject& popUp = addBanner(game(), "WellsPopUp");
        Skin::addText(popUp, std::move(title), {0, 84}, {620, 70}, Skin::golden(52));
        return popUp.add<GameWidget>();
    }

    Routine tell(Ref<GameWidget> popUp) {
        game().play("window_open");
        co_await popUp->showFor(1.5);
    }

    // Those that are shown stand side by side in the middle.
    template <class Test>
    static void lineUp(const std::vector<Ref<SceneObject>>& all, float step, const Test& isShown) {
        // The first pass moves the left edge by half a step for each one that is shown, and the
        // second sets the middles from there. Two gifts with a step of 210 begin at -210 and stand
        // at -105 and 105.
        float x = 0;
        for (std::size_t i = 0; i < all.size(); i++) {
            all[i]->setActive(isShown(i));
            if (isShown(i)) x -= step / 2;
        }
        for (const auto& each : all) {
            if (each->active()) each->place.position.x = std::exchange(x, x + step) + step / 2;
        }
    }

    // Those that give nothing sleep through the free spins.
    void wake(std::size_t well, bool isAwake) {
        constexpr Color asleep{0.4F, 0.4F, 0.5F, 0.7F};
        const Color color = isAwake ? Color{} : asleep;
        _wells[well]->color = color;
        for (const auto& coin : _floating[well]) coin->color = color;
    }

    // The last one that is missing beats.
    static void light(const Lights& lights, std::size_t count) {
        constexpr Color unlit{0.35F, 0.3F, 0.45F, 0.6F};
        for (std::size_t i = 0; i < lights.size(); i++) {
            lights[i]->color = i < count ? Color{} : unlit;
            // Holds only if all lamps but the last are lit: of the six of MEGA the last one beats
            // once five are found. A full row has no such lamp.
            const bool isHoped = i == count && i + 1 == lights.size();
            lights[i]->object().get<AnimationMachine>()->trigger(isHoped ? "Hope" : "Idle");
        }
    }

    void write(std::size_t well, const WellsFilled& wells) {
        // Adds up the jackpots and takes off what they begin with. When MINI has gone from 5 to
        // 5.75 and the others have not moved, 0.75 is left and is shown as 0.8.
        double raised = 0;
        for (double jackpot : wells.Jackpots) raised += jackpot;
        for (double first : _rule.first()) raised -= first;
        const std::string texts[] = {std::to_string(wells.Spins) + " SPINS",
                                     "JACKPOTS +" + numberText(std::round(10 * raised) / 10) + "X",
                                     "CLEARS " + std::to_string(wells.Cleared)};
        _wells[well]->setText(texts[well]);
        // Each floating coin appears from its own number on: below 4 there is none, with 9 there
        // are two, and from 51 on all four.
        constexpr int sizes[] = {4, 9, 16, 51};  // coins
        for (std::size_t i = 0; i < std::size(sizes); i++)
            _floating[well][i]->object().setActive(wells.Coins[well] >= sizes[i]);
    }

    // One coin after another leaves the moss for its well, each from another reel as long as there are some.
    Routine drop(WellsWoken woken) {
        // The decision comes by value, so it lives in the routine through all its waits. takeOne
        // uses up this copy of the mask and leaves the decision as it is.
        std::uint64_t reels = woken.Mossy;
        for (std::size_t well = 0; well < _wells.size(); well++) {
            if (!woken.Coins[well]) continue;
            SceneObject& object = *_wells[well]->object().parent();
            co_await fly(well + 1, takeOne(reels), object);
            object.get<AnimationMachine>()->trigger("Fill");
            write(well, woken.Wells);
            // Only the second well changes jackpots, so only its coin moves their plates.
            if (well == 1) raise(woken.Wells);
            co_await game().pause(0.25);
        }
        co_await game().pause(0.25);
    }

    // The target is held by reference across the wait, so it has to live until the routine has
    // ended.
    Routine fly(std::size_t coin, std::uint64_t fromReel, const SceneObject& to) {
        const PicturePtr picture = drawPicture(_art.name("coin" + std::to_string(coin)), {90, 90});
        game().play("token_land");
        const Tween flight = flyFromReels(game().object(), game().reels(), to, picture, fromReel);
        if (!game().isHurried()) co_await flight;
        game().play("meter_step");
    }

    // The last reel is never used up.
    static std::uint64_t takeOne(std::uint64_t& reels) {
        // This keeps the lowest bit that is set. Binary 10100 gives 100 and leaves 10000; the next
        // call gives 10000 and leaves it in place, so a third coin comes from that reel again. The
        // mask must not be 0, or no reel would come out. That holds here because coins and tokens
        // need moss.
        const std::uint64_t first = reels & -reels;
        if (reels != first) reels ^= first;
        return first;
    }

    // The jackpots' own plates follow, before free spins can win them.
    void raise(const WellsFilled& wells) {
        // The jackpots of the wells and the names from raised have the same order, so one index
        // serves both.
        for (std::size_t i = 0; i < wells.Jackpots.size(); i++)
            meterOf(game().object(), _rule.raised(i)).rollupTo(inCoins(wells.Jackpots[i], game().bet()));
    }

    Routine find(WellsWoken woken) {
        std::uint64_t reels = woken.Mossy;
        for (const auto& [jackpot, token] : woken.Tokens) {
            // A reference into a std::map stays valid through the wait. The count is also the
            // index of the next lamp to light. It stays within the row, because a spin brings at
            // most one token of a jackpot and rest sets full rows back to 0.
            std::size_t& found = _found[jackpot];
            co_await fly(2, takeOne(reels), _tokens[jackpot][found]->object());
            light(_tokens[jackpot], ++found);
        }
        co_await game().pause(0.8);
    }

    const WellsRule& _rule;
    const MachineArt _art;
    std::vector<Ref<Label>> _wells;
    Ref<GameWidget> _board;
    std::vector<Lights> _tokens;    // by jackpot
    std::vector<Lights> _floating;  // coins, by well
    Ref<GameWidget> _givenPopUp, _clearedPopUp;
    std::vector<Ref<SceneObject>> _given, _cleared;  // what they show: wells, symbols
    // How many tokens are shown, by jackpot. Which ones they were makes no difference to the
    // lamps, which light up from the left.
    std::map<std::size_t, std::size_t> _found;
    CoveredReels _covered;
};

// Joins the rule and its show into one part. Nothing here keeps the pointer, so the caller has to
// own the object.
Part* Wells::make(Rules& rules) const {
    return new Shown<WellsRule, WellsShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
