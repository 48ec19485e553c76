#include "app/session/PlayerResources.h"

#include "core/logging/LogMan.h"

namespace Kelvra::Pyxa {
namespace {

ILog& log() {
    static ILog& log = LogMan::getClassLogger<PlayerResources>();
    return log;
}

void check(std::string_view key, std::int64_t value) {
    if (value < 0) log().e("Resources: {0} can't be negative", {key});
}

}  // namespace

void PlayerResources::SetCredits(std::int64_t value, ChangeType type) {
    check(ResourcesKeys::CREDITS, value);
    const std::int64_t previous = GetCredits();
    if (isFirstUpdate(ResourcesKeys::CREDITS)) type = ChangeType::FirstUpdate;
    _resources.set(ResourcesKeys::CREDITS, value);
    _creditsChangedSignal->dispatch({previous, value, value - previous, type});
}

std::int64_t PlayerResources::ChangeCredits(std::int64_t delta, ChangeType type) {
    if (delta != 0) SetCredits(GetCredits() + delta, type);
    return GetCredits();
}

void PlayerResources::SetVIPPoints(std::int64_t value) {
    check(ResourcesKeys::VIP_POINTS, value);
    const std::int64_t previous = GetVIPPoints();
    const bool isFirst = isFirstUpdate(ResourcesKeys::VIP_POINTS);
    if (_vipTiersConfig->IsInitialized()) {
        const VipTier previousTier = _vipTiersConfig->VipTierFromPoints(previous);
        const VipTier tier = _vipTiersConfig->VipTierFromPoints(value);
        _vipPointsChangedSignal->dispatch({value, value - previous, isFirst});
        if (tier != previousTier) _vipTierChangedSignal->dispatch({previousTier, tier, isFirst});
    }
    _resources.set(ResourcesKeys::VIP_POINTS, value);
}

std::int64_t PlayerResources::ChangeVIPPoints(std::int64_t delta) {
    SetVIPPoints(GetVIPPoints() + delta);
    return GetVIPPoints();
}

void PlayerResources::SetBingoBalls(std::int64_t value, ChangeType type) {
    check(ResourcesKeys::BINGO_BALLS, value);
    const std::int64_t previous = GetBingoBalls();
    value = std::max<std::int64_t>(0, std::min<std::int64_t>(_playerDataModel->MaxBingoBall, value));
    if (isFirstUpdate(ResourcesKeys::BINGO_BALLS)) type = ChangeType::FirstUpdate;
    _resources.set(ResourcesKeys::BINGO_BALLS, value);
    _bingoBallsChangedSignal->dispatch({previous, value, value - previous, type});
}

std::int64_t PlayerResources::ChangeBingoBalls(std::int64_t delta, ChangeType type) {
    const std::int64_t wanted = GetBingoBalls() + delta;
    if (delta != 0) SetBingoBalls(wanted, type);
    return wanted;
}

std::int64_t PlayerResources::GetResource(std::string_view key) const {
    const std::int64_t* value = _resources.find(key);
    return value ? *value : 0;
}

void PlayerResources::SetResource(std::string_view key, std::int64_t value) {
    if (key == ResourcesKeys::CREDITS) {
        SetCredits(value, ChangeType::Instant);
    } else if (key == ResourcesKeys::VIP_POINTS) {
        SetVIPPoints(value);
    } else if (key == ResourcesKeys::BINGO_BALLS) {
        SetBingoBalls(value, ChangeType::Instant);
    } else {
        _resources.set(key, value);
    }
}

std::int64_t PlayerResources::ChangeResource(std::string_view key, std::int64_t delta, ChangeType type) {
    if (key == ResourcesKeys::CREDITS) return ChangeCredits(delta, type);
    if (key == ResourcesKeys::BINGO_BALLS) return ChangeBingoBalls(delta, type);
    SetResource(key, GetResource(key) + delta);
    return GetResource(key);
}

}  // namespace Kelvra::Pyxa
