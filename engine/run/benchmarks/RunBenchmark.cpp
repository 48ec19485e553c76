/*
 * Times the same 300 sprites in two ways: all of them falling and drawn with each frame, and
 * standing still while 10,000 frames pass in each iteration. One fill function serves both, and
 * the component type given to it decides whether the sprites have an update to run. Building the
 * run lies outside the timed loops, so only frames are measured.
 */
#include <benchmark/benchmark.h>

#include "engine/draw/Surface.h"
#include "engine/run/Run.h"
#include "engine/ui/Pictures.h"

namespace engine {
namespace {

constexpr int sprites = 300;

struct Falls : Component {
    void onUpdate() override {
        Vec3& position = object().place.position;
        position.y = position.y < -360 ? 360 : position.y - 6;
        if (object().siblingIndex() % 6 == 0) object().place.rotation.z += 2;
    }
};

template <class Movement>
void fill(Run& run) {
    for (int i = 0; i < sprites; i++) {
        SceneObject& sprite = run.world.addRoot("sprite");
        sprite.place.size = {140, 140};
        // Steps of 97 and 61 scatter the sprites: i = 14 gives 1358 % 1280 - 640 = -562 and 854 %
        // 720 - 360 = -226.
        sprite.place.position = {static_cast<float>(i * 97 % 1280 - 640), static_cast<float>(i * 61 % 720 - 360), 0};
        addPicture(sprite, "symbol", {{"role", i % 2 == 0 ? "cherry" : "bell"}});
        sprite.add<Movement>();
    }
}

// Everything that the game does for one frame in its window, but for showing it.
void frameOf300MovingSprites(benchmark::State& state) {
    Run run;
    fill<Falls>(run);
    Surface surface(1280, 720);
    for (auto _ : state) {
        run.frame(1 / 60.0F);
        surface.draw(run.stage.frame());
    }
}
BENCHMARK(frameOf300MovingSprites)
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime()
    ->Repetitions(9)
    ->ReportAggregatesOnly();

// How long tests take that let time pass.
void tenThousandIdleFrames(benchmark::State& state) {
    Run run;
    fill<Component>(run);
    for (auto _ : state) run.frames(10'000);
}
BENCHMARK(tenThousandIdleFrames)->Unit(benchmark::kMillisecond)->Repetitions(9)->ReportAggregatesOnly();

}  // namespace
}  // namespace engine
