#include "engine/animation/AnimationMachine.h"

#include <algorithm>
#include <utility>

#include "engine/animation/Words.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

constexpr float blendSeconds = 0.1F;  // a movement that is cut off doesn't jump back

}  // namespace

AnimationMachine::AnimationMachine(std::string_view states) {
    define(states);
}

void AnimationMachine::members(Members& m) {
    const std::string before = _text;
    m("states", _text)("speed", speed);
    if (_text != before) define(_text);
}

void AnimationMachine::define(std::string_view states) {
    _text = states;
    _layers.clear();
    for (std::string_view layer : split(_text, '|')) _layers.push_back({.states = AnimationStates(layer)});
    if (_layers.empty()) _layers.push_back({.states = AnimationStates({})});
    rebind();
}

void AnimationMachine::rebind() {
    for (Layer& layer : _layers) {
        layer.current = 0;
        layer.time = layer.blending = 0;
    }
    _changes.clear();
    _values.clear();
}

void AnimationMachine::trigger(AnimationName name) {
    if (!name.isEmpty()) _changes.push_back({Change::Trigger, name, 1});
}

void AnimationMachine::setFlag(AnimationName name, bool value) {
    setValue({Change::Flag, name, value ? 1.0F : 0.0F});
}

void AnimationMachine::setNumber(AnimationName name, float value) {
    setValue({Change::Number, name, value});
}

// Only what really changes can lead to another state.
void AnimationMachine::setValue(const Change& change) {
    if (change.name.isEmpty()) return;
    auto known = std::ranges::find(_values, change.name, &Change::name);
    if (known == _values.end()) known = _values.insert(known, {change.kind, change.name, 0});
    if (known->value == change.value) return;
    known->value = change.value;
    _changes.push_back(change);
}

void AnimationMachine::resetTriggers() {
    std::erase_if(_changes, [](const Change& change) { return change.kind == Change::Trigger; });
}

std::vector<std::string> AnimationMachine::triggers() const {
    std::vector<std::string> names;
    for (const Layer& layer : _layers) {
        for (const AnimationState& state : layer.states.all()) {
            if (state.conditions.empty()) names.push_back(state.name.text());
            for (const auto& condition : state.conditions) names.push_back(condition.name.text());
        }
    }
    return names;
}

// A layer that the machine lacks is the last one.
std::size_t AnimationMachine::place(int layer) const {
    return std::min(static_cast<std::size_t>(layer), _layers.size() - 1);
}

const AnimationState& AnimationMachine::state(int layer) const {
    const Layer& asked = _layers[place(layer)];
    return asked.states[asked.current];
}

float AnimationMachine::progress(int layer) const {
    return _layers[place(layer)].time / state(layer).length;
}

bool AnimationMachine::isIn(AnimationName nameOrTag, int layer) {
    Layer& asked = _layers[place(layer)];
    return state(layer).is(nameOrTag) || asked.states.indexOf(nameOrTag) == asked.current;
}

void AnimationMachine::play(AnimationName name, float progress) {
    Layer& layer = _layers.front();
    const int state = layer.states.indexOf(name);
    if (state < 0 || !isActive()) return;
    enter(layer, state);
    layer.time = progress * layer.states[state].length;
    layer.blending = 0;
}

AnimationMachine::StateWait AnimationMachine::leave(AnimationName nameOrTag) {
    return StateWait(*this, {nameOrTag}, true);
}

void AnimationMachine::onAnimate() {
    for (Layer& layer : _layers) advance(layer);
    if (!_changes.empty()) {
        const auto changes = std::exchange(_changes, {});
        for (const Change& change : changes) {
            if (isActive()) apply(change);  // a listener may have switched it off
        }
    }
    if (!isActive()) return;
    for (Layer& layer : _layers) show(layer);
}

void AnimationMachine::advance(Layer& layer) {
    const float seconds = world().time().delta;
    layer.blending -= seconds;
    if (seconds * speed == 0) return;  // it stays where it is, also at the very end of a state
    const int before = layer.current;
    const bool loops = layer.states[before].loops;
    const bool ends = layer.states[before].advance(layer.time, seconds * speed, loops, happened);
    if (!ends || loops || layer.current != before) return;
    const AnimationName next = layer.states[before].next;
    if (!next.isEmpty()) enter(layer, layer.states.indexOf(next));
}

void AnimationMachine::apply(const Change& change) {
    bool isKnown = false;
    for (Layer& layer : _layers) {
        int state = layer.states.answering(change.name, change.value);
        if (state < 0 && change.kind != Change::Number && change.value != 0) state = layer.states.find(change.name);
        if (state < 0) continue;
        isKnown = true;
        enter(layer, state);
    }
    if (isKnown || change.kind == Change::Number) return;
    if (change.value != 0) {
        enter(_layers.front(), _layers.front().states.indexOf(change.name));
    } else if (isIn(change.name)) {
        enter(_layers.front(), _layers.front().states.indexOf("Idle"));
    }
}

void AnimationMachine::enter(Layer& layer, int index) {
    layer.from = pose(layer);
    layer.current = index;
    layer.time = 0;
    AnimationState& state = layer.states[index];
    layer.blending = state.at(0) == Pose{} ? blendSeconds : 0;
    state.visits++;
    entered(state.name.text());
}

Pose AnimationMachine::pose(const Layer& layer) const {
    const Pose pose = layer.states[layer.current].at(layer.time);
    return layer.blending > 0 ? lerp(layer.from, pose, 1 - layer.blending / blendSeconds) : pose;
}

void AnimationMachine::show(Layer& layer) {
    const AnimationState& state = layer.states[layer.current];
    if (!state.clip && layer.blending <= 0) return;
    object().addPose(pose(layer));
    state.setValues(object(), layer.time);
}

AnimationMachine::StateWait::StateWait(AnimationMachine& machine, std::vector<AnimationName> names, bool leaves)
    : _machine(machine), _names(std::move(names)), _leaves(leaves), _visits(visits()) {
    const AnimationStates& states = machine._layers.front().states;
    _isKnown = std::ranges::any_of(_names, [&](AnimationName name) {
        return std::ranges::any_of(states.all(), [&](const auto& state) { return state.is(name) && !state.isStandIn; });
    });
}

int AnimationMachine::StateWait::visits() const {
    int sum = 0;
    for (const AnimationState& state : _machine->_layers.front().states.all()) {
        if (std::ranges::find(_names, state.name) != _names.end()) sum += state.visits;
    }
    return sum;
}

bool AnimationMachine::StateWait::isOver() {
    if (!_machine || !_machine->isActive()) return true;
    if (_leaves) return !_machine->isIn(_names.front());
    const AnimationState& now = _machine->state();
    if (visits() != _visits || std::ranges::any_of(_names, [&](auto name) { return now.is(name); })) return true;
    return !_isKnown && _machine->_changes.empty() && (now.loops || _machine->progress() >= 1);
}

}  // namespace engine
