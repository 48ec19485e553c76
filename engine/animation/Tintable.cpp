/*
 * Gathers the looks that several poses give to one drawable within a frame. The sum carries the
 * frame number of the world, so nobody has to clear it: in a later frame the number no longer
 * fits, and look answers with a neutral pose.
 */
#include "engine/animation/Tintable.h"

#include <algorithm>

#include "engine/scene/World.h"

namespace engine {

const Pose& Tintable::look() const {
    static const Pose none;
    return _frame == World::current().time().frame ? _look : none;
}

void Tintable::add(const Pose& pose) {
    const Pose& look = this->look();
    // look may refer to _look itself, which works because the new pose is complete before it is
    // assigned.
    _look = {.red = look.red * pose.red,
             .green = look.green * pose.green,
             .blue = look.blue * pose.blue,
             .opacity = look.opacity * pose.opacity,
             .glow = look.glow + pose.glow,
             .shine = std::max(look.shine, pose.shine),
             .frame = look.frame + pose.frame};
    _frame = World::current().time().frame;
}

Color Tintable::tint() const {
    const Pose& look = this->look();
    return {look.red, look.green, look.blue, look.opacity};
}
float Tintable::glow() const {
    return look().glow;
}
float Tintable::shine() const {
    return look().shine;
}
int Tintable::frame() const {
    return static_cast<int>(look().frame);
}

}  // namespace engine
