/*
 * Counts a player's paid spins and, when a spin's number is listed in the options, has it stop as
 * listed. The constructor reads the list once. At the beginning of each paid spin the rule first
 * releases the choice it had fixed for an earlier one, then counts, then looks the number up.
 * Simulations are left out.
 */
#include "slots/engine/parts/WelcomeSpins.h"

#include <map>

#include "slots/engine/math/TextTable.h"
#include "slots/engine/rules/Rules.h"

namespace pyxa {
namespace {

class WelcomeSpinsRule : public Part {
public:
    WelcomeSpinsRule(Rules& rules, const WelcomeSpins& options) : Part(rules, options.Name) {
        for (std::string_view text : split(options.Stops, ",\n")) {
            const auto [number, stops] = divide(text, ':');
            // From "3: 1 4 7 Coins=MINI", spin 3 gets the stops 1, 4 and 7 and the choice
            // "Coins=MINI".
            Welcome& welcome = _welcomes[wholeNumber(trim(number))];
            for (std::string_view word : split(stops)) {
                if (word.find('=') != word.npos)
                    welcome.Choice = word;
                else
                    welcome.Stops.push_back(word == "-" ? ANYWHERE : wholeNumber(word));
            }
        }
        rules.Tables.record(options.Stops);
    }

    void join(Order& order) override { order.at<&WelcomeSpinsRule::count>(Step::Begin, *this); }
    void kept(engine::Members& m) override { m("SpinCount", _count); }
    void check() override { _count = std::max(_count, 0); }
    std::vector<std::string> cheats() const override { return {"begin anew"}; }
    void force(std::string_view) override { _count = 0; }

private:
    void count(Spin& spin) {
        if (!spin.isBaseGame() || _rules.IsSimulation) return;
        // Before the lookup, since the next number may be listed, too, and fix a choice of its
        // own. Emptying the field makes sure that a choice is released just once.
        if (!_chosen.empty()) choose(std::exchange(_chosen, {}), "rnd");
        const auto welcome = _welcomes.find(++_count);
        if (welcome == _welcomes.end()) return;
        const auto [part, choice] = divide(_chosen = welcome->second.Choice, '=');
        if (!part.empty()) choose(_chosen, choice);
        // A copy, since drawn stops take the place of the dashes. The list keeps its dashes, so
        // they are drawn anew if the count starts again.
        std::vector<int> stops = welcome->second.Stops;
        for (std::size_t reel = 0; reel < stops.size(); reel++) {
            if (stops[reel] == ANYWHERE) stops[reel] = _rules.draw(_rules.Tables.reels("")->Reels[reel].Weights);
        }
        _rules.stopAt(std::move(stops));
    }

    void choose(std::string_view of, std::string_view choice) { _rules.part(divide(of, '=').first).force(choice); }

    static constexpr int ANYWHERE = -1;
    struct Welcome {
        std::vector<int> Stops;
        // Points into the text of the options, which has to outlive this rule.
        std::string_view Choice;
    };
    std::map<int, Welcome> _welcomes;  // by the number of the spin
    std::string_view _chosen;          // that still holds
    int _count = 0;
};

}  // namespace

Part* WelcomeSpins::make(Rules& rules) const {
    return new WelcomeSpinsRule(rules, *this);
}

}  // namespace pyxa
