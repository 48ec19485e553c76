/*
 * Plays wagers against a whole Casino through Device and checks that a game moves the balance
 * once, whatever is lost, repeated, forged or damaged. A Device stamps a wager with its counter
 * and token, sends it under an id and counts on only after a success. Its login() starts the
 * counter anew, while resume() takes a new token and keeps the counter. The fixture's server saves
 * after each answer and expects that to succeed, so requests that are meant to fail with a 500 go
 * to the casino directly.
 */
#include "server/tests/CasinoTest.h"

#include "engine/testing/ExpectErrors.h"

namespace server {
namespace {

TEST(Wager, HasTheChecksumOfItsFiguresCounterTokenAndSalt) {
    WagerRequestData wager;
    wager.Bet = 200;
    // The first argument has the form that Device::stamp() builds, the counter followed by the
    // token: here 7 and "tok".
    wager.encrypt("7tok", "abc");  // of the text "200 0 7tok abc"
    EXPECT_EQ(wager.Checksum, "351ca6864284d51240403a77096942988c7a17132da5e70fcc4af796a2f84c24");
}

TEST_F(CasinoTest, AWagerMovesTheBalanceAndTheLevel) {
    openWorlds(4);
    WagerResponse reply = device.play(device.game(1000, 2500));
    ASSERT_TRUE(reply.Success) << reply.Error;
    EXPECT_EQ(device.credits(), start + 1500);
    EXPECT_EQ(sum(reply.Data->Resources, ResourcesKeys::XP_TOTAL), 1000);
    EXPECT_FALSE(reply.Data->LevelUp);

    // Bet and prize cancel out, so what the balance gains from here on is the reward of the level
    // alone.
    reply = device.play(device.game(500'000, 500'000));
    ASSERT_TRUE(reply.Data->LevelUp);
    EXPECT_EQ(reply.Data->LevelUp->Levels.back().Level, 2);
    EXPECT_EQ(device.credits(), start + 1500 + sum(reply.Data->LevelUp->Levels[0].RewardResources, "credits"));
}

TEST_F(CasinoTest, AWagerSentAgainIsBookedOnce) {
    WagerRequestData wager = device.game(100, 900);
    // Without an id play() sends the checksum as one, so all three calls are the same request.
    // Each success still moves the device's counter, by three for one booked game, until login()
    // sets it back.
    const std::string reply = engine::toJson(device.play(wager));
    EXPECT_EQ(engine::toJson(device.play(wager)), reply);
    clock.advance(std::chrono::hours(24));  // the session is over, but the question still has its answer
    EXPECT_EQ(engine::toJson(device.play(wager)), reply);
    device.login();
    EXPECT_EQ(device.credits(), start + 800);
}

// A device's last reply is lost, others play on, and the game is closed and started again before it can ask once more.
TEST_F(CasinoTest, AGameIsKnownAgainWhateverHappensMeanwhile) {
    const std::string reply = engine::toJson(device.play(device.game(100, 900), "lost"));
    Device other(server, folder.path);  // of the same player
    for (int i = 0; i < 40; i++) {
        ASSERT_TRUE(other.play(other.game(100, 0), "other " + std::to_string(i)).Success);
        ASSERT_TRUE(other.post("postIconIndex", R"({"Value":1})", "call " + std::to_string(i)).Success);
    }
    for (int start = 0; start < 20; start++) device.login();
    // After the logins the token is new, and so is the checksum of this wager. Only the id "lost"
    // ties it to the first reply.
    EXPECT_EQ(engine::toJson(device.play(device.game(100, 900), "lost")), reply);
    EXPECT_EQ(device.credits(), start + 800 - 40 * 100);
    // The repeated reply counted as a success and moved the counter on by one, so this is the
    // second game of the session and is booked: 40 bets of the other device and this one make 41.
    EXPECT_TRUE(device.play(device.game(100, 0), "next").Success);
    EXPECT_EQ(device.credits(), start + 800 - 41 * 100);
}

TEST_F(CasinoTest, AWagerOfAnEndedSessionCountsAfterTheNextLogin) {
    device.play(device.game(100, 0));
    clock.advance(std::chrono::hours(24));
    EXPECT_TRUE(ResponseCodes::isInvalidToken(device.play(device.game(100, 900)).Code));
    device.resume();
    // Only the first bet is gone: the refused wager booked nothing and left the counter where it
    // was, so the same game can be stamped again with the new token.
    EXPECT_EQ(device.credits(), start - 100);
    EXPECT_TRUE(device.play(device.game(100, 900)).Success);
    EXPECT_TRUE(device.play(device.game(100, 0), "last").Success);
    EXPECT_EQ(device.credits(), start + 600);

    // Its last reply is lost again and again, and the game is sent once more in every new session.
    for (int session = 0; session < 3; session++) {
        device.resume();
        for (int i = 0; i < 20; i++) {
            ASSERT_TRUE(device.post("addFavoriteSlot?SlotID=Machine001", "", "call " + std::to_string(i)).Success);
        }
        // Goes back to the count at which "last" was first played. The success below raises it
        // again, so each round starts from the same count, and the balance stays at 800 - 100 -
        // 100 = 600 above start.
        device.counter--;
        EXPECT_TRUE(device.play(device.game(100, 0), "last").Success);
        EXPECT_EQ(device.credits(), start + 600);
    }

    clock.advance(std::chrono::hours(24 * 60));  // the computer sleeps with the game open
    device.resume();
    EXPECT_TRUE(device.play(device.game(100, 0)).Success);
}

TEST_F(CasinoTest, WhatCantBeSavedIsNotAcknowledged) {
    const WagerRequestData wager = device.game(100, 900);
    const HttpRequest request{
        .method = "POST", .target = "/api/postWager", .body = engine::toJson(wager), .sessionToken = device.token};
    {
        engine::ExpectErrors errors;
        // The write lock is held by this second connection until the block ends. The balance may
        // be asked only after that, because the fixture's server expects each save to succeed.
        Database other(folder.path + "/players.db");
        other.run("BEGIN IMMEDIATE");  // somebody else writes, and takes too long
        EXPECT_EQ(casino.answer(request).status, 500);
        EXPECT_FALSE(casino.save());
    }
    EXPECT_EQ(device.credits(), start);
    // The failed attempt left nothing behind, so the same wager, with the same counter and
    // checksum, is booked now as if sent for the first time.
    EXPECT_TRUE(device.play(wager).Success);
    EXPECT_EQ(device.credits(), start + 800);
}

TEST_F(CasinoTest, ADamagedPlayerIsNotSavedOverAndStopsNobody) {
    engine::ExpectErrors errors;
    Database file(folder.path + "/players.db");
    // The document stays valid JSON, but Bonuses is now a number where a record stood. This must
    // come before the second device logs in, or its player would be damaged as well.
    file.run("UPDATE players SET document = replace(document, '\"Bonuses\":{', '\"Bonuses\":7,\"Lost\":{')");
    const auto damaged = file.run("SELECT document FROM players");
    Device other(server, folder.path, "other");
    const std::string login = R"({"AuthProvider":"device_id","ProviderUID":"device"})";
    const std::string game = engine::toJson(other.game(100, 900));
    const HttpRequest booked{.method = "POST", .target = "/api/postWager", .body = game, .sessionToken = other.token};
    EXPECT_EQ(casino.answer({.method = "POST", .target = "/api/login", .body = login}).status, 500);
    EXPECT_EQ(casino.answer(booked).status, 200);  // both are saved at once
    EXPECT_EQ(casino.answer({.method = "POST", .target = "/api/login", .body = login}).status, 500);
    EXPECT_TRUE(casino.save());
    EXPECT_EQ(file.run("SELECT document FROM players WHERE number = 1"), damaged);
    EXPECT_EQ(other.credits(), start + 800);
}

TEST_F(CasinoTest, AForgedWagerChangesNothing) {
    WagerRequestData wager = device.game(100, 900);
    wager.Prize = 9'000'000;
    // The prize was changed after stamping, so the checksum no longer fits.
    EXPECT_EQ(device.play(wager).Code, ResponseCodes::ErrorCheat);
    device.counter += 5;
    // Here the checksum fits its own wager, but the counter is five ahead of the server's. A
    // refusal doesn't move the counter, so taking off five restores it exactly.
    EXPECT_EQ(device.play(device.game(100, 900)).Code, ResponseCodes::ErrorCheat);
    device.counter -= 5;

    for (auto [bet, prize] :
         {std::pair{0L, 900L},
          {-50L, 0L},
          {50L, -1L},
          {0L, std::numeric_limits<long>::min()},
          {60L, 0L},
          {250'000L, 0L},
          {50L, 200'000'000'000L}}) {  // a bet that isn't offered, or not in this world, and no such win
        // These wagers are stamped properly, so they get past the checksum and are refused for
        // their figures, with the untouched balance in Value.
        WagerResponse reply = device.play(device.game(bet, prize));
        EXPECT_EQ(reply.Code, ResponseCodes::ErrorAbuse);
        EXPECT_EQ(reply.Value, start);
    }
    EXPECT_EQ(device.credits(), start);

    Device other(server, folder.path, "other");
    // Both devices stand at the same count and share their secrets, so the token alone makes the
    // difference.
    EXPECT_EQ(other.play(device.game(100, 900)).Code, ResponseCodes::ErrorCheat);  // made for another session
}

TEST_F(CasinoTest, AFeatureIsPaidForBesidesItsBet) {
    const auto buy = [&](std::int64_t surcharge) {
        WagerRequestData wager = device.game(100, 900);
        wager.Surcharge = surcharge;
        // The surcharge came after game() had stamped the wager, so it needs a new checksum.
        device.stamp(wager);
        return device.play(wager);
    };
    EXPECT_EQ(buy(-500).Code, ResponseCodes::ErrorAbuse);
    EXPECT_EQ(buy(start).Code, ResponseCodes::ErrorAbuse);  // with the bet more than the player has
    EXPECT_EQ(device.credits(), start);
    const WagerResponse reply = buy(300);
    ASSERT_TRUE(reply.Success) << reply.Error;
    // 900 won, less the bet of 100 and the surcharge of 300.
    EXPECT_EQ(device.credits(), start + 500);
    EXPECT_EQ(sum(reply.Data->Resources, ResourcesKeys::XP_TOTAL), 100) << "The surcharge buys no experience";
}

TEST_F(CasinoTest, TheSameFirstGameCountsInEverySession) {
    device.play(device.game(100, 900));
    // Sets the counter back, so the next game equals the first in bet, prize and count. Its new
    // token gives it another checksum and thereby another id, and it is booked as a second game.
    device.login();
    device.play(device.game(100, 900));
    EXPECT_EQ(device.credits(), start + 1600);
}

TEST_F(CasinoTest, GamesOfTwoWindowsCountOnceEach) {
    Device other(server, folder.path);  // of the same player
    int games = 0;
    for (int round = 0; round < 5; round++) {
        for (Device* window : {&device, &other}) {
            for (int i = 0; i <= round; i++) {
                const std::string id = "game " + std::to_string(games++);
                if (!window->play(window->game(100, 200), id)
                         .Success) {  // the other has counted as far, and went on here
                    window->resume();
                    EXPECT_TRUE(window->play(window->game(100, 200), id).Success);
                }
                // Games with an even i are sent twice under one id, those with an odd i once.
                if (i % 2 == 1) continue;
                window->counter--;  // the reply is lost, and with it the session
                window->resume();
                EXPECT_TRUE(window->play(window->game(100, 200), id).Success);
            }
        }
    }
    // The rounds have 2 * (1 + 2 + 3 + 4 + 5) = 30 games, each winning 100 net. The other window
    // is asked because it played last and holds the newest session.
    EXPECT_EQ(other.credits(), start + 100 * games);
}

TEST_F(CasinoTest, OnlyTheNewestWindowGoesOn) {
    Device other(server, folder.path);                        // of the same player
    EXPECT_TRUE(device.play(device.game(100, 900)).Success);  // which was under way
    EXPECT_EQ(device.get("getResources").Code, ResponseCodes::SessionReplaced);
    clock.advance(std::chrono::hours(24));
    EXPECT_EQ(device.get("getResources").Code, ResponseCodes::SessionReplaced);
    EXPECT_EQ(other.get("getResources").Code, ResponseCodes::InvalidToken[1]);  // it may just log in again
    other.resume();
    EXPECT_EQ(other.credits(), start + 800);
}

TEST_F(CasinoTest, AnOldSessionBooksNothingAgain) {
    const WagerRequestData wager = device.game(100, 900);
    device.play(wager);
    const std::string token = device.token;
    device.resume();
    device.play(device.game(100, 0));
    device.token = token;
    // Neither the new id nor the old token helps. Only the first two games count, 800 - 100 = 700,
    // and login() has to replace the old token before the balance can be asked.
    EXPECT_FALSE(device.play(wager, "as if it were new").Success);
    device.login();
    EXPECT_EQ(device.credits(), start + 700);
}

}  // namespace
}  // namespace server
