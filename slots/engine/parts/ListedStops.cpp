#include "slots/engine/parts/ListedStops.h"

#include "slots/engine/math/TextTable.h"
#include "slots/engine/rules/Rules.h"

namespace pyxa {
namespace {

class ListedStopsRule : public Part {
public:
    ListedStopsRule(Rules& rules, const ListedStops& options)
        : Part(rules, options.Name),
          _in(options.In),
          _chance(options.Chance),
          _counts(rules.Tables.weightedNumbers(options.Count)) {
        std::vector<int> weights;
        for (std::string_view text : split(options.Stops, ",")) {
            const auto [weight, sets] = divide(text, ':');
            weights.push_back(wholeNumber(trim(weight)));
            std::vector<std::vector<int>>& group = _groups.emplace_back();
            for (std::string_view set : split(sets)) {
                std::vector<int>& stops = group.emplace_back();
                for (std::string_view stop : split(set, "-")) stops.push_back(wholeNumber(stop));
            }
        }
        _weights = WeightList(std::move(weights));
        rules.Tables.record(options.In, options.Stops);
        rules.Tables.record(_chance);
    }

    void join(Order& order) override {
        _player = &_rules.part(_in);
        order.at<&ListedStopsRule::choose>(Step::Begin, *this);
    }
    std::vector<std::string> cheats() const override {
        return _chance > 0 ? std::vector<std::string>{"always", "never"} : std::vector<std::string>();
    }
    void force(std::string_view text) override {
        _fixed.reset();
        if (text == "always" || text == "never") _fixed = text == "always";
    }

private:
    void choose(Spin& spin) {
        if (_rules.isPlaying(*_player)) return stop();
        if (_chance == 0 || !spin.isBaseGame()) return;
        const bool isDrawn = _rules.Randomizer.real() < _chance;
        if (!_fixed.value_or(isDrawn)) return;
        stop();
        _player->award(spin, static_cast<int>(_rules.draw(_counts)));
    }
    void stop() {
        const auto& group = _groups[static_cast<std::size_t>(_rules.draw(_weights))];
        _rules.stopAt(group[_rules.Randomizer.below(static_cast<std::uint32_t>(group.size()))]);
    }

    const std::string_view _in;
    const double _chance;
    const WeightedValues<double> _counts;
    WeightList _weights{{}};
    std::vector<std::vector<std::vector<int>>> _groups;  // of stops, one a reel
    Part* _player = nullptr;
    std::optional<bool> _fixed;
};

}  // namespace

Part* ListedStops::make(Rules& rules) const {
    return new ListedStopsRule(rules, *this);
}

}  // namespace pyxa
