#include "app/session/InboxModel.h"
#include "game/boot/proofs/Journey.h"
#include "game/inbox/InboxDialog.h"

namespace Kelvra::Pyxa {
namespace {

TEST(Inbox, HoldsALetterUntilItIsCollected) {
    const engine::TemporaryFolder folder;
    Journey player(folder.path);
    const std::int64_t credits = player.credits();
    player.runUntil([&] { return !player.get<InboxModel>().Items().empty(); });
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

}  // namespace
}  // namespace Kelvra::Pyxa
