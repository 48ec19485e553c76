/*
 * Checks that automatic games stop while nobody can see them or the casino is gone, and go on
 * afterwards. Idler sits at one machine and counts games by the experience they bring, so a test
 * can demand that the count stands still or grows. Touches and pauses go in as input events,
 * through the same way as a player's.
 */
#include "engine/testing/ExpectErrors.h"
#include "game/boot/proofs/Journey.h"
#include "game/boot/proofs/MortalCasino.h"
#include "game/ui/PyxaUISubsystem.h"
#include "game/ui/SystemDialogs.h"
#include "slots/cabinet/StandardFrontPanelController.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/LevelConfigSubsystem.h"

namespace pyxa {
namespace {

// The count relies on a game bringing as much experience as its wager: at 50, an xp of 150 makes 3
// games. Whoever changes the wager during a test makes games() wrong.
struct Idler : Journey {
    static constexpr std::int64_t bet = 50;

    explicit Idler(const std::string& folder) : Journey(folder) {
        enter("Machine162");
        machine().setCurrentWager(bet);
    }
    std::int64_t games() const { return get<LevelConfigSubsystem>().xp() / bet; }
    void expectNoGames() {
        runUntil([this] { return !machine().game()->isBusy(); });  // one may still be under way
        // Taken after the wait, so that a game begun earlier isn't held against the player.
        const std::int64_t before = games();
        run.frames(600);
        EXPECT_EQ(games(), before);
    }
    void expectGames() {
        // Asks for two more games, from 3 to 5, since a single one might have been under way
        // already. The count to begin with is taken once, when the lambda is made.
        runUntil([this, before = games()] { return games() > before + 1; });
    }
    void tell(InputEvent::Kind kind, bool on = false) {
        const Vec2 spin = run.stage.toScreen(*machine().frontPanel().object().find("Spin"));
        run.frame(1 / 60.0F, {{.kind = kind, .position = spin, .on = on}});
    }
};

// SPIN is held while a dialog comes, and let go above it. Later the window is minimised for a while.
TEST(AutoSpin, PaysForNoGameThatNobodySees) {
    const engine::TemporaryFolder folder;
    Idler player(folder.path);
    player.tell(InputEvent::Kind::PointerDown);
    player.run.frames(60);
    const auto dialog = player.get<PyxaUISubsystem>().present(
        WidgetName::DialogVIPBenefits, WidgetDisplayOptions::Additive | WidgetDisplayOptions::Animated);
    player.run.frames(60);
    // The finger goes up where the dialog now lies. That has to leave the automatic play switched
    // on, though it may not begin a game until the dialog is dismissed.
    player.tell(InputEvent::Kind::PointerUp);
    EXPECT_TRUE(player.machine().isAutoPlay());
    player.expectNoGames();
    dialog->result()->dismiss();
    player.expectGames();

    player.tell(InputEvent::Kind::Pause, true);
    player.expectNoGames();
    player.tell(InputEvent::Kind::Pause, false);
    player.expectGames();

    // Finds the gap between two games, when the machine is idle and the next may begin.
    player.runUntil(
        [&] { return !player.machine().game()->isBusy() && player.get<ISlotServiceCommon>().canAutoSpinNow(); });
    player.tell(InputEvent::Kind::PointerDown);  // the next game would begin in a moment
    player.tell(InputEvent::Kind::PointerUp);
    EXPECT_FALSE(player.machine().isAutoPlay());
    player.expectNoGames();
}

// Also if they try again while the casino is still gone.
TEST(AutoSpin, WaitsForTheCasino) {
    const engine::TemporaryFolder folder;
    const engine::ExpectErrors errors;
    // Made before the player and so destroyed after them: the casino is there for the whole of
    // their game, unless it is killed.
    MortalCasino casino(folder.path + "/casino");
    Idler player(folder.path);
    player.hold(*player.machine().frontPanel().object().find("Spin"));
    casino.kill();
    const auto message = [&] { return player.run.world.find("UI")->getBelow<NoConnectionWidget>(); };
    player.runUntil([&] { return message() && !player.machine().game()->isBusy(); });
    player.run.frames(60);  // it flies in
    // Read when the last game is over, so that a failed new try can be shown to cost nothing.
    const std::int64_t credits = player.credits();
    const Ref<NoConnectionWidget> first = message();
    player.run.click(first->ReconnectButton->object());
    // The first message has to be gone before the next is looked for; otherwise the old one would
    // pass for it.
    player.runUntil([&] { return first == nullptr; });
    player.runUntil([&] { return message(); });
    EXPECT_EQ(player.credits(), credits);

    casino.begin();
    player.expectGames();
}

}  // namespace
}  // namespace pyxa
