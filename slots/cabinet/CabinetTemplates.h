#pragma once
#include "engine/draw/Svg.h"
#include "engine/scene/SceneObject.h"

namespace pyxa {

class CabinetController;
class StandardFrontPanelController;

// Where the reels of every machine are seen, around the middle of the screen.
constexpr engine::Rect reelsWindow{-460, -222, 920, 460};

// How one machine's cabinet differs from the next one's.
struct CabinetLook {
    std::string Title;             // on the topper
    std::string Main = "#7a1fd0";  // colour of the body and its lights
    std::string Accent = "#ffd24d";
    std::string Buttons = "#c02a7a";  // of the bet
    std::string InfoButton = "#2060d0";
    std::string Art = {};                  // where MachineArt finds its pieces, if it has any
    std::vector<std::string> Lights = {};  // in which its place is seen
    engine::SvgValues Pays = {};           // by their symbols, for the card on its wall
};

// Builds the body around the reels below the given object.
CabinetController& buildCabinet(engine::SceneObject& parent, const CabinetLook& look);

// Builds the panel with its buttons and meters.
StandardFrontPanelController& buildFrontPanel(engine::SceneObject& parent, const CabinetLook& look);

}  // namespace pyxa
