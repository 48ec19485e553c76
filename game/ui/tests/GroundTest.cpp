/*
 * Tries what lies beneath the dialogs: locks that end with their holder, turns among things that
 * come unasked, music, rewards on their way to a counter, questions, and waits with a limit. A
 * test starts something, lets simulated time pass and checks what has happened by then and what
 * has not. Tests about several evenings or a former visit make their own App instead of taking the
 * fixture's, since each App stands for one visit.
 */
#include "app/session/LoadingMonitor.h"
#include "core/audio/IMusicService.h"
#include "core/injection/Injector.h"
#include "core/operations/WaitUntil.h"
#include "core/ui/ScreenPositionsModel.h"
#include "core/ui/Skin.h"
#include "engine/base/Clock.h"
#include "engine/testing/ExpectErrors.h"
#include "game/ui/LoadingLocker.h"
#include "game/ui/Rewards.h"
#include "game/ui/SystemDialogs.h"
#include "game/ui/Told.h"
#include "game/ui/tests/App.h"

#include <gtest/gtest.h>

namespace pyxa {
namespace {

struct Ground : testing::Test {
    App app;
};

// A step of a screen that needs the player's attention, and that may end in any way.
struct Step : Component {
    Guards& guards;
    explicit Step(Guards& given) : guards(given) {}

    Routine run(bool breaks) {
        // These live in the routine's frame, so they are let go when it returns, when it throws
        // and when the frame is destroyed with its component.
        const Guard screen = guards.lockScreen(), machine = guards.holdAutoSpin(), popups = guards.holdPopups("step");
        co_await seconds(1);
        if (breaks) throw std::runtime_error("The step is broken");
    }
};

TEST_F(Ground, HoldsEndHoweverAStepEnds) {
    auto& guards = app.get<Guards>();
    const auto isHeld = [&] {
        const bool isLocked = app.shown<LoadingLockerWidget>()->canvasGroup().blocksInput;
        EXPECT_EQ(app.slots.locks > 0, isLocked);
        EXPECT_EQ(guards.popups().isLocked(), isLocked);
        return isLocked;
    };
    for (const char* end : {"done", "broken", "left"}) {
        SCOPED_TRACE(end);
        const ExpectErrors errors;
        auto& step = app.run.world.addRoot("Step").add<Step>(guards);
        step.start(step.run(end == std::string("broken")));
        app.seconds(0.5F);
        EXPECT_TRUE(isHeld());
        if (end == std::string("left")) step.object().destroy();
        app.seconds(1);
        EXPECT_FALSE(isHeld());
        EXPECT_EQ(errors.lines().size(), end == std::string("broken") ? 1U : 0U);
    }
}

TEST_F(Ground, NothingCoversTheLoadingScreenOfTheStart) {
    auto& monitor = app.context.bindNewToSelf<LoadingMonitor>();
    // The monitor has only just been bound, so new guards are injected after it instead of
    // resolving the app's.
    Guards guards;
    app.get<Injector>().inject(guards);
    const auto& locker = app.shown<LoadingLockerWidget>()->canvasGroup();
    for (const GameCodes step : {GameCodes::LoadMap, GameCodes::Complete}) {
        monitor.setNewLoadingStep(step);
        const Guard screen = guards.lockScreen();
        app.seconds(1);
        EXPECT_TRUE(locker.blocksInput);
        // Presses are blocked in both steps, but the locker may be seen only once loading is
        // complete.
        EXPECT_EQ(locker.alpha, step == GameCodes::Complete ? 1 : 0);
    }
}

// The first to ask gets its turn at once. What it holds goes with the operation, so reset() ends
// the turn and lets the second one in.
TEST_F(Ground, WhoeverTellsSomethingWaitsForTheirTurn) {
    auto& guards = app.get<Guards>();
    auto offer = guards.waitForTurn("offer"), lesson = guards.waitForTurn("lesson");
    app.seconds(0.1F);
    EXPECT_TRUE(offer->isDone());
    EXPECT_FALSE(lesson->isDone());
    EXPECT_GT(app.slots.locks, 0);
    offer.reset();
    app.seconds(0.1F);
    EXPECT_TRUE(lesson->isDone());
    lesson.reset();
    EXPECT_FALSE(guards.popups().isLocked());
    EXPECT_EQ(app.slots.locks, 0);
}

TEST_F(Ground, OneThingAVisitComesUnasked) {
    auto& guards = app.get<Guards>();
    Guard wheel = guards.holdInterruptions();
    bool isAtMachine = true;
    const auto always = [] { return true; };
    auto letters = guards.waitToInterrupt({"letters", always});
    auto offer = guards.waitToInterrupt({"deals", always, Interruption::Offer});
    // The last to ask, yet it will come before the other two once its condition holds and nothing
    // is in its way.
    auto lesson = guards.waitToInterrupt({"lesson", [&] { return !isAtMachine; }, Interruption::Lesson});
    app.seconds(5);
    EXPECT_FALSE(offer->isDone() || lesson->isDone() || letters->isDone()) << "the wheel comes first";
    isAtMachine = false;
    // Asked before the wheel lets go, so that there is no moment without an obstacle in which the
    // lesson could come.
    const auto alert = ask(app.get<PyxaUISubsystem>(), {.Message = "Out of coins"});
    wheel.release();
    app.seconds(5);
    EXPECT_FALSE(lesson->isDone()) << "it would lie below the alert";
    app.shown<AlertWidget>()->dismiss();
    app.run.world.addRoot("Words").add<Told>(4.0F);
    app.seconds(4);
    EXPECT_FALSE(lesson->isDone()) << "they still read";
    auto coins = app.get<Rewards>().expect();
    app.seconds(3);
    EXPECT_FALSE(lesson->isDone()) << "it would cover the purse";
    coins.reset();
    app.seconds(3);
    EXPECT_TRUE(lesson->isDone());
    EXPECT_TRUE(guards.popups().isLocked());
    // The lesson is over but has used up the visit's turn, so five more seconds bring nothing.
    lesson.reset();
    app.seconds(5);
    EXPECT_FALSE(offer->isDone() || letters->isDone());
    // Gives the turn back. The letters take it, as an offer doesn't come this early in a visit.
    guards.passTurn();
    app.seconds(1);
    EXPECT_TRUE(letters->isDone()) << "nothing has come of the lesson";
    EXPECT_FALSE(offer->isDone());
}

// An account that only remembers.
struct Memory : IStatsService {
    ReactiveDictionary<std::int64_t> kept;

    const ReactiveDictionary<std::int64_t>& stats() const override { return kept; }
    std::shared_ptr<Operation<OrderedMap<std::string, std::int64_t>>> getStats(std::vector<std::string>,
                                                                               bool) override {
        return nullptr;
    }
    // Stores the value as it is, whatever the kind of operation, and at once; it returns null, as
    // there is nothing to wait for.
    std::shared_ptr<Operation<std::int64_t>> postStat(std::string key, POSTStatOperation, std::int64_t value) override {
        kept.set(key, value);
        return nullptr;
    }
    void setStat(std::string_view, std::int64_t) override {}
    void incStat(std::string_view, std::int64_t) override {}
    IStatsReliableSender& getReliableSender(const std::string&) override { throw std::runtime_error("not needed"); }
};

// Else nothing would come for as long as they aren't read.
TEST_F(Ground, WordsThatAreHiddenAreOver) {
    SceneObject& sign = app.run.world.addRoot("Sign");
    Skin::addObject(sign, "Words", {}, {300, 92}).add<Told>(4.0F);
    EXPECT_TRUE(Told::isAny(app.run.world));
    // Hides the words through their parent. Two frames are enough to end them, and they stay over
    // when the sign comes back, though their 4 seconds haven't passed.
    sign.setActive(false);
    app.run.frames(2);
    sign.setActive(true);
    EXPECT_FALSE(Told::isAny(app.run.world));
}

TEST(Interruptions, TakeTurnsFromEveningToEvening) {
    // With the clock stopped, a day passes where advance() is called, so each turn of the loop is
    // another evening.
    const engine::StoppedClock clock;
    // Outlives the visits and is what one evening's App leaves to the next.
    Memory account;
    std::string came;
    for (int evening = 0; evening < 9; evening++) {
        App app(&account);
        std::vector<std::shared_ptr<Operation<std::shared_ptr<void>>>> waiting;
        for (const char* name : {"film", "letters", "challenge"})
            waiting.push_back(app.get<Guards>().waitToInterrupt({name, [] { return true; }}));
        app.seconds(3);
        for (std::size_t i = 0; i < waiting.size(); i++) {
            if (waiting[i]->isDone()) came += "flc"[i];
        }
        came += ' ';
        engine::StoppedClock::advance(std::chrono::hours(24));
    }
    // Three evenings with one thing each, three with none, then the same again: the film comes on
    // evenings 0 and 6, the letters on 1 and 7, the challenge on 2 and 8.
    EXPECT_EQ(came, "f l c    f l c ");
}

TEST(Interruptions, ComeAgainTheNextEveningWhereNothingHasComeOfThem) {
    const engine::StoppedClock clock;
    Memory account;
    for (int evening = 0; evening < 3; evening++) {
        App app(&account);
        const auto film = app.get<Guards>().waitToInterrupt({"film", [] { return true; }});
        app.seconds(3);
        EXPECT_TRUE(film->isDone());
        // Both ways leave the film free for the next evening: the turn is given back on the first
        // one and counted with false on the others.
        evening == 0 ? app.get<Guards>().passTurn() : app.get<Guards>().countTurn(false);  // they leave before it ends
        engine::StoppedClock::advance(std::chrono::hours(24));
    }
}

TEST(Interruptions, OfferNothingToWhoeverOnlyLooksIn) {
    // The 300 seconds before the reload must not count: in both cases the offer comes between 230
    // and 250 seconds into the present visit.
    for (const int formerVisit : {0, 300}) {
        App app(nullptr, formerVisit);
        const auto deal = app.get<Guards>().waitToInterrupt({"deal", [] { return true; }, Interruption::Offer});
        app.seconds(230);
        EXPECT_FALSE(deal->isDone());
        app.seconds(20);
        EXPECT_TRUE(deal->isDone());
    }
}

TEST(Interruptions, LetGoFirstWhoseMomentPasses) {
    App app;
    auto& guards = app.get<Guards>();
    const auto lesson = guards.waitToInterrupt({"lesson", [] { return true; }, Interruption::Lesson});
    // With this true at the end the lesson holds back for the offer, although without it a lesson
    // comes first and within seconds.
    const auto starter = guards.waitToInterrupt({"starter", [] { return true; }, Interruption::Offer, true});
    app.seconds(230);
    EXPECT_FALSE(lesson->isDone() || starter->isDone());
    app.seconds(20);
    EXPECT_TRUE(starter->isDone() && !lesson->isDone());
}

TEST(Interruptions, LetPlayersLookRoundWhereTheyHaveArrived) {
    App app;
    app.seconds(3);
    // Arriving somewhere starts a pause: the film is still held back after one second and has come
    // after two.
    app.get<NavigationMoveFinishedSignal>().dispatch({});
    const auto film = app.get<Guards>().waitToInterrupt({"film", [] { return true; }});
    app.seconds(1);
    EXPECT_FALSE(film->isDone());
    app.seconds(1);
    EXPECT_TRUE(film->isDone());
}

// A link has led the player from a wheel to a machine.
TEST_F(Ground, MusicThatEndsLeavesWhatHasBegunSince) {
    auto& music = app.get<IMusicService>();
    const AudioHandler lobby = music.playClip("lobby_music");
    Guard wheel = playMusic(music, "wheel_music");
    const AudioHandler machine = music.playClip("machine_music_neon");
    // Ends music that is no longer on top: the machine's goes on, and when that ends the lobby's
    // follows, not the wheel's.
    wheel.release();
    EXPECT_EQ(music.getPlayMusicBackController(), machine);
    music.end(machine);
    EXPECT_EQ(music.getPlayMusicBackController(), lobby);
}

TEST_F(Ground, ARewardIsCountedAsItArrives) {
    auto& resources = app.get<PlayerResources>();
    const std::vector<Resource> won{{ResourcesKeys::CREDITS, 500}, {ResourcesKeys::WHEEL, 2}};
    const auto given = app.get<Rewards>().give(won, {200, 200});
    EXPECT_EQ(resources.getCredits(), 500) << "there is no counter yet";
    EXPECT_EQ(resources.getResource(ResourcesKeys::WHEEL), 2);

    app.get<ScreenPositionsModel>().setPosition(ScreenPositionKey::TOP_BAR_CREDITS_COIN, app.run.world.addRoot("Coin"));
    // The second round destroys the trail in mid-flight; the 500 have to arrive all the same, and
    // once: from 500 to 1000, then to 1500.
    for (const bool isCutShort : {false, true}) {
        const std::int64_t before = resources.getCredits();
        const auto flight = app.get<Rewards>().give(won, {200, 200});
        app.seconds(0.5F);
        EXPECT_EQ(resources.getCredits(), before);
        if (isCutShort) app.get<UISubsystem>().getLayer("UI/Trails").widgetsOnLayer().at(0)->object().destroy();
        app.seconds(isCutShort ? 0.1F : 1.5F);
        EXPECT_EQ(resources.getCredits(), before + 500);
        EXPECT_TRUE(flight->isDone());
    }
}

TEST_F(Ground, RewardsFlyToTheCounterThatIsInSight) {
    auto& places = app.get<ScreenPositionsModel>();
    const auto addCounter = [&](float x) -> SceneObject& {
        SceneObject& counter = app.run.world.addRoot("Counter");
        counter.place.position.x = x;
        // Both counters take the same key; the later one is used while it exists, then the earlier
        // one again.
        places.setPosition(ScreenPositionKey::TOP_BAR_CREDITS_COIN, counter);
        return counter;
    };
    addCounter(-600);
    const Vec2 usual = places.getPosition(ScreenPositionKey::TOP_BAR_CREDITS_COIN);
    SceneObject& onScreen = addCounter(300);
    EXPECT_GT(places.getPosition(ScreenPositionKey::TOP_BAR_CREDITS_COIN).x, usual.x);
    onScreen.destroy();
    app.seconds(0.1F);
    EXPECT_EQ(places.getPosition(ScreenPositionKey::TOP_BAR_CREDITS_COIN), usual);
}

TEST_F(Ground, AQuestionHasOneAnswer) {
    const auto answer = [&](const std::function<void(AlertWidget&)>& react) {
        const auto question = ask(app.get<PyxaUISubsystem>(),
                                  {.Message = "Leave your free spins?", .Type = AlertDialogType::PositiveNegative});
        app.seconds(1);
        react(*app.shown<AlertWidget>());
        app.seconds(1);
        EXPECT_TRUE(question->isDone());
        return question->result();
    };
    // Calls the handler itself, so a second press gets through even if the alert is already
    // closing; the first one has to count.
    const auto press = [](Ref<ButtonWidget> button) { button->OnClick(); };
    EXPECT_EQ(answer([&](AlertWidget& alert) {
                  press(alert.PositiveButton);
                  press(alert.NegativeButton);
              }),
              AlertActionType::Positive);
    EXPECT_EQ(answer([&](AlertWidget& alert) { press(alert.NegativeButton); }), AlertActionType::Negative);
    // No button at all, or no alert any more, counts as the negative answer.
    EXPECT_EQ(answer([](AlertWidget& alert) { alert.dismiss(); }), AlertActionType::Negative);
    EXPECT_EQ(answer([](AlertWidget& alert) { alert.object().destroy(); }), AlertActionType::Negative);
}

TEST_F(Ground, AWaitHasAnEnd) {
    auto& step = app.run.world.addRoot("Step").add<Step>(app.get<Guards>());
    std::string outcomes;
    // The routine takes the reply by value, to keep it alive across the wait, and captures
    // nothing, as captures would be lost with the lambda. outcomes is a reference and has to
    // outlive the wait.
    const auto wait = [](std::shared_ptr<Operation<>> reply, std::string& outcomes) -> Routine {
        outcomes += co_await within(1, reply) ? "reply " : "silence ";
    };
    const auto reply = std::make_shared<Operation<>>();
    step.start(wait(reply, outcomes));
    step.start(wait(std::make_shared<Operation<>>(), outcomes));
    app.seconds(0.5F);
    // The reply comes at 0.5 seconds, the silence at 1, hence the order of the words.
    reply->finalize();
    app.seconds(1);
    EXPECT_EQ(outcomes, "reply silence ");
}

}  // namespace
}  // namespace pyxa
