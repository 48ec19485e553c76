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

}  // namespace
}  // namespace pyxa
