/*
 * Puts a machine together on one scene object: first the controller with its rules, then the
 * background, the reels, the display of wins, music, lamps and pop-up, and last the shows of its
 * parts. The controller's look and rules choose between variants, and the machine's own art, where
 * it has some, replaces plain drawing. The other functions add lights, grounds or a second
 * background to a machine whose reels stand already. What they add to the scene starts switched
 * off, and the caller decides when it is seen.
 */
#include "slots/engine/dress/MachineDress.h"

#include "core/presentation/SceneObjectExtensions.h"
#include "core/ui/Skin.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetParts.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/GreatWinLights.h"
#include "slots/engine/dress/LineNumber.h"
#include "slots/engine/dress/LinePays.h"
#include "slots/engine/dress/WheelPlace.h"
#include "slots/engine/win/ProgressiveJackpotCounter.h"

namespace pyxa {
namespace {

constexpr Vec2 screen{1280, 720};

// Behind the reels lies the machine's own place.
void addBackground(SceneObject& machine, const SlotThinConfigAsset& look) {
    SceneObject& place = Skin::addObject(machine, "Background", {}, screen);
    place.add<Canvas>(-100);  // behind the machine's body, which stood there before
    addPicture(place, look.Background, {{"main", look.BackgroundMain}});
    const auto art = MachineArt::of(look.Art);
    if (!art) return;
    // What moves there does so round the middle of its own picture, also before the other light of free spins.
    SceneObject& moves = Skin::addObject(machine, "Moves", {}, screen);
    moves.add<Canvas>(-98);
    moves.add<ClipArea>();  // a sun's rays end with its sky, also where a high window shows more
    constexpr std::pair<const char*, const char*> moving[] = {
        {"sways", "move: sway loop"}, {"turns", "move: mill loop"}, {"flickers", "move: flicker loop"}};
    // The art may lack some of these pieces. Nothing is added for those, so a machine can have one
    // kind of movement without the others.
    for (const auto& [piece, clip] : moving)
        if (Image* image = art.add(moves, piece)) image->object().add<ClipPlayer>(clip).startingClip = "move";
}

}  // namespace

std::vector<Ref<SceneObject>> addReelLights(SceneObject& machine, const SlotReelsGroupController& reels,
                                            std::string_view color) {
    std::vector<Ref<SceneObject>> lights;
    // The lights keep the order of the reels, so one index serves for both.
    for (const auto& reel : reels.ReelControllers) {
        const Rect window = rectIn(machine, *reel->View->symbolsContainer);
        SceneObject& light = addReelLight(machine, "ReelLight", window, color);
        light.add<Canvas>(50);
        light.setActive(false);
        lights.emplace_back(light);
    }
    return lights;
}

std::vector<Ref<SceneObject>> addPromisingLights(const SlotGameController& game) {
    if (auto* others = game.object().get<GreatWinLights>()) others->destroy();
    return addReelLights(game.object(), *game.BaseReels, game.Look.Accent);
}

SceneObject& addMeterLight(SceneObject& machine, const Rect& number, std::string_view color) {
    // Since y grows upwards, this leaves 9 below the number and 38 - 9 = 29 above it, where the
    // name stands. A number of 200 by 40 gets a light of 220 by 78.
    const Rect both{number.x - 10, number.y - 9, number.width + 20, number.height + 38};
    SceneObject& light = addReelLight(machine, "JackpotLight", both, color);
    light.add<Canvas>(61);
    light.setActive(false);
    return light;
}

std::vector<Ref<SceneObject>> addMeterLights(const SlotGameController& game) {
    std::vector<Ref<SceneObject>> lights;
    for (const auto* meter : game.object().getAllBelow<ProgressiveJackpotCounter>()) {
        const Rect place = rectIn(game.object(), meter->object());
        lights.emplace_back(addMeterLight(game.object(), place, game.Look.Accent));
    }
    return lights;
}

std::vector<PicturePtr> drawGrounds(const SlotGameController& game, const std::string& light) {
    const auto art = MachineArt::of(game.Look.Art);
    std::vector<PicturePtr> grounds;
    for (const auto& reel : game.BaseReels->ReelControllers) {
        const SceneObject& ground = reel->View->reelBackground->object();
        // The machine's own ground depends on where the reel stands, so it is asked for with the
        // reel's rectangle in the machine; paper needs only the size.
        grounds.push_back(art && art.has("reels") ? art.ground(rectIn(game.object(), ground), light)
                                                  : drawPicture("reel", ground.rectSize(), {{"main", light}}));
    }
    return grounds;
}

GameWidget& addPlaceIn(std::string_view main, Color light, const SlotGameController& game) {
    SceneObject& place = Skin::addObject(game.object(), "PlaceInLight", {}, screen);
    // Between the usual place at -100 and what moves there at -98: it covers the first and leaves
    // the second in sight.
    place.add<Canvas>(-99);
    addPicture(place, game.Look.Background, {{"main", std::string(main)}}).color = light;
    auto& widget = place.add<GameWidget>();
    place.setActive(false);
    return widget;
}

Rect windowOf(const SceneObject& machine, const SlotReelsGroupController& reels, std::size_t first, std::size_t last) {
    // Level and height stay those of the first reel, so the last one must stand beside it, to the
    // right. Reels 180 wide at x 100 and x 500 give a width of 500 + 180 - 100 = 580.
    Rect window = rectIn(machine, *reels.ReelControllers[first]->View->symbolsContainer);
    const Rect end = rectIn(machine, *reels.ReelControllers[last]->View->symbolsContainer);
    window.width = end.x + end.width - window.x;
    return window;
}

SlotGameController& buildMachine(SceneObject& object, const MachineEntry& machine) {
    auto& game = object.add<SlotGameController>(machine);
    const StandardMathConfig& tables = game.rules().Tables;
    ReelsLook look{.symbols = game.Look.Symbols, .area = {reelsWindow.width, reelsWindow.height}};
    look.paper = game.Look.Paper;
    look.areDrums = game.rules().isOldTimer();
    if (tables.context().Reels->Reels.size() == 9) look.columns = 3;  // reels of one symbol each, row by row
    const auto art = MachineArt::of(game.Look.Art);
    if (art) {
        look.window = art.Window;
        look.cell = art.Cell;
        look.symbol = art.Symbol;
        // The art is captured by value, so the function does not depend on this local one. Without
        // "reels" in the art, ground stays unset.
        if (art.has("reels")) look.ground = [art](const Rect& reel) { return art.ground(reel); };
    }
    addBackground(object, game.Look);
    auto& reels = addReels(object, *tables.context().Reels, look);
    // Only reels without art are centred on the usual window here; with art, the window was handed
    // over in the look, and moving them again would take them off it.
    if (!art) reels.object().place.position = {reelsWindow.center().x, reelsWindow.center().y, 0};
    if (Image* front = art ? art.add(object, "front") : nullptr) front->object().name = "Front";
    game.BaseReels = reels;
    if (game.Look.ShowsWinsAsOne) {
        auto& wins = object.add<WinControllerDefault>();
        wins.mostLinesAtOnce = game.rules().lines().size();  // there is no later
        game.WinController = wins;
    } else {
        auto& wins = object.add<WinControllerMultiLine>();
        if (look.areDrums) wins.DelayTime = 1;
        game.WinController = wins;
    }
    connectWins(*game.WinController, reels, tables, game.Look.Accent);
    if (game.rules().isOldTimer()) {
        object.add<LinePays>(game);
        object.add<GreatWinLights>(game);
    } else {
        // Needs a child "Lines" below the reels, so the reels must have been built before this.
        reels.object().findPath("Lines")->add<LineNumber>(*game.WinController);
    }
    game.Music = object.addChild("Music").add<MachineMusic>(game);
    auto frames = addReelLights(object, reels, game.Look.BackgroundMain);
    game.Landing = object.addChild("Landing").add<ReelLanding>(game, std::move(frames));
    game.PopUp = addWinPopUp(game);
    game.Lights = object.addChild("Lights").add<MachineLamps>(game.Look);
    drawWheels(game.Look);
    // Parts come last because their shows get the finished controller: addPromisingLights, for
    // one, reads BaseReels and takes away the GreatWinLights added above. Run earlier, it would
    // find no reels, and the great win lights would be added after it.
    for (const auto& part : game.rules().parts()) part->show(game);
    return game;
}

}  // namespace pyxa
