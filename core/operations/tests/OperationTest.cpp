/*
 * Tests how operations, the coroutines that produce them and timed waits behave over the frames of
 * a small world. The tests set and finalize a shared reply by hand and step the world, then check
 * what has resumed and in which frame. Several cases read results without a step, since such a
 * coroutine starts running within the call that creates it.
 */
#include "core/operations/Operation.h"

#include <gmock/gmock.h>

#include "core/operations/WaitUntil.h"
#include "engine/scene/Task.h"
#include "engine/scene/World.h"
#include "engine/testing/ExpectErrors.h"

namespace pyxa {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Operations : testing::Test {
    World world;
    Component& host = world.addRoot("host").add<Component>();
    std::shared_ptr<Operation<int>> reply = std::make_shared<Operation<int>>();

    void frames(int count, float seconds = 0.1F) {
        for (int i = 0; i < count; i++) world.step(seconds);
    }

    // Can end in three ways: a failure passed on, an exception for a negative reply, or twice the
    // reply.
    std::shared_ptr<Operation<int>> price() {
        co_await reply;
        if (reply->isError()) co_return Failure{"No price: " + reply->error()};
        if (reply->result() < 0) throw std::invalid_argument("A price can't be negative");
        co_return reply->result() * 2;
    }
    // Builds a chain: 5 gives six of these coroutines, for 5 down to 0, on top of one price().
    std::shared_ptr<Operation<int>> priceAskedThrough(int others) {
        const auto answer = others > 0 ? priceAskedThrough(others - 1) : price();
        co_await answer;
        co_return answer->result();
    }
    static std::shared_ptr<Operation<>> nothingToDo() { co_return Success(); }
};

TEST_F(Operations, AnOperationIsFinalizedOnceAndReleasesWhoeverWaits) {
    std::vector<int> seen;
    // What the routine uses comes as parameters, not captures, because the lambda itself is gone
    // after this statement while the routine runs on.
    host.start([](auto& reply, auto& seen) -> Routine {
        seen.push_back(reply->result());
        co_await reply;
        seen.push_back(reply->result());
        co_await reply;  // costs no further frame
        seen.push_back(reply->result());
    }(reply, seen));
    reply->setResultDataTyped(7);
    // Neither a result nor an empty error releases the waiter; only finalize does.
    reply->setError("");
    frames(2);
    EXPECT_THAT(seen, ElementsAre(0));
    reply->finalize();
    frames(1);
    // The 0 was read before the wait. Both 7s come from the same frame, as the second wait finds
    // the operation done.
    EXPECT_THAT(seen, ElementsAre(0, 7, 7));
    EXPECT_FALSE(reply->isError());
    EXPECT_THAT([&] { reply->finalize(); },
                testing::ThrowsMessage<std::logic_error>("Can't finalize operation that is already done"));
    EXPECT_TRUE(Operation<>::getFinalizedOperation()->isDone());
}

TEST_F(Operations, ACoroutineFinalizesItsOperationOnEveryPath) {
    // The body runs to its end inside the call, which destroys the promise and so finalizes the
    // operation.
    EXPECT_TRUE(nothingToDo()->isDone());  // no frame passes

    auto doubled = price();
    EXPECT_FALSE(doubled->isDone());
    reply->setResultDataTyped(21);
    reply->finalize();
    frames(1);
    EXPECT_TRUE(doubled->isDone());
    EXPECT_EQ(doubled->result(), 42);

    // The reply is already done, so from here on price() no longer waits and its outcome can be
    // read at once.
    reply->setResultDataTyped(-1);
    ExpectErrors errors;
    EXPECT_EQ(price()->error(), "A price can't be negative");
    EXPECT_THAT(errors.lines(), ElementsAre("An operation failed: A price can't be negative"));

    // The reply still holds -1, but its error is looked at first, so nothing is thrown.
    reply->setError("offline");
    auto failed = price();
    EXPECT_TRUE(failed->isDone());
    EXPECT_EQ(failed->error(), "No price: offline");

    // A fresh reply that is never finalized keeps the coroutine waiting until dropAll destroys it.
    // Its promise then stores the error and finalizes.
    reply = std::make_shared<Operation<int>>();
    auto dropped = price();
    Scheduler::current().dropAll();
    EXPECT_TRUE(dropped->isDone() && dropped->isError());
}

TEST_F(Operations, AnAnswerReachesWhoeverAskedForItInTheSameFrame) {
    const auto asked = priceAskedThrough(5);
    // Nothing is answered yet, so the whole chain is still waiting after this frame.
    frames(1);
    reply->setResultDataTyped(21);
    reply->finalize();
    // One frame has to carry the answer through every link; a frame for each link would leave
    // asked unfinished.
    frames(1);
    EXPECT_TRUE(asked->isDone());
    EXPECT_EQ(asked->result(), 42);
}

TEST_F(Operations, ATimeOutIsTestedBeforeItsCondition) {
    struct Case {
        bool holds;
        double timeOut;
        int frames;
        bool isTimeout;
    };
    // With steps of 0.1 s, a time-out of 0.25 passes at the third frame, at about 0.3. A time-out
    // of 0 has passed at the first check and wins although the condition holds.
    for (const Case& expected : {Case{true, 5, 1, false}, Case{true, 0, 1, true}, Case{false, 0.25, 3, true}}) {
        // Lives outside the routine, so that isTimeout can be read after the routine has ended.
        // Its deadline counts from here, not from the co_await.
        WaitUntilWithTimeout wait([&] { return expected.holds; }, expected.timeOut);
        RoutineHandle waiting = host.start([](auto& wait) -> Routine { co_await wait; }(wait));
        frames(expected.frames - 1);
        EXPECT_TRUE(waiting.isRunning());
        frames(1);
        EXPECT_FALSE(waiting.isRunning());
        EXPECT_EQ(wait.isTimeout(), expected.isTimeout);
    }
}

TEST_F(Operations, WhatIsOverAlreadyCostsAFrameOnlyIfItHasToBeAsked) {
    const auto cost = [&](auto wait) {
        // Stays -1 if the wait isn't over within the three steps below.
        int frames = -1;
        host.start([](auto& wait, int& frames) -> Routine {
            // Moves the start of the measurement into a step of the world, so that begun is the
            // number of a running frame.
            co_await nextFrame();
            const std::uint64_t begun = World::current().time().frame;
            co_await wait;
            frames = static_cast<int>(World::current().time().frame - begun);
        }(wait, frames));
        // The local frames hides the fixture's method, hence this.
        this->frames(3);
        return frames;
    };
    const auto nothing = []() -> Routine { co_return; };
    const auto task = []() -> Task<> { co_return; };
    // Waits with a condition or a time are first asked in the next frame, so they cost one even if
    // they are already over. Finished operations, routines and tasks let the awaiting routine go
    // on at once.
    EXPECT_EQ(cost(until([] { return true; })), 1);
    EXPECT_EQ(cost(seconds(0)), 1);
    EXPECT_EQ(cost(WaitUntilWithTimeout([] { return true; }, 5)), 1);
    EXPECT_EQ(cost(Operation<>::getFinalizedOperation()), 0);
    EXPECT_EQ(cost(host.start(nothing())), 0);
    EXPECT_EQ(cost(task()), 0);
}

}  // namespace
}  // namespace pyxa
