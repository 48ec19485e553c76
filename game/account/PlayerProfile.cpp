/*
 * Gives the player's name and address from the session's data, sends changes to the server, writes
 * letters to support and deletes the account. Each change runs through one coroutine, change(),
 * which touches the local record once the server has agreed. Deletion is a longer coroutine: two
 * questions, the request under a locked screen, then clearing the stored data and a reboot.
 * Analytics and the outside account are optional services, so both are tested before use.
 */
#include "game/account/PlayerProfile.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/session/ResourceParametersModel.h"
#include "app/session/SessionInfoModel.h"
#include "core/commands/CmdErrorCodes.h"
#include "core/logging/LogMan.h"
#include "core/signals/FrameworkSignals.h"
#include "core/utility/StringUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "game/account/OutsideAccount.h"
#include "game/ui/PyxaUISubsystem.h"
#include "platform/device/Global.h"
#include "platform/device/MailPlugin.h"
#include "platform/device/OpenUDID.h"
#include "platform/store/LocalDataService.h"

namespace pyxa {
namespace {

// How soon the letter should be read.
std::string_view priority(std::int32_t spent) {
    // The bounds are strict at the top: 10'000 still gets "[!!] " and 5000 gets "[!] ". Below 1
    // there is no mark, and the subject begins with its own words.
    return spent > 10'000 ? "[!!!] " : spent > 5000 ? "[!!] " : spent >= 1 ? "[!] " : "";
}

}  // namespace

std::string PlayerProfile::name() const {
    // The name in the player's record wins over the one they logged in with.
    if (!_playerData->Name.empty()) return _playerData->Name;
    if (_account && !_account->name().empty()) return _account->name();
    // A guest is told apart by the start of their id: "ab3f92" gives "Guest AB3F". An id shorter
    // than four characters is taken whole. Only a to z are raised, whatever the locale.
    std::string sign = _sessionInfo->PID.substr(0, 4);
    std::ranges::transform(sign, sign.begin(), [](char c) { return c >= 'a' && c <= 'z' ? c - 'a' + 'A' : c; });
    return "Guest " + sign;
}

std::string PlayerProfile::email() const {
    // An address the player typed in goes before the one that came with the account; with neither,
    // the result is empty.
    return _playerData->CustomEmail.empty() ? _playerData->Email : _playerData->CustomEmail;
}

bool PlayerProfile::isName(std::string_view text) {
    return !text.empty();
}

// Only a letter would tell whether there is such an address, so any is taken that could be one. "ann@example" lacks its
// end.
bool PlayerProfile::isEmail(std::string_view text) {
    const std::size_t at = text.find('@');
    // The order matters: with no '@' at all the first test ends the check before at + 1 is used.
    if (at == text.npos || text.find('@', at + 1) != text.npos || text.find_first_of(" \t\"(),:;<>[\\]") != text.npos)
        return false;
    // Dots may stand only singly and between other characters, so "ann..lee", ".ann" and "ann."
    // are refused on either side of the '@'.
    const auto isPart = [](std::string_view part) {
        return !part.empty() && part.front() != '.' && part.back() != '.' && part.find("..") == part.npos;
    };
    const std::string_view domain = text.substr(at + 1);
    const std::size_t dot = domain.rfind('.');
    // The end needs two characters after its dot: "example.com" gives 11 - 7 = 4 and passes,
    // "example.c" gives 9 - 7 = 2 and doesn't. The test for npos must come before the subtraction,
    // which would otherwise wrap round and let "example" through.
    return isPart(text.substr(0, at)) && isPart(domain) && dot != domain.npos && domain.size() - dot > 2;
}

void PlayerProfile::changeName(std::string name) {
    // The text isn't checked here; the settings dialog hands isName to its input dialog for that.
    // The member pointer tells change() which string of the record to write.
    start(change(_api->ask(calls::postChangeName, {name}), &Record::Name, name));
}

void PlayerProfile::changeEmail(std::string email) {
    // Goes to CustomEmail and leaves Email alone, so email() prefers the new address from then on.
    start(change(_api->ask(calls::postChangeEmail, {email}), &Record::CustomEmail, email));
}

// The parameters are taken by value because they must live in the coroutine until the reply comes,
// long after the caller has returned.
Routine PlayerProfile::change(std::shared_ptr<Operation<BaseResponseData>> reply, std::string Record::* field,
                              std::string text) {
    co_await reply;
    // On failure the record still holds the old text, so there is nothing to take back.
    if (reply->isError()) {
        LogMan::getClassLogger<PlayerProfile>().e("The player's change wasn't taken: {0}", {reply->error()});
        co_await ask(*_uiManager, {.Message = "Oops, something went wrong. Please try again."});
        co_return;
    }
    (*_playerData).*field = text;
    _playerData->setChanging();
    if (_analytics) _analytics->postUserDetails(false);
}

// Who has spent much has a host of their own.
std::string PlayerProfile::supportAddress() const {
    const auto address = [this](const char* id) { return _parameters->getResourceParameters<std::string>(id); };
    // A big spender for whom no separate address is configured falls back to the common one. If
    // that is empty as well, the settings dialog hides its button for writing.
    const std::string own = _playerData->isVIPSpent() ? address("pages.vip_support") : "";
    return own.empty() ? address("pages.support") : own;
}

void PlayerProfile::writeToSupport() const {
    write(supportAddress(),
          std::string(priority(_playerData->TotalSpendUSD)) + "Subject:", "Please explain your issue:");
}

// The letter begins with what the house needs to know.
void PlayerProfile::write(const std::string& address, std::string_view subject, std::string_view request) const {
    // The name is taken straight from the record, not from name(), so a player without one leaves
    // this field blank.
    const std::string about =
        format("BuildVersion: {0}  PlayerID: {1}  DeviceModel: {2}  PlayerName: {3}  NumericID: {4}",
               {AppInfo::Version, _sessionInfo->PID, Global::deviceModel(), _playerData->Name,
                std::to_string(_playerData->NumericID)});
    MailPlugin::sendMail(
        address, subject,
        format("Please don`t delete this info: {0} {1}{2}", {about, Global::LineBreak, std::string(request)}));
}

void PlayerProfile::deleteAccount() {
    start(deleteAccount_co());
}

Routine PlayerProfile::deleteAccount_co() {
    if (!co_await mayDelete("Delete your account? Coins, levels and gifts are lost.",
                            {.popup_id = "warning_popup", .trigger_id = "profile_menu_button"}))
        co_return;
    // Only the second question is asked again after a failure. The loop ends when the player
    // declines or the server has deleted the account.
    for (bool isFirst = true;; isFirst = false) {
        if (!co_await mayDelete("This can't be undone. Delete it now?",
                                {.popup_id = "confirmation_popup", .trigger_id = "delete_button"}))
            co_return;
        if (_analytics) {
            // The user details are posted once, however often the deletion is tried.
            if (isFirst) _analytics->postUserDetails(true);
            _analytics->postPopUpEvent({.popup_id = "result_pop-up",
                                        .popup_source = "profile_menu",
                                        .trigger_id = "delete_button_final_button",
                                        .buttons = {"ok"},
                                        .pressed = 0});
        }
        // Set before the request goes out and taken back if it fails; after success it stays set
        // until the reboot.
        _sessionInfo->IsBeingDeleted = true;
        Guard screen = _guards->lockScreen();  // nobody plays on, or asks for it twice
        const auto deletion = _api->ask(calls::deleteUser);
        co_await deletion;
        // The lock has to go before the dialogs below, since each of them waits for the player's
        // tap.
        screen.release();
        if (!deletion->isError()) break;
        _sessionInfo->IsBeingDeleted = false;
        if (_analytics) {
            _analytics->postErrorEvent({.ErrorType = EventErrorType::ServerError,
                                        .ErrorCode = CmdErrorCodes::NETWORK_ERROR,
                                        .ErrorTitle = "Bad response from server",
                                        .ErrorMessage = deletion->error()});
        }
        co_await ask(*_uiManager, {.Message = "Oops, something went wrong. Please try again."});
    }
    // Who has logged in leaves the device to its guest, whose coins wait behind its id.
    const bool isGuest = !_account || _account->name().empty();
    // Without an OutsideAccount service the player counts as a guest, too.
    _localData->deleteAll(isGuest ? "" : OpenUDID::KEY);
    co_await ask(*_uiManager, {.Message = "Your account is deleted.", .IgnoreOutsideClick = true});
    // The reboot waits until the last message has been closed, or the player would never get to
    // read it.
    _rebootSignal->dispatch();
}

Task<bool> PlayerProfile::mayDelete(std::string question, PopUpAnalyticsData report) {
    using enum WidgetDisplayOptions;
    const auto answer = ask(*_uiManager, {.Message = std::move(question),
                                          .Type = AlertDialogType::PositiveNegative,
                                          .PositiveButtonText = "DELETE",
                                          .NegativeButtonText = "KEEP IT",
                                          .Title = "DELETE ACCOUNT",
                                          .Symbol = "heart",
                                          .DisplayOptions = Additive | Animated,
                                          .IgnoreOutsideClick = true,
                                          .IsGrave = true});
    co_await answer;
    // A dialog that ends in an error counts as a refusal, so nothing is deleted without a clear
    // yes.
    const bool mayDelete = !answer->isError() && answer->result() == AlertActionType::Positive;
    report.popup_source = "profile_menu";
    report.buttons = {"delete", "cancel"};
    // An index into the buttons named above: 0 is "delete", 1 is "cancel". The caller fills in
    // only the ids of the popup and its trigger.
    report.pressed = mayDelete ? 0 : 1;
    if (_analytics) _analytics->postPopUpEvent(report);
    co_return mayDelete;
}

}  // namespace pyxa
