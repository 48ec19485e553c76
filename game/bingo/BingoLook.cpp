/*
 * Keeps the colours of cards and balls in fixed tables and hands them to the pictures as named
 * values. CardLook::of() picks a row by level and addBall() one by number, while addPattern()
 * turns the bits of a pattern into marks for single cells.
 */
#include "game/bingo/BingoLook.h"

#include <charconv>

#include "core/ui/Skin.h"

namespace pyxa {
namespace {

// One row for each level, from level 1 on. The strings follow the order of CardLook's fields, so a
// change there must be made in every row.
constexpr CardLook LOOKS[CardLook::levels] = {
    {"Rising Star", "#58b8ff", "#1560a8", "#f4faff", "#cfe6ff", "#8fbbe8", "#0c3a78", "#ffb04a", "#e0601c", "#98240c",
     "#480c14"},
    {"Skilled Dauber", "#5ad878", "#187038", "#f6fff2", "#cdf0c4", "#8ccb8c", "#0c4a1c", "#e86ad8", "#a828b0",
     "#5a1488", "#280848"},
    {"Brilliant Bingoist", "#b47cf4", "#5a1fb4", "#fbf4ff", "#e6d0ff", "#b894e8", "#3c1278", "#4ad8b0", "#0f9a80",
     "#085a68", "#042838"},
    {"Number Expert", "#ff9a3c", "#a02c10", "#fff0dc", "#ffd9b0", "#e8a878", "#8a2408", "#3aa0ff", "#1c50e0", "#1a1e98",
     "#0c0848"},
    {"Bingo Boss", "#505062", "#101018", "#fff8e4", "#f4dca0", "#caa04c", "#2a1c08", "#ff5a6a", "#c01838", "#6a0c30",
     "#2c0418"},
};

struct BallLook {
    const char *light, *main, *low, *ink;
};
constexpr BallLook BALL_LOOKS[] = {{"#9fd4ff", "#1c78f0", "#082a8c", "#06184a"},
                                   {"#ffa8a0", "#ea1e30", "#7a0418", "#3a0410"},
                                   {"#ffffff", "#e4dcf4", "#7a6aa8", "#2a1c50"},
                                   {"#a8f4b0", "#12a848", "#04501e", "#03300f"},
                                   {"#fff2a0", "#ffb81a", "#a85a04", "#4a2402"}};

}  // namespace

const CardLook& CardLook::of(std::int32_t level) {
    // Levels outside the table get the nearest row: 0 is treated as 1 and 9 as 5.
    return LOOKS[std::clamp(level, 1, levels) - 1];
}

Color CardLook::inkColor() const {
    std::uint32_t rgb = 0;
    // Skips the # and reads exactly six hex digits, so ink must have the form "#0c3a78".
    std::from_chars(ink + 1, ink + 7, rgb, 16);
    return Color::hex(rgb);
}

Image& addBall(SceneObject& parent, std::int32_t number, Vec2 at, float size, std::string_view word) {
    constexpr std::int32_t ofColor = 15;
    // Numbers 1 to 15 give 0, 16 gives 1 and 75 gives 4; 76 would begin again at 0. Zero and below
    // count as the first colour.
    const auto color = static_cast<std::size_t>(std::max(0, number - 1) / ofColor) % std::size(BALL_LOOKS);
    const BallLook& look = BALL_LOOKS[color];
    Image& ball = Skin::addImage(parent, "bingo/ball", at, {size, size},
                                 {{"name", word.empty() ? std::to_string(number) : std::string(word)},
                                  {"size", "40"},
                                  {"light", look.light},
                                  {"main", look.main},
                                  {"low", look.low},
                                  {"ink", look.ink}});
    // Lets presses through to whatever the ball lies on, such as the icon's button.
    ball.takesPointer = false;
    return ball;
}

Image& addPattern(SceneObject& parent, const CardLook& look, std::int32_t cells, std::int32_t covered, Vec2 at,
                  float size) {
    SvgValues values{{"main", look.top}};
    for (int cell = 0; cell < 25; cell++) {
        // Bit 0 is cell 0. With cells 5 and covered 1, c0 is "on" and c2 "missing"; other cells
        // get no value, even if they are covered.
        const bool belongs = (cells >> cell & 1) != 0, isCovered = (covered >> cell & 1) != 0;
        if (belongs) values["c" + std::to_string(cell)] = isCovered ? "on" : "missing";
    }
    return Skin::addImage(parent, "bingo/pattern", at, {size, size}, values);
}

}  // namespace pyxa
