/*
 * Lays poses over the object's own placement for as long as a frame is drawn, and takes them off
 * again. The first add after a rest keeps the five placement numbers, each add changes them in
 * place and notes what it left there, and rest puts the kept ones back. Colours and light go to
 * the Tintable components of the object and of everything below it instead.
 */
#include "engine/animation/Posture.h"

#include <algorithm>

#include "engine/animation/Tintable.h"

namespace engine {
namespace {

template <class Change>
void changeBelow(const SceneObject& object, const Change& change) {
    for (const auto& component : object.components()) {
        if (auto* tintable = dynamic_cast<Tintable*>(component.get())) change(*tintable);
    }
    for (const auto& child : object.children()) changeBelow(*child, change);
}

// Set to their neutral values, the placement parts no longer count, so a mere movement spares the
// walk through the tree.
bool isTinted(Pose pose) {
    pose.x = pose.y = pose.turn = 0;
    pose.wide = pose.tall = 1;
    return pose != Pose{};
}

}  // namespace

void Posture::places(float* (&now)[parts]) {
    Placement& place = object().place;
    float* all[] = {&place.position.x, &place.position.y, &place.rotation.z, &place.scale.x, &place.scale.y};
    std::ranges::copy(all, now);
}

void Posture::add(const Pose& pose) {
    float* now[parts];
    places(now);
    if (!_isPosed) {
        for (int i = 0; i < parts; i++) _rest[i] = *now[i];
        _isPosed = true;
    }
    constexpr float usualSize = 100;  // of an object without a rectangle
    // Shifts are shares of this size: y 0.32 on a rectangle 50 high moves the object by 16.
    const Vec2 size = object().rectSize();
    *now[0] += pose.x * (size.x > 0 ? size.x : usualSize);
    *now[1] += pose.y * (size.y > 0 ? size.y : usualSize);
    *now[2] += pose.turn;
    *now[3] *= pose.wide;
    *now[4] *= pose.tall;
    for (int i = 0; i < parts; i++) _shown[i] = *now[i];
    if (isTinted(pose)) {
        changeBelow(object(), [&](Tintable& tintable) { tintable.add(pose); });
    }
}

void Posture::setValue(const std::string& name, float value) {
    changeBelow(object(), [&](Tintable& tintable) { tintable.setValue(name, value); });
}

void Posture::rest() {
    if (!_isPosed) return;
    _isPosed = false;
    float* now[parts];
    places(now);
    for (int i = 0; i < parts; i++) {
        if (*now[i] == _shown[i]) *now[i] = _rest[i];  // otherwise somebody has moved it since
    }
}

}  // namespace engine
