/*
 * Follows one player through several visits to see when the question for a rating comes, when it
 * returns and what it pays. Each visit is a fresh game on the same folder, and between visits time
 * passes by changing the casino's database, not a clock.
 */
#include "game/boot/proofs/Buyer.h"
#include "game/rating/RateGameDialog.h"
#include "server/Database.h"

namespace pyxa {
namespace {

// Whoever has come often enough is asked after a while, and a month later if they didn't want to answer; both answers
// are paid once, and as they were told: neither a world that opens meanwhile nor the day's films change that.
TEST_F(TroubledCasino, ThanksForStars) {
    {
        Buyer newcomer(folder.path);
        newcomer.game.end(newcomer.run);
    }
    server::Database players(folder.path + "/casino/players.db");
    players.run(
        "UPDATE players SET document = json_set(document, '$.Profile.SessionCount', 2,"
        " '$.Bonuses.DailyReadyAt', 4102444800000)");
    // Moves the stored moments back instead of the clock forward. One is kept in milliseconds, the
    // other in hours, so 29 days take 2'505'600'000 from the first and 696 from the second; the
    // former needs 64 bits.
    const auto passDays = [&](std::int64_t days) {
        players.run("UPDATE statistics SET value = value - ? WHERE key = 'rating_refused_at'", {days * 86'400'000});
        players.run("UPDATE statistics SET value = value - ? WHERE key = 'came_unasked.stars'", {days * 24});
    };
    const auto expectNoQuestion = [&] {
        Buyer player(folder.path, {.seesOffers = true});
        // Well beyond the 179 frames after which a due question may come, so its absence means
        // something.
        player.run.frames(400, 1);
        EXPECT_FALSE(player.sees<RateGameDialogWidget>());
        player.game.end(player.run);
    };
    const auto answer = [&](bool isAnswered) {
        Buyer player(folder.path, {.seesOffers = true});
        player.game.get<ResourceParametersModel>().mergeParameters({{"pages.game", "https://pyxa-slots.example/game"}});
        player.run.frames(179, 1);
        EXPECT_FALSE(player.sees<RateGameDialogWidget>());
        player.waitUntil([&] { return player.sees<RateGameDialogWidget>() != nullptr; });
        const auto& question = *player.sees<RateGameDialogWidget>();
        player.run.frames(60);
        if (isAnswered) {
            // While the question is open, the casino gets a second world and five films for today,
            // the day being counted as seconds divided by 86400. The reward must still be 400'000.
            players.run(
                "UPDATE players SET document = json_set(document, '$.Worlds', 2, '$.Habits.Films', 5,"
                " '$.Habits.Day', unixepoch() / 86400)");
            player.run.click(question.Stars.back()->object());
            player.run.frames(30);
            player.look("rating-stars");
            player.press(question.Submit);
            player.waitUntil([&] { return player.sees<AlertWidget>() != nullptr; });
            player.run.frames(60);
            player.look("rating-praise");
            player.press(player.sees<AlertWidget>()->PositiveButton);
            player.waitUntil([&] { return player.owned(ResourcesKeys::CREDITS) == Buyer::welcome + 400'000; });
            player.expectBooked();
        } else {
            player.press(question.Close);
        }
        player.game.end(player.run);
    };
    // Refused, the question stays away for 29 days and is back on the 30th. Answered, it is still
    // away after 30 more.
    answer(false);
    passDays(29);
    expectNoQuestion();
    passDays(1);
    answer(true);
    passDays(30);
    expectNoQuestion();
}

}  // namespace
}  // namespace pyxa
