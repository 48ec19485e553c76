/*
 * Assembles the common pieces of dialogs from objects, pictures and texts. The larger ones are
 * layered from the smaller: a panel is a shroud, a painted ground with its lamps and, if there is
 * a title, a ribbon with text. Lettering and margins are mostly derived from the size of the
 * piece, so that has to be known before anything is painted.
 */
#include "core/ui/Skin.h"

#include "engine/base/Format.h"
#include "engine/ui/Pictures.h"

namespace pyxa::Skin {
namespace {

const char* const headlines = "League Spartan";

// How far apart the lamps of a dialog's frame are, so that an even number closes the ring.
std::string lampGap(Vec2 dialog) {
    // Rounded corners of radius 26 are shorter than square ones; for all four together that makes
    // 2 * 26 * (pi - 4), about -44.6.
    constexpr float wanted = 25, corners = 2 * 26 * (3.1416F - 4);
    const float ring = 2 * (dialog.x - 44 + dialog.y - 46) + corners;
    // Rounding the number of pairs instead of lamps keeps their count even. A dialog of 600 by 400
    // has a ring of about 1775, which is 35.5 pairs of 50; 36 pairs are 72 lamps, about 24.66
    // apart.
    return numberText(ring / (2 * std::round(ring / (2 * wanted))));
}

}  // namespace

TextStyle plain(float size, std::uint32_t color, TextStyle::Align align) {
    return {.font = headlines,
            .size = size,
            .bold = true,
            .color = Color::hex(color),
            .shadow = {0, -2},
            .shadowColor = {0, 0, 0, 0.6F},
            .align = align};
}

TextStyle golden(float size, TextStyle::Align align) {
    return {.font = headlines,
            .size = size,
            .bold = true,
            .color = Color::hex(0xfff7d0),
            .bottom = Color::hex(0xffb52e),
            .outline = size / 14,
            .outlineColor = Color::hex(0x3a1206),
            .shadow = {0, -size / 16},
            .align = align};
}

SceneObject& addObject(SceneObject& parent, std::string name, Vec2 at, Vec2 size) {
    SceneObject& object = parent.addChild(std::move(name));
    object.place.position = {at.x, at.y, 0};
    object.place.size = size;
    return object;
}

Image& addImage(SceneObject& parent, std::string_view picture, Vec2 at, Vec2 size, const SvgValues& values) {
    return addPicture(addObject(parent, std::string(picture), at, size), picture, values);
}

void addLamps(SceneObject& parent, std::string_view picture, Vec2 at, Vec2 size, const SvgValues& values) {
    Image& lamps = addImage(parent, picture, at, size, values);
    lamps.takesPointer = false;
    lamps.object().add<ClipPlayer>("lights: blink 1.2 loop").startingClip = "lights";
}

Label& addText(SceneObject& parent, std::string_view text, Vec2 at, Vec2 size, const TextStyle& style) {
    auto& label = addObject(parent, "Text", at, size).add<Label>(text, style);
    label.shrinksTo = style.size / 3;
    return label;
}

void paintButton(SceneObject& button, std::string_view title, std::string_view color) {
    // The default has to be set before the size is read, since the lettering follows the height:
    // 92 gives letters of 36.8.
    if (button.rectSize() == Vec2()) button.place.size = {260, 92};
    const Vec2 size = button.rectSize();
    addPicture(button, "button", {{"main", std::string(color)}});
    TextStyle style = plain(size.y * 0.4F);
    style.outline = size.y * 0.025F;
    style.outlineColor = {0, 0, 0, 0.45F};
    addText(button, title, {0, size.y * 0.05F}, {size.x - size.y * 0.6F, size.y}, style);
}

ButtonWidget& addButton(SceneObject& parent, std::string_view title, Vec2 at, Vec2 size, std::string_view color) {
    SceneObject& object = addObject(parent, std::string(title), at, size);
    // Painting comes before the ButtonWidget is added, because its onCreate paints the object by
    // itself when it finds no graphic there.
    paintButton(object, title, color);
    return object.add<ButtonWidget>();
}

ButtonWidget& addIconButton(SceneObject& parent, std::string_view icon, Vec2 at, float size, std::string_view color) {
    SceneObject& object = addObject(parent, std::string(icon), at, {size, size * 1.06F});
    addPicture(object, "button", {{"main", std::string(color)}});
    addImage(object, "icon", {0, size * 0.04F}, Vec2{size, size} * 0.56F, {{"role", std::string(icon)}});
    return object.add<ButtonWidget>();
}

SceneObject& addShroud(SceneObject& widget, float darkness) {
    SceneObject& shroud = widget.addChild("Shroud");
    shroud.place.anchorMin = {0, 0};
    shroud.place.anchorMax = {1, 1};
    shroud.add<Panel>().color = {0.02F, 0, 0.06F, darkness};
    return shroud;
}

ButtonWidget& addTapArea(SceneObject& widget) {
    // A shroud of darkness 0 can't be seen but still covers the whole widget, so a press anywhere
    // on it reaches this button.
    auto& area = addShroud(widget, 0).add<ButtonWidget>();
    area.ClickSound = "silence";
    area.object().getOrAdd<Button>().answersEscape = true;
    return area;
}

void paintPanel(SceneObject& panel, std::string_view color) {
    const Vec2 size = panel.rectSize();
    // The frame and its lights are separate pictures. Both need the same gap, or the lights would
    // drift away from the lamps of the frame.
    const std::string gap = lampGap(size);
    addPicture(panel, "dialog", {{"main", std::string(color)}, {"gap", gap}});
    addLamps(panel, "dialog-lights", {}, size, {{"gap", gap}});
}

SceneObject& addPanel(BasicCanvasWidget& dialog, std::string_view title, Vec2 size, std::string_view color) {
    addShroud(dialog.object());
    SceneObject& panel = addObject(dialog.object(), "Panel", {}, size);
    // BasicCanvasWidget::onCreated puts its ClipPlayer on the Content, so this has to be set
    // before it runs. The clips then move the panel while the shroud beside it stays put.
    dialog.Content = panel;
    paintPanel(panel, color);
    if (title.empty()) return panel;
    // The ribbon takes 86% of the panel's width but no more than 620, and its height follows: a
    // panel 500 wide gets one of 430 by about 77.7.
    const Vec2 ribbon = Vec2{1, 112 / 620.0F} * std::min(size.x * 0.86F, 620.0F);
    SceneObject& banner = addImage(panel, "ribbon", {0, size.y / 2 - ribbon.y * 0.14F}, ribbon).object();
    addText(banner, title, {0, ribbon.y * 0.1F}, {ribbon.x * 0.72F, ribbon.y}, golden(ribbon.y * 0.55F));
    return panel;
}

ButtonWidget& addCloseButton(SceneObject& panel) {
    // The middle lies 22 and 24 inside the upper right corner, so a button 66 wide juts out by 11.
    ButtonWidget& button = addIconButton(panel, "close", panel.rectSize() * 0.5F - Vec2{22, 24}, 66, RED);
    button.object().getOrAdd<Button>().answersEscape = true;
    return button;
}

}  // namespace pyxa::Skin
