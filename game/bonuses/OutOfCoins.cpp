/*
 * Helps a player whose coins don't cover the bet, by trying remedies in a fixed order: coins still
 * on their way, a ready bonus, a smaller bet, the coins that have grown, and at last a triggered
 * offer. The signal starts help(), whose operation is kept in _help and blocks further signals
 * until it is done. The IfNone callback puts tellWhen() into the same field, so its message blocks
 * them as well.
 */
#include "game/bonuses/OutOfCoins.h"

#include "app/session/PlayerResources.h"
#include "app/session/ShellSignals.h"
#include "core/operations/WaitUntil.h"
#include "core/utility/StringUtil.h"
#include "core/utility/TimeUtil.h"
#include "engine/ui/Stage.h"
#include "game/bonuses/DailyBonus.h"
#include "game/bonuses/HourlyBonus.h"
#include "game/bonuses/IWheelShop.h"
#include "game/bonuses/NeverEndingBonus.h"
#include "game/ui/OfferTriggers.h"
#include "game/ui/PlayMoney.h"
#include "game/ui/Question.h"
#include "game/ui/Rewards.h"
#include "slots/services/ISlotGame.h"
#include "slots/services/ISlotServiceCommon.h"

namespace pyxa {

void OutOfCoins::construct() {
    _outOfCoinsSignal->addListener<&OutOfCoins::onOutOfCoins>(*this);
}

// A player who presses SPIN again and again is asked once.
void OutOfCoins::onOutOfCoins() {
    if (!_help || _help->isDone()) _help = help();
}

std::shared_ptr<Operation<>> OutOfCoins::help() {
    constexpr double flight = 3;  // seconds; the casino may be slow with what it gives
    // Ends as soon as either holds, or after three seconds. How it ended isn't asked, since
    // canPlay() is looked at anew below.
    co_await WaitUntilWithTimeout([this] { return _rewards->areAllThere() || canPlay(); }, flight);
    if (canPlay()) co_return Success{};  // coins were still flying to the player
    if (ClaimBonus* ready = findReady()) {
        // findReady() returns the base type, so the address tells which of the two bonuses it is
        // and which words fit.
        const bool isWheel = ready == &*_daily;
        const auto answer = ask(*_uiManager, {.Message = isWheel ? "Your daily wheel is waiting for you!"
                                                                 : "Your hourly bonus is here to help you out!",
                                              .PositiveButtonText = isWheel ? "SPIN" : "COLLECT",
                                              .Title = "OUT OF COINS",
                                              .Symbol = isWheel ? "wheel" : "coin"});
        co_await answer;
        if (!answer->isError()) ready->claim();
    } else if (const std::int64_t bet = _slotService->lowerWager(); bet > 0) {
        // The bet has been lowered by now and the dialog just tells of it, so its answer isn't
        // read.
        co_await ask(*_uiManager, {.Message = "You have too few coins for that bet. It is now " +
                                              StringUtil::getPriceFormat(bet) + ", until you have more.",
                                   .PositiveButtonText = "PLAY ON",
                                   .Title = "A SMALLER BET",
                                   .Symbol = "coin"});
    } else if (const std::int64_t grown = _growing->grown(); grown >= lowestBet()) {
        const auto answer =
            ask(*_uiManager, {.Message = StringUtil::getPriceFormat(grown) + " coins have grown for you.",
                              .PositiveButtonText = "COLLECT",
                              .Title = "OUT OF COINS",
                              .Symbol = "bag"});
        co_await answer;
        // There is no button to start from here, so the middle of the stage is passed as the
        // place.
        if (!answer->isError()) _growing->claim(Stage::current().size * 0.5F);
    } else {
        _triggeredSignal->dispatch({.Trigger = TriggerType::out_of_coins,
                                    .IfNone = [this](auto secondsLeft) { _help = tellWhen(secondsLeft); }});
    }
    co_return Success{};
}

bool OutOfCoins::canPlay() const {
    const ISlotGame* game = _slotService->currentSlotGame();
    // Without a current game this is false, and help() goes on to its remedies.
    return game && _slotService->canWager(game->currentWagerAmount());
}

ClaimBonus* OutOfCoins::findReady() const {
    // The hourly bonus is asked first and so wins when both are ready.
    for (ClaimBonus* bonus : {static_cast<ClaimBonus*>(&*_hourly), static_cast<ClaimBonus*>(&*_daily)}) {
        if (bonus->isReady()) return bonus;
    }
    return nullptr;
}

// Fewer coins wouldn't help. A world may ask for more than the least of all bets.
std::int64_t OutOfCoins::lowestBet() const {
    const auto bets = _slotService->getBetsSteps(_slotService->getCurrentSlotID());
    // With a minimum of 50 and a first step of 100 this gives 100. The 1 is the floor when there
    // are no steps and no minimum, so that grown coins of 0 don't pass the test in help().
    return std::max({std::int64_t{1}, _slotService->minWager(), bets.empty() ? 0 : bets.front()});
}

// Of the gifts that come by themselves the next one counts. The store is worth the way only for those who can buy
// coins.
std::shared_ptr<Operation<>> OutOfCoins::tellWhen(std::optional<std::int32_t> secondChance) {
    std::int32_t seconds = secondChance.value_or(0);
    for (const std::int32_t left : {_hourly->secondsLeft(), _daily->secondsLeft()}) {
        // Zeros are left out, or they would win the minimum. With no second chance, 1200 seconds
        // for the hourly and 300 for the daily bonus, the result is 300. If none is above zero it
        // stays 0, which reads "in a moment".
        if (left > 0) seconds = seconds > 0 ? std::min(seconds, left) : left;
    }
    const std::string when =
        seconds > 0 ? "in " + TimeUtil::toTimerFormat(std::chrono::seconds(seconds)) : "in a moment";  // not known yet
    const bool canBuy = _shop && _shop->canBuyCoins();
    const std::string way = canBuy ? "The store takes your " +
                                         priceText(_resources->getResource(ResourcesKeys::PLAY_MONEY)) + " play money. "
                                   : "";
    const bool isHeld = _resources->getCredits() >= lowestBet();  // or the bet would be a smaller one by now
    const std::string why =
        isHeld ? "You have too few coins for the bet that this machine holds. Others take smaller ones. "
               : "You have too few coins for another spin. ";
    // Without a shop that sells coins there is one button, the negative one, and it says OK.
    const auto answer =
        ask(*_uiManager, {.Message = why + way + "Your next coins come " + when + ".",
                          .Type = canBuy ? AlertDialogType::PositiveNegative : AlertDialogType::Negative,
                          .PositiveButtonText = "STORE",
                          .NegativeButtonText = canBuy ? "LATER" : "OK",
                          .Title = isHeld ? "TOO FEW COINS" : "OUT OF COINS",
                          .Symbol = "coin"});
    co_await answer;
    if (!answer->isError() && answer->result() == AlertActionType::Positive)
        _showStoreSignal->dispatch({.Origin = "OUT_OF_COINS", .Trigger = PurchaseTrigger::insufficient_funds});
    co_return Success{};
}

}  // namespace pyxa
