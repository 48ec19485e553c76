/*
 * Checks the questions a machine asks before it sells a game or takes free spins back for coins. A
 * test brings the question about by a click or a forced game, and awaitQuestion() runs frames
 * until it shows and returns its answer buttons, which are then clicked by index. What follows is
 * read from credits, bet, the lock on interaction and the objects in view. Which index agrees
 * differs: on Machine003 the first answer buys, while on Machine097 the second one gives up the
 * free spins.
 */
#include "slots/cabinet/StandardFrontPanelController.h"
#include "slots/engine/parts/HoldAndRespinRule.h"
#include "tools/qa/loader/tests/PlayedMachine.h"

namespace pyxa {
namespace {

// What machines sell or buy back, which nobody does by mistake.
struct Questions : PlayedMachine {
    // The object has to exist, shown or hidden, because the result is dereferenced without a
    // check.
    SceneObject& find(std::string_view name) { return *loader.current()->object().find(name); }
    SceneObject* offeredCoins() {
        for (Button* button : loader.current()->object().getAllBelow<Button>()) {
            if (button->object().name == "COINS" && button->object().activeInHierarchy()) return &button->object();
        }
        return nullptr;
    }
    // Frames until the machine asks; the buttons for its answers.
    std::vector<Button*> awaitQuestion() {
        for (int frame = 0; frame < 60 * 60; frame++) {
            run.frames(1);
            if (!find("Question").activeInHierarchy()) continue;
            // Presses soon after a question appears are ignored, as a test below shows with one
            // after 30 frames. Waiting 60 lets the caller's click count.
            run.frames(60);
            return find("Question").getAllBelow<Button>();
        }
        return {};
    }
};

// When a machine opens, all that can be seen on this one are coins.
TEST_F(Questions, ABoughtGameBeginsWithItsOwnCoinsAtThePriceThatWasAsked) {
    enter("Machine003");
    run.frames(60);
    const std::int64_t bet = loader.current()->currentWagerAmount(), credits = loader.service().credits();
    run.click(find("WakeGiant"));
    const auto answers = awaitQuestion();
    ASSERT_EQ(answers.size(), 2U);
    run.click(*loader.current()->frontPanel().object().find("BetPlus"));
    EXPECT_EQ(loader.current()->currentWagerAmount(), bet);
    run.click(answers[0]->object());
    // Stops as soon as the game is in play, so that the credits show the price of 100 bets taken
    // and no win added yet.
    for (int frame = 0; frame < 60 && !loader.service().isInPlay(); frame++) run.frames(1);
    EXPECT_EQ(loader.service().credits(), credits - 100 * bet);

    const Rules& rules = loader.current()->game()->rules();
    const auto& respins = rules.part<HoldAndRespinRule>("Respins");
    const Spin& first = *rules.game().front();
    ASSERT_TRUE(respins.in(first));
    EXPECT_EQ(respins.coinsOn(first), 0U);
    // Entries without an added coin are null. With 20 places and 8 coins to begin with, 12 stay
    // null, and the check before makes sure that none of the coins came from the reels.
    EXPECT_EQ(std::ranges::count(respins.in(first)->Added, nullptr), 20 - 8);
    loader.leave();
}

// Players who had few coins bet more again as soon as they get some, whatever they are looking at.
TEST_F(Questions, NobodyBuysAGameAtAnotherBetThanItsPrice) {
    enter("Machine003");
    run.frames(60);
    run.click(find("WakeGiant"));
    ASSERT_EQ(awaitQuestion().size(), 2U);
    // Changes the bet while the question is open. The question has to close and also release its
    // lock, or the machine would stay unusable with nothing left to answer.
    loader.current()->setCurrentWager(5'000);
    run.frames(60);
    EXPECT_FALSE(find("Question").activeInHierarchy());
    EXPECT_FALSE(loader.current()->isInteractionLocked());
}

TEST_F(Questions, WhoCantPayForAGameCanOnlyDecline) {
    enter("Machine003");
    run.frames(60);
    // Set before the question is opened, since a change of bet closes an open one. At 100 times
    // the bet the game would cost 100 * 100,000 = 10,000,000, more than the player has.
    loader.current()->setCurrentWager(100'000);
    run.click(find("WakeGiant"));
    const auto answers = awaitQuestion();
    ASSERT_EQ(answers.size(), 2U);
    EXPECT_FALSE(answers[0]->interactable);
    run.click(answers[1]->object());
    run.frames(60);
    EXPECT_FALSE(loader.current()->isInteractionLocked());
}

// Many press the reels again and again to hurry them.
TEST_F(Questions, AreNotAnsweredByAPressThatWasMeantForTheReels) {
    enter("Machine051");
    loader.current()->playGaff("BONUS");
    const SceneObject& question = find("Question");
    for (int frame = 0; frame < 3600 && !question.activeInHierarchy(); frame++) run.frames(1);
    const SceneObject& answer = question.getAllBelow<Button>().at(1)->object();
    // awaitQuestion() isn't used here because it would wait past the time in which presses are
    // ignored. The same button is clicked after 30 frames, without effect, and again 60 frames
    // later, when it closes the question.
    run.frames(30);
    run.click(answer);
    run.frames(60);
    ASSERT_TRUE(question.activeInHierarchy());
    run.click(answer);
    run.frames(60);
    EXPECT_FALSE(question.activeInHierarchy());
    EXPECT_GT(finishGame(), 0);
}

TEST_F(Questions, FreeSpinsAreOnlyTakenForCoinsWhenThePlayerHasAgreed) {
    enter("Machine097");
    loader.current()->game()->rules().force("Free Games x38");
    loader.current()->play();
    auto answers = awaitQuestion();
    ASSERT_EQ(answers.size(), 2U);
    run.click(answers[0]->object());
    run.frames(60);
    for (int frame = 0; frame < 60 * 60 && !offeredCoins(); frame++) run.frames(1);
    ASSERT_TRUE(offeredCoins());
    run.click(*offeredCoins());
    answers = awaitQuestion();
    ASSERT_EQ(answers.size(), 2U);
    // The first answer keeps the free spins: the game still has its 39 spins, one base game and 38
    // free ones, and the coins are offered again below.
    run.click(answers[0]->object());
    run.frames(60);
    EXPECT_GE(loader.current()->game()->rules().game().size(), 39U);

    // Unlike wins in free spins, the coins aren't doubled.
    EXPECT_TRUE(find("MultiplierSign").activeInHierarchy());
    run.click(*offeredCoins());
    answers = awaitQuestion();
    ASSERT_EQ(answers.size(), 2U);
    // The second answer takes the coins, so the sign that was lit for the free spins has to go
    // out.
    run.click(answers[1]->object());
    run.frames(60);
    EXPECT_FALSE(find("MultiplierSign").activeInHierarchy());
    loader.leave();
}

}  // namespace
}  // namespace pyxa
