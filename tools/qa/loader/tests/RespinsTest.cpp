#include <gmock/gmock.h>

#include "core/utility/StringUtil.h"
#include "tools/qa/loader/tests/PlayedMachine.h"

namespace pyxa {
namespace {

// The same coins lie there again, but they are worth more.
TEST_F(PlayedMachine, CoinsOnABoardTellWhatTheyPayAtTheBet) {
    enter("Machine003");
    SlotGameController& game = *loader.current()->game();
    game.cheat("Coins: 1");
    game.cheat("Respins: no coins");
    for (std::int64_t bet : {500, 1000}) {
        loader.current()->setCurrentWager(bet);
        loader.current()->playGaff("CASH x8");
        int read = 0;
        do {
            run.frame(0.1F);
            if (&game.reels() == game.BaseReels.get()) continue;
            game.reels().forEachSymbolInCurrentDisplayed(
                [&](ReelSymbolData& coin) {
                    EXPECT_EQ(coin.view().label->text(), StringUtil::getPriceFormat(bet));
                    read++;
                },
                [](const SlotSymbol& symbol) { return symbol.Name == "SCAT2"; });
        } while (game.isBusy());
        EXPECT_GE(read, 8);
    }
}

// "MINI+70,000" would be a jackpot and something besides.
TEST_F(PlayedMachine, CoinsWithAMultipliedJackpotTellWhatTheyPay) {
    enter("Machine043");
    loader.current()->setCurrentWager(500);
    SlotGameController& game = *loader.current()->game();
    for (const char* wish : {"Coins: MINI", "CoinFields: 8"}) game.cheat(wish);
    loader.current()->playGaff("SCATs x15");
    std::set<std::string> texts;
    while (game.isBusy() && !texts.contains("MINI 80,000")) {
        run.frame(0.1F);
        game.reels().forEachSymbolInCurrentDisplayed(
            [&](ReelSymbolData& coin) { texts.insert(coin.view().label->text()); },
            [](const SlotSymbol& symbol) { return !symbol.Title.empty(); });
    }
    EXPECT_THAT(texts, testing::UnorderedElementsAre("MINI", "MINI 80,000"));
}

// Between games they are worth nothing, and must not tempt anybody to raise the bet.
TEST_F(PlayedMachine, CoinsOfFreeSpinsKeepWhatTheyHavePaidAtAnotherBet) {
    enter("Machine115");
    SlotGameController& game = *loader.current()->game();
    game.cheat("Coins: 4");
    std::vector<std::vector<int>> stops(9, {3, 0, 0});  // free spins with one chili each
    stops.front() = {3, 3, 3};
    game.rules().force(std::move(stops));
    loader.current()->setCurrentWager(500);
    loader.current()->play();
    ASSERT_GT(finishGame(0.1F), 0);
    loader.current()->setCurrentWager(1000);
    run.frames(2);
    const ReelSymbol chili = game.reels().ReelControllers.front()->getCurrentDisplayedSymbols()[1];
    ASSERT_EQ(chili->Symbol->Name, "CH");
    EXPECT_EQ(chili->view().label->text(), "2,000");
}

// The fanfare of what they win besides would end their tune.
TEST_F(PlayedMachine, CoinsAreCountedBeforeTheRespinsThatTheyWin) {
    enter("Machine109");
    SlotGameController& game = *loader.current()->game();
    game.cheat("ActiveReels: 123");
    loader.current()->playGaff("COINSx6");
    while (game.isBusy() && game.state() != GamePhase::PostWin) run.frame(0.1F);
    ASSERT_GT(game.counted(), 0);
    EXPECT_EQ(loader.current()->frontPanel().winMeterValue(), game.counted());
}

// The fanfare of more free spins would end their tune, and the next spin a great one.
TEST_F(PlayedMachine, CoinsOfFreeSpinsHaveTimeForTheirTune) {
    const auto play = [this](std::string_view title, const char* coins, std::vector<std::vector<int>> stops, int bets) {
        enter(title);
        SlotGameController& game = *loader.current()->game();
        game.cheat(coins);
        game.rules().force(std::move(stops));
        loader.current()->play();
        while (game.isBusy() && game.counted() < bets * game.bet()) run.frame(0.1F);
        int frames = 0;
        for (; game.state() == GamePhase::Win; frames++) run.frame(0.1F);
        EXPECT_GE(frames, 14) << title;
        loader.leave();
    };
    play("Machine115", "Coins: 2", {{3, 3, 3}, {3, 3, 3}}, 6);                        // three chilis, and again
    play("Machine123", "FreeCoins: 10", {{10, 16, 7, 12, 2}, {29, 0, 0, 0, 0}}, 10);  // one cap
}

// The lift of Machine196 has stopped at the first one, which has had its fanfare before the door plate flies.
TEST_F(PlayedMachine, JackpotsThatRespinsWinAreCountedBeforeTheirCoins) {
    enter("Machine196");
    SlotGameController& game = *loader.current()->game();
    for (const char* wish : {"DrawnSymbols: SCAT1", "Respins: 1 - - -"}) game.cheat(wish);
    loader.current()->playGaff("SCATs x5");
    while (game.isBusy() && game.counted() == 0) run.frame(0.05F);
    EXPECT_EQ(game.counted(), 6 * game.bet());
    ASSERT_GT(finishGame(0.1F), 0);
    EXPECT_GT(lastWin(), 6 * game.bet());
    EXPECT_EQ(loader.current()->frontPanel().winMeterValue(), lastWin());
}

// Three of them are worth the same, and the player has filled the frame of one.
TEST_F(PlayedMachine, FilledFramesTellWhichJackpotTheyWin) {
    enter("Machine119");
    SlotGameController& game = *loader.current()->game();
    game.cheat("Respins: no coins");
    loader.current()->playGaff("MinorB");
    const auto isTold = [&] {
        return std::ranges::any_of(loader.current()->object().getAllBelow<Label>(), [](const Label* label) {
            return label->text() == "MINOR B JACKPOT" && label->object().activeInHierarchy();
        });
    };
    while (game.isBusy() && !isTold()) run.frame(0.1F);
    EXPECT_TRUE(isTold());
}

// A sign tells that the only open cell wins the GRAND. It must neither cover the coin that does nor outlive the hope.
TEST_F(PlayedMachine, SignsOfJackpotsGoWithTheLastRespin) {
    enter("Machine119");
    SlotGameController& game = *loader.current()->game();
    const auto isSignThere = [&] { return loader.current()->object().find("LitCell") != nullptr; };
    for (const char* respins : {"Respins: full board", "Respins: no coins"}) {
        game.cheat(respins);
        loader.current()->playGaff("SCATx14");
        const Spin* last = game.rules().game().back().get();
        while (game.isBusy() && (&game.spin() != last || !isSignThere())) run.frame(0.1F);
        ASSERT_TRUE(isSignThere());
        while (game.reels().isSpinning()) run.frame(0.1F);
        EXPECT_FALSE(isSignThere()) << respins;
        finishGame(0.1F);
    }
}

// They land in the last open cell, which has a light of its own until then.
TEST_F(PlayedMachine, SpringsThatPayAndMagnetsThatEmptyTheBoardShineLikeCoins) {
    enter("Machine123");
    SlotGameController& game = *loader.current()->game();
    game.cheat("Respins: 1,2,3,4,5,6,7,8,9,10,11,12,13,14 15=SCAT3 15=COLLECT");
    loader.current()->playGaff("Respin x6");
    const Rules::Game spins = game.rules().game();
    const auto comeTo = [&](std::size_t respin) {
        while (game.isBusy() && &game.spin() != spins[respin].get()) run.frame(0.1F);
    };
    const auto looksOfCells = [&] {
        std::set<PicturePtr> looks;
        for (const Image* image : loader.current()->object().getAllBelow<Image>()) {
            if (image->object().name == "CellFrame") looks.insert(image->picture);
        }
        return looks.size();
    };
    for (std::size_t respin : {2, 3}) {
        comeTo(respin);
        EXPECT_EQ(looksOfCells(), 2);
        do run.frame(0.1F);
        while (game.reels().isSpinning());
        EXPECT_EQ(looksOfCells(), 1);
    }
    comeTo(4);
    EXPECT_EQ(looksOfCells(), 1);
}

}  // namespace
}  // namespace pyxa
