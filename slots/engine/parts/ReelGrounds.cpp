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
        _usual = game.BaseReels->getReelByIndex(0).View->reelBackground->picture;
        for (std::string_view word : split(rule.Look.Colors)) {
            const auto [reels, color] = divide(word, ':');
            game.rules().Tables.reels(reels == "base" ? "" : reels);
            _grounds[std::string(reels)] = drawReelBackground(*game.BaseReels, color);
        }
    }

    Routine begin(const Spin& spin) override {
        const SlotReelsSet* reels = _rule.reelsOf(spin);
        const auto ground = _grounds.find(!reels ? "" : reels->Name.empty() ? "base" : reels->Name);
        if (ground == _grounds.end()) {
            lay(_usual);
        } else if (_shown != ground->second) {
            lay(ground->second);
            game().play(std::string(_rule.Look.Sound));
        }
        co_return;
    }
    bool holdsBack(const Spin&, std::size_t) const override { return _rule.Look.HoldsBack && _shown != _usual; }
    void rest(const Spin& spin) override {
        if (!spin.HasNext) lay(_usual);
    }
    void breakOff() override { lay(_usual); }

private:
    void lay(const PicturePtr& ground) {
        if (_shown == ground) return;
        _shown = ground;
        for (const auto& reel : game().BaseReels->ReelControllers) reel->View->setBackground(ground);
    }

    const ReelGroundsRule& _rule;
    std::map<std::string, PicturePtr> _grounds;  // by the reels' names
    PicturePtr _usual, _shown;
};

}  // namespace

void ReelGroundsRule::show(SlotGameController& game) {
    game.addShow<ReelGroundsShow>(*this);
}

Part* ReelGrounds::make(Rules& rules) const {
    return new ReelGroundsRule(rules, *this);
}

}  // namespace pyxa
