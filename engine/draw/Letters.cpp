#include "engine/draw/Letters.h"

#include <pango/pangocairo.h>

#include <cmath>

namespace engine {

namespace {

struct Painter {
    cairo_t* context;
    cairo_glyph_t glyph;

    void setColor(Color c) { cairo_set_source_rgb(context, c.r, c.g, c.b); }

    // A letter made thicker all around, as one piece: nothing shows through where line and area overlap.
    void paintThick(Color color, float width, Vec2 shift) {
        if (color.a <= 0) return;
        cairo_push_group(context);
        cairo_save(context);
        cairo_translate(context, shift.x, -shift.y);
        cairo_glyph_path(context, &glyph, 1);
        setColor(color);
        cairo_fill_preserve(context);
        cairo_set_line_width(context, 2 * width);
        cairo_set_line_join(context, CAIRO_LINE_JOIN_ROUND);
        if (width > 0) cairo_stroke(context);
        cairo_new_path(context);
        cairo_restore(context);
        cairo_pop_group_to_source(context);
        cairo_paint_with_alpha(context, color.a);
    }

    void paintFace(const Look& look, double height) {
        if (look.bottom.a <= 0) {
            setColor({});
            cairo_show_glyphs(context, &glyph, 1);
            return;
        }
        cairo_pattern_t* shades = cairo_pattern_create_linear(0, -height, 0, 0);
        cairo_pattern_add_color_stop_rgba(shades, 0, look.top.r, look.top.g, look.top.b, look.top.a);
        cairo_pattern_add_color_stop_rgba(shades, 1, look.bottom.r, look.bottom.g, look.bottom.b, look.bottom.a);
        cairo_set_source(context, shades);
        cairo_show_glyphs(context, &glyph, 1);
        cairo_pattern_destroy(shades);
    }
};

PicturePtr drawGlyph(cairo_scaled_font_t& font, PangoGlyph glyph, double scale, const Look& look, bool isUnder,
                     double left, double top, int width, int height) {
    Painter painter{nullptr, {glyph, 0, 0}};
    std::vector<std::uint32_t> pixels(static_cast<std::size_t>(width) * height);
    cairo_surface_t* surface = cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(pixels.data()),
                                                                   CAIRO_FORMAT_ARGB32, width, height, width * 4);
    painter.context = cairo_create(surface);
    cairo_translate(painter.context, -left, -top);
    cairo_scale(painter.context, scale, scale);
    cairo_matrix_t size;
    cairo_scaled_font_get_font_matrix(&font, &size);
    cairo_font_options_t* options = cairo_font_options_create();
    cairo_scaled_font_get_font_options(&font, options);
    cairo_set_font_face(painter.context, cairo_scaled_font_get_font_face(&font));
    cairo_set_font_matrix(painter.context, &size);
    cairo_set_font_options(painter.context, options);
    cairo_font_options_destroy(options);
    if (isUnder) {
        if (look.shadow != Vec2{}) painter.paintThick(look.shadowColor, look.outline, look.shadow);
        if (look.outline > 0) painter.paintThick(look.outlineColor, look.outline, {});
    } else {
        painter.paintFace(look, size.yy * 0.75);
    }
    cairo_destroy(painter.context);
    cairo_surface_destroy(surface);
    return std::make_shared<Picture>(width, height, std::move(pixels));
}

Letters::Image paint(PangoFont* font, PangoGlyph glyph, double scale, const Look& look, bool isUnder) {
    cairo_scaled_font_t* scaled = pango_cairo_font_get_scaled_font(PANGO_CAIRO_FONT(font));
    Painter painter{nullptr, {glyph, 0, 0}};
    cairo_text_extents_t ink;
    cairo_scaled_font_glyph_extents(scaled, &painter.glyph, 1, &ink);
    if (ink.width <= 0 || ink.height <= 0) return {};

    const double around = isUnder ? look.outline + 1 : 1, shadowX = isUnder ? look.shadow.x : 0,
                 shadowDown = isUnder ? -look.shadow.y : 0;
    const double left = std::floor((ink.x_bearing - around + std::min(shadowX, 0.0)) * scale);
    const double top = std::floor((ink.y_bearing - around + std::min(shadowDown, 0.0)) * scale);
    const double right = std::ceil((ink.x_bearing + ink.width + around + std::max(shadowX, 0.0)) * scale);
    const double bottom = std::ceil((ink.y_bearing + ink.height + around + std::max(shadowDown, 0.0)) * scale);
    const int width = static_cast<int>(right - left), height = static_cast<int>(bottom - top);
    auto unscaled = [scale](double value) { return static_cast<float>(value / scale); };
    const Rect area{unscaled(left), unscaled(-bottom), unscaled(width), unscaled(height)};
    const std::shared_ptr<cairo_scaled_font_t> kept(cairo_scaled_font_reference(scaled), cairo_scaled_font_destroy);
    const auto draw = [=] { return drawGlyph(*kept, glyph, scale, look, isUnder, left, top, width, height); };
    // To go round a letter takes ten times as long as to fill it.
    return {isUnder ? Picture::soon(width, height, draw) : draw(), area};
}

Vec2 largestDigit(PangoFont* font) {
    Vec2 largest;
    for (const char* digit : {"0", "1", "2", "3", "4", "5", "6", "7", "8", "9"}) {
        cairo_text_extents_t extents;
        cairo_scaled_font_text_extents(pango_cairo_font_get_scaled_font(PANGO_CAIRO_FONT(font)), digit, &extents);
        largest = {std::max(largest.x, static_cast<float>(extents.x_advance)),
                   std::max(largest.y, static_cast<float>(-extents.y_bearing))};
    }
    return largest;
}

}  // namespace

std::shared_ptr<Letters> Letters::of(PangoFont* font, const Look& look) {
    static std::vector<std::weak_ptr<Letters>> all;
    std::shared_ptr<Letters> found;
    std::erase_if(all, [&](const std::weak_ptr<Letters>& one) {
        const std::shared_ptr<Letters> letters = one.lock();
        if (letters && letters->_font == font && letters->_look == look) found = letters;
        return !letters;
    });
    if (!found) all.push_back(found = std::make_shared<Letters>(font, look));
    return found;
}

Letters::Letters(PangoFont* font, const Look& look) : digitSize(largestDigit(font)), _font(font), _look(look) {
    g_object_ref(font);
}
Letters::~Letters() {
    g_object_unref(_font);
}

const Letters::Letter& Letters::get(PangoGlyph glyph, int step) {
    auto [place, isNew] = _letters.try_emplace(keyOf(glyph, step));
    if (isNew) {
        const double scale = std::exp2(step / 2.0);
        const bool hasUnder = _look.outline > 0 || _look.shadow != Vec2{};
        if (hasUnder) place->second.under = paint(_font, glyph, scale, _look, true);
        place->second.face = paint(_font, glyph, scale, _look, false);
    }
    return place->second;
}

const Letters::Image& Letters::underSoon(PangoGlyph glyph, int step) {
    const Image& own = get(glyph, step).under;
    if (!own.picture || own.picture->isThere()) return own;
    for (const int near : {step + 1, step - 1}) {
        const auto other = _letters.find(keyOf(glyph, near));
        if (other != _letters.end() && other->second.under.picture->isThere()) return other->second.under;
    }
    return own;
}

}  // namespace engine
