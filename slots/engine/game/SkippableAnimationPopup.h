#pragma once
#include "engine/animation/ClipPlayer.h"
#include "engine/ui/Pointer.h"
#include "slots/engine/symbols/Presentation.h"

namespace pyxa {

// A hint over the reels, such as how a feature is won. It pops up, stays for a while and is gone for good. A tap on it
// sends it off at once, and so does the machine when the player begins to play.
class SkippableAnimationPopup : public Component, public PointerTarget {
public:
    std::string in = "pop in", idle = "breathe", out = "pop out";  // its clips
    float showTime = 3;

    OperationPtr show();
    OperationPtr hide();

    void onCreate() override;
    void members(Members& m) override { m("in", in)("idle", idle)("out", out)("showTime", showTime); }
    bool wants(PointerEvent::Kind kind) const override { return kind == PointerEvent::Kind::Click; }
    void onPointer(const PointerEvent&) override { hide(); }

private:
    Routine show_co();
    Routine hide_co();

    Ref<ClipPlayer> _player;
    Presentation _showing, _hiding;
};

}  // namespace pyxa
