/*
 * Pins down the edge cases of small helpers: countdown texts, rounding, shuffling, locks,
 * cooldowns, a dictionary read from JSON, version order and the opening of links. Each test stands
 * alone, and the ones about timestamps and cooldowns put a StoppedClock in place first, so that
 * the time they measure moves only when they say so.
 */
#include <gmock/gmock.h>

#include <limits>
#include <set>
#include <stdexcept>

#include "core/utility/CooldownHandler.h"
#include "core/utility/LockerUtility.h"
#include "core/utility/MathUtil.h"
#include "core/utility/RandUtil.h"
#include "core/utility/SerializableDictionary.h"
#include "core/utility/TimeUtil.h"
#include "core/utility/UrlUtil.h"
#include "core/utility/VersionComparer.h"
#include "engine/base/Json.h"

namespace pyxa {

namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;

// Only neighbouring units pair up: 24h 30min has no hours to show, so "1d" remains. Fractions of a
// second are cut, not rounded, and -65s shows just its remainder of -5 seconds.
TEST(TimeUtil, CountdownsShowTheTwoLargestUnits) {
    struct Case {
        engine::TimeSpan span;
        std::string text;
    };
    for (const Case& c : std::vector<Case>{{24h, "1d"},
                                           {24h + 30min, "1d"},
                                           {25h, "1d 1h"},
                                           {1h, "1h"},
                                           {1h + 40s, "1h"},
                                           {5h + 7min, "5h 7m"},
                                           {59min + 59s, "59m"},
                                           {59s + 999ms, "59s"},
                                           {0s, "0s"},
                                           {-5s, "-5s"},
                                           {-65s, "-5s"}}) {
        EXPECT_EQ(TimeUtil::toTimerFormat(c.span), c.text);
    }
}

TEST(DateTimeUtil, TheTimestampFollowsTheWallClock) {
    engine::StoppedClock clock(engine::UtcTime(1234567ms), 120min);
    // Two hours of offset are 7,200,000 ms, so the result is 8,434,567.
    EXPECT_EQ(DateTimeUtil::timestamp(), 1234567 + 2 * 60 * 60 * 1000);
}

TEST(MathUtil, PackagesAreMultipliedInFixedPoint) {
    EXPECT_EQ(MathUtil::multiply(1000, 1.5F, 2.0F, 3), 3000);
    EXPECT_EQ(MathUtil::multiply(1'000'000, 1.1F, 1.0F, 3), 1'100'000);
    // With 0 decimals 1.26 still counts as 1.3, which gives 1300 and neither 1000 nor 1260.
    EXPECT_EQ(MathUtil::multiply(1000, 1.26F, 1.0F, 0), 1300);
    EXPECT_EQ(MathUtil::multiply(10'000, 1.0005F, 1.0015F, 3), 10'020);  // halves go to 1.000 and 1.002
    // This is 2^53 + 1, which a double can't hold, so an amount that passes through one comes out
    // changed.
    EXPECT_EQ(MathUtil::multiply(9'007'199'254'740'993, 1.0F, 1.0F, 1), 9'007'199'254'740'993);
    EXPECT_THROW(MathUtil::multiply(1000, 1e30F, 1.0F, 3), std::overflow_error);
    EXPECT_EQ(MathUtil::getRoundedCredits(1230), 1230);
    EXPECT_EQ(MathUtil::getRoundedCredits(1231), 1240);
}

TEST(MathUtil, WinsRoundHalvesToTheEvenCoin) {
    EXPECT_EQ(MathUtil::roundToEven(2.5), 2);
    EXPECT_EQ(MathUtil::roundToEven(3.5), 4);
    EXPECT_EQ(MathUtil::roundToEven(-2.5), -2);
    // A plain cast of 1e30 or NaN to an integer would be undefined, so both have a fixed result.
    EXPECT_EQ(MathUtil::roundToEven(1e30), std::numeric_limits<std::int64_t>::max());
    EXPECT_EQ(MathUtil::roundToEven(std::numeric_limits<double>::quiet_NaN()), 0);
}

TEST(RandUtil, ShufflingReachesEveryOrder) {
    std::set<std::vector<int>> orders;
    for (int i = 0; i < 500; i++) {
        std::vector<int> list{1, 2, 3};
        RandUtil::shuffle(list);
        orders.insert(list);
    }
    // Three items have 3! = 6 orders. A fair shuffle misses a given one 500 times in a row with a
    // chance of (5/6)^500, below 1 in 10^39.
    EXPECT_EQ(orders.size(), 6U);
}

TEST(LockerUtility, StaysLockedUntilEveryHolderIsDone) {
    auto locker = std::make_unique<LockerUtility>();
    LockHandler first = locker->addLock("wheel"), second = locker->addLock("wheel");
    first.release();
    // Releasing the same handle twice must count once, or it would end the hold that second still
    // has on "wheel".
    first.release();
    EXPECT_THAT(locker->currentLockersIDs(), ElementsAre("wheel"));
    second = locker->addLock("popup");
    EXPECT_THAT(locker->currentLockersIDs(), ElementsAre("popup"));
    {
        LockHandler passing = std::move(second);
    }
    EXPECT_FALSE(locker->isLocked());
    second = locker->addLock("late");
    // A handle may outlive its locker, and releasing it then must not touch the destroyed object.
    locker.reset();
    second.release();
}

TEST(CooldownHandler, FollowsTheDevicesClock) {
    engine::StoppedClock clock;
    CooldownHandler cooldowns;
    cooldowns.updateCooldown("hint");
    EXPECT_FALSE(cooldowns.hasCoolDown("hint"));
    cooldowns.add("hint", 2);
    EXPECT_FALSE(cooldowns.hasCoolDown("hint"));
    // Adding only sets the 2 seconds; this update starts them. The end is exclusive: 1999 ms still
    // count, 2000 don't.
    cooldowns.updateCooldown("hint");
    clock.advance(1999ms);
    EXPECT_TRUE(cooldowns.hasCoolDown("hint"));
    clock.advance(1ms);
    EXPECT_FALSE(cooldowns.hasCoolDown("hint"));
}

TEST(SerializableDictionary, IsStoredAsTwoLists) {
    SerializableDictionary<std::string, int> map;
    // The empty result means no error. Key "x" has no value beside it and is left out.
    EXPECT_EQ(engine::fromJson(R"({"_Keys":["b","a","x"],"_Values":[2,1]})", map), "");
    EXPECT_EQ(map.count(), 2U);
    EXPECT_EQ(map.find("x"), nullptr);
    EXPECT_EQ(*map.find("a"), 1);
    EXPECT_TRUE(map.remove("b"));
    EXPECT_FALSE(map.remove("b"));
    map["c"] = 3;
    EXPECT_EQ(*map.find("c"), 3);
    EXPECT_EQ(*map.find("a"), 1);
}

TEST(VersionComparer, ComparesNumberByNumber) {
    using enum VersionComparisonResult;
    EXPECT_EQ(VersionComparer::compare("1.2", "1.10"), FirstLower);
    EXPECT_EQ(VersionComparer::compare("2.0.1", "2"), FirstGreater);
    // Missing parts count as 0, whereas an empty part, a letter or an empty text is an Error.
    EXPECT_EQ(VersionComparer::compare("2.0.0", "2"), Equal);
    EXPECT_EQ(VersionComparer::compare("1..2", "1.0.2"), Error);
    EXPECT_EQ(VersionComparer::compare("1.a", "1.0"), Error);
    EXPECT_EQ(VersionComparer::compare("", "1"), Error);
}

TEST(UrlUtil, OpensOnlyPagesLettersAndStores) {
    std::vector<std::string> opened;
    UrlUtil::setOpener([&](const std::string& url) { opened.push_back(url); });
    for (const char* url : {"HTTPS://a.example/?b=c", "mailto:a@b.co?subject=x", "file:///etc/passwd", "javascript:x()",
                            "/bin/sh", "https", "https://a.example/ --flag", ""}) {
        UrlUtil::openURL(url);
    }
    EXPECT_THAT(opened, ElementsAre("HTTPS://a.example/?b=c", "mailto:a@b.co?subject=x"));
    // The opener refers to the local list, so it has to go before the list does.
    UrlUtil::setOpener({});
}

}  // namespace
}  // namespace pyxa
