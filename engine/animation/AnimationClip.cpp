/*
 * Turns lines of text into clips and samples them. The constructor splits a line into curves, each
 * driving one field of Pose, and at() lets every curve write its value into a fresh Pose. find()
 * reads the usual clips on its first call and from then on hands out pointers into that table.
 */
#include "engine/animation/AnimationClip.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>

#include "engine/animation/Words.h"

namespace engine {
namespace {

// A word may drive several fields. Their order matters for "color", because the position in the
// list is the channel that readValue() cuts out of #rrggbb.
const std::map<std::string_view, std::vector<float Pose::*>> parts{
    {"x", {&Pose::x}},
    {"y", {&Pose::y}},
    {"turn", {&Pose::turn}},
    {"wide", {&Pose::wide}},
    {"tall", {&Pose::tall}},
    {"scale", {&Pose::wide, &Pose::tall}},
    {"color", {&Pose::red, &Pose::green, &Pose::blue}},
    {"opacity", {&Pose::opacity}},
    {"glow", {&Pose::glow}},
    {"shine", {&Pose::shine}},
    {"frame", {&Pose::frame}},
};

// The first ease is for the first, third and further odd stretches between values, the second for
// those in between. Only "hop" has two different ones: it slows down on the way up and gathers
// speed on the way down.
const std::map<std::string_view, std::pair<Ease, Ease>> eases{
    {"smooth", {Ease::InOutSine, Ease::InOutSine}}, {"linear", {Ease::Linear, Ease::Linear}},
    {"in", {Ease::InQuad, Ease::InQuad}},           {"out", {Ease::OutQuad, Ease::OutQuad}},
    {"back", {Ease::OutBack, Ease::OutBack}},       {"recoil", {Ease::InBack, Ease::InBack}},
    {"bounce", {Ease::OutBounce, Ease::OutBounce}}, {"elastic", {Ease::OutElastic, Ease::OutElastic}},
    {"hop", {Ease::OutQuad, Ease::InQuad}},
};

// One channel of a colour such as #ff8800, or a plain number.
std::optional<float> readValue(std::string_view text, std::size_t channel) {
    if (!text.starts_with('#')) return readFloat(text);
    unsigned value = 0;
    if (text.size() != 7) return std::nullopt;
    // Channel 1 of #ff8800 begins at character 3: "88" is 136, and 136 / 255 gives about 0.53.
    const char* digits = text.data() + 1 + 2 * channel;
    if (std::from_chars(digits, digits + 2, value, 16).ptr != digits + 2) return std::nullopt;
    return static_cast<float>(value) / 255;
}

}  // namespace

// The table is never changed after it is built, so the pointers stay valid while the program runs.
// Of two lines with the same name the first one counts.
const AnimationClip* AnimationClip::find(std::string_view name) {
    static const auto clips = [] {
        std::map<std::string, AnimationClip, std::less<>> clips;
        for (std::string_view line : split(usual, '\n')) {
            AnimationClip clip(line);
            clips.emplace(clip.name(), clip);
        }
        return clips;
    }();
    const auto found = clips.find(name);
    return found != clips.end() ? &found->second : nullptr;
}

AnimationClip::AnimationClip(std::string_view line) {
    const std::size_t colon = line.find(':');
    const auto head = split(line.substr(0, colon), ' ');
    const auto seconds = head.size() < 2 ? std::nullopt : readFloat(head.back());
    if (colon == std::string_view::npos || !seconds || *seconds <= 0) {
        throw std::invalid_argument("A clip begins with its name, its seconds and a colon: " + std::string(line));
    }
    // The name may have several words: it runs from the first word to the one before the seconds.
    // This works because the words are views into the same line.
    _name = std::string(head.front().begin(), head[head.size() - 2].end());
    _seconds = *seconds;
    for (std::string_view text : split(line.substr(colon + 1), ';')) addCurve(text);

    const Pose begin = at(0);
    Pose end = at(1);
    // Whole turns look the same, so a turn from 0 to 360 still lets the clip count as round.
    if (std::remainder(end.turn - begin.turn, 360.0F) == 0) end.turn = begin.turn;
    _isRound = begin == end;
}

void AnimationClip::addCurve(std::string_view text) {
    auto words = split(text, ' ');
    const auto changed = parts.find(words.front());
    if (changed == parts.end()) {
        throw std::invalid_argument("The clip " + _name + " can't change \"" + std::string(words.front()) + "\"");
    }
    words.erase(words.begin());
    Curve curve;
    if (!words.empty() && eases.contains(words.back())) {
        std::tie(curve.ease, curve.easeBack) = eases.at(words.back());
        words.pop_back();
    }
    for (std::size_t channel = 0; channel < changed->second.size(); channel++) {
        curve.keys.clear();
        for (std::size_t i = 0; i < words.size(); i++) {
            const std::size_t sign = words[i].find('@');
            const auto when = sign == std::string_view::npos ? std::nullopt : readFloat(words[i].substr(sign + 1));
            const float at = when               ? *when
                             : words.size() < 2 ? 0
                                                : static_cast<float>(i) / static_cast<float>(words.size() - 1);
            const auto value = readValue(words[i].substr(0, sign), channel);
            if (!value)
                throw std::invalid_argument("The clip " + _name + " can't read \"" + std::string(words[i]) + "\"");
            curve.keys.push_back({at, *value});
        }
        // Curve::at() reads the first or last key without asking, so a curve without keys must not
        // be stored.
        if (curve.keys.empty()) continue;
        curve.part = changed->second[channel];
        _curves.push_back(curve);
    }
}

float AnimationClip::Curve::at(float progress) const {
    // Finds the first key later than progress, which needs the keys in rising order of time. With
    // keys at 0, 0.5 and 1, progress 0.75 gives next = 2: the second stretch, half done, with
    // easeBack. The divisor below can't be 0, as from.at <= progress < to.at.
    std::size_t next = 0;
    while (next < keys.size() && keys[next].at <= progress) next++;
    if (next == 0) return keys.front().value;
    if (next == keys.size()) return keys.back().value;
    const Key &from = keys[next - 1], &to = keys[next];
    return std::lerp(from.value, to.value,
                     eased(next % 2 == 1 ? ease : easeBack, (progress - from.at) / (to.at - from.at)));
}

Pose AnimationClip::at(float progress) const {
    Pose pose;
    for (const Curve& curve : _curves) pose.*curve.part = curve.at(progress);
    return pose;
}

}  // namespace engine
