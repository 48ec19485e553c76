/*
 * Jackpot meters are checked against a server that the test plays itself, answering from a table
 * of values which the tests change as they go. The game's time passes in steps of the world, so a
 * test can say how many requests some seconds may bring. One part is about jackpots that depend on
 * the bet and can be won, the other about meters that climb to the server's value.
 */
#include <gmock/gmock.h>

#include "app/session/ContextLayer.h"
#include "app/session/tests/TestServer.h"
#include "core/runtime/Runtime.h"
#include "engine/scene/World.h"
#include "engine/testing/ExpectErrors.h"
#include "slots/services/ProgressiveJackpotController.h"
#include "slots/services/ProgressivesSubsystem.h"
#include "slots/services/ScalingProgressivesSubsystem.h"

namespace pyxa {
namespace {

using testing::ElementsAre;

struct Jackpots : testing::Test {
    InjectionContext context;
    TestServer server;
    World world;
    Runtime& runtime = world.addRoot("AppRoot").add<Runtime>(context);
    WagerClaimedSignal wagerClaimed;
    std::map<std::string, std::int64_t> values;  // on the server, for a bet of 100
    std::vector<std::string> told;

    Jackpots() {
        ContextLayer layer(runtime, context);
        layer.bind<TestServer, IServerAPI>(server);
        layer.add<ScalingProgressivesSubsystem>();
        layer.add<ProgressivesSubsystem, IProgressivesService>();
        layer.start();
        server.answer = [this](const ServerRequest& request) {
            const std::string& key = request.Variables.begin()->second;
            const std::string value = std::to_string(values[key]);
            if (request.Call.Name == "getScalingProgressive") {
                // The bucket for 50 is a bait: a meter that takes it for a bet of 100 shows 1.
                return TestServer::accept(R"({"Buckets":[{"Bucket":50,"Value":1},{"Bucket":100,"Value":)" + value +
                                          "}]}");
            }
            return TestServer::accept(R"({"Items":[{"KeyName":")" + key + R"(","MinBet":10,"Value":)" + value + "}]}");
        };
    }
    template <class T>
    T& get() {
        return *context.resolve<T>();
    }
    void run(float seconds) {
        for (float time = 0; time < seconds; time += 0.1F) world.step(0.1F);
    }
    void book(std::vector<WagerScalingProgressive> jackpots) {
        WagerClaimedArgs args;
        args.WagerRequestData.ScalingProgressives = std::move(jackpots);
        wagerClaimed.dispatch(args);
    }
    void onJackpot(const std::string& key, std::int64_t value) { told.push_back(key + " " + std::to_string(value)); }
    void onMeter(const std::string& key, const std::int64_t& value) { told.push_back(std::to_string(value)); }
};

TEST_F(Jackpots, AMeterShowsTheJackpotOfItsBet) {
    values = {{"a", 5300}, {"b", 0}};
    ProgressiveJackpotController controller(&get<ScalingProgressivesSubsystem>(), &wagerClaimed);
    controller.subscribe({{"a", 50}, {"b", 2.5}});
    controller.setCurrentBet(100);
    // Added after the bet is set, so that what is told comes from the server's answer.
    controller.JackpotUpdated.add<&Jackpots::onJackpot>(*this);
    run(1);
    // The server has 0, so the first amount counts: 2.5 * 100 = 250. The meter showed that before,
    // so just the other jackpot is told.
    EXPECT_EQ(controller.getJackpotValue("b"), 250);
    EXPECT_THAT(told, ElementsAre("a 5300"));
    controller.setCurrentBet(3);
    // There is no bucket for 3, so both fall back on their first amounts: 50 * 3 = 150, and 7.5
    // cut to 7.
    EXPECT_EQ(controller.getJackpotValue("a"), 150);
    EXPECT_EQ(controller.getJackpotValue("b"), 7);
}

TEST_F(Jackpots, NobodyWinsAJackpotTwice) {
    values["a"] = 9000;
    ProgressiveJackpotController controller(&get<ScalingProgressivesSubsystem>(), &wagerClaimed);
    controller.subscribe({{"a", 50}});
    controller.setCurrentBet(100);
    run(1);
    EXPECT_EQ(controller.getJackpotValue("a"), 9000);

    controller.resetJackpot("a");
    book({{"a", false}});  // an earlier game, which says nothing about this win
    run(11);
    // The server still says 9000, but the reset holds until the winning game itself is booked.
    EXPECT_EQ(controller.getJackpotValue("a"), 5000);

    server.isHeld = true;  // the server has answered with the old value, but the answer is still on its way
    run(6);
    book({{"a", true}});
    server.isHeld = false;
    server.release();
    world.step(0.1F);
    // The late answer brought 9000 after the win was booked. It was asked for before, so it must
    // not count, and the reset waits for the next one.
    EXPECT_EQ(controller.getJackpotValue("a"), 5000);
    values["a"] = 5010;
    run(1);
    EXPECT_EQ(controller.getJackpotValue("a"), 5010);
    EXPECT_FALSE(controller.isJackpotReset("a"));
    values["a"] = 4000;
    run(6);
    EXPECT_EQ(controller.getContribution("a"), 0) << "no jackpot holds less than its first amount";
}

// Who has won it may come back before the server is asked again.
TEST_F(Jackpots, AnOldAmountIsForgottenWithTheLastMeter) {
    values["a"] = 9000;
    const auto enter = [&] {
        auto controller = std::make_unique<ProgressiveJackpotController>(&get<ScalingProgressivesSubsystem>(), nullptr);
        controller->subscribe({{"a", 50}});
        controller->setCurrentBet(100);
        return controller;
    };
    auto controller = enter();
    run(1);
    EXPECT_EQ(controller->getJackpotValue("a"), 9000);
    values["a"] = 5010;
    // The old one goes before the new one is made. Otherwise somebody would follow the jackpot all
    // the time, and its amount would not be forgotten.
    controller.reset();
    controller = enter();
    EXPECT_EQ(controller->getJackpotValue("a"), 5000);
    run(1);
    EXPECT_EQ(controller->getJackpotValue("a"), 5010);
}

TEST_F(Jackpots, OnlyWhatSomebodyFollowsIsAskedFor) {
    run(12);
    EXPECT_EQ(server.requests.size(), 0);
    {
        ProgressiveJackpotController controller(&get<ScalingProgressivesSubsystem>(), &wagerClaimed);
        controller.subscribe({{"a", 50}});
        run(0.2F);
        EXPECT_EQ(server.requests.size(), 1);
        run(10);
        // The first request comes at once, the others about every 5 s: two more in 10 s.
        EXPECT_EQ(server.requests.size(), 3);
        ExpectErrors errors;
        server.answer = [](const ServerRequest&) { return TestServer::refuse(); };
        run(5);
        // A refusal doesn't take away the jackpot that is known already.
        EXPECT_TRUE(get<ScalingProgressivesSubsystem>().jackpots().find("a"));
    }
    run(10);
    // The fourth was the refused one. With the controller gone nobody follows the jackpot, so no
    // more are sent.
    EXPECT_EQ(server.requests.size(), 4);
}

TEST_F(Jackpots, MetersClimbToTheServersValue) {
    auto& progressives = get<IProgressivesService>();
    values["gold"] = 1'000'000;
    progressives.meters().bind<&Jackpots::onMeter>("gold", *this);
    const auto slow = progressives.subscribe("gold", ProgSubscriptionPriority::Low);
    run(0.3F);
    // The first value is shown straight away, without a climb.
    EXPECT_THAT(told, ElementsAre("1000000"));

    values["gold"] = 1'000'500;
    run(10);
    // At low priority 10 s bring no second request, so the new value isn't known yet.
    EXPECT_EQ(server.requests.size(), 1);
    auto fast = progressives.subscribe("gold", ProgSubscriptionPriority::High);
    run(6);
    EXPECT_EQ(server.requests.size(), 2);
    // The climb begins with 5, a hundredth of the missing 500, and has to reach the end within the
    // next 10 s.
    EXPECT_THAT(told.at(1), "1000005");
    run(10);
    EXPECT_EQ(told.back(), "1000500");

    // With the fast subscription gone the slow one sets the pace again: one more request at most
    // in 20 s.
    fast.reset();
    const std::size_t asked = server.requests.size();
    run(20);
    EXPECT_LE(server.requests.size(), asked + 1);
}

}  // namespace
}  // namespace pyxa
