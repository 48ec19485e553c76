#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/AnimationStates.h"
#include "engine/scene/Component.h"
#include "engine/scene/Wait.h"

namespace engine {

// Animates one object by states that the game changes with triggers and values:
//
//   object.add<AnimationMachine>("Idle loop; Win: pulse 1.2 then Idle; Stop: bounce 0.4 then Idle");
//   machine.trigger("Win");
//
// A trigger leads to the state of its name or to one that names it ("on"), in the animation phase of the same frame.
// The first state is where the machine begins and where it returns when it is switched off. Layers, separated by
// "|", run side by side. AnimationStates says how states are written, and what happens for names that are missing.
class AnimationMachine : public Component {
public:
    float speed = 1;
    Event<const std::string&> entered;   // a state, by name
    Event<const std::string&> happened;  // what its clip tells on the way

    explicit AnimationMachine(std::string_view states = {});
    void members(Members& m) override;

    void trigger(AnimationName name);
    void setFlag(AnimationName name, bool value);
    void setNumber(AnimationName name, float value);
    void resetTriggers();                       // those that have not taken effect yet
    std::vector<std::string> triggers() const;  // all that the machine knows

    const AnimationState& state(int layer = 0) const;
    float progress(int layer = 0) const;                 // through the state, up to 1
    bool isIn(AnimationName nameOrTag, int layer = 0);   // the state that the name leads to
    void play(AnimationName state, float progress = 0);  // at once
    void rebind();                                       // back to the beginning, forgetting triggers and values

    // Waits until the machine comes into one of these states, or is no longer in one. They end as well when it is
    // switched off. A state that nothing leads to counts as reached when what runs now is over.
    class StateWait;
    template <class... Names>
    StateWait reach(Names... names);
    StateWait leave(AnimationName nameOrTag);

    void onAnimate() override;
    void onDisable() override { rebind(); }

private:
    struct Layer {
        AnimationStates states;
        int current = 0;
        float time = 0;
        Pose from;           // what was shown when the state was entered
        float blending = 0;  // seconds until that is forgotten
    };
    struct Change {
        enum Kind { Trigger, Flag, Number } kind;
        AnimationName name;
        float value;
    };

    std::size_t place(int layer) const;
    void define(std::string_view states);
    void setValue(const Change& change);
    void apply(const Change& change);
    void advance(Layer& layer);
    void enter(Layer& layer, int state);
    void show(Layer& layer);
    Pose pose(const Layer& layer) const;

    std::string _text;
    std::vector<Layer> _layers;
    std::vector<Change> _changes;  // since the last animation phase
    std::vector<Change> _values;
};

class AnimationMachine::StateWait : public Wait {
public:
    StateWait(AnimationMachine& machine, std::vector<AnimationName> names, bool leaves);
    bool isOver() override;

private:
    int visits() const;

    Ref<AnimationMachine> _machine;
    std::vector<AnimationName> _names;
    bool _leaves;
    bool _isKnown;
    int _visits;
};

template <class... Names>
AnimationMachine::StateWait AnimationMachine::reach(Names... names) {
    return StateWait(*this, {AnimationName(names)...}, false);
}

}  // namespace engine
