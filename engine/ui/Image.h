#pragma once
#include "engine/ui/Graphic.h"

namespace engine {

// A picture that fills the object's rectangle.
class Image : public Graphic {
public:
    PicturePtr picture;
    std::vector<PicturePtr> frames;  // of a flip-book, shown instead as its animation says
    Blend blend = Blend::Over;
    float fill = 1;  // how much of it shows, from the left or from below
    bool fillsUpwards = false;
    bool keepsProportions = false;

    Image() = default;
    explicit Image(PicturePtr shown) : picture(std::move(shown)) {}

    void setPicture(PicturePtr shown, bool resize = false);  // resize: the object takes the picture's size
    void members(Members& m) override;
    void draw(DrawList& list, const Look& look) const override;

private:
    void showFilled(DrawList& list, const Affine& place, const PicturePtr& shown, Rect part, Rect area, Color tint,
                    Blend blended) const;
    void shine(DrawList& list, const Look& look, const PicturePtr& shown, const Rect& part, const Rect& area) const;
};

// A plain or shaded area.
class Panel : public Graphic {
public:
    Color bottom;  // shades to this one, multiplied by the colour

    void draw(DrawList& list, const Look& look) const override;
    bool isOpaque() const override { return bottom.a >= 1; }
};

}  // namespace engine
