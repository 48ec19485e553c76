/*
 * Starts the game against a casino that misbehaves on one chosen call and checks that the player
 * still gets in, or is told and gets in at the next try. The fixture's casino has two switches,
 * call and kind, which the tests turn while a player is running, and it collects the calls it
 * receives. Later tests cover links, features that were out of reach, news of versions and the
 * time that a start takes.
 */
#include "app/api/records/Progression.h"
#include "core/signals/FrameworkSignals.h"
#include "engine/testing/ExpectErrors.h"
#include "game/boot/proofs/Trouble.h"
#include "game/boxes/MiniGameSubsystem.h"
#include "game/navigation/Navigation.h"
#include "game/ui/LoadingScreen.h"

namespace pyxa {
namespace {

using Start = TroubledCasino;

TEST_F(Start, LeadsToTheMapWhateverTheCasinoDoes) {
    // Filled by an undisturbed start, so the loop below covers the calls that a start really
    // makes, with no list to keep up by hand.
    std::set<std::string> calls;
    {
        Player first(folder.path);
        first.waitUntil([&] { return first.isIn(); });
        calls = casino.calls;
    }
    // With an empty set the loop would run no round and the test would pass without trying
    // anything.
    EXPECT_GE(calls.size(), 5U);
    for (const std::string& call : calls) {
        for (const auto kind : {Trouble::Silent, Trouble::Slow, Trouble::Refusing, Trouble::Damaged, Trouble::Broken}) {
            SCOPED_TRACE(call + " " + std::to_string(kind));
            const engine::ExpectErrors errors;
            casino.call = call;
            casino.kind = kind;
            Player player(folder.path);
            player.waitUntil([&] { return player.isIn() || player.isTold(); });
            // The trouble ends before the press, so that the second try can succeed.
            casino.kind = Trouble::None;
            if (auto* alert = player.sees<AlertWidget>()) player.press(alert->PositiveButton);
            player.waitUntil([&] { return player.isIn(); });
            player.run.frames(60);
            EXPECT_FALSE(player.sees<AlertWidget>() || player.sees<LoadingScreenWidget>());
            EXPECT_TRUE(player.game.get<Navigation>().current());
        }
    }
}

TEST_F(Start, FollowsALinkOnceTheCasinoLetsThePlayerIn) {
    const engine::ExpectErrors errors;
    casino.call = "/api/login";
    casino.kind = Trouble::Refusing;
    Player player(folder.path, {.link = "pyxaslots://open?slot=Machine162"});
    player.waitUntil([&] { return player.isTold(); });
    casino.kind = Trouble::None;
    player.press(player.sees<AlertWidget>()->PositiveButton);
    player.waitUntil([&] { return player.isIn(); });
    EXPECT_EQ(player.game.get<Navigation>().place().DestinationId, "Machine162");

    player.game.get<RebootSignal>().dispatch();
    // Gives the reboot time to begin. isIn() may still hold from the start before it, and the wait
    // would then end at once.
    player.run.frames(2);
    player.waitUntil([&] { return player.isIn(); });
    // The link belongs to the first start and must not be followed again after a reboot.
    EXPECT_NE(player.game.get<Navigation>().place().DestinationId, "Machine162");
}

// A quarter of a minute of trouble costs nobody a feature for the rest of the evening.
TEST_F(Start, FindsLaterWhatWasOutOfReach) {
    for (const std::string call : {"getMiniGame", "getPickABox", "getGameIconConfig", "getBenefits"}) {
        SCOPED_TRACE(call);
        const engine::ExpectErrors errors;
        casino.call = "/api/" + call;
        casino.kind = Trouble::Broken;
        Player player(folder.path);
        player.waitUntil([&] { return player.isIn(); });
        player.run.frames(15 * 60);
        casino.kind = Trouble::None;
        // Whichever call was broken, all three results are awaited, so a round also fails if the
        // trouble has spread to another feature.
        player.waitUntil([&] {
            return player.game.get<MiniGameSubsystem>().model() && player.run.world.find("GameIcon") &&
                   player.game.get<GlobalBenefitsData>().MaxBet > 0;
        });
    }
}

// Once, even if the casino lets the player in only at the second try.
TEST_F(Start, TellsOfNewerVersions) {
    const engine::ExpectErrors errors;
    casino.flags = {"OptionalUpdate"};
    casino.call = "/api/login";
    casino.kind = Trouble::Refusing;
    Player player(folder.path);
    // Presses away other alerts, such as the one on the refused login, until the news is up, and
    // returns the widget that is open then.
    const auto waitForNews = [&] {
        player.waitUntil([&] {
            const auto* alert = player.sees<AlertWidget>();
            const bool isNews = alert && alert->TitleText->text() == "NEW VERSION";
            if (alert && !isNews) player.press(alert->PositiveButton);
            return isNews;
        });
        return player.sees<AlertWidget>();
    };
    waitForNews();
    player.run.frames(60 * 20);
    // The news is still open after 1200 frames, so this wait finds it at once and the press
    // answers it.
    player.press(waitForNews()->PositiveButton);
    player.run.frames(30);
    casino.kind = Trouble::None;
    player.waitUntil([&] { return player.isIn(); });

    casino.flags = {"RequireUpdate"};
    player.game.get<RebootSignal>().dispatch();
    player.run.frames(2);
    // A required update brings the same news again after every press, and none of the three lets
    // the player in.
    for (int tries = 0; tries < 3; tries++) {
        player.press(waitForNews()->PositiveButton);
        player.run.frames(60);
        EXPECT_FALSE(player.isIn());
    }
}

TEST(Game, IsThereWithinTwoSeconds) {
    const engine::TemporaryFolder folder;
    // The first start finds an empty folder, the second what the first has left in it.
    for (const char* start : {"first", "second"}) {
        const std::clock_t begin = std::clock();  // processor time, since others use this computer, too
        Player player(folder.path);
        player.waitUntil([&] { return player.isIn(); });
        player.run.picture();
        // Without the cast the division would drop the fraction: 1,500,000 ticks at 1,000,000 a
        // second are 1.5 seconds, but 1 in whole numbers.
        const double seconds = static_cast<double>(std::clock() - begin) / CLOCKS_PER_SEC;
        std::printf("%s start: %.0f ms\n", start, seconds * 1000);
        EXPECT_LT(seconds, 2);
    }
}

}  // namespace
}  // namespace pyxa
