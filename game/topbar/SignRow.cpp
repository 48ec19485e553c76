/*
 * Lays out the signs at the foot of the screen anew in each update. Objects given to add stay
 * roots of their own or, like the road, children of a screen; the row keeps references to them,
 * sorted by sign, and moves them. An update fits the row to the window first, since both layout
 * steps count from the size stored there, then fills the corners and the middle.
 */
#include "game/topbar/SignRow.h"

#include <algorithm>

#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Stage.h"

namespace pyxa {
namespace {

constexpr float edge = 6, wide = 196, narrow = 84;  // the bonuses of hour and day have their time beside them
constexpr float middleLine = 52;
constexpr int signsOrder = 190;

bool isSeen(const SceneObject& object) {
    return std::ranges::any_of(object.getAllBelow<Graphic>(),
                               [](const Graphic* each) { return each->object().activeInHierarchy(); });
}

}  // namespace

bool SignRow::isNarrow() {
    return Stage::current().size.x < Stage::drawn.x;
}

float SignRow::total() {
    return isNarrow() ? height + middleLine : height;
}

bool SignRow::isTimesTurn(const World& world) {
    constexpr double turn = 5;  // seconds
    // Taken from the world's clock, so signs that ask together turn together: 12 seconds leave 2
    // and give false, 17 leave 7 and give true.
    return std::fmod(world.time().unscaledNow, 2 * turn) > turn;
}

SignRow& SignRow::in(World& world) {
    SceneObject* row = world.find("SignRow");
    return row ? *row->get<SignRow>() : world.addRoot("SignRow").add<SignRow>();
}

void SignRow::onCreate() {
    object().add<Canvas>(signsOrder);
    fit();
}

void SignRow::fit() {
    const Vec2 screen = Stage::current().size;
    if (std::exchange(_fitted, screen) == screen) return;
    object().place.position = {0, (total() - screen.y) / 2, 0};
    object().place.size = {screen.x, total()};
    // The dock is drawn anew as a child. Signs must not be hung below the row, or they would go
    // with it when the window changes.
    for (const auto& child : object().children()) child->destroy();
    Skin::addImage(object(), "world/dock", {0, 5}, {screen.x, total() + 10});
}

void SignRow::add(SceneObject& object, Sign sign) {
    // Entries whose object is gone are dropped here. The stable sort keeps equal signs in the
    // order they came; an object given twice would take two places.
    std::erase_if(_places, [](const Place& each) { return !each.object; });
    _places.push_back({object, sign});
    std::ranges::stable_sort(_places, {}, &Place::sign);
}

void SignRow::onUpdate() {
    fit();
    lineUp(Sign::Hourly, Sign::Daily, -1);
    lineUp(Sign::Daily, Sign::Grown, 1);
    placeMiddle();
}

// From the corner on that side.
void SignRow::lineUp(Sign first, Sign end, float side) {
    // In a window 1280 wide x starts at 634: an hourly sign on the left stands at -536, the next
    // one at -396. Without the hourly sign that next one moves up to -592.
    float x = _fitted.x / 2 - edge;
    for (const Place& place : _places) {
        const bool isHere = place.sign >= first && place.sign < end;
        if (!isHere || !place.object || !place.object->active() || place.object->parent()) continue;
        const float width = place.sign == first ? wide : narrow;
        place.object->place.position = {side * (x - width / 2), (height - _fitted.y) / 2, 0};
        x -= width;
    }
}

// What has grown stands above the road, or beside it where there is a line for both. Alone the road has the middle.
void SignRow::placeMiddle() {
    const bool hasGrown = std::ranges::any_of(
        _places, [](const Place& each) { return each.sign == Sign::Grown && each.object && isSeen(*each.object); });
    for (const Place& place : _places) {
        if (place.sign < Sign::Grown || !place.object) continue;
        const float side = !hasGrown ? 0 : place.sign == Sign::Road ? 1 : -1;
        const Vec2 at = isNarrow() ? Vec2{170 * side, 74} : Vec2{0, side > 0 ? -31.0F : side < 0 ? 19.0F : 0};
        const Vec2 screen = _fitted * 0.5F + Vec2{at.x, at.y + (height - _fitted.y) / 2};
        const SceneObject* parent = place.object->parent();  // the road belongs to its screen
        const Vec2 here = parent ? Stage::current().toObject(*parent, screen) : screen - _fitted * 0.5F;
        place.object->place.position = {here.x, here.y, 0};
        place.object->place.scale = Vec3{1, 1, 1} * (parent ? 1 / parent->toWorld().a : 1);
    }
}

// Shakes at once if something waits, then asks again after each pause until the medal is gone.
// Both arguments are taken by value, as the routine outlives the call; what isWaiting captures has
// to last as long as the medal.
Routine beckon(Ref<SceneObject> medal, std::function<bool()> isWaiting) {
    constexpr float pause = 5;  // seconds
    for (; medal; co_await seconds(pause)) {
        if (isWaiting()) medal->world().tweens().shake(*medal, {0, 5, 0}, 8, 20, 0.5F);
    }
}

}  // namespace pyxa
