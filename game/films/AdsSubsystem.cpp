/*
 * Offers films that pay credits when watched to the end. A request is checked against the limits
 * of its trigger, then one routine plays the film, counts it and asks the server to book the
 * credits. Only after the server agrees is the player told and given them. The handle of that
 * routine also serves as the lock against a second film.
 */
#include "game/films/AdsSubsystem.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/session/PlayerCommands.h"
#include "app/session/PlayerDataModel.h"
#include "app/session/ResourceParametersModel.h"
#include "core/audio/IMusicService.h"
#include "core/commands/CommandsExecutor.h"
#include "core/utility/StringUtil.h"
#include "engine/ui/Stage.h"
#include "game/bonuses/ClaimFaults.h"
#include "game/films/Film.h"
#include "game/ui/Guards.h"
#include "game/ui/OfferTriggers.h"
#include "game/ui/Rewards.h"
#include "game/worlds/WorldMapSubSystem.h"
#include "slots/services/LevelConfigSubsystem.h"

namespace pyxa {
namespace {

// The most machines in one film; fewer are shown when there aren't as many.
constexpr std::size_t scenes = 3;

}  // namespace

// By the names of the casino's parameters.
struct AdsSubsystem::Limits {
    // These hold names, not values: the values are looked up at each check, so new parameters
    // count from the next one on.
    const char *perSession, *leastLevel, *mostSpent, *credits;
};

// Anything but Panel falls under the limits of the popup.
const AdsSubsystem::Limits& AdsSubsystem::limitsOf(AdVideoTrigger trigger) {
    static constexpr Limits panel{"ads_per_session_panel", "ads_video_barier_panel", "ads_payer_barier_panel",
                                  "ads_credits"};
    static constexpr Limits popup{"ads_per_session_dp", "ads_video_barrier_dp", "ads_payer_barrier_dp",
                                  "ads_credits_dp"};
    return trigger == AdVideoTrigger::Panel ? panel : popup;
}

void AdsSubsystem::construct() {
    _triggeredSignal->addListener<&AdsSubsystem::onTriggered>(*this);
}

// The casino pays for some films each day. Whoever leaves the game open learns every hour whether any are left.
void AdsSubsystem::onTriggered(const DynamicPopupTriggeringArgs& moment) {
    if (moment.Trigger == TriggerType::hourly_bonus_collect)
        _commands->execute<SyncResourceAttributesWithServerCmd>(true);
}

// Every condition has to hold. The session limit is exclusive: with 3 allowed, the third film
// still starts and a fourth doesn't. The level and the spending are inclusive, so a player exactly
// at either limit may watch. A trigger not seen before counts as 0 watched, as the map adds it on
// first access.
bool AdsSubsystem::isRewardedVideoAvailable(AdVideoTrigger trigger) {
    const Limits& limits = limitsOf(trigger);
    const auto number = [this](const char* name) { return _parameters->getResourceParameters<std::int32_t>(name); };
    return !_showing.isRunning() && _parameters->getResourceParameters<bool>("ads_enabled") &&
           _parameters->getResourceParameters<bool>("ads_video_enabled") &&
           _parameters->getResourceParameters<std::int64_t>(limits.credits) > 0 &&
           _watched[trigger] < number(limits.perSession) && _levelConfig->currentLevel() >= number(limits.leastLevel) &&
           _playerData->TotalSpendUSD <= number(limits.mostSpent);
}

// True says only that the film has started; it may still be skipped, or its credits refused.
bool AdsSubsystem::showRewardedVideo(AdVideoTrigger trigger) {
    if (!isRewardedVideoAvailable(trigger)) return false;
    _showing = start(show(trigger));
    return true;
}

Routine AdsSubsystem::show(AdVideoTrigger trigger) {
    using enum WidgetDisplayOptions;
    Guard music = playMusic(*_musicService, "machine_music_neon");
    const auto film =
        ask<bool>(*_uiManager, WidgetName::Film, Queue | Animated, FilmData{.Machines = chooseMachines()});
    co_await film;
    // Released by hand, as the guard would otherwise last through the whole reward.
    music.release();
    // A skipped film answers false and leaves here, neither counted nor paid.
    if (film->isError() || !film->result()) co_return;
    // Counted before the reward, so a film uses up its place in the session even when the server
    // refuses the credits.
    _watched[trigger]++;
    co_await reward(_parameters->getResourceParameters<std::int64_t>(limitsOf(trigger).credits));
}

Routine AdsSubsystem::reward(std::int64_t credits) {
    // Held to the end of the routine, so it covers the request, the message and the giving.
    const auto isExpected = _rewards->expect();
    const auto reply =
        _api->ask(calls::postResource, {enumName(POSTResourceOperation::incr), credits}, ResourcesKeys::CREDITS);
    co_await reply;
    // Comes before the general error test, so that a lost answer isn't passed off as the day's
    // limit.
    if (isLost(*reply)) co_return _faults->report("The coins for a film", reply->error());
    if (reply->isError()) {
        _showAlertSignal->dispatch(
            {.Message = "Thank you for watching! The casino gives no more coins for films today.",
             .Symbol = "lantern"});
        co_return;
    }
    // The server has booked the credits by now; they are given once this message has been
    // answered.
    co_await ask(*_uiManager, {.Message = "You have been awarded " + StringUtil::getPriceFormat(credits) + " Credits!",
                               .Title = "THANK YOU",
                               .Symbol = "coin"});
    if (_analytics) _analytics->postBonusCollect({.type = BonusCollectType::REWARDED_VIDEO}, {credits, 0});
    _rewards->give({{ResourcesKeys::CREDITS, credits}}, Stage::current().size * 0.5F);
}

// That the player may visit, in any order.
std::vector<std::string> AdsSubsystem::chooseMachines() {
    std::vector<std::string> all, chosen;
    for (const WorldData& each : _worldMap->worlds()) {
        for (const auto& machine : each.Games) all.push_back(machine.ID);
    }
    while (chosen.size() < scenes && !all.empty()) {
        const auto at = all.begin() + _random.below(static_cast<std::uint32_t>(all.size()));
        // Copied before the erase, which makes the iterator invalid.
        chosen.push_back(*at);
        all.erase(at);
    }
    return chosen;
}

}  // namespace pyxa
