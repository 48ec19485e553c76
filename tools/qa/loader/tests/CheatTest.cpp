/*
 * Uses the testers' controls on running machines and checks that the games obey them. Reels are
 * stepped, games are held, and outcomes are chosen by preset, by a rule or in writing; then a game
 * is played and its decided spins are compared with what was shown or asked for. A held game is
 * known by the world's time scale of 0, so waiting is counted in frames. Tests that enter a
 * machine also leave it at their end.
 */
#include "game/ui/SystemDialogs.h"
#include "tools/qa/loader/CheatBase.h"
#include "tools/qa/loader/tests/PlayedMachine.h"

namespace pyxa {
namespace {

struct Tester : TestedMachine {
    // Gives up after 3600 frames, so a hold that never comes fails at the assertion instead of
    // running on for ever.
    void runUntilHeld() {
        for (int frame = 0; frame < 3600 && run.world.time().scale != 0; frame++) run.frames(1);
        ASSERT_EQ(run.world.time().scale, 0);
    }
    // The tester steps a reel so many times and plays.
    void expectStopsOfNextGame(int steps) {
        const SlotGameController& game = *loader.current()->game();
        for (int step = 0; step < steps; step++) {
            run.click(game.BaseReels->getReelByIndex(1).buttonGaffingNext->object());
            run.frames(15);
        }
        // Both lists are compared in order, so the walk over the displayed symbols has to go reel
        // by reel, as the loop over the decided ones does.
        std::vector<std::string> shown, decided;
        game.BaseReels->forEachSymbolInCurrentDisplayed([&](auto& symbol) { shown.push_back(symbol.Symbol->Name); });
        loader.current()->play();
        // play() decides the whole game at once, so its first spin can be read before any frame
        // has run.
        for (const SpunReel& reel : game.rules().game()[0]->Reels) {
            for (Symbol symbol : reel.symbols()) decided.push_back(symbol->Name);
        }
        EXPECT_EQ(shown, decided);
    }
};

TEST_F(Tester, ForcesFreeGamesAndReleasesThemOneByOne) {
    enter("Machine198");
    const SlotGameController& game = *loader.current()->game();
    SceneObject& panel = *loader.current()->object().find("Cheat");
    const auto press = [&](std::string_view button) { panel.find(button)->get<Button>()->click(); };

    // The hold is set before the game is chosen, so that it is in force when the first free spin
    // comes.
    press("FG hold");
    for (const char* button : {"console", "3xFG"}) run.click(*run.world.find("Console")->find(button));
    // Spin 0 is the base game, so the three free spins are 1 to 3.
    for (std::size_t spin = 1; spin < 4; spin++) {
        runUntilHeld();
        // Many frames pass during the hold, and the spin must still be the same one after them.
        run.frames(600);
        EXPECT_EQ(&game.spin(), game.rules().game()[spin].get());
        press("Release");
        run.frames(1);
    }
    // The third release leads to one more hold. The machine is left in it, and time must run
    // again, or whatever comes next would stand still.
    runUntilHeld();
    loader.leave();
    run.frames(1);
    EXPECT_EQ(run.world.time().scale, 1);
}

TEST_F(Tester, ReachesAllOfTheMenu) {
    enter("Machine198");
    const SceneObject& hold = *loader.current()->object().find("Cheat")->find("FG hold");
    for (const char* button : {"MENU", "SOUND"}) {
        run.click(*run.world.find(button));
        run.frames(30);
    }
    // Had one of the two clicks reached the hold instead of the menu, its label would tell.
    EXPECT_EQ(hold.getBelow<Label>()->text(), "FG hold");
    loader.leave();
}

// It would lie unseen before all buttons for as long as time stands still.
TEST_F(Tester, CanAnswerWhatOpensWhileAGameIsHeld) {
    enter("Machine198");
    run.click(*loader.current()->object().find("Cheat")->find("FG hold"));
    loader.current()->playGaff("3xFG");
    runUntilHeld();
    loader.get<ShowAlertSignal>().dispatch({.Message = "Is all well?"});
    run.frames(120);
    const Ref<AlertWidget> alert = run.world.find("UI")->getBelow<AlertWidget>();
    ASSERT_TRUE(alert);
    run.click(alert->PositiveButton->object());
    run.frames(120);
    // The reference turns empty once the alert is gone, which shows that it can close while time
    // is held.
    EXPECT_FALSE(alert);
    loader.leave();
}

TEST_F(Tester, StepsTheReelsToTheStopsOfTheFirstGame) {
    enter("Machine198");
    const SlotGameController& game = *loader.current()->game();
    const SlotReelController& reel = game.BaseReels->getReelByIndex(1);
    const int before = reel.View->currentSymbol()->Stop;
    run.click(reel.buttonGaffingNext->object());
    run.frames(30);
    EXPECT_EQ(reel.View->currentSymbol()->Stop, before + 1);
    loader.current()->play();
    // No outcome was forced, so the stop can only come from the step: one click from stop 7 must
    // show 8 and also play 8.
    EXPECT_EQ(game.rules().game()[0]->Reels[1].stop(), before + 1);
    loader.leave();
}

TEST_F(Tester, SeesWhereTheNextGameStopsAlsoAfterFreeSpins) {
    enter("Machine001");
    loader.current()->game()->rules().force({{14, 23, 18, 5, 5}});  // a scatter on each of the first three reels
    loader.current()->play();
    ASSERT_GT(finishGame(), 0);
    // Makes sure that free spins were really won, as otherwise the step below would follow an
    // ordinary game.
    ASSERT_GT(loader.current()->game()->rules().game().size(), 1U);
    expectStopsOfNextGame(1);
    loader.leave();
}

TEST_F(Tester, SeesWhatCountsOnAReelThatIsHeld) {
    enter("Machine153");
    loader.current()->game()->rules().force({{0, 2, 0}});  // bulbs all over the reel that is stepped then
    loader.current()->play();
    ASSERT_GT(finishGame(), 0);
    expectStopsOfNextGame(1);
    loader.leave();
}

// Where one has rubies, the other has fire gems.
TEST_F(Tester, SeesWhereTheNextGameStopsAtEachBet) {
    enter("Machine168");
    // The bet goes down and up again, so the reels have to follow a change in both directions.
    for (const std::int64_t bet : {1000, 100, 1000}) {
        SCOPED_TRACE(bet);
        loader.current()->setCurrentWager(bet);
        expectStopsOfNextGame(11);
        // The game that expectStopsOfNextGame began has to be over before the next bet is set.
        ASSERT_GT(finishGame(), 0);
    }
    loader.leave();
}

TEST_F(Tester, MayChangeTheBetAfterSteppingTheReels) {
    enter("Machine075");
    const SlotGameController& game = *loader.current()->game();
    const SlotReelController& reel = game.BaseReels->getReelByIndex(1);
    loader.current()->setCurrentWager(500);
    run.click(reel.buttonGaffingNext->object());
    run.frames(30);
    // It is the number of the stop that must outlast the change of bet, not the symbol seen there.
    const int shown = reel.View->currentSymbol()->Stop;
    loader.current()->setCurrentWager(1000);  // whose rules differ
    loader.current()->play();
    EXPECT_EQ(game.rules().game()[0]->Reels[1].stop(), shown);
    loader.leave();
}

TEST_F(Tester, MayBeginAGameWhileAMachineStillGreetsThem) {
    enter("Machine122");
    run.frames(120);
    // Nobody has played yet: the reels turn by themselves, and the game below begins in the midst
    // of it.
    ASSERT_TRUE(loader.current()->game()->BaseReels->isSpinning()) << "the golden one";
    loader.current()->playGaff("BAR");
    EXPECT_GT(finishGame(), 0);
    loader.leave();
}

TEST_F(Tester, ChoosesForTheNextGameWhileOneIsStillShown) {
    enter("Machine075");
    const std::int64_t bet = 500, other = 1000;  // whose rules differ
    loader.current()->setCurrentWager(bet);
    loader.current()->playGaff("SEVEN");
    SlotGameController& game = *loader.current()->game();
    // The win phase is where the game is decided but still shown, so its bet must stay 500 while
    // the next one is chosen. Only after finishGame does the bet become 1000.
    for (int frame = 0; frame < 600 && game.state() != GamePhase::Win; frame++) run.frames(1);
    loader.current()->setCurrentWager(other);
    game.cheat("Wheel: 100");
    ASSERT_EQ(game.bet(), bet) << "or the game that is shown would be lost";
    EXPECT_GT(finishGame(), 0);
    EXPECT_EQ(game.bet(), other);
    loader.leave();
}

TEST_F(Tester, ChoosesForAllBets) {
    enter("Machine075");
    // Chosen once, before the loop, so it has to last through three games and two further bets.
    loader.current()->playGameGaff("Wheel: 100");
    for (const std::int64_t bet : {500, 1000, 5000}) {  // whose rules differ
        loader.current()->setCurrentWager(bet);
        loader.current()->playGaff("WHEEL");
        // The wheel pays 100 times the bet: 50'000 at 500, 100'000 at 1000 and 500'000 at 5000.
        EXPECT_EQ(loader.current()->game()->rules().game().front()->totalWin(), 100 * bet);
        EXPECT_GT(finishGame(), 0);
    }
    loader.leave();
}

// It would be decided anew with what they have just chosen, without the question.
TEST_F(Tester, AnswerAGameAsTheyHaveSeenIt) {
    enter("Machine132");
    SlotGameController& game = *loader.current()->game();
    game.cheat("Wheels: RAIN");
    loader.current()->playGaff("SCAT1");
    SceneObject& question = *loader.current()->object().find("Question");
    for (int frame = 0; frame < 3600 && !question.activeInHierarchy(); frame++) run.frames(1);
    ASSERT_TRUE(question.activeInHierarchy());
    // Chosen while the question of the running game is open. That game must go on as it was
    // decided, and the next one must bring the MINI, as the last check shows.
    game.cheat("Wheels: MINI");
    run.frames(60);
    question.find("TAKE IT")->get<Button>()->click();
    EXPECT_GT(finishGame(), 0);
    EXPECT_EQ(game.rules().bonusGames(), "wheel_bonus+pick_bonus");
    loader.current()->playGaff("SCAT1");
    EXPECT_TRUE(game.rules().game().front()->getCombo("MINI"));
    loader.leave();
}

// The arrows that step the reels lie behind it.
TEST_F(Tester, PressAnyAnswerOfAQuestion) {
    enter("Machine051");
    loader.current()->playGaff("BONUS");
    SceneObject& question = *loader.current()->object().find("Question");
    for (int frame = 0; frame < 3600 && !question.activeInHierarchy(); frame++) run.frames(1);
    run.frames(60);
    // Goes through run.click and not the button's own click(), so it matters what else lies in
    // that place. The second answer is taken.
    run.click(question.getAllBelow<Button>().at(1)->object());
    EXPECT_GT(finishGame(), 0);
    // The base game and five free spins make six.
    EXPECT_EQ(loader.current()->game()->rules().game().size(), 6U) << "with five free spins";
    loader.leave();
}

TEST_F(Tester, WritesChoicesThatNoButtonOffers) {
    enter("Machine133");
    const auto press = [&](std::string_view button) {
        run.world.find("Console")->find(button)->get<Button>()->click();
        run.frames(2);
    };
    press("console");
    press("Write a choice, such as \"Coins: GRAND 5 rnd\" or \"Meter: count 45\"");
    // The text and the Return key come in separate frames, so the whole choice is written before
    // it is sent.
    run.frame(0.02F, {{.kind = InputEvent::Kind::Text, .text = "Coins: GRAND 5"}});
    run.frame(0.02F, {{.kind = InputEvent::Kind::KeyDown, .text = "Return"}});
    run.frames(2);
    EXPECT_FALSE(run.world.find("Console")->find("Menu"));
    loader.current()->playGaff("15xCOIN");
    const auto coins = loader.current()->game()->rules().game().front()->Reels[0].symbols();
    // The written choice is dealt out in its order: the first coin is the GRAND, the second is
    // worth 5.
    EXPECT_EQ(coins[0]->Title, "GRAND");
    EXPECT_EQ(coins[1]->factor(), 5);
    loader.leave();
}

TEST_F(Tester, HearsOfMisspeltChoices) {
    EXPECT_THROW(Rules(*findTitle("Machine132")).part("Wheels").force("RIAN"), std::invalid_argument);
    EXPECT_THROW(Rules(*findTitle("Machine090")).part("Orbs").force("1: HAET"), std::invalid_argument);
    // A well-formed choice must pass, or a part that refuses everything would pass the test, too.
    EXPECT_NO_THROW(Rules(*findTitle("Machine193")).part("Dice").force("3 5"));
    // obey takes the name of the part before the colon, while force is called on the part and
    // takes the choice alone.
    EXPECT_THROW(Rules(*findTitle("Machine166")).obey("LitFrame: lti"), std::invalid_argument);
    EXPECT_THROW(Rules(*findTitle("Machine090")).obey("Orbs: 7: 5"), std::invalid_argument) << "there are three";
    EXPECT_THROW(Rules(*findTitle("Machine186")).obey("Jackpots: GRAND"), std::invalid_argument) << "never drawn";
}

TEST_F(Tester, MayAskForAllThatAMachineOffersThem) {
    for (const MachineEntry* title : titles()) {
        // The same rules serve for all cheats of a machine, so each is also tried on top of those
        // before it.
        Rules rules(*title);
        for (const auto& part : rules.parts()) {
            for (const std::string& cheat : part->cheats()) {
                SCOPED_TRACE(std::string(title->Name) + " " + part->Name + ": " + cheat);
                EXPECT_NO_THROW(rules.obey(part->Name + ": " + cheat));
                // A choice may be accepted and still fail when a game is decided with it, so one
                // is played after each.
                EXPECT_NO_THROW(rules.play(100));
            }
        }
    }
}

}  // namespace
}  // namespace pyxa
