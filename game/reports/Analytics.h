/*
 * Declares the service that takes analytics events from the rest of the game. A caller either
 * hands a finished ReportEvent to post or gives typed data to one of the IAnalyticsProvider
 * methods. Network errors, bundle errors and unhandled exceptions have private handlers of their
 * own, and the counters and limits for errors are kept here as members.
 */
#pragma once
#include "app/api/IAnalyticsProvider.h"
#include "core/runtime/Service.h"
#include "game/reports/ReportEvent.h"

namespace pyxa {

// The handlers below take these by reference only, so a declaration is enough and their headers
// stay out of this one.
struct BundleErrorSignalInfo;
struct NetworkErrorInfo;
struct UnhandledExceptionSignalArguments;

// Turns what the game's features report into events for those who make it.
class Analytics : public Service, public IAnalyticsProvider {
public:
    static constexpr int MAX_SENT_ERROR_PER_INTERVAL = 60;
    static constexpr int MAX_SENT_ERROR_PER_SESSION = 1000;

    // Taken by value: PlayReports passes a named event, which is copied, so what the caller does
    // with its own afterwards doesn't reach the posted one.
    void post(ReportEvent event);
    bool hurry();  // as the game ends; false when all events have arrived, or none does

    void postErrorEvent(const ErrorAnalyticsData& data) override;
    void postFlowEvent(const FlowAnalyticsData& data) override;
    void postLevelUp(const LevelUpAnalyticsData& data) override;
    void postBonusCollect(const BonusData& bonus, const RewardAmountData& reward) override;
    void postTransaction(const StoreAnalyticsDetails& data, const RewardAmountData& reward) override;
    void postMonetizationEvent(const StoreAnalyticsDetails& data, const PurchaseRewardData& reward) override;
    void postUpliftingDealsEvent(const UpliftingDealsData& data) override;
    void postPopUpEvent(const PopUpAnalyticsData& data) override;
    void postUserDetails(bool isAccountDeleted) override;
    void postFacebookConnect(const std::string& origin) override;
    void postClickTrackEvent(const std::string& clickId) override;
    void postOpenWorld(const WorldOpeningResponseData& world) override;
    void postFavoriteSlots(const FavoriteSlotsAnalyticsData& data) override;
    void postTotalsMiniGameEvent(const MiniGameCurrentResponseData& level) override;
    void postMissionEvent(const MissionAnalyticsData& data) override;
    void postBingoEvent(const BingoGameAnalyticsData& data) override;
    void postMiniGameEvent(const MiniGameAnalyticsData& data) override;
    void postScriptedWinsEvent(const ScriptedWinsData& data) override;

    void tickMS(std::int64_t ms) override;

protected:
    void construct() override;

private:
    void postError(const ErrorAnalyticsData& data);
    ReportEvent featureEvent(std::string type) const;
    void addDeal(ReportEvent& event, std::size_t number) const;  // counted from 1
    void onNetworkError(const NetworkErrorInfo& error);
    void onBundleError(const BundleErrorSignalInfo& error);
    void onException(const UnhandledExceptionSignalArguments& exception);

    // Writing class or struct inside the brackets declares the type on the spot, in this
    // namespace. A source file that calls into one of these services has to include its real
    // header.
    Inject<class ReportEventQueue> _queue{this};
    Inject<struct Config> _config{this};
    Inject<class FavoritesSubsystem> _favorites{this};
    Inject<class HttpNetworkService> _network{this};
    Inject<class PlayerFacts> _facts{this};
    Inject<class MiniGameSubsystem> _miniGame{this};
    Inject<class UpliftingDealsSubsystem> _deals{this};
    Inject<class WorldMapSubSystem> _worldMap{this};
    Inject<struct BundleErrorSignal> _bundleErrorSignal{this};
    Inject<struct NetworkErrorSignal> _networkErrorSignal{this};
    Inject<struct UnhandledExceptionSignal> _unhandledExceptionSignal{this};

    int _sentErrorCounter = 0;
    int _networkErrors = 0;             // in this minute
    // Starts far in the past, so that the first error can't seem to follow an earlier one closely:
    // with the clock at 5, the gap is already 1000000005.
    double _networkErrorsSince = -1e9;  // on the clock
    std::int64_t _sinceSending = 0;     // milliseconds
};

}  // namespace pyxa
