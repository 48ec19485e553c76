/*
 * Adds up what the symbols on the first line count and pays by the total. The work is split over
 * two steps: before the lines are evaluated, a paying count takes the symbols out of their sight,
 * and later the pay itself is added. Where the counted pays are only the least, the lines stay in
 * sight and the better of the two is kept. Each step counts afresh from the reels, and so does the
 * show, so no total is stored.
 */
#include "slots/engine/parts/CountedPays.h"

#include <map>

#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/rules/Rules.h"

namespace pyxa {
namespace {

class CountedPaysRule : public Part {
public:
    CountedPaysRule(Rules& rules, const CountedPays& options)
        : Part(rules, options.Name), _areOnEveryReel(options.AreOnEveryReel), _areLeast(options.AreLeast) {
        for (std::string_view word : split(options.Symbols)) {
            const auto [symbol, count] = divide(word, ':');
            // Keyed by Kind, so symbols that share one count alike.
            _counts[rules.Tables.symbol(symbol)->Kind] = wholeNumber(count);
        }
        for (std::string_view word : split(options.Pays)) {
            const auto [count, pay] = divide(word, ':');
            _pays[wholeNumber(count)] = {Name + " x" + std::string(count), realNumber(pay)};
        }
        rules.Tables.record(options.Symbols, options.Pays, _areOnEveryReel);
        if (_areLeast) rules.Tables.record("at least");
    }

    void join(Order& order) override {
        order.at<&CountedPaysRule::replaceLines>(Step::Cells, *this);
        order.at<&CountedPaysRule::pay>(Step::Pays, *this);
    }
    // 0 if the total has no pay of its own: with pays for 3 and 4 only, a total of 5 gives 0.
    int paid(const Spin& spin) const {
        const int counted = count(spin).count;
        return _pays.contains(counted) ? counted : 0;
    }

private:
    struct Pay {
        std::string name;
        double factor;
    };
    struct Counted {
        int count = 0;
        std::uint64_t hits = 0;
    };

    // With "7:1 77:2 777:3", the symbols 77, 7 and 777 give 2 + 1 + 3 = 6. Bit i of the hits
    // stands for cell i of the line, not for reel i.
    Counted count(const Spin& spin) const {
        Counted counted;
        const std::vector<Cell>& cells = _rules.lines().front()->Cells;
        for (std::size_t i = 0; i < cells.size(); i++) {
            const auto found = _counts.find(spin.Reels[cells[i].Reel].symbols()[cells[i].Row]->Kind);
            if (found == _counts.end()) {
                // A single cell that doesn't count voids the total, including what was added
                // before it.
                if (_areOnEveryReel) return {};
                continue;
            }
            counted.count += found->second;
            counted.hits |= std::uint64_t{1} << i;
        }
        return counted;
    }

    // Lines find nothing where nothing is in sight.
    void replaceLines(Spin& spin) {
        // A total without a pay leaves the lines as they are, so they can still win.
        if (_areLeast || !_pays.contains(count(spin).count)) return;
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) _rules.Sight.Kinds[reel] = 0;
    }
    void pay(Spin& spin) {
        const Counted counted = count(spin);
        const auto pay = _pays.find(counted.count);
        if (pay == _pays.end()) return;
        const SlotLine& line = *_rules.lines().front();
        const bool hasWon = !spin.reelsCombos().empty();  // which only happens where these are the least
        // The line stays only if it pays more; at equal pay the count takes its place.
        if (hasWon && spin.reelsCombos().front().Factor > pay->second.factor) return;
        // A line's combo is overwritten rather than joined by a second one, so the two are not
        // both paid.
        Combo& combo = hasWon ? spin.reelsCombos().front() : spin.addReelsCombo(line);
        combo = {.RuleName = pay->second.name, .Factor = pay->second.factor, .Line = &line, .Hits = counted.hits};
    }

    const bool _areOnEveryReel, _areLeast;
    std::map<std::uint8_t, int> _counts;  // by the kinds of the symbols
    std::map<int, Pay> _pays;             // by the count
};

// A lamp of the machine tells the count, "counted7".
class CountedPaysShow : public Show {
public:
    CountedPaysShow(SlotGameController& game, const CountedPaysRule& rule) : Show(game, rule), _rule(rule) {}

    Routine begin(const Spin&) override {
        breakOff();
        co_return;
    }
    // The last reel makes them a win, or a greater one.
    bool holdsBack(const Spin& spin, std::size_t reel) const override {
        // The spin holds the symbols of all reels before they stop, so the outcome is known while
        // the last one still turns. Pays for fewer than 3 don't hold it back.
        return reel + 1 == spin.Reels.size() && _rule.paid(spin) >= 3;
    }
    Routine settle(const Spin& spin) override {
        game().Lights->only("counted", _rule.paid(spin));
        co_return;
    }
    void breakOff() override { game().Lights->only("counted", 0); }

private:
    const CountedPaysRule& _rule;
};

}  // namespace

Part* CountedPays::make(Rules& rules) const {
    return new Shown<CountedPaysRule, CountedPaysShow>(rules, *this);
}

}  // namespace pyxa
