/*
 * Plays slot machines on a simulated stage through their front panel, reels, lever and space bar,
 * and checks what each press does in each phase of a game. A test enters a machine, fixes the
 * coming result by force or by a gaff, starts the game by a press or a hold, and runs frames until
 * the phase it needs. Then it presses again and compares bet, credits, labels or paid games. Loops
 * that wait mostly have a limit of frames, so the check after them tells whether the phase came at
 * all. Results must be fixed before the press that starts the game. The machine entered last is
 * the one that loader.current() gives to all helpers.
 */
#include <gmock/gmock.h>

#include "slots/cabinet/StandardFrontPanelController.h"
#include "slots/engine/dress/WheelPlace.h"
#include "tools/qa/loader/tests/PlayedMachine.h"

namespace pyxa {
namespace {

using PanelButton = FrontPanelButtonType;

// A machine that is played by its buttons alone.
struct PressedMachine : PlayedMachine {
    // GoogleTest builds a new fixture for each test, so each of these tests starts in this
    // machine, and those that need another enter it themselves.
    PressedMachine() { enter("Machine162"); }

    // Objects in the panel are found by the enumerator's name, and the result is dereferenced at
    // once: a button that is renamed on one side only breaks every press.
    SceneObject& button(PanelButton type) const {
        return *loader.current()->frontPanel().object().find(engine::enumName(type));
    }
    // One frame runs after the click, so whatever a test checks next is the state after that
    // frame.
    void press(PanelButton type) {
        run.click(button(type));
        run.frames(1);
    }
    // The place is taken once, so that the pointer is released exactly where it went down. 1.6
    // seconds make 96 frames between the two events, at sixty frames a second.
    void hold(float seconds) {
        const Vec2 at = run.stage.toScreen(button(PanelButton::Spin));
        run.frame(1 / 60.0F, {{.kind = InputEvent::Kind::PointerDown, .position = at}});
        run.frames(static_cast<int>(seconds * 60));
        run.frame(1 / 60.0F, {{.kind = InputEvent::Kind::PointerUp, .position = at}});
    }
    std::int64_t bet() const { return loader.current()->currentWagerAmount(); }
    // The count goes on from one machine to the next within a test: two games on each of two
    // machines make 4.
    int games() { return loader.service().gamesPaid; }
};

// Holding starts auto spin, and a later press ends it, but not the game that is under way.
TEST_F(PressedMachine, SpinsByItselfUntilItsButtonIsPressedAgain) {
    const std::int64_t betBefore = bet();
    hold(1.6F);  // its release is no press
    EXPECT_TRUE(loader.current()->isAutoPlay());
    // Two minutes are the limit, and the fourth paid game ends the loop sooner.
    for (int frame = 0; frame < 60 * 120 && games() < 4; frame++) {
        run.frames(1);
        // This tries to raise the bet at frames 0, 50, 100 and so on, thus in many phases of
        // several games. None of it may count, as the unchanged bet shows below.
        if (frame % 50 == 0) press(PanelButton::BetPlus);
    }
    EXPECT_EQ(games(), 4);
    EXPECT_EQ(bet(), betBefore);

    while (!loader.current()->game()->isBusy()) run.frames(1);
    // The loop above has waited for the fifth game to begin. Pressed between two games, the button
    // would meet another state.
    press(PanelButton::Spin);
    EXPECT_FALSE(loader.current()->isAutoPlay());
    // Twenty seconds are there for the fifth game to be paid, and for a sixth to show itself if
    // auto spin went on.
    run.frames(60 * 20);
    EXPECT_EQ(games(), 5);
    press(PanelButton::BetPlus);
    EXPECT_GT(bet(), betBefore);
}

// Old-timers show line by line what has won before they spin on by themselves.
TEST_F(PressedMachine, SpinsAtOnceForWhoeverHasEndedAutoSpin) {
    enter("Machine157");
    const SlotGameController& game = *loader.current()->game();
    // The outer braces hold the spins, the inner ones a stop for each reel: here one spin of three
    // reels.
    game.rules().force({{2, 10, 3}});  // wins on several lines
    hold(1.6F);
    for (int frame = 0; frame < 600 && game.state() != GamePhase::PostWin; frame++) run.frames(1);
    ASSERT_EQ(game.state(), GamePhase::PostWin);
    // The first press only ends auto spin and the telling of lines, so the machine rests after
    // three frames. It takes the second press to begin a new game.
    press(PanelButton::Spin);
    run.frames(3);
    EXPECT_FALSE(game.isBusy());
    press(PanelButton::Spin);
    EXPECT_TRUE(loader.current()->isPlaying());
}

// A sign has told what they won. The last one may have won on 18 lines, and each would take two seconds more.
TEST_F(PressedMachine, SpinsOnByItselfOnceFreeSpinsArePaid) {
    enter("Machine213");
    const SlotGameController& game = *loader.current()->game();
    // Stops 5, 10, 12 belong to the spin that is paid for, and the two other triples to the free
    // spins after it, in this order.
    game.rules().force({{5, 10, 12}, {0, 0, 14}, {2, 4, 3}});  // the last free spin wins on three lines
    hold(1.6F);
    // PostWin alone would not do, as earlier spins may pass through it too; only the last one has
    // no next spin.
    const auto isLast = [&] { return game.state() == GamePhase::PostWin && !game.nextSpin(); };
    for (int frame = 0; frame < 60 * 60 && !isLast(); frame++) run.frames(1);
    ASSERT_TRUE(isLast());
    // With fewer lines the game would end soon in any case, and the limit below would prove
    // nothing.
    ASSERT_GE(game.rules().game().back()->reelsCombos().size(), 3U);
    // Three lines at two seconds each would take 360 frames, more than the 300 that are allowed
    // here.
    EXPECT_LT(finishGame(), 60 * 5);
    EXPECT_TRUE(loader.current()->isAutoPlay());
}

// Its golden reel turns once for whoever comes.
TEST_F(PressedMachine, SpinsAlsoWhileAReelWelcomesThePlayer) {
    enter("Machine122");
    const SlotGameController& game = *loader.current()->game();
    // Nothing has been pressed yet, so a reel that turns now does so by itself.
    for (int frame = 0; frame < 120 && !game.BaseReels->isSpinning(); frame++) run.frames(1);
    ASSERT_TRUE(game.BaseReels->isSpinning());
    game.rules().force({{0, 0, 0, 7}});
    // Credits must be read before the press, because the wager is taken as soon as the game
    // starts.
    const std::int64_t credits = loader.service().credits();
    press(PanelButton::Spin);
    EXPECT_TRUE(game.isBusy());
    ASSERT_GT(finishGame(), 0);
    expectOneGame(credits, 0);
}

// Lowering the bet first leaves room to raise it again, so that a bet that stays the same can't be
// due to its upper end.
TEST_F(PressedMachine, KeepsItsBetWhileItSpins) {
    const std::int64_t betBefore = bet();
    press(PanelButton::BetMinus);
    const std::int64_t lower = bet();
    EXPECT_LT(lower, betBefore);
    const std::int64_t credits = loader.service().credits();
    press(PanelButton::Spin);
    press(PanelButton::BetPlus);
    EXPECT_EQ(bet(), lower);
    // Checked while the game still runs: the lower bet has been taken, and the press of BetPlus
    // has cost nothing.
    EXPECT_EQ(loader.service().credits(), credits - lower);
    ASSERT_GT(finishGame(), 0);
    expectOneGame(credits, 0);
}

// Two glowing symbols on the first drum: both others are awaited, and end at once.
TEST_F(PressedMachine, HopesForNothingMoreOnceItsDrumsAreStopped) {
    enter("Machine090");
    loader.current()->game()->rules().force({{8, 1, 1}});
    press(PanelButton::Spin);
    run.frames(30);
    // Half a second into the spin, the same button stops the drums instead of starting a game.
    press(PanelButton::Spin);
    ASSERT_GT(finishGame(), 0);
    press(PanelButton::BetPlus);
    EXPECT_EQ(bet(), 1000);
    run.frames(60);  // by other rules, which have no game yet to hope in
    EXPECT_TRUE(loader.current()->isIdle());
}

// The compass of Machine068 draws two drums closer.
TEST_F(PressedMachine, NudgesItsDrumsQuicklyOnceTheyAreStopped) {
    enter("Machine068");
    const SlotGameController& game = *loader.current()->game();
    // Plays a whole game and returns the frames between the standstill of the reels and the end of
    // the spinning phase, which is the time of the nudge alone.
    const auto framesOfNudge = [&](bool isStopped) {
        loader.current()->playGaff("NUDGE");
        run.frames(30);
        if (isStopped) press(PanelButton::Spin);
        while (game.reels().isSpinning()) run.frames(1);
        // Counting starts only here, as a stopped spin is shorter itself and would make the nudge
        // look quicker than it is.
        int frames = 0;
        for (; game.state() == GamePhase::Spinning; frames++) run.frames(1);
        EXPECT_GT(finishGame(), 0);
        return frames;
    };
    // Each call finishes its own game, so it doesn't matter which of the two is evaluated first.
    EXPECT_LT(framesOfNudge(true), framesOfNudge(false) / 2);
}

TEST_F(PressedMachine, ShowsAWinNoLongerWhereOtherRulesHold) {
    enter("Machine075");
    loader.current()->setCurrentWager(500);
    loader.current()->playGaff("SEVEN");
    ASSERT_GT(finishGame(), 0);
    // This has to refer to the label's own text: it is compared once with the win and, after the
    // bet has changed, with an empty text. A copy would keep the old words.
    const auto& told = loader.current()->object().find("LinePays")->getBelow<Label>()->text();
    EXPECT_EQ(told, "Line 1 Pays 9,000");
    // One step leads from 500 to 1000, where the other rules hold.
    press(PanelButton::BetPlus);
    EXPECT_EQ(bet(), 1000);
    run.frames(60 * 5);  // in which the line would be told again
    EXPECT_EQ(told, "");
}

// Sevens are paid, and then move on to more of them; a line is paid, and then a jackpot is drawn, or told.
TEST_F(PressedMachine, KeepsItsBetUntilNothingMoreComes) {
    // Each machine comes with the stops of one spin, a number for each reel, hence four for
    // Machine122.
    const std::pair<const char*, std::vector<int>> games[] = {{"Machine030", {4, 6, 6}},
                                                              {"Machine018", {9, 11, 3}},
                                                              {"Machine122", {7, 7, 9, 1}},
                                                              {"Machine126", {15, 11, 5}},
                                                              {"Machine099", {48, 48, 0}}};
    for (const auto& [machine, stops] : games) {
        enter(machine);
        const std::int64_t betBefore = bet();
        const SlotGameController& game = *loader.current()->game();
        game.rules().force({stops});
        press(PanelButton::Spin);
        for (int frame = 0; frame < 600 && game.state() != GamePhase::Win; frame++) run.frames(1);
        // A failed ASSERT leaves the whole test, so the machines after this one are not tried
        // then.
        ASSERT_EQ(game.state(), GamePhase::Win);
        press(PanelButton::BetPlus);
        // The name is added because the line of the failure is the same for all machines.
        EXPECT_EQ(bet(), betBefore) << machine;
        finishGame();
        loader.leave();
    }
}

// Three singers win a jackpot, and a light draws which; seven sheep win theirs among the lines.
TEST_F(PressedMachine, LetsNothingComeBetweenAJackpotAndThePlayer) {
    // The first entry is spelled out as a tuple to give the list its type, and the second is
    // converted to it. The phase differs, since one jackpot comes after the win and the other
    // within it.
    for (const auto& [machine, preset, phase] :
         {std::tuple("Machine018", "JACKPOT", GamePhase::PostWin), {"Machine078", "QUICK_HITS x7", GamePhase::Win}}) {
        enter(machine);
        const std::int64_t betBefore = bet();
        const SlotGameController& game = *loader.current()->game();
        game.rules().force(preset);
        press(PanelButton::Spin);
        for (int frame = 0; frame < 900 && game.state() != phase; frame++) run.frames(1);
        ASSERT_EQ(game.state(), phase);
        press(PanelButton::BetPlus);
        press(PanelButton::Info);
        EXPECT_EQ(bet(), betBefore) << machine;
        // The pay table is looked for in the whole world and not below the machine, where it need
        // not hang.
        EXPECT_EQ(run.world.find("Paytable"), nullptr) << machine;
        finishGame();
        loader.leave();
    }
}

// Sevens are paid on a line, and the golden reel wins the grand jackpot.
TEST_F(PressedMachine, TellsJackpotsAlsoToWhoeverSkipsTheLines) {
    enter("Machine122");
    const SlotGameController& game = *loader.current()->game();
    game.rules().force({{7, 7, 9, 1}});
    press(PanelButton::Spin);
    for (int frame = 0; frame < 900 && game.state() != GamePhase::Win; frame++) run.frames(1);
    // Pressed while the win is shown, the button hurries the rest of the game, which the next line
    // makes sure of.
    press(PanelButton::Spin);
    ASSERT_TRUE(game.isHurried());
    // The words alone are not enough: a label may hold them while it is hidden, so it must be
    // active with all its parents.
    const auto isTold = [&] {
        const auto labels = loader.current()->object().getAllBelow<Label>();
        return std::ranges::any_of(labels, [](const Label* label) {
            return label->text() == "GRAND JACKPOT" && label->object().activeInHierarchy();
        });
    };
    while (game.isBusy() && !isTold()) run.frames(1);
    EXPECT_TRUE(isTold());
    // This press closes the jackpot itself, while the one before only skipped the lines.
    press(PanelButton::Spin);
    run.frames(60 * 2);
    EXPECT_FALSE(isTold()) << "though its fanfare lasts for seven seconds";
}

// Three oranges lie on a line, whose other wins are counted while they shine.
TEST_F(PressedMachine, CountsNoJackpotBeforeItIsAnnounced) {
    enter("Machine165");
    const SlotGameController& game = *loader.current()->game();
    game.rules().force("MAJOR");
    press(PanelButton::Spin);
    const SceneObject& sign = *loader.current()->object().find("WinPopUp");
    while (game.isBusy() && !sign.activeInHierarchy()) run.frames(1);
    // The loop also ends when the game is over without a sign, so this must be checked before the
    // meter means anything.
    EXPECT_TRUE(sign.activeInHierarchy());
    EXPECT_EQ(loader.current()->frontPanel().winMeterValue(), 0);
    EXPECT_GT(finishGame(), 0);
    // What was held back must be counted in the end, and the meter then shows the whole win.
    EXPECT_EQ(loader.current()->frontPanel().winMeterValue(), lastWin());
    loader.leave();
}

// The map lies before the machine for more than ten seconds.
TEST_F(PressedMachine, EndsAutoSpinAlsoWhileAVillageIsReached) {
    enter("Machine099");
    const SlotGameController& game = *loader.current()->game();
    loader.current()->playGameGaff("Meter: count 9");
    game.rules().force("RT 3");
    hold(1.6F);
    for (int frame = 0; frame < 900 && game.state() != GamePhase::PostWin; frame++) run.frames(1);
    // Three seconds later the map must lie open, or the press would fall into another moment than
    // the one meant here.
    run.frames(60 * 3);
    ASSERT_TRUE(loader.current()->object().find("RouteMap")->active());
    press(PanelButton::Spin);
    EXPECT_FALSE(loader.current()->isAutoPlay());
    // Half a minute outlasts the map, so a further game of auto spin would have been paid or begun
    // by then.
    run.frames(60 * 30);
    EXPECT_EQ(games(), 1);
}

TEST_F(PressedMachine, SpinsForTheSpaceBarButNotBehindItsPayTable) {
    // Key down and key up get a frame each, so that one tap is a whole stroke.
    const auto tap = [&] {
        run.frame(1 / 60.0F, {{.kind = InputEvent::Kind::KeyDown, .text = "Space"}});
        run.frame(1 / 60.0F, {{.kind = InputEvent::Kind::KeyUp, .text = "Space"}});
    };
    press(PanelButton::Info);
    run.frames(60);
    tap();
    EXPECT_TRUE(loader.current()->isIdle());
    // Escape closes the pay table, and only then may the same tap start a game.
    run.frame(1 / 60.0F, {{.kind = InputEvent::Kind::KeyDown, .text = "Escape"}});
    run.frames(60);
    tap();
    EXPECT_TRUE(loader.current()->isPlaying());
}

// It turns by itself, too, but only after four seconds.
TEST_F(PressedMachine, TurnsItsWheelForTheSpaceBar) {
    enter("Machine026");
    loader.current()->playGaff("WHEEL");
    const WheelPlace& place = *loader.current()->object().find("WheelPlace")->get<WheelPlace>();
    for (int frame = 0; frame < 60 * 20 && !place.isSeen(); frame++) run.frames(1);
    ASSERT_TRUE(place.isSeen());
    // The key goes down in each frame and never up, for 180 frames. That is less than the four
    // seconds after which the wheel turns by itself, so the turning is due to the key.
    for (int frame = 0; frame < 60 * 3; frame++)
        run.frame(1 / 60.0F, {{.kind = InputEvent::Kind::KeyDown, .text = "Space"}});
    EXPECT_EQ(place.Wheel->mode, WheelController::Mode::Turning);
    EXPECT_GT(finishGame(), 0);
}

// Its hub says PRESS before the wheel has quite come into sight, and so players do.
TEST_F(PressedMachine, TurnsItsWheelForThoseWhoPressItAsItComes) {
    enter("Machine075");
    loader.current()->playGaff("WHEEL");
    const WheelPlace& place = *loader.current()->object().find("WheelPlace")->get<WheelPlace>();
    for (int frame = 0; frame < 60 * 20 && !place.isSeen(); frame++) run.frames(1);
    ASSERT_TRUE(place.isSeen());
    // After 75 frames, or a second and a quarter, the wheel is still on its way into its place.
    run.frames(75);
    run.click(place.Wheel->object());
    run.frames(60);
    EXPECT_EQ(place.Wheel->mode, WheelController::Mode::Turning);
    EXPECT_GT(finishGame(), 0);
}

// The inner rings cover the middle of the outermost one.
TEST_F(PressedMachine, TurnsWheelsWithinOneAnotherWhereverTheyArePressed) {
    enter("Machine057");
    loader.current()->playGaff("RINGS");
    const WheelPlace& place = *loader.current()->object().find("WheelPlace")->get<WheelPlace>();
    // Here the hint is awaited, and not merely the sight of the wheel.
    for (int frame = 0; frame < 60 * 20 && !place.Hint->activeInHierarchy(); frame++) run.frames(1);
    run.click(place.Wheel->object());
    run.frames(60);
    EXPECT_EQ(place.Wheel->mode, WheelController::Mode::Turning);
    EXPECT_GT(finishGame(), 0);
}

// Free spins wait for a press, also in auto spin. Nobody can stop the first one, which burns for four seconds.
TEST_F(PressedMachine, EndsAutoSpinAlsoWhileNothingElseCanBePressed) {
    enter("Machine127");
    const SlotGameController& game = *loader.current()->game();
    game.rules().force("FREE GAME");
    hold(1.6F);
    for (int frame = 0; frame < 60 * 20 && !game.isInteractionLocked(); frame++) {
        run.frames(1);
        // Someone has to press for the free spins, or the game would wait and never come to the
        // spin that is locked.
        if (!loader.current()->bonusButtons().empty()) loader.current()->bonusButtons().front()->click();
    }
    ASSERT_TRUE(loader.current()->isAutoPlay());
    run.frames(60);
    press(PanelButton::Spin);
    EXPECT_FALSE(loader.current()->isAutoPlay());
    // Auto spin is over by now, so this press could only stop the spin, and that must have no
    // effect.
    press(PanelButton::Spin);
    run.frames(60);
    EXPECT_TRUE(game.isInteractionLocked()) << "it must burn on";
    EXPECT_GT(finishGame(), 0);
    run.frames(60 * 5);
    EXPECT_EQ(games(), 1);
}

TEST_F(PressedMachine, TapsOnTheReelsSpinAndStopThem) {
    // Returns how many frames the game goes on after the tap or taps. Both kinds wait the same 20
    // frames first, so the counts can be compared.
    const auto spin = [&](bool isStopped) {
        const SceneObject& reel = *loader.current()->object().find("Reel 1");
        run.click(reel);
        run.frames(20);
        if (isStopped) run.click(reel);
        int frames = 0;
        for (; loader.current()->isPlaying(); frames++) run.frames(1);
        EXPECT_GT(finishGame(), 0);
        return frames;
    };
    for (const char* machine : {"Machine162", "Machine186"}) {  // the second one has a reel beside the others
        enter(machine);
        const int whole = spin(false);
        EXPECT_LT(spin(true), whole / 2) << machine;
    }
    EXPECT_EQ(games(), 4);
}

TEST_F(PressedMachine, ATapOnTheReelsFirstClosesWhatAGiftTells) {
    enter("Machine169");
    const auto tap = [&](std::string_view name) {
        run.click(*loader.current()->object().find(name));
        run.frames(60);  // or it would be the end of a double click
    };
    tap("Gift");
    tap("Reel 1");
    EXPECT_FALSE(loader.current()->isPlaying());
    // The first tap on the reel was used up by closing what the gift had opened; the second one
    // spins.
    tap("Reel 1");
    EXPECT_TRUE(loader.current()->isPlaying());
}

TEST_F(PlayedMachine, SpinsOnceForEachPullOrTapOfItsLever) {
    enter("Machine083");
    const Vec2 knob = run.stage.toScreen(*loader.current()->object().find("Knob"));
    // Moves the pointer below the knob by the given distance, as y grows downwards on the stage.
    const auto at = [&](InputEvent::Kind kind, float lower) {
        run.frame(1 / 60.0F, {{.kind = kind, .position = knob + Vec2{0, lower}}});
    };
    at(InputEvent::Kind::PointerDown, 0);
    at(InputEvent::Kind::PointerMove, 40);
    EXPECT_TRUE(loader.current()->isPlaying());
    // The game has begun at 40 already. Neither pulling on to 80 nor letting go after the end may
    // start another.
    at(InputEvent::Kind::PointerMove, 80);
    ASSERT_GT(finishGame(), 0);
    at(InputEvent::Kind::PointerUp, 80);
    run.frames(10);
    EXPECT_FALSE(loader.current()->isPlaying());

    run.click(knob);
    run.frames(2);
    EXPECT_TRUE(loader.current()->isPlaying());
    ASSERT_GT(finishGame(), 0);
    EXPECT_EQ(loader.service().gamesPaid, 2);
}

TEST_F(PressedMachine, ExplainsItsPaysWhileItRests) {
    const auto isExplained = [&] { return run.world.find("Paytable") != nullptr; };
    press(PanelButton::Spin);
    press(PanelButton::Info);
    EXPECT_FALSE(isExplained());
    ASSERT_GT(finishGame(), 0);
    press(PanelButton::Info);
    EXPECT_TRUE(isExplained());
    // The pay table must go with its machine, even when it is still open.
    loader.leave();
    run.frames(2);
    EXPECT_FALSE(isExplained());
}

// The player raises the bet while a win is still shown, and other pays hold there.
TEST_F(PressedMachine, ExplainsThePaysOfTheBetThatIsChosen) {
    enter("Machine195");
    loader.current()->setCurrentWager(5000);
    const SlotGameController& game = *loader.current()->game();
    game.rules().force({{7, 7, 19}});  // bars
    press(PanelButton::Spin);
    for (int frame = 0; frame < 600 && game.state() != GamePhase::Win; frame++) run.frames(1);
    press(PanelButton::BetPlus);
    press(PanelButton::Info);
    // If the win were over by now, the case that this test is for would not have been met.
    ASSERT_TRUE(game.isBusy());
    ASSERT_EQ(bet(), 10'000);
    std::set<std::string> amounts;
    for (const Label* label : run.world.find("Paytable")->getAllBelow<Label>(true)) amounts.insert(label->text());
    EXPECT_TRUE(amounts.contains("800,000")) << "Three wilds pay less there than at lower bets";
}

}  // namespace
}  // namespace pyxa
