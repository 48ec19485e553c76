/*
 * Rolls numbers on labels with a routine that a component of the same popup runs. The cases follow
 * a roll to its natural end and one that is cut short, checking the texts shown and that
 * completion is reported once. A pass of one second is 16 frames.
 */
#include <gmock/gmock.h>

#include "core/presentation/RollingMeter.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"

namespace pyxa {
namespace {

using testing::SizeIs;

struct Rolling : testing::Test {
    World world;
    SceneObject& popup = world.addRoot("popup");
    Component& host = popup.add<Component>();
    Label& win = popup.addChild("win").add<Label>();
    Label& copy = popup.addChild("copy").add<Label>();

    void pass(int seconds) {
        for (int i = 0; i < seconds * 16; i++) world.step(1 / 16.0F);
    }
};

TEST_F(Rolling, LabelsCountInTimeAndEndOnTheirValue) {
    std::vector<std::int64_t> values;
    int completed = 0;
    RoutineHandle running =
        host.start(RollingMeter::doRoll({win, copy})
                       .fromValue(-1000)
                       .toValue(9'007'199'254'740'993)
                       .withTime(2)
                       .withValueChangedCallback([&](std::int64_t value) { values.push_back(value); })
                       .withCompleteCallback([&] { completed++; })
                       .toCoroutine());
    EXPECT_EQ(win.text(), "-1,000") << "no frame passes before it shows the first value";
    pass(1);
    // Halfway lies at 4,503,599,627,369,996.5, and the fraction is dropped.
    EXPECT_EQ(copy.text(), "4,503,599,627,369,996");
    // One label vanishes in the middle of the roll; the other must still reach the end.
    copy.destroy();
    EXPECT_EQ(completed, 0);
    pass(1);
    EXPECT_EQ(win.text(), "9,007,199,254,740,993");
    pass(1);
    EXPECT_EQ(completed, 1);
    EXPECT_FALSE(running.isRunning());
    // The first value and one for each of the 32 frames.
    EXPECT_THAT(values, SizeIs(33));
    EXPECT_TRUE(std::ranges::is_sorted(values));
}

TEST_F(Rolling, APressJumpsToTheEnd) {
    RollingParams last;
    last.finalizeRolling();  // nothing rolls
    int completed = 0;
    // The callback replaces the very object whose finalizeRolling() is calling it, so that method
    // has to cope with its members changing underneath.
    last = RollingMeter::doRoll(win).toValue(5000).withTime(3).withCompleteCallback([&] {
        completed++;
        last = RollingParams();
    });
    host.start(last.toCoroutine());
    pass(1);
    last.finalizeRolling();
    EXPECT_EQ(win.text(), "5,000");
    // Another second shows that the routine, still started on the host, doesn't complete the roll
    // again.
    pass(1);
    EXPECT_EQ(completed, 1);
}

}  // namespace
}  // namespace pyxa
