/*
 * Draws a name by weight at the beginning of each spin that In admits, and has the rules play it
 * on the reels of that name.
 */
#include "slots/engine/parts/DrawnReels.h"

#include "slots/engine/rules/During.h"
#include "slots/engine/rules/FixedDraw.h"

namespace pyxa {
namespace {

class DrawnReelsRule : public Part {
public:
    DrawnReelsRule(Rules& rules, const DrawnReels& options)
        : Part(rules, options.Name), _in(rules, options.In), _sets(rules, rules.Tables.weightedWords(options.Sets)) {
        testersFix(_sets);
    }

    void join(Order& order) override {
        _in.connect();
        for (std::string_view name : _sets.values()) _rules.Tables.reels(name == "base" ? "" : name);
        order.at<&DrawnReelsRule::draw>(Step::Begin, *this);
    }

private:
    void draw(Spin& spin) {
        if (!_in(spin)) return;
        const std::string_view name = _sets.draw();
        // The name "base" stands for the reels without a name. With "base:966 wild:34", they are
        // drawn 966 times in 1000 on average.
        _rules.playOn(*_rules.Tables.reels(name == "base" ? "" : name));
    }

    During _in;
    FixedDraw<std::string_view> _sets;
};

}  // namespace

Part* DrawnReels::make(Rules& rules) const {
    return new DrawnReelsRule(rules, *this);
}

}  // namespace pyxa
