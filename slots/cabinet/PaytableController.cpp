/*
 * Hooks a tap on the click area to the closing of the paytable and, for the coloured kind, paints
 * its images once, on creation, with the colours held in its fields.
 */
#include "slots/cabinet/PaytableController.h"

#include "engine/ui/Image.h"

namespace Pyxa::Slot {
namespace {

void ColorChanger(Color color, const Ref<SceneObject>& target) {
    // An empty reference or an object without an Image is passed over, so a machine may leave
    // parts out.
    if (Image* image = target ? target->get<Image>() : nullptr) image->color = color;
}

void ColorChanger(Color color, const std::vector<Ref<SceneObject>>& targets) {
    for (const auto& target : targets) ColorChanger(color, target);
}

}  // namespace

void PaytableSimpleController::onCreate() {
    _clickArea->clicked.add<&PaytableSimpleController::handleOnClick>(*this);
}

void PaytableController::members(Members& m) {
    PaytableSimpleController::members(m);
    m("FrameBGColor", FrameBGColor)("FrameGlowColor", FrameGlowColor)("FrameNeonColor", FrameNeonColor);
    m("PaysFrameBGColor", PaysFrameBGColor)("SymbolsColor", SymbolsColor)("PaysColor", PaysColor);
}

void PaytableController::onCreate() {
    // Without this call the tap would not be hooked up, and the screen would stay open.
    PaytableSimpleController::onCreate();
    ColorChanger(FrameBGColor, FrameBG);
    ColorChanger(FrameGlowColor, FrameGlow);
    ColorChanger(FrameNeonColor, FrameNeon);
    ColorChanger(PaysFrameBGColor, PaysFrameBG);
    ColorChanger(SymbolsColor, Symbols);
    ColorChanger(PaysColor, Pays);
}

}  // namespace Pyxa::Slot
