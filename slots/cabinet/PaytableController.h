#pragma once
#include "engine/scene/RefField.h"
#include "engine/ui/Button.h"

namespace Pyxa::Slot {

using namespace engine;

// A machine's pays on a single screen, which a tap closes.
class PaytableSimpleController : public Component {
public:
    Ref<Button> _clickArea;

    void members(Members& m) override { m("_clickArea", _clickArea); }
    void onCreate() override;

private:
    void handleOnClick(Button&) { object().destroy(); }
};

// The same in colours of the machine's own.
class PaytableController : public PaytableSimpleController {
public:
    Ref<SceneObject> FrameBG, FrameGlow, PaysFrameBG;
    std::vector<Ref<SceneObject>> FrameNeon, Symbols, Pays;
    Color FrameBGColor = Color::hex(0x0f0c3c), FrameGlowColor = Color::hex(0x000000),
          FrameNeonColor = Color::hex(0x00dfff), PaysFrameBGColor = Color::hex(0x00016f),
          SymbolsColor = Color::hex(0xffffff), PaysColor = Color::hex(0x1159f9);

    void members(Members& m) override;
    void onCreate() override;
};

}  // namespace Pyxa::Slot
