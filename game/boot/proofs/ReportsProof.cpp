#include <gmock/gmock.h>

#include "app/api/IAnalyticsProvider.h"
#include "app/session/SessionInfoModel.h"
#include "game/account/PlayerProfile.h"
#include "game/boot/proofs/Buyer.h"
#include "game/machine/MachineScreen.h"
#include "platform/device/OpenUDID.h"

namespace Kelvra::Pyxa {
namespace {

using testing::HasSubstr;

struct Reports : TroubledCasino {
    std::map<std::string, std::string>& reports = casino.reports;
};

// Somebody comes for the first time, looks around, buys coins and plays.
TEST_F(Reports, TellWhatHappensButNotToWhom) {
    LocalDataService device(folder.path);
    std::vector<std::string> secrets{OpenUDID::Get(device), "Ann Example", "ann@example.org"};
    {
        Buyer player(folder.path);
        secrets.push_back(player.game.get<SessionInfoModel>().SessionToken());
        player.game.get<PlayerProfile>().changeName(secrets[1]);
        player.game.get<PlayerProfile>().changeEmail(secrets[2]);
        player.game.get<IAnalyticsProvider>().postErrorEvent({.ErrorMessage = "Nobody knows " + secrets[0]});
        const auto list = [&] { return player.run.world.find("DialogWorldsNavigation"); };
        player.click("AllMachines");
        player.waitUntil([&] { return list() != nullptr; });
        player.waitUntil([&] {
            player.run.frames(60);
            player.leaveDialog();
            return list() == nullptr;
        });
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
    EXPECT_THAT(reports["favorites_slots"], HasSubstr(R"("event_trigger":"start_session")"));
    EXPECT_THAT(reports["click_track"], HasSubstr(R"("click_id":"slots_map")"));
    EXPECT_THAT(reports["counter_event"], HasSubstr(R"("mini_game_status":"in_progress")"));
    EXPECT_THAT(reports["monetization_offer"], HasSubstr(R"("state":"completed")"));
    EXPECT_THAT(reports["error"], HasSubstr("Nobody knows "));
    for (const std::string& secret : secrets) EXPECT_THAT(casino.allReports, Not(HasSubstr(secret)));
}

}  // namespace
}  // namespace Kelvra::Pyxa
