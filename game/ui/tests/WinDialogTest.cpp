/*
 * Plays wins, prizes, refusals and jackpots into a test app through their signals and checks what
 * the player then sees. Each test dispatches a signal or presents a dialog, moves time on by
 * seconds or single frames, and reads the state between the steps. The number of locks on the slot
 * machine tells whether the game waits, and the callbacks handed over with a signal tell when a
 * dialog is through. The periods are part of what is tested: many expectations hold only inside
 * the window that they leave.
 */
#include <gmock/gmock.h>

#include "core/ui/ScreenPositionsModel.h"
#include "engine/testing/ExpectErrors.h"
#include "engine/ui/TextField.h"
#include "game/ui/Rewards.h"
#include "game/ui/SystemDialogs.h"
#include "game/ui/WinDialog.h"
#include "game/ui/tests/App.h"

namespace pyxa {
namespace {

struct WinDialogs : testing::Test {
    App app;
    // Counts the runs of the delegate that win() hands over, so a test with two wins can tell
    // which of them has ended.
    int closed = 0;

    void win(std::int64_t coins) {
        app.get<BigWinSignal>().dispatch({.Number = coins, .CloseDelegate = [this] { closed++; }});
    }
    // Null while no such dialog is shown, and asked anew at each call, so a test waits or asserts
    // before it reaches through it.
    WinDialogWidget* dialog() { return app.shown<WinDialogWidget>(); }
};

TEST_F(WinDialogs, AWinIsCelebratedAfterItsGameWhileTheMachineWaits) {
    app.slots.isTurning = true;
    win(125'000);
    // A whole second passes without a lock while the game turns; once it stops, 0.2 seconds are
    // enough for the dialog and its lock.
    app.seconds(1);
    EXPECT_EQ(app.slots.locks, 0);
    app.slots.isTurning = false;
    app.seconds(0.2F);
    ASSERT_TRUE(dialog());
    EXPECT_EQ(app.slots.locks, 1);

    app.seconds(2);
    EXPECT_NE(dialog()->NumberText->text(), "125,000");
    app.run.click(Vec2{100, 100});  // ends the counting
    EXPECT_EQ(dialog()->NumberText->text(), "125,000");
    EXPECT_EQ(closed, 0);
    // No KeyUp follows: with the count already ended, the press alone closes the dialog.
    app.run.frame(0.02F, {{.kind = InputEvent::Kind::KeyDown, .text = "Space"}});
    app.seconds(0.5F);
    EXPECT_FALSE(dialog());
    EXPECT_EQ(closed, 1);
    // The lock outlives the dialog. It is still held when the delegate has run, and is gone a
    // second later.
    EXPECT_EQ(app.slots.locks, 1);
    app.seconds(1);
    EXPECT_EQ(app.slots.locks, 0);
}

TEST_F(WinDialogs, OneTapOfTheSpaceBarIsEnough) {
    win(125'000);
    app.seconds(2);
    // While the sum is still counting, one tap does two things: the press completes the number and
    // the release dismisses the dialog.
    app.run.frame(0.02F, {{.kind = InputEvent::Kind::KeyDown, .text = "Space"}});
    EXPECT_EQ(dialog()->NumberText->text(), "125,000");
    EXPECT_FALSE(dialog()->isDismissed());
    app.run.frame(0.02F, {{.kind = InputEvent::Kind::KeyUp, .text = "Space"}});
    EXPECT_TRUE(dialog()->isDismissed());
}

TEST_F(WinDialogs, WhoeverHoldsTheSpaceBarToPlayOnSeesThemWhole) {
    // The key goes down before the win and never comes up, so it is no new tap. After two seconds
    // the dialog must still be open and still counting.
    app.run.frame(0.02F, {{.kind = InputEvent::Kind::KeyDown, .text = "Space"}});
    app.seconds(1);
    win(125'000);
    app.seconds(2);
    ASSERT_TRUE(dialog());
    EXPECT_FALSE(dialog()->isDismissed());
    EXPECT_NE(dialog()->NumberText->text(), "125,000");
}

TEST_F(WinDialogs, ASpaceInATextIsNoTap) {
    win(125'000);
    app.seconds(2);
    // With a text field in the world, the same press and release that dismiss the dialog in
    // OneTapOfTheSpaceBarIsEnough leave it open.
    app.run.world.addRoot("Line").add<TextField>("", TextStyle());
    app.run.frame(0.02F, {{.kind = InputEvent::Kind::KeyDown, .text = "Space"}});
    app.run.frame(0.02F, {{.kind = InputEvent::Kind::KeyUp, .text = "Space"}});
    EXPECT_FALSE(dialog()->isDismissed());
}

TEST_F(WinDialogs, NoneKeepsThePlayerFromTheGameForLong) {
    using enum WidgetName;
    for (const WidgetName name : {DialogWinBig, DialogWinSuper, DialogWinMega, DialogWinProgressive}) {
        const auto shown = app.get<PyxaUISubsystem>().present(
            name, WidgetDisplayOptions::Queue | WidgetDisplayOptions::Animated, WinDialogData{.Number = 125'000});
        while (!dialog() || dialog()->state() != WidgetState::Activated) app.run.frames(1);
        // The measuring starts once the dialog is Activated, so its opening isn't included. Steps
        // of 0.1 seconds are added up until the full sum stands there.
        float counted = 0;
        for (; dialog()->NumberText->text() != "125,000"; counted += 0.1F) app.seconds(0.1F);
        EXPECT_LT(counted, 7);
        app.seconds(1.7F);  // in which the sum can be read
        EXPECT_FALSE(dialog()->isDismissed());
        // With the 1.7 seconds above this makes 2.1, so the dialog has to dismiss itself between
        // 1.7 and 2.1 seconds after the full sum was seen.
        app.seconds(0.4F);
        EXPECT_TRUE(dialog()->isDismissed());
        // Lets this dialog go before the next one is presented, as dialog() doesn't tell one kind
        // from another.
        app.seconds(1);
    }
}

TEST_F(WinDialogs, AWinThatTheServerRefusesIsNoSecret) {
    struct Reboots {
        int count = 0;
        void add() { count++; }
    } reboots;
    app.get<RebootSignal>().addListener<&Reboots::add>(reboots);
    // Two refusals in a row give two alerts, shown one after the other in the order of dispatch.
    // The reboot is held back until the second has been dismissed.
    app.get<WinRefusedSignal>().dispatch({.Win = 5'000'000});
    app.get<WinRefusedSignal>().dispatch({.Win = 7'000'000});
    app.run.frames(3);
    ASSERT_TRUE(app.shown<AlertWidget>());
    EXPECT_THAT(app.shown<AlertWidget>()->MessageText->text(), testing::HasSubstr("5,000,000 coins"));
    app.shown<AlertWidget>()->dismiss();
    app.seconds(2);
    EXPECT_THAT(app.shown<AlertWidget>()->MessageText->text(), testing::HasSubstr("7,000,000 coins"));
    EXPECT_EQ(reboots.count, 0) << "there is more to be told";
    app.shown<AlertWidget>()->dismiss();
    app.seconds(2);
    // More than one reboot signal is accepted here; it only matters that none came earlier.
    EXPECT_GT(reboots.count, 0) << "the casino may have other bets by now";
}

TEST_F(WinDialogs, TheSecondWinWaitsForTheFirstAndBothGoByThemselves) {
    // The music and the machine's own sound play before the wins, so that the test can see the
    // first turned down and the second ended by the celebration.
    AudioHandler music = app.get<IMusicService>().playClip("machine_music_neon");
    app.seconds(2);
    const AudioHandler machinesWin = app.get<ISoundService>().play("win_mega");
    win(5);
    win(7);
    app.seconds(4.8F);
    EXPECT_FALSE(machinesWin);  // one celebration at a time
    EXPECT_LT(music.getVolume(), 0.2F);
    EXPECT_EQ(dialog()->NumberText->text(), "5");
    while (closed < 1) app.run.frames(1);
    // The first dialog has closed and the second win has its turn. The music must not come back in
    // between; it returns to full volume only after both.
    app.seconds(1);
    EXPECT_LT(music.getVolume(), 0.2F);
    while (!dialog()->isDismissed()) app.run.frames(1);
    EXPECT_EQ(dialog()->NumberText->text(), "7");
    while (closed < 2) app.run.frames(1);
    app.seconds(1.1F);
    EXPECT_EQ(music.getVolume(), 1);
    EXPECT_EQ(app.slots.locks, 0);
}

TEST_F(WinDialogs, ATournamentsPrizeFliesToThePlayersCoinsWhileTheMachineGoesOn) {
    int claimed = 0;
    // Unlike a big win, a prize takes no lock, and OnSeen has run within two seconds, long before
    // the credits arrive.
    app.get<TournamentWinSignal>().dispatch({.Place = 3, .Credits = 30'000, .OnSeen = [&] { claimed++; }});
    app.seconds(2);
    EXPECT_EQ(claimed, 1);
    EXPECT_EQ(dialog()->ReasonText->text(), "#3 IN THE TOURNAMENT");
    EXPECT_EQ(app.slots.locks, 0);

    // Another dialog may hide it for a while.
    const auto cover = app.get<PyxaUISubsystem>().present(WidgetName::DialogWinDailyWheelJackpot,
                                                          WidgetDisplayOptions::Stack, WinDialogData{});
    app.run.frames(3);
    // The prize has been claimed but not yet paid out. Being covered for a few frames must not
    // lose it: the purse still holds 0 two seconds later, and 30,000 after twelve more.
    cover->result()->dismiss(false);
    app.seconds(2);
    EXPECT_EQ(app.get<PlayerResources>().getCredits(), 0);
    app.seconds(12);
    EXPECT_FALSE(dialog());
    EXPECT_EQ(app.get<PlayerResources>().getCredits(), 30'000);
}

TEST_F(WinDialogs, APrizeIsCountedBeforeTheNextWinIsCelebrated) {
    app.get<ScreenPositionsModel>().setPosition(ScreenPositionKey::TOP_BAR_CREDITS_COIN, app.run.world.addRoot("Coin"));
    app.get<TournamentWinSignal>().dispatch({.Place = 3, .Credits = 30'000});
    app.seconds(1);
    win(125'000);
    while (!dialog() || !dialog()->ReasonText->text().empty()) app.run.frames(1);
    // The loop above passes over the tournament's dialog, which has a reason, and stops at the big
    // win's, which has none. The tap that follows comes while its number still reads 0, and must
    // not dismiss it.
    app.seconds(1.5F);
    app.run.frame(0.02F, {{.kind = InputEvent::Kind::KeyDown, .text = "Space"}});
    app.run.frame(0.02F, {{.kind = InputEvent::Kind::KeyUp, .text = "Space"}});
    EXPECT_FALSE(dialog()->isDismissed()) << "Nobody has seen it yet";
    while (dialog()->NumberText->text() == "0") app.run.frames(1);
    // As soon as the number leaves 0, the earlier prize has to be in the purse completely, with
    // nothing left to count.
    EXPECT_EQ(app.get<Rewards>().untilCounted(), 0) << "it covers their purse";
    EXPECT_EQ(app.get<PlayerResources>().getCredits(), 30'000);
}

TEST_F(WinDialogs, AJackpotCountsTowardsTheWorldsGoals) {
    struct Goals {
        std::vector<AchievementID> reached;
        void track(const AchievementTrackData& data) { reached.push_back(data.ID); }
    } goals;
    app.get<WorldAchievementTrackSignal>().addListener<&Goals::track>(goals);
    int claimed = 0;
    const ProgressiveWinSignalArg jackpot{.Key = "gold_jackpot", .Number = 2'500'000, .OnSeen = [&] { claimed++; }};
    app.get<ProgressiveWinSignal>().dispatch(jackpot);
    app.seconds(2);
    EXPECT_EQ(dialog()->ReasonText->text(), "GOLD JACKPOT");
    EXPECT_EQ(app.slots.locks, 1);
    // The jackpot is on show but not yet paid. The 2,500,000 must be there by the time the lock is
    // released.
    EXPECT_EQ(app.get<PlayerResources>().getCredits(), 0);
    while (app.slots.locks > 0) app.run.frames(1);
    EXPECT_EQ(app.get<PlayerResources>().getCredits(), 2'500'000);
    EXPECT_EQ(app.get<Rewards>().untilCounted(), 0) << "the next bet cuts it short";

    // Replaces the prefab with one that holds a plain Widget, so the second jackpot finds no
    // dialog to celebrate it. The errors this causes are expected from here on.
    app.get<WidgetPrefabs>().add<WidgetController<Widget>>("DialogWinProgressive", [](SceneObject&) {});
    ExpectErrors errors;
    app.get<ProgressiveWinSignal>().dispatch(jackpot);
    app.seconds(1.1F);
    EXPECT_EQ(app.slots.locks, 0);
    // Both counts stay at one after two dispatches: a jackpot that couldn't be shown is neither
    // marked as seen nor tracked as an achievement.
    EXPECT_EQ(claimed, 1);  // the other one waits in the inbox
    EXPECT_THAT(goals.reached, testing::ElementsAre(AchievementID::progressive_jackpots));
}

TEST_F(WinDialogs, AreDrawnBeforeTheyAreNeeded) {
    app.run.isWatched = true;
    // Entering a slot game must leave no trace for the player: five frames later no dialog counts
    // as shown and the machine isn't locked.
    app.get<SlotGameEnterStartSignal>().dispatch({});
    app.run.frames(5);
    EXPECT_FALSE(dialog());
    EXPECT_EQ(app.slots.locks, 0);
}

TEST_F(WinDialogs, AMachineNeverWaitsForADialogThatCantBeShown) {
    app.get<WidgetPrefabs>().add<WidgetController<Widget>>("DialogWinBig", [](SceneObject&) {});
    ExpectErrors errors;
    // The delegate has to run and the lock has to go even though no win dialog ever appears, or
    // the machine would stand still for good.
    win(125'000);
    app.seconds(1.1F);
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(app.slots.locks, 0);
}

}  // namespace
}  // namespace pyxa
