/*
 * Moves reels that show the wild on to the stop with the most wilds in sight, and keeps where they
 * landed for the show. nudge changes the stops early in the spin and fills Landed, which lookBack
 * and open later compare with the spin's stops to learn which reels have moved. With _isAfterPays,
 * lookBack puts the landed symbols back in sight, though the stops stay nudged. open may then
 * award another part.
 */
#include "slots/engine/parts/NudgedStacks.h"

#include "slots/engine/parts/NudgeShow.h"
#include "slots/engine/rules/During.h"

namespace pyxa {
namespace {

class NudgedStacksRule : public Deciding<ReelsNudged> {
public:
    NudgedStacksRule(Rules& rules, const NudgedStacks& options)
        : Deciding(rules, options.Name),
          _isAfterPays(options.IsAfterPays),
          _wild(rules.Tables.symbol(options.Wild)),
          _opensOnceIn(options.OpensOnceIn),
          _opensName(options.Opens),
          _in(rules, options.In) {
        rules.Tables.record(options.Wild);
        // These two are recorded only when they are used, so a machine without them has the same
        // record as if the options did not exist.
        if (_isAfterPays) rules.Tables.record("after pays");
        if (!_opensName.empty()) rules.Tables.record(_opensName, _opensOnceIn);
    }

    void join(Order& order) override {
        _in.connect();
        order.at<&NudgedStacksRule::nudge>(Step::Stops, *this);
        if (_isAfterPays) order.at<&NudgedStacksRule::lookBack>(Step::Cells, *this);
        // Without a name _opens stays null, and open, which calls it, must not be registered.
        if (_opensName.empty()) return;
        _opens = &_rules.part(_opensName);
        order.at<&NudgedStacksRule::open>(Step::Features, *this);
    }
    std::vector<std::string> cheats() const override {
        return _opensName.empty() ? std::vector<std::string>() : std::vector<std::string>{"rnd", "opens"};
    }
    void force(std::string_view text) override { _isForced = text == "opens"; }
    void show(SlotGameController& game) override;

private:
    void nudge(Spin& spin) {
        if (!_in(spin)) return;
        ReelsNudged& nudged = decide(spin);
        for (SpunReel& reel : spin.Reels) {
            // Taken before stopAt changes the stop, and for held and unmoved reels too, so that
            // the index in Landed is that of the reel.
            nudged.Landed.push_back(reel.stop());
            if (!reel.IsHeld && reel.shows(_wild)) reel.stopAt(fullStop(reel));
        }
    }
    void open(Spin& spin) {
        const ReelsNudged* nudged = in(spin);
        bool hasMoved = false;
        for (std::size_t i = 0; nudged && i < nudged->Landed.size(); i++)
            hasMoved |= nudged->Landed[i] != spin.Reels[i].stop();
        if (!hasMoved) return;
        // With _opensOnceIn at 4, one of the four numbers 0 to 3 opens the part. A tester's
        // "opens" replaces only this luck: a reel must still have moved.
        const bool isDrawn = _rules.Randomizer.below(static_cast<std::uint32_t>(_opensOnceIn)) == 0;
        if (!isDrawn && !(_isForced && _rules.obeysTesters())) return;
        _opens->award(spin, 1);
        decide(spin).Opens = true;
    }
    // Pays are found where the reels have landed.
    void lookBack(Spin& spin) {
        const ReelsNudged* nudged = in(spin);
        for (std::size_t i = 0; nudged && i < nudged->Landed.size(); i++) {
            if (nudged->Landed[i] != spin.Reels[i].stop())
                _rules.Sight.Kinds[i] = spin.Reels[i].reel().kindsAt(nudged->Landed[i]);
        }
    }
    // The nearest stop at which as many wilds are in sight as the stack has.
    int fullStop(const SpunReel& reel) const {
        const auto wildsAt = [&](int stop) {
            // The stops tried run past both ends of the strip, such as -1 beside stop 0, so they
            // are wrapped before the symbols are read.
            const auto shown = reel.reel().symbolsAt(reel.reel().wrap(stop));
            return std::ranges::count_if(shown, [this](Symbol symbol) { return symbol->is(_wild); });
        };
        int best = reel.stop();
        for (int distance = 1; distance < static_cast<int>(reel.symbols().size()); distance++) {
            for (int stop : {reel.stop() + distance, reel.stop() - distance}) {
                // Only more wilds replace the best, so the nearest of equal stops stays, and at
                // the same distance the higher one, which is tried first. If the landed stop shows
                // 1 wild, the next 2 and the one after it 3, the last is taken unless a stop shows
                // more.
                if (wildsAt(stop) > wildsAt(best)) best = stop;
            }
        }
        return best;
    }

    const bool _isAfterPays;
    const Symbol _wild;
    const int _opensOnceIn;
    const std::string_view _opensName;
    Part* _opens = nullptr;
    bool _isForced = false;
    During _in;
};

}  // namespace

void NudgedStacksRule::show(SlotGameController& game) {
    game.addShow<NudgeShow>(*this, _isAfterPays);
}

Part* NudgedStacks::make(Rules& rules) const {
    return new NudgedStacksRule(rules, *this);
}

}  // namespace pyxa
