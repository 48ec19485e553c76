/*
 * Runs the session's models, commands and timers against a TestServer, with no network and a clock
 * that moves just when a test says so. A test sets server.answer, starts something through get()
 * or execute(), lets time pass with frames() and then looks at the models, the requests the server
 * has recorded and the events list. That list mixes credit changes, VIP tiers and error reports,
 * so their order across these sources can be checked too.
 */
#include <gmock/gmock.h>

#include "app/api/IAnalyticsProvider.h"
#include "app/session/ContextLayer.h"
#include "app/session/LoadingMonitor.h"
#include "app/session/LoginDestinationModel.h"
#include "app/session/PlayerCommands.h"
#include "app/session/PlayerResources.h"
#include "app/session/ResourceParametersModel.h"
#include "app/session/Session.h"
#include "app/session/SessionInfoModel.h"
#include "app/session/StatsService.h"
#include "app/session/TimersManager.h"
#include "app/session/tests/TestServer.h"
#include "core/runtime/Runtime.h"
#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "engine/testing/ExpectErrors.h"
#include "platform/network/CommSubsystem.h"

namespace pyxa {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Session : testing::Test, IAnalyticsProvider {
    // Declared first, so that time stands still before the world and the session are built, and
    // until they are gone.
    StoppedClock clock;
    InjectionContext context;
    TestServer server;
    World world;
    // The Runtime lives in world and is given context, so context has to be declared before world
    // to outlive it.
    Runtime& runtime = world.addRoot("AppRoot").add<Runtime>(context);
    SentParameters settings;
    std::vector<std::string> events;  // signals and reports

    Session() {
        ContextLayer layer(runtime, context);
        layer.add<EnvironmentVariableModel>();
        layer.bind<TestServer, IServerAPI>(server);
        layer.bind<Session, IAnalyticsProvider>(*this);
        addSession(layer, settings);
        layer.start();
        get<CreditsChangedSignal>().addListener<&Session::onCredits>(*this);
        get<VIPTierChangedSignal>().addListener<&Session::onVIPTier>(*this);
    }

    template <class T>
    T& get() {
        return *context.resolve<T>();
    }
    template <class Command>
    std::shared_ptr<CommandExecutionOperation> execute() {
        auto command = get<CommandsExecutor>().execute<Command>(true);
        // A command gets three frames, 0.3 seconds of game time, to finish. One that needs longer
        // fails the test here, but is still returned to the caller.
        frames(3);
        EXPECT_TRUE(command->isDone());
        return command;
    }
    // Moves the clock and the world by the same 100 ms, so ten frames are one second for both.
    void frames(int count) {
        for (int i = 0; i < count; i++) {
            clock.advance(std::chrono::milliseconds(100));
            world.step(0.1F);
        }
    }

    void onCredits(const CreditsChangeArgs& args) {
        events.push_back(std::to_string(args.CreditsDelta) + " " + enumName(args.ChangeType));
    }
    void onVIPTier(const VIPTierChangedArgs& args) { events.push_back(enumName(args.NewVIPTier)); }
    void postErrorEvent(const ErrorAnalyticsData& data) override { events.push_back(data.ErrorMessage); }
};

TEST_F(Session, TheFirstAmountIsNoGain) {
    auto& resources = get<PlayerResources>();
    resources.setCredits(500, ChangeType::Rolling);
    // A change by nothing gives the present amount and raises no signal, which is why events has
    // no entry for it.
    EXPECT_EQ(resources.changeCredits(0, ChangeType::Rolling), 500);
    resources.changeResource(ResourcesKeys::CREDITS, -200, ChangeType::Instant);
    // After a reset the next amount counts as the first again: the 100 is reported as FirstUpdate,
    // although RollingSilent was asked for.
    resources.reset();
    resources.changeCredits(100, ChangeType::RollingSilent);
    EXPECT_THAT(events, ElementsAre("500 FirstUpdate", "-200 Instant", "100 FirstUpdate"));

    // The maximum caps what is set: of 25 balls 20 remain.
    get<PlayerDataModel>().MaxBingoBall = 20;
    resources.setBingoBalls(25, ChangeType::Instant);
    EXPECT_EQ(resources.getBingoBalls(), 20);
}

TEST_F(Session, PointsLeadToTiers) {
    auto& tiers = get<VipTierConfig>();
    EXPECT_THROW(tiers.vipTierFromPoints(0), std::runtime_error);
    get<PlayerResources>().setVIPPoints(50);
    EXPECT_THAT(events, ElementsAre());  // nobody knows the tiers yet

    // Five records for six tiers, so BlackDiamondElite has none of its own. The first bound is 9
    // to show that it isn't used: fewer points are still Sapphire.
    tiers.init({{{9, 0, 0, 0}, {100, 0.25F, 0, 0}, {500, 0, 0, 0}, {1000, 0, 0, 0}, {5000, 0, 0, 0}}});
    using enum VipTier;
    // Each bound belongs to the tier it opens. For 4999 the search starts at index 4, finds 4999 <
    // 5000, steps down to 3, whose bound is 1000, and gives Diamond.
    const std::pair<std::int64_t, VipTier> cases[] = {
        {-1, Sapphire}, {99, Sapphire}, {100, Ruby}, {4999, Diamond}, {5000, BlackDiamond}};
    for (const auto& [points, tier] : cases) EXPECT_EQ(tiers.vipTierFromPoints(points), tier) << points;
    EXPECT_EQ(tiers.pointsOf(Emerald).End, 1000);
    // No tier follows this one in the list, so its end is its own start.
    EXPECT_EQ(tiers.pointsOf(BlackDiamond).End, 5000);
    EXPECT_EQ(tiers.highest(), BlackDiamond);
    EXPECT_EQ(tiers.storeMultiplierFromVipTier(Ruby), 1.25F);
    // Index 5 lies past the list and gets Sapphire's record, whose store bonus is 0, so the
    // multiplier is 1 + 0.
    EXPECT_EQ(tiers.storeMultiplierFromVipTier(BlackDiamondElite), 1);

    // 50 + 50 reaches Ruby's bound of 100. This is the first tier announced, as there were no
    // tiers to compare with when the first 50 were set.
    get<PlayerResources>().changeVIPPoints(50);
    EXPECT_THAT(events, ElementsAre("Ruby"));
}

TEST_F(Session, TheServersAmountsReplaceThoseOfTheDevice) {
    auto& resources = get<PlayerResources>();
    // Neither key is in the reply below. The sync clears huge_gift, which the server no longer
    // lists, but wheel keeps its 3.
    resources.setResource("huge_gift", 2);
    resources.setResource("wheel", 3);
    server.answer = [](const ServerRequest&) {
        return TestServer::accept(R"({"Items":[{"Key":"credits","Value":700},{"Key":"minor_gift","Value":1}]})");
    };
    execute<SyncPlayerResourcesCmd>();
    EXPECT_EQ(resources.getCredits(), 700);
    EXPECT_EQ(resources.getResource("minor_gift"), 1);
    EXPECT_EQ(resources.getResource("huge_gift"), 0);
    EXPECT_EQ(resources.getResource("wheel"), 3);

    ExpectErrors errors;
    // A refused sync must leave the amounts as they were, not clear them.
    server.answer = [](const ServerRequest&) { return TestServer::refuse(); };
    EXPECT_EQ(execute<SyncPlayerResourcesCmd>()->status().ErrorCode, CmdErrorCodes::GET_RESOURCES_FAILED);
    EXPECT_EQ(resources.getCredits(), 700);
}

// Keeps each progress value in order and counts the completions, so that a step back or a second
// end shows up.
struct LoadingScreen {
    std::vector<float> progress;
    int ends = 0;

    explicit LoadingScreen(LoadingState& state) {
        state.progressChanged.add<&LoadingScreen::onProgress>(*this);
        state.completed.add<&LoadingScreen::onCompleted>(*this);
    }
    void onProgress(float value) { progress.push_back(value); }
    void onCompleted() { ends++; }
};

TEST_F(Session, TheGameTellsHowFarItsStartHasCome) {
    server.answer = [](const ServerRequest& request) {
        // The other calls succeed with an empty object, which is enough for their commands to
        // finish and move the loading on.
        if (request.Call.Name != "getVipTierConfig") return TestServer::accept("{}");
        return TestServer::accept(R"({"Items":[{"LowerBound":0},{"LowerBound":100,"HourlyBonus":0.5}]})");
    };
    auto& monitor = get<LoadingMonitor>();
    LoadingScreen screen(*monitor.State);
    execute<FetchPlayerDataCmd>();
    EXPECT_EQ(monitor.getCurrentLoadingStep(), GameCodes::GetPlayerInfo);
    execute<FetchAllPlayerStatsCmd>();
    execute<UpdateVipTierConfigCmd>();
    EXPECT_EQ(get<VipTierConfig>().hourlyMultiplierFromVipTier(VipTier::Ruby), 1.5F);
    execute<SyncPlayerResourcesCmd>();
    monitor.setNewLoadingStep(GameCodes::Complete);
    // Progress stands for the step reached and not for the number of commands run. It can
    // therefore fall, as from 9/13 to 5/13 here, where the commands run in an order of the test's
    // own.
    EXPECT_THAT(screen.progress, ElementsAre(8 / 13.F, 9 / 13.F, 5 / 13.F, 1));

    // Data that is fetched again after the start must neither take the loading back to an earlier
    // step nor raise completed a second time.
    execute<UpdateAllPlayerInfoCmd>();  // another account was linked
    EXPECT_EQ(screen.ends, 1);
    EXPECT_EQ(monitor.getCurrentLoadingStep(), GameCodes::Complete);
}

TEST_F(Session, AParameterOfAWrongTypeIsReportedOnceAndKeepsItsDefault) {
    auto& model = get<ResourceParametersModel>();
    model.mergeParameters({{"slot.big_win_level", "twenty"}, {"slot.super_win_level", "30"}, {"ads_enabled", "false"}});
    model.mergeParameters({{"slot.big_win_level", "many"}, {"only.here", "7"}, {"player.default_bet_pct", "nan"}});
    // Wrong values are gathered while merging and held back until reportErrors().
    EXPECT_THAT(events, ElementsAre());
    model.reportErrors();
    // Two reports for three wrong values: slot.big_win_level is reported with its first one,
    // twenty, and the later many adds nothing.
    EXPECT_THAT(events, ElementsAre(HasSubstr("Value [twenty] try parse as [Int32]. Will be used default value [15]"),
                                    HasSubstr("Value [nan]")));

    ResourceParametersModel& parameters = model;
    EXPECT_EQ(parameters.getResourceParameters<std::int32_t>("slot.big_win_level"), 15);
    EXPECT_EQ(parameters.getResourceParameters<std::int32_t>("slot.super_win_level"), 30);
    EXPECT_FALSE(parameters.getResourceParameters<bool>("ads_enabled"));
    // Standard float parsing accepts nan, but here it counts as a wrong value, so the default of 1
    // stays.
    EXPECT_EQ(parameters.getResourceParameters<float>("player.default_bet_pct"), 1.0F);
    EXPECT_EQ(parameters.getResourceParameters<std::int64_t>("only.here"), 7);
    // Reading a parameter that fell back to its default doesn't report it again.
    EXPECT_EQ(events.size(), 2);
}

TEST_F(Session, AReliableSenderInsistsOnTheNewestValue) {
    ExpectErrors errors;
    auto& stats = get<IStatsService>();
    stats.setStat("collected", 4);
    auto& sender = stats.getReliableSender("Machine099");
    EXPECT_EQ(&sender, &stats.getReliableSender("Machine099"));
    // Reads succeed and still give 4, while posts get an empty reply, which TestServer turns into
    // a lost connection.
    server.answer = [](const ServerRequest& request) {
        return request.Call.Name == "getStats" ? TestServer::accept(R"({"Items":[{"Key":"collected","Value":4}]})")
                                               : "";
    };
    sender.postStat("collected", POSTStatOperation::incr, 1);
    frames(12);
    // The server's 4 arrives while the increment to 5 is still unconfirmed, and must not overwrite
    // it.
    execute<FetchAllPlayerStatsCmd>();
    sender.postStat("collected", POSTStatOperation::incr, 2);
    EXPECT_TRUE(sender.isBusy());
    // 4 + 1 + 2. Had the fetched 4 won, this would be 6.
    EXPECT_EQ(stats.getStat("collected"), 7);
    server.answer = [](const ServerRequest&) { return TestServer::accept(); };
    frames(15);
    EXPECT_FALSE(sender.isBusy());
    // The total is sent, not the increments. Setting 7 gives the right result whether or not the
    // server booked a post whose reply was lost, where a repeated incr could count twice.
    EXPECT_EQ(server.requests.back().Body, R"({"Action":"set","Value":7})");
    // Three posts in the 30 frames, or three seconds, since the first: a lost connection isn't
    // answered with a new try in each frame.
    EXPECT_EQ(server.count("postStat"), 3);
}

TEST_F(Session, StatisticsAtHandAreNotAskedFor) {
    server.answer = [](const ServerRequest& request) {
        EXPECT_EQ(request.Variables.at("stat_keys"), "a,b");
        return TestServer::accept(R"({"Items":[{"Key":"a","Value":1},{"Key":"b","Value":2}]})");
    };
    auto& stats = get<IStatsService>();
    stats.setStat("a", 5);
    stats.getStats({"a"}, false);
    EXPECT_EQ(server.requests.size(), 0);
    // One missing key is enough to ask for both, as stat_keys shows. The reply then replaces the 5
    // that was at hand for a with the server's 1.
    const auto both = stats.getStats({"a", "b"}, false);
    frames(1);
    EXPECT_EQ(both->result().at("b"), 2);
    EXPECT_EQ(stats.getStat("a"), 1);
}

struct Countdown {
    std::vector<int> seconds;
    int ends = 0;
    void onElapsed(std::int32_t left) { seconds.push_back(left); }
    void onFinished() { ends++; }
};

TEST_F(Session, CountdownsFollowTheServersClock) {
    std::int64_t serverTime = 1'000'000;
    server.answer = [&](const ServerRequest&) {
        return TestServer::accept(R"({"ServerTime":)" + std::to_string(serverTime) + "}");
    };
    Countdown countdown;
    // The timer gets the time left and the server time at which it ends, both in milliseconds.
    // Seconds are rounded down: 12'999 ms show as 12.
    const auto timer = get<TimersManager>().createNewTimer(12'999, 1'012'000, TimeCheatType::None);
    timer->OnTimerElapsed.add<&Countdown::onElapsed>(countdown);
    timer->OnTimerFinished.add<&Countdown::onFinished>(countdown);
    EXPECT_EQ(timer->remainingSeconds(), 12);
    // About ten billion seconds are more than the std::int32_t of OnTimerElapsed can hold. The
    // value must stay huge and not wrap to a small or negative one.
    const auto endless = get<TimersManager>().createNewTimer(9'999'999'999'999, 9'999'999'999'999, {});
    EXPECT_GT(endless->remainingSeconds(), 1'000'000'000);
    frames(10);
    EXPECT_EQ(timer->remainingSeconds(), 11);
    EXPECT_EQ(server.count("getTime"), 0);
    // By the server 1'012'000 - 1'009'000 leaves 3 seconds, where the device's own count would
    // still show 10 after the next ten frames.
    serverTime = 1'009'000;  // the device was slow
    frames(10);
    EXPECT_EQ(server.count("getTime"), 1);
    EXPECT_LE(timer->remainingSeconds(), 3);
    frames(40);
    EXPECT_EQ(countdown.ends, 1);
    EXPECT_EQ(countdown.seconds.back(), 0);
    EXPECT_EQ(server.count("getTime"), 1);
}

// Thirty frames of a quick computer take exactly half a second.
TEST_F(Session, EachSecondOfACountdownLastsASecond) {
    Countdown countdown;
    const auto timer = get<TimersManager>().createNewTimer(60'000, 1'060'000, TimeCheatType::None);
    timer->OnTimerElapsed.add<&Countdown::onElapsed>(countdown);
    for (std::size_t seconds = 1; seconds <= 10; seconds++) {
        // The first half second takes 60'000 ms to 59'500, which shows as 59 and is reported. The
        // second takes it to exactly 59'000, still 59, so nothing may be added. A rounding error
        // at these borders would skip or repeat a second.
        get<TimersManager>().tickMS(500);
        EXPECT_EQ(countdown.seconds.size(), seconds);
        get<TimersManager>().tickMS(500);
        EXPECT_EQ(countdown.seconds.size(), seconds);
    }
}

TEST_F(Session, NobodyWaitsLongerWhenTheClockIsSetBack) {
    std::int64_t serverTime = 1'000'000'000;
    bool isSessionOver = true;
    server.answer = [&](const ServerRequest&) {
        if (isSessionOver) return TestServer::refuse();
        return TestServer::accept(R"({"ServerTime":)" + std::to_string(serverTime) + "}");
    };
    struct Bonus {
        int asked = 0;
        void sync() { asked++; }
    } bonus;
    get<TimersManager>().OnSetBack.add<&Bonus::sync>(bonus);
    const auto timer = get<TimersManager>().createNewTimer(3'600'000, serverTime + 3'600'000, TimeCheatType::None);
    frames(10);
    EXPECT_EQ(server.count("getTime"), 0);
    // Server and device go back a day together. The timer's end now lies 25 hours ahead of the
    // server's time, yet the player must not wait longer than the hour first promised.
    serverTime -= 24 * 3'600'000;
    clock.setDevice(Clock::utcNow() - std::chrono::hours(24));
    {
        const ExpectErrors errors;
        frames(20);
    }
    EXPECT_EQ(server.count("getTime"), 1);
    // The refused request has left the question open. It is asked again within these twelve
    // seconds, and just then is the set-back announced to the bonus.
    isSessionOver = false;
    frames(120);
    EXPECT_EQ(server.count("getTime"), 2);
    EXPECT_EQ(bonus.asked, 1);
    EXPECT_LE(timer->remainingSeconds(), 3600);
    frames(1000);
    // 100 seconds have passed and the clock goes back by 60, so the server's time is 40 seconds
    // further on. The countdown has run for about 115 seconds by then, so the set-back doesn't
    // lift it above its first length, and comparing with that length alone would miss it.
    serverTime += 100'000 - 60'000;
    clock.setDevice(Clock::utcNow() - std::chrono::minutes(1));
    frames(20);
    EXPECT_EQ(bonus.asked, 2) << "also by less than the countdown has run";
}

TEST_F(Session, ThePlayerBeginsWhereALinkOrTheLastVisitLeads) {
    const std::vector<WorldData> worlds = {
        {.ID = "airport"}, {.ID = "downtown", .Locked = true, .Featured = true}, {.ID = "harbour", .Locked = true}};
    get<ResourceParametersModel>().mergeParameters({{"player.last_visited_world", "true"}});
    // The last world is kept as a hash in a statistic. Were the hash to change, stored visits
    // would no longer match their worlds, so two results are pinned here.
    EXPECT_EQ(stableStringHash(""), 371857150);
    EXPECT_EQ(stableStringHash("abc"), 1099313834);

    const struct {
        std::string visited;
        std::optional<LoginDestinationModel::Destination> linked;
        bool needsTutorial;
        std::string world, slot;
    } cases[] = {
        {"downtown", std::nullopt, false, "downtown", ""},
        {"harbour", std::nullopt, false, "", ""},
        {"downtown", std::nullopt, true, "", ""},
        {"downtown", {{"airport", "Machine001"}}, true, "airport", "Machine001"},
    };
    // A locked world is chosen when it is featured, as downtown is, but harbour is not. A pending
    // tutorial overrides the last visit, and a link overrides both.
    for (const auto& each : cases) {
        get<IStatsService>().setStat("last_visited_world", stableStringHash(each.visited));
        // A new model for each case, so that no earlier choice carries over.
        LoginDestinationModel model;
        get<Injector>().inject(model);
        const auto& destination = model.choose(worlds, each.linked, each.needsTutorial);
        EXPECT_EQ(destination.WorldID, each.world);
        EXPECT_EQ(destination.SlotID, each.slot);
    }
    get<ResourceParametersModel>().mergeParameters({{"player.last_visited_world", "false"}});
}

TEST_F(Session, TheTokenTellsTheSession) {
    auto& session = get<SessionInfoModel>();
    session.setSessionToken("eyJTSUQiOiJhYmMiLCJQSUQiOiIxIn0=");  // {"SID":"abc","PID":"1"}
    EXPECT_EQ(session.sessionId(), "abc");
    // The token also goes into the STOKEN variable, so both places have to change together.
    EXPECT_EQ(get<EnvironmentVariableModel>().Variables.at("STOKEN"), session.sessionToken());
    ExpectErrors errors;
    session.setSessionToken("plain");
    EXPECT_EQ(session.sessionId(), "");
    // Exactly one error is logged for a token that can't be read, and it must not contain the
    // token itself, which would otherwise end up in the log.
    EXPECT_THAT(errors.lines(), ElementsAre(testing::Not(HasSubstr("plain"))));
}

TEST_F(Session, APictureChangesOnlyWhenTheServerAgrees) {
    auto& player = get<PlayerDataModel>();
    server.answer = [](const ServerRequest&) { return TestServer::refuse(); };
    {
        ExpectErrors errors;
        // The picture is asked for by signal. The model may take the new index just after the
        // server has accepted it, so a refusal leaves 0.
        get<PostIconIndexSignal>().dispatch({4});
        frames(3);
        EXPECT_EQ(player.IconIndex, 0);
    }
    server.answer = [](const ServerRequest&) { return TestServer::accept(); };
    get<PostIconIndexSignal>().dispatch({4});
    frames(3);
    EXPECT_EQ(player.IconIndex, 4);
}

}  // namespace
}  // namespace pyxa
