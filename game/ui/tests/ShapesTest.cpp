/*
 * Draws one lamp at double zoom and reads pixels beside its middle, to check that its size follows
 * the stage, not the window.
 */
#include <gtest/gtest.h>

#include "engine/run/Run.h"
#include "game/ui/Shapes.h"

namespace pyxa {
namespace {

TEST(Shapes, LampsAreNoLargerInASharpWindow) {
    engine::Run run;
    run.setZoom(2);
    run.world.addRoot("Lamps").add<Lamps>(20.0F).places = {{0, 0}};
    run.frames(1);
    const auto picture = run.picture();
    const auto isLit = [&](int beside) { return picture->at(1280 + beside, 720) != 0xff000000; };
    // At zoom 2 ten of the stage's pixels are twenty of the picture's: 12 is inside, 22 outside.
    EXPECT_TRUE(isLit(0));
    EXPECT_TRUE(isLit(12));
    EXPECT_FALSE(isLit(22)) << "it reaches ten of the stage's pixels to each side";
    run.setZoom(1);
}

}  // namespace
}  // namespace pyxa
