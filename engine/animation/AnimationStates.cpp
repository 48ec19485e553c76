#include "engine/animation/AnimationStates.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/animation/Words.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

// Sets the number of that name on whatever has one, on an object and below it.
class ValueSetter : public Members {
public:
    ValueSetter(std::string_view name, float value) : _name(name), _value(value) {}

    void visit(const SceneObject& object) {
        for (const auto& component : object.components()) component->members(*this);
        for (const auto& child : object.children()) visit(*child);
    }

protected:
    void member(std::string_view name, Field field) override {
        if (name == _name && field.kind() == Field::Kind::Real) field.setReal(_value);
    }

private:
    std::string_view _name;
    float _value;
};

// What a state does that is only known by its name: the first line that has one of the name's words.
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
        words += is(i, std::isalpha) ? static_cast<char>(std::tolower(static_cast<unsigned char>(name[i]))) : ' ';
    }
    return words;
}

AnimationState standIn(const std::string& name) {
    const std::string text = wordsOf(name);
    const auto words = split(text, ' ');
    const auto fits = [&](const auto& line) {
        const auto known = split(line.first, ' ');
        return known.empty() || std::ranges::find_first_of(known, words) != known.end();
    };
    AnimationState state(std::ranges::find_if(standIns, fits)->second);
    state.name = name;
    state.isStandIn = true;
    return state;
}

AnimationState::Condition readCondition(std::string_view word) {
    if (word.starts_with('!')) return {word.substr(1), '=', 0};
    const std::size_t sign = word.find_first_of("<>");
    if (sign == std::string_view::npos) return {word, '!', 0};
    const auto value = readFloat(word.substr(sign + 1));
    if (!value) throw std::invalid_argument("An animation can't wait for \"" + std::string(word) + "\"");
    return {word.substr(0, sign), word[sign], *value};
}

}  // namespace

bool AnimationState::Condition::holds(float now) const {
    return sign == '>' ? now > value : sign == '<' ? now < value : (now == value) == (sign == '=');
}

AnimationState::AnimationState(std::string_view text) {
    const std::size_t colon = std::min(text.find(':'), text.size());
    std::string ownName, ownTag, clipName, changes, follower;
    std::string* part = &ownName;
    float seconds = 0;
    const auto read = [&](std::string_view word) {
        const bool isName = ownName.empty();  // whatever it is
        if (!isName && word == "as") return void(part = &ownTag);
        if (!isName && word == "on") return void(part = &changes);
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
    tag = ownTag;
    next = follower;
    for (std::string_view change : split(changes, ' ')) conditions.push_back(readCondition(change));
    if (!clipName.empty()) {
        clip = AnimationClip::find(clipName);
        if (!clip) throw std::invalid_argument("The state " + ownName + " needs the clip \"" + clipName + "\"");
    }
    length = seconds > 0 ? seconds : clip ? clip->seconds() : 1;
}

float AnimationState::clipProgress(float time) const {
    const float progress = std::min(time / length, 1.0F);
    if (!clip->isRound() || progress == 1) return progress;
    const float rounds = std::max(1.0F, std::round(length / clip->seconds()));
    return progress * rounds - std::floor(progress * rounds);
}

Pose AnimationState::at(float time) const {
    return clip ? clip->at(clipProgress(time)) : Pose{};
}

void AnimationState::setValues(SceneObject& object, float time) const {
    if (!clip) return;
    for (const auto& curve : clip->values()) ValueSetter(curve.name, curve.at(clipProgress(time))).visit(object);
}

bool AnimationState::advance(float& time, float seconds, bool looped, const Event<const std::string&>& happened) const {
    if (!looped && time >= length) return true;
    const float before = time, after = time + seconds, round = length;
    const bool ends = after >= round;
    time = !ends ? after : looped ? std::fmod(after, round) : round;
    if (!clip) return ends;
    for (const auto& [event, at] : clip->events()) {  // whoever listens may change the states, but not the clip
        const float due = at * round;
        const bool again = looped && due + round < after;
        if (again || (due >= before && (due < after || (ends && !looped)))) happened(event);
    }
    return ends;
}

AnimationStates::AnimationStates(std::string_view text) {
    for (std::string_view state : split(text, ';')) _states.emplace_back(state);
    if (_states.empty()) _states.emplace_back("Idle loop");
}

// What "Idle", "Complete" and the like mean where the text has no such name: a still state, or else the first one
// where that is calm and lasts.
int AnimationStates::restingPlace() const {
    const auto still = std::ranges::find_if(_states, [](const auto& state) { return state.loops && !state.clip; });
    if (still != _states.end()) return static_cast<int>(still - _states.begin());
    return _states[0].loops && _states[0].at(0) == Pose{} ? 0 : -1;
}

int AnimationStates::find(AnimationName name) const {
    const auto found = std::ranges::find(_states, name, &AnimationState::name);
    return found == _states.end() ? -1 : static_cast<int>(found - _states.begin());
}

int AnimationStates::indexOf(AnimationName name) {
    if (const int found = find(name); found >= 0) return found;
    for (const auto& [other, index] : _otherNames) {
        if (other == name) return index;
    }
    if (name.isEmpty()) return -1;
    AnimationState made = standIn(name.text());
    const bool isRest = made.loops && !made.clip;
    if (const int resting = isRest ? restingPlace() : -1; resting >= 0) {
        _otherNames.emplace_back(name, resting);
        return resting;
    }
    _states.push_back(std::move(made));
    return static_cast<int>(_states.size()) - 1;
}

int AnimationStates::answering(AnimationName changed, float value) const {
    for (std::size_t i = 0; i < _states.size(); i++) {
        for (const auto& condition : _states[i].conditions) {
            if (condition.name == changed && condition.holds(value)) return static_cast<int>(i);
        }
    }
    return -1;
}

}  // namespace engine
