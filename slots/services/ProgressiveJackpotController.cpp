/*
 * Keeps the value of each jackpot at the current bet and tells listeners when it changes. Values
 * come from the shared service, by key and bet, and never count below the jackpot's beginning, the
 * factor times the bet. A won jackpot passes through three stages: it ignores updates until its
 * game is claimed, then skips one update that may be old, then takes the next. Subscribe before
 * setting the bet, which fills in the values.
 */
#include "slots/services/ProgressiveJackpotController.h"

#include <stdexcept>

namespace pyxa {

ProgressiveJackpotController::ProgressiveJackpotController(ScalingProgressivesSubsystem* service,
                                                           WagerClaimedSignal* wagerClaimedSignal,
                                                           const IWagerRequestsSender* games)
    : _service(service), _wagerClaimedSignal(wagerClaimedSignal), _games(games) {
    if (_wagerClaimedSignal) {
        _wagerClaimedSignal->addListener<&ProgressiveJackpotController::onWagerClaimed>(*this);
    }
}

// Service and signal must outlive the controller, since both are told here to forget it.
ProgressiveJackpotController::~ProgressiveJackpotController() {
    for (const auto& [key, jackpot] : _jackpots) {
        if (_service) _service->jackpots().unbindAndForget<&ProgressiveJackpotController::onUpdate>(key, *this);
    }
    if (_wagerClaimedSignal) {
        _wagerClaimedSignal->removeListener<&ProgressiveJackpotController::onWagerClaimed>(*this);
    }
}

void ProgressiveJackpotController::subscribe(const std::vector<ProgressiveJackpotData>& jackpotData) {
    for (const ProgressiveJackpotData& data : jackpotData) {
        Jackpot& jackpot = _jackpots[data.Key];
        jackpot.factor = data.Factor;
        jackpot.leastBet = data.LeastBet;
        jackpot.isReset = _games && _games->haveWon(data.Key);  // in an earlier visit
    }
    if (!_service) return;
    // Bound only after all entries exist, because onUpdate throws for a key that it can't find.
    for (const ProgressiveJackpotData& data : jackpotData) {
        _service->jackpots().bind<&ProgressiveJackpotController::onUpdate>(data.Key, *this);
    }
}

void ProgressiveJackpotController::setCurrentBet(std::int64_t bet) {
    if (bet <= 0) throw std::invalid_argument("Bet: " + std::to_string(bet));
    _currentBet = bet;
    for (auto& [key, jackpot] : _jackpots) {
        // Its meter is worked out from the bet whenever it is asked for, so there is nothing to
        // store.
        if (jackpot.isReset) continue;
        if (const auto* data = _service ? _service->jackpots().find(key) : nullptr) {
            take(key, *data);
        } else {
            // No event goes out on this path; whoever changes the bet reads the value afterwards.
            jackpot.value = seedOf(jackpot);
        }
    }
}

const ProgressiveJackpotController::Jackpot& ProgressiveJackpotController::find(const std::string& key) const {
    const Jackpot* jackpot = _jackpots.find(key);
    if (!jackpot) throw std::logic_error("There is no jackpot '" + key + "'");
    return *jackpot;
}

std::int64_t ProgressiveJackpotController::seedOf(const Jackpot& jackpot) const {
    // With factor 1000 and a least bet of 100, a bet of 50 gives 100000 and a bet of 200 gives
    // 200000.
    return static_cast<std::int64_t>(jackpot.factor * static_cast<double>(betOf(jackpot)));
}

std::int64_t ProgressiveJackpotController::getJackpotValue(const std::string& key) const {
    const Jackpot& jackpot = find(key);
    return jackpot.isReset ? seedOf(jackpot) : jackpot.value;
}

std::int64_t ProgressiveJackpotController::getContribution(const std::string& key) const {
    // A meter at 120000 that began at 100000 holds 20000 of contributions; after a reset it is 0.
    return getJackpotValue(key) - seedOf(find(key));
}

void ProgressiveJackpotController::resetJackpot(const std::string& key) {
    Jackpot& jackpot = find(key);
    jackpot.isReset = true;
    // Zero means that the winning game isn't claimed yet, and onUpdate drops whatever comes until
    // then.
    jackpot.updatesToCome = 0;
}

void ProgressiveJackpotController::onUpdate(const std::string& key, const ScalingProgressiveData& data) {
    Jackpot& jackpot = find(key);
    if (jackpot.isReset) {
        if (jackpot.updatesToCome == 0) return;  // the game that has won it isn't booked yet
        // From 2, the first update leaves 1: it is dropped and a fresh one requested at once. The
        // second leaves 0 and is taken.
        if (--jackpot.updatesToCome > 0) return _service->forceUpdate();
        jackpot.isReset = false;
    }
    take(key, data);
}

void ProgressiveJackpotController::take(const std::string& key, const ScalingProgressiveData& data) {
    // Without buckets the last value stays.
    if (!data.Buckets) return;
    Jackpot& jackpot = find(key);
    std::int64_t value = seedOf(jackpot);
    for (const ScalingProgressiveBucketData& bucket : *data.Buckets) {
        // Only a bucket for exactly this bet counts. If there is none, the meter shows the
        // beginning.
        if (bucket.Bucket != betOf(jackpot)) continue;
        value = std::max(value, bucket.Value);  // never below the beginning
        break;
    }
    // Stored before the event, so listeners who ask for the value get the new one; an unchanged
    // value is not announced.
    if (std::exchange(jackpot.value, value) != value) JackpotUpdated(key, value);
}

void ProgressiveJackpotController::onWagerClaimed(const WagerClaimedArgs& args) {
    for (const WagerScalingProgressive& played : args.WagerRequestData.ScalingProgressives) {
        Jackpot* jackpot = played.Reset ? _jackpots.find(played.ID) : nullptr;
        // Skips wins of other machines' jackpots and those that have not been reset here.
        if (!jackpot || !jackpot->isReset) continue;
        jackpot->updatesToCome = 2;  // the next one may have been on its way already
        JackpotUpdated(played.ID, getJackpotValue(played.ID));
    }
}

}  // namespace pyxa
