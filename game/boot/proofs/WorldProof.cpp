/*
 * Plays the game against a casino and checks what follows once the goals of a world are met: that
 * the next world opens, is celebrated and pays its gifts, also when the casino refuses or its
 * answer is lost. In many tests a first game makes the account, reachGoals() then writes straight
 * into the casino's database, and a second game finds the goals met. Others tell a running game
 * through WorldAchievementTrackSignal as well or instead. The tests at the end use a Journey and
 * look at the level-up dialog and at the worlds of promotions, two of them with a changed
 * server/game.json.
 */
#include <gmock/gmock.h>

#include "app/session/IStatsService.h"
#include "engine/base/Content.h"
#include "engine/testing/ExpectErrors.h"
#include "game/bonuses/ClaimFaults.h"
#include "game/bonuses/NeverEndingBonus.h"
#include "game/boot/proofs/Buyer.h"
#include "game/boot/proofs/Journey.h"
#include "game/lobby/LevelUpDialog.h"
#include "game/lobby/TargetPopup.h"
#include "game/lobby/WorldOpenedPopup.h"
#include "game/topbar/TopBar.h"
#include "game/tutorial/HostDialog.h"
#include "game/ui/Rewards.h"
#include "game/ui/Told.h"
#include "game/worlds/WorldMapSubSystem.h"
#include "server/Database.h"
#include "slots/services/IAchievementSubsystem.h"

namespace pyxa {
namespace {

// Meets the goals behind the game's back. The statement copies Target over Value inside the JSON
// document for the items 0, 1 and 2, whatever kind of goal they are. It has no WHERE, so it
// changes every player in the database, and it does nothing while there is none: a game must have
// made the account before.
struct WorldOfACasino : BusyCasino {
    void reachGoals() {
        server::Database players(folder.path + "/casino/players.db");
        for (const char* goal : {"0", "1", "2"}) {
            const std::string at = "$.Goals.Items[" + std::string(goal) + "].";
            players.run("UPDATE players SET document = json_set(document, ?, json_extract(document, ?))",
                        {at + "Value", at + "Target"});
        }
    }
};

// The player has done their part, but the casino doesn't open the world. They go on, and it opens another day.
TEST_F(WorldOfACasino, OpensOnceTheCasinoAgrees) {
    // This Buyer lives until the end of the statement. It is there to leave an account behind,
    // which reachGoals() can then change.
    Buyer(folder.path).game.get<WorldMapSubSystem>();
    reachGoals();
    casino.call = "/api/openWorld";
    casino.refusal = ResponseCodes::ErrorCheat;
    // The order matters. Refusing and Broken must leave the world closed for the next round, while
    // Damaged opens it and so has to come last.
    for (const auto kind : {Trouble::Refusing, Trouble::Broken, Trouble::Damaged}) {
        SCOPED_TRACE(kind);
        const engine::ExpectErrors errors;
        casino.kind = kind;
        // The account is the same in each round and so is the call. Without this, the wait below
        // would be content with the call of the round before.
        casino.calls.clear();
        Buyer player(folder.path);
        player.waitUntil([&] { return casino.calls.contains(casino.call); });
        // The call has gone out, but its answer has yet to come and take effect. These frames give
        // a wrong opening the time to show itself.
        player.run.frames(600);
        if (kind == Trouble::Damaged) break;  // which has opened it all the same
        if (kind == Trouble::Refusing) EXPECT_THAT(casino.reports["error"], testing::HasSubstr(R"("error_code":221)"));
        EXPECT_FALSE(player.sees<WorldOpenedWidget>());
        EXPECT_EQ(player.game.get<WorldMapSubSystem>().lastOpenedWorld()->ID, "welcome_vegas");
        // A refusal mustn't disturb the rest: the purse still agrees with the casino's books, and
        // the list of machines still opens.
        player.expectBooked();
        player.click("AllMachines");
        player.waitUntil([&] { return player.run.world.find("DialogWorldsNavigation") != nullptr; });
    }
    // The Damaged round has opened the world at the casino, though its answer was of no use to the
    // game. This player must find it open right after the start, without a celebration to wait
    // for.
    casino.kind = Trouble::None;
    Buyer player(folder.path);
    EXPECT_EQ(player.game.get<WorldMapSubSystem>().lastOpenedWorld()->ID, "downtown");
    const std::int64_t booked = player.booked(ResourcesKeys::CREDITS);
    EXPECT_GT(booked, Buyer::welcome);  // its gift is there, too
    // The books are read once, and the purse may still be counting up to them.
    player.waitUntil([&] { return player.owned(ResourcesKeys::CREDITS) == booked; });
}

// They needn't begin anew for it: the next game or the way back to the map is enough, also where it has opened and only
// the casino's answer was lost. Who is rich bets more at once.
TEST_F(WorldOfACasino, OpensWhileThePlayerGoesOn) {
    casino.call = "/api/openWorld";
    // Two ways to go on are paired with two kinds of trouble: after a refusal the player plays
    // another game, after a lost answer they go back to the map.
    for (const auto& [kind, playsOn] : {std::pair(Trouble::Refusing, true), {Trouble::Damaged, false}}) {
        SCOPED_TRACE(kind);
        // Each round has a home of its own and thus a player whose world is still closed. The
        // casino is shared, so its database stays under folder.path.
        const std::string home = newcomer();
        Buyer(home).game.get<WorldMapSubSystem>();
        reachGoals();
        // A rich player, so that the bet can be seen to rise with the new world. This statement
        // has no WHERE either.
        server::Database(folder.path + "/casino/players.db")
            .run("UPDATE players SET document = json_set(document, '$.Resources.credits', 1000000000)");
        const engine::ExpectErrors errors;
        casino.kind = kind;
        casino.calls.clear();
        Buyer player(home);
        const auto& map = player.game.get<WorldMapSubSystem>();
        auto& navigation = player.game.get<Navigation>();
        player.waitUntil([&] { return casino.calls.contains(casino.call); });
        player.run.frames(600);
        navigation.goTo(NavigationState::Slot, "Machine162");
        // Gives the machine only while it stands idle, and null on any other screen or while it is
        // busy, so that one question serves for both.
        const auto machine = [&] {
            auto* screen = dynamic_cast<MachineScreen*>(navigation.current());
            return screen && screen->machine().isIdle() ? &screen->machine() : nullptr;
        };
        player.waitUntil([&] { return machine() != nullptr; });
        // The refused or damaged answer came before the machine was entered, and so far it has
        // opened nothing.
        EXPECT_EQ(map.lastOpenedWorld()->ID, "welcome_vegas");
        casino.kind = Trouble::None;
        // From here on the casino answers properly, and this one step has to bring the opening
        // about. The cast makes both branches void, as the conditional operator demands.
        playsOn ? machine()->play() : void(navigation.goTo(NavigationState::Map));
        player.waitUntil([&] { return map.lastOpenedWorld()->ID == "downtown" && player.sees<WorldOpenedWidget>(); });
        if (playsOn) EXPECT_EQ(machine()->currentWagerAmount(), 250'000);
    }
}

// The last goal may be a bonus, which is claimed out there: the signpost to the new world shows it at once. So does the
// list of machines, with the favourites that it brings: a game that is still played behind it may reach that goal, too.
TEST_F(WorldOfACasino, OpensBeforeTheEyesOfWhoeverStandsBesideIt) {
    Buyer player(folder.path);
    auto& navigation = player.game.get<Navigation>();
    navigation.goTo(NavigationState::World, "welcome_vegas");
    // The signpost to the next world bears a "Ring" as long as the world is awaited. While the
    // scene changes there may be no current screen, which counts as not awaited.
    const auto isAwaited = [&] {
        SceneObject* signpost = navigation.current() ? navigation.current()->object().find("downtown") : nullptr;
        return signpost && signpost->find("Ring");
    };
    // Waits for the ring first. Otherwise its absence further down would prove nothing, as it
    // might never have been there.
    player.waitUntil([&] { return navigation.place().Destination == NavigationState::World && isAwaited(); });
    player.run.frames(60);
    player.click("AllMachines");
    const auto list = [&] { return player.run.world.find("DialogWorldsNavigation"); };
    player.waitUntil([&] { return list() != nullptr; });
    // Both sides have to learn of it: the casino through its database, the running game through
    // the signals below. The game alone could ask for the world, but the casino would find the
    // goals unmet.
    reachGoals();
    for (const auto goal : {AchievementID::level, AchievementID::spins, AchievementID::hourly_bonus})
        player.game.get<WorldAchievementTrackSignal>().dispatch({goal, 1'000'000});
    // Both must change in place, while the list stays open and the signpost stands behind it.
    player.waitUntil([&] { return list()->find("Favorites") && !isAwaited(); });
    // Messages may come late and one after the other, so the test looks 20 times, 60 frames apart,
    // and closes what dialogs stand in the way.
    for (int second = 0; second < 20; second++) {
        player.leaveDialog();
        player.run.frames(60);
        const SceneObject* told = player.run.world.find("Told");
        // No message at all is fine, and so is one about something else. Only a text that starts
        // with "Goal reached" fails the test, since the opened world has already said as much.
        const auto words = told ? told->getAllBelow<Label>() : std::vector<Label*>();
        const auto isOfGoal = [](const Label* label) { return label->text().starts_with("Goal reached"); };
        EXPECT_TRUE(std::ranges::none_of(words, isOfGoal)) << "the world is open";
    }
}

// A reward of 300,000 is still being counted into the purse when the last goal is met. The
// celebration would cover that purse, so it has to wait until untilCounted() has come down to 0.
// The test looks at the first moment at which the popup can be used, when a popup that came too
// early would still find coins on their way.
TEST_F(WorldOfACasino, IsCelebratedOnceTheLastBonusIsCounted) {
    Buyer player(folder.path);
    reachGoals();
    auto& rewards = player.game.get<Rewards>();
    rewards.give({{.Key = ResourcesKeys::CREDITS, .Value = 300'000}}, {60, 50});
    for (const auto goal : {AchievementID::level, AchievementID::spins, AchievementID::hourly_bonus})
        player.game.get<WorldAchievementTrackSignal>().dispatch({goal, 1'000'000});
    player.waitUntil([&] {
        const auto opened = player.sees<WorldOpenedWidget>();
        return opened && isInteractable(opened->object());
    });
    EXPECT_EQ(rewards.untilCounted(), 0) << "it covers their purse";
}

// The goals are met before the game starts, so the world may open while the game is still loading.
// The popup has to wait until the player is in.
TEST_F(WorldOfACasino, IsNotCelebratedBehindTheLoadingScreen) {
    Buyer(folder.path).game.get<WorldMapSubSystem>();
    reachGoals();
    Player player(folder.path);
    player.waitUntil([&] { return player.sees<WorldOpenedWidget>() != nullptr; });
    EXPECT_TRUE(player.isIn());
}

// The answer that opens the world also brings a bag, MAJOR_GIFT. It must be kept until the
// celebration is closed and be opened then, even though other gifts stand beside it in the same
// answer.
TEST_F(WorldOfACasino, OpensTheBagWhateverElseItGives) {
    Buyer(folder.path).game.get<WorldMapSubSystem>();
    reachGoals();
    // Changes the casino's answer on its way: where the list of gifts begins, five credits are put
    // in front. The comma at the end ties them to what already stands in the list.
    casino.edits = {{R"("ResourcesDelta":[)", R"("ResourcesDelta":[{"Key":"credits","Value":5},)"}};
    Buyer player(folder.path);
    player.waitUntil([&] { return player.sees<WorldOpenedWidget>() != nullptr; });
    // The five extra credits have arrived on top of the welcome gift, so the edited answer has
    // been taken in.
    player.waitUntil([&] { return player.owned(ResourcesKeys::CREDITS) == Buyer::welcome + 5; });
    player.game.get<ClaimFaults>().sync();  // as when bingo opens with the same level
    player.waitUntil([&] { return player.owned(ResourcesKeys::MAJOR_GIFT) == 1; });
    player.press(player.sees<WorldOpenedWidget>()->CloseButton);
    player.waitUntil([&] { return player.sees<GiftWidget>() != nullptr; });
    // Opening the bag has to use it up at once, for a bag still owned would be claimed a second
    // time.
    EXPECT_EQ(player.owned(ResourcesKeys::MAJOR_GIFT), 0) << "the next win would claim it again";
}

// With each world they grow faster. Whoever still counted as before would collect less than there is.
TEST_F(WorldOfACasino, LetsCoinsGrowFasterAtOnce) {
    Buyer(folder.path).game.get<WorldMapSubSystem>();
    // Moves the player on to world 5. The game on the next line then starts from there, before
    // reachGoals() meets the goals that now stand in the document.
    server::Database(folder.path + "/casino/players.db")
        .run("UPDATE players SET document = json_set(document, '$.Worlds', 5)");
    Buyer(folder.path).game.get<WorldMapSubSystem>();
    reachGoals();
    casino.call = "/api/getNeverEndingConfig";
    // The first round opens the world with a sound casino. In the second the world is open
    // already, so no popup is awaited, but the question for the new limit fails at first.
    for (const auto kind : {Trouble::None, Trouble::Broken}) {
        SCOPED_TRACE(kind);
        const engine::ExpectErrors errors;
        casino.kind = kind;
        Buyer player(folder.path);
        if (kind == Trouble::None) player.waitUntil([&] { return player.sees<WorldOpenedWidget>() != nullptr; });
        player.run.frames(600);
        // The trouble has to end before the test itself asks for the limit, or its own call would
        // fail like the game's.
        casino.kind = Trouble::None;
        const auto now = player.game.get<IServerAPI>().ask(calls::getNeverEndingConfig);
        player.waitUntil([&] { return now->isDone(); });
        // The bonus in the game must come to the same limit as the casino now gives. A limit from
        // the world before would be lower, and the wait would never end.
        player.waitUntil([&] { return player.game.get<NeverEndingBonus>().limit() == now->result().Data->Limit; });
    }
}

// Of each further one they are only told.
TEST_F(WorldOfACasino, ShowsWhatIsLeftAfterTheFirstGoal) {
    {
        // This first game notes all first steps as seen and waits until their sender has nothing
        // left to send. The braces end it before the second game opens the same folder.
        Buyer player(folder.path);
        player.game.get<FirstSteps>().setAllSeen();
        player.waitUntil([&] { return !player.game.get<IStatsService>().getReliableSender("First steps").isBusy(); });
        player.game.end(player.run);
    }
    Buyer player(folder.path, {.isNewcomer = true});
    const auto reach = [&](AchievementID goal) {
        player.game.get<WorldAchievementTrackSignal>().dispatch({goal, 1'000'000});
    };
    auto& rewards = player.game.get<Rewards>();
    // Coins are still being counted when the first goal is met, so the popup has to wait for them
    // here, too.
    rewards.give({{.Key = ResourcesKeys::CREDITS, .Value = 300'000}}, {60, 50});
    reach(AchievementID::hourly_bonus);
    // Clears away what comes first, the host and other dialogs. The popup is looked for before
    // leaveDialog() is called, which might otherwise close the very thing that is awaited.
    player.waitUntil([&] {
        if (player.sees<TargetPopupWidget>()) return true;
        if (const auto* host = player.sees<HostWidget>()) player.press(host->SkipButton);
        player.leaveDialog();
        return false;
    });
    EXPECT_EQ(rewards.untilCounted(), 0) << "it covers their purse";
    player.waitUntil([&] { return isInteractable(player.sees<TargetPopupWidget>()->object()); });
    // The popup must catch this click. Were it to fall through to the button behind, a game would
    // begin, and the popup might be gone 100 frames later.
    player.run.click(Vec2{1200, 680});  // where SPIN is
    player.run.frames(100);
    ASSERT_TRUE(player.sees<TargetPopupWidget>());
    player.look("first-goal");
    player.game.get<WorldAchievementTrackSignal>().dispatch({AchievementID::spins, 25});  // of 50, behind it
    player.run.frames(2);
    const auto bars = player.sees<TargetPopupWidget>()->Goals->getAllBelow<Image>();
    // 25 of 50 spins fill a bar to 25 / 50 = 0.5, which a float holds exactly, so it may be
    // compared with ==. One bar stands there, and the others show something else.
    EXPECT_EQ(std::ranges::count(bars, 0.5F, &Image::fill), 1);
    player.press(player.sees<TargetPopupWidget>()->CloseButton);
    player.waitUntil([&] { return !player.sees<TargetPopupWidget>(); });
    // The second goal is told in a passing message. The level-up is sent one frame later, so that
    // its dialog comes right on top of that message.
    reach(AchievementID::level);
    player.run.frames(1);
    player.game.get<ShowLevelUpSignal>().dispatch({.Level = 3, .Credits = 200'000});
    player.waitUntil([&] { return player.sees<LevelUpWidget>() != nullptr; });
    player.waitUntil([&] { return !player.sees<LevelUpWidget>(); });
    player.run.frames(60);
    player.look("second-goal");
    EXPECT_FALSE(player.sees<TargetPopupWidget>());
    // The message must still stand, or stand again, 60 frames after the dialog has gone.
    EXPECT_TRUE(Told::isAny(player.run.world)) << "the new level has wiped it away";
}

// Whoever has claimed today's before these goals began can only wait for the next.
TEST_F(WorldOfACasino, TellsWhenTheNextDailyBonusCounts) {
    Buyer(folder.path).game.get<WorldMapSubSystem>();
    // The casino keeps its times in milliseconds. The moment is taken once for both rounds, so in
    // the second, where nothing is left, the bonus is already due.
    const std::int64_t now = Clock::utcNow().time_since_epoch() / std::chrono::milliseconds(1);
    // 71,970 seconds are 19 h 59 min 30 s. The half minute to spare keeps the label at "19h 59m"
    // while the game starts, since the seconds aren't shown.
    for (const std::int64_t left : {19 * 3600 + 59 * 60 + 30, 0}) {
        // The goals shrink to one, a daily bonus. Without json() the database would store that
        // list as a plain string instead of an array.
        server::Database(folder.path + "/casino/players.db")
            .run(
                "UPDATE players SET document = json_set(document, '$.Worlds', 8, '$.Goals.Items',"
                " json('[{\"Type\":\"daily_bonus\",\"Value\":6}]'), '$.Bonuses.DailyReadyAt', ?)",
                {now + left * 1000});
        Buyer player(folder.path);
        player.game.get<TopBar>().place("Goals")->get<Button>()->click();
        player.waitUntil([&] { return player.sees<TargetPopupWidget>() != nullptr; });
        player.run.frames(60);
        player.look("next-bonus-" + std::to_string(left));
        const auto labels = player.sees<TargetPopupWidget>()->Goals->getAllBelow<Label>();
        // Once the bonus is ready, there is nothing to wait for, and the label must be gone.
        EXPECT_EQ(std::ranges::count(labels, "next in 19h 59m", &Label::text), left > 0 ? 1 : 0);
        player.game.end(player.run);
    }
}

// They were asked for during the game that has reached it, whose win is booked only now.
TEST(LevelUp, IsCelebratedBeforeTheGoalsAreShown) {
    const engine::TemporaryFolder folder;
    Journey player(folder.path);
    const auto sees = [&](const char* dialog) { return player.run.world.find(dialog) != nullptr; };
    player.get<ShowLevelUpSignal>().dispatch({.Level = 2, .Credits = 200'000});
    player.runUntil([&] { return sees("DialogLevelUp"); });
    player.get<TopBar>().place("Goals")->get<Button>()->click();
    player.runUntil([&] { return sees("TargetPopup"); });
    EXPECT_FALSE(sees("DialogLevelUp"));
}

// Its machines stand in worlds that the player hasn't opened yet.
TEST(Promotion, LetsEverybodyIntoItsWorldAndBackToTheMap) {
    const engine::TemporaryFolder folder;
    Journey journey(folder.path);
    // Keeps other popups away as long as this guard lives, here until the end of the test.
    const Guard quiet = journey.get<Guards>().holdPopups("Journey");
    journey.runUntil([&] { return journey.run.world.find("GameIcon") != nullptr; });
    journey.look("promotion-map");
    journey.click("GameIcon");
    journey.runUntil([&] { return journey.isAt(NavigationState::World); });
    journey.look("promotion");
    const WorldData* world =
        journey.get<WorldMapSubSystem>().getWorldData(journey.get<Navigation>().place().DestinationId);
    // The test goes on with a preview world. Without one there would be no locked machine, and
    // what follows would say nothing.
    ASSERT_TRUE(world && world->IsPreviewWorld);
    const std::string machine = world->Games.back().ID;
    // The machine is still closed to the player in the usual way, so it is the promotion that lets
    // them in below.
    EXPECT_FALSE(journey.get<WorldMapSubSystem>().isAvailable(machine));
    journey.run.click(journey.signOf(machine));
    journey.runUntil([&] { return journey.isAt(NavigationState::Slot) && journey.machine().isIdle(); });
    journey.play(1000, 1);
    // Asks for the menu again and again, as a single click may be lost. LOBBY has to be active
    // with all its parents, for it may exist in a closed menu.
    journey.runUntil([&] {  // a great win may cover it for some time
        journey.click("MENU");
        journey.run.frames(20);
        const SceneObject* lobby = journey.run.world.find("LOBBY");
        return lobby && lobby->activeInHierarchy();
    });
    journey.click("LOBBY");
    journey.runUntil([&] { return journey.isAt(NavigationState::World); });
    journey.run.click(*journey.get<Navigation>().current()->object().find("Back"));
    journey.runUntil([&] { return journey.isAt(NavigationState::Map); });
    journey.runUntil([&] {  // its own, or the next one's
        const SceneObject* icon = journey.run.world.find("GameIcon");
        return icon && icon->active();
    });
}

// Another sky would stand above it.
TEST(Promotion, FillsAHighWindowWithThePictureOfItsCasino) {
    // Names a picture in front of each "WorldID" in the casino's settings. After an insertion the
    // search has to skip the picture and the key behind it, 38 and 9 characters: a key found at
    // 100 moves to 138, and the search goes on at 147. Otherwise it would find the same key for
    // ever.
    std::string file = engine::readContent("server/game.json");
    const std::string world = "\"WorldID\"", picture = "\"WorldBackground\": \"popups/film.svg\", ";
    for (std::size_t at = 0; (at = file.find(world, at)) != file.npos; at += picture.size() + world.size())
        file.insert(at, picture);
    // Has to stand before the Journey begins and stay until it has ended, which the order of these
    // declarations ensures.
    const engine::ContentCover cover({{"server/game.json", file}});
    const engine::TemporaryFolder folder;
    Journey journey(folder.path);
    const Guard quiet = journey.get<Guards>().holdPopups("Journey");
    journey.runUntil([&] { return journey.run.world.find("GameIcon") != nullptr; });
    // A window of 4:3 is higher than the picture was drawn for, so it shows whether the picture
    // grows with it.
    journey.run.stage.reshape(Stage::fit({1024, 768}));
    journey.run.frames(2);
    journey.click("GameIcon");
    journey.runUntil([&] { return journey.run.world.find("popups/film.svg") != nullptr; });
    journey.look("promotion-high");
    const Rect area = journey.run.stage.areaOf(*journey.run.world.find("popups/film.svg"));
    // The picture must reach the far edge of the stage, with less than one unit missing.
    EXPECT_GT(area.y + area.height, journey.run.stage.size.y - 1);
}

// Popups and links lead there, too, so it must be open before the player has touched its icon.
TEST(Promotion, OpensToWhoeverReachesTheHighestTier) {
    // Turns the promotion for everybody into one for VIPs. The search may go on from the same
    // place, since the new word doesn't contain the old one.
    std::string file = engine::readContent("server/game.json");
    const std::string everybody = "\"featured\"", vips = "\"vip_preview\"";
    for (std::size_t at = 0; (at = file.find(everybody, at)) != file.npos;) file.replace(at, everybody.size(), vips);
    const engine::ContentCover cover({{"server/game.json", file}});
    const engine::TemporaryFolder folder;
    Journey journey(folder.path);
    journey.runUntil([&] { return journey.run.world.find("GameIcon") != nullptr; });
    const auto& map = journey.get<WorldMapSubSystem>();
    // Asks the map for each world's promotion under its composed ID. Most IDs may lead nowhere, so
    // null counts as closed.
    const auto isOpen = [&] {
        return std::ranges::any_of(map.worlds(), [&](const WorldData& world) {
            const WorldData* promotion = map.getWorldData("game_icon_vip_preview_" + world.ID);
            return promotion && promotion->isOpen();
        });
    };
    EXPECT_FALSE(isOpen());
    // Nothing is clicked between the two checks: the points alone must open the world, within two
    // frames.
    journey.get<PlayerResources>().setVIPPoints(1'000'000'000);
    journey.run.frames(2);
    EXPECT_TRUE(isOpen());
}

}  // namespace
}  // namespace pyxa
