#pragma once
#include "slots/engine/game/Show.h"

namespace pyxa {

class MultiplierSign;

struct WinsMultiplied : Decision {
    double Times = 1;  // all of them

    void members(engine::Members& m) override { m("Times", Times); }
};

// Tells beside the reels by how much a part multiplies the wins of a spin, before they are shown.
class TimesShow : public Show {
public:
    TimesShow(SlotGameController& game, const Deciding<WinsMultiplied>& rule);

    Routine begin(const Spin& spin) override;
    Routine settle(const Spin& spin) override;
    void breakOff() override;

private:
    const Deciding<WinsMultiplied>& _rule;
    Ref<MultiplierSign> _sign;
};

}  // namespace pyxa
