/*
 * Long walks through the game, from the first visit of a new player to hundreds of trips between
 * map, world and machines. What is kept is tested by ending one Journey and beginning another in
 * the same folder: the coins and the place have to be as they were left. The last two tests look
 * at the program itself, at its memory and at the time it takes. The steps of a walk depend on
 * each other, so one that is moved or left out changes what the later ones find.
 */
#include <gmock/gmock.h>
#include <malloc.h>

#include "engine/testing/ExpectErrors.h"
#include "game/boot/proofs/Journey.h"
#include "game/boot/proofs/LoneCasino.h"
#include "game/lobby/Painter.h"
#include "game/progress/AchievementSubsystem.h"
#include "game/worlds/FavoritesSubsystem.h"
#include "game/worlds/WorldMapSubSystem.h"
#include "slots/services/IWagerRequestsSender.h"
#include "slots/services/LevelConfigSubsystem.h"

namespace pyxa {
namespace {

TEST(Journey, LeadsANewPlayerToTheSecondWorld) {
    Random::seedRun(7);
    const engine::TemporaryFolder folder;
    std::int64_t credits = 0;
    {
        // The block ends this visit before the second one opens the same folder.
        Journey first(folder.path);
        first.look("1-map");
        first.click("downtown");
        first.look("2-goals");
        first.click("GOT IT");
        first.run.frames(60);
        first.click("HOURLY");
        first.runUntil([&] { return first.credits() > 20'000'000; });
        first.look("3-bonus");

        first.click("InboxButton");
        first.run.frames(60);
        first.click("COLLECT");
        first.run.frames(200);

        first.click("AllMachines");
        first.look("4-list");
        SceneObject& list = *first.run.world.find("DialogWorldsNavigation");
        first.run.click(*list.find("1"));  // to the second world
        first.run.frames(60);
        first.run.click(*list.find("Machine061"));
        first.runUntil([&] { return first.run.world.find("GOT IT") != nullptr; });  // its lock is tried before
        first.run.frames(60);
        first.look("4-locked");
        EXPECT_EQ(list.get<CanvasGroup>()->alpha, 1) << "the map comes up behind the goals";
        first.click("GOT IT");
        first.run.frames(60);
        first.click("close");
        first.run.frames(60);
        first.click("welcome_vegas");
        first.runUntil([&] { return first.isAt(NavigationState::World); });
        first.look("5-world");
        first.run.click(first.signOf("Machine162"));
        first.runUntil([&] { return first.isAt(NavigationState::Slot) && first.machine().isIdle(); });
        EXPECT_EQ(first.machine().getSlotID(), "Machine162");
        first.look("6-machine");
        // Eight games at 100,000 stake 800,000 coins, the twelve after them just 12,000.
        first.play(100'000, 8);
        first.look("7-level");
        first.play(1000, 12);
        first.game.end(first.run);
        // Read after the end of the game, so that it is the balance the player left with.
        credits = first.credits();
    }

    // The next day.
    Journey second(folder.path);
    EXPECT_EQ(second.credits(), credits);
    // The player left from a machine in this world, and the game begins there again instead of on
    // the map.
    EXPECT_EQ(second.get<Navigation>().place().DestinationId, "welcome_vegas");
    second.enter("Machine162");
    // More games on the same machine, until the second world opens and its popup offers the tour.
    second.play(1000, 30);
    second.runUntil([&] { return second.run.world.find("TAKE TOUR") != nullptr; });
    second.run.frames(200);
    second.look("8-opened");
    second.click("TAKE TOUR");
    // The new world is in the scene before it is ready, and at this moment the popup still has to
    // cover the change.
    second.runUntil([&] { return second.run.world.find("World_downtown") != nullptr; });
    EXPECT_TRUE(second.run.world.find("WorldOpenedPopup")) << "the machine comes up between them";
    second.runUntil([&] { return second.isAt(NavigationState::World); });
    EXPECT_EQ(second.get<Navigation>().place().DestinationId, "downtown");
    second.runUntil([&] { return second.run.world.find("GiftRewardPopup") != nullptr; });
    second.runUntil([&] { return second.run.world.find("GiftRewardPopup") == nullptr; });  // it opens by itself
    second.look("9-downtown");

    second.enter("Machine061");
    second.click("Heart");
    second.runUntil([&] { return second.get<FavoritesSubsystem>().isFavorite("Machine061"); });
    second.look("10-favorite");
    second.click("MENU");
    second.run.frames(20);
    second.click("LOBBY");
    second.runUntil([&] { return second.isAt(NavigationState::World); });
    second.run.frames(30);
    second.click("AllMachines");
    second.look("11-favorites");
    SceneObject& pages = *second.run.world.find("DialogWorldsNavigation");
    // A Ref turns empty when its object is destroyed, which shows whether the page of favourites
    // was built anew.
    const Ref<SceneObject> face = *pages.find("Favorites")->find("Machine061")->find("Window");
    second.run.click(*pages.find("welcome_vegas")->find("Machine001")->find("Heart"));
    second.runUntil([&] { return pages.find("Favorites")->find("Machine001") != nullptr; });
    EXPECT_TRUE(face);                   // drawn anew, it would be gone for a moment
    second.run.click(*pages.find("2"));  // to the second world
    second.run.frames(60);
    // Holding marks the machine as a favourite without opening it, while the click further down
    // opens one.
    second.hold(*pages.find("Machine146"));
    second.runUntil([&] { return second.get<FavoritesSubsystem>().isFavorite("Machine146"); });
    second.run.click(*pages.find("0"));  // to the favourites
    second.run.frames(60);
    second.run.click(*pages.find("Favorites")->find("Machine061"));
    second.runUntil([&] { return second.isAt(NavigationState::Slot); });
    EXPECT_EQ(second.get<Navigation>().place().DestinationId, "Machine061");
    second.game.end(second.run);
}

// The casino goes in the middle of the evening and comes back, while the player goes on.
TEST(Journey, LosesNoCoinWithoutTheServer) {
    const engine::TemporaryFolder folder;
    // Stands before the journey begins and can be closed and opened apart from the game.
    LoneCasino casino(folder.path + "/casino");
    std::int64_t credits = 0;
    {
        const engine::ExpectErrors errors;
        Journey journey(folder.path);
        journey.enter("Machine162");
        casino.close();
        // Nobody answers these three wagers for now; the player can play and walk on all the same.
        journey.play(1000, 3);
        journey.get<Navigation>().goTo(NavigationState::World, "welcome_vegas");
        journey.runUntil([&] { return journey.isAt(NavigationState::World); });
        casino.open();
        const auto& wagers = journey.get<IWagerRequestsSender>();
        // The balance is taken once no wager is waiting any more, so that the casino has heard of
        // the three games.
        journey.runUntil([&] { return !wagers.hasPendingOrActiveRequests(); });
        credits = journey.credits();
        journey.game.end(journey.run);
    }
    // A fresh game in the same folder has to arrive at the same sum.
    EXPECT_EQ(Journey(folder.path).credits(), credits);
}

TEST(Journey, LeavesNothingBehind) {
    constexpr int journeys = 500;
    const engine::TemporaryFolder folder;
    Journey journey(folder.path);
    const auto walk = [&](int times) {
        for (int i = 0; i < times; i++) {
            journey.get<Navigation>().goTo(NavigationState::World, "welcome_vegas");
            journey.runUntil([&] { return journey.isAt(NavigationState::World); });
            // Takes turns between two machines, so that each trip has to replace the one before.
            journey.enter(i % 2 ? "Machine162" : "Machine147");
            journey.get<Navigation>().goTo(NavigationState::Map);
            journey.runUntil([&] { return journey.isAt(NavigationState::Map); });
        }
        // Bytes in use as the allocator of glibc counts them, turned into megabytes.
        return static_cast<double>(mallinfo2().uordblks) / (1 << 20);
    };
    // The first 20 trips fill whatever is loaded once and kept, so they make the baseline; the two
    // are evaluated from left to right.
    const double before = walk(20), after = walk(journeys);
    std::printf("memory: %.1f MB, after %d journeys %.1f MB\n", before, journeys, after);
    // 4 MB over 500 trips allow about 8 KB for each, so even a small leak on each trip shows.
    EXPECT_LT(after, before + 4);
}

// Prints its times and sets no limit for them, as they depend on the computer. It fails if a place
// or dialog isn't reached within the patience of runUntil().
TEST(Journey, NeverKeepsThePlayerWaiting) {
    const engine::TemporaryFolder folder;
    const auto timed = [](const std::function<void()>& work) {
        const auto begin = std::chrono::steady_clock::now();
        work();
        return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count();
    };
    // Empty at first, so that building the journey, which includes the way to the map, can be
    // timed as well.
    std::optional<Journey> journey;
    std::printf("start to map: %.0f ms\n", timed([&] { journey.emplace(folder.path); }));
    const auto drawFrames = [&] {
        for (int i = 0; i < 100; i++) {
            journey->run.frames(1);
            // Running a frame doesn't ask for the picture, so it is fetched here to have drawing
            // in the measured time.
            journey->run.picture();
        }
    };
    std::printf("a frame on the map: %.1f ms\n", timed(drawFrames) / 100);
    journey->run.isWatched = true;  // so that pictures are drawn beside the game
    const auto enterWorld = [&] {
        journey->get<Navigation>().goTo(NavigationState::World, "welcome_vegas");
        journey->runUntil([&] { return journey->isAt(NavigationState::World); });
    };
    std::printf("into a world: %.0f ms\n", timed(enterWorld));
    std::printf("a frame there: %.1f ms\n", timed(drawFrames) / 100);
    const auto openWheel = [&] {
        journey->click("DAILY");
        journey->runUntil([&] { return journey->run.world.find("DialogBonusWheelsJackpot") != nullptr; });
    };
    std::printf("the daily wheel: %.0f ms\n", timed(openWheel));
    // Lets the dialog settle first, so that its opening isn't counted among the frames of the
    // wheel.
    journey->run.frames(60);
    std::printf("a frame while it turns: %.1f ms\n", timed(drawFrames) / 100);
}

}  // namespace
}  // namespace pyxa
