#pragma once
#include <set>

#include "app/session/IPlayerResources.h"
#include "app/session/PlayerDataModel.h"
#include "app/session/PlayerSignals.h"
#include "core/injection/Inject.h"

namespace pyxa {

// The only place where the device keeps what the player has.
class PlayerResources : public Injectable, public IPlayerResources {
public:
    std::int64_t getCredits() const override { return getResource(ResourcesKeys::CREDITS); }
    void setCredits(std::int64_t value, ChangeType type) override;
    std::int64_t changeCredits(std::int64_t delta, ChangeType type) override;

    std::int64_t getVIPPoints() const override { return getResource(ResourcesKeys::VIP_POINTS); }
    void setVIPPoints(std::int64_t value) override;
    std::int64_t changeVIPPoints(std::int64_t delta) override;

    std::int64_t getBingoBalls() const override { return getResource(ResourcesKeys::BINGO_BALLS); }
    void setBingoBalls(std::int64_t value, ChangeType type) override;
    std::int64_t changeBingoBalls(std::int64_t delta, ChangeType type) override;

    std::int64_t getResource(std::string_view key) const override;
    void setResource(std::string_view key, std::int64_t value) override;
    std::int64_t changeResource(std::string_view key, std::int64_t delta, ChangeType type) override;
    const ReactiveDictionary<std::int64_t>& resources() const override { return _resources; }

    void reset() override { _resourceWasSetBefore.clear(); }

private:
    bool isFirstUpdate(std::string_view key) { return _resourceWasSetBefore.insert(key).second; }

    Inject<CreditsChangedSignal> _creditsChangedSignal{this};
    Inject<BingoBallsChangedSignal> _bingoBallsChangedSignal{this};
    Inject<VIPTierChangedSignal> _vipTierChangedSignal{this};
    Inject<VipTierConfig> _vipTiersConfig{this};
    Inject<PlayerDataModel> _playerDataModel{this};

    ReactiveDictionary<std::int64_t> _resources;
    std::set<std::string_view> _resourceWasSetBefore;  // of the three with signals
};

}  // namespace pyxa
