/*
 * Places plates around the reels, for the caller to fill. Each position comes from a mark in the
 * machine's art if there is one, and otherwise is worked out from the reel's window in the game's
 * coordinates. Mark and picture go together: without the mark, the common meter picture is used.
 */
#include "slots/engine/dress/ReelPlates.h"

#include <algorithm>

#include "core/presentation/SceneObjectExtensions.h"
#include "core/ui/Skin.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/MachineArt.h"

namespace pyxa {

namespace {

// Where the machine's frame has a mark for it, it is the machine's own picture.
SceneObject& addPlate(const SlotGameController& game, std::string_view mark, std::string_view picture, Rect usual) {
    const auto art = MachineArt::of(game.Look.Art);
    const auto own = art ? art.mark(mark) : std::nullopt;
    const Rect place = own.value_or(usual);
    SceneObject& plate = Skin::addObject(game.object(), "ReelPlate", place.center(), {place.width, place.height});
    plate.add<Canvas>(60);
    addPicture(plate, own ? art.name(picture) : "meter", {{"main", game.Look.Main}});
    return plate;
}

Rect windowOf(const SlotGameController& game, const SlotReelController& reel) {
    return rectIn(game.object(), *reel.View->symbolsContainer);
}

}  // namespace

std::vector<Ref<SceneObject>> addReelPlates(const SlotGameController& game) {
    std::vector<Ref<SceneObject>> plates;
    const auto& reels = game.BaseReels->ReelControllers;
    // Takes the distance of the first two reels for all, so there must be at least two. Reels 180
    // apart get plates 180 wide, those 300 apart get 240.
    const float apart = windowOf(game, *reels[1]).center().x - windowOf(game, *reels[0]).center().x;
    const float width = std::min(240.0F, apart);  // narrow reels stand closer
    for (const auto& reel : reels) {
        const Rect window = windowOf(game, *reel);
        // Marks count from 1: the first reel looks for "prize1" and the picture "part-prize1".
        const std::string mark = "prize" + std::to_string(plates.size() + 1);
        const Rect above{window.center().x - width / 2, window.y + window.height + 8, width, 50};
        plates.emplace_back(addPlate(game, mark, "part-" + mark, above));
    }
    return plates;
}

SceneObject& addWaitingPlate(const SlotGameController& game) {
    const Rect first = windowOf(game, game.BaseReels->getReelByIndex(0));
    // It has its own mark but shares the picture of the first reel's plate. Without the mark it
    // stands left of the first reel with a gap of 10, level with the top of the window.
    return addPlate(game, "prize-next", "part-prize1", {first.x - 130, first.y + first.height - 50, 120, 50});
}

}  // namespace pyxa
