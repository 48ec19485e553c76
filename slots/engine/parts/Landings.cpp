/*
 * Greets chosen symbols with a sound when a reel lands. The rule turns its options into triggers
 * and takes no step in the order of play; the show asks it at each landing which trigger fits that
 * reel and has its symbols greeted. Nothing here changes a spin.
 */
#include "slots/engine/parts/Landings.h"

#include <algorithm>

#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/rules/Trigger.h"

namespace pyxa {
namespace {

class LandingsRule : public Part {
public:
    LandingsRule(Rules& rules, const Landings& options)
        : Part(rules, options.Name), Sound(std::string(options.Sound)), _areSure(options.AreSure) {
        for (std::string_view text : split(options.When, ",\n"))
            _triggers.push_back(std::make_unique<Trigger>(rules, text, Trigger::For::Show));
    }

    const engine::Sound Sound;
    // What is greeted there, if anything is.
    const Trigger* on(const Spin& spin, std::size_t reel) const {
        const auto isMeant = [&](const auto& trigger) {
            // isGreeted() alone lets a symbol be greeted while others are still awaited. With
            // AreSure the trigger must also have come by this reel.
            return trigger->isGreeted(spin, reel) && (!_areSure || trigger->hasCome(spin, reel));
        };
        // The order in When decides if several fit. The pointer belongs to the rule.
        const auto found = std::ranges::find_if(_triggers, isMeant);
        return found == _triggers.end() ? nullptr : found->get();
    }

    void join(Order&) override {}

private:
    const bool _areSure;
    std::vector<std::unique_ptr<Trigger>> _triggers;
};

class LandingsShow : public Show {
public:
    LandingsShow(SlotGameController& game, const LandingsRule& rule) : Show(game, rule), _rule(rule) {}

    // What a feature hopes for there has been greeted already.
    void land(const Spin& spin, SlotReelController& reel) override {
        const auto index = static_cast<std::size_t>(reel.reel().Index);
        const auto hopes = [&](const Trigger* trigger) { return trigger->isGreeted(spin, index); };
        // Only a part without a sound of its own gives way here; one that has its own is heard in
        // any case.
        if (!_rule.Sound && std::ranges::any_of(game().rules().triggers(), hopes)) return;
        if (const Trigger* trigger = _rule.on(spin, index))
            game().Landing->greet(reel, trigger->symbols(), _rule.Sound);
    }

private:
    const LandingsRule& _rule;
};

}  // namespace

Part* Landings::make(Rules& rules) const {
    return new Shown<LandingsRule, LandingsShow>(rules, *this);
}

}  // namespace pyxa
