#pragma once
#include "slots/cabinet/CabinetController.h"

namespace pyxa {

struct CabinetLook;

// Covers the reels of a machine that nobody plays.
void addLobbyReelCover(CabinetController& cabinet, const CabinetLook& look);

// Light around a reel, for when it may bring something great or has won.
SceneObject& addReelLight(SceneObject& parent, std::string name, const Rect& window, std::string_view color);

}  // namespace pyxa
