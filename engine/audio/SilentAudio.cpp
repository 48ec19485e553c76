/*
 * Lets sounds go by in the time that is handed to advance, without a loudspeaker. The seconds
 * become whole frames, whose remainder waits in _due. They are mixed into nothing or, once record
 * has opened a WAV file, mixed and written there.
 */
#include <sndfile.h>

#include <algorithm>
#include <cmath>

#include "engine/audio/AudioDevice.h"

namespace engine {

struct SilentAudio::Recording {
    std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> file;
    std::vector<float> frames;
};

SilentAudio::SilentAudio() = default;
SilentAudio::~SilentAudio() = default;

std::string SilentAudio::record(const std::string& path) {
    SF_INFO info{.samplerate = audioRate, .channels = 2, .format = SF_FORMAT_WAV | SF_FORMAT_PCM_16};
    SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
    if (!file) return "The sound can't be recorded to " + path + ": " + sf_strerror(nullptr);
    // The file before, if there is one, is closed here by its deleter; when the new one can't be
    // opened, it goes on.
    _recording.reset(new Recording{{file, sf_close}, {}});
    return "";
}

void SilentAudio::advance(double seconds) {
    _due += seconds * audioRate;
    const int frames = static_cast<int>(_due + 1e-6);  // sixty sixtieths are a whole second
    _due -= frames;
    if (!_recording) return mix(nullptr, frames);
    _recording->frames.resize(2 * static_cast<std::size_t>(frames));
    makeClips();
    mix(_recording->frames.data(), frames);
    sf_writef_float(_recording->file.get(), _recording->frames.data(), frames);
}

}  // namespace engine
