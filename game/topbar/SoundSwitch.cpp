#include "game/topbar/SoundSwitch.h"

#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"

namespace Kelvra::Pyxa {
namespace {

constexpr Vec2 place{470, 334}, size{38, 40}, iconSize{22, 22};

}  // namespace

void SoundSwitch::Construct() {
    SceneObject& button = World::current().addRoot("SoundSwitch");
    button.place.position = {place.x, place.y, 0};
    button.place.size = size;
    button.add<Canvas>(301);
    addPicture(button, "button", {{"main", Skin::BLUE}});
    _icon = Skin::addObject(button, "Icon", {0, 2}, iconSize).add<Image>();
    button.add<Button>().clicked.add<&SoundSwitch::onClicked>(*this);
    show();
}

void SoundSwitch::onClicked(Button&) {
    const bool hadMusic = !_musicService->MuteMusic(), hadSounds = !_soundService->MuteSound();
    _musicService->MuteMusic(hadMusic || hadSounds);
    _soundService->MuteSound(!hadMusic && hadSounds);
    show();
}

void SoundSwitch::show() {
    const char* role = _soundService->MuteSound() ? "mute" : _musicService->MuteMusic() ? "speaker" : "sound";
    _icon->picture = drawPicture("icon", iconSize, {{"role", role}});
}

}  // namespace Kelvra::Pyxa
