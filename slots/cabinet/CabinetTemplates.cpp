/*
 * Puts together the body of a machine and its front panel from a CabinetLook. If MachineArt finds
 * pieces for the look, the body consists of those; otherwise it is drawn in the look's colours
 * with lamps and a topper. Either way the controller's references are set only for parts that were
 * made. The panel is filled within a template callback, and its meters reach their controller
 * through bindParts at the end.
 */
#include "slots/cabinet/CabinetTemplates.h"

#include "core/ui/Skin.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/Templates.h"
#include "slots/cabinet/CabinetController.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/cabinet/StandardFrontPanelController.h"

namespace pyxa {

namespace {

// The object should already have its picture: FrontPanelButtonDisplay takes one without a Graphic
// for invisible and neither lights nor pushes it.
FrontPanelButtonDisplay& addButton(SceneObject& object, FrontPanelButtonType type) {
    auto& button = object.add<FrontPanelButtonDisplay>();
    button.Type = type;
    button.Sound = "button_click";
    return button;
}

void addIconButton(SceneObject& panel, FrontPanelButtonType type, Vec2 at, std::string_view icon,
                   std::string_view color) {
    constexpr float size = 64;
    SceneObject& object = Skin::addObject(panel, enumName(type), at, {size, size * 1.06F});
    addPicture(object, "button", {{"main", std::string(color)}});
    Skin::addImage(object, "icon", {0, 3}, {34, 34}, {{"role", std::string(icon)}});
    addButton(object, type);
}

void addSpinButton(SceneObject& panel, Vec2 at, float size) {
    SceneObject& object = Skin::addObject(panel, enumName(FrontPanelButtonType::Spin), at, {size, size});
    addPicture(object, "spin");
    auto& button = addButton(object, FrontPanelButtonType::Spin);
    // The ring copies the size of the object, so that has to be set before.
    button.showHolding();
    // In the order of FrontPanelButtonDisplay::Look, which is the index into them: Ready, Held,
    // Auto.
    button.pictures = {drawPicture("spin", {size, size}),
                       drawPicture("spin", {size, size}, {{"look", "held"}, {"name", "STOP"}}),
                       drawPicture("spin", {size, size}, {{"look", "auto"}, {"name", "AUTO"}})};
}

FrontPanelMeterDisplay& addMeter(SceneObject& panel, std::string_view name, Vec2 at, Vec2 size,
                                 const CabinetLook& look) {
    SceneObject& object = Skin::addObject(panel, std::string(name), at, size);
    addPicture(object, "meter", {{"main", look.Main}});
    Skin::addText(object, name, {0, size.y / 2 + 8}, {size.x, 18}, Skin::plain(16));
    auto& meter = object.add<FrontPanelMeterDisplay>();
    auto& text = Skin::addText(object, "", {0, 3}, {size.x - 32, size.y}, Skin::golden(42));
    text.shrinksTo = 14;
    meter.text = text;
    return meter;
}

FrontPanelProgressiveDisplay& addJackpot(SceneObject& panel, Vec2 at) {
    constexpr Vec2 size{246, 26};  // on a ground of its own: boards may be piano keys or tiles
    SceneObject& plate = Skin::addObject(panel, "Jackpot", at, size);
    auto& jackpot = plate.add<FrontPanelProgressiveDisplay>();
    jackpot.plate = Skin::addImage(plate, "world/pill", {}, size, {{"main", "#1c0c30"}});
    Label& text = Skin::addText(plate, "", {0, 1}, size - Vec2{24, 0}, Skin::golden(15));
    text.shrinksTo = 10;
    jackpot.text = text;
    return jackpot;
}

// It turns towards the player round the middle of its mark, and its knob stays round on the way.
SceneObject* addLever(SceneObject& cabinet, const MachineArt& art) {
    const auto mark = art.mark("lever");
    if (!mark) return nullptr;
    const Vec2 hinge = mark->center();
    // The lever has no size and sits on the hinge, so that its children can turn about that point.
    SceneObject& lever = Skin::addObject(cabinet, "Lever", hinge, {});
    SceneObject& arm = lever.addChild("Arm");
    Image& drawn = *art.add(arm, "lever");
    // MachineArt::add has switched this off, but the lever is there to be grabbed.
    drawn.takesPointer = true;
    Vec3& at = drawn.object().place.position;
    // It was placed from the middle of the screen; taking off the hinge leaves it in the same spot
    // below the arm.
    at = {at.x - hinge.x, at.y - hinge.y, 0};
    arm.add<ClipPlayer>("pull: lever");
    // The upper right end of the piece, 84 by 81, with 2 left free to the right and above: 86 - 84
    // and 83 - 81.
    const Rect all = art.area("lever"), end{all.x + all.width - 86, all.y + all.height - 83, 84, 81};
    // Hangs on the lever and not on the arm, or the arm's motion would carry over to it.
    SceneObject& knob = Skin::addObject(lever, "Knob", end.center() - hinge, {end.width, end.height});
    knob.add<Image>(art.cut("lever", end));
    knob.add<ClipPlayer>("pull: knob");
    lever.add<LeverGrip>();
    return &lever;
}

// A body that was drawn as a whole, its title and lamps included.
CabinetController& buildCabinet(SceneObject& parent, const MachineArt& art, const CabinetLook& look) {
    art.draw(look.Lights);
    SceneObject& cabinet = parent.addChild("Cabinet");
    auto& controller = cabinet.add<CabinetController>();
    // There is a frame for certain, since MachineArt::of gives art that counts as true only with
    // one.
    controller.Frame = art.add(cabinet, "frame")->object();
    art.add(cabinet, "card", look.Pays);
    for (const char* beside : {"near-left", "near-right", "left", "right"}) art.add(cabinet, beside);
    if (SceneObject* lever = addLever(cabinet, art)) controller.Lever = *lever;
    return controller;
}

}  // namespace

CabinetController& buildCabinet(SceneObject& parent, const CabinetLook& look) {
    if (const auto art = MachineArt::of(look.Art)) return buildCabinet(parent, art, look);
    constexpr float border = 36;
    const Vec2 middle = reelsWindow.center();
    // Comes to 992 by 542. The extra 10 go below the reels, since the frame's middle lies 5 lower
    // than theirs: 36 are left above and 46 below.
    const Vec2 size{reelsWindow.width + 2 * border, reelsWindow.height + 2 * border + 10};
    SceneObject& cabinet = parent.addChild("Cabinet");
    auto& controller = cabinet.add<CabinetController>();

    SceneObject& frame = Skin::addObject(cabinet, "Frame", {middle.x, middle.y - 5}, size);
    addPicture(frame, "cabinet", {{"main", look.Main}, {"light", look.Accent}});
    controller.Frame = frame;

    SceneObject& lights = Skin::addObject(frame, "FrameLights", {0, 5}, {size.x - 70, size.y - 22});
    addPicture(lights, "lamps", {{"main", look.Accent}});
    lights.add<ClipPlayer>("chase 1.2: glow loop").startingClip = "chase";
    controller.FrameLights = lights;

    // Its middle is at 8 + 271 + 13 = 292, and with a height of 76 it begins at 254, thus 20 below
    // the frame's upper edge at 274.
    SceneObject& topper = Skin::addObject(cabinet, "Topper", {middle.x, middle.y + size.y / 2 + 13}, {620, 76});
    addPicture(topper, "topper", {{"main", look.Main}, {"light", look.Accent}});
    auto& text = Skin::addText(topper, look.Title, {0, 2}, {topper.rectSize().x - 110, 50}, Skin::golden(36));
    text.shrinksTo = 16;
    controller.Topper = topper;
    return controller;
}

StandardFrontPanelController& buildFrontPanel(SceneObject& parent, const CabinetLook& look) {
    SceneObject& made = Templates::create("FrontPanel", parent, [&](SceneObject& panel) {
        using enum FrontPanelButtonType;
        // Half of 108 below -306 is -360, the lower edge of a screen 720 high.
        panel.place.position = {0, -306, 0};
        panel.place.size = {1280, 108};
        auto& controller = panel.add<StandardFrontPanelController>();

        const auto art = MachineArt::of(look.Art);
        // Art may come without a board; the panel then takes the shared picture.
        const std::string board = art && art.has("board") ? art.name("board") : "front_panel";
        Skin::addImage(panel, board, {}, panel.place.size, {{"main", look.Main}});
        addIconButton(panel, Info, {-580, -8}, "info", look.InfoButton);
        addIconButton(panel, BetMinus, {-490, -8}, "minus", look.Buttons);
        FrontPanelMeterDisplay& bet = addMeter(panel, "BET", {-355, -16}, {196, 62}, look);
        addIconButton(panel, BetPlus, {-220, -8}, "plus", look.Buttons);
        FrontPanelMeterDisplay& win = addMeter(panel, "WIN", {150, -16}, {540, 62}, look);
        FrontPanelProgressiveDisplay& jackpot = addJackpot(panel, {296, 25});
        addSpinButton(panel, {560, 16}, 136);
        TextStyle hint = Skin::plain(13);
        hint.width = 66;
        Skin::addText(panel, "HOLD FOR AUTO SPIN", {457, -16}, {hint.width, 60}, hint);
        // The win goes first although the bet was made first. Both are of the same type, so the
        // compiler wouldn't notice a swap.
        controller.bindParts(win, bet, jackpot);
    });
    return *made.get<StandardFrontPanelController>();
}

}  // namespace pyxa
