#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "slots/engine/dress/PrizeFlight.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/ValuedCoinsRule.h"

namespace Kelvra::Pyxa::Slots {
namespace {

// Writes on each coin what it is worth at the present bet, and flies those that pay to the win meter.
class ValuedCoinsShow : public Show {
public:
    ValuedCoinsShow(SlotGameController& game, ValuedCoinsRule& rule) : Show(game, rule), _rule(rule) {
        game.BaseReels->ReelControllers.front()->View->symbolsPool->Writers.push_back(
            [this](SymbolView& view, const SlotSymbol& symbol) { write(view, symbol); });
    }

    void refresh() override {
        for (const auto& reel : game().BaseReels->ReelControllers) {
            for (const ReelSymbol& symbol : reel->View->Strip()) {
                if (symbol->hasView()) write(symbol->View(), *symbol->Symbol);
            }
        }
    }

    Routine collect(const Spin& spin) override {
        const Combo paid = _rule.paid(spin);
        if (paid.Factor <= 0) co_return;
        std::uint64_t reels = 0;
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
            if (!_rule.paysOn(spin, reel)) continue;
            reels |= std::uint64_t{1} << reel;
            for (const ReelSymbol& symbol : game().Reels().ReelControllers[reel]->getCurrentDisplayedSymbols()) {
                if (isCoin()(*symbol->Symbol)) symbol->View().Animator->playLanding();
            }
        }
        game().play("coin");
        const SceneObject& target = game().WinController->object();
        const Tween flight = flyPrizes(game().object(), game().Reels(), target, isCoin(), reels);
        if (!game().isHurried()) co_await flight;
        game().playWinSound(paid.Factor);
        game().count(inCoins(paid.Factor, spin.Bet) + paid.Coins);
        co_await game().pause(0.5);
    }

private:
    SlotReelsGroupController::Predicate isCoin() const {
        return [this](const SlotSymbol& symbol) { return symbol == *_rule.Coin && symbol.Factor() > 0; };
    }

    void write(SymbolView& view, const SlotSymbol& symbol) {
        if (symbol != *_rule.Coin) return;
        if (!view.label) addLabel(view);
        if (!symbol.Title.empty()) return view.setLabelText(symbol.Title);
        const bool hasValue = symbol.Factor() > 0;  // the strip's own coin has none
        view.setLabelText(hasValue ? StringUtil::GetUSFormat4Symbols(inCoins(symbol.Factor(), game().Bet())) : "");
    }

    static void addLabel(SymbolView& view) {
        const auto [width, height] = view.object().place.size;
        view.label =
            Skin::addText(view.object(), "", {0, 0}, {width * 0.9F, height * 0.4F}, Skin::golden(height * 0.3F));
        view.label->shrinksTo = 10;
    }

    const ValuedCoinsRule& _rule;
};

}  // namespace

void ValuedCoinsRule::show(SlotGameController& game) {
    game.addShow<ValuedCoinsShow>(*this);
}

}  // namespace Kelvra::Pyxa::Slots
