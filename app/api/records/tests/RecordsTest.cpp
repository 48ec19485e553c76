/*
 * Checks the records at their edges: how they are read from JSON and written to it, what the log
 * shows of them, and the sums and choices they make themselves. Most tests fill a record by hand
 * and compare exact text or figures, so a renamed, added or reordered member shows up here. Files
 * are touched only by the test of the shared secrets, in a temporary folder of its own.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "app/api/records/AnalyticsData.h"
#include "app/api/records/Batch.h"
#include "app/api/records/Bonuses.h"
#include "app/api/records/Inbox.h"
#include "app/api/records/LogText.h"
#include "app/api/records/Login.h"
#include "app/api/records/Slots.h"
#include "app/api/records/Store.h"
#include "app/api/records/Wager.h"
#include "engine/base/Json.h"
#include "engine/testing/TemporaryFolder.h"

namespace pyxa {
namespace {

// An empty text from fromJson means that reading went well. Unknown members are skipped, and null
// reads like a missing member.
TEST(Reply, MissingMembersReadAsNothing) {
    WagerResponse reply;
    EXPECT_EQ(engine::fromJson(R"({"success":true,"Unknown":[{}],"Data":{"Resources":null}})", reply), "");
    EXPECT_TRUE(reply.Success);
    ASSERT_TRUE(reply.Data);
    EXPECT_FALSE(reply.Data->LevelUp);
    // The same reply is read into again on purpose: Success and Data of the first text must not
    // survive in the second.
    EXPECT_EQ(engine::fromJson(R"({"Code":1201,"Error":"x"})", reply), "");
    EXPECT_FALSE(reply.Success);
    EXPECT_FALSE(reply.Data);
    EXPECT_TRUE(ResponseCodes::isInvalidToken(reply.Code));

    IAPPackage package;
    EXPECT_EQ(package.SaleMultiplier, 1);
    EXPECT_EQ(engine::fromJson("{}", package), "");
    // The default of 1 holds only for a package built in code. Reading JSON without the member
    // sets it to 0, so a sender has to write the multiplier even when there is no sale.
    EXPECT_EQ(package.SaleMultiplier, 0);
    EXPECT_FALSE(package.MultiplierWheel);

    LinkRewardResponse reward;
    EXPECT_EQ(engine::fromJson(R"({"Data":{}})", reward), "");
    // A missing status must not pass for a reward that was granted.
    EXPECT_NE(reward.Data->Status, ClaimStatus::Success);
}

// Checksum comes first because the base record lists its members before the wager does. Empty and
// zero members are written too, and a Progress without text is written as null.
TEST(Wager, IsSentWithAllItsMembersInOrder) {
    WagerRequestData wager;
    wager.GameKey = "Machine001";
    wager.Bet = 12;
    wager.Prize = 34;
    EXPECT_EQ(
        engine::toJson(wager),
        R"({"Checksum":"","GameKey":"Machine001","TournamentID":"","ActiveMCType":"","Bet":12,"Surcharge":0,"Prize":34,)"
        R"("GiftBet":0,"XP":0,"TrackPlayXSlotsAchievement":false,"MiniGameEligible":false,"ScriptedWin":false,"ScriptedSpin":false,)"
        R"("ScriptedSpinsActive":false,"Collectables":[],"ScalingProgressives":[],"ProgressiveKeys":[],)"
        R"("slotResultScalingProgressive":{"ID":"","Reset":false,"Claimed":0},"Progress":null,"ProgressOf":""})");
}

// The wager itself gives "12 3", and encrypt adds its two arguments. A surcharge of 0 leaves no
// trace in the text; one of 5 would make it "12 3 5".
TEST(Wager, ChecksumCoversFiguresKeyAndSalt) {
    WagerRequestData wager;
    wager.Bet = 12;
    wager.Prize = 3;
    wager.encrypt("ab", "c");  // of the text "12 3 ab c"
    EXPECT_EQ(wager.Checksum, "2b769553c30e643619887fdd2cf389a616624640a4f84bfe4f5872cc5e371504");
}

// The token's name stays in the log while its value turns into stars. The replies inside a batch
// are texts that may hold secrets of their own, so they are left out as a whole.
TEST(LogText, PrintsAllButSecrets) {
    LoginResponse login;
    login.Success = true;
    login.Data = {.PID = "7", .SessionToken = "abc", .Segments = {"a", "b"}};
    std::string text = logText(login);
    EXPECT_THAT(text, testing::HasSubstr("Success=True, ActionID=0"));
    EXPECT_THAT(text, testing::HasSubstr("Data=[LoginResponseData: DocType=, CreatedAt=0, PID=7, SessionToken=***,"));
    EXPECT_THAT(text, testing::HasSubstr("Segments=[a, b]"));
    EXPECT_THAT(text, testing::EndsWith("EndBlackdiamondElite=]]]"));
    EXPECT_EQ(logText(BatchResponseDataBody{.Data = {R"({"FacebookBusinessToken":"abc"})"}}),
              "[BatchResponseDataBody: Code=0, Data={...}, Success=False]");
}

TEST(AnalyticsData, WritesOnlyWhatItKnows) {
    // The first record leaves out an amount of 0, while the next one writes its zeros.
    EXPECT_EQ(engine::toJson(RewardAmountData{0, 5}), R"({"bingo_balls_amount":5})");
    EXPECT_EQ(engine::toJson(OfferRewardData{}), R"({"offer_coins_amount":0,"offer_bingo_balls":0})");
    // With no source given, the type's name stands in for it. The challenge figures are dropped
    // because the type is not a mini challenge, but a trigger that is set is written even when
    // empty.
    BonusData bonus{.TriggerID = "", .type = BonusCollectType::DAILY, .mcData = {2, 5}};
    EXPECT_EQ(engine::toJson(bonus), R"({"bounus_source":"DAILY","trigger_id":""})");
    // Here the given source wins over the type, the trigger was not set and is missing, and the
    // challenge counted from 0 as 2 goes out as 3.
    bonus = {.bonusSource = "map", .type = BonusCollectType::MINI_CHALLENGE, .mcData = {2, 5}};
    EXPECT_EQ(engine::toJson(bonus), R"({"bounus_source":"map","challenge_number":3,"challenges_in_bulk":5})");
}

// The first opening draws the salts and stores them, and a later one must find the same, or
// checksums made with the old salts would no longer match.
TEST(SharedSecrets, AreDrawnOnceAndKeptFromOthers) {
    const engine::TemporaryFolder folder;
    const std::string file = folder.path + "/secrets";
    SharedSecrets secrets = SharedSecrets::open(file);
    EXPECT_EQ(secrets.WagerSalt.size(), 61U);
    EXPECT_EQ(secrets.NeverEndingSalt.size(), 41U);
    EXPECT_EQ(engine::toJson(SharedSecrets::open(file)), engine::toJson(secrets));
    EXPECT_EQ(std::filesystem::status(file).permissions(), std::filesystem::perms(0600));
    // The unnamed stream is closed at the end of this statement, so the broken text is on the disk
    // before the file is opened again.
    std::ofstream(file) << R"({"WagerSalt":)";  // a power cut
    const SharedSecrets drawn = SharedSecrets::open(file);
    EXPECT_EQ(drawn.WagerSalt.size(), 61U);
    // Opening once more shows that the newly drawn salts were also written back over the broken
    // text.
    EXPECT_EQ(engine::toJson(SharedSecrets::open(file)), engine::toJson(drawn));
}

// The space after "SpinCount": would be lost if the text were parsed and written anew.
TEST(SlotProgress, IsSentAsTheMachineWroteIt) {
    PostSlotProgressRequestData progress{R"({"General":{"SpinCount": 3}})"};
    EXPECT_EQ(engine::toJson(progress), progress.text);
}

// Both sides have an object at "50", so the merge goes inside it, but Counters is an array and is
// replaced whole: [5,5,5] becomes [1,2], not [1,2,5]. "100" stays, and the new "500" is added at
// the end.
TEST(SlotProgress, KeepsWhatIsNotPostedAgain) {
    const std::string progress = R"({"General":{"SpinCount":123},"PerBet":{"50":{"Counters":[5,5,5]},"100":{}}})";
    EXPECT_EQ(mergeJsonProgress(progress, R"({"PerBet":{"50":{"Counters":[1,2]},"500":{"Level":3}}})"),
              R"({"General":{"SpinCount":123},"PerBet":{"50":{"Counters":[1,2]},"100":{},"500":{"Level":3}}})");
    EXPECT_EQ(mergeJsonProgress(progress, "[1]"), std::nullopt);
}

TEST(Inbox, KindAndMainGiftOfAMessage) {
    InboxItem item;
    EXPECT_EQ(item.typeEnum(), InboxItemType::Generic);
    EXPECT_EQ(item.detectMainResourceType(), "");
    item.Type = "mini_challenge_reward";
    // Credits stand last here, so being first in the list is not what makes a gift the main one.
    item.Resources = {{"wheel", 1}, {"bingo_ball", 5}, {"credits", 700}};
    EXPECT_EQ(item.typeEnum(), InboxItemType::MiniChallenge);
    EXPECT_EQ(item.detectMainResourceType(), "credits");
    EXPECT_EQ(item.getRewardedResourceValue("credits"), 700);
}

TEST(Store, TabsShowTheirPackages) {
    StoreResponseData store;
    EXPECT_FALSE(store.isValid());
    StorePackage popular{"iap", "p1", "MOST POPULAR"}, best{"iap", "p2", "BEST DEAL"};
    store.DefaultTab = "hidden";
    // The default tab is hidden, so the first visible one opens instead. Its items are shown in
    // reverse, which puts p2 before p1.
    store.Tabs = {{.KeyName = "hidden", .Items = {popular}, .Hidden = true},
                  {.KeyName = "open", .Items = {popular, best}, .AscendingOrder = true}};
    EXPECT_EQ(store.firstTab(), "open");
    ASSERT_EQ(store.visibleStoreTabs().size(), 1U);
    EXPECT_EQ(store.visibleStoreTabs()[0].storeItems()[0].Data, "p2");
    EXPECT_TRUE(store.isPackageMostPopular("p1"));
    EXPECT_FALSE(store.isPackageBestDeal("p1"));
}

TEST(Store, PackageAddsUpWhatSaleAndTierGive) {
    // In the first row 1000 * 1.5 * 2 makes 3000; the sale has half of it, and 3000 - 1500 - 1000
    // leaves 500 for the tier. The second row shows rounding alone. In the last a multiplier of 0
    // takes all credits away, so the tier's part is 0 - 0 - 1000.
    struct {
        std::int64_t credits;
        float vip, sale;
        std::int64_t total, bySale, byTier;
    } cases[] = {{1000, 1.5F, 2, 3000, 1500, 500},
                 {1001, 1, 1, 1010, 0, 9},
                 {1000, 1, 1.4F, 1400, 400, 0},
                 {1000, 1, 0, 0, 0, -1000}};
    for (const auto& c : cases) {
        IAPPackage package;
        package.Resources = {{"credits", c.credits}, {"bingo_ball", 7}};
        package.CurrentVIPMultiplier = c.vip;
        package.SaleMultiplier = c.sale;
        EXPECT_EQ(package.getTotalAward(), (IAPPackage::Award{{"credits", c.total}, {"bingo_ball", 7}}));
        // Bingo balls are not multiplied: all 7 belong to the base, and sale and tier keep the key
        // with 0.
        EXPECT_EQ(package.getSaleAward(), (IAPPackage::Award{{"credits", c.bySale}, {"bingo_ball", 0}}));
        EXPECT_EQ(package.getVIPAward(), (IAPPackage::Award{{"credits", c.byTier}, {"bingo_ball", 0}}));
    }
}

TEST(NeverEnding, GrowsFromRangeToRange) {
    NeverEndingResponseData bonus{.Limit = 1000, .Ranges = {{0, 60, 10}, {61, 3600, 20}}};
    // Nothing grows after the end of the last range, so 90'000 seconds bring no more than 3600.
    for (const auto& [seconds, coins] : {std::pair(0, 0), {1, 0}, {60, 41}, {120, 55}, {3600, 123}, {90'000, 123}})
        EXPECT_EQ(bonus.grownAfter(seconds), coins) << seconds;
    // An end of 0 leaves the range open, and growth this fast is stopped by Limit at 1000.
    bonus.Ranges[1] = {61, 0, 20'000};  // without an end
    EXPECT_EQ(bonus.grownAfter(3600), 1000);
}

}  // namespace
}  // namespace pyxa
