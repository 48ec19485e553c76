/*
 * Drives whole games through three moments at which a session may not simply go on: another login
 * by the same player, a first start before the rules are accepted, and a casino that dies in the
 * middle of play. The tests press and wait on conditions, then read what the game holds or shows.
 * Two of them play at a wager of 1000 and end by adding up the experience, which tells whether the
 * interrupted game was counted exactly once.
 */
#include "app/api/IServerAPI.h"
#include "app/api/records/Login.h"
#include "app/session/SessionInfoModel.h"
#include "engine/testing/ExpectErrors.h"
#include "game/account/Consent.h"
#include "game/account/HouseText.h"
#include "game/boot/proofs/Journey.h"
#include "game/boot/proofs/MortalCasino.h"
#include "game/boot/proofs/Trouble.h"
#include "platform/device/OpenUDID.h"
#include "platform/store/LocalDataService.h"
#include "slots/services/LevelConfigSubsystem.h"

namespace pyxa {
namespace {

// The same player opens a second window in the middle of a game.
TEST(Session, GoesOnInTheNewestWindowAndWaitsInTheOther) {
    const engine::TemporaryFolder folder;
    const engine::ExpectErrors errors;
    Journey journey(folder.path);
    journey.enter("Machine162");
    journey.play(1000, 2);
    // This login uses the same device id as the running game, so it stands for the second window.
    // The token that the running game holds is outdated from here on, which shows at the next
    // spin.
    const auto login =
        journey.get<IServerAPI>().ask(calls::login, {.AuthProvider = LoginRequestData::ProvidersNames::DeviceId,
                                                     .ProviderUID = OpenUDID::get(journey.get<LocalDataService>())});
    journey.runUntil([&] { return login->isDone(); });
    ASSERT_TRUE(login->result().Success);

    journey.machine().setCurrentWager(1000);
    journey.machine().play();
    const auto message = [&] { return journey.run.world.find("UI")->getBelow<AlertWidget>(); };
    journey.runUntil([&] { return message() != nullptr; });
    journey.look("replaced");
    EXPECT_TRUE(message()->MessageText->text().starts_with("Session Expired"));
    // A game that logged in again by itself would do so within these frames and throw the other
    // window out in turn. The token must therefore still be empty after them.
    journey.run.frames(600);
    EXPECT_TRUE(journey.get<SessionInfoModel>().sessionToken().empty()) << "The windows push each other out";

    journey.run.click(message()->NegativeButton->object());
    journey.runUntil([&] { return journey.isAt(NavigationState::World) || journey.isAt(NavigationState::Map); });
    // Two games at 1000 and the one that met the message make 3 x 1000 = 3000. With 2000 the
    // interrupted game would be lost, with 4000 it would be booked twice.
    journey.runUntil([&] { return journey.get<LevelConfigSubsystem>().xp() == 3000; });
}

TEST(Session, BeginsOnceThePlayerKnowsTheRules) {
    const engine::TemporaryFolder folder;
    // Both rounds share one folder, so the second start finds the consent that the first has left
    // there.
    for (const bool isFirst : {true, false}) {
        Player player(folder.path);
        player.run.hasPlayer = true;
        // Waits for either outcome, since the second start gets in without the consent widget.
        player.waitUntil([&] { return player.isIn() || player.sees<ConsentWidget>(); });
        const auto* consent = player.sees<ConsentWidget>();
        ASSERT_EQ(consent != nullptr, isFirst);
        // What follows reads the widget, which is null in the second round.
        if (!isFirst) continue;
        player.run.frames(60 * 20);
        EXPECT_FALSE(player.isIn() || player.isTold());  // they may read as long as they like
        for (const auto& text : {consent->Terms, consent->Privacy}) {
            player.press(text);
            player.waitUntil([&] { return player.sees<HouseTextWidget>(); });
            EXPECT_GT(player.sees<HouseTextWidget>()->Text->children().size(), 10U);
            player.press(player.sees<HouseTextWidget>()->Close);
            player.waitUntil([&] { return !player.sees<HouseTextWidget>(); });
        }
        player.press(consent->Accept);
        player.waitUntil([&] { return player.isIn(); });
        player.game.end(player.run);
    }
}

// Also to those who are in the middle of play. Their games are booked once it is back.
TEST(Session, TellsThatTheCasinoIsGone) {
    const engine::TemporaryFolder folder;
    const engine::ExpectErrors errors;
    MortalCasino casino(folder.path + "/casino");
    Journey player(folder.path);
    player.enter("Machine162");
    player.play(1000, 2);
    casino.kill();
    const auto message = [&] { return player.run.world.find("UI")->getBelow<NoConnectionWidget>(); };
    player.machine().setCurrentWager(1000);
    player.machine().play();
    player.runUntil([&] { return message() != nullptr; });
    player.look("gone");
    casino.begin();
    // Nothing is pressed here: the message has to go away by itself once the casino is back.
    player.runUntil([&] { return message() == nullptr; });
    player.runUntil([&] { return !player.machine().game()->isBusy(); });
    player.runUntil([&] { return player.get<LevelConfigSubsystem>().xp() == 3000; });
}

}  // namespace
}  // namespace pyxa
