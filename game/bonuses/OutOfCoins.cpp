#include "game/bonuses/OutOfCoins.h"

#include "app/session/IPlayerResources.h"
#include "app/session/ShellSignals.h"
#include "core/utility/StringUtil.h"
#include "core/utility/TimeUtil.h"
#include "game/bonuses/DailyBonus.h"
#include "game/bonuses/HourlyBonus.h"
#include "game/ui/OfferTriggers.h"
#include "game/ui/PlayMoney.h"
#include "game/ui/Question.h"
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
    if (ClaimBonus* ready = findReady()) {
        const bool isWheel = ready == &*_daily;
        const auto answer = ask(*_uiManager, {.Message = isWheel ? "Your daily wheel is waiting for you!"
                                                                 : "Your hourly bonus is here to help you out!",
                                              .PositiveButtonText = isWheel ? "SPIN" : "COLLECT",
                                              .Title = "OUT OF COINS",
                                              .Symbol = isWheel ? "wheel" : "coin"});
        co_await answer;
        if (!answer->isError()) ready->claim();
    } else if (const std::int64_t bet = lowerBet(); bet > 0) {
        co_await ask(*_uiManager, {.Message = "Your coins don't reach for that bet. It is now " +
                                              StringUtil::getPriceFormat(bet) + ", the highest that you can pay.",
                                   .PositiveButtonText = "PLAY ON",
                                   .Title = "A SMALLER BET",
                                   .Symbol = "coin"});
    } else {
        _triggeredSignal->dispatch({.Trigger = TriggerType::out_of_coins, .IfNone = [this] { _help = sendToStore(); }});
    }
    co_return Success{};
}

ClaimBonus* OutOfCoins::findReady() const {
    for (ClaimBonus* bonus : {static_cast<ClaimBonus*>(&*_hourly), static_cast<ClaimBonus*>(&*_daily)}) {
        if (bonus->isReady()) return bonus;
    }
    return nullptr;
}

// Sets the machine to the highest bet that can be paid, if there is any.
std::int64_t OutOfCoins::lowerBet() {
    ISlotGame* machine = _slotService->currentSlotGame();
    if (!machine) return 0;
    const std::vector<std::int64_t> bets = _slotService->getBetsSteps(machine->getSlotID());
    const auto above = std::ranges::upper_bound(bets, _resources->getCredits());
    if (above == bets.begin()) return 0;
    machine->setCurrentWager(*std::prev(above));
    const std::int64_t bet = machine->currentWagerAmount();
    return bet <= _resources->getCredits() ? bet : 0;  // some machines hold theirs
}

std::shared_ptr<Operation<>> OutOfCoins::sendToStore() {
    const std::int64_t purse = _resources->getResource(ResourcesKeys::PLAY_MONEY);
    const std::int32_t seconds = std::min(_hourly->secondsLeft(), _daily->secondsLeft());
    const std::string when =
        seconds > 0 ? "in " + TimeUtil::toTimerFormat(std::chrono::seconds(seconds)) : "in a moment";  // not known yet
    const std::string way = purse > 0 ? "The store takes your " + priceText(purse) + " play money. " : "";
    const auto answer =
        ask(*_uiManager, {.Message = "Your coins are gone. " + way + "Your next bonus comes " + when + ".",
                          .Type = purse > 0 ? AlertDialogType::PositiveNegative : AlertDialogType::Negative,
                          .PositiveButtonText = "STORE",
                          .NegativeButtonText = "LATER",
                          .Title = "OUT OF COINS",
                          .Symbol = "coin"});
    co_await answer;
    if (!answer->isError() && answer->result() == AlertActionType::Positive)
        _showStoreSignal->dispatch({.Origin = "OUT_OF_COINS", .Trigger = PurchaseTrigger::insufficient_funds});
    co_return Success{};
}

}  // namespace pyxa
