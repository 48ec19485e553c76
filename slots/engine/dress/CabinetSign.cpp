#include "slots/engine/dress/CabinetSign.h"

#include "core/ui/Skin.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/MachineArt.h"

namespace pyxa {

Label& addCabinetSign(SlotGameController& game) {
    constexpr Rect belowReels{-220, -250, 440, 38};
    const auto art = MachineArt::of(game.Look.Art);
    const auto own = art ? art.mark("sign") : std::nullopt;
    const Rect place = own.value_or(belowReels);
    SceneObject& sign = Skin::addObject(game.object(), "Sign", place.center(), {place.width, place.height});
    sign.add<Canvas>(45);
    if (!own) addPicture(sign, "meter", {{"main", game.Look.Main}});
    Label& text = Skin::addText(sign, "", {}, {place.width - 24, place.height}, Skin::golden(18));
    text.shrinksTo = 10;
    return text;
}

}  // namespace pyxa
