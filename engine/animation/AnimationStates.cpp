/*
 * Reads states from text, tells how they look at a given time, and finds the state for whatever
 * name the game asks for. indexOf() tries the written states, then the names remembered for the
 * resting state, and at last makes a state from the words in the name. States are only ever
 * appended, so an index stays valid, while a reference to a state may not survive the next
 * indexOf().
 */
#include "engine/animation/AnimationStates.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/animation/Words.h"

namespace engine {
namespace {

// What a state does that is only known by its name, unless that is the name of a clip: the first line that has one of
// its words.
constexpr std::pair<std::string_view, std::string_view> standIns[] = {
    {"idle default base normal none static reset loop complete done ended waiting", "Rest loop"},
    {"hidden gone invisible", "Hidden: gone loop"},
    {"dark", "Dark: dark loop"},
    {"hide out outro disappear disappearing close closing closed end finish vanish remove", "Out: pop out then Hidden"},
    {"dim darken darkening darkened disable disabled deactivate inactive locked off", "Dim: dim then Dark"},
    {"show shown in intro appear appearing open opening opened reveal", "In: pop in then Idle"},
    {"on activate enable unlock start begin play", "Begin: jelly then Idle"},
    {"jackpot grand major minor mini mega super prize reward bonus", "Prize: cheer 2 then Idle"},
    {"stop stopping land landing drop down", "Land: bounce then Idle"},
    {"anticipation feature highlight glow select selected active special hover", "Glow: glow then Idle"},
    {"shake shaking click tap press pressed pick lock", "Shake: shake then Idle"},
    {"spin wheel turn roll random", "Spin: spin then Idle"},
    {"transition skip switch move next free game games", "Shine: shine then Idle"},
    {"update change counting count counter add collect up step upgrade multiplier level", "Count: pop then Idle"},
    {"", "Win: pulse 1.2 then Idle"},
};

// "BonusPumpkin_Hover" as "bonus pumpkin hover"
std::string wordsOf(std::string_view name) {
    const auto is = [&](std::size_t i, int (*kind)(int)) { return kind(static_cast<unsigned char>(name[i])) != 0; };
    std::string words;
    for (std::size_t i = 0; i < name.size(); i++) {
        if (i > 0 && is(i, std::isupper) && is(i - 1, std::islower)) words += ' ';
        // Digits and signs become spaces too, so "Win2" still has the word "win".
        words += is(i, std::isalpha) ? static_cast<char>(std::tolower(static_cast<unsigned char>(name[i]))) : ' ';
    }
    return words;
}

// A clip with exactly this name wins over the table. In the table the order of lines decides:
// "BonusPumpkin_Hover" has "bonus" and "hover", and becomes a Prize because that line comes before
// Glow.
AnimationState standIn(const std::string& name) {
    const std::string text = wordsOf(name);
    if (AnimationClip::find(text)) return AnimationState(name + ": " + text);
    const auto words = split(text, ' ');
    const auto fits = [&](const auto& line) {
        const auto known = split(line.first, ' ');
        return known.empty() || std::ranges::find_first_of(known, words) != known.end();
    };
    AnimationState state(std::ranges::find_if(standIns, fits)->second);
    // Replaces the name from the table, so that a later request for the same text finds this
    // state.
    state.name = name;
    return state;
}

}  // namespace

AnimationState::AnimationState(std::string_view text) {
    const std::size_t colon = std::min(text.find(':'), text.size());
    std::string ownName, clipName, follower;
    std::string* part = &ownName;
    float seconds = 0;
    // Sorts each word into the part being read. "Win: pulse 1.2 then Idle" gives the name "Win",
    // the clip "pulse", 1.2 seconds and the follower "Idle". The very first word is always name,
    // even "loop", and numbers count as seconds only after the colon and before "then", so "Level
    // 2" keeps its 2.
    const auto read = [&](std::string_view word) {
        const bool isName = ownName.empty();  // whatever it is
        if (!isName && word == "then") return void(part = &follower);
        if (!isName && word == "loop") return void(loops = true);
        const auto number = part == &clipName ? readFloat(word) : std::nullopt;
        if (number) return void(seconds = *number);
        if (!part->empty()) *part += ' ';
        *part += word;
    };
    std::ranges::for_each(split(text.substr(0, colon), ' '), read);
    part = &clipName;
    std::ranges::for_each(split(text.substr(std::min(colon + 1, text.size())), ' '), read);

    name = ownName;
    next = follower;
    if (!clipName.empty()) {
        clip = AnimationClip::find(clipName);
        if (!clip) throw std::invalid_argument("The state " + ownName + " needs the clip \"" + clipName + "\"");
    }
    // Never 0, because a clip's own seconds are positive too; at() and advance() divide by it.
    length = seconds > 0 ? seconds : clip ? clip->seconds() : 1;
}

Pose AnimationState::at(float time) const {
    if (!clip) return {};
    const float progress = std::min(time / length, 1.0F);
    // A clip that doesn't end as it began is stretched once over the whole length. The very end is
    // read directly, since the fraction below would wrap it back to 0.
    if (!clip->isRound() || progress == 1) return clip->at(progress);
    // Whole rounds only, so that the last one ends with the state: a clip of 0.6 seconds runs
    // twice in 1.2, and at 0.3 seconds it is halfway through its first round. A length of 0.2
    // would round to none, hence at least 1.
    const float rounds = std::max(1.0F, std::round(length / clip->seconds()));
    return clip->at(progress * rounds - std::floor(progress * rounds));
}

bool AnimationState::advance(float& time, float seconds, bool looped) const {
    time += seconds;
    if (time < length) return false;
    // A loop keeps what it ran over: with length 1, 0.95 + 0.1 goes on at 0.05. Without looping
    // the time stays at the end, and each later call returns true again.
    time = looped ? std::fmod(time, length) : length;
    return true;
}

AnimationStates::AnimationStates(std::string_view text) {
    for (std::string_view state : split(text, ';')) _states.emplace_back(state);
    // There is always a state 0, which AnimationMachine starts in.
    if (_states.empty()) _states.emplace_back("Idle loop");
}

// What "Idle", "Complete" and the like mean where the text has no such name: a still state, or else the first one
// where that is calm and lasts.
int AnimationStates::restingPlace() const {
    const auto still = std::ranges::find_if(_states, [](const auto& state) { return state.loops && !state.clip; });
    if (still != _states.end()) return static_cast<int>(still - _states.begin());
    return _states[0].loops && _states[0].at(0) == Pose{} ? 0 : -1;
}

int AnimationStates::indexOf(AnimationName name) {
    const auto known = std::ranges::find(_states, name, &AnimationState::name);
    if (known != _states.end()) return static_cast<int>(known - _states.begin());
    for (const auto& [other, index] : _otherNames) {
        if (other == name) return index;
    }
    AnimationState made = standIn(name.text());
    const bool isRest = made.loops && !made.clip;
    // With "Idle loop; Win: pulse", asking for "Complete" leads to Idle and not to a second
    // resting state, so both names share one index.
    if (const int resting = isRest ? restingPlace() : -1; resting >= 0) {
        _otherNames.emplace_back(name, resting);
        return resting;
    }
    _states.push_back(std::move(made));
    return static_cast<int>(_states.size()) - 1;
}

}  // namespace engine
