/*
 * Tests the worlds, goals and favourites with a real client against a server in the same process,
 * joined by a network that can lose requests on demand. The fixture logs a new player in, fetches
 * the resources and loads the map before each test. Requests need time to be answered, so the
 * helpers step the world until an operation is done or a limit is reached. The last two tests need
 * none of this and check plain conversions of goals and benefits.
 */
#include <gmock/gmock.h>

#include <atomic>

#include "app/api/IServerAPI.h"
#include "app/api/records/Bonuses.h"
#include "app/session/IStatsService.h"
#include "app/session/LoginDestinationModel.h"
#include "app/session/StatsKeys.h"
#include "engine/base/Clock.h"
#include "engine/testing/ExpectErrors.h"
#include "engine/testing/TemporaryFolder.h"
#include "game/progress/AchievementSubsystem.h"
#include "game/progress/BenefitsSubsystem.h"
#include "game/progress/Progress.h"
#include "game/worlds/FavoritesSubsystem.h"
#include "game/worlds/Machines.h"
#include "game/worlds/WorldMapSubSystem.h"
#include "game/worlds/Worlds.h"
#include "server/Server.h"
#include "server/testing/BadNetwork.h"
#include "slots/services/IWagerRequestsSender.h"
#include "slots/services/tests/TestPlayer.h"

namespace pyxa {
namespace {

using testing::ElementsAre;
using testing::Field;

// A new player of the local server, and the network between them.
struct Worlds : testing::Test {
    engine::TemporaryFolder folder;
    server::Server server{{.dataFolder = folder.path}};
    // Switched by the test while the network's callback reads it, perhaps from another thread.
    // Only requests with FavoriteSlot in their target are lost; the others pass.
    std::atomic<bool> isFavoriteLost = false;
    server::BadNetwork network{folder.path, [this] { return server.port(); },
                               [this](const std::string& target) {
                                   const bool isLost =
                                       isFavoriteLost && target.find("FavoriteSlot") != std::string::npos;
                                   return isLost ? server::BadNetwork::Fate::Fail : server::BadNetwork::Fate::Pass;
                               }};
    // Declared ahead of the world and the player, so it is already there when they are built.
    const engine::ExpectErrors errors;  // of a player without parameters, and of what the network loses
    World world;
    TestPlayer player{world, network.url(), folder.path, "device"};
    // Exists for its place among the members: the services have to be added after the player is
    // built and before the references below ask for them.
    const bool isComplete = addLobbyServices();
    WorldMapSubSystem& map = player.get<WorldMapSubSystem>();
    AchievementSubsystem& goals = player.get<AchievementSubsystem>();
    FavoritesSubsystem& favorites = player.get<FavoritesSubsystem>();
    std::vector<FavoriteTooltipType> tooltips;
    int timesComplete = 0;

    bool addLobbyServices() {
        ContextLayer layer(player.get<Runtime>(), player.context);
        addProgress(layer);
        addWorlds(layer);
        layer.start();
        return true;
    }
    // The order matters: the login comes first, and the map last. The listeners are added after
    // that, so tooltips and completions count from the end of the loading.
    void SetUp() override {
        finish(player.login());
        finish(player.fetchResources());
        finish(map.load());
        player.get<FavoriteTooltipSignal>().addListener<&Worlds::onTooltip>(*this);
        player.get<AchievementsCompleteSignal>().addListener<&Worlds::onComplete>(*this);
    }
    void onTooltip(const FavoriteTooltipType& type) { tooltips.push_back(type); }
    void onComplete() { timesComplete++; }

    template <class Predicate>
    void runUntil(Predicate isOver) {
        // The limit is 20 seconds of real time, while each round moves the world on by 0.05. The
        // short sleep leaves the server time to answer.
        const double begin = Clock::seconds();
        while (!isOver()) {
            ASSERT_LT(Clock::seconds() - begin, 20) << "It never ends";
            world.step(0.05F);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    // Accepts a failed operation, for tests that expect one; finish() also demands that there was
    // no error.
    void end(const std::shared_ptr<Operation<>>& operation) {
        runUntil([&] { return operation->isDone(); });
    }
    void finish(const std::shared_ptr<Operation<>>& operation) {
        end(operation);
        ASSERT_EQ(operation->error(), "");
    }
    void play(std::int64_t bet, std::int64_t win) {
        player.play(bet, win);
        // The server has to have the wager before goals can be compared. One more step lets the
        // device deal with the answer.
        runUntil([this] { return !player.get<IWagerRequestsSender>().hasPendingOrActiveRequests(); });
        world.step(0.05F);
    }
    // The current values in the order of the goals; for the first goals these are level, spins and
    // hourly bonuses.
    std::vector<std::int64_t> values() const {
        std::vector<std::int64_t> all;
        for (const WorldAchievementModel& goal : goals.currentAchievements()) all.push_back(goal.CurrentValue);
        return all;
    }
    // All that the second world asks for.
    void reachGoals() {
        // Fifty spins at 25,000 stake 1,250,000 and win back 1,000,000, so the player pays 250,000
        // on balance.
        for (int i = 0; i < 50; i++) play(25'000, 20'000);
        const auto bonus = player.get<IServerAPI>().ask(calls::postHourlyBonus);
        finish(bonus);
        // The request above counts the bonus on the server, and this signal counts it on the
        // device.
        player.get<WorldAchievementTrackSignal>().dispatch(
            {AchievementID::hourly_bonus, 1, AchievementTrackData::ValueChangeType::Relative});
        world.step(0.05F);
    }
};

TEST_F(Worlds, OnlyWhatIsBuiltStandsInThem) {
    ASSERT_EQ(map.worlds().size(), 9U);
    // A new player has one open world, so the last open and the next one to open are neighbours.
    EXPECT_EQ(map.lastOpenedWorld()->ID, "welcome_vegas");
    EXPECT_EQ(map.nextOpenedWorld()->ID, "downtown");
    std::size_t machines = 0;
    for (const WorldData& each : map.worlds()) {
        EXPECT_FALSE(each.Games.empty()) << each.ID;
        machines += each.Games.size();
        for (const SlotData& slot : each.Games) EXPECT_TRUE(isBuilt(slot.ID) && !slot.Name.empty()) << slot.ID;
    }
    EXPECT_GE(machines, 46U);
    EXPECT_EQ(map.getSlot("Machine001")->Name, titleOf("Machine001"));
    EXPECT_TRUE(map.isAvailable("Machine001"));
    // The machine is built, but its world is still locked.
    EXPECT_FALSE(map.isAvailable("Machine061"));  // downtown's
}

TEST_F(Worlds, LinksLeadAsFarAsThePlayerMayGo) {
    // An empty string stands for no way at all.
    const auto way = [this](const char* id, bool isSlot) {
        const WorldData* world = map.wayTo({id, isSlot});
        return world ? world->ID : "";
    };
    EXPECT_EQ(way("Machine001", true), "welcome_vegas");
    EXPECT_EQ(way("welcome_vegas", false), "welcome_vegas");
    EXPECT_EQ(way("downtown", false), "");
    EXPECT_EQ(way("Machine061", true), "");  // downtown's
    // The preview is locked in the first round and open in the second, and only then does it lead
    // to a machine that the map keeps closed.
    for (const bool isForOthers : {true, false}) {
        map.setPreviewWorld({.ID = "promotion", .Locked = isForOthers, .Games = {{.ID = "Machine061"}}});
        EXPECT_EQ(way("Machine061", true), isForOthers ? "" : "promotion");
    }
}

TEST_F(Worlds, TheDeviceCountsGoalsAsTheServerDoes) {
    // Wins of 0, 700, 700 and 0 at a bet of 500 make four spins, which leave the level at 1.
    for (const std::int64_t win : {0, 700, 700, 0}) play(500, win);
    const auto counted = values();
    EXPECT_THAT(counted, ElementsAre(1, 4, 0));  // level, spins, hourly bonuses
    // Fetches the goals from the server. If the device had counted differently, the values would
    // change here.
    finish(goals.sync());
    EXPECT_EQ(values(), counted);

    reachGoals();
    // Exactly one signal, though fifty spins came on top of the four from before.
    EXPECT_EQ(timesComplete, 1);
    EXPECT_EQ(goals.currentAchievementsProgress(), 100);
    const auto opened = player.get<IServerAPI>().askOnce("1", calls::openWorld);
    finish(opened);
    EXPECT_EQ(opened->error(), "");
    // The newly opened world is seen only after the map has been loaded again, which also fetches
    // its benefits.
    finish(map.load());
    EXPECT_EQ(map.lastOpenedWorld()->ID, "downtown");
    EXPECT_EQ(player.get<GlobalBenefitsData>().MaxBet, 250'000);
}

TEST_F(Worlds, WhatAGameBringsCountsWhenItIsOver) {
    auto result = std::make_shared<ISlotGameResult>();
    result->Wager = 100;
    player.get<ISlotGameDelegate>().beginGame(result);
    // Three spins reported between beginGame() and endGame() are held back, so the values stay at
    // 1, 0, 0 until the game is over.
    player.get<WorldAchievementTrackSignal>().dispatch({AchievementID::spins, 3});
    world.step(0.05F);
    EXPECT_THAT(values(), ElementsAre(1, 0, 0));
    player.get<ISlotGameDelegate>().endGame();
    runUntil([this] { return values()[1] != 0; });
    EXPECT_EQ(values()[1], 3);
}

TEST_F(Worlds, AFavoriteThatTheServerRefusesIsGoneAgain) {
    EXPECT_FALSE(favorites.isOpen());  // it comes with the second world, but the server keeps them from the first day
    // Nothing has been awaited yet, so the expectations below see the list as it is while all
    // three changes still wait for an answer.
    const auto first = favorites.add("Machine001"), second = favorites.add("Machine002");
    EXPECT_THAT(favorites.favoriteSlots(), ElementsAre("Machine002", "Machine001"));
    const auto removed = favorites.remove("Machine001");
    EXPECT_THAT(favorites.favoriteSlots(), ElementsAre("Machine002"));
    finish(first);
    finish(second);
    finish(removed);
    EXPECT_THAT(favorites.favoriteSlots(), ElementsAre("Machine002"));
    // Two machines were added but only the first gave a tooltip, as the statistic was set by then.
    EXPECT_THAT(tooltips,
                ElementsAre(FavoriteTooltipType::FirstTimeSlotAdded, FavoriteTooltipType::FirstTimeSlotRemoved));

    tooltips.clear();
    isFavoriteLost = true;
    // Both changes show at once, which leaves Machine044 alone. When both requests are lost, the
    // list goes back to Machine002 by itself.
    const auto lost = favorites.add("Machine044"), kept = favorites.remove("Machine002");
    EXPECT_THAT(favorites.favoriteSlots(), ElementsAre("Machine044"));
    end(lost);
    end(kept);
    EXPECT_TRUE(lost->isError() && kept->isError());
    EXPECT_THAT(favorites.favoriteSlots(), ElementsAre("Machine002"));
    EXPECT_THAT(tooltips, ElementsAre(FavoriteTooltipType::Error, FavoriteTooltipType::Error));

    // Favourite requests are still being lost, but the map comes through. The server's own list
    // has to agree with what the device undid.
    finish(map.load());  // as the next day
    EXPECT_THAT(favorites.favoriteSlots(), ElementsAre("Machine002"));
}

TEST_F(Worlds, TheNextStartFindsThePlayerWhereTheyWere) {
    const auto arrive = [this](NavigationState kind, const std::string& id) {
        player.get<NavigationMoveFinishedSignal>().dispatch({kind, id});
        return player.get<IStatsService>().getStat(StatsKeys::LAST_VISITED_WORLD);
    };
    // The player was in no world yet, so arriving on the map stores nothing and the statistic
    // stays 0.
    EXPECT_EQ(arrive(NavigationState::Map, ""), 0);
    EXPECT_EQ(arrive(NavigationState::World, "airport"), stableStringHash("airport"));
    // The least wager follows the world that was entered.
    EXPECT_EQ(player.get<ISlotServiceCommon>().minWager(), 100);
    // Entering a machine doesn't change the remembered world; only the move to the map after it
    // does.
    EXPECT_EQ(arrive(NavigationState::Slot, "Machine004"), stableStringHash("airport"));
    EXPECT_EQ(arrive(NavigationState::Map, ""), std::numeric_limits<std::int32_t>::min());
    arrive(NavigationState::Slot, "Machine004");
    // The second visit to the same machine in this test.
    EXPECT_EQ(player.get<IStatsService>().getStat(StatsKeys::SLOT_ENTER_COUNT_PREFIX + std::string("Machine004")), 2);
}

TEST(WorldGoals, TellTheirProgress) {
    struct Case {
        WorldAchievementModel goal;
        float reached, progress;
        std::string text;
    };
    // Spins count in parts: 20 of 50 are 40 percent. A level is all or nothing, so 2 of 3 gives 0.
    // Three of four wins in a row reach 75, yet add no progress until the row is complete.
    const Case cases[] = {
        {{AchievementID::spins, 50, 20}, 40, 40, "Complete 50 Spins"},
        {{AchievementID::level, 3, 2}, 0, 0, "Reach Level 3"},
        {{AchievementID::level, 3, 3}, 100, 100, "Reach Level 3"},
        {{AchievementID::consecutive_wins, 4, 3}, 75, 0, "Win 4 Times in a Row"},
        {{AchievementID::vip_level, 2, 0}, 0, 0, "Reach Emerald VIP Level "},
        {{AchievementID::total_bets, 10'000'000, 10'000'000}, 100, 100, "Bet Total of 10,000,000 Credits"}};
    for (const Case& each : cases) {
        EXPECT_FLOAT_EQ(each.goal.reached(), each.reached) << each.text;
        EXPECT_FLOAT_EQ(each.goal.progress(), each.progress) << each.text;
        EXPECT_EQ(each.goal.getAchievementText(), each.text);
    }
}

TEST(WorldBenefits, AreKnownByTheServersNames) {
    // Three names give two benefits: the spellings of max_bet differ only in case and are taken as
    // one.
    const auto benefits = BenefitItemModel::convert({"max_bet", "MAX_BET", "neb"});
    EXPECT_THAT(benefits, ElementsAre(Field(&BenefitItemModel::Title, "Higher max bets"),
                                      Field(&BenefitItemModel::Type, BenefitType::NeverEndingBonus)));
}

}  // namespace
}  // namespace pyxa
