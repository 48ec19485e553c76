#pragma once
#include "app/api/records/AnalyticsData.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"

namespace pyxa {

class ContextLayer;
class FirstSteps;
class Guards;
class IAnalyticsProvider;
class IPyxaUIManager;
class IResourceParameters;
class IServerAPIv1;
class ISlotServiceCommon;
class IStatsService;
class IUIManager;
class LoadingMonitor;
class PlayerDataModel;
class Rewards;
class WidgetPrefabs;

// Asks those who come back how they like the game, until they have answered for this version, and thanks them in coins.
class AppRatingService : public Service {
protected:
    void construct() override;

private:
    void onStarted();
    bool isDue() const;
    bool isFree() const;  // neither at a machine nor busy with anything else
    Routine askWhenFree();
    Routine rate(int stars);
    Routine praise(std::string page);
    std::shared_ptr<Operation<>> reward(const char* amount, BonusCollectType type);

    Inject<FirstSteps> _firstSteps{this};
    Inject<Guards> _guards{this};
    Inject<IPyxaUIManager> _uiManager{this};
    Inject<IResourceParameters> _parameters{this};
    Inject<IServerAPIv1> _api{this};
    Inject<ISlotServiceCommon> _slotService{this};
    Inject<IStatsService> _stats{this};
    Inject<LoadingMonitor> _loadingMonitor{this};
    Inject<PlayerDataModel> _playerData{this};
    Inject<Rewards> _rewards{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
};

void addRating(ContextLayer& layer, WidgetPrefabs& widgets);

}  // namespace pyxa
