#pragma once
#include "engine/base/Format.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/rules/Rules.h"

namespace pyxa {

// What testers have fixed of something that is drawn again and again: "GRAND 5 rnd" gives the first draw of each game a
// GRAND and the second a 5, and leaves all others to chance. The last word holds for all that follow. It is drawn all
// the same, so that the spins to come are what they would have been.
class FixedOrder {
public:
    explicit FixedOrder(const Rules& rules) : _rules(rules) {}

    // Others are words that testers may say, too, but which leave this to chance.
    template <class Names>
    void fix(std::string_view text, const Names& names, const std::vector<std::string>& others = {}) {
        std::vector<std::optional<std::size_t>> order;
        for (std::string_view word : split(text)) {
            const auto found = std::ranges::find(names, word);
            const bool isNamed = found != names.end();
            if (!isNamed && word != "rnd" && std::ranges::find(others, word) == others.end())
                throw std::invalid_argument("Nothing is called '" + std::string(word) + "' there");
            order.push_back(isNamed ? std::optional<std::size_t>(found - names.begin()) : std::nullopt);
        }
        _order = std::move(order);
        _next = 0;
    }
    std::size_t next(std::size_t drawn) {
        if (_order.empty() || !_rules.obeysTesters()) return drawn;
        if (std::exchange(_decision, _rules.decisions()) != _rules.decisions()) _next = 0;
        return _order[std::min(_next++, _order.size() - 1)].value_or(drawn);
    }

private:
    const Rules& _rules;
    std::vector<std::optional<std::size_t>> _order;
    std::size_t _next = 0;
    std::uint64_t _decision = 0;
};

// What a part draws by weight, unless a tester has fixed it.
template <class T>
class FixedDraw : public Fixable {
public:
    FixedDraw(Rules& rules, WeightedValues<T> values) : _rules(rules), _values(std::move(values)), _fixed(rules) {}

    const std::vector<T>& values() const { return _values.Values; }
    int weight(std::size_t index) const { return _values.Weights[index]; }
    std::size_t next() { return next(_values.Weights); }  // of the values
    std::size_t next(const WeightList& weights) {         // by others
        return _fixed.next(static_cast<std::size_t>(_rules.draw(weights)));
    }
    const T& draw() { return _values.Values[next()]; }
    const T& draw(const WeightList& weights) { return _values.Values[next(weights)]; }
    const T& any(engine::Random& random) const {
        return _values.Values[random.below(static_cast<std::uint32_t>(_values.Values.size()))];
    }

    void fix(std::string_view words, const std::vector<std::string>& others = {}) override {
        _fixed.fix(words, names(), others);
    }
    std::vector<std::string> cheats() const override {
        std::vector<std::string> all = names();
        all.insert(all.begin(), "rnd");
        return all;
    }

private:
    std::vector<std::string> names() const {
        std::vector<std::string> names;
        for (const T& value : _values.Values) {
            if constexpr (std::is_same_v<T, Symbol>)
                names.push_back(value->Name);
            else if constexpr (std::is_same_v<T, double>)
                names.push_back(engine::numberText(value));
            else
                names.emplace_back(value);
        }
        return names;
    }

    Rules& _rules;
    const WeightedValues<T> _values;
    FixedOrder _fixed;
};

}  // namespace pyxa
