/*
 * Writes on the cabinet what two amounts, given in bets, are worth at the present bet. The rule
 * merely carries the options and takes no part in the spin; the show composes the text anew at
 * each refresh.
 */
#include "slots/engine/parts/BetSign.h"

#include "core/utility/StringUtil.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/base/Format.h"
#include "slots/engine/dress/CabinetSign.h"
#include "slots/engine/game/Show.h"

namespace pyxa {
namespace {

class BetSignRule : public Part {
public:
    BetSignRule(Rules& rules, const BetSign& options) : Part(rules, options.Name), Look(options) {}

    const BetSign Look;

    void join(Order&) override {}
};

class BetSignShow : public Show {
public:
    BetSignShow(SlotGameController& game, const BetSignRule& rule) : Show(game, rule), _sign(addCabinetSign(game)) {
        _sign->object().parent()->add<AnimationMachine>("Idle loop; Change: pop 0.4 then Idle");
    }

    void refresh() override {
        // Looked up by its index among the present rules instead of being kept from the
        // constructor, since the options may differ from bet to bet.
        const BetSign& sign = static_cast<const BetSignRule&>(*game().rules().parts()[Part]).Look;  // of this bet
        const auto worth = [this](double bets) { return StringUtil::getPriceFormat(inCoins(bets, game().bet())); };
        const std::string text = format(sign.Says, {worth(sign.Bets), worth(sign.MoreBets)});
        SceneObject& plate = *_sign->object().parent();
        plate.setActive(!text.empty());
        // Compared before the new text is set; afterwards the two would be equal and the plate
        // would never pop.
        if (text != _sign->text()) plate.get<AnimationMachine>()->trigger("Change");
        _sign->setText(text);
    }

private:
    const Ref<Label> _sign;
};

}  // namespace

Part* BetSign::make(Rules& rules) const {
    return new Shown<BetSignRule, BetSignShow>(rules, *this);
}

}  // namespace pyxa
