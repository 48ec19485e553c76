#pragma once
#include "app/api/records/Store.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "engine/base/Event.h"
#include "game/ui/PlayMoney.h"

namespace pyxa {

struct ShowStoreData;

enum class StoreOffer : std::int32_t { None, Wheel, Sale };  // a wheel multiplies what some packages hold

// What the casino sells: the shelves of the store, and the packages that stand there or are offered elsewhere. What was
// there stays until there is something newer. A casino that sells nothing has a store, too.
class StoreModel : public Service {
public:
    bool IsOpen = false;  // the player is there, or on the way
    engine::Event<const ShowStoreData&> Opened;
    engine::Event<> Renewed;  // prizes have grown, here and wherever else the casino gives or sells something

    std::shared_ptr<Operation<>> load();
    bool isValid() const { return _loads > 0; }
    const StoreResponseData& storeData() const { return _data; }
    std::optional<IAPPackage> getPackage(std::string_view key) const;  // with what the player's VIP tier adds
    // Another one whenever packages come to hold more, by a new tier or a new world: dialogs that are open follow it.
    std::pair<int, float> edition() const { return {_loads, vipMultiplier()}; }
    bool isAnythingSold() const { return !_packages.empty() && !_data.visibleStoreTabs().empty(); }
    bool isOfUse(const IAPPackage& package) const;                    // bingo balls need bingo, and room
    StoreOffer bestOffer() const { return findBestOffer().first; }    // that the player finds on its shelves
    std::string bestShelf() const { return findBestOffer().second; }  // where that stands

private:
    float vipMultiplier() const;
    void reportPackages(bool isLost, const std::string& failure);
    std::pair<StoreOffer, std::string> findBestOffer() const;

    Inject<class IServerAPI> _api{this};
    Inject<class CasinoPictures> _pictures{this};
    Inject<struct GlobalBenefitsData> _benefits{this};
    Inject<class PlayerResources> _resources{this};
    Inject<class PlayerDataModel> _playerData{this};
    Inject<class VipTierConfig> _vipTiers{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    StoreResponseData _data;
    std::vector<IAPPackage> _packages;
    int _loads = 0;
};

}  // namespace pyxa
