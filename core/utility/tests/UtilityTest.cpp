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
    EXPECT_EQ(DateTimeUtil::nowTimestampMS(), 1234567);
    EXPECT_EQ(DateTimeUtil::nowTimestampS(), 1234);
    EXPECT_EQ(DateTimeUtil::timestamp(), 1234567 + 2 * 60 * 60 * 1000);
}

TEST(MathUtil, PackagesAreMultipliedInFixedPoint) {
    EXPECT_EQ(MathUtil::multiply(1000, 1.5F, 2.0F, 3), 3000);
    EXPECT_EQ(MathUtil::multiply(1'000'000, 1.1F, 1.0F, 3), 1'100'000);
    EXPECT_EQ(MathUtil::multiply(1000, 1.26F, 1.0F, 0), 1300);
    EXPECT_EQ(MathUtil::multiply(10'000, 1.0005F, 1.0015F, 3), 10'020);  // halves go to 1.000 and 1.002
    EXPECT_EQ(MathUtil::multiply(9'007'199'254'740'993, 1.0F, 1.0F, 1), 9'007'199'254'740'993);
    EXPECT_THROW(MathUtil::multiply(1000, 1e30F, 1.0F, 3), std::overflow_error);
    EXPECT_EQ(MathUtil::getRoundedCredits(1230), 1230);
    EXPECT_EQ(MathUtil::getRoundedCredits(1231), 1240);
}

TEST(MathUtil, WinsRoundHalvesToTheEvenCoin) {
    EXPECT_EQ(MathUtil::roundToEven(2.5), 2);
    EXPECT_EQ(MathUtil::roundToEven(3.5), 4);
    EXPECT_EQ(MathUtil::roundToEven(-2.5), -2);
    EXPECT_EQ(MathUtil::roundToEven(1e30), std::numeric_limits<std::int64_t>::max());
    EXPECT_EQ(MathUtil::roundToEven(std::numeric_limits<double>::quiet_NaN()), 0);
}

TEST(MathUtil, AveragesAreRightInTheLongRun) {
    EXPECT_EQ(MathUtil::calculateRandomlyRoundedAverage(0, 500, 50), 0);
    int up = 0;
    for (int i = 0; i < 10'000; i++) {
        EXPECT_EQ(MathUtil::calculateRandomlyRoundedAverage(2, 300, 50), 150);
        std::int64_t average = MathUtil::calculateRandomlyRoundedAverage(2, 320, 50);
        EXPECT_TRUE(average == 150 || average == 200);
        if (average == 200) up++;
    }
    EXPECT_NEAR(up, 2000, 300);
}

TEST(MathUtil, DigitsOfCounters) {
    EXPECT_THAT(MathUtil::splitIntoDigits(0), ElementsAre(0));
    EXPECT_THAT(MathUtil::splitIntoDigits(-907), ElementsAre(9, 0, 7));
    EXPECT_EQ(MathUtil::digitAt(99'999'999'999, 10), 9);
    EXPECT_EQ(MathUtil::digitAt(12345, 4), 1);
    EXPECT_EQ(MathUtil::digitAt(12345, 7), 0);
    EXPECT_EQ(MathUtil::digitAt(std::numeric_limits<std::int64_t>::max(), 18), 9);
    EXPECT_EQ(MathUtil::digitAt(5, 25), 0);
    EXPECT_EQ(MathUtil::digitAt(5, -1), MathUtil::NO_DIGIT);
    EXPECT_EQ(MathUtil::nextDigit(9), 0);
    EXPECT_EQ(MathUtil::prevDigit(0), 9);
    EXPECT_EQ(MathUtil::nextDigit(10), MathUtil::NO_DIGIT);
}

TEST(RandUtil, ShufflingReachesEveryOrder) {
    std::set<std::vector<int>> orders;
    for (int i = 0; i < 500; i++) {
        std::vector<int> list{1, 2, 3};
        RandUtil::shuffle(list);
        orders.insert(list);
    }
    EXPECT_EQ(orders.size(), 6U);
}

TEST(LockerUtility, StaysLockedUntilEveryHolderIsDone) {
    auto locker = std::make_unique<LockerUtility>();
    LockHandler first = locker->addLock("wheel"), second = locker->addLock("wheel");
    first.release();
    first.release();
    EXPECT_THAT(locker->currentLockersIDs(), ElementsAre("wheel"));
    second = locker->addLock("popup");
    EXPECT_THAT(locker->currentLockersIDs(), ElementsAre("popup"));
    { LockHandler passing = std::move(second); }
    EXPECT_FALSE(locker->isLocked());
    second = locker->addLock("late");
    locker.reset();
    second.release();
}

TEST(CooldownHandler, FollowsTheDevicesClock) {
    engine::StoppedClock clock;
    CooldownHandler cooldowns;
    cooldowns.updateCooldown("hint");
    EXPECT_FALSE(cooldowns.hasCoolDown("hint"));
    cooldowns.Register("hint", 2);
    EXPECT_FALSE(cooldowns.hasCoolDown("hint"));
    cooldowns.updateCooldown("hint");
    clock.advance(1999ms);
    EXPECT_TRUE(cooldowns.hasCoolDown("hint"));
    clock.advance(1ms);
    EXPECT_FALSE(cooldowns.hasCoolDown("hint"));
}

TEST(SerializableDictionary, IsStoredAsTwoLists) {
    SerializableDictionary<std::string, int> map;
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
    UrlUtil::setOpener({});
}

TEST(UrlUtil, ReadsParametersOfAnAddress) {
    const auto read = [](const char* url) { return UrlUtil::getQueryParam(url, "Slot").value_or("none"); };
    EXPECT_EQ(read("https://a.example/slot=1?b=2&slot=m7"), "m7");
    EXPECT_EQ(read("SLOT=m7&&slot=m8&slots=m9&"), "m7,m8");
    EXPECT_EQ(read("?slot&slot=a=b"), ",");
    EXPECT_EQ(read("https://a.example/"), "none");
}

}  // namespace
}  // namespace pyxa
