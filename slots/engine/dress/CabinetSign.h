#pragma once
#include "engine/ui/Label.h"
#include "slots/engine/game/SlotGameController.h"

namespace pyxa {

// A line on the machine's body: where its frame has a place for one, else on a small plate below the reels.
Label& addCabinetSign(SlotGameController& game);

// A small one at the same height, below that reel alone.
Label& addReelSign(SlotGameController& game, std::size_t reel);

}  // namespace pyxa
