/*
 * Collects tokens at a machine, opens the boxes they pay for, and checks that coins, levels and
 * the boxes' panel come out right while requests fail, time runs out or the player leaves. A
 * Picker signs in, sits down and closes the boxes that open by themselves, so each proof starts
 * from a closed screen. The fixture changes the mini-game in the casino's database between visits.
 * What a box paid is found by comparing the prizes still hidden, the player's coins and the
 * server's books before and after.
 */
#include "app/api/IServerAPI.h"
#include "engine/testing/ExpectErrors.h"
#include "game/bonuses/DailyBonus.h"
#include "game/boot/proofs/Journey.h"
#include "game/boot/proofs/Trouble.h"
#include "game/boxes/MiniGamePickABox.h"
#include "game/boxes/MiniGameSubsystem.h"
#include "game/boxes/PickABoxScreen.h"
#include "server/Database.h"

namespace pyxa {
namespace {

// Somebody who sits at a machine and wants what is in the boxes.
struct Picker : Player {
    explicit Picker(const std::string& folder) : Player(folder) {
        // The mini-game's model must have arrived before the player sits down, as tokens() is null
        // until then and the proofs read through it.
        waitUntil([this] { return isIn() && game.get<Navigation>().current() && tokens(); });
        game.get<Navigation>().goTo(NavigationState::Slot, "Machine162");
        waitUntil([this] { return machine() && machine()->isIdle(); });
        closeBoxes();
    }

    const MiniGameModel* tokens() const { return game.get<MiniGameSubsystem>().model(); }
    const PickABoxResponseData& level() const { return game.get<MiniGamePickABox>().level(); }
    BaseSlotGame* machine() const {
        // Null on any screen but a machine's, and also while there is no screen at all, so callers
        // wait for it before they use it.
        auto* screen = dynamic_cast<MachineScreen*>(game.get<Navigation>().current());
        return screen ? &screen->machine() : nullptr;
    }
    std::int64_t credits() const { return game.get<PlayerResources>().getCredits(); }
    std::int64_t booked() {  // by the server
        const auto resources = game.get<IServerAPI>().ask(calls::getResources);
        waitUntil([&] { return resources->isDone(); });
        // An error gives -1, which no purse equals, so settle just asks again.
        return resources->isError() ? -1 : sum(resources->result().Data->Items, ResourcesKeys::CREDITS);
    }
    // Coins and gifts that the closed boxes still hold.
    std::pair<std::int64_t, std::int64_t> hidden() const {
        // For example, two closed boxes with 1'000 and 500 coins and a third with one gift give
        // 1'500 and 1. Gifts are counted by number, since their worth isn't known before they are
        // opened.
        std::pair<std::int64_t, std::int64_t> all;
        for (const std::vector<Resource>& prize : level().Hidden) {
            all.first += sum(prize, ResourcesKeys::CREDITS);
            for (const char* gift : ResourcesKeys::GIFTS) all.second += sum(prize, gift);
        }
        return all;
    }
    bool isOpen() const { return sees<PickABoxWidget>() != nullptr; }

    void closeBoxes() {  // which open by themselves the first time
        run.frames(60);
        // Pressed until the screen is gone, as it may still be on its way in or held up. If no
        // boxes open within the 60 frames, this ends at once.
        waitUntil([this] {
            if (const auto* screen = sees<PickABoxWidget>()) press(screen->CloseButton);
            return !isOpen();
        });
    }
    void collectTokens() {
        machine()->setCurrentWager(1000);
        waitUntil([this] {
            // Plays again only when the machine has come to rest and tokens are still lacking.
            // Once they are all there, the last game is merely waited for.
            if (machine()->isIdle() && !machine()->game()->isBusy() && !tokens()->isClaimState()) machine()->play();
            run.frames(10);
            return tokens()->isClaimState() && !machine()->game()->isBusy();
        });
    }
    void openBoxes() {
        waitUntil([this] {
            if (const auto* message = sees<AlertWidget>()) press(message->PositiveButton);
            // The panel is pressed only while the boxes are closed, and the frames below give them
            // time to appear before the next try.
            if (!isOpen()) pressPanel();
            run.frames(60);
            return isOpen();
        });
    }
    void pressPanel() {  // or the medal that stands for it
        // The loop returns at its first button. With no button to be seen it does nothing, and
        // callers try again.
        for (Button* button : buttonsIn(*run.world.find("BoxesPanel"), run)) return run.click(button->object());
    }
    void pick() {
        if (!isOpen()) return;
        // Takes the first box that is still closed, one per call. With all of them open nothing
        // happens.
        for (const Ref<GiftBox>& box : sees<PickABoxWidget>()->Boxes) {
            if (!box->isOpen()) return run.click(*box->object().find("Box"));
        }
    }
    // Until all that was opened is there.
    void settle() {
        waitUntil([this] {
            if (const auto* message = sees<AlertWidget>()) press(message->PositiveButton);
            run.frames(30);
            return !isTold() && credits() == booked();
        });
    }
    void look(const std::string& name) {
        // Pictures are written only where the environment names a folder for them, so an ordinary
        // run leaves none.
        if (const char* folder = std::getenv("PYXA_PICTURES")) {
            run.picture()->writePng(std::string(folder) + "/" + name + ".png");
        }
    }
};

struct Boxes : TroubledCasino {
    const std::string home = folder.path + "/home";

    Boxes() {
        std::filesystem::create_directories(home + "/casino");
        std::filesystem::copy(folder.path + "/casino/secrets.json", home + "/casino");
    }
    // Changes the player's mini-game, which begins with their first visit.
    void change(const std::string& values) {
        // The visit makes sure that the mini-game exists, and it ends before the record is
        // changed. Homes and database are kept, so a later change builds on the earlier ones.
        Picker player(home);
        player.game.end(player.run);
        server::Database(folder.path + "/casino/players.db")
            .run(("UPDATE players SET document = json_set(document, " + values + ")").c_str(), {});
    }
};

// Nine rounds on three levels. In each one something else goes wrong, and now and then the player leaves in between.
TEST_F(Boxes, PayEachPrizeOnce) {
    change("'$.MiniGame.Game.SpinOdds[0].Percent', 1");  // each game leaves a token
    casino.call = "/api/postPickABox";
    auto player = std::make_unique<Picker>(home);
    for (int round = 0; round < 9; round++) {
        SCOPED_TRACE("round " + std::to_string(round));
        const ExpectErrors errors;
        // Three rounds fill a level: rounds 0 to 2 are on level 1, 3 to 5 on level 2, and 6 to 8
        // on level 3.
        ASSERT_EQ(player->tokens()->game().Level, 1 + round / 3);
        player->collectTokens();
        player->run.frames(150);
        player->look("tokens-" + std::to_string(round));
        const std::int64_t before = player->credits();
        player->openBoxes();
        player->look("boxes-" + std::to_string(round));
        ASSERT_EQ(player->level().AvailablePicks, 3);
        // What the boxes hold is noted before the first one is opened, as the measure for
        // everything this round pays.
        const auto [coins, gifts] = player->hidden();
        // The remainder goes through six kinds, so rounds 6 to 8 meet the first three again. Only
        // the first pick is troubled; the others follow when the casino answers once more.
        casino.kind = static_cast<Trouble::Kind>(round % 6);
        player->pick();
        player->run.frames(100);
        player->look("opened-" + std::to_string(round));
        casino.kind = Trouble::None;
        if (round % 3 == 1) {  // they turn the game off in the middle of it
            player->game.end(player->run);
            // The old game must be gone before a new one opens the same home. Without this line
            // make_unique would build the second while the first still lived.
            player = nullptr;
            player = std::make_unique<Picker>(home);
        }
        // Reopens the boxes if need be and picks until none is left. It doesn't matter whether the
        // troubled pick was booked, since the server's count of picks decides.
        player->waitUntil([&] {
            if (const auto* message = player->sees<AlertWidget>()) player->press(message->PositiveButton);
            if (!player->isOpen()) player->openBoxes();
            if (player->level().AvailablePicks > 0) player->pick();
            player->run.frames(30);
            return player->level().AvailablePicks == 0;
        });
        if (round % 2 == 1) player->closeBoxes();  // without waiting for the last prize
        player->settle();
        player->look("spent-" + std::to_string(round));
        player->closeBoxes();
        player->waitUntil([&] { return !player->tokens()->isClaimState(); });
        EXPECT_EQ(player->tokens()->progress(), 0);
        const bool isLevelOver = round % 3 == 2;
        // After rounds 2, 5 and 8 the level is done and hidden() may tell of the next one's boxes,
        // so nothing counts as left.
        const auto [coinsLeft, giftsLeft] = isLevelOver ? std::pair<std::int64_t, std::int64_t>() : player->hidden();
        // Coins that the boxes didn't name must come from gifts. If the hidden coins fall from
        // 1'000 to 400 while the purse grows by 700, then 700 - 600 = 100 came from a gift. A
        // prize paid twice would show up as such a surplus in a round without gifts.
        const std::int64_t fromGifts = player->credits() - before - (coins - coinsLeft);
        EXPECT_EQ(fromGifts > 0, gifts > giftsLeft) << fromGifts;
        EXPECT_GE(fromGifts, 0);
    }
    EXPECT_EQ(player->tokens()->game().Level, 4);
}

// Boxes that can't be shown now can be later, and whoever has opened the last one goes on in any case.
TEST_F(Boxes, HoldNobodyUp) {
    for (const char* call : {"/api/getPickABox", "/api/getMiniGameProgress", "/api/postMiniGameNextLevel"}) {
        for (const auto kind : {Trouble::Silent, Trouble::Refusing, Trouble::Damaged, Trouble::Broken}) {
            SCOPED_TRACE(std::string(call) + " " + std::to_string(kind));
            const ExpectErrors errors;
            // Every run begins with enough tokens and with nine picks, enough to finish a level.
            change("'$.MiniGame.Picks', 9, '$.MiniGame.Game.Progress', 10");
            Picker player(home);
            casino.call = call;
            casino.kind = kind;
            player.pressPanel();
            player.waitUntil([&] { return player.isTold() || player.isOpen(); });
            // The comparison needs a std::string, since two char pointers would be compared by
            // address. Only this call needs all boxes opened, because it is made when a level is
            // completed.
            if (player.isOpen() && call == std::string("/api/postMiniGameNextLevel")) {
                player.waitUntil([&] {
                    player.pick();
                    player.run.frames(30);
                    return player.game.get<MiniGamePickABox>().isLevelCompleted();
                });
                if (kind == Trouble::Broken) player.waitUntil([&] { return !player.isOpen(); });  // for the next ones
                player.closeBoxes();
                player.run.frames(60);
            }
            casino.kind = Trouble::None;
            player.settle();
            player.closeBoxes();
            player.waitUntil([&] { return player.tokens() != nullptr; });
            // The boxes must open now that the casino answers, unless the tokens have already been
            // spent.
            if (player.tokens() && player.tokens()->isClaimState()) player.openBoxes();
        }
    }
    Picker player(home);
    // The four runs with the next-level call each finish a level and the others open no box, so 1
    // + 4 = 5.
    EXPECT_EQ(player.tokens()->game().Level, 5);
}

// Where a letter has come first, they wait for another visit. Their time may end while the player looks at them:
// the next ones don't come after them.
TEST_F(Boxes, RemindOnce) {
    {
        Picker player(home);  // who has been shown everything, and has had what comes first each day
        player.game.get<FirstSteps>().setAllSeen();
        // Claimed here, so that the daily bonus doesn't stand before the boxes in the visits
        // below.
        const auto claimed = player.game.get<DailyBonus>().claim();
        player.waitUntil([&] { return claimed->isDone(); });
        player.game.end(player.run);
    }
    change(
        "'$.MiniGame.Picks', 3, '$.MiniGame.Game.Progress', 10, "
        "'$.MiniGame.Game.EndAt', json_extract(document, '$.MiniGame.Game.CurrentTime') + 120000");
    // The visits below use a plain Player, because a Picker closes the boxes while it is being
    // made, and their coming is what is watched here.
    const auto sitDown = [](Player& player) {
        player.waitUntil([&] {
            return player.isIn() && player.game.get<Navigation>().current() &&
                   player.game.get<MiniGameSubsystem>().model();
        });
        player.game.get<Navigation>().goTo(NavigationState::Slot, "Machine162");
    };
    {
        Player player(home, {.isNewcomer = true});
        player.waitUntil([&] { return player.game.get<UISubsystem>().isAnyGameDialogsActive(); });  // a letter
        player.leaveDialog();
        sitDown(player);
        // Long enough for boxes to have come. The letter was first in this visit, so they must
        // stay away.
        player.run.frames(300);
        EXPECT_FALSE(player.sees<PickABoxWidget>());
        player.game.end(player.run);
    }
    Player player(home, {.isNewcomer = true});
    const auto& boxes = player.game.get<MiniGameSubsystem>();
    sitDown(player);
    player.waitUntil([&] { return player.sees<PickABoxWidget>() != nullptr; });
    EXPECT_FALSE(boxes.isExpired());
    player.waitUntil([&] { return boxes.isExpired(); });
    player.run.frames(120);  // the casino's clock may be a little behind
    player.press(player.sees<PickABoxWidget>()->CloseButton);
    // New boxes have taken the place of the old ones by now, and in the frames that follow they
    // may not open by themselves.
    player.waitUntil([&] { return !boxes.isExpired(); });
    player.run.frames(300);
    EXPECT_FALSE(player.sees<PickABoxWidget>());
}

// The last token may lie on reels that still turn when the time is up.
TEST_F(Boxes, WaitForTheLastToken) {
    // Exactly one token is missing, the odds are set so that the next game brings one, and the
    // time ends soon.
    change(
        "'$.MiniGame.Game.Progress', json_extract(document, '$.MiniGame.Game.Target') - 1, "
        "'$.MiniGame.Game.SpinOdds', json('[{\"From\":0,\"To\":0,\"Percent\":1}]'), "
        "'$.MiniGame.Game.EndAt', json_extract(document, '$.MiniGame.Game.CurrentTime') + 120000");
    Picker player(home);
    const auto& boxes = player.game.get<MiniGameSubsystem>();
    // Play starts in the last second, so that the reels are still turning when the time is up.
    player.waitUntil([&] { return boxes.secondsLeft() <= 1; });
    player.machine()->play();
    player.waitUntil([&] { return boxes.isExpired(); });
    // Makes sure that the case is the right one: the time is over and the token isn't counted yet.
    // The boxes must open for it all the same.
    ASSERT_FALSE(boxes.model()->isClaimState());
    player.waitUntil([&] { return player.isOpen(); });
}

// Everything beside them would jump there and back.
TEST_F(Boxes, MakeWayForNewOnesAtOnce) {
    change("'$.MiniGame.Game.EndAt', json_extract(document, '$.MiniGame.Game.CurrentTime') + 120000");
    Picker player(home);
    const SceneObject& panel = *player.run.world.find("BoxesPanel");
    // A copy, since the model changes to the new game and the old UID has to be compared with it.
    const std::string old = player.tokens()->game().UID;
    bool isHidden = false;
    player.waitUntil([&] {
        // Once true, it stays true, so a panel hidden in just one of the passes is still found out
        // at the end.
        isHidden = isHidden || !panel.active();
        return player.tokens() && player.tokens()->game().UID != old;
    });
    EXPECT_FALSE(isHidden);
}

// Beside a lever there is less room, and a ladder of prizes or a counter of free spins needs all of it.
TEST_F(Boxes, LeaveMachinesTheirPlace) {
    Picker player(home);
    const SceneObject& panel = *player.run.world.find("BoxesPanel");
    // The width as drawn, with the scale applied and rounded to whole units. Zero means that the
    // board isn't shown.
    const auto width = [&] {  // of its board, which a medal may stand for
        const SceneObject& board = *panel.children().front();
        return board.active() ? std::lround(board.rectSize().x * board.place.scale.x) : 0;
    };
    const auto enter = [&](const std::string& machine, int expected) {
        SCOPED_TRACE(machine);
        player.game.get<Navigation>().goTo(NavigationState::Slot, machine);
        // The machine is asked for its ID, since the one just left may still be the current screen
        // for some frames.
        player.waitUntil([&] { return player.machine() && player.machine()->getSlotID() == machine; });
        player.run.frames(120);
        player.look(machine);
        player.waitUntil([&] { return width() == expected; });
    };
    enter("Machine001", 194);
    enter("Machine102", 0);
    enter("Machine119", 194);
    // The board has to give up its room when the free games begin and take it back at the same
    // width once the machine is idle.
    player.machine()->playGaff("FREE GAMEx3");
    player.waitUntil([&] { return width() == 0; });
    player.waitUntil([&] { return player.machine()->isIdle() && width() == 194; });

    enter("Machine091", 151);
    player.machine()->playGaff("WHEEL");
    player.waitUntil([&] { return width() == 0; });
    // The board may return only when the wheel is over, so at this moment the machine has to stand
    // at its usual place again.
    player.waitUntil([&] { return width() != 0; });
    EXPECT_EQ(player.machine()->object().place.position, Vec3()) << "The wheel still turns above the reels";
}

}  // namespace
}  // namespace pyxa
