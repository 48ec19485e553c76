#include "engine/audio/Synthesiser.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <memory_resource>
#include <numbers>
#include <span>
#include <tuple>

#include "engine/audio/Loudness.h"
#include "engine/audio/Score.h"
#include "engine/base/Random.h"

namespace engine {
namespace {

constexpr int roomTime = audioRate;   // until the room is quiet again
constexpr double usualRing = 0.8;     // seconds after the last note of an effect
constexpr float highestPeak = 0.88F;  // no sound is louder, however loud it should seem

// Left and right samples in turns.
struct Sheet {
    std::vector<float> samples;
    bool loop;

    int frames() const { return static_cast<int>(samples.size() / 2); }

    // What rings on after the end of a loop sounds at its beginning; any other sound grows longer.
    void add(std::span<const float> sound, std::size_t start, float left, float right) {
        if (!loop) samples.resize(std::max(samples.size(), 2 * (start + sound.size())));
        std::size_t at = start % (samples.size() / 2);
        for (std::size_t done = 0; done < sound.size(); at = 0) {
            const std::size_t count = std::min(sound.size() - done, samples.size() / 2 - at);
            float* to = &samples[2 * at];
            for (std::size_t i = 0; i < count; i++) {
                to[2 * i] += left * sound[done + i];
                to[2 * i + 1] += right * sound[done + i];
            }
            done += count;
        }
    }
};

// A hall of eight walls: each throws back, a little duller, what all together sent it.
class Room {
public:
    Room() {
        for (std::size_t i = 0; i < walls; i++) {
            _keep[i] = std::exp(-6.9F * static_cast<float>(distances[i]) / (1.3F * audioRate));
        }
    }

    // Adds the room's answer, so and so loud, to one frame.
    void hear(float& left, float& right, float loudness) {
        float sum = 0;
        for (std::size_t i = 0; i < walls; i++) {
            _heard[i] += 0.55F * (_air[(_now - distances[i]) % memory][i] - _heard[i]);
            sum += _heard[i];
        }
        std::array<float, walls>& sent = _air[_now++ % memory];
        for (std::size_t i = 0; i < walls; i++) {
            sent[i] = (i < walls / 2 ? left : right) + _keep[i] * (_heard[i] - sum * (2.0F / walls));
        }
        left += loudness * (_heard[0] - _heard[1] + _heard[2] - _heard[3]);
        right += loudness * (_heard[4] - _heard[5] + _heard[6] - _heard[7]);
    }

private:
    static constexpr std::size_t walls = 8;
    static constexpr std::size_t memory = 4096;
    static constexpr std::array<std::size_t, walls> distances = {1123, 1481, 1949, 2579, 1291, 1709, 2239, 2963};

    std::vector<std::array<float, walls>> _air{memory};  // what was sent out lately, by frame
    std::size_t _now = 0;
    std::array<float, walls> _heard{};
    std::array<float, walls> _keep{};
};

// Throws the sound from one side to the other and back.
class Echo {
public:
    Echo(float loudness, double seconds) : _loudness(loudness) {
        _line.resize(2 * static_cast<std::size_t>(std::max(1.0, seconds * audioRate)));
    }

    void hear(float& left, float& right) {
        const float fromLeft = _line[_at];
        const float fromRight = _line[_at + 1];
        _line[_at] = _loudness * ((left + right) / 2 + fromRight);
        _line[_at + 1] = _loudness * fromLeft;
        _at = _at + 2 == _line.size() ? 0 : _at + 2;
        left += fromLeft;
        right += fromRight;
    }

private:
    std::vector<float> _line;
    std::size_t _at = 0;
    float _loudness;
};

// In a tune nobody plays like a machine: each note comes a little early or late, softer or louder.
void playNotes(const Score& score, Sheet& sheet) {
    const double beat = 60 / score.tempo;
    // Notes take many times the memory of their sound. In large pieces it is given back at once.
    std::pmr::monotonic_buffer_resource memory(8 << 20);
    std::pmr::map<std::tuple<const Instrument*, float, float, int, float, unsigned>, std::pmr::vector<float>> played(
        &memory);
    Random looseness(1);
    unsigned count = 0;
    for (const Score::Note& note : score.notes) {
        const Instrument& instrument = *note.instrument;
        const unsigned take = instrument.noise > 0.5F ? ++count % 5 : 0;  // a roll of equal hits would hum
        const float force = instrument.open > 0 ? note.force : 0.75F;
        const double length = note.length * beat;
        std::pmr::vector<float>& sound =
            played[{note.instrument, note.pitch, note.lastPitch, static_cast<int>(length * 1000), force, take}];
        if (sound.empty()) {
            const std::vector<float> once = instrument.play(note.pitch, note.lastPitch, length, force, take);
            sound.assign(once.begin(), once.end());
        }
        double start = note.start * beat;
        float loudness = note.loudness;
        if (score.loop) {
            start = std::max(0.0, start + 0.012 * (looseness.real() - 0.5));
            loudness *= 0.9F + 0.2F * static_cast<float>(looseness.real());
        }
        const float angle = (note.place + 1) * std::numbers::pi_v<float> / 4;
        sheet.add(sound, static_cast<std::size_t>(std::lround(start * audioRate)), loudness * std::cos(angle),
                  loudness * std::sin(angle));
    }
}

// A loop's end is heard before its beginning, which so carries the echo of it.
void addRoom(const Score& score, Sheet& sheet) {
    if (!sheet.loop) sheet.samples.resize(sheet.samples.size() + 2 * roomTime);
    Room room;
    Echo echo(score.echo, score.echoBeats * 60 / score.tempo);
    const int frames = sheet.frames();
    const int before = sheet.loop ? roomTime : 0;
    int frame = (frames - before % frames) % frames;
    for (int i = 0; i < before + frames; i++) {
        const auto at = static_cast<std::size_t>(2 * frame);
        float left = sheet.samples[at];
        float right = sheet.samples[at + 1];
        if (score.echo > 0) echo.hear(left, right);
        room.hear(left, right, score.room);
        if (i >= before) {
            sheet.samples[at] = left;
            sheet.samples[at + 1] = right;
        }
        if (++frame == frames) frame = 0;
    }
}

// Ends where the score asks, or cuts off the silence at the end.
void end(const Score& score, Sheet& sheet, float peak) {
    std::vector<float>& samples = sheet.samples;
    if (score.length > 0) {
        samples.resize(2 * static_cast<std::size_t>(std::lround(score.length * audioRate)));
        const std::size_t fade = std::min(samples.size(), static_cast<std::size_t>(audioRate / 2));
        for (std::size_t i = 0; i < fade; i++)
            samples[samples.size() - 1 - i] *= static_cast<float>(i) / static_cast<float>(fade);
        return;
    }
    auto last =
        std::find_if(samples.rbegin(), samples.rend(), [&](float sample) { return std::abs(sample) > 0.002F * peak; });
    samples.resize(static_cast<std::size_t>(samples.rend() - last + 1) / 2 * 2);
}

bool isTune(const Score& score) {
    return score.loop && score.beats * 60 / score.tempo > AudioClip::longestEffect;
}

// Makes the sound as loud as the score asks.
void level(const Score& score, Sheet& sheet) {
    float peak = 1e-9F;
    for (float sample : sheet.samples) peak = std::max(peak, std::abs(sample));
    if (!score.loop) end(score, sheet, peak);
    float gain = score.volume / peak;
    if (score.volume == 0) {
        gain = std::pow(10.0F, (score.loudness - loudnessOf(sheet.samples, isTune(score))) / 20);
        gain = std::min(gain, highestPeak / peak);
    }
    for (float& sample : sheet.samples) sample *= gain;
}

// The last moment at which so many notes begin together as at no other.
double climaxOf(const Score& score) {
    std::map<double, int> together;  // by beat
    for (const Score::Note& note : score.notes) together[note.start]++;
    const auto most = std::ranges::max_element(together, std::less_equal(), &std::pair<const double, int>::second);
    return most->first * 60 / score.tempo;
}

std::vector<float> perform(const Score& score, std::size_t frames) {
    Sheet sheet{std::vector<float>(2 * frames), score.loop};
    playNotes(score, sheet);
    addRoom(score, sheet);
    level(score, sheet);
    return std::move(sheet.samples);
}

}  // namespace

std::string prepareSound(std::string_view text, std::string name, std::shared_ptr<const AudioClip>& clip,
                         bool isHeard) {
    Score score;
    const std::string error = readScore(text, score);
    if (!error.empty()) return "The sound " + name + ", " + error;

    const auto frames = [](double seconds) { return static_cast<std::size_t>(std::lround(seconds * audioRate)); };
    const double written = score.beats * 60 / score.tempo;
    const double heard = score.length > 0 ? score.length : written + (score.loop ? 0 : usualRing);
    const auto make = [=] { return perform(score, frames(written)); };
    const auto made = isTune(score) || !isHeard ? std::make_shared<AudioClip>(std::move(name), frames(heard), make)
                                                : std::make_shared<AudioClip>(std::move(name), make(), 2);
    made->varies = score.varies;
    made->hushes = score.hushes;
    made->climax = climaxOf(score);
    clip = std::move(made);
    return "";
}

std::string synthesise(std::string_view text, std::string name, std::shared_ptr<const AudioClip>& clip) {
    const std::string error = prepareSound(text, std::move(name), clip);
    if (error.empty()) clip->make();
    return error;
}

}  // namespace engine
