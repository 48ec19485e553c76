#pragma once
#include "slots/cabinet/CabinetController.h"

namespace pyxa {

struct CabinetLook;

// Where a machine's reels and pay lines run, as far as its cabinet has to know.
struct ReelsPlan {
    std::vector<Rect> Reels;  // their windows in the parent, from the left
    float RowHeight = 0;
    std::vector<std::vector<int>> Lines;  // by their numbers: the row on each reel, counted down from the middle one
    bool ShowPaylines = true;             // marks the ends of all lines
    bool ShowWinlines = true;             // draws those that win
};
constexpr int ENTRY_IGNORED = -999;  // on a reel that a line doesn't cross

// Covers the reels of a machine that nobody plays.
void addLobbyReelCover(CabinetController& cabinet, const CabinetLook& look);

// Light around a reel, for when it may bring something great or has won.
SceneObject& addReelLight(SceneObject& parent, std::string name, const Rect& window, std::string_view color);

// Puts frames, lights, glass and lines around reels that are played, and has the cabinet switch them. All lie in one
// new object above what the parent holds already, and go with it.
SceneObject& addReelParts(CabinetController& cabinet, SceneObject& parent, const ReelsPlan& plan,
                          const CabinetLook& look);

}  // namespace pyxa
