#include <set>

#include "engine/animation/AnimationMachine.h"
#include "engine/ui/Canvas.h"
#include "slots/engine/game/WinPopUp.h"
#include "tools/qa/loader/tests/PlayedMachine.h"

namespace pyxa {
namespace {

struct Lamps : PlayedMachine {
    // The places of those that shine, from below.
    std::set<float> lit() {
        std::set<float> places;
        for (const auto& lamp : loader.current()->object().find("Lights")->children()) {
            if (lamp->active()) places.insert(lamp->place.position.y);
        }
        return places;
    }
};

// Its ladder has a rung for each of five free spins, whose wins are paid as often.
TEST_F(Lamps, FollowTheFreeSpinsAndGoOutWithThem) {
    enter("Machine102");
    loader.current()->playGaff("BONUS");
    std::vector<float> climbed;
    for (int frame = 0; frame < 20'000 && loader.current()->game()->isBusy(); frame++) {
        run.frame(0.1F);
        const std::set<float> places = lit();
        ASSERT_LE(places.size(), 1U);
        if (!places.empty() && (climbed.empty() || climbed.back() != *places.begin()))
            climbed.push_back(*places.begin());
    }
    EXPECT_EQ(climbed.size(), 5U);
    EXPECT_TRUE(std::ranges::is_sorted(climbed));
    EXPECT_TRUE(lit().empty());
}

// Nobody should think that coins of free spins that are over still count.
TEST_F(Lamps, TellNothingOfFreeSpinsThatAreOver) {
    enter("Machine202");
    loader.current()->playGaff("FOUNTAINS");
    bool haveShone = false;
    for (int frame = 0; frame < 20'000 && loader.current()->game()->isBusy(); frame++) {
        run.frame(0.1F);
        haveShone |= !lit().empty();
    }
    EXPECT_TRUE(haveShone);
    EXPECT_TRUE(lit().empty());
}

// Nobody should hope for 7X because of a wild that came many games ago.
TEST_F(Lamps, TellOfDrawnWildsOnlyWhileTheseAreInSight) {
    enter("Machine137");
    for (const auto& [stops, areLit] : {std::pair{std::vector{0, 15, 0}, true}, {std::vector{2, 0, 2}, false}}) {
        loader.current()->game()->rules().force({stops});
        loader.current()->play();
        finishGame(0.1F);
        EXPECT_NE(lit().empty(), areLit);
    }
}

// An orb has heated the furnace by a step, which the sum contains.
TEST_F(Lamps, ShineBeforeTheSumOfABoardIsTold) {
    enter("Machine090");
    loader.current()->setCurrentWager(1000);
    loader.current()->playGameGaff("Orbs: 1: HEAT");
    loader.current()->playGaff("THREE GLOW");
    std::set<std::size_t> steps;
    while (loader.current()->game()->isBusy()) {
        run.frame(0.1F);
        if (loader.current()->isPlayingBonusGame()) pickAnything();
        if (!loader.current()->object().getAllBelow<WinPopUp>().empty()) steps.insert(lit().size());
    }
    EXPECT_EQ(steps, std::set<std::size_t>{2});
}

// Nobody should raise it for reels that were lit in the last game.
TEST_F(Lamps, GoOutWhenTheBetChanges) {
    enter("Machine109");
    loader.current()->setCurrentWager(500);
    loader.current()->playGameGaff("ActiveReels: 123");
    loader.current()->play();
    finishGame(0.1F);
    EXPECT_FALSE(lit().empty());
    loader.current()->setCurrentWager(1000);
    EXPECT_TRUE(lit().empty());
}

TEST_F(PlayedMachine, KeepsDrumsLitThatHavePaidUntilTheBetChanges) {
    enter("Machine052");
    loader.current()->setCurrentWager(500);
    loader.current()->playGaff("THREE BELLS");
    ASSERT_GT(finishGame(0.1F), 0);
    const auto lit = [&] {
        const auto isLit = [](const auto& child) { return child->name == "DrumLight" && child->active(); };
        return std::ranges::count_if(loader.current()->game()->object().children(), isLit);
    };
    EXPECT_EQ(lit(), 3);
    loader.current()->setCurrentWager(1000);
    EXPECT_EQ(lit(), 0);
}

// They would land on prizes of a game that is gone.
TEST_F(PlayedMachine, StopsDrumsOfPrizesWhenTheirGameBreaksOff) {
    enter("Machine020");
    SlotGameController& game = *loader.current()->game();
    loader.current()->playGaff("CAKE");
    const SceneObject& veil = *game.object().find("Veil");
    while (game.isBusy() && !veil.active()) run.frames(1);
    ASSERT_TRUE(game.isBusy());
    run.frames(60);
    game.deactivate();
    game.activate();
    run.frames(60 * 4);
    for (const auto& child : game.object().children()) EXPECT_FALSE(child->name == "DrumLight" && child->active());
}

// 50X stands beside each win, but few are multiplied by it.
TEST_F(PlayedMachine, LightsNumbersBesideItsReelsOnlyWhileTheyCount) {
    struct Case {
        std::string_view Title;
        std::vector<int> Plain, Multiplied;  // wins
    };
    for (const auto& [title, plain, multiplied] :
         {Case{"Machine189", {7, 1, 3}, {9, 1, 3}}, Case{"Machine230", {5, 9, 11}, {5, 1, 15}}}) {
        enter(title);
        const SlotGameController& game = *loader.current()->game();
        const SceneObject& shade = *game.object().find("ReelShade");
        for (const auto& stops : {plain, multiplied, plain}) {
            game.rules().force({stops});
            loader.current()->play();
            finishGame(0.1F);
            EXPECT_GT(lastWin(), 0) << title;
            EXPECT_EQ(shade.active(), stops == plain) << title;
        }
    }
}

// Nobody should take the end of another game for an offer of this one.
TEST_F(PlayedMachine, DarkensStacksOfMoneyBeforeItOffersThemAgain) {
    enter("Machine076");
    loader.current()->playGaff("BONUS");
    ASSERT_GT(finishGame(0.1F), 0);
    loader.current()->playGaff("BONUS");
    const SceneObject& place = *loader.current()->object().find("BonusGame");
    for (int frame = 0; frame < 200 && !place.active(); frame++) run.frame(0.1F);
    ASSERT_TRUE(place.active());
    const auto isLit = [](const AnimationMachine* light) { return light->object().name == "Lit"; };
    EXPECT_EQ(std::ranges::count_if(place.getAllBelow<AnimationMachine>(), isLit), 0);
}

// Nobody should think that moles whose free spins are being paid stay for more.
TEST_F(PlayedMachine, LetsMolesSleepUntilTheirFreeSpinsArePaid) {
    enter("Machine126");
    loader.current()->playGameGaff("Field: nearly full");
    loader.current()->playGaff("Bingo x3");
    const SlotGameController& game = *loader.current()->game();
    bool isPaid = false;
    while (game.isBusy()) {
        run.frame(0.1F);
        if (loader.current()->isPlayingBonusGame()) pickAnything();
        if (!game.isBusy() || game.spin().HasNext || game.object().getAllBelow<WinPopUp>().empty()) continue;
        isPaid = true;
        const auto isAwake = [](const CanvasGroup* mole) { return mole->object().name == "Mole" && mole->alpha == 1; };
        ASSERT_LE(std::ranges::count_if(game.object().getAllBelow<CanvasGroup>(), isAwake), 1);
    }
    EXPECT_TRUE(isPaid);
}

}  // namespace
}  // namespace pyxa
