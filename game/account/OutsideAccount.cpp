/*
 * Links the player's account to a name they type, and switches to another account or logs out. A
 * login asks for the name and tries to link it through the server; if the name belongs to somebody
 * else, or has no key here while this account is named already, the player is offered a switch
 * instead. Switching and logging out don't change the running session: they store the next name,
 * or none, and reboot. The name is kept in the local data, and a generated key for it in a store
 * of its own.
 */
#include "game/account/OutsideAccount.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/session/PlayerCommands.h"
#include "app/session/PlayerDataModel.h"
#include "app/session/ResourceParametersModel.h"
#include "core/commands/CommandsExecutor.h"
#include "core/signals/FrameworkSignals.h"
#include "engine/base/Format.h"
#include "game/account/InputDialog.h"
#include "game/account/PlayerProfile.h"
#include "game/ui/Guards.h"
#include "game/ui/Question.h"
#include "platform/device/Global.h"
#include "slots/services/IAchievementSubsystem.h"

namespace pyxa {
namespace {

constexpr const char* CONNECTED = "fb_connected1";  // holds the name

ShowAlertArgs confirmation(std::string message, std::string yes) {
    return {.Message = std::move(message),
            .Type = AlertDialogType::PositiveNegative,
            .PositiveButtonText = std::move(yes),
            .Title = "SWITCH ACCOUNTS",
            .Symbol = "key",
            .DisplayOptions = WidgetDisplayOptions::Additive | WidgetDisplayOptions::Animated};
}

}  // namespace

std::string OutsideAccount::name() const {
    return _localData->get(CONNECTED, std::string());
}

bool OutsideAccount::bringsCoins() const {
    // Only a first link counts: once the account has a name, or where the reward is 0, there is
    // nothing to promise.
    return _playerData->FacebookID.empty() && _parameters->getResourceParameters<std::int64_t>("account_reward") > 0;
}

// Makes a key the first time a name is used and returns the same one ever after. It is saved
// before it is sent, because a later login under that name has to present it again.
LoginRequestData OutsideAccount::identity(const std::string& name) const {
    if (!_keys.exists(name)) {
        _keys.setOnce(name, newGuid());
        _keys.save();
    }
    return {.AuthProvider = LoginRequestData::ProvidersNames::FacebookId,
            .ProviderUID = name,
            .ProviderCredentials = _keys.get(name, std::string())};
}

void OutsideAccount::logIn(std::string origin) {
    // No refusal is given, so an invalid name can't be confirmed and brings no message. The origin
    // is copied into the function, which runs long after this call has returned.
    _uiManager->present(
        WidgetName::InputDialog, WidgetDisplayOptions::Stack,
        InputWidgetData{.Title = "LOG IN",
                        .Label = "Your account's name on this computer",
                        .IsValid = PlayerProfile::isName,
                        .Confirmed = [this, origin](const std::string& name) { start(logIn_co(name, origin)); }});
}

// Who is known by that name already goes on as who they are. Where nobody is, but this account has a name, that one may
// be misspelt: nobody should look in vain for their coins in a new account.
Routine OutsideAccount::logIn_co(std::string name, std::string origin) {
    const std::string& own = _playerData->FacebookID;
    // An account named "ann" that enters "bob" gets the question if "bob" has no key here.
    // Entering "ann" again, or any name while the account has none, goes straight to the link.
    // This must come before identity(), which would create the key.
    if (!own.empty() && own != name && !_keys.exists(name)) {
        co_return co_await offerSwitch(name, "There is no account of {0} yet. Log out of this one and open it?",
                                       "OPEN");
    }
    Guard screen = _guards->lockScreen();
    const auto link = _api->ask(calls::postLinkLogin, identity(name));
    co_await link;
    // Unlocked before the questions below, which the player has to be able to answer.
    screen.release();
    // Told apart before the general error, as this answer leads to an offer and not to an apology.
    const bool isSomebodyElse = link->result().Code == ResponseCodes::ErrorNotMergeable;
    if (isSomebodyElse) {
        co_await offerSwitch(name, "Log out of this account and switch to that of {0}?", "SWITCH");
    } else if (link->isError()) {
        co_await ask(*_uiManager, {.Message = "Oops, something went wrong. Please try again."});
    } else {
        // The stored name is what name() returns, the model's is what bringsCoins() and the next
        // login look at, so both are set.
        _localData->set(CONNECTED, name);
        _playerData->FacebookID = name;
        _playerData->setChanging();
        _achievementTrackSignal->dispatch({AchievementID::fb_connect, 1});
        if (_analytics) _analytics->postFacebookConnect(origin);
        _commands->execute<UpdateAllPlayerInfoCmd>(true);  // the house has a gift for them
    }
}

Routine OutsideAccount::offerSwitch(std::string name, std::string_view question, std::string yes) {
    const auto answer = ask(*_uiManager, confirmation(format(question, {name}), std::move(yes)));
    co_await answer;
    // A failed dialog or any other answer leaves everything as it is.
    if (!answer->isError() && answer->result() == AlertActionType::Positive) restart(name);
}

void OutsideAccount::logOut() {
    start(logOut_co());
}

Routine OutsideAccount::logOut_co() {
    const auto answer =
        ask(*_uiManager,
            confirmation(format("Log out of the account of {0}? You can come back at any time.", {name()}), "LOG OUT"));
    co_await answer;
    // An empty name stands for nobody being connected.
    if (!answer->isError() && answer->result() == AlertActionType::Positive) restart("");
}

// The next login is that of whoever plays now.
void OutsideAccount::restart(std::string_view name) {
    _localData->set(CONNECTED, std::string(name));
    // Written out before the reboot is signalled, so that the new start finds the name.
    _localData->save();
    _rebootSignal->dispatch();
}

}  // namespace pyxa
