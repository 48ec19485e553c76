#pragma once
#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "slots/cabinet/StandardFrontPanelController.h"
#include "slots/engine/parts/HoldAndRespinRule.h"
#include "slots/machines/Titles.h"
#include "tools/qa/loader/SlotLoader.h"

namespace pyxa {

// Plays machines as a person does who is in a hurry.
struct PlayedMachine : testing::Test {
    static constexpr std::uint64_t seed = 1;  // any other plays other games
    SlotLoader loader;
    engine::Run run;

    explicit PlayedMachine(bool isForTesters = false, LocalDataService* device = nullptr)
        : loader(isForTesters, device) {
        engine::Random::seedRun(seed);
        loader.begin(run);
        run.frames(2);
    }
    void enter(std::string_view title) {
        EXPECT_EQ(loader.enter(title), "");
        for (int frame = 0; frame < 10 && !loader.current()->isIdle(); frame++) run.frames(1);
        ASSERT_TRUE(loader.current()->isIdle()) << title;
    }
    // Frames until the machine rests; none if it never does.
    int finishGame(float frameTime = 1 / 60.0F) {
        const int atMost = static_cast<int>(3000 / frameTime);  // free spins that win free spins take long
        for (int frame = 1; frame < atMost; frame++) {
            run.frame(frameTime);
            if (!loader.current()->game()->isBusy()) return frame;
            if (loader.current()->isPlayingBonusGame()) pickAnything();
        }
        return 0;
    }
    void pickAnything() {
        for (Button* thing : loader.current()->bonusButtons()) thing->click();
    }
    std::int64_t lastWin() const {
        std::int64_t win = 0;
        for (const auto& spin : loader.current()->game()->rules().game()) win += spin->totalWin();
        return win;
    }
    // Whether the reels show what the last spin was decided to show. After respins they show again what has begun
    // these.
    void expectReelsShowLastSpin() {
        const SlotGameController& game = *loader.current()->game();
        const auto isRespin = [&](const auto& spin) {
            return std::ranges::any_of(game.rules().parts(), [&](const auto& part) {
                const auto* respins = dynamic_cast<const HoldAndRespinRule*>(part.get());
                return respins && respins->isPlayed(*spin);
            });
        };
        const auto spins = game.rules().game();
        const Spin& spin = **std::find_if_not(spins.rbegin(), spins.rend(), isRespin);
        if (spin.Reels.size() != game.reels().ReelControllers.size()) return;
        // Some show less than was decided: nothing beneath coins that stay, and rockets without their numbers.
        const std::string machine = loader.current()->getSlotID();
        if (machine == "Machine125" || machine == "Machine010") return;
        for (std::size_t i = 0; i < spin.Reels.size(); i++) {
            const auto shown = game.reels().ReelControllers[i]->getCurrentDisplayedSymbols();
            for (std::size_t row = 0; row < shown.size(); row++) {
                const Symbol decided = spin.Reels[i].symbols()[row];
                if (decided->Name.starts_with(shown[row]->Symbol->Name + "_")) continue;  // a twin without its star
                EXPECT_EQ(shown[row]->Symbol, decided) << "reel " << i;
            }
        }
    }
    // Whether one game has been played since, its bet taken once and its win paid once and told to the player.
    void expectOneGame(std::int64_t creditsBefore, int gamesBefore) {
        const std::int64_t bet = loader.current()->currentWagerAmount();
        EXPECT_EQ(loader.service().credits(), creditsBefore - bet + lastWin());
        EXPECT_EQ(loader.service().gamesPaid, gamesBefore + 1);
        EXPECT_EQ(loader.current()->frontPanel().winMeterValue(), lastWin());
    }
};

// With all that testers have besides.
struct TestedMachine : PlayedMachine {
    TestedMachine() : PlayedMachine(true) {}
};

}  // namespace pyxa
