/*
 * Queues won games and celebrates them in order, with a single showAll() running at a time. For
 * each win, show() dispatches the signal of its tier, waits for the wager requests and collects
 * gifts. _isComplete tells others that the queue is done and also keeps onGameEnd() from starting
 * a second loop.
 */
#include "slots/services/SlotWinReactionsSubsystem.h"

#include "app/session/PlayerResources.h"
#include "app/session/ResourceParametersModel.h"
#include "app/session/ShellSignals.h"
#include "core/operations/Operation.h"
#include "slots/services/IGiftSubSystem.h"
#include "slots/services/IWagerRequestsSender.h"

namespace pyxa {

void SlotWinReactionsSubsystem::init() {
    _isComplete = true;
    _slotGameEndSignal->addListener<&SlotWinReactionsSubsystem::onGameEnd>(*this);
}

void SlotWinReactionsSubsystem::onGameEnd(const SlotGamePlaySignalArgs& args) {
    if (args.Result->TotalWin == 0) return;
    _wins.push_back(args.Result);
    if (_isComplete) start(showAll());
}

Routine SlotWinReactionsSubsystem::showAll() {
    _isComplete = false;
    while (!_wins.empty()) {
        const auto result = _wins.front();
        _wins.pop_front();
        try {
            co_await show(result);
        } catch (...) {
            // An exception must not leave the loop, or _isComplete would stay false and no later
            // win would be shown.
            logCurrentException("Celebrating a win failed");
        }
    }
    _isComplete = true;
}

Routine SlotWinReactionsSubsystem::show(std::shared_ptr<ISlotGameResult> result) {
    // Shared with the callback, since a win with gifts ends this routine without waiting for the
    // dialog to close.
    const auto isClosed = std::make_shared<bool>(false);
    const WinSignalArg win{result->TotalWin, [isClosed] { *isClosed = true; }};
    switch (result->TotalWinTier) {
        case SlotWinTier::Big:
            _bigWinSignal->dispatch(win);
            break;
        case SlotWinTier::Super:
            _superWinSignal->dispatch(win);
            break;
        case SlotWinTier::Mega:
            _megaWinSignal->dispatch(win);
            break;
        default:
            // Without a dialog nobody would call back, so the win counts as closed at once and the
            // last wait can't hang.
            result->IsCelebrated ? _bigWinSignal->dispatch(win) : void(*isClosed = true);
    }

    // Only the server knows whether the win has brought gifts. While it is silent, the next win has its turn.
    co_await until([this] { return !_wagerRequestsSender->hasPendingOrActiveRequests() || !_wins.empty(); });
    bool hasGifts = false;
    for (const char* key : ResourcesKeys::GIFTS) {
        if (!_gifts || _resources->getResource(key) == 0) continue;
        hasGifts = true;
        // Takes one gift of each kind in stock, and the next only after this one is claimed.
        co_await collectGift(key);
    }
    if (!hasGifts) co_await until([isClosed] { return *isClosed; });
}

Routine SlotWinReactionsSubsystem::collectGift(std::string key) {
    const auto level = _resourceParameters->getResourceParameters<std::int32_t>("gift_win_x_total_bet");
    const auto isClaimed = std::make_shared<bool>(false);
    // The gift leaves the stock before it is claimed. A parameter of 5 gives the source
    // "slot_win_5".
    _resources->changeResource(key, -1, ChangeType::Instant);
    _gifts->claimGift({key, "slot_win_" + std::to_string(level), [isClaimed] { *isClaimed = true; }});
    co_await until([isClaimed] { return *isClaimed; });
}

}  // namespace pyxa
