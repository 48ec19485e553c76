#include "slots/cabinet/CabinetTemplates.h"

#include "core/ui/Skin.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/Templates.h"
#include "slots/cabinet/CabinetController.h"
#include "slots/cabinet/StandardFrontPanelController.h"

namespace Pyxa::Slot {

namespace Skin = Kelvra::Zimbre::Skin;

namespace {

const TextStyle caption = Skin::golden(15);

void addButton(SceneObject& panel, FrontPanelButtonType type, Vec2 at, Vec2 size, std::string_view text, float textSize,
               const SvgValues& look) {
    SceneObject& object = Skin::addObject(panel, enumName(type), at, size);
    addPicture(object, "button", look);
    Skin::addText(object, text, {0, 4}, size, Skin::plain(textSize));
    auto& button = object.add<FrontPanelButtonDisplay>();
    button.Type = type;
    button.Sound = "button_click";
}

FrontPanelMeterDisplay& addMeter(SceneObject& panel, std::string_view name, Vec2 at, Vec2 size) {
    SceneObject& object = Skin::addObject(panel, std::string(name), at, size);
    addPicture(object, "panel", {{"main", "#16052b"}});
    Skin::addText(object, name, {0, size.y / 2 + 2}, {size.x, 20}, caption);
    auto& meter = object.add<FrontPanelMeterDisplay>();
    auto& text = Skin::addText(object, "", {0, 4}, {size.x - 44, size.y}, Skin::golden(30));
    text.shrinksTo = 14;
    meter.text = text;
    return meter;
}

}  // namespace

CabinetController& buildCabinet(SceneObject& parent, const CabinetLook& look) {
    constexpr float border = 36;
    const Vec2 middle = reelsWindow.center();
    const Vec2 size{reelsWindow.width + 2 * border, reelsWindow.height + 2 * border + 10};
    SceneObject& cabinet = parent.addChild("Cabinet");
    auto& controller = cabinet.add<CabinetController>();

    SceneObject& frame = Skin::addObject(cabinet, "Frame", {middle.x, middle.y - 5}, size);
    addPicture(frame, "cabinet", {{"main", look.Main}});
    controller.Frame = frame;

    SceneObject& lights = Skin::addObject(frame, "FrameLights", {0, 5}, {size.x - 70, size.y - 22});
    addPicture(lights, "lamps", {{"main", look.Accent}});
    lights.add<ClipPlayer>("chase 1.2: glow loop").startingClip = "chase";
    controller.FrameLights = lights;

    SceneObject& topper = Skin::addObject(cabinet, "Topper", {middle.x, middle.y + size.y / 2 + 12},
                                          {std::min(620.0F, size.x * 0.7F), 66});
    addPicture(topper, "panel", {{"main", look.Main}});
    auto& text = Skin::addText(topper, look.Title, {0, 4}, {topper.rectSize().x - 50, 50}, Skin::golden(32));
    text.shrinksTo = 16;
    controller.Topper = topper;
    return controller;
}

StandardFrontPanelController& buildFrontPanel(SceneObject& parent) {
    SceneObject& made = Templates::create("FrontPanel", parent, [&](SceneObject& panel) {
        panel.place.position = {0, -302, 0};
        panel.place.size = {1280, 116};
        auto& controller = panel.add<StandardFrontPanelController>();

        // A tap on the reels spins as well.
        SceneObject& reels = Skin::addObject(panel, "SpinAux", {reelsWindow.center().x, reelsWindow.center().y + 302},
                                             {reelsWindow.width, reelsWindow.height});
        reels.add<Panel>().color = {0, 0, 0, 0};
        reels.add<FrontPanelButtonDisplay>().Type = FrontPanelButtonType::SpinAux;

        addPicture(Skin::addObject(panel, "bar", {0, -6}, {1272, 104}), "panel", {{"main", "#2a0b52"}});
        addButton(panel, FrontPanelButtonType::Info, {-570, -2}, {66, 70}, "i", 34, {{"main", "#2060d0"}});
        addButton(panel, FrontPanelButtonType::BetMinus, {-480, -2}, {66, 70}, "–", 38, {{"main", "#c02a7a"}});
        FrontPanelMeterDisplay& bet = addMeter(panel, "BET", {-340, -8}, {200, 66});
        addButton(panel, FrontPanelButtonType::BetPlus, {-200, -2}, {66, 70}, "+", 38, {{"main", "#c02a7a"}});
        FrontPanelMeterDisplay& win = addMeter(panel, "WIN", {100, -8}, {430, 66});
        addButton(panel, FrontPanelButtonType::Spin, {490, 6}, {250, 112}, "SPIN", 46, {});
        Skin::addText(panel, "HOLD FOR AUTO SPIN", {490, -38}, {250, 16}, Skin::plain(11));

        SceneObject& jackpots = Skin::addObject(panel, "Jackpots", {380, 70}, {420, 26});
        auto& progressives = jackpots.add<FrontPanelProgressiveDisplay>();
        constexpr std::pair<const char*, std::uint32_t> tiers[] = {{"RUBY JACKPOT", 0xff4060},
                                                                   {"EMERALD JACKPOT", 0x40ff90},
                                                                   {"DIAMOND JACKPOT", 0xa0e8ff},
                                                                   {"BLACK DIAMOND JACKPOT", 0xe0c0ff}};
        for (std::size_t i = 0; i < std::size(tiers); i++) {
            TextStyle style = caption;
            style.color = Color::hex(tiers[i].second);
            SceneObject& tier = Skin::addObject(jackpots, tiers[i].first, {}, {420, 26});
            tier.add<Label>(tiers[i].first, style);
            progressives.tiers[i] = tier;
        }
        controller.bindParts(win, bet, progressives);
    });
    return *made.get<StandardFrontPanelController>();
}

}  // namespace Pyxa::Slot
