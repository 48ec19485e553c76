/*
 * Tests the network service, the verifier and the REST calls of CommSubsystem against a server on
 * this computer. The fixture Network holds a world with the service in it and records each signal
 * as a word; Comm builds on it and adds the subsystem with its variables. A test sets what the
 * server answers, sends something, and steps the world until it is over, since routines go on only
 * while the world is stepped. What has reached the server is then read from its list of requests,
 * which also holds the verifier's checks.
 */
#include <arpa/inet.h>
#include <gmock/gmock.h>

#include <set>

#include "core/injection/Injector.h"
#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "engine/testing/ExpectErrors.h"
#include "engine/testing/LoopbackServer.h"
#include "platform/network/CommSubsystem.h"
#include "platform/network/HttpNetworkService.h"

namespace pyxa {
namespace {

using engine::LoopbackServer;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::StartsWith;

// Takes a request only to fit the type of answer, and ignores it. The default lets other answers
// call it without one.
std::string ok(const std::string& = "") {
    return LoopbackServer::reply(200, "fine");
}

// The order of the members matters. The server's handler reads answer, checkStatus and isHeld, so
// they are declared before it: they exist when it starts and outlive it. The atomic ones are
// changed by the test while a handler may be reading them.
struct Network : testing::Test {
    std::function<std::string(const std::string& request)> answer = ok;
    std::atomic<int> checkStatus = 204;
    std::atomic<bool> isHeld = true;
    LoopbackServer server{[this](const std::string& request) {
        // The verifier's checks are answered apart from all other requests, so a test can spoil
        // the connection and the answers independently.
        return request.starts_with("GET /generate_204") ? LoopbackServer::reply(checkStatus) : answer(request);
    }};

    engine::ExpectErrors errors;
    InjectionContext context;
    World world;
    SceneObject& root = world.addRoot("AppRoot");
    HttpNetworkService& service = root.add<HttpNetworkService>(server.url);
    HttpNetworkService& network = service;
    std::vector<std::string> signals;

    // The signals are bound before the service is injected, because its Inject members get them
    // from this context. The listeners write down only a word, or the status of an error, so that
    // a test can compare the whole sequence.
    Network() {
        context.bindNewToSelf<NetworkErrorSignal>().addListener<&Network::onNetworkError>(*this);
        context.bindNewToSelf<ConnectionLostSignal>().addListener<&Network::onLost>(*this);
        context.bindNewToSelf<ConnectionRestoredSignal>().addListener<&Network::onRestored>(*this);
        context.bind(service).to<HttpNetworkService>();
        Injector(context).inject(service);
    }
    void onNetworkError(const NetworkErrorInfo& info) { signals.push_back("error " + std::to_string(info.ErrorCode)); }
    void onLost() { signals.push_back("lost"); }
    void onRestored() { signals.push_back("restored"); }

    // Game time runs ten times as fast as the clock here.
    template <class Predicate>
    void runUntil(Predicate isOver) {
        const double begin = Clock::seconds();
        while (!isOver()) {
            // The limit is in seconds of the real clock. The assertion leaves only this function,
            // so finish still returns an operation that isn't done, and the checks after it run
            // too.
            ASSERT_LT(Clock::seconds() - begin, 10) << "It never ends";
            world.step(0.01F);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    template <class T>
    std::shared_ptr<T> finish(std::shared_ptr<T> operation) {
        runUntil([&] { return operation->isDone(); });
        return operation;
    }
    void connect() {
        runUntil([this] { return network.connected(); });
        // The first connection signals "restored", which would otherwise stand in front of what a
        // test expects.
        signals.clear();
    }
};

// Uses HttpExchange directly, so nothing waits for the verifier. A redirect isn't followed: its
// address is only handed over in Location. An exchange marked as foreign must fail before it
// reaches the server, because the server is on this computer.
TEST_F(Network, AForeignAddressLeadsNowhereInside) {
    answer = [](const std::string&) {
        return "HTTP/1.1 302 \r\nConnection: close\r\nContent-Length: 0\r\nLocation: https://a.example/b?c\r\n\r\n";
    };
    HttpExchange known({.URL = server.url + "/known", .Headers = {{"X-One", "1"}}});
    HttpExchange foreign({.URL = server.url + "/foreign", .IsForeign = true});
    runUntil([&] { return known.isFinished() && foreign.isFinished(); });
    EXPECT_EQ(known.response().Location, "https://a.example/b?c");
    EXPECT_NE(foreign.response().Error, "");
    EXPECT_EQ(server.count("GET /foreign"), 0);

    for (const auto& [address, isOutside] : {std::pair("93.184.216.34", true),
                                             {"127.0.0.1", false},
                                             {"10.1.2.3", false},
                                             {"172.31.0.1", false},
                                             {"172.32.0.1", true},
                                             {"192.168.1.1", false},
                                             {"169.254.169.254", false},
                                             {"2606:4700::1", true},
                                             {"::1", false},
                                             {"::ffff:127.0.0.1", false},
                                             {"fe80::1", false}}) {
        sockaddr_in6 six{.sin6_family = AF_INET6};
        sockaddr_in four{.sin_family = AF_INET};
        // inet_pton returns 1 only for a valid address of the family asked for, so whatever isn't
        // IPv6 is read as IPv4.
        const bool isSix = inet_pton(AF_INET6, address, &six.sin6_addr) == 1;
        if (!isSix) inet_pton(AF_INET, address, &four.sin_addr);
        EXPECT_EQ(isInternet(isSix ? reinterpret_cast<sockaddr&>(six) : reinterpret_cast<sockaddr&>(four)), isOutside)
            << address;
    }
}

TEST_F(Network, ARequestWaitsForTheConnectionAndCarriesWhatItWasGiven) {
    auto request = network.sendRequest({.URL = server.url + "/a?b=c",
                                        .Method = HttpMethod::POST,
                                        .Headers = {{"X-One", "1"}},
                                        .Body = "{\"name\":\"Zoë\"}"});
    // The world hasn't been stepped yet, so no check can have succeeded and the request has to
    // wait.
    EXPECT_FALSE(network.connected());
    finish(request);
    EXPECT_EQ(request->response().Status, 200);
    EXPECT_EQ(request->response().Text, "fine");
    EXPECT_THAT(signals, ElementsAre("restored"));
    // The order proves the waiting: the check comes first, and the request only after its answer.
    EXPECT_THAT(server.requests(),
                ElementsAre(StartsWith("GET /generate_204 "),
                            AllOf(StartsWith("POST /a?b=c "), HasSubstr("\r\nX-One: 1\r\n"),
                                  HasSubstr("\r\n\r\n{\"name\":\"Zoë\"}"), Not(HasSubstr("Content-Type")))));
    finish(network.sendRequest({.URL = server.url, .Method = HttpMethod::POST}));
    finish(network.sendRequest({.URL = server.url, .Method = HttpMethod::DELETE}));
    // A POST without a body is sent with a single space as its body. The indices hold because a
    // verified connection isn't checked again: 0 is the check, 1 the first POST, 2 and 3 the two
    // requests above.
    EXPECT_THAT(server.requests()[2], testing::EndsWith("\r\n\r\n "));
    EXPECT_THAT(server.requests()[3], StartsWith("DELETE / "));
}

// Each case lists the server's answers in order, one for each attempt, and what must come out at
// the end. An empty answer stands for a server that hangs up without a word.
TEST_F(Network, FailedAttemptsAreRepeatedAndOnlyTheLastOneIsToldOf) {
    connect();
    const struct {
        std::vector<std::string> answers;
        int retries, attempts;
        // Either the text of the response or the one signal expected, such as "error 503" for a
        // last attempt with that status. Errors of earlier attempts must not show up.
        std::string outcome;
    } cases[] = {
        {{LoopbackServer::reply(404)}, 0, 1, "error 404"},
        {{LoopbackServer::reply(500), "", ok()}, 2, 3, "fine"},
        {{LoopbackServer::reply(500), "", LoopbackServer::reply(503)}, 2, 3, "error 503"},
        {{""}, -1, 1, "error 0"},
        {{"", "no HTTP", "HTTP/1.1 200 \r\nContent-Length: 9\r\n\r\nhalf"}, 2, 3, "error 0"},
    };
    for (const auto& each : cases) {
        std::atomic<int> attempts = 0;
        // The answers are taken by number, so a list needs at least as many entries as there are
        // attempts. The counter is atomic because the handler raises it while the test goes on.
        answer = [&](const std::string&) { return each.answers[attempts++]; };
        signals.clear();
        // The last case promises 9 bytes and delivers 4. Such an answer counts as none, hence
        // status 0 although its first line says 200.
        auto request = finish(network.sendRequest(
            {.URL = server.url, .Method = HttpMethod::POST, .RetriesCount = each.retries, .RetriesIntervalS = 0.1F}));
        EXPECT_EQ(attempts, each.attempts);
        // An attempt without an answer lets the connection be checked, which may be done before the last attempt.
        std::erase(signals, "restored");
        if (request->isError()) {
            EXPECT_THAT(signals, ElementsAre(each.outcome));
            // Only an error with a status came from the server. With "error 0" no usable answer
            // arrived.
            EXPECT_EQ(request->isHttpError(), each.outcome != "error 0");
        } else {
            EXPECT_EQ(request->response().Text, each.outcome);
            EXPECT_THAT(signals, IsEmpty());
        }
        // The server tells a repeated request from a new one.
        std::set<std::string> ids;
        for (const std::string& sent : server.requests()) {
            const std::size_t id = sent.find("Pyxa-Request-ID: ");
            // The name with its colon and space takes 17 characters and the generated ID 24, which
            // makes 41. The verifier's checks are GET requests without this header and are passed
            // over.
            if (id != std::string::npos) ids.insert(sent.substr(id, 41));
        }
        // The server's list is never emptied, so it holds the requests of all cases so far. Each
        // case must add exactly one ID, however many attempts it made: after the third case there
        // are 3.
        EXPECT_EQ(ids.size(), &each - cases + 1);
    }
}

// Breaks off one request that waits for the connection and one that waits for its answer, and
// destroys the service under a third. The first two end without an error, the third with one.
TEST_F(Network, ARequestCanBeBrokenOffAtAnyPoint) {
    auto waiting = network.sendRequest({.URL = server.url});
    network.breakRequest(*waiting);
    EXPECT_TRUE(waiting->isDone());
    connect();
    // The space after the slash keeps the verifier's GET /generate_204 out of the count.
    EXPECT_EQ(server.count("GET / "), 0);

    answer = [this](const std::string&) {
        while (isHeld) std::this_thread::yield();
        return ok();
    };
    auto flying = network.sendRequest({.URL = server.url + "/slow"});
    auto interrupted = network.sendRequest({.URL = server.url + "/slow"});
    // Both requests have to be at the server before one is broken off, or it might be stopped
    // before it was sent.
    runUntil([&] { return server.count("GET /slow") == 2; });
    network.breakRequest(*flying);
    // Breaking off a request that is already done changes nothing.
    network.breakRequest(*flying);
    EXPECT_TRUE(flying->isDone());
    EXPECT_FALSE(flying->isError());
    EXPECT_EQ(flying->response().Status, 0);
    // The routine of the other request ends with the service, and nobody has finalized its
    // operation, so ~Finally gives it the error.
    service.destroy();
    world.step(0.01F);
    EXPECT_EQ(interrupted->error(), "The request was interrupted");
    // The handlers loop until this is false. Left as it was, they would never return.
    isHeld = false;
}

TEST_F(Network, OnlyWebAddressesAndHarmlessHeadersGoOutAndNothingLastsForEver) {
    connect();
    answer = [](const std::string&) {
        // Longer than the limit of 1 second in the last case, so that request must time out before
        // its answer comes.
        std::this_thread::sleep_for(std::chrono::milliseconds(1300));
        return ok();
    };
    const struct {
        HttpRequest request;
        std::string error;
    } cases[] = {
        {{.URL = "file:///etc/passwd"}, "file"},
        {{.URL = "ftp://127.0.0.1/a"}, "ftp"},
        {{.URL = ""}, "URL"},
        {{.URL = server.url, .Headers = {{"A", "1\r\nB: 2"}}}, "The header A holds a line break"},
        {{.URL = server.url, .TimeoutSec = 1}, "timed out"},
    };
    for (const auto& [request, error] : cases) {
        EXPECT_THAT(finish(network.sendRequest(request))->error(), HasSubstr(error));
    }
}

// Leads through a wrong page, an error, a recovery and a forced loss, and compares the signals
// after each step.
TEST_F(Network, TellsWhenTheConnectionIsLostAndFoundAgain) {
    checkStatus = 200;  // the page of a hotel
    // The first check comes at once and the next after a pause of 5 seconds, so 6 seconds of game
    // time hold at least two.
    runUntil([this] { return world.time().unscaledNow > 6; });
    EXPECT_GE(server.count("GET /generate_204"), 2);
    EXPECT_FALSE(network.connected());
    checkStatus = 500;
    runUntil([this] { return !signals.empty(); });
    // The wrong page before has left no signal: a Mismatch only keeps the service unconnected,
    // while an Error is told as a loss.
    EXPECT_THAT(signals, ElementsAre("lost"));
    checkStatus = 204;
    // Ends the verifier's pause after the failed check, so that the new status is noticed sooner.
    network.forceVerifyConnection();  // by whoever has heard that it is back
    runUntil([this] { return network.connected(); });
    EXPECT_THAT(signals, ElementsAre("lost", "restored"));
    signals.clear();

    network.forceConnectionLostSignal();
    EXPECT_FALSE(network.connected());
    // Needs no help to get through: the verifier turns Offline into a new check after its pause,
    // and the waiting request goes on once that has succeeded.
    finish(network.sendRequest({.URL = server.url}));
    EXPECT_THAT(signals, ElementsAre("lost", "restored"));
    // The service is connected now, so the status doesn't change and the signal comes from the
    // forced flag alone.
    network.forceVerifyConnection();
    runUntil([this] { return signals.size() == 3; });
    EXPECT_EQ(signals.back(), "restored");
}

// Passes finished responses straight to the test of each method, without a server. Right and wrong
// lie as close together as possible: for Apple the text may begin at 49 but not at 50, for Ubuntu
// it must begin at exactly 109, and for Google204 the right status doesn't help if there was an
// error.
TEST(Verifier, KnowsThePagesOfEachMethod) {
    using enum InetCaptivePortalDetectionMethod;
    const std::string success = "<BODY>Success</BODY>", lorem = "Lorem ipsum dolor sit amet";
    const struct {
        InetCaptivePortalDetectionMethod method;
        HttpResponse right, wrong;
    } cases[] = {
        {DefaultByPlatform, {.Status = 204}, {.Status = 200}},
        {Google204, {.Status = 204}, {.Status = 204, .Error = "cut off"}},
        {GoogleBlank, {.Text = ""}, {.Text = " "}},
        {MicrosoftNcsi, {.Text = "Microsoft NCSI"}, {.Text = " Microsoft NCSI"}},
        {Apple, {.Text = std::string(49, ' ') + success}, {.Text = std::string(50, ' ') + success}},
        {Apple2, {.Text = success}, {.Text = "Success"}},
        {Ubuntu, {.Text = std::string(109, ' ') + lorem}, {.Text = std::string(108, ' ') + lorem}},
        {InetCaptivePortalDetectionMethod::Kelvra, {.Status = 200}, {.Status = 204}},
    };
    for (const auto& [method, right, wrong] : cases) {
        EXPECT_TRUE(checkCaptivePortalDetectionResult(method, right)) << enumName(method);
        EXPECT_FALSE(checkCaptivePortalDetectionResult(method, wrong)) << enumName(method);
    }
}

// Adds the subsystem to a service that is already connected, so that calls go out without waiting
// for a check. The names in braces in the schema are filled from the variables of the environment
// and of the call.
struct Comm : Network {
    EnvironmentVariableModel& environment = context.bindNewToSelf<EnvironmentVariableModel>();
    CommSubsystem& comm = root.add<CommSubsystem>();
    const RESTCallSchema schema{.Name = "getStore",
                                .Endpoint = "{HOST}/{tab}",
                                .Headers = {{"Pyxa-Session-Token", "{STOKEN}"}, {"Tab", "{tab}"}}};

    Comm() {
        Injector(context).inject(comm);
        connect();
        environment.Variables = {{"HOST", server.url}, {"STOKEN", "secret"}};
    }
    std::shared_ptr<RESTOperation> call(const std::string& tab, RESTCall call = {}) {
        // Written last, so it replaces a "tab" that the call has brought along.
        call.CustomEnvVars["tab"] = tab;
        return comm.makeRESTRequest(schema, std::move(call));
    }
};

TEST_F(Comm, FillsTheSchemaByTheEnvironmentAndTheCall) {
    // The HOST of the call must lose against that of the environment, or the request wouldn't
    // arrive at this server.
    auto reply = finish(call("a/b c", {.CustomEnvVars = {{"HOST", "https://elsewhere"}}, .URLParams = {{"n", "1&2"}}}));
    EXPECT_EQ(reply->response(), "fine");
    EXPECT_EQ(reply->status(), 200);
    EXPECT_EQ(reply->tryGetRequestHeader("Pyxa-Session-Token"), "secret");
    EXPECT_EQ(reply->tryGetRequestHeader("Server"), std::nullopt);
    // The same value is written in two ways: in the address "a/b c" becomes a%2Fb+c, so that its
    // slash doesn't divide the path, while the header carries it unchanged.
    EXPECT_THAT(server.requests().back(), AllOf(StartsWith("GET /a%2Fb+c?n=1%262 "), HasSubstr("\r\nTab: a/b c\r\n")));
}

TEST_F(Comm, EndsWithAnErrorThatTellsWhy) {
    answer = [](const std::string&) { return LoopbackServer::reply(500); };
    auto refused = finish(call("a", {.RetriesCount = 1}));
    EXPECT_EQ(refused->error(), "Http operation error: The server answered with status 500. Code: 500");
    EXPECT_EQ(refused->httpErrorStatus(), 500);
    // One retry means two attempts, and only the error of the second is told.
    EXPECT_EQ(server.count("GET /a "), 2);
    answer = [](const std::string&) { return ""; };
    auto dropped = finish(call("a"));
    EXPECT_THAT(dropped->error(), testing::EndsWith("Code: 0"));
    EXPECT_EQ(dropped->httpErrorStatus(), std::nullopt);

    // The three calls below must fail before anything is sent. Their errors are read without a
    // step of the world, so they have to be there as soon as the call returns.
    const std::size_t sent = server.requests().size();
    environment.Variables = {{"HOST", server.url}};
    EXPECT_EQ(call("a")->error(), "Unable to obtain header value Missing variables: \"STOKEN\" ");
    environment.Variables = {{"HOST", "http://pyxa-slots.example"}, {"STOKEN", "secret"}};
    EXPECT_EQ(call("a")->error(), "getStore would be sent in the clear. Its host needs https");
    // With no variables at all, the address is what the error speaks of, not the header with
    // STOKEN. The call itself provides "tab", so only HOST is named as missing.
    environment.Variables = {};
    EXPECT_EQ(call("a")->error(),
              "Unable to parse Schema:'getStore' URL:'{HOST}/{tab}'. Message:'Missing variables: \"HOST\" '");
    EXPECT_EQ(server.requests().size(), sent);
}

// Goes through the ways to direct traffic: a refused call ends at once with an error, while a
// waiting one is kept and sent when traffic flows again.
TEST_F(Comm, CanRefuseCallsAndBreakThemOff) {
    comm.direct(CommSubsystem::Traffic::IsRefused);
    EXPECT_EQ(call("now")->error(), "CommSubsystem on pause!");
    comm.direct(CommSubsystem::Traffic::Waits);
    const auto held = call("later");
    for (int i = 0; i < 10; i++) root.world().step(1 / 60.0F);
    EXPECT_FALSE(held->isDone());
    comm.direct(CommSubsystem::Traffic::Flows);
    EXPECT_EQ(finish(held)->response(), "fine");
    // Holds back only the first call, so that the second can be answered.
    answer = [this](const std::string& request) {
        while (request.starts_with("GET /1 ") && isHeld) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return ok();
    };
    const auto first = call("1");
    root.world().step(1 / 60.0F);
    comm.breakOff();
    isHeld = false;
    EXPECT_EQ(first->error(), "The call was stopped");
    // Breaking off ends only the calls made before it. A later one goes through without another
    // call to direct.
    EXPECT_EQ(finish(call("2"))->response(), "fine");
}

}  // namespace
}  // namespace pyxa
