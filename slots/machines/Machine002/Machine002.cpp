/*
 * Puts the machine together: the evaluation goes to a pick game controller, which then learns the
 * special symbols, the testers' cheats and the look. After that each possible prize gets a picture
 * and a text such as 50×, and the board of chests is added.
 */
#include "engine/base/Format.h"
#include "engine/ui/Pictures.h"
#include "slots/engine/dress/PickGameController.h"
#include "slots/machines/Machine002/Machine002EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine002 {

// A pirate sits in each chest but those with the lowest prize.
void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine002EvaluationController>();
    // Stays valid after the move below, since the evaluation itself doesn't move.
    const Machine002MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<PickGameController>(std::move(evaluation));
    controller.Scatters = {math.S};
    controller.Wilds = {math.Z};
    controller.FeatureCheats = pickCheats(math.BONUS_PRIZES, math.PICKS);
    dressMachine(controller, look);

    const PicturePtr pirate = drawPicture("symbol", {150, 150}, {{"role", "pirate"}});
    for (double prize : math.BONUS_PRIZES.Values) controller.Prizes.push_back({pirate, numberText(prize) + "×"});
    // The last prize is taken for the lowest, here 2, so BONUS_PRIZES has to keep its lowest prize
    // at the end.
    controller.Prizes.back().Picture = drawPicture("symbol", {150, 150}, {{"role", "coin"}});
    addPickBoard(controller, look, {.title = "OPEN THREE CHESTS", .cover = "chest"});
}

}  // namespace Kelvra::Pyxa::Slots::Machine002
