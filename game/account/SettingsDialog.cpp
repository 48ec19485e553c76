/*
 * Builds the settings dialog and connects it to the services behind it. buildSettings lays out the
 * panel and stores the parts that change or can be tapped in a SettingsWidget; the controller then
 * fills them and attaches its handlers in onCreated. What is shown is read afresh from the
 * services by fill() and showSwitches(), and the controller keeps no copy of it. Editing goes
 * through an input dialog to PlayerProfile, whose changes come back by way of the player's data.
 */
#include "game/account/SettingsDialog.h"

#include "app/session/PlayerDataModel.h"
#include "app/session/PlayerResources.h"
#include "app/session/SessionInfoModel.h"
#include "core/ui/Skin.h"
#include "core/utility/Clipboard.h"
#include "core/utility/StringUtil.h"
#include "engine/ui/Pictures.h"
#include "game/account/AvatarDialog.h"
#include "game/account/InputDialog.h"
#include "game/account/OutsideAccount.h"
#include "game/account/PlayerProfile.h"
#include "game/topbar/VipLook.h"
#include "game/ui/DefaultAvatarsSet.h"
#include "game/ui/GameOptionsSubsystem.h"
#include "game/ui/PyxaUISubsystem.h"
#include "platform/device/Global.h"

namespace pyxa {

using enum WidgetDisplayOptions;

namespace {

constexpr const char *VIOLET = "#7a2be8", *PAGE = "#8a1fc0", *QUIET = "#4a2a98";
// Used both for the avatar's place in the layout and for the picture drawn in fill(), so that the
// two fit without scaling.
constexpr float avatarSize = 126;

// The colour is applied only if the style has no visible bottom colour. A style that brings one
// keeps its own look, and the argument is ignored.
TextStyle leftward(TextStyle style, std::uint32_t color = 0xffffff) {
    style.align = TextStyle::Align::Left;
    if (style.bottom.a == 0) style.color = Color::hex(color);
    return style;
}

// Returns the label for the value, still empty; the title never changes and isn't kept. The value
// is 200 wide around x = 101 and so ends at 201, which leaves room for the 40 wide button that
// addPerson puts around 234, from 214 on.
Label& addLine(SceneObject& panel, std::string_view title, float y) {
    Skin::addText(panel, title, {-33, y}, {72, 20}, leftward(Skin::plain(13.5F), 0xd0b0ff));
    return Skin::addText(panel, "", {101, y}, {200, 26}, leftward(Skin::plain(19)));
}

void addPerson(SettingsWidget& settings, SceneObject& panel) {
    Skin::addImage(panel, "box", {0, 126}, {526, 222});
    Skin::addImage(panel, "world/medal", {-169, 142}, {156, 162}, {{"main", Skin::BLUE}});
    // Has no picture yet: fill() draws it.
    settings.Avatar = Skin::addObject(panel, "Avatar", {-169, 145}, {avatarSize, avatarSize}).add<Image>();
    settings.EditAvatar = Skin::addIconButton(panel, "edit", {-108, 198}, 40, VIOLET);
    SceneObject& tier = Skin::addImage(panel, "world/pill", {-169, 60}, {128, 36}, {{"main", "#a01040"}}).object();
    tier.name = "Tier";
    // The whole pill is the button. Gem and tier name are its children, so their positions count
    // from the pill's middle and they move along with it.
    settings.VIP = tier.add<ButtonWidget>();
    settings.Gem = Skin::addObject(tier, "Gem", {-47, 0}, {28, 28}).add<Image>();
    settings.Tier = Skin::addText(tier, "", {11, 0}, {84, 22}, Skin::plain(15));

    settings.Name = Skin::addText(panel, "", {67, 194}, {272, 46}, leftward(Skin::golden(34)));
    settings.EditName = Skin::addIconButton(panel, "edit", {234, 194}, 40, VIOLET);
    settings.Coins = addLine(panel, "COINS", 142);
    settings.Balance = Skin::addIconButton(panel, "plus", {234, 142}, 40, Skin::GREEN);
    settings.Player = addLine(panel, "PLAYER", 100);
    settings.Copy = Skin::addIconButton(panel, "copy", {234, 100}, 40, VIOLET);
    settings.Email = addLine(panel, "EMAIL", 58);
    settings.EditEmail = Skin::addIconButton(panel, "edit", {234, 58}, 40, VIOLET);
}

ButtonWidget& addSwitch(SceneObject& panel, std::string_view title, std::string_view icon, float x, Ref<Image>& lamp) {
    Skin::addImage(panel, "box", {x, -45}, {257, 88});
    Skin::addImage(panel, "icon", {x - 96, -45}, {34, 34}, {{"role", std::string(icon)}});
    Skin::addText(panel, title, {x - 34, -45}, {80, 26}, leftward(Skin::plain(18)));
    SceneObject& lever = Skin::addObject(panel, std::string(title), {x + 59, -45}, {120, 58});
    lamp = lever.add<Image>();
    return lever.add<ButtonWidget>();
}

ButtonWidget& addPage(SceneObject& panel, std::string_view title, std::string_view icon, Vec2 at, const char* color) {
    // The button gets no text of its own, because the title has to stand to the right of the icon.
    ButtonWidget& button = Skin::addButton(panel, "", at, {267, 78}, color);
    Skin::addImage(button.object(), "icon", {-92, 3}, {32, 32}, {{"role", std::string(icon)}});
    Skin::addText(button.object(), title, {18, 4}, {170, 40}, Skin::plain(22));
    return button;
}

ButtonWidget& addLink(SceneObject& panel, std::string_view text, Vec2 at, std::uint32_t color) {
    Label& link = Skin::addText(panel, text, at, {130, 30}, leftward(Skin::plain(15.5F), color));
    // Makes the text itself answer to taps, as there is no button picture behind it. The same is
    // done in onCreated for name and email.
    link.takesPointer = true;
    return link.object().add<ButtonWidget>();
}

void buildSettings(SceneObject& dialog) {
    auto& settings = dialog.add<SettingsWidget>();
    Skin::addShroud(dialog);
    SceneObject& panel = Skin::addImage(dialog, "page", {}, {578, 662}, {{"main", PAGE}}).object();
    settings.Content = panel;
    Skin::addImage(panel, "icon", {-191, 287}, {44, 44}, {{"role", "settings"}});
    Skin::addText(panel, "SETTINGS", {30, 286}, {374, 60}, leftward(Skin::golden(36)));
    addPerson(settings, panel);
    settings.SoundSwitch = addSwitch(panel, "SOUND", "sound", -134.5F, settings.Sound);
    settings.MusicSwitch = addSwitch(panel, "MUSIC", "music", 134.5F, settings.Music);
    settings.Help = addPage(panel, "HELP", "help", {-133.5F, -146}, Skin::BLUE);
    settings.Write = addPage(panel, "WRITE TO US", "mail", {133.5F, -146}, Skin::BLUE);
    settings.Terms = addPage(panel, "TERMS", "info", {-133.5F, -226}, QUIET);
    settings.Privacy = addPage(panel, "PRIVACY", "lock", {133.5F, -226}, QUIET);
    settings.Delete = addLink(panel, "Delete account", {-158, -290}, 0xff9ab0);
    settings.Account = addLink(panel, "Log in", {0, -290}, 0xd0b0ff);
    // The label sits on the same object as the button. It is kept apart so that fill() can change
    // its words once somebody has logged in.
    settings.LogIn = settings.Account->object().get<Label>();
    Skin::addText(panel, std::string("VERSION ") + AppInfo::Version, {158, -290}, {130, 24},
                  Skin::plain(13.5F, 0xc8b0f0, TextStyle::Align::Right));
    settings.Close = Skin::addCloseButton(panel);
}

}  // namespace

void SettingsWidgetController::onCreated() {
    using Self = SettingsWidgetController;
    SettingsWidget& settings = widget();
    // Everything is filled in before the first listener is added, so the dialog doesn't depend on
    // a signal to show its first values.
    fill();
    showSwitches();
    // Brings a changed name or email onto the page when the player's data reports it; the edit
    // handlers themselves redraw nothing.
    _playerData->onChanged.add<&Self::fill>(*this);
    _creditsChangedSignal->addListener<&Self::onCreditsChanged>(*this);
    settings.Close->OnClick.add<&Self::close>(*this);
    settings.EditAvatar->OnClick.add<&Self::chooseAvatar>(*this);
    // Avatar, name and email can be tapped as well as the pencils beside them, and both ways lead
    // to the same handler.
    settings.Avatar->object().add<ButtonWidget>().OnClick.add<&Self::chooseAvatar>(*this);
    settings.EditName->OnClick.add<&Self::editName>(*this);
    settings.EditEmail->OnClick.add<&Self::editEmail>(*this);
    settings.Name->takesPointer = settings.Email->takesPointer = true;
    settings.Name->object().add<ButtonWidget>().OnClick.add<&Self::editName>(*this);
    settings.Email->object().add<ButtonWidget>().OnClick.add<&Self::editEmail>(*this);
    settings.Copy->OnClick.add<&Self::copyPlayer>(*this);
    settings.VIP->OnClick.add<&Self::showBenefits>(*this);
    settings.Balance->OnClick.add<&Self::openStore>(*this);
    // Decided once, when the dialog is made; fill() doesn't look at it again.
    settings.Balance->showOrHide(_playerData->hasPurse());
    settings.SoundSwitch->OnClick.add<&Self::switchSound>(*this);
    settings.MusicSwitch->OnClick.add<&Self::switchMusic>(*this);
    settings.Delete->OnClick.add<&Self::deleteAccount>(*this);
    settings.Account->OnClick.add<&Self::changeAccount>(*this);
    settings.Help->OnClick.add<&Self::openHelp>(*this);
    settings.Terms->OnClick.add<&Self::openTerms>(*this);
    settings.Privacy->OnClick.add<&Self::openPrivacy>(*this);
    // Bound to the profile directly, as the controller has nothing to add.
    settings.Write->OnClick.add<&PlayerProfile::writeToSupport>(*_profile);
    if (_profile->supportAddress().empty()) {
        settings.Write->showOrHide(false);
        // HELP is left alone in its row, so it moves from -133.5 to the middle.
        settings.Help->object().place.position.x = 0;
    }
}

// Runs at the start and again on each change of the player's data or credits, so it may only set
// values and must not add objects or listeners.
void SettingsWidgetController::fill() {
    SettingsWidget& settings = widget();
    // The tier is worked out anew each time, and gem and tier name both come from the same
    // VipLook, so they can't disagree.
    const VipLook& tier = VipLook::of(_playerData->getCurrentTier(*_resources, *_vipTiers));
    settings.Avatar->picture = DefaultAvatarsSet::draw(_playerData->IconIndex, avatarSize);
    settings.Gem->picture = drawPicture("symbol", {28, 28}, {{"role", tier.role}});
    settings.Tier->setText(tier.name);
    settings.Name->setText(_profile->name());
    settings.Coins->setText(StringUtil::getPriceFormat(_resources->getCredits()));
    settings.Player->setText(_sessionInfo->PID);
    settings.Email->setText(_profile->email());
    // Where there is no outside account the link is hidden. changeAccount() relies on this, for it
    // uses _account without a test.
    settings.Account->showOrHide(_account.get() != nullptr);
    if (_account && !_account->name().empty()) settings.LogIn->setText("Log out");
}

void SettingsWidgetController::showSwitches() {
    // Draws from the options as they are now, so the levers show what was really set and not what
    // was tapped.
    const auto draw = [](bool isOn) { return drawPicture("switch", {120, 58}, {{"on", isOn ? "1" : "0"}}); };
    widget().Sound->picture = draw(_options->sound());
    widget().Music->picture = draw(_options->music());
}

void SettingsWidgetController::switchSound() {
    // The option is set first, because showSwitches() reads it back.
    _options->setSound(!_options->sound());
    showSwitches();
}

void SettingsWidgetController::switchMusic() {
    _options->setMusic(!_options->music());
    showSwitches();
}

void SettingsWidgetController::copyPlayer() {
    Clipboard::copy(_sessionInfo->PID);
    // The lambda captures nothing, and label and id come in as parameters: those are copied into
    // the coroutine and last through the wait, while captures would be gone with the lambda after
    // this statement. The id put back is the one that was copied.
    start([](Ref<Label> player, std::string id) -> Routine {
        player->setText("COPIED");
        co_await seconds(1);
        player->setText(id);
    }(widget().Player, _sessionInfo->PID));
}

void SettingsWidgetController::editName() {
    // The callback holds the profile and not this controller, so it needs nothing of the settings
    // dialog when the answer comes. A guest starts from the name they are shown, such as "Guest
    // AB3F". Length and validity are checked by the input dialog with the rules given here, since
    // changeName() doesn't check them.
    _uiManager->present(WidgetName::InputDialog, Stack,
                        InputWidgetData{.Title = "PROFILE NAME",
                                        .Label = "Name",
                                        .StartValue = _profile->name(),
                                        .ReportedAs = "edit_name",
                                        .Longest = PlayerProfile::longestName,
                                        .IsValid = PlayerProfile::isName,
                                        .Confirmed = [profile = _profile.get()](const std::string& name) {
                                            profile->changeName(name);
                                        }});
}

void SettingsWidgetController::editEmail() {
    // Works like editName(), but sets no Longest. A player without an address starts with an empty
    // field, which isEmail refuses as an answer.
    _uiManager->present(WidgetName::InputDialog, Stack,
                        InputWidgetData{.Title = "EMAIL",
                                        .Label = "Email",
                                        .StartValue = _profile->email(),
                                        .ReportedAs = "edit_mail",
                                        .IsValid = PlayerProfile::isEmail,
                                        .Confirmed = [profile = _profile.get()](const std::string& email) {
                                            profile->changeEmail(email);
                                        }});
}

void SettingsWidgetController::chooseAvatar() {
    _uiManager->present(WidgetName::DialogAvatarSelection, Animated | Additive);
}

void SettingsWidgetController::showBenefits() {
    _uiManager->present(WidgetName::DialogVIPBenefits, Animated | Additive);
}

void SettingsWidgetController::openStore() {
    // The dialog is told to close before the store is asked for. The signal is still read from
    // this controller afterwards, so close() must not destroy it on the spot.
    close();
    _showStoreSignal->dispatch({.Origin = "SETTINGS", .Trigger = PurchaseTrigger::manual});
}

void SettingsWidgetController::deleteAccount() {
    // Both questions and the waiting belong to the profile, which carries on by itself.
    _profile->deleteAccount();
}

void SettingsWidgetController::changeAccount() {
    // An empty name means that the guest is playing. This is the same test by which fill() chooses
    // the link's words, and the two must stay alike, or "Log out" would log in.
    if (_account->name().empty()) {
        _account->logIn("settings");
    } else {
        _account->logOut();
    }
}

void registerSettingsDialog(WidgetPrefabs& widgets) {
    // The name must be that of DialogSettings in WidgetName, by which the dialog is looked up when
    // it is presented.
    widgets.add<SettingsWidgetController>(enumName(WidgetName::DialogSettings), buildSettings);
}

}  // namespace pyxa
