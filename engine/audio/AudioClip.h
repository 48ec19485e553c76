#pragma once
#include <atomic>
#include <cstdint>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

constexpr int audioRate = 44100;  // frames a second: what synthesised clips have and devices mix at

// A sound or a tune. It never changes, so any number of voices may share one. A tune may still have to be made when it
// begins: its length is known, and whoever plays it to a listener waits for its samples.
class AudioClip {
public:
    using Samples = std::vector<float>;          // -1 to 1; left and right take turns in a stereo clip
    static constexpr double longestEffect = 15;  // seconds; what lasts longer is a tune

    const std::string name;
    const int channels;  // 1 or 2
    const int rate;
    bool varies = false;  // is heard so often that it should sound a little different each time
    bool hushes = false;  // is more important than the music, which steps back for it
    double climax = 0;    // seconds until most of its notes begin together; a recording doesn't know

    AudioClip(std::string name, const Samples& samples, int channels = 1, int rate = audioRate);
    AudioClip(std::string name, std::size_t frames, std::function<Samples()> make);  // in stereo

    std::size_t frames() const { return _frames; }
    double length() const { return static_cast<double>(_frames) / rate; }  // in seconds
    bool isTune() const { return length() > longestEffect; }

    bool isMade() const { return _isMade; }
    void make() const;  // does nothing if it is made already

    // Once it is made:
    float sample(std::size_t place) const { return static_cast<float>(_samples[place]) / fullScale; }
    Samples samples() const;

private:
    static constexpr float fullScale = 32768;

    void keep(const Samples& samples) const;

    const std::size_t _frames;
    mutable std::vector<std::int16_t> _samples;  // half as large as numbers of the mix, and nobody hears a difference
    mutable std::function<Samples()> _make;
    mutable std::once_flag _making;
    mutable std::atomic<bool> _isMade;
};

// Reads a recording in WAV, OGG or MP3 form. The result is an error text, or empty.
std::string decodeAudio(std::string_view bytes, std::string name, std::shared_ptr<const AudioClip>& clip);

}  // namespace engine
