/*
 * Lets the player pick a picture from a grid and sends the pick on when the dialog goes away. The
 * builder lays out the medals with their buttons, a ring and a close button. The controller then
 * keeps one number, the index of the chosen picture, and moves the ring to it after a press.
 * Nothing is sent while the player is still choosing.
 */
#include "game/account/AvatarDialog.h"

#include "app/session/PlayerDataModel.h"
#include "app/session/ShellSignals.h"
#include "core/ui/Skin.h"
#include "game/ui/Shapes.h"
#include "game/ui/WidgetName.h"

namespace pyxa {
namespace {

constexpr int columns = 6;
constexpr float distance = 142, size = 96;

void buildAvatars(SceneObject& dialog) {
    auto& selection = dialog.add<AvatarSelectionWidget>();
    SceneObject& panel = Skin::addPanel(selection, "CHOOSE YOUR PICTURE", {960, 460});
    for (int i = 0; i < DefaultAvatarsSet::COUNT; i++) {
        // Centres six columns around the panel's middle, in two rows. Picture 0 stands at (-355,
        // 66), picture 7 at (-1.5 * 142, 66 - 142) = (-213, -76). There is room for twelve: a
        // thirteenth would land on the seventh.
        const Vec2 at{(static_cast<float>(i % columns) - 2.5F) * distance, i < columns ? 66.0F : 66 - distance};
        SceneObject& avatar = Skin::addImage(panel, "world/medal", at, {124, 129}, {{"main", Skin::BLUE}}).object();
        Skin::addObject(avatar, "Picture", {0, 2}, {size, size}).add<Image>(DefaultAvatarsSet::draw(i, size));
        // The slot must equal the picture's number, as onChosen takes the index from it.
        selection.Avatars[static_cast<std::size_t>(i)] = avatar.add<Button>();
    }
    SceneObject& choice = Skin::addObject(panel, "Choice", {}, {138, 138});
    Ring& ring = choice.add<Ring>();
    ring.share = 1;
    ring.width = 8;
    ring.color = Color::hex(0x5ae060);
    selection.Choice = choice;
    selection.Close = Skin::addCloseButton(panel);
}

}  // namespace

void AvatarSelectionWidgetController::onCreated() {
    // Start from the picture they have, since the index is sent on dismissal even if nothing was
    // pressed.
    _index = _playerData->IconIndex;
    for (const auto& avatar : widget().Avatars) {
        avatar->clicked.add<&AvatarSelectionWidgetController::onChosen>(*this);
    }
    widget().Close->OnClick.add<&AvatarSelectionWidgetController::close>(*this);
    show();
}

void AvatarSelectionWidgetController::onChosen(Button& avatar) {
    // The button's position in the array is the picture's number: the third button gives 2.
    _index =
        static_cast<int>(std::ranges::find(widget().Avatars, &avatar, &Ref<Button>::get) - widget().Avatars.begin());
    show();
}

void AvatarSelectionWidgetController::show() {
    // An index outside the set hides the ring and never reaches the array below.
    const bool isThere = _index >= 0 && _index < DefaultAvatarsSet::COUNT;
    widget().Choice->setActive(isThere);
    if (!isThere) return;
    const Vec3 place = widget().Avatars[static_cast<std::size_t>(_index)]->object().place.position;
    // Ring and medals lie in the same panel, so the position can be copied. The picture sits 2
    // above its medal's middle, and the ring follows it.
    widget().Choice->place.position = {place.x, place.y + 2, 0};
}

// Whoever is led elsewhere keeps what they have chosen, too.
void AvatarSelectionWidgetController::onWidgetDismissed(Widget&) {
    _postIconIndexSignal->dispatch({_index});
}

void registerAvatarDialog(WidgetPrefabs& widgets) {
    widgets.add<AvatarSelectionWidgetController>(enumName(WidgetName::DialogAvatarSelection), buildAvatars);
}

}  // namespace pyxa
