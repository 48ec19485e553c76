#pragma once
#include "engine/base/Event.h"
#include "engine/scene/RefField.h"
#include "engine/ui/Pointer.h"

namespace pyxa {

using namespace engine;

// What players take hold of on a lever. A tap pulls it as well.
class LeverGrip : public Component, public PointerTarget {
public:
    Event<> OnPulled;

    void onUpdate() override;
    void onDisable() override { _isOver = false; }
    bool wants(PointerEvent::Kind kind) const override;
    void onPointer(const PointerEvent& event) override;

private:
    bool _isOver = false;
};

// The body of a machine around its reels: frame, topper, glass and lights. Whoever shows wins or
// anticipation switches its effects here. Parts that a cabinet doesn't have are simply missing.
class CabinetController : public Component {
public:
    Ref<SceneObject> Frame, ReelCover, Topper, TopGlass, FrameLights, LobbyReelCover;
    Ref<SceneObject> Lever;  // of old-timers

    void pullLever();
    void playFrameLights();  // a chase around the frame, while nobody plays
    void stopFrameLights();
    void setLobbyReelCoverVisible(bool visible);
};

}  // namespace pyxa
