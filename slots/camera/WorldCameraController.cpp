/*
 * Moves the scene instead of a camera: on each late update the eye, the sum of _place and _nearer,
 * becomes a scale and a shift of the object. The two parts have tweens of their own, so an
 * approach can overlap a move.
 */
#include "slots/camera/WorldCameraController.h"

#include "engine/scene/World.h"
#include "engine/ui/Stage.h"

namespace pyxa {

WorldCameraController& WorldCameraController::forMachine(SceneObject& machine) {
    SceneObject* screen = &machine;
    while (screen->parent()) screen = screen->parent();
    return screen->getOrAdd<WorldCameraController>();
}

void WorldCameraController::onLateUpdate() {
    constexpr float unit = 1000;   // pixels
    constexpr float near = 0.88F;  // from the eye to the machine
    const Vec3 eye = _place + _nearer;
    // At an eye.z of 0.44 the scene is twice as large; eye.z has to stay below 0.88, where the
    // divisor reaches zero.
    const float zoom = near / (near - eye.z) * Stage::current().scale();
    Placement& scene = object().place;
    scene.scale = {zoom, zoom, 1};
    scene.position = Vec3{eye.x * unit, eye.y * unit, 0} * -zoom;
}

std::shared_ptr<Operation<>> WorldCameraController::translate(Vec3 offset, float duration) {
    // Holds one place only, so a second translate replaces what revertTranslate returns to.
    _placeBefore = _place;
    return moveTo(_place + offset, duration, Ease::InOutCubic);
}

std::shared_ptr<Operation<>> WorldCameraController::revertTranslate(float duration) {
    return moveTo(_placeBefore, duration, Ease::OutQuad);
}

void WorldCameraController::approach(Vec3 by, float duration) {
    _approach.kill();
    // The vector is the offset to end at, not one added to the present.
    _approach = world().tweens().value<Vec3>(_nearer, by, duration, [this](Vec3 now) { _nearer = now; });
    _approach.ease(Ease::InOutCubic).with(*this);
}

std::shared_ptr<Operation<>> WorldCameraController::moveTo(Vec3 place, float duration, Ease ease) {
    _move.kill();
    auto operation = std::make_shared<Operation<>>();
    _move = world().tweens().value<Vec3>(_place, place, duration, [this](Vec3 now) { _place = now; });
    // Finishing on kill also releases whoever waits for a move that a later one cuts short.
    _move.ease(ease).with(*this).onKill([=] { operation->finalize(); });
    return operation;
}

}  // namespace pyxa
