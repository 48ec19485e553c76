#include "slots/engine/parts/RevealedWilds.h"

#include <algorithm>

#include "slots/engine/game/Show.h"
#include "slots/engine/rules/FixedDraw.h"

namespace Kelvra::Pyxa::Slots {
namespace {

struct WildsRevealed : Decision {
    std::vector<Symbol> Shown;  // by reel; none where nothing is uncovered

    void members(engine::Members& m) override {
        std::vector<std::string> names;
        for (Symbol symbol : Shown) names.push_back(symbol ? symbol->Name : "");
        m("Shown", names);
    }
};

class RevealedWildsRule : public Deciding<WildsRevealed> {
public:
    RevealedWildsRule(Rules& rules, const RevealedWilds& options)
        : Deciding(rules, options.Name),
          _wild(rules.Tables.symbol(options.Wild)),
          _rivals(rules.Tables.symbols(options.Rival)),
          _numbers(rules, rules.Tables.weightedSymbols(options.Numbers)) {
        rules.Tables.record(options.Wild, options.Rival);
    }

    void join(Order& order) override { order.at<&RevealedWildsRule::multiply>(Step::Factors, *this); }
    std::vector<std::string> cheats() const override {
        return _numbers.cheats([](Symbol symbol) { return symbol->Name; });
    }
    void force(std::string_view name) override {
        _numbers.fix([name](Symbol symbol) { return symbol->Name == name; });
    }
    void show(SlotGameController& game) override;

private:
    void multiply(Spin& spin) {
        if (spin.TotalFactor() == 0 || hasRivals(spin)) return;
        std::vector<Symbol> shown;
        double sum = 0;
        for (const SpunReel& reel : spin.Reels) {
            const bool isWild = *reel.Symbols()[1] == *_wild;
            shown.push_back(isWild ? _numbers.draw() : nullptr);
            if (isWild) sum += shown.back()->Factor();
        }
        if (sum == 0) return;
        decide(spin).Shown = std::move(shown);
        for (Combo& win : spin.ReelsCombos()) win.Factor *= sum;
    }
    bool hasRivals(const Spin& spin) const {
        std::ptrdiff_t count = 0;
        for (const SpunReel& reel : spin.Reels) {
            for (Symbol rival : _rivals) count += reel.shows(rival);
        }
        return spin.isBaseGame() && count >= 2;
    }

    const Symbol _wild;
    const std::vector<Symbol> _rivals;
    FixedDraw<Symbol> _numbers;
};

class RevealedWildsShow : public Show {
public:
    RevealedWildsShow(SlotGameController& game, const RevealedWildsRule& rule) : Show(game, rule), _rule(rule) {}

    // Reels that are held still show the numbers of the last win.
    Routine begin(const Spin& spin) override {
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
            if (spin.Reels[reel].IsHeld) turnInto(spin, reel, nullptr);
        }
        co_return;
    }
    Routine settle(const Spin& spin) override {
        const WildsRevealed* revealed = _rule.in(spin);
        if (!revealed) co_return;
        co_await game().pause(0.25);
        game().play("multiplier_up");
        for (std::size_t reel = 0; reel < revealed->Shown.size(); reel++) {
            if (revealed->Shown[reel]) turnInto(spin, reel, revealed->Shown[reel]);
        }
        co_await game().pause(0.75);
    }

private:
    void turnInto(const Spin& spin, std::size_t reel, Symbol number) {
        std::vector<Symbol> strip = game().rules().stripOf(spin, reel, _random);
        const int stop = spin.Reels[reel].Stop();
        if (number) strip[static_cast<std::size_t>(stop)] = number;
        ReelView& view = *game().BaseReels->ReelControllers[reel]->View;
        view.modifyStrip(strip, true);
        view.showSymbolsByStopIndex(stop);
    }

    const RevealedWildsRule& _rule;
    engine::Random _random;
};

}  // namespace

void RevealedWildsRule::show(SlotGameController& game) {
    game.addShow<RevealedWildsShow>(*this);
}

Part* RevealedWilds::make(Rules& rules) const {
    return new RevealedWildsRule(rules, *this);
}

}  // namespace Kelvra::Pyxa::Slots
