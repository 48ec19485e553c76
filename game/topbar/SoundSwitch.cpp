/*
 * Keeps one button that steps the music and sound options through their states and shows the
 * present one as its icon. Construct builds it hidden and listens to navigation; each finished
 * move makes it active in machines, inactive elsewhere, and reads the options afresh.
 */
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
    button.add<Canvas>(261);  // beside the top bar's buttons
    addPicture(button, "button", {{"main", Skin::BLUE}});
    _icon = Skin::addObject(button, "Icon", {0, 2}, iconSize).add<Image>();
    button.add<Button>().clicked.add<&SoundSwitch::onClicked>(*this);
    button.setActive(false);
    _button = button;
    _navigationMoveFinishedSignal->addListener<&SoundSwitch::onMoved>(*this);
}

void SoundSwitch::onMoved(const WFNavigationMoveArgs& place) {
    _button->place.position.y = 900;  // its place is in the menu
    _button->setActive(place.Destination == NavigationState::Slot);
    show();
}

void SoundSwitch::onClicked(Button&) {
    // Both are read before either is set, as the new sound depends on the old music. Both on give
    // sound alone, then neither, then both again; music alone gives sound alone.
    const bool hadMusic = _options->Music(), hadSound = _options->Sound();
    _options->setMusic(!hadMusic && !hadSound);
    _options->setSound(hadMusic || !hadSound);
    show();
}

void SoundSwitch::show() {
    const char* role = !_options->Sound() ? "mute" : !_options->Music() ? "speaker" : "sound";
    _icon->picture = drawPicture("icon", iconSize, {{"role", role}});
}

}  // namespace Kelvra::Pyxa
