/*
 * Asks a returning player for a star rating after loading and pays coins for the answer.
 * onStarted() checks isDue() once and starts askWhenFree(), which waits for a delay and a turn
 * from Guards, shows the dialog and hands an answer to rate(). That pays through reward(), and
 * full marks lead on to praise() with a second reward. The stats service holds what isDue() reads:
 * the version last rated and the login of the last refusal.
 */
#include "game/rating/AppRatingService.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/session/ContextLayer.h"
#include "app/session/IStatsService.h"
#include "app/session/LoadingMonitor.h"
#include "app/session/PlayerDataModel.h"
#include "app/session/ResourceParametersModel.h"
#include "app/session/StatsKeys.h"
#include "core/utility/StringUtil.h"
#include "core/utility/UrlUtil.h"
#include "engine/ui/Stage.h"
#include "game/progress/FirstSteps.h"
#include "game/rating/RateGameDialog.h"
#include "game/ui/Guards.h"
#include "game/ui/Rewards.h"
#include "platform/device/Global.h"
#include "slots/services/ISlotServiceCommon.h"

namespace pyxa {
namespace {

// In milliseconds. 30 days come to 2,592,000,000, more than 32 signed bits hold, so the first
// factor is already 64 bits wide.
constexpr std::int64_t untilAskedAgain = std::int64_t{30} * 24 * 60 * 60 * 1000;  // who didn't want to answer

constexpr const char* BASIC_REWARD = "custom_rate_me.basic_reward";
constexpr const char* PREMIUM_REWARD = "custom_rate_me.premium_reward";

// The first and the last number of the version, as the casino remembers them.
struct RatedVersion {
    std::int64_t major = std::atoll(AppInfo::Version), minor = 0;

    RatedVersion() {
        const std::string_view text = AppInfo::Version;
        // atoll() stops at the first character that can't belong to a number: "3.12.7" gives major
        // 3 and, from behind the last dot, minor 7. Without a dot minor stays 0.
        if (const std::size_t dot = text.rfind('.'); dot != text.npos) minor = std::atoll(AppInfo::Version + dot + 1);
    }
};

}  // namespace

void AppRatingService::construct() {
    _loadingMonitor->State->completed.add<&AppRatingService::onStarted>(*this);
}

void AppRatingService::onStarted() {
    if (isDue()) start(askWhenFree());
}

bool AppRatingService::isDue() const {
    const RatedVersion version;
    // Both numbers must match, so a version that differs in either makes the question due again.
    const bool isRated = _stats->getStat(StatsKeys::LAST_RATED_APP_VERSION_MAJOR) == version.major &&
                         _stats->getStat(StatsKeys::LAST_RATED_APP_VERSION_MINOR) == version.minor;
    // RATING_REFUSED_AT holds the LastLogin that askWhenFree() posted, so one login is compared
    // with another, not with the present time.
    const bool isRefused = _playerData->LastLogin < _stats->getStat(StatsKeys::RATING_REFUSED_AT) + untilAskedAgain;
    // A basic reward of zero or less switches the question off too, as the dialog promises coins.
    return !isRated && !isRefused && _parameters->getResourceParameters<bool>("custom_rate_me.enabled") &&
           _parameters->getResourceParameters<std::int64_t>(BASIC_REWARD) > 0 &&
           _playerData->SessionCount >=
               _parameters->getResourceParameters<std::int32_t>("custom_rate_me.min_session_required");
}

bool AppRatingService::isFree() const {
    return !_firstSteps->areLeft() && _guards->isInLobby();
}

Routine AppRatingService::askWhenFree() {
    co_await seconds(_parameters->getResourceParameters<std::int32_t>("custom_rate_me.delay_seconds"));
    // Guards gets isFree() as a condition because the lobby and the first steps can change during
    // the wait. As a local, turn lives until this routine ends, through the dialog and rate().
    const auto turn = _guards->waitToInterrupt({"stars", [this] { return isFree(); }});
    co_await turn;
    using enum WidgetDisplayOptions;
    // Read once, so that the sum promised in the dialog is the one paid by rate().
    const auto credits = _parameters->getResourceParameters<std::int64_t>(BASIC_REWARD);
    const auto answer = ask<std::optional<int>>(*_uiManager, WidgetName::DialogRateGame, Queue | Animated,
                                                RateGameDialogData{.BasicCredits = credits});
    co_await answer;
    // An answer of 0 stars is still a value in the optional and is paid. An empty optional means
    // the dialog was closed and is stored as a refusal; an error stores nothing.
    if (!answer->isError() && answer->result()) co_await rate(*answer->result(), credits);
    if (!answer->isError() && !answer->result())
        _stats->postStat(StatsKeys::RATING_REFUSED_AT, POSTStatOperation::set, _playerData->LastLogin);
}

// While the casino can't be reached nobody knows of the answer: the player is asked again the next time.
Routine AppRatingService::rate(int stars, std::int64_t credits) {
    const auto thanks = reward(credits, BonusCollectType::RATE_GAME);
    co_await thanks;
    // reward() reports an error just when isLost() holds for the reply. Other failures come back
    // as success, so the version is stored and the question isn't repeated for it.
    if (thanks->isError()) co_return;
    const RatedVersion version;
    _stats->postStat(StatsKeys::LAST_RATED_APP_VERSION_MAJOR, POSTStatOperation::set, version.major);
    _stats->postStat(StatsKeys::LAST_RATED_APP_VERSION_MINOR, POSTStatOperation::set, version.minor);
    const auto page = _parameters->getResourceParameters<std::string>("pages.game");
    if (stars == RateGameDialogWidget::STARS && !page.empty()) co_await praise(page);
}

// The page is taken by value, so the routine owns the text across its waits.
Routine AppRatingService::praise(std::string page) {
    const auto credits = _parameters->getResourceParameters<std::int64_t>(PREMIUM_REWARD);
    const auto answer = ask(*_uiManager, {.Message = "Tell others, too! That brings you another " +
                                                     StringUtil::getPriceFormat(credits) + " coins.",
                                          .Type = AlertDialogType::PositiveNegative,
                                          .PositiveButtonText = "RATE IT",
                                          .NegativeButtonText = "NOT NOW",
                                          .Title = "FIVE STARS, THANK YOU!",
                                          .Symbol = "star"});
    co_await answer;
    if (answer->isError() || answer->result() != AlertActionType::Positive) co_return;
    UrlUtil::openURL(page);
    co_await reward(credits, BonusCollectType::RATE_APP);
}

std::shared_ptr<Operation<>> AppRatingService::reward(std::int64_t credits, BonusCollectType type) {
    // Not read, but it lives until the routine ends and so spans both the request and give().
    const auto isExpected = _rewards->expect();
    const auto reply =
        _api->ask(calls::postResource, {enumName(POSTResourceOperation::incr), credits, true}, ResourcesKeys::CREDITS);
    co_await reply;
    if (reply->isError()) {
        // Not awaited: the routine finishes while the message is still open.
        ask(*_uiManager,
            {.Message = "Thank you! The casino can't give you your coins right now.", .Symbol = "lantern"});
        if (isLost(*reply)) co_return Failure{reply->error()};
        co_return Success{};
    }
    _rewards->give({{ResourcesKeys::CREDITS, credits}}, Stage::current().size * 0.5F);
    if (_analytics) _analytics->postBonusCollect({.type = type}, {credits, 0});
    co_return Success{};
}

void addRating(ContextLayer& layer, WidgetPrefabs& widgets) {
    registerRateGameDialog(widgets);
    layer.add<AppRatingService>();
}

}  // namespace pyxa
