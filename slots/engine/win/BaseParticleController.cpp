/*
 * Flies one particle from a start object to the target while its scale and opacity change evenly
 * over the duration. Reset must come first: it makes the particle when there is none and undoes
 * what the last flight did to it. Move and MoveParabolic differ in the path they hand to fly.
 * Disable keeps the particle for the next flight, while DestroyParticle makes the next Reset build
 * a new one.
 */
#include "slots/engine/win/BaseParticleController.h"

#include "engine/scene/RefField.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pictures.h"

namespace Kelvra::Pyxa::Slots {
namespace {

void buildLight(SceneObject& particle) {
    particle.place.size = {100, 100};
    addPicture(particle, "light").blend = Blend::Add;
}

}  // namespace

void BaseParticleController::members(Members& m) {
    m("target", target)("duration", duration)("scaleEndValue", scaleEndValue)("fadeEndValue", fadeEndValue);
}

void BaseParticleController::Reset(const SceneObject& start) {
    if (!_particle) {
        _particle = Templates::create("Particle", object(), trailTemplate ? trailTemplate : buildLight);
        // Read only from a fresh particle, since a flight leaves it at scaleEndValue.
        _particleDefaultScale = _particle->place.scale;
    }
    _particle->setWorldPosition(start.worldPosition());
    _particle->place.rotation = {};
    _particle->place.scale = _particleDefaultScale;
    _particle->getOrAdd<CanvasGroup>().alpha = 1;
    _particle->setActive(true);
}

Vec2 BaseParticleController::targetPosition() const {
    // The particle is moved in this object's space, so the target's world position is brought into
    // it.
    return object().toWorld().inverse()(target->worldPosition().xy());
}

OperationPtr BaseParticleController::Move() {
    // Both ends are taken here once, so a target that moves during the flight is not followed.
    const Vec2 from = _particle->localPosition().xy(), to = targetPosition();
    return present(*this, "Move", fly([=](float progress) { return lerp(from, to, progress); }));
}

OperationPtr BaseParticleController::MoveParabolic() {
    const Vec2 from = _particle->localPosition().xy(), way = targetPosition() - from;
    return present(*this, "MoveParabolic", fly([=](float progress) {
        // Halfway in time the particle has gone 0.5 of the way across but only 0.25 of the way up
        // or down.
        return from + way * Vec2{progress, progress * progress};
    }));
}

Routine BaseParticleController::fly(Path path) {
    SceneObject& particle = *_particle;
    const auto apply = [&particle, path, this](float progress) {
        const Vec2 position = path(progress);
        particle.setLocalPosition({position.x, position.y, particle.place.position.z});
        particle.place.scale = lerp(_particleDefaultScale, Vec3{scaleEndValue, scaleEndValue, scaleEndValue}, progress);
        particle.get<CanvasGroup>()->alpha = lerp(1.0F, fadeEndValue, progress);
    };
    co_await world().tweens().animate(duration, apply).with(particle);
}

void BaseParticleController::Disable() {
    if (_particle) _particle->setActive(false);
}

void BaseParticleController::DestroyParticle() {
    if (_particle) _particle->destroy();
    _particle = nullptr;
}

}  // namespace Kelvra::Pyxa::Slots
