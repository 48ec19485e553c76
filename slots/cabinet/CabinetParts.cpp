/*
 * Makes the coverings and lights that go over or around reels. The lobby cover is stored in the
 * controller, which shows and hides it later; the light and the shade are handed back to the
 * caller.
 */
#include "slots/cabinet/CabinetParts.h"

#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/cabinet/MachineArt.h"

namespace pyxa {
namespace {

SceneObject& addAround(SceneObject& parent, std::string name, const Rect& window, float margin) {
    // The margin counts on both sides: 8 makes the object 16 wider and 16 higher than the window.
    return Skin::addObject(parent, std::move(name), window.center(),
                           Vec2{window.width, window.height} + Vec2{margin, margin} * 2);
}

}  // namespace

void addLobbyReelCover(CabinetController& cabinet, const CabinetLook& look) {
    if (const auto art = MachineArt::of(look.Art)) {
        // Without a "reels" piece the reference stays as it was, and if unset,
        // setLobbyReelCoverVisible does nothing.
        if (Image* ground = art.add(cabinet.object(), "reels")) cabinet.LobbyReelCover = ground->object();
        return;
    }
    SceneObject& cover = addAround(cabinet.object(), "LobbyReelCover", reelsWindow, 0);
    constexpr int reels = 3;
    // One gap is added because three reels have only two between them: (920 + 6) / 3 is a step of
    // 308.67, each reel is 302.67 wide, and together they fill 920.
    constexpr float gap = 6, width = (reelsWindow.width + gap) / reels;
    for (int i = 0; i < reels; i++) {
        const Vec2 middle{static_cast<float>(i - reels / 2) * width, 0};
        Skin::addImage(cover, "reel", middle, {width - gap, reelsWindow.height});
        Skin::addImage(cover, "symbol", middle, {250, 250}, {{"role", "seven"}, {"main", look.Main}});
    }
    cabinet.LobbyReelCover = cover;
}

SceneObject& addReelLight(SceneObject& parent, std::string name, const Rect& window, std::string_view color) {
    SceneObject& light = addAround(parent, std::move(name), window, 8);
    addPicture(light, "reel_frame", {{"main", std::string(color)}}).takesPointer = false;
    light.add<AnimationMachine>("Idle: glow 0.5 loop");
    return light;
}

SceneObject& addReelShade(SceneObject& reel) {
    SceneObject& shade = Skin::addObject(reel, "ReelShade", {}, reel.place.size);
    shade.add<Panel>().color = Color::hex(0x18101c, 0.6F);
    return shade;
}

}  // namespace pyxa
