#include <gmock/gmock.h>

#include "game/boot/proofs/Buyer.h"
#include "game/machine/MachineScreen.h"
#include "platform/device/OpenUDID.h"

namespace Kelvra::Pyxa {
namespace {

using testing::HasSubstr;

struct Reports : TroubledCasino {
    std::map<std::string, std::string>& reports = casino.reports;
};

// Somebody comes for the first time, buys coins and plays.
TEST_F(Reports, TellOfAPurchaseAndAGame) {
    {
        Buyer player(folder.path);
        player.click("STORE");
        player.waitUntil([&] { return player.run.world.find("coins_2") != nullptr; });
        player.run.frames(60);
        player.click("coins_2");
        player.waitUntil([&] {
            player.answer();
            player.run.frames(10);
            return player.owned(ResourcesKeys::CREDITS) > Buyer::welcome;
        });
        player.game.get<Navigation>().goTo(NavigationState::Slot, "Machine162");
        auto& navigation = player.game.get<Navigation>();
        const auto machine = [&] { return dynamic_cast<MachineScreen*>(navigation.Current()); };
        player.waitUntil([&] { return machine() && machine()->Machine().IsIdle(); });
        machine()->Machine().setCurrentWager(1000);
        machine()->Machine().play();
        player.run.frames(1);
        player.waitUntil([&] { return !machine()->Machine().Game()->IsBusy(); });
        player.game.end(player.run);
    }
    EXPECT_THAT(reports["transaction"], HasSubstr(R"("price":4.99)"));
    EXPECT_THAT(reports["transaction"], HasSubstr(R"("package_key":"coins_2")"));
    EXPECT_THAT(reports["transaction"], HasSubstr(R"("price_point":2)"));
    EXPECT_THAT(reports["spin"], HasSubstr(R"("bet_amount":1000, )"));
    EXPECT_THAT(reports["install"], HasSubstr(R"("session_count":1, )"));
    EXPECT_THAT(reports["start_session"], HasSubstr(R"("location_name":"map")"));

    LocalDataService device(folder.path);
    for (const auto& [kind, text] : reports) EXPECT_THAT(text, Not(HasSubstr(OpenUDID::Get(device)))) << kind;
}

}  // namespace
}  // namespace Kelvra::Pyxa
