#pragma once
#include "core/utility/StringUtil.h"
#include "slots/v2/engine/reels/SlotReelsGroupControllerV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// Has a symbol that carries a prize show it on its lower part.
void addPrizeLabel(SceneObject& view, const SlotSymbolV2& symbol);

// Writes on each symbol that carries a prize how many coins it is worth at this bet.
void writePrizes(const SlotReelsGroupControllerV2& reels, std::int64_t bet,
                 std::string (*textOf)(std::int64_t) = Zimbre::StringUtil::GetUSFormat4Symbols);

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
