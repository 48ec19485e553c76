/*
 * Once the server has answered for a wager, its numbers go into the level configuration and the
 * player's resources, and then the game is reported to the achievements. Levels and gifts come
 * from the response and are skipped when it holds no data. The achievements take bet and prize
 * from the request and are told either way.
 */
#include "slots/services/WagerClaimedCmd.h"

#include "app/session/PlayerResources.h"
#include "slots/services/IAchievementSubsystem.h"
#include "slots/services/LevelConfigSubsystem.h"

namespace pyxa {

void WagerClaimedCmd::startExecution() {
    if (const auto& data = _args->WagerResponse.Data) {
        updateLevelConfig(*data);
        collectGift(data->Resources);
    }
    trackAchievements();
}

void WagerClaimedCmd::updateLevelConfig(const WagerResponseData& data) {
    const auto resources = toResourcesMap(data.Resources);
    // What the response leaves out stays as it is: without a total nothing is set, and a missing
    // rest falls back on the local one.
    if (const auto* xp = resources.find(ResourcesKeys::XP_TOTAL)) _levelConfig->setXP(*xp);
    const auto* left = resources.find(ResourcesKeys::XP_LEFT);
    const std::int64_t xpLeft = left ? *left : _levelConfig->xpLeft();

    if (!data.LevelUp || data.LevelUp->Levels.empty()) {
        // Games that the server doesn't know yet have moved the player on.
        _levelConfig->setXPLeft(std::min(xpLeft, _levelConfig->xpLeft()));
        return;
    }
    std::int32_t newLevel = 0;
    std::int64_t credits = 0, vipPoints = 0;
    for (const LevelUpResource& level : data.LevelUp->Levels) {
        // One game can bring several levels. Levels 4 and 5 with 1000 credits each make a single
        // call with level 5 and 2000 credits.
        newLevel = std::max(newLevel, level.Level);
        credits += sum(level.RewardResources, ResourcesKeys::CREDITS);
        vipPoints += sum(level.RewardResources, ResourcesKeys::VIP_POINTS);
    }
    _levelConfig->levelUp(newLevel, data.LevelUp->XPDelta, xpLeft, credits, static_cast<std::int32_t>(vipPoints));
}

void WagerClaimedCmd::trackAchievements() {
    using enum AchievementTrackData::ValueChangeType;
    const WagerRequestData& wager = _args->WagerRequestData;
    const auto track = [this](AchievementID id, std::int64_t value, AchievementTrackData::ValueChangeType change) {
        _achievementTrackSignal->dispatch({id, value, change});
    };
    track(AchievementID::spins, 1, Relative);
    track(AchievementID::win_amount, wager.Prize, Relative);
    track(AchievementID::total_bets, wager.Bet, Relative);
    if (_achievements) track(AchievementID::playing_slots, _achievements->playedSlots(), Absolute);
    // A win adds one to the streak, anything else sets it to 0 outright: three wins make 3, the
    // next loss 0.
    wager.Prize > 0 ? track(AchievementID::consecutive_wins, 1, Relative)
                    : track(AchievementID::consecutive_wins, 0, Absolute);
}

// A win brings one gift at most.
void WagerClaimedCmd::collectGift(const std::vector<Resource>& resources) {
    for (const Resource& resource : resources) {
        if (std::ranges::find(ResourcesKeys::GIFTS, resource.Key) == ResourcesKeys::GIFTS.end()) continue;
        // The amount is 1 whatever the resource says, since just its key is looked at.
        _resources->changeResource(resource.Key, 1, ChangeType::Instant);
        return;
    }
}

}  // namespace pyxa
