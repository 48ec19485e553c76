#include "slots/engine/dress/MachineDress.h"

#include "core/presentation/SceneObjectExtensions.h"
#include "core/ui/Skin.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetParts.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/LineNumber.h"

namespace Kelvra::Pyxa::Slots {
namespace {

using ::Pyxa::Slot::MachineArt;
using ::Pyxa::Slot::reelsWindow;
namespace Skin = Zimbre::Skin;
constexpr Vec2 screen{1280, 720};
constexpr Color dusk{0.78F, 0.7F, 0.9F, 1};  // over the place where free games are played

Label& addText(SceneObject& parent, std::string_view text, Vec2 at, float size) {
    Label& label = Skin::addText(parent, text, at, {parent.place.size.x - 40, size * 1.3F}, Skin::golden(size));
    label.shrinksTo = size / 2;
    return label;
}

// Behind the reels lies the machine's own place; in its free games another one appears there.
void addBackgrounds(SceneObject& machine, FreeSpinsGameController& controller, const SlotThinConfigAsset& look) {
    SceneObject& baseGame = Skin::addObject(machine, "Background", {}, screen);
    baseGame.add<Canvas>(-100);  // behind the machine's body, which stood there before
    addPicture(baseGame, look.Background, {{"main", look.BackgroundMain}});
    SceneObject& freeGame = Skin::addObject(machine, "FreeSpinsBackground", {}, screen);
    freeGame.add<Canvas>(-99);
    addPicture(freeGame, look.Background, {{"main", look.FreeGameMain}}).color = dusk;
    controller.FreeSpinsBackground = freeGame.add<GameWidget>();
    freeGame.setActive(false);
}

void addReelBackgrounds(FreeSpinsGameController& controller, const SlotThinConfigAsset& look) {
    if (look.FreeGamePaper.empty() || !look.Art.empty()) return;
    const SlotReelsGroupController& reels = *controller.ReelsGroupDefault;
    controller.ReelBackgroundBase = reels.getReelByIndex(0).View->reelBackground->picture;
    controller.ReelBackgroundFreeSpins = drawReelBackground(reels, look.FreeGamePaper);
}

void addFreeSpinsParts(SceneObject& machine, FreeSpinsGameController& controller, const SlotThinConfigAsset& look) {
    const float beside = (screen.x / 2 + reelsWindow.x + reelsWindow.width + 36) / 2;
    SceneObject& counter = Skin::addObject(machine, "FreeSpinsCounter", {beside, 150}, {136, 132});
    addPicture(counter, "counter", {{"main", look.Main}});
    Skin::addText(counter, "FREE SPINS", {0, 42}, {112, 30}, Skin::plain(20));
    controller.FreeSpinsCounterText = addText(counter, "", {0, -12}, 56);
    controller.FreeSpinsCounter = counter.add<GameWidget>();
    counter.setActive(false);

    SceneObject& popUp = Skin::addObject(machine, "FreeSpinsTriggerPopUp", reelsWindow.center(), {700, 350});
    popUp.add<Canvas>(200);
    addPicture(popUp, "banner", {{"main", look.Main}});
    addText(popUp, "YOU WIN", {0, 100}, 44);
    controller.FreeSpinsPopUpText = addText(popUp, "", {0, 14}, 150);
    addText(popUp, "FREE SPINS", {0, -88}, 66);
    controller.FreeSpinsTriggerPopUp = popUp.add<GameWidget>();
    popUp.setActive(false);
}

}  // namespace

std::vector<Ref<SceneObject>> addReelLights(SceneObject& machine, const SlotReelsGroupController& reels,
                                            std::string_view color) {
    std::vector<Ref<SceneObject>> lights;
    for (const auto& reel : reels.ReelControllers) {
        const Rect window = rectIn(machine, *reel->View->symbolsContainer);
        SceneObject& light = ::Pyxa::Slot::addReelLight(machine, "ReelLight", window, color);
        light.add<Canvas>(50);
        light.setActive(false);
        lights.emplace_back(light);
    }
    return lights;
}

void keepReelsBright(const SlotReelsGroupController& reels) {
    for (const auto& reel : reels.ReelControllers) reel->View->dimmedColor = {};
}

PicturePtr drawReelBackground(const SlotReelsGroupController& reels, std::string_view paper) {
    const Vec2 size = reels.getReelByIndex(0).View->reelBackground->object().rectSize();
    return drawPicture("reel", size, {{"main", std::string(paper)}});
}

void dressMachine(FreeSpinsGameController& controller, const SlotThinConfigAsset& look, ReelsLook reels) {
    SceneObject& machine = controller.object();
    const StandardMathConfig& math = controller.Evaluation().mathConfig();
    if (reels.symbols.empty()) reels.symbols = look.Symbols;
    reels.paper = look.Paper;
    reels.area = {reelsWindow.width, reelsWindow.height};
    const auto art = MachineArt::of(look.Art);
    if (art) {
        reels.window = art.Window;
        reels.cell = art.Cell;
        reels.symbol = art.Symbol;
        if (art.has("reels")) reels.ground = [art](const Rect& reel) { return art.ground(reel); };
    }

    addBackgrounds(machine, controller, look);
    auto& group = addReels(machine, *math.context().Reels, reels);
    if (!art) group.object().place.position = {reelsWindow.center().x, reelsWindow.center().y, 0};
    if (Image* front = art ? art.add(machine, "front") : nullptr) front->object().name = "Front";
    controller.ReelsGroupDefault = group;
    if (!controller.WinController) controller.WinController = machine.add<WinControllerMultiLine>();
    connectWins(*controller.WinController, group, math);
    controller.WinController->linesGroupController->object().add<LineNumber>();
    addReelBackgrounds(controller, look);
    controller.AnticipationFrames = addReelLights(machine, group, look.BackgroundMain);
    addFreeSpinsParts(machine, controller, look);
    controller.MusicBaseGame = look.Music;
    controller.MusicFreeGame = look.FreeGameMusic;
    if (controller.SoundsWin.empty())
        controller.SoundsWin = {{"win_big", 10}, {"win_medium", 5}, {"win_small", 0, false}};
}

}  // namespace Kelvra::Pyxa::Slots
