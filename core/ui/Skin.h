#pragma once
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "engine/draw/Svg.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

// The pieces that dialogs are built of, all in the game's one look. Places are those of their middles, from the middle
// of the parent.
namespace pyxa::Skin {

constexpr const char* VIOLET = "#5a1fb4";
constexpr const char* GREEN = "#18a038";
constexpr const char* RED = "#d01830";
constexpr const char* BLUE = "#2060d0";

TextStyle plain(float size, std::uint32_t color = 0xffffff, TextStyle::Align align = TextStyle::Align::Center);
TextStyle golden(float size, TextStyle::Align align = TextStyle::Align::Center);  // for titles and amounts

SceneObject& addObject(SceneObject& parent, std::string name, Vec2 at, Vec2 size);
Image& addImage(SceneObject& parent, std::string_view picture, Vec2 at, Vec2 size, const SvgValues& values = {});
void addLamps(SceneObject& parent, std::string_view picture, Vec2 at, Vec2 size, const SvgValues& values = {});
Label& addText(SceneObject& parent, std::string_view text, Vec2 at, Vec2 size, const TextStyle& style);
ButtonWidget& addButton(SceneObject& parent, std::string_view title, Vec2 at, Vec2 size = {260, 92},
                        std::string_view color = GREEN);
ButtonWidget& addIconButton(SceneObject& parent, std::string_view icon, Vec2 at, float size,
                            std::string_view color = GREEN);
void paintButton(SceneObject& button, std::string_view title, std::string_view color = GREEN);

// Darkens the game behind a widget and keeps the pointer from it.
SceneObject& addShroud(SceneObject& widget, float darkness = 0.72F);
ButtonWidget& addTapArea(SceneObject& widget);                         // unseen, as large as the screen
void paintPanel(SceneObject& panel, std::string_view color = VIOLET);  // in a frame of lamps

// The ground of a dialog with its title, before the darkened game. The rest of the dialog is added to it.
SceneObject& addPanel(BasicCanvasWidget& dialog, std::string_view title, Vec2 size, std::string_view color = VIOLET);
ButtonWidget& addCloseButton(SceneObject& panel);

}  // namespace pyxa::Skin
