/*
 * Puts a saved row of prizes into the machine, plays one game and looks at the wins and at the row
 * that is kept afterwards. The row moves on by one place before it pays, so a saved row has to be
 * read one place to the right. It lasts from game to game, which is why the tests restore it
 * before they play.
 */
#include "slots/engine/parts/PrizeRow.h"

#include "slots/engine/parts/tests/PartsTest.h"

namespace pyxa {
namespace {

using testing::ElementsAre;
using Wins = std::vector<double>;

std::unique_ptr<Rules> machineWithRow() {
    return toyWith(
        PrizeRow{
            .Symbol = "C", .Prizes = "1 1 1 1 1 \n 2 - 1 1 2 \n FreeSpins*2 - 1 - 15", .Begins = "? 2 ? FreeSpins*2"},
        [](ToyMachine& m) { m.add(FreeSpins{}); });
}

// The row that the player has left behind: one prize waits outside, three stand over the reels.
void keep(Rules& machine, std::string_view row, int spins = 0) {
    machine.restore(
        "{\"SpinCount\":" + std::to_string(spins) + ",\"\u0421auldrons@arrMaxSum\":" + std::string(row) + "}", true);
}

TEST(PrizeRow, PaysWhatStandsOverTheSymbolOnceItHasMovedOn) {
    const auto machine = machineWithRow();
    const auto winOf = [&](std::string_view row, std::string_view symbols) {
        keep(*machine, row, 1);
        return play(*machine, symbols);
    };
    // [2,1,1,2] becomes [1,2,1,1]: the waiting 2 now stands over reel 1 and pays for its C. A
    // saved 15 is FreeSpins*2, as the last column of Prizes has it.
    EXPECT_THAT(winOf("[2,1,1,2]", "CXX"), ElementsAre(2));
    EXPECT_THAT(winOf("[2,1,1,2]", "XCC"), ElementsAre(2)) << "the last prize has left the row";
    EXPECT_EQ(machine->kept(true), "{\"SpinCount\":2,\"\u0421auldrons@arrMaxSum\":[1,2,1,1]}") << "they stay";
    EXPECT_THAT(winOf("[2,15,1,1]", "XCX"), ElementsAre(0, 0, 0)) << "two free spins";
    EXPECT_THAT(winOf("[15,15,1,1]", "CCX"), ElementsAre(0, 0, 0)) << "no more than once";
    EXPECT_THAT(winOf("[15,15,2,1]", "CXX XXC"), ElementsAre(0, 0, 0)) << "free spins win no others";
}

TEST(PrizeRow, TakesInWhatTestersChoose) {
    const auto machine = machineWithRow();
    keep(*machine, "[1,1,1,1]", 1);
    machine->part("PrizeRow").force("FreeSpins*2 2");
    // The refused text leaves the earlier choice in force: 15 still enters the row.
    EXPECT_THROW(machine->part("PrizeRow").force("FreeSpins"), std::invalid_argument) << "it has a number there";
    play(*machine, "XXX");
    EXPECT_EQ(machine->kept(true), "{\"SpinCount\":2,\"\u0421auldrons@arrMaxSum\":[15,1,1,1]}");
}

TEST(PrizeRow, BeginsAnewWhereItIsDamaged) {
    const auto machine = machineWithRow();
    // Too short, with a number that is no prize, and empty.
    for (const char* damaged : {"[1,1,1]", "[1,1,7,1]", "[]"}) {
        keep(*machine, damaged);
        EXPECT_NO_THROW(play(*machine, "CCC")) << damaged;
    }
}

}  // namespace
}  // namespace pyxa
