#pragma once
#include <set>

#include "slots/engine/game/Show.h"

namespace pyxa {

struct ReelsNudged : Decision {
    std::vector<int> Landed;  // by reel, the stops from which they move on to those of the spin
    bool Opens = false;       // another part

    void members(engine::Members& m) override { m("Landed", Landed)("Opens", Opens); }
};

// Moves a reel slowly from one of its places to another one nearby, or quickly for whoever has stopped the reels.
OperationPtr nudgeReel(SlotReelsGroupController& reels, std::size_t reel, int from, int to, bool isHurried = false);

// The reels land where they were drawn, and then are seen to be nudged: before the wins are shown, or after.
class NudgeShow : public Show {
public:
    NudgeShow(SlotGameController& game, const Deciding<ReelsNudged>& rule, bool isAfterPays)
        : Show(game, rule), _rule(rule), _isAfterPays(isAfterPays) {}

    std::optional<int> landsAt(const Spin& spin, std::size_t reel) const override;
    Routine begin(const Spin& spin) override;
    Routine settle(const Spin& spin) override;
    Routine collect(const Spin& spin) override;
    void breakOff() override { light({}, {}); }

private:
    Routine nudge(const Spin& spin);
    Routine showOpener(const Spin& spin);
    void light(const std::set<int>& ups, const std::set<int>& downs);

    const Deciding<ReelsNudged>& _rule;
    const bool _isAfterPays;
};

}  // namespace pyxa
