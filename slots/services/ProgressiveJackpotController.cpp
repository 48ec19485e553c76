#include "slots/services/ProgressiveJackpotController.h"

#include <stdexcept>

namespace Kelvra::Pyxa {

ProgressiveJackpotController::ProgressiveJackpotController(IScalingProgressiveService* service,
                                                           WagerClaimedSignal* wagerClaimedSignal)
    : _service(service), _wagerClaimedSignal(wagerClaimedSignal) {
    if (_wagerClaimedSignal) {
        _wagerClaimedSignal->addListener<&ProgressiveJackpotController::onWagerClaimed>(*this);
    }
}

ProgressiveJackpotController::~ProgressiveJackpotController() {
    if (!_jackpots.empty()) Unsubscribe();
    if (_wagerClaimedSignal) {
        _wagerClaimedSignal->removeListener<&ProgressiveJackpotController::onWagerClaimed>(*this);
    }
}

void ProgressiveJackpotController::Subscribe(const std::vector<ProgressiveJackpotData>& jackpotData) {
    if (!_jackpots.empty()) throw std::logic_error("Subscription has already been done. Unsubscribe first.");
    if (jackpotData.empty()) throw std::invalid_argument("jackpotData cannot be empty.");
    for (const ProgressiveJackpotData& data : jackpotData) _jackpots[data.Key] = {.data = data};
    try {
        for (const auto& [key, jackpot] : _jackpots) check(key, 0);
    } catch (...) {
        _jackpots.clear();
        throw;
    }
    if (!_service) return;
    for (const std::string& key : JackpotKeys()) {
        if (!find(key).isReal()) continue;
        _service->Jackpots().bind<&ProgressiveJackpotController::onUpdate>(key, *this);
    }
}

// Jackpots that consist of each other would never come to a value.
void ProgressiveJackpotController::check(const std::string& key, std::size_t depth) const {
    if (depth > _jackpots.size()) throw std::runtime_error("Jackpot dependencies are looped!");
    for (const std::string& part : find(key).data.ConstitutiveJackpots) {
        if (!_jackpots.contains(part)) {
            throw std::runtime_error("Progressive jackpot '" + key + "' consists of an unregistered jackpot.");
        }
        check(part, depth + 1);
    }
}

void ProgressiveJackpotController::Unsubscribe() {
    for (const std::string& key : JackpotKeys()) {
        if (_service) _service->Jackpots().unbind<&ProgressiveJackpotController::onUpdate>(key, *this);
    }
    _jackpots.clear();
    JackpotUpdated.clear();
}

void ProgressiveJackpotController::setCurrentBet(std::int64_t bet) {
    if (bet <= 0) throw std::invalid_argument("Bet: " + std::to_string(bet));
    if (_jackpots.empty()) throw std::logic_error("There are no subscriptions yet.");
    _currentBet = bet;
    for (const std::string& key : JackpotKeys()) {
        Jackpot& jackpot = find(key);
        if (!jackpot.isReal() || jackpot.isLocked || jackpot.isReset) continue;
        if (const auto* data = _service ? _service->Jackpots().find(key) : nullptr) {
            take(jackpot, *data);
        } else {
            jackpot.value = seedOf(jackpot);
        }
    }
}

std::vector<std::string> ProgressiveJackpotController::JackpotKeys() const {
    std::vector<std::string> keys;
    for (const auto& [key, jackpot] : _jackpots) keys.push_back(key);
    return keys;
}

const ProgressiveJackpotController::Jackpot& ProgressiveJackpotController::find(const std::string& key) const {
    if (_jackpots.empty()) throw std::logic_error("There are no subscriptions yet.");
    return _jackpots.at(key);
}

std::int64_t ProgressiveJackpotController::seedOf(const Jackpot& jackpot) const {
    return static_cast<std::int64_t>(jackpot.data.Factor * static_cast<double>(_currentBet));
}

std::int64_t ProgressiveJackpotController::GetJackpotValue(const std::string& key) const {
    const Jackpot& jackpot = find(key);
    if (!jackpot.isReal()) return seedOf(jackpot) + GetContribution(key);
    return jackpot.isReset ? seedOf(jackpot) : jackpot.value;
}

std::int64_t ProgressiveJackpotController::GetContribution(const std::string& key) const {
    const Jackpot& jackpot = find(key);
    if (jackpot.isReal()) return GetJackpotValue(key) - seedOf(jackpot);
    const auto& parts = jackpot.data.ConstitutiveJackpots;
    if (jackpot.data.ContributionSolver) return jackpot.data.ContributionSolver(parts);
    std::int64_t sum = 0;
    for (const std::string& part : parts) sum += GetContribution(part);
    return sum;
}

void ProgressiveJackpotController::ResetJackpot(const std::string& key, bool reset) {
    Jackpot& jackpot = find(key);
    for (const std::string& part : jackpot.data.ConstitutiveJackpots) ResetJackpot(part, reset);
    if (!jackpot.isReal()) return;
    jackpot.isReset = jackpot.isResetToTell = reset;
    jackpot.updatesToCome = 0;
    if (reset) jackpot.isLocked = true;
}

void ProgressiveJackpotController::LockJackpotUpdate(const std::string& key, bool locked) {
    Jackpot& jackpot = find(key);
    for (const std::string& part : jackpot.data.ConstitutiveJackpots) LockJackpotUpdate(part, locked);
    if (jackpot.isReal()) jackpot.isLocked = locked;
}

void ProgressiveJackpotController::ContributeToScalingProgressive(ISlotGameResult& result) {
    if (_jackpots.empty()) throw std::logic_error("There are no subscriptions yet.");
    result.ScalingProgressives.clear();
    for (const std::string& key : JackpotKeys()) {
        Jackpot& jackpot = find(key);
        if (jackpot.isReal()) result.ScalingProgressives.push_back({key, std::exchange(jackpot.isResetToTell, false)});
    }
}

void ProgressiveJackpotController::onUpdate(const std::string& key, const ScalingProgressiveData& data) {
    Jackpot& jackpot = find(key);
    if (jackpot.isLocked) return;
    if (jackpot.updatesToCome > 0) {
        if (--jackpot.updatesToCome > 0) return _service->forceUpdate();
        jackpot.isReset = false;
    }
    if (!jackpot.isReset) take(jackpot, data);
}

void ProgressiveJackpotController::take(Jackpot& jackpot, const ScalingProgressiveData& data) {
    if (!data.Buckets) return;
    std::int64_t value = seedOf(jackpot);
    for (const ScalingProgressiveBucketData& bucket : *data.Buckets) {
        if (bucket.Bucket != _currentBet) continue;
        value = std::max(value, bucket.Value);  // never below the beginning
        break;
    }
    if (std::exchange(jackpot.value, value) != value) NotifyJackpotUpdated(jackpot.data.Key);
}

void ProgressiveJackpotController::onWagerClaimed(const WagerClaimedArgs& args) {
    for (const std::string& key : JackpotKeys()) {
        Jackpot& jackpot = find(key);
        const auto resetsIt = [&](const WagerScalingProgressive& each) { return each.ID == key && each.Reset; };
        if (jackpot.isReset) {
            if (std::ranges::none_of(args.WagerRequestData.ScalingProgressives, resetsIt)) continue;
            jackpot.updatesToCome = 2;  // the next one may have been on its way already
        }
        if (std::exchange(jackpot.isLocked, false)) NotifyJackpotUpdated(key);
    }
}

void ProgressiveJackpotController::NotifyJackpotUpdated(const std::string& key) {
    JackpotUpdated(key, GetJackpotValue(key));
    for (const std::string& other : JackpotKeys()) {
        const auto& parts = find(other).data.ConstitutiveJackpots;
        if (std::ranges::find(parts, key) != parts.end()) NotifyJackpotUpdated(other);
    }
}

}  // namespace Kelvra::Pyxa
