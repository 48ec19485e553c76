#pragma once
#include "app/api/records/Bingo.h"
#include "engine/ui/Image.h"

namespace pyxa {

using namespace engine;

// The colours of a card of some level, and of the hall around it.
struct CardLook {
    static constexpr std::int32_t levels = 5;

    const char* name;                      // of the players who have got so far
    const char *top, *bottom;              // the card
    const char *light, *main, *low, *ink;  // its cells
    const char *hall, *walls, *corners, *night;

    static const CardLook& of(std::int32_t level);
    Color inkColor() const;
};

// A ball by its number: each column of a card has its own colour. Other words may stand on it.
Image& addBall(SceneObject& parent, std::int32_t number, Vec2 at, float size, std::string_view word = {});

// Some cells of a card, small: those that are covered are lit, the others are still missing.
Image& addPattern(SceneObject& parent, const CardLook& look, std::int32_t cells, std::int32_t covered, Vec2 at,
                  float size);

}  // namespace pyxa
