/*
 * Turns the pointer's moves over a lever into a single OnPulled per gesture, and plays or shows
 * the movable parts of a cabinet. The grip only reports: nothing swings until someone calls
 * pullLever. Parts whose reference is unset are skipped.
 */
#include "slots/cabinet/CabinetController.h"

#include "engine/animation/ClipPlayer.h"

namespace pyxa {

void LeverGrip::onUpdate() {
    if (_isOver) object().addPose({.glow = 0.16F});
}

bool LeverGrip::wants(PointerEvent::Kind kind) const {
    using enum PointerEvent::Kind;
    return kind == Enter || kind == Exit || kind == Click || kind == BeginDrag;
}

void LeverGrip::onPointer(const PointerEvent& event) {
    using enum PointerEvent::Kind;
    if (event.kind == Enter || event.kind == Exit)
        _isOver = event.kind == Enter;
    else if (!event.endedDrag)
        OnPulled();  // which has pulled it already
}

void CabinetController::pullLever() {
    if (!Lever) return;
    // Each child needs a ClipPlayer of its own, as the arm and the knob have, for the result isn't
    // checked.
    for (const auto& part : Lever->children()) part->get<ClipPlayer>()->play();
}

void CabinetController::playFrameLights() {
    if (auto* lights = FrameLights ? FrameLights->get<ClipPlayer>() : nullptr) lights->play();
}

void CabinetController::stopFrameLights() {
    if (auto* lights = FrameLights ? FrameLights->get<ClipPlayer>() : nullptr) lights->stop();
}

void CabinetController::setLobbyReelCoverVisible(bool visible) {
    if (LobbyReelCover) LobbyReelCover->setActive(visible);
}

}  // namespace pyxa
