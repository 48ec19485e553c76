#pragma once
#include "slots/engine/kit/SymbolLook.h"
#include "slots/engine/reels/SlotReelsGroupController.h"
#include "slots/engine/symbols/OverlayingSymbolAnimator.h"

namespace pyxa {

// One wild as high as its reel. It unfolds as soon as its object is switched on.
OverlayingSymbolAnimator& addExpandedWild(SceneObject& machine, const SlotReelsGroupController& reels, int reel,
                                          const SymbolLook& look, std::string_view main);

}  // namespace pyxa
