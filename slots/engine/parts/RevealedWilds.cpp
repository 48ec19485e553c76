/*
 * Swaps each wild in the middle of a reel for a drawn number once the spin has a win, and
 * multiplies the wins on the reels by the sum of these numbers. The rule does this while the spin
 * is worked out, so the numbers already lie in the spin when it is shown. The show therefore
 * covers them with the wild first, uncovers them in `settle` and lights the reels whose middle
 * holds a number. The recorded decision links the two: without it nothing is uncovered.
 */
#include "slots/engine/parts/RevealedWilds.h"

#include <algorithm>

#include "slots/engine/dress/CoveredReels.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/rules/FixedDraw.h"

namespace pyxa {
namespace {

struct WildsRevealed : Decision {};  // the reels show their numbers

class RevealedWildsRule : public Deciding<WildsRevealed> {
public:
    RevealedWildsRule(Rules& rules, const RevealedWilds& options)
        : Deciding(rules, options.Name),
          _wild(rules.Tables.symbol(options.Wild)),
          _rivals(rules.Tables.symbols(options.Rival)),
          _numbers(rules, rules.Tables.weightedSymbols(options.Numbers)) {
        rules.Tables.record(options.Wild, options.Rival);
        testersFix(_numbers);
    }

    bool isNumber(const SpunReel& reel) const {
        return std::ranges::find(_numbers.values(), reel.symbols()[reel.symbols().size() / 2]) !=
               _numbers.values().end();
    }

    void join(Order& order) override { order.at<&RevealedWildsRule::multiply>(Step::Factors, *this); }

private:
    void multiply(Spin& spin) {
        // Without a win there is nothing to multiply, so the wilds stay as they are.
        if (spin.totalFactor() == 0 || hasRivals(spin)) return;
        double sum = 0;
        for (SpunReel& reel : spin.Reels) {
            const std::size_t middle = reel.symbols().size() / 2;
            if (!reel.symbols()[middle]->is(_wild)) continue;
            const Symbol number = _numbers.draw();
            reel.replace(middle, number);
            sum += number->factor();
        }
        // With a sum of 0, as when no wild lies in a middle, no decision is recorded and `settle`
        // ends at once.
        if (sum == 0) return;
        decide(spin);
        // The numbers are added up before they multiply: 2 and 3 turn a factor of 10 into 50, not
        // 60.
        for (Combo& win : spin.reelsCombos()) win.Factor *= sum;
    }
    // Adds up over every reel and rival, so one each of two different rivals is enough. Outside
    // the base game the answer is false, whatever lies there.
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

// The reels whose numbers count are lit as long as the win is shown.
class RevealedWildsShow : public Show {
public:
    RevealedWildsShow(SlotGameController& game, const RevealedWildsRule& rule)
        : Show(game, rule), _rule(rule), _covered(game) {
        _lights = addReelLights(game.object(), *game.BaseReels, game.Look.Accent);
        game.WinController->onReset.add<&RevealedWildsShow::breakOff>(*this);
    }

    // Nobody should raise the bet for numbers that are over.
    void refresh() override {
        if (game().hasNewBet()) breakOff();
    }
    Routine begin(const Spin& spin) override {
        _covered.cover(spin, [](Symbol, Symbol wild) { return wild; });
        co_return;
    }
    Routine settle(const Spin& spin) override {
        if (!_rule.in(spin)) co_return;
        co_await game().pause(0.25);
        game().play("multiplier_up");
        _covered.uncover();
        for (std::size_t reel = 0; reel < _lights.size(); reel++)
            _lights[reel]->setActive(_rule.isNumber(spin.Reels[reel]));
        co_await game().pause(0.75);
    }
    void breakOff() override {
        for (const auto& light : _lights) light->setActive(false);
    }

private:
    const RevealedWildsRule& _rule;
    CoveredReels _covered;
    std::vector<Ref<SceneObject>> _lights;
};

}  // namespace

Part* RevealedWilds::make(Rules& rules) const {
    return new Shown<RevealedWildsRule, RevealedWildsShow>(rules, *this);
}

}  // namespace pyxa
