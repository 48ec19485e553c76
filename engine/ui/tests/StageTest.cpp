/*
 * Checks the stage from the outside: a test builds panels in a world, sends input through
 * world.step() and looks at what the stage finds, draws or clicks. The stage measures 400 by 200,
 * and a root's position counts from its middle, with y downwards. A panel of 100 by 100 at 0, 0
 * thus covers 150 to 250 across and 50 to 150 down. Of two roots with the same order, the later
 * one lies on top. World time passes only in the steps, while letters and pictures take real time
 * to draw.
 */
#include <gmock/gmock.h>

#include <future>
#include <thread>

#include "engine/base/Clock.h"
#include "engine/draw/Surface.h"
#include "engine/scene/RefField.h"
#include "engine/testing/ExpectErrors.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Stage.h"
#include "engine/ui/Templates.h"

namespace engine {
namespace {

struct StageTest : testing::Test, Living {
    World world;
    // Declared after the world that it refers to, so that it is gone before the world is.
    Stage stage{world, {400, 200}};
    int clicks = 0;
    void count(Button&) { clicks++; }

    SceneObject& panel(SceneObject* parent, Vec2 at, Vec2 size) {
        SceneObject& object = parent ? parent->addChild("panel") : world.addRoot("panel");
        object.place.position = {at.x, at.y, 0};
        object.place.size = size;
        object.add<Panel>();
        return object;
    }
    Button& button(SceneObject& object) {
        auto& made = object.add<Button>();
        made.clicked.add<&StageTest::count>(*this);
        return made;
    }
    // Takes three frames of 0.01 seconds, one for each event, so two presses in a row lie well
    // within a double click.
    void press(Vec2 from, Vec2 to) {
        world.step(0.01F, {{.kind = InputEvent::Kind::PointerDown, .position = from}});
        world.step(0.01F, {{.kind = InputEvent::Kind::PointerMove, .position = to}});
        world.step(0.01F, {{.kind = InputEvent::Kind::PointerUp, .position = to}});
    }
};

TEST_F(StageTest, ThePointerReachesTheTopmostThing) {
    SceneObject& low = panel(nullptr, {0, 0}, {100, 100});
    // Covers 190 to 290, so that 240 lies on both panels, 160 only on the low one and 20 on
    // neither.
    SceneObject& high = panel(nullptr, {40, 0}, {100, 100});
    EXPECT_EQ(stage.at({240, 100}), &high);
    EXPECT_EQ(stage.at({160, 100}), &low);
    EXPECT_EQ(stage.at({20, 20}), nullptr);
    // A higher order outweighs the place among the roots: the low panel now comes out on top.
    low.add<Canvas>(5);
    EXPECT_EQ(stage.at({240, 100}), &low);
    low.add<CanvasGroup>(0.0F);
    EXPECT_EQ(stage.at({240, 100}), &low) << "what is faded still takes the pointer";
    low.get<CanvasGroup>()->blocksInput = false;
    EXPECT_EQ(stage.at({240, 100}), &high);
    high.place.scale = {0, 0, 1};
    EXPECT_EQ(stage.at({240, 100}), nullptr) << "what has shrunk to nothing lies nowhere";
}

TEST_F(StageTest, AListGivesWayBeyondItsEndButNotFar) {
    auto& view = panel(nullptr, {0, 0}, {400, 200}).add<ScrollView>();
    view.content = panel(&view.object(), {0, 0}, {1000, 200});
    view.horizontal = true;
    world.step(0.01F, {{.kind = InputEvent::Kind::PointerDown, .position = {10, 100}}});
    // Pulls the list 1590 units past its start, far more than its own width. The offset has to
    // give way by more than 100, but stay short of 150.
    for (float x : {390.0F, 800.0F, 1600.0F})
        world.step(0.01F, {{.kind = InputEvent::Kind::PointerMove, .position = {x, 100}}});
    EXPECT_LT(view.offset(), -100);
    EXPECT_GT(view.offset(), -150);
    world.step(0.01F, {{.kind = InputEvent::Kind::PointerUp, .position = {1600, 100}}});
    // One second without input is enough for the list to spring back to its start.
    for (int i = 0; i < 100; i++) world.step(0.01F);
    EXPECT_EQ(view.offset(), 0);
}

TEST_F(StageTest, ARowFollowsTheWheelWhicheverWayItTurns) {
    auto& view = panel(nullptr, {0, 0}, {400, 200}).add<ScrollView>();
    view.content = panel(&view.object(), {0, 0}, {1000, 200});
    view.horizontal = true;
    view.step = 100;
    // Turns the wheel by one notch and waits half a second, until the list has come to rest. The
    // offsets build on each other: a notch is worth 100, and a row takes it from either axis, with
    // y counted the other way round.
    const auto offsetAfter = [&](Vec2 notch) {
        world.step(0.01F, {{.kind = InputEvent::Kind::Wheel, .position = {200, 100}, .wheel = notch}});
        for (int i = 0; i < 50; i++) world.step(0.01F);
        return view.offset();
    };
    EXPECT_EQ(offsetAfter({1, 0}), 100);
    EXPECT_EQ(offsetAfter({0, -1}), 200);
    EXPECT_EQ(offsetAfter({-1, 0}), 100);
    EXPECT_EQ(offsetAfter({0, 1}), 0);
}

struct Watched : Panel {
    // Mutable because draw() is const.
    mutable int times = 0;  // that it was drawn
    void draw(DrawList& list, const Look& look) const override {
        times++;
        Panel::draw(list, look);
    }
};

TEST_F(StageTest, WhatAFullScreenHidesIsNotDrawn) {
    SceneObject& behind = world.addRoot("behind");
    behind.place.size = {10, 10};
    auto& watched = behind.add<Watched>();
    // Exactly as large as the frame and above the other object, so nothing behind it can be seen.
    SceneObject& dialog = panel(nullptr, {0, 0}, {400, 200});
    stage.frame();
    EXPECT_EQ(watched.times, 0);
    dialog.add<CanvasGroup>(0.9F);
    stage.frame();
    EXPECT_EQ(watched.times, 1) << "the dialog is fading";
    dialog.get<CanvasGroup>()->alpha = 1;
    // In the middle of the frame this leaves half a unit free on each side. The small object is
    // still covered completely, but is drawn all the same: what counts is whether the dialog fills
    // the frame.
    dialog.place.size.x = 399;
    stage.frame();
    EXPECT_EQ(watched.times, 2) << "there is a gap beside it";
}

TEST_F(StageTest, AnObjectIsReadyOnceAllThatItWillShowHasBeenDrawn) {
    std::promise<PicturePtr> drawn;
    SceneObject& dialog = panel(nullptr, {0, 0}, {100, 100});
    dialog.add<CanvasGroup>(0.0F);  // it fades in later
    dialog.addChild("title").add<Label>("WELCOME", TextStyle{.outline = 2});
    // The picture stays unfinished until the promise is kept below, so the test decides when it
    // arrives. The future is shared because get() of a plain one can't be called on what a lambda
    // holds as const.
    dialog.addChild("picture").add<Image>(
        Picture::soon(4, 4, [result = drawn.get_future().share()] { return result.get(); }));
    EXPECT_TRUE(stage.isReady(dialog)) << "a frame waits for its pictures, unless a player would notice";
    stage.waitsForPictures = false;
    // However many frames pass, the dialog can't get ready while the promise is open.
    for (int i = 0; i < 20; i++) {
        world.step(0.01F);
        EXPECT_FALSE(stage.isReady(dialog));
    }
    drawn.set_value(std::make_shared<Picture>(4, 4, Picture::clear(4, 4)));
    bool isReady = false;
    // Bounded, so that a picture that never arrives makes the test fail instead of hanging: 1000
    // rounds of 10 milliseconds are at least ten seconds.
    for (int i = 0; i < 1000 && !isReady; i++) {
        world.step(0.01F);
        std::this_thread::sleep_for(std::chrono::milliseconds(10));  // each frame is late, and letters are drawn, too
        isReady = stage.isReady(dialog);
    }
    EXPECT_TRUE(isReady);
}

TEST_F(StageTest, ANumberThatCountsInANarrowPlaceKeepsItsOutlines) {
    SceneObject& meter = panel(nullptr, {0, 0}, {60, 30});
    auto& number = meter.add<Label>("1,234,567,890", TextStyle{.size = 20, .outline = 3});
    number.shrinksTo = 5;
    stage.waitsForPictures = false;
    while (!stage.frame().isWhole()) std::this_thread::yield();
    // The same characters with two of them swapped, so what was drawn for the first number has to
    // do for this one, in the very next frame.
    number.setText("1,234,567,980");
    EXPECT_TRUE(stage.frame().isWhole());
}

TEST_F(StageTest, ATextThatAFrameHasNoTimeForComesWithALaterOne) {
    auto& label = panel(nullptr, {0, 0}, {100, 30}).add<Label>("BEFORE", TextStyle{});
    // Draws the label alone, without the stage, until the given time on the clock: 0 has long
    // passed and leaves no time, a minute from now is plenty. The place moves it to the middle of
    // a surface of 100 by 30. The pixels are copied, as the surface ends with the call.
    const auto picture = [&](double until) {
        DrawList list;
        list.until = until;
        label.draw(list, {.place = {1, 0, 0, 1, 50, 15}});
        Surface surface(100, 30);
        surface.draw(list);
        return std::vector(surface.pixels(), surface.pixels() + 100 * 30);
    };
    // Has to come first: once the label has been drawn, it shows its last text even when there is
    // no time.
    const auto nothing = picture(0);
    const auto before = picture(Clock::seconds() + 60);
    EXPECT_NE(before, nothing);
    label.setText("AFTER");
    EXPECT_EQ(picture(0), before) << "nothing may flicker";
    EXPECT_NE(picture(Clock::seconds() + 60), before);
}

TEST_F(StageTest, WhatIsClippedTakesNoPointer) {
    SceneObject& window = panel(nullptr, {0, 0}, {100, 100});
    window.add<ClipArea>();
    // Covers 200 to 300, of which the clip area of its parent leaves 200 to 250.
    SceneObject& inner = panel(&window, {50, 0}, {100, 20});
    EXPECT_EQ(stage.at({245, 100}), &inner);
    EXPECT_EQ(stage.at({260, 100}), nullptr);
    // With a canvas of its own it is no longer clipped by what lies above it in the tree, so 260
    // now hits it.
    inner.add<Canvas>(1);
    EXPECT_EQ(stage.at({260, 100}), &inner);
}

TEST_F(StageTest, AButtonIsClickedWhereItWasPressed) {
    SceneObject& object = panel(nullptr, {0, 0}, {100, 100});
    Button& made = button(object);
    press({200, 100}, {205, 100});
    EXPECT_EQ(clicks, 1);
    // Let go at 300, outside the button, which ends at 250.
    press({200, 100}, {300, 100});
    EXPECT_EQ(clicks, 1);
    made.interactable = false;
    press({200, 100}, {200, 100});
    made.interactable = true;
    // The button itself allows clicks again, so only the group holds this one back.
    object.add<CanvasGroup>().interactable = false;
    press({200, 100}, {200, 100});
    EXPECT_EQ(clicks, 1);
}

TEST_F(StageTest, ThePointerKnowsWhatCanBeClickedWhileItRests) {
    SceneObject& object = panel(nullptr, {0, 0}, {100, 100});
    // Covers 175 to 225 in the middle of its panel: 160 lies beside it, 200 on it.
    Button& made = button(panel(&object, {0, 0}, {50, 50}));
    world.step(0.01F, {{.kind = InputEvent::Kind::PointerMove, .position = {160, 100}}});
    EXPECT_FALSE(stage.isOverButton());
    world.step(0.01F, {{.kind = InputEvent::Kind::PointerMove, .position = {200, 100}}});
    EXPECT_TRUE(stage.isOverButton());
    // From here on no event arrives. The answer has to come from the scene as it is now, not from
    // the last move of the pointer.
    made.interactable = false;
    EXPECT_FALSE(stage.isOverButton());
    made.interactable = true;
    panel(nullptr, {0, 0}, {400, 200});  // a dialog opens
    EXPECT_FALSE(stage.isOverButton());
}

// Whoever double-clicks a machine in the menu must not spin it as well.
TEST_F(StageTest, TheSecondHalfOfADoubleClickMeetsNothingNew) {
    SceneObject& menu = panel(nullptr, {0, 0}, {100, 100});
    button(menu);
    press({200, 100}, {200, 100});
    EXPECT_EQ(clicks, 1);
    menu.setActive(false);
    // A different button in the same place. The press on it follows within hundredths of a second
    // and counts as the second half of the first.
    button(panel(nullptr, {0, 0}, {100, 100}));
    press({200, 100}, {200, 100});
    EXPECT_EQ(clicks, 1);
    // Long enough that the next press stands for itself.
    world.step(0.8F);
    press({200, 100}, {200, 100});
    EXPECT_EQ(clicks, 2);
}

TEST_F(StageTest, EscapeClosesWhatIsOnTop) {
    const auto escape = [this] { world.step(0.01F, {{.kind = InputEvent::Kind::KeyDown, .text = "Escape"}}); };
    SceneObject& low = panel(nullptr, {0, 0}, {100, 100});
    SceneObject& high = panel(nullptr, {0, 0}, {300, 150});
    // Lies at 230 to 250 across and 130 to 150 down, wholly beneath the high panel, which covers
    // 50 to 350 and 25 to 175.
    button(panel(&low, {40, 40}, {20, 20})).answersEscape = true;
    escape();
    EXPECT_EQ(clicks, 0) << "a dialog covers it that has to be answered";
    high.setActive(false);
    escape();
    EXPECT_EQ(clicks, 1);
}

TEST_F(StageTest, EscapeReachesAnAreaBehindItsPanel) {
    // Unlike in the test before, the button sticks out from under the panel, by 50 at the sides
    // and 25 above and below, and so Escape gets through.
    button(panel(nullptr, {0, 0}, {400, 200})).answersEscape = true;
    panel(nullptr, {0, 0}, {300, 150});
    world.step(0.01F, {{.kind = InputEvent::Kind::KeyDown, .text = "Escape"}});
    EXPECT_EQ(clicks, 1);
}

TEST_F(StageTest, FillsAWindowOfAnyShape) {
    struct Case {
        Vec2 window, expected;
    };
    // A window of 1920 by 1200 keeps the width of 1280 and gets a height of 1280 * 1200 / 1920 =
    // 800. The narrow one shows only 960 of the width, and 960 * 1100 / 900 gives 1173 as a whole
    // number.
    for (const Case& each : {Case{{1280, 720}, {1280, 720}},
                             {{2560, 1080}, {1280, 720}},  // with bars at its sides
                             {{1920, 1200}, {1280, 800}},
                             {{900, 1100}, {960, 1173}}})
        EXPECT_EQ(Stage::fit(each.window), each.expected) << each.window.x << " x " << each.window.y;
}

TEST_F(StageTest, AClickThatFailsStillEndsThePress) {
    struct Draggable : Component, PointerTarget {
        int drags = 0;
        // Wants nothing but the start of a drag, so the click is left to the button on the same
        // object.
        bool wants(PointerEvent::Kind kind) const override { return kind == PointerEvent::Kind::BeginDrag; }
        void onPointer(const PointerEvent&) override { drags++; }
    };
    struct Broken : Living {
        void fail(Button&) { throw std::runtime_error("no coins"); }
    } broken;
    ExpectErrors logged;
    SceneObject& object = panel(nullptr, {0, 0}, {100, 100});
    auto& draggable = object.add<Draggable>();
    button(object).clicked.add<&Broken::fail>(broken);
    press({200, 100}, {200, 100});
    EXPECT_THAT(logged.lines(), testing::ElementsAre("engine.Button on panel failed: no coins"));
    // No button is down any more. Had the exception left the press open, a move by 40 would begin
    // a drag.
    world.step(0.01F, {{.kind = InputEvent::Kind::PointerMove, .position = {240, 100}}});
    EXPECT_EQ(draggable.drags, 0);
}

TEST_F(StageTest, ACameraMovesWhatItsLayersShow) {
    SceneObject& object = panel(nullptr, {10, 0}, {10, 10});
    object.layer = 3;
    EXPECT_EQ(stage.toScreen(object), (Vec2{210, 100}));
    SceneObject& eye = world.addRoot("camera");
    eye.place.position = {5, 0, 0};
    auto& camera = eye.add<Camera>();
    camera.layers = 1 << 3;
    camera.zoom = 2;
    // Seen from the camera the object lies 5 to the right, which zoom 2 turns into 10: 200 + 10,
    // the same spot as without a camera.
    EXPECT_EQ(stage.toScreen(object), (Vec2{210, 100}));
    eye.place.position = {10, 10, 0};
    // The camera is now level with it across and 10 further down: 100 - 10 * 2 = 80.
    EXPECT_EQ(stage.toScreen(object), (Vec2{200, 80}));

    SceneObject& beside = panel(&object, {8, 0}, {2, 2});  // that another camera shows
    beside.layer = 0;
    // Its layer isn't one of the camera's, but it goes with its parent: 8 to the right of it,
    // doubled, gives 216. Without the camera it would be at 218, 100.
    EXPECT_EQ(stage.toScreen(beside), (Vec2{216, 80}));
    EXPECT_EQ(stage.at({216, 80}), &beside) << "where it is drawn";
}

TEST_F(StageTest, AnimationsTintWhatLiesBelow) {
    SceneObject& outer = panel(nullptr, {0, 0}, {40, 40});
    panel(&outer, {0, 0}, {20, 20});
    const auto pixel = [&](float x) {
        Surface surface(400, 200);
        surface.draw(stage.frame());
        return surface.picture()->at(static_cast<int>(x), 100);
    };
    outer.addPose({.x = 1, .green = 0});
    // At rest the outer panel covers 180 to 220. Black at 200 shows that the pose has moved it
    // away, and that its x of 1 means more than one unit.
    EXPECT_EQ(pixel(200), 0xff000000U);
    // White without its green is magenta.
    EXPECT_EQ(pixel(235), 0xffff00ffU);
    EXPECT_EQ(pixel(240), 0xffff00ffU) << "its child as well";
    world.step(0.01F);
    EXPECT_EQ(pixel(200), 0xffffffffU) << "for one frame only";
}

struct Counter : Component {
    Ref<Label> _count;
    Ref<Button> _close;
    float _speed = 1;
    bool wasReady = false;
    void members(Members& m) override { m("_count", _count)("_close", _close)("_speed", _speed); }
    // Notes what was there at the moment of creation; looking later couldn't tell whether it came
    // in time.
    void onCreate() override { wasReady = _count && _close && _speed == 3; }
};

TEST_F(StageTest, ATemplateIsCompleteBeforeItsComponentsAreCreated) {
    Templates templates;
    templates.add("Counter", [](SceneObject& object) {
        auto& counter = object.add<Counter>();
        counter._count = object.addChild("_number").add<Label>("7", TextStyle{});
        counter._speed = 3;
    });
    SceneObject& made = templates.create("Counter", world.addRoot("root"));
    auto* counter = made.get<Counter>();
    EXPECT_TRUE(counter->wasReady);
    EXPECT_EQ(counter->_count->text(), "7");
    EXPECT_EQ(counter->_close->object().name, "_close");
}

}  // namespace
}  // namespace engine
