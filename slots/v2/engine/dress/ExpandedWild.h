#pragma once
#include "slots/v2/engine/kit/SymbolLook.h"
#include "slots/v2/engine/reels/SlotReelsGroupControllerV2.h"
#include "slots/v2/engine/symbols/OverlayingSymbolAnimator.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// One wild as high as its reel. It unfolds as soon as its object is switched on.
OverlayingSymbolAnimator& addExpandedWild(SceneObject& machine, const SlotReelsGroupControllerV2& reels, int reel,
                                          const SymbolLook& look, std::string_view main);

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
