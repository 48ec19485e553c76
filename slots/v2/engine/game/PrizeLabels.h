#pragma once
#include "slots/v2/engine/reels/SlotReelsGroupControllerV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// Writes on each symbol that carries a prize how many coins it is worth at this bet.
void writePrizes(const SlotReelsGroupControllerV2& reels, std::int64_t bet);

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
