/*
 * Plays clips into the device's mix: a voice holds the state, volume and fade, and its playhead
 * the place in the clip. Public methods lock the device's mutex, since the mix may run on another
 * thread; become, jump, dieAway and the voice's mix expect it to be locked already and must not
 * call the public ones, which would lock it twice. A voice is in the device's list exactly while
 * it is playing. Sound that is broken off goes on as a copy of the playhead, which the device
 * fades out.
 */
#include "engine/audio/AudioVoice.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/AudioDevice.h"

namespace engine {

bool Playhead::mix(float* stereo, int frames, float newGain) {
    if (stereo && !clip->isMade()) return true;  // it begins a moment later
    // A sound begins with its own attack; one that is taken up in its middle is faded in.
    if (!heard) gain = position == 0 ? newGain : 0;
    heard = true;
    // Frames of the clip for each frame of the mix: a clip of 22050 a second at pitch 1 moves by
    // 0.5.
    const double step = pitch * clip->rate / audioRate;
    // The change of volume is spread over all frames of the piece, as a sudden jump would click.
    const float growth = (newGain - gain) / static_cast<float>(frames);
    // 0 for a mono clip, so both sides get the same sample.
    const int right = clip->channels - 1;
    if (!stereo) {
        gain = newGain;
        return move(step * frames);
    }
    for (int i = 0; i < frames; i++) {
        gain += growth;
        stereo[2 * i] += gain * between(0);
        stereo[2 * i + 1] += gain * between(right);
        if (!move(step)) return false;
    }
    gain = newGain;
    return true;
}

bool Playhead::move(double by) {
    position += by;
    const double end = static_cast<double>(clip->frames());
    if (position < end) return true;
    // In a loop of 1000 frames, 1001.5 becomes 1.5. An end of 0 would break fmod, but play and
    // setClip keep empty clips from playing.
    position = loop ? std::fmod(position, end) : 0;
    return loop;
}

float Playhead::sample(std::ptrdiff_t frame, int channel) const {
    const auto end = static_cast<std::ptrdiff_t>(clip->frames());
    if (frame < 0 || frame >= end) {
        if (!loop || end == 0) return 0;
        // The end is added first because % keeps the sign: frame -1 becomes the last one.
        frame = (frame + end) % end;
    }
    return clip->sample(static_cast<std::size_t>(frame * clip->channels + channel));
}

// The curve through the four samples around the position.
float Playhead::between(int channel) const {
    const auto frame = static_cast<std::ptrdiff_t>(position);
    const float t = static_cast<float>(position - static_cast<double>(frame));
    const float b = sample(frame, channel);
    if (t == 0) return b;
    const float a = sample(frame - 1, channel);
    const float c = sample(frame + 1, channel);
    const float d = sample(frame + 2, channel);
    // A cubic that gives b at t = 0 and c at t = 1; halfway it is (9 * (b + c) - a - d) / 16.
    return b + 0.5F * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
}

AudioVoice::AudioVoice(AudioDevice& device) : _device(device) {}

AudioVoice::~AudioVoice() {
    std::lock_guard lock(_device._mutex);
    // Takes the voice off the device's list, which would otherwise keep a pointer to it.
    become(State::Stopped);
}

void AudioVoice::setClip(std::shared_ptr<const AudioClip> clip) {
    std::lock_guard lock(_device._mutex);
    // The old clip must still be in place here, as the dying sound is a copy of the playhead. A
    // playing voice goes straight on with the new clip.
    jump(0);
    if (!clip || clip->frames() == 0) become(State::Stopped);
    _head.clip = std::move(clip);
}

std::shared_ptr<const AudioClip> AudioVoice::clip() const {
    std::lock_guard lock(_device._mutex);
    return _head.clip;
}

void AudioVoice::play() {
    std::lock_guard lock(_device._mutex);
    if (_head.clip && _head.clip->frames() > 0) become(State::Playing);
}

void AudioVoice::pause() {
    std::lock_guard lock(_device._mutex);
    if (_state == State::Playing) become(State::Paused);
}

bool AudioVoice::isPlaying() const {
    std::lock_guard lock(_device._mutex);
    return _state == State::Playing;
}

void AudioVoice::seek(double seconds) {
    std::lock_guard lock(_device._mutex);
    if (!_head.clip) return;
    // The last frame and not the end, so that the position always lies within the clip.
    const double last = std::max(0.0, static_cast<double>(_head.clip->frames()) - 1);
    jump(std::clamp(seconds * _head.clip->rate, 0.0, last));
}

double AudioVoice::position() const {
    std::lock_guard lock(_device._mutex);
    return _head.clip ? _head.position / _head.clip->rate : 0;
}

void AudioVoice::setVolume(float volume) {
    std::lock_guard lock(_device._mutex);
    _volume = volume;
    // Ends a fade that is under way, which would overwrite the volume in the next mix.
    _fadeLength = 0;
}

void AudioVoice::fade(float volume, double seconds) {
    std::lock_guard lock(_device._mutex);
    // A fade that interrupts another starts from the volume reached so far. It moves on in mix, so
    // it waits while the voice isn't playing.
    _fadeFrom = _volume;
    _fadeTo = volume;
    _faded = 0;
    _fadeLength = seconds * audioRate;
    if (_fadeLength <= 0) _volume = volume;
}

float AudioVoice::volume() const {
    std::lock_guard lock(_device._mutex);
    return _volume;
}

void AudioVoice::setShare(float share) {
    std::lock_guard lock(_device._mutex);
    _share = share;
}

float AudioVoice::share() const {
    std::lock_guard lock(_device._mutex);
    return _share;
}

void AudioVoice::setPitch(float pitch) {
    std::lock_guard lock(_device._mutex);
    // A negative pitch would carry the position below 0, which move doesn't catch.
    _head.pitch = std::max(0.0F, pitch);
}

void AudioVoice::setLoop(bool loop) {
    std::lock_guard lock(_device._mutex);
    _head.loop = loop;
}

bool AudioVoice::loop() const {
    std::lock_guard lock(_device._mutex);
    return _head.loop;
}

void AudioVoice::setMute(bool mute) {
    std::lock_guard lock(_device._mutex);
    _mute = mute;
}

bool AudioVoice::mute() const {
    std::lock_guard lock(_device._mutex);
    return _mute;
}

void AudioVoice::become(State state) {
    const bool played = _state == State::Playing;
    const bool plays = state == State::Playing;
    _state = state;
    // From paused to stopped nothing changes in the list, and playing twice doesn't enter the
    // voice twice.
    if (played == plays) return;
    if (plays) {
        _device._playing.push_back(this);
    } else {
        dieAway();
        std::erase(_device._playing, this);
    }
}

void AudioVoice::jump(double position) {
    if (_state == State::Playing) dieAway();
    _head.position = position;
}

// What sounds now ends softly while the voice already does something else.
void AudioVoice::dieAway() {
    if (_head.heard && _head.gain != 0) _device._cut.push_back(_head);
    // The next mix thus starts its gain afresh: a voice resumed in mid-clip is faded in.
    _head.heard = false;
}

bool AudioVoice::mix(float* stereo, int frames) {
    if (_fadeLength > 0) {
        _faded += frames;
        const float t = static_cast<float>(std::min(1.0, _faded / _fadeLength));
        // Slow at both ends: a quarter of the time covers 0.125 of the way, three quarters cover
        // 0.875.
        const float eased = t < 0.5F ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t);
        _volume = t < 1 ? _fadeFrom + (_fadeTo - _fadeFrom) * eased : _fadeTo;
        if (t >= 1) _fadeLength = 0;
    }
    // A muted voice is mixed with a gain of 0 and not skipped, so its clip and its fade move on.
    return _head.mix(stereo, frames, _mute ? 0 : _volume * _share);
}

}  // namespace engine
