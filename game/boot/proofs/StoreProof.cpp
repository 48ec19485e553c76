/*
 * Buys things in the game's store while the casino fails, is killed or sleeps, and checks that
 * money and goods agree afterwards. Shopper does the pressing: shop() repeats small steps until a
 * condition holds, and expectBooked() works out from the coins how much must have been paid. Most
 * purchases thus follow one path, from the store's button over the till to the dialog that hands
 * over the goods. The remaining tests look at what the store shows: balls, sales, tiers, and
 * whether there is a store at all.
 */
#include "app/session/PlayerDataModel.h"
#include "core/utility/StringUtil.h"
#include "engine/testing/ExpectErrors.h"
#include "game/boot/proofs/Buyer.h"
#include "game/boot/proofs/LoneCasino.h"
#include "game/boot/proofs/MortalCasino.h"
#include "game/offers/PopupDialog.h"
#include "game/store/PurchasingSubsystem.h"
#include "game/store/StoreDialog.h"
#include "game/store/StoreModel.h"
#include "game/store/Till.h"
#include "game/store/VipDialogs.h"
#include "game/ui/PyxaUISubsystem.h"
#include "server/Database.h"

namespace pyxa {
namespace {

// What one purchase of coins_2 adds to the credits and takes from the play money. expectBooked()
// uses both, so they must change together with that package.
constexpr std::int64_t coins = 1'100'000, starterPrice = 499;

// Somebody who wants nine million coins.
struct Shopper : Buyer {
    using Buyer::Buyer;

    // Presses what there is to press on the way to the coins.
    void shop(const std::function<bool()>& isOver) {
        // One step in each round: answer what is open, or else go on towards the coins. The
        // condition is asked after the step, so at least one step is made even if it holds
        // already.
        waitUntil([&] {
            if (!answer()) {
                const auto* store = sees<StoreWidget>();
                // An untouched purse means that nothing has been paid yet. Once it has dropped,
                // say to purse - 499, the store is closed instead, which is why shop() can be
                // called again after trouble without buying twice.
                if (owned(ResourcesKeys::PLAY_MONEY) == purse) {  // once is enough
                    click(store ? "coins_2" : "STORE");
                } else if (store) {
                    press(store->CloseButton);
                }
            }
            run.frames(10);
            return isOver();
        });
    }
    void openSpecials() {
        waitUntil([this] {
            if (!answer()) click("STORE");
            return sees<StoreWidget>() != nullptr;
        });
        // The shelf needs time to come in before it can be pressed, and the chosen one again
        // before a caller presses goods on it.
        run.frames(60);
        click("specials");
        run.frames(60);
    }
    // Looks at what the player owns in the game. booked() can be ahead of this while goods wait
    // for their turn.
    bool hasCoins() { return owned(ResourcesKeys::CREDITS) > welcome; }
    void expectBooked() {
        run.frames(200);  // until all coins have landed
        Buyer::expectBooked();
        // The whole-number division counts purchases and drops smaller gains: 1,100,000 more coins
        // are one purchase and ask for purse - 499, while 2,200,000 are two and ask for purse -
        // 998. No new coins mean that the purse must be untouched.
        const auto purchases = (owned(ResourcesKeys::CREDITS) - welcome) / coins;
        EXPECT_EQ(owned(ResourcesKeys::PLAY_MONEY), purse - purchases * starterPrice);
    }
    void expectFree() {   // to go where they like
        run.frames(400);  // a new VIP tier may be celebrated
        // A failed ASSERT leaves this method but not the test that called it.
        ASSERT_FALSE(isTold() || sees<StoreWidget>());
        run.click(*run.world.find("welcome_vegas"));
        waitUntil([this] { return game.get<Navigation>().place().Destination == NavigationState::World; });
    }
};

// Adds nothing to BusyCasino but a name for the tests.
struct Store : BusyCasino {};

TEST_F(Store, BringsTheCoinsOnceWhateverTheCasinoDoes) {
    for (const char* call : {"/api/getIAPPackages", "/api/OrderInit", "/api/postTransactionValidation"}) {
        // Three calls with five kinds of trouble make fifteen purchases, each by a newcomer of its
        // own, so no round inherits coins or a smaller purse.
        for (const auto kind : {Trouble::Silent, Trouble::Slow, Trouble::Refusing, Trouble::Damaged, Trouble::Broken}) {
            SCOPED_TRACE(std::string(call) + " " + std::to_string(kind));
            const engine::ExpectErrors errors;
            casino.call = call;
            Shopper buyer(newcomer());
            // Set after the game has started, since this test is about buying and not about
            // starting.
            casino.kind = kind;
            // Both ends are allowed: the game gives up and tells the player, or the coins come in
            // spite of the trouble.
            buyer.shop([&] { return buyer.isTold() || buyer.hasCoins(); });
            casino.kind = Trouble::None;
            buyer.shop([&] { return buyer.hasCoins() && !buyer.sees<StoreWidget>(); });
            buyer.expectBooked();
            buyer.expectFree();
        }
    }
    // The casino serves all rounds and keeps its calls, so one cancelled order among the fifteen
    // purchases is enough.
    EXPECT_TRUE(casino.calls.contains("/api/OrderCancel")) << "for an order that came too late";
}

// The goods come while the player is busy, and wait. Whoever buys again meanwhile would pay twice for one deal.
TEST_F(Store, SellsNothingElseWhileGoodsWaitForTheirTurn) {
    const engine::ExpectErrors errors;
    casino.call = "/api/postTransactionValidation";
    Shopper buyer(newcomer());
    casino.kind = Trouble::Silent;
    buyer.shop([&] { return buyer.isTold(); });
    buyer.answer();
    // Popups wait for as long as this guard lives. It sits in an optional so that it can be let go
    // in the middle of the test.
    auto busy = std::optional(buyer.game.get<Guards>().holdPopups("They are busy"));
    casino.kind = Trouble::None;
    // The casino's side of the purchase is complete here, yet the coins have not reached the
    // player. This gap is what the test needs.
    buyer.waitUntil([&] { return buyer.booked(ResourcesKeys::CREDITS) > Buyer::welcome; });
    buyer.run.frames(60);
    ASSERT_FALSE(buyer.hasCoins());
    // Goes past the widgets, so the refusal has to come from the purchasing itself and not from a
    // button that is covered.
    const auto another = buyer.game.get<PurchasingSubsystem>().buy("coins_2", {});
    buyer.run.frames(10);
    EXPECT_TRUE(another->isError());
    busy.reset();
    // The purse has already dropped, so shop() collects the waiting goods and buys nothing more.
    buyer.shop([&] { return buyer.hasCoins() && !buyer.sees<StoreWidget>(); });
    buyer.expectBooked();
}

// After so many frames the game is over, or the casino has forgotten the game. The next start ends what was begun.
TEST_F(Store, LosesNothingOfThoseWhoLeaveAtAnyMoment) {
    int finished = 0;  // at the next start; the others had left before there was an order
    for (const auto kind : {Trouble::None, Trouble::Damaged}) {
        // The early moments lie close together, because a frame more or less there decides how far
        // the order has got.
        for (const int frames : {0, 1, 2, 3, 5, 8, 20, 60, 150, 600}) {
            SCOPED_TRACE(std::to_string(kind) + " after " + std::to_string(frames));
            const engine::ExpectErrors errors;
            casino.call = "/api/postTransactionValidation";
            const std::string home = newcomer();
            {
                // The block ends the first game before the second one opens the same folder.
                Shopper buyer(home);
                buyer.shop([&] { return buyer.sees<TillWidget>() != nullptr; });
                casino.kind = kind;
                buyer.press(buyer.sees<TillWidget>()->BuyButton);
                buyer.run.frames(frames);
                buyer.game.end(buyer.run);
            }
            casino.kind = Trouble::None;
            Shopper again(home);
            // Holds for either outcome: without coins the purse must be full, with them it must be
            // 499 smaller.
            again.expectBooked();
            // Without trouble the coins may have landed before the player left. After damaged
            // answers they come at the next start, so these rounds can tell that it finished the
            // purchase, and the dialog must appear exactly when they do.
            if (kind == Trouble::None) continue;
            finished += again.hasCoins() ? 1 : 0;
            EXPECT_EQ(again.sees<TransactionCompleteWidget>() != nullptr, again.hasCoins());
        }
    }
    // Keeps the test from passing when every player left too early and no purchase was taken up
    // again.
    EXPECT_GT(finished, 0);
}

// Killed after so many frames and started anew. Whatever it had answered is still true.
TEST(StoreProof, OutlivesAKilledCasino) {
    for (const int frames : {0, 1, 2, 3, 5, 10, 40, 200}) {
        SCOPED_TRACE(frames);
        const engine::ExpectErrors errors;
        const engine::TemporaryFolder folder;
        // Has a folder of its own in every round, so that what begin() finds after kill() comes
        // from this round's casino.
        MortalCasino casino(folder.path + "/casino");
        Shopper buyer(folder.path);
        buyer.shop([&] { return buyer.sees<TillWidget>() != nullptr; });
        buyer.press(buyer.sees<TillWidget>()->BuyButton);
        // With 0 the casino is gone before a frame has run after the press, with 200 the purchase
        // may long be over.
        buyer.run.frames(frames);
        casino.kill();
        buyer.run.frames(30);
        casino.begin();
        buyer.shop([&] { return buyer.hasCoins() && !buyer.sees<StoreWidget>(); });
        buyer.expectBooked();
        buyer.expectFree();
    }
}

// The window is minimised for longer than a game waits, at the till. Later the computer sleeps until the next day.
TEST_F(Store, WaitsForWhoLeavesTheTillAndBringsTheNextDaysPlayMoney) {
    const engine::ExpectErrors errors;  // the session ends in the night
    Shopper buyer(newcomer());
    buyer.shop([&] { return buyer.sees<TillWidget>() != nullptr; });
    buyer.run.frame(1 / 60.0F, {{.kind = InputEvent::Kind::Pause, .on = true}});
    // The time passes between the two pause events, with no frame in between, as it does for a
    // minimised window.
    StoppedClock::advance(std::chrono::minutes(31));
    buyer.run.frame(1 / 60.0F, {{.kind = InputEvent::Kind::Pause, .on = false}});
    buyer.run.frames(200);
    // Has to be checked before shop(), which would open the store and the till anew, as the purse
    // is untouched, and so hide that the till had gone.
    ASSERT_TRUE(buyer.sees<TillWidget>());
    buyer.shop([&] { return buyer.hasCoins() && !buyer.sees<StoreWidget>(); });
    buyer.expectBooked();

    buyer.openSpecials();
    StoppedClock::advance(std::chrono::hours(21));
    // One purchase has left purse - 499, so anything above it is the new day's money.
    buyer.waitUntil([&] { return buyer.owned(ResourcesKeys::PLAY_MONEY) > Buyer::purse - starterPrice; });
    // Shopper's own version would still ask for purse - 499 and fail on the money that has just
    // come, so the one from Buyer is called by name.
    buyer.Buyer::expectBooked();
    buyer.run.frames(1);  // in which the shelf sees it
    const std::string purse = priceText(buyer.owned(ResourcesKeys::PLAY_MONEY));
    EXPECT_EQ(buyer.run.world.find("Purse")->getAllBelow<Label>().back()->text(), purse);
}

TEST_F(Store, SellsBallsToThoseWhoPlayBingo) {
    const std::string home = newcomer();
    {
        Shopper buyer(home);
        buyer.openSpecials();
        EXPECT_FALSE(buyer.run.world.find("balls_2"));
        buyer.game.end(buyer.run);
    }
    // Writes to the players' records directly, which is why the first game has ended before: the
    // next start reads the changed level and worlds. The statement has no condition and changes
    // every player in this database.
    server::Database(folder.path + "/casino/players.db")
        .run("UPDATE players SET document = json_set(document, '$.Level.Level', 20, '$.Worlds', 9)");
    Shopper buyer(home);
    const std::int64_t balls = buyer.owned(ResourcesKeys::BINGO_BALLS);
    buyer.openSpecials();
    buyer.look("balls");
    buyer.click("balls_2");
    buyer.waitUntil([&] {
        buyer.answer();
        return buyer.owned(ResourcesKeys::BINGO_BALLS) > balls;
    });
    // What the game shows must equal what is booked, not merely be more than before.
    EXPECT_EQ(buyer.owned(ResourcesKeys::BINGO_BALLS), buyer.booked(ResourcesKeys::BINGO_BALLS));
}

TEST_F(Store, PromisesBallsToThoseWithRoomForThem) {
    const std::string home = newcomer();
    {
        Shopper buyer(home);
        buyer.game.end(buyer.run);
    }
    server::Database(folder.path + "/casino/players.db")
        .run("UPDATE players SET document = json_set(document, '$.Level.Level', 20, '$.Worlds', 9)");
    for (const bool hasRoom : {true, false}) {
        Shopper buyer(home);
        const std::int64_t most = buyer.game.get<PlayerDataModel>().MaxBingoBall;
        // The offer brings 10 balls. From most - 10 they fill the room exactly, from most - 9 they
        // would end at most + 1, so one ball decides whether they are promised.
        buyer.game.get<PlayerResources>().setBingoBalls(hasRoom ? most - 10 : most - 9, ChangeType::Instant);
        buyer.waitUntil([&] {
            if (!buyer.answer()) buyer.click("OfferButton");
            buyer.run.frames(60);
            return buyer.sees<PopupWidget>() != nullptr;
        });
        const auto labels = buyer.sees<PopupWidget>()->object().getAllBelow<Label>();
        EXPECT_EQ(std::ranges::count(labels, "+10 BALLS", &Label::text), hasRoom ? 1 : 0);
        buyer.run.frames(60);
        buyer.click("offer_today_big");
        buyer.waitUntil([&] { return buyer.sees<TillWidget>() != nullptr; });
        // The till has to agree with the popup, so that nobody is promised balls in one place and
        // sold none in the other.
        const auto goods = buyer.sees<TillWidget>()->object().getAllBelow<Label>();
        const auto hasBalls = [](const Label* label) { return label->text().ends_with(" + 10 BINGO BALLS"); };
        EXPECT_EQ(std::ranges::any_of(goods, hasBalls), hasRoom);
        buyer.game.end(buyer.run);
    }
}

// Above everything stands how much it adds, before a background that the casino has drawn for it. Newcomers, who have
// no bingo yet, hear of none on balls.
TEST_F(Store, TellsOfASale) {
    // The first text fits any package, so the whole store is on sale. The other two name one
    // package, which gives UP TO for coins and the plain title for balls.
    for (const auto& [packages, title] : {std::pair{R"("SaleMultiplier":1,)", "50% MORE COINS"},
                                          {R"("Package":"coins_2","SaleMultiplier":1,)", "UP TO 50% MORE COINS"},
                                          {R"("Package":"balls_2","SaleMultiplier":1,)", "COIN STORE"}}) {
        std::string onSale = packages;
        // Puts the fraction before the closing comma: "SaleMultiplier":1, becomes
        // "SaleMultiplier":1.5, and half as much again is the 50% in the title.
        onSale.insert(onSale.size() - 1, ".5");
        casino.edits = {{packages, onSale}, {R"("Background":"")", R"("Background":"popups/film.svg")"}};
        Shopper buyer(newcomer());
        buyer.openSpecials();
        const StoreWidget& store = *buyer.sees<StoreWidget>();
        buyer.waitUntil([&] { return store.Background->find("popups/film.svg") != nullptr; });
        buyer.look("sale");
        EXPECT_EQ(store.Title->text(), title);
        // The title is a plain character pointer. Making one side a string compares the letters
        // and not the addresses.
        EXPECT_EQ(buyer.game.get<StoreModel>().bestOffer() == StoreOffer::Sale, title != std::string("COIN STORE"));
    }
}

// A purchase that comes late lifts the player into the next tier while they look at something else, or the casino gives
// more from now on.
TEST_F(Store, AddsWhatANewTierOrWorldBringsToAllThatIsOpen) {
    for (const auto& [door, package] :
         {std::pair{"STORE", "coins_2"}, {"DEAL", "deal_1"}, {"OfferButton", "offer_today"}}) {
        SCOPED_TRACE(door);
        Shopper buyer(newcomer());
        // Works out the amount anew at each call and looks for a label with exactly that text. As
        // soon as the award changes, labels with the old amount no longer count.
        const auto isShown = [&] {
            const auto award = buyer.game.get<StoreModel>().getPackage(package)->getTotalAward();
            const std::string amount = StringUtil::getPriceFormat(amountOf(award, ResourcesKeys::CREDITS));
            return std::ranges::any_of(buyer.run.world.find("UI")->getAllBelow<Label>(),
                                       [&](const Label* label) { return label->text() == amount; });
        };
        buyer.waitUntil([&] {
            if (!buyer.answer()) buyer.click(door);
            buyer.run.frames(60);
            return isShown();
        });
        buyer.run.frames(200);  // until all cards have come
        buyer.game.get<PlayerResources>().setVIPPoints(600);
        // No frame has run since the points were set, so the labels still tell the old amount.
        // This also proves that the new tier changes the award at all, without which the next
        // check would mean nothing.
        EXPECT_FALSE(isShown());
        buyer.run.frames(2);
        EXPECT_TRUE(isShown());

        casino.edits = {{R"("SaleMultiplier":)", R"("SaleMultiplier":7)"}};  // 1 becomes 71
        const auto load = buyer.game.get<StoreModel>().load();
        buyer.waitUntil([&] { return load->isDone(); });
        buyer.run.frames(2);
        EXPECT_TRUE(isShown());
        // The next round's newcomer must start with the casino's plain prices again.
        casino.edits.clear();
    }
}

TEST_F(Store, CelebratesANewTierOnceTheCoinsAreThere) {
    Shopper buyer(newcomer());
    // Leaves the last step into the new tier to the purchase.
    buyer.game.get<PlayerResources>().setVIPPoints(99);
    buyer.shop([&] { return buyer.sees<TransactionCompleteWidget>() != nullptr; });
    using enum WidgetDisplayOptions;  // as a world that has opened meanwhile
    buyer.game.get<PyxaUISubsystem>().present(WidgetName::DialogVIPBenefits, Queue | Animated);
    buyer.press(buyer.sees<TransactionCompleteWidget>()->CollectButton);
    buyer.waitUntil([&] {
        const auto* upgrade = buyer.sees<VipUpgradeWidget>();
        return upgrade && upgrade->state() == WidgetState::Activated;
    });
    EXPECT_TRUE(buyer.hasCoins());
    EXPECT_EQ(buyer.game.get<Rewards>().untilCounted(), 0) << "it covers their purse";
    // The queued dialog has to wait behind the celebration, although it was asked for first.
    EXPECT_FALSE(buyer.sees<VIPBenefitsWidget>());
    buyer.run.frames(20);
    buyer.run.click(buyer.sees<VipUpgradeWidget>()->TapArea->object());  // meant for what was there before
    buyer.run.frames(60);
    EXPECT_TRUE(buyer.sees<VipUpgradeWidget>());
}

TEST(LoneStore, IsPromisedToNobodyWhereNothingIsSold) {
    const engine::TemporaryFolder folder;
    for (const bool isSelling : {true, false}) {
        SCOPED_TRACE(isSelling);
        // Stands before the guest, so that the game is destroyed before the casino it plays in.
        std::optional<LoneCasino> casino;
        if (!isSelling) casino.emplace(folder.path + "/casino");
        Buyer guest(folder.path);
        EXPECT_EQ(guest.run.world.find("STORE")->activeInHierarchy(), isSelling);
        guest.game.get<PyxaUISubsystem>().present(WidgetName::DialogVIPBenefits, WidgetDisplayOptions::Additive);
        guest.waitUntil([&] { return guest.sees<VIPBenefitsWidget>() != nullptr; });
        const auto labels = guest.sees<VIPBenefitsWidget>()->object().getAllBelow<Label>();
        EXPECT_EQ(std::ranges::count(labels, "STORE", &Label::text) > 0, isSelling);
        // Shows that the dialog has labels in both rounds. An empty one would otherwise pass as a
        // dialog without a store.
        EXPECT_GT(std::ranges::count(labels, "DAILY BONUS", &Label::text), 0);
        guest.game.end(guest.run);
    }
}

// Checks nothing itself but walks through the store and calls look() at each station. The clicks
// build on one another, so their order matters.
TEST_F(Store, Looks) {
    Shopper buyer(folder.path);
    buyer.click("STORE");
    buyer.run.frames(60);
    buyer.look("store");
    buyer.click("specials");
    buyer.run.frames(60);
    buyer.look("specials");
    buyer.click("coins_6");
    buyer.run.frames(60);
    buyer.look("till-empty");
    buyer.click("CANCEL");
    buyer.run.frames(60);
    buyer.click("VIP");
    buyer.run.frames(60);
    buyer.look("vip");
    buyer.click("close");
    buyer.run.frames(60);
    buyer.click("coins_lucky");
    buyer.run.frames(60);
    buyer.look("till");
    buyer.click("BUY");
    // Twelve looks, 90 frames apart, cover 1080 frames after the purchase. Both buttons are tried
    // after each, so the loop need not know which one is up.
    for (int i = 0; i < 12; i++) {
        buyer.run.frames(90);
        buyer.look("bought" + std::to_string(i));
        for (const char* button : {"SPIN", "COLLECT"}) buyer.click(button);
    }
}

}  // namespace
}  // namespace pyxa
