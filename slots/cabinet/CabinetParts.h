#pragma once
#include "slots/cabinet/CabinetController.h"

namespace pyxa {

struct CabinetLook;

// Covers the reels of a machine that nobody plays.
void addLobbyReelCover(CabinetController& cabinet, const CabinetLook& look);

// Light around a reel, for when it may bring something great or has won.
SceneObject& addReelLight(SceneObject& parent, std::string name, const Rect& window, std::string_view color);

// Lies over a reel of numbers while they don't count, or they would seem to multiply each win beside them.
SceneObject& addReelShade(SceneObject& reel);

}  // namespace pyxa
