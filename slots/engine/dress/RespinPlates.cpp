/*
 * Builds and updates the small plates beside a respin feature: respins left, cells filled, and the
 * sum so far. The builders create every label, lamp and coin up front and leave the plate
 * inactive, so the caller has to activate it. Later updates only change texts, colours and the
 * height of the filling.
 */
#include "slots/engine/dress/RespinPlates.h"

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"

namespace pyxa {
namespace {

constexpr Vec2 plate{136, 150};
constexpr Color unlit{0.35F, 0.3F, 0.45F, 0.6F};

template <class T>
T& addPlate(SceneObject& machine, Vec2 at, std::string_view main, std::string_view title) {
    SceneObject& object = Skin::addObject(machine, "RespinsPlate", at, plate);
    object.add<Canvas>(55);
    addPicture(object, "counter", {{"main", std::string(main)}});
    Label& label = Skin::addText(object, title, {0, 48}, {112, 30}, Skin::plain(20));
    label.shrinksTo = 12;
    T& added = object.add<T>();
    // Only plates whose type has a title field keep the label, to rewrite it later; for others
    // this line is left out at compile time.
    if constexpr (requires { added.title; }) added.title = label;
    return added;
}

}  // namespace

void RespinsCounter::write(int left) {
    _left = left;
    title->setText(StringUtil::getNoun(left, "RESPINS"));
    text->setText(std::to_string(left));
    // With 2 left of 3 lamps, the first two are lit and the third is dark. More respins than lamps
    // simply light them all.
    for (std::size_t i = 0; i < lamps.size(); i++) lamps[i]->color = static_cast<int>(i) < left ? Color{} : unlit;
}

void FullBoardPlate::fill(std::size_t cell, bool isHeld) {
    // Coins are stored in the order of the cells' reel controllers, so the cell is an index into
    // that list. It is not checked.
    coins[cell]->color = isHeld ? Color{} : unlit;
}

void SumPlate::write(std::int64_t coins, float share) {
    Text->setText(StringUtil::getAmount(coins, 7));
    _rising.kill();
    constexpr float full = 46;
    // A rise goes on from the present height, but a share of 0 starts at 0 too, so the plate is
    // empty at once instead of sinking. A share of 0.5 ends at 23; it is not clamped and should
    // stay between 0 and 1.
    const float from = share > 0 ? Filling->object().place.size.y : 0;
    const auto rise = [this](float height) { Filling->object().place.size.y = height; };
    _rising = world().tweens().value<float>(from, share * full, 0.4F, rise).with(*this);
}

RespinsCounter& addRespinsCounter(SceneObject& machine, Vec2 at, std::string_view main, int count) {
    auto& counter = addPlate<RespinsCounter>(machine, at, main, "RESPINS");
    SceneObject& object = counter.object();
    counter.text = Skin::addText(object, "", {0, -3}, {104, 72}, Skin::golden(74));
    // Lamps stand up to 30 apart and closer if there are many, centred on the plate: 3 stand at
    // -30, 0 and 30, while 5 are 20 apart, from -40 to 40.
    const float step = std::min(30.0F, 100 / static_cast<float>(count));
    for (int i = 0; i < count; i++) {
        const float x = (static_cast<float>(i) - static_cast<float>(count - 1) / 2) * step;
        counter.lamps.emplace_back(Skin::addImage(object, "world/bulb", {x, -42}, {38, 38}));
    }
    object.setActive(false);
    return counter;
}

FullBoardPlate& addFullBoardPlate(SceneObject& machine, Vec2 at, std::string_view main,
                                  const SlotReelsGroupController& cells) {
    constexpr Vec2 room{96, 42};
    constexpr float top = -3;  // in the glass, above what it wins
    const std::size_t count = cells.ReelControllers.size();
    auto& board = addPlate<FullBoardPlate>(machine, at, main, "FILL ALL " + std::to_string(count));
    const Placement &first = cells.ReelControllers.front()->object().place,
                    &last = cells.ReelControllers.back()->object().place;
    // Counts on the first cell being at the top left and the last at the bottom right, with y
    // growing upwards; half a cell is added on each side of their centres.
    const Vec2 whole{last.position.x - first.position.x + first.size.x,
                     first.position.y - last.position.y + first.size.y};
    // One scale for both directions keeps the board's shape. For 5 by 3 cells of 100, the board is
    // 500 by 300 and the scale is the smaller of 0.192 and 0.14. Coins are then 14 wide, and the
    // first stands at (-28, 11).
    const float scale = std::min(room.x / whole.x, room.y / whole.y);
    const Vec2 middle = (first.position.xy() + last.position.xy()) * 0.5F;
    const float size = std::min(first.size.x, first.size.y) * scale;
    for (const auto& cell : cells.ReelControllers) {
        const Vec2 place = (cell->object().place.position.xy() - middle) * scale + Vec2{0, top};
        board.coins.emplace_back(
            Skin::addImage(board.object(), "symbol", place, {size, size}, {{"role", "coin"}, {"main", "#ffb81c"}}));
    }
    board.prize = Skin::addText(board.object(), "", {0, -40}, {96, 24}, Skin::golden(22));
    board.prize->shrinksTo = 10;
    board.object().setActive(false);
    return board;
}

SumPlate& addSumPlate(SceneObject& machine, std::string_view main) {
    SceneObject& plate = Skin::addObject(machine, "Sum", {568, -146}, {136, 112});
    plate.add<Canvas>(55);
    addPicture(plate, "counter", {{"main", std::string(main)}});
    Skin::addText(plate, "TOTAL", {0, 34}, {112, 28}, Skin::plain(20));
    auto& sum = plate.add<SumPlate>();
    SceneObject& filling = Skin::addObject(plate, "Filling", {0, -33}, {97, 0});
    // With the pivot at the lower edge, a growing height lets the filling rise from the bottom
    // instead of spreading both ways. It starts at height 0.
    filling.place.pivot.y = 0;
    sum.Filling = filling.add<Panel>();
    sum.Filling->color = {1, 0.5F, 0.06F, 0.85F};
    sum.Filling->bottom = {0.7F, 0.2F, 0.2F, 1};
    sum.Text = Skin::addText(plate, "", {0, -12}, {98, 50}, Skin::golden(34));
    sum.Text->shrinksTo = 14;
    plate.setActive(false);
    return sum;
}

}  // namespace pyxa
