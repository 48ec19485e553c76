#pragma once
#include "app/api/records/AnalyticsData.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"

namespace pyxa {

class ContextLayer;
class UISubsystem;
class WidgetPrefabs;

// Asks those who come back how they like the game, until they have answered for this version, and thanks them in coins.
class AppRatingService : public Service {
protected:
    void construct() override;

private:
    void onStarted();
    bool isDue() const;
    bool isFree() const;  // to be asked
    Routine askWhenFree();
    Routine rate(int stars, std::int64_t credits);
    Routine praise(std::string page);
    std::shared_ptr<Operation<>> reward(std::int64_t credits, BonusCollectType type);

    Inject<class FirstSteps> _firstSteps{this};
    Inject<class Guards> _guards{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class ResourceParametersModel> _parameters{this};
    Inject<class IServerAPI> _api{this};
    Inject<class IStatsService> _stats{this};
    Inject<class LoadingMonitor> _loadingMonitor{this};
    Inject<class PlayerDataModel> _playerData{this};
    Inject<class Rewards> _rewards{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
};

void addRating(ContextLayer& layer, WidgetPrefabs& widgets);

}  // namespace pyxa
