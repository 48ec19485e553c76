/*
 * Lights reels by what they show, or all of them during the spins of one part. The rule judges a
 * reel by its trigger and the show switches one light per reel. A spin begins by setting every
 * light anew; landing and settling then only add to them, so what is lit stays until the next
 * spin, a new bet or a break.
 */
#include "slots/engine/parts/ReelLights.h"

#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/rules/Trigger.h"

namespace pyxa {
namespace {

class ReelLightsRule : public Part {
public:
    ReelLightsRule(Rules& rules, const ReelLights& options)
        : Part(rules, options.Name), Options(options), _when(rules, options.When, Trigger::For::Show) {}

    const ReelLights Options;
    bool areAllLit(const Spin& spin) const {
        // The last mode is the one being played. The test for an empty name comes first, so that
        // no part is looked up without one.
        return !Options.During.empty() && spin.Modes.back().Part == _rules.part(Options.During).Number;
    }
    // While only so many reels have landed.
    bool isLit(const Spin& spin, std::size_t reel, std::size_t landed) const {
        // The trigger wants the index of the last reel that has landed, so landed must be at least
        // 1: after the third reel it is 3, and 2 is passed.
        return _when.isGreeted(spin, reel) && _when.hasCome(spin, landed - 1);
    }

    void join(Order&) override {}

private:
    const Trigger _when;
};

class ReelLightsShow : public Show {
public:
    ReelLightsShow(SlotGameController& game, const ReelLightsRule& rule)
        : Show(game, rule), _rule(rule), _lights(addReelLights(game.object(), *game.BaseReels, game.Look.Accent)) {}

    // Nobody should raise the bet for what has landed before.
    void refresh() override {
        if (game().hasNewBet()) breakOff();
    }
    Routine begin(const Spin& spin) override {
        for (const auto& light : _lights) light->setActive(_rule.areAllLit(spin));
        co_return;
    }
    void land(const Spin& spin, SlotReelController& reel) override {
        if (_rule.Options.AsTheyLand) light(spin, static_cast<std::size_t>(reel.reel().Index) + 1);
    }
    Routine settle(const Spin& spin) override {
        light(spin, _lights.size());
        co_return;
    }
    void rest(const Spin& spin) override {
        // Only the light of a whole feature ends with its last spin; reels lit for their symbols
        // stay lit.
        if (!spin.HasNext && _rule.areAllLit(spin)) breakOff();
    }
    void breakOff() override {
        for (const auto& light : _lights) light->setActive(false);
    }

private:
    void light(const Spin& spin, std::size_t landed) {
        // Earlier reels are asked again at each landing, since a later one may complete what they
        // began. A spin with another number of reels lights none, as the indices would not fit.
        for (std::size_t reel = 0; reel < landed && spin.Reels.size() == _lights.size(); reel++)
            if (_rule.isLit(spin, reel, landed)) _lights[reel]->setActive(true);
    }

    const ReelLightsRule& _rule;
    const std::vector<Ref<SceneObject>> _lights;
};

}  // namespace

Part* ReelLights::make(Rules& rules) const {
    return new Shown<ReelLightsRule, ReelLightsShow>(rules, *this);
}

}  // namespace pyxa
