/*
 * Runs a Runtime in a world with a stopped clock and records in one shared list what its services
 * are told. The cases cover start and ticking, services and listeners that throw, and a reboot
 * that replaces context and scene. Two times run apart here: the clock feeds the ticks, while each
 * step moves the scene by 0.1 seconds, which is what routines wait on.
 */
#include "core/runtime/Runtime.h"

#include <gmock/gmock.h>

#include <optional>

#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "engine/testing/ExpectErrors.h"

namespace pyxa {
namespace {

using testing::ElementsAre;
using testing::SizeIs;

// Shared by the whole process, so the fixture empties it before each test.
std::vector<std::string> heard;

struct Bonus : Service {
    Routine initialize_co() override { co_await seconds(0.15); }
    void tickMS(std::int64_t ms) override { heard.push_back("tick " + std::to_string(ms)); }
    void pause() override { heard.push_back("pause"); }
    void resume() override { heard.push_back("resume"); }
    void dispose() override {
        heard.push_back("dispose");
        // Comes back into the dispose() that is running. Without the guard there it would recurse;
        // with it, "dispose" is heard once.
        object().get<Runtime>()->dispose();  // does nothing more
    }
};
// It throws everywhere but in resume(), which makes four errors in the test below.
struct Broken : Service {
    Routine initialize_co() override { throw std::runtime_error("initialize"); }
    void tickMS(std::int64_t) override { throw std::runtime_error("tick"); }
    void pause() override { throw std::runtime_error("pause"); }
    void dispose() override { throw std::runtime_error("dispose"); }
};

// The order of the members matters: build() needs the context and the world, so runtime comes
// last, and the context, declared before the world, is destroyed after the scene that refers to
// it.
struct RuntimeTest : testing::Test {
    StoppedClock clock;
    std::optional<InjectionContext> context;
    World world;
    Runtime* runtime = &build();

    RuntimeTest() { heard.clear(); }
    Runtime& build() {
        // This destroys the former context, so a reboot may call it only once the old Runtime,
        // which holds a reference to it, is gone.
        context.emplace();
        return world.addRoot("AppRoot").add<Runtime>(*context);
    }
    template <class T>
    T& addService() {
        // A second call finds the same component, which lets a test register one service twice.
        T& service = runtime->object().getOrAdd<T>();
        runtime->registerSystemComponent(service);
        return service;
    }
    void frame(int microseconds = 0, const std::vector<InputEvent>& input = {}) {
        clock.advance(TimeSpan(microseconds));
        world.step(0.1F, input);
    }
};

TEST_F(RuntimeTest, StartsAServiceOnceAndTicksItInWholeMilliseconds) {
    auto& bonus = addService<Bonus>();
    addService<Bonus>();
    EXPECT_FALSE(bonus.isReady());
    // 16 of these 16.5 ms are reported. The remaining 0.5 joins the next 17.5 to make 18, and 0.4
    // alone rounds to 0. Registering twice doesn't double the ticks.
    frame(16'500);
    frame(17'500);
    // Two steps make 0.2 seconds, more than the 0.15 that initialization waits; the ticks didn't
    // wait for it.
    EXPECT_TRUE(bonus.isReady());
    frame(400);
    EXPECT_THAT(heard, ElementsAre("tick 16", "tick 18", "tick 0"));
}

TEST_F(RuntimeTest, OneBrokenServiceDoesNotHoldTheOthers) {
    ExpectErrors errors;
    auto& broken = addService<Broken>();
    addService<Bonus>();
    // Both events arrive in one frame and are handled before its tick.
    frame(0, {{.kind = InputEvent::Kind::Pause, .on = true}, {.kind = InputEvent::Kind::Pause, .on = false}});
    runtime->dispose();
    EXPECT_THAT(heard, ElementsAre("pause", "resume", "tick 0", "dispose"));
    // One each from initialize, pause, tick and dispose.
    EXPECT_THAT(errors.lines(), SizeIs(4));
    EXPECT_FALSE(broken.isReady());
}

struct Clumsy : Component {
    std::function<void(Clumsy&)> act;
    void onUpdate() override {
        // The action is taken out before it runs, so it happens once and isn't repeated in the
        // next frames.
        if (const auto now = std::exchange(act, nullptr)) now(*this);
    }
    void trip() { throw std::runtime_error("ouch"); }
    void vanish() {
        // The object is given up while its own method still runs, and the throw comes after that.
        object().destroy();
        trip();
    }
    Routine wander() {
        // The throw happens when a later frame resumes the routine, outside the call that started
        // it.
        co_await nextFrame();
        trip();
    }
};

TEST_F(RuntimeTest, AFaultIsOneEventAndTheRunGoesOn) {
    const std::function<void(Clumsy&)> faults[] = {
        [](Clumsy& listener) {
            Signal<> alarm;
            alarm.addListener<&Clumsy::trip>(listener);
            alarm.dispatch();
        },
        [](Clumsy& listener) {
            Signal<> alarm;
            alarm.addListener<&Clumsy::vanish>(listener);
            alarm.dispatch();
        },
        [](Clumsy& walker) { walker.start(walker.wander()); },
    };
    addService<Bonus>();
    for (const auto& fault : faults) {
        const ExpectErrors errors;
        heard.clear();
        world.addRoot("clumsy").add<Clumsy>().act = fault;
        // The routine needs a frame to start and another to throw; the third shows that the run
        // goes on. Three ticks must be heard in each case.
        for (int i = 0; i < 3; i++) frame();
        EXPECT_THAT(errors.lines(), ElementsAre(testing::HasSubstr("ouch")));
        EXPECT_THAT(heard, SizeIs(3));
    }
}

// A reboot, as a command asks for it in the middle of a frame.
struct RebootsTheRun : Command {
    Inject<Runtime> runtime{this};
    Argument<std::function<void()>> build{this};
    void startExecution() override {
        // Services are told of the end while they all still exist; afterwards the scene is
        // replaced.
        runtime->dispose();
        world().reload(*build);
    }
};
struct Sign : Component, Injectable {
    Inject<Runtime> runtime{this};
    // Reads the injected Runtime during the teardown, which works only if that object can still be
    // reached then.
    void onDestroy() override { heard.push_back("sign on " + runtime->object().name); }
};

TEST_F(RuntimeTest, ARebootEndsTheRunAndBeginsAnother) {
    Injector(*context).inject(world.addRoot("Sign").add<Sign>());
    addService<Bonus>();
    auto commands = context->resolve<CommandsExecutor>();
    auto reboot = commands->execute<RebootsTheRun>(false, std::function<void()>([this] { runtime = &build(); }));
    // Still waiting when the first reboot disposes the executor, so it must end with an error and
    // its function must not run.
    auto tooLate = commands->execute<RebootsTheRun>(false, std::function<void()>([] { FAIL(); }));
    // Kept for comparing addresses; the object behind it is gone after the frame.
    const Runtime* old = runtime;
    frame();
    // The tick comes first: the waiting command gets its turn after the services in this frame.
    EXPECT_THAT(heard, ElementsAre("tick 0", "dispose", "sign on AppRoot"));
    EXPECT_TRUE(reboot->isDone() && tooLate->isDone() && tooLate->isError());
    EXPECT_NE(runtime, old);
    EXPECT_EQ(context->resolve<Runtime>(), runtime);
    addService<Bonus>();
    frame();
    EXPECT_EQ(heard.back(), "tick 0");
}

}  // namespace
}  // namespace pyxa
