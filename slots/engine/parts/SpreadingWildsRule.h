#pragma once
#include "slots/engine/parts/SpreadingWilds.h"
#include "slots/engine/rules/During.h"

namespace pyxa {

struct ReelsCovered : Decision {
    std::uint64_t Reels = 0;  // bit i: reel i is, by chance

    void members(engine::Members& m) override { m("Reels", Reels); }
};

class SpreadingWildsRule : public Deciding<ReelsCovered> {
public:
    SpreadingWildsRule(Rules& rules, const SpreadingWilds& options);

    const Symbol Wild;
    std::vector<std::size_t> Reels;
    const bool GrowsEarly, Stays;
    bool spreads(const Spin& spin, std::size_t reel) const;
    bool isDrawn() const { return !_chances.empty() || !_count.Values.empty(); }  // and not what reels show

    void join(Order& order) override {
        _in.connect();
        if (!_isWholeOnly) order.at<&SpreadingWildsRule::spread>(Step::Cells, *this);
    }
    void award(Spin&, int count) override { _awarded = count; }
    std::vector<std::string> cheats() const override;  // "0110": the reels that are covered next
    void force(std::string_view text) override;

private:
    During _in;
    const bool _isWholeOnly;
    void spread(Spin& spin);
    void cover(Spin& spin);
    std::uint64_t drawReels();
    std::uint64_t drawSoMany(int count);

    struct Odds {
        int Hits = 0, Of = 1;
    };
    std::vector<Odds> _chances;  // by `Reels`; none: what reels show decides
    const WeightedValues<double> _count;
    int _awarded = 0;    // reels, by another part
    std::string _fixed;  // by testers
};

}  // namespace pyxa
