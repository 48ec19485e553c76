#include <gmock/gmock.h>

#include "core/injection/Injector.h"
#include "engine/run/Run.h"
#include "engine/ui/Image.h"
#include "slots/camera/WorldCameraController.h"

namespace Kelvra::Pyxa {
namespace {

using testing::FloatNear;

constexpr float step = 12.2F;  // between machines

// A world of five machines, the second of which is looked at.
struct InAWorld : testing::Test, Living {
    engine::Run run;
    WorldCameraController& camera = run.world.addRoot("Camera").add<WorldCameraController>();
    std::vector<SceneObject*> machines;
    WorldMainCameraTranslateSignal translated;
    CameraPosition position = CameraPosition::Reels;

    InAWorld() {
        InjectionContext context;
        context.Bind<WorldMainCameraTranslateSignal>(translated).ToSelf();
        Injector(context).Inject(camera);
        translated.addListener<&InAWorld::onTranslated>(*this);
        SceneObject& scene = camera.object().addChild("Scene");
        camera.Scene = scene.add<CanvasGroup>();
        for (int i = 1; i <= 5; i++) {
            SceneObject& machine = scene.addChild("Machine");
            machine.place.position.x = WorldCameraController::placeOnArc(step * static_cast<float>(i));
            machine.place.size = {1280, 720};
            machine.add<Panel>();
            machines.push_back(&machine);
            camera.SlotAngles.push_back(step * static_cast<float>(i));
        }
        camera.MinScrollLimit = camera.SlotAngles.front();
        camera.MaxScrollLimit = camera.SlotAngles.back();
        camera.focusOn(camera.SlotAngles[1], true);
        run.frames(2);
    }
    void onTranslated(const WorldMainCameraTranslateSignalArgs& args) { position = args.Position; }
    Vec2 seen(int machine) { return run.stage.toScreen(*machines[static_cast<std::size_t>(machine)]); }
    void finish(const std::shared_ptr<Operation<>>& operation, int mostFrames = 200) {
        for (int i = 0; i < mostFrames && !operation->IsDone(); i++) run.frames(1);
        ASSERT_TRUE(operation->IsDone());
        EXPECT_EQ(operation->Error(), "");
        run.frames(1);
    }
};

TEST_F(InAWorld, AMachineThatIsPlayedFillsTheScreenToThePixel) {
    EXPECT_EQ(WorldCameraController::of(run.world), &camera);
    const Vec2 before = seen(2);
    EXPECT_LT(before.x, 1280);  // its neighbour is in sight
    auto entering = camera.transitionTo(MainCameraState::Game);
    EXPECT_EQ(camera.transitionTo(MainCameraState::World)->Error(), "Can't perform camera transition");
    EXPECT_EQ(camera.focusOn(0, false)->Error(), "Can't focus camera");
    finish(entering);
    EXPECT_EQ(camera.CameraState(), MainCameraState::Game);
    EXPECT_EQ(seen(1), (Vec2{640, 360}));
    EXPECT_EQ(machines[1]->toWorld().a, 1);
    EXPECT_GT(seen(2).x, 1280 + 640);

    camera.toggleCameraCloseUpMode();  // only where the world is seen
    finish(camera.transitionTo(MainCameraState::World));
    EXPECT_EQ(seen(2), before);
}

TEST_F(InAWorld, MachinesMoveTheCameraAndTheNextVisitBeginsAtTheReels) {
    finish(camera.transitionTo(MainCameraState::Game));
    finish(camera.translate({0, 0.2F, 0}, 0.5F));
    EXPECT_THAT(seen(1).y, FloatNear(360 - 200, 0.1F));
    finish(camera.translate({0, 0.1F, -0.5F}, 0.5F));
    finish(camera.revertTranslate(0.5F));
    EXPECT_THAT(seen(1).y, FloatNear(360 - 200, 0.1F));

    auto cut = camera.translate({0, 0.6F, -0.5F}, 1);
    run.frames(20);
    EXPECT_EQ(position, CameraPosition::Overhead);
    finish(camera.transitionTo(MainCameraState::World));
    EXPECT_TRUE(cut->IsDone());
    EXPECT_EQ(position, CameraPosition::Reels);
    finish(camera.transitionTo(MainCameraState::Game));
    EXPECT_EQ(seen(1), (Vec2{640, 360}));
}

TEST_F(InAWorld, DragsGlideOnAndEndsPullBack) {
    const auto drag = [&](float to, int frames) {
        const float from = 640;
        camera.scrollBegin({from, 360});
        for (int i = 1; i <= frames; i++) {
            const float x = from + (to - from) * static_cast<float>(i) / static_cast<float>(frames);
            camera.scrolling({PointerEvent::Kind::Drag, {x, 360}, {}, nullptr});
        }
        camera.scrollEnd();
    };
    const auto glide = [&](int frames) {
        for (int i = 0; i < frames; i++) {
            camera.IsSnap() ? camera.handleSnap() : camera.handleInertia();
            run.frames(1);
        }
    };
    const float start = camera.RelativePosition();
    drag(641, 1);  // an unsteady finger
    EXPECT_EQ(camera.RelativePosition(), start);
    drag(440, 10);
    const float released = camera.RelativePosition();
    EXPECT_GT(released, start);
    EXPECT_TRUE(camera.IsInertiaActive());
    glide(60);
    EXPECT_GT(camera.RelativePosition(), released);
    EXPECT_FALSE(camera.IsInertiaActive());

    drag(9000, 30);
    EXPECT_THAT(camera.RelativePosition() * 4 * step, FloatNear(-10, 0.01F));
    glide(60);
    EXPECT_THAT(camera.RelativePosition(), FloatNear(0, 0.001F));
}

TEST_F(InAWorld, ArrowsGoFromMachineToMachine) {
    const auto at = [&](int machine) { return testing::FloatNear(static_cast<float>(machine) / 4, 1e-5F); };
    camera.scrollToNext();
    run.frames(60);
    EXPECT_THAT(camera.RelativePosition(), at(2));
    camera.scrollTo(1);
    camera.scrollToNext();
    EXPECT_FALSE(camera.IsFocusing());
    camera.scrollToPrev();
    run.frames(60);
    EXPECT_THAT(camera.RelativePosition(), at(3));
}

TEST_F(InAWorld, ALockedWorldTakesNoPointer) {
    const Vec2 machine = seen(1);
    EXPECT_EQ(run.stage.at(machine), machines[1]);
    camera.setLocked(true);
    EXPECT_EQ(run.stage.at(machine), nullptr);
}

}  // namespace
}  // namespace Kelvra::Pyxa
