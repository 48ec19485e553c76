#pragma once
#include "engine/draw/Text.h"
#include "engine/ui/Graphic.h"

namespace engine {

// A text in the object's rectangle, aligned as its style says and centred in height.
class Label : public Graphic {
public:
    float shrinksTo = 0;  // a text that is too wide gets smaller, but not below this size; 0 never does

    Label() { takesPointer = false; }
    Label(std::string_view text, const TextStyle& style) : Label() {
        _text = text;
        _style = style;
    }

    const std::string& text() const { return _text; }
    void setText(std::string_view text);
    const TextStyle& style() const { return _style; }
    Vec2 textSize() const;  // of the text as it is laid out

    void members(Members& m) override;
    void draw(DrawList& list, const Look& look) const override;

private:
    const Text& laidOut() const;

    std::string _text;
    TextStyle _style;
    mutable Text _layout;
    mutable Text _shown;               // last, which may be an older one
    mutable float _laidOutWidth = -1;  // of the rectangle; negative: the text must be laid out anew
};

}  // namespace engine
