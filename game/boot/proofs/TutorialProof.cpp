/*
 * Plays the tutorial as a newcomer would and checks that it can be followed, left, skipped and
 * resumed without harm. The newcomer's next() finds the one thing to press at the moment, and
 * follow() waits for it, checks the screen on the way and clicks it, so most tests are a loop of
 * follow() until the last step is booked in the stats. Other tests leave that path on purpose, by
 * a link, a stray click, the skip button or the end of the game, and look at what comes next. What
 * must survive between two games lies in the shared folder.
 */
#include "app/api/IServerAPI.h"
#include "app/session/IStatsService.h"
#include "app/session/StatsKeys.h"
#include "core/utility/StringUtil.h"
#include "engine/base/Content.h"
#include "game/bonuses/DailyBonus.h"
#include "game/bonuses/GiftDialog.h"
#include "game/bonuses/HourlyBonus.h"
#include "game/bonuses/WheelDialog.h"
#include "game/boot/proofs/Journey.h"
#include "game/challenges/MiniChallengeDialog.h"
#include "game/deals/UpliftingDealsDialog.h"
#include "game/inbox/InboxDialog.h"
#include "game/lobby/TargetPopup.h"
#include "game/lobby/WorldOpenedPopup.h"
#include "game/tutorial/HostDialog.h"
#include "game/tutorial/Welcome.h"
#include "game/worlds/WorldMapSubSystem.h"
#include "server/Database.h"

namespace pyxa {
namespace {

// Somebody who has never played, and does what they are told to.
struct Newcomer : Journey {
    // With both flags set nothing is hushed: the first steps are told, and offers come by
    // themselves. That is why the longer waits below have to close deals.
    explicit Newcomer(const std::string& folder, const std::string& link = "")
        : Journey(folder, {.isNewcomer = true, .seesOffers = true, .link = link}) {}

    template <class T>
    T* sees() const {
        // Stricter than having the widget in the tree: one that is still opening or already
        // closing counts as not seen, so nothing is clicked too early.
        T* widget = run.world.find("UI")->getBelow<T>();
        return widget && widget->state() == WidgetState::Activated ? widget : nullptr;
    }

    // What there is to press; none: they are still being told something.
    SceneObject* next() const {
        // The order decides when several are open. The host comes first, and as long as it has no
        // place to press the answer is none, even if the goals with their close button lie open
        // too.
        const ButtonWidget* button = nullptr;
        if (const auto* host = sees<HostWidget>()) {
            button = host->Place.get();
        } else if (const auto* bonus = sees<WelcomeBonusWidget>()) {
            button = bonus->PlayButton.get();
        } else if (const auto* wheel = sees<WheelDialogWidget>()) {
            // Nothing is to be pressed while the wheel's button is inactive, not even the close
            // button.
            if (wheel->Button->object().active())
                button = (wheel->TotalText ? wheel->Button : wheel->CloseButton).get();
        } else if (const auto* goals = sees<TargetPopupWidget>()) {
            button = goals->CloseButton.get();
        } else if (const auto* world = sees<WorldOpenedWidget>()) {
            button = world->CloseButton.get();
        } else if (isAt(NavigationState::Slot)) {
            // It takes two steps to leave a machine: the first finds no "LOBBY" and opens the
            // menu, the second presses the entry that is there now.
            SceneObject* lobby = run.world.find("LOBBY");  // in the menu
            return lobby ? lobby : run.world.find("MENU");
        } else if (isAt(NavigationState::World)) {
            return get<Navigation>().current()->object().find("Back");
        }
        return button && button->object().activeInHierarchy() ? &button->object() : nullptr;
    }
    bool isTold() const { return sees<HostWidget>() || sees<WelcomeWidget>() || sees<WheelDialogWidget>(); }
    bool hasHeardAll() const { return get<IStatsService>().getStat(StatsKeys::FTUE_STEP_THREE_COMPLETE) > 0; }

    // One step of the tutorial. The limit counts for one newcomer: steps 0 to 39 pass, and the
    // call after them fails. That failure ends only this method, so loops around it must ask
    // HasFailure() as well.
    void follow() {
        ASSERT_LT(_steps, 40) << "This never ends";
        runUntil([this] {
            // Speech, the welcome and the wheel pass in frames six times as long, which shortens
            // the wait; all else runs at the usual 60 frames a second.
            run.frames(1, isTold() ? 0.1F : 1 / 60.0F);
            const SceneObject& ui = *run.world.find("UI");
            // Asks the tree and not sees(), so that the purse and the gift are also checked while
            // these widgets are opening or closing.
            if (ui.getBelow<WelcomeWidget>() || ui.getBelow<HostWidget>()) {
                const SceneObject* purse = run.world.find("TopBar")->find("meter");
                EXPECT_EQ(purse->getBelow<Label>()->text(), StringUtil::getPriceFormat(credits())) << "It is covered";
                EXPECT_FALSE(ui.getBelow<GiftWidget>()) << "Glim speaks behind it";
            }
            if (const auto* host = sees<HostWidget>())
                EXPECT_TRUE(host->Dusk->picture->isThere()) << "All is bright for a moment";
            return next() || hasHeardAll();
        });
        look("step" + std::to_string(_steps++));
        // Asked once more because the wait also ends when all has been heard, and then there may
        // be nothing to press.
        if (SceneObject* button = next()) run.click(*button);
        run.frames(2);
    }
    void closeDeals() {  // which greet them sooner or later
        if (const auto* deals = sees<UpliftingDealsWidget>()) run.click(deals->CloseButton->object());
    }
    void waitForLetters() {  // which the player opens where a lesson came instead
        runUntil([this] {
            closeDeals();
            // A lesson may hold the screen instead of the letters. It is skipped, and the inbox is
            // opened by hand from the map; the outer wait then goes on until it is seen.
            if (const auto* host = sees<HostWidget>()) {
                run.click(host->SkipButton->object());
                run.frames(120);
                get<Navigation>().goTo(NavigationState::Map);
                runUntil([this] { return isAt(NavigationState::Map); });
                run.frames(60);
                click("InboxButton");
                run.frames(60);
            }
            return sees<InboxWidget>() != nullptr;
        });
    }
    void expectFree() {  // with their letters before them, all that the casino has booked, and the way to all machines
        waitForLetters();
        look("inbox");
        run.click(sees<InboxWidget>()->Close->object());
        // Each round asks the casino anew, because the game's own count and the booked one may
        // need a while to agree.
        runUntil([this] {
            const auto resources = get<IServerAPI>().ask(calls::getResources);
            runUntil([&] { return resources->isDone(); });
            return credits() == sum(resources->result().Data->Items, ResourcesKeys::CREDITS);
        });
        EXPECT_GT(get<HourlyBonus>().secondsLeft(), 0);
        EXPECT_GT(get<DailyBonus>().secondsLeft(), 0);
        // A click may be lost while something else covers the button, so it is repeated every 30
        // frames until the list is there.
        runUntil([this] {  // Glim may be about to show it
            closeDeals();
            click("AllMachines");
            run.frames(30);
            return run.world.find("DialogWorldsNavigation") != nullptr;
        });
        run.frames(150);
        look("list");
    }

private:
    int _steps = 0;
};

// The whole way in one go. Without HasFailure() the loop would not end once follow() has given up,
// as the last step would never be booked.
TEST(Tutorial, LeadsFromTheFirstCoinsToTheLastWord) {
    const engine::TemporaryFolder folder;
    Newcomer player(folder.path);
    while (!player.hasHeardAll() && !HasFailure()) player.follow();
    player.expectFree();
}

// A host may keep some of the worlds, in any order.
TEST(Tutorial, LeadsThroughTheWorldsThatAreThere) {
    std::string map = engine::readContent("server/map.json");
    for (const auto& [usual, other] :
         {std::pair("\"welcome_vegas\"", "\"red_rock\""), {"\"downtown\"", "\"fountain\""}}) {
        // Both places are found before anything changes, and the later one is replaced first. With
        // its quotes "welcome_vegas" has 15 characters and "red_rock" 10, so the other order would
        // move the second place by five. This needs the usual world to stand before the other one
        // in the map.
        const std::size_t first = map.find(usual), second = map.find(other);
        map.replace(second, std::strlen(other), usual).replace(first, std::strlen(usual), other);
    }
    // Has to be in place before the player starts the game, and being declared first it also
    // outlasts them.
    const engine::ContentCover cover({{"server/map.json", map}});
    const engine::TemporaryFolder folder;
    Newcomer player(folder.path);
    bool hasSeenGoals = false;
    while (!player.hasHeardAll() && !HasFailure()) {
        player.follow();
        // The goals are open only between some of the steps, so each step is looked at and a
        // single sight is enough.
        hasSeenGoals |= player.sees<TargetPopupWidget>() != nullptr;
    }
    EXPECT_TRUE(hasSeenGoals);
}

// Whoever has played for a while before they come back opens it with their first bonus.
TEST(Tutorial, WaitsForTheGiftOfANewWorld) {
    std::string map = engine::readContent("server/map.json");
    const std::string played = R"({"Type": "level", "Target": 3}, {"Type": "spins", "Target": 50}, )";
    // The text has to match the map to the letter, with the last comma and space, so that the list
    // stays well formed. If it is not found, erase() throws and the test fails instead of proving
    // nothing.
    map.erase(map.find(played), played.size());
    const engine::ContentCover cover({{"server/map.json", map}});
    const engine::TemporaryFolder folder;
    Newcomer player(folder.path);
    while (!player.hasHeardAll() && !HasFailure()) player.follow();
    EXPECT_FALSE(player.get<WorldMapSubSystem>().getWorldData("downtown")->Locked);
}

// Killed, or closed by the player.
TEST(Tutorial, GoesOnWhereverTheGameHasEnded) {
    const engine::TemporaryFolder folder;
    bool hasHeardAll = false;
    for (int run = 0; !hasHeardAll; run++) {
        SCOPED_TRACE(run);
        ASSERT_LT(run, 40);
        Newcomer player(folder.path);
        // Runs take one to four steps in turn: run 0 follows once, run 3 up to four times, run 4
        // once again. So the game ends at different points of the tutorial.
        for (int step = 0; step <= run % 4 && !player.hasHeardAll(); step++) player.follow();
        hasHeardAll = player.hasHeardAll();
        if (HasFailure()) return;
        // Odd runs are dropped without end(), as if killed; even ones go on for 360 frames and are
        // closed properly.
        if (run % 2 == 1) continue;
        player.run.frames(360);  // some are on their way along the road
        player.game.end(player.run);
    }
    Newcomer(folder.path).expectFree();
}

// Many fill their screen first, which may be higher than the window was.
TEST(Tutorial, TravelsTheRoadInAnyWindow) {
    const engine::TemporaryFolder folder;
    Newcomer player(folder.path);
    player.runUntil([&] { return player.next() != nullptr; });
    // The window changes after the first thing to press has appeared but before it is pressed, so
    // the journey starts in the new size.
    player.run.stage.reshape({1280, 800});
    player.follow();
    player.runUntil([&] { return player.sees<HostWidget>() != nullptr; });
    EXPECT_TRUE(player.run.world.find("Earlier")->active()) << "They are at its beginning already";
}

// The worlds light up for the journey, and most are dark again at its end.
TEST(Tutorial, LeavesNoLandEmptyOnTheWay) {
    const engine::TemporaryFolder folder;
    Newcomer player(folder.path);
    player.run.isWatched = true;  // so that pictures are drawn beside the game
    // Only an image higher than 300 whose picture has arrived counts, so small signs or an empty
    // frame do not pass for a landmark.
    const auto isLandmark = [](const Image* image) {
        return image->object().rectSize().y > 300 && image->picture && image->picture->isThere();
    };
    player.follow();
    player.runUntil([&] {
        EXPECT_TRUE(std::ranges::any_of(player.run.world.find("downtown")->getAllBelow<Image>(), isLandmark));
        // A failure ends the wait too; otherwise the expectation above would be repeated for each
        // frame of the road.
        return player.next() || testing::Test::HasFailure();
    });
}

// Also those of a bonus that is claimed right before the player is welcomed, or comes back to the map.
TEST(Tutorial, LetsCoinsComeFirst) {
    for (const auto place : {NavigationState::Map, NavigationState::World}) {
        const engine::TemporaryFolder folder;
        Newcomer player(folder.path);
        player.follow();
        while (!player.isAt(place) && !HasFailure()) player.follow();
        player.run.frames(60);
        player.click("HOURLY");
        if (SceneObject* back = player.next()) player.run.click(*back);
        // The heart of this test is inside follow(): while the host speaks, the purse must already
        // show all the credits, with those of the bonus just claimed.
        player.follow();
        EXPECT_GT(player.get<HourlyBonus>().secondsLeft(), 0);
    }
}

// Between the dialogs the whole lobby is open to them.
TEST(Tutorial, GivesTheFirstCoinsOnceAlsoToWhoeverRunsAway) {
    const engine::TemporaryFolder folder;
    Newcomer player(folder.path);
    player.follow();
    player.run.frames(30);
    player.click("GameIcon");
    player.runUntil([&] { return player.isAt(NavigationState::World); });
    player.get<Navigation>().goTo(NavigationState::Map);
    // Waits for either widget, so that a bonus given twice ends the wait and fails the check below
    // by name.
    player.runUntil([&] { return player.sees<WelcomeWidget>() || player.sees<WelcomeBonusWidget>(); });
    EXPECT_FALSE(player.sees<WelcomeBonusWidget>());
}

// Their last click would open the world that is just passing by.
TEST(Tutorial, OpensNothingToThoseWhoClickOnceTooOften) {
    const engine::TemporaryFolder folder;
    Newcomer player(folder.path);
    const Vec2 middle = player.run.stage.size * 0.5F;
    player.follow();
    player.runUntil([&] { return player.sees<HostWidget>() != nullptr; });
    // Clicks in every round until the host is gone. The single click after 30 more frames is the
    // one too many, and it lands in the middle of the stage.
    player.runUntil([&] {
        player.run.click(middle);
        return !player.sees<HostWidget>();
    });
    player.run.frames(30);
    player.run.click(middle);
    player.runUntil([&] { return player.next() != nullptr; });
    EXPECT_TRUE(player.sees<HostWidget>());
    EXPECT_FALSE(player.run.world.find("TargetPopup"));
}

// The link leads straight into a world, past the welcome. Back on the map they may be greeted, but
// without the bonus.
TEST(Tutorial, GivesNoFirstCoinsToWhoeverMayHavePlayedWithThem) {
    const engine::TemporaryFolder folder;
    Newcomer player(folder.path, "pyxaslots://open?world=welcome_vegas");
    ASSERT_TRUE(player.isAt(NavigationState::World));
    player.get<Navigation>().goTo(NavigationState::Map);
    player.runUntil([&] { return player.sees<WelcomeWidget>() || player.sees<WelcomeBonusWidget>(); });
    EXPECT_FALSE(player.sees<WelcomeBonusWidget>());
}

TEST(Tutorial, KeepsNobodyFromFollowingALink) {
    const engine::TemporaryFolder folder;
    Newcomer player(folder.path);
    player.follow();
    player.runUntil([&] { return player.sees<HostWidget>() != nullptr; });
    EXPECT_TRUE(LinkDoor::handOver(folder.path, "pyxaslots://open?slot=Machine162"));
    player.runUntil([&] { return player.isAt(NavigationState::Slot); });
    EXPECT_EQ(player.get<Navigation>().place().DestinationId, "Machine162");
    player.get<Navigation>().goTo(NavigationState::Map);
    player.runUntil([&] { return player.sees<HostWidget>() != nullptr; });
}

TEST(Tutorial, IsOverForThoseWhoSkipIt) {
    const engine::TemporaryFolder folder;
    {
        Newcomer player(folder.path);
        player.follow();
        player.runUntil([&] { return player.sees<HostWidget>() != nullptr; });
        player.run.click(player.sees<HostWidget>()->SkipButton->object());
        player.run.frames(120);
        player.click("welcome_vegas");
        player.runUntil([&] { return player.isAt(NavigationState::World); });
        player.game.end(player.run);
    }
    // The first game has ended and its player is gone before the database is changed, so the next
    // one starts from the new value.
    server::Database(folder.path + "/casino/players.db")  // the wheel comes before any letters
        .run(
            "UPDATE players SET document = json_set(document,"
            " '$.Bonuses.DailyReadyAt', 4102444800000)");
    Newcomer player(folder.path);
    player.waitForLetters();
    EXPECT_FALSE(player.get<FirstSteps>().areLeft());
}

// Glim shows them reached, one after another.
TEST(Tutorial, LeavesTheGoalsAsTheyAreToThoseWhoSkipIt) {
    const engine::TemporaryFolder folder;
    Newcomer player(folder.path);
    while (!player.sees<TargetPopupWidget>() && !HasFailure()) player.follow();
    const auto reached = [&] {
        const auto bars = player.sees<TargetPopupWidget>()->Goals->getAllBelow<Image>();
        return std::ranges::count_if(bars,
                                     [](const Image* bar) { return bar->object().name == "bar" && bar->fill == 1; });
    };
    // All three bars must be full first, or finding none of them full after the skip would prove
    // nothing.
    player.runUntil([&] { return reached() == 3; });
    player.run.click(player.sees<HostWidget>()->SkipButton->object());
    player.run.frames(120);
    EXPECT_EQ(reached(), 0);
}

TEST(Tutorial, ExplainsTheListOfMachinesWithItsFavorites) {
    const engine::TemporaryFolder folder;
    {
        Journey player(folder.path);
        player.get<FirstSteps>().setAllSeen();
        // The casino has to know that all steps were seen before this game ends, or the next one,
        // which starts from the same folder, could tell them again.
        player.runUntil([&] { return !player.get<IStatsService>().getReliableSender("First steps").isBusy(); });
        player.game.end(player.run);
    }
    server::Database(folder.path + "/casino/players.db")
        .run(
            "UPDATE players SET document = json_set(document, '$.Worlds', 9,"
            " '$.Bonuses.DailyReadyAt', 4102444800000)");
    Newcomer player(folder.path);
    const auto& stats = player.get<IStatsService>();
    int lines = 0;
    // Letters, deals and tasks may cover the list in any round, so each is closed before the next
    // thing to press is looked for.
    player.runUntil([&] {
        player.closeDeals();
        if (const auto* inbox = player.sees<InboxWidget>()) player.run.click(inbox->Close->object());
        if (const auto* task = player.sees<MiniChallengeDialogWidget>()) player.run.click(task->Close->object());
        if (const SceneObject* place = player.next()) player.run.click(*place);
        player.run.frames(60, 0.05F);
        player.look("line" + std::to_string(lines++));
        return stats.getStat(StatsKeys::WorldsNavigation::FTUE_FAVORITE_SLOTS_COMPLETE) > 0;
    });
    EXPECT_GT(stats.getStat(StatsKeys::WorldsNavigation::FTUE_WORLDS_NAVIGATION_COMPLETE), 0);
}

}  // namespace
}  // namespace pyxa
