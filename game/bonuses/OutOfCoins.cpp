#include "game/bonuses/OutOfCoins.h"

#include "app/session/IPlayerResources.h"
#include "app/session/ShellSignals.h"
#include "core/utility/TimeUtil.h"
#include "game/bonuses/DailyBonus.h"
#include "game/bonuses/HourlyBonus.h"
#include "game/ui/OfferTriggers.h"
#include "game/ui/Question.h"
#include "slots/services/ISlotServiceCommon.h"

namespace Kelvra::Pyxa {

void OutOfCoins::Construct() {
    _outOfCoinsSignal->addListener<&OutOfCoins::onOutOfCoins>(*this);
}

// A player who presses SPIN again and again is asked once.
void OutOfCoins::onOutOfCoins() {
    if (!_help || _help->IsDone()) _help = help();
}

std::shared_ptr<Operation<>> OutOfCoins::help() {
    ClaimBonus* ready = nullptr;
    for (ClaimBonus* bonus : {static_cast<ClaimBonus*>(&*_hourly), static_cast<ClaimBonus*>(&*_daily)}) {
        if (!ready && bonus->IsReady()) ready = bonus;
    }
    const auto answer = ask(*_uiManager, {.Message = ready == &*_hourly ? "Your hourly bonus is here to help you out!"
                                                     : ready            ? "Your daily wheel is waiting for you!"
                                                                        : nextBonus(),
                                          .Type = ready ? AlertDialogType::Positive : AlertDialogType::PositiveNegative,
                                          .PositiveButtonText = ready == &*_hourly ? "COLLECT"
                                                                : ready            ? "SPIN"
                                                                                   : "STORE",
                                          .NegativeButtonText = "LATER",
                                          .Title = "OUT OF COINS",
                                          .Symbol = ready == &*_daily ? "wheel" : "coin"});
    co_await answer;
    if (answer->IsError()) co_return Success{};
    if (answer->Result() == AlertActionType::Negative) {
        _triggeredSignal->dispatch({TriggerType::out_of_coins});
    } else if (ready) {
        ready->Claim();
    } else {
        _showStoreSignal->dispatch({.Origin = "OUT_OF_COINS", .Trigger = PurchaseTrigger::insufficient_funds});
    }
    co_return Success{};
}

std::string OutOfCoins::nextBonus() const {
    const std::int32_t seconds = std::min(_hourly->SecondsLeft(), _daily->SecondsLeft());
    const std::string when =
        seconds > 0 ? "in " + TimeUtil::ToTimerFormat(std::chrono::seconds(seconds)) : "in a moment";  // not known yet
    const std::vector<std::int64_t> bets = _slotService->getBetsSteps(_slotService->getCurrentSlotID());
    const bool isAnyLower = !bets.empty() && _resources->GetCredits() >= bets.front();
    return (isAnyLower ? "This bet is more than you have. Choose a lower one, look" : "Your coins are gone. Look") +
           std::string(" into the store, or come back for your next bonus ") + when + ".";
}

}  // namespace Kelvra::Pyxa
