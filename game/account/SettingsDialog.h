/*
 * Declares the settings dialog in two halves: a widget that only holds references to its parts,
 * and a controller that fills them and answers taps. The builder in the .cpp file must set the
 * references before the controller's onCreated() runs, since it uses them without tests.
 */
#pragma once
#include "app/session/PlayerSignals.h"
#include "app/session/ShellSignals.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/WidgetController.h"
#include "core/ui/WidgetPrefabs.h"
#include "engine/ui/Image.h"
#include "game/account/HouseText.h"

namespace pyxa {

// Who the player is, what they hear, and whom they can ask.
class SettingsWidget : public BasicCanvasWidget {
public:
    // Sound and Music are the pictures of the levers; the buttons that turn them are SoundSwitch
    // and MusicSwitch.
    Ref<Image> Avatar, Gem, Sound, Music;
    // LogIn is the text of the Account button, not a control of its own.
    Ref<Label> Tier, Name, Coins, Player, Email, LogIn;
    Ref<ButtonWidget> Close, EditAvatar, EditName, EditEmail, Copy, SoundSwitch, MusicSwitch, Balance, Delete, Account,
        VIP;
    Ref<ButtonWidget> Help, Write, Terms, Privacy;
};

class SettingsWidgetController : public WidgetController<SettingsWidget> {
    void onCreated() override;
    void fill();
    void onCreditsChanged(const CreditsChangeArgs&) { fill(); }  // such as by the gift for logging in
    void showSwitches();
    void copyPlayer();
    void editName();
    void editEmail();
    void chooseAvatar();
    void showBenefits();
    void switchSound();
    void switchMusic();
    void openStore();
    void deleteAccount();
    void changeAccount();
    void openHelp() { readHelp(*_uiManager); }
    void openTerms() { readTerms(*_uiManager); }
    void openPrivacy() { readPrivacy(*_uiManager); }

    Inject<CreditsChangedSignal> _creditsChangedSignal{this};
    Inject<class GameOptionsSubsystem> _options{this};
    Inject<class PlayerResources> _resources{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    // May be null, so test it before use unless the Account link, hidden in that case, was what
    // led there.
    Inject<class OutsideAccount> _account{this, InjectionObligationType::Optional};
    Inject<class PlayerDataModel> _playerData{this};
    Inject<class PlayerProfile> _profile{this};
    Inject<class SessionInfoModel> _sessionInfo{this};
    Inject<ShowStoreSignal> _showStoreSignal{this};
    Inject<class VipTierConfig> _vipTiers{this};
};

void registerSettingsDialog(WidgetPrefabs& widgets);

}  // namespace pyxa
