#pragma once
#include "engine/animation/AnimationMachine.h"
#include "slots/engine/game/SlotGameController.h"

namespace pyxa {

// Tells beside the reels how many times the wins of a free spin are paid: "3X".
class MultiplierSign : public Component {
public:
    Ref<Label> text;

    void show(int multiplier);  // one that changes no win is not shown
};

MultiplierSign& addMultiplierSign(SlotGameController& game, std::string_view title = "ALL WINS");

}  // namespace pyxa
