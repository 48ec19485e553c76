/*
 * Runs a widget through the frames of a small world to check how long it blocks input while it
 * fades in and out.
 */
#include <gtest/gtest.h>

#include "engine/run/Run.h"
#include "engine/ui/Image.h"
#include "slots/engine/game/GameWidget.h"

namespace pyxa {
namespace {

struct WidgetsTest : testing::Test {
    engine::Run run;

    SceneObject& addObject() {
        SceneObject& object = run.world.addRoot("Hint");
        object.place.size = {400, 200};
        object.add<Panel>();
        return object;
    }
    // At 60 frames a second; rounding keeps a product just below a whole number from losing a
    // frame.
    void runFor(double seconds) { run.frames(static_cast<int>(std::lround(seconds * 60))); }
};

TEST_F(WidgetsTest, AWidgetKeepsTapsToItselfUntilItIsGone) {
    auto& widget = addObject().add<GameWidget>();
    widget.alpha = 0.5F;
    widget.appear(0.3F);
    EXPECT_TRUE(widget.blocksInput);
    runFor(0.4);
    EXPECT_EQ(widget.alpha, 1);
    widget.disappear(0.3F);
    // 0.2 of 0.3 seconds: still fading. The next 0.2 go past the end.
    runFor(0.2);
    EXPECT_TRUE(widget.blocksInput);
    EXPECT_GT(widget.alpha, 0);
    runFor(0.2);
    EXPECT_FALSE(widget.blocksInput);
    EXPECT_FALSE(widget.object().active());
}

}  // namespace
}  // namespace pyxa
