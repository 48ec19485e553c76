#include <algorithm>
#include <set>

#include "server/rules/Rules.h"

namespace server {
namespace {

using namespace pyxa;

// From one time of an offer button to its next: who comes each evening finds it there, even if a little earlier.
constexpr std::int64_t BUTTON_PERIOD = 20 * HOUR;

// Who has just joined is welcomed otherwise: what greets players at the door is for those who come back.
std::int64_t readyAt(const Call& call, const DynamicPopupData& popup) {
    if (const std::int64_t* readyAt = call.player.offers.popups.find(popup.ID)) return *readyAt;
    const bool isGreeting = std::ranges::count(popup.Triggers, "game_enter", &DynamicPopupTriggersData::ID) > 0;
    return isGreeting ? call.player.profile.InstalledAt + cooldownOf(popup) : 0;
}

// One that the player has never entered, from the newest world that has such. The game counts their visits.
std::string unknownMachine(const Call& call) {
    constexpr std::string_view visits = "slotEnterCount.";
    std::set<std::string> known;
    for (const Database::Row& row : call.database.run("SELECT key FROM statistics WHERE player = ? AND key GLOB ?",
                                                      {call.player.number(), std::string(visits) + "*"})) {
        known.insert(row[0].substr(visits.size()));
    }
    for (std::int32_t world = openWorlds(call) - 1; world >= 0; world--) {
        std::vector<std::string> machines = call.content.map.Worlds[world].Machines;
        std::erase_if(machines, [&](const std::string& machine) { return known.contains(machine); });
        if (!machines.empty()) return machines[call.random.below(static_cast<std::uint32_t>(machines.size()))];
    }
    return "";
}

// Each popup comes when it has rested, in a later session, too.
DynamicPopupResponse getDPConfig(Call& call) {
    const OfferState& state = call.player.offers;
    const std::int64_t buttonRests = std::max(std::int64_t{0}, BUTTON_PERIOD - call.content.offers.ButtonHours * HOUR);
    DynamicPopupResponseData data{call.content.offers.Popups};
    for (DynamicPopupData& popup : data.Items) {
        for (DynamicPopupActionButtonData& button : popup.ActionButtons) {
            button.CoinsAmount = inWorld(call, button.CoinsAmount);
            if (button.Action == "slot" && button.Slot.empty()) button.Slot = unknownMachine(call);
        }
        if (popup.EndAt == 0) popup.EndAt = call.now + 365 * DAY;
        popup.StartAt = std::max(popup.StartAt, readyAt(call, popup));
        const std::int64_t* buttonEnd = state.buttons.find(popup.ID);
        const bool isRecent = buttonEnd && call.now < *buttonEnd + buttonRests;
        for (DynamicPopupTriggersData& trigger : popup.Triggers) {
            trigger.OfferButtonEndAt = isRecent ? *buttonEnd : 0;
            trigger.BankrollUnderX = inWorld(call, trigger.BankrollUnderX);
        }
    }
    return accept(std::move(data));
}

// What the button with this close reason gives: "collect_x_coins", "collect_1_minor_gift" ...
std::vector<Resource> giftOf(const DynamicPopupData& popup, const DynamicPopupActionRequestData& request) {
    for (const DynamicPopupActionButtonData& button : popup.ActionButtons) {
        if (button.Action != request.CloseReason) continue;
        if (button.Action == DynamicPopupActionRequestData::CLOSE_REASON_COLLECT_COINS) {
            return {{ResourcesKeys::CREDITS, button.CoinsAmount}};
        }
        if (button.Action == DynamicPopupActionRequestData::CLOSE_REASON_COLLECT_X_BINGO_BALLS) {
            return {{ResourcesKeys::BINGO_BALLS, button.BingoBallsAmount}};
        }
        for (const char* gift : ResourcesKeys::GIFTS) {
            if (button.Action == std::string("collect_1_") + gift) return {{gift, 1}};
        }
    }
    return {};
}

bool isGiving(const DynamicPopupData& popup) {
    return std::ranges::any_of(popup.ActionButtons,
                               [](const auto& button) { return button.Action.starts_with("collect_"); });
}

// Some gifts are only for those who lack coins. Who can pay any bet doesn't.
bool isForOthers(const Call& call, const DynamicPopupData& popup) {
    const bool isHelp = std::ranges::all_of(popup.Triggers, [](const auto& each) { return each.ID == "out_of_coins"; });
    return isHelp && !popup.Triggers.empty() && call.player.credits() >= benefitsOf(call).MaxBet;
}

// The time of an offer button begins once.
DynamicPopupActionResponse startPopup(Call& call, const DynamicPopupData& popup) {
    std::int64_t& end = call.player.offers.buttons[popup.ID];
    if (end <= call.now) end = call.now + call.content.offers.ButtonHours * HOUR;
    return accept(DynamicPopupActionResponseData{.OfferButtonEndAt = end});
}

// One with a gift says itself when it may come again: those who lack coins see others before they have rested. Testers
// see it whenever they ask.
DynamicPopupActionResponse showPopup(Call& call, const DynamicPopupData& popup) {
    OfferState& state = call.player.offers;
    if (!isGiving(popup)) return accept(DynamicPopupActionResponseData());
    if (!call.testing && readyAt(call, popup) > call.now) return Refusal{0, "It isn't time for it yet"};
    if (!call.testing && isForOthers(call, popup)) return Refusal{0, "There are coins enough"};
    if (std::ranges::count(state.openPopups, popup.ID) == 0) state.openPopups.push_back(popup.ID);
    return accept(DynamicPopupActionResponseData{.StartAt = call.now + cooldownOf(popup)});
}

// Each time that a popup is shown it gives one gift. A player who has left before finds it again.
DynamicPopupActionResponse closePopup(Call& call, const DynamicPopupData& popup,
                                      const DynamicPopupActionRequestData& request) {
    OfferState& state = call.player.offers;
    DynamicPopupActionResponseData data{.Resources = inWorld(call, giftOf(popup, request))};
    const bool wasOpen = std::erase(state.openPopups, popup.ID) > 0;
    if (!wasOpen && !data.Resources.empty()) return Refusal{0, "The gift was taken before"};
    state.popups[popup.ID] = call.now + cooldownOf(popup);
    call.player.give(data.Resources);
    return accept(std::move(data));
}

DynamicPopupActionResponse dynamicPopups(Call& call, const DynamicPopupActionRequestData& request) {
    const auto& popups = call.content.offers.Popups;
    auto popup = std::ranges::find(popups, call.variable("dp_id"), &DynamicPopupData::ID);
    if (popup == popups.end()) return Refusal{0, "There is no such popup"};
    const std::string& action = call.variable("dp_action");
    if (action == DynamicPopupActionRequestData::ACTION_START) return startPopup(call, *popup);
    if (action == DynamicPopupActionRequestData::ACTION_SHOW) return showPopup(call, *popup);
    if (action == DynamicPopupActionRequestData::ACTION_CLOSE) return closePopup(call, *popup, request);
    return Refusal{0, "Nothing like that happens to popups"};
}

const Deals& openDeal(const Call& call) {
    const auto& deals = call.content.offers.Deals;
    return deals[static_cast<std::size_t>(call.player.offers.currentDeal) % deals.size()];
}

bool isOpenDealBought(const Call& call) {
    const std::string& bought = call.player.offers.bought;
    return !bought.empty() && bought == openDeal(call).PurchasableID;
}

void moveOn(OfferState& state) {
    state.bought.clear();
    state.currentDeal++;
}

// The chain of deals that runs. It begins anew when its time is over.
OfferState& currentDeals(Call& call) {
    OfferState& state = call.player.offers;
    if (state.dealsEndAt <= call.now) {
        state.dealsEndAt = call.now + call.content.offers.DealHours * HOUR;
        state.currentDeal = 0;
        state.bought.clear();
    }
    return state;
}

// Whoever has bought a deal and left before the next one was open finds it open.
UpliftingDealsResponse getUpliftingDealsConfig(Call& call) {
    if (call.content.offers.Deals.empty() || !call.playMoney) return Accepted{};
    OfferState& state = currentDeals(call);
    if (isOpenDealBought(call)) moveOn(state);
    std::vector<struct Deals> deals = call.content.offers.Deals;
    for (struct Deals& deal : deals) deal.FreeResources = inWorld(call, std::move(deal.FreeResources));
    return accept(UpliftingDealsResponseData{.UID = std::to_string(state.dealsEndAt),
                                             .Background = call.content.offers.DealBackground,
                                             .Deals = std::move(deals),
                                             .EndAt = state.dealsEndAt,
                                             .CurrentTime = call.now,
                                             .CurrentDeal = state.currentDeal});
}

NextUpliftingDealResponse takeDeal(Call& call, bool isFree) {
    if (call.content.offers.Deals.empty()) return Refusal{0, "There are no deals"};
    OfferState& state = currentDeals(call);
    Deals deal = openDeal(call);
    if (isFree ? !deal.isFree() : !isOpenDealBought(call)) return Refusal{0, "This deal isn't open"};
    deal.FreeResources = inWorld(call, std::move(deal.FreeResources));  // as the game shows it
    const std::vector<Resource> gift = deal.giftFor(benefitsOf(call).BingoGame);
    moveOn(state);
    call.player.give(gift);
    return accept(NextUpliftingDealResponseData{state.currentDeal, gift});
}

NextUpliftingDealResponse postNextUpliftingDeal(Call& call) {
    return takeDeal(call, false);
}

NextUpliftingDealResponse postNextUpliftingDealAfterFree(Call& call) {
    return takeDeal(call, true);
}

}  // namespace

void countForDeals(Call& call, const std::string& package) {
    if (call.content.offers.Deals.empty()) return;
    OfferState& state = currentDeals(call);
    if (openDeal(call).PurchasableID == package) state.bought = package;
}

std::int64_t cooldownOf(const DynamicPopupData& popup) {
    return std::max(popup.Cooldown, 1) * MINUTE;
}

Rules offerRules() {
    return {{calls::getDPConfig, getDPConfig},
            {calls::dynamicPopups, dynamicPopups},
            {calls::getUpliftingDealsConfig, getUpliftingDealsConfig},
            {calls::postNextUpliftingDeal, postNextUpliftingDeal},
            {calls::postNextUpliftingDealAfterFree, postNextUpliftingDealAfterFree}};
}

}  // namespace server
