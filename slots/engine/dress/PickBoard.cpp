/*
 * Builds the board for a PickGameController and hands it the items, texts and pop-up it works
 * with. Each item reports its pick to the controller's SelectSymbol. The board lies one screen
 * above the machine and stays hidden until the controller lets it appear.
 */
#include "core/ui/Skin.h"
#include "engine/base/Format.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/dress/PickGameController.h"

namespace Kelvra::Pyxa::Slots {
namespace {

namespace Skin = Zimbre::Skin;
constexpr Vec2 screen{1280, 720};

void addItems(PickGameController& controller, SceneObject& place, const PickBoardLook& board) {
    const float size = board.itemSize, step = size * 1.12F;
    // Rows and items are centred on the board. Two rows of 6 at size 150 have a step of 168: y is
    // 84, then -84, and x runs from -420 to 420.
    float y = step * static_cast<float>(board.rows.size() - 1) / 2;
    for (int count : board.rows) {
        for (int i = 0; i < count; i++) {
            const float x = step * (static_cast<float>(i) - static_cast<float>(count - 1) / 2);
            PickItem& item = addPickItem(place, {x, y}, {size, size}, board.cover);
            item.Picked.add<&PickGameController::SelectSymbol>(controller);
            controller.BonusSymbols.emplace_back(item);
        }
        y -= step;
    }
}

}  // namespace

void addPickBoard(PickGameController& controller, const SlotThinConfigAsset& look, const PickBoardLook& board) {
    SceneObject& place = Skin::addObject(controller.object(), "BonusGame", {0, screen.y}, screen);
    addPicture(place, look.Background, {{"main", look.FreeGameMain}});
    Skin::addText(place, board.title, {0, 270}, {1100, 80}, Skin::golden(60));
    addItems(controller, place, board);
    controller.BonusGame = place.add<GameWidget>();
    place.setActive(false);
    if (!board.tellsWin) return;
    controller.PicksCounter = Skin::addText(place, "", {-300, -280}, {500, 70}, Skin::golden(48));
    controller.PicksWinText = Skin::addText(place, "", {300, -280}, {500, 70}, Skin::golden(48));
    // IsWinShownOnBoard is read here, so it must be set before the board is added. The pop-up
    // belongs to the controller's object and not to the board, as it may be shown after the board
    // is gone.
    const Vec2 middle = controller.IsWinShownOnBoard ? Vec2{0, screen.y} : ::Pyxa::Slot::reelsWindow.center();
    controller.BonusWinPopUp = addWinPopUp(controller.object(), middle, look.Main);
}

// Each pick gets "rnd" and then every prize, so 2 picks among 3 prizes give 2 * (1 + 3) = 8
// entries.
std::vector<std::string> pickCheats(const WeightedValues<double>& prizes, int picks) {
    std::vector<std::string> cheats;
    for (int pick = 1; pick <= picks; pick++) {
        const std::string start = std::to_string(pick) + ": ";
        cheats.push_back(start + "rnd");
        for (double prize : prizes.Values) cheats.push_back(start + numberText(prize));
    }
    return cheats;
}

}  // namespace Kelvra::Pyxa::Slots
