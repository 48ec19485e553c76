/*
 * Checks components, routines, tasks, the object tree, places and tweens against a real World.
 * Most tests let callbacks write words into steps, let some frames pass and compare the words with
 * those expected, so both order and number count. Steps owns the log and the world; Routines adds
 * an actor to start routines on and filters out that actor's regular callbacks.
 */
#include <gmock/gmock.h>

#include "engine/scene/Task.h"
#include "engine/scene/World.h"
#include "engine/testing/ExpectErrors.h"

namespace engine {
namespace {

using testing::ElementsAre;

struct Steps : testing::Test {
    // Declared before world and so destroyed after it: components still write here while the world
    // ends.
    std::vector<std::string> steps;
    ExpectErrors logged;
    World world;

    void frames(int count, float seconds = 0.01F) {
        for (int i = 0; i < count; i++) world.step(seconds);
    }
};

struct Actor : Component {
    std::vector<std::string>* steps = nullptr;
    explicit Actor(std::vector<std::string>& log) : steps(&log) {}
    void say(const std::string& what) { steps->push_back(what); }

    void onCreate() override { say("create"); }
    void onEnable() override { say("enable"); }
    void onStart() override { say("start"); }
    void onUpdate() override { say("update"); }
    void onLateUpdate() override { say("late"); }
    void onDisable() override { say("disable"); }
    void onDestroy() override { say("destroy"); }

    Routine count(std::string name, int times) {
        for (int i = 1; i <= times; i++) {
            say(name + std::to_string(i));
            co_await nextFrame();
        }
    }
    // Awaits a routine that it owns and that hasn't been started by itself, whereas joins awaits
    // the handle of one that runs on its own.
    Routine outer(Routine inner) {
        co_await std::move(inner);
        say("outer");
    }
    Routine joins(RoutineHandle other) {
        co_await other;
        say("joined");
    }
    Routine fails() {
        co_await nextFrame();
        throw std::runtime_error("no coins");
    }
    Routine stopsItself() {
        co_await nextFrame();
        // Stopping takes hold at the next co_await, so the line after this one still runs.
        stopAllRoutines();
        say("still here");
        co_await nextFrame();
        say("never");
    }
};

TEST_F(Steps, AComponentLivesThroughItsCallbacksInOrder) {
    SceneObject& object = world.addRoot("a");
    object.add<Actor>(steps);
    EXPECT_THAT(steps, ElementsAre("create", "enable"));
    frames(1);
    EXPECT_THAT(steps, ElementsAre("create", "enable", "start", "update", "late"));
    steps.clear();
    object.setActive(false);
    frames(1);
    object.setActive(true);
    // Switched on and destroyed between two frames, the object still lives through the next one.
    object.destroy();
    frames(2);
    // The second start is missing, as a component starts once only. Update and late come before
    // the destruction at the end of that same frame, and the last frame adds nothing.
    EXPECT_THAT(steps, ElementsAre("disable", "enable", "update", "late", "disable", "destroy"));
}

TEST_F(Steps, AnInactiveObjectIsCreatedWhenItIsFirstSwitchedOn) {
    SceneObject& object = world.addRoot("a");
    object.setActive(false);
    object.add<Actor>(steps);
    EXPECT_TRUE(steps.empty());
    // Create was put off until now, and enable follows at once without any frame.
    object.setActive(true);
    EXPECT_THAT(steps, ElementsAre("create", "enable"));
}

struct Routines : Steps {
    Actor& actor = world.addRoot("actor").add<Actor>(steps);
    // The actor is made by its initializer before this body runs, so its create and enable are
    // cleared away here.
    Routines() { clear(); }
    void clear() { steps.clear(); }
    void run(int count) {
        frames(count);
        // Compares whole words, so the step "later" of another test stays.
        std::erase_if(steps, [](const auto& step) { return step == "start" || step == "update" || step == "late"; });
    }
};

TEST_F(Routines, RunAtOnceAndThenOncePerFrameInTheOrderStarted) {
    actor.start(actor.count("a", 2));
    actor.start(actor.outer(actor.count("b", 1)));
    EXPECT_THAT(steps, ElementsAre("a1", "b1"));
    run(1);
    // Both counts speak once when started. In the frame b's count ends, and outer goes on in that
    // same frame rather than in the one after.
    EXPECT_THAT(steps, ElementsAre("a1", "b1", "a2", "outer"));
}

TEST_F(Routines, WhoeverAwaitsAStoppedRoutineEndsToo) {
    RoutineHandle inner = actor.start(actor.count("a", 5));
    // Two routines wait here: outer for a, which is stopped halfway, and another for b, which ends
    // by itself in the first frame. Only the second may say joined.
    RoutineHandle outer = actor.start(actor.joins(inner));
    RoutineHandle finished = actor.start(actor.count("b", 1));
    actor.start(actor.joins(finished));
    run(1);
    EXPECT_THAT(steps, testing::Contains("joined"));
    inner.stop();
    EXPECT_FALSE(outer.isRunning());
    clear();
    run(3);
    EXPECT_TRUE(steps.empty());
    EXPECT_EQ(Scheduler::current().count(), 0U);
}

TEST_F(Routines, EndWhenTheirObjectIsSwitchedOffOrDestroyed) {
    for (int way = 0; way < 2; way++) {
        RoutineHandle routine = actor.start(actor.count("a", 5));
        way == 0 ? actor.object().setActive(false) : actor.object().destroy();
        frames(1);
        EXPECT_FALSE(routine.isRunning());
        // The second round needs an active object to start its routine on.
        if (way == 0) actor.object().setActive(true);
    }
}

TEST_F(Routines, MayStopThemselves) {
    actor.start(actor.stopsItself());
    run(3);
    EXPECT_THAT(steps, ElementsAre("still here"));
}

TEST_F(Routines, MayBeStoppedByWhatTheyWaitFor) {
    // A coroutine made by a lambda reads its captures through the lambda object, so that object
    // has a name and outlives the frames below.
    const auto waits = [&]() -> Routine {
        // More than fits into the question itself, so that it would vanish with it.
        co_await until([this, said = std::string(100, 'x')] {
            // This ends the routine that owns the question while the question is still being
            // asked. said is read afterwards, so the question must be kept until it has returned,
            // and its answer no longer wakes anybody.
            actor.object().setActive(false);
            steps.push_back(said);
            return true;
        });
        steps.push_back("never");
    };
    const RoutineHandle waiting = actor.start(waits());
    clear();
    frames(2);
    EXPECT_THAT(steps, testing::Contains(std::string(100, 'x')));
    EXPECT_THAT(steps, testing::Not(testing::Contains("never")));
    EXPECT_FALSE(waiting.isRunning());
}

TEST_F(Routines, OneThatGoesOnMayStopTheOthersThatWaitedWithIt) {
    RoutineHandle awaited = actor.start(actor.count("a", 1));
    // Declared before first, which refers to them, and filled in after it has started. That is
    // early enough, as first waits for the frame in which awaited ends.
    RoutineHandle second, third;
    const auto first = [&]() -> Routine {
        co_await awaited;
        second.stop();
        steps.push_back("first");
    };
    actor.start(first());
    second = actor.start(actor.joins(awaited));
    third = actor.start(actor.joins(awaited));
    run(2);
    // All three are due in the same frame. first goes on first and stops second, so the single
    // joined comes from third.
    EXPECT_THAT(steps, ElementsAre("a1", "first", "joined"));
    EXPECT_EQ(Scheduler::current().count(), 0U);
}

TEST_F(Routines, AFailureIsLoggedOnceAndTheRunGoesOn) {
    actor.start(actor.fails());
    actor.start(actor.count("a", 3));
    run(3);
    EXPECT_THAT(logged.lines(), ElementsAre("A routine failed: no coins"));
    EXPECT_THAT(steps, ElementsAre("a1", "a2", "a3"));
}

// Takes as many frames as its argument says and returns ten times that: 2 gives 20. With 3 it
// fails instead, and with 0 it is done without waiting at all.
Task<int> price(int frames) {
    for (int i = 0; i < frames; i++) co_await nextFrame();
    if (frames == 3) throw std::runtime_error("sold out");
    co_return frames * 10;
}

Task<> buy(std::vector<std::string>& steps, int frames) {
    try {
        steps.push_back(std::to_string(co_await price(frames)));
    } catch (const std::exception& error) {
        steps.push_back(error.what());
    }
}

TEST_F(Routines, TasksNeedNoFrameForWhatIsDone) {
    // price(0) never waits, so buy has finished before this call returns.
    buy(steps, 0);
    EXPECT_THAT(steps, ElementsAre("0"));
}

TEST_F(Routines, TasksPassOnResultsAndFailures) {
    buy(steps, 2);
    // This failure reaches the catch in buy and becomes a step. The same failure of the task below
    // has nobody to go to and ends in the log, which is why just one line is expected there.
    buy(steps, 3);
    price(3);  // nobody waits for this one
    run(2);
    EXPECT_THAT(steps, ElementsAre("20"));
    run(1);
    EXPECT_THAT(steps, ElementsAre("20", "sold out"));
    EXPECT_THAT(logged.lines(), ElementsAre("A task failed: sold out"));
}

Task<> waits(std::vector<std::string>& steps) {
    co_await endOfFrame();
    steps.push_back("end");
    co_await endOfFrame();
    steps.push_back("next end");
    co_await seconds(0.045);
    steps.push_back("later");
    int asked = 0;
    co_await until([&] { return ++asked == 3; });
    steps.push_back("asked 3 times");
}

TEST_F(Routines, WaitsEndInTheirPhase) {
    waits(steps);
    // The frames last 0.01 seconds. The two waits for the end of a frame fill frames 1 and 2. The
    // 0.045 seconds then run from 0.02 to 0.065, which frame 7 is the first to pass. The question
    // is put from the following frame on, so its third time is frame 10.
    const int expected[] = {1, 2, 2, 2, 2, 2, 3, 3, 3, 4};
    for (int count : expected) {
        run(1);
        EXPECT_EQ(steps.size(), static_cast<std::size_t>(count));
    }
}

TEST_F(Steps, AReferenceToADestroyedObjectReadsAsAbsent) {
    SceneObject& object = world.addRoot("a").addChild("b");
    Ref<SceneObject> ref = object;
    object.destroy();
    // The object stays until the end of the frame, and the reference with it.
    EXPECT_TRUE(ref);
    frames(1);
    EXPECT_FALSE(ref);
}

TEST_F(Steps, WhatIsDestroyedWithItsParentMayAlsoBeDestroyedByItself) {
    struct Tidy : Component {
        Ref<SceneObject> late;
        Ref<Component> neighbour;
        void onDestroy() override {
            // Both are still there at this point: components are taken apart before children, and
            // nothing is freed until the whole tree has been through. What these calls doom may be
            // gone when destroyDoomed looks at it, which its empty references show.
            late->destroy();
            neighbour->destroy();
        }
    };
    SceneObject& parent = world.addRoot("parent");
    auto& tidy = parent.add<Tidy>();
    tidy.neighbour = parent.add<Component>();
    parent.destroy();
    tidy.late = parent.addChild("late");  // for the rest of this frame the parent is still there
    frames(2);
    EXPECT_EQ(world.find("parent"), nullptr);
}

TEST_F(Steps, WhatLeavesAVanishingObjectStaysAndWhatJoinsItGoes) {
    SceneObject& popup = world.addRoot("popup");
    SceneObject& coin = popup.addChild("coin");
    SceneObject& spark = world.addRoot("spark");
    popup.destroy();
    spark.destroy();
    coin.setParent(nullptr);
    // The spark was doomed as a root and now sits below another doomed object, so it must be taken
    // away once and not twice.
    spark.setParent(&popup);
    frames(1);
    ASSERT_EQ(world.roots().size(), 1U);
    // Switching off and on shows that nothing of the old parent's doom has stuck to the coin.
    coin.setActive(false);
    coin.setActive(true);
    EXPECT_TRUE(coin.activeInHierarchy());
}

TEST_F(Steps, AVanishingSceneMayBeChangedByItsOwnCallbacks) {
    struct Coin : Component {
        std::vector<std::string>* steps = nullptr;
        void onDisable() override {
            object().parent()->add<Actor>(*steps);  // too late to live
            object().setParent(nullptr);            // back into its pool
        }
    };
    SceneObject& fountain = world.addRoot("fountain");
    fountain.addChild("coin").add<Coin>().steps = &steps;
    fountain.addChild("last").add<Actor>(steps);
    steps.clear();
    fountain.destroy();
    frames(2);
    // All five come from the actor on "last"; the one added to the fountain doesn't even say
    // create. They also show that the walk over the children still reaches "last" after the coin
    // has left the list.
    EXPECT_THAT(steps, ElementsAre("start", "update", "late", "disable", "destroy"));
}

TEST_F(Steps, AReloadDropsTheOldRun) {
    struct Farewell : Component {
        // Begins a task after reload has already dropped everything, so it takes the second drop,
        // just before the build, to get rid of it.
        void onDestroy() override { price(5); }
    };
    world.addRoot("old").add<Farewell>();
    price(5);
    world.reload([&] { world.addRoot("new"); });
    EXPECT_EQ(Scheduler::current().count(), 0U);
    frames(1);
    EXPECT_EQ(Scheduler::current().count(), 0U);
    ASSERT_EQ(world.roots().size(), 1U);
    EXPECT_EQ(world.roots()[0]->name, "new");
}

TEST_F(Steps, PlacesFollowAnchorsAndParents) {
    SceneObject& panel = world.addRoot("panel");
    panel.place.size = {200, 100};
    panel.place.position = {10, 0, 0};
    panel.place.scale = {2, 2, 1};
    SceneObject& button = panel.addChild("button");
    button.place = {
        .position = {-5, 5, 0}, .size = {-20, 10}, .pivot = {1, 0}, .anchorMin = {0, 0}, .anchorMax = {1, 0}};
    // The anchors span the whole width and none of the height: 200 - 20 = 180 and 0 + 10 = 10.
    EXPECT_EQ(button.rectSize(), (Vec2{180, 10}));
    // The pivot picks the right end of the anchors, which lies 100 right of the panel's middle and
    // 50 below it: 100 - 5 = 95 and -50 + 5 = -45.
    EXPECT_EQ(button.localPosition(), (Vec3{95, -45, 0}));
    // The panel doubles this and adds its own position: 10 + 2 * 95 = 200 and 2 * -45 = -90.
    EXPECT_EQ(button.worldPosition(), (Vec3{200, -90, 0}));
    // With true the button keeps its place in the world, though its parent's scale and position no
    // longer count.
    button.setParent(nullptr, true);
    EXPECT_EQ(button.worldPosition(), (Vec3{200, -90, 0}));
}

TEST_F(Steps, TweensEndExactlyAndInOrder) {
    SceneObject& object = world.addRoot("a");
    world.tweens()
        .sequence()
        .append(world.tweens().move(object, {0.3F, 0, 0}, 0.02F).onComplete([&] { steps.push_back("moved"); }))
        .append(world.tweens().moveBy(object, {0, 1, 0}, 0.02F))
        .join(world.tweens().scale(object, {2, 2, 2}, 0.01F))
        .onComplete([&] { steps.push_back("done"); });
    // Now 0.03 of the 0.04 seconds are over: the first movement has ended, and the second is under
    // way. The shorter scale joined to it doesn't make the sequence any longer.
    frames(3);
    EXPECT_THAT(steps, ElementsAre("moved"));
    frames(3);
    EXPECT_THAT(steps, ElementsAre("moved", "done"));
    EXPECT_EQ(object.localPosition(), (Vec3{0.3F, 1, 0}));
    EXPECT_EQ(object.place.scale, (Vec3{2, 2, 2}));
    EXPECT_EQ(world.tweens().count(), 0U);
}

TEST_F(Steps, WhateverItsLengthASequenceReachesItsEnd) {
    for (int i = 1; i < 100; i++) {
        // The first part lasts from 0.013 to 1.287 seconds and the second from 0.07 to 0.49, so
        // frames of 0.1 meet the joint and the end at many different points.
        const float first = static_cast<float>(i) * 0.013F, second = static_cast<float>(i % 7 + 1) * 0.07F;
        SceneObject& object = world.addRoot("a");
        int ends = 0;
        TweenSequence sequence = world.tweens().sequence();
        sequence.append(world.tweens().move(object, {1, 0, 0}, first));
        sequence.append(world.tweens().move(object, {0.3F, 0, 0}, second).onComplete([&] { ends++; }));
        while (sequence.isActive()) frames(1, 0.1F);
        // Compared exactly: the last movement must set its target itself and not a value close to
        // it, and the first must not write after it.
        EXPECT_EQ(object.localPosition().x, 0.3F) << i;
        EXPECT_EQ(ends, 1) << i;
    }
}

// Frames seldom end where one movement gives way to the next.
TEST_F(Steps, ASequenceRepeatsWhatMovesTheSameThingTwice) {
    for (const auto kind : {Tween::Loop::Restart, Tween::Loop::BackAndForth}) {
        SceneObject& object = world.addRoot("a");
        const auto moveTo = [&](float x) { return world.tweens().move(object, {x, 0, 0}, 0.1F).ease(Ease::Linear); };
        // One run takes 0.2 seconds and covers 40, so each frame moves 13. The fourth frame ends
        // at 0.26, which is 0.06 into the second run: 12 from the start, or 40 - 12 = 28 on the
        // way back. The tenth ends at 0.65, past all three runs, and stays at 40.
        world.tweens().sequence().append(moveTo(20)).append(moveTo(40)).loops(3, kind);
        std::vector<int> way;
        for (int i = 0; i < 10; i++) {
            frames(1, 0.065F);
            way.push_back(static_cast<int>(std::lround(object.localPosition().x)));
        }
        const bool returns = kind == Tween::Loop::BackAndForth;
        EXPECT_THAT(way, returns ? ElementsAre(13, 26, 39, 28, 15, 2, 11, 24, 37, 40)
                                 : ElementsAre(13, 26, 39, 12, 25, 38, 11, 24, 37, 40));
    }
}

TEST_F(Steps, NothingMovesWhatIsGone) {
    SceneObject& object = world.addRoot("a");
    world.tweens().sequence().append(world.tweens().move(object, {1, 0, 0}, 0.05F)).onComplete([&] {
        steps.push_back("done");
    });
    Tween held = world.tweens().scale(object, {2, 2, 2}, 1).onComplete([&] { steps.push_back("never"); });
    frames(2);
    object.destroy();
    frames(1);
    // Completing a tween whose object is gone calls nothing, while the sequence above still tells
    // its own end.
    held.complete();
    frames(4);
    EXPECT_THAT(steps, ElementsAre("done"));
}

TEST_F(Steps, AMovementMayBeEndedByItsOwnCallbacks) {
    Tween tween;
    // More than fits into a callback itself, so that it would vanish with it.
    const auto end = [&tween, this, said = std::string(100, 'x')] {
        // The callback ends the movement that holds it and then reads said, so the movement has to
        // keep it until it returns.
        tween.kill();
        steps.push_back(said);
    };
    Tweens& tweens = world.tweens();
    const std::function<Tween()> ways[] = {
        [&] { return tweens.animate(1, [=](float) { end(); }); },
        [&] { return tweens.animate(0, [](float) {}).onComplete(end); },
        [&] {
            // Both steps last no time and would end in the same frame. The first kills the whole
            // sequence, so the second must stay silent; the third keeps the sequence from being
            // over by itself.
            const auto step = [&] { return tweens.animate(0, [](float) {}).onComplete(end); };
            return tweens.sequence().append(step()).append(step()).append(tweens.animate(1, [](float) {}));
        },
    };
    for (const auto& begin : ways) {
        steps.clear();
        tween = begin();
        frames(3);
        // One entry after three frames: the first way would otherwise be called in each of them.
        EXPECT_THAT(steps, ElementsAre(std::string(100, 'x')));
        EXPECT_EQ(tweens.count(), 0U);
    }
}

TEST_F(Steps, AMovementThatFailsTellsThatItIsOver) {
    // Takes any arguments, so it serves both as a movement, which gets a float, and as an
    // onComplete, which gets nothing.
    const auto fail = [](auto...) { throw std::runtime_error("stuck"); };
    const auto tellEnd = [&] { steps.push_back("over"); };
    world.tweens().animate(1, fail).onKill(tellEnd);
    world.tweens().animate(0, [](float) {}).onComplete(fail).onKill(tellEnd);
    frames(2);
    EXPECT_THAT(steps, ElementsAre("over", "over"));
    EXPECT_THAT(logged.lines(), ElementsAre("A movement failed: stuck", "A movement's end failed: stuck"));
}

TEST(Ease, EveryCurveRunsFromStartToEnd) {
    // Relies on InOutBounce being the last curve; one declared after it wouldn't be checked.
    for (int ease = 0; ease <= static_cast<int>(Ease::InOutBounce); ease++) {
        // Asked just beside the ends, so that a curve which jumps there is noticed too.
        EXPECT_NEAR(eased(static_cast<Ease>(ease), 0.0001F), 0, 0.02) << ease;
        EXPECT_NEAR(eased(static_cast<Ease>(ease), 0.9999F), 1, 0.02) << ease;
    }
}

}  // namespace
}  // namespace engine
