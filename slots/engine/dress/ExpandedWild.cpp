/*
 * Builds a picture that covers a whole reel, with the animations to show, hide and celebrate it.
 * Art of its own is preferred; otherwise the symbol's picture stands on a panel.
 */
#include "slots/engine/dress/ExpandedWild.h"

#include "core/presentation/SceneObjectExtensions.h"
#include "core/ui/Skin.h"
#include "engine/ui/Pictures.h"

namespace pyxa {
namespace {

struct ExpandedWild : OverlayingSymbolAnimator {
    void onEnable() override { animator->trigger("Show"); }
};

}  // namespace

OverlayingSymbolAnimator& addExpandedWild(SceneObject& machine, const SlotReelsGroupController& reels, int reel,
                                          const SymbolLook& look, std::string_view main) {
    const Rect window = rectIn(machine, *reels.getReelByIndex(reel).View->symbolsContainer);
    const float width = window.width;
    SceneObject& wild = Skin::addObject(machine, "ExpandedWild", window.center(), {width, window.height});
    // A symbol file "a/b/wild" leads to "a/b/wild-reel".
    const std::string own = look.file.substr(0, look.file.rfind('/')) + "/wild-reel";
    if (hasPicture(own)) {
        addPicture(wild, own);
    } else {
        addPicture(wild, "panel", {{"main", std::string(main)}});
        Skin::addObject(wild, "Picture", {}, {width, width}).add<Image>(look.picture({width, width}));
    }
    // Each state but Idle plays once and falls back to Idle, so the next trigger finds it there.
    wild.add<AnimationMachine>(
        "Idle loop; Show: unfold 0.6 then Idle; Hide: fade out 0.3 then Idle; Win: shine 0.9 then Idle; "
        "Stop: shine 0.9 then Idle");
    auto& animator = wild.add<ExpandedWild>();
    // A reel with a higher number lies above those before it.
    animator.SortingOrder = 20 + reel;
    // Handed over switched off, since it is being switched on that triggers "Show".
    wild.setActive(false);
    return animator;
}

}  // namespace pyxa
