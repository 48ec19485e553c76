/*
 * Takes the cards of a chain of deals, bought or free, and checks that each is paid once even if
 * calls fail, the player leaves or the casino is killed. Collector does the work: step() makes one
 * move, take() repeats it until enough deals are counted as taken, and settle() waits until the
 * game and the casino agree. The tests that disturb the chain share a pattern: they make a few
 * steps under trouble, restore order, take the rest and let expectTwoDeals() check the sums.
 */
#include <gmock/gmock.h>

#include "app/session/IStatsService.h"
#include "engine/testing/ExpectErrors.h"
#include "game/boot/proofs/Buyer.h"
#include "game/boot/proofs/MortalCasino.h"
#include "game/deals/UpliftingDealsDialog.h"
#include "game/deals/UpliftingDealsSubsystem.h"
#include "server/Database.h"

namespace pyxa {
namespace {

// What the first cards of the chain bring and cost.
constexpr std::int64_t package = 400'000, gift = 200'000, price = 99;

// Somebody who takes one deal after the other.
struct Collector : Buyer {
    using Buyer::Buyer;

    int taken() { return game.get<UpliftingDealsSubsystem>().currentDeal(); }
    // The button can be visible but disabled, so both are checked before a card counts as ready.
    bool canTake() const {
        const SceneObject* button = run.world.find("TakeDeal");
        return button && button->activeInHierarchy() && button->get<Button>()->interactable;
    }
    // One move at a time, so that tests can break off between any two. Open dialogs come first,
    // then the row of deals is opened, and only then is a card taken.
    void step() {
        if (!answer()) click(!sees<UpliftingDealsWidget>() ? "DEAL" : canTake() ? "TakeDeal" : "");
        run.frames(10);
    }
    // The number is a total and not how many more to take: take(2) after one deal takes a single
    // card, and take(0) returns without a step. The count is checked before each step, so no step
    // is made once it is reached.
    void take(int deals) {
        waitUntil([&] {
            if (taken() < deals) step();
            return taken() >= deals;
        });
    }
    bool tells(int deal, std::string_view text) const {  // on its card
        const auto labels = run.world.find("Deal" + std::to_string(deal))->getAllBelow<Label>();
        return std::ranges::count(labels, text, &Label::text) > 0;
    }
    // Waiting for equal credits alone could end too early, with a dialog still open, so the
    // dialogs must be gone too. Only the credits are waited for; expectBooked() then compares VIP
    // points and play money as well.
    void settle() {  // until all is there that the casino has booked
        waitUntil([&] {
            answer();
            run.frames(30);
            return !isTold() && !sees<TransactionCompleteWidget>() && !sees<GiftWidget>() &&
                   owned(ResourcesKeys::CREDITS) == booked(ResourcesKeys::CREDITS);
        });
        expectBooked();
    }
    // Needs the row of deals to be open. The offset is compared after 150 frames, so a row that
    // moved on behind the gift would be noticed.
    void expectRowToWait() {  // for the gift bag that opens before it
        waitUntil([&] { return sees<GiftWidget>() != nullptr; });
        const Ref<ScrollView> row = sees<UpliftingDealsWidget>()->View;
        const float place = row->offset();
        run.frames(150);
        EXPECT_EQ(row->offset(), place);
    }
    // The first card costs 99 and brings 400'000, the second is free and brings 200'000. That
    // leaves 20'600'000 credits and 1901 in the purse; a card paid twice or a price charged twice
    // would break one of these sums.
    void expectTwoDeals() {
        settle();
        EXPECT_EQ(taken(), 2);
        EXPECT_EQ(owned(ResourcesKeys::CREDITS), welcome + package + gift);
        EXPECT_EQ(owned(ResourcesKeys::PLAY_MONEY), purse - price);
    }
    // Repeats both clicks because a dialog may still cover the button or open again. Seeing the
    // choice of worlds proves that nothing holds the player back.
    void expectFree() {  // to go where they like, once a new VIP tier has been celebrated
        waitUntil([&] {
            if (const auto* deals = sees<UpliftingDealsWidget>()) press(deals->CloseButton);
            click("AllMachines");
            run.frames(30);
            return run.world.find("DialogWorldsNavigation") != nullptr;
        });
    }
};

struct DealsChain : BusyCasino {};

TEST_F(DealsChain, IsTakenToItsSecondPass) {
    Collector player(newcomer());
    player.waitUntil([&] { return player.game.get<UpliftingDealsSubsystem>().isRunning(); });
    player.look("deals-0-map");
    for (int deal = 1; deal <= 7; deal++) {
        // Steps only until the card can be taken, not further, so that its texts can be checked
        // before take() moves on.
        player.waitUntil([&] {
            if (!player.canTake()) player.step();
            return player.canTake();
        });
        if (deal == 1) EXPECT_TRUE(player.tells(5, "BEST DEAL")) << "it costs least for each coin";
        if (deal == 6) EXPECT_TRUE(player.tells(5, "COINS")) << "and no sum: by its new VIP tier it would be higher";
        player.run.frames(90);
        player.look("deals-" + std::to_string(deal));
        // With one deal taken, the second card is next and the third is still locked, so clicking
        // it must bring the hint.
        if (deal == 2) {
            player.click("Deal3");
            EXPECT_TRUE(player.tells(3, "To unlock \nthe package\nclaim a previous one"));
        }
        player.take(deal);
        if (deal == 6) player.expectRowToWait();
        player.settle();
    }
    // The number taken has reached seven by now, while convertedDeal() is back at 1: it names a
    // place within the chain, and the other keeps counting.
    EXPECT_EQ(player.game.get<UpliftingDealsSubsystem>().convertedDeal(), 1U);
    player.run.frames(200);
    player.look("deals-8");
    player.expectFree();
}

// The row is closed as soon as the dialogs allow, without settle(), so the session ends while
// things may still be under way. The report must say completed all the same.
TEST_F(DealsChain, CountsADealAsTakenThoughThePlayerLeavesAtOnce) {
    Collector player(newcomer());
    player.take(1);
    player.waitUntil([&] {
        player.answer();
        if (const auto* deals = player.sees<UpliftingDealsWidget>()) player.press(deals->CloseButton);
        player.run.frames(1);
        return !player.sees<UpliftingDealsWidget>();
    });
    player.game.end(player.run);
    EXPECT_THAT(casino.reports["uplifting_deals"], testing::HasSubstr(R"("offer_state":"completed")"));
}

// Three sessions of one player. The first marks the first steps as seen, the second opens and
// closes the deals by hand, and the third never clicks DEAL, so a row that opens there has opened
// by itself.
TEST_F(DealsChain, GreetsThoseWhoKnowTheirWay) {
    const std::string home = newcomer();
    {
        Collector player(home);
        player.game.get<FirstSteps>().setAllSeen();
        // The sender has to be done before the game ends, or the casino might not have learnt of
        // the steps when the next session starts.
        player.waitUntil([&] { return !player.game.get<IStatsService>().getReliableSender("First steps").isBusy(); });
        player.game.end(player.run);
    }
    server::Database players(folder.path + "/casino/players.db");
    players.run(
        "UPDATE players SET document = json_set(document, '$.Inbox', json('[]'),"
        " '$.Bonuses.DailyReadyAt', 4102444800000)");
    players.run("INSERT OR REPLACE INTO statistics SELECT max(number), 'FTUEWorldsNavigationComplete', 1 FROM players");
    {
        Collector player(home, {.isNewcomer = true});
        player.waitUntil([&] {
            if (!player.sees<UpliftingDealsWidget>()) player.click("DEAL");
            return player.sees<UpliftingDealsWidget>() != nullptr;
        });
        player.press(player.sees<UpliftingDealsWidget>()->CloseButton);
        // Larger time steps make long waits cheap: 3000 frames of 0.1 come to 300.
        player.run.frames(3000, 0.1F);
        EXPECT_FALSE(player.sees<UpliftingDealsWidget>()) << "they have just closed it";
    }
    Collector player(home, {.isNewcomer = true});
    // The row must stay away for these 2000 frames and is awaited only after 600 more.
    player.run.frames(2000, 0.1F);
    EXPECT_FALSE(player.sees<UpliftingDealsWidget>()) << "they have only looked in";
    player.run.frames(600, 0.1F);
    player.waitUntil([&] { return player.sees<UpliftingDealsWidget>() != nullptr; });
    player.run.frames(60);
    player.expectFree();
}

// Twenty combinations of call and trouble, each with a new player so that the sums start from the
// same amounts.
TEST_F(DealsChain, PaysEachCardOnceWhateverTheCasinoDoes) {
    for (const char* call : {"/api/postTransactionValidation", "/api/postNextUpliftingDeal",
                             "/api/postNextUpliftingDealAfterFree", "/api/getUpliftingDealsConfig"}) {
        for (const auto kind : {Trouble::Silent, Trouble::Slow, Trouble::Refusing, Trouble::Damaged, Trouble::Broken}) {
            SCOPED_TRACE(std::string(call) + " " + std::to_string(kind));
            const engine::ExpectErrors errors;
            casino.call = call;
            Collector player(newcomer());
            player.waitUntil([&] { return player.game.get<UpliftingDealsSubsystem>().isRunning(); });
            casino.kind = kind;
            // Bounded at 60 steps, as the trouble may keep the second deal from ever being
            // reached. What is missing is taken once the casino answers normally.
            for (int i = 0; i < 60 && player.taken() < 2; i++) player.step();
            casino.kind = Trouble::None;
            player.take(2);
            player.expectTwoDeals();
            player.expectFree();
        }
    }
}

// After so many frames the game is over, once while they buy and once while they claim.
TEST_F(DealsChain, KeepsItsPlaceForThoseWhoLeaveAtAnyStep) {
    for (const int before : {0, 1}) {
        for (const int frames : {0, 1, 2, 3, 5, 10, 30, 100, 300}) {
            SCOPED_TRACE(std::to_string(before) + " deals, left after " + std::to_string(frames));
            const engine::ExpectErrors errors;
            const std::string home = newcomer();
            {
                Collector player(home);
                player.take(before);
                player.settle();
                // With no deal taken, the moment to leave is when the till is open; with one
                // taken, it is when the free card can be claimed. The next step() then presses the
                // button that matters.
                const auto isBegun = [&] {
                    return before == 0 ? player.sees<TillWidget>() != nullptr : player.canTake();
                };
                player.waitUntil([&] {
                    if (!isBegun()) player.step();
                    return isBegun();
                });
                player.step();
                // These frames come on top of those in step(). Leaving after 0 therefore means 10
                // frames after TakeDeal was pressed, or 12 after the till's button.
                player.run.frames(frames);
                player.game.end(player.run);
            }
            Collector again(home);
            again.waitUntil([&] { return again.game.get<UpliftingDealsSubsystem>().isRunning(); });
            again.take(2);
            again.expectTwoDeals();
            again.expectFree();
        }
    }
}

// Kills the casino after a growing number of steps, so that the end falls into different stages of
// buying and claiming. The game stays open throughout, runs 30 frames without a server and must
// carry on with the casino that begins again.
TEST(DealsProof, OutliveAKilledCasino) {
    for (const int steps : {1, 3, 5, 8, 12, 20, 30}) {
        SCOPED_TRACE(steps);
        const engine::ExpectErrors errors;
        const engine::TemporaryFolder folder;
        MortalCasino casino(folder.path + "/casino");
        Collector player(folder.path);
        for (int i = 0; i < steps && player.taken() < 2; i++) player.step();
        casino.kill();
        player.run.frames(30);
        casino.begin();
        player.take(2);
        player.expectTwoDeals();
        player.expectFree();
    }
}

}  // namespace
}  // namespace pyxa
