#include "app/api/IServerAPIv1.h"
#include "app/api/records/Login.h"
#include "app/session/InboxModel.h"
#include "game/boot/proofs/Journey.h"
#include "game/inbox/InboxDialog.h"
#include "game/inbox/PlayerNotificationSubsystem.h"
#include "game/ui/SystemDialogs.h"

namespace pyxa {
namespace {

TEST(Inbox, HoldsALetterUntilItIsCollected) {
    const engine::TemporaryFolder folder;
    Journey player(folder.path);
    const std::int64_t credits = player.credits();
    player.runUntil([&] { return !player.get<InboxModel>().items().empty(); });
    player.look("letter");
    player.click("InboxButton");
    player.run.frames(60);
    player.look("inbox");
    player.click("COLLECT");
    player.runUntil([&] { return player.credits() > credits; });
    EXPECT_EQ(player.credits(), credits + 250'000);
    player.runUntil([&] { return !player.run.world.find("UI")->getBelow<InboxWidget>(); });
    player.look("after");
    player.game.end(player.run);
}

TEST(Inbox, ThanksForAConnectedAccount) {
    const engine::TemporaryFolder folder;
    Journey player(folder.path);
    const std::int64_t credits = player.credits();
    const auto link =
        player.get<IServerAPIv1>().linkLogin({.AuthProvider = LoginRequestData::ProvidersNames::FacebookId,
                                              .ProviderUID = "robin",
                                              .ProviderCredentials = "secret"});
    player.runUntil([&] { return link->isDone(); });
    player.get<PlayerNotificationSubsystem>().fetchInbox();
    const auto* ui = player.run.world.find("UI");
    player.runUntil([&] { return ui->getBelow<AlertWidget>() != nullptr; });
    player.look("connected");
    player.run.click(ui->getBelow<AlertWidget>()->PositiveButton->object());
    player.runUntil([&] { return player.credits() > credits; });
    EXPECT_EQ(player.credits(), credits + 5'000'000);
}

}  // namespace
}  // namespace pyxa
