/*
 * Draws an avatar by looking up its role in a table.
 */
#include "game/ui/DefaultAvatarsSet.h"

#include "engine/ui/Pictures.h"

namespace pyxa {
namespace {

// The number kept for a player is the index: 0 is the panda, 11 the star. Reordering would change
// the pictures of existing players.
constexpr const char* AVATARS[DefaultAvatarsSet::COUNT] = {"panda",  "lion", "owl", "wolf",  "eagle",  "horse",
                                                           "dragon", "fish", "hat", "crown", "clover", "star"};

}  // namespace

engine::PicturePtr DefaultAvatarsSet::draw(std::int32_t iconIndex, float size) {
    if (iconIndex < 0 || iconIndex >= COUNT) return nullptr;
    return engine::drawPicture("symbol", {size, size}, {{"role", AVATARS[iconIndex]}});
}

}  // namespace pyxa
