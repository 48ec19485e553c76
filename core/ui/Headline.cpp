/*
 * Builds a headline out of one picture per letter. The text is first measured letter by letter,
 * which gives the middle of each and the full length. From these follow the common scale, the
 * place on the arc, the tilt and a delay that grows along the word.
 */
#include "core/ui/Headline.h"

#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"

namespace pyxa {
namespace {

// How the picture of a letter is proportioned.
constexpr float pictureWidth = 240, pictureHeight = 260, fontSize = 190, spacing = 26;
constexpr float bend = 14;  // degrees from the middle to the ends

struct Letter {
    std::string text;
    float middle;  // from the headline's beginning, in the picture's measure
};

std::vector<Letter> setLetters(std::string_view text, float& length) {
    std::vector<Letter> letters;
    length = 0;
    while (!text.empty()) {
        const std::string_view letter = firstCharacters(text, 1);
        const float width = letter == " "
                                ? fontSize / 8
                                : Text(letter, {.font = "League Spartan", .size = fontSize, .bold = true}).size().x;
        // A space takes up room but gets no picture, so the waiting times below don't count it
        // either.
        if (letter != " ") letters.push_back({std::string(letter), length + width / 2});
        length += width + spacing;
        text.remove_prefix(letter.size());
    }
    length -= spacing;
    return letters;
}

}  // namespace

SceneObject& addHeadline(SceneObject& parent, std::string_view text, Vec2 at, Vec2 size, std::string_view color) {
    SceneObject& headline = Skin::addObject(parent, std::string(text), at, size);
    float length = 0;
    const std::vector<Letter> letters = setLetters(text, length);
    // The tighter limit wins: a length of 2000 in a size of 1000 by 260 gets 0.5 from its width,
    // not 1 from its height.
    const float scale = std::min(size.y / pictureHeight, size.x / length);
    const Vec2 pixels = Vec2{pictureWidth, pictureHeight} * scale;
    for (std::size_t i = 0; i < letters.size(); i++) {
        const float place = 2 * letters[i].middle / length - 1;  // -1 to 1
        // A parabola: the middle stays at 0, and the very ends would sink by 6% of the drawn
        // length.
        const Vec2 middle{place * length / 2 * scale, -place * place * length * scale * 0.06F};
        SceneObject& letter = Skin::addImage(headline, "win/letter", middle, pixels,
                                             {{"letter", letters[i].text}, {"main", std::string(color)}})
                                  .object();
        letter.place.rotation.z = -place * bend;
        // The first letter waits 0.05 and the fourth 0.26. All rest for the same 1.6 afterwards,
        // so the lag stays and makes the wave.
        const std::string delay = numberText(0.05F + 0.07F * static_cast<float>(i));
        letter.add<AnimationMachine>("Wait: gone " + delay + " then Come; Come: slam then Rest; Rest 1.6 then Hop; " +
                                     "Hop: jump then Rest");
    }
    return headline;
}

}  // namespace pyxa
