#pragma once
#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "slots/cabinet/StandardFrontPanelController.h"
#include "slots/machines/Titles.h"
#include "tools/qa/loader/SlotLoader.h"

namespace Kelvra::Pyxa {

// Plays machines as a person does who is in a hurry.
struct PlayedMachine : testing::Test {
    static constexpr std::uint64_t seed = 1;  // any other plays other games
    SlotLoader loader;
    engine::Run run;

    PlayedMachine() {
        engine::Random::seedRun(seed);
        loader.begin(run);
        run.frames(2);
    }
    void enter(std::string_view title) {
        EXPECT_EQ(loader.enter(title), "");
        for (int frame = 0; frame < 10 && !loader.Current()->IsIdle(); frame++) run.frames(1);
        ASSERT_TRUE(loader.Current()->IsIdle()) << title;
    }
    // Frames until the machine rests; none if it never does.
    int finishGame(float frameTime = 1 / 60.0F) {
        const int atMost = static_cast<int>(3000 / frameTime);  // free spins that win free spins take long
        for (int frame = 1; frame < atMost; frame++) {
            run.frame(frameTime);
            if (!loader.Current()->Game()->IsBusy()) return frame;
            if (loader.Current()->IsPlayingBonusGame()) pickAnything();
        }
        return 0;
    }
    void pickAnything() {
        SceneObject* board = loader.Current()->object().find("BonusGame");
        if (!board) return;
        for (Button* thing : board->getAllBelow<Button>()) thing->click();
    }
    std::int64_t lastWin() const {
        std::int64_t win = 0;
        for (const auto& spin : loader.Current()->Game()->Evaluation().getCurrentEvaluationResults())
            win += spin->TotalWin();
        return win;
    }
    // Whether the reels show, and go on to show, the strips that the last spin was evaluated on.
    void expectReelsShowLastSpin() {
        const auto& reels = *loader.Current()->Game()->ReelsGroupDefault;
        const auto& spin = *loader.Current()->Game()->Evaluation().getCurrentEvaluationResults().back();
        for (const auto& data : spin.ReelsData()) {
            const auto& reel = reels.getReelByIndex(data->Reel().Index);
            for (const auto& symbol : reel.View->Strip()) {
                EXPECT_EQ(symbol->Symbol, data->Strip()[static_cast<std::size_t>(symbol->Stop)]);
            }
            EXPECT_EQ(reel.getCurrentDisplayedSymbols(), reel.View->getSymbolsByOffsets(data->Reel().Offsets));
        }
    }
    // Whether one game has been played since, its bet taken once and its win paid once and told to the player.
    void expectOneGame(std::int64_t creditsBefore, int gamesBefore) {
        const std::int64_t bet = loader.Current()->CurrentWagerAmount();
        EXPECT_EQ(loader.Service().Credits(), creditsBefore - bet + lastWin());
        EXPECT_EQ(loader.Service().gamesPaid, gamesBefore + 1);
        EXPECT_EQ(loader.Current()->FrontPanel().WinMeterValue(), lastWin());
    }
};

}  // namespace Kelvra::Pyxa
