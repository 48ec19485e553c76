#pragma once
#include "slots/engine/parts/SpreadingWilds.h"
#include "slots/engine/rules/During.h"

namespace Kelvra::Pyxa::Slots {

class SpreadingWildsRule : public Part {
public:
    SpreadingWildsRule(Rules& rules, const SpreadingWilds& options);

    const Symbol Wild;
    std::vector<std::size_t> Reels;
    bool spreads(const Spin& spin, std::size_t reel) const;

    void join(Order& order) override {
        _in.connect();
        if (!_isWholeOnly) order.at<&SpreadingWildsRule::spread>(Step::Cells, *this);
    }
    bool followsFromStops() const override { return true; }
    void show(SlotGameController& game) override;

private:
    During _in;
    const bool _isWholeOnly;
    void spread(Spin& spin);
};

}  // namespace Kelvra::Pyxa::Slots
