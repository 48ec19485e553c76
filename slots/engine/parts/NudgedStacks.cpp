#include "slots/engine/parts/NudgedStacks.h"

#include "engine/scene/World.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/rules/During.h"

namespace Kelvra::Pyxa::Slots {
namespace {

struct ReelsNudged : Decision {
    std::vector<int> Landed;  // by reel, the stops from which they move on to those of the spin

    void members(engine::Members& m) override { m("Landed", Landed); }
};

class NudgedStacksRule : public Deciding<ReelsNudged> {
public:
    NudgedStacksRule(Rules& rules, const NudgedStacks& options)
        : Deciding(rules, options.Name),
          IsAfterPays(options.IsAfterPays),
          _wild(rules.Tables.symbol(options.Wild)),
          _in(rules, options.In) {
        rules.Tables.record(options.Wild);
        if (IsAfterPays) rules.Tables.record("after pays");
    }

    const bool IsAfterPays;

    void join(Order& order) override {
        _in.connect();
        order.at<&NudgedStacksRule::nudge>(Step::Stops, *this);
        if (IsAfterPays) order.at<&NudgedStacksRule::lookBack>(Step::Cells, *this);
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

    const Symbol _wild;
    During _in;
};

// The reels land where they were drawn, and then are seen to be nudged.
class NudgedStacksShow : public Show {
public:
    NudgedStacksShow(SlotGameController& game, NudgedStacksRule& rule) : Show(game, rule), _rule(rule) {}

    std::optional<int> landsAt(const Spin& spin, std::size_t reel) const override {
        const ReelsNudged* nudged = _rule.in(spin);
        return nudged ? std::optional(nudged->Landed[reel]) : std::nullopt;
    }

    Routine settle(const Spin& spin) override {
        if (!_rule.IsAfterPays) co_await nudge(spin);
    }
    Routine collect(const Spin& spin) override {
        if (_rule.IsAfterPays) co_await nudge(spin);
    }

private:
    Routine nudge(const Spin& spin) {
        const ReelsNudged* nudged = _rule.in(spin);
        if (!nudged) co_return;
        std::vector<OperationPtr> moves;
        for (std::size_t i = 0; i < nudged->Landed.size(); i++) {
            const int from = nudged->Landed[i], to = spin.Reels[i].Stop();
            if (from == to) continue;
            const int length = static_cast<int>(spin.Reels[i].Reel().Strip().size());
            const bool isDown = (from - to + length) % length < length / 2;
            moves.push_back(game().Reels().processReelSpin(*game().Reels().ReelControllers[i], to, slowly,
                                                           isDown ? SpinDirection::DOWN : SpinDirection::UP));
        }
        if (moves.empty()) co_return;
        game().play("nudge_wild_landing");
        for (const OperationPtr& move : moves) co_await move;
        co_await game().pause(0.5);
    }

    static constexpr ReelsSpinData slowly{.AccelerationDuration = 0.5F,
                                          .SpinningSpeed = 200,
                                          .SpinningDuration = 0,
                                          .AnticipationDuration = 0,
                                          .StoppingDuration = 0.5F,
                                          .StoppingDistance = 0,
                                          .StopEasing = Ease::InQuad};
    const NudgedStacksRule& _rule;
};

}  // namespace

void NudgedStacksRule::show(SlotGameController& game) {
    game.addShow<NudgedStacksShow>(*this);
}

Part* NudgedStacks::make(Rules& rules) const {
    return new NudgedStacksRule(rules, *this);
}

}  // namespace Kelvra::Pyxa::Slots
