#include "slots/engine/parts/WelcomeSpins.h"

#include <map>

#include "slots/engine/math/TextTable.h"
#include "slots/engine/rules/Rules.h"

namespace Kelvra::Pyxa::Slots {
namespace {

class WelcomeSpinsRule : public Part {
public:
    WelcomeSpinsRule(Rules& rules, const WelcomeSpins& options) : Part(rules, options.Name) {
        for (std::string_view text : split(options.Stops, ",\n")) {
            const auto [number, stops] = divide(text, ':');
            std::vector<int>& set = _stops[wholeNumber(trim(number))];
            for (std::string_view stop : split(stops)) set.push_back(stop == "-" ? ANYWHERE : wholeNumber(stop));
        }
        rules.Tables.record(options.Stops);
    }

    void join(Order& order) override { order.at<&WelcomeSpinsRule::count>(Step::Begin, *this); }
    void kept(engine::Members& m) override { m("SpinCount", _count); }
    void check() override { _count = std::max(_count, 0); }
    // A player's first spins are no measure of what the machine returns.
    bool followsFromStops() const override { return true; }
    std::vector<std::string> cheats() const override { return {"begin anew"}; }
    void force(std::string_view) override { _count = 0; }

private:
    void count(Spin& spin) {
        if (!spin.isBaseGame() || _rules.IsSimulation) return;
        const auto welcome = _stops.find(++_count);
        if (welcome == _stops.end()) return;
        std::vector<int> stops = welcome->second;
        for (std::size_t reel = 0; reel < stops.size(); reel++) {
            if (stops[reel] == ANYWHERE) stops[reel] = _rules.draw(_rules.Tables.reels("")->Reels[reel].Weights);
        }
        _rules.stopAt(std::move(stops));
    }

    static constexpr int ANYWHERE = -1;

    std::map<int, std::vector<int>> _stops;  // by the number of the spin
    int _count = 0;
};

}  // namespace

Part* WelcomeSpins::make(Rules& rules) const {
    return new WelcomeSpinsRule(rules, *this);
}

}  // namespace Kelvra::Pyxa::Slots
