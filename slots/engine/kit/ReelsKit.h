#pragma once
#include "slots/engine/math/StandardMathConfig.h"
#include "slots/engine/win/WinControllerDefault.h"

// Builds what a machine shows on its reels from its mathematics. A title adds only what is its own:
//
//   const Machine001MathConfig config;
//   auto& reels = addReels(machine, *config.context().Reels, {.symbols = "Z wild name=ZEUS; B gem"});
//   auto& wins = machine.add<WinControllerMultiLine>();
//   connectWins(wins, reels, config);
//
// The mathematics are only looked at. The game controller binds the reels to those that it plays by.
namespace pyxa {

struct ReelsLook {
    std::string_view symbols;       // those that don't look as their names suggest
    SymbolsPool::Build adorn;       // adds a machine's own parts to a symbol, such as its animator
    Vec2 area{900, 450};            // that the reels may fill
    std::string paper = "#f4e6cc";  // the colour behind the symbols
    int columns = 0;                // of a field of reels that show one symbol each; 0: all reels stand side by side
    bool areDrums = false;          // round, as those of old-timers
    bool fillsColumns = false;      // the second reel of the field stands below the first one, not beside it

    // Where the machine's art wants them, in the parent's plane. Without a window they fill the area in its middle.
    Rect window, cell, symbol;                      // of all reels; of one symbol of the first reel; of its picture
    std::function<PicturePtr(const Rect&)> ground;  // what lies behind a reel
};

// A group with its own object below the parent, in the middle.
SlotReelsGroupController& addReels(SceneObject& parent, const SlotReelsSet& reels, const ReelsLook& look = {});

// The same window as a board of cells, each a reel of one symbol, down the first column, then down the second one. It
// shows the symbols of those reels, and is switched off.
SlotReelsGroupController& addCells(const SlotReelsGroupController& reels, const SlotReelsSet& cells);

// Points a win controller at the reels. Behind their symbols it then shows the pay lines of the current game mode and
// light of that colour.
void connectWins(WinControllerDefault& wins, SlotReelsGroupController& reels, const StandardMathConfig& config,
                 std::string_view light = "#ffb52a");

}  // namespace pyxa
