#pragma once
#include "slots/engine/parts/Wheel.h"
#include "slots/engine/rules/During.h"
#include "slots/engine/rules/Prizes.h"
#include "slots/engine/rules/Trigger.h"

namespace Kelvra::Pyxa::Slots {

struct WheelTurned : Decision {
    std::vector<int> Wedges;  // on which it stops, turn by turn
    std::int64_t Win = 0;     // in coins, that these pay, but for jackpots, which tell themselves

    void members(engine::Members& m) override { m("Wedges", Wedges)("Win", Win); }
};

class WheelRule : public Deciding<WheelTurned> {
public:
    WheelRule(Rules& rules, const Wheel& options);

    const Wheel Look;
    const Trigger When;
    Prizes Wedges;

    void join(Order& order) override;
    void award(Spin& spin, int turns) override;
    // Turns it for another part, whose coins it multiplies.
    void multiply(Spin& spin, std::int64_t coins);
    void multiplyBets(Spin& spin, double bets);
    std::vector<std::string> cheats() const override { return Wedges.cheats(); }
    void force(std::string_view wedge) override { Wedges.fix(wedge); }
    std::string_view bonusGame() const override { return "wheel_bonus"; }
    void show(SlotGameController& game) override;

private:
    During _in;
    void turn(Spin& spin) {
        if (When.in(spin) && _in(spin)) award(spin, 1);
    }
    const Prizes::Prize& stop(WheelTurned& turned);
    bool give(Spin& spin, WheelTurned& turned);  // whether there is more to come
};

}  // namespace Kelvra::Pyxa::Slots
