#pragma once
#include <pango/pangocairo.h>

#include <memory>
#include <unordered_map>

#include "engine/draw/Picture.h"
#include "engine/draw/Text.h"

namespace engine {

// What a style adds to its font: letters that differ only in their tint share their pictures.
struct Look {
    float outline;
    Color outlineColor;
    Vec2 shadow;
    Color shadowColor;
    Color top, bottom;

    bool operator==(const Look&) const = default;
};

// The pictures of one font's letters in one size and look, drawn when first needed and kept as long as a text uses
// them.
class Letters {
public:
    struct Image {
        PicturePtr picture;  // none where there is nothing to see
        Rect area;           // around the letter's origin on the baseline
    };
    struct Letter {
        Image under;  // outline and shadow
        Image face;
    };

    static constexpr int smallestStep = -6, largestStep = 6;

    static std::shared_ptr<Letters> of(PangoFont* font, float growth, const Look& look);

    Letters(PangoFont* font, float growth, const Look& look);
    ~Letters();
    Letters(const Letters&) = delete;
    void operator=(const Letters&) = delete;

    Vec2 digitSize() const { return _digitSize; }  // of the widest and the highest

    const Letter& get(PangoGlyph glyph, int step);  // sharp at a scale of 2^(step/2)

    // Outline and shadow as they are there by now: a text that grows keeps those of before until sharper ones are
    // drawn.
    const Image& underAtOnce(PangoGlyph glyph, int step);

private:
    static std::uint64_t keyOf(PangoGlyph glyph, int step) {
        return std::uint64_t{glyph} << 8 | static_cast<std::uint8_t>(step);
    }

    PangoFont* const _font;
    const float _growth;  // how many times larger than in their font the letters are
    cairo_scaled_font_t* const _grown;
    const Vec2 _digitSize;
    const Look _look;
    std::unordered_map<std::uint64_t, Letter> _letters;
};

struct Text::Layout {
    struct Placed {
        PangoGlyph glyph;
        Vec2 origin;  // from the text's lower left corner
    };
    struct Run {
        std::shared_ptr<Letters> letters;
        Color color;
        std::size_t line;
        std::vector<Placed> placed;
    };

    float growth;  // from the size that it was laid out at
    std::vector<Run> runs;
    std::vector<float> lines{0};  // how long each is

    void add(const PangoGlyphItem& run, const char* text, float baseline, const TextStyle& style);
    void align(TextStyle::Align align, float width, float rise);
};

}  // namespace engine
