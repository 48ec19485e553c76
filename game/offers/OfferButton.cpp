/*
 * Keeps one offer at a time behind a lobby button. Once the popups are configured, choose looks
 * for an offer whose time still runs, then for one to begin, and show builds the button and its
 * timer. When the timer finishes, the button goes and choose runs again. If every candidate has
 * been passed over, chooseLater fetches fresh triggers and returns to choose. _owner points into
 * the subsystem's list of popups, so that list must stay in place.
 */
#include "game/offers/OfferButton.h"

#include "app/api/IServerAPI.h"
#include "app/session/TimersManager.h"
#include "core/logging/LogMan.h"
#include "core/ui/Skin.h"
#include "core/utility/TimeUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "game/offers/DynamicPopupSubsystem.h"
#include "game/offers/PopupFilter.h"
#include "game/store/StoreModel.h"
#include "game/topbar/SignRow.h"

namespace pyxa {
namespace {

constexpr OfferButtonLook LOOKS[] = {{"special_offer", "OFFER", "symbol", "gift", "#b01fd0"},
                                     {"deal", "DEAL", "symbol", "diamond", "#0f8a9c"},
                                     {"todays_special", "TODAY", "offer/dish", "", "#d01c4c"},
                                     {"whats_hot_today", "HOT", "symbol", "flame", "#e0601c"}};
// The build stops if the keys here and in OFFER_BUTTONS differ in content or order, so a new look
// needs its entry in both.
static_assert(std::ranges::equal(LOOKS, OFFER_BUTTONS, {}, &OfferButtonLook::Key));

constexpr std::int64_t betweenQuestions = 3'600'000;  // milliseconds

}  // namespace

const OfferButtonLook* OfferButtonLook::find(std::string_view key) {
    const auto* look = std::ranges::find(LOOKS, key, &OfferButtonLook::Key);
    return look == std::end(LOOKS) ? nullptr : look;
}

void OfferButton::construct() {
    _popups->Configured.add<&OfferButton::onConfigured>(*this);
    _navigationMoveFinishedSignal->addListener<&OfferButton::onMoved>(*this);
}

// One whose time runs stays. Another one's begins when the casino has been told. What they sell may be known later.
Routine OfferButton::choose() {
    co_await until([this] { return _store->isValid(); });
    const std::int64_t now = _popups->now();
    for (DynamicPopupModel& popup : _popups->popUps()) {
        const DynamicPopupTriggersData* trigger = triggerOf(popup);
        // An end of 0 means that the time hasn't begun: now < 0 fails and the popup is left to the
        // second pass.
        if (trigger && now < trigger->OfferButtonEndAt && _filter->isSound(popup)) co_return show(popup, *trigger);
    }
    const auto offers = _filter->choose(_popups->popUps(), {TriggerType::offer_button}, now);
    for (DynamicPopupModel* popup : offers) {
        DynamicPopupTriggersData& trigger = *triggerOf(*popup);
        // Any end but 0 belongs to a time that has run out or to an offer that the first pass
        // turned down.
        if (trigger.OfferButtonEndAt != 0) continue;
        if (trigger.OfferButtonHasTimer) {
            // trigger points into popup.Triggers and is used again after the wait, so these must
            // not be replaced meanwhile. chooseLater, which does replace them, is started only at
            // the end of choose.
            const auto reply =
                _api->ask(calls::dynamicPopups, {}, popup->ID, DynamicPopupActionRequestData::ACTION_START);
            co_await reply;
            if (reply->isError() || !reply->result().Data) {
                LogMan::getClassLogger<OfferButton>().w("The time of {0} doesn't begin: {1}",
                                                        {popup->ID, reply->error()});
                co_return;
            }
            trigger.OfferButtonEndAt = reply->result().Data->OfferButtonEndAt;
        }
        co_return show(*popup, trigger);
    }
    if (!offers.empty()) start(chooseLater());
}

// All of them rest, and only the casino knows until when. Whoever leaves the game open finds the next one there, too.
Routine OfferButton::chooseLater() {
    // An answer at time T holds the next question back until T + 3,600,000. Without this, choose
    // and chooseLater, which start each other, could ask without pause.
    co_await until([this] { return _popups->now() >= _askedAt + betweenQuestions; });
    Reply<ListOf<DynamicPopupData>> reply;
    // The lambda stores its reply outside, so that it can still be read once the wait is over.
    co_await untilAnswered([&] { return reply = _api->ask(calls::getDPConfig); });
    _askedAt = _popups->now();
    const auto renewed = reply->result().Data.value_or(ListOf<DynamicPopupData>()).Items;
    for (DynamicPopupModel& popup : _popups->popUps()) {
        const auto same = std::ranges::find(renewed, popup.ID, &DynamicPopupData::ID);
        // Only the triggers are taken over, so pointers to the models stay good. A popup that the
        // answer leaves out keeps its old triggers, and one that is new in it is ignored.
        if (same != renewed.end()) popup.Triggers = same->Triggers;
    }
    start(choose());
}

DynamicPopupTriggersData* OfferButton::triggerOf(DynamicPopupModel& popup) const {
    const auto trigger =
        std::ranges::find(popup.Triggers, enumName(TriggerType::offer_button), &DynamicPopupTriggersData::ID);
    return trigger == popup.Triggers.end() ? nullptr : &*trigger;
}

void OfferButton::show(DynamicPopupModel& popup, const DynamicPopupTriggersData& trigger) {
    const OfferButtonLook* look = OfferButtonLook::find(trigger.OfferButtonID);
    if (!look) return;
    // Has to be set before build, whose call of onUpdate reads it as soon as there is a button.
    _owner = &popup;
    build(*look);
    if (!trigger.OfferButtonHasTimer) return;
    _timer = _timersManager->createNewTimer(trigger.OfferButtonEndAt - _popups->now(), trigger.OfferButtonEndAt,
                                            TimeCheatType::None);
    _timer->OnTimerElapsed.add<&OfferButton::onElapsed>(*this);
    _timer->OnTimerFinished.add<&OfferButton::onFinished>(*this);
    // Fills the label before the first tick. An offer without a timer keeps the title that build
    // has put there.
    onElapsed(_timer->remainingSeconds());
}

void OfferButton::build(const OfferButtonLook& look) {
    SceneObject& button = world().addRoot("OfferButton");
    SignRow::in(world()).add(button, Sign::Offer);
    button.place.size = {80, 96};
    button.add<Canvas>(200);
    button.add<Button>().clicked.add<&OfferButton::onClicked>(*this);
    _medal = Skin::addImage(button, "world/medal", {0, 10}, {68, 71}, {{"main", std::string(look.Color)}}).object();
    if (look.Role.empty()) {
        Skin::addImage(*_medal, look.Picture, {0, 2}, {56, 34});
    } else {
        Skin::addImage(*_medal, look.Picture, {0, 3}, {47, 47}, {{"role", std::string(look.Role)}});
    }
    SceneObject& pill = Skin::addImage(button, "world/pill", {0, -32}, {78, 27}, {{"main", "#5a0430"}}).object();
    _time = Skin::addText(pill, look.Title, {0, 1}, {66, 20}, Skin::golden(14));
    _button = button;
    onUpdate();
    start(beckon(_medal, [] { return true; }));
}

void OfferButton::onElapsed(std::int32_t seconds) {
    _time->setText(TimeUtil::toTimerFormat(std::chrono::seconds(seconds)));
}

void OfferButton::onFinished() {
    _button->destroy();
    // Dropped so that a following offer without a timer doesn't hand this finished one to its
    // popup in onClicked.
    _timer = nullptr;
    start(choose());
}

void OfferButton::onMoved(const WorldNavigationMoveArgs& place) {
    // The map and the worlds both count as the lobby.
    _isInLobby = place.Destination != NavigationState::Slot;
    onUpdate();
}

// While a gift that was taken rests, there is nothing behind it. What is for sale can be seen again at any time.
void OfferButton::onUpdate() {
    if (_button) _button->setActive(_isInLobby && !(_owner->isGift() && _owner->StartAt > _popups->now()));
}

void OfferButton::onClicked(Button&) {
    _popups->show(*_owner, _timer);
}

}  // namespace pyxa
