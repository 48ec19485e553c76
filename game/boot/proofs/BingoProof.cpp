/*
 * Plays bingo against a casino that can be made to fail, and compares what the game believes with
 * what the casino has booked and what the screen shows. Bingo prepares players by writing into the
 * casino's database between visits, and BingoPlayer starts a game on such a home and draws, ends
 * and looks for them. Most changes go to the highest number, the player who came last, so
 * regular() has to be called before the change that is meant for its player. A second visit is a
 * new player object on the same home, made after the first game has ended.
 */
#include "app/api/IServerAPI.h"
#include "app/session/PlayerResources.h"
#include "engine/testing/ExpectErrors.h"
#include "game/bingo/BingoDialogs.h"
#include "game/bingo/BingoSubsystem.h"
#include "game/bingo/BingoTutorial.h"
#include "game/bingo/BingoWidget.h"
#include "game/bonuses/GiftDialog.h"
#include "game/boot/proofs/Trouble.h"
#include "game/boxes/MiniGameSubsystem.h"
#include "game/boxes/PickABoxScreen.h"
#include "game/inbox/InboxDialog.h"
#include "game/navigation/Navigation.h"
#include "game/tutorial/HostDialog.h"
#include "game/ui/Told.h"
#include "server/Database.h"
#include "slots/services/LevelConfigSubsystem.h"

namespace pyxa {
namespace {

struct BingoPlayer : Player {
    // The game belongs to the base, which is built first, so the reference can be taken here.
    BingoSubsystem& bingo = game.get<BingoSubsystem>();

    explicit BingoPlayer(const std::string& folder, const Visit& visit = {}) : Player(folder, visit) {
        waitUntil([this] { return isIn() && game.get<Navigation>().current(); });
    }

    std::int64_t owned(const char* key) { return game.get<PlayerResources>().getResource(key); }
    // Asks the casino itself, not the game's own count. A failed call gives -1, which can't be
    // mistaken for an empty purse.
    std::int64_t booked(const char* key) {  // by the casino
        const auto resources = game.get<IServerAPI>().ask(calls::getResources);
        waitUntil([&] { return resources->isDone(); });
        return resources->isError() ? -1 : sum(resources->result().Data->Items, key);
    }
    // Plays one ball after the other, each awaited before the next. It also stops when the card's
    // time runs out, so a caller who needs a won card has to check isWon().
    void drawAll() {  // until the card is won
        waitUntil([this] {
            if (!bingo.isInProgress()) return true;
            const auto ball = bingo.playBall();
            waitUntil([&] { return ball->isDone(); });
            return false;
        });
    }
    // Tries until a new card is in progress, so an end that fails is simply repeated. The gift is
    // pressed while the call is still running, because the call may be waiting for it to be
    // opened.
    void end() {
        waitUntil([this] {
            const auto end = bingo.endGame();
            waitUntil([&] {
                if (const auto* gift = sees<GiftWidget>()) press(gift->TapArea);
                return end->isDone();
            });
            return bingo.isInProgress();
        });
    }
    // Does nothing unless PYXA_PICTURES names a folder, so no check may depend on a picture.
    void look(const std::string& name) {
        if (const char* folder = std::getenv("PYXA_PICTURES")) {
            run.picture()->writePng(std::string(folder) + "/" + name + ".png");
        }
    }
    void enterHall() {
        run.frames(60);
        run.click(*run.world.find("Bingo"));
        waitUntil([this] { return sees<BingoWidget>() != nullptr; });
    }
    void expectBooked() {
        // Asks anew until the credits agree, as bookings may still be on their way. Balls and
        // gifts are then compared just once.
        waitUntil([this] { return owned(ResourcesKeys::CREDITS) == booked(ResourcesKeys::CREDITS); });
        for (const char* key : {ResourcesKeys::BINGO_BALLS, ResourcesKeys::MINOR_GIFT}) {
            EXPECT_EQ(owned(key), booked(key)) << key;
        }
    }
};

struct Bingo : TroubledCasino {
    // Somebody who knows all but the bingo hall, with more balls than a card takes.
    std::string regular() {
        // A home for each call, named 0, 1, 2 and so on, so that players of one test share no
        // files on their side. The database is still the one in the fixture's own folder.
        const std::string home = folder.path + "/" + std::to_string(_players++);
        // The folder has to be there before the copy: with no such folder, the copy would become a
        // file named casino.
        std::filesystem::create_directories(home + "/casino");
        std::filesystem::copy(folder.path + "/casino/secrets.json", home + "/casino");
        {
            // This short visit makes the casino enter the player. Without it there would be no new
            // row, and the changes below would hit whoever came before.
            BingoPlayer player(home);
            player.game.end(player.run);
        }
        // Level 5 opens the hall, and 40 balls are more than a card takes.
        change(
            "UPDATE players SET document = json_set(document, '$.Level.Level', 5, '$.Resources.bingo_ball', 40,"
            " '$.Bonuses.DailyReadyAt', 4102444800000)"
            " WHERE number = (SELECT max(number) FROM players)");
        // Marks two of the lobby's lessons as done, so that they don't come between the test and
        // the hall. Replacing also covers a row that the visit has already left.
        change(
            "INSERT OR REPLACE INTO statistics SELECT max(number), 'FTUEWorldsNavigationComplete', 1 FROM players"
            " UNION SELECT max(number), 'FTUEFavoriteSlotsComplete', 1 FROM players");
        return home;
    }
    void change(const char* statement) { server::Database(folder.path + "/casino/players.db").run(statement); }

private:
    int _players = 0;
};

// Whatever the casino does, each ball counts once and the gift is opened once.
TEST_F(Bingo, PaysItsGiftOnce) {
    // Four calls with five kinds of trouble make 20 rounds, each with a player of its own. Trouble
    // comes twice a round: while the card and a ball are fetched, and while the won card is ended.
    for (const char* call : {"/api/postBingoBall", "/api/getBingoBall", "/api/postBingoGame", "/api/getBingoGame"}) {
        for (const auto kind : {Trouble::Silent, Trouble::Slow, Trouble::Refusing, Trouble::Damaged, Trouble::Broken}) {
            SCOPED_TRACE(std::string(call) + " " + std::to_string(kind));
            // Declared before the player, so it still holds while the player is destroyed.
            const engine::ExpectErrors errors;
            // The kind is None at this point, from the start or from the round before, so that
            // getting in isn't disturbed.
            BingoPlayer player(regular());
            casino.call = call;
            casino.kind = kind;
            const auto card = player.bingo.load();
            player.run.frames(30);
            const auto ball = player.bingo.playBall();
            player.run.frames(30);
            // The trouble ends while calls may still be open, so that they can finish, whether
            // well or with an error.
            casino.kind = Trouble::None;
            player.waitUntil([&] { return card->isDone() && ball->isDone(); });
            // The first load or the ball may have failed, or been booked without the game hearing
            // of it. Loading again brings the casino's card, whatever happened.
            const auto again = player.bingo.load();
            player.waitUntil([&] { return again->isDone(); });
            ASSERT_TRUE(player.bingo.isThere());
            player.drawAll();
            ASSERT_TRUE(player.bingo.isWon());

            casino.kind = kind;
            const auto end = player.bingo.endGame();
            player.run.frames(30);
            casino.kind = Trouble::None;
            player.waitUntil([&] {
                if (const auto* gift = player.sees<GiftWidget>()) player.press(gift->TapArea);
                return end->isDone();
            });
            // No card in progress means that the end has failed and the won card still lies there.
            // Trying again must neither lose the gift nor pay it twice.
            if (!player.bingo.isInProgress()) player.end();
            // A regular begins at level 1, so one card won and ended leads to 2.
            EXPECT_EQ(player.bingo.currentGame().Level, 2);
            player.expectBooked();
            // They begin with 20,000,000, so anything above that comes from the gift.
            EXPECT_GT(player.owned(ResourcesKeys::CREDITS), 20'000'000);
        }
    }
}

TEST_F(Bingo, CountsItsBallsAnewWhenOneIsRefused) {
    BingoPlayer player(regular());
    const auto card = player.bingo.load();
    player.waitUntil([&] { return card->isDone(); });
    // Takes the balls away behind the game's back: it still counts 40 while the casino has none.
    // The refused ball must lead to the casino's 0, not to 39.
    change(
        "UPDATE players SET document = json_set(document, '$.Resources.bingo_ball', 0)"
        " WHERE number = (SELECT max(number) FROM players)");
    const auto ball = player.bingo.playBall();
    player.waitUntil([&] { return ball->isDone(); });
    player.run.frames(60);
    EXPECT_EQ(player.owned(ResourcesKeys::BINGO_BALLS), 0);
}

TEST_F(Bingo, OpensWithItsLevel) {
    // Not a regular, who would have level 5 from the start.
    BingoPlayer player(folder.path);
    EXPECT_FALSE(player.bingo.isOpen());
    player.game.get<LevelChangedSignal>().dispatch({.PreviousLevel = 1, .NewLevel = 2});
    // The casino knows of level 5 before the game does. The hall has to stay shut until the signal
    // for that level comes, and must then find a casino that agrees.
    change("UPDATE players SET document = json_set(document, '$.Level.Level', 5)");
    player.run.frames(60);
    EXPECT_FALSE(player.bingo.isOpen());
    player.game.get<LevelChangedSignal>().dispatch({.PreviousLevel = 4, .NewLevel = 5});
    player.waitUntil([&] { return player.bingo.isThere(); });
}

TEST_F(Bingo, DealsAnewWhenTheTimeIsOver) {
    const std::string home = regular();
    std::string card;
    {
        BingoPlayer player(home);
        player.waitUntil([&] { return player.bingo.isThere(); });
        card = player.bingo.currentGame().ID;
        const auto ball = player.bingo.playBall();
        player.waitUntil([&] { return ball->isDone(); });
        player.game.end(player.run);
    }
    {
        // A run of its own, closed again before the player returns, so that the clock can be read
        // between the visits.
        const engine::Run next;  // which begins where the last one ended
        // Two seconds leave time to come in and find the old card, and are over soon after.
        const UtcTime end = Clock::utcNow() + std::chrono::seconds(2);
        const auto time = std::chrono::floor<std::chrono::milliseconds>(end).time_since_epoch().count();
        change(("UPDATE players SET document = json_set(document, '$.Bingo.ExpiredAt', " + std::to_string(time) + ")")
                   .c_str());
    }
    BingoPlayer player(home);
    player.waitUntil([&] { return player.bingo.isThere(); });
    // Still the card of the first visit: leaving doesn't cost it.
    EXPECT_EQ(player.bingo.currentGame().ID, card);
    player.waitUntil([&] { return !player.bingo.isInProgress(); });
    EXPECT_FALSE(player.bingo.isWon());
    // Ends a card that ran out instead of being won: there is a new card, but the level stays 1
    // and no credits are added.
    player.end();
    EXPECT_NE(player.bingo.currentGame().ID, card);
    EXPECT_EQ(player.bingo.currentGame().Level, 1);
    EXPECT_EQ(player.owned(ResourcesKeys::CREDITS), 20'000'000);
}

// The player has left right after the ball that has won it.
TEST_F(Bingo, BringsTheGiftOfTheLastVisitWhenThePlayerIsIn) {
    const std::string home = regular();
    {
        BingoPlayer player(home);
        player.waitUntil([&] { return player.bingo.isThere(); });
        // The card is won but not ended, so its gift is still owed when the game closes.
        player.drawAll();
        player.game.end(player.run);
    }
    // A plain Player, since the constructor of BingoPlayer waits until they are in. Here the gift
    // must not show up before that, which could not be seen otherwise.
    Player player(home);
    player.waitUntil([&] { return player.sees<GiftWidget>() != nullptr; });
    EXPECT_TRUE(player.isIn());
}

// From the first press to the next card, as a player does it.
TEST_F(Bingo, IsPlayedInTheHall) {
    BingoPlayer player(regular());
    player.enterHall();
    // Needs the hall to be on the screen, as it uses the widget unchecked when a card is in
    // progress.
    const auto isOpen = [&] {
        const auto* hall = player.sees<BingoWidget>();
        return player.bingo.isInProgress() && hall->BallMachine->PlayButton->object().get<Button>()->interactable;
    };
    player.waitUntil(isOpen);
    EXPECT_EQ(player.sees<BingoWidget>()->BallMachine->Count->text(),
              std::to_string(player.owned(ResourcesKeys::BINGO_BALLS)));
    for (int ball = 0; !player.bingo.isWon(); ball++) {
        // The last ball may win the card during this wait, after the loop's own check. Then the
        // button doesn't open again, hence the second way out and the break below.
        player.waitUntil([&] { return isOpen() || player.bingo.isWon(); });
        if (player.bingo.isWon()) break;
        player.run.click(player.sees<BingoWidget>()->BallMachine->PlayButton->object());
        player.run.frames(70);
        player.look("1-ball-" + std::to_string(ball));
    }
    player.waitUntil([&] { return player.sees<GiftWidget>() != nullptr; });
    player.press(player.sees<GiftWidget>()->TapArea);
    // The check inside the condition looks at the hall at each turn of the wait, not just at its
    // end.
    player.waitUntil([&] {
        EXPECT_TRUE(player.sees<BingoWidget>()->Hall->picture->isThere()) << "The lobby shines through the hall";
        return isOpen();
    });
    player.look("2-next");
    EXPECT_EQ(player.bingo.currentGame().Level, 2);

    player.press(player.sees<BingoWidget>()->InfoButton);
    // Numbers the pictures on from 1-ball and 2-next. Three pages take 3, 4 and 5, so the count
    // stands at 6 when the last press has closed the rules.
    int page = 3;
    for (; player.sees<BingoInfoWidget>(); page++) {
        player.run.frames(60);
        player.look(std::to_string(page) + "-how-to-play");
        player.run.click(*player.sees<BingoInfoWidget>()->Page);
        player.run.frames(30);
    }
    EXPECT_EQ(page, 6) << "A press on what a page shows turns it";
    player.press(player.sees<BingoWidget>()->CloseButton);
    player.waitUntil([&] { return !player.sees<BingoWidget>(); });
    player.expectBooked();
}

// Balls may come out of a gift box. Where to play with them is told once the player sees the way there, and
// whoever clicks on these words is led there, too.
TEST_F(Bingo, InvitesBesideItsBall) {
    BingoPlayer player(regular());
    auto& boxes = player.game.get<MiniGameSubsystem>();
    const auto isInvited = [&] { return Told::isAny(player.run.world); };
    // Lets the lobby's usual invitation come and go first, so that a later one can only be due to
    // the new balls.
    player.waitUntil([&] { return boxes.model() && isInvited(); });  // as always in the lobby
    player.waitUntil([&] { return !isInvited(); });
    boxes.showGame("manual");
    player.waitUntil([&] { return player.sees<PickABoxWidget>() != nullptr; });
    // The balls arrive while the box covers the lobby, so the invitation has to wait until the box
    // is closed.
    player.game.get<PlayerResources>().changeBingoBalls(3, ChangeType::Rolling);
    player.run.frames(60);
    EXPECT_FALSE(isInvited());
    player.press(player.sees<PickABoxWidget>()->CloseButton);
    player.waitUntil(isInvited);
    player.run.frames(30);
    player.run.click(*player.run.world.find("Told"));
    player.waitUntil([&] { return player.sees<BingoWidget>() != nullptr; });
}

// Glim shows the way; whoever does as they are told has drawn their first ball in the end, and isn't told again.
TEST_F(Bingo, IsExplainedOnce) {
    const std::string home = regular();
    {
        BingoPlayer player(home, {.isNewcomer = true});
        int pictures = 0;
        // One condition plays the whole lesson: at each turn it answers whichever dialog is on the
        // screen, and it ends with the first ball, when the card's step is 1. The host is looked
        // for first, as other widgets may lie beneath.
        player.waitUntil([&] {
            player.run.frames(90);
            if (const auto* host = player.sees<HostWidget>()) {
                player.look("host-" + std::to_string(pictures++));
                // Presses the place that the host points out if there is one, otherwise the dialog
                // itself.
                player.press(host->Place->object().active() ? host->Place : host->TapArea);
            } else if (const auto* rules = player.sees<BingoInfoWidget>()) {
                player.press(rules->NextButton);
            } else if (const auto* balls = player.sees<AlertWidget>()) {
                player.press(balls->PositiveButton);
                player.press(player.sees<BingoWidget>()->InfoButton);  // while they fly
                EXPECT_FALSE(player.sees<BingoInfoWidget>()) << "Glim is about to speak";
            } else if (const auto* letters = player.sees<InboxWidget>()) {
                player.press(letters->Close);
            }
            return player.bingo.currentGame().Step == 1;
        });
        // The lesson has to count as learnt before the game ends, or the next visit would begin it
        // again.
        player.waitUntil([&] { return !player.game.get<BingoTutorial>().isNeeded(); });
        player.game.end(player.run);
    }
    BingoPlayer player(home, {.isNewcomer = true});
    player.run.frames(600);
    EXPECT_FALSE(player.sees<HostWidget>());
}

// Whoever wants to find out by themselves may begin at once.
TEST_F(Bingo, IsNotExplainedToThoseWhoSkipIt) {
    BingoPlayer player(regular(), {.isNewcomer = true});
    player.waitUntil([&] {
        player.run.frames(90);
        if (const auto* letters = player.sees<InboxWidget>()) player.press(letters->Close);
        // The host speaks in the lobby as well. They are followed until they speak in the hall,
        // and skipped there.
        const auto* host = player.sees<HostWidget>();
        if (!host) return false;
        if (player.sees<BingoWidget>()) return true;
        player.press(host->Place->object().active() ? host->Place : host->TapArea);
        return false;
    });
    player.press(player.sees<HostWidget>()->SkipButton);
    // Looks ten times, 60 frames apart, since a step of the lesson might come late.
    for (int second = 0; second < 10; second++) {
        player.run.frames(60);
        player.look("skipped-" + std::to_string(second));
        EXPECT_FALSE(player.sees<BingoInfoWidget>() || player.sees<HostWidget>() || player.sees<AlertWidget>());
    }
    EXPECT_TRUE(player.sees<BingoWidget>()->BallMachine->PlayButton->object().get<Button>()->interactable);
}

}  // namespace
}  // namespace pyxa
