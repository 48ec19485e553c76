#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

constexpr int audioRate = 44100;  // frames a second: what synthesised clips have and devices mix at

// A sound or a tune, ready to be played. It never changes, so any number of voices may share one.
class AudioClip {
public:
    const std::string name;
    const std::vector<float> samples;  // -1 to 1; left and right take turns in a stereo clip
    const int channels;                // 1 or 2
    const int rate;

    AudioClip(std::string name, std::vector<float> samples, int channels = 1, int rate = audioRate);

    std::size_t frames() const { return samples.size() / static_cast<std::size_t>(channels); }
    double length() const { return static_cast<double>(frames()) / rate; }  // in seconds
};

// Reads a recording in WAV, OGG or MP3 form. The result is an error text, or empty.
std::string decodeAudio(std::string_view bytes, std::string name, std::shared_ptr<const AudioClip>& clip);

}  // namespace engine
