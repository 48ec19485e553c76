/*
 * Holds the ready-made particle effects and picks one by the words found in a name. The order of
 * the table is part of the choice, since the first line with a fitting word wins.
 */
#include "engine/animation/Particles.h"
#include "engine/animation/Words.h"

namespace engine {
namespace {

// Fields that are left out keep the defaults of ParticleEffect. The coins, for example, begin with
// 14 at once and add 55 a second for 1.6 seconds, about 102 in all.
const std::pair<std::string_view, ParticleEffect> effects[] = {
    {"sparkles sparkle spark dust shine magic",
     {.rate = 26,
      .life = {0.5F, 1.1F},
      .speed = {4, 24},
      .gravity = -12,
      .size = {14, 34},
      .growth = 0.2F,
      .spin = 90,
      .colors = {Color::hex(0xffffff), Color::hex(0xfff0a8), Color::hex(0xbfe6ff)},
      .isAdditive = true,
      .fillsArea = true}},
    {"coin coins fountain money gold shower",
     {.picture = "coin",
      .burst = 14,
      .rate = 55,
      .seconds = 1.6F,
      .life = {1.3F, 1.9F},
      .speed = {560, 940},
      .spread = 22,
      .gravity = 1350,
      .size = {30, 46},
      .spin = 420,
      .flips = true}},
    {"confetti party celebration level",
     {.picture = "confetti",
      .burst = 120,
      .life = {2.2F, 3.8F},
      .speed = {500, 1300},
      .spread = 60,
      .gravity = 420,
      .drag = 2.4F,
      .size = {10, 18},
      .spin = 540,
      .colors = {Color::hex(0xff4f6d), Color::hex(0xffc93c), Color::hex(0x3ddc84), Color::hex(0x3fa7ff),
                 Color::hex(0xb86bff)},
      .flips = true}},
    {"glow burst explosion fire flash hit",
     {.picture = "glow",
      .burst = 46,
      .life = {0.4F, 0.9F},
      .speed = {160, 620},
      .drag = 4,
      .size = {26, 64},
      .growth = 0.15F,
      .colors = {Color::hex(0xffd36b), Color::hex(0xff9a3c), Color::hex(0xfff6d0)},
      .isAdditive = true}},
    {"stars star trail comet",
     {.picture = "star",
      .rate = 60,
      .life = {0.5F, 1},
      .speed = {20, 110},
      .gravity = 90,
      .size = {14, 30},
      .growth = 0.3F,
      .spin = 240,
      .colors = {Color::hex(0xffe27a), Color::hex(0xffffff)},
      .isAdditive = true}},
};

}  // namespace

const ParticleEffect& ParticleEffect::named(std::string_view name) {
    std::string text(name);
    for (char& c : text) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
    for (const auto& [words, effect] : effects) {
        for (std::string_view word : split(words, ' ')) {
            // Words are found anywhere in the name, even inside a longer word. "GoldDust" becomes
            // sparkles, as "dust" stands in an earlier line than "gold", and "Starburst" becomes a
            // glow through "burst" before "star" is tried.
            if (text.find(word) != std::string::npos) return effect;
        }
    }
    // A name that fits nothing gets the sparkles, so the caller always has an effect.
    return effects[0].second;
}

}  // namespace engine
