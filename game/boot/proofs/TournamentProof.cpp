/*
 * Plays in tournaments under a clock that the tests move by hand, so that a round can be entered,
 * ended and counted without waiting for it. Each test prepares a player with six open worlds,
 * picks a moment relative to the start of a round and follows the state from Active over Expired
 * to Finished. They check the place, the prize, the count of wins and when the panel may be seen.
 * The clock is set up before the games, which read the time from their first frame on.
 */
#include "engine/base/Content.h"
#include "engine/ui/Image.h"
#include "game/boot/proofs/Journey.h"
#include "game/progress/AchievementSubsystem.h"
#include "game/tournament/TournamentSubsystem.h"
#include "game/ui/WinDialog.h"
#include "server/Database.h"

namespace pyxa {
namespace {

// A multiple of 900 seconds, which is the length of a round as given further below: 12 minutes of
// play and 3 of pause are 15 x 60 = 900. Offsets from here are therefore offsets into a round.
constexpr std::chrono::seconds start{900 * 2'000'000};  // of some tournament

std::int64_t tournamentsWon(const Journey& player) {
    for (const auto& goal : player.get<AchievementSubsystem>().currentAchievements()) {
        if (goal.ID == AchievementID::tournament_wins) return goal.CurrentValue;
    }
    // Tells a goal that is not listed from one that stands at 0.
    return -1;
}

// For a player who comes for the first time.
void openSixWorlds(const std::string& folder) {
    {
        // The record must exist before it can be changed, so one game is started and ended first.
        Journey first(folder);
        first.game.end(first.run);
    }
    server::Database(folder + "/casino/players.db")
        .run("UPDATE players SET document = json_set(document, '$.Worlds', 6)");
}

// Here the seventh world asks for won tournaments, too.
std::string mapWithTournaments() {
    std::string map = engine::readContent("server/map.json");
    // Looks for the goals from the world's name onwards, since other worlds have goals, too. The
    // new one goes before the first brace of the list and brings its own comma, so the list must
    // not be empty. If the name or the goals are not found, insert() throws std::out_of_range.
    const std::size_t goals = map.find("\"Goals\": [", map.find("\"vegas_shows\""));
    return map.insert(map.find('{', goals), R"({"Type": "tournament_wins", "Target": 3}, )");
}

// Of a player who has opened six worlds.
TEST(Tournament, IsWonByPlayingAndPaidOnce) {
    Random::seedRun(5);
    engine::StoppedClock clock(engine::UtcTime(start + std::chrono::seconds(30)));
    // With six worlds open the seventh is the next one, and its changed goals make the wins appear
    // among the current achievements, where tournamentsWon() looks for them.
    const engine::ContentCover map({{"server/map.json", mapWithTournaments()}});
    const engine::TemporaryFolder folder;
    openSixWorlds(folder.path);

    std::optional<Journey> player(folder.path);
    // Belongs to the first game and is gone after the reset() below, so it must not be used with
    // the second.
    const auto& tournament = player->get<TournamentSubsystem>();
    player->enter("Machine162");
    player->runUntil([&] { return tournament.state() == TournamentState::Active; });
    player->look("tournament-1");
    player->play(1000, 1);
    player->run.frames(120);
    player->look("tournament-2");
    for (int game = 0; game < 5; game++) {  // beyond whatever the fastest rival can reach
        player->machine().playGaff("X4");
        // Lets the game become busy. Without this frame the wait could end before the game has
        // begun.
        player->run.frames(1);
        player->runUntil([&] { return !player->machine().game()->isBusy(); });
    }
    player->run.frames(240);
    player->look("tournament-3");
    EXPECT_EQ(tournament.data().Place, 1);

    // Moves to exactly twelve minutes, however much time the games have taken: two minutes into
    // the round it advances by ten.
    clock.advance(UtcTime(start + std::chrono::minutes(12)) - Clock::utcNow());
    player->runUntil([&] { return tournament.state() == TournamentState::Expired; });
    EXPECT_EQ(tournament.data().Near.size(), 3U) << "Nobody knows the player's points while the winners are found";
    EXPECT_EQ(tournament.tournamentId(), "") << "Games that begin now are late";
    player->look("tournament-4");
    player->game.end(player->run);  // the player doesn't wait for it
    player.reset();
    // Longer than the five seconds that it takes to find the winners, so the result is there at
    // the next start.
    clock.advance(std::chrono::seconds(10));

    player.emplace(folder.path);
    constexpr std::int64_t prize = 25'000;  // at such small bets
    const std::int64_t before = player->credits();
    player->runUntil([&] { return player->run.world.find("UI")->getBelow<WinDialogWidget>() != nullptr; });
    player->look("tournament-5");
    player->runUntil([&] {
        player->run.click(player->run.world.find("UI")->getBelow<WinDialogWidget>()->object());
        player->run.frames(30);
        return !player->run.world.find("UI")->getBelow<WinDialogWidget>();
    });
    // Waits until the prize has been counted in. The frames after it leave time for a second
    // payment, which the exact comparison would then reveal.
    player->runUntil([&] { return player->credits() >= before + prize; });
    player->run.frames(240);
    EXPECT_EQ(player->credits(), before + prize);
    EXPECT_EQ(tournamentsWon(*player), 1);
    player->enter("Machine162");
    player->run.frames(240);
    player->look("tournament-6");
    player->game.end(player->run);
}

// Free spins go on for a minute when the time is up. Meanwhile the game looks for mail, which tells who has won.
TEST(Tournament, IsWonByAGameThatOutlastsIt) {
    Random::seedRun(5);
    // One minute before the end, so that the minute added below reaches it while the free spins
    // are still running.
    engine::StoppedClock clock(engine::UtcTime(start + std::chrono::minutes(11)));
    // Keeps the usual times but slows all rivals down to almost the same pace, so that a few games
    // are enough for the first place.
    const engine::ContentCover slowRivals({{"server/tournaments.json", R"({"Minutes": 12, "PauseMinutes": 3,
        "Rivals": 49, "SlowestPace": 10, "FastestPace": 11, "Prizes": [{"Prize": 400000}, {"Prize": 200000}]})"}});
    const engine::TemporaryFolder folder;
    openSixWorlds(folder.path);
    Journey player(folder.path);
    const auto& tournament = player.get<TournamentSubsystem>();
    player.enter("Machine106");
    player.runUntil([&] { return tournament.state() == TournamentState::Active; });
    player.play(1000, 1);
    player.machine().playGaff("FREE GAMEx3");
    player.run.frames(60);
    clock.advance(std::chrono::minutes(1));
    player.run.frames(60);
    const auto texts = player.run.world.find("Tournament")->getAllBelow<Label>(true);
    EXPECT_TRUE(std::ranges::any_of(texts, [](const Label* text) { return text->text() == "COUNTING..."; }))
        << "The panel tells 00:00 until the free spins are over";
    player.runUntil([&] { return tournament.state() == TournamentState::Finished; });
    // The spins that ended after the time was up still count for the game that began before.
    EXPECT_EQ(tournament.data().Place, 1);
    player.game.end(player.run);
}

// Finding the winners takes five seconds, in which the casino tells no places.
TEST(Tournament, IsSeenOnceThereIsSomethingToTell) {
    // Starts at the very end of the round, so the player comes in while the winners are being
    // found.
    engine::StoppedClock clock(engine::UtcTime(start + std::chrono::minutes(12)));
    const engine::TemporaryFolder folder;
    openSixWorlds(folder.path);
    Journey player(folder.path);
    const auto& tournament = player.get<TournamentSubsystem>();
    const SceneObject& panel = *player.run.world.find("Tournament");
    player.enter("Machine162");
    player.runUntil([&] { return tournament.state() == TournamentState::Expired; });
    EXPECT_FALSE(panel.active());
    clock.advance(std::chrono::seconds(5));
    player.runUntil([&] { return tournament.state() == TournamentState::Finished; });
    EXPECT_TRUE(panel.active());
    player.game.end(player.run);
}

// An old-timer's card of pays is seen at first, and gives way to players who would rather see the tournament.
TEST(Tournament, LeavesTheCardOfPaysInSight) {
    engine::StoppedClock clock(engine::UtcTime(start + std::chrono::seconds(30)));
    const engine::TemporaryFolder folder;
    openSixWorlds(folder.path);
    Journey player(folder.path);
    const auto& tournament = player.get<TournamentSubsystem>();
    const SceneObject& panel = *player.run.world.find("Tournament");
    player.get<Navigation>().goTo(NavigationState::Slot, "Machine012");
    player.runUntil([&] { return tournament.state() == TournamentState::Active; });
    EXPECT_FALSE(panel.active()) << "It covers the card before it folds";
    player.run.frames(120);
    // Stays valid as long as the player is at this machine. It is not used after they enter the
    // other one.
    const auto* card = player.machine().object().find("Machine012/card")->get<Image>();
    EXPECT_FALSE(panel.active());
    EXPECT_EQ(card->color.a, 1);
    player.click("UnfoldTournament");
    player.run.frames(120);
    player.look("tournament-unfolded");
    EXPECT_TRUE(panel.active());
    // An alpha of 0 means that the card has faded out completely and does not show through the
    // panel.
    EXPECT_EQ(card->color.a, 0);

    player.click("FoldTournament");
    player.run.frames(120);
    player.enter("Machine162");  // which leaves room for it
    // Looks after each single frame, because a panel that appears briefly and hides again would go
    // unnoticed at the end of the 120.
    for (int frame = 0; frame < 120; frame++) {
        player.run.frames(1);
        ASSERT_FALSE(panel.active()) << "It flashes past those who have folded it";
    }
    player.game.end(player.run);
}

}  // namespace
}  // namespace pyxa
