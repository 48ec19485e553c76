/*
 * Measures loudness from samples in which left and right alternate. Each pair goes through two
 * filters, its energy is gathered in steps of 10 milliseconds, and a window slid over 40 of them
 * gives mean powers. Of these loudnessOf takes the greatest or, for a tune, a mean that leaves out
 * the quiet ones.
 */
#include "engine/audio/Loudness.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <vector>

#include "engine/audio/AudioClip.h"

namespace engine {
namespace {

using Pair = double __attribute__((vector_size(16)));  // left and right

constexpr std::size_t step = audioRate / 100;  // frames
constexpr std::size_t window = 40;             // steps

// One of the two filters through which the ear hears.
class EarFilter {
public:
    EarFilter(double frequency, double q, double high, double middle, double low) {
        const double k = std::tan(std::numbers::pi * frequency / audioRate);
        const double all = 1 + k / q + k * k;
        _in[0] = (high + middle * k / q + low * k * k) / all;
        _in[1] = 2 * (low * k * k - high) / all;
        _in[2] = (high - middle * k / q + low * k * k) / all;
        _out[0] = 2 * (k * k - 1) / all;
        _out[1] = (1 - k / q + k * k) / all;
    }

    Pair hear(Pair in) {
        // Both remainders belong to the samples before, so _first has to take in the old _second
        // before that is replaced.
        const Pair out = _in[0] * in + _first;
        _first = _in[1] * in - _out[0] * out + _second;
        _second = _in[2] * in - _out[1] * out;
        return out;
    }

private:
    double _in[3];
    double _out[2];
    Pair _first{};
    Pair _second{};
};

double loudness(double power) {
    return -0.691 + 10 * std::log10(power + 1e-12);
}

// Averages powers, not decibels. With none above the limit it gives 0, which loudness turns into
// about -120.7.
double mean(const std::vector<double>& powers, double above) {
    double sum = 0;
    int count = 0;
    for (double power : powers) {
        if (loudness(power) <= above) continue;
        sum += power;
        count++;
    }
    return count > 0 ? sum / count : 0;
}

}  // namespace

float loudnessOf(std::span<const float> stereo, bool isTune) {
    EarFilter head(1681.974, 0.70718, std::pow(10, 0.2), std::pow(10, 0.2 * 0.49967), 1);
    EarFilter bass(38.135, 0.50033, 1, 0, 0);
    // At least one full window, so a sound shorter than 0.4 seconds still gives a power, as if
    // silence followed it.
    std::vector<double> steps(std::max(window, stereo.size() / 2 / step + 1));
    for (std::size_t i = 0; i + 1 < stereo.size(); i += 2) {
        const Pair heard = bass.hear(head.hear(Pair{stereo[i], stereo[i + 1]}));
        steps[i / 2 / step] += heard[0] * heard[0] + heard[1] * heard[1];
    }
    std::vector<double> powers;
    double sum = 0;
    for (std::size_t i = 0; i < steps.size(); i++) {
        sum += steps[i] - (i >= window ? steps[i - window] : 0);
        if (i + 1 >= window) powers.push_back(std::max(0.0, sum) / (window * step));
    }
    if (!isTune) return static_cast<float>(loudness(*std::ranges::max_element(powers)));
    // The inner mean drops what isn't above -70, the outer one what isn't above that mean less 10.
    return static_cast<float>(loudness(mean(powers, loudness(mean(powers, -70)) - 10)));
}

}  // namespace engine
