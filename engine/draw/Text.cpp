/*
 * Lays out a text with Pango and turns it into runs of placed glyphs in whole pixels. Text::Text
 * sets up the one shared layout with `arrange`, walks through its runs line by line, has
 * Layout::add place the glyphs of each, and lets `align` shift them all once the width of every
 * line is known. The layout always works with letters of size 64, and `growth` brings its measures
 * to the size wanted. Since that layout is shared, two texts must not be made at the same time.
 */
#include "engine/draw/Text.h"

#include <pango/pangocairo.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>

#include "engine/draw/Letters.h"

namespace engine {

namespace {

constexpr float kUnit = PANGO_SCALE;

// All texts are laid out at this size of letters, and then brought to their own: to look up a font takes milliseconds,
// for each size again.
constexpr float kLookedUp = 64;

// One layout serves all texts, one after the other.
PangoLayout* sharedLayout() {
    static PangoLayout* const layout = [] {
        PangoContext* context = pango_font_map_create_context(pango_cairo_font_map_get_default());
        // The same letters on every machine, whatever its desktop prefers.
        cairo_font_options_t* options = cairo_font_options_create();
        cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
        cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_SLIGHT);
        // Rounding to whole pixels here would happen at size 64 and be wrong at any other. It is
        // done later, in `pixels`.
        cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
        pango_cairo_context_set_font_options(context, options);
        pango_context_set_round_glyph_positions(context, FALSE);
        cairo_font_options_destroy(options);
        PangoLayout* made = pango_layout_new(context);
        g_object_unref(context);
        return made;
    }();
    return layout;
}

// A text with its tags taken out and turned into attributes of what they enclose. What isn't one of our tags stays.
struct RichText {
    std::string plain;
    PangoAttrList* attributes = pango_attr_list_new();
    // The names are views into the source, which must outlive this.
    std::vector<std::pair<std::string_view, PangoAttribute*>> open;
    const float growth;  // from the size that it is laid out at

    RichText(std::string_view source, float growth) : growth(growth) {
        // If a "<" doesn't begin a known tag, it alone is taken as text and reading goes on right
        // behind it. So "1 < 2" stays whole, and "<<b>" gives a "<" and a tag.
        while (!source.empty()) {
            const std::size_t end = source[0] == '<' ? source.find('>') : std::string_view::npos;
            const bool isTag = end != std::string_view::npos && obey(source.substr(1, end - 1));
            if (!isTag) plain += source[0];
            source.remove_prefix(isTag ? end + 1 : 1);
        }
    }

    bool obey(std::string_view tag) {
        if (tag.starts_with('/')) return close(tag.substr(1));
        const std::size_t equals = std::min(tag.find('='), tag.size());
        const std::string_view name = tag.substr(0, equals);
        // A tag without "=" is all name and has an empty value.
        std::string value(tag.substr(std::min(equals + 1, tag.size())));
        std::erase(value, '"');
        if (name == "sprite name") {  // digits drawn as pictures elsewhere are plain digits here
            plain += value;
            return true;
        }
        PangoAttribute* attribute = make(name, value);
        if (!attribute) return false;
        // Positions are bytes in `plain`, not in the source. For "a<b>c</b>" the attribute goes
        // from 1 to 2. Until its tag is closed it reaches to the end of the text, which is what
        // Pango gives a new attribute.
        attribute->start_index = static_cast<guint>(plain.size());
        pango_attr_list_insert(attributes, attribute);
        // The list owns the attribute from now on; the pointer is kept only so that `close` can
        // set its end.
        open.emplace_back(name, attribute);
        return true;
    }

    PangoAttribute* make(std::string_view name, const std::string& value) const {
        PangoColor color;
        int size = 0;
        if (name == "b") return pango_attr_weight_new(PANGO_WEIGHT_BOLD);
        if (name == "color" && pango_color_parse(&color, value.c_str())) {
            return pango_attr_foreground_new(color.red, color.green, color.blue);
        }
        if (name == "size" && std::from_chars(value.data(), value.data() + value.size(), size).ec == std::errc{}) {
            // In a text of size 16 `growth` is 0.25, so a tag for size 32 is laid out at 128 and
            // comes out as 32 again. A size that can't be read leaves the tag in the text.
            const float laidOut = static_cast<float>(std::clamp(size, 1, 1000)) / growth;
            return pango_attr_size_new_absolute(static_cast<int>(laidOut * kUnit));
        }
        return nullptr;
    }

    bool close(std::string_view name) {
        // The search begins with the tag opened last, but others may still be open inside: tags
        // can overlap without being nested. An end without a beginning stays in the text.
        for (std::size_t i = open.size(); i-- > 0;) {
            if (open[i].first != name) continue;
            open[i].second->end_index = static_cast<guint>(plain.size());
            open.erase(open.begin() + static_cast<std::ptrdiff_t>(i));
            return true;
        }
        return false;
    }
};

void arrange(PangoLayout* layout, std::string_view text, const TextStyle& style, float growth) {
    PangoFontDescription* font = pango_font_description_new();
    pango_font_description_set_family_static(font, style.font.c_str());
    pango_font_description_set_absolute_size(font, kLookedUp * kUnit);
    pango_font_description_set_weight(font, style.bold ? PANGO_WEIGHT_BOLD : PANGO_WEIGHT_NORMAL);
    pango_layout_set_font_description(layout, font);
    pango_font_description_free(font);
    // The width is brought to the layout's size too: 200 pixels for letters of size 16 are 800
    // here. -1 turns wrapping off.
    pango_layout_set_width(layout, style.width > 0 ? static_cast<int>(style.width * kUnit / growth) : -1);
    pango_layout_set_wrap(layout, PANGO_WRAP_WORD_CHAR);
    if (style.rich) {
        RichText rich(text, growth);
        pango_layout_set_attributes(layout, rich.attributes);
        pango_attr_list_unref(rich.attributes);
        pango_layout_set_text(layout, rich.plain.data(), static_cast<int>(rich.plain.size()));
    } else {
        // The layout still has the last text's attributes, which would otherwise colour this one.
        pango_layout_set_attributes(layout, nullptr);
        pango_layout_set_text(layout, text.data(), static_cast<int>(text.size()));
    }
}

std::optional<Color> ownColor(const PangoItem* item) {
    // Pango leaves colours to whoever draws, so they are found among the item's extra attributes.
    // Their parts go up to 65535.
    for (GSList* entry = item->analysis.extra_attrs; entry; entry = entry->next) {
        const auto* attribute = static_cast<PangoAttribute*>(entry->data);
        if (attribute->klass->type != PANGO_ATTR_FOREGROUND) continue;
        const PangoColor c = reinterpret_cast<const PangoAttrColor*>(attribute)->color;
        return Color{static_cast<float>(c.red) / 65535, static_cast<float>(c.green) / 65535,
                     static_cast<float>(c.blue) / 65535, 1};
    }
    return std::nullopt;
}

// Whole ones, so that all letters of a kind look the same.
float pixels(int units, float growth) {
    return std::round(static_cast<float>(units) * growth / kUnit);
}

}  // namespace

void Text::Layout::add(const PangoGlyphItem& run, const char* text, float baseline, const TextStyle& style) {
    const std::optional<Color> color = ownColor(run.item);
    // A colour set by a tag beats the shading from top to bottom.
    const bool isShaded = style.bottom.a > 0 && !color;
    // Shaded letters have both colours in their look. Plain ones leave them out and get theirs
    // through `result.color`, so their look is the same in any colour.
    const Look look{style.outline,
                    style.outlineColor,
                    style.shadow,
                    style.shadowColor,
                    isShaded ? style.color : Color{},
                    isShaded ? style.bottom : Color{0, 0, 0, 0}};
    Run& result = runs.emplace_back();
    result.letters = Letters::of(run.item->analysis.font, growth, look);
    result.color = color ? *color : isShaded ? Color{} : style.color;
    result.line = lines.size() - 1;
    // The line's width so far is where the next glyph goes. As a reference it carries on from run
    // to run, and it ends up as the width that `align` needs. There must be a line already.
    float& x = lines.back();
    for (int i = 0; i < run.glyphs->num_glyphs; i++) {
        const PangoGlyphInfo& glyph = run.glyphs->glyphs[i];
        // All digits take the place of the widest, so that a number that counts doesn't tremble.
        const char letter = text[run.item->offset + run.glyphs->log_clusters[i]];
        const float own = pixels(glyph.geometry.width, growth);
        const float width = letter >= '0' && letter <= '9' ? result.letters->digitSize().x : own;
        // Glyphs with nothing to show are not placed, but still take up their width.
        if (glyph.glyph != PANGO_GLYPH_EMPTY && !(glyph.glyph & PANGO_GLYPH_UNKNOWN_FLAG)) {
            // A digit 8 wide in a place of 11 moves right by 1, not 1.5, to stay on whole pixels.
            // For other letters this is 0.
            const float middle = std::floor((width - own) / 2);
            result.placed.push_back({glyph.glyph,
                                     {x + middle + pixels(glyph.geometry.x_offset, growth),
                                      baseline - pixels(glyph.geometry.y_offset, growth)}});
        }
        x += width;
    }
}

void Text::Layout::align(TextStyle::Align align, float width, float rise) {
    for (Run& run : runs) {
        const float space = width - lines[run.line];
        // Rounding down keeps centred letters on whole pixels: a line of 60 in a width of 101 is
        // moved by 20.
        const float indent = align == TextStyle::Align::Left    ? 0
                             : align == TextStyle::Align::Right ? space
                                                                : std::floor(space / 2);
        for (Placed& placed : run.placed) placed.origin = placed.origin + Vec2{indent, rise};
    }
}

Text::Text(std::string_view text, const TextStyle& style) {
    PangoLayout* layout = sharedLayout();
    const float growth = std::max(style.size, 1.0F) / kLookedUp;
    arrange(layout, text, style, growth);
    auto result = std::make_shared<Layout>(growth);
    float height = 0, first = -1, baseline = 0;  // counted from above, in whole pixels
    const auto beginLine = [&](PangoLayoutIter* place) {
        PangoRectangle line;
        pango_layout_iter_get_line_extents(place, nullptr, &line);
        // Rounds up so that nothing is cut off, but forgives a hundredth of a pixel: 12.005 gives
        // 12, and 12.02 gives 13.
        const auto whole = [&](int units) { return std::ceil(static_cast<float>(units) * growth / kUnit - 0.01F); };
        const int middle = pango_layout_iter_get_baseline(place);
        // Above and below the baseline are rounded apart, so that each baseline lies on a whole
        // pixel.
        baseline = height + whole(middle - line.y);
        height = baseline + whole(line.y + line.height - middle);
        if (first < 0) first = baseline;
    };
    PangoLayoutIter* place = pango_layout_get_iter(layout);
    beginLine(place);
    while (true) {
        const PangoLayoutRun* run = pango_layout_iter_get_run_readonly(place);
        if (run) result->add(*run, pango_layout_get_text(layout), -baseline, style);
        if (!pango_layout_iter_next_run(place)) break;
        // Pango ends each line with an empty run. Only if there is another place after one has a
        // new line begun, so the last line adds none, while an empty line in between counts.
        if (run) continue;
        result->lines.push_back(0);
        beginLine(place);
    }
    pango_layout_iter_free(place);
    _size = {std::max(style.width, std::ranges::max(result->lines)), height};
    // Fonts leave room for accents and tails as they like; the eye wants capitals and digits in the middle.
    const float capitals = result->runs.empty() ? 0 : result->runs[0].letters->digitSize().y;
    // Brings the middle between the first line's top of capitals and the last baseline to half the
    // height. With a height of 20, a baseline at 16 and capitals of 10, they reach from 6 to 16
    // and are raised by 1, to 5 and 15. Adding the height makes positions count from the bottom.
    result->align(style.align, _size.x, height + std::round((first + baseline - capitals - height) / 2));
    _layout = std::move(result);
}

}  // namespace engine
