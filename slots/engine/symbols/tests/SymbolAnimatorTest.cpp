/*
 * Checks the promises that callers of symbol animators rely on: operations end whatever happens to
 * the symbol, refusals and failures come back as errors, and looks and sorting are restored. Each
 * test has a world of its own with one reel and moves time by run, so nothing happens between two
 * calls unless frames are stepped. Expectations placed directly after a call therefore check what
 * it does at once.
 */
#include <gmock/gmock.h>

#include "engine/scene/World.h"
#include "engine/testing/ExpectErrors.h"
#include "engine/ui/Image.h"
#include "slots/engine/symbols/OverlayingSymbolAnimator.h"

namespace pyxa {
namespace {

struct Kind {
    std::string name;
    // A lambda without captures converts to a plain function pointer, so kinds of different types
    // fit into one array.
    SymbolAnimatorAbstract& (*add)(SceneObject&);
};
template <class T>
Kind kind(std::string name) {
    return {std::move(name), [](SceneObject& symbol) -> SymbolAnimatorAbstract& { return symbol.add<T>(); }};
}
const Kind kinds[] = {kind<SymbolAnimatorAbstract>("abstract"), kind<CompoundSymbolAnimator>("compound"),
                      kind<OverlayingSymbolAnimator>("overlaying")};

using Call = OperationPtr (SymbolAnimatorAbstract::*)();
// A failure message gives the index in this array: 0 is play, 1 playLanding, 2 darken and 3 reset.
constexpr Call calls[] = {&SymbolAnimatorAbstract::play, &SymbolAnimatorAbstract::playLanding,
                          &SymbolAnimatorAbstract::darken, &SymbolAnimatorAbstract::reset};

struct SymbolAnimatorTest : testing::Test {
    World world;
    SceneObject* reel = &world.addRoot("reel");

    SceneObject& addSymbol() {
        SceneObject& symbol = reel->addChild("Z");
        symbol.place.size = {100, 100};
        symbol.add<Image>().color = Color::hex(0xffe0c0);
        return symbol;
    }
    void run(double seconds) {
        // The millisecond taken off keeps rounding from adding a frame: run(0.1) stops after 6
        // steps of 1/60 second, not 7.
        for (const double end = world.time().now + seconds - 0.001; world.time().now < end;) world.step(1 / 60.0F);
    }
};

// Whoever shows a win waits for every symbol of it, so one operation left open would stop the game for good.
TEST_F(SymbolAnimatorTest, EveryOperationIsFinishedOnEveryPath) {
    // Each ending is applied 0.1 seconds after the call, while a longer show is still under way.
    // Three kinds, four calls and seven endings make 84 cases.
    const std::pair<std::string, void (*)(SymbolAnimatorAbstract&)> endings[] = {
        {"by itself", [](SymbolAnimatorAbstract&) {}},
        {"hidden", [](SymbolAnimatorAbstract& symbol) { symbol.object().setActive(false); }},
        {"hidden with its reel", [](SymbolAnimatorAbstract& symbol) { symbol.object().parent()->setActive(false); }},
        {"reset", [](SymbolAnimatorAbstract& symbol) { symbol.reset(); }},
        {"played again", [](SymbolAnimatorAbstract& symbol) { symbol.play(); }},
        {"darkened", [](SymbolAnimatorAbstract& symbol) { symbol.darken(); }},
        {"destroyed", [](SymbolAnimatorAbstract& symbol) { symbol.object().destroy(); }}};
    for (const Kind& kind : kinds) {
        for (const Call call : calls) {
            for (const auto& [ending, end] : endings) {
                // An earlier case may have hidden the reel. A call on a hidden symbol is refused
                // with a finished operation, so the case would pass without testing its ending.
                reel->setActive(true);
                SymbolAnimatorAbstract& animator = kind.add(addSymbol());
                // The test holds the operation itself, so it can still be asked after the symbol
                // was destroyed.
                const auto operation = (animator.*call)();
                run(0.1);
                end(animator);
                run(4);
                EXPECT_TRUE(operation->isDone()) << kind.name << ", call " << (&call - calls) << ", " << ending;
            }
        }
    }
}

TEST_F(SymbolAnimatorTest, AHiddenSymbolRefusesWithAnError) {
    auto& animator = addSymbol().add<CompoundSymbolAnimator>();
    // Only the parent is switched off, which is enough to disable the symbol below it. The refusal
    // is there at once, without a step.
    reel->setActive(false);
    const auto operation = animator.play();
    EXPECT_TRUE(operation->isDone());
    EXPECT_EQ(operation->error(), "Operation play: \"Z\" is disabled.");
    EXPECT_FALSE(animator.isPlayingWin());
}

TEST_F(SymbolAnimatorTest, KnowsWhatIsPresented) {
    auto& animator = addSymbol().add<CompoundSymbolAnimator>();
    animator.play();
    // The win lasts 1.6 seconds, so the checks at 1.5 and 1.7 lie closely on both sides of its
    // end.
    run(1.5);
    EXPECT_TRUE(animator.isPlayingWin());
    run(0.2);
    EXPECT_FALSE(animator.isPlayingWin()) << "a win takes four fades of 0.4 seconds";
}

struct FailingAnimator : SymbolAnimatorAbstract {
    Routine playImpl_co() override {
        // Waiting a frame first makes the routine fail while the world steps it, and not inside
        // the call to play.
        co_await nextFrame();
        throw std::runtime_error("No picture");
    }
};
TEST_F(SymbolAnimatorTest, AFailureEndsTheOperationAndIsLogged) {
    const ExpectErrors errors;
    const auto operation = addSymbol().add<FailingAnimator>().play();
    run(0.1);
    EXPECT_TRUE(operation->isDone());
    EXPECT_EQ(operation->error(), "No picture");
    EXPECT_EQ(errors.lines().size(), 1);
}

TEST_F(SymbolAnimatorTest, WinnersShineWhileTheOthersAreDark) {
    SceneObject& symbol = addSymbol();
    const Image& image = *symbol.get<Image>();
    // A copy, while image is a reference and shows the colour of the moment.
    const Color light = image.color;
    auto& animator = symbol.add<CompoundSymbolAnimator>();
    animator.darken();
    run(0.5);
    EXPECT_EQ(image.color, animator.darkenColor);
    animator.darken();
    animator.play();  // first all darken, then the winners play, within one frame
    // No frame was stepped since the darkening, so play itself must give the colour back, and the
    // darkening begun just before must not win over it.
    EXPECT_EQ(image.color, light);
    run(0.1);
    ASSERT_TRUE(symbol.pose());
    EXPECT_GT(symbol.pose()->wide, 1.02F);
    EXPECT_GT(symbol.pose()->glow, 0.1F);
    animator.reset();
    run(0.1);
    EXPECT_FALSE(symbol.pose());
    EXPECT_EQ(image.color, light);
}

TEST_F(SymbolAnimatorTest, ShowsOfTheirOwnAreLiftedAboveTheNeighbours) {
    SceneObject& symbol = addSymbol();
    auto& animator = symbol.add<OverlayingSymbolAnimator>();
    // The canvas is added by the first lift, so a symbol without one counts as not lifted.
    const auto isLifted = [&] { return symbol.get<Canvas>() && symbol.get<Canvas>()->overridesSorting; };
    EXPECT_FALSE(isLifted());
    // Set before the show, because the order is copied to the canvas at the moment of lifting.
    animator.SortingOrder = 7;
    const auto stopping = animator.showStopping();
    run(0.1);
    EXPECT_TRUE(isLifted());
    EXPECT_EQ(symbol.get<Canvas>()->sortingOrder, 7);
    EXPECT_TRUE(animator.animator->isIn("Stop"));
    run(2);
    EXPECT_TRUE(stopping->isDone());
    EXPECT_FALSE(isLifted());

    // Unlike the stopping show, a win leaves the symbol lifted when its operation is done. Only
    // the reset lowers it here, and does so within the call.
    const auto win = animator.play();
    run(2.1);
    EXPECT_TRUE(win->isDone());
    EXPECT_TRUE(isLifted()) << "until the whole win is over";
    animator.reset();
    EXPECT_FALSE(isLifted());
}

}  // namespace
}  // namespace pyxa
