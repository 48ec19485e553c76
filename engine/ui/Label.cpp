#include "engine/ui/Label.h"

#include "engine/base/Clock.h"

namespace engine {

void Label::setText(std::string_view text) {
    if (text == _text) return;
    _text = text;
    _laidOutWidth = -1;
}

Vec2 Label::textSize() const {
    return laidOut().size();
}

void Label::members(Members& m) {
    Graphic::members(m);
    m("text", _text)("size", _style.size)("shrinksTo", shrinksTo);
    _laidOutWidth = -1;
}

const Text& Label::laidOut() const {
    const float width = object().rectSize().x;
    if (width == _laidOutWidth) return _layout;
    _laidOutWidth = width;
    _layout = Text(_text, _style);
    if (shrinksTo > 0 && _layout.size().x > width && _layout.size().x > 0) {
        TextStyle smaller = _style;
        smaller.size = std::max(shrinksTo, _style.size * width / _layout.size().x);
        _layout = Text(_text, smaller);
    }
    return _layout;
}

void Label::draw(DrawList& list, const Look& look) const {
    // Letters that were never seen take a moment each. When many come at once, the last ones are seen a frame later,
    // and what was written there before stays as long.
    if (Clock::seconds() < list.until) _shown = laidOut();
    const Rect area = object().rect();
    const float spare = area.width - _shown.size().x;
    const float left = _style.align == TextStyle::Align::Left    ? 0
                       : _style.align == TextStyle::Align::Right ? spare
                                                                 : spare / 2;
    list.text(_shown, {area.x + left, area.center().y - _shown.size().y / 2}, look.place, look.tint);
}

}  // namespace engine
