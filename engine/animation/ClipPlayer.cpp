#include "engine/animation/ClipPlayer.h"

#include <algorithm>

#include "engine/scene/World.h"

namespace engine {
namespace {

AnimationStates readClips(std::string_view text) {
    return AnimationStates(text.empty() ? "Default: cheer" : text);
}

}  // namespace

ClipPlayer::ClipPlayer(std::string_view clips) : _text(clips), _clips(readClips(clips)) {}

void ClipPlayer::members(Members& m) {
    const std::string before = _text;
    m("clips", _text)("startingClip", startingClip)("startingLoop", startingLoop)("speed", speed);
    if (_text == before) return;
    stop();
    _clips = readClips(_text);
}

ClipPlayer::EntryPtr ClipPlayer::play(AnimationName clip, std::optional<bool> loop) {
    if (clip.isEmpty()) clip = startingClip.empty() ? _clips[0].name : AnimationName(startingClip);
    if (_current) _current->isComplete = true;
    _playing = _clips.indexOf(clip);
    const AnimationState& state = _clips[_playing];
    auto entry = std::make_shared<Entry>(Entry{clip.text(), state.length, loop.value_or(state.loops)});
    entry->isComplete = !isActive();  // nobody may wait for what can't run
    _current = isActive() ? entry : nullptr;
    return entry;
}

void ClipPlayer::stop() {
    if (_current) _current->isComplete = true;
    _current = nullptr;
    _queue.clear();
}

bool ClipPlayer::isPlaying(AnimationName clip) {
    if (!_current || _current->speed * speed == 0 || !_clips[_playing].clip) return false;
    return (_current->loops || !_current->isComplete) && (clip.isEmpty() || _clips.indexOf(clip) == _playing);
}

float ClipPlayer::length(AnimationName clip) {
    const int index = _clips.indexOf(clip);
    return index < 0 ? 0 : _clips[index].length;
}

void ClipPlayer::onEnable() {
    if (!startingClip.empty()) play(startingClip, startingLoop);
}

void ClipPlayer::onAnimate() {
    if (!_current && _queue.empty()) return;
    const EntryPtr now = _current;
    const float seconds = now ? world().time().delta * speed * now->speed : 0;
    if (seconds != 0 && _clips[_playing].advance(now->time, seconds, now->loops, happened)) now->isComplete = true;
    const bool isOver = !now || (now->isComplete && !now->loops);
    if (isOver && _current == now && !_queue.empty()) {
        const AnimationName next = _queue.front();
        _queue.erase(_queue.begin());
        play(next);
    }
    if (!_current) return;
    object().addPose(_clips[_playing].at(_current->time));
    _clips[_playing].setValues(object(), _current->time);
}

}  // namespace engine
