/*
 * Follows coins that come by letter, from the inbox to the balance. Two tests collect a letter by
 * hand and confirm the thanks for a linked account. The Prizes tests put a tournament prize into
 * the database while its winner is away and watch the celebration at the next visit, also with a
 * casino that fails at the claim. Where trouble is involved, the balance in the game has to match
 * the one the casino has booked.
 */
#include "app/api/IServerAPI.h"
#include "app/api/records/Login.h"
#include "app/session/InboxModel.h"
#include "engine/testing/ExpectErrors.h"
#include "game/boot/proofs/Buyer.h"
#include "game/boot/proofs/Journey.h"
#include "game/inbox/InboxDialog.h"
#include "game/inbox/PlayerNotificationSubsystem.h"
#include "game/ui/SystemDialogs.h"
#include "game/ui/WinDialog.h"

namespace pyxa {
namespace {

TEST(Inbox, HoldsALetterUntilItIsCollected) {
    const engine::TemporaryFolder folder;
    Journey player(folder.path);
    const std::int64_t credits = player.credits();
    player.runUntil([&] { return !player.get<InboxModel>().items().empty(); });
    player.look("letter");
    player.click("InboxButton");
    player.run.frames(60);
    player.look("inbox");
    player.click("COLLECT");
    player.runUntil([&] { return player.credits() > credits; });
    EXPECT_EQ(player.credits(), credits + 250'000);
    // The dialog is not closed by the test: it has to go by itself once the letter is collected.
    player.runUntil([&] { return !player.run.world.find("UI")->getBelow<InboxWidget>(); });
    player.look("after");
    player.game.end(player.run);
}

TEST(Inbox, ThanksForAConnectedAccount) {
    const engine::TemporaryFolder folder;
    Journey player(folder.path);
    const std::int64_t credits = player.credits();
    const auto link = player.get<IServerAPI>().ask(calls::postLinkLogin,
                                                   {.AuthProvider = LoginRequestData::ProvidersNames::FacebookId,
                                                    .ProviderUID = "robin",
                                                    .ProviderCredentials = "secret"});
    // The link has to be answered before the inbox is fetched, or the thanks might not be in it
    // yet.
    player.runUntil([&] { return link->isDone(); });
    player.get<PlayerNotificationSubsystem>().fetchInbox();
    const auto* ui = player.run.world.find("UI");
    player.runUntil([&] { return ui->getBelow<AlertWidget>() != nullptr; });
    player.look("connected");
    player.run.click(ui->getBelow<AlertWidget>()->PositiveButton->object());
    player.runUntil([&] { return player.credits() > credits; });
    EXPECT_EQ(player.credits(), credits + 5'000'000);
}

// Makes a player by a short first visit and returns their folder, so that the next visit finds the
// prize waiting.
struct Prizes : BusyCasino {
    std::string absentWinner() {
        const std::string home = newcomer();
        {
            Buyer first(home);
            first.game.end(first.run);
        }
        // Replaces the whole inbox, so the prize is the one letter in it. There is no WHERE: the
        // players of earlier rounds get it too, but they have left for good.
        server::Database(folder.path + "/casino/players.db")
            .run(
                "UPDATE players SET document = json_set(document, '$.Inbox', json('[{\"ID\": \"prize\", \"Type\":"
                " \"new_tournament_reward\", \"Resources\": [{\"Key\": \"credits\", \"Value\": 32000}]}]'))");
        return home;
    }
};

TEST_F(Prizes, AreCelebratedOnceTheWinnerCanSeeIt) {
    Player winner(absentWinner());
    winner.waitUntil([&] { return winner.sees<WinDialogWidget>() != nullptr; });
    EXPECT_TRUE(winner.isIn()) << "The loading screen covers it";
}

// The celebration brings the coins, whether the casino has booked them, hasn't heard of it or doesn't want to.
TEST_F(Prizes, AreThoseThatTheCasinoHasBooked) {
    constexpr std::int64_t prize = 32'000;
    casino.call = "/api/postClaimInbox";
    // The coins to expect for each trouble: 32,000 or, after a refusal, none beyond the welcome.
    for (const auto& [kind, paid] :
         {std::pair{Trouble::Damaged, prize}, {Trouble::Broken, prize}, {Trouble::Refusing, 0}}) {
        SCOPED_TRACE(kind);
        const engine::ExpectErrors errors;
        const std::string home = absentWinner();
        // Set after absentWinner(), whose own visit should run without trouble.
        casino.kind = kind;
        Buyer winner(home);
        winner.waitUntil([&] { return winner.sees<WinDialogWidget>() != nullptr; });
        winner.run.frames(120);
        // The trouble ends after the celebration has begun. The many frames that follow leave room
        // for a claim to be repeated and for a second payment to show, if there were one.
        casino.kind = Trouble::None;
        winner.run.frames(2400);
        EXPECT_EQ(winner.owned(ResourcesKeys::CREDITS), Buyer::welcome + paid);
        // Coins shown in the game alone, or booked in the casino alone, would fail here.
        EXPECT_EQ(winner.owned(ResourcesKeys::CREDITS), winner.booked(ResourcesKeys::CREDITS));
        winner.game.end(winner.run);
    }
}

}  // namespace
}  // namespace pyxa
