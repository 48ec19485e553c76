#pragma once
#include "slots/engine/parts/Meter.h"
#include "slots/engine/parts/ValuedCoinsRule.h"

namespace pyxa {

class WheelRule;

struct MeterFilled : Decision {
    int Count = 0;  // with this spin, before a full meter begins anew
    int Goal = 0;
    int Step = 0;               // the number of that goal, if they are in turn
    std::int64_t Bank = 0;      // in coins, the same
    bool IsFull = false;        // since this spin
    std::uint64_t Reels = 0;    // bit i: reel i has brought one by chance
    std::uint64_t Covered = 0;  // the reels behind something else, where nothing is collected

    void members(engine::Members& m) override {
        m("Count", Count)("Goal", Goal)("Bank", Bank)("IsFull", IsFull)("Reels", Reels)("Covered", Covered);
    }
};

class MeterRule : public Deciding<MeterFilled> {
public:
    MeterRule(Rules& rules, const Meter& options);

    const Meter Look;
    // As it stands now, after all spins that are decided.
    int count() const { return _count; }
    int goal() const { return _goal; }
    std::int64_t bank() const { return _bank; }
    int reached() const { return _reached; }  // of goals in turn, since the first one
    int sumOfGoals(int count) const;
    int goals() const { return static_cast<int>(_goals.Values.size()); }
    bool counts(const SlotSymbol& symbol) const;
    void empty() { _count = 0; }

    void join(Order& order) override;
    void kept(engine::Members& m) override {
        if (!Look.IsPerBet) members(m);
    }
    void keptPerBet(engine::Members& m) override {
        if (Look.IsPerBet) members(m);
    }
    void check() override;
    std::vector<std::string> cheats() const override;  // "count 45"; "101": what the next reels bring
    void force(std::string_view text) override;

private:
    void members(engine::Members& m);
    void collect(Spin& spin);
    std::uint64_t drawReels();
    int drawWorth() { return _worth.Values.empty() ? 1 : static_cast<int>(_rules.draw(_worth)); }
    void open(Spin& spin);
    void spread();

    const std::vector<Symbol> _symbols;
    const WeightedValues<double> _worth;  // of a symbol
    std::vector<double> _chances;         // by reel
    std::optional<std::uint64_t> _fixed;  // by testers: the reels that bring one
    const WeightedValues<double> _goals;
    During _in;
    const ValuedCoinsRule* _coins = nullptr;
    Part* _opens = nullptr;
    int _count = 0, _goal = 0, _reached = 0;
    std::int64_t _bank = 0;
};

}  // namespace pyxa
