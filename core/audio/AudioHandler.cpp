/*
 * Lets several holders steer one voice through a Playback that all copies of a handle share. When
 * the voice is reset, every copy turns empty at once and its calls have no effect. A call acts
 * immediately or starts a fade. advance(), meant to be called every frame, counts that fade down,
 * carries out what follows it, and lets go of a voice that has ended by itself.
 */
#include "core/audio/AudioHandler.h"

#include <algorithm>
#include <optional>

#include "engine/audio/AudioVoice.h"

namespace pyxa {

struct AudioHandler::Playback {
    std::optional<AudioVoice> voice;  // until it has ended
    // Tells a paused voice from one that has ended, as neither is playing: advance() keeps the
    // first and drops the second.
    bool isPaused = false;

    float fadeLeft = 0;  // seconds
    float fadeVolume = 1;
    ActionType fadeAction = ActionType::None;
    bool isFading = false;

    bool isDying() const { return isFading && fadeAction == ActionType::Kill; }
};

AudioHandler::AudioHandler(AudioDevice& device, AudioClipPtr clip, bool loop, float from, bool mute)
    : _playback(std::make_shared<Playback>()) {
    AudioVoice& voice = _playback->voice.emplace(device);
    voice.setClip(std::move(clip));
    voice.setLoop(loop);
    // Set before play(), so a muted sound isn't heard even for a moment.
    voice.setMute(mute);
    voice.seek(from);
    voice.play();
}

AudioHandler::operator bool() const {
    return _playback && _playback->voice;
}

bool AudioHandler::isPlaying() const {
    return *this && _playback->voice->isPlaying();
}

float AudioHandler::time() const {
    return *this ? static_cast<float>(_playback->voice->position()) : 0;
}

float AudioHandler::length() const {
    const AudioClipPtr clip = getClip();
    return clip ? static_cast<float>(clip->length()) : 0;
}

float AudioHandler::climax() const {
    const AudioClipPtr clip = getClip();
    return clip ? static_cast<float>(clip->climax) : 0;
}

float AudioHandler::getVolume() const {
    return *this ? _playback->voice->volume() : 0;
}

float AudioHandler::loudness() const {
    return *this ? _playback->voice->volume() * _playback->voice->share() : 0;
}

AudioClipPtr AudioHandler::getClip() const {
    return *this ? _playback->voice->clip() : nullptr;
}

AudioHandler& AudioHandler::stop() {
    if (*this) _playback->voice.reset();
    return *this;
}

AudioHandler& AudioHandler::pause(float seconds) {
    if (!*this) return *this;
    if (seconds > 0) return fadeOut(seconds, ActionType::Pause);
    _playback->isPaused = true;
    _playback->voice->pause();
    return *this;
}

AudioHandler& AudioHandler::unpause(float seconds) {
    if (!*this) return *this;
    _playback->isPaused = false;
    // The pause was still on its way. It must be called off here, since fade() refuses a fade-in
    // while it is pending, and the volume it has already taken away is given back.
    if (_playback->isFading && _playback->fadeAction == ActionType::Pause) {
        _playback->isFading = false;
        _playback->voice->setVolume(1);
    }
    _playback->voice->play();
    return seconds > 0 ? fadeIn(seconds) : *this;
}

AudioHandler& AudioHandler::setVolume(float volume, float seconds) {
    if (!*this) return *this;
    if (seconds > 0) {
        fade(volume, seconds, ActionType::None);
    } else {
        // Not clamped, unlike a fade: 2 set at once stays 2, while a fade to 2 ends at 1.
        _playback->voice->setVolume(volume);
    }
    return *this;
}

AudioHandler& AudioHandler::setPitch(float pitch) {
    if (*this) _playback->voice->setPitch(pitch);
    return *this;
}

AudioHandler& AudioHandler::skipTo(float seconds) {
    if (*this) _playback->voice->seek(seconds);
    return *this;
}

void AudioHandler::setMute(bool mute) {
    if (*this) _playback->voice->setMute(mute);
}

void AudioHandler::setShare(float share) {
    if (*this) _playback->voice->setShare(share);
}

AudioHandler& AudioHandler::fadeIn(float seconds, float volume) {
    // This works even on a sound that is dying: it falls silent, and fade() then refuses to bring
    // it back.
    setVolume(0);
    fade(volume, seconds, ActionType::None);
    return *this;
}

AudioHandler& AudioHandler::fadeOut(float seconds, ActionType then) {
    fade(0, seconds, then);
    return *this;
}

void AudioHandler::fade(float volume, float seconds, ActionType then) {
    if (!*this || _playback->isDying()) return;
    const bool isPausing = _playback->isFading && _playback->fadeAction == ActionType::Pause;
    if (isPausing && then == ActionType::None) return;  // only unpause calls it back
    _playback->fadeVolume = std::clamp(volume, 0.0F, 1.0F);
    _playback->fadeLeft = seconds;
    _playback->fadeAction = then;
    _playback->isFading = true;
    _playback->voice->fade(_playback->fadeVolume, seconds);
    // Ends now and not at the next advance(), so after fadeOut(0, ActionType::Kill) the handle is
    // already empty.
    if (seconds <= 0) endFade();
}

void AudioHandler::endFade() {
    _playback->isFading = false;
    _playback->voice->setVolume(_playback->fadeVolume);  // a paused voice has not followed
    if (_playback->fadeAction == ActionType::Kill) stop();
    // The full volume is restored while nothing is heard, or a later unpause() without a fade
    // would be silent.
    if (_playback->fadeAction == ActionType::Pause) pause().setVolume(1);
}

void AudioHandler::continueFrom(const AudioHandler& other) {
    if (!*this) return;
    // The other one must still have its voice, as time() and getVolume() of an ended handle are 0.
    _playback->voice->seek(other.time());
    unpause().setVolume(other.getVolume());
    setVolume(1, 1);  // the other one was hushed or only coming: that ends with it
}

void AudioHandler::forget() {
    // Needs a handle that was once begun; a default one has no Playback.
    _playback->voice.reset();
}

void AudioHandler::advance(float seconds) {
    if (!*this) return;
    if (!_playback->isPaused && !_playback->voice->isPlaying()) {
        stop();
    } else if (_playback->isFading && (_playback->fadeLeft -= seconds) <= 0) {
        endFade();
    }
}

}  // namespace pyxa
