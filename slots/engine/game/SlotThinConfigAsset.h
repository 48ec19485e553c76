#pragma once
#include <string>

#include "engine/base/Members.h"
#include "slots/engine/rules/Rules.h"

namespace Kelvra::Pyxa::Slots {

// How one machine is dressed. What its file leaves open follows from its number, so that no two look alike and none
// waits for a designer.
struct SlotThinConfigAsset {
    std::string Art;                  // where MachineArt finds its pieces; empty without any
    std::string Title;                // on the topper
    std::string Main;                 // colour of its body, "#7a1fd0"
    std::string Accent;               // of its lamps and lights
    std::string Buttons = "#c02a7a";  // of the bet
    std::string InfoButton = "#2060d0";
    std::string Paper;           // behind its symbols
    std::string Background;      // a picture of content/pictures
    std::string BackgroundMain;  // its colour
    std::string FreeGameMain;    // the same while free games are played
    std::string FreeGamePaper;   // behind its symbols meanwhile; open: as ever
    std::string Music;
    std::string FreeGameMusic;
    std::string Symbols;        // those that don't look as their names suggest: "Z wild name=ZEUS; B gem main=#20a0ff"
    std::vector<double> Tunes;  // from so many bets on a win sounds greater
    // What special symbols do for the player, by their names.
    engine::OrderedMap<std::string, std::string> Rules;

    void members(engine::Members& m) {
        m("Title", Title)("Main", Main)("Accent", Accent)("Buttons", Buttons)("InfoButton", InfoButton)("Paper", Paper)(
            "Background", Background);
        m("BackgroundMain", BackgroundMain)("FreeGameMain", FreeGameMain)("FreeGamePaper", FreeGamePaper);
        m("Music", Music)("FreeGameMusic", FreeGameMusic)("Symbols", Symbols)("Rules", Rules);
    }

    static SlotThinConfigAsset of(const Slots::Rules& machine);
    static SlotThinConfigAsset of(const MachineEntry& machine) { return of(Slots::Rules(machine)); }
};

}  // namespace Kelvra::Pyxa::Slots
