/*
 * Drives the executor in a world that is stepped by hand. The outcome is read from a diary that
 * commands write, from their operations and from the number of components left in the container.
 * Queued commands need a frame, while immediate ones start inside the call. The typed suite puts
 * each faulty command through the same checks in both ways, and the last test counts heap
 * allocations.
 */
#include <gmock/gmock.h>
#include <sanitizer/allocator_interface.h>

#include "core/commands/CommandsSequence.h"
#include "core/logging/LogMan.h"
#include "engine/scene/World.h"
#include "engine/testing/ExpectErrors.h"

namespace pyxa {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::SizeIs;
using testing::ThrowsMessage;

struct Diary {
    std::vector<std::string> lines;
    // The instance that wrote last, by which a test can tell whether it was used again.
    Command* writer = nullptr;
    void write(std::string line) { lines.push_back(std::move(line)); }
};

struct SpinSignal : Signal<std::string> {};

struct Writes : Command {
    Inject<Diary> diary{this};
    Argument<std::string> text{this};
    void startExecution() override {
        diary->write("command " + *text);
        diary->writer = this;
    }
};
// Writes the same line but is a kind of its own, so it can be bound to a signal beside Writes.
struct WritesToo : Writes {};

struct FailsOnRequest : Command {
    Argument<bool> shallFail{this};
    void startExecution() override {
        if (*shallFail) setErrorStatus(CmdErrorCodes::LOGIN_FAILED, "no player");
    }
};

struct Commands : testing::Test {
    World world;
    InjectionContext context;
    Diary& diary = context.bindNewToSelf<Diary>();
    CommandsExecutor& executor = world.addRoot("AppRoot").add<CommandsExecutor>(context);

    // Lets commands such as Reboots and HandsOver inject the executor.
    Commands() { context.bind(executor).toSelf(); }
    void frames(int count) {
        for (int i = 0; i < count; i++) world.step(0.1F);
    }
};

TEST_F(Commands, RunAtOnceOrAtTheEndOfTheFrameInTheOrderBound) {
    executor.bindCommand<SpinSignal, WritesToo>();
    executor.bindCommand<SpinSignal, Writes>(true);
    auto& signal = *context.resolve<SpinSignal>();
    signal.dispatch("a");
    signal.dispatch("b");
    // Only Writes has run, although it was bound second; both runs of WritesToo wait for the
    // frame.
    EXPECT_THAT(diary.lines, ElementsAre("command a", "command b"));
    frames(1);
    EXPECT_THAT(diary.lines, ElementsAre("command a", "command b", "command a", "command b"));
    // The inner parentheses keep the macro from splitting its argument at the template's comma.
    EXPECT_THAT([&] { (executor.bindCommand<SpinSignal, Writes>()); },
                ThrowsMessage<std::runtime_error>(AllOf(HasSubstr("Writes is already bound to signal "))));
}

TEST_F(Commands, AreUsedAgainTheLatestFirstAndKeepNoOldStatus) {
    executor.execute<Writes>(true, std::string("a"));
    Command* first = diary.writer;
    executor.execute<Writes>(true, std::string("b"));
    EXPECT_EQ(diary.writer, first);

    EXPECT_EQ(executor.execute<FailsOnRequest>(true, true)->status().ErrorCode, CmdErrorCodes::LOGIN_FAILED);
    // The same instance failed one line above; request has reset its status.
    EXPECT_FALSE(executor.execute<FailsOnRequest>(true, false)->isError());

    // Twelve requests wait together, so they need twelve instances: the idle one and eleven new
    // ones. As they finish, ten fill the pool and two are destroyed. The one added below is the
    // idle FailsOnRequest.
    for (int i = 0; i < 12; i++) executor.execute<Writes>(false, std::string("c"));
    frames(1);
    EXPECT_THAT(world.find("CommandsContainer")->components(), SizeIs(10 + 1));
}

struct IsNeededOnce : Command {
    Inject<Diary> diary{this};
    void startExecution() override {
        diary->write("once");
        IsNeedless = true;
    }
};

TEST_F(Commands, ANeedlessCommandLeavesItsSignal) {
    executor.bindCommand<SpinSignal, IsNeededOnce>(true);
    context.resolve<SpinSignal>()->dispatch("");
    // Finds an empty list, because finish unbound the command after its first run.
    context.resolve<SpinSignal>()->dispatch("");
    EXPECT_THAT(diary.lines, ElementsAre("once"));
}

// Whatever goes wrong in one command ends that command alone, is logged once, and reaches whoever waits for it.
struct Throws : Command {
    void startExecution() override { throw std::runtime_error("no coins"); }
};
struct ThrowsLater : RetainedCommand {
    Routine exec_co() override {
        // Past this point the exception arises in a resumed routine, so releaseAfter catches it
        // and not the executor's run.
        co_await nextFrame();
        throw std::runtime_error("no coins");
    }
};
struct ThrowsAndIsGone : AsyncCommand {
    // Not a coroutine, as it awaits nothing: it throws before retainFor is entered, and the
    // executor's run catches it.
    Routine execAsync() override { throw std::runtime_error("no coins"); }
};
struct NeedsWhatIsMissing : Command {
    Inject<SpinSignal> signal{this};
    void startExecution() override { signal->dispatch(""); }
    // The signal is not bound in this suite, so injection fails. Neither this nor startExecution
    // may run then, as both would use it.
    void cleanUp() override { signal->dispatch(""); }
};
struct DestroysItself : Command {
    void startExecution() override {
        // Without this, run would release the command normally; so its end is left to the
        // destructor.
        IsRetained = true;
        destroy();
    }
};
struct Reboots : RetainedCommand {
    Inject<CommandsExecutor> executor{this};
    Routine exec_co() override {
        executor->dispose();
        co_await nextFrame();
        // Must not be reached, since dispose has ended the command; it would add a log line where
        // none is expected.
        throw std::logic_error("The dead don't speak");
    }
};

template <class C>
struct FaultyCommands : Commands {};
using Faults = testing::Types<Throws, ThrowsLater, ThrowsAndIsGone, NeedsWhatIsMissing, DestroysItself, Reboots>;
TYPED_TEST_SUITE(FaultyCommands, Faults);

TYPED_TEST(FaultyCommands, EndAloneWithAnErrorAndOneLogLine) {
    // These two end through the destructor, which sets an error status but logs nothing.
    constexpr bool isQuiet = std::is_same_v<TypeParam, DestroysItself> || std::is_same_v<TypeParam, Reboots>;
    for (bool immediately : {true, false}) {
        ExpectErrors errors;
        auto faulty = this->executor.template execute<TypeParam>(immediately);
        auto next = this->executor.template execute<Writes>(false, std::string("next"));
        this->frames(3);
        EXPECT_TRUE(faulty->isDone());
        EXPECT_EQ(faulty->status().ErrorCode, CmdErrorCodes::UNHANDLED_EXCEPTION);
        EXPECT_NE(faulty->status().ErrorMessage, "");
        EXPECT_THAT(errors.lines(), SizeIs(isQuiet ? 0 : 1));
        EXPECT_TRUE(next->isDone());
        // After Reboots the container is inactive, so the next command is destroyed instead of run
        // and its operation ends in error.
        EXPECT_EQ(next->isError(), (std::is_same_v<TypeParam, Reboots>));
    }
}

// Ends before its work does, so that the same instance is there for the next run in the middle of it.
struct HandsOver : Command {
    Inject<CommandsExecutor> executor{this};
    Argument<std::shared_ptr<Operation<>>*> next{this, InjectionObligationType::Optional};
    void startExecution() override {
        IsRetained = true;
        auto* started = *next;
        // The second run gets no argument, so it returns here and stays retained.
        if (!started) return;
        release();
        *started = executor->execute<HandsOver>(true);
    }
};

TEST_F(Commands, TheEndOfOneRunIsNotTheEndOfTheNext) {
    std::shared_ptr<Operation<>> next;
    EXPECT_TRUE(executor.execute<HandsOver>(true, &next)->isDone());
    frames(2);
    EXPECT_FALSE(next->isDone());
    // A single component shows that both runs shared one instance, so the first run's return could
    // have ended the second.
    EXPECT_THAT(world.find("CommandsContainer")->components(), SizeIs(1));
}

struct CannotBeMade : Command {
    // Throws out of request itself, before there is a command whose status could hold the error.
    CannotBeMade() { throw std::runtime_error("no room"); }
    void startExecution() override {}
};

TEST_F(Commands, ASequenceStopsAtTheFirstFailureOrWhenInterrupted) {
    const ExpectErrors errors;
    auto sequence = [&](bool secondFails) -> CommandsSequence& {
        diary.lines.clear();
        return executor.getEmptySequence()
            .add<Writes>(false, std::string("1"))
            .add<FailsOnRequest>(false, secondFails)
            .add<Writes>(true, std::string("3"));
    };
    auto good = sequence(false).exec();
    // The first step is queued and needs a frame.
    EXPECT_FALSE(good->isDone());
    frames(4);
    EXPECT_TRUE(good->isDone() && !good->isError());
    EXPECT_THAT(diary.lines, ElementsAre("command 1", "command 3"));

    auto failed = sequence(true).exec();
    frames(4);
    EXPECT_TRUE(failed->isCommandError());
    EXPECT_EQ(failed->FailedCommandType, &CommandKind::of<FailsOnRequest>());
    EXPECT_EQ(failed->FailedCommandStatus.ErrorMessage, "no player");
    EXPECT_THAT(diary.lines, ElementsAre("command 1"));

    auto broken = executor.getEmptySequence().add<NeedsWhatIsMissing>().add<Writes>(true, std::string("4")).exec();
    // Injection fails within the request, so the operation is done before it is awaited and the
    // sequence ends inside exec, without a frame.
    EXPECT_TRUE(broken->isDone() && broken->isCommandError());
    EXPECT_THAT(errors.lines(), SizeIs(1));
    // The diary was last cleared for the failed sequence, so this line is left from there and
    // "command 4" is missing.
    EXPECT_THAT(diary.lines, ElementsAre("command 1"));

    auto unmade = executor.getEmptySequence().add<CannotBeMade>().exec();
    // The constructor's exception reaches the sequence as its own error, not as that of a command.
    EXPECT_TRUE(unmade->isDone() && !unmade->isCommandError());
    EXPECT_EQ(unmade->error(), "no room");
    EXPECT_THAT(errors.lines(), SizeIs(2));

    CommandsSequence& long_ = sequence(true);
    auto interrupted = long_.exec();
    frames(1);
    long_.interrupt();
    frames(4);
    // The second step is set to fail, but run looks at the interruption before the command's
    // error.
    EXPECT_TRUE(interrupted->IsInterrupted && !interrupted->isError());

    EXPECT_TRUE(executor.getEmptySequence().exec()->isDone());
    // Gives the finished sequences a frame to leave the container.
    frames(1);
    EXPECT_EQ(world.find("CommandsContainer")->get<CommandsSequence>(), nullptr);
}

int allocations = 0;

struct BetSignal : Signal<std::int64_t> {};
struct Meter : Living {
    std::int64_t bets = 0;
    void roll(std::int64_t bet) { bets += bet; }
};
struct CountsBets : Command {
    Inject<Meter> total{this};
    Argument<std::int64_t> bet{this};
    void startExecution() override { total->roll(*bet); }
};

TEST_F(Commands, ADispatchToListenersAndAPooledCommandAllocatesNothing) {
    // Debug lines would allocate as well and spoil the count.
    LogMan::initialize({.RootLogLevel = LogLevel::Warning});
    // The hooks count allocations anywhere in the process, so the measured rounds must contain
    // nothing but dispatches and frames.
    __sanitizer_install_malloc_and_free_hooks([](const volatile void*, std::size_t) { allocations++; },
                                              [](const volatile void*) {});
    auto& total = context.bindNewToSelf<Meter>();
    executor.bindCommand<BetSignal, CountsBets>();
    auto& signal = *context.resolve<BetSignal>();
    std::array<Meter, 10> meters;
    for (Meter& meter : meters) signal.addListener<&Meter::roll>(meter);
    for (int i = 0; i < 100; i++) {
        // Rounds 0 to 2 fill the pool and let both of the executor's swapped vectors grow, which
        // takes two frames. The check for more than 0 proves that the hook counts; the exchange
        // then resets it for rounds 3 to 99.
        if (i == 3) EXPECT_GT(std::exchange(allocations, 0), 0);  // warm now
        signal.dispatch(5);
        frames(1);
    }
    EXPECT_EQ(allocations, 0);
    // 100 rounds of 5 each, so no run was lost in the warm-up or after it.
    EXPECT_EQ(total.bets, 500);
    EXPECT_EQ(meters[9].bets, 500);
}

}  // namespace
}  // namespace pyxa
