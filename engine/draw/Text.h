#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Geometry.h"

namespace engine {

struct TextStyle {
    enum class Align { Left, Center, Right };

    std::string font = "DejaVu Sans";  // "League Spartan Black" for headlines
    float size = 24;                   // height of a line's letters in pixels
    bool bold = false;
    Color color;                  // what is drawn with a tint is best left white here
    Color bottom = {0, 0, 0, 0};  // unless clear, letters shade from `color` to this one
    float outline = 0;            // width in pixels
    Color outlineColor = {0, 0, 0, 1};
    Vec2 shadow;  // how far it falls, in pixels
    Color shadowColor = {0, 0, 0, 0.5F};
    Align align = Align::Center;
    float width = 0;    // breaks longer lines; 0 never does
    bool rich = false;  // obeys <size=30>, <color=yellow>, <color=#ffcc00> and <b>

    bool operator==(const TextStyle&) const = default;
};

// A text laid out once and drawn as often as wanted: DrawList::text. Making one takes microseconds, so a meter
// makes a new one whenever its number changes. For the main thread only.
class Text {
public:
    Text() = default;
    Text(std::string_view text, const TextStyle& style);

    Vec2 size() const { return _size; }

private:
    friend class DrawList;
    struct Layout;

    Vec2 _size;
    std::shared_ptr<const Layout> _layout;
};

}  // namespace engine
