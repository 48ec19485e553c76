#include <gmock/gmock.h>

#include "app/api/records/Login.h"
#include "app/api/records/ServerCalls.h"
#include "app/api/records/Wager.h"
#include "engine/base/Json.h"

namespace Kelvra::Pyxa {
namespace {

TEST(Wager, IsSentWithAllItsMembersInOrder) {
    WagerRequestData wager;
    wager.GameKey = "Machine001";
    wager.Bet = 12;
    wager.Prize = 34;
    EXPECT_EQ(engine::toJson(wager),
              R"({"Checksum":"","GameKey":"Machine001","TournamentID":"","ActiveMCType":"","Bet":12,"Prize":34,"XP":0,)"
              R"("TrackPlayXSlotsAchievement":false,"MiniGameEligible":false,"ScriptedWin":false,"ScriptedSpin":false,)"
              R"("ScriptedSpinsActive":false,"Collectables":[],"ScalingProgressives":[],"ProgressiveKeys":[],)"
              R"("slotResultScalingProgressive":{"ID":"","Reset":false}})");
}

TEST(Wager, ChecksumCoversFiguresKeyAndSalt) {
    WagerRequestData wager;
    wager.Bet = 12;
    wager.Prize = 3;
    wager.Encrypt("ab", "c");  // of the text "123abc"
    EXPECT_EQ(wager.Checksum, "dd130a849d7b29e5541b05d2f7f86a4acd4f1ec598c1c9438783f56bc4f0ff80");
}

}  // namespace
}  // namespace Kelvra::Pyxa
