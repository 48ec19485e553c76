/*
 * Drives animators on a world advanced in steps of 1/16 second and checks the values they write
 * into their object's place. The fixture reads a controller from JSON, puts an animator on a sign
 * and chooses the value it moves. One case follows two curves played in turn, the other integrates
 * a speed and passes start and stop on to a second animator.
 */
#include "core/presentation/CurveAnimator.h"

#include <gmock/gmock.h>

#include "engine/base/Json.h"
#include "engine/scene/World.h"

namespace Kelvra::Zimbre {
namespace {

struct CurveAnimatorTest : testing::Test {
    World world;
    SceneObject& sign = world.addRoot("sign");

    // The JSON reader answers with an error text, so an empty answer means that the animations
    // were read.
    CurveAnimator& animator(AnimatedValueType target, const char* animations) {
        auto controller = std::make_shared<CurveAnimatorController>();
        EXPECT_EQ(fromJson(animations, *controller, JsonMissing::Keep), "");
        auto& made = sign.add<CurveAnimator>(controller);
        made.AnimatedValueTarget = target;
        return made;
    }
    void frames(int count) {
        for (int i = 0; i < count; i++) world.step(1 / 16.0F);
    }
};

TEST_F(CurveAnimatorTest, CurvesFollowEachOtherAndEndOnTheirLastValue) {
    CurveAnimator& swing = animator(AnimatedValueType::rotZ, R"({"AnimationMap":{
        "swing":{"Animations":[
            {"AnimationCurve":[{"time":0,"value":0},{"time":1,"value":1}],"AxisYRange":{"x":0,"y":10}},
            {"AnimationCurve":[{"time":0,"value":1},{"time":1,"value":0}],"AxisXDuration":0.5,
             "Bounds":[{"Point":"limitedMin","Target":"value","Y":0.25,"YInO1":true}]}]}}})");
    // These two apply after the curve's own range: halfway up the first curve, 0.5 * 10 * 2 + 1
    // gives 11.
    swing.yScale = 2;
    swing.yAddition = 1;
    swing.play("swing");
    EXPECT_EQ(sign.place.rotation.z, 1);
    frames(9);  // the first of them is still at the beginning
    EXPECT_FLOAT_EQ(sign.place.rotation.z, 11);
    frames(8);
    EXPECT_FLOAT_EQ(sign.place.rotation.z, 21) << "the seam belongs to the earlier curve";
    // The second curve begins a frame after the seam, with its first value: 1 * 2 + 1 = 3.
    frames(1);
    EXPECT_FLOAT_EQ(sign.place.rotation.z, 3);
    // Eight frames fill its half second. The curve ends on 0, but the bound holds it at 0.25, and
    // 0.25 * 2 + 1 = 1.5.
    frames(8);
    EXPECT_FLOAT_EQ(sign.place.rotation.z, 1.5F) << "no lower than its bound";
    EXPECT_FALSE(sign.get<CurveAnimatedBinder>()->IsCurveAnimated);
}

TEST_F(CurveAnimatorTest, ACurveMayShapeTheSpeed) {
    CurveAnimator& slide = animator(AnimatedValueType::x, R"({"AnimationMap":{
        "slide":{"Animations":[{"Derivative":"velocity","AnimationCurve":[{"time":0,"value":1}],
                                "AxisYRange":{"x":0,"y":160}}]}}})");
    slide.UpdateMode = UpdateModeType::AnimatePhysics;
    SceneObject& follower = world.addRoot("follower");
    auto& following = follower.add<CurveAnimator>(slide.Controller);
    slide.SyncronizedCurveAnimator = following;
    slide.play("slide");
    // The constant 1 is stretched to 160 units a second, so half a second moves the sign by 80.
    frames(8);
    EXPECT_EQ(sign.worldPosition().x, 80);
    slide.stopAll();
    frames(8);
    EXPECT_EQ(sign.worldPosition().x, 80);
    EXPECT_FALSE(follower.get<CurveAnimatedBinder>()->IsCurveAnimated);
    slide.play("unknown");
    EXPECT_FALSE(sign.get<CurveAnimatedBinder>()->IsCurveAnimated);
}

}  // namespace
}  // namespace Kelvra::Zimbre
