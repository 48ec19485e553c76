#pragma once
#include "slots/v2/engine/math/StandardMathConfigV2.h"
#include "slots/v2/engine/win/WinControllerDefaultV2.h"

// Builds what a machine shows on its reels from its mathematics. A title adds only what is its own:
//
//   const Machine001MathConfig config;
//   auto& reels = addReels(machine, *config.context().Reels, {.symbols = "Z wild name=ZEUS; B gem"});
//   auto& wins = machine.add<WinControllerMultiLineV2>();
//   connectWins(wins, reels, config);
//
// The mathematics are only looked at. The game controller binds the reels to those that it plays by.
namespace Kelvra::Pyxa::Slot::v2::Framework {

struct ReelsLook {
    std::string_view symbols;       // those that don't look as their names suggest
    SymbolsPoolV2::Build adorn;     // adds a machine's own parts to a symbol, such as its animator
    Vec2 area{900, 450};            // that the reels may fill
    std::string paper = "#f4e6cc";  // the colour behind the symbols
    int columns = 0;                // of a field of reels that show one symbol each; 0: all reels stand side by side
    bool fillsColumns = false;      // the second reel of the field stands below the first one, not beside it
};

// A group with its own object below the parent, in the middle.
SlotReelsGroupControllerV2& addReels(SceneObject& parent, const SlotReelsSetV2& reels, const ReelsLook& look = {});

// Points a win controller at the reels and draws the pay lines of the current game mode over them.
void connectWins(WinControllerDefaultV2& wins, SlotReelsGroupControllerV2& reels, const StandardMathConfigV2& config);

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
