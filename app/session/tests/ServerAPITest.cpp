/*
 * Drives the game's server calls through the real HTTP stack against a server in the same process.
 * A test sets answer, asks for a call and hands it to finish(), which steps the world until the
 * call is done. The fixture is also the analytics provider, so error titles, flow steps and
 * expired tokens land in one events list, in the order in which they came.
 */
#include <gmock/gmock.h>

#include "app/api/BatchSubsystem.h"
#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/api/InvalidSessionTokenSignal.h"
#include "app/api/records/Configuration.h"
#include "app/api/records/Inbox.h"
#include "app/api/records/Progression.h"
#include "app/api/records/Wager.h"
#include "app/session/ContextLayer.h"
#include "app/session/Session.h"
#include "core/runtime/Runtime.h"
#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "engine/testing/ExpectErrors.h"
#include "engine/testing/LoopbackServer.h"
#include "platform/network/CommSubsystem.h"
#include "platform/network/HttpNetworkService.h"

namespace pyxa {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// The calls with a real network below them, and a server that says what the test wants.
struct Calls : testing::Test, IAnalyticsProvider {
    std::function<std::string(const std::string& request)> answer;
    LoopbackServer server{[this](const std::string& request) {
        // Requests for /generate_204 end here, so that a test's answer and the expectations in it
        // see just the calls. Set answer before the first call, as an empty std::function throws
        // when it is invoked.
        return request.starts_with("GET /generate_204") ? LoopbackServer::reply(204) : answer(request);
    }};
    ExpectErrors errors;
    InjectionContext context;
    World world;
    // The Runtime lives in world and is given context. Members are destroyed in reverse order, so
    // context must stay above world to outlive it.
    Runtime& runtime = world.addRoot("AppRoot").add<Runtime>(context);
    std::vector<std::string> events;

    Calls() {
        ContextLayer layer(runtime, context);
        layer.addSignals<NetworkErrorSignal, ConnectionLostSignal, ConnectionRestoredSignal>();
        layer.add<HttpNetworkService>(server.url);
        layer.add<CommSubsystem>();
        layer.add<EnvironmentVariableModel>().Variables = {{"HOST", server.url}, {"STOKEN", "token"}};
        layer.bind<Calls, IAnalyticsProvider>(*this);
        addServerAPI(layer);
        layer.start();
        get<InvalidSessionTokenSignal>().addListener<&Calls::onInvalidToken>(*this);
    }
    void onInvalidToken(const SessionTokenExpiredSignalArgs& args) {
        events.push_back(*args.ExpiredToken + " " + std::to_string(args.ErrorCode));
    }
    void postErrorEvent(const ErrorAnalyticsData& data) override { events.push_back(data.ErrorTitle); }
    void postFlowEvent(const FlowAnalyticsData& data) override { events.push_back(data.Step); }

    template <class T>
    T& get() {
        return *context.resolve<T>();
    }
    template <class T>
    std::shared_ptr<Operation<T>> finish(std::shared_ptr<Operation<T>> call) {
        // Waits at most ten real seconds. Each pass gives the game 10 ms but sleeps for 1 ms, so
        // delays in the game can pass faster than real ones.
        for (const double begin = Clock::seconds(); !call->isDone() && Clock::seconds() < begin + 10;) {
            world.step(0.01F);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        // EXPECT, since ASSERT can't be used in a function that returns a value. After a timeout
        // the caller still gets the unfinished call.
        EXPECT_TRUE(call->isDone());
        return call;
    }
};

// Runs one call against seven replies. The first has a lower-case key and an extra one and still
// succeeds. Of the two refusals, code 1202 reports the token and 1204 doesn't. Of the replies that
// can't be used, just the one with status 500 posts an event.
TEST_F(Calls, EndWithTheReplyOrWithWhatWentWrong) {
    const struct {
        int status;
        std::string reply;
        std::string failure;  // as the caller gets it
        std::vector<std::string> events;
    } cases[] = {
        {200, R"({"success":true,"Data":{"XPTotal":7},"New":1})", "", {}},
        {200, R"({"Success":false,"Code":1202,"Error":"over"})", "over", {"token 1202"}},
        {200, R"({"Success":false,"Code":1204,"Error":"other"})", "other", {}},
        {200, "", "Rest operation getLevelConfig null reference response", {}},
        {200, R"({"Success":"perhaps"})", "The server's reply can't be read: ", {}},
        {200, "null", "The server's reply can't be read: ", {}},
        {500, "", "Schema getLevelConfig request error Http operation error: ", {"perform request http error"}},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.reply);
        answer = [&](const std::string& request) {
            EXPECT_THAT(request, HasSubstr("\r\nPyxa-Session-Token: token\r\n"));
            return LoopbackServer::reply(each.status, each.reply);
        };
        events.clear();
        const auto level = finish(get<IServerAPI>().ask(calls::getLevelConfig));
        EXPECT_THAT(level->error(), testing::StartsWith(each.failure));
        // An empty prefix fits any text, so StartsWith alone would let an unexpected error pass
        // for a success.
        EXPECT_EQ(level->error().empty(), each.failure.empty());
        EXPECT_EQ(events, each.events);
    }
}

// Another call has noticed first that the session was over, and the new one began before this call arrived.
TEST_F(Calls, AreMadeAgainInTheSessionThatReplacedTheirs) {
    answer = [](const std::string& request) {
        const bool isOld = request.find("\r\nPyxa-Session-Token: token\r\n") != std::string::npos;
        return LoopbackServer::reply(200,
                                     isOld ? R"({"Success":false,"Code":1202,"Error":"over"})" : R"({"Success":true})");
    };
    const auto level = get<IServerAPI>().ask(calls::getLevelConfig);
    const auto game = get<IServerAPI>().ask(calls::postWager, {});  // whose checksum holds in its session alone
    // Both calls have been asked for under the old token, and no frame has run since. When
    // finish() lets the refusals in, the current token already differs from the refused one, which
    // is what allows a call to be repeated.
    get<EnvironmentVariableModel>().Variables["STOKEN"] = "next";
    EXPECT_EQ(finish(level)->error(), "");
    EXPECT_EQ(finish(game)->error(), "over");
    // One post in total: the wager isn't sent again under the new token. getLevelConfig is, and so
    // ends without an error.
    EXPECT_EQ(server.count("POST /api/postWager"), 1);
    EXPECT_THAT(events, ElementsAre("token 1202", "token 1202"));
}

// The slash, question mark, ampersand and equals sign must arrive as %2F, %3F, %26 and %3D, while
// dots stay. Unescaped, the & would begin a second parameter.
TEST_F(Calls, WhatLinksSayCannotBendAnAddress) {
    const std::string token = "a/..?b&c=1";
    answer = [](const std::string& request) {
        EXPECT_THAT(request, testing::StartsWith("POST /api/rewardToken?token=a%2F..%3Fb%26c%3D1 HTTP"));
        return LoopbackServer::reply(200, R"({"Success":true})");
    };
    EXPECT_EQ(finish(get<IServerAPI>().ask(calls::rewardToken, {token}, token))->error(), "");
}

TEST_F(Calls, ReadsOfTheStartTravelTogether) {
    answer = [](const std::string& request) {
        // Calls outside the batch get no Data here, so its presence tells which way a reply came.
        if (!request.starts_with("POST /api/batch")) return LoopbackServer::reply(200, R"({"Success":true})");
        EXPECT_THAT(request, HasSubstr(R"({"ID":"getLevelConfig","Method":"GET","URL":"/api/getLevelConfig")"));
        return LoopbackServer::reply(200, R"({"Success":true,"Data":{"Responses":[)"
                                          R"({"ID":"getLevelConfig","Body":{"Success":true,"Data":{"Level":9}}},)"
                                          R"({"ID":"getInboxMessages","Body":{"Success":false}}]}})");
    };
    auto& batch = get<BatchSubsystem>();
    batch.startBatch();
    const auto level = get<IServerAPI>().ask(calls::getLevelConfig);
    const auto again = get<IServerAPI>().ask(calls::getLevelConfig);
    const auto inbox = get<IServerAPI>().ask(calls::getInboxMessages);
    finish(level);
    EXPECT_EQ(level->result().Data->Level, 9);
    EXPECT_FALSE(finish(again)->result().Data);  // answered by itself, as is what the batch refuses
    finish(inbox);
    // This one request is that of again, since level took its reply from the batch.
    EXPECT_EQ(server.count("GET /api/getLevelConfig"), 1);
    EXPECT_EQ(server.count("GET /api/getInboxMessages"), 1);
    batch.endBatch();
    EXPECT_THAT(events, ElementsAre("game_init_start", "game_init_finish", "loading_finish"));
}

TEST_F(Calls, ReadsThatWaitForTheBatchOutliveItsEnd) {
    answer = [](const std::string& request) {
        EXPECT_THAT(request, testing::StartsWith("POST /api/batch"));
        return LoopbackServer::reply(200, R"({"Success":true,"Data":{"Responses":[)"
                                          R"({"ID":"getLevelConfig","Body":{"Success":true,"Data":{"Level":9}}}]}})");
    };
    get<BatchSubsystem>().startBatch();
    const auto level = get<IServerAPI>().ask(calls::getLevelConfig);
    // The batch ends before a frame has passed, with the read still waiting. It must travel in the
    // batch all the same: a GET of its own would fail the check in answer.
    get<BatchSubsystem>().endBatch();
    EXPECT_EQ(finish(level)->result().Data->Level, 9);
}

// The batch gets status 500 and other requests 200, so a call that ends without an error was
// answered outside the batch.
TEST_F(Calls, NobodyWaitsForABatchThatFails) {
    answer = [](const std::string& request) {
        return LoopbackServer::reply(request.starts_with("POST /api/batch") ? 500 : 200, R"({"Success":true})");
    };
    get<BatchSubsystem>().startBatch();
    EXPECT_EQ(finish(get<IServerAPI>().ask(calls::getLevelConfig))->error(), "");
}

}  // namespace
}  // namespace pyxa
