/*
 * Makes pictures of single letters, at scales half a doubling apart, and keeps them for reuse. A
 * set is shared by all who ask with the same font, growth and look, and DrawList::text fetches two
 * layers from it: the face, painted at once, and the outline with shadow beneath it, handed to
 * Picture::soon. Both go through the same path: measure the ink, round its frame to whole pixels,
 * then let cairo draw into that frame. Neither the list of sets nor a set's letters are locked, so
 * only the outline work may leave the calling thread.
 */
#include "engine/draw/Letters.h"

#include <pango/pangocairo.h>

#include <cmath>

namespace engine {

namespace {

// The part of the plane around a letter's origin that its picture shows.
struct Frame {
    // The picture's upper left corner as seen from the letter's origin, with y growing downwards
    // as in cairo.
    double scale, left, top;  // pixels
    int width, height;

    // Cairo applies the later call first, so points are scaled and then moved by whole pixels.
    // Swapped, left and top would be scaled too.
    void use(cairo_t* context) const {
        cairo_translate(context, -left, -top);
        cairo_scale(context, scale, scale);
    }
    template <class Paint>
    PicturePtr draw(Paint paint) const {
        std::vector<std::uint32_t> pixels(static_cast<std::size_t>(width) * height);
        cairo_surface_t* surface = cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(pixels.data()),
                                                                       CAIRO_FORMAT_ARGB32, width, height, width * 4);
        cairo_t* context = cairo_create(surface);
        use(context);
        paint(context);
        // Both must be gone before the pixels are moved out, because the surface draws straight
        // into that memory without owning it.
        cairo_destroy(context);
        cairo_surface_destroy(surface);
        return std::make_shared<Picture>(width, height, std::move(pixels));
    }
};

void setColor(cairo_t* context, Color c) {
    cairo_set_source_rgb(context, c.r, c.g, c.b);
}

double setFont(cairo_t* context, cairo_scaled_font_t* font) {  // returns its height
    cairo_matrix_t size;
    cairo_scaled_font_get_font_matrix(font, &size);
    cairo_font_options_t* options = cairo_font_options_create();
    cairo_scaled_font_get_font_options(font, options);
    cairo_set_font_face(context, cairo_scaled_font_get_font_face(font));
    cairo_set_font_matrix(context, &size);
    cairo_set_font_options(context, options);
    cairo_font_options_destroy(options);
    return size.yy;
}

using GlyphPath = std::shared_ptr<cairo_path_t>;

// Nothing is painted, so one pixel is enough. The path comes back in unscaled units and fits any
// context that uses the same frame.
GlyphPath pathOf(cairo_scaled_font_t* font, const cairo_glyph_t& glyph, const Frame& frame) {
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_A8, 1, 1);
    cairo_t* context = cairo_create(surface);
    frame.use(context);
    setFont(context, font);
    cairo_glyph_path(context, &glyph, 1);
    GlyphPath path(cairo_copy_path(context), cairo_path_destroy);
    cairo_destroy(context);
    cairo_surface_destroy(surface);
    return path;
}

// A letter made thicker all around, as one piece: nothing shows through where line and area overlap.
void paintThick(cairo_t* context, const GlyphPath& letter, Color color, float width, Vec2 shift) {
    if (color.a <= 0) return;
    // The group is painted opaque and faded once at the end. At opacity 0.5, area and line painted
    // one by one would reach 0.75 where they overlap.
    cairo_push_group(context);
    cairo_save(context);
    cairo_translate(context, shift.x, -shift.y);
    cairo_append_path(context, letter.get());
    setColor(context, color);
    cairo_fill_preserve(context);
    // Half of the line falls inside the letter, so an outline of 3 needs a line of 6.
    cairo_set_line_width(context, 2 * width);
    cairo_set_line_join(context, CAIRO_LINE_JOIN_ROUND);
    if (width > 0) cairo_stroke(context);
    // A path outlives cairo_restore, and without a stroke it is still there.
    cairo_new_path(context);
    cairo_restore(context);
    cairo_pop_group_to_source(context);
    cairo_paint_with_alpha(context, color.a);
}

void paintFace(cairo_t* context, const cairo_glyph_t& glyph, const Look& look, double height) {
    if (look.bottom.a <= 0) {
        setColor(context, {});
        cairo_show_glyphs(context, &glyph, 1);
        return;
    }
    // Shades run from `height` above the baseline down to it; what hangs below keeps the bottom
    // colour.
    cairo_pattern_t* shades = cairo_pattern_create_linear(0, -height, 0, 0);
    cairo_pattern_add_color_stop_rgba(shades, 0, look.top.r, look.top.g, look.top.b, look.top.a);
    cairo_pattern_add_color_stop_rgba(shades, 1, look.bottom.r, look.bottom.g, look.bottom.b, look.bottom.a);
    cairo_set_source(context, shades);
    cairo_show_glyphs(context, &glyph, 1);
    cairo_pattern_destroy(shades);
}

Letters::Image paint(cairo_scaled_font_t* font, PangoGlyph number, double scale, const Look& look, bool isUnder) {
    const cairo_glyph_t glyph{number, 0, 0};
    cairo_text_extents_t ink;
    cairo_scaled_font_glyph_extents(font, &glyph, 1, &ink);
    // A space, for example, has no ink; DrawList::picture skips the missing picture.
    if (ink.width <= 0 || ink.height <= 0) return {};

    const double around = isUnder ? look.outline + 1 : 1, shadowX = isUnder ? look.shadow.x : 0,
                 shadowDown = isUnder ? -look.shadow.y : 0;
    // Rounds outwards, and a shadow widens only its own side. With ink from 1 to 11, outline 2,
    // shadow 4 to the right and scale 2, left is (1 - 3) * 2 = -4 and right is (11 + 3 + 4) * 2 =
    // 36.
    const double left = std::floor((ink.x_bearing - around + std::min(shadowX, 0.0)) * scale);
    const double top = std::floor((ink.y_bearing - around + std::min(shadowDown, 0.0)) * scale);
    const double right = std::ceil((ink.x_bearing + ink.width + around + std::max(shadowX, 0.0)) * scale);
    const double bottom = std::ceil((ink.y_bearing + ink.height + around + std::max(shadowDown, 0.0)) * scale);
    const Frame frame{scale, left, top, static_cast<int>(right - left), static_cast<int>(bottom - top)};
    auto unscaled = [scale](double value) { return static_cast<float>(value / scale); };
    // Back in unscaled units with y upwards, hence the lower edge at -bottom.
    const Rect area{unscaled(left), unscaled(-bottom), unscaled(frame.width), unscaled(frame.height)};
    if (!isUnder) {
        const auto face = [&](cairo_t* context) { paintFace(context, glyph, look, setFont(context, font) * 0.75); };
        return {frame.draw(face), area};
    }
    // To go round a letter takes ten times as long as to fill it, so other threads do that. They get no font: cairo
    // ends the game when one thread lets go of a font just as another takes it.
    const auto under = [look, letter = pathOf(font, glyph, frame)](cairo_t* context) {
        if (look.shadow != Vec2{}) paintThick(context, letter, look.shadowColor, look.outline, look.shadow);
        if (look.outline > 0) paintThick(context, letter, look.outlineColor, look.outline, {});
    };
    // Everything is captured by value, as the work may start after this function has returned.
    return {Picture::soon(frame.width, frame.height, [=] { return frame.draw(under); }), area};
}

// The caller owns the result; the original still belongs to the Pango font.
cairo_scaled_font_t* grow(PangoFont* font, float growth) {
    cairo_scaled_font_t* original = pango_cairo_font_get_scaled_font(PANGO_CAIRO_FONT(font));
    cairo_matrix_t size, upright;
    cairo_scaled_font_get_font_matrix(original, &size);
    cairo_matrix_scale(&size, growth, growth);
    cairo_matrix_init_identity(&upright);
    cairo_font_options_t* options = cairo_font_options_create();
    cairo_scaled_font_get_font_options(original, options);
    cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_ON);
    cairo_scaled_font_t* grown =
        cairo_scaled_font_create(cairo_scaled_font_get_font_face(original), &size, &upright, options);
    cairo_font_options_destroy(options);
    return grown;
}

// Widest advance and greatest height, possibly from different digits.
Vec2 largestDigit(cairo_scaled_font_t* font) {
    Vec2 largest;
    for (const char* digit : {"0", "1", "2", "3", "4", "5", "6", "7", "8", "9"}) {
        cairo_text_extents_t extents;
        cairo_scaled_font_text_extents(font, digit, &extents);
        largest = {std::max(largest.x, static_cast<float>(extents.x_advance)),
                   std::max(largest.y, static_cast<float>(-extents.y_bearing))};
    }
    return largest;
}

}  // namespace

// Weak pointers let a set die with its last user, and each search drops the dead ones. Comparing
// fonts by address works because a living set holds a reference to its font.
std::shared_ptr<Letters> Letters::of(PangoFont* font, float growth, const Look& look) {
    static std::vector<std::weak_ptr<Letters>> all;
    std::shared_ptr<Letters> found;
    std::erase_if(all, [&](const std::weak_ptr<Letters>& one) {
        const std::shared_ptr<Letters> letters = one.lock();
        if (letters && letters->_font == font && letters->_growth == growth && letters->_look == look) found = letters;
        return !letters;
    });
    if (!found) all.push_back(found = std::make_shared<Letters>(font, growth, look));
    return found;
}

// The digits are measured with _grown, which must therefore be declared before _digitSize.
Letters::Letters(PangoFont* font, float growth, const Look& look)
    : _font(font), _growth(growth), _grown(grow(font, growth)), _digitSize(largestDigit(_grown)), _look(look) {
    g_object_ref(font);
}
Letters::~Letters() {
    cairo_scaled_font_destroy(_grown);
    g_object_unref(_font);
}

const Letters::Letter& Letters::get(PangoGlyph glyph, int step) {
    auto [place, isNew] = _letters.try_emplace(keyOf(glyph, step));
    if (isNew) {
        // Step 0 is scale 1, step 1 about 1.41, step 2 is 2.
        const double scale = std::exp2(step / 2.0);
        const bool hasUnder = _look.outline > 0 || _look.shadow != Vec2{};
        if (hasUnder) place->second.under = paint(_grown, glyph, scale, _look, true);
        place->second.face = paint(_grown, glyph, scale, _look, false);
    }
    return place->second;
}

// Stands in the nearest finished size while the right one, which get() has ordered, is being
// drawn. From step 4 it tries 5, 3, 6, 2 and so on, the larger first.
const Letters::Image& Letters::underAtOnce(PangoGlyph glyph, int step) {
    const Image& sharp = get(glyph, step).under;
    if (!sharp.picture || sharp.picture->isThere()) return sharp;
    for (int away = 1; away <= largestStep - smallestStep; away++) {
        for (const int other : {step + away, step - away}) {
            const auto known = _letters.find(keyOf(glyph, other));
            // Ink is measured before scaling, so a glyph with a picture at one step has one at
            // every step kept.
            if (known != _letters.end() && known->second.under.picture->isThere()) return known->second.under;
        }
    }
    // Nothing is ready yet: DrawList::part leaves this one out and marks the frame as not whole.
    return sharp;
}

}  // namespace engine
