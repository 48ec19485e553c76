/*
 * Plays with a real account kept in a folder, ends the loader while a game is running, and opens a
 * second one on the same folder to see that credits and experience are the same. Evening brings a
 * loader to the end of its loading steps and runs frames until a condition holds.
 */
#include <gmock/gmock.h>

#include "app/session/IPlayerResources.h"
#include "app/session/LoadingMonitor.h"
#include "app/session/PlayerCommands.h"
#include "engine/base/Clock.h"
#include "engine/testing/TemporaryFolder.h"
#include "slots/services/ILevelConfigSubsystem.h"
#include "slots/v2/engine/paytable/PaytableWidgetV2.h"
#include "tools/qa/loader/SlotLoader.h"

namespace Kelvra::Pyxa {
namespace {

// The game from its start to its end, with the player's real account.
struct Evening {
    SlotLoader loader;
    Run run;

    explicit Evening(const std::string& folder) : loader(folder) {
        loader.begin(run);
        runUntil([this] { return loader.get<LoadingMonitor>().getCurrentLoadingStep() == GameCodes::Complete; });
    }

    void runUntil(const std::function<bool()>& isOver) {
        const double begin = Clock::seconds();
        while (!isOver()) {
            // The limit is 30 seconds of real time, not of frames, so a condition that never comes
            // fails instead of hanging.
            ASSERT_LT(Clock::seconds() - begin, 30) << "It never ends";
            run.frames(1);
        }
    }
    void enter(std::string_view machine) {
        ASSERT_EQ(loader.enter(machine), "");
        // The wager is read and games are started only once the machine is idle.
        runUntil([this] { return loader.Current()->IsIdle(); });
    }
    std::pair<std::int64_t, std::int64_t> creditsAndXP() const {
        return {loader.get<IPlayerResources>().GetCredits(), loader.get<ILevelConfigSubsystem>().XP()};
    }
};

TEST(AccountOfAPlayer, IsAsTheyLeftIt) {
    const engine::TemporaryFolder folder;
    // Declared outside the block, so that the first Evening is destroyed before the second opens
    // the folder, while its numbers live on.
    std::pair<std::int64_t, std::int64_t> left;
    {
        Evening first(folder.path);
        first.enter("Machine162");
        const std::int64_t bet = first.loader.Current()->CurrentWagerAmount();
        for (int game = 0; game < 10; game++) {
            first.loader.Current()->play();
            first.run.frames(1);
            first.runUntil([&] { return !first.loader.Current()->Game()->IsBusy(); });
        }
        first.loader.Current()->play();  // the player leaves while the reels turn
        first.run.frames(5);
        first.loader.end(first.run);
        // Read after end(), so that the numbers include whatever ending did with the unfinished
        // game.
        left = first.creditsAndXP();
        // Ten finished games and the one that was left each count their bet once, starting from an
        // empty folder.
        EXPECT_EQ(left.second, 11 * bet);
    }
    EXPECT_EQ(Evening(folder.path).creditsAndXP(), left);
}

}  // namespace
}  // namespace Kelvra::Pyxa
