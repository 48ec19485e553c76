/*
 * Checks the casino's rules from outside: each test sends the calls that a game would send and
 * compares replies, balances and letters. RulesTest adds helpers for playing, waiting and moving
 * on to a second casino over the same folder; StoreTest turns play money on, and TournamentTest
 * steps through the states of a tournament. Tests share no players, but within a test the order
 * counts, because calls, the clock and direct changes to the player's document build on each
 * other. After a long wait a test usually logs in again before it goes on.
 */
#include <gmock/gmock.h>

#include <set>

#include "app/api/records/Batch.h"
#include "app/api/records/Bingo.h"
#include "app/api/records/Bonuses.h"
#include "app/api/records/Challenges.h"
#include "app/api/records/Inbox.h"
#include "app/api/records/Lobby.h"
#include "app/api/records/MiniGame.h"
#include "app/api/records/Offers.h"
#include "app/api/records/Player.h"
#include "app/api/records/Progression.h"
#include "app/api/records/Slots.h"
#include "app/api/records/Store.h"
#include "engine/base/Content.h"
#include "server/rules/Rules.h"
#include "server/tests/CasinoTest.h"

namespace server {
namespace {

using std::chrono::hours;
using std::chrono::minutes;

// Inherits the constructors, so that StoreTest can hand its HouseRules through to CasinoTest.
struct RulesTest : CasinoTest {
    using CasinoTest::CasinoTest;

    // Plays one game that may count toward something, and expects it to be booked.
    WagerResponseData play(std::int64_t bet, std::int64_t prize, auto change) {
        WagerRequestData wager = device.game(bet, prize);
        // Runs after device.game has filled in the usual values and before the wager is sent, so a
        // test sets only what matters to it.
        change(wager);
        WagerResponse reply = device.play(wager);
        EXPECT_TRUE(reply.Success) << reply.Error;
        // A refused game has already failed the expectation above. The empty data lets the test go
        // on instead of reading an optional that holds nothing.
        return reply.Data.value_or(WagerResponseData());
    }
    // The host has changed something, and started the casino again.
    void goOnIn(Casino& later) {
        // Keeps a reference to later, which must live as long as the device sends requests. Each
        // answer is saved at once, so that the database has its outcome before the test looks at
        // it or changes it.
        device.reach([&](const HttpRequest& request) {
            HttpReply reply = later.answer(request);
            EXPECT_TRUE(later.save());
            return reply;
        });
        device.login();
    }
    static const Content& content() {
        // Read at the first call and kept for the whole run. Tests that cover tables therefore
        // change a Content::read of their own and leave this one alone.
        static const Content content = Content::read();
        return content;
    }
    // Milliseconds, the unit of the end times in the replies. Dividing one duration by another
    // gives a plain number.
    static std::int64_t now() { return engine::Clock::utcNow().time_since_epoch() / std::chrono::milliseconds(1); }
    MiniChallengeResponseData waitFor(std::string_view task) {  // they come in any order, one after another is over
        // Ends only when a task of this type turns up, so the type has to be among those that the
        // player can get.
        for (;;) {
            const auto challenge = *device.get<MiniChallengeResponse>("getMiniChallenge").Data;
            if (challenge.Type == task) return challenge;
            clock.advance(hours(12));
            device.login();
        }
    }
    std::vector<InboxItem> inbox() {  // without the letter that welcomes new players
        std::vector<InboxItem> messages = device.get<InboxResponse>("getInboxMessages").Data->Items;
        std::erase_if(messages, [](const InboxItem& message) { return message.Type == "cs_gift"; });
        return messages;
    }
};

// Where play money buys coins.
struct StoreTest : RulesTest {
    StoreTest() : RulesTest(HouseRules{.playMoney = true}) {}

    // An empty ID stands for a refusal, which tests compare with and which buy passes on to pay.
    std::string order(std::string_view package) {
        auto reply =
            device.post<OrderInitResponse>("OrderInit", engine::toJson(OrderInitRequest{std::string(package)}));
        return reply.Success ? reply.Data->OrderID : "";
    }
    // Payer, order and package are separate, so that a test can let another player pay, or name a
    // package that the order wasn't made for.
    static TransactionValidationResponse pay(Device& payer, const std::string& order, std::string package) {
        return payer.post<TransactionValidationResponse>(
            "postTransactionValidation", engine::toJson(TransactionValidationRequestData{
                                             .PurchasableKey = std::move(package), .TransactionID = order}));
    }
    // What the table says, before worlds and tiers add to it. The package must be in the table,
    // because the result of the search is used unchecked.
    static std::int64_t coinsOf(std::string_view package) {
        const auto& packages = content().store.Packages;
        return sum(std::ranges::find(packages, package, &IAPPackage::KeyName)->Resources, "credits");
    }
    bool buy(std::string package) { return pay(device, order(package), package).Success; }
};

TEST_F(RulesTest, AStartingGameGetsAllItAsksFor) {
    BatchRequestData request;
    for (std::string_view call : BATCHED_CALLS) {
        request.Requests.push_back({.ID = std::string(call), .Method = "GET", .URL = "/api/" + std::string(call)});
    }
    auto reply = device.post<BatchResponse>("batch", engine::toJson(request));
    ASSERT_EQ(reply.Data->Responses.size(), BATCHED_CALLS.size());
    for (const BatchResponseDataItem& item : reply.Data->Responses) {
        EXPECT_TRUE(item.Body.Success) << item.ID;
        // This call succeeds like the others, but a new player has no such game yet, so it is the
        // one reply without data.
        const bool isOff = item.ID == "getMiniGame";
        EXPECT_EQ(item.Body.Data.text.empty(), isOff) << item.ID;
    }
    EXPECT_EQ(device.get<WorldMapResponse>("getMapConfig").Data->Worlds[1].ID, "downtown");
    // Repeats the first request, which also makes the batch one longer than BATCHED_CALLS. It is
    // refused as a whole.
    request.Requests.push_back(request.Requests.front());
    EXPECT_FALSE(device.post("batch", engine::toJson(request)).Success);
}

TEST_F(RulesTest, ABonusIsPaidOnceHoweverOftenItsReplyIsLost) {
    // The last argument is the ID of the request. Sending the same ID again stands for a game that
    // never got its reply: it is told the same amount, and the balance grows once.
    auto claim = [&](const char* id) { return device.post<BonusHourlyClaimResponse>("postHourlyBonus", "", id); };
    const std::int64_t bonus = sum(claim("first").Data->DeltaResources, "credits");
    EXPECT_EQ(sum(claim("first").Data->DeltaResources, "credits"), bonus);
    EXPECT_FALSE(claim("second").Success);
    EXPECT_EQ(device.credits(), start + bonus);
    // Two seconds short of the hour is still too early. The same ID then succeeds after the rest
    // of the wait, so a refusal isn't kept as the answer to that ID.
    clock.advance(minutes(60) - std::chrono::seconds(2));
    EXPECT_EQ(claim("third").Code, ResponseCodes::ErrorHourlyBonusTimeOut);
    clock.advance(std::chrono::seconds(2));
    EXPECT_TRUE(claim("third").Success);
    EXPECT_FALSE(device.post("postHourlyBonusReady").Success);  // for testers only
}

TEST_F(RulesTest, ATierAddsItsShareToTheCoin) {
    openWorlds(6);
    change("$.Resources.vip_points", 100);
    const auto claimed = device.post<BonusHourlyClaimResponse>("postHourlyBonus");
    const std::int64_t bonus = content().map.Worlds[5].Benefits.HourlyBonusAmount;
    // A hundred points bring a tier that adds one tenth. Dividing first keeps to whole numbers:
    // 60,000 would become 6000 * 11 = 66,000.
    EXPECT_EQ(sum(claimed.Data->DeltaResources, "credits"), bonus / 10 * 11);
}

// Levels were longer once: the one that a player has come to by then would have taken years.
TEST_F(RulesTest, NoLevelIsMoreThanSomeEveningsAway) {
    openWorlds(9);
    change("$.Level.Level", 90);
    change("$.Level.XPDelta", 126'000'000'000'000);
    // A quarter of XPDelta. The casino shortens the level when the player logs in, and must keep
    // the share that is left, which the comparison below checks.
    change("$.Level.XPLeft", 31'500'000'000'000);
    device.login();
    const LevelConfigResponseData level = *device.get<LevelConfigResponse>("getLevelConfig").Data;
    EXPECT_EQ(level.Level, 90);
    EXPECT_EQ(level.XPLeft, level.XPDelta / 4);
    const std::int64_t highest = content().map.Worlds.back().Benefits.MaxBet;
    // At the highest bet of the last world, a level is worth no more than 500 games.
    EXPECT_LE(level.XPDelta, 500 * highest);
    // One point short, and just enough credits for one bet, so that the next game has to bring the
    // level.
    change("$.Level.XPLeft", 1);
    leaveCredits(highest);
    device.login();
    const std::optional<LevelUpData> next = play(highest, 0, [](auto&) {}).LevelUp;
    ASSERT_TRUE(next);
    EXPECT_EQ(next->XPDelta, level.XPDelta);
    EXPECT_GE(sum(next->Levels[0].RewardResources, "credits"), 15 * highest);
}

TEST_F(RulesTest, TheDailyStreakGrowsAndBreaks) {
    std::vector<std::int32_t> days;
    std::int64_t won = 0;
    // Pauses of 20, 20 and 30 hours keep the streak, so the claims fall on days 0 to 3. After 60
    // hours it is broken, and the next claim is on day 0 again.
    for (int pause : {20, 20, 30, 60}) {
        auto reply = device.post<BonusDailyClaimResponse>("postDailyBonus");
        ASSERT_TRUE(reply.Success) << reply.Error;
        days.push_back(reply.Data->Meta.Streak.Day);
        // Each claim brings the result of the wheel and the amount for its day of the streak.
        won += reply.Data->Meta.WheelResult.Value + reply.Data->Meta.Streak.Values[days.back()];
        EXPECT_FALSE(device.post("postDailyBonus").Success);
        clock.advance(hours(pause));
        device.login();
    }
    EXPECT_THAT(days, testing::ElementsAre(0, 1, 2, 3));
    EXPECT_EQ(device.post<BonusDailyClaimResponse>("postDailyBonus").Data->Meta.Streak.Day, 0);
    // More than won, because the claim on the line above came after the sum was made.
    EXPECT_GT(device.credits(), start + won);
    for (int day = 1; day <= 21; day++) {
        clock.advance(hours(20));
        device.login();
        // The claim before the loop was day 0. Days 1 to 20 count up, and then the streak goes
        // back to 14 instead of 21, so that its last seven days repeat.
        EXPECT_EQ(device.post<BonusDailyClaimResponse>("postDailyBonus").Data->Meta.Streak.Day, day < 21 ? day : 14);
    }
}

TEST_F(RulesTest, ATierMultipliesWhatTheDailyWheelShowsButNotItsJackpot) {
    for (const auto& [slice, tenths] : {std::pair(1'000'000, 11), {0, 10}}) {  // one without a value is the jackpot
        Content content = Content::read();
        // Three equal slices leave nothing to chance, so the tier's effect can be worked out
        // exactly.
        for (BonusWheelMetadata& wheel : content.bonuses.Wheels) wheel.Slices.assign(3, {.Value = slice, .Weight = 1});
        const engine::ContentCover cover({{"server/bonuses.json", engine::toJson(content.bonuses)}});
        // Ends with each pass. The next pass points the device at its own casino before it sends
        // anything.
        Casino later(folder.path);
        goOnIn(later);
        change("$.Resources.vip_points", 100);
        const auto claimed = device.post<BonusDailyClaimResponse>("postDailyBonus").Data.value();
        // The amount for the streak is taken off first, so that only the wheel is compared: a
        // slice of 1,000,000 has to bring 1,100,000 with the tier, while the jackpot brings just
        // what the reply says.
        const std::int64_t forStreak = claimed.Meta.Streak.Values[claimed.Meta.Streak.Day];
        EXPECT_EQ(sum(claimed.DeltaResources, ResourcesKeys::CREDITS) - forStreak,
                  claimed.Meta.WheelResult.Value * tenths / 10);
        clock.advance(hours(20));
    }
}

TEST_F(RulesTest, EachDayOnTheWayToTheNextWorldRaisesWhatTheNextVisitBrings) {
    openWorlds(6);
    device.get("getAchievements");
    const auto bonus = [&] { return device.get<BonusHourlyResponse>("getHourlyBonus").Data->Meta.CreditsPerHour; };
    std::int64_t shown = content().map.Worlds[5].Benefits.HourlyBonusAmount;
    for (int day = 0; day < 3; day++) {
        EXPECT_TRUE(device.post("postDailyBonus").Success);
        // Continues the same visit, where the hourly amount must stay what the game already shows.
        // It rises only with the login a day later, and the claim then pays exactly the raised
        // amount.
        device.resume();
        EXPECT_EQ(bonus(), shown) << "The game still says so";
        clock.advance(hours(24));
        device.login();
        EXPECT_GT(bonus(), shown);
        shown = bonus();
        EXPECT_EQ(sum(device.post<BonusHourlyClaimResponse>("postHourlyBonus").Data->DeltaResources, "credits"), shown);
    }
    // Even after a hundred days the amount stays under that of the next world, so opening it still
    // brings more.
    change("$.DaysOnTheWay", 100);
    EXPECT_GT(bonus(), shown);
    EXPECT_LT(bonus(), content().map.Worlds[6].Benefits.HourlyBonusAmount);
}

TEST_F(RulesTest, TheNeverEndingBonusPaysWhatHasGrown) {
    // Part of the key that a claim is encrypted with. Game and casino count separately, so it goes
    // up only when a claim was accepted; a refused one must leave it as it is.
    std::int32_t counter = device.secrets.NEVER_ENDING_ENCRYPTION_COUNTER;
    const auto claim = [&](std::int64_t credits) {
        NeverEndingClaimRequestData request;
        request.Credits = credits;
        request.encrypt(std::to_string(counter) + device.token, device.secrets.NeverEndingSalt);
        auto reply = device.post<NeverEndingClaimResponse>("postNeverEndingClaim", engine::toJson(request));
        counter += reply.Success ? 1 : 0;
        return reply;
    };
    EXPECT_FALSE(claim(1).Success);  // it belongs to a later world
    EXPECT_FALSE(device.get<NeverEndingResponse>("getNeverEndingConfig").Data);
    openWorlds(5);
    // One ahead of the casino, the claim can't be read with the expected key and counts as
    // cheating. It is set back before the next claim.
    counter++;
    EXPECT_EQ(claim(1).Code, ResponseCodes::ErrorCheat);
    counter--;
    EXPECT_TRUE(claim(250'000).Success);
    // Nothing has grown since the claim before, so the same amount is refused.
    EXPECT_FALSE(claim(250'000).Success);
    // Small claims that come too early are accepted but bring nothing: the balance below holds
    // only the first 250,000. They still raise the counter.
    for (int i = 0; i < 10; i++) EXPECT_TRUE(claim(3'000).Success);  // the game's clock may be ahead, for nothing
    EXPECT_EQ(device.credits(), start + 250'000);
    clock.advance(minutes(1));
    // After a minute enough has grown to pay 8000 in full.
    EXPECT_EQ(claim(8'000).Data->Resources[0].Value, 8'000);
    EXPECT_EQ(device.credits(), start + 258'000);
}

// The clock was a year ahead when everything was claimed.
TEST_F(StoreTest, NoWaitIsLongerThanItsPeriod) {
    const engine::UtcTime today = engine::Clock::utcNow();
    clock.setDevice(today + hours(365 * 24));
    device.login();
    // These calls store times that are counted from a year ahead. Setting the clock back then
    // leaves them far in the future, where each has to be cut to the length of its own period.
    for (const char* call : {"postHourlyBonus", "postDailyBonus", "postMiniGame"}) device.post(call);
    for (const char* call : {"getMiniChallenge", "getBingoGame", "getUpliftingDealsConfig"}) device.get(call);
    Device latecomer(server, folder.path, "latecomer");
    clock.setDevice(today);
    latecomer.login();
    const std::vector<DynamicPopupData> popups = latecomer.get<DynamicPopupResponse>("getDPConfig").Data->Items;
    for (const DynamicPopupData& popup : popups) {
        // The cooldown is given in minutes, the times in milliseconds.
        EXPECT_LE(popup.StartAt - now(), popup.Cooldown * MINUTE) << popup.ID;
    }
    device.login();
    EXPECT_LE(device.get<BonusHourlyResponse>("getHourlyBonus").Data->ReadyAt - now(), HOUR);
    EXPECT_LE(device.get<BonusDailyResponse>("getDailyBonus").Data->ReadyAt - now(), DAY);
    EXPECT_LE(device.get<MiniChallengeResponse>("getMiniChallenge").Data->EndTime - now(), 7 * DAY);
    EXPECT_LE(device.get<GetBingoGameResponse>("getBingoGame").Data->ExpiredAt - now(), 30 * DAY);
    EXPECT_LE(device.get<UpliftingDealsResponse>("getUpliftingDealsConfig").Data->EndAt - now(), 2 * DAY);
    // Shows that the shortened wait is kept. If it were counted afresh from every request, the
    // bonus would stay an hour away for good.
    clock.advance(hours(1));
    EXPECT_TRUE(device.post("postHourlyBonus").Success);
}

TEST_F(RulesTest, ReachedGoalsOpenTheNextWorld) {
    EXPECT_EQ(device.post("openWorld").Code, ResponseCodes::ErrorCheat);
    ASSERT_FALSE(device.get<AchievementsResponse>("getAchievements").Data->Items.empty());
    EXPECT_EQ(device.post("openWorld").Code, ResponseCodes::ErrorCheat);
    device.post("postHourlyBonus");
    // The prize equals the bet, so fifty games count toward the goals without changing the purse.
    for (int i = 0; i < 50; i++) play(50'000, 50'000, [](auto&) {});
    auto reply = device.post<WorldOpeningResponse>("openWorld");
    ASSERT_TRUE(reply.Success);
    EXPECT_EQ(reply.Data->CurrentWorldID, "downtown");
    EXPECT_FALSE(device.get<WorldMapResponse>("getMapConfig").Data->Worlds[1].Locked);
    // Opening the world has brought one gift. Claiming uses it up, so the second claim finds none.
    EXPECT_EQ(device.owned("major_gift"), 1);
    EXPECT_TRUE(device.post("postClaimGift?gift_resource_key=major_gift").Success);
    EXPECT_FALSE(device.post("postClaimGift?gift_resource_key=major_gift").Success);
}

// From the level of bingo on they get what the host has put into it.
TEST_F(RulesTest, ABagOfBallsBringsCoinsToPlayersWithoutBingo) {
    Content content = Content::read();
    // Each gift holds three balls and nothing else, so all coins in the reply must have been
    // exchanged for balls.
    for (auto& [key, gift] : content.bonuses.Gifts) gift = {.BingoBalls = 3};
    const engine::ContentCover cover({{"server/bonuses.json", engine::toJson(content.bonuses)}});
    Casino later(folder.path);
    goOnIn(later);
    // At level 1 the three balls become 120,000 coins, 40,000 for each. At level 50 they stay
    // balls and no coins are added.
    for (const auto& [level, coins, balls] : {std::tuple(1, 120'000, 0), {50, 0, 3}}) {
        change("$.Resources.minor_gift", 1);
        change("$.Level.Level", level);
        const auto gift = device.post<ClaimGiftResponse>("postClaimGift?gift_resource_key=minor_gift").Data.value();
        EXPECT_EQ(sum(gift.GiftResources, ResourcesKeys::CREDITS), coins);
        EXPECT_EQ(sum(gift.GiftResources, ResourcesKeys::BINGO_BALLS), balls);
    }
}

// Meanwhile the host has set other goals, and taken away worlds, cards and tasks that the player was at.
TEST_F(RulesTest, PlayersGoOnAfterAHostHasChangedTheTables) {
    // The goals and one game are recorded under the old tables. That game must still count
    // afterwards, as one of the seven that the changed goal asks for.
    device.get("getAchievements");
    play(50, 0, [](auto&) {});
    Content content = Content::read();
    content.map.Worlds.resize(2);
    content.map.Worlds[1].Goals = {{.Type = "spins", .Target = 7}};
    content.game.GameIcons.resize(1);
    content.bingo.Cards.resize(1);
    content.challenges.BatchGifts.resize(2);
    content.players.MaxBingoBall = 5;
    const engine::ContentCover cover({{"server/map.json", engine::toJson(content.map)},
                                      {"server/game.json", engine::toJson(content.game)},
                                      {"server/bingo.json", engine::toJson(content.bingo)},
                                      {"server/challenges.json", engine::toJson(content.challenges)},
                                      {"server/players.json", engine::toJson(content.players)}});
    // Still answered by the first casino, so that a card and a task exist. The changes below then
    // move the player to places that the shortened tables no longer have.
    device.get("getBingoGame");
    device.get("getMiniChallenge");
    change("$.Bingo.Level", 5);
    change("$.Challenge.Index", 4);
    Casino later(folder.path);
    goOnIn(later);
    EXPECT_EQ(device.get<PlayerResponse>("getPlayerData").Data->MaxBingoBall, 10);  // the game shows no more than these

    const AchievementData goal = device.get<AchievementsResponse>("getAchievements").Data->Items.at(0);
    EXPECT_EQ(goal.Target, 7);
    EXPECT_EQ(goal.Value, 1);
    const BingoGameResponseData card = *device.get<GetBingoGameResponse>("getBingoGame").Data;
    // Card 5 has gone, so the player gets the first one, which is also the next because the table
    // holds a single card.
    EXPECT_EQ(card.Level, 1);
    EXPECT_EQ(card.NextLevel, 1) << "there is no other";
    EXPECT_TRUE(device.post("postBingoBall").Success);
    clock.advance(hours(73));
    device.login();
    // One of ten balls was drawn. The lower limit of 5 takes none of the others away, not even
    // after three days.
    EXPECT_EQ(device.owned("bingo_ball"), 9);  // they keep what is above the new limit
    EXPECT_LT(device.get<MiniChallengeResponse>("getMiniChallenge").Data->Index, 2);
    // Puts the player in the last world that is left, with the goal reached at 7 of 7. Opening
    // another is refused all the same, because none follows.
    change("$.Worlds", 2);
    change("$.Goals.Items[0].Value", 7);
    EXPECT_EQ(device.post("openWorld").Code, ResponseCodes::ErrorCheat);
}

TEST_F(StoreTest, AGoalMayBeToBecomeAnImportantPlayer) {
    openWorlds(7);
    const auto tier = [&] {
        const auto goals = device.get<AchievementsResponse>("getAchievements").Data->Items;
        return std::ranges::find(goals, "vip_level", &AchievementData::Type)->Value;
    };
    EXPECT_EQ(tier(), 0);
    EXPECT_TRUE(buy("coins_3"));
    EXPECT_EQ(tier(), 1);
}

TEST_F(RulesTest, AJackpotGrowsWithItsBetAndIsPaidByTheGameThatWinsIt) {
    // Returns zero when no bucket has this bet, so a lost bucket shows up as a failed comparison.
    auto value = [&](std::int64_t bet) {
        auto reply = device.get<ScalingProgressiveResponse>("getScalingProgressive?progKey=machine005-jackpot-mini");
        for (auto [bucket, amount] : *reply.Data->Buckets) {
            if (bucket == bet) return amount;
        }
        return std::int64_t{0};
    };
    auto playFor = [&](std::int64_t prize, WagerScalingProgressive jackpot) {
        play(1000, prize, [&](auto& wager) { wager.GameKey = "Machine005", wager.ScalingProgressives = {jackpot}; });
    };
    const std::string key = "machine005-jackpot-mini";
    EXPECT_EQ(value(1000), 10'000);
    for (int i = 0; i < 10; i++) playFor(0, {key});
    // Ten games add 335, which is 33.5 each. If every game were rounded down to whole credits,
    // only 330 would be there.
    EXPECT_EQ(value(1000), 10'335);
    EXPECT_EQ(value(500), 5000);
    // The win is claimed in a game of another machine, so it neither empties the jackpot nor adds
    // to it.
    play(1000, 50'000, [&](auto& wager) { wager.ScalingProgressives = {{key, true}}; });  // another machine's game
    EXPECT_EQ(value(1000), 10'335);
    // A prize of 9999 is below the amount held and can't be the jackpot. The game adds its share
    // like any other: 10,368.5, shown as 10,368.
    playFor(9'999, {key, true});  // which isn't the jackpot
    EXPECT_EQ(value(1000), 10'368);
    // This game's share brings the jackpot to 10,402. The game saw 10,301 and is paid that, so the
    // difference of 101 stays on top of the base: 10,000 + 101 = 10,101.
    playFor(10'400, {key, true, 10'301});  // what it held when the game last looked
    EXPECT_EQ(value(1000), 10'101);
    // Without an amount that the game saw, the whole jackpot is taken and it starts at its base
    // again.
    playFor(10'400, {key, true});
    EXPECT_EQ(value(1000), 10'000);
}

TEST_F(RulesTest, AJackpotWithAnotherNameKeepsWhatItHasGathered) {
    Database(folder.path + "/players.db")
        .run("INSERT INTO jackpots VALUES ('machine018-jackpot-grand', 1000, 5000000), ('marnu', 1000, 1000000)");
    // Opening a casino on the folder joins the old row to the new one. The device still talks to
    // the first casino and sees the result in the shared database.
    const Casino later(folder.path);
    const auto grown = [&] {
        const auto reply = device.get<ScalingProgressiveResponse>("getScalingProgressive?progKey=marnu");
        const auto bucket = std::ranges::find(*reply.Data->Buckets, 1000, &ScalingProgressiveBucketData::Bucket);
        // Takes off what the jackpot starts with. The rows hold thousandths: 5,000,000 and
        // 1,000,000 together make 6000 credits.
        return bucket->Value - 2'000'000;
    };
    EXPECT_EQ(grown(), 6000);
    // Names the jackpot as it was called before. Its share must reach the renamed one, which then
    // stands at 6001.
    play(1000, 0, [](auto& wager) {  // a game that has waited on the device since then
        wager.GameKey = "Machine018", wager.ScalingProgressives = {{"machine018-jackpot-grand"}};
    });
    EXPECT_EQ(grown(), 6001);
}

TEST(Rules, AMachineMayHaveBetsThatNoWorldLimits) {
    std::string file = engine::readContent("server/game.json");
    // Position 1 is just behind the opening brace, so the new member comes first in the object and
    // needs the comma at its end.
    file.insert(1, R"("SlotsBets": {"SlotBets": [{"SlotID": "s::Machine005", "BetLevels": [70, 250000]}]},)");
    const engine::ContentCover cover({{"server/game.json", file}});
    const engine::TemporaryFolder folder;
    // Created after the cover, which has to be in place before the casino reads its tables. This
    // is why the test has a folder and a device of its own.
    Casino casino(folder.path);
    Device device([&](const HttpRequest& request) { return casino.answer(request); }, folder.path);
    const auto isBooked = [&](std::string machine, std::int64_t bet) {
        WagerRequestData wager = device.game(bet, 0);
        wager.GameKey = std::move(machine);
        return device.play(wager).Success;
    };
    EXPECT_TRUE(isBooked("Machine005", 70) && isBooked("Machine005", 250'000));
    // The list replaces the usual bets for that machine: 100 is no longer allowed there, while
    // 250,000 remains too high elsewhere.
    EXPECT_FALSE(isBooked("Machine005", 100) || isBooked("Machine001", 250'000));
    const auto jackpot =
        device.get<ScalingProgressiveResponse>("getScalingProgressive?progKey=machine005-jackpot-mini");
    // A bet that only this machine has needs its own bucket in the jackpot, and just one.
    EXPECT_EQ(std::ranges::count(*jackpot.Data->Buckets, 70, &ScalingProgressiveBucketData::Bucket), 1);
}

TEST_F(RulesTest, AWinCollectsNoMoreThanItEarns) {
    constexpr std::int64_t highest = 100'000, lowest = 50;
    const auto hasGift = [&](std::int64_t bet, std::int64_t prize) {
        // A gift shows as an entry beyond the two that a game without one may bring.
        return play(bet, prize, [](auto& wager) { wager.Collectables = {"gift_win"}; }).Resources.size() > 2;
    };
    // One credit short of a hundred times the bet: the win is too small for a gift, even at the
    // highest bet.
    EXPECT_FALSE(hasGift(highest, 100 * highest - 1));
    int gifts = 0;
    for (int game = 0; game < 100; game++) {
        EXPECT_TRUE(hasGift(highest, 100 * highest));
        // If the chance follows the bet, 50 against 100,000 is one in 2000, so a hundred games
        // would bring about 0.05 gifts. The limit of 5 leaves ample room for luck.
        gifts += hasGift(lowest, 100 * lowest);
    }
    EXPECT_LT(gifts, 5) << "The lowest bet would win as much as the highest";
}

TEST_F(RulesTest, ASharedJackpotFallsBeforeItsLimit) {
    openWorlds(6);
    savedTogether = 50;  // it may take thousands of games
    // Stops at the first letter. Prize and bet are equal, so the purse lasts however long it
    // takes; the upper bound keeps the test from running on if the jackpot doesn't fall.
    for (int i = 0; i < 10'000 && inbox().empty(); i++) {
        play(1'000'000, 1'000'000, [](auto& wager) { wager.ProgressiveKeys = {"silver_jackpot"}; });
    }
    ASSERT_EQ(inbox().size(), 1U);
    const InboxItem message = inbox()[0];
    EXPECT_EQ(message.Type, "progressive_bonus");
    EXPECT_THAT(message.getRewardedResourceValue("credits"),
                testing::AllOf(testing::Ge(20'000'000), testing::Le(40'000'000)));
    const std::int64_t before = device.credits();
    // The prize waits in the letter and reaches the purse only when it is claimed, and only once.
    EXPECT_TRUE(device.post("postClaimInbox?itemid=" + message.ID).Success);
    EXPECT_FALSE(device.post("postClaimInbox?itemid=" + message.ID).Success);
    EXPECT_EQ(device.credits(), before + message.getRewardedResourceValue("credits"));
}

TEST_F(RulesTest, ASharedJackpotGrowsWhileSomebodyLooksOn) {
    const auto value = [&] {
        return device.get<ProgressiveResponse>("getProgressives?keys=gold_jackpot").Data->Items[0].Value;
    };
    const std::int64_t seed = value();
    clock.advance(std::chrono::seconds(30));
    const std::int64_t grown = value() - seed;
    EXPECT_GT(grown, 1000);
    // A day is 2880 times as long as the half minute above, yet the jackpot may grow by no more
    // than four times as much. Time without requests must not count in full.
    clock.advance(hours(24));  // nobody looks
    device.login();
    EXPECT_LE(value() - seed, 4 * grown);
}

TEST_F(RulesTest, MachinesFindTheirProgressAgain) {
    EXPECT_EQ(device.get<GetSlotProgressResponse>("getSlotProgress?SlotID=Machine103").Data->text, "{}");
    device.post("postSlotProgress?SlotID=Machine103",
                R"({"General":{"SpinCount":3},"PerBet":{"50":{"M":[1,2]},"100":7}})");
    // Only what is named changes: General and the entry for 100 stay, while the array M is
    // replaced and not joined with the old one.
    device.post("postSlotProgress?SlotID=Machine103", R"({"PerBet":{"50":{"M":[5]}}})");
    EXPECT_EQ(device.get<GetSlotProgressResponse>("getSlotProgress?SlotID=Machine103").Data->text,
              R"({"General":{"SpinCount":3},"PerBet":{"50":{"M":[5]},"100":7}})");
    // Progress has to be a JSON object. Other values and an empty body are refused, and what was
    // stored stays.
    for (const char* news : {"[1]", "null", "", "7"}) {
        EXPECT_FALSE(device.post("postSlotProgress?SlotID=Machine103", news).Success);
    }
    play(100, 0,
         [](auto& wager) { wager.GameKey = "Machine103", wager.Progress = {R"({"General":{"SpinCount":4}})"}; });
    // Here the wager is booked although its progress is no object. Only the progress is dropped,
    // as the comparison below shows.
    play(100, 0, [](auto& wager) { wager.GameKey = "Machine103", wager.Progress = {"[1]"}; });
    EXPECT_EQ(device.get<GetSlotProgressResponse>("getSlotProgress?SlotID=Machine103").Data->text,
              R"({"General":{"SpinCount":4},"PerBet":{"50":{"M":[5]},"100":7}})");
    EXPECT_FALSE(device.post("postSlotProgress?SlotID=../../etc/passwd", "{}").Success);
}

TEST_F(StoreTest, TheCasinoFillsThePurseEachDay) {
    EXPECT_EQ(device.owned("play_money"), 2000);
    device.login();
    EXPECT_EQ(device.owned("play_money"), 2000);
    for (int day = 1; day < 20; day++) {
        clock.advance(hours(12));
        device.login();
        clock.advance(hours(8));
        device.login();
        // Each round lasts 20 hours and adds 500 once, although the player logs in twice. The
        // purse fills to 10,000 in round 16 and then stays there.
        EXPECT_EQ(device.owned("play_money"), std::min(2000 + 500 * day, 10'000));
    }
    // A purse above the limit isn't filled, but nothing is taken from it either.
    change("$.Resources.play_money", 12'000);  // from when the house filled it further
    clock.advance(hours(20));
    device.login();
    EXPECT_EQ(device.owned("play_money"), 12'000);

    change("$.Resources.play_money", 0);
    // A whole day passes without a login. The purse must still get its 500, and not more, by the
    // time the daily bonus is claimed.
    for (int i = 0; i < 3; i++) {  // the game is left open overnight
        clock.advance(hours(8));
        device.get("getInboxMessages");
    }
    device.post("postDailyBonus");
    EXPECT_EQ(device.owned("play_money"), 500);
}

TEST_F(StoreTest, AnOrderIsPaidOnceAndBringsTheSameHoweverOftenItIsAsked) {
    EXPECT_EQ(order("no_package"), "");
    EXPECT_EQ(order("coins_5"), "");  // the purse holds too little
    const std::string id = order("coins_lucky");
    Device other(server, folder.path, "other");
    // The wrong player, the wrong package and an unknown ID are refused alike. None of them uses
    // the order up, since its owner can still pay below.
    EXPECT_EQ(pay(other, id, "coins_lucky").Code, ResponseCodes::ErrorFraud);
    EXPECT_EQ(pay(device, id, "coins_4").Code, ResponseCodes::ErrorFraud);
    EXPECT_EQ(pay(device, "guessed", "coins_lucky").Code, ResponseCodes::ErrorFraud);
    EXPECT_EQ(device.credits(), start);

    const auto first = pay(device, id, "coins_lucky");
    ASSERT_TRUE(first.Success) << first.Error;
    // The factor is a float, so coins is turned into one as well: the product has to round as a
    // float before it is cut to whole credits.
    const float factor = first.Data->MultiplierWheelResults->Value;
    const auto coins = static_cast<float>(coinsOf("coins_lucky"));
    EXPECT_EQ(sum(first.Data->DeltaResources, "credits"), static_cast<std::int64_t>(coins * factor));
    const auto second = pay(device, id, "coins_lucky");
    // The error code tells the game that the order was already processed, but the reply carries
    // the same data as the first, so a lost reply can be made up for. Coins, price and points are
    // booked once.
    EXPECT_EQ(second.Code, ResponseCodes::ErrorTransactionProcessed);
    EXPECT_EQ(engine::toJson(*second.Data), engine::toJson(*first.Data));
    EXPECT_EQ(device.credits(), start + sum(first.Data->DeltaResources, "credits"));
    EXPECT_EQ(device.owned("play_money"), 2000 - 1499);
    EXPECT_EQ(device.owned("vip_points"), 180);
}

TEST_F(StoreTest, PacksGrowWithTheWorldsAsTheyAreShown) {
    openWorlds(6);
    change("$.DaysOnTheWay", 3);
    const auto packages = device.get<IAPResponse>("getIAPPackages").Data->Packages;
    const auto shown = std::ranges::find(packages, "coins_1", &IAPPackage::KeyName)->getTotalAward();
    EXPECT_GT(amountOf(shown, "credits"), coinsOf("coins_1"));
    const std::int64_t before = device.credits();
    // The player gets exactly what the shop listed, not the smaller amount in the table.
    EXPECT_TRUE(buy("coins_1"));
    EXPECT_EQ(device.credits(), before + amountOf(shown, "credits"));
}

// The game or the casino has ended in between, and with the next visit packages hold more.
TEST_F(StoreTest, AnOrderBringsWhatTheTillHasSaidInALaterVisit) {
    openWorlds(6);
    device.get("getAchievements");
    const auto shown = [&] {
        const auto packages = device.get<IAPResponse>("getIAPPackages").Data->Packages;
        return sum(std::ranges::find(packages, "coins_1", &IAPPackage::KeyName)->Resources, "credits");
    };
    const auto brought = [&](const std::string& id) {
        return sum(pay(device, id, "coins_1").Data->DeltaResources, "credits");
    };
    const std::int64_t told = shown();
    // Both orders are made while packages hold the smaller amount. The first one is made first, so
    // the other sits at index 1 of the stored list, also after the first was paid.
    const std::string id = order("coins_1"), old = order("coins_1");
    device.post("postDailyBonus");
    // Together with the login this raises what packages hold, which the next line checks. The
    // order must still bring the amount from the time it was made.
    change("$.Resources.vip_points", 100);
    device.login();
    EXPECT_GT(shown(), told);
    EXPECT_EQ(brought(id), told);

    Database(folder.path + "/players.db")  // as the casino kept it before
        .run("UPDATE players SET document = json_remove(document, '$.Offers.Orders[1].Goods')");
    // An order without stored goods brings what the package holds now, which is more than was
    // told.
    EXPECT_GT(brought(old), told);
}

TEST_F(StoreTest, ATierAddsItsShareToAPack) {
    change("$.Resources.vip_points", 100);
    EXPECT_TRUE(buy("coins_1"));
    EXPECT_EQ(device.credits(), start + coinsOf("coins_1") / 10 * 11);
}

TEST_F(StoreTest, APackTellsOfTheBallsThatThereWasRoomFor) {
    // The purse takes 200 balls, so there is room for three. The reply must name those three, not
    // the number in the pack.
    change("$.Resources.bingo_ball", 197);
    const auto bought = pay(device, order("offer_today_big"), "offer_today_big");
    EXPECT_EQ(sum(bought.Data->DeltaResources, "bingo_ball"), 3);
    EXPECT_EQ(device.owned("bingo_ball"), 200);
}

TEST_F(StoreTest, AnOrderLastsADay) {
    // Two orders of the same age: the first is paid after 23 hours, the second is too old after
    // 25. The refused one brings no coins.
    const std::string first = order("coins_1"), second = order("coins_1");
    clock.advance(hours(23));
    device.login();
    EXPECT_TRUE(pay(device, first, "coins_1").Success);
    clock.advance(hours(2));
    EXPECT_FALSE(pay(device, second, "coins_1").Success);
    EXPECT_EQ(device.credits(), start + coinsOf("coins_1"));
}

TEST_F(RulesTest, WithoutPlayMoneyNothingIsForSale) {
    EXPECT_EQ(device.owned("play_money"), 0);
    EXPECT_TRUE(device.get<IAPResponse>("getIAPPackages").Data->Packages.empty());
    EXPECT_FALSE(device.get<UpliftingDealsResponse>("getUpliftingDealsConfig").Data);
    // Nothing could be bought with a further spin's offer here, so the reply has none.
    EXPECT_FALSE(device.post<BonusDailyClaimResponse>("postDailyBonus").Data->Meta.Next);
    EXPECT_FALSE(device.post("OrderInit", R"({"PurchasableKey":"coins_1"})").Success);
}

TEST_F(StoreTest, DealsOpenInTheirOrder) {
    // Neither call moves on while the first deal is unpaid.
    EXPECT_FALSE(device.post("postNextUpliftingDeal").Success);
    EXPECT_FALSE(device.post("postNextUpliftingDealAfterFree").Success);
    EXPECT_TRUE(buy("deal_1"));
    const std::int64_t before = device.credits();
    EXPECT_EQ(device.post<NextUpliftingDealResponse>("postNextUpliftingDeal").Data->CurrentDeal, 1);
    // The second deal is free, so the call for bought deals is refused, and only the one for free
    // deals moves on and pays the 200,000.
    EXPECT_FALSE(device.post("postNextUpliftingDeal").Success);
    EXPECT_TRUE(device.post("postNextUpliftingDealAfterFree").Success);
    EXPECT_EQ(device.credits(), before + 200'000);
}

// Its game may have ended before it asked for the next deal, or something else was bought in between.
TEST_F(StoreTest, ADealThatWasBoughtStaysBought) {
    const auto current = [&] {
        return device.get<UpliftingDealsResponse>("getUpliftingDealsConfig").Data->CurrentDeal;
    };
    // The purchase goes through, but a deal bought out of turn doesn't move the chain.
    EXPECT_TRUE(buy("deal_2"));  // isn't its turn
    EXPECT_EQ(current(), 0);
    EXPECT_TRUE(buy("deal_1"));
    EXPECT_TRUE(buy("coins_1"));
    // The chain has moved without postNextUpliftingDeal, and the purchase of coins in between
    // hasn't hidden that deal_1 was bought. Asking for the next deal now must not move it a second
    // time.
    EXPECT_EQ(current(), 1);
    EXPECT_FALSE(device.post("postNextUpliftingDeal").Success);
    EXPECT_EQ(current(), 1);
    EXPECT_TRUE(device.post("postNextUpliftingDealAfterFree").Success);
    EXPECT_TRUE(buy("deal_2"));
    // A chain lasts two days at most, so after 49 hours it begins again with the first deal.
    clock.advance(hours(49));
    device.login();
    EXPECT_EQ(current(), 0);
}

// As many as their card says in each world.
TEST_F(StoreTest, ADealOfBallsBringsCoinsToPlayersWithoutBingo) {
    openWorlds(2);
    const auto chain = device.get<UpliftingDealsResponse>("getUpliftingDealsConfig").Data->Deals;
    // Takes the first three deals in turn, bought and free ones each with their own call, so that
    // chain[3] is the current one afterwards.
    for (const char* deal : {"deal_1", "", "deal_2"}) {
        if (*deal) EXPECT_TRUE(buy(deal));
        device.post(*deal ? "postNextUpliftingDeal" : "postNextUpliftingDealAfterFree");
    }
    const std::int64_t before = device.credits(), balls = device.owned("bingo_ball");
    EXPECT_TRUE(device.post("postNextUpliftingDealAfterFree").Success);
    // The expected amount comes from the deal's own card for a player without bingo. The number of
    // balls must not change.
    EXPECT_EQ(device.credits(), before + sum(chain[3].giftFor(false), ResourcesKeys::CREDITS));
    EXPECT_EQ(device.owned("bingo_ball"), balls);
}

TEST_F(RulesTest, APopupGivesWhatItsButtonSays) {
    const auto post = [&](const char* action, const char* body = "{}") {
        return device.post<DynamicPopupActionResponse>(
            "dynamic-popups?dp_id=second_chance&dp_action=" + std::string(action), body);
    };
    // Names a far higher amount than the popup gives. The casino goes by its own: 99,999 becomes
    // 1,099,999, which is 1,000,000 more.
    const char* collect = R"({"CloseReason":"collect_x_coins","CoinsAmount":999999999})";
    EXPECT_FALSE(post("close", collect).Success) << "Nobody has seen it";
    EXPECT_FALSE(post("show").Success) << "It is for those who lack coins";
    leaveCredits(99'999);
    EXPECT_TRUE(post("show").Success);
    device.login();
    EXPECT_TRUE(post("show").Success) << "Who has left before they took it finds it again";
    EXPECT_TRUE(post("close", collect).Success);
    EXPECT_EQ(device.credits(), 1'099'999);
    EXPECT_FALSE(post("close", collect).Success);
    leaveCredits(0);
    // Having no credits isn't enough so soon after the last one; the popup can be shown again
    // after four hours.
    EXPECT_FALSE(post("show").Success);
    clock.advance(hours(4));
    EXPECT_TRUE(post("show").Success);
    // Dismissing closes the popup too, so the reward can't be collected afterwards.
    EXPECT_TRUE(post("close", R"({"CloseReason":"dismiss"})").Success);
    EXPECT_FALSE(post("close", collect).Success);
}

TEST_F(RulesTest, ALinkIsPaidOnceAndInItsTime) {
    Content content = Content::read();
    // One millisecond before and after the present is enough, because the test's clock moves only
    // when it is told to.
    content.offers.RewardLinks = {{.Token = "new", .EndAt = now() + 1, .Resources = {{"credits", 700}}},
                                  {.Token = "old", .EndAt = now() - 1, .Resources = {{"credits", 700}}}};
    const engine::ContentCover cover({{"server/offers.json", engine::toJson(content.offers)}});
    Casino later(folder.path);
    goOnIn(later);
    const auto follow = [&](const std::string& token) {
        return device.post("rewardToken", engine::toJson(LinkRewardRequestData{token})).Code;
    };
    EXPECT_EQ(follow("old"), ResponseCodes::ErrorRewardExpired);
    EXPECT_EQ(follow("new"), 0);
    EXPECT_EQ(follow("new"), ResponseCodes::ErrorRewardClaimed);
    EXPECT_EQ(device.credits(), start + 700);
}

TEST_F(RulesTest, FilmsArePaidEachDayAndRatingsOncePerVersion) {
    const std::int64_t film = content().players.Films.Coins, rating = content().players.Ratings.Coins;
    const auto ask = [&](const std::string& action, std::int64_t coins, bool isForRating) {
        return device
            .post("postResource?PARAMS=credits",
                  engine::toJson(ResourceSetValueRequestData{action, coins, isForRating}))
            .Success;
    };
    const auto count = [&](std::int64_t coins) {
        int paid = 0;
        while (paid < 10 && ask("incr", coins, coins == rating)) paid++;
        return paid;
    };
    // A reward can only be added, not set, and the amount must be the one in the table: one credit
    // more is refused.
    EXPECT_FALSE(ask("set", rating, true));
    EXPECT_FALSE(ask("incr", rating + 1, true));
    EXPECT_FALSE(ask("incr", film + 1, false));
    const auto areFilmsOffered = [&] {
        const auto parameters = device.get<ResourceParametersResponse>("getResourceParameters").Data->Items;
        return std::ranges::find(parameters, "ads_video_enabled", &ResourceParameter::ID)->Value == "true";
    };
    EXPECT_TRUE(areFilmsOffered());
    EXPECT_EQ(count(film), 5);
    EXPECT_FALSE(areFilmsOffered()) << "Another one would bring nothing";
    openWorlds(2);
    EXPECT_EQ(count(rating), 2) << "The player was told before the world opened";
    const auto today = engine::Clock::utcNow();
    // Neither an earlier day nor the return to the present opens a new allowance, or moving the
    // clock to and fro would pay for more films.
    for (const auto& day : {today - hours(48), today}) {
        clock.setDevice(day);
        device.login();
        EXPECT_EQ(count(film), 0) << "The clock was set back, and right again";
    }
    clock.advance(hours(24));
    device.login();
    EXPECT_TRUE(areFilmsOffered());
    EXPECT_EQ(count(film), 5) << "The game was told before the world opened";
    EXPECT_EQ(count(rating), 0);
    EXPECT_EQ(device.credits(), start + 10 * film + 2 * rating);

    // The counter has seen a day a year ahead. It must not hold the player back for that year: a
    // few days after the clock is right again, all five films are paid.
    clock.setDevice(today + hours(365 * 24));  // for a while
    device.login();
    clock.setDevice(today + hours(48));
    device.login();
    clock.advance(hours(48));
    device.login();
    EXPECT_EQ(count(film), 5);
}

TEST_F(RulesTest, APlayerIsLedToMachinesThatTheyDontKnow) {
    const auto proposed = [&] {
        const std::vector<DynamicPopupData> popups = device.get<DynamicPopupResponse>("getDPConfig").Data->Items;
        return std::ranges::find(popups, "new_machine", &DynamicPopupData::ID)->ActionButtons.front().Slot;
    };
    std::set<std::string> known;
    for (std::string machine = proposed(); !machine.empty(); machine = proposed()) {
        // Fails when a machine is proposed twice, which also keeps the loop from going round
        // forever.
        ASSERT_TRUE(known.insert(machine).second) << machine;
        // Counts a visit to the machine, as the game does on entering, so the next proposal has to
        // be another one.
        device.post("postStat?stat_key=slotEnterCount." + machine, R"({"Action":"incr","Value":1})");
    }
    // No machine of the first world was left out before the proposals ended.
    EXPECT_EQ(known.size(), device.get<WorldMapResponse>("getMapConfig").Data->Worlds[0].Games.size());
}

TEST_F(RulesTest, AnOfferButtonComesOnceADay) {
    // The end of the button as the list of popups gives it; zero means that none has been started
    // or that it may come again.
    const auto end = [&] {
        const std::vector<DynamicPopupData> popups = device.get<DynamicPopupResponse>("getDPConfig").Data->Items;
        return std::ranges::find(popups, "todays_special", &DynamicPopupData::ID)->Triggers.front().OfferButtonEndAt;
    };
    const auto begin = [&] {
        return device.post<DynamicPopupActionResponse>("dynamic-popups?dp_id=todays_special&dp_action=start", "{}")
            .Data->OfferButtonEndAt;
    };
    EXPECT_EQ(end(), 0);
    const std::int64_t first = begin();
    clock.advance(hours(1));
    // Starting it again while it runs doesn't prolong it.
    EXPECT_EQ(begin(), first);
    EXPECT_EQ(end(), first);
    clock.advance(hours(12));
    device.login();
    EXPECT_EQ(end(), first);  // it rests
    // Now 23 hours after the start. The button is free again, so that a player who comes a little
    // earlier each evening still gets it.
    clock.advance(hours(10));
    device.login();
    EXPECT_EQ(end(), 0);  // the next evening, an hour earlier
    EXPECT_GT(begin(), first);
}

TEST_F(RulesTest, StatisticsAreSetAndCounted) {
    // The key is sent as a%20b here and as a+b further down; both are read as the same name with a
    // space.
    device.post("postStat?stat_key=a%20b", R"({"Action":"set","Value":5})");
    EXPECT_EQ(
        device.post<StatsSetValueResponse>("postStat?stat_key=a%20b", R"({"Action":"incr","Value":-7})").Data->Value,
        -2);
    // From -2 this would be one below the smallest 64-bit number, so it is refused and the value
    // stays.
    EXPECT_FALSE(device.post("postStat?stat_key=a%20b", R"({"Action":"incr","Value":-9223372036854775807})").Success);
    EXPECT_FALSE(device.post("postStat?stat_key=a%20b", R"({"Action":"drop","Value":1})").Success);
    // The casino counts this one itself, so the game may not set it.
    EXPECT_FALSE(device.post("postStat?stat_key=wager_count", R"({"Action":"set","Value":6})").Success);
    auto stats = device.get<StatsResponse>("getStats?stat_keys=none%2Ca+b").Data->Items;
    ASSERT_EQ(stats.size(), 2U);
    // A key that was never set reads as zero, and the answers keep the order of the question.
    EXPECT_EQ(stats[0].Value, 0);
    EXPECT_EQ(stats[1].Value, -2);
}

TEST_F(RulesTest, StatisticsOfAnOlderDocumentAreStillThere) {
    // Puts the statistics back into the player's document and marks the database as version 0, so
    // that opening the next casino has to convert it. The key with a dot checks that names aren't
    // taken for paths.
    Database(folder.path + "/players.db")
        .run("UPDATE players SET document = json_set(document, '$.Stats', json('{\"wager_count\":7,\"a.b\":-2}'))");
    Database(folder.path + "/players.db").run("PRAGMA user_version = 0");
    const Casino later(folder.path);
    // Without keys, the call returns everything stored, so this also shows that nothing was added
    // or lost.
    EXPECT_EQ(device.get<StatsResponse>("getStats").Data->Items.size(), 2U);
    const auto stats = device.get<StatsResponse>("getStats?stat_keys=wager_count,a.b").Data->Items;
    EXPECT_EQ(stats[0].Value, 7);
    EXPECT_EQ(stats[1].Value, -2);
}

TEST_F(RulesTest, ALossEndsARunOfWins) {
    const MiniChallengeResponseData challenge = waitFor("consecutive_win");
    device.post("postStartMiniChallenge?mini_challenge_key=" + challenge.ID);
    // With a bet of 50, a prize of 10 still counts as a win although the player loses by it. Only
    // a prize of zero ends the run, and the next win starts at 1.
    for (const auto& [prize, run] : {std::pair(50, 1), {10, 2}, {0, 0}, {50, 1}})
        EXPECT_EQ(play(50, prize, [&](auto& wager) { wager.ActiveMCType = challenge.Type; }).MCProgress, run);
}

TEST_F(RulesTest, AMiniChallengeBringsItsRewardAndTheNext) {
    const MiniChallengeResponseData challenge = waitFor("spin_count");
    EXPECT_FALSE(device.post("postStartMiniChallenge?mini_challenge_key=x").Success);
    EXPECT_TRUE(device.post("postStartMiniChallenge?mini_challenge_key=" + challenge.ID).Success);
    // Plays one game more than the target. The last one must not raise the progress any further.
    for (std::int64_t i = 1; i <= challenge.Target[0] + 1; i++) {
        if (i == challenge.Target[0]) {  // this game has begun in time
            clock.advance(hours(content().challenges.Hours));
            device.login();
        }
        auto data = play(50, 0, [&](auto& wager) { wager.ActiveMCType = challenge.Type; });
        EXPECT_EQ(data.MCProgress, std::min(i, challenge.Target[0]));
    }
    clock.advance(hours(content().challenges.Hours));
    device.login();
    ASSERT_EQ(inbox().size(), 1U);
    // The finished task stays current until its letter is claimed; only then does the index go up.
    EXPECT_EQ(device.get<MiniChallengeResponse>("getMiniChallenge").Data->ID, challenge.ID);
    EXPECT_TRUE(device.post("postClaimInbox?itemid=" + inbox()[0].ID).Success);
    EXPECT_EQ(device.get<MiniChallengeResponse>("getMiniChallenge").Data->Index, challenge.Index + 1);
}

// The game has asked for it before there were any for the player.
TEST_F(RulesTest, TheFirstMiniChallengeLeavesItsWholeTimeAndSuitsTheBetsOfThatDay) {
    device.get("getMiniChallenge");
    play(100'000, 0, [](auto&) {});
    clock.advance(hours(71));
    device.login();
    const auto challenge = *device.get<MiniChallengeResponse>("getMiniChallenge").Data;
    // Asked for at the start, the task must not have used up the 71 hours since, and the only bet
    // played so far decides the average.
    EXPECT_EQ(challenge.EndTime - now(), 7 * DAY);
    EXPECT_EQ(challenge.Variables.average_daily_bet, 100'000);
}

// Players see the batch that they have done, and nothing beyond it.
TEST_F(RulesTest, ABatchThatIsDoneMakesWayForALongerOne) {
    const auto size = device.get<MiniChallengeResponse>("getMiniChallenge").Data->BatchSize;
    // The stored batch is one shorter than the present one, and the player is at its last task,
    // since the index counts from zero. The huge progress completes it.
    change("$.Challenge.BatchSize", size - 1);
    change("$.Challenge.Index", size - 2);
    change("$.Challenge.Progress", 1'000'000'000);
    const auto next = *device.get<MiniChallengeResponse>("getMiniChallenge").Data;
    EXPECT_EQ(next.Index, 0);
    EXPECT_EQ(next.BatchSize, size);
}

TEST_F(RulesTest, NoTaskAsksForBetsThatThePlayerCanNoLongerMake) {
    const auto bet = [&] {
        // More than three days pass, so each call looks at a new task that was made for the purse
        // of that moment.
        clock.advance(hours(73));
        device.login();
        return device.get<MiniChallengeResponse>("getMiniChallenge").Data->Variables.average_daily_bet;
    };
    play(100'000, 0, [](auto&) {});
    EXPECT_EQ(bet(), 100'000);
    change("$.Resources.credits", 2'500'000);
    // One fiftieth of 2,500,000. The bets of 100,000 from before no longer count, since the purse
    // couldn't carry them for long.
    EXPECT_EQ(bet(), 50'000);
    change("$.Resources.credits", 0);
    EXPECT_EQ(bet(), 25'000);  // for which bonuses pay
}

TEST_F(RulesTest, OneTaskOfEachBatchLeadsToAMachineOfTheNewestWorld) {
    openWorlds(2);
    const auto worlds = device.get<WorldMapResponse>("getMapConfig").Data->Worlds;
    for (int i = 0; i < 40; i++) {
        const auto challenge = *device.get<MiniChallengeResponse>("getMiniChallenge").Data;
        // Index 1, the second task of each batch, names exactly one machine; the others name none.
        // Completing forty tasks passes through many batches.
        EXPECT_EQ(std::ssize(challenge.ActiveForSlots), challenge.Index == 1 ? 1 : 0);
        for (const std::string& machine : challenge.ActiveForSlots) {
            EXPECT_THAT(challenge.Type, testing::AnyOf("spin_count", "spin_above_count", "bet_amount", "win_amount"))
                << "At some machines it takes a thousand games";
            EXPECT_EQ(std::ranges::count(worlds[1].Games, machine, &SlotData::ID), 1) << machine;
        }
        change("$.Challenge.Progress", 1'000'000'000);
    }
}

TEST_F(RulesTest, ATaskThatHasLedToAMachineInVainIsFollowedByOneForAll) {
    openWorlds(2);
    device.get<MiniChallengeResponse>("getMiniChallenge");
    // Completes the task at index 0, so that the one tied to a machine comes next.
    change("$.Challenge.Progress", 1'000'000'000);
    for (const bool leads : {true, false}) {
        const auto challenge = *device.get<MiniChallengeResponse>("getMiniChallenge").Data;
        EXPECT_EQ(challenge.Index, 1);
        EXPECT_EQ(!challenge.ActiveForSlots.empty(), leads);
        device.post("postStartMiniChallenge?mini_challenge_key=" + challenge.ID);
        // Lets the started task run out undone. The same index then comes again, this time open to
        // all machines.
        clock.advance(hours(content().challenges.Hours));
        device.login();
    }
}

struct TournamentTest : RulesTest {
    TournamentResponseData tournament() { return *device.get<TournamentResponse>("getTournament").Data; }
    std::int64_t score() {
        const TournamentResponseData now = tournament();
        // Finds the player among the neighbours by their own place. The player must hold a place,
        // because the result is used unchecked.
        return std::ranges::find(now.Near, now.Place, &TournamentPlayerInfo::Place)->Score;
    }
    void waitFor(std::string_view state) {
        while (tournament().State != state) clock.advance(std::chrono::seconds(1));
    }
    // Hides RulesTest::play and asks for the tournament before each game, so that the ID is the
    // one running at that moment. The usual prize is 1000 times the bet of 50.
    void play(int games, std::int64_t prize = 50'000, std::int64_t giftBet = 0) {
        for (int i = 0; i < games; i++) {
            RulesTest::play(50, prize, [&](auto& wager) {
                wager.TournamentID = tournament().TournamentID;
                wager.GiftBet = giftBet;
            });
        }
    }
};

TEST_F(TournamentTest, MeasuresGiftsByTheBetsThatHaveGatheredThem) {
    // Waiting for the end of the running one first makes sure that the test starts at the
    // beginning of a tournament.
    waitFor("finished");
    waitFor("active");
    // All three are ten times the bet that counts: 500 / 50, 50,000 / 5000, and again 500 / 50,
    // because a gift bet of 10 below the player's own bet is not used. Dividing by 10 would give
    // five times the score.
    for (const auto& [prize, giftBet] : {std::pair(500, 0), {50'000, 5000}, {500, 10}}) {
        const std::int64_t before = score();
        play(1, prize, giftBet);
        EXPECT_EQ(score() - before, 1000) << giftBet;
    }
}

TEST_F(TournamentTest, IsWonByTheBestScore) {
    waitFor("finished");
    waitFor("active");
    clock.advance(minutes(7));
    // Somebody who hasn't played stands last, and is shown with the two places above.
    EXPECT_EQ(tournament().Place, 50);
    EXPECT_EQ(tournament().Near[2].Place, 50);
    const std::int64_t prize = content().tournaments.Prizes[0].Prize;
    EXPECT_EQ(tournament().Prizes[0].Prize, prize);
    play(5);
    EXPECT_EQ(tournament().Prizes[0].Prize, prize / 500) << "Bets of 50 win as much as others";
    const auto places = [this] {
        std::vector<std::int32_t> places;
        for (const auto& player : tournament().Near) places.push_back(player.Place);
        return places;
    };
    EXPECT_EQ(tournament().Place, 1);
    EXPECT_THAT(places(), testing::ElementsAre(1, 2, 3));
    device.post("postIconIndex", R"({"Value":4})");
    EXPECT_EQ(tournament().Near[0].IconIndex, 4) << "The player has chosen another picture";
    waitFor("expired");
    // The result isn't sent at the very moment of expiry; the letter is there five seconds later,
    // without a game being played.
    EXPECT_TRUE(inbox().empty());
    clock.advance(std::chrono::seconds(5));
    ASSERT_EQ(inbox().size(), 1U);  // whether or not the player comes back to a machine
    EXPECT_EQ(inbox()[0].Data.credits, prize / 500);
    EXPECT_EQ(tournament().Place, 1);
    waitFor("active");
    waitFor("finished");
    // Without a game in the second tournament there is no place and no further letter.
    EXPECT_EQ(tournament().Place, 0) << "The player sat out";
    EXPECT_EQ(inbox().size(), 1U);
}

TEST_F(TournamentTest, ItsRivalsBeginWithThePlayer) {
    waitFor("finished");
    waitFor("active");
    clock.advance(minutes(5));
    // The first game comes after five minutes with a small prize and still takes the lead, so the
    // rivals haven't gathered scores in the meantime. A minute later some have overtaken.
    play(1, 100);
    EXPECT_EQ(tournament().Place, 1);
    clock.advance(minutes(1));
    EXPECT_GT(tournament().Place, 1);
}

// Free spins may last for minutes. Meanwhile the player's device asks for nothing that ends the tournament for them.
TEST_F(TournamentTest, CountsGamesThatHaveBegunInTime) {
    for (const int late : {1, 10}) {  // minutes; the next one may have begun
        waitFor("finished");
        waitFor("active");
        // Remembered while it is running. Ten minutes late, a question for the current tournament
        // could give the next one's ID.
        const std::string id = tournament().TournamentID;
        clock.advance(minutes(12 + late));
        const auto playLastGame = [&] {
            // Calls the base version, because the one in TournamentTest would ask for the
            // tournament before the game and so end it early.
            RulesTest::play(50, 50'000, [&](auto& wager) { wager.TournamentID = id; });
            return inbox();
        };
        const auto messages = playLastGame();
        ASSERT_EQ(messages.size(), 1U);
        EXPECT_EQ(messages[0].Data.place, 1);
        EXPECT_EQ(playLastGame().size(), 1U) << "It is over";
        // Empties the inbox, since the next pass expects exactly one letter.
        device.post("postClaimInbox?itemid=" + messages[0].ID);
    }
}

TEST_F(RulesTest, ABingoCardIsWonWithinItsBalls) {
    auto game = *device.get<GetBingoGameResponse>("getBingoGame").Data;
    // Five rows of five without the free field in the middle.
    EXPECT_EQ(game.CardNumbers.size(), 24U);
    EXPECT_FALSE(device.post("postBingoGame").Success);
    std::int32_t drawn = 0;
    // Draws until a pattern matches. A failed draw means that the balls are spent; the hourly
    // bonus then brings more, and drawn counts only the draws that succeeded.
    for (std::vector<std::int32_t> matched; matched.empty();) {
        auto ball = device.post<BingoBallResponse>("postBingoBall");
        if (ball.Success) {
            EXPECT_EQ(ball.Data->Step, ++drawn);
            matched = ball.Data->MatchedTemplatesID;
        } else {  // the first balls are spent, more come every hour
            clock.advance(hours(1));
            ASSERT_TRUE(device.post("postHourlyBonus").Success);
        }
    }
    EXPECT_LE(drawn, 18);
    auto end = device.post<EndBingoGameResponse>("postBingoGame");
    ASSERT_TRUE(end.Success);
    EXPECT_EQ(end.Data->ResourcesDelta[0].Key, "minor_gift");
    EXPECT_EQ(end.Data->NextGame.Level, 2);
}

TEST_F(RulesTest, TokensOpenBoxes) {
    EXPECT_FALSE(device.get<MiniGameCurrentResponse>("getMiniGame").Data);
    auto game = *device.post<MiniGameResponse>("postMiniGame").Data;
    EXPECT_FALSE(device.post("postPickABox", R"({"BoxIndex":0})").Success);
    const auto token = [](auto& wager) { wager.MiniGameEligible = true, wager.Collectables = {"mini_game"}; };
    // A new game starts one token short, so the first boxes need just one more.
    EXPECT_EQ(game.Progress, game.Target - 1) << "one more opens the first boxes, also for those who play little";
    EXPECT_EQ(play(500, 0, token).MiniGameProgress, game.Progress) << "so low a bet gathers none";
    // Plays as many games as a full round of tokens needs. The first time this is more than is
    // required.
    auto fill = [&] {
        for (int i = 0; i < game.Target; i++) play(1000, 0, token);
    };
    const auto best = [&] {
        return sum(device.get<PickABoxResponse>("getPickABox").Data->Hidden.front(), ResourcesKeys::CREDITS);
    };
    fill();
    // The best box is worth 35 games at the usual bet, here 35,000. It follows the bet slowly:
    // single games leave it, a hundred games at 10,000 lift it to 350,000.
    EXPECT_EQ(best(), 35 * 1000) << "so many games at the player's bet";
    clock.advance(hours(24));
    device.login();
    for (int bet : {500, 10'000}) {
        play(bet, 0, [](auto&) {});
        EXPECT_EQ(best(), 35 * 1000) << "one game at " << bet << " changes nothing";
    }
    for (int i = 0; i < 100; i++) play(10'000, 0, [](auto&) {});
    EXPECT_EQ(best(), 35 * 10'000) << "but the bet has grown since the level began";
    for (int box = 0; box < 9; box++) {
        // One round of tokens opens three boxes, so new ones are needed before boxes 3 and 6. Each
        // box can be opened only once.
        if (box % 3 == 0 && box > 0) fill();
        const std::string body = R"({"BoxIndex":)" + std::to_string(box) + "}";
        EXPECT_TRUE(device.post("postPickABox", body).Success);
        EXPECT_FALSE(device.post("postPickABox", body).Success);
    }
    EXPECT_TRUE(device.get<MiniGameCurrentResponse>("getMiniGame").Data->LevelFinished);
    const auto next = *device.post<MiniGameResponse>("postMiniGameNextLevel").Data;
    EXPECT_EQ(next.Level, 2);
    EXPECT_EQ(next.Progress, 0);
    // The new level hasn't been finished, so it can't be skipped.
    EXPECT_FALSE(device.post("postMiniGameNextLevel").Success);
    clock.advance(hours(content().miniGame.Hours));
    device.login();
    // The time is over, but these tokens still count. Their picks can't be made any more, so their
    // worth arrives as a letter once the next game begins.
    fill();  // by games that had begun in time
    EXPECT_TRUE(device.get<MiniGameCurrentResponse>("getMiniGame").Data->Expired);
    EXPECT_NE(device.post<MiniGameResponse>("postMiniGame").Data->UID, game.UID);
    ASSERT_EQ(inbox().size(), 1U);  // what the last picks would have brought
    EXPECT_FALSE(inbox()[0].Resources.empty());
}

// The game welcomes them in their first session, and reports a new player.
TEST_F(RulesTest, NewPlayersStayNewUntilTheyAreWelcomed) {
    const auto comeAgain = [&] {
        device.login();
        return device.get<PlayerResponse>("getPlayerData").Data->SessionCount;
    };
    EXPECT_EQ(comeAgain(), 1);
    // Another statistic of the first session changes nothing. Only the one named welcomed lets the
    // next login count as the second session.
    device.post("postStat?stat_key=gdpr_accepted", R"({"Action":"set","Value":1})");
    EXPECT_EQ(comeAgain(), 1);
    device.post("postStat?stat_key=welcomed", R"({"Action":"set","Value":1})");
    EXPECT_EQ(comeAgain(), 2);
}

TEST_F(RulesTest, AccountsAreLinkedAndDeleted) {
    const char* facebook = R"({"AuthProvider":"facebook","ProviderUID":"f","ProviderCredentials":"secret"})";
    EXPECT_TRUE(device.post("postLinkLogin", facebook).Success);
    EXPECT_EQ(inbox().size(), 1U);
    Device other(server, folder.path, "other");
    // The other device already has a player of its own, so the login can't be linked to two of
    // them. Signing in with it is allowed and leads to the first player.
    EXPECT_EQ(other.post("postLinkLogin", facebook).Code, ResponseCodes::ErrorNotMergeable);
    // The ID alone doesn't open the account; the credentials have to come with it.
    EXPECT_FALSE(other.post("login", R"({"AuthProvider":"facebook","ProviderUID":"f"})").Success);
    const std::string id = device.get<PlayerResponse>("getPlayerData").Data->ID;
    EXPECT_EQ(other.post<LoginResponse>("login", facebook).Data->PID, id);
    EXPECT_EQ(device.get("getPlayerData").Code, ResponseCodes::SessionReplaced);  // the player is elsewhere now
    device.login();
    // The same request ID is sent twice. The second one succeeds although the account is gone by
    // then, because a repeated request gets the answer of the first.
    for (int i = 0; i < 2; i++)
        EXPECT_TRUE(device.remove("deleteUser", "farewell").Success);  // the first reply is lost
    EXPECT_TRUE(ResponseCodes::isInvalidToken(device.get("getPlayerData").Code));
    EXPECT_NE(other.post<LoginResponse>("login", facebook).Data->PID, id);  // who comes back begins anew
}

}  // namespace
}  // namespace server
