#include "slots/engine/parts/NudgedStacks.h"

#include "slots/engine/parts/NudgeShow.h"
#include "slots/engine/rules/During.h"

namespace Kelvra::Pyxa::Slots {
namespace {

class NudgedStacksRule : public Deciding<ReelsNudged> {
public:
    NudgedStacksRule(Rules& rules, const NudgedStacks& options)
        : Deciding(rules, options.Name),
          _isAfterPays(options.IsAfterPays),
          _wild(rules.Tables.symbol(options.Wild)),
          _in(rules, options.In) {
        rules.Tables.record(options.Wild);
        if (_isAfterPays) rules.Tables.record("after pays");
    }

    void join(Order& order) override {
        _in.connect();
        order.at<&NudgedStacksRule::nudge>(Step::Stops, *this);
        if (_isAfterPays) order.at<&NudgedStacksRule::lookBack>(Step::Cells, *this);
    }
    void show(SlotGameController& game) override;

private:
    void nudge(Spin& spin) {
        if (!_in(spin)) return;
        ReelsNudged& nudged = decide(spin);
        for (SpunReel& reel : spin.Reels) {
            nudged.Landed.push_back(reel.Stop());
            if (!reel.IsHeld && reel.shows(_wild)) reel.stopAt(fullStop(reel));
        }
    }
    // Pays are found where the reels have landed.
    void lookBack(Spin& spin) {
        const ReelsNudged* nudged = in(spin);
        for (std::size_t i = 0; nudged && i < nudged->Landed.size(); i++) {
            if (nudged->Landed[i] != spin.Reels[i].Stop())
                _rules.Sight.Kinds[i] = spin.Reels[i].Reel().kindsAt(nudged->Landed[i]);
        }
    }
    // The nearest stop at which as many wilds are in sight as the stack has.
    int fullStop(const SpunReel& reel) const {
        const auto wildsAt = [&](int stop) {
            const auto shown = reel.Reel().symbolsAt(reel.Reel().wrap(stop));
            return std::ranges::count_if(shown, [this](Symbol symbol) { return *symbol == *_wild; });
        };
        int best = reel.Stop();
        for (int distance = 1; distance < static_cast<int>(reel.Symbols().size()); distance++) {
            for (int stop : {reel.Stop() + distance, reel.Stop() - distance}) {
                if (wildsAt(stop) > wildsAt(best)) best = stop;
            }
        }
        return best;
    }

    const bool _isAfterPays;
    const Symbol _wild;
    During _in;
};

}  // namespace

void NudgedStacksRule::show(SlotGameController& game) {
    game.addShow<NudgeShow>(*this, _isAfterPays);
}

Part* NudgedStacks::make(Rules& rules) const {
    return new NudgedStacksRule(rules, *this);
}

}  // namespace Kelvra::Pyxa::Slots
