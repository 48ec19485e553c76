#pragma once
#include <memory>
#include <optional>

#include "engine/base/Event.h"
#include "slots/services/ISlotGame.h"
#include "slots/services/ISlotGameDelegate.h"

namespace pyxa {

// The one service through which machines touch the player's coins: it knows which bets may be made, whether they are
// covered, and which machine is being played.
class ISlotServiceCommon {
public:
    virtual ~ISlotServiceCommon() = default;

    virtual ISlotGame* currentSlotGame() const = 0;
    std::string getCurrentSlotID() const { return currentSlotGame() ? currentSlotGame()->getSlotID() : ""; }
    virtual bool isInPlay() const = 0;
    virtual const std::string& spinId() const = 0;
    virtual void activateSlot(ISlotGame& slotGame) = 0;
    virtual void deactivateSlot(ISlotGame& slotGame) = 0;

    // Each game, from its bet to the payment of its win; the flag tells whether the machine plays by itself.
    engine::Event<std::int64_t, bool> onSlotGameBegin;
    engine::Event<const ISlotGameResult&, bool> onSlotGameEnd;

    // Bets in coins, from the least up. Without a machine's id the steps of the lobby.
    virtual std::vector<std::int64_t> getBetsSteps(std::string_view slotId) const = 0;
    virtual std::int64_t minWager() const = 0;
    virtual std::int64_t maxWager() const = 0;
    virtual std::int64_t getDefaultWager() const = 0;
    virtual std::int64_t nextWager() const = 0;         // with which the next machine opens
    virtual void proposeWager(std::int64_t wager) = 0;  // by what the player has
    virtual void chooseWager(std::int64_t wager) = 0;   // the player has
    virtual std::int64_t lowerWager() = 0;  // to what the player can pay, until they have coins again; 0: there is none
    virtual bool isWagerLowered() const { return false; }  // by that, until now
    virtual std::int64_t credits() const = 0;              // that the player has
    virtual bool canWager(std::int64_t amount) const = 0;
    virtual void insufficientFundsProcess() = 0;  // the player can't pay their bet

    // Whoever needs the machine to stop spinning by itself for a while holds a lock.
    virtual bool canAutoSpinNow() const = 0;
    virtual bool isAutoSpinCanceled() const = 0;
    virtual void incAutospinLocker() = 0;
    virtual void decAutospinLocker() = 0;
    virtual void cancelAutospinMode() = 0;
    virtual void startAutospinMode() = 0;

    virtual std::vector<ProgressiveInfo> getSiteWideProgressives() const = 0;
};

}  // namespace pyxa
