/*
 * Builds the scene of the machine: the usual cabinet, a panel beside it for the news about bets,
 * and high above the reels a hidden place with the tower and its offer popup. The build function
 * makes the controller first and then hands it each piece that it will move later. The tower gets
 * its reels from the controller's own MathConfig, so the strips on the screen are those that the
 * offers are drawn from.
 */
#include "core/ui/Skin.h"
#include "engine/base/Format.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetParts.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/symbols/CompoundSymbolAnimator.h"
#include "slots/machines/Machine195/Machine195GameController.h"

namespace Kelvra::Pyxa::Slots::Machine195 {
namespace {

// A drum lies on its side and is three faces wide, 582 by 94, so the face that counts has a
// neighbour on either side. Drums stand 100 apart, which leaves a gap of 6.
constexpr Vec2 face{194, 94}, drumSize{face.x * 3, face.y};
constexpr float step = face.y + 6;

void addDrum(SlotReelsGroupController& tower, SymbolsPool& pool, float y, const SlotThinConfigAsset& look) {
    SceneObject& object = Skin::addObject(tower.object(), "Drum", {0, y}, drumSize);
    auto& drum = object.add<SlotReelController>();
    auto& view = object.add<ReelView>();
    view.spinType = SpinType::Horizontal;
    view.symbolsPool = pool;
    view.reelBackground = Skin::addImage(object, "drum", {}, drumSize, {{"main", look.Paper}});
    SceneObject& window = Skin::addObject(object, "Symbols", {}, drumSize);
    window.add<ClipArea>();
    view.symbolsContainer = window;
    drum.View = view;
    tower.ReelControllers.emplace_back(drum);
}

// Six drums, one upon the other. What they show in the middle counts.
SlotReelsGroupController& addTower(SceneObject& place, const SlotReelsSet& drums,
                                     const SlotThinConfigAsset& look) {
    // The strip of the topmost drum is copied into the function, because the pool goes on making
    // faces after addTower has returned. A symbol found in it gets the sign in front, so DRUM_2
    // reads ×2 and DRUM_10 just 10. DRUM_0 stays blank but still needs its animator, since the
    // highlight plays one on every drum.
    const auto addFace = [multipliers = drums.Reels.back().Strip()](SceneObject& view, const SlotSymbol& symbol) {
        view.place.size = face;
        view.add<SymbolView>();
        const bool multiplies = std::ranges::find(multipliers, &symbol) != multipliers.end();
        const std::string text = (multiplies ? "×" : "") + numberText(symbol.Factor());
        if (symbol.Factor() > 0) Skin::addText(view, text, {}, face, Skin::golden(70));
        view.add<CompoundSymbolAnimator>();
    };
    SceneObject& object = Skin::addObject(place, "Tower", {-400, -75}, {});
    Skin::addImage(object, "tower", {0, 115}, {700, 890}, {{"main", look.Main}});
    auto& tower = object.add<SlotReelsGroupController>();
    auto& pool = object.addChild("Faces").add<SymbolsPool>(addFace);
    pool.object().setActive(false);
    // Six drums make 600. The first is centred at 100 × 0.5 - 300 = -250 and the last at 250, so
    // the order of the reels runs from the bottom to the top.
    const float height = step * static_cast<float>(drums.Reels.size());
    for (std::size_t i = 0; i < drums.Reels.size(); i++)
        addDrum(tower, pool, step * (static_cast<float>(i) + 0.5F) - height / 2, look);
    ::Pyxa::Slot::addReelLight(object, "Middle", {-face.x / 2, -height / 2, face.x, height}, look.Accent);
    // The drums have to be added by now, in the order of the reels, as offers are matched to them
    // by position.
    tower.initialize(drums);
    tower.showDefaultReelStops();
    return tower;
}

void addTopPanel(Machine195GameController& controller, const SlotThinConfigAsset& look) {
    SceneObject& panel = Skin::addObject(controller.object(), "TopPanel", {-568, 130}, {138, 180});
    addPicture(panel, "card", {{"main", look.Main}});
    TextStyle style = Skin::plain(19);
    style.width = 116;
    // The panel starts empty and gets its words from onWagerChanged, which writes to it without
    // asking whether it is there.
    controller.TopPanelText = Skin::addText(panel, "", {}, {116, 170}, style);
}

}  // namespace

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto& controller = machine.add<Machine195GameController>();
    const Machine195MathConfig& math = controller.evaluation().MathConfig;
    controller.Scatters = {math.WILD2X, math.BONUS};
    dressMachine(controller, look);
    addTopPanel(controller, look);

    SceneObject& place = Skin::addObject(machine, "BonusGame", {0, 720}, {});
    controller.Place = place.add<OverheadPlace>();
    addSky(place, look);
    controller.Tower = addTower(place, *math.TOWER_REELS_SET, look);
    controller.Tower->onReelSpinStop.add<&Machine195GameController::OnDrumStop>(controller);
    controller.OfferPopup = addOfferPopup(place, look);
    // Hidden until the controller looks up to it in PlayBonusGame.
    place.setActive(false);
}

}  // namespace Kelvra::Pyxa::Slots::Machine195
