// Fifty devices of one player pay the same order in the same moment, and then order more than the purse holds. Each
// order is paid once, and the purse is never overdrawn.

#include <gtest/gtest.h>

#include <barrier>
#include <thread>

#include "app/api/records/Store.h"
#include "engine/testing/TemporaryFolder.h"
#include "server/Server.h"
#include "server/testing/HttpClient.h"
#include "server/tests/Device.h"

namespace server {
namespace {

constexpr int DEVICES = 50;

struct Till : testing::Test {
    const engine::TemporaryFolder folder;
    Server server{{.dataFolder = folder.path, .playMoney = true}};
    HttpClient client{server.port(), folder.path};
    Device device{std::ref(client), folder.path};

    // How many of them succeed.
    int atOnce(const std::function<bool(Device&)>& work) {
        std::atomic<int> successes = 0;
        std::barrier start(DEVICES);
        std::vector<std::jthread> threads;
        for (int i = 0; i < DEVICES; i++) {
            threads.emplace_back([&] {
                HttpClient own(server.port(), folder.path);
                Device copy = device;
                copy.reach(std::ref(own));
                start.arrive_and_wait();
                successes += work(copy) ? 1 : 0;
            });
        }
        threads.clear();
        return successes;
    }
    static std::string order(Device& buyer) {
        const auto reply = buyer.post<OrderInitResponse>("OrderInit", R"({"PurchasableKey":"coins_2"})");
        return reply.Success ? reply.Data->OrderID : "";
    }
    static bool pay(Device& buyer, const std::string& order) {
        const TransactionValidationRequestData request{.PurchasableKey = "coins_2", .TransactionID = order};
        return buyer.post("postTransactionValidation", engine::toJson(request)).Success;
    }
};

TEST_F(Till, TakesFiftyIdenticalOrdersForOne) {
    constexpr std::int64_t coins = 1'210'000;  // for a Ruby; an order keeps the tier in which it was made
    Database(folder.path + "/players.db")
        .run("UPDATE players SET document = json_set(document, '$.Resources.vip_points', 100)");
    const std::int64_t credits = device.credits();
    const std::string id = order(device);
    EXPECT_EQ(atOnce([&](Device& buyer) { return pay(buyer, id); }), 1);
    EXPECT_EQ(device.credits(), credits + coins);
    EXPECT_EQ(device.owned("play_money"), 2000 - 499);

    EXPECT_EQ(atOnce([](Device& buyer) { return pay(buyer, order(buyer)); }), 3);
    EXPECT_EQ(device.credits(), credits + 4 * coins);
    EXPECT_EQ(device.owned("play_money"), 2000 - 4 * 499);
}

}  // namespace
}  // namespace server
