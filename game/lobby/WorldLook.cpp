/*
 * Holds the fixed looks of all worlds and makes names, music keys and colour values from them. A
 * caller gets a look by id through of(), which hands out a reference into the constant table, and
 * asks that look for the rest. The order of the table matters: its first entries have to follow
 * WORLDS, which is checked when compiling, and the music is numbered by it.
 */
#include "game/lobby/WorldLook.h"

#include <algorithm>
#include <cstdio>
#include <span>

#include "app/api/records/Lobby.h"
#include "core/utility/StringUtil.h"

namespace pyxa {
namespace {

// clang-format off
constexpr WorldLook LOOKS[] = {
    {"welcome_vegas", "Welcome Plaza", "THE PLAZA", {0x1c1470, 0x8a2cb8, 0xff7a9a},
     {"#2fb88c", "#14705e", "#0b3a46"}, "#7af0c0", "#1fa07c", "#a01c8c", 0xff2a9d,
     {.angle = 9}},
    {"downtown", "Downtown", "DOWNTOWN", {0x140a4a, 0x5a1c98, 0xe0508c},
     {"#6a5ac8", "#3c2c88", "#1c1248"}, "#b0a0ff", "#3a7aa8", "#b04410", 0xff8a1c,
     {.turn = -14}},
    {"airport", "Jet Harbour", "THE HARBOUR", {0x123a9c, 0x4a8ae0, 0xffd0a0},
     {"#4ab0b8", "#22708a", "#123c58"}, "#a8f0f0", "#2a9a8a", "#1a68b8", 0x20b8ff,
     {.seconds = 7, .drift = {9, 6}}},
    {"the_strip", "Starlight Strip", "THE STRIP", {0x1a0a58, 0xa42f98, 0xffb070},
     {"#2aa07c", "#14705e", "#0b3a46"}, "#7af0c0", "#1fa07c", "#a01c8c", 0xff2a9d,
     {.turn = -5}},
    {"wedding_chapel", "Heart Chapel", "THE CHAPEL", {0x5a2cb0, 0xd860b0, 0xffd8c0},
     {"#57b85a", "#2a8850", "#0f4a48"}, "#b8f090", "#2a9a52", "#c02060", 0xff3a8a,
     {.seconds = 1.6F, .angle = 16, .pivot = {0.5F, 1}}},
    {"red_rock", "Red Canyon", "THE CANYON", {0x8a1c60, 0xf0603c, 0xffd880},
     {"#f09a50", "#b8543c", "#5a2048"}, "#ffc890", "#6a9a48", "#a83c14", 0xff7a1c,
     {.seconds = 1.4F, .fade = 0.8F}},
    {"vegas_shows", "Showtime Theatre", "THE THEATRE", {0x0c0838, 0x4a1470, 0xc02870},
     {"#9a3c90", "#5a1c68", "#240a40"}, "#f0a0f0", "#6a2a9a", "#5a1fb4", 0xb04aff,
     {.seconds = 8, .angle = 5, .pivot = {0.5F, 0}}},
    {"china_town", "Lantern Town", "LANTERN TOWN", {0x3a0838, 0xa81c4a, 0xff8a50},
     {"#38a068", "#1a6a50", "#0c3a38"}, "#a0f0b0", "#1d8a5a", "#b0182c", 0xff3a2a,
     {.seconds = 3, .drift = {2.5F, 0}}},
    {"fountain", "Grand Fountains", "THE FOUNTAINS", {0x081450, 0x1c5ab8, 0x7ae0f0},
     {"#30a0c8", "#16648c", "#0a345c"}, "#a0f0ff", "#1f8a8a", "#0c78a8", 0x20c8f0,
     {.seconds = 2.2F, .pivot = {0.5F, 0}, .stretch = 0.07F}},
    {"coming_soon", "Coming Soon", "MORE TO COME", {0x1a1250, 0x5a3aa0, 0xf0a070},
     {"#a88a5a", "#7a5a48", "#3a2438"}, "#e8d0a0", "#6a7a5a", "#c06a14", 0xffb03a},
};
// clang-format on
static_assert(std::ranges::equal(WORLDS, std::span(LOOKS).first(std::size(WORLDS)), {}, {}, &WorldLook::id));

}  // namespace

const WorldLook& WorldLook::of(std::string_view worldId) {
    // Comparing the end of the id lets any prefix through. The first entry that fits wins, so a
    // new id that is the ending of another could take its place. An empty id fits none and gets
    // the first look.
    const auto* found = std::ranges::find_if(LOOKS, [=](const WorldLook& look) { return worldId.ends_with(look.id); });
    return found == std::end(LOOKS) ? LOOKS[0] : *found;
}

std::string WorldLook::spoken() const {
    // The short name only decides about the article: "THE CANYON" makes "the Red Canyon", while
    // "LANTERN TOWN" leaves "Lantern Town" as it is.
    return (shortName.starts_with("THE ") ? "the " : "") + std::string(name);
}

std::string WorldLook::music() const {
    // Counted from 1 by position, so "downtown" has world_music_2, and moving an entry changes its
    // tune. The look's id has to be in the table.
    return "world_music_" + std::to_string(std::ranges::find(LOOKS, id, &WorldLook::id) - LOOKS + 1);
}

SvgValues WorldLook::groundColors() const {
    // The keys are the names by which a picture asks for its colours, so they have to match those
    // used there.
    return {{"top", std::string(land[0])},
            {"middle", std::string(land[1])},
            {"low", std::string(land[2])},
            {"edge", std::string(edge)},
            {"plant", std::string(plant)}};
}

std::string cssColor(std::uint32_t rgb) {
    // Room for the sign, six digits and the closing zero. Small values are padded, as 0x06102c
    // gives #06102c; anything above 0xffffff would lose its last digits.
    char text[8];
    std::snprintf(text, sizeof text, "#%06x", rgb);
    return text;
}

std::string machinesText(std::size_t count) {
    return StringUtil::getCount(static_cast<std::int64_t>(count), "MACHINES");
}

}  // namespace pyxa
