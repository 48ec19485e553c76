/*
 * Brings the account's parts into the game. A small service puts the settings button in the top
 * bar, and one function adds the account services to a context layer and has the dialogs
 * registered with the widget prefabs. Nothing is opened here until the button is pressed. From
 * then on dialogs are presented by their WidgetName, so whoever presents one needs no knowledge of
 * the code that builds it.
 */
#include "game/account/AccountScreens.h"

#include "app/session/ContextLayer.h"
#include "core/ui/Skin.h"
#include "engine/ui/Pictures.h"
#include "game/account/AvatarDialog.h"
#include "game/account/Consent.h"
#include "game/account/EmailPrompt.h"
#include "game/account/HouseText.h"
#include "game/account/InputDialog.h"
#include "game/account/PlayerProfile.h"
#include "game/account/SettingsDialog.h"
#include "game/topbar/TopBar.h"
#include "game/ui/PyxaUISubsystem.h"

namespace pyxa {
namespace {

class SettingsButton : public Service {
    void construct() override {
        SceneObject& place = _topBar->addPlace("Settings", TopBar::AtSettings, {44, 47}, "SETTINGS");
        addPicture(place, "button", {{"main", Skin::BLUE}});
        Skin::addImage(place, "icon", {0, 2}, {26, 26}, {{"role", "settings"}});
        place.add<Button>().clicked.add<&SettingsButton::open>(*this);
    }
    void open(Button&) {
        using enum WidgetDisplayOptions;
        // Goes by the name alone; the service keeps no hold on the dialog and doesn't wait for it.
        _uiManager->present(WidgetName::DialogSettings, Animated | Stack);
    }

    Inject<PyxaUISubsystem> _uiManager{this};
    Inject<TopBar> _topBar{this};
};

}  // namespace

void addAccountScreens(ContextLayer& layer, WidgetPrefabs& widgets) {
    layer.add<PlayerProfile>();
    layer.add<EmailPrompt>();
    layer.add<SettingsButton>();
    registerSettingsDialog(widgets);
    registerInputDialog(widgets);
    registerAvatarDialog(widgets);
    registerConsent(widgets);
    registerHouseText(widgets);
}

}  // namespace pyxa
