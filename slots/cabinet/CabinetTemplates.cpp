#include "slots/cabinet/CabinetTemplates.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/Templates.h"
#include "slots/cabinet/CabinetController.h"
#include "slots/cabinet/StandardFrontPanelController.h"

namespace Pyxa::Slot {
namespace {

const TextStyle caption{.font = "League Spartan", .size = 15, .bold = true, .color = Color::hex(0xffe9a8)};
const TextStyle digits{.font = "League Spartan",
                       .size = 30,
                       .bold = true,
                       .color = Color::hex(0xfff7d0),
                       .bottom = Color::hex(0xffb52e),
                       .outline = 2,
                       .outlineColor = Color::hex(0x2b0d05)};

SceneObject& place(SceneObject& parent, std::string name, Vec2 at, Vec2 size) {
    SceneObject& object = parent.addChild(std::move(name));
    object.place.position = {at.x, at.y, 0};
    object.place.size = size;
    return object;
}

void addText(SceneObject& parent, std::string_view text, Vec2 at, const TextStyle& style) {
    place(parent, "caption", at, {parent.rectSize().x, style.size * 1.4F}).add<Label>(text, style);
}

void addButton(SceneObject& panel, FrontPanelButtonType type, Vec2 at, Vec2 size, std::string_view text, float textSize,
               const SvgValues& look) {
    SceneObject& object = place(panel, enumName(type), at, size);
    addPicture(object, "button", look);
    TextStyle style = digits;
    style.size = textSize;
    style.color = style.bottom = Color{};
    addText(object, text, {0, 4}, style);
    auto& button = object.add<FrontPanelButtonDisplay>();
    button.Type = type;
    button.Sound = "button_click";
}

FrontPanelMeterDisplay& addMeter(SceneObject& panel, std::string_view name, Vec2 at, Vec2 size) {
    SceneObject& object = place(panel, std::string(name), at, size);
    addPicture(object, "panel", {{"main", "#16052b"}});
    addText(object, name, {0, size.y / 2 + 2}, caption);
    auto& meter = object.add<FrontPanelMeterDisplay>();
    auto& text = place(object, "value", {0, 4}, {size.x - 44, size.y}).add<Label>("", digits);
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

    SceneObject& frame = place(cabinet, "Frame", {middle.x, middle.y - 5}, size);
    addPicture(frame, "cabinet", {{"main", look.Main}});
    controller.Frame = frame;

    SceneObject& lights = place(frame, "FrameLights", {0, 5}, {size.x - 70, size.y - 22});
    addPicture(lights, "lamps", {{"main", look.Accent}});
    lights.add<ClipPlayer>("chase 1.2: glow loop").startingClip = "chase";
    controller.FrameLights = lights;

    SceneObject& topper =
        place(cabinet, "Topper", {middle.x, middle.y + size.y / 2 + 12}, {std::min(620.0F, size.x * 0.7F), 66});
    addPicture(topper, "panel", {{"main", look.Main}});
    TextStyle title = digits;
    title.size = 32;
    auto& text = place(topper, "title", {0, 4}, {topper.rectSize().x - 50, 50}).add<Label>(look.Title, title);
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
        SceneObject& reels = place(panel, "SpinAux", {reelsWindow.center().x, reelsWindow.center().y + 302},
                                   {reelsWindow.width, reelsWindow.height});
        reels.add<Panel>().color = {0, 0, 0, 0};
        reels.add<FrontPanelButtonDisplay>().Type = FrontPanelButtonType::SpinAux;

        addPicture(place(panel, "bar", {0, -6}, {1272, 104}), "panel", {{"main", "#2a0b52"}});
        addButton(panel, FrontPanelButtonType::Info, {-570, -2}, {66, 70}, "i", 34, {{"main", "#2060d0"}});
        addButton(panel, FrontPanelButtonType::BetMinus, {-480, -2}, {66, 70}, "–", 38, {{"main", "#c02a7a"}});
        FrontPanelMeterDisplay& bet = addMeter(panel, "BET", {-340, -8}, {200, 66});
        addButton(panel, FrontPanelButtonType::BetPlus, {-200, -2}, {66, 70}, "+", 38, {{"main", "#c02a7a"}});
        FrontPanelMeterDisplay& win = addMeter(panel, "WIN", {100, -8}, {430, 66});
        addButton(panel, FrontPanelButtonType::Spin, {490, 6}, {250, 112}, "SPIN", 46, {});
        addText(panel, "HOLD FOR AUTO SPIN", {490, -38}, {.font = "League Spartan", .size = 11, .bold = true});

        SceneObject& jackpots = place(panel, "Jackpots", {380, 70}, {420, 26});
        auto& progressives = jackpots.add<FrontPanelProgressiveDisplay>();
        constexpr std::pair<const char*, std::uint32_t> tiers[] = {{"RUBY JACKPOT", 0xff4060},
                                                                   {"EMERALD JACKPOT", 0x40ff90},
                                                                   {"DIAMOND JACKPOT", 0xa0e8ff},
                                                                   {"BLACK DIAMOND JACKPOT", 0xe0c0ff}};
        for (std::size_t i = 0; i < std::size(tiers); i++) {
            TextStyle style = caption;
            style.color = Color::hex(tiers[i].second);
            SceneObject& tier = place(jackpots, tiers[i].first, {}, {420, 26});
            tier.add<Label>(tiers[i].first, style);
            progressives.tiers[i] = tier;
        }
        controller.bindParts(win, bet, progressives);
    });
    return *made.get<StandardFrontPanelController>();
}

}  // namespace Pyxa::Slot
