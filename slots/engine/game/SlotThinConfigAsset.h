#pragma once
#include <string>
#include <vector>

#include "slots/engine/rules/Rules.h"

namespace pyxa {

// How one machine is dressed: as its file says. What that leaves open follows from its number, so that no two look
// alike and none waits for a designer.
struct SlotThinConfigAsset : MachineLook {
    std::string Title;             // on the topper
    std::string Art;               // where MachineArt finds its pieces; empty without any
    std::vector<double> TuneBets;  // from so many bets on a win sounds greater
    struct OwnTune {
        std::string Picture;
        std::size_t Count;
    };
    std::vector<OwnTune> OwnTunes;    // whatever the size of the win, the first that fits
    std::vector<std::string> Lights;  // in which its place is seen: always, and in free games of another one

    static SlotThinConfigAsset of(const Rules& machine);
    static SlotThinConfigAsset of(const MachineEntry& machine) { return of(Rules(machine)); }
    static std::string mainOf(const MachineEntry& machine);  // its colour, at once
};

}  // namespace pyxa
