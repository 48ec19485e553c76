#include "game/bonuses/Bubble.h"

#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/Stage.h"
#include "game/ui/Room.h"

namespace pyxa {
namespace {

constexpr const char* name = "Bubble";
constexpr float reading = 4;  // seconds

}  // namespace

void showBubble(SceneObject& parent, Vec2 at, std::string_view text) {
    World& world = parent.world();
    if (SceneObject* former = world.find(name)) former->destroy();
    Image& ground = Skin::addImage(parent, "world/prize", at, {300, 92}, {{"main", "#3a1c90"}});
    ground.takesPointer = false;
    SceneObject& bubble = ground.object();
    bubble.name = name;
    TextStyle style = Skin::plain(18);
    style.width = 250;
    Skin::addText(bubble, text, {0, 4}, {256, 70}, style);
    Stage& stage = Stage::current();
    const Rect area = stage.areaOf(bubble);
    const Vec2 room = stage.toObject(parent, findRoom(area.center(), {area.width, area.height}, stage.buttons()));
    bubble.place.position = {room.x, room.y, 0};
    bubble.place.scale = {0.6F, 0.6F, 1};
    world.tweens().scale(bubble, {1, 1, 1}, 0.25F).ease(Ease::OutBack);
    world.tweens().animate(reading, [](float) {}).with(bubble).onComplete([&bubble] { bubble.destroy(); });
}

}  // namespace pyxa
