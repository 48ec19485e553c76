/*
 * Gives a drawn prize for a step that another part awards, and tells the player when it is coins.
 * award draws from the table of that step and gives the prize under the rule's name, by which
 * GiftsShow finds the combo again in the finished spin.
 */
#include "slots/engine/parts/Gifts.h"

#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/rules/Prizes.h"

namespace pyxa {
namespace {

class GiftsRule : public Part {
public:
    GiftsRule(Rules& rules, const Gifts& options) : Part(rules, options.Name) {
        for (std::string_view step : split(options.Steps, "|")) testersFix(_steps.emplace_back(rules, step));
    }

    void join(Order&) override {
        for (Prizes& step : _steps) step.connect();
    }
    void award(Spin& spin, int step) override {
        // Steps count from 1, so step 1 is the first table. A step of 0 or past the last makes
        // at() throw.
        Prizes& gifts = _steps.at(static_cast<std::size_t>(step - 1));
        gifts.give(spin, gifts[gifts.draw()], Name);
    }

private:
    // A deque, since adding a step leaves references to the earlier ones valid.
    std::deque<Prizes> _steps;
};

// Tells the gifts that are paid at once; the others have shows of their own.
class GiftsShow : public Show {
public:
    GiftsShow(SlotGameController& game, const GiftsRule& rule) : Show(game, rule), _rule(rule) {}

    Routine play(const Spin& spin) override {
        const Combo* paid = spin.getCombo(_rule.Name);
        if (!paid) co_return;
        const std::int64_t win = inCoins(paid->Factor, spin.Bet);
        co_await game().PopUp->tell(win, {.Tune = "feature_trigger"});
        game().Music->playTune(static_cast<double>(win) / static_cast<double>(spin.GiftBet));
        game().count(win);
    }

private:
    const GiftsRule& _rule;
};

}  // namespace

Part* Gifts::make(Rules& rules) const {
    return new Shown<GiftsRule, GiftsShow>(rules, *this);
}

}  // namespace pyxa
