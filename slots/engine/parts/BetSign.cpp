#include "slots/engine/parts/BetSign.h"

#include "core/utility/StringUtil.h"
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
    void show(SlotGameController& game) override;
};

class BetSignShow : public Show {
public:
    BetSignShow(SlotGameController& game, const BetSignRule& rule) : Show(game, rule), _sign(addCabinetSign(game)) {}

    void refresh() override {
        const BetSign& sign = static_cast<const BetSignRule&>(*game().rules().parts()[Part]).Look;  // of this bet
        const auto worth = [this](double bets) { return StringUtil::getPriceFormat(inCoins(bets, game().bet())); };
        _sign->setText(format(sign.Says, {worth(sign.Bets), worth(sign.MoreBets)}));
        _sign->object().parent()->setActive(!sign.Says.empty());
    }

private:
    const Ref<Label> _sign;
};

void BetSignRule::show(SlotGameController& game) {
    game.addShow<BetSignShow>(*this);
}

}  // namespace

Part* BetSign::make(Rules& rules) const {
    return new BetSignRule(rules, *this);
}

}  // namespace pyxa
