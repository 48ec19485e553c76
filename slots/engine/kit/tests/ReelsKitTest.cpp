/*
 * Checks the kit from names to pixels: looks guessed from names and tables, the layout of reels
 * and lines, how wins are shown, and the shade of drums. For wins, build() puts reels and a win
 * controller on the fixture's 5 by 4 machine; the tests then let time pass with runFor() and read
 * the window back as text through look(). Those of layout and drums call addReels themselves with
 * a look of their own.
 */
#include <gmock/gmock.h>

#include "core/presentation/GlowingLine.h"
#include "engine/run/Run.h"
#include "engine/testing/ExpectErrors.h"
#include "slots/engine/kit/ReelsKit.h"
#include "slots/engine/kit/SymbolLook.h"

namespace pyxa {
namespace {

using testing::ElementsAre;

// All five reels have the same strip of 16 symbols. The lines must stay the first rule set, as
// line() takes Rules[0]; the second one pays scatters anywhere in the window.
struct FiveByFour : StandardMathConfig {
    FiveByFour() {
        addSymbols("WILD A K Q J PIC1 PIC2 SCATTER");
        std::string table;
        for (int i = 0; i < 5; i++) table += "0 | A K Q J PIC1 WILD A K Q J PIC2 SCATTER A K PIC1 Q\n";
        const auto* reels = addReels("base", table, 4);
        const auto* lines = addRuleSet(createLines_5x4(50), rules("A 5 run>=3 A WILD"));
        const auto* field = addRuleSet({createField(5, 4)}, rules("SCATTER 0 any>=3 SCATTER"));
        addContext({"base", reels, {lines, field}});
    }
};

struct ReelsKitTest : testing::Test, Living {
    // Must be declared before machine, which is made from run.world: members are initialised in
    // this order.
    engine::Run run;
    FiveByFour config;
    SceneObject& machine = run.world.addRoot("Machine");
    SlotReelsGroupController* reels = nullptr;
    std::vector<std::string> events;
    void before(const WinData& win) { events.push_back("before " + std::to_string(win.Hits.size())); }

    template <class T>
    T& build() {
        reels = &addReels(machine, *config.context().Reels);
        reels->initialize(*config.context().Reels);
        T& wins = machine.add<T>();
        connectWins(wins, *reels, config);
        wins.onPlayWinLineBefore.template add<&ReelsKitTest::before>(*this);
        return wins;
    }
    const Line& line(std::size_t index) { return config.context().Rules[0]->Lines[index]; }
    // Bit i of hits stands for place i on the line, from the left: 0b111 are the first three.
    WinData win(std::size_t index, std::uint64_t hits) {
        return WinData::of({.RuleName = "A", .Factor = 5, .Line = line(index).get(), .Hits = hits});
    }
    // What of the window is lifted and lit (W), dark (.) or at rest (-), row by row.
    std::string look() {
        std::string result;
        for (std::size_t row = 0; row < 4; row++) {
            for (const auto& reel : reels->ReelControllers) {
                SymbolView& view = reel->getCurrentDisplayedSymbols()[row]->view();
                // Winning is asked first, so a W says nothing about the colour.
                result += view.Animator->isPlayingWin() ? 'W' : view.picture->color.r < 0.9F ? '.' : '-';
            }
            result += ' ';
        }
        return result;
    }
    std::vector<std::string> shownLines(const WinControllerDefault& wins) {
        std::vector<std::string> names;
        for (const auto& [name, view] : wins.Lines) {
            if (view->active()) names.push_back(name);
        }
        return names;
    }
    // At 60 frames a second. Without rounding, a product that comes out just below a whole number
    // would lose a frame.
    void runFor(double seconds) { run.frames(static_cast<int>(std::lround(seconds * 60))); }
};

TEST_F(ReelsKitTest, SymbolsLookAsTheirNamesSuggest) {
    // Name, role and text; an empty text means that there is none. JACKPOT beside Jack tests the
    // order of the guesses, S beside S3 that a digit turns the scatter into a seven.
    const std::tuple<std::string, std::string, std::string> cases[] = {{"WILD", "wild", ""},
                                                                       {"WILD5X", "wildx", "5X"},
                                                                       {"Z", "wild", ""},
                                                                       {"SCAT1", "scatter", ""},
                                                                       {"BN", "scatter", "BONUS"},
                                                                       {"BAR1", "bar", ""},
                                                                       {"BAR3", "bar3", ""},
                                                                       {"SEVEN2", "seven2", ""},
                                                                       {"BLANK", "blank", ""},
                                                                       {"BL", "blank", ""},
                                                                       {"X3", "prize", "3X"},
                                                                       {"A", "royal", "A"},
                                                                       {"T", "ten", "10"},
                                                                       {"CHERRY", "cherry", ""},
                                                                       {"DOLLAR", "dollar", ""},
                                                                       {"Lion", "lion", ""},
                                                                       {"Jack", "royal", "J"},
                                                                       {"JACKPOT", "scatter", "JACKPOT"},
                                                                       {"H7", "seven", ""},
                                                                       {"S3", "seven3", ""},
                                                                       {"S", "scatter", ""},
                                                                       {"B2", "bar2", ""},
                                                                       {"B", "gem", ""}};
    for (const auto& [name, role, text] : cases) {
        // The 6 matters for B, which fits no guess: 6 % 6 picks the first picture, the gem.
        const SymbolLook look(SlotSymbol(name, NAN, false, 6));
        EXPECT_EQ(look.role, role) << name;
        EXPECT_EQ(look.values.contains("name") ? look.values.at("name") : "", text) << name;
    }
    // From their digits alone these two would read 05X and 15X.
    EXPECT_EQ(SymbolLook(SlotSymbol("C_WILD_05X", 0.5, false, 1)).values.at("name"), "0.5X");
    EXPECT_EQ(SymbolLook(SlotSymbol("SCAT_1_5", 1.5, true, 1)).values.at("name"), "1.5X");
    const SymbolLook own(SlotSymbol("K", NAN, false, 1), "A gem; K wild name=ZEUS main=#102030");
    EXPECT_EQ(own.role, "wild");
    // The guessed text K is gone with the royal role, and the guessed colour has given way to the
    // table's.
    EXPECT_THAT(own.values, ElementsAre(std::pair("main", "#102030"), std::pair("name", "ZEUS")));
}

TEST_F(ReelsKitTest, SymbolsAreFoundInTheMachinesOwnArt) {
    const std::string_view table = "* art=Machine136 ink=#102030; M blue7; K Machine001/falcon";
    // RED7 is found by its own name in small letters, B3 and W by their roles, M by its word in
    // the table. K has a path, which goes before the art of all. CHERRY has no picture in the
    // folder and falls back to the shapes.
    const std::pair<std::string, std::string> cases[] = {{"RED7", "Machine136/red7"}, {"B3", "Machine136/bar3"},
                                                         {"M", "Machine136/blue7"},   {"K", "Machine001/falcon"},
                                                         {"CHERRY", "symbol"},        {"W", "Machine136/wild"}};
    for (const auto& [name, file] : cases) {
        const SymbolLook look(SlotSymbol(name, NAN, false, 1), table);
        EXPECT_EQ(look.file, file) << name;
        EXPECT_EQ(look.values.at("ink"), "#102030");
    }
}

// Without art the wrong word leaves nothing to draw. With art the search goes on to the symbol's
// own name and finds red7, so something is seen, but the word is still reported.
TEST_F(ReelsKitTest, MisspeltPicturesAreTold) {
    const std::pair<std::string_view, std::string> cases[] = {
        {"RED7 rde7", R"(A symbol is invisible: there is neither a picture nor a shape "rde7")"},
        {"RED7 rde7 art=Machine136",
         R"(A symbol looks like Machine136/red7: there is neither a picture nor a shape "rde7")"},
    };
    for (const auto& [table, error] : cases) {
        const engine::ExpectErrors errors;
        SymbolLook(SlotSymbol("RED7", NAN, false, 1), table).picture({20, 20});
        EXPECT_THAT(errors.lines(), ElementsAre(testing::HasSubstr(error)));
    }
}

TEST_F(ReelsKitTest, CoinsAreWrittenOnAlikeWhateverTheyAreWorth) {
    // The bare word "prize" erases the guessed text, and a prize without a name is what gets a
    // label.
    const auto& group = addReels(machine, *config.context().Reels, {.symbols = "SCATTER prize art=Machine119"});
    SymbolsPool& pool = *group.getReelByIndex(0).View->symbolsPool;
    // Looked at by itself, this one would be guessed as 5X, and own art would bring that text
    // back. It has a label because SymbolBuilder keeps one look for each name, drawn first from
    // the strip.
    EXPECT_TRUE(pool.get(SlotSymbol("SCATTER", 5, true, 8)).label);
    EXPECT_TRUE(pool.get(SlotSymbol("SCATTER", NAN, true, 8)).label) << "the strip's own";
}

TEST_F(ReelsKitTest, WinnersPlayOthersDarkenAndTheLineIsDrawn) {
    auto& wins = build<WinControllerMultiLine>();
    EXPECT_EQ(wins.Lines.size(), 50) << "the whole window is no line";
    // Both wins are shown together and announced as one, with 3 + 1 hits.
    const auto shown = wins.playWinLines({win(0, 0b111), win(1, 0b1)});
    EXPECT_THAT(events, ElementsAre("before 4"));
    runFor(0.5);
    EXPECT_EQ(look(), "..... WWW.. W.... ..... ");
    EXPECT_THAT(shownLines(wins), ElementsAre(line(0)->Name, line(1)->Name));
    EXPECT_EQ(wins.winMarks->object().children().size(), 4) << "light behind each winner";
    EXPECT_FALSE(shown->isDone());
    runFor(2.5);
    EXPECT_TRUE(shown->isDone());
    EXPECT_TRUE(wins.reset()->isDone());
    EXPECT_EQ(look(), "----- ----- ----- ----- ");
    EXPECT_TRUE(shownLines(wins).empty());
    // The lights are looked for after another frame, whereas the symbols are at rest right after
    // reset().
    run.frames(1);
    EXPECT_TRUE(wins.winMarks->object().children().empty());
}

TEST_F(ReelsKitTest, WinsAreShownOneByOneUntilItIsEnough) {
    auto& wins = build<WinControllerMultiLine>();
    SlotPlayParams params;
    wins.playWinLinesOneByOne({win(0, 0b111), win(1, 0b11)}, params);
    EXPECT_TRUE(params.IsHighlightingWin);
    EXPECT_THAT(events, ElementsAre("before 3"));
    // A win takes about two seconds: the second one has followed by 2.1, and by 4.1 the first one
    // comes round again.
    runFor(2.1);
    EXPECT_THAT(events, ElementsAre("before 3", "before 2"));
    EXPECT_THAT(shownLines(wins), ElementsAre(line(1)->Name));
    runFor(2);
    EXPECT_EQ(events.back(), "before 3") << "from the beginning";
    wins.reset();
    EXPECT_FALSE(params.IsHighlightingWin);
    const std::size_t count = events.size();
    runFor(5);
    EXPECT_LE(events.size(), count + 1) << "only the last one may still end";

    // One win shown twice: at 3 seconds the second round is under way; at 6 it is over, and the
    // flag has fallen without a reset().
    params.Rounds = 2;
    wins.playWinLinesOneByOne({win(0, 0b111)}, params);
    runFor(3);
    EXPECT_TRUE(params.IsHighlightingWin) << "for the second time";
    runFor(3);
    EXPECT_FALSE(params.IsHighlightingWin);
    wins.reset();

    params.SkipHighlightingWin = true;
    wins.playWinLinesOneByOne({win(0, 0b111)}, params);
    runFor(1);
    EXPECT_EQ(look(), "----- ----- ----- ----- ");
}

TEST_F(ReelsKitTest, AWinHiddenOnItsWayKeepsNobodyWaiting) {
    auto& wins = build<WinControllerDefault>();
    const auto shown = wins.playWinLines({win(0, 0b111)});
    runFor(0.3);
    // Takes away a reel with a winner on it in the middle of the show. What waits for the win must
    // still end.
    reels->getReelByIndex(1).object().setActive(false);
    runFor(2.5);
    EXPECT_TRUE(shown->isDone());
    const auto again = wins.playWinLines({win(0, 0b111)});
    // No frame runs before the check: switching off the machine must end the wait at once.
    machine.setActive(false);
    EXPECT_TRUE(again->isDone());
}

TEST_F(ReelsKitTest, AMachineMakesOnlyTheSymbolsThatAreSeen) {
    build<WinControllerDefault>();
    std::vector<ReelStop> stops;
    for (int reel = 0; reel < 5; reel++) stops.push_back({reel, 5 + reel});
    const auto spin = reels->spin(stops);
    runFor(3);
    EXPECT_TRUE(spin->isDone());
    for (const auto& [reel, stop, anticipates] : stops) {
        const auto& shown = reels->getReelByIndex(reel).getCurrentDisplayedSymbols();
        const auto expected = config.context().Reels->Reels[static_cast<std::size_t>(reel)].symbolsAt(stop);
        ASSERT_EQ(shown.size(), 4);
        for (std::size_t row = 0; row < 4; row++) EXPECT_EQ(shown[row]->Symbol, expected[row]);
    }
    // Five strips of 16 make 80 symbols, but there may be no more views than the window has
    // places, even after a spin.
    EXPECT_LE(reels->object().getAllBelow<SymbolView>().size(), 5 * 4);
}

// Art may show a part of the next rows; the rows stay in the middle.
TEST_F(ReelsKitTest, ReelsFitTheWindowThatTheArtLeaves) {
    const auto& group =
        addReels(machine, *config.context().Reels,
                 {.window = {-300, -100, 620, 440}, .cell = {-300, 240, 120, 100}, .symbol = {-295, 245, 110, 110}});
    // The window reaches from -300 to 320 and from -100 to 340, so its middle is (10, 120).
    EXPECT_EQ(group.object().localPosition().xy(), (Vec2{10, 120}));
    // Five reels of 120 in 620 leave 20, or 5 between two. They stand 125 apart, the last one 2 *
    // 125 right of the middle.
    EXPECT_EQ(group.getReelByIndex(4).object().localPosition().xy(), (Vec2{250, 0}));
    const SceneObject& window = *group.getReelByIndex(0).View->symbolsContainer;
    EXPECT_EQ(window.place.size, (Vec2{120, 440}));
    // Four rows of 100 in a height of 440 leave 20 above and below. The second row from the top
    // has its middle at 20 + 2 * 100 + 50.
    EXPECT_FLOAT_EQ(window.place.pivot.y * 440, 270) << "where the second row rests";
}

TEST_F(ReelsKitTest, ReelsOfOneSymbolStandInAField) {
    SlotReelsSet set;
    for (int i = 0; i < 9; i++) {
        set.Reels.emplace_back("cell", i, config.symbols("A K Q J"), WeightList({1, 1, 1, 1}), std::vector{0}, 0);
    }
    const auto place = [](const SlotReelsGroupController& group, int reel) {
        return group.getReelByIndex(reel).object().localPosition().xy();
    };
    const auto& rowByRow = addReels(machine, set, {.columns = 3});
    // Reel 4 is the middle of the nine in either order. Reels 5 and 7 tell the orders apart: by
    // rows 5 is on the right and 7 below, by columns the reverse.
    EXPECT_EQ(place(rowByRow, 4), Vec2());
    EXPECT_GT(place(rowByRow, 5).x, 0);
    EXPECT_LT(place(rowByRow, 7).y, 0);
    const auto& columnByColumn = addReels(machine, set, {.columns = 3, .fillsColumns = true});
    EXPECT_LT(place(columnByColumn, 5).y, 0);
    EXPECT_GT(place(columnByColumn, 7).x, 0);
}

TEST_F(ReelsKitTest, LinesOverAFieldLeadFromItsLeftEdgeToTheRight) {
    StandardMathConfig nine;
    nine.addSymbols("A K");
    std::string table;
    for (int i = 0; i < 9; i++) table += "0 | A K\n";
    const auto* set = nine.addReels("base", table, 1);
    nine.addContext({"base", set, {nine.addRuleSet(createHorizontalLines_9x1(9), nine.rules("A 5 all A"))}});
    auto& wins = machine.add<WinControllerDefault>();
    connectWins(wins, addReels(machine, *set, {.columns = 3}), nine);
    const auto& lines = wins.Lines;
    ASSERT_EQ(lines.size(), 9);
    // The first line sets the measure, and the others must start at exactly the same x.
    const float left = lines.begin()->second->get<GlowingLine>()->begin().x;
    EXPECT_LT(left, 0);
    for (const auto& [name, view] : lines) EXPECT_EQ(view->get<GlowingLine>()->begin().x, left) << name;
}

TEST_F(ReelsKitTest, SymbolsOnDrumsDarkenWithoutSteps) {
    SlotReelsSet set;
    set.Reels.emplace_back("reel", 0, config.symbols("A K Q"), WeightList({1, 1, 1}), std::vector{-1, 0, 1}, 0);
    auto& group = addReels(machine, set, {.areDrums = true});
    group.initialize(set);
    ReelImage& upper = *group.getReelByIndex(0).getCurrentDisplayedSymbols()[0]->view().picture;
    // A single white pixel, stretched over the symbol, leaves the shade as the one thing that
    // changes its brightness.
    upper.picture = std::make_shared<Picture>(1, 1, std::vector{0xFFFFFFFF});
    run.frames(1);
    const PicturePtr seen = run.picture();
    const Vec2 middle = run.stage.toScreen(upper.object());
    const auto lightAt = [&](int up) {
        // The stage counts y upwards and the picture's rows count down, hence 720 minus it.
        return static_cast<int>(seen->at(static_cast<int>(middle.x), 720 - static_cast<int>(middle.y) - up) & 255);
    };
    EXPECT_LT(lightAt(30), lightAt(-30) - 60);
    for (int up = -30; up < 30; up++) EXPECT_NEAR(lightAt(up), lightAt(up + 1), 4) << up;
}

TEST_F(ReelsKitTest, NumbersOnDrumsAreLitLikeTheirCoins) {
    auto& group = addReels(machine, *config.context().Reels, {.symbols = "SCATTER prize", .areDrums = true});
    group.initialize(*config.context().Reels);
    group.spin({{0, 5}});
    float darkest = 1;
    for (int frame = 0; frame < 60; frame++) {
        run.frames(1);
        for (const SymbolView* view : group.object().getAllBelow<SymbolView>()) {
            if (!view->label) continue;
            EXPECT_EQ(view->label->light, view->picture->light()) << "in frame " << frame;
            darkest = std::min(darkest, view->label->light);
        }
    }
    // Makes sure that the comparison above has met coins in deep shade: had no label been seen,
    // darkest would still be 1.
    EXPECT_LT(darkest, 0.5F);
}

// Drums are dark above and below, and so are their symbols, but neither the line that pays nor who wins on it.
TEST_F(ReelsKitTest, WinsOutshineTheShadeOfDrums) {
    StandardMathConfig three;
    three.addSymbols("BLANK A");
    // Blanks on the first reel leave the lines bare where greenOn() samples them, 60 to the right
    // of their start.
    const auto* set = three.addReels("base", "0 | BLANK BLANK BLANK\n0 | A A A\n0 | A A A\n", 3);
    three.addContext({"base", set, {three.addRuleSet(createLines_3x3(3), three.rules("A 5 all A"))}});
    auto& group = addReels(machine, *set, {.areDrums = true});
    group.initialize(*set);
    auto& wins = machine.add<WinControllerDefault>();
    connectWins(wins, group, three);
    for (const auto& [name, line] : wins.Lines) line->setActive(true);
    runFor(0.5);
    const PicturePtr seen = run.picture();
    const auto greenOn = [&](const std::string& line) {
        const Vec2 place = wins.Lines[line]->get<GlowingLine>()->begin() + Vec2{60, 0};
        // The plane has its origin in the middle of the 1280 by 720 picture. Bits 8 to 15 are
        // green.
        return seen->at(640 + static_cast<int>(place.x), 360 - static_cast<int>(place.y)) >> 8 & 0xff;
    };
    const auto lines = createLines_3x3(3);
    for (const Line& line : lines) EXPECT_NEAR(greenOn(line->Name), greenOn(lines[0]->Name), 8) << line->Name;

    const auto symbols = group.getReelByIndex(1).getCurrentDisplayedSymbols();
    const SymbolView& upper = symbols[0]->view();
    EXPECT_EQ(symbols[1]->view().picture->light(), 1);
    const float light = upper.picture->light();
    EXPECT_LT(light, 0.9F);
    // No frame runs after play(): the winner must be lit at once.
    upper.Animator->play();
    EXPECT_EQ(upper.picture->light(), 1);

    // The shade must not depend on how finely it is drawn, so a second group at twice the zoom is
    // compared with the first.
    run.setZoom(2);
    auto& sharper = addReels(machine, *set, {.areDrums = true});
    sharper.initialize(*set);
    EXPECT_NEAR(sharper.getReelByIndex(1).getCurrentDisplayedSymbols()[0]->view().picture->light(), light, 0.02);
}

}  // namespace
}  // namespace pyxa
