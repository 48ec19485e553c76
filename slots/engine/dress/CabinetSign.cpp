/*
 * Puts a line of text on a machine, either on its body or below one reel. Both ways ask the art
 * for a place marked "sign", fall back to a fixed one, and let addSign() build the object.
 */
#include "slots/engine/dress/CabinetSign.h"

#include "core/ui/Skin.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/MachineDress.h"

namespace pyxa {
namespace {

std::optional<Rect> ownPlace(const SlotGameController& game) {
    const auto art = MachineArt::of(game.Look.Art);
    return art ? art.mark("sign") : std::nullopt;
}

Label& addSign(SlotGameController& game, const Rect& place, bool hasPlate) {
    SceneObject& sign = Skin::addObject(game.object(), "Sign", place.center(), {place.width, place.height});
    sign.add<Canvas>(45);
    if (hasPlate) addPicture(sign, "meter", {{"main", game.Look.Main}});
    Label& text = Skin::addText(sign, "", {}, {place.width - 24, place.height}, Skin::golden(18));
    text.shrinksTo = 10;
    return text;
}

// Reaches from -220 to 220, thus centred on x = 0.
constexpr Rect belowReels{-220, -250, 440, 38};

}  // namespace

Label& addCabinetSign(SlotGameController& game) {
    const auto own = ownPlace(game);
    return addSign(game, own.value_or(belowReels), !own);
}

// Only the height comes from the shared place. A reel 140 wide at x = 70 gets a sign 124 wide at x
// = 78, always with a plate.
Label& addReelSign(SlotGameController& game, std::size_t reel) {
    constexpr float margin = 8;
    const Rect below = ownPlace(game).value_or(belowReels),
               window = windowOf(game.object(), *game.BaseReels, reel, reel);
    return addSign(game, {window.x + margin, below.y, window.width - 2 * margin, below.height}, true);
}

}  // namespace pyxa
