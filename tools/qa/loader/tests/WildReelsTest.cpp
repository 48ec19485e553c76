/*
 * Checks the tall wilds that are laid over whole reels: when they appear, what they hide and when
 * they go. Spins are forced so that the wilds are sure to come, and the covers are then watched
 * frame by frame among the children of the game's object. A cover and the reel beneath it are
 * matched by sorting order, and a covered reel hides its own symbols through the alpha of its
 * container.
 */
#include "engine/ui/Canvas.h"
#include "slots/engine/symbols/OverlayingSymbolAnimator.h"
#include "tools/qa/loader/tests/PlayedMachine.h"

namespace pyxa {
namespace {

// A wild as high as its reel, which free spins bring.
struct WildReels : PlayedMachine {
    int shown = 0;  // how often one was seen among wins

    void expectOnlyWildsBelow(const OverlayingSymbolAnimator& wild) {
        EXPECT_FALSE(wild.animator->isIn("Show")) << "it unfolds before the wins are shown, and only once";
        // The sorting order carries the index of the reel: 20 lies over reel 0, and 22 over reel
        // 2.
        const int reel = wild.SortingOrder - 20;
        const SlotReelController& covered = loader.current()->game()->BaseReels->getReelByIndex(reel);
        EXPECT_EQ(covered.View->symbolsContainer->get<CanvasGroup>()->alpha, 0) << "they would stick out";
        for (const ReelSymbol& symbol : covered.getCurrentDisplayedSymbols())
            EXPECT_TRUE(symbol->Symbol->Name.starts_with("W1")) << reel << symbol->Symbol->Name;
        shown++;
    }
};

TEST_F(WildReels, CoverNothingButWildsUntilTheNextGame) {
    for (const char* title : {"Machine040", "Machine144"}) {
        SCOPED_TRACE(title);
        enter(title);
        // Counted per machine, so that the first can't hide that the second has shown none.
        shown = 0;
        SlotGameController& game = *loader.current()->game();
        // Collected once, hidden ones included, and asked in every frame whether they are active.
        std::vector<OverlayingSymbolAnimator*> wilds;
        for (const auto& child : game.object().children()) {
            if (child->name == "ExpandedWild") wilds.push_back(child->get<OverlayingSymbolAnimator>());
        }
        ASSERT_FALSE(wilds.empty());
        game.rules().force({{0, 9, 0}, {3, 3, 3}});
        loader.current()->play();
        do {
            run.frame(0.1F);
            for (const auto* wild : wilds) {
                // Before the wins a wild may still be unfolding, which the check would take for a
                // fault.
                if (wild->object().active() && game.state() == GamePhase::Win) expectOnlyWildsBelow(*wild);
            }
        } while (game.isBusy());
        EXPECT_GT(shown, 0);
        // The game is over, but a wild that is still there must keep covering its reel until the
        // next one.
        for (const auto* wild : wilds) {
            if (wild->object().active()) expectOnlyWildsBelow(*wild);
        }
        game.rules().force({{0, 0, 0}});
        loader.current()->play();
        while (!loader.current()->isPlaying()) run.frames(1);
        run.frames(1);
        for (const auto* wild : wilds) EXPECT_FALSE(wild->object().active());
        // A reel that was never covered may have no group yet, so one is added where needed.
        for (const auto& reel : game.BaseReels->ReelControllers)
            EXPECT_NE(reel->View->symbolsContainer->getOrAdd<CanvasGroup>().alpha, 0);
        loader.leave();
    }
}

// Nobody should see what would have landed, and it doesn't count.
TEST_F(PlayedMachine, TwinsCoverReelsWhileTheseStillTurn) {
    enter("Machine169");
    SlotGameController& game = *loader.current()->game();
    game.rules().part("Covers").force("111");
    loader.current()->play();
    int covers = 0;
    while (covers < 3 && game.isBusy()) {
        run.frame(0.05F);
        int shown = 0;
        for (const auto& child : game.object().children()) shown += child->name == "ExpandedWild" && child->active();
        // The reels are checked only when the number of covers changes, as from 0 to 1. At that
        // moment none of them may have stopped.
        if (shown == covers) continue;
        covers = shown;
        for (const auto& reel : game.reels().ReelControllers) EXPECT_FALSE(reel->isIdle()) << covers;
    }
    EXPECT_EQ(covers, 3);
}

}  // namespace
}  // namespace pyxa
