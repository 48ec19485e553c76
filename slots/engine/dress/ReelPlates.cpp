#include "slots/engine/dress/ReelPlates.h"

#include "core/presentation/SceneObjectExtensions.h"
#include "core/ui/Skin.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/MachineArt.h"

namespace pyxa {

std::vector<Ref<SceneObject>> addReelPlates(const SlotGameController& game) {
    const auto art = MachineArt::of(game.Look.Art);
    std::vector<Ref<SceneObject>> plates;
    for (const auto& reel : game.BaseReels->ReelControllers) {
        const Rect window = rectIn(game.object(), *reel->View->symbolsContainer);
        const std::string number = std::to_string(plates.size() + 1);
        const auto own = art ? art.mark("prize" + number) : std::nullopt;
        const Rect place = own.value_or(Rect{window.center().x - 120, window.y + window.height + 8, 240, 50});
        SceneObject& plate = Skin::addObject(game.object(), "ReelPlate", place.center(), {place.width, place.height});
        plate.add<Canvas>(60);
        addPicture(plate, own ? art.name("part-prize" + number) : "meter", {{"main", game.Look.Main}});
        plates.emplace_back(plate);
    }
    return plates;
}

}  // namespace pyxa
