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

class GameOptionsSubsystem;
class IPlayerResources;
class IPyxaUIManager;
class OutsideAccount;
class PlayerDataModel;
class PlayerProfile;
class SessionInfoModel;
class VipTierConfig;

// Who the player is, what they hear, and whom they can ask.
class SettingsWidget : public BasicCanvasWidget {
public:
    Ref<Image> Avatar, Gem, Sound, Music;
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
    void close() { widget().dismiss(); }

    Inject<CreditsChangedSignal> _creditsChangedSignal{this};
    Inject<GameOptionsSubsystem> _options{this};
    Inject<IPlayerResources> _resources{this};
    Inject<IPyxaUIManager> _uiManager{this};
    Inject<OutsideAccount> _account{this, InjectionObligationType::Optional};
    Inject<PlayerDataModel> _playerData{this};
    Inject<PlayerProfile> _profile{this};
    Inject<SessionInfoModel> _sessionInfo{this};
    Inject<ShowStoreSignal> _showStoreSignal{this};
    Inject<VipTierConfig> _vipTiers{this};
};

void registerSettingsDialog(WidgetPrefabs& widgets);

}  // namespace pyxa
