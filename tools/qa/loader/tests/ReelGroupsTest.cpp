/*
 * Checks that a machine can play some of its spins on a second set of reels. UpperFloor adds that
 * set to the game, switches between the two when a spin begins and compares the reels with the
 * decided spin when it settles. The test registers a machine built with this show, plays two
 * presets on it and expects each to be paid as one game.
 */
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/game/Show.h"
#include "tools/qa/loader/tests/PlayedMachine.h"

namespace pyxa {
namespace {

// Plays the free spins of a machine on other reels than its usual ones.
struct UpperFloor : Show {
    int landed = 0, upperSpins = 0;

    explicit UpperFloor(SlotGameController& game) : Show(game, game.rules().part("FreeSpins")) {
        const SlotReelsSet& reels = *game.rules().Tables.context().Reels;
        // Built from the same reel set as the usual reels and hidden at first, so that the two
        // groups aren't in view together before begin() chooses one.
        _upper = addReels(game.object(), reels);
        _upper->initialize(reels);
        _upper->object().setActive(false);
    }
    Routine begin(const Spin& spin) override {
        game().showReels(spin.isBaseGame() ? *game().BaseReels : *_upper);
        co_return;
    }
    void land(const Spin&, SlotReelController&) override { landed++; }
    Routine settle(const Spin& spin) override {
        // Reads the count and sets it back to 0 in one step, so that the next spin starts afresh.
        // Five reels have to land per spin; landings reported by the hidden group as well would
        // raise the number.
        EXPECT_EQ(std::exchange(landed, 0), 5);
        // Exactly one of the two groups may be active: both shown or both hidden would make the
        // two values equal.
        EXPECT_NE(_upper->object().active(), game().BaseReels->object().active());
        upperSpins += _upper->object().active();
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
            const auto shown = game().reels().ReelControllers[reel]->getCurrentDisplayedSymbols();
            for (std::size_t row = 0; row < shown.size(); row++)
                EXPECT_EQ(shown[row]->Symbol, spin.Reels[reel].symbols()[row]);
        }
        co_return;
    }

private:
    Ref<SlotReelsGroupController> _upper;
};

TEST_F(PlayedMachine, MayChangeItsReels) {
    const UpperFloor* floor = nullptr;
    loader.machines().add("Machine198", [&](SceneObject& object) {
        // Runs when the machine is built, so the machine has to be registered before enter(). The
        // pointer refers to a show that belongs to the machine, which is why the test reads it
        // without leaving first.
        floor = &buildMachine(object, *findTitle("Machine198")).addShow<UpperFloor>();
    });
    enter("Machine198");
    for (const char* preset : {"3xFG", "4x10"}) {
        const std::int64_t credits = loader.service().credits();
        const int games = loader.service().gamesPaid;
        loader.current()->playGaff(preset);
        ASSERT_GT(finishGame(), 0);
        expectOneGame(credits, games);
    }
    EXPECT_GE(floor->upperSpins, 5);
}

}  // namespace
}  // namespace pyxa
