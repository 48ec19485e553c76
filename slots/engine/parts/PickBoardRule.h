#pragma once
#include <map>

#include "slots/engine/parts/PickBoard.h"
#include "slots/engine/rules/During.h"
#include "slots/engine/rules/Prizes.h"
#include "slots/engine/rules/Trigger.h"

namespace pyxa {

class WheelRule;

struct PicksDrawn : Decision {
    std::vector<int> Indexes;  // of the prizes that are won, in the order of the picks
    std::int64_t Bet = 0;      // at which they are paid

    void members(engine::Members& m) override { m("Indexes", Indexes)("Bet", Bet); }
};

class PickBoardRule : public Deciding<PicksDrawn> {
public:
    PickBoardRule(Rules& rules, const PickBoard& options);

    const PickBoard Look;
    const Trigger When;
    Prizes Prize;

    bool isPaid() const { return Look.Wheel.empty() && Look.For.empty(); }  // by the board itself

    bool opensItself() const override { return !Look.When.empty(); }
    void join(Order& order) override;
    void award(Spin& spin, int count) override;
    // That the board begins with, if their number is drawn: the first things hold the others. Else 0.
    std::size_t fewestPicks() const;

    std::vector<std::string> cheats() const override;  // "2: 25" fixes the prize of the second pick
    void force(std::string_view pickAndPrize) override;
    std::string_view bonusGame() const override { return Look.Reported; }

private:
    During _in;
    std::optional<FixedDraw<double>> _drawnPicks;
    std::map<int, int> _picksFor;
    std::map<int, double> _chancesFor;
    bool _isAlwaysOpened = false;  // by a tester
    WheelRule* _wheel = nullptr;
    Part* _for = nullptr;
    void open(Spin& spin);
    bool isLucky(const Spin& spin);
    std::size_t picks(const Spin& spin);

    std::vector<std::string> _fixed;  // by pick; empty: drawn
};

}  // namespace pyxa
