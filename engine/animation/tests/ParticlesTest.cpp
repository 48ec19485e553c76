/*
 * Lets emitters run in a small world and compares their particles with numbers worked out by hand.
 * One test follows a burst and a short stream through their lives, the other an endless stream
 * until it is stopped.
 */
#include "engine/animation/Particles.h"

#include <gmock/gmock.h>

#include "engine/scene/World.h"

namespace engine {
namespace {

TEST(Particles, FlyForTheirLifeAndFall) {
    World world;
    SceneObject& object = world.addRoot("cannon");
    object.place.position = {100, 200, 0};
    object.place.scale = {2, 2, 1};
    auto& shot = object.add<Particles>(ParticleEffect{
        .burst = 3, .life = {1, 1}, .speed = {50, 50}, .direction = 0, .spread = 0, .gravity = 100, .size = {8, 8}});
    // 100 a second for half a second make 50; one more or less is left to rounding.
    auto& below = object.addChild("smoke").add<Particles>(ParticleEffect{.rate = 100, .seconds = 0.5F, .life = {2, 2}});
    shot.play();
    for (int i = 0; i < 5; i++) world.step(0.1F);
    ASSERT_EQ(shot.count(), 3U);
    EXPECT_NEAR(shot[0].position.x, 100 + 2 * 50 * 0.5F, 0.01F);
    // Each step adds 10 to the falling speed before it moves the particle: 1 + 2 + 3 + 4 + 5 = 15.
    // Unlike speed and size, gravity isn't doubled by the object's scale.
    EXPECT_NEAR(shot[0].position.y, 200 - 15, 0.01F);
    EXPECT_EQ(shot[0].size, 16);
    EXPECT_NEAR(static_cast<double>(below.count()), 50, 1);
    EXPECT_FALSE(shot.isPlaying());
    shot.remove(1);
    EXPECT_EQ(shot.count(), 2U);
    // Now 1.1 seconds have passed: the shots lived for 1, the smoke lives for 2.
    for (int i = 0; i < 6; i++) world.step(0.1F);
    EXPECT_EQ(shot.count(), 0U);
    EXPECT_GT(below.count(), 0U);  // the smoke still hangs there
    object.setActive(false);
    EXPECT_EQ(below.count(), 0U);
}

TEST(Particles, AStreamGoesOnUntilItIsStopped) {
    World world;
    auto& sparkles = world.addRoot("_goldTrail").add<Particles>();
    EXPECT_EQ(sparkles.effect.picture, "coin");
    sparkles.effect = ParticleEffect::named("Sparkles");
    sparkles.play();
    for (int i = 0; i < 100; i++) world.step(0.1F);
    EXPECT_TRUE(sparkles.isPlaying());
    EXPECT_GT(sparkles.count(), 5U);
    sparkles.stop();
    EXPECT_GT(sparkles.count(), 0U);
    for (int i = 0; i < 20; i++) world.step(0.1F);
    EXPECT_EQ(sparkles.count(), 0U);
}

}  // namespace
}  // namespace engine
