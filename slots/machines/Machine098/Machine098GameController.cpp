/*
 * Builds the machine's scene and plays out a pick bonus whose result is already settled by the
 * spin. One number stands for a fruit throughout: build() fills Prizes and Fruits in the order of
 * BONUS_PRIZES, and the other two methods use the spin's index on them. PrizesToShow() only
 * invents the picks that lead up to the win.
 */
#include "slots/machines/Machine098/Machine098GameController.h"

#include <numeric>

#include "core/ui/Skin.h"
#include "engine/base/Format.h"
#include "engine/ui/Pictures.h"
#include "slots/machines/Machine098/Machine098EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine098 {

// From the last pick to the first. Every other fruit shows twice at most, and the same one never twice in a row while
// there are others.
std::vector<int> Machine098GameController::PrizesToShow() {
    // Read unchecked, so the spin must have won the bonus.
    const int won = spin().BonusIndexes[0];
    std::vector<int> shown{won}, left(Fruits.size());
    std::iota(left.begin(), left.end(), 0);
    while (std::ranges::count(shown, won) < 3) {
        // Chance decides only what is seen on the way here, not the prize.
        std::size_t at = ShowRandom.below(static_cast<std::uint32_t>(left.size()));
        // Steps on to the next fruit, or from the end to the start. With the won fruit alone left,
        // this comes back to it, and a repeat is allowed.
        if (left[at] == shown.back()) at = (at + 1) % left.size();
        const int fruit = left[at];
        shown.push_back(fruit);
        // The won fruit stays in, or it could not reach three. With 2 won, a draw of 2 4 2 0 4 2
        // drops 4 after its second time and is returned as 2 4 0 2 4 2.
        if (fruit != won && std::ranges::count(shown, fruit) == 2) std::erase(left, fruit);
    }
    std::ranges::reverse(shown);
    return shown;
}

void Machine098GameController::ShowWinners() {
    const int won = spin().BonusIndexes[0];
    for (const auto& item : BonusSymbols) {
        if (item->Index == won) item->Win();
    }
    Fruits[static_cast<std::size_t>(won)]->trigger("Win");
}

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine098EvaluationController>();
    // Taken before the move below, which hands over the pointer but leaves the object where it is.
    const Machine098MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine098GameController>(std::move(evaluation));
    controller.Scatters = {math.S};
    controller.Wilds = {math.Z};
    controller.OuterWild = math.Z;
    controller.TriggerRuleSet = Machine098MathConfig::FIELD_RULE_SET_ID;
    controller.BonusRuleSet = Machine098MathConfig::BONUS_RULE_SET_ID;
    controller.SoundsWin = {{"win_mega", 20, false},
                            {"win_super", 8, false},
                            {"win_big", 4, false},
                            {"win_medium", 2, false},
                            {"win_small", 0, false}};
    controller.HoldTime = 4;
    controller.FeatureCheats = pickCheats(math.BONUS_PRIZES, math.PICKS);
    dressMachine(controller, look);
    // The 15 covers are enough: the longest row of picks is 13, two of each of the five other
    // fruits and three of the won one.
    addPickBoard(
        controller, look,
        {.title = "FIND THREE OF A KIND", .cover = "clover", .rows = {5, 5, 5}, .itemSize = 122, .tellsWin = false});

    // Same order and number as BONUS_PRIZES, whose values are read by this index below.
    constexpr std::array fruits{"watermelon", "grapes", "plum", "orange", "lemon", "cherry"};
    constexpr Vec2 plate{170, 80};
    // Centres six plates: they start at -450 and go on in steps of 180 to 450. Another number of
    // fruits needs another factor than 2.5.
    Vec2 at{-2.5F * (plate.x + 10), -290};
    for (std::size_t i = 0; i < fruits.size(); i++, at.x += plate.x + 10) {
        controller.Prizes.push_back({drawPicture("symbol", {122, 122}, {{"role", fruits[i]}}), ""});
        SceneObject& prize = Skin::addObject(controller.BonusGame->object(), fruits[i], at, plate);
        addPicture(prize, "meter", {{"main", look.Main}});
        Skin::addImage(prize, "symbol", {-42, 0}, {64, 64}, {{"role", fruits[i]}});
        Skin::addText(prize, numberText(math.BONUS_PRIZES.Values[i]) + "×", {34, 0}, {80, 50}, Skin::golden(36));
        // ShowWinners() triggers the state "Win" by this name.
        controller.Fruits.emplace_back(prize.add<AnimationMachine>("Idle loop; Win: heartbeat loop"));
    }
}

}  // namespace Kelvra::Pyxa::Slots::Machine098
