#include "slots/engine/parts/ReelGrounds.h"

#include <map>

#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/math/TextTable.h"

namespace pyxa {
namespace {

class ReelGroundsRule : public Part {
public:
    ReelGroundsRule(Rules& rules, const ReelGrounds& options) : Part(rules, options.Name), Look(options) {}

    const ReelGrounds Look;

    void join(Order&) override {}
    void show(SlotGameController& game) override;

    // On which reels the spin is played.
    const SlotReelsSet* reelsOf(const Spin& spin) const {
        for (const SlotReelsSet& set : _rules.Tables.allReels()) {
            if (&set.Reels.front() == &spin.Reels.front().reel()) return &set;
        }
        return nullptr;
    }
};

class ReelGroundsShow : public Show {
public:
    ReelGroundsShow(SlotGameController& game, ReelGroundsRule& rule) : Show(game, rule), _rule(rule) {
        for (std::string_view word : split(rule.Look.Colors)) {
            const auto [reels, color] = divide(word, ':');
            game.rules().Tables.reels(reels == "base" ? "" : reels);
            _grounds[std::string(reels)] = drawGrounds(game, std::string(color));
        }
    }

    Routine begin(const Spin& spin) override {
        const SlotReelsSet* reels = _rule.reelsOf(spin);
        const std::string name = !reels ? "" : reels->Name.empty() ? "base" : reels->Name;
        if (_grounds.contains(name) && name != _shown) game().play(std::string(_rule.Look.Sound));
        lay(_grounds.contains(name) ? name : "");
        co_return;
    }
    bool holdsBack(const Spin&, std::size_t) const override { return _rule.Look.HoldsBack && !_shown.empty(); }
    void rest(const Spin& spin) override {
        if (!spin.HasNext) lay("");
    }
    void breakOff() override { lay(""); }

private:
    void lay(const std::string& reels) {
        if (reels != _shown) game().BaseReels->layGrounds(_grounds[reels]);
        _shown = reels;
    }

    const ReelGroundsRule& _rule;
    std::map<std::string, std::vector<PicturePtr>, std::less<>> _grounds;  // by the reels' names; "": as ever
    std::string _shown;
};

}  // namespace

void ReelGroundsRule::show(SlotGameController& game) {
    game.addShow<ReelGroundsShow>(*this);
}

Part* ReelGrounds::make(Rules& rules) const {
    return new ReelGroundsRule(rules, *this);
}

}  // namespace pyxa
