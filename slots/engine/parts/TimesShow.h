#pragma once
#include "slots/engine/game/Show.h"

namespace pyxa {

class MultiplierSign;

struct WinsMultiplied : Decision {
    struct Symbol {
        Cell At;
        double Times = 1;
    };
    double Times = 1;             // all of them
    std::vector<Symbol> Symbols;  // that do it together, if any do

    void members(engine::Members& m) override { m("Times", Times); }
};

// Tells beside the reels by how much a part multiplies the wins of a spin, before they are shown. Symbols that do it
// dance one after the other.
class TimesShow : public Show {
public:
    TimesShow(SlotGameController& game, const Deciding<WinsMultiplied>& rule);

    void refresh() override;
    Routine begin(const Spin& spin) override;
    Routine settle(const Spin& spin) override;
    void rest(const Spin& spin) override;
    void breakOff() override;

private:
    Routine raise(double times, int step);

    const Deciding<WinsMultiplied>& _rule;
    Ref<MultiplierSign> _sign;
};

}  // namespace pyxa
