/*
 * Puts the controller together, with the wild as its scatter, and prepares the board of picks.
 * Prizes, cheats and the evaluation all use the one table BONUS_PRIZES.
 */
#include "slots/machines/Machine174/Machine174GameController.h"

#include "engine/base/Format.h"
#include "engine/ui/Pictures.h"
#include "slots/machines/Machine174/Machine174EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine174 {

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine174EvaluationController>();
    const Machine174MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine174GameController>(std::move(evaluation));
    controller.Scatters = {math.WILD};
    controller.ShakeInterval = 0.8F;
    controller.HoldTime = 6;
    controller.FeatureCheats = pickCheats(math.BONUS_PRIZES, math.PICKS);
    dressMachine(controller, look);

    const PicturePtr coin = drawPicture("symbol", {150, 150}, {{"role", "coin"}});
    // Keeps the order of the table, so a prize has the same index in both. The list is filled
    // before the board is added.
    for (double prize : math.BONUS_PRIZES.Values) controller.Prizes.push_back({coin, numberText(prize) + "×"});
    addPickBoard(controller, look, {.title = "UNWRAP THREE GIFTS", .cover = "gift"});
}

}  // namespace Kelvra::Pyxa::Slots::Machine174
