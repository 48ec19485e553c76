#pragma once
#include <utility>

#include "core/utility/StringUtil.h"
#include "engine/ui/Label.h"
#include "slots/engine/game/GameWidget.h"

namespace pyxa {

// Tells beside the reels how many free spins are left.
class FreeSpinsCounter : public GameWidget {
public:
    Ref<Label> Text, Title;
    std::string Things;  // that it counts: "FREE SPINS"; open: somebody else writes the title

    void write(int left) {
        _left = left;
        _brought = 0;
        Text->setText(std::to_string(left));
        if (!Things.empty()) Title->setText(StringUtil::getNoun(left, Things));
    }
    // More of them have flown here before the player's eyes. Nobody needs to announce these.
    void bring(int spins) {
        write(_left + spins);
        _brought = spins;
    }
    int takeBrought() { return std::exchange(_brought, 0); }

private:
    int _left = 0;
    int _brought = 0;
};

}  // namespace pyxa
