#pragma once
#include "engine/animation/ClipPlayer.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Wait.h"

namespace pyxa {

using namespace engine;

// The rectangle of an object as another one sees it, wherever both stand and however small they are shown. Neither is
// turned.
inline Rect rectIn(const SceneObject& other, const SceneObject& object) {
    const Affine place = other.toWorld().inverse() * object.toWorld();
    const Rect own = object.rect();
    const Vec2 corner = place({own.x, own.y});
    return {corner.x, corner.y, own.width * place.a, own.height * place.d};
}

// Named clips on any object, as the older machines play them on their covers, frames and counters.
inline void playAnimation(SceneObject& object, AnimationName clip) {
    object.getOrAdd<ClipPlayer>().play(clip);
}
inline void playAnimationQueued(SceneObject& object, AnimationName clip) {
    object.getOrAdd<ClipPlayer>().queue(clip);
}
[[nodiscard]] inline NextFrame playAnimationAndWait(SceneObject& object, AnimationName clip) {  // for one frame
    playAnimation(object, clip);
    return nextFrame();
}
inline void stopAndRewindAnimation(SceneObject& object) {
    object.getOrAdd<ClipPlayer>().stop();
}
inline bool isAnimating(const SceneObject& object) {
    auto* player = object.get<ClipPlayer>();
    return player && player->isPlaying();
}

}  // namespace pyxa
