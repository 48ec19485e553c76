#include "engine/audio/Instrument.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <span>

#include "engine/audio/AudioClip.h"
#include "engine/base/Random.h"

namespace engine {
namespace {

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

// Splits what passes it into what lies around a frequency and what lies below.
class Filter {
public:
    float band = 0, low = 0;

    // The wider, the less the frequency itself stands out.
    void tune(float frequency, float width) {
        const float g = std::tan(std::numbers::pi_v<float> * std::min(frequency / audioRate, 0.45F));
        _a = 1 / (1 + g * (g + width));
        _b = g * _a;
        _c = g * _b;
    }

    void hear(float in) {
        const float rest = in - _low;
        band = _a * _band + _b * rest;
        low = _low + _b * _band + _c * rest;
        _band = 2 * band - _band;
        _low = 2 * low - _low;
    }

private:
    float _a = 0, _b = 0, _c = 0, _band = 0, _low = 0;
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
        _filter.tune(frequency, _width);
        _gain = 0.6F * _width / std::sqrt(std::min(1.0F, 3 * share * _width));  // a narrow band is no softer
    }

    void add(std::span<float> samples) {
        if (_loudness < 1e-7F) return;
        for (float& sample : samples) {
            _loudness *= _fall;
            _filter.hear(static_cast<float>(_random.next() >> 40) * 0x1p-23F - 1);
            sample += _loudness * _gain * _filter.band;
        }
    }

private:
    Random _random;
    Filter _filter;
    float _loudness, _width, _fall;
    float _gain = 0;
};

// How long a note is heard: until it is let go and has died away, or has rung out before.
std::size_t heard(const Instrument& instrument, std::size_t held) {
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

}  // namespace

std::vector<float> Instrument::play(float from, float to, double seconds, float force, unsigned take) const {
    const auto attacked = static_cast<std::size_t>(attack * audioRate);
    const std::size_t held = std::max(attacked, static_cast<std::size_t>(seconds * audioRate));
    constexpr std::size_t piece = 128;  // frames between two looks at the pitch
    std::vector<float> samples((heard(*this, held) / piece + 1) * piece);

    const bool moves = from != to || bend != 0 || vibrato != 0;
    std::vector<Tone> tones(partials.begin(), partials.end());
    Hiss hiss(*this, take);
    Filter filter;
    const float struck = open * force * force / 0.5625F;  // 0.75, a note without a mark, opens it as written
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
        if (open <= 0) continue;
        const float time = static_cast<float>(frame) / audioRate;
        filter.tune(frequency(from) * (settled + (struck - settled) * std::exp(-time / settling)), 1.3F);
        for (float& sample : next) {
            filter.hear(sample);
            sample = filter.low;
        }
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
