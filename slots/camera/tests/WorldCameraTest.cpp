/*
 * Drives a machine's camera frame by frame and checks where it puts the machine: up, farther away,
 * nearer, and back again. Each step starts from where the one before has left the machine, so
 * their order matters.
 */
#include <gmock/gmock.h>

#include "engine/run/Run.h"
#include "engine/ui/Image.h"
#include "slots/camera/WorldCameraController.h"

namespace pyxa {
namespace {

using testing::FloatNear;

TEST(WorldCamera, AMachineLooksUpAndBack) {
    engine::Run run;
    SceneObject& machine = run.world.addRoot("Screen").addChild("Machine");
    machine.place.size = {1280, 720};
    machine.add<Panel>();
    auto& camera = WorldCameraController::forMachine(machine);
    EXPECT_EQ(&WorldCameraController::forMachine(machine), &camera);
    // Gives up after 200 frames, so that a move which never ends fails here instead of hanging the
    // test.
    const auto finish = [&](const std::shared_ptr<Operation<>>& move) {
        for (int i = 0; i < 200 && !move->isDone(); i++) run.frames(1);
        ASSERT_TRUE(move->isDone());
        run.frames(1);
    };
    const auto height = [&] { return run.stage.toScreen(machine).y; };
    finish(camera.translate({0, 0.2F, 0}, 0.5F));
    // 0.2 thousand pixels are 200, and 360 is the middle of a height of 720, which leaves 160.
    EXPECT_THAT(height(), FloatNear(360 - 200, 0.1F));
    finish(camera.translate({0, 0.1F, -0.5F}, 0.5F));
    EXPECT_LT(machine.toWorld().a, 1) << "farther away";
    finish(camera.revertTranslate(0.5F));
    EXPECT_THAT(height(), FloatNear(360 - 200, 0.1F));

    const float size = machine.toWorld().a;
    for (const auto& [nearer, isLarger] : {std::pair(0.2F, true), {0.0F, false}}) {
        camera.approach({0, 0, nearer}, 0.1F);
        run.frames(20);
        EXPECT_EQ(machine.toWorld().a > size + 0.01F, isLarger) << nearer;
    }

    const auto cut = camera.translate({0, 0.6F, -0.5F}, 1);
    run.frames(20);
    // The way back leads to the place before the cut move, at 160, not to where it was cut off.
    finish(camera.revertTranslate(0.3F));
    EXPECT_TRUE(cut->isDone()) << "whoever waits for a move that another one ends goes on";
    EXPECT_THAT(height(), FloatNear(360 - 200, 0.1F));

    run.stage.reshape({960, 960});
    run.frames(1);
    // 960 / 1280 = 0.75: the width decides here, though the window has become higher.
    EXPECT_FLOAT_EQ(machine.toWorld().a, size * 0.75F) << "a narrow window still shows the whole machine";
}

}  // namespace
}  // namespace pyxa
