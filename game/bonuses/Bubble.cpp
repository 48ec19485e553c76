/*
 * Puts a short text on a small picture near a given place, moves it to where the stage's buttons
 * leave room, and hands it to Told with a reading time.
 */
#include "game/bonuses/Bubble.h"

#include "core/ui/Skin.h"
#include "engine/ui/Stage.h"
#include "game/ui/Room.h"
#include "game/ui/Told.h"

namespace pyxa {
namespace {

constexpr float reading = 4;  // seconds

}  // namespace

Label& showBubble(SceneObject& parent, Vec2 at, std::string_view text) {
    Told::end(parent.world());
    SceneObject& bubble = Skin::addImage(parent, "world/prize", at, {300, 92}, {{"main", "#3a1c90"}}).object();
    TextStyle style = Skin::plain(18);
    style.width = 250;
    Label& words = Skin::addText(bubble, text, {0, 4}, {256, 70}, style);
    Stage& stage = Stage::current();
    // Measured on the stage, where the buttons are, then turned back into the parent's
    // coordinates.
    const Rect area = stage.areaOf(bubble);
    const Vec2 room = stage.toObject(parent, findRoom(area.center(), {area.width, area.height}, stage.buttons()));
    bubble.place.position = {room.x, room.y, 0};
    bubble.add<Told>(reading);
    return words;
}

}  // namespace pyxa
