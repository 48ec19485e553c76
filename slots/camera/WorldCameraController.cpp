#include "slots/camera/WorldCameraController.h"

#include <algorithm>
#include <ranges>

#include "engine/scene/World.h"

namespace Kelvra::Pyxa {
namespace {

constexpr float ARC_RADIUS = 6.2F;
constexpr float NEAR = 0.88F;  // from the eye to a machine that is played
constexpr float USUAL_FIELD_OF_VIEW = 40;
constexpr float CLOSE_UP = 0.5F;  // of the usual way back from a machine

constexpr float ANIMATION_DURATION_IN = 1.33F;
constexpr float ANIMATION_DURATION_OUT = 0.66F;
constexpr float FOCUS_ON_SPEED = 60;  // degrees per second

constexpr float SCROLL_SENSITIVE = 1.4F;
constexpr float FRICTION = 0.015F;   // degrees for each pixel
constexpr float SCROLL_EXTEND = 10;  // how far a drag goes beyond an end
constexpr float STRETCH = 0.25F;     // of which so much is taken back each frame
constexpr float INERTIA_TIME = 0.5F;

std::shared_ptr<Operation<>> refuse(std::string reason) {
    co_return Failure{std::move(reason)};
}

}  // namespace

float WorldCameraController::placeOnArc(float yaw) {
    return radians(yaw) * ARC_RADIUS * UNIT;
}

WorldCameraController* WorldCameraController::of(World& world) {
    const SceneObject* camera = world.findByTag("MainCamera");
    return camera ? camera->get<WorldCameraController>() : nullptr;
}

WorldCameraController& WorldCameraController::forMachine(SceneObject& machine) {
    if (WorldCameraController* camera = of(machine.world())) return *camera;
    SceneObject* root = &machine;
    while (root->parent()) root = root->parent();
    auto& camera = machine.add<WorldCameraController>();
    camera.Scene = root->getOrAdd<CanvasGroup>();
    camera.setState(MainCameraState::Game);
    return camera;
}

void WorldCameraController::onLateUpdate() {
    const Vec3 eye = _place + _offset;
    const float lens = std::tan(radians(USUAL_FIELD_OF_VIEW / 2)) / std::tan(radians(FieldOfView / 2));
    const float zoom = lens * NEAR / (NEAR - eye.z);
    Placement& scene = Scene->object().place;
    scene.scale = {zoom, zoom, 1};
    scene.position = Vec3{placeOnArc(_yaw) + eye.x * UNIT, eye.y * UNIT, 0} * -zoom;
}

Vec3 WorldCameraController::placeFor(MainCameraState state) const {
    if (state == MainCameraState::Game) return {};
    return Overview * (_isCloseUp ? CLOSE_UP : 1);
}

std::shared_ptr<Operation<>> WorldCameraController::transitionTo(MainCameraState state) {
    if (_isEntering || _isFocusing) return refuse("Can't perform camera transition");
    _isEntering = true;
    // A machine that is left in the middle of a show has not moved the camera back.
    _offsetMove.kill();
    _place = _place + std::exchange(_offset, {});
    if (_seen == CameraPosition::Overhead) announce(CameraPosition::Reels);
    auto operation = std::make_shared<Operation<>>();
    const float duration = state == MainCameraState::Game ? ANIMATION_DURATION_IN : ANIMATION_DURATION_OUT;
    world()
        .tweens()
        .value<Vec3>(_place, placeFor(state), duration, [this](Vec3 place) { _place = place; })
        .ease(Ease::InOutQuad)
        .with(*this)
        .onComplete([=, this] {
            _isEntering = false;
            _state = state;
        })
        .onKill([=] { operation->finalize(); });
    return operation;
}

void WorldCameraController::setState(MainCameraState state) {
    _state = state;
    _place = placeFor(state);
}

void WorldCameraController::toggleCameraCloseUpMode() {
    if (_state != MainCameraState::World) return;
    _isCloseUp = !_isCloseUp;
    _place = placeFor(_state);
}

void WorldCameraController::look(float yaw) {
    _yaw = yaw;
    OnValueChanged(RelativePosition());
}

std::shared_ptr<Operation<>> WorldCameraController::focusOn(float yaw, bool snap) {
    _isInertiaActive = false;
    if (snap) {
        look(yaw);
        return Operation<>::GetFinalizedOperation();
    }
    if (_isEntering || _isFocusing) return refuse("Can't focus camera");
    _isFocusing = true;
    auto operation = std::make_shared<Operation<>>();
    world()
        .tweens()
        .value<float>(_yaw, yaw, std::abs(yaw - _yaw) / FOCUS_ON_SPEED, [this](float to) { look(to); })
        .ease(Ease::InOutQuad)
        .with(*this)
        .onComplete([this] { _isFocusing = false; })
        .onKill([=] { operation->finalize(); });
    return operation;
}

std::shared_ptr<Operation<>> WorldCameraController::translate(Vec3 offset, float duration) {
    announce(CameraPosition::Overhead);
    _offsetBefore = _offset;
    return moveOffset(_offset + offset, duration, Ease::InOutCubic);
}

std::shared_ptr<Operation<>> WorldCameraController::revertTranslate(float duration) {
    auto operation = moveOffset(_offsetBefore, duration, Ease::OutQuad);
    _offsetMove.onComplete([this] { announce(CameraPosition::Reels); });
    return operation;
}

std::shared_ptr<Operation<>> WorldCameraController::moveOffset(Vec3 to, float duration, Ease ease) {
    _offsetMove.kill();
    auto operation = std::make_shared<Operation<>>();
    _offsetMove = world().tweens().value<Vec3>(_offset, to, duration, [this](Vec3 offset) { _offset = offset; });
    _offsetMove.ease(ease).with(*this).onKill([=] { operation->finalize(); });
    return operation;
}

void WorldCameraController::announce(CameraPosition position) {
    _seen = position;
    if (_translateSignal) _translateSignal->dispatch({position});
}

float WorldCameraController::RelativePosition() const {
    const float range = MaxScrollLimit - MinScrollLimit;
    return range > 0 ? (_yaw - MinScrollLimit) / range : 0;
}

void WorldCameraController::scrollBegin(Vec2 point) {
    _isInertiaActive = false;
    _isDragged = true;
    _dragged = 0;
    _lastDragPosition = point.x;
}

void WorldCameraController::scrolling(const PointerEvent& drag) {
    constexpr float unsteadiness = 2;  // of a finger that rests
    _scrollVelocity = (drag.position.x - std::exchange(_lastDragPosition, drag.position.x)) * SCROLL_SENSITIVE;
    _dragged += _scrollVelocity;
    if (std::abs(_dragged) <= unsteadiness) return;
    _yaw =
        std::clamp(_yaw - FRICTION * _scrollVelocity, MinScrollLimit - SCROLL_EXTEND, MaxScrollLimit + SCROLL_EXTEND);
}

void WorldCameraController::scrollEnd() {
    _isDragged = false;
    _isInertiaActive = true;
    _decelerationTime = 0;
}

void WorldCameraController::handleInertia() {
    if (_decelerationTime >= INERTIA_TIME) _isInertiaActive = false;
    if (!_isInertiaActive) return;
    look(std::clamp(_yaw - FRICTION * _scrollVelocity, MinScrollLimit, MaxScrollLimit));
    _scrollVelocity *= 1 - _decelerationTime / INERTIA_TIME;
    _decelerationTime += world().time().smoothDelta;
}

void WorldCameraController::handleSnap() {
    _isInertiaActive = false;
    _yaw -= STRETCH * (_yaw - std::clamp(_yaw, MinScrollLimit, MaxScrollLimit));
}

void WorldCameraController::scrollTo(float relativePosition) {
    focusOn(std::lerp(MinScrollLimit, MaxScrollLimit, relativePosition), true);
}

void WorldCameraController::scrollToNext() {
    const auto next = std::ranges::find_if(SlotAngles, [this](float angle) { return angle > _yaw + 1; });
    if (next != SlotAngles.end()) focusOn(*next, false);
}

void WorldCameraController::scrollToPrev() {
    const auto downwards = std::views::reverse(SlotAngles);
    const auto previous = std::ranges::find_if(downwards, [this](float angle) { return angle < _yaw - 1; });
    if (previous != downwards.end()) focusOn(*previous, false);
}

}  // namespace Kelvra::Pyxa
