#pragma once
#include "core/operations/Namespaces.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/scene/SceneObject.h"

// Plays named clips on any object, as the older machines do with their covers, frames and counters.
namespace Kelvra::Zimbre {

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

}  // namespace Kelvra::Zimbre
