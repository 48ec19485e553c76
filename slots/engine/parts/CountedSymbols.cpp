/*
 * Writes a running number on each counted symbol as it lands and greets them if the spin brings
 * enough. The rule only names the symbol and the threshold; it takes no step in the spin and pays
 * nothing. Numbers come from the spin's symbols rather than from a counter, so they fit whatever
 * the order in which the reels stop.
 */
#include "slots/engine/parts/CountedSymbols.h"

#include "core/ui/Skin.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/rules/Trigger.h"

namespace pyxa {
namespace {

class CountedSymbolsRule : public Part {
public:
    CountedSymbolsRule(Rules& rules, const CountedSymbols& options)
        : Part(rules, options.Name), Symbol(rules.Tables.symbol(options.Symbol)), GreetedFrom(options.GreetedFrom) {}

    // The type needs its namespace here because the member has the same name.
    const pyxa::Symbol Symbol;
    const int GreetedFrom;

    void join(Order&) override {}
};

class CountedSymbolsShow : public Show {
public:
    CountedSymbolsShow(SlotGameController& game, CountedSymbolsRule& rule) : Show(game, rule), _rule(rule) {
        // The label is blanked whenever a symbol is written to a view, so it shows no number until
        // arrive() or land() gives it one.
        game.BaseReels->ReelControllers.front()->View->symbolsPool->Writers.push_back(
            [this](SymbolView& view, const SlotSymbol& symbol) {
                if (symbol.is(_rule.Symbol)) write(view, "");
            });
    }

    // Those that lie there when the player comes show how they are counted, unless they only look like something that
    // is still to be drawn.
    void arrive() override {
        // The number runs on across the reels, from the first to the last.
        int number = 0;
        for (const auto& reel : game().BaseReels->ReelControllers) {
            for (const ReelSymbol& symbol : reel->getCurrentDisplayedSymbols()) {
                const Symbol own = reel->reel().strip()[static_cast<std::size_t>(symbol->Stop)];
                if (isCounted(own)) write(symbol->view(), std::to_string(++number));
            }
        }
    }

    // Reels may stop out of order, so the number follows from what lands on those before.
    void land(const Spin& spin, SlotReelController& reel) override {
        if (&game().reels() != &*game().BaseReels) return;  // respins count nothing
        const auto index = static_cast<std::size_t>(reel.reel().Index);
        // Counts the symbols on the reels before end. If three reels show 1, 0 and 2 of them, the
        // third starts after 1 and writes 2 and 3, even if it is the first to stop.
        const auto countUpTo = [&](std::size_t end) {
            std::ptrdiff_t number = 0;
            for (std::size_t i = 0; i < end; i++)
                number += std::ranges::count_if(spin.Reels[i].symbols(), [this](Symbol s) { return isCounted(s); });
            return number;
        };
        // Decided by the whole spin, not by what has landed so far: with GreetedFrom at 3 and only
        // 2 in the spin, not even the first is greeted.
        const bool isGreeted = countUpTo(spin.Reels.size()) >= _rule.GreetedFrom;
        const std::ptrdiff_t before = countUpTo(index);
        std::ptrdiff_t number = before;
        for (const ReelSymbol& symbol : reel.getCurrentDisplayedSymbols()) {
            if (!isCounted(symbol->Symbol)) continue;
            write(symbol->view(), std::to_string(++number));
            if (isGreeted) symbol->view().Animator->playLanding();
        }
        // A trigger that greets this reel goes first, and the landing sound here is then left out.
        const bool isHeard = std::ranges::any_of(
            game().rules().triggers(), [&](const Trigger* trigger) { return trigger->isGreeted(spin, index); });
        // A number above the earlier count means that this reel brought at least one. The sound
        // follows the last number on the reel and stops rising at 6, so a seventh symbol plays the
        // sixth sound.
        if (isGreeted && number > before && !isHeard)
            game().play("scatter_landing_" + std::to_string(std::min<std::ptrdiff_t>(number, 6)));
    }

private:
    bool isCounted(Symbol symbol) const { return symbol->is(_rule.Symbol); }  // whatever it is worth
    static void write(SymbolView& view, const std::string& text) {
        // The label is made at the first writing and used again after that. It takes the view's
        // width and half its height.
        if (!view.label) {
            const auto [width, height] = view.object().place.size;
            view.label = Skin::addText(view.object(), "", {}, {width, height / 2}, Skin::golden(height * 0.4F));
        }
        view.setLabelText(text);
    }

    const CountedSymbolsRule& _rule;
};

}  // namespace

Part* CountedSymbols::make(Rules& rules) const {
    return new Shown<CountedSymbolsRule, CountedSymbolsShow>(rules, *this);
}

}  // namespace pyxa
