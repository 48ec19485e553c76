/*
 * Keeps the lit reels as a decision on the spin, so that other parts can ask about them later
 * without drawing again.
 */
#pragma once
#include "slots/engine/parts/ActiveReels.h"
#include "slots/engine/rules/FixedDraw.h"

namespace pyxa {

struct ReelsLit : Decision {
    std::uint64_t Reels = 0;  // bit i: reel i

    void members(engine::Members& m) override { m("Reels", Reels); }
};

class ActiveReelsRule : public Deciding<ReelsLit> {
public:
    ActiveReelsRule(Rules& rules, const ActiveReels& options);

    bool isActive(const Spin& spin, std::size_t reel) const {
        // A spin without this decision has no reel lit, which is no error.
        const ReelsLit* lit = in(spin);
        return lit && (lit->Reels >> reel & 1) != 0;
    }

    void join(Order& order) override { order.at<&ActiveReelsRule::light>(Step::Strips, *this); }

private:
    void light(Spin& spin);

    FixedDraw<std::string_view> _sets;
};

}  // namespace pyxa
