#include "slots/camera/WorldCameraController.h"

#include "engine/scene/World.h"

namespace pyxa {

WorldCameraController& WorldCameraController::forMachine(SceneObject& machine) {
    SceneObject* screen = &machine;
    while (screen->parent()) screen = screen->parent();
    return screen->getOrAdd<WorldCameraController>();
}

void WorldCameraController::onLateUpdate() {
    constexpr float unit = 1000;   // pixels
    constexpr float near = 0.88F;  // from the eye to the machine
    const float zoom = near / (near - _place.z);
    Placement& scene = object().place;
    scene.scale = {zoom, zoom, 1};
    scene.position = Vec3{_place.x * unit, _place.y * unit, 0} * -zoom;
}

std::shared_ptr<Operation<>> WorldCameraController::translate(Vec3 offset, float duration) {
    _placeBefore = _place;
    return moveTo(_place + offset, duration, Ease::InOutCubic);
}

std::shared_ptr<Operation<>> WorldCameraController::revertTranslate(float duration) {
    return moveTo(_placeBefore, duration, Ease::OutQuad);
}

std::shared_ptr<Operation<>> WorldCameraController::moveTo(Vec3 place, float duration, Ease ease) {
    _move.kill();
    auto operation = std::make_shared<Operation<>>();
    _move = world().tweens().value<Vec3>(_place, place, duration, [this](Vec3 now) { _place = now; });
    _move.ease(ease).with(*this).onKill([=] { operation->finalize(); });
    return operation;
}

}  // namespace pyxa
