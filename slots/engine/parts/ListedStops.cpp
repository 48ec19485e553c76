/*
 * Lets the reels stop at outcomes drawn from a weighted list, either in each spin of another part
 * or, by chance, in a base game spin that then wins spins of that part. choose() runs at the
 * beginning of a spin and marks it with a decision; the show looks for that mark to light the
 * reels and play a fanfare. The light stays on from spin to spin and goes out with the last.
 */
#include "slots/engine/parts/ListedStops.h"

#include <algorithm>

#include "engine/ui/Canvas.h"
#include "slots/cabinet/CabinetParts.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/math/TextTable.h"

namespace pyxa {
namespace {

// Empty, as its presence in a spin says enough: these stops came from the list.
struct StopsListed : Decision {};

class ListedStopsRule : public Deciding<StopsListed> {
public:
    ListedStopsRule(Rules& rules, const ListedStops& options)
        : Deciding(rules, options.Name),
          _in(options.In),
          _chance(options.Chance),
          _counts(rules.Tables.weightedNumbers(options.Count)) {
        std::vector<int> weights;
        // "3: 2-1-14, 85: 2-21-10 1-20-1" gives weights 3 and 85 and groups of one and two sets.
        // The weight is the whole group's, so each set of the second comes 42.5 times in 88.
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
        return _chance > 0 ? std::vector<std::string>{"rnd", "always", "never"} : std::vector<std::string>();
    }
    void force(std::string_view text) override {
        // Reset first, so "rnd" or any other text gives the choice back to chance.
        _fixed.reset();
        if (text == "always" || text == "never") _fixed = text == "always";
    }

private:
    void choose(Spin& spin) {
        if (_rules.isPlaying(*_player)) return stop(spin);
        if (_chance == 0 || !spin.isBaseGame()) return;
        // Drawn before _fixed is asked, so a forced answer uses up a random number like a free
        // one.
        const bool isDrawn = _rules.Randomizer.real() < _chance;
        if (!_fixed.value_or(isDrawn)) return;
        stop(spin);
        _player->award(spin, static_cast<int>(_rules.draw(_counts)));
    }
    void stop(Spin& spin) {
        decide(spin);
        const auto& group = _groups[static_cast<std::size_t>(_rules.draw(_weights))];
        // Within a group all sets are equally likely.
        _rules.stopAt(group[_rules.Randomizer.below(static_cast<std::uint32_t>(group.size()))]);
    }

    // Only a view, and join() still reads it, so the option's text has to last until then.
    const std::string_view _in;
    const double _chance;
    const WeightedValues<double> _counts;
    WeightList _weights{{}};
    std::vector<std::vector<std::vector<int>>> _groups;  // of stops, one a reel
    // Null until join(), which also enters choose(), its only user.
    Part* _player = nullptr;
    std::optional<bool> _fixed;
};

class ListedStopsShow : public Show {
public:
    ListedStopsShow(SlotGameController& game, const ListedStopsRule& rule) : Show(game, rule), _rule(rule) {
        const Rect window = windowOf(game.object(), *game.BaseReels, 0, game.BaseReels->ReelControllers.size() - 1);
        _light = addReelLight(game.object(), "ListedStops", window, game.Look.Accent);
        _light->add<Canvas>(50);
        _light->setActive(false);
    }

    Routine begin(const Spin& spin) override {
        if (!_rule.in(spin)) co_return;
        // A dark light means that this is the first listed spin, which gets the greater fanfare.
        game().play(_light->active() ? "gold_reel" : "feature_trigger");
        _light->setActive(true);
    }
    void rest(const Spin& spin) override {
        // A dark light also means that no listed spin was shown, so there is nothing to end.
        if (spin.HasNext || !_light->active()) return;
        const auto hasWon = [](const auto& each) { return !each->isBaseGame() && each->totalWin() > 0; };
        if (std::ranges::none_of(game().rules().game(), hasWon)) game().play("respins_end");  // or their sum is heard
        breakOff();
    }
    void breakOff() override { _light->setActive(false); }

private:
    const ListedStopsRule& _rule;
    Ref<SceneObject> _light;
};

}  // namespace

Part* ListedStops::make(Rules& rules) const {
    return new Shown<ListedStopsRule, ListedStopsShow>(rules, *this);
}

}  // namespace pyxa
