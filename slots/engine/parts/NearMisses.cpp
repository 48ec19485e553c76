#include "slots/engine/parts/NearMisses.h"

#include <algorithm>

#include "slots/engine/math/TextTable.h"
#include "slots/engine/rules/Rules.h"

namespace Kelvra::Pyxa::Slots {
namespace {

class NearMissesRule : public Part {
public:
    NearMissesRule(Rules& rules, const NearMisses& options) : Part(rules, options.Name), _chance(options.Chance) {
        for (std::string_view text : split(options.Stops, ",\n")) {
            std::vector<int>& set = _stops.emplace_back();
            for (std::string_view stop : split(text)) set.push_back(wholeNumber(stop));
            if (set.size() != rules.Tables.reels("")->Reels.size())
                throw std::invalid_argument("'" + std::string(trim(text)) + "' has not one stop for each reel");
        }
        rules.Tables.record(_chance);
        rules.Tables.record(options.Stops);
    }

    void join(Order& order) override { order.at<&NearMissesRule::tease>(Step::End, *this); }
    bool followsFromStops() const override { return true; }

private:
    // Whoever forced the stops sees them as they are.
    void tease(Spin& spin) {
        if (spin.IsForced || !spin.isBaseGame() || !spin.AllCombos().empty() || _rules.Randomizer.real() >= _chance)
            return;
        const auto& stops = _stops[_rules.Randomizer.below(static_cast<std::uint32_t>(_stops.size()))];
        for (std::size_t reel = 0; reel < stops.size(); reel++) spin.Reels[reel].stopAt(stops[reel]);
    }

    const double _chance;
    std::vector<std::vector<int>> _stops;
};

}  // namespace

Part* NearMisses::make(Rules& rules) const {
    return new NearMissesRule(rules, *this);
}

}  // namespace Kelvra::Pyxa::Slots
