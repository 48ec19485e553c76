#include "engine/draw/DrawList.h"

#include <bit>
#include <cmath>
#include <stdexcept>

#include "engine/draw/DrawCall.h"
#include "engine/draw/Letters.h"

namespace engine {

namespace {

constexpr float kFar = 32768;  // no frame is that large
constexpr Box kEverywhere{-32768, -32768, 32768, 32768};

// The first pixel whose centre lies behind an edge. Neighbours that share an edge agree on it even when their
// calculations differ in the last digits.
int pixelBehind(float edge) {
    return static_cast<int>(std::ceil(std::round(std::clamp(edge, -kFar, kFar) * 64) / 64 - 0.5F));
}

Box pixelsTouched(Vec2 low, Vec2 high) {
    auto whole = [](float value) { return static_cast<int>(std::clamp(value, -kFar, kFar)); };
    return {whole(std::floor(low.x)), whole(std::floor(low.y)), whole(std::ceil(high.x)), whole(std::ceil(high.y))};
}

// With its colours multiplied by its opacity. Light that is added covers nothing: its opacity then counts as none.
Color multiplied(Color c, Blend blend) {
    auto share = [](float value) { return std::clamp(value, 0.F, 1.F); };
    float a = share(c.a);
    return {share(c.r) * a, share(c.g) * a, share(c.b) * a, blend == Blend::Add ? 0 : a};
}

std::array<std::uint8_t, 4> factors(Color tint, Blend blend) {
    Color c = multiplied(tint, blend);
    auto byte = [](float share) { return static_cast<std::uint8_t>(share * 255 + 0.5F); };
    return {byte(c.b), byte(c.g), byte(c.r), byte(c.a)};
}

Fixed fixed(double texels) {
    return std::llround(texels * static_cast<double>(kTexel));
}

// What is drawn much smaller is drawn from a copy of half its size, or half of that. Returns the size of its texels.
int shrink(PicturePtr& picture, double across, double up) {
    // Where only one side is squeezed the other stays sharp, unless hardly anything is left to see.
    const double texelsPerPixel = std::max(std::min(across, up), std::max(across, up) / 8);
    int texel = 1;
    for (; texelsPerPixel >= 2 * texel && std::max(picture->width, picture->height) > 1; texel *= 2) {
        picture = picture->half();
    }
    return texel;
}

// One axis of an upright picture: the pixels that a part of it covers, and the texels under them.
struct Axis {
    int first, end;
    double step;   // texels per pixel
    double start;  // where the picture's first texel begins

    Axis(float from, float to, float texel, float texels, int size)
        : first(pixelBehind(std::min(from, to))),
          end(pixelBehind(std::max(from, to))),
          step(texels / (to - from)),
          start(from - texel / step) {
        // What keeps its size, but for a part of a pixel, keeps its texels whole too: it is sharp, quick to draw and
        // moves pixel by pixel. Whoever drew it has rounded its size, by up to half a pixel.
        if (std::abs(std::abs(step) - 1) > 0.501 / std::max(size, 100)) return;
        step = from < to ? 1 : -1;
        start = pixelBehind(static_cast<float>(start));
    }
    double texelUnder(int pixel) const { return (pixel + 0.5 - start) * step; }
};

// Both of these take the part in texels from the picture's upper left corner, and a map from the part's own upper left
// corner into the frame.
void placeUpright(DrawCall& call, const Rect& part, const Affine& map) {
    const Axis x(map.x, map.x + map.a * part.width, part.x, part.width, call.picture->width);
    const Axis y(map.y, map.y + map.d * part.height, part.y, part.height, call.picture->height);
    call.box = call.box & Box{x.first, y.first, x.end, y.end};
    if (call.box.empty()) return;
    const double texel = shrink(call.picture, std::abs(x.step), std::abs(y.step));
    call.u = fixed(x.texelUnder(call.box.left) / texel - 0.5);
    call.v = fixed(y.texelUnder(call.box.bottom) / texel - 0.5);
    call.uRight = fixed(x.step / texel);
    call.vUp = fixed(y.step / texel);
    const Fixed uLast = call.u + (call.box.right - call.box.left - 1) * kTexel;
    const Fixed vLast = call.v - (call.box.top - call.box.bottom - 1) * kTexel;
    const bool isWhole = call.uRight == kTexel && call.vUp == -kTexel && call.u % kTexel == 0 && call.v % kTexel == 0;
    const bool isInside =
        call.u >= 0 && uLast < call.picture->width * kTexel && vLast >= 0 && call.v < call.picture->height * kTexel;
    call.kind = isWhole && isInside ? DrawCall::Kind::Copy : DrawCall::Kind::Scale;
}

void placeTurned(DrawCall& call, const Rect& part, const Affine& map) {
    Affine back = map.inverse();
    double texel = shrink(call.picture, std::hypot(back.a, back.b), std::hypot(back.c, back.d));
    // At the picture's own edges one more texel, a clear one, smooths the edge.
    auto edge = [&](float position, int size, double clear) {
        bool isOuter = position <= 0 || position / texel >= size;
        return position / texel - 0.5 + (isOuter ? clear : 0);
    };
    double left = edge(part.x, call.picture->width, -0.5), right = edge(part.x + part.width, call.picture->width, 0.5);
    double top = edge(part.y, call.picture->height, -0.5);
    double bottom = edge(part.y + part.height, call.picture->height, 0.5);
    auto corner = [&](double u, double v) {
        return map({static_cast<float>((u + 0.5) * texel - part.x), static_cast<float>((v + 0.5) * texel - part.y)});
    };
    Vec2 low{kFar, kFar}, high{-kFar, -kFar};
    for (Vec2 p : {corner(left, top), corner(right, top), corner(right, bottom), corner(left, bottom)}) {
        low = {std::min(low.x, p.x), std::min(low.y, p.y)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y)};
    }
    call.box = call.box & pixelsTouched(low, high);
    double x = call.box.left + 0.5, y = call.box.bottom + 0.5;
    call.kind = DrawCall::Kind::Turn;
    call.u = fixed((part.x + back.a * x + back.c * y + back.x) / texel - 0.5);
    call.v = fixed((part.y + back.b * x + back.d * y + back.y) / texel - 0.5);
    call.uRight = fixed(back.a / texel);
    call.vRight = fixed(back.b / texel);
    call.uUp = fixed(back.c / texel);
    call.vUp = fixed(back.d / texel);
    call.uFrom = fixed(left);
    call.uTo = fixed(right);
    call.vFrom = fixed(top);
    call.vTo = fixed(bottom);
}

// A tint that changes reaches from edge to edge. Here is what the outermost rows that show get of it.
void shade(DrawCall& call, const Rect& part, const Affine& map, Paint tint, Blend blend) {
    const float middle = map({part.width / 2, part.height / 2}).y;
    const float height = std::abs(map.b) * part.width + std::abs(map.d) * part.height;
    const auto tintOf = [&](int row) {
        const float up = (static_cast<float>(row) + 0.5F - middle) / height + 0.5F;
        return factors(lerp(tint.bottom, tint.top, std::clamp(up, 0.F, 1.F)), blend);
    };
    call.bottomTint = tintOf(call.box.bottom);
    call.topTint = tintOf(call.box.top - 1);
}

}  // namespace

DrawList::DrawList() {
    clear();
}
DrawList::~DrawList() = default;

void DrawList::clear(Color background, float zoom) {
    _zoom = zoom;
    _isWhole = true;
    _background = std::bit_cast<std::uint32_t>(factors(background, Blend::Over));
    _calls.clear();
    _sides.clear();
    _clips.assign(1, kEverywhere);
}

Affine DrawList::inPixels(const Affine& place) const {
    return _zoom == 1 ? place : Affine{_zoom, 0, 0, _zoom, 0, 0} * place;
}

void DrawList::clip(const Rect& area) {
    const auto pixel = [this](float edge) { return pixelBehind(edge * _zoom); };
    _clips.push_back(_clips.back() &
                     Box{pixel(area.x), pixel(area.y), pixel(area.x + area.width), pixel(area.y + area.height)});
}

void DrawList::unclip() {
    if (_clips.size() == 1) throw std::logic_error("unclip without clip");
    _clips.pop_back();
}

void DrawList::picture(const PicturePtr& picture, const Rect& area, const Affine& place, Color tint, Blend blend) {
    if (!picture) return;
    Rect whole{0, 0, static_cast<float>(picture->width), static_cast<float>(picture->height)};
    part(picture, whole, area, place, tint, blend);
}

void DrawList::part(const PicturePtr& given, const Rect& givenPart, const Rect& area, const Affine& place, Paint tint,
                    Blend blend) {
    if (!given || std::max(tint.top.a, tint.bottom.a) <= 0 || givenPart.width <= 0 || givenPart.height <= 0) return;
    const PicturePtr& picture = given->redrawn ? given->redrawn : given;
    if (!waits && !picture->isThere()) {
        _isWhole = false;
        return;
    }
    const float wider = static_cast<float>(picture->width) / static_cast<float>(given->width),
                higher = static_cast<float>(picture->height) / static_cast<float>(given->height);
    const Rect part{givenPart.x * wider, givenPart.y * higher, givenPart.width * wider, givenPart.height * higher};
    Rect fromTop{part.x, static_cast<float>(picture->height) - part.y - part.height, part.width, part.height};
    Affine map = inPixels(place) *
                 Affine{area.width / part.width, 0, 0, -area.height / part.height, area.x, area.y + area.height};
    const float longest = std::max(std::hypot(map.a, map.b) * part.width, std::hypot(map.c, map.d) * part.height);
    const float thickness = std::abs(map.a * map.d - map.b * map.c) * part.width * part.height / longest;
    if (!(thickness > 0.015F) || !std::isfinite(map.x + map.y)) return;  // nothing to see, or no number at all

    DrawCall call{.box = _clips.back(),
                  .picture = picture,
                  .bottomTint = factors(tint.bottom, blend),
                  .topTint = factors(tint.top, blend)};
    bool isUpright = std::abs(map.b) * part.width < 0.06F && std::abs(map.c) * part.height < 0.06F;
    isUpright ? placeUpright(call, fromTop, map) : placeTurned(call, fromTop, map);
    if (call.bottomTint != call.topTint) shade(call, part, map, tint, blend);
    if (!call.box.empty()) _calls.push_back(std::move(call));
}

void DrawList::text(const Text& text, Vec2 lowerLeft, const Affine& place, Color tint) {
    const float scale = _zoom * std::sqrt(std::abs(place.a * place.d - place.b * place.c));
    if (!text._layout || !(scale > 0)) return;
    // Letters are drawn from pictures that are as large or up to 1.4 times larger. A little growth needs no new ones.
    const int step = std::clamp(static_cast<int>(std::ceil(2 * std::log2(scale) - 0.15F)), Letters::smallestStep,
                                Letters::largestStep);
    auto draw = [&](const Letters::Image& image, Vec2 origin, Color color) {
        Vec2 corner = lowerLeft + origin;
        Rect area{corner.x + image.area.x, corner.y + image.area.y, image.area.width, image.area.height};
        picture(image.picture, area, place, color);
    };
    // First all outlines and shadows, so that none lies on a neighbour's face.
    for (const Text::Layout::Run& run : text._layout->runs) {
        for (const auto& [glyph, origin] : run.placed) {
            draw(waits ? run.letters->get(glyph, step).under : run.letters->underAtOnce(glyph, step), origin, tint);
        }
    }
    for (const Text::Layout::Run& run : text._layout->runs) {
        for (const auto& [glyph, origin] : run.placed)
            draw(run.letters->get(glyph, step).face, origin, tint * run.color);
    }
}

void DrawList::rect(const Rect& area, const Affine& place, Paint paint, Blend blend) {
    float right = area.x + area.width, top = area.y + area.height;
    polygon(std::array<Vec2, 4>{{{area.x, area.y}, {right, area.y}, {right, top}, {area.x, top}}}, place, paint, blend);
}

void DrawList::polygon(std::span<const Vec2> corners, const Affine& place, Paint paint, Blend blend) {
    std::size_t firstSide = _sides.size();
    addOutline(_sides, corners, inPixels(place));
    addShape(firstSide, paint, blend);
}

void DrawList::polyline(std::span<const Vec2> points, float width, const Affine& place, Paint paint, Blend blend) {
    std::size_t firstSide = _sides.size();
    addLine(_sides, points, width, inPixels(place));
    addShape(firstSide, paint, blend);
}

void DrawList::addShape(std::size_t firstSide, Paint paint, Blend blend) {
    DrawCall call{.kind = DrawCall::Kind::Shape, .firstSide = firstSide, .sides = _sides.size() - firstSide};
    Vec2 low{kFar, kFar}, high{-kFar, -kFar};
    for (const Side& side : std::span(_sides).subspan(firstSide)) {
        float end = side.x + (side.top - side.bottom) * side.slope;
        low = {std::min({low.x, side.x, end}), std::min(low.y, side.bottom)};
        high = {std::max({high.x, side.x, end}), std::max(high.y, side.top)};
    }
    call.box = _clips.back() & pixelsTouched(low, high);
    if (call.box.empty()) return;
    call.low = low.y;
    call.high = high.y;
    call.topColor = multiplied(paint.top, blend);
    call.bottomColor = multiplied(paint.bottom, blend);
    call.bottomTint = call.topTint = {255, 255, 255, 255};
    _calls.push_back(std::move(call));
}

}  // namespace engine
