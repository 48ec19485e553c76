#include "app/api/IServerAPIv2.h"
#include "app/session/IPlayerResources.h"
#include "engine/testing/ExpectErrors.h"
#include "game/boot/proofs/Trouble.h"
#include "game/navigation/Navigation.h"
#include "game/store/StoreDialog.h"
#include "game/store/Till.h"
#include "game/store/TransactionComplete.h"

namespace Kelvra::Pyxa {
namespace {

constexpr std::int64_t welcome = 6'000'000, coins = 9'000'000, price = 499, purse = 2000;

// Somebody who wants nine million coins.
struct Buyer : Player {
    explicit Buyer(const std::string& folder) : Player(folder) {
        waitUntil([this] { return isIn() && game.get<Navigation>().Current(); });
        run.frames(60);
    }

    std::int64_t owned(const char* key) { return game.get<IPlayerResources>().GetResource(key); }
    std::int64_t booked(const char* key) {  // by the casino
        const auto resources = game.get<IServerAPIv2>().GetResources();
        waitUntil([&] { return resources->IsDone(); });
        return resources->IsError() ? -1 : Sum(resources->Result().Data->Items, key);
    }
    void click(std::string_view name) {
        SceneObject* object = run.world.find(name);
        if (object && object->activeInHierarchy()) run.click(*object);
    }
    // Presses what there is to press on the way to the coins.
    void shop(const std::function<bool()>& isOver) {
        waitUntil([&] {
            if (const auto* alert = sees<AlertWidget>()) {
                press(alert->PositiveButton);
            } else if (const auto* till = sees<TillWidget>()) {
                press(till->BuyButton);
            } else if (const auto* complete = sees<TransactionCompleteWidget>()) {
                press(complete->CollectButton);
            } else if (owned(ResourcesKeys::PLAY_MONEY) == purse) {  // once is enough
                click(sees<StoreWidget>() ? "coins_2" : "STORE");
            } else if (const auto* store = sees<StoreWidget>()) {
                press(store->CloseButton);
            }
            run.frames(10);
            return isOver();
        });
    }
    bool hasCoins() { return owned(ResourcesKeys::CREDITS) > welcome; }
    void expectBooked() {
        run.frames(200);  // until all coins have landed
        for (const char* key : {ResourcesKeys::CREDITS, ResourcesKeys::VIP_POINTS, ResourcesKeys::PLAY_MONEY}) {
            EXPECT_EQ(owned(key), booked(key)) << key;
        }
        const auto purchases = (owned(ResourcesKeys::CREDITS) - welcome) / coins;
        EXPECT_EQ(owned(ResourcesKeys::PLAY_MONEY), purse - purchases * price);
    }
    void expectFree() {   // to go where they like
        run.frames(400);  // a new VIP tier may be celebrated
        ASSERT_FALSE(isTold() || sees<StoreWidget>());
        run.click(*run.world.find("welcome_vegas"));
        waitUntil([this] { return game.get<Navigation>().Place().Destination == NavigationState::World; });
    }
    void look(const std::string& name) {
        if (const char* folder = std::getenv("PYXA_PICTURES")) {
            run.picture()->writePng(std::string(folder) + "/" + name + ".png");
        }
    }
};

struct Store : TroubledCasino {
    // Somebody who has never been here.
    std::string newcomer() {
        const std::string home = folder.path + "/" + std::to_string(_newcomers++);
        std::filesystem::create_directories(home + "/casino");
        std::filesystem::copy(folder.path + "/casino/secrets.json", home + "/casino");
        return home;
    }

private:
    int _newcomers = 0;
};

TEST_F(Store, BringsTheCoinsOnceWhateverTheCasinoDoes) {
    for (const char* call : {"/api/getIAPPackages", "/api/OrderInit", "/api/postTransactionValidation"}) {
        for (const auto kind : {Trouble::Silent, Trouble::Slow, Trouble::Refusing, Trouble::Damaged, Trouble::Broken}) {
            SCOPED_TRACE(std::string(call) + " " + std::to_string(kind));
            const engine::ExpectErrors errors;
            casino.call = call;
            Buyer buyer(newcomer());
            casino.kind = kind;
            buyer.shop([&] { return buyer.isTold() || buyer.hasCoins(); });
            casino.kind = Trouble::None;
            buyer.shop([&] { return buyer.hasCoins() && !buyer.sees<StoreWidget>(); });
            buyer.expectBooked();
            buyer.expectFree();
        }
    }
}

// After so many frames the game is over, or the casino has forgotten the game. The next start ends what was begun.
TEST_F(Store, LosesNothingOfThoseWhoLeaveAtAnyMoment) {
    int finished = 0;  // at the next start; the others had left before there was an order
    for (const auto kind : {Trouble::None, Trouble::Damaged}) {
        for (const int frames : {0, 1, 2, 3, 5, 8, 20, 60, 150, 600}) {
            SCOPED_TRACE(std::to_string(kind) + " after " + std::to_string(frames));
            const engine::ExpectErrors errors;
            casino.call = "/api/postTransactionValidation";
            const std::string home = newcomer();
            {
                Buyer buyer(home);
                buyer.shop([&] { return buyer.sees<TillWidget>() != nullptr; });
                casino.kind = kind;
                buyer.press(buyer.sees<TillWidget>()->BuyButton);
                buyer.run.frames(frames);
                buyer.game.end(buyer.run);
            }
            casino.kind = Trouble::None;
            Buyer again(home);
            again.expectBooked();
            if (kind == Trouble::None) continue;
            finished += again.hasCoins() ? 1 : 0;
            EXPECT_EQ(again.sees<TransactionCompleteWidget>() != nullptr, again.hasCoins());
        }
    }
    EXPECT_GT(finished, 0);
}

TEST_F(Store, Looks) {
    Buyer buyer(folder.path);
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
    for (int i = 0; i < 12; i++) {
        buyer.run.frames(90);
        buyer.look("bought" + std::to_string(i));
        for (const char* button : {"SPIN", "COLLECT"}) buyer.click(button);
    }
}

}  // namespace
}  // namespace Kelvra::Pyxa
