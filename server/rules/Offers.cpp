#include <algorithm>

#include "server/rules/Rules.h"

namespace server {
namespace {

using namespace Kelvra::Pyxa;

DPResponse getDPConfig(Call& call) {
    DPResponseData data{call.content.offers.Popups};
    for (DPData& popup : data.Items) {
        if (popup.EndAt == 0) popup.EndAt = call.now + 365 * DAY;
        const std::int64_t* buttonEnd = call.player.offers.buttons.find(popup.ID);
        for (DPTriggersData& trigger : popup.Triggers) trigger.OfferButtonEndAt = buttonEnd ? *buttonEnd : 0;
    }
    return accept(std::move(data));
}

// What the button with this close reason gives: "collect_x_coins", "collect_1_minor_gift" ...
std::vector<Resource> giftOf(const DPData& popup, const DPActionRequestData& request) {
    for (const DPActionButtonData& button : popup.ActionButtons) {
        if (button.Action != request.CloseReason) continue;
        if (button.Action == DPActionRequestData::CLOSE_REASON_COLLECT_COINS) {
            return {{ResourcesKeys::CREDITS, button.CoinsAmount}};
        }
        if (button.Action == DPActionRequestData::CLOSE_REASON_COLLECT_X_BINGO_BALLS) {
            return {{ResourcesKeys::BINGO_BALLS, button.BingoBallsAmount}};
        }
        for (const char* gift : ResourcesKeys::GIFTS) {
            if (button.Action == std::string("collect_1_") + gift) return {{gift, 1}};
        }
    }
    return {};
}

DPActionResponse dynamicPopups(Call& call, const DPActionRequestData& request) {
    const auto& popups = call.content.offers.Popups;
    auto popup = std::ranges::find(popups, call.variable("dp_id"), &DPData::ID);
    if (popup == popups.end()) return Refusal{0, "There is no such popup"};
    DPActionResponseData data;
    const std::string& action = call.variable("dp_action");
    if (action == DPActionRequestData::ACTION_START) {
        data.OfferButtonEndAt = call.now + call.content.offers.ButtonHours * HOUR;
        call.player.offers.buttons[popup->ID] = data.OfferButtonEndAt;
    }
    if (action == DPActionRequestData::ACTION_CLOSE) data.Resources = giftOf(*popup, request);
    if (!data.Resources.empty()) {
        std::int64_t& readyAt = call.player.offers.popups[popup->ID];
        if (readyAt > call.now) return Refusal{0, "The gift was taken before"};
        readyAt = call.now + cooldownOf(*popup);
        call.player.give(data.Resources);
    }
    return accept(std::move(data));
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
    return accept(UpliftingDealsResponseData{.UID = std::to_string(state.dealsEndAt),
                                             .Deals = call.content.offers.Deals,
                                             .EndAt = state.dealsEndAt,
                                             .CurrentTime = call.now,
                                             .CurrentDeal = state.currentDeal});
}

NextUpliftingDealResponce takeDeal(Call& call, bool isFree) {
    if (call.content.offers.Deals.empty()) return Refusal{0, "There are no deals"};
    OfferState& state = currentDeals(call);
    const Deals& deal = openDeal(call);
    if (isFree ? !deal.IsFree() : !isOpenDealBought(call)) return Refusal{0, "This deal isn't open"};
    const std::vector<Resource> gift = deal.GiftFor(benefitsOf(call).BingoGame);
    moveOn(state);
    call.player.give(gift);
    return accept(NextUpliftingDealResponceData{state.currentDeal, gift});
}

NextUpliftingDealResponce postNextUpliftingDeal(Call& call) {
    return takeDeal(call, false);
}

NextUpliftingDealResponce postNextUpliftingDealAfterFree(Call& call) {
    return takeDeal(call, true);
}

}  // namespace

void countForDeals(Call& call, const std::string& package) {
    if (call.content.offers.Deals.empty()) return;
    OfferState& state = currentDeals(call);
    if (openDeal(call).PurchasableID == package) state.bought = package;
}

std::int64_t cooldownOf(const DPData& popup) {
    return std::max(popup.Cooldown, 1) * MINUTE;
}

Rules offerRules() {
    return {{"getDPConfig", getDPConfig},
            {"dynamic-popups", dynamicPopups},
            {"getUpliftingDealsConfig", getUpliftingDealsConfig},
            {"postNextUpliftingDeal", postNextUpliftingDeal},
            {"postNextUpliftingDealAfterFree", postNextUpliftingDealAfterFree}};
}

}  // namespace server
