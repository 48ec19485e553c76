#include "engine/audio/AudioDevice.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

constexpr int pieceLength = 256;      // frames in which a change of volume is spread
constexpr float fullLoudness = 0.8F;  // up to here the mix is left as it is
constexpr float ceiling = 0.97F;

// Louder than full approaches the ceiling.
float softened(float peak) {
    const float room = ceiling - fullLoudness;
    return peak <= fullLoudness ? peak : ceiling - room * std::exp((fullLoudness - peak) / room);
}

}  // namespace

void AudioDevice::mix(float* stereo, int frames) {
    std::lock_guard lock(_mutex);
    if (stereo) std::fill_n(stereo, 2 * frames, 0.0F);
    for (int done = 0; done < frames; done += pieceLength) {
        mixPiece(stereo ? stereo + 2 * done : nullptr, std::min(pieceLength, frames - done));
    }
    if (stereo) limit(stereo, frames);
}

void AudioDevice::makeClips() {
    std::lock_guard lock(_mutex);
    for (const AudioVoice* voice : _playing) voice->_head.clip->make();
}

void AudioDevice::mixPiece(float* stereo, int frames) {
    std::erase_if(_playing, [&](AudioVoice* voice) {
        if (voice->mix(stereo, frames)) return false;
        voice->_state = AudioVoice::State::Stopped;
        voice->_head.heard = false;
        return true;
    });
    for (Playhead& head : _cut) head.mix(stereo, frames, 0);
    _cut.clear();
}

// Turns the whole mix down while it is too loud, and slowly up again.
void AudioDevice::limit(float* stereo, int frames) {
    const float recovery = std::exp(-1 / (0.4F * audioRate));
    for (float* frame = stereo; frame != stereo + 2 * frames; frame += 2) {
        _peak = std::max({_peak * recovery, std::abs(frame[0]), std::abs(frame[1])});
        if (_peak <= fullLoudness) continue;
        const float turnedDown = softened(_peak) / _peak;
        frame[0] *= turnedDown;
        frame[1] *= turnedDown;
    }
}

}  // namespace engine
