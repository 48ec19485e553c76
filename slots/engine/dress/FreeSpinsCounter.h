#pragma once
#include <utility>

#include "engine/ui/Label.h"
#include "slots/engine/game/GameWidget.h"

namespace pyxa {

// Tells beside the reels how many free spins are left.
class FreeSpinsCounter : public GameWidget {
public:
    Ref<Label> Text, Title;
    std::string One, Several;  // what the title says of them; open: somebody else writes it

    void write(int left) {
        _left = left;
        _brought = 0;
        Text->setText(std::to_string(left));
        if (!One.empty()) Title->setText(left == 1 ? One : Several);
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
