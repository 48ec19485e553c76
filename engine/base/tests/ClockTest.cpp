/*
 * Checks the clock both stopped, where time moves by explicit calls, and running, where it is
 * compared with the system clock.
 */
#include "engine/base/Clock.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

using namespace std::chrono_literals;

TEST(Clock, AStoppedClockMovesOnlyByHand) {
    const UtcTime noon = std::chrono::sys_days(2024y / 5 / 1) + 12h;
    StoppedClock clock(noon, 120min);
    double start = Clock::seconds();
    clock.advance(1500ms);
    EXPECT_DOUBLE_EQ(Clock::seconds(), start + 1.5);
    EXPECT_EQ(Clock::utcNow(), noon + 1500ms);
    // Local time is ahead by the 120 minutes given to the clock.
    EXPECT_EQ(Clock::now().time_since_epoch(), (noon + 2h + 1500ms).time_since_epoch());

    // The device's time may jump back a day, yet the seconds that measure durations stay put.
    clock.setDevice(noon - 24h);
    EXPECT_EQ(Clock::utcNow(), noon - 24h);
    EXPECT_DOUBLE_EQ(Clock::seconds(), start + 1.5);
}

TEST(Clock, ARunningClockFollowsTheDevice) {
    double start = Clock::seconds();
    EXPECT_GE(Clock::seconds(), start);
    EXPECT_LT(std::chrono::abs(Clock::utcNow() - std::chrono::system_clock::now()), 10s);
    EXPECT_LE(std::chrono::abs(Clock::now().time_since_epoch() - Clock::utcNow().time_since_epoch()), 15h);
}

}  // namespace
}  // namespace engine
