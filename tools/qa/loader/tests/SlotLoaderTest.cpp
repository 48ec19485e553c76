/*
 * Plays machines through the loader and checks that a game takes one bet and pays once, whether it
 * is played out, left, switched off, pressed at again or broken by its show. The usual path is to
 * enter a title, note the service's credits and count of paid games, play, step frames until the
 * game is over, and compare with the notes. These must be taken before the play, since both belong
 * to the service and go on from game to game. Other tests look at loading that fails or is broken
 * off, and at what jackpots read.
 */
#include <set>

#include "engine/testing/ExpectErrors.h"
#include "game/ui/SystemDialogs.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/win/ProgressiveJackpotCounter.h"
#include "slots/services/StubSlotProgressService.h"
#include "tools/qa/loader/tests/PlayedMachine.h"

namespace pyxa {
namespace {

TEST_F(PlayedMachine, PaysToTheCoin) {
    for (const MachineEntry* title : titles()) {
        SCOPED_TRACE(title->Name);
        enter(title->Name);
        for (int game = 0; game < 3; game++) {
            // Noted anew for every game, because the one before has changed both.
            const std::int64_t credits = loader.service().credits();
            const int games = loader.service().gamesPaid;
            loader.current()->play();
            // ASSERT leaves the whole test, so after a game that doesn't finish the titles behind
            // it are not tried.
            ASSERT_GT(finishGame(0.1F), 0);
            expectOneGame(credits, games);
            expectReelsShowLastSpin();
        }
        loader.leave();
    }
}

TEST_F(PlayedMachine, NeverLacksCoinsForABet) {
    enter("Machine162");
    int games = 0;
    for (const std::int64_t bet : loader.service().getBetsSteps({})) {
        loader.current()->setCurrentWager(bet);
        loader.current()->play();
        ASSERT_GT(finishGame(0.1F), 0);
        // The count starts at 0, so this holds only while the service is new and entering the
        // machine pays nothing by itself.
        EXPECT_EQ(loader.service().gamesPaid, ++games) << "at a bet of " << bet;
        EXPECT_GE(loader.service().credits(), 0);
    }
}

// Who bets less than it asks for can't win it, and sees what it holds where it can be won.
TEST_F(PlayedMachine, AJackpotForHigherBetsReadsTheSameBelowThem) {
    for (const char* name : {"Machine018", "Machine185"}) {
        SCOPED_TRACE(name);
        enter(name);
        // Two frames pass before the text is read, so that the meter can follow the new bet. The
        // meters are looked up again at each call, and the last one found is taken for the grand.
        const auto grandAt = [&](std::int64_t bet) {
            loader.current()->setCurrentWager(bet);
            run.frames(2);
            const auto meters = loader.current()->object().getAllBelow<ProgressiveJackpotCounter>();
            return meters.back()->valueTexts.front()->text();
        };
        // The bet first falls to 500, which must change nothing, and then rises to 2000, which
        // must. So the threshold has to lie above 1000 and no higher than 2000.
        const std::string grand = grandAt(1000);
        EXPECT_EQ(grandAt(500), grand);
        EXPECT_NE(grandAt(2000), grand);
        loader.leave();
    }
}

// The server tells only once a player has come that they play by others.
TEST_F(PlayedMachine, OtherMathematicsKnowItsJackpotsAndTestersFromTheirFirstGameOn) {
    enter("Machine119");
    ASSERT_TRUE(loader.current()->setAlternativeMathConfigV1());
    loader.current()->playGaff("SCATx15");  // the GRAND
    // One frame only: the jackpots have to be there while the first game still runs, not just
    // after it.
    run.frames(1);
    EXPECT_NE(loader.current()->game()->rules().Jackpots, nullptr);
    ASSERT_GT(finishGame(0.1F), 0);
    // A lower bound, as the win may hold more than the jackpot. At a bet of 1,000 it comes to
    // 1,475,000.
    EXPECT_GE(lastWin(), 1475 * loader.current()->currentWagerAmount());
}

TEST_F(PlayedMachine, PressesInAnyStateStartNoSecondGame) {
    enter("Machine198");
    // The presses come 0, 19, 38 and so on up to 399 frames into a game, which makes 22 games.
    for (int pressed = 0; pressed < 400; pressed += 19) {
        SCOPED_TRACE(pressed);
        const std::int64_t credits = loader.service().credits();
        const int games = loader.service().gamesPaid;
        loader.current()->playGaff("3xFG");
        run.frames(pressed);
        // Were the game over by now, the presses below would rightly start another and the test
        // would prove nothing.
        ASSERT_TRUE(loader.current()->game()->isBusy());
        loader.current()->play();
        loader.current()->play();
        ASSERT_GT(finishGame(0.1F), 0);
        expectOneGame(credits, games);
    }
}

// A child has got hold of the game, and of the testers' console.
TEST_F(TestedMachine, WhoeverPressesAnythingBreaksNothing) {
    engine::Random random(seed);
    for (int press = 0; press < 150; press++) {
        // Gathered again before every press, as the last one may have opened or destroyed some.
        // All roots are searched, so that popups outside the machine count, too.
        std::vector<Button*> buttons;
        for (const auto& root : run.world.roots()) {
            const auto found = root->getAllBelow<Button>();
            buttons.insert(buttons.end(), found.begin(), found.end());
        }
        // Having no button at all is fine only while the machine is busy, since it can still go on
        // by itself.
        ASSERT_TRUE(!buttons.empty() || !loader.current()->isIdle()) << "there is no way on";
        if (!buttons.empty()) run.click(buttons[random.below(static_cast<std::uint32_t>(buttons.size()))]->object());
        // Pauses of 0 to 19 frames, at most 0.95 seconds, let many presses fall into the middle of
        // something.
        run.frames(static_cast<int>(random.below(20)), 0.05F);
    }
    // Whatever state the presses have led to, a machine entered afresh must still play and pay an
    // ordinary game.
    loader.leave();
    enter("Machine198");
    const std::int64_t credits = loader.service().credits();
    const int games = loader.service().gamesPaid;
    loader.current()->play();
    ASSERT_GT(finishGame(0.1F), 0);
    expectOneGame(credits, games);
}

TEST_F(PlayedMachine, WhoLeavesFreeSpinsIsPaidThemAll) {
    run.frames(30);  // until the menu is painted, which takes generators of random numbers, too
    std::set<std::int64_t> wins;
    // Seconds, as ten frames of 0.1 are played for each. The 600 allow up to 6,000 frames, but the
    // loop stops once the game is over, so that this win can be compared with those of the early
    // departures.
    for (int leavingAfter : {0, 1, 4, 8, 14, 600}) {
        engine::Random::seedRun(5);  // the same game each time
        enter("Machine198");
        const std::int64_t credits = loader.service().credits();
        const int games = loader.service().gamesPaid;
        loader.current()->playGaff("3xFG");
        for (int frame = 0; frame < leavingAfter * 10 && loader.current()->game()->isBusy(); frame++) run.frame(0.1F);
        loader.leave();
        // The change in credits is the win less the bet. Equal changes fall together in the set,
        // so a single entry at the end means that leaving early has cost or brought nothing.
        wins.insert(loader.service().credits() - credits);
        EXPECT_EQ(loader.service().gamesPaid, games + 1);
    }
    EXPECT_EQ(wins.size(), 1U);
}

TEST_F(PlayedMachine, AMachineThatIsSwitchedOffForAWhilePaysAndCanBePlayedOn) {
    enter("Machine198");
    SceneObject& machine = loader.current()->object();
    // Switches the machine off after 0, 171, 342 and so on up to 1197 frames, always in a running
    // game. It is never left in between, so the reference to its object stays good.
    for (int after = 0; after < 1200; after += 171) {
        SCOPED_TRACE(after);
        const std::int64_t credits = loader.service().credits();
        const int games = loader.service().gamesPaid;
        loader.current()->playGaff("3xFG");
        run.frames(after);
        ASSERT_TRUE(loader.current()->game()->isBusy());
        machine.setActive(false);
        run.frames(2);
        machine.setActive(true);
        run.frames(2);
        // Two frames after its return the machine must be idle already, with the game paid and not
        // resumed.
        EXPECT_TRUE(loader.current()->isIdle());
        EXPECT_FALSE(machine.find("PlaceInLight")->active());
        expectOneGame(credits, games);
    }
}

struct Hall : PlayedMachine {
    // Puts a second machine into the world without entering it through the loader. It is injected
    // before it is configured, and loads only its minimum; who needs the full game must load that,
    // too.
    BaseSlotGame& addNeighbour(std::string_view title) {
        auto& machine = run.world.addRoot("Neighbour").add<BaseSlotGame>();
        loader.get<Injector>().inject(machine);
        machine.configure(*findTitle(title));
        machine.loadMinAssets();
        return machine;
    }
};

TEST_F(Hall, OnlyTheMachineThatWasEnteredCanBePlayed) {
    enter("Machine162");
    BaseSlotGame& neighbour = addNeighbour("Machine198");
    StandardFrontPanelController& panel = neighbour.frontPanel();
    // Calls the panel's events directly, so that the machine itself has to refuse them, not just
    // its buttons.
    for (auto* press : {&panel.OnSpin, &panel.OnAutoSpin, &panel.OnInfo, &panel.OnBetUp}) (*press)();
    run.frames(2);
    EXPECT_FALSE(neighbour.isAutoPlay());
    // Neither machine has been played, so a single bet taken by the neighbour would show here.
    EXPECT_EQ(loader.service().credits(), StubSlotServiceCommon::startingCredits);
}

// A show that breaks at one of its steps, in the first free spin.
struct Clumsy : Show {
    // Name of the step that is to fail, or empty for none.
    std::string broken;

    explicit Clumsy(SlotGameController& game) : Show(game, game.rules().part("FreeSpins")) {}

    // Clears the name before it throws, so that one setting gives one fault and later games run
    // undisturbed. Spins of the base game pass and leave it set.
    void step(std::string_view name, const Spin& spin) {
        if (broken != name || spin.isBaseGame()) return;
        broken.clear();
        throw std::runtime_error("The curtain is stuck");
    }
    // The fault comes after a wait, hence out of the running routine and not out of the call that
    // made it. The spin is held by reference and must outlive the wait.
    Routine stepLater(std::string_view name, const Spin& spin) {
        co_await seconds(0.1);
        step(name, spin);
    }
    Routine begin(const Spin& spin) override { return stepLater("begin", spin); }
    // Landing and resting are plain calls, so their faults reach the caller at once.
    void land(const Spin& spin, SlotReelController&) override { step("land", spin); }
    Routine settle(const Spin& spin) override { return stepLater("settle", spin); }
    Routine collect(const Spin& spin) override { return stepLater("collect", spin); }
    Routine play(const Spin& spin) override { return stepLater("play", spin); }
    void rest(const Spin& spin) override { step("rest", spin); }
};

TEST_F(PlayedMachine, AFaultInAShowCostsNobodyTheirWin) {
    Clumsy* clumsy = nullptr;
    // Replaces the builder of this title by one that adds the clumsy show to the usual machine.
    // The pointer is set only when the machine is built, so it can't be used before entering.
    loader.machines().add("Machine147", [&](SceneObject& machine) {
        clumsy = &buildMachine(machine, *findTitle("Machine147")).addShow<Clumsy>();
    });
    enter("Machine147");
    for (const char* step : {"begin", "land", "settle", "collect", "play", "rest"}) {
        clumsy->broken = step;
        for (const char* preset : {"3xFG", "5xACE", "3xFG"}) {
            // Read before the game, since the fault clears the name. The first preset meets the
            // fault, and the other two show that the machine has got over it.
            const bool isBroken = !clumsy->broken.empty();
            SCOPED_TRACE(step);
            const engine::ExpectErrors errors;
            const std::int64_t credits = loader.service().credits();
            const int games = loader.service().gamesPaid;
            loader.current()->playGaff(preset);
            ASSERT_GT(finishGame(0.1F), 0);
            expectOneGame(credits, games);
            EXPECT_EQ(errors.lines().size(), isBroken ? 1U : 0U);
            // After a fault the reels may have stopped short of the last spin, so only the money
            // and the idle state are checked.
            if (!isBroken) expectReelsShowLastSpin();
            EXPECT_TRUE(loader.current()->isIdle());
            run.frames(60);
            EXPECT_FALSE(loader.current()->object().find("PlaceInLight")->active());
        }
    }
}

TEST_F(Hall, AMachineThatIsSwitchedOffWhileItLoadsIsLoadedAnew) {
    // Without an answer from this service the loading stays open, which gives time to switch the
    // machine off.
    loader.get<StubSlotProgressService>().IsSilent = true;
    BaseSlotGame& machine = addNeighbour("Machine162");
    for (int visit = 0; visit < 2; visit++) {
        const auto loading = machine.loadFullGameAssets(10);
        run.frames(2);
        EXPECT_FALSE(loading->isDone());
        machine.object().setActive(false);
        // No frame passes in between: switching off must fail the loading at once. The second
        // visit shows that a new one starts open and doesn't inherit the failure.
        EXPECT_TRUE(loading->isError());
        EXPECT_FALSE(machine.game());
        machine.object().setActive(true);
    }
}

TEST_F(PlayedMachine, AMachineThatCantBeLoadedLeavesNothingBehind) {
    loader.machines().add("Machine198", [](SceneObject&) { throw std::runtime_error("There is no curtain"); });
    auto& progress = loader.get<StubSlotProgressService>();
    progress.IsSilent = true;
    // One builder that throws, one visit left after a second, and one that runs out of time. With
    // 0 the player doesn't leave; only the visit that is left ends without an error.
    struct {
        const char* machine;
        double leftAfter;  // seconds; it is given up after 10
        std::size_t errors;
    } const cases[] = {{"Machine198", 0, 1}, {"Machine162", 1, 0}, {"Machine162", 0, 1}};
    const std::size_t roots = run.world.roots().size();
    for (const auto& [machine, leftAfter, errors] : cases) {
        SCOPED_TRACE(machine);
        const engine::ExpectErrors expected;
        // Entering is accepted even where building will fail, so the failure has to show later.
        EXPECT_EQ(loader.enter(machine), "");
        run.frames(static_cast<int>(leftAfter * 60));
        if (leftAfter > 0) {
            EXPECT_TRUE(run.world.find("WorldLoadingScreen"));
            loader.leave();
        }
        // Goes beyond the 10 seconds also after leaving, so that a forgotten time limit would
        // still raise its error here.
        run.frames(11 * 60);
        EXPECT_FALSE(loader.current());
        EXPECT_EQ(run.world.roots().size(), roots);
        EXPECT_FALSE(run.world.find("WorldLoadingScreen"));
        EXPECT_EQ(expected.lines().size(), errors);
        const auto* alert = run.world.find("UI")->getBelow<AlertWidget>();
        EXPECT_EQ(alert != nullptr, errors > 0);  // by which the player is told
        // Left open, the alert of the first case would be found in the second, which expects none.
        if (alert) run.click(alert->PositiveButton->object());
    }
    progress.IsSilent = false;
    enter("Machine162");
}

}  // namespace
}  // namespace pyxa
