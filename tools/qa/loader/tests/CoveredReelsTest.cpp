#include "engine/animation/AnimationMachine.h"
#include "slots/engine/dress/FreeSpinsCounter.h"
#include "tools/qa/loader/tests/PlayedMachine.h"

namespace pyxa {
namespace {

struct CoveredReels : PlayedMachine {
    int hopedInFreeSpins = 0, awaited = -1;  // the last reel that was

    void hope(SlotReelController& reel) {
        hopedInFreeSpins += !loader.current()->game()->spin().isBaseGame();
        awaited = reel.reel().Index;
    }
    bool areInSight(std::string_view symbols) {
        bool isFound = false;
        loader.current()->game()->reels().forEachSymbolInCurrentDisplayed(
            [&](const ReelSymbolData&) { isFound = true; },
            [&](const SlotSymbol& shown) { return shown.Name == symbols; });
        return isFound;
    }
};

// Heather hides wilds or coins, wilds of the quarry their numbers, and golden cats land on their prints.
TEST_F(CoveredReels, AreUncoveredBeforeTheirWinsAreShown) {
    const struct {
        const char *machine, *outcome, *cover;
    } cases[] = {{"Machine104", "FreeGame", "MYSTERY"},
                 {"Machine003", "FREE GAMES x5", "WILD"},
                 {"Machine142", "S FG", "PRINT"}};
    for (const auto& [machine, outcome, cover] : cases) {
        SCOPED_TRACE(machine);
        enter(machine);
        const SlotGameController& game = *loader.current()->game();
        loader.current()->playGaff(outcome);
        int covered = 0, won = 0;
        do {
            run.frame(0.05F);
            pickAnything();
            const bool isFreeSpin = !game.spin().isBaseGame(), isCovered = areInSight(cover);
            if (game.state() == GamePhase::Spinning && !game.reels().isSpinning()) covered += isFreeSpin && isCovered;
            if (game.state() != GamePhase::Win || !isFreeSpin || game.spin().lineWin() == 0) continue;
            EXPECT_FALSE(isCovered);
            won++;
        } while (game.isBusy());
        EXPECT_GT(covered, 0);
        EXPECT_GT(won, 0);
        loader.leave();
    }
}

// The golden cats of Machine142 leave prints where they take off, but none before they have ever landed.
TEST_F(CoveredReels, ShowNothingOfTheLastFreeSpins) {
    enter("Machine142");
    const SlotGameController& game = *loader.current()->game();
    for (int i = 0; i < 2; i++) {
        loader.current()->playGaff("S FG");
        while (game.isBusy() && game.spin().isBaseGame()) {
            run.frame(0.05F);
            pickAnything();
        }
        run.frames(30);  // the cats come, and nothing turns yet
        EXPECT_TRUE(areInSight("S"));
        EXPECT_FALSE(areInSight("PRINT"));
        finishGame(0.1F);
    }
}

// Nobody holds their breath for wilds that are still behind the windows of Machine216.
TEST_F(CoveredReels, KeepTheirSecretUntilTheyOpen) {
    enter("Machine216");
    SlotGameController& game = *loader.current()->game();
    game.BaseReels->onAnticipationStart.add<&CoveredReels::hope>(*this);
    for (const char* wish : {"CoveredReels: WILD", "CoveredReels: reels: 5"}) loader.current()->playGameGaff(wish);
    loader.current()->playGaff("BONUS_GAME");
    finishGame(0.05F);
    EXPECT_GT(lastWin(), 100 * loader.current()->currentWagerAmount()) << "of all wilds";
    EXPECT_EQ(hopedInFreeSpins, 0);
}

// Four sheep of Machine078 are nearly five, though only the last reel brings three of them.
TEST_F(CoveredReels, NearMissesHoldTheLastOneBack) {
    enter("Machine078");
    SlotGameController& game = *loader.current()->game();
    game.BaseReels->onAnticipationStart.add<&CoveredReels::hope>(*this);
    loader.current()->playGameGaff("NearMisses: always");
    for (int i = 0; i < 8; i++) {
        awaited = -1;
        loader.current()->play();
        finishGame(0.05F);
        if (game.spin().allCombos().empty()) EXPECT_EQ(awaited, 2);
    }
}

// Whoever looks away from auto spin misses nothing.
TEST_F(PlayedMachine, FreeSpinsMayWaitForThePlayer) {
    enter("Machine127");
    const SlotGameController& game = *loader.current()->game();
    game.rules().force("FREE GAME");
    loader.current()->frontPanel().OnAutoSpin();
    for (int frame = 0; frame < 60 * 20; frame++) run.frame(1 / 20.0F);  // a minute
    EXPECT_TRUE(game.isBusy() && game.spin().isBaseGame());
    run.frame(1 / 20.0F, {{.kind = InputEvent::Kind::KeyDown, .text = "Space"}});
    for (int frame = 0; frame < 40; frame++) run.frame(1 / 20.0F);
    EXPECT_FALSE(game.spin().isBaseGame());
    EXPECT_TRUE(loader.current()->isInteractionLocked()) << "the first one burns, and can't be stopped";
}

// On Machine019 a win costs no free spin, which the counter must not tell before the reels do.
TEST_F(PlayedMachine, FreeSpinsDontTellBeforehandThatTheyWin) {
    enter("Machine019");
    const SlotGameController& game = *loader.current()->game();
    const std::vector<int> win{1, 4, 3}, loss{0, 0, 0};
    game.rules().force({win, win, win, loss, loss, win, loss});  // three in a row win free spins
    loader.current()->play();
    const Spin* counted = nullptr;
    std::vector<std::string> left;
    while (game.isBusy() && left.size() < 3) {
        run.frame(0.05F);
        if (!game.reels().isSpinning() || &game.spin() == counted) continue;
        counted = &game.spin();
        const auto* counter = game.object().find("FreeSpinsCounter");
        if (counter->active()) left.push_back(counter->get<FreeSpinsCounter>()->Text->text());
    }
    EXPECT_EQ(left, (std::vector<std::string>{"9", "8", "8"}));
}

// Four tricycles of Machine191 win plain free spins, whatever those of the last game paid.
TEST_F(PlayedMachine, FreeSpinsDontPromiseWhatTheLastOnesPaid) {
    enter("Machine191");
    const SlotGameController& game = *loader.current()->game();
    const auto& counter = *game.object().find("FreeSpinsCounter")->get<FreeSpinsCounter>();
    loader.current()->playGaff("9 BONUS");
    finishGame(0.1F);
    EXPECT_TRUE(counter.Title->text().ends_with("@ 5x"));  // while it fades
    run.frames(60);
    loader.current()->playGaff("4 BONUS");
    while (game.isBusy() && !counter.object().active()) run.frame(0.05F);
    EXPECT_EQ(counter.Title->text(), "SPINS\nREMAINING");
}

// On Machine183 a basket beside the reels says FREE, but needs a win, which few of them have.
TEST_F(PlayedMachine, ASideReelTellsWhyItOpensNothing) {
    enter("Machine183");
    const SlotGameController& game = *loader.current()->game();
    const auto isTold = [&] {
        return std::ranges::any_of(game.object().getAllBelow<Label>(), [](const Label* label) {
            return label->object().activeInHierarchy() && label->text() == "NEEDS A WIN";
        });
    };
    loader.current()->playGameGaff("SideReel: FG");
    game.rules().force({{3, 7, 11}});
    loader.current()->play();
    finishGame();
    EXPECT_EQ(lastWin(), 0);
    EXPECT_TRUE(isTold());
    loader.current()->playGaff("FG");
    while (game.isBusy() && game.spin().isBaseGame()) {
        run.frame(0.1F);
        ASSERT_FALSE(isTold());
    }
    EXPECT_GT(lastWin(), 0);
}

// The first wheel of Machine078 dissolves into its second one, whose sign and jackpots are there from the start.
TEST_F(PlayedMachine, AWheelComesWithAllThatIsToldAroundIt) {
    enter("Machine078");
    loader.current()->playGameGaff("Wheel: Wheel2");
    loader.current()->playGaff("MACHINE078S");
    const SlotGameController& game = *loader.current()->game();
    SceneObject& place = *game.object().find("Wheel2")->parent();
    while (game.isBusy() && !place.active()) run.frame(0.05F);
    ASSERT_TRUE(place.active());
    EXPECT_TRUE(place.find("Title")->active());
    EXPECT_TRUE(place.find("Jackpot"));
}

// Machine037 tells in its last free spin, too, what ivy does, which does nothing in the next game.
TEST_F(PlayedMachine, FreeSpinsTakeTheirAdviceAlong) {
    enter("Machine037");
    loader.current()->playGaff("IVY");
    SlotGameController& game = *loader.current()->game();
    const SceneObject& advice = *game.object().find("Tip");
    bool isSeenInLast = false;
    while (game.isBusy()) {
        isSeenInLast |= advice.active() && !game.spin().HasNext;
        game.pressSpin(false);
        run.frame(0.05F);
    }
    EXPECT_TRUE(isSeenInLast);
    run.frames(30);
    EXPECT_FALSE(advice.active());
}

// Nothing that lands in Machine196's respins is hoped for more, though it doesn't stay.
TEST_F(PlayedMachine, RespinsGreetTheBellThatLiftsTheJackpot) {
    enter("Machine196");
    const SlotGameController& game = *loader.current()->game();
    for (const char* wish : {"DrawnSymbols: SCAT1", "Respins: 8=SCAT1"}) loader.current()->playGameGaff(wish);
    loader.current()->playGaff("SCATs x5");
    bool isGreeted = false;
    while (game.isBusy() && !isGreeted) {
        run.frame(0.05F);
        if (&game.reels() == &*game.BaseReels) continue;  // the board isn't open
        const ReelSymbol landed = game.reels().ReelControllers[7]->getCurrentDisplayedSymbols().front();
        isGreeted = landed->Symbol->Name == "SCAT1" && landed->view().object().get<AnimationMachine>()->isIn("Stop");
    }
    EXPECT_TRUE(isGreeted);
}

}  // namespace
}  // namespace pyxa
