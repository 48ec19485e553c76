#pragma once
#include "core/utility/StringUtil.h"
#include "slots/engine/reels/SlotReelsGroupController.h"

namespace Kelvra::Pyxa::Slots {

// Has a symbol that carries a prize show it on its lower part.
void addPrizeLabel(SceneObject& view, const SlotSymbol& symbol);

// Writes on each symbol that carries a prize how many coins it is worth at this bet.
void writePrizes(const SlotReelsGroupController& reels, std::int64_t bet,
                 std::string (*textOf)(std::int64_t) = Zimbre::StringUtil::GetUSFormat4Symbols);

}  // namespace Kelvra::Pyxa::Slots
