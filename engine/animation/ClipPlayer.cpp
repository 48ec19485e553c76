/*
 * Plays one clip at a time and reports on it through a shared Entry, which onAnimate() moves
 * forward. Starting another clip or stopping marks the old entry complete, so whoever waits for it
 * is let go.
 */
#include "engine/animation/ClipPlayer.h"

#include <utility>

#include "engine/scene/World.h"

namespace engine {

ClipPlayer::ClipPlayer(std::string_view clips) : _clips(clips.empty() ? "Default: cheer" : clips) {}

ClipPlayer::EntryPtr ClipPlayer::play(AnimationName clip, std::optional<bool> loop) {
    if (clip.isEmpty()) clip = startingClip.empty() ? _clips[0].name : AnimationName(startingClip);
    if (_current) _current->isComplete = true;
    _playing = _clips.indexOf(clip);
    const AnimationState& state = _clips[_playing];
    auto entry = std::make_shared<Entry>(Entry{state.length, loop.value_or(state.loops)});
    entry->isComplete = !isActive();  // nobody may wait for what can't run
    _current = isActive() ? entry : nullptr;
    return entry;
}

void ClipPlayer::stop() {
    if (_current) _current->isComplete = true;
    _current = nullptr;
    _isNew = false;
}

bool ClipPlayer::isPlaying() const {
    // A looping entry is marked complete after its first round but goes on playing, so isComplete
    // alone doesn't tell.
    return _current && (_current->loops || !_current->isComplete);
}

void ClipPlayer::onEnable() {
    if (!startingClip.empty()) play(startingClip, true);
}

void ClipPlayer::onAnimate() {
    // If nothing plays by the first frame, the starting clip gets a second chance, as it may have
    // been set after onEnable() ran. A stop() before that frame cancels this.
    if (std::exchange(_isNew, false) && !_current) onEnable();  // now the starting clip is known
    if (!_current) return;
    const AnimationState& clip = _clips[_playing];
    if (clip.advance(_current->time, world().time().delta * speed, _current->loops)) _current->isComplete = true;
    object().addPose(clip.at(_current->time));
}

}  // namespace engine
