/*
 * Describes the offers that the server sends and what the game reports back, in two separate
 * families. A dynamic popup comes with its template, buttons and triggers in the reply of
 * getDPConfig, and dynamicPopups then posts what became of it. Uplifting deals come as a chain
 * with a current position, and two further calls reply with a position and resources. The records
 * on both ways list their fields in members(), and that list is what Members works from.
 */
#pragma once
#include <algorithm>

#include "app/api/records/Resources.h"
#include "engine/base/Enum.h"

namespace pyxa {

// Moments at which the casino may have an offer.
PYXA_ENUM(TriggerType, std::int32_t, unknown = -1, out_of_coins = 1, game_enter, hourly_bonus_collect,
          daily_bonus_collect, cashier_close, cashier_open, slot_exit, world_enter, offer_button, spin, level_reached,
          vip_benefit_close, bankroll_under_x, level_x_reached, world_enter_id, world_exit, world_exit_id,
          out_of_bingo_balls, Dynamic_popup);

// How many price cards and buttons a popup has, by the key that asks for it.
struct PopupTemplate {
    std::string_view Key;
    std::size_t PricePoints, ActionButtons;

    static const PopupTemplate* find(std::string_view key);  // none: the casino asks for what this game doesn't know
};
// A row is the key, the price cards and the buttons: "2_buttons" has 0 cards and 2 buttons. A new
// layout needs a row here, or find() won't know it.
inline constexpr PopupTemplate POPUP_TEMPLATES[] = {{"1_price_point", 1, 0},  {"2_price_points", 2, 0},
                                                    {"3_price_points", 3, 0}, {"1_price_point_1_button", 1, 1},
                                                    {"1_button", 0, 1},       {"2_buttons", 0, 2}};

// Defined down here because it needs the table, and the table needs the finished struct. It
// compares the keys one after the other by their text. The pointer leads into the constant table,
// so nobody frees it, but it has to be tested for null before use.
inline const PopupTemplate* PopupTemplate::find(std::string_view key) {
    const auto* found = std::ranges::find(POPUP_TEMPLATES, key, &PopupTemplate::Key);
    return found == std::end(POPUP_TEMPLATES) ? nullptr : found;
}

// What their buttons can do.
inline constexpr auto POPUP_ACTIONS = std::to_array<std::string_view>(
    {"dismiss", "go_to_store", "open_cashier", "collect_x_coins", "watch_ad", "go_to_map", "collect_x_bingo_balls",
     "collect_1_minor_gift", "collect_1_major_gift", "collect_1_grand_gift", "collect_1_huge_gift", "slot", "mail",
     "fb_group", "fb_page", "fb_connect", "link", "go_to_popup"});

// The buttons of the lobby behind which they may wait.
inline constexpr std::string_view OFFER_BUTTONS[] = {"special_offer", "deal", "todays_special", "whats_hot_today"};

// Dynamic popups: offers that the operator composes, and when they appear.
struct DynamicPopupActionButtonData {
    // The record is flat: whatever the action is, the other fields exist too and start out empty
    // or 0. Which of them mean something has to be judged by the action.
    std::string Action;
    std::string Text;
    std::int64_t CoinsAmount = 0;
    std::int32_t BingoBallsAmount = 0;
    std::string Slot;  // the machine it opens
    std::string Email;
    std::string EmailSubject;
    std::string URL;
    std::string DynamicPopupID;  // the popup it leads to

    // Members knows a field by the text and not by its C++ name, so a variable can be renamed as
    // long as its text stays the same.
    void members(engine::Members& m) {
        m("Action", Action)("Text", Text)("CoinsAmount", CoinsAmount)("BingoBallsAmount", BingoBallsAmount);
        m("Slot", Slot)("Email", Email)("EmailSubject", EmailSubject)("URL", URL)("DynamicPopupID", DynamicPopupID);
    }
};

struct DynamicPopupTriggersData {
    std::string ID;  // the kind of trigger
    std::string OfferButtonID;
    std::int64_t BankrollUnderX = 0;  // a balance
    std::int64_t OfferButtonEndAt = 0;
    bool OfferButtonHasTimer = false;
    // Means nothing without LevelXValue; levels() reads the two together.
    std::string LevelXOperator;  // "equal", "equal+", "upto" or "range"
    std::string LevelXValue;     // "12", or "12-20" for a range
    std::string WorldID;

    // Worked out anew at each call and stored nowhere. Both ends belong to the range. There is no
    // value where operator and text don't fit together, so test it before use.
    std::optional<std::pair<std::int32_t, std::int32_t>> levels() const;  // the first and the last that are meant

    void members(engine::Members& m) {
        m("ID", ID)("OfferButtonID", OfferButtonID)("BankrollUnderX", BankrollUnderX);
        m("OfferButtonEndAt", OfferButtonEndAt)("OfferButtonHasTimer", OfferButtonHasTimer);
        m("LevelXOperator", LevelXOperator)("LevelXValue", LevelXValue)("WorldID", WorldID);
    }
};

struct DynamicPopupData {
    std::string ID;
    // A key such as those in POPUP_TEMPLATES. It is free text, so it can also be one that the
    // table lacks.
    std::string Template;
    std::int32_t Priority = 0;  // lower ones first
    std::string Background;
    std::vector<DynamicPopupActionButtonData> ActionButtons;
    bool DismissButton = false;
    std::int64_t EndAt = 0;
    std::int64_t StartAt = 0;
    std::int32_t Cooldown = 0;  // minutes
    std::vector<DynamicPopupTriggersData> Triggers;
    std::vector<std::string> Purchasables;
    std::vector<std::string> AvailableOnStores;
    std::vector<std::string> Segments;

    // Compares the text itself and doesn't look into POPUP_TEMPLATES. If that key is ever renamed,
    // both places have to change.
    bool isOnlyLedTo() const { return Template == "1_price_point_1_button"; }  // by a button of another

    void members(engine::Members& m) {
        m("ID", ID)("Template", Template)("Priority", Priority)("Background", Background);
        // ActionButtons and Triggers are lists of records that have a members() of their own, so
        // their fields lie one level deeper than the ones named here.
        m("ActionButtons", ActionButtons)("DismissButton", DismissButton)("EndAt", EndAt)("StartAt", StartAt);
        m("Cooldown", Cooldown)("Triggers", Triggers)("Purchasables", Purchasables);
        m("AvailableOnStores", AvailableOnStores)("Segments", Segments);
    }
};
using DynamicPopupResponseData = ListOf<DynamicPopupData>;
using DynamicPopupResponse = Response<DynamicPopupResponseData>;

// What became of a popup.
struct DynamicPopupActionRequestData {
    std::string Trigger;
    std::string CloseReason;
    std::int64_t CoinsAmount = 0;
    std::int32_t BingoBallsAmount = 0;

    // The body has no field for these words; the address of dynamicPopups is what has a place for
    // an action, dp_action.
    static constexpr const char* ACTION_START = "start";
    static constexpr const char* ACTION_SHOW = "show";
    static constexpr const char* ACTION_CLOSE = "close";

    // Most of these are spelled like the entries of POPUP_ACTIONS, but not all: "slot" there is
    // "go_to_slot" here, "mail" is "send_mail", "link" is "open_url", "go_to_popup" is
    // "lead_to_popup", and the "fb_" ones begin with "FB_". A button's action can't simply be
    // copied into CloseReason.
    static constexpr const char* CLOSE_REASON_DISMISS = "dismiss";
    static constexpr const char* CLOSE_REASON_GO_TO_STORE = "go_to_store";
    static constexpr const char* CLOSE_REASON_OPEN_CASHIER = "open_cashier";
    static constexpr const char* CLOSE_REASON_COLLECT_COINS = "collect_x_coins";
    static constexpr const char* CLOSE_REASON_WATCH_AD = "watch_ad";
    static constexpr const char* CLOSE_REASON_GO_TO_MAP = "go_to_map";
    static constexpr const char* CLOSE_REASON_COLLECT_X_BINGO_BALLS = "collect_x_bingo_balls";
    static constexpr const char* CLOSE_REASON_COLLECT_MINOR_GIFT = "collect_1_minor_gift";
    static constexpr const char* CLOSE_REASON_COLLECT_MAJOR_GIFT = "collect_1_major_gift";
    static constexpr const char* CLOSE_REASON_COLLECT_GRAND_GIFT = "collect_1_grand_gift";
    static constexpr const char* CLOSE_REASON_COLLECT_HUGE_GIFT = "collect_1_huge_gift";
    static constexpr const char* CLOSE_REASON_GO_TO_SLOT = "go_to_slot";
    static constexpr const char* CLOSE_REASON_MAIL = "send_mail";
    static constexpr const char* CLOSE_FB_GROUP = "FB_group";
    static constexpr const char* CLOSE_FB_PAGE = "FB_page";
    static constexpr const char* CLOSE_FB_CONNECT = "FB_connect";
    static constexpr const char* CLOSE_REASON_OPEN_URL = "open_url";
    static constexpr const char* CLOSE_REASON_LEAD_TO_POPUP = "lead_to_popup";

    void members(engine::Members& m) {
        m("Trigger", Trigger)("CloseReason", CloseReason)("CoinsAmount", CoinsAmount);
        m("BingoBallsAmount", BingoBallsAmount);
    }
};

struct DynamicPopupActionResponseData {
    std::int64_t OfferButtonEndAt = 0;
    std::int64_t StartAt = 0;
    // Empty where the reply brings nothing, so a reader has to cope with no entries at all.
    std::vector<Resource> Resources;

    void members(engine::Members& m) {
        m("OfferButtonEndAt", OfferButtonEndAt)("StartAt", StartAt)("Resources", Resources);
    }
};
using DynamicPopupActionResponse = Response<DynamicPopupActionResponseData>;

// Uplifting deals: a chain of packages, some of them free, each of which opens the next.
struct Deals {
    std::string PurchasableID;  // none where it is free
    std::vector<Resource> FreeResources;

    // Nothing else marks a free deal. One without a PurchasableID counts as free even when its
    // FreeResources are empty.
    bool isFree() const { return PurchasableID.empty(); }

    // What a free one brings. Players without bingo have no use for its balls; in place of nothing they get coins.
    std::vector<Resource> giftFor(bool hasBingo) const {
        // Works on a copy, so the deal keeps its full list and can be asked again for another
        // player.
        std::vector<Resource> gift = FreeResources;
        const auto isBalls = [](const Resource& each) { return each.Key == ResourcesKeys::BINGO_BALLS; };
        // The order of the tests matters: balls are removed only for players without bingo, and
        // coins step in only if something was removed and nothing is left. So 5 balls alone become
        // 240,000 credits, 5 balls with 100 credits become the 100 credits, and a list that was
        // empty from the start stays empty.
        if (!hasBingo && std::erase_if(gift, isBalls) > 0 && gift.empty()) gift = {{ResourcesKeys::CREDITS, 240'000}};
        return gift;
    }

    void members(engine::Members& m) { m("PurchasableID", PurchasableID)("FreeResources", FreeResources); }
};

struct UpliftingDealsResponseData {
    std::string UID;
    std::string Background;
    // The word struct is needed: inside this class the member Deals hides the type of the same
    // name.
    std::vector<struct Deals> Deals;
    std::int64_t EndAt = 0;
    std::int64_t CurrentTime = 0;
    // Compare it with the size of Deals before using it as an index, as a finished chain leaves it
    // outside the list.
    std::int32_t CurrentDeal = 0;  // counts on past the end of the chain

    void members(engine::Members& m) {
        m("UID", UID)("Background", Background)("Deals", Deals)("EndAt", EndAt)("CurrentTime", CurrentTime);
        m("CurrentDeal", CurrentDeal);
    }
};
using UpliftingDealsResponse = Response<UpliftingDealsResponseData>;

// Carries the position but not the chain, so the reader needs the Deals from the earlier reply to
// know which package comes next.
struct NextUpliftingDealResponseData {
    std::int32_t CurrentDeal = 0;
    std::vector<Resource> Resources;

    void members(engine::Members& m) { m("CurrentDeal", CurrentDeal)("Resources", Resources); }
};
using NextUpliftingDealResponse = Response<NextUpliftingDealResponseData>;

namespace calls {
// With a single type argument the call has no body. What the braces leave out comes from AnyCall:
// GET, 3 retries, and not before the login.
inline constexpr ServerCall<DynamicPopupResponse> getDPConfig{"getDPConfig"};
// The braces follow the order of the fields in AnyCall: name, method, variables. There is room for
// two variables, and this call uses both.
inline constexpr ServerCall<DynamicPopupActionResponse, DynamicPopupActionRequestData> dynamicPopups{
    "dynamic-popups", "POST", {"dp_id", "dp_action"}};
inline constexpr ServerCall<UpliftingDealsResponse> getUpliftingDealsConfig{"getUpliftingDealsConfig"};
// This call and the next share one reply record, so a change to it reaches both. Neither sends a
// body.
inline constexpr ServerCall<NextUpliftingDealResponse> postNextUpliftingDeal{"postNextUpliftingDeal", "POST"};
inline constexpr ServerCall<NextUpliftingDealResponse> postNextUpliftingDealAfterFree{"postNextUpliftingDealAfterFree",
                                                                                      "POST"};
}  // namespace calls

}  // namespace pyxa
