#include "engine/audio/Instrument.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <span>

#include "engine/audio/AudioClip.h"
#include "engine/base/Random.h"

namespace engine {
namespace {

const std::vector<Instrument>& instruments() {
    static const std::vector<Instrument> all = {
        // Struck and plucked
        {.name = "bell",
         .partials = {{1, 0.7F, 2.4F}, {2, 0.1F, 1.6F}, {4, 0.16F, 0.9F}, {6.27F, 0.05F, 0.3F}, {10.1F, 0.03F, 0.12F}},
         .release = 1.6F},
        {.name = "glass",
         .partials = {{1, 0.55F, 1.8F},
                      {1.003F, 0.2F, 1.8F},
                      {2.76F, 0.16F, 0.8F},
                      {5.4F, 0.09F, 0.35F},
                      {8.93F, 0.04F, 0.15F}},
         .release = 1.5F},
        {.name = "coin",
         .partials =
             {{1, 0.4F, 0.5F}, {1.48F, 0.25F, 0.4F}, {2.09F, 0.2F, 0.3F}, {2.56F, 0.15F, 0.22F}, {3.9F, 0.1F, 0.12F}},
         .attack = 0.001F,
         .release = 0.5F,
         .noise = 0.12F,
         .noiseRatio = 3,
         .noiseRing = 0.02F,
         .ownPitch = 98},
        {.name = "harp",
         .partials = {{1, 0.6F, 2.2F},
                      {2, 0.3F, 1.5F},
                      {3, 0.14F, 1},
                      {4, 0.09F, 0.7F},
                      {5, 0.05F, 0.5F},
                      {6, 0.03F, 0.35F},
                      {7, 0.02F, 0.25F}},
         .attack = 0.002F,
         .release = 1.2F},
        {.name = "piano",
         .partials = {{1, 0.6F, 3},
                      {1.002F, 0.15F, 3},
                      {2, 0.25F, 1.8F},
                      {3, 0.1F, 1.1F},
                      {4, 0.06F, 0.8F},
                      {5, 0.03F, 0.5F},
                      {9, 0.04F, 0.08F}},
         .attack = 0.004F,
         .release = 0.35F},
        {.name = "marimba",
         .partials = {{1, 0.75F, 0.7F}, {4, 0.2F, 0.2F}, {9.2F, 0.07F, 0.06F}},
         .attack = 0.002F,
         .release = 0.5F,
         .noise = 0.03F,
         .noiseRatio = 6,
         .noiseRing = 0.02F},
        {.name = "bass",
         .partials = {{1, 0.7F, 2.5F}, {2, 0.3F, 1.2F}, {3, 0.14F, 0.7F}, {4, 0.07F, 0.4F}, {5, 0.03F, 0.25F}},
         .attack = 0.006F,
         .release = 0.12F},
        // Bowed and blown
        {.name = "strings",
         .partials = {{0.997F, 0.3F},
                      {1.003F, 0.3F},
                      {1.996F, 0.12F},
                      {2.005F, 0.12F},
                      {3.001F, 0.08F},
                      {4.003F, 0.045F},
                      {5, 0.025F},
                      {6, 0.012F}},
         .attack = 0.3F,
         .release = 0.9F,
         .vibrato = 0.06F},
        {.name = "brass",
         .partials = {{1, 0.3F}, {2, 0.28F}, {3, 0.2F}, {4, 0.13F}, {5, 0.08F}, {6, 0.05F}, {7, 0.03F}, {8, 0.02F}},
         .attack = 0.035F,
         .release = 0.16F,
         .bend = -0.4F,
         .vibrato = 0.08F},
        {.name = "flute",
         .partials = {{1, 0.75F}, {2, 0.14F}, {3, 0.06F}, {4, 0.02F}},
         .attack = 0.07F,
         .release = 0.2F,
         .noise = 0.04F,
         .noiseRatio = 2,
         .vibrato = 0.15F},
        // Drums and noises
        {.name = "kick",
         .partials = {{1, 0.9F, 0.4F}, {2, 0.1F, 0.1F}},
         .attack = 0.002F,
         .release = 0.4F,
         .noise = 0.1F,
         .noiseRatio = 40,
         .noiseRing = 0.015F,
         .bend = 22,
         .ownPitch = 31},
        {.name = "tom",
         .partials = {{1, 0.8F, 0.6F}, {1.59F, 0.2F, 0.25F}, {2.14F, 0.1F, 0.15F}},
         .attack = 0.002F,
         .release = 0.6F,
         .noise = 0.1F,
         .noiseRatio = 10,
         .noiseRing = 0.03F,
         .bend = 5,
         .ownPitch = 45},
        {.name = "snare",
         .partials = {{1, 0.3F, 0.12F}, {1.5F, 0.2F, 0.1F}},
         .attack = 0.001F,
         .release = 0.3F,
         .noise = 1,
         .noiseRatio = 14,
         .noiseWidth = 1.6F,
         .noiseRing = 0.32F,
         .bend = 3,
         .ownPitch = 54},
        {.name = "hat",
         .attack = 0.001F,
         .release = 0.15F,
         .noise = 1.2F,
         .noiseWidth = 0.8F,
         .noiseRing = 0.16F,
         .ownPitch = 122},
        {.name = "shaker",
         .attack = 0.015F,
         .release = 0.15F,
         .noise = 1.4F,
         .noiseWidth = 0.9F,
         .noiseRing = 0.22F,
         .ownPitch = 114},
        {.name = "cymbal",
         .partials = {{1, 0.05F, 1.2F}, {1.34F, 0.05F, 1}, {1.79F, 0.04F, 0.9F}, {2.41F, 0.03F, 0.7F}},
         .attack = 0.002F,
         .release = 2.2F,
         .noise = 1,
         .noiseRatio = 2.5F,
         .noiseWidth = 1.5F,
         .noiseRing = 2.4F,
         .ownPitch = 102},
        {.name = "wood",
         .partials = {{1, 0.7F, 0.07F}, {2.41F, 0.25F, 0.04F}, {4.1F, 0.1F, 0.02F}},
         .attack = 0.001F,
         .release = 0.08F,
         .noise = 0.15F,
         .noiseRatio = 2,
         .noiseRing = 0.015F,
         .bend = 2,
         .ownPitch = 84},
        {.name = "wind", .attack = 0.12F, .release = 0.25F, .noise = 1, .noiseWidth = 0.35F, .ownPitch = 84},
    };
    return all;
}

float frequency(float pitch) {
    return 440 * std::exp2((pitch - 69) / 12);
}

// What remains after each frame of something that dies away, by 60 decibels, in this time.
float falling(float seconds) {
    return seconds > 0 ? std::exp(-6.9F / (seconds * audioRate)) : 1;
}

using Eight = float __attribute__((vector_size(32)));

// One partial of one note: a point that circles, while it shrinks. It reckons eight samples at once.
class Tone {
public:
    explicit Tone(const Partial& partial) : _ratio(partial.ratio), _fall(falling(partial.ring)) {
        _x[0] = partial.loudness;
    }

    void tune(float frequency) {
        const float hertz = frequency * _ratio;
        const float turn = 2 * std::numbers::pi_v<float> * hertz / audioRate;
        const float fall = hertz < 0.45F * audioRate ? _fall : 0;
        _cos = fall * std::cos(turn);
        _sin = fall * std::sin(turn);
        for (int i = 1; i < 8; i++) {
            _x[i] = _x[i - 1] * _cos - _y[i - 1] * _sin;
            _y[i] = _x[i - 1] * _sin + _y[i - 1] * _cos;
        }
        for (int doubled = 0; doubled < 3; doubled++) {
            const float cos = _cos * _cos - _sin * _sin;
            _sin = 2 * _cos * _sin;
            _cos = cos;
        }
    }

    void add(std::span<float> samples) {
        if (std::abs(_x[0]) + std::abs(_y[0]) < 1e-6F) return;
        for (std::size_t at = 0; at < samples.size(); at += 8) {
            for (std::size_t i = 0; i < 8; i++) samples[at + i] += _y[i];
            const Eight x = _x * _cos - _y * _sin;
            _y = _x * _sin + _y * _cos;
            _x = x;
        }
    }

private:
    float _ratio, _fall;
    Eight _x{};
    Eight _y{};
    float _cos = 0;  // of the turn after eight samples
    float _sin = 0;
};

// Noise that is loudest around one frequency.
class Hiss {
public:
    Hiss(const Instrument& instrument, unsigned take)
        : _random(take),
          _loudness(instrument.noise),
          _width(instrument.noiseWidth),
          _fall(falling(instrument.noiseRing)) {}

    void tune(float frequency) {
        const float share = std::min(frequency / audioRate, 0.45F);
        const float g = std::tan(std::numbers::pi_v<float> * share);
        _a = 1 / (1 + g * (g + _width));
        _b = g * _a;
        _c = g * _b;
        _gain = 0.6F * _width / std::sqrt(std::min(1.0F, 3 * share * _width));  // a narrow band is no softer
    }

    void add(std::span<float> samples) {
        if (_loudness < 1e-7F) return;
        for (float& sample : samples) {
            _loudness *= _fall;
            const float in = static_cast<float>(_random.next() >> 40) * 0x1p-23F - 1;
            const float rest = in - _low;
            const float band = _a * _band + _b * rest;
            const float low = _low + _b * _band + _c * rest;
            _band = 2 * band - _band;
            _low = 2 * low - _low;
            sample += _loudness * _gain * band;
        }
    }

private:
    Random _random;
    float _loudness, _width, _fall;
    float _a = 0, _b = 0, _c = 0, _gain = 0, _band = 0, _low = 0;
};

}  // namespace

const Instrument* Instrument::find(std::string_view name) {
    auto at = std::ranges::find(instruments(), name, &Instrument::name);
    return at == instruments().end() ? nullptr : &*at;
}

// How long a note is heard: until it is let go and has died away, or has rung out before.
static std::size_t heard(const Instrument& instrument, std::size_t held) {
    const auto frames = [](float seconds) { return static_cast<std::size_t>(seconds * audioRate); };
    const std::size_t longest = held + frames(instrument.release);
    if (instrument.noise > 0 && instrument.noiseRing == 0) return longest;
    float ring = instrument.noiseRing;
    for (const Partial& partial : instrument.partials) {
        if (partial.ring == 0) return longest;
        ring = std::max(ring, partial.ring);
    }
    return std::min(longest, frames(ring));
}

std::vector<float> Instrument::play(float from, float to, double seconds, unsigned take) const {
    const auto attacked = static_cast<std::size_t>(attack * audioRate);
    const std::size_t held = std::max(attacked, static_cast<std::size_t>(seconds * audioRate));
    constexpr std::size_t piece = 128;  // frames between two looks at the pitch
    std::vector<float> samples((heard(*this, held) / piece + 1) * piece);

    const bool moves = from != to || bend != 0 || vibrato != 0;
    std::vector<Tone> tones(partials.begin(), partials.end());
    Hiss hiss(*this, take);
    for (std::size_t frame = 0; frame < samples.size(); frame += piece) {
        if (frame == 0 || moves) {
            const float time = static_cast<float>(frame) / audioRate;
            float pitch = from + (to - from) * std::min(1.0F, static_cast<float>(frame) / static_cast<float>(held));
            pitch += bend * std::exp(-time / 0.03F);
            pitch += vibrato * std::min(1.0F, time * 2) * std::sin(time * 34);
            for (Tone& tone : tones) tone.tune(frequency(pitch));
            hiss.tune(frequency(pitch) * noiseRatio);
        }
        std::span<float> next = std::span(samples).subspan(frame, piece);
        for (Tone& tone : tones) tone.add(next);
        hiss.add(next);
    }

    for (std::size_t i = 0; i < std::min(attacked, samples.size()); i++) {
        const float t = static_cast<float>(i) / static_cast<float>(attacked);
        samples[i] *= t * t * (3 - 2 * t);
    }
    const float fall = falling(release);
    float remaining = 1;
    for (std::size_t i = held; i < samples.size(); i++) samples[i] *= remaining *= fall;
    return samples;
}

}  // namespace engine
