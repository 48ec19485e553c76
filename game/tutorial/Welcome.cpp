/*
 * Builds and drives two dialogs of a newcomer's start: a short title screen and a panel with their
 * first coins. Each pairs a build function, which lays out the objects and leaves references in
 * the widget, with a controller that fills them in and listens to the buttons. registerWelcome
 * ties the pairs to their names. No coins are granted here: the bonus dialog shows the configured
 * amount, sends coins flying and lets the meter catch up with a balance that exists already.
 */
#include "game/tutorial/Welcome.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/session/PlayerResources.h"
#include "app/session/PlayerSignals.h"
#include "app/session/ResourceParametersModel.h"
#include "core/ui/ScreenPositionsModel.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/ui/ParticlesView.h"
#include "engine/ui/Stage.h"
#include "game/tutorial/Glim.h"
#include "game/ui/DialogsSignals.h"
#include "game/ui/Ground.h"
#include "game/ui/WidgetName.h"

namespace pyxa {
namespace {

constexpr float coinsFlight = 1.3F, welcome = 4.5F;  // seconds

// Credits stays empty here; the amount is written in onCreated, which also connects PlayButton.
// Both references must therefore be set by the time the controller is created.
void buildWelcomeBonus(SceneObject& dialog) {
    auto& bonus = dialog.add<WelcomeBonusWidget>();
    SceneObject& panel = Skin::addPanel(bonus, "WELCOME!", {900, 480});
    Skin::addImage(panel, "store/glow", {150, 30}, {620, 330});
    TextStyle text = Skin::plain(25);
    text.width = 470;
    Skin::addText(panel, "Your first coins are on the house.", {150, 122}, {470, 40}, text);
    bonus.Credits = Skin::addText(panel, "", {150, 48}, {540, 100}, Skin::golden(84));
    Skin::addImage(panel, "store/heap", {150, -66}, {274, 132});
    bonus.PlayButton = Skin::addButton(panel, "PLAY NOW", {150, -166}, {300, 96});
    bonus.PlayButton->object().getOrAdd<Button>().answersEscape = true;
    bonus.PlayButton->highlight(true);
    Glim::build(panel, {-330, 20}).object().place.scale = {0.88F, 0.88F, 1};
}

void buildWelcome(SceneObject& dialog) {
    auto& screen = dialog.add<WelcomeWidget>();
    Skin::addShroud(dialog, 0.45F);
    Skin::addImage(addGround(dialog), "world/rays", {}, {1280, 720});
    SceneObject& content = Skin::addObject(dialog, "Content", {}, {1280, 720});
    screen.Content = content;
    Skin::addImage(content, "logo", {0, 66}, {560, 336});
    SceneObject& ribbon = Skin::addImage(content, "ribbon", {0, -170}, {620, 112}, {{"main", "#d3124a"}}).object();
    Skin::addText(ribbon, "WELCOME!", {0, 11}, {450, 70}, Skin::golden(52));
    addParticles(Skin::addObject(content, "Confetti", {0, 60}, {}), "confetti").play();
    screen.TapArea = Skin::addTapArea(dialog);
}

}  // namespace

// The configured amount, for the label and the analytics. The meter is given the real balance from
// PlayerResources instead.
std::int64_t WelcomeBonusController::credits() const {
    return _parameters->getResourceParameters<std::int64_t>("starting_credits.credits");
}

// The purse fills when the coins reach it.
void WelcomeBonusController::onCreated() {
    widget().Credits->setText(StringUtil::getPriceFormat(credits()));
    widget().PlayButton->OnClick.add<&WelcomeBonusController::play>(*this);
    // Carries no amounts, just the kind of change; the balance follows from play() when the coins
    // have landed.
    _creditsChangedSignal->dispatch({.ChangeType = ChangeType::FirstUpdate});
    if (!_analytics) return;
    _analytics->postPopUpEvent({.popup_id = "welcome_bonus",
                                .popup_source = "tutorial",
                                .trigger_id = "login",
                                .buttons = {"PLAY NOW"},
                                .pressed = 0});
}

void WelcomeBonusController::play() {
    // Runs up to 1.3 seconds after the press, when this dialog has been dismissed. So it captures
    // the two services it needs and not the controller, and they must outlive the flight.
    const auto fill = [resources = _resources.get(), changed = _creditsChangedSignal.get()] {
        // Read on arrival and not at the press, so a balance that changes during the flight is
        // shown as it is by then.
        const std::int64_t credits = resources->getCredits();
        changed->dispatch({0, credits, credits, ChangeType::Rolling});
    };
    // The start is taken from the button's place on the screen, so this has to come before the
    // dialog is dismissed.
    _showCoinsTrailSignal->dispatch({Stage::current().toScreen(widget().PlayButton->object()),
                                     _screenPositions->getPosition(ScreenPositionKey::TOP_BAR_CREDITS_COIN),
                                     coinsFlight, fill});
    if (_analytics) {
        _analytics->postBonusCollect({.bonusSource = "welcome_bonus", .type = BonusCollectType::WELCOME_BONUS},
                                     {credits()});
    }
    widget().dismiss();
}

// Started when the widget is activated, so the 4.5 seconds count from then. A tap calls the same
// close() earlier.
Routine WelcomeController::show() {
    co_await seconds(welcome);
    close();
}

void registerWelcome(WidgetPrefabs& widgets) {
    widgets.add<WelcomeBonusController>(enumName(WidgetName::FTUEBonusNewPlayerPopup), buildWelcomeBonus);
    widgets.add<WelcomeController>(enumName(WidgetName::FTUEWelcomeVegasPopup), buildWelcome);
}

}  // namespace pyxa
