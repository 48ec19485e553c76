/*
 * Offers a spin that the player already owns or can buy, and gives them what it wins. offer()
 * looks for an owned wheel, holds other popups back and shows the dialog, whose Turn runs play()
 * and then prizeOf(). play() buys if need be and asks the server for the spin. Two shared values
 * tie them together: isPaid, which play() sets and the dialog reads, and played, which brings the
 * server's full answer back to offer().
 */
#include "game/bonuses/SuperWheel.h"

#include "app/api/IServerAPI.h"
#include "core/commands/CmdErrorCodes.h"
#include "core/utility/StringUtil.h"
#include "engine/ui/Stage.h"
#include "game/bonuses/ClaimFaults.h"
#include "game/bonuses/IWheelShop.h"
#include "game/ui/Rewards.h"

namespace pyxa {
namespace {

constexpr CallFault wheelsUnknown{"Bonus Wheel Error", CmdErrorCodes::BONUS_WHEEL_ERROR,
                                  CmdErrorCodes::BONUS_WHEEL_RESULT_NOT_SUCCESS,
                                  "Bonus Wheels error: ", "Bonus Wheels error: "};
constexpr CallFault wheelUnplayed{"Super Wheel Error", CmdErrorCodes::SUPER_WHEEL_ERROR,
                                  CmdErrorCodes::SUPER_WHEEL_RESULT_NOT_SUCCESS,
                                  "Super Super Wheels error: ", "Super Super Wheels result error: "};

}  // namespace

std::shared_ptr<Operation<>> SuperWheel::offer(std::optional<PurchasableWheelData> forSale) {
    const auto owned = findOwned();
    co_await owned;
    // Shared because it can change while the dialog is open. If the purchase succeeds and the spin
    // then fails, it is true, and the dialog leaves instead of asking for the price again.
    const auto isPaid = std::make_shared<bool>(owned->result().has_value());
    const std::string price = _shop && forSale && !*isPaid ? _shop->priceOf(forSale->PurchasableKey) : "";
    const bool isOthersTurn = _guards->popups().isLocked();  // Glim's, who shows newcomers their first wheel
    // An owned spin passes whatever the price or the lock; these two hold back a sale alone.
    if (!*isPaid && (price.empty() || isOthersTurn)) co_return Success{};

    const Guard popups = _guards->holdPopups("Super wheel");
    const PurchasableWheelData wheel = *isPaid ? PurchasableWheelData{"", *owned->result()} : *forSale;
    const auto played = std::make_shared<Play>();
    // isOffer is copied now, so later states are still reported after the purchase has set isPaid.
    // It is true only if there was a price, hence a shop.
    const auto report = [this, isOffer = !*isPaid, key = wheel.PurchasableKey](MonetizationOfferStates state) {
        if (isOffer) _shop->reportOffer(key, state);
    };
    report(MonetizationOfferStates::shown);
    // The dialog may call this again after a failure. Each call replaces *played, so the last try
    // is the one judged below.
    const auto turn = [=, this] { return prizeOf(*played = play(wheel, isPaid)); };
    const auto dialog =
        showWheel(*_uiManager, {.Title = "SUPER WHEEL",
                                .Wedges = wedgesOf(wheel.Wheel.Slices),
                                .Offer = *isPaid ? "You have a spin of the super wheel. Good luck!"
                                                 : "One more spin? The prizes are larger here, and the jackpot waits. "
                                                   "It takes play money only.",
                                .Button = *isPaid ? "SPIN" : "SPIN FOR " + price,
                                .IsPaid = isPaid,
                                .Turn = turn});
    auto isExpected = _rewards->expect();
    co_await dialog;
    // Still empty if the dialog closed before Turn was called.
    if (!*played) {
        report(MonetizationOfferStates::rejected);
        co_return Success{};
    }
    co_await *played;            // the player may have gone before the server's answer
    if ((*played)->isError()) {  // only the server knows whether the wheel has turned
        isExpected.reset();
        if (*isPaid) {
            // With nothing for sale the price is empty, so the new call shows a dialog only if the
            // server still lists a spin, and otherwise ends quietly.
            offer(std::nullopt);
        } else if (_shop->purchasingIsCanceled()) {
            report(MonetizationOfferStates::rejected);
        }
        co_return Failure{(*played)->error()};
    }
    // A dialog that ended with an error has no place to give, so the middle of the stage stands in
    // for it.
    _rewards->give((*played)->result().DeltaResources,
                   dialog->isError() ? Stage::current().size * 0.5F : dialog->result());
    co_return Success{};
}

std::shared_ptr<Operation<std::optional<BonusWheelMetadata>>> SuperWheel::findOwned() {
    const auto reply = _api->ask(calls::getAvailableBonusWheel);
    co_await reply;
    if (reply->isError() || !reply->result().Data) {
        _faults->post(wheelsUnknown, isLost(*reply), reply->error());
        co_return Failure{"The player's wheels are unknown: " + reply->error()};
    }
    std::optional<BonusWheelMetadata> wheel;
    for (const AvailableBonusWheelResponseData& each : reply->result().Data->Items) {
        // If several wheels have spins left, the last in the list is taken.
        if (each.Amount > 0) wheel = each.Wheel;
    }
    co_return wheel;
}

// The parameters are taken by value, so the coroutine keeps its own copies while it waits for the
// server.
std::shared_ptr<Operation<PlaySuperWheelResponseData>> SuperWheel::play(PurchasableWheelData wheel,
                                                                        std::shared_ptr<bool> isPaid) {
    if (!*isPaid) {  // a purchase that was given up may have come since
        const auto owned = findOwned();
        co_await owned;
        *isPaid = owned->result().has_value();
    }
    if (!*isPaid) {
        const auto bought = _shop->buy(wheel.PurchasableKey);
        co_await bought;
        if (bought->isError()) co_return Failure{bought->error()};
        *isPaid = true;
    }
    const auto reply = _api->ask(calls::playSuperWheel, wheel.Wheel.KeyName);
    co_await reply;
    if (reply->isError() || !reply->result().Data) {
        _faults->post(wheelUnplayed, isLost(*reply), reply->error());
        _faults->report("The super wheel", reply->error());
        co_return Failure{reply->error()};
    }
    // An owned spin can be played without a shop, hence the test.
    if (_shop) _shop->reportPlay(reply->result().Data->DeltaResources);
    co_return PlaySuperWheelResponseData(*reply->result().Data);
}

std::shared_ptr<Operation<WheelPrize>> SuperWheel::prizeOf(Play play) {
    co_await play;
    if (play->isError()) co_return Failure{play->error()};
    const MetaWheelResult& result = play->result().Meta.WheelResult;
    // A Jackpot of 0 tells the dialog that none was won. Total counts the credits alone, not other
    // resources in the answer.
    co_return WheelPrize{.Wedge = result.SliceIndex,
                         .Jackpot = result.Jackpot ? result.Value : 0,
                         .Lines = {{"wheel", "#f0a010", result.Jackpot ? "JACKPOT" : "SUPER WHEEL",
                                    StringUtil::getPriceFormat(result.Value)}},
                         .Total = sum(play->result().DeltaResources, ResourcesKeys::CREDITS),
                         .Wedges = wedgesOf(play->result().Meta.Wheel.Slices)};  // a world may have opened
}

}  // namespace pyxa
