/*
 * Moves a reel by one place, either towards a called symbol near its middle or to the neighbouring
 * stop with the higher line win. nudge runs at the step of the stops, first notes where all reels
 * landed, then hands each reel that may move to move or moveToWin. NudgeShow later plays the
 * difference between the noted and the final stops, before the wins are shown.
 */
#include "slots/engine/parts/Nudges.h"

#include <algorithm>

#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/NudgeShow.h"

namespace pyxa {
namespace {

class NudgesRule : public Deciding<ReelsNudged> {
public:
    NudgesRule(Rules& rules, const Nudges& options) : Deciding(rules, options.Name), _options(options) {
        const auto add = [&](std::string_view symbols, int from, int to) {
            for (Symbol symbol : rules.Tables.symbols(symbols)) _called.push_back({symbol, from, to});
        };
        // The order of these calls is the order of rank in stepFrom: Symbols go before Ups, and
        // Ups before Downs. The pair -1, 1 looks on both sides, while equal numbers allow a single
        // side.
        add(options.Symbols, -1, 1);
        add(options.Ups, 1, 1);
        add(options.Downs, -1, -1);
        for (std::string_view reel : split(options.Reels)) _reels.push_back(rules.reel(reel));
        rules.Tables.record(options.Symbols, options.Ups, options.Downs, options.Reels);
        rules.Tables.record(options.Reach, options.Chance, options.AreForWins);
    }

    void join(Order& order) override { order.at<&NudgesRule::nudge>(Step::Stops, *this); }
    void show(SlotGameController& game) override { game.addShow<NudgeShow>(*this, false); }

private:
    struct Called {
        Symbol symbol;
        int from, to;  // on which sides of the middle: -1 above it, 1 below
    };

    void nudge(Spin& spin) {
        // A Chance of 1 takes no random number at all. A spin that fails here gets no decision, so
        // nothing is shown as nudged.
        if (_options.Chance < 1 && _rules.Randomizer.real() >= _options.Chance) return;
        ReelsNudged& nudged = decide(spin);
        for (const SpunReel& reel : spin.Reels) nudged.Landed.push_back(reel.stop());
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
            const bool isMeant = _reels.empty() || std::ranges::find(_reels, reel) != _reels.end();
            if (!isMeant || spin.Reels[reel].IsHeld) continue;
            // Reels are taken from the first to the last, so the line win for a later one already
            // counts the moves of those before it.
            _options.AreForWins ? moveToWin(spin, spin.Reels[reel]) : move(spin.Reels[reel]);
        }
    }
    void move(SpunReel& reel) const {
        if (const int step = stepFrom(reel); step != 0) reel.stopAt(reel.stop() + step);
    }
    // To the neighbour that wins most, unless what has landed does.
    void moveToWin(const Spin& spin, SpunReel& reel) const {
        const int landed = reel.stop();
        int best = landed;
        double most = _rules.lineWinOf(spin);
        for (int stop : {landed - 1, landed + 1}) {
            // The reel is one of the spin's own, so moving it changes what lineWinOf sees, though
            // the spin is passed as const.
            reel.stopAt(stop);
            const double win = _rules.lineWinOf(spin);
            if (win <= most) continue;
            most = win;
            best = stop;
        }
        // The trial leaves the reel at landed + 1, so it has to be set even if it stays. With wins
        // of 2 where it landed, 2 above and 5 below, it goes to landed + 1; with 2 everywhere it
        // returns to landed.
        reel.stopAt(best);
    }
    int stepFrom(const SpunReel& reel) const {
        const auto isAt = [&](const Called& called, int distance) {
            const int stop = reel.reel().wrap(reel.stop() + distance);
            return reel.reel().strip()[static_cast<std::size_t>(stop)]->is(called.symbol);
        };
        for (const Called& called : _called) {
            // Better symbols were looked for first and are out of reach, so the one in the middle
            // stays.
            if (isAt(called, 0)) return 0;
            for (int distance = 1; distance <= _options.Reach; distance++) {
                // Steps of 2 skip the middle: -1 to 1 gives -1 and 1. The side is returned, not
                // the distance, so a symbol two places below still moves the reel by 1.
                for (int side = called.from; side <= called.to; side += 2) {
                    if (isAt(called, side * distance)) return side;
                }
            }
        }
        return 0;
    }

    const Nudges _options;
    std::vector<Called> _called;
    std::vector<std::size_t> _reels;
};

}  // namespace

Part* Nudges::make(Rules& rules) const {
    return new NudgesRule(rules, *this);
}

}  // namespace pyxa
