/*
 * Multiplies the wins of a spin by the factors of wilds, either those within each win or all that
 * the reels show. The rule reads its wilds from text once, joins the order of a spin at
 * Step::Factors, and there changes Factor of the wins that Except lets through, provided that its
 * During condition holds. Only wilds in sight lead to a decision, which holds their product and
 * places. One show goes with that decision, another with a single factor that holds for a time.
 */
#include "slots/engine/parts/WildFactors.h"

#include <cmath>

#include "slots/engine/dress/MultiplierSign.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/TimesShow.h"
#include "slots/engine/rules/During.h"

namespace pyxa {
namespace {

class WildFactorsRule : public Deciding<WinsMultiplied> {
public:
    WildFactorsRule(Rules& rules, const WildFactors& options)
        : Deciding(rules, options.Name), _options(options), _in(rules, options.In) {
        for (std::string_view word : split(options.Wilds)) {
            const auto [wild, times] = divide(word, ':');
            _wilds.push_back({rules.Tables.symbol(wild), realNumber(times)});
            rules.Tables.record(word);
        }
        rules.Tables.record(options.Except);
        // The two flags make one number from 0 to 3, so that no two settings record the same.
        rules.Tables.record(options.AreCountedOnce + 2 * options.AreAllInSight);
    }

    bool areAllInSight() const { return _options.AreAllInSight; }
    double timesForOne(const Spin& spin) const { return _in(spin) ? _wilds.front().times : 1; }
    void join(Order& order) override {
        _in.connect();
        order.at<&WildFactorsRule::multiply>(Step::Factors, *this);
    }
    void show(SlotGameController& game) override;

private:
    struct Wild {
        Symbol symbol;
        double times;
    };

    void multiply(Spin& spin) {
        // An empty word is found in any name, so without the first test an empty Except would
        // spare every win.
        const auto isMultiplied = [this](const Combo& win) {
            return _options.Except.empty() || win.RuleName.find(_options.Except) == std::string_view::npos;
        };
        if (std::ranges::none_of(spin.reelsCombos(), isMultiplied) || !_in(spin)) return;
        // The reels are searched once, before the loop, and all wins share the product.
        const double all = _options.AreAllInSight ? multiplyBySight(spin) : 1;
        for (Combo& win : spin.reelsCombos()) {
            if (isMultiplied(win)) win.Factor *= _options.AreAllInSight ? all : timesIn(spin, win);
        }
    }
    double multiplyBySight(Spin& spin) {
        WinsMultiplied& all = decide(spin);
        for (std::uint8_t reel = 0; reel < spin.Reels.size(); reel++) {
            const auto symbols = spin.Reels[reel].symbols();
            for (std::uint8_t row = 0; row < symbols.size(); row++) {
                for (const Wild& wild : _wilds) {
                    if (!symbols[row]->is(wild.symbol)) continue;
                    all.Times *= wild.times;
                    all.Symbols.push_back({{reel, row}, wild.times});
                }
            }
        }
        return all.Times;
    }
    double timesIn(const Spin& spin, const Combo& win) const {
        double times = 1;
        for (const Wild& wild : _wilds) {
            const std::size_t count = spin.countInWin(wild.symbol, win);
            // Two WILD5X:5 in a win give 5 * 5 = 25, or 5 if they are counted once. Different
            // wilds multiply each other either way: a 5 and a 2 give 10.
            if (count > 0) times *= _options.AreCountedOnce ? wild.times : std::pow(wild.times, count);
        }
        return times;
    }

    const WildFactors _options;
    During _in;
    std::vector<Wild> _wilds;
};

// A sign that one wild is enough, as long as that is so.
class WildTimesShow : public Show {
public:
    WildTimesShow(SlotGameController& game, const WildFactorsRule& rule)
        : Show(game, rule), _rule(rule), _sign(addMultiplierSign(game, "WILD WINS")) {}

    Routine begin(const Spin& spin) override {
        // The new number is stored as it is compared, so the sign changes only when the number
        // does.
        if (const double times = _rule.timesForOne(spin); times != std::exchange(_times, times))
            _sign->show(static_cast<int>(times));
        co_return;
    }
    void rest(const Spin& spin) override {
        // The sign stays while another spin follows.
        if (!spin.HasNext) breakOff();
    }
    void breakOff() override {
        _times = 1;
        _sign->show(1);
    }

private:
    const WildFactorsRule& _rule;
    const Ref<MultiplierSign> _sign;
    double _times = 1;
};

}  // namespace

void WildFactorsRule::show(SlotGameController& game) {
    if (areAllInSight()) {
        game.addShow<TimesShow>(*this);
    } else if (_options.AreCountedOnce && !_options.In.empty()) {
        game.addShow<WildTimesShow>(*this);
    }
}

Part* WildFactors::make(Rules& rules) const {
    return new WildFactorsRule(rules, *this);
}

}  // namespace pyxa
