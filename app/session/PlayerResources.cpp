/*
 * Keeps the amounts that the player has and signals how they change. Credits, VIP points and bingo
 * balls go through their own setters, even when they are written by key, while other keys go
 * straight into the dictionary. A negative amount is logged, not refused.
 */
#include "app/session/PlayerResources.h"

#include "core/logging/LogMan.h"

namespace pyxa {
namespace {

void check(std::string_view key, std::int64_t value) {
    if (value < 0) LogMan::getClassLogger<PlayerResources>().e("Resources: {0} can't be negative", {key});
}

}  // namespace

void PlayerResources::setCredits(std::int64_t value, ChangeType type) {
    check(ResourcesKeys::CREDITS, value);
    const std::int64_t previous = getCredits();
    // The first amount since the start or a reset goes out as FirstUpdate, whatever type the
    // caller asked for.
    if (isFirstUpdate(ResourcesKeys::CREDITS)) type = ChangeType::FirstUpdate;
    _resources.set(ResourcesKeys::CREDITS, value);
    _creditsChangedSignal->dispatch({previous, value, value - previous, type});
}

std::int64_t PlayerResources::changeCredits(std::int64_t delta, ChangeType type) {
    // A delta of 0 sends no signal and doesn't use up the first update.
    if (delta != 0) setCredits(getCredits() + delta, type);
    return getCredits();
}

void PlayerResources::setVIPPoints(std::int64_t value) {
    check(ResourcesKeys::VIP_POINTS, value);
    const std::int64_t previous = getVIPPoints();
    // Asked before the tiers are checked, so points that arrive without them still use up the
    // first update.
    const bool isFirst = isFirstUpdate(ResourcesKeys::VIP_POINTS);
    if (_vipTiersConfig->isInitialized()) {
        const VipTier previousTier = _vipTiersConfig->vipTierFromPoints(previous);
        const VipTier tier = _vipTiersConfig->vipTierFromPoints(value);
        if (tier != previousTier) _vipTierChangedSignal->dispatch({previousTier, tier, isFirst});
    }
    // Stored last: while listeners of the tier signal run, getVIPPoints still gives the previous
    // points.
    _resources.set(ResourcesKeys::VIP_POINTS, value);
}

std::int64_t PlayerResources::changeVIPPoints(std::int64_t delta) {
    setVIPPoints(getVIPPoints() + delta);
    return getVIPPoints();
}

void PlayerResources::setBingoBalls(std::int64_t value, ChangeType type) {
    check(ResourcesKeys::BINGO_BALLS, value);
    const std::int64_t previous = getBingoBalls();
    // With a maximum of 100, 90 + 30 is stored as 100 and the signal tells of 10, not 30. A
    // negative amount becomes 0.
    value = std::max<std::int64_t>(0, std::min<std::int64_t>(_playerDataModel->MaxBingoBall, value));
    if (isFirstUpdate(ResourcesKeys::BINGO_BALLS)) type = ChangeType::FirstUpdate;
    _resources.set(ResourcesKeys::BINGO_BALLS, value);
    _bingoBallsChangedSignal->dispatch({previous, value, value - previous, type});
}

std::int64_t PlayerResources::changeBingoBalls(std::int64_t delta, ChangeType type) {
    // This is the sum before the cap, so the same 90 + 30 returns 120 while 100 are stored.
    const std::int64_t wanted = getBingoBalls() + delta;
    if (delta != 0) setBingoBalls(wanted, type);
    return wanted;
}

std::int64_t PlayerResources::getResource(std::string_view key) const {
    const std::int64_t* value = _resources.find(key);
    return value ? *value : 0;
}

void PlayerResources::setResource(std::string_view key, std::int64_t value) {
    if (key == ResourcesKeys::CREDITS) {
        setCredits(value, ChangeType::Instant);
    } else if (key == ResourcesKeys::VIP_POINTS) {
        setVIPPoints(value);
    } else if (key == ResourcesKeys::BINGO_BALLS) {
        setBingoBalls(value, ChangeType::Instant);
    } else {
        _resources.set(key, value);
    }
}

std::int64_t PlayerResources::changeResource(std::string_view key, std::int64_t delta, ChangeType type) {
    if (key == ResourcesKeys::CREDITS) return changeCredits(delta, type);
    if (key == ResourcesKeys::BINGO_BALLS) return changeBingoBalls(delta, type);
    // VIP points come this way too; their setter takes no type, so the one given has no effect.
    setResource(key, getResource(key) + delta);
    return getResource(key);
}

}  // namespace pyxa
