/*
 * Plays whole games in temporary folders and checks what a link does to them, both when it is
 * given at the start and when LinkDoor::handOver passes it to a game that already runs. The folder
 * joins the two sides: the player is built on folder.path, and handOver gets the same path. A link
 * is handed over first, and its effect on place, dialogs, credits or window is awaited afterwards
 * while the game goes on.
 */
#include "app/session/PlayerResources.h"
#include "game/boot/proofs/Buyer.h"
#include "game/lobby/TargetPopup.h"
#include "game/navigation/Navigation.h"
#include "game/ui/Rewards.h"

namespace pyxa {
namespace {

TEST(Links, LeadToAMachineAndBringTheirGiftOnce) {
    const engine::TemporaryFolder folder;
    std::int64_t credits = Buyer::welcome;
    // Both rounds use the same folder, so the second start meets a player who has had the gift.
    // Credits become welcome + 100'000 in the first round and stay there in the second, though the
    // link still leads to the machine and an alert still comes.
    for (const std::int64_t gift : {100'000, 0}) {
        Player player(folder.path, {.link = "pyxaslots://open?slot=Machine162&reward_link=a-coin-from-glim"});
        player.waitUntil([&] { return player.game.get<Navigation>().place().DestinationId == "Machine162"; });
        player.waitUntil([&] { return player.sees<AlertWidget>() != nullptr; });
        player.press(player.sees<AlertWidget>()->PositiveButton);
        credits += gift;
        player.waitUntil([&] { return player.game.get<PlayerResources>().getCredits() == credits; });
    }
}

TEST(Links, ReachTheGameThatRuns) {
    const engine::TemporaryFolder folder;
    Buyer player(folder.path);
    for (const auto& [link, place] : {std::pair("pyxaslots://open?slot=Machine162", "Machine162"),
                                      {"pyxaslots://open?world=welcome_vegas", "welcome_vegas"}}) {
        using enum WidgetDisplayOptions;
        auto& uiManager = player.game.get<PyxaUISubsystem>();
        // Both dialogs are stacked before the link comes, so the wait below proves that it clears
        // them as well as travels.
        uiManager.present(WidgetName::DialogWorldsNavigation, Stack | Animated);
        uiManager.present(WidgetName::TargetPopup, Stack | Animated, TargetPopupWidgetData{.WorldId = "downtown"});
        const auto isOpen = [&](const char* dialog) { return player.run.world.find(dialog) != nullptr; };
        player.waitUntil([&] { return isOpen("DialogWorldsNavigation") && isOpen("TargetPopup"); });
        EXPECT_TRUE(LinkDoor::handOver(folder.path, link));
        player.waitUntil([&] {  // and nothing lies before it
            return player.game.get<Navigation>().place().DestinationId == place && !isOpen("DialogWorldsNavigation") &&
                   !isOpen("TargetPopup");
        });
    }
    // Neither link can be followed, yet handOver returns true: that says only that the game took
    // the link. The refusal comes as an alert, worded differently for a closed world and for a
    // place that can't be found.
    for (const auto& [link, answer] : {std::pair("pyxaslots://open?slot=Machine003", "world that you have yet to open"),
                                       {"pyxaslots://open?slot=Machine999", "no place that is open to you"}}) {
        EXPECT_TRUE(LinkDoor::handOver(folder.path, link));
        player.waitUntil([&] { return player.sees<AlertWidget>() != nullptr; });
        EXPECT_NE(player.sees<AlertWidget>()->MessageText->text().find(answer), std::string::npos);
        player.press(player.sees<AlertWidget>()->PositiveButton);
        // The alert has to be gone before the next round, which would otherwise read the answer to
        // the link before.
        player.waitUntil([&] { return player.sees<AlertWidget>() == nullptr; });
    }
    EXPECT_TRUE(LinkDoor::handOver(folder.path, "pyxaslots://open?reward_link=a-coin-from-glim"));
    player.waitUntil([&] {
        player.answer();
        return player.owned(ResourcesKeys::CREDITS) == Buyer::welcome + 100'000;
    });
    player.expectBooked();
}

TEST(Links, CountTheirGiftBeforeADoubleClickIsAnswered) {
    const engine::TemporaryFolder folder;
    Buyer player(folder.path);
    // Both links are handed over before another frame is asked for, so the second comes while the
    // first is still unanswered.
    for (int click = 0; click < 2; click++)
        EXPECT_TRUE(LinkDoor::handOver(folder.path, "pyxaslots://open?reward_link=a-coin-from-glim"));
    for (const char* answer : {"100,000", "already"}) {
        player.waitUntil([&] {
            const auto* alert = player.sees<AlertWidget>();
            // The words are compared, not just the presence of an alert, because the first alert
            // may still be there when the second is awaited.
            return alert && alert->MessageText->text().find(answer) != std::string::npos;
        });
        // This is asked before the button is pressed: the counting has to be over while the alert
        // is still open.
        EXPECT_EQ(player.game.get<Rewards>().untilCounted(), 0) << "it covers their purse";
        player.press(player.sees<AlertWidget>()->PositiveButton);
    }
}

TEST(Links, CallThePlayerBackToAGameThatBeginsAnewThen) {
    const engine::TemporaryFolder folder;
    Buyer player(folder.path);
    player.run.frame(1 / 60.0F, {{.kind = InputEvent::Kind::Pause, .on = true}});
    StoppedClock::advance(std::chrono::hours(1));
    EXPECT_TRUE(LinkDoor::handOver(folder.path, "pyxaslots://open?slot=Machine162"));
    // The game is still paused here, so the call to come forward can't depend on its return. Only
    // the arrival at the machine is left until the pause has ended.
    player.waitUntil([&] { return player.run.hasComeForward(); });
    player.run.frame(1 / 60.0F, {{.kind = InputEvent::Kind::Pause, .on = false}});
    player.waitUntil([&] { return player.game.get<Navigation>().place().DestinationId == "Machine162"; });
}

TEST(Links, CallThePlayerBackToTheGameThatTheyStartAgain) {
    const engine::TemporaryFolder folder;
    Buyer player(folder.path);
    // The first round calls a game that is in front, the second one that is paused.
    for (const bool isAway : {false, true}) {
        player.run.frame(1 / 60.0F, {{.kind = InputEvent::Kind::Pause, .on = isAway}});
        EXPECT_TRUE(LinkDoor::handOver(folder.path, ""));
        player.waitUntil([&] { return player.run.hasComeForward(); });
    }
    player.run.frame(1 / 60.0F, {{.kind = InputEvent::Kind::Pause, .on = false}});
    player.game.get<RebootSignal>().dispatch();
    // One frame lets the new start begin without finishing it. The step is compared below, after
    // the call was answered, to prove that this happened during loading.
    player.run.frame(1 / 60.0F);
    EXPECT_TRUE(LinkDoor::handOver(folder.path, ""));
    player.waitUntil([&] { return player.run.hasComeForward(); });
    EXPECT_NE(player.game.get<LoadingMonitor>().getCurrentLoadingStep(), GameCodes::Complete) << "it called too late";
    player.game.end(player.run);
    EXPECT_FALSE(LinkDoor::handOver(folder.path, "")) << "nobody would see the game";
}

}  // namespace
}  // namespace pyxa
