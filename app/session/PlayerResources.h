#pragma once
#include <set>

#include "app/api/records/Resources.h"
#include "app/session/PlayerDataModel.h"
#include "app/session/PlayerSignals.h"
#include "app/session/ReactiveDictionary.h"
#include "core/injection/Inject.h"

namespace pyxa {

// What the player has: coins first of all. Only here the device keeps it, and changes it as it plays; the server keeps
// the books.
class PlayerResources : public Injectable {
public:
    std::int64_t getCredits() const { return getResource(ResourcesKeys::CREDITS); }
    void setCredits(std::int64_t value, ChangeType type);
    std::int64_t changeCredits(std::int64_t delta, ChangeType type);  // returns what the player then has

    std::int64_t getVIPPoints() const { return getResource(ResourcesKeys::VIP_POINTS); }
    void setVIPPoints(std::int64_t value);
    std::int64_t changeVIPPoints(std::int64_t delta);

    std::int64_t getBingoBalls() const { return getResource(ResourcesKeys::BINGO_BALLS); }
    void setBingoBalls(std::int64_t value, ChangeType type);
    std::int64_t changeBingoBalls(std::int64_t delta, ChangeType type);

    // Any resource by its key (one of ResourcesKeys), such as the gifts.
    std::int64_t getResource(std::string_view key) const;
    void setResource(std::string_view key, std::int64_t value);
    std::int64_t changeResource(std::string_view key, std::int64_t delta, ChangeType type);
    const ReactiveDictionary<std::int64_t>& resources() const { return _resources; }  // to follow them

    void reset() { _resourceWasSetBefore.clear(); }  // the next change of each counts as its first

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
