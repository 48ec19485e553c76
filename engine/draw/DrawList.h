#pragma once
#include <limits>
#include <span>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Text.h"

namespace engine {

struct Box;
struct DrawCall;
struct Side;

enum class Blend { Over, Add };  // Add: light on light, for glows

// One colour, or one that shades into another from top to bottom.
struct Paint {
    Color top, bottom;

    Paint(Color color) : top(color), bottom(color) {}
    Paint(Color top, Color bottom) : top(top), bottom(bottom) {}
};

// What one frame shows, from back to front. Everything is given in a plane of its own that `place` maps into the
// frame, which counts from the lower left corner, in pixels unless it was begun with another zoom. A group fades by the
// opacity of its members' tints.
class DrawList {
public:
    bool waits = true;  // for pictures that are still being drawn; otherwise they are left out
    double until = std::numeric_limits<double>::infinity();  // there is time for texts that were never drawn

    DrawList();
    ~DrawList();

    void clear(Color background = {0, 0, 0, 1}, float zoom = 1);  // starts a new frame
    bool isWhole() const { return _isWhole; }                     // nothing was left out

    // What follows shows only inside the rectangle, and inside those already open.
    void clip(const Rect& area);
    void unclip();

    void picture(const PicturePtr& picture, const Rect& area, const Affine& place = {}, Color tint = {},
                 Blend blend = Blend::Over);
    // Only a part of the picture, given in its pixels from its lower left corner. Strips cut side by side join
    // without a seam, and so do tints that shade into one another.
    void part(const PicturePtr& picture, const Rect& part, const Rect& area, const Affine& place = {},
              Paint tint = Color{}, Blend blend = Blend::Over);
    void text(const Text& text, Vec2 lowerLeft, const Affine& place = {}, Color tint = {});

    void rect(const Rect& area, const Affine& place, Paint paint, Blend blend = Blend::Over);
    void polygon(std::span<const Vec2> corners, const Affine& place, Paint paint, Blend blend = Blend::Over);
    void polyline(std::span<const Vec2> points, float width, const Affine& place, Paint paint,
                  Blend blend = Blend::Over);

private:
    friend class Surface;

    Affine inPixels(const Affine& place) const;
    void addShape(std::size_t firstSide, Paint paint, Blend blend);

    std::vector<DrawCall> _calls;
    std::vector<Side> _sides;
    std::vector<Box> _clips;
    std::uint32_t _background;
    float _zoom = 1;
    bool _isWhole = true;
};

}  // namespace engine
