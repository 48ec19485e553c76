/*
 * Plays games on a fixture that wires the session and slot services into one context, with a
 * TestServer behind them, and checks what they send, signal and store. A typical test sets
 * server.answer, calls play, which begins and ends a game at once, then frames, so that replies
 * and commands get their turn, and finally reads balances, signals or requests. Holding the
 * server's replies imitates a slow network. Small witness structs write signals down so that their
 * order can be compared. Tests on the fixture each get a new one, so its members carry nothing
 * over.
 */
#include <gmock/gmock.h>

#include <map>

#include "app/api/IAnalyticsProvider.h"
#include "app/api/records/Progression.h"
#include "app/session/IStatsService.h"
#include "app/session/PlayerSignals.h"
#include "app/session/ResourceParametersModel.h"
#include "app/session/StatsKeys.h"
#include "app/session/tests/TestServer.h"
#include "engine/base/Format.h"
#include "engine/testing/ExpectErrors.h"
#include "engine/testing/TemporaryFolder.h"
#include "slots/services/AlternativeRTPSubsystem.h"
#include "slots/services/IGiftSubSystem.h"
#include "slots/services/IMiniChallengeSubsystem.h"
#include "slots/services/ISlotProgressService.h"
#include "slots/services/ISlotSubsystem.h"
#include "slots/services/IWagerRequestsSender.h"
#include "slots/services/LevelCommands.h"
#include "slots/services/OverrideBetsDataModel.h"
#include "slots/services/ScriptedSpinsSubsystem.h"
#include "slots/services/ScriptedWinsSubSystem.h"
#include "slots/services/SlotCommands.h"
#include "slots/services/SlotWinReactionsSubsystem.h"
#include "slots/services/tests/TestPlayer.h"

namespace pyxa {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// A player at a machine, with a server that answers as the test says.
struct Slots : testing::Test, IAnalyticsProvider, IGiftSubSystem {
    // Members are built from top to bottom and destroyed in reverse. context must come before
    // runtime, which is built with it, and world is torn down while machine, secrets, server and
    // context, which the constructor hands to its services, still exist.
    InjectionContext context;
    TestServer server;
    SharedSecrets secrets{.WagerSalt = "salt", .WAGER_ENCRYPTION_COUNTER = 100};
    TestMachine machine;
    engine::TemporaryFolder folder;
    World world;
    Runtime& runtime = world.addRoot("AppRoot").add<Runtime>(context);
    SentParameters settings;
    // Errors, scripted wins and claimed gifts all go into this one list, and Celebration adds big
    // wins to it, so a test can check the order across these sources.
    std::vector<std::string> events;
    std::function<void()> closeGift;

    Slots() {
        // The bindings have to be in the layer before it starts, and get is used only after that.
        // The credits are set here, before a test can attach a witness, so they don't show up
        // among the changes that it records.
        ContextLayer layer(runtime, context);
        layer.add<EnvironmentVariableModel>();
        layer.bind<TestServer, IServerAPI>(server);
        layer.bind<Slots, IAnalyticsProvider, IGiftSubSystem>(*this);
        layer.bind(secrets);
        addSession(layer, settings);
        addSlotServices(layer, folder.path);
        layer.start();
        get<ResourceParametersModel>().mergeParameters({});
        get<PlayerResources>().setCredits(100'000, ChangeType::Instant);
        get<ISlotServiceCommon>().activateSlot(machine);
    }
    void postErrorEvent(const ErrorAnalyticsData& data) override { events.push_back(data.ErrorTitle); }
    void postScriptedWinsEvent(const ScriptedWinsData& data) override {
        events.push_back(data.SpinId + " " + std::to_string(data.ScriptedSpinWinCount));
    }
    void claimGift(ClaimGiftSignalArgs args) override {
        events.push_back(args.GiftKey);
        closeGift = args.CloseCallback;
    }

    template <class T>
    T& get() {
        return *context.resolve<T>();
    }
    std::int64_t credits() { return get<PlayerResources>().getCredits(); }
    void frames(int count) {
        // Ten frames are one second of game time. Whatever takes several frames, such as a reply
        // or a command, needs at least as many here, or the test reads the state too early.
        for (int i = 0; i < count; i++) world.step(0.1F);
    }
    // Runs a whole game without a single frame in between, so several calls in a row pile up games
    // before the replies to them are handled. The bet goes to the machine as well as to the
    // result, so that both agree when the game begins.
    std::shared_ptr<ISlotGameResult> play(std::int64_t bet, std::int64_t win, std::int64_t surcharge = 0) {
        auto result = std::make_shared<ISlotGameResult>();
        result->Surcharge = surcharge;
        result->Wager = machine.wager = bet;
        result->TotalWin = win;
        get<ISlotGameDelegate>().beginGame(result);
        get<ISlotGameDelegate>().endGame();
        return result;
    }
    void evaluate(SlotGameState state = SlotGameState::Evaluate) {
        get<SlotGameStateChangedSignal>().dispatch({.Item = &machine, .CurrentState = state});
    }
};

// Notes what a game tells the others, in its order.
struct Witness {
    Slots& slots;
    std::vector<std::string> told;

    // Has to be built before the game that it watches. The five listeners share one list, so the
    // order in told is the order in which the services notify, not the order of subscription here.
    explicit Witness(Slots& slots) : slots(slots) {
        slots.get<SlotGameBeginSignal>().addListener<&Witness::onBegin>(*this);
        slots.get<ISlotServiceCommon>().onSlotGameBegin.add<&Witness::onCallback>(*this);
        slots.get<CreditsChangedSignal>().addListener<&Witness::onCredits>(*this);
        slots.get<MiniChallengeTrackSignal>().addListener<&Witness::onTrack>(*this);
        slots.get<SlotGameEndSignal>().addListener<&Witness::onEnd>(*this);
    }
    void onBegin(const SlotGameBeginSignalArgs&) { told.emplace_back("begin"); }
    void onCallback(std::int64_t, bool) { told.emplace_back("callback"); }
    void onCredits(const CreditsChangeArgs& args) { told.push_back(std::to_string(args.CreditsDelta)); }
    void onTrack(const MiniChallengeTrackData& data) { told.push_back(enumName(data.Type)); }
    void onEnd(const SlotGamePlaySignalArgs&) { told.emplace_back("end"); }
};

// The bet leaves the balance after the begin signal and callback but before the win comes in, and
// what a win tracks follows the end signal. The sum is 100'000 - 100 + 1500 = 101'400, and the
// game earns as many xp as it bet.
TEST_F(Slots, AGameTakesItsBetAndPaysItsWin) {
    Witness witness(*this);
    play(100, 1500);
    EXPECT_THAT(witness.told,
                ElementsAre("begin", "callback", "-100", "Spin_above_count", "Bet_amount", "Spin_count", "1500", "end",
                            "Consecutive_win", "Win_amount", "Win_count", "Single_win", "Big_win_count"));
    EXPECT_EQ(credits(), 101'400);
    EXPECT_EQ(get<LevelConfigSubsystem>().xp(), 100);
    EXPECT_EQ(get<IStatsService>().getStat("wager_count"), 1);
    EXPECT_FALSE(get<ISlotServiceCommon>().isInPlay());

    using enum SlotWinTier;
    // With a bet of 100 the tiers begin at 15, 25 and 50 times the bet: 1499 is still None and
    // 1500 is Big. Super and Mega wins also collect a gift_win, while a Big one doesn't.
    const struct {
        std::int64_t win;
        SlotWinTier tier;
        std::vector<std::string> collectables;
    } cases[] = {{0, None, {}},
                 {1499, None, {}},
                 {1500, Big, {"big_win"}},
                 {2500, Super, {"super_win", "gift_win"}},
                 {5000, Mega, {"mega_win", "gift_win"}}};
    for (const auto& each : cases) {
        const auto result = play(100, each.win);
        EXPECT_EQ(result->TotalWinTier, each.tier) << each.win;
        EXPECT_EQ(result->Collectables, each.collectables) << each.win;
    }
    // The same 5000 was Mega without a surcharge. Here the game costs 100 + 9900 = 10'000, twice
    // what it won, so it has no tier.
    EXPECT_EQ(play(100, 5000, 9900)->TotalWinTier, None) << "it has cost more than it won";
}

TEST_F(Slots, KnowsWhichBetsMayBeMade) {
    auto& service = get<ISlotServiceCommon>();
    // Of these two overrides only the one whose key starts with s:: shows any effect: Machine145
    // gets 300 and 900, while Machine001 keeps the common steps instead of 1 and 2.
    get<OverrideBetsDataModel>().updateBetsDenomination({{"s::Machine145", {300, 900}}, {"Machine001", {1, 2}}});
    get<ISlotSubsystem>().setBetsSteps({100, 500, 1000, 5000});
    get<ISlotSubsystem>().updateCommonWagerMinValue(100);
    get<GlobalBenefitsData>().MaxBet = 1000;
    // The steps go up to 5000, but MaxBet cuts the highest allowed wager to 1000. The list of
    // steps itself stays whole.
    EXPECT_EQ(service.maxWager(), 1000);
    EXPECT_THAT(service.getBetsSteps("Machine001"), ElementsAre(100, 500, 1000, 5000));

    TestMachine other;
    other.id = "Machine145";
    service.activateSlot(other);
    EXPECT_EQ(service.minWager(), 300);
    EXPECT_EQ(service.maxWager(), 900);
    // A bet may use up the balance to the last coin, so the limit is the balance itself and one
    // coin more is refused.
    EXPECT_TRUE(service.canWager(credits()));
    EXPECT_FALSE(service.canWager(credits() + 1));
}

// Each time that the game starts it knows of the bet what the server has kept.
TEST(PlayersBet, RisesWithTheCoinsUntilThePlayerChoosesOne) {
    // Each call of betOf needs a fresh set of services to imitate a new start, so the fixture is
    // built by hand. testing::Test leaves TestBody abstract, hence the empty one.
    struct Evening : Slots {
        void TestBody() override {}
    };
    std::map<std::string, std::int64_t> kept{{StatsKeys::CHOSEN_BET, 0}, {StatsKeys::IS_BET_OWN, 0}};
    const auto betOf = [&](std::int64_t proposed, std::int64_t chosen) {
        Evening evening;
        auto& stats = evening.get<IStatsService>();
        // The kept stats must be in place before the bet is proposed, as the proposal is weighed
        // against them. After the choice they are read back for the next start, while the returned
        // bet is the one from before the choice.
        for (const auto& [key, value] : kept) stats.setStat(key, value);
        auto& service = evening.get<ISlotServiceCommon>();
        service.proposeWager(proposed);
        const std::int64_t bet = service.nextWager();
        if (chosen > 0) service.chooseWager(chosen);
        for (auto& [key, value] : kept) value = stats.getStat(key);
        return bet;
    };
    EXPECT_EQ(betOf(500, 0), 500);
    EXPECT_EQ(betOf(1000, 0), 1000);
    // A proposal of 500 doesn't lower the 1000 kept from before. The player then chooses 100, and
    // from that point even a proposal of 1000 leaves the bet at 100.
    EXPECT_EQ(betOf(500, 100), 1000) << "it never falls so";
    EXPECT_EQ(betOf(1000, 0), 100) << "this one is the player's own";
}

TEST_F(Slots, AMachineOpensAtTheBetOfWhatItHasGathered) {
    get<ISlotSubsystem>().setBetsSteps({100, 500, 1000, 5000});
    auto& service = get<ISlotServiceCommon>();
    // Leaves the machine and enters it again with another gathered bet, since the opening bet is
    // settled on activation. The machine's wager then shows what the service has set.
    const auto betAt = [&](std::optional<std::int64_t> gathered) {
        service.deactivateSlot(machine);
        machine.gathered = gathered;
        service.activateSlot(machine);
        return machine.wager;
    };
    service.proposeWager(1000);
    EXPECT_EQ(betAt(std::nullopt), 1000);
    // The gathered bet is used when it is one of the steps, not below the common minimum and not
    // above the usual bet. With a usual bet of 1000 this holds for 500, but not for 250, 5000 or,
    // once the minimum is 500, for 100.
    EXPECT_EQ(betAt(500), 500) << "the bet has risen since";
    EXPECT_EQ(betAt(250), 1000) << "the casino takes no such bets any more";
    EXPECT_EQ(betAt(5000), 1000) << "nobody is led to higher ones";
    get<ISlotSubsystem>().updateCommonWagerMinValue(500);
    EXPECT_EQ(betAt(100), 1000) << "this world takes no such small ones";
    get<ISlotSubsystem>().updateCommonWagerMinValue(100);
    betAt(500);
    // A proposal during play leaves the open machine at 500 and shows only at the next activation.
    // There a gathered 100 gives way to the usual 5000, though 500 was kept beside a usual 1000.
    service.proposeWager(5000);
    EXPECT_EQ(machine.wager, 500) << "a new world opens meanwhile";
    EXPECT_EQ(betAt(100), 5000) << "which was much for a newcomer";

    // With 499 coins the gathered 500 can't be paid, so a lowered wager of 100 goes before it.
    // When the credits rise to 50'000 the open machine returns to 500 by itself, without a new
    // activation.
    get<PlayerResources>().setCredits(499, ChangeType::Instant);
    service.lowerWager();
    EXPECT_TRUE(service.isWagerLowered());
    EXPECT_EQ(betAt(500), 100) << "which they can't pay";
    get<PlayerResources>().setCredits(50'000, ChangeType::Instant);
    EXPECT_EQ(machine.wager, 500) << "they can again, and others take 1000";

    service.chooseWager(1000);
    EXPECT_FALSE(service.isWagerLowered());
    EXPECT_EQ(betAt(500), 1000) << "the player has chosen this one";
}

TEST_F(Slots, PlayersChooseForAMachineAloneBetweenWhatItHasGatheredAndTheirUsualBet) {
    get<ISlotSubsystem>().setBetsSteps({100, 500, 1000, 5000});
    auto& service = get<ISlotServiceCommon>();
    const struct {
        std::optional<std::int64_t> gathered;
        std::vector<std::int64_t> steps;
        std::int64_t elsewhere;
        bool isOwn;
    } cases[] = {
        {500, {1000, 500}, 1000, false},         // up and back
        {500, {100, 500}, 1000, false},          // down and back
        {500, {1000, 5000, 1000}, 1000, false},  // too far, and back
        {500, {1000, 5000}, 5000, true},        {500, {100}, 100, true}, {std::nullopt, {500}, 500, true},
    };
    for (const auto& [gathered, steps, elsewhere, isOwn] : cases) {
        SCOPED_TRACE(testing::PrintToString(steps));
        // The cases share one fixture, so both stats go back to a usual bet of 1000 that nobody
        // has chosen. Without this, the own bet of one case would carry into the next.
        get<IStatsService>().setStat(StatsKeys::CHOSEN_BET, 1000);
        get<IStatsService>().setStat(StatsKeys::IS_BET_OWN, 0);
        machine.gathered = gathered;
        service.activateSlot(machine);
        for (const std::int64_t bet : steps) service.chooseWager(bet);
        EXPECT_EQ(service.nextWager(), elsewhere);
        EXPECT_EQ(get<IStatsService>().getStat(StatsKeys::IS_BET_OWN), isOwn);
    }
}

TEST_F(Slots, OnlyThePlayerANewWorldAndAnEmptyPurseChangeTheBet) {
    get<ISlotSubsystem>().setBetsSteps({100, 500, 1000, 5000});
    auto& service = get<ISlotServiceCommon>();
    const auto determineBets = [&](std::int64_t balance) {
        get<PlayerResources>().setCredits(balance, ChangeType::Instant);
        const auto command = get<CommandsExecutor>().execute<DetermineBetsCmd>(true);
        frames(3);
        EXPECT_TRUE(command->isDone() && !command->isError());
        return machine.wager;
    };
    const auto enterAnother = [&] {
        service.deactivateSlot(machine);
        // Clears the bet of the last visit, so that the returned value can only come from the new
        // activation.
        machine.wager = 0;
        service.activateSlot(machine);
        return machine.wager;
    };
    server.answer = [](const ServerRequest&) {
        return TestServer::accept(R"({"SlotBets":[{"SlotID":"s::Machine145","BetLevels":[7,8]}]})");
    };
    // The three balances run in this order on purpose: the bet starts at 500, rises to 1000 with
    // 60'000 coins and stays there with 20'000. The same reply also brings the steps of
    // Machine145, which are asked for here without the s:: of the key.
    EXPECT_EQ(determineBets(50'000), 500) << "by what a new player has";
    EXPECT_THAT(service.getBetsSteps("Machine145"), ElementsAre(7, 8));
    EXPECT_EQ(determineBets(60'000), 1000) << "in a new world";
    EXPECT_EQ(determineBets(20'000), 1000) << "which lowers none";

    service.chooseWager(5000);
    EXPECT_EQ(enterAnother(), 5000);
    get<PlayerResources>().setCredits(499, ChangeType::Instant);
    EXPECT_EQ(service.lowerWager(), 100) << "though they have more, only this one is low enough";
    // 9'900 coins pay for 19 games at 500 but only 9 at 1000, and the lowered bet is 500. It also
    // holds for the next machine, although the player has chosen 5000.
    get<PlayerResources>().setCredits(9'900, ChangeType::Instant);
    EXPECT_EQ(service.lowerWager(), 500) << "which lasts for some games";
    EXPECT_EQ(enterAnother(), 500);
    // The way back up is checked at its edge: 250'000 coins are exactly fifty bets of 5000, and
    // one coin less brings the machine only to 1000. The change of credits alone raises the bet.
    get<PlayerResources>().setCredits(249'999, ChangeType::Instant);
    EXPECT_EQ(machine.wager, 1000) << "nearer to the chosen one";
    get<PlayerResources>().setCredits(250'000, ChangeType::Instant);
    EXPECT_EQ(machine.wager, 5000) << "it comes back with the coins";
    get<PlayerResources>().setCredits(99, ChangeType::Instant);
    // Zero means that there is no bet to fall back on. 99 coins can't pay the lowest step, and
    // later 499 coins could pay 100, but the minimum of 500 rules it out.
    EXPECT_EQ(service.lowerWager(), 0);
    get<PlayerResources>().setCredits(499, ChangeType::Instant);
    get<ISlotSubsystem>().updateCommonWagerMinValue(500);
    EXPECT_EQ(service.lowerWager(), 0) << "this world has no lower one";
}

TEST_F(Slots, WhoNeedsTheMachineToRestHoldsALock) {
    auto& service = get<ISlotServiceCommon>();
    // A release without a lock must not count below zero. If it did, the lock taken next would
    // only bring the count back to zero and the machine would spin on.
    service.decAutospinLocker();
    service.incAutospinLocker();
    EXPECT_FALSE(service.canAutoSpinNow());
    service.decAutospinLocker();
    EXPECT_TRUE(service.canAutoSpinNow());
    // Cancelling blocks auto spin even with no lock held, and starting the mode again lifts it.
    service.cancelAutospinMode();
    EXPECT_TRUE(service.isAutoSpinCanceled());
    EXPECT_FALSE(service.canAutoSpinNow());
    service.startAutospinMode();
    EXPECT_TRUE(service.canAutoSpinNow());
}

TEST_F(Slots, TheSpaceBarPlaysOnceTheMachineIsOpen) {
    auto& spaceBar = get<SpaceBarSignal>();
    // A press before the machine is open is lost: neither opening it nor letting go of the key
    // makes up for it. The next press plays.
    spaceBar.dispatch({true});
    get<SlotGameEnteredSignal>().dispatch({&machine});
    spaceBar.dispatch({false});
    EXPECT_THAT(machine.calls, ElementsAre());
    spaceBar.dispatch({true});
    EXPECT_THAT(machine.calls, ElementsAre("play"));
}

TEST_F(Slots, AHeldSpaceBarWaitsForWhatAutoSpinWaitsFor) {
    auto& spaceBar = get<SpaceBarSignal>();
    get<SlotGameEnteredSignal>().dispatch({&machine});
    get<ISlotServiceCommon>().incAutospinLocker();
    spaceBar.dispatch({true});
    EXPECT_THAT(machine.calls, ElementsAre("play")) << "whoever presses it wants to play";
    // Another true without a false in between means that the key is still held. The first press
    // plays in spite of the lock, but repeats obey it. The list of calls is never cleared, so each
    // expectation shows the whole history.
    spaceBar.dispatch({true});
    EXPECT_THAT(machine.calls, ElementsAre("play"));
    get<ISlotServiceCommon>().decAutospinLocker();
    spaceBar.dispatch({true});
    EXPECT_THAT(machine.calls, ElementsAre("play", "play"));
    machine.isAtRest = false;
    spaceBar.dispatch({true});
    // The first repeat after the machine comes to rest is passed over, and only the one after it
    // plays. That gap lets others act between two games of a held key.
    machine.isAtRest = true;
    spaceBar.dispatch({true});
    EXPECT_THAT(machine.calls, ElementsAre("play", "play")) << "what waits for the end of a game has its turn";
    spaceBar.dispatch({true});
    EXPECT_THAT(machine.calls, ElementsAre("play", "play", "play"));
}

// The way of finished games to the server, where it doesn't simply succeed.

struct Locker {
    int shown = 0, hidden = 0;
    void onLock(const UILockingOperationArgs& args) { args.IsShow ? shown++ : hidden++; }
};

TEST_F(Slots, APlayerWhoOutrunsTheNetworkWaitsForIt) {
    Locker locker;
    get<UILockingOperationSignal>().addListener<&Locker::onLock>(locker);
    server.isHeld = true;
    for (int game = 0; game < 13; game++) {
        // The check comes before each game, so auto spin is still allowed with 10 unanswered games
        // and stops at 11. play doesn't ask, and the two games beyond the limit are accepted and
        // posted too. The lock is shown once, not once per game.
        EXPECT_EQ(get<ISlotServiceCommon>().canAutoSpinNow(), game < 11);
        play(100, 0);
    }
    EXPECT_EQ(locker.shown, 1);
    server.isHeld = false;
    server.release();
    frames(30);
    EXPECT_EQ(locker.hidden, 1);
    EXPECT_TRUE(get<ISlotServiceCommon>().canAutoSpinNow());
    EXPECT_EQ(server.count("postWager"), 13);
}

struct Reboots {
    int count = 0;
    void onReboot() { count++; }
};

TEST_F(Slots, ACounterThatTheServerHasLeftBehindCatchesUp) {
    ExpectErrors errors;
    Reboots reboots;
    get<RebootSignal>().addListener<&Reboots::onReboot>(reboots);
    int refusals = 3;
    server.answer = [&](const ServerRequest&) {
        // The count is captured by reference, so the test can make the same server refuse again
        // later by raising it.
        return refusals-- > 0 ? TestServer::refuse(ResponseCodes::ErrorCheat) : TestServer::accept();
    };
    play(100, 0);
    frames(10);
    EXPECT_FALSE(get<IWagerRequestsSender>().hasPendingOrActiveRequests());
    WagerRequestData wager;
    wager.Bet = 100;
    // The counter starts at 100 and moves on by one with each refusal: 100, 101 and 102 are
    // refused, and the fourth request carries a checksum made with 103.
    EXPECT_THAT(*server.requests.back().Body, HasSubstr(wager.checksumFor("103", "salt")));
    EXPECT_EQ(reboots.count, 0);

    refusals = 100;
    play(100, 0);
    frames(20);
    EXPECT_EQ(reboots.count, 1);
    // Four requests belong to the first game and six to the second. After the sixth refusal the
    // sender gives up with one reboot, and the wager stays pending instead of being dropped.
    EXPECT_EQ(server.count("postWager"), 4 + 6);
    EXPECT_TRUE(get<IWagerRequestsSender>().hasPendingOrActiveRequests());
}

TEST_F(Slots, AfterAnAbusiveBetTheServersBalanceCounts) {
    ExpectErrors errors;
    server.isHeld = true;
    play(100, 0);
    play(100, 700);  // the server doesn't know of it yet
    auto open = std::make_shared<ISlotGameResult>();
    open->Wager = 50;
    get<ISlotGameDelegate>().beginGame(open);
    server.answer = [](const ServerRequest& request) {
        // Only the first game has won nothing, so only its request matches and is answered with
        // the server's balance. The game with a prize of 700 is accepted.
        return request.Body->find(R"("Prize":0)") == std::string::npos
                   ? TestServer::accept()
                   : R"({"Success":false,"Code":1113,"Value":12000})";
    };
    server.isHeld = false;
    server.release();
    frames(10);
    // The server's 12'000 replaces the balance, and then what it can't know yet is applied again:
    // 700 - 100 = 600 from the second game and the bet of 50 from the open one. The refused bet of
    // 100 isn't taken off a second time.
    EXPECT_EQ(credits(), 12'000 + 600 - 50);
    EXPECT_EQ(server.count("postWager"), 2);
}

TEST_F(Slots, GamesOutliveTheirSession) {
    ExpectErrors errors;
    auto& session = get<SessionInfoModel>();
    session.setSessionToken("e30=");
    server.answer = [&](const ServerRequest&) {
        return session.sessionToken() == "e30=" ? TestServer::refuse(1201) : TestServer::accept();
    };
    for (int game = 0; game < 12; game++) play(100, 0);
    frames(30);
    // The refusal for the session stops the queue after one request, so the other games aren't
    // sent in vain. The refused game stays in it: after the new token all 12 go out, which makes 1
    // + 12 requests. Twelve waiting games would otherwise block auto spin.
    EXPECT_EQ(server.count("postWager"), 1);
    EXPECT_TRUE(get<ISlotServiceCommon>().canAutoSpinNow());  // the player must be able to log in again
    session.setSessionToken("e30K");
    frames(60);
    EXPECT_EQ(server.count("postWager"), 1 + 12);
    EXPECT_FALSE(get<IWagerRequestsSender>().hasPendingOrActiveRequests());
}

TEST_F(Slots, AGameFeedsTheJackpotsOfItsBet) {
    get<GlobalBenefitsData>().SiteWideProgressives = true;
    // The two numbers bound the bets that feed a jackpot, and an upper bound of 0 means none. So
    // 1000 feeds gold but is too high for silver, and 300 feeds only silver.
    get<ISlotSubsystem>().setSiteWideProgressives({{"silver", 100, 500}, {"gold", 1000, 0}});
    play(1000, 0);
    EXPECT_THAT(*server.requests.back().Body, HasSubstr(R"("ProgressiveKeys":["gold"])"));
    play(300, 0);
    frames(3);
    EXPECT_THAT(*server.requests.back().Body, HasSubstr(R"("ProgressiveKeys":["silver"])"));
}

struct LevelWitness {
    LevelConfigSubsystem& level;
    std::vector<std::string> told;

    explicit LevelWitness(Slots& slots) : level(slots.get<LevelConfigSubsystem>()) {
        slots.get<LevelChangedSignal>().addListener<&LevelWitness::onLevel>(*this);
        slots.get<ShowLevelUpSignal>().addListener<&LevelWitness::onShow>(*this);
    }
    void onLevel(const LevelChangedArgs& args) {
        // Reads the level while the signal is being sent, so the text shows whether it still has
        // the old value. The expected "0 to 13" means that listeners are told before currentLevel
        // changes.
        told.push_back(format("{0} to {1}", {level.currentLevel(), args.NewLevel}));
    }
    void onShow(const ShowLevelUpArgs& args) {
        told.push_back(format("level {0}: {1} coins, {2} points", {args.Level, args.Credits, args.Vip}));
    }
};

TEST_F(Slots, GamesFillTheBarOfTheLevel) {
    auto& level = get<LevelConfigSubsystem>();
    EXPECT_EQ(level.levelProgress(), 0);
    server.answer = [](const ServerRequest&) {
        return TestServer::accept(R"({"Level":11,"XPDelta":400,"XPLeft":300,"XPTotal":9000})");
    };
    get<CommandsExecutor>().execute<InitLevelConfigCmd>(true);
    frames(1);
    EXPECT_EQ(level.currentLevel(), 11);
    // 100 of the 400 points of this level are earned, as 300 are left. The game of 100 makes that
    // 200 of 400, before any frame has run, and the game of 1000 overfills the bar, which stops at
    // 1 without raising the level.
    EXPECT_EQ(level.levelProgress(), 0.25F);

    server.answer = [](const ServerRequest&) {
        return TestServer::accept(R"({"Resources":[{"Key":"xp_left","Value":250}]})");
    };
    play(100, 0);
    EXPECT_EQ(level.levelProgress(), 0.5F);
    play(1000, 0);
    frames(5);
    EXPECT_EQ(level.levelProgress(), 1) << "though the server doesn't know the second game yet";
    EXPECT_EQ(level.xp(), 10'100);
    EXPECT_EQ(level.currentLevel(), 11);
}

TEST_F(Slots, TheServersReplyBringsLevelsAndOneGift) {
    server.answer = [](const ServerRequest&) {
        return TestServer::accept(
            R"({"Resources":[{"Key":"xp_left","Value":900},{"Key":"xp_total","Value":5000},{"Key":"minor_gift","Value":4},)"
            R"({"Key":"grand_gift","Value":1}],"LevelUp":{"XPDelta":10,"Levels":[)"
            R"({"Level":12,"RewardResources":[{"Key":"credits","Value":5000}]},)"
            R"({"Level":13,"RewardResources":[{"Key":"credits","Value":7000},{"Key":"vip_points","Value":3}]}]}})");
    };
    LevelWitness witness(*this);
    play(100, 0);
    frames(2);
    // Both levels arrive as one step: the coins add up to 5000 + 7000 and a single message names
    // the higher level. The server's xp of 5000 replaces the local count.
    EXPECT_THAT(witness.told, ElementsAre("0 to 13", "level 13: 12000 coins, 3 points"));
    EXPECT_EQ(witness.level.currentLevel(), 13);
    EXPECT_EQ(witness.level.xp(), 5000);
    EXPECT_EQ(witness.level.xpLeft(), 900);
    EXPECT_EQ(credits(), 100'000 - 100 + 12'000);
    // The reply offers four minor gifts and a grand one, but the player ends up with a single
    // minor gift.
    EXPECT_EQ(get<PlayerResources>().getResource("minor_gift"), 1);
    EXPECT_EQ(get<PlayerResources>().getResource("grand_gift"), 0);
}

// What bends the machines' mathematics.

TEST_F(Slots, AScheduleGrantsWins) {
    server.answer = [](const ServerRequest&) {
        return TestServer::accept(R"({"SpinCount":3,"WinCount":0,"ScriptedWinsCfg":)"
                                  R"({"SlotIDs":["Machine001"],"Spin":5,"Times":2,"Deviation":0}})");
    };
    auto& wins = get<ScriptedWinsSubSystem>();
    wins.init();
    frames(2);
    EXPECT_EQ(wins.triggerSpinNumber(), 5);
    evaluate();  // not on this machine yet
    get<NavigationMoveFinishedSignal>().dispatch({NavigationState::Slot, "Machine001"});
    // The server has already counted 3 spins. Odd rounds are bonus games and don't count, so round
    // 0 is the 4th spin and round 2 the 5th, which wins. Five counted spins later round 12 wins.
    // Had the evaluation before the move to the machine counted, the first win would come in round
    // 0.
    for (int spin = 0; spin < 20; spin++) {
        machine.isBonus = spin % 2;
        evaluate();
        wins.setWagerData(500, "spin " + std::to_string(spin), "map");
        frames(1);
    }
    EXPECT_THAT(machine.calls, ElementsAre("scripted win", "scripted win"));
    EXPECT_THAT(events, ElementsAre("spin 2 1", "spin 12 2"));
}

TEST_F(Slots, TheFirstGamesEndAsTheServerSays) {
    get<FTUEResponseData>().ScriptedSpins = {{1, "big_win"}, {3, "Big_win"}};
    get<ScriptedSpinsSubsystem>().init();
    for (int game = 0; game < 3; game++) {
        evaluate();
        machine.isBonus = true;
        evaluate();  // a free spin
        machine.isBonus = false;
        play(100, 0);
        evaluate(SlotGameState::Idle);
    }
    // The first and third games start a session and the second has none; a free spin starts no
    // further one. The name in the third entry differs by its capital letter and gives type 0
    // instead of 4.
    EXPECT_THAT(machine.calls, ElementsAre("session 4", "clear", "session 0", "clear"));
}

TEST_F(Slots, TheFirstListThatNamesAMachineChoosesItsMathematics) {
    get<ResourceParametersModel>().mergeParameters(
        {{"slot_high_rtp_v1", "[\"A\"]"}, {"slot_rtp_v2", "[\"A\",\"B\",\"C\"]"}, {"slot_rtp_v3", "[\"A\",\"B\"]"}});
    auto& rtp = get<AlternativeRTPSubsystem>();
    rtp.init();
    // The lists are asked in the order slot_high_rtp_v1, slot_rtp_v3, slot_rtp_v2: B stands in the
    // last two and gets another value than C, which only slot_rtp_v2 names. A is in all three but
    // doesn't get B's value, so the search ends at the first hit.
    for (const auto& [id, expected] : {std::pair{"A", 93}, {"B", 65}, {"C", 88}, {"D", 93}}) {
        machine.id = id;
        get<SlotGameEnteredSignal>().dispatch({&machine});
        EXPECT_EQ(rtp.slotRtp(), expected) << id;
    }
    get<ResourceParametersModel>().mergeParameters(
        {{"slot_high_rtp_v1", ""}, {"slot_rtp_v2", ""}, {"slot_rtp_v3", ""}});
}

struct Celebration {
    std::vector<std::string>& events;
    std::function<void()> close;
    void onBigWin(const WinSignalArg& win) {
        events.push_back("big win " + std::to_string(win.Number));
        // Keeps the callback instead of calling it, so the celebration stays open until the test
        // closes it.
        close = win.CloseDelegate;
    }
};

TEST_F(Slots, WinsAreCelebratedOneAfterAnother) {
    Celebration celebration{events, {}};
    get<BigWinSignal>().addListener<&Celebration::onBigWin>(celebration);
    auto& reactions = get<SlotWinReactionsSubsystem>();
    reactions.init();
    play(100, 0);
    EXPECT_TRUE(reactions.isShowingReactionsComplete());
    play(100, 1500);
    // Both wins are there before a frame runs, yet only the first is shown until its callback is
    // called. The gift that is added meanwhile comes after the second win.
    play(100, 1600);
    frames(5);
    EXPECT_THAT(events, ElementsAre("big win 1500"));
    get<PlayerResources>().setResource("major_gift", 2);
    celebration.close();
    frames(5);
    EXPECT_THAT(events, ElementsAre("big win 1500", "big win 1600", "major_gift"));
    EXPECT_FALSE(reactions.isShowingReactionsComplete());
    // The reactions count as complete only when the gift is closed as well. Of the two gifts one
    // is used up.
    closeGift();
    frames(2);
    EXPECT_TRUE(reactions.isShowingReactionsComplete());
    EXPECT_EQ(get<PlayerResources>().getResource("major_gift"), 1);
}

TEST_F(Slots, ASilentServerHoldsUpNoCelebration) {
    Celebration celebration{events, {}};
    get<BigWinSignal>().addListener<&Celebration::onBigWin>(celebration);
    get<SlotWinReactionsSubsystem>().init();
    server.isHeld = true;
    // This game gets no reply, and the next one is celebrated all the same, so the reactions don't
    // wait for the server.
    play(100, 50);
    frames(5);
    play(100, 1500);
    frames(5);
    EXPECT_THAT(events, ElementsAre("big win 1500"));
}

TEST_F(Slots, AMachineMayCelebrateWinsThatAreNotBigYet) {
    Celebration celebration{events, {}};
    get<BigWinSignal>().addListener<&Celebration::onBigWin>(celebration);
    get<SlotWinReactionsSubsystem>().init();
    // 1000 is ten times the bet and below the 1500 where Big begins. The flag brings the
    // celebration but leaves the tier at None. It has to be set before the game begins, which is
    // why play isn't used.
    for (const bool isCelebrated : {false, true}) {
        const auto result = std::make_shared<ISlotGameResult>();
        result->Wager = machine.wager = 100;
        result->TotalWin = 1000;
        result->IsCelebrated = isCelebrated;
        get<ISlotGameDelegate>().beginGame(result);
        get<ISlotGameDelegate>().endGame();
        frames(5);
        EXPECT_EQ(events.size(), isCelebrated ? 1 : 0);
        EXPECT_EQ(result->TotalWinTier, SlotWinTier::None);
    }
}

// The network is slow, and the player has left the machine and come back before their last games were booked.
TEST_F(Slots, AMachineFindsWhatItsLastGameHasKept) {
    server.answer = [&](const ServerRequest& request) {
        return TestServer::accept(request.Call.Name == "getSlotProgress" ? R"({"General":{"Bank":1},"PerBet":{"50":7}})"
                                                                         : "");
    };
    const auto find = [this](const char* machine) {
        const auto document = get<ISlotProgressService>().getJsonData(machine);
        // The document arrives through an operation, so its result may be read only after some
        // frames.
        frames(2);
        return document->result();
    };
    EXPECT_EQ(find("Machine103"), R"({"General":{"Bank":1},"PerBet":{"50":7}})");
    server.isHeld = true;
    for (const char* progress : {R"({"General":{"Bank":2}})", R"({"General":{"Bank":3}})"}) {
        auto game = std::make_shared<ISlotGameResult>();
        game->Game = "Machine103";
        game->Wager = 100;
        game->Progress.text = progress;
        get<ISlotGameDelegate>().beginGame(game);
        get<ISlotGameDelegate>().endGame();
    }
    // Lets new requests through without calling release, so the two games stay unanswered while
    // the server still reports a Bank of 1. The newest of them replaces General as a whole, and
    // PerBet, which neither game mentions, stays as the server has it.
    server.isHeld = false;
    EXPECT_EQ(find("Machine103"), R"({"General":{"Bank":3},"PerBet":{"50":7}})");
}

}  // namespace
}  // namespace pyxa
