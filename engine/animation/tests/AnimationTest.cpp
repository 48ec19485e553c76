#include <gmock/gmock.h>

#include "engine/animation/AnimationMachine.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::FloatNear;

// A world in which one picture of 100 by 50 is animated. Time is counted in frames of a tenth of a second.
struct Animations : testing::Test {
    struct Picture : Component {
        float filled = 0;
        void members(Members& m) override { m("fill", filled); }
    };
    struct Diary : Living {
        std::vector<std::string> lines;
        void write(const std::string& line) { lines.push_back(line); }
    };
    struct Waiter : Component {
        int frames = -1;  // that the wait took
        template <class Wait>
        Routine count(Wait wait) {
            const auto start = world().time().frame;
            co_await wait;
            frames = static_cast<int>(world().time().frame - start);
        }
    };

    World world;
    SceneObject& object = world.addRoot("symbol");
    Picture& picture = object.add<Picture>();
    Waiter& waiter = world.addRoot("waiter").add<Waiter>();
    Diary diary;

    Animations() {
        object.place.size = {100, 50};
        object.place.position = {10, 20, 0};
    }
    AnimationMachine& machine(std::string_view states) {
        auto& machine = object.add<AnimationMachine>(states);
        machine.entered.add<&Diary::write>(diary);
        machine.happened.add<&Diary::write>(diary);
        return machine;
    }
    void frames(int count) {
        for (int i = 0; i < count; i++) world.step(0.1F);
    }
    template <class Wait>
    int framesOf(Wait wait, int atMost = 40) {
        waiter.frames = -1;
        waiter.start(waiter.count(wait));
        for (int i = 0; i < atMost && waiter.frames < 0; i++) frames(1);
        return waiter.frames;
    }
};

TEST_F(Animations, ATriggerShowsItsStateInTheSameFrameAndTheEndLeadsOn) {
    auto& machine = this->machine("Idle loop; Win as celebration: pulse 0.5 then Idle");
    machine.trigger(AnimationName("Win").hash());
    EXPECT_TRUE(machine.isIn("Idle"));
    frames(1);
    EXPECT_TRUE(machine.isIn("win"));
    EXPECT_TRUE(machine.isIn("celebration"));
    EXPECT_FLOAT_EQ(machine.state().length, 0.5F);
    frames(2);
    EXPECT_FLOAT_EQ(machine.progress(), 0.4F);
    frames(3);
    EXPECT_TRUE(machine.isIn("Idle"));
    EXPECT_THAT(diary.lines, ElementsAre("Win", "Idle"));
}

TEST_F(Animations, ValuesLeadToTheStatesThatNameThem) {
    auto& machine = this->machine(
        "Idle on !IsWin loop; Marked on IsWin: glow loop; Up on Delta>0: jump then Idle; Down on Delta<0: shake then "
        "Idle"
        " | Calm loop; Shine on IsWin: shine 0.3 then Calm");
    const auto after = [&](auto change) {
        change();
        frames(1);
        return machine.state().name.text();
    };
    EXPECT_EQ(after([&] { machine.setFlag("IsWin", true); }), "Marked");
    EXPECT_TRUE(machine.isIn("Shine", 1));
    EXPECT_EQ(after([&] { machine.setNumber("Delta", -2); }), "Down");
    EXPECT_EQ(after([&] { machine.setFlag("IsWin", true); }), "Down");  // nothing new
    EXPECT_EQ(after([&] { machine.setNumber("Delta", 1); }), "Up");
    EXPECT_EQ(after([&] { machine.setFlag("IsWin", false); }), "Idle");
    EXPECT_EQ(after([&] { machine.setFlag(12345, true); }), "Idle");  // the number of no name
    EXPECT_TRUE(machine.isIn("Calm", 1));
    EXPECT_EQ(after([&] {
                  machine.trigger("Up");
                  machine.resetTriggers();
              }),
              "Idle");
}

// Whatever the game asks for that no template has: it is shown, and every wait for it ends.
TEST_F(Animations, MissingStatesAreMadeAndEnd) {
    auto& machine = this->machine("Rest loop");
    for (const char* name : {"Win", "Landing", "Darkening", "Hide", "BonusPumpkin_Hover", "FG", "Anticipation"}) {
        machine.trigger(name);
        frames(1);
        EXPECT_TRUE(machine.isIn(name)) << name;
        EXPECT_GT(framesOf(machine.leave(name)), 0) << name;
    }
    machine.trigger("SymbolIdle");  // another name for the state that the template has
    frames(1);
    EXPECT_TRUE(machine.isIn("Rest"));
    EXPECT_TRUE(machine.isIn("SymbolIdle"));
    machine.trigger("");
    EXPECT_FALSE(machine.isIn(""));

    machine.trigger("Open");
    EXPECT_EQ(framesOf(machine.reach("OpenDone", "OpenFailed")), 6);  // when the opening is over
    machine.trigger("Win");
    EXPECT_EQ(framesOf(machine.reach("Win")), 2);
}

TEST_F(Animations, AStateWithoutSpeedStaysWhereItIsPut) {
    auto& machine = this->machine("Idle loop; Scroll: slide out 1 then Idle");
    machine.speed = 0;
    for (float progress : {0.5F, 1.0F}) {
        machine.play("Scroll", progress);
        frames(3);
        EXPECT_EQ(machine.progress(), progress);
        EXPECT_TRUE(machine.isIn("Scroll"));
    }
}

TEST_F(Animations, HiddenAndDarkStaySo) {
    auto& machine = this->machine("");
    machine.trigger("Hide");
    frames(10);
    EXPECT_EQ(object.pose()->opacity, 0);
    machine.trigger("Show");
    frames(10);
    EXPECT_EQ(object.pose(), nullptr) << "as it is";
    machine.trigger("Darken");
    frames(10);
    EXPECT_LT(object.pose()->red, 0.5F);
}

TEST_F(Animations, SwitchingOffEndsWaitsAndReturnsToTheBeginning) {
    auto& machine = this->machine("Idle loop; Win: pulse loop; Never: pulse");
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"object off", [&] { object.setActive(false); }},
        {"machine off", [&] { machine.setEnabled(false); }},
        {"destroyed", [&] { object.destroy(); }},
    };
    for (const auto& [name, switchOff] : ways) {
        object.setActive(true);
        machine.setEnabled(true);
        machine.trigger("Win");
        frames(2);
        waiter.frames = -1;
        waiter.start(waiter.count(machine.leave("Win")));
        auto& other = world.addRoot("other").add<Waiter>();
        other.start(other.count(machine.reach("Never")));
        frames(3);
        EXPECT_EQ(waiter.frames, -1) << name;
        switchOff();
        EXPECT_TRUE(machine.isIn("Idle") || object.isDoomed()) << name;
        frames(2);
        EXPECT_GT(waiter.frames, 0) << name;
        EXPECT_GT(other.frames, 0) << name;
    }
}

TEST_F(Animations, AStateCanBeHeldAtAnyPoint) {
    AnimationClip::add("page 1: x -1 1 linear; fill 0 1 linear; event middle@0.5");
    auto& machine = this->machine("Scroll: page");
    machine.speed = 0;
    machine.play("Scroll", 0.75F);
    frames(3);
    EXPECT_FLOAT_EQ(object.pose()->x, 0.5F);
    EXPECT_FLOAT_EQ(picture.filled, 0.75F);
    machine.speed = 1;
    machine.play("Scroll");
    diary.lines.clear();
    frames(20);
    EXPECT_THAT(diary.lines, ElementsAre("middle"));
    EXPECT_FLOAT_EQ(object.pose()->x, 1);
}

// Code that moves an object need not know that it is animated.
TEST_F(Animations, OnlyTheDrawnObjectIsMoved) {
    machine("Up: drop 2").play("Up", 0.1F);
    object.add<ClipPlayer>("Grow: pulse loop").play();
    frames(1);
    EXPECT_EQ(object.localPosition(), (Vec3{10, 20, 0}));
    EXPECT_GT(object.toParentPosed()({}).y, 50);
    object.setActive(false);
    frames(1);
    EXPECT_EQ(object.toParentPosed(), object.toParent());
}

TEST_F(Animations, UnreadableTextsAreRefused) {
    for (const char* states : {"Win: moonwalk 2", "Win on Bet>much: pulse"}) {
        EXPECT_THROW(AnimationStates{states}, std::invalid_argument) << states;
    }
    for (const char* clip : {"pulse", "pulse: scale 1", "pulse 0.6: scale big", "red 1: color #12"}) {
        EXPECT_THROW(AnimationClip{clip}, std::invalid_argument) << clip;
    }
}

TEST_F(Animations, ClipsPlayOneAfterAnother) {
    auto& player = object.add<ClipPlayer>("intro: slam 0.3; lights: glow 0.5 loop");
    const auto intro = player.play();
    player.queue("lights");
    EXPECT_TRUE(player.isPlaying("intro"));
    frames(4);
    EXPECT_TRUE(intro->isComplete);
    EXPECT_TRUE(player.isPlaying("lights"));
    frames(20);
    EXPECT_TRUE(player.isPlaying());
    player.stop();
    EXPECT_FALSE(player.isPlaying());

    const auto held = player.play("arrow_on", false);  // was never drawn
    held->time = held->length;
    held->speed = 0;
    frames(3);
    EXPECT_FALSE(player.isPlaying());
    EXPECT_EQ(player.current(), held);
    object.setActive(false);
    EXPECT_TRUE(held->isComplete);
}

}  // namespace
}  // namespace engine
