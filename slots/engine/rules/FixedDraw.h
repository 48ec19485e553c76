#pragma once
#include "slots/engine/rules/Rules.h"

namespace pyxa {

// What a part draws by weight, unless a tester has fixed it. It is drawn all the same, so that the spins to come are
// what they would have been.
template <class T>
class FixedDraw {
public:
    FixedDraw(Rules& rules, WeightedValues<T> values) : _rules(rules), _values(std::move(values)) {}

    const std::vector<T>& values() const { return _values.Values; }
    const T& draw() {
        const auto drawn = static_cast<std::size_t>(_rules.draw(_values.Weights));
        return _values.Values[_rules.obeysTesters() ? _fixed.value_or(drawn) : drawn];
    }
    const T& any(engine::Random& random) const {
        return _values.Values[random.below(static_cast<std::uint32_t>(_values.Values.size()))];
    }

    // The first one that is meant; if none is, chance has it again.
    template <class IsMeant>
    void fix(const IsMeant& isMeant) {
        const auto found = std::ranges::find_if(_values.Values, isMeant);
        _fixed.reset();
        if (found != _values.Values.end()) _fixed = static_cast<std::size_t>(found - _values.Values.begin());
    }
    template <class NameOf>
    std::vector<std::string> cheats(const NameOf& nameOf) const {
        std::vector<std::string> names{"rnd"};
        for (const T& value : _values.Values) names.emplace_back(nameOf(value));
        return names;
    }

private:
    Rules& _rules;
    const WeightedValues<T> _values;
    std::optional<std::size_t> _fixed;
};

}  // namespace pyxa
