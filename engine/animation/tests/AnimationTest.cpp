/*
 * Checks state machines and clip players from outside: a test adds one to the object, lets frames
 * pass and looks at the state, the pose or the handle of the clip played. Triggers and playback
 * need steps of the world, while switching off takes effect without one.
 */
#include <gtest/gtest.h>

#include "engine/animation/AnimationMachine.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

// A world in which one picture of 100 by 50 is animated. Time is counted in frames of a tenth of a second.
struct Animations : testing::Test {
    // It must stand before the object, which is created in it; members are initialised in the
    // order of their declaration.
    World world;
    SceneObject& object = world.addRoot("symbol");

    Animations() {
        object.place.size = {100, 50};
        object.place.position = {10, 20, 0};
    }
    void frames(int count) {
        for (int i = 0; i < count; i++) world.step(0.1F);
    }
};

TEST_F(Animations, ATriggerShowsItsStateInTheSameFrameAndTheEndLeadsOn) {
    auto& machine = object.add<AnimationMachine>("Idle loop; Win: pulse 0.5 then Idle");
    machine.trigger("Win");
    // The trigger waits for the next step. Win is still there after five steps, and the sixth is
    // back in Idle.
    EXPECT_TRUE(machine.isIn("Idle"));
    frames(1);
    // The small letter is meant: case doesn't matter in the names of states.
    EXPECT_TRUE(machine.isIn("win"));
    frames(4);
    EXPECT_TRUE(machine.isIn("Win"));
    frames(1);
    EXPECT_TRUE(machine.isIn("Idle"));
}

TEST_F(Animations, MissingStatesLookAsTheirNamesSuggest) {
    auto& machine = object.add<AnimationMachine>();
    machine.trigger("Hide");
    frames(10);
    EXPECT_EQ(object.pose()->opacity, 0);
    machine.trigger("Show");
    frames(10);
    EXPECT_EQ(object.pose(), nullptr) << "as it is";
    machine.trigger("Darken");
    frames(10);
    // The usual clips dim and dark both end with a red of 75 in hexadecimal, which is 117 / 255 or
    // about 0.46.
    EXPECT_LT(object.pose()->red, 0.5F);

    const auto played = object.add<ClipPlayer>().play("pop", false);
    EXPECT_EQ(played->length, AnimationClip::find("pop")->seconds());
}

TEST_F(Animations, SwitchingOffReturnsToTheBeginning) {
    auto& machine = object.add<AnimationMachine>("Idle loop; Win: pulse loop");
    // The second round needs a machine that runs again, so each round switches back on what it has
    // switched off.
    for (const bool isObject : {true, false}) {
        machine.trigger("Win");
        frames(2);
        EXPECT_TRUE(machine.isIn("Win"));
        isObject ? object.setActive(false) : machine.setEnabled(false);
        EXPECT_TRUE(machine.isIn("Idle"));
        isObject ? object.setActive(true) : machine.setEnabled(true);
    }
}

// Code that moves an object need not know that it is animated.
TEST_F(Animations, OnlyTheDrawnObjectIsMoved) {
    object.add<AnimationMachine>("Up: drop 2");
    object.add<ClipPlayer>("Grow: pulse loop").play();
    frames(1);
    EXPECT_EQ(object.localPosition(), (Vec3{10, 20, 0}));
    // A drop begins 2.5 heights up, which is 125 for a height of 50. After 0.1 of its 2 seconds it
    // is still far above the resting place at 20.
    EXPECT_GT(object.toParentPosed()({}).y, 50);
    object.setActive(false);
    frames(1);
    EXPECT_EQ(object.toParentPosed(), object.toParent());
}

TEST_F(Animations, UnreadableTextsAreRefused) {
    EXPECT_THROW(AnimationStates("Win: moonwalk 2"), std::invalid_argument);
    // In turn: no length and no movement, no length, a value that isn't a number, a colour with
    // too few digits, and an unknown property.
    for (const char* clip :
         {"pulse", "pulse: scale 1", "pulse 0.6: scale big", "red 1: color #12", "odd 1: smell 0 1"}) {
        EXPECT_THROW(AnimationClip{clip}, std::invalid_argument) << clip;
    }
}

TEST_F(Animations, AClipIsOverAtItsEndOrWhenItIsCutOff) {
    auto& player = object.add<ClipPlayer>("intro: slam 0.3; lights: glow 0.5 loop");
    const auto intro = player.play();
    EXPECT_TRUE(player.isPlaying());
    // 0.4 seconds are more than the 0.3 of the intro.
    frames(4);
    EXPECT_TRUE(intro->isComplete);
    EXPECT_FALSE(player.isPlaying());
    const auto lights = player.play("lights");
    frames(3);
    EXPECT_FALSE(lights->isComplete);
    // A loop has no end of its own, so only being cut off can complete it.
    object.setActive(false);
    EXPECT_TRUE(lights->isComplete);
    EXPECT_TRUE(player.play("intro")->isComplete) << "nobody may wait for what can't run";
}

TEST_F(Animations, AStartingClipBeginsAtOnceOnAnObjectInSight) {
    auto& player = object.add<ClipPlayer>("lights: glow 0.5 loop");
    // It is set after the component was added and must still be noticed in the first frame. Once
    // stopped, the clip doesn't start again by itself.
    player.startingClip = "lights";
    frames(1);
    EXPECT_TRUE(player.isPlaying());
    player.stop();
    frames(1);
    EXPECT_FALSE(player.isPlaying());
}

}  // namespace
}  // namespace engine
