/*
 * Checks how a jackpot counter moves its label: a higher value is rolled up to in about three
 * seconds, while a lower one, or one set on an inactive object, is shown at once.
 */
#include <gmock/gmock.h>

#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "slots/engine/win/ProgressiveJackpotCounter.h"

namespace pyxa {
namespace {

struct UtilitiesTest : testing::Test {
    World world;
    SceneObject& object = world.addRoot("object");
    void runFor(double seconds) {
        // The millisecond taken off keeps rounding from adding a frame.
        for (const double end = world.time().now + seconds - 0.001; world.time().now < end;) world.step(1 / 60.0F);
    }
};

TEST_F(UtilitiesTest, AJackpotCountsUpButNeverBack) {
    auto& counter = object.add<ProgressiveJackpotCounter>();
    auto& label = object.add<Label>();
    counter.valueTexts = {label};
    counter.setValue(1000);
    EXPECT_EQ(label.text(), "1,000");
    counter.rollupTo(5000);
    runFor(1.5);
    // Text is compared here, which works because both sides have four digits.
    EXPECT_GT(label.text(), "2,500");
    EXPECT_LT(label.text(), "3,500");
    counter.rollupTo(5000);
    // This makes 3.1 seconds since the first call, too few had the second one started afresh.
    runFor(1.6);
    EXPECT_EQ(label.text(), "5,000") << "it was on its way there already";
    counter.rollupTo(800);
    EXPECT_EQ(label.text(), "800");
    counter.rollupTo(900);
    runFor(3.1);
    EXPECT_EQ(label.text(), "900");
    object.setActive(false);
    counter.rollupTo(2000);
    EXPECT_EQ(label.text(), "2,000") << "nobody sees it roll";
}

}  // namespace
}  // namespace pyxa
