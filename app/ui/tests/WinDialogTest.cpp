/*
 * Sends wins through the real command, dialog and interface subsystem, with the slot service
 * replaced by a fake. A test sets the fake's state, dispatches a win and lets frames pass. Then it
 * looks at the dialog on screen, at how often the close delegate has run and at how many autospin
 * locks are held. Each test registers the dialogs itself, because one of them needs them to be
 * absent.
 */
#include <gmock/gmock.h>

#include "app/ui/PyxaUISubsystem.h"
#include "app/ui/WinCommands.h"
#include "app/ui/WinDialog.h"
#include "core/ui/tests/Game.h"

namespace Kelvra::Pyxa {
namespace {

// A slot service that only knows whether a game is played and how many locks there are.
struct Slots : ISlotServiceCommon {
    bool isInPlay = false;
    int locks = 0;

    ISlotGame* CurrentSlotGame() const override { return nullptr; }
    bool IsInPlay() const override { return isInPlay; }
    const std::string& SpinId() const override { return spinId; }
    void activateSlot(ISlotGame&) override {}
    void deactivateSlot(ISlotGame&) override {}
    std::vector<std::int64_t> getBetsSteps(std::string_view) const override { return {}; }
    std::vector<BetSettings> getBetsLimits() const override { return {}; }
    std::int64_t MinWager() const override { return 0; }
    std::int64_t MaxWager() const override { return 0; }
    std::int64_t getDefaultWager() const override { return 0; }
    void setDefaultWagerOverride(std::optional<std::int64_t>) override {}
    void setCurrentWager(std::int64_t) override {}
    bool canWager(std::int64_t) const override { return true; }
    void insufficientFundsProcess() override {}
    bool canAutoSpinNow() const override { return locks == 0; }
    bool isAutoSpinCanceled() const override { return false; }
    // A count and not a flag, so a lock that is taken twice or never given back shows in the
    // number.
    void incAutospinLocker() override { locks++; }
    void decAutospinLocker() override { locks--; }
    void cancelAutospinMode() override {}
    void startAutospinMode() override {}
    std::vector<ProgressiveInfo> getSiteWideProgressives() const override { return {}; }

    std::string spinId;
};

struct WinDialogs : testing::Test {
    // Declared before game and so destroyed after it, since the context refers to this object.
    Slots slots;
    int closed = 0;
    Game game;

    WinDialogs() {
        game.context.Bind(slots).To<ISlotServiceCommon>();
        game.context.BindNewToSelf<SpaceBarSignal>();
        game.context.BindNewToSelf<BaseGameUIWidgetErrorSignal>();
        game.add<PyxaUISubsystem, IPyxaUIManager>();
        bindWinCommands(*game.context.Resolve<CommandsExecutor>());
    }
    void win(std::int64_t coins) {
        game.context.Resolve<BigWinSignal>()->dispatch({.Number = coins, .CloseDelegate = [this] { closed++; }});
    }
    // Null when no win dialog is on that layer, which is how the tests see that it has closed.
    WinDialogWidget* dialog() { return game.ui.GetLayer("UI/GameDialogs").object().getBelow<WinDialogWidget>(); }
    // At 60 frames a second: 5.5 seconds are 330 frames.
    void seconds(float count) { game.run.frames(static_cast<int>(count * 60)); }
};

TEST_F(WinDialogs, AWinIsCelebratedAfterItsGameWhileTheMachineWaits) {
    registerWinDialogs(game.prefabs);
    slots.isInPlay = true;
    win(125'000);
    // While a game is in play the win is held back, and it takes no lock yet.
    seconds(1);
    EXPECT_EQ(slots.locks, 0);
    slots.isInPlay = false;
    seconds(0.2F);
    ASSERT_TRUE(dialog());
    EXPECT_EQ(slots.locks, 1);

    seconds(2);
    EXPECT_NE(dialog()->NumberText->text(), "125,000");
    game.run.click(Vec2{100, 100});  // ends the counting
    EXPECT_EQ(dialog()->NumberText->text(), "125,000");
    // The click completed the number and did no more; closing takes another input.
    EXPECT_EQ(closed, 0);
    game.context.Resolve<SpaceBarSignal>()->dispatch({.IsDown = true});
    seconds(0.5F);
    EXPECT_FALSE(dialog());
    EXPECT_EQ(closed, 1);
    // The lock outlives the dialog for a moment and is given back within the next second.
    EXPECT_EQ(slots.locks, 1);
    seconds(1);
    EXPECT_EQ(slots.locks, 0);
}

TEST_F(WinDialogs, TheSecondWinWaitsForTheFirstAndBothGoByThemselves) {
    registerWinDialogs(game.prefabs);
    AudioHandler music = game.audio.PlayClip("machine_music_neon");
    // Lets the music fade in first, so the low volume checked below isn't that of its beginning.
    seconds(2);
    win(5);
    win(7);
    seconds(5.5F);
    EXPECT_LT(music.GetVolume(), 0.2F);
    EXPECT_EQ(dialog()->NumberText->text(), "5");
    // Now 12 seconds after both wins: the first dialog has closed without any input, and the
    // second has taken its place.
    seconds(6.5F);
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(dialog()->NumberText->text(), "7");
    seconds(5);
    EXPECT_EQ(closed, 2);
    EXPECT_EQ(music.GetVolume(), 1);
    EXPECT_EQ(slots.locks, 0);
}

TEST_F(WinDialogs, AMachineNeverWaitsForADialogThatCantBeShown) {
    // No dialog was registered for this win. Its delegate must run and the lock be returned all
    // the same, or the machine would stand still.
    win(125'000);
    seconds(1.1F);
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(slots.locks, 0);
}

}  // namespace
}  // namespace Kelvra::Pyxa
