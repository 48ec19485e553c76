/*
 * Decides which popups can be shown at a moment, and how long it is until another one could be.
 * choose puts each popup through suits, which checks its time, rest, contents and triggers, then
 * through leadsSomewhere, which checks the popups its buttons open, and sorts what remains.
 * isSound asks the store and PopupActions whether everything on a popup can be had. No result is
 * kept between calls, so each answer holds for the given time and the current state of player and
 * store. Times are in milliseconds.
 */
#include "game/offers/PopupFilter.h"

#include <charconv>

#include "app/session/PlayerResources.h"
#include "game/offers/OfferButton.h"
#include "game/offers/PopupActions.h"
#include "game/store/StoreModel.h"

namespace pyxa {
namespace {

using enum TriggerType;

bool holdsLevel(const DynamicPopupTriggersData& trigger, std::int32_t level) {
    // A trigger without levels holds none. Both ends belong to the range: 5 to 10 holds 5 and 10,
    // but not 11.
    const auto levels = trigger.levels();
    return levels && levels->first <= level && level <= levels->second;
}

}  // namespace

// The most urgent first.
std::vector<DynamicPopupModel*> PopupFilter::choose(std::vector<DynamicPopupModel>& popups,
                                                    const DynamicPopupTriggeringArgs& moment, std::int64_t now) const {
    // These point into the caller's vector, so they hold only as long as its elements stay where
    // they are.
    std::vector<DynamicPopupModel*> chosen;
    for (DynamicPopupModel& popup : popups) {
        if (suits(popup, moment, now) && leadsSomewhere(popup, popups, now)) chosen.push_back(&popup);
    }
    // The lowest Priority number comes first, and popups with equal numbers keep the order of the
    // list.
    std::ranges::stable_sort(chosen, {}, &DynamicPopupModel::Priority);
    return chosen;
}

// Whoever goes there finds what was promised. It may come with a deal, and not every casino sells something.
bool PopupFilter::leadsSomewhere(const DynamicPopupData& popup, const std::vector<DynamicPopupModel>& popups,
                                 std::int64_t now) const {
    return std::ranges::all_of(popup.ActionButtons, [&](const DynamicPopupActionButtonData& button) {
        // The target's own triggers, rest and buttons' targets are not looked at, so two popups
        // that lead to each other cause no endless recursion.
        const auto isThere = [&](const DynamicPopupModel& next) {
            return next.ID == button.DynamicPopupID && isInTime(next, now) && isSound(next);
        };
        return button.Action != "go_to_popup" || std::ranges::any_of(popups, isThere);
    });
}

std::optional<std::int32_t> PopupFilter::secondsUntilNext(const std::vector<DynamicPopupModel>& popups,
                                                          const DynamicPopupTriggeringArgs& moment,
                                                          std::int64_t now) const {
    std::optional<std::int32_t> least;
    for (const DynamicPopupModel& popup : popups) {
        const std::int64_t left = popup.StartAt - now;
        // isInTime wants StartAt to lie before now, so StartAt + 1 is the first millisecond at
        // which the popup can suit.
        if (left <= 0 || !suits(popup, moment, popup.StartAt + 1)) continue;
        // Rounded up past the start: 2500 ms give 3 seconds, and 2000 ms give 3 as well, so that
        // the popup is in time once the wait is over.
        const auto seconds = static_cast<std::int32_t>(left / 1000 + 1);
        // The first popup found is compared with itself, since least is still empty.
        least = std::min(seconds, least.value_or(seconds));
    }
    return least;
}

// Whoever lacks coins, or asks for an offer, may see it again before it has rested.
bool PopupFilter::suits(const DynamicPopupModel& popup, const DynamicPopupTriggeringArgs& moment,
                        std::int64_t now) const {
    const bool mayRest = moment.Trigger != offer_button && moment.Trigger != out_of_coins;
    return !popup.isOnlyLedTo() && isInTime(popup, now) && !(mayRest && now < popup.RestsUntil) && isSound(popup) &&
           std::ranges::any_of(popup.Triggers,
                               [&](const DynamicPopupTriggersData& trigger) { return isMeantFor(trigger, moment); });
}

bool PopupFilter::isMeantFor(const DynamicPopupTriggersData& trigger, const DynamicPopupTriggeringArgs& moment) const {
    if (trigger.ID != enumName(moment.Trigger)) return false;
    switch (moment.Trigger) {
        case offer_button:
            return OfferButtonLook::find(trigger.OfferButtonID) != nullptr;
        case bankroll_under_x:
            // Strictly below: with a limit of 1000, 999 credits suit and 1000 don't.
            return _resources->getCredits() < trigger.BankrollUnderX;
        case level_x_reached:
            // The level comes from the moment, not from the player's resources.
            return holdsLevel(trigger, moment.ReachedLevel);
        case world_enter_id:
        case world_exit_id:
            return trigger.WorldID == moment.WorldId;
        default:
            return true;
    }
}

bool PopupFilter::isSound(const DynamicPopupData& popup) const {
    const PopupTemplate* shape = PopupTemplate::find(popup.Template);
    // More packages or buttons than the template has places for are allowed, fewer are not.
    if (!shape || popup.Purchasables.size() < shape->PricePoints || popup.ActionButtons.size() < shape->ActionButtons)
        return false;
    const std::string& store = _store->storeData().KeyName;
    const auto& stores = popup.AvailableOnStores;
    // An unnamed store, or a popup that lists no stores, sets no limit.
    if (!store.empty() && !stores.empty() && std::ranges::count(stores, store) == 0) return false;
    const auto isSold = [this](const std::string& package) {
        const auto sold = _store->getPackage(package);
        // A package with coins in its base award always counts; one without them must be of use
        // according to the store.
        return sold && (amountOf(sold->getBaseAward(), ResourcesKeys::CREDITS) > 0 || _store->isOfUse(*sold));
    };
    const auto canDo = [this](const DynamicPopupActionButtonData& button) {
        return !button.Text.empty() && _actions->canDo(button);
    };
    // Each listed package is checked, also those beyond the template's places, so a single one
    // that isn't sold rules out the popup.
    return std::ranges::all_of(popup.Purchasables, isSold) && std::ranges::all_of(popup.ActionButtons, canDo);
}

}  // namespace pyxa
