/*
 * Shows the house rules to a player who hasn't agreed yet and holds the command back until the
 * dialog is gone. The command decides whether to ask, presents the dialog, waits for its dismissal
 * and then records the consent as a stat. The controller merely dismisses the dialog, reports the
 * press and opens the texts, so the two meet in the dismissal alone.
 */
#include "game/account/Consent.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/session/IStatsService.h"
#include "app/session/LoadingMonitor.h"
#include "app/session/StatsKeys.h"
#include "core/presentation/UIUtility.h"
#include "core/ui/Skin.h"
#include "engine/run/Run.h"
#include "game/account/HouseText.h"
#include "game/ui/PyxaUISubsystem.h"

namespace pyxa {
namespace {

constexpr const char* question =
    "Here are the rules of the house, and what it keeps about you. By playing you agree to both.";

void buildConsent(SceneObject& dialog) {
    auto& consent = dialog.add<ConsentWidget>();
    SceneObject& panel = Skin::addPanel(consent, "WELCOME", {740, 470});
    Skin::addImage(panel, "symbol", {-234, 70}, {170, 170}, {{"role", "lantern"}, {"main", "#f0a010"}});
    TextStyle style = Skin::plain(27);
    style.width = 430;
    Skin::addText(panel, question, {94, 96}, {430, 130}, style);
    consent.Terms = Skin::addButton(panel, "TERMS", {-9, -18}, {205, 66}, "#4a2a98");
    consent.Privacy = Skin::addButton(panel, "PRIVACY", {207, -18}, {205, 66}, "#4a2a98");
    consent.Accept = Skin::addButton(panel, "ACCEPT & PLAY", {0, -145}, {400, 100});
}

}  // namespace

void ConsentWidgetController::onCreated() {
    widget().Accept->OnClick.add<&ConsentWidgetController::accept>(*this);
    widget().Terms->OnClick.add<&ConsentWidgetController::openTerms>(*this);
    widget().Privacy->OnClick.add<&ConsentWidgetController::openPrivacy>(*this);
}

// Dismissing is what ShowGDPRCmd waits for, and it writes the stat. It comes before the check for
// analytics, which is optional, so the player gets on without it too.
void ConsentWidgetController::accept() {
    widget().dismiss();
    if (!_analytics) return;
    // The pressed value is a position in the list of buttons, here the first.
    _analytics->postPopUpEvent({.popup_id = "gdpr_compliance_popup",
                                .popup_source = "gdpr_compliance_popup",
                                .trigger_id = "login",
                                .buttons = {"accept_and_play"},
                                .pressed = 0});
}

void ConsentWidgetController::openTerms() {
    // The consent dialog isn't dismissed for this, so the command goes on waiting while the player
    // reads.
    readTerms(*_uiManager);
}

void ConsentWidgetController::openPrivacy() {
    readPrivacy(*_uiManager);
}

// Who couldn't be asked plays all the same, and is asked the next time. Where nobody plays, nobody can agree.
Routine ShowGDPRCmd::execAsync() {
    // Leaves before the loading monitor's flag is touched, so there is nothing to reset here.
    if (_stats->getStat(StatsKeys::GDPR_ACCEPTED) > 0 || !Run::current().hasPlayer) co_return;
    using enum WidgetDisplayOptions;
    // Stays set for as long as the dialog is being opened or is open.
    _loadingMonitor->IsPlayerAsked = true;
    const auto dialog = _uiManager->present(WidgetName::GDPR, Additive | Animated);
    co_await dialog;
    if (!dialog->isError()) {
        // The first wait ended when the dialog was there; this one ends when it is gone.
        co_await waitForWidgetDismissed(dialog->result());
        _stats->postStat(StatsKeys::GDPR_ACCEPTED, POSTStatOperation::set, 1);
    }
    // Reached after a failed dialog as well, or the monitor would go on believing that the player
    // is being asked.
    _loadingMonitor->IsPlayerAsked = false;
}

void registerConsent(WidgetPrefabs& widgets) {
    widgets.add<ConsentWidgetController>(enumName(WidgetName::GDPR), buildConsent, UIUtility::SYSTEM_DIALOGS_LAYER);
}

}  // namespace pyxa
