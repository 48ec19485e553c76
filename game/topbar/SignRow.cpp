#include "game/topbar/SignRow.h"

#include <algorithm>

#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Stage.h"

namespace Kelvra::Pyxa {
namespace {

constexpr float edge = 6, wide = 196, narrow = 84;  // the bonuses of hour and day have their time beside them

bool isNarrow() {
    return Stage::current().size.x < 1280;
}

bool isSeen(const SceneObject& object) {
    return std::ranges::any_of(object.getAllBelow<Graphic>(),
                               [](const Graphic* each) { return each->object().activeInHierarchy(); });
}

float widthOf(Sign sign) {
    return sign == Sign::Hourly || sign == Sign::Daily ? wide : narrow;
}

}  // namespace

float SignRow::total() {
    return isNarrow() ? height + 52 : height;
}

SignRow& SignRow::in(World& world) {
    SceneObject* row = world.find("SignRow");
    return row ? *row->get<SignRow>() : world.addRoot("SignRow").add<SignRow>();
}

void SignRow::onCreate() {
    const Vec2 stage = Stage::current().size;
    object().place.position = {0, (total() - stage.y) / 2, 0};
    object().place.size = {stage.x, total()};
    object().add<Canvas>(190);
    Zimbre::Skin::addImage(object(), "world/dock", {0, 5}, {stage.x, total() + 10});
}

void SignRow::add(SceneObject& object, Sign sign) {
    _places.push_back({object, sign});
    std::ranges::stable_sort(_places, {}, &Place::sign);
}

void SignRow::onUpdate() {
    const float end = object().place.size.x / 2 - edge;
    float left = -end, right = end;
    const float y = (height - Stage::current().size.y) / 2;
    const bool hasGrown = std::ranges::any_of(
        _places, [](const Place& each) { return each.sign == Sign::Grown && each.object && isSeen(*each.object); });
    for (const Place& place : _places) {
        if (place.sign >= Sign::Grown) {
            if (!place.object) continue;
            const bool isRoad = place.sign == Sign::Road;
            Vec2 at{0, !hasGrown ? 0 : isRoad ? -31.0F : 19.0F};
            if (isNarrow()) at = {!hasGrown ? 0 : isRoad ? 170.0F : -170.0F, 74};
            const SceneObject* parent = place.object->parent();  // the strip belongs to its screen
            const float scale = parent ? parent->place.scale.x : 1, lift = parent ? parent->place.position.y : 0;
            place.object->place.position = {at.x / scale, (y + at.y - lift) / scale, 0};
            place.object->place.scale = {1 / scale, 1 / scale, 1};
            continue;
        }
        if (!place.object || !place.object->active() || place.object->parent()) continue;
        const float width = widthOf(place.sign);
        const bool isLeft = place.sign < Sign::Daily;
        place.object->place.position = {isLeft ? left + width / 2 : right - width / 2, y, 0};
        (isLeft ? left : right) += isLeft ? width : -width;
    }
}

}  // namespace Kelvra::Pyxa
