/*
 * Tests reels through a small world that is stepped by hand, mostly a sixtieth of a second at a
 * time. Each test calls build, which makes the pool, the windows and the group and then listens to
 * the group's events; note keeps them with the time of their frame. Afterwards the tests spin or
 * change strips, let frames pass, and compare what rows reads from the controllers or what seen
 * measures on the objects.
 */
#include <gmock/gmock.h>

#include <deque>
#include <future>
#include <set>
#include <thread>

#include "engine/scene/World.h"
#include "engine/testing/ExpectErrors.h"
#include "engine/ui/Stage.h"
#include "slots/engine/reels/SlotReelsGroupController.h"

namespace pyxa {
namespace {

using testing::ElementsAre;

// Reels of symbols that are 100 pixels high, apart from T, which is twice as high. X is drawn larger than its place.
struct ReelsTest : testing::Test, Living {
    World world;
    Stage stage{world, {1280, 720}};
    // Strips hold pointers to these entries, so they must stay in place while the reels live.
    std::deque<SlotSymbol> symbols{{"A", NAN, false, 0}, {"B", NAN, false, 1}, {"C", NAN, false, 2},
                                   {"D", NAN, false, 3}, {"T", NAN, false, 4}, {"X", NAN, false, 5}};
    SlotReelsSet set;
    SlotReelsGroupController* group = nullptr;
    SymbolsPool* pool = nullptr;
    int viewsMade = 0;

    // An event and its time share an index, so both lists are cleared together before timeOf is
    // asked again.
    std::vector<std::string> events;
    std::vector<double> times;
    void note(std::string what) {
        events.push_back(std::move(what));
        times.push_back(world.time().now);
    }
    void begun() { note("begin"); }
    void completed() { note("complete"); }
    void started(SlotReelController& reel) { note("start " + std::to_string(reel.reel().Index)); }
    void spinning(SlotReelController& reel) { note("full speed " + std::to_string(reel.reel().Index)); }
    void stopped(SlotReelController& reel) { note("stop " + std::to_string(reel.reel().Index)); }
    void anticipating(SlotReelController& reel) { note("hold " + std::to_string(reel.reel().Index)); }
    void anticipated(SlotReelController& reel) { note("held " + std::to_string(reel.reel().Index)); }
    void stepped() { note("step"); }

    std::shared_future<void> drawing;  // of the symbols' pictures; none: they are there
    // One opaque column without gaps. Given a future, the picture is promised at once with its
    // size, and its content waits until the test sets the promise.
    PicturePtr outline() const {
        constexpr int height = 400;  // in a sharp window pictures have more pixels than their size says
        const auto picture = std::make_shared<Picture>(1, height, std::vector<std::uint32_t>(height, 0xff000000));
        if (!drawing.valid()) return picture;
        return Picture::soon(1, height, [picture, drawing = drawing] {
            drawing.wait();
            return picture;
        });
    }

    std::vector<Symbol> strip(std::string_view letters) {
        std::vector<Symbol> result;
        for (char letter : letters) {
            result.push_back(&*std::ranges::find(symbols, std::string(1, letter), &SlotSymbol::Name));
        }
        return result;
    }

    // To be called once in a test, as it adds to set.Reels and to the world's roots. The pool must
    // exist before the views that point to it, and initialize runs before the listeners are added,
    // so events starts without anything from the setup.
    void build(int reels, std::string_view letters, const std::vector<int>& offsets = {-1, 0, 1},
               SpinType type = SpinType::Vertical) {
        SceneObject& object = world.addRoot("Reels");
        pool = &object.addChild("Machine001").add<SymbolsPool>([this](SceneObject& view, const SlotSymbol& symbol) {
            const float height = symbol.Name == "T" ? 200 : 100;
            view.place.size = {height, height};
            auto& symbolView = view.add<SymbolView>();
            symbolView.picture = view.addChild("Picture").add<ReelImage>();
            symbolView.picture->object().place.size = {100, symbol.Name == "X" ? 160.0F : 100.0F};
            // D serves as the blank: without an outline nothing has to draw back from it.
            if (symbol.Name != "D") symbolView.Outline = outline();
            viewsMade++;
        });
        pool->object().setActive(false);
        group = &object.add<SlotReelsGroupController>();
        const auto rows = static_cast<float>(offsets.size());
        for (int i = 0; i < reels; i++) {
            const auto length = letters.size();
            set.Reels.emplace_back("reel", i, strip(letters), WeightList(std::vector<int>(length, 1)), offsets, 0);
            SceneObject& window = object.addChild("reel");
            // Puts the pivot at the middle of the row with offset 0. Offsets -1 to 1 give 1.5 / 3
            // = 0.5; -1 to 2 give 2.5 / 4 = 0.625, which is 250 up in a window 400 high, with two
            // rows beneath.
            const float middle = (static_cast<float>(offsets.back()) + 0.5F) / rows;
            const bool isVertical = type == SpinType::Vertical;
            window.place.size = isVertical ? Vec2{100, 100 * rows} : Vec2{100 * rows, 100};
            window.place.pivot = isVertical ? Vec2{0.5F, middle} : Vec2{middle, 0.5F};
            auto& view = window.add<ReelView>();
            view.spinType = type;
            view.symbolsContainer = window;
            view.symbolsPool = pool;
            auto& reel = window.add<SlotReelController>();
            reel.View = view;
            group->ReelControllers.emplace_back(reel);
        }
        group->SpinProfiles.resize(static_cast<std::size_t>(reels));
        group->initialize(set);
        group->onReelsSpinBegin.add<&ReelsTest::begun>(*this);
        group->onReelsSpinComplete.add<&ReelsTest::completed>(*this);
        group->onReelSpinStart.add<&ReelsTest::started>(*this);
        group->onReelSpinning.add<&ReelsTest::spinning>(*this);
        group->onReelSpinStop.add<&ReelsTest::stopped>(*this);
        group->onAnticipationStart.add<&ReelsTest::anticipating>(*this);
        group->onAnticipationFinish.add<&ReelsTest::anticipated>(*this);
        group->onGaffingUpdated.add<&ReelsTest::stepped>(*this);
    }

    // Numbers the reels in order: {5, 2} sends reel 0 to stop 5 and reel 1 to stop 2.
    static std::vector<ReelStop> stops(const std::vector<int>& targets) {
        std::vector<ReelStop> stops;
        for (int target : targets) stops.push_back({static_cast<int>(stops.size()), target});
        return stops;
    }

    const ReelView& view(int reel = 0) const { return *group->getReelByIndex(reel).View; }
    std::string rows(int reel = 0) const {
        std::string names;
        for (const auto& symbol : group->getReelByIndex(reel).getCurrentDisplayedSymbols())
            names += symbol->Symbol->Name;
        return names;
    }
    // What the player sees, from above, and that it leaves no gap.
    std::string seen(int reel = 0) const {
        const Rect window = view(reel).symbolsContainer->rect();
        std::string names;
        float edge = 0;
        for (const auto& symbol : view(reel).displayedSymbolsOnReel()) {
            const SceneObject& object = symbol->view().object();
            if (!object.activeInHierarchy()) continue;  // the stop, still on its way
            const float top = object.localPosition().y + object.place.size.y / 2;
            if (names.empty()) {
                EXPECT_GE(top, window.y + window.height - 0.1F);
            } else {
                EXPECT_NEAR(top, edge, 0.1F);
            }
            edge = top - object.place.size.y;
            names += symbol->Symbol->Name;
        }
        // With nothing shown the edge is still 0, which fails for a window that reaches below 0.
        EXPECT_LE(edge, window.y + 0.1F);
        return names;
    }
    void frame(const std::vector<InputEvent>& input = {}) { world.step(1 / 60.0F, input); }
    // The millisecond taken off keeps rounding from adding a frame: 0.1 s ends after six, at 0.1
    // against a limit of 0.099, and 0 s runs none.
    void runFor(double seconds) {
        for (const double end = world.time().now + seconds - 0.001; world.time().now < end;) frame();
    }
    // The first time it happened. For what has not happened it is NAN, which fails EXPECT_NEAR and
    // EXPECT_GT and differs from itself, so a loop can wait on that.
    double timeOf(const std::string& event) const {
        const auto found = std::ranges::find(events, event);
        return found == events.end() ? NAN : times[static_cast<std::size_t>(found - events.begin())];
    }
};

TEST_F(ReelsTest, RestsOnAStopWithItsNeighboursAround) {
    build(1, "ABCDD");
    EXPECT_EQ(rows(), "DAB");
    // Stops wrap on the strip of five: -1 becomes 4, with 3 above and 0 below it, hence DDA; 5
    // becomes 0.
    struct {
        int stop;
        std::string shown;
    } const cases[] = {{2, "BCD"}, {-1, "DDA"}, {5, "DAB"}, {4, "DDA"}};
    for (const auto& [stop, shown] : cases) {
        group->setInitialSymbols({stop});
        EXPECT_EQ(rows(), shown) << stop;
        EXPECT_EQ(seen(), shown) << stop;
    }
    EXPECT_EQ(view().currentSymbol()->view().object().localPosition().y, 0);
}

TEST_F(ReelsTest, AWindowOfFourRowsReachesFurtherDown) {
    build(1, "ABCDD", {-1, 0, 1, 2});
    group->setInitialSymbols({1});
    EXPECT_EQ(rows(), "ABCD");
    EXPECT_EQ(seen(), "ABCD");
}

TEST_F(ReelsTest, TallSymbolsTakeMoreRoom) {
    build(1, "ATBCD");
    group->setInitialSymbols({0});
    EXPECT_EQ(seen(), "DAT");
    // T fills 100 to -100 of a window from 150 to -150, so 50 of A and 50 of B remain in sight.
    group->setInitialSymbols({1});
    EXPECT_EQ(seen(), "ATB");
    group->setInitialSymbols({2});
    EXPECT_EQ(seen(), "TBC");
}

TEST_F(ReelsTest, LargePicturesDrawBackFromEachOtherButNotFromBlanks) {
    std::promise<void> drawn;
    drawing = drawn.get_future();
    build(1, "DXDXXA");
    const auto sizes = [this] {
        std::vector<int> percent;
        for (const auto& symbol : group->getReelByIndex(0).getCurrentDisplayedSymbols())
            percent.push_back(static_cast<int>(100 * symbol->view().picture->object().place.scale.x));
        return percent;
    };
    // Stop 1 has a D on either side, so X keeps its size though it is 160 high in a place of 100.
    group->getReelByIndex(0).View->showSymbolsByStopIndex(1);
    EXPECT_THAT(sizes(), ElementsAre(100, 100, 100));
    // Stops 3 to 5 are X, X and A, which all have outlines; these can't be read until the promise
    // is kept, so the pictures stay at full size for now.
    group->getReelByIndex(0).View->showSymbolsByStopIndex(4);
    frame();
    EXPECT_THAT(sizes(), ElementsAre(100, 100, 100)) << "nobody waits for the pictures";
    drawn.set_value();
    // The outline arrives from another thread at no fixed frame, so this tries up to 1000 times, a
    // millisecond apart, until the last picture has shrunk.
    for (int i = 0; i < 1000 && sizes().back() == 100; i++) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        frame();
    }
    EXPECT_THAT(sizes(), ElementsAre(66, 66, 81)) << "they touch, and the last one has more room";
}

TEST_F(ReelsTest, AStripShorterThanTheWindowRepeats) {
    build(1, "AB");
    // Stop 1 lies both above and below stop 0, so it has to appear twice at once.
    group->setInitialSymbols({0});
    EXPECT_EQ(seen(), "BAB");
    group->spin(stops({1}));
    // 2.5 seconds, with seen called for its checks in each frame; its result doesn't matter here.
    for (int i = 0; i < 150; i++) {
        frame();
        seen();
    }
    EXPECT_EQ(seen(), "ABA");
    EXPECT_EQ(rows(), "ABA");
}

TEST_F(ReelsTest, EachReelFollowsItsTimes) {
    build(2, "ABCDABCD");
    // Reel 1 starts after 0.2 s, runs at full speed after 0.2 + 0.3 = 0.5 s and stops after 0.5 +
    // 1 + 0.4 = 1.9 s. Linear easing doesn't overshoot, so the stop falls at the very end.
    group->SpinProfiles[1] = {.SpinningDelay = 0.2F,
                              .AccelerationDuration = 0.3F,
                              .SpinningDuration = 1,
                              .StoppingDuration = 0.4F,
                              .StopEasing = Ease::Linear};
    group->SpinProfiles[0].SpinningDelay = 0;
    const double begin = world.time().now;
    const auto spin = group->spin(stops({5, 2}));
    EXPECT_THAT(events, ElementsAre("begin", "start 0"));
    runFor(2.5);
    EXPECT_TRUE(spin->isDone());
    const double late = 0.05;  // each wait may take a frame more
    EXPECT_NEAR(timeOf("start 1") - begin, 0.2, late);
    EXPECT_NEAR(timeOf("full speed 1") - begin, 0.5, late);
    EXPECT_NEAR(timeOf("stop 1") - begin, 1.9, late + 0.02);
    EXPECT_NEAR(timeOf("complete") - begin, 1.9, late + 0.02);
    EXPECT_EQ(rows(0), "ABC");
    EXPECT_EQ(rows(1), "BCD");
}

TEST_F(ReelsTest, AnOvershootingReelHasStoppedWhenItFirstReachesItsStop) {
    build(1, "ABCDABCD");
    group->spin(stops({3}));
    while (timeOf("stop 0") != timeOf("stop 0")) frame();
    // The stop is told while the reel still swings; isIdle turns true only when that is over.
    EXPECT_FALSE(group->getReelByIndex(0).isIdle());
    EXPECT_EQ(rows(), "CDA") << "whoever listens may already play the symbols";
    EXPECT_LE(view().currentSymbol()->view().object().localPosition().y, 0) << "below its place, to swing back";
    runFor(0.5);
    EXPECT_TRUE(group->getReelByIndex(0).isIdle());
    EXPECT_EQ(seen(), "CDA");
}

TEST_F(ReelsTest, LandsOnItsStopFromAnywhereTheShorterWay) {
    build(1, "ABCDABCDABCDABCDABCD");
    // Without time for speeding up or running, the landing alone has to carry the reel to its
    // stop.
    const ReelsSpinData nudge{.AccelerationDuration = 0,
                              .SpinningSpeed = 60,
                              .SpinningDuration = 0,
                              .StoppingDuration = 0.4F,
                              .StoppingDistance = 0,
                              .StopEasing = Ease::Linear};
    // DOWN leads to lower stops and UP to higher ones, both across the strip's ends. From 3 to 4
    // DOWN would be 19 steps on this strip of 20, and the limit below rules those out.
    struct {
        int from, to;
        SpinDirection direction;
    } const cases[] = {{5, 4, SpinDirection::DOWN}, {5, 6, SpinDirection::UP},   {0, 19, SpinDirection::DOWN},
                       {19, 0, SpinDirection::UP},  {3, 4, SpinDirection::DOWN}, {0, 10, SpinDirection::UP}};
    for (const auto& [from, to, direction] : cases) {
        group->setInitialSymbols({from});
        const auto spin = group->processReelSpin(group->getReelByIndex(0), to, nudge, direction);
        std::set<int> passed;
        for (int i = 0; i < 60; i++) {
            frame();
            seen();
            for (const auto& symbol : view().displayedSymbolsOnReel()) passed.insert(symbol->Stop);
        }
        EXPECT_TRUE(spin->isDone());
        EXPECT_EQ(view().currentSymbol()->Stop, to);
        EXPECT_EQ(view().currentSymbol()->view().object().localPosition().y, 0);
        // Ten steps show stops 0 to 10 and a neighbour at each end, 13 in all; a single step shows
        // two and their neighbours, four, with one to spare.
        EXPECT_LE(passed.size(), to == 10 ? 13 : 5) << from << " to " << to;
    }
}

TEST_F(ReelsTest, AnticipationHoldsBackTheReelsBehindIt) {
    build(5, "ABCDABCD");
    for (bool isForced : {false, true}) {
        events.clear();
        times.clear();
        auto reels = stops({1, 2, 3, 4, 5});
        // Reels 0 and 1 stop as usual, reel 2 is held for its anticipation, and 3 and 4 wait
        // behind it.
        reels[2].Anticipates = true;
        group->spin(reels);
        runFor(0.4);
        if (isForced) group->forceStop();
        runFor(7);
        ASSERT_EQ(timeOf("complete"), times.back());
        EXPECT_EQ(timeOf("held 2"), timeOf("stop 2"));
        if (isForced) {
            EXPECT_NEAR(timeOf("stop 4"), timeOf("stop 0"), 0.1);
        } else {
            EXPECT_GT(timeOf("hold 2"), timeOf("stop 1"));
            EXPECT_GT(timeOf("stop 2") - timeOf("hold 2"), 2) << "its full time";
            EXPECT_GT(timeOf("stop 3") - timeOf("stop 2"), 0.35) << "only when the one before it rests";
            EXPECT_GT(timeOf("stop 4") - timeOf("stop 3"), 0.35);
        }
    }
}

TEST_F(ReelsTest, ReelsThatAreNotNamedStayAndASpinOfNoneIsOverAtOnce) {
    build(3, "ABCDABCD");
    const auto spin = group->spin({{1, 4}, {2, 3, true}});
    runFor(1.4);
    EXPECT_FALSE(spin->isDone()) << "the last reel is held back";
    runFor(3);
    EXPECT_TRUE(spin->isDone());
    // Stop 0 and stop 4 look alike on this strip, so the names can't tell that reel 0 stayed; the
    // absent start event does.
    EXPECT_EQ(rows(0), "DAB");
    EXPECT_EQ(rows(1), "DAB");
    EXPECT_EQ(rows(2), "CDA");
    EXPECT_TRUE(std::isnan(timeOf("start 0")));
    events.clear();
    // An empty spin still tells its beginning and its end, both before the next frame.
    EXPECT_TRUE(group->spin({})->isDone());
    EXPECT_THAT(events, ElementsAre("begin", "complete"));
}

// A win must never be paid over reels that show something else.
TEST_F(ReelsTest, ASpinAskedForTooEarlyWaitsForTheLastOne) {
    build(2, "ABCDABCD");
    group->spin(stops({1, 1}));
    runFor(0.1);
    const auto second = group->spin(stops({2, 3}));
    runFor(1.8);
    EXPECT_FALSE(second->isDone());
    runFor(2);
    EXPECT_TRUE(second->isDone());
    EXPECT_EQ(rows(0), "BCD");
    EXPECT_EQ(rows(1), "CDA");
    EXPECT_EQ(std::ranges::count(events, "complete"), 2);
}

TEST_F(ReelsTest, AReelHiddenOnItsWayStandsOnItsStop) {
    build(2, "ABCDABCD");
    // From before the first frame, as runFor(0) runs none, to well into the spin.
    for (double when : {0.0, 0.2, 0.8, 1.3}) {
        for (bool isWholeGroup : {false, true}) {
            SceneObject& hidden = isWholeGroup ? group->object() : group->getReelByIndex(1).object();
            group->setInitialSymbols({0, 0});
            const auto spin = group->spin(stops({1, 2}));
            runFor(when);
            hidden.setActive(false);
            runFor(2);
            EXPECT_TRUE(spin->isDone()) << when;
            // seen leaves out hidden objects, so the reels have to be shown again before they are
            // compared.
            hidden.setActive(true);
            EXPECT_EQ(seen(0), "ABC") << when;
            EXPECT_EQ(seen(1), "BCD") << when;
            EXPECT_FALSE(group->isSpinning());
        }
    }
    // With the whole group hidden no frame is needed: the spin is done when the call returns.
    group->object().setActive(false);
    EXPECT_TRUE(group->spin(stops({3, 3}))->isDone());
    group->object().setActive(true);
    EXPECT_EQ(seen(1), "CDA") << "though it was hidden from the beginning";
}

struct Clumsy : Living {
    void fail(SlotReelController&) { throw std::runtime_error("No such sound"); }
};
TEST_F(ReelsTest, AFaultOfAListenerDoesNotKeepAReelSpinning) {
    build(2, "ABCDABCD");
    Clumsy clumsy;
    group->onReelSpinning.add<&Clumsy::fail>(clumsy);
    const ExpectErrors errors;
    const auto spin = group->spin(stops({1, 2}));
    runFor(2);
    EXPECT_TRUE(spin->isDone());
    EXPECT_EQ(seen(0), "ABC");
    EXPECT_EQ(seen(1), "BCD");
    EXPECT_EQ(errors.lines().size(), 2);
}

TEST_F(ReelsTest, ChangedStopsAppearAtOnceOrAsTheReelTurns) {
    build(1, "ABCDABCD");
    ReelView& reel = *group->getReelByIndex(0).View;
    const auto whole = [&] {
        std::string names;
        for (const auto& symbol : reel.strip()) names += symbol->Symbol->Name;
        return names;
    };
    const SymbolView* kept = &reel.strip()[7]->view();
    // Only stop 1 differs, B against C. Stop 7 is D in both strips, so its view has to be the same
    // object.
    reel.modifyStrip(strip("ACCDABCD"), true);
    EXPECT_EQ(seen(), "DAC");
    EXPECT_EQ(&reel.strip()[7]->view(), kept) << "what did not change keeps its view";

    // The strip itself changes at once, to ten stops, while the window keeps its old symbols until
    // they have left it.
    reel.modifyStrip(strip("AAAAAAAAAA"), false);
    EXPECT_EQ(seen(), "DAC") << "until it scrolls away";
    EXPECT_EQ(whole(), "AAAAAAAAAA");
    group->spin(stops({9}));
    runFor(0.25);
    seen();
    runFor(2);
    EXPECT_EQ(seen(), "AAA");

    reel.modifyStrip(strip("BBBBBBBBBB"), false);
    // Frames of a quarter second let the reel jump past stops that it would else scroll through,
    // so the old symbols must be gone when it lands.
    const auto spin = group->spin(stops({9}));
    while (!spin->isDone()) world.step(0.25F);
    EXPECT_EQ(seen(), "BBB") << "though nothing had time to scroll away";

    reel.modifyStrip(strip("AAAB"), true);
    EXPECT_EQ(whole(), "AAAB");
    // Stop 9 on a strip of four becomes 9 - 2 * 4 = 1.
    EXPECT_EQ(reel.currentSymbol()->Stop, 1) << "the same place on the shorter strip";
}

TEST_F(ReelsTest, ViewsAreMadeOnlyAsNeededAndUsedAgain) {
    build(5, "ABCDABCDABCDABCDABCDABCDABCDABCD");
    EXPECT_LE(viewsMade, 5 * 3 + 4);
    const SymbolView& first = pool->get(symbols[0]);
    const SymbolView& second = pool->get(symbols[0]);
    EXPECT_NE(&first, &second);
    const int before = viewsMade;
    // The pool hands out the view that came back last, so the next get has to return this one
    // without making another.
    pool->add(symbols[0], const_cast<SymbolView&>(first));
    EXPECT_EQ(&pool->get(symbols[0]), &first);
    EXPECT_EQ(viewsMade, before);
    for (int i = 0; i < 3; i++) {
        group->spin(stops({i, i, i, i, i}));
        runFor(2);
    }
    EXPECT_LE(viewsMade, 5 * 32 + 6) << "never more than the strips have stops";
}

TEST_F(ReelsTest, AHorizontalReelRunsToTheLeft) {
    build(1, "ABCDABCD", {-1, 0, 1}, SpinType::Horizontal);
    const auto x = [&](std::size_t row) {
        return group->getReelByIndex(0).getCurrentDisplayedSymbols()[row]->view().object().localPosition().x;
    };
    const auto spin = group->spin(stops({5}), SpinDirection::RIGHT);
    runFor(3);
    EXPECT_TRUE(spin->isDone());
    EXPECT_EQ(rows(), "ABC");
    // At rest the offsets run from right to left: -1 lies at 100 and 1 at -100.
    EXPECT_THAT((std::vector{x(0), x(1), x(2)}), ElementsAre(100, 0, -100));
}

TEST_F(ReelsTest, TestersStepAReel) {
    build(1, "ABCD");
    auto& reel = group->getReelByIndex(0);
    SceneObject& object = world.addRoot("next");
    object.place.size = {50, 50};
    object.place.position = {300, 0, 0};
    object.add<Panel>();
    reel.buttonGaffingNext = object.add<Button>();
    object.setActive(false);
    group->setGaffingButtons(true);
    EXPECT_TRUE(object.active());
    const Vec2 at = stage.toScreen(object);
    frame({{.kind = InputEvent::Kind::PointerDown, .position = at}});
    EXPECT_TRUE(group->isGaffing());
    while (events.empty() || std::ranges::count(events, "step") < 5) frame();
    EXPECT_EQ(view().currentSymbol()->Stop, 1) << "five steps on a strip of four";
    // Five steps have four gaps between them, which at ten steps a second last about 0.4 s.
    EXPECT_GT(times.back() - times.front(), 0.4);
    frame({{.kind = InputEvent::Kind::PointerUp, .position = at}});
    runFor(0.03);
    EXPECT_FALSE(group->isGaffing());
    // With the buttons still shown, a press now does nothing: the count stays at five.
    group->GaffingEnabled = false;
    frame({{.kind = InputEvent::Kind::PointerDown, .position = at}});
    frame({{.kind = InputEvent::Kind::PointerUp, .position = at}});
    runFor(0.3);
    EXPECT_EQ(std::ranges::count(events, "step"), 5);
    group->setGaffingButtons(false);
    EXPECT_FALSE(object.active());
}

}  // namespace
}  // namespace pyxa
