/*
 * Holds sounds as 16-bit samples, either given at once or made on first demand, and decodes
 * recordings with libsndfile. The decoder reads from memory through the callbacks of Bytes, and
 * its output goes piece by piece into a list from which the clip is built. Both ways of making a
 * clip end in keep, which converts the samples.
 */
#include "engine/audio/AudioClip.h"

#include <sndfile.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <stdexcept>

namespace engine {
namespace {

// What the decoder reads the recording's bytes through.
struct Bytes {
    std::string_view all;
    std::size_t at = 0;

    static sf_count_t size(void* self) { return static_cast<sf_count_t>(static_cast<Bytes*>(self)->all.size()); }
    static sf_count_t tell(void* self) { return static_cast<sf_count_t>(static_cast<Bytes*>(self)->at); }
    static sf_count_t write(const void*, sf_count_t, void*) { return 0; }
    static sf_count_t seek(sf_count_t offset, int whence, void* self) {
        sf_count_t from = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? tell(self) : size(self);
        // The position stays within the bytes, as substr in read throws if it begins beyond the
        // end.
        static_cast<Bytes*>(self)->at = static_cast<std::size_t>(std::clamp(from + offset, sf_count_t{0}, size(self)));
        return tell(self);
    }
    static sf_count_t read(void* to, sf_count_t count, void* self) {
        Bytes& bytes = *static_cast<Bytes*>(self);
        // substr shortens the last part, so read returns fewer bytes than asked for, and 0 at the
        // end.
        std::string_view part = bytes.all.substr(bytes.at, static_cast<std::size_t>(count));
        std::memcpy(to, part.data(), part.size());
        bytes.at += part.size();
        return static_cast<sf_count_t>(part.size());
    }
};

}  // namespace

// The frames are counted before the body checks the channels; the clamp keeps a count of 0 from
// dividing by zero until the exception is thrown.
AudioClip::AudioClip(std::string name, const Samples& samples, int channels, int rate)
    : name(std::move(name)),
      channels(channels),
      rate(rate),
      _frames(samples.size() / static_cast<std::size_t>(std::clamp(channels, 1, 2))),
      _isMade(true) {
    if (channels < 1 || channels > 2 || rate < 1)
        throw std::invalid_argument("A clip has one or two channels and a rate");
    keep(samples);
}

AudioClip::AudioClip(std::string name, std::size_t frames, std::function<Samples()> make)
    : name(std::move(name)), channels(2), rate(audioRate), _frames(frames), _make(std::move(make)), _isMade(false) {}

void AudioClip::make() const {
    // A quick way out for clips that are ready. Threads that come while the samples are being made
    // wait in call_once; if making throws, the next call tries again.
    if (_isMade) return;
    std::call_once(_making, [this] {
        Samples samples = _make();
        // The promised length holds whatever was made: two samples a frame, with silence added or
        // the rest cut off.
        samples.resize(2 * _frames);
        keep(samples);
        _make = nullptr;
        // This comes last, so whoever sees the flag set finds the samples complete.
        _isMade = true;
    });
}

void AudioClip::keep(const Samples& samples) const {
    _samples.resize(samples.size());
    std::ranges::transform(samples, _samples.begin(), [](float sample) {
        // 0.5 becomes 16384 and -1 becomes -32768, but 1 becomes 32767, the largest number that
        // fits.
        return static_cast<std::int16_t>(std::lround(std::clamp(sample * fullScale, -fullScale, fullScale - 1)));
    });
}

AudioClip::Samples AudioClip::samples() const {
    Samples samples(_samples.size());
    for (std::size_t i = 0; i < samples.size(); i++) samples[i] = sample(i);
    return samples;
}

std::string decodeAudio(std::string_view bytes, std::string name, std::shared_ptr<const AudioClip>& clip) {
    Bytes source{bytes};
    SF_VIRTUAL_IO access{Bytes::size, Bytes::seek, Bytes::read, Bytes::write, Bytes::tell};
    SF_INFO info{};
    // It is declared after source and access, so it is closed before they go, on every way out.
    std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> file(sf_open_virtual(&access, SFM_READ, &info, &source), sf_close);
    // Without a file to ask, nullptr fetches the error of the failed opening.
    if (!file) return "The sound " + name + " can't be read: " + sf_strerror(nullptr);
    if (info.channels > 2) return "The sound " + name + " has more than two channels";

    // Piece by piece: a damaged file may claim any length.
    constexpr std::size_t mostSamples = 300 * 2 * 48'000;  // five minutes
    std::vector<float> samples;
    std::array<float, 8192> piece;
    while (sf_count_t read = sf_read_float(file.get(), piece.data(), piece.size())) {
        samples.insert(samples.end(), piece.begin(), piece.begin() + read);
        // The limit counts samples, not frames: at 48,000 frames a second it is five minutes in
        // stereo, but ten in mono.
        if (samples.size() > mostSamples) return "The sound " + name + " lasts too long";
    }
    if (samples.empty()) return "The sound " + name + " is empty or damaged";
    clip = std::make_shared<AudioClip>(std::move(name), samples, info.channels, info.samplerate);
    return "";
}

}  // namespace engine
