/*
 * Checks that the content files are refused with a telling message when they name something that
 * isn't there or contradict themselves, and that the shipped ones keep their promises. Faults are
 * made in two ways: faultAfter() changes a Content in memory and runs checkNames() on it, while a
 * ContentCover puts another text in place of a file, so that Content::read() takes the whole way
 * from the JSON on. The later tests compare figures across files and look up skins by date. Many
 * expectations rest on names and line numbers of the shipped files and have to follow when those
 * are edited.
 */
#include "server/Content.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/testing/TemporaryFolder.h"
#include "server/ContentChecks.h"

namespace server {
namespace {

using testing::HasSubstr;

// Returns the message of the fault that checkNames() finds after the change, or an empty text if
// there is none. The content is read outside the try, so a fault in the shipped files ends the
// test with an exception and can't pass for the one expected.
std::string faultAfter(const std::function<void(Content&)>& change) {
    Content content = Content::read();
    change(content);
    try {
        checkNames(content);
    } catch (const std::runtime_error& fault) {
        return fault.what();
    }
    return "";
}

TEST(Content, TellsWhatItNamesThatIsNotThere) {
    // Each pair has a part of the expected message and the change that brings it about. The two
    // SlotBets cases fail from opposite sides: "s::Machine934" has the prefix but names no
    // machine, and "Machine001" is a machine but lacks the prefix.
    const std::pair<const char*, std::function<void(Content&)>> cases[] = {
        {"map.json, line", [](Content& c) { c.map.Worlds[1].Machines.push_back("Machine931"); }},
        {"no machine \"Machine932\"", [](Content& c) { c.map.New = {"Machine932"}; }},
        {"no machine \"Machine933\"", [](Content& c) { c.map.Worlds[1].SpecialSlot = "Machine933"; }},
        {"no machine \"Machine934\"", [](Content& c) { c.game.SlotsBets.SlotBets.emplace_back("s::Machine934"); }},
        {"called \"Machine001\"", [](Content& c) { c.game.SlotsBets.SlotBets.emplace_back("Machine001"); }},
        {"machines as in",
         [](Content& c) { c.game.Parameters.emplace_back("slot_rtp_v2", "Machine024"); }},  // without its brackets
        {"no machine \"Machine935\"",
         [](Content& c) {
             // The wrong name stands inside JSON that is itself the text of a parameter, so it is
             // found only if that text is read as well.
             c.game.Parameters.emplace_back("player.default_bet_pct_new_per_slot", R"({"Machine935": 0.5})");
         }},
        {"no wheel \"weel\"", [](Content& c) { c.map.Worlds[0].Benefits.DailyBonusWheel = "weel"; }},
        {"no gift \"major\"", [](Content& c) { c.bingo.Cards[0].Gift = "major"; }},
        {"called \"coins_9\"", [](Content& c) { c.store.Store.Tabs[0].Items[0].Data = "coins_9"; }},
        {"must be the \"super_wheel\"", [](Content& c) { c.bonuses.Wheels.pop_back(); }},
        {"no world \"balloon\"", [](Content& c) { c.map.Worlds[8].ID = "balloon"; }},  // which has a picture
        {"no trigger \"game_entr\"", [](Content& c) { c.offers.Popups[0].Triggers = {{.ID = "game_entr"}}; }},
        {"no level \"9-3\"",
         [](Content& c) {
             // The range runs backwards, from 9 to 3.
             c.offers.Popups[0].Triggers = {{.ID = "level_x_reached", .LevelXOperator = "range", .LevelXValue = "9-3"}};
         }},
        {"no template \"1_buton\"", [](Content& c) { c.offers.Popups[0].Template = "1_buton"; }},
        {"two popups \"second_chance\"", [](Content& c) { c.offers.Popups.push_back(c.offers.Popups[0]); }},
        {"two jackpots \"", [](Content& c) { c.jackpots.Shared.push_back(c.jackpots.Shared[0]); }},
        {"two packages \"coins_1\"", [](Content& c) { c.store.Packages.push_back(c.store.Packages[0]); }},
        {"two tabs \"coins\"", [](Content& c) { c.store.Store.Tabs[1].KeyName = "coins"; }},
        {"two machines \"Machine071\"", [](Content& c) { c.map.Worlds[0].Machines[1] = "Machine071"; }},
    };
    // Unchanged content has to pass, or the cases below could be reporting a fault that was there
    // before.
    EXPECT_EQ(faultAfter([](Content&) {}), "");
    EXPECT_EQ(faultAfter([](Content& c) {
                  // A package that gives a gift and no credits is allowed. The result of find() is
                  // used unchecked, so the store has to keep a package "deal_1".
                  std::ranges::find(c.store.Packages, "deal_1", &pyxa::IAPPackage::KeyName)->Resources = {
                      {ResourcesKeys::GRAND_GIFT, 1}};
              }),
              "");
    // Every case gets a Content of its own from faultAfter(), so changes don't add up and the
    // order of the cases doesn't matter.
    for (const auto& [fault, change] : cases) EXPECT_THAT(faultAfter(change), HasSubstr(fault));
}

TEST(Content, TellsWhatContradictsItself) {
    // The file goes without folder and ending, text is what to look for in it, instead is what
    // takes its place, and fault is a part of the expected message.
    struct Case {
        std::string file, text, instead, fault;
    };
    const Case cases[] = {
        {"players", R"("Growth": 1.25)", R"("Growth": 0.9)", "Growth must be"},
        {"map", "[50, 100,", "[100, 50,", "map.json, line 2: BetLevels must grow"},
        {"game", R"("GameIcons")",
         R"("SlotsBets": {"SlotBets": [{"SlotID": "s::Machine001", "BetLevels": [100, 50]}]}, "GameIcons")",
         "game.json, line 26: BetLevels must grow"},
        {"map", R"("MaxBet": 100000,)", R"("MaxBet": 10,)", "MaxBet of welcome_vegas"},
        {"map", R"("vip_level", "Target": 1)", R"("vip_level", "Target": 9)", "nobody can reach vip_level"},
        {"map", R"("spins", "Target": 50)", R"("level", "Target": 50)", "Goals of downtown have \"level\" twice"},
        {"jackpots", R"("MustHitBy": 800000000)", R"("MustHitBy": 8)", "line 4: MustHitBy must be above Seed"},
        {"jackpots", R"("Share": 0.001)", R"("Share": 1.5)", "line 6: Share can't be above 1"},
        {"mini-game", R"("Percent": 0.016)", R"("Percent": 1.6)", "line 5: Percent can't be above 1"},
        {"players", R"("StoreBonus": 0.1)", R"("StoreBonus": 10)", "StoreBonus can't be above 9"},
        {"bingo", R"("Balls": 28)", R"("Balls": 80)", "Balls can't be above 75"},
        {"bingo", "[31,", "[33554432,", "line 5: WinTemplates can't be above 33554431"},
        {"jackpots", R"("MustHitBy": 40000000,)", R"("MustHitBy": 0,)", "line 5: MustHitBy of silver_jackpot"},
        {"tournaments", R"("FastestPace": 1300)", R"("FastestPace": 13)", "line 6: FastestPace can't be below"},
        {"offers", R"("EndAt": 4102444800000)", R"("EndAt": 4102444800)", "line 49: EndAt takes milliseconds"},
        {"mini-game", R"("Delivery": [3, 3, 3])", R"("Delivery": [3, 3])", "Delivery of a level"},
        {"mini-game", R"("Progress": 9)", R"("Progress": 10)", "Target must be above Progress"},
        {"offers", R"("starter", "Template": "1_price_point")", R"("starter", "Template": "2_price_points")",
         "starter has fewer"},
        {"offers", R"("Text": ")", R"("URL": ")", "line 14: Text can't be empty"},
        {"offers", R"("DynamicPopupID": ")", R"("URL": ")", "line 32: go_to_popup needs a DynamicPopupID"},
        {"offers", R"("CoinsAmount": 1000000)", R"("CoinsAmount": -777777)", "line 14: CoinsAmount can't be below 0"},
        {"offers", R"("Cooldown": 10,)", R"("Cooldown": 10, "StartAt": 9000000000000, "EndAt": 8000000000000,)",
         "EndAt must be above StartAt"},
        {"offers", R"("Triggers": [])", R"("Triggers": [{"ID": "game_enter"}])", "downtown_gift can't have Triggers"},
        {"offers", R"("Action": "watch_ad")", R"("Action": "go_to_store")", "open_cashier opens the coin store"},
        {"offers", R"("Action": "watch_ad")", R"("Action": "fb_connect")", "fb_connect needs accounts"},
        {"offers", R"("Action": "watch_ad")", R"("Action": "film")", R"(no action "film", but "dismiss", "go_to_st)"},
        {"store", R"({"Key": "bingo_ball", "Value": 25})", R"({"Key": "minor_gift", "Value": 1})",
         R"(offers.json, line 20: there is no package with credits or bingo_ball called "balls_1")"},
        {"store", R"("Data": "coins_6")", R"("Data": "super_wheel_spin")", R"(bingo_ball called "super_wheel_spin")"},
        {"store", R"("SaleMultiplier": 4)", R"("SaleMultiplier": 0)", "SaleMultiplier must be above 0"},
        {"store", R"("Tabs": [)", R"("Tabs": [{"KeyName": "a"}, {"KeyName": "b"}, {"KeyName": "c"}, )",
         "room for 4 Tabs"},
        {"map", R"("daily_bonus", "Target": 1)", R"("progressive_jackpots", "Target": 1)", "nobody can reach"},
        {"map", R"("daily_bonus", "Target": 1)", R"("total_purchases", "Target": 1)", "--play-money"},
        {"map", R"("daily_bonus", "Target": 1)", R"("fb_connect", "Target": 1)", "no account to log in to"},
        {"bingo", R"("Hours": 720,)", "\"Hours\": 720,\n\"hours\": 1,", "line 3: hours stands there twice"},
        {"bingo", R"("Hours": 720,)", R"("Hours": "a week",)", "line 2: Hours should be a whole number"},
        {"bingo", R"("Hours": 720,)", R"("Hours": 720)", "line 2 is no JSON: a comma is missing"},
        {"bingo", "{\n  \"Hours\": 720,", "\xEF\xBB\xBF{\n  \"Hours\": 0,", "line 2: Hours must be above 0"},
        {"game", R"(default_bet_pct", "Value": ")", R"(default_bet_pct", "Value": "-)", "takes a number from 0 on"},
        {"game", R"("player.default_bet_pct")", R"("player.default_bet")",
         R"(no setting "player.default_bet", but "player.default_)"},
        {"store", R"("credits", "Value": 37000000)", R"("coins", "Value": 37000000)", "line 27: there is no resource"},
        {"players", R"("Value": 250000)", R"("Value": 250.000)", "line 4: 250.000 should be a whole number"},
        {"bonuses", R"("huge_gift": {)", R"("vast_gift": {)", "no gift \"vast_gift\""},
    };
    for (const Case& each : cases) {
        const std::string file = "server/" + each.file + ".json";
        // No cover is in place at this point, since the one of the last case ended with its round,
        // so this is the shipped text.
        std::string text = engine::readContent(file);
        // Only the first place where the text stands is changed, so it has to be long enough to
        // hit the right one. If an edit of the file has removed it, the test stops here, before
        // replace() is given a position that doesn't exist.
        const std::size_t at = text.find(each.text);
        ASSERT_NE(at, std::string::npos) << each.text;
        const engine::ContentCover cover({{file, text.replace(at, each.text.size(), each.instead)}});
        try {
            Content::read();
            // Reached only if the changed file was accepted.
            ADD_FAILURE() << each.instead;
        } catch (const std::runtime_error& fault) {
            EXPECT_THAT(fault.what(), HasSubstr(each.fault));
        }
    }
}

// The chain begins anew after its last one.
TEST(Content, RefusesDealsThatGiveWithoutEnd) {
    OfferContent offers = Content::read().offers;
    // Keeps the free deals only. A chain of nothing else would go round and give something each
    // time without a purchase in between.
    std::erase_if(offers.Deals, [](const auto& deal) { return !deal.isFree(); });
    // Written back as JSON and read again, so that the refusal comes from Content::read() itself.
    // The shipped offers have to be read before the cover hides them.
    const engine::ContentCover cover({{"server/offers.json", engine::toJson(offers)}});
    EXPECT_THAT([] { Content::read(); }, testing::ThrowsMessage<std::runtime_error>(HasSubstr("give without end")));
}

// Beside the casino's books.
TEST(Content, FindsAHostsOwnSkins) {
    const engine::TemporaryFolder folder;
    std::filesystem::create_directories(folder.path + "/assets/skins");
    GameContent game = Content::read().game;
    game.Skins = {{"spring", "03-01", "05-31"}};
    const engine::ContentCover cover({{"server/game.json", engine::toJson(game)}});
    // Pairs the text of a skin's file with the fault it should cause. An empty fault means that
    // the skin has to be accepted, as an empty record is.
    const std::pair<const char*, const char*> skins[] = {
        {"{}", ""},
        {R"({"LightBulbColours": ["#fff"]})", "must be four"},
        {R"({"UIEffect": {"Drifts": [{"Picture": "skins/petal.svg"}]}})", "no picture \"skins/petal.svg\""}};
    // Read without a folder, the content has nowhere to find the skin that game.json names.
    EXPECT_THAT([] { Content::read(); }, testing::ThrowsMessage<std::runtime_error>(HasSubstr("no skin \"spring\"")));
    for (const auto& [skin, fault] : skins) {
        // The stream is a temporary that closes at the end of this statement, so the text is in
        // the file before it is read. Opening it again in the next round drops the previous skin.
        std::ofstream(folder.path + "/assets/skins/spring.json") << skin;
        std::string told;
        try {
            Content::read(folder.path);
        } catch (const std::runtime_error& error) {
            told = error.what();
        }
        EXPECT_THAT(told, HasSubstr(fault));
        // Needed beside the line above, because every text contains the empty one: for the skin
        // without a fault that check would pass even if an error was told. Here a message must be
        // there exactly when a fault is expected.
        EXPECT_EQ(told.empty(), *fault == 0) << told;
    }
}

TEST(Content, TellsWhichNameOfAFileIsMisspelt) {
    WorldContent world;
    const auto read = [&](std::string_view text) {
        // Keep lets a text leave out members without a fault, and Tell reports names that the
        // record doesn't have. All calls read into the same world, which does no harm as only the
        // returned fault is looked at.
        return engine::fromJson(text, world, engine::JsonMissing::Keep, engine::JsonUnknown::Tell);
    };
    EXPECT_EQ(read(R"({"ID": "downtown", "Gift": [{"Key": "credits", "Value": 1}]})"), "");
    EXPECT_THAT(read(R"({"Machnes": []})"), HasSubstr(R"(line 1: the document has no "Machnes", but "ID", )"));
    // The message names the record in which the wrong name stands, here Gift, where it said "the
    // document" for the outermost one above.
    EXPECT_EQ(read(R"({"Gift": [{"Kye": "credits"}]})"), R"(line 1: Gift has no "Kye", but "Key", "Value")");
    // The stray comma comes after a line break, so the line has to be counted and not just given
    // as 1.
    EXPECT_THAT(read("{\"ID\": \"downtown\",\n \"Machines\": [,]}"), HasSubstr("line 2"));
}

TEST(Content, PromisesWhatTheCasinoGives) {
    const Content content = Content::read();
    // The same amount stands in two files, as a parameter and as what a new player is given, so
    // both must be changed together. The credits have to stay first in Welcome.
    EXPECT_EQ(content.game.parameter("starting_credits.credits"), content.players.Welcome[0].Value);
    EXPECT_EQ(content.game.parameter("ads_credits"), content.players.Films.Coins);
}

// What the tables are made for: a gift is always worth a quarter of an hour's play or more, the larger one more than
// the smaller, and nobody is sold less for more money.
TEST(Content, GivesWhatItsShowPromises) {
    const Content content = Content::read();
    const auto& worlds = content.map.Worlds;
    const std::int64_t hourly = worlds.front().Benefits.HourlyBonusAmount;
    // The last world has no higher bet to come, so its hourly bonus must cover at least 12 of its
    // highest bets: a MaxBet of 100,000 would need 1,200,000.
    EXPECT_GE(worlds.back().Benefits.HourlyBonusAmount, 12 * worlds.back().Benefits.MaxBet) << "no higher bet comes";
    // Starts from the hourly bonus of the first world and rises with each gift, so even the
    // smallest gift must give more than that bonus. GIFTS has to run from the smallest to the
    // largest for this to hold.
    std::int64_t least = hourly;
    for (const char* key : ResourcesKeys::GIFTS) {
        const GiftContent& gift = *content.bonuses.Gifts.find(key);
        EXPECT_GT(gift.From, least) << key;
        least = gift.From;
    }

    // Only credits count, with the sale included: 1,000,000 coins at a multiplier of 2 for a Cost
    // of 500 make 4,000. Bingo balls and gifts in a package are left out, so it is compared by its
    // coins alone. The key has to exist, as the result of find() is used unchecked.
    const auto coinsFor = [&](std::string_view key) {  // a cent
        const auto package = std::ranges::find(content.store.Packages, key, &pyxa::IAPPackage::KeyName);
        const auto coins = static_cast<float>(sum(package->Resources, ResourcesKeys::CREDITS));
        return coins * package->SaleMultiplier / static_cast<float>(package->Cost);
    };
    const char* rising[] = {"coins_1", "coins_2", "coins_3", "coins_4", "coins_5", "coins_6"};
    // Compares neighbours, which is enough to put all six in order. Equal value fails too.
    for (int i = 1; i < 6; i++) EXPECT_GT(coinsFor(rising[i]), coinsFor(rising[i - 1])) << rising[i];
    // The first of each pair must give more for the money than the second. Pairs can build on one
    // another: offer_starter has to beat deal_1, which has to beat coins_1.
    const std::pair<const char*, const char*> better[] = {
        {"balls_2", "coins_2"}, {"balls_3", "coins_3"},      {"offer_today", "coins_2"}, {"offer_today_big", "coins_3"},
        {"deal_1", "coins_1"},  {"offer_starter", "deal_1"}, {"deal_2", "coins_2"},      {"deal_3", "coins_3"}};
    for (const auto& [special, plain] : better) EXPECT_GT(coinsFor(special), coinsFor(plain)) << special;
}

TEST(Content, KnowsWhatTheLobbyWearsOnEachDay) {
    using namespace std::chrono;
    GameContent game;
    // Winter ends on an earlier date than it begins, so it runs across the new year. For such a
    // skin a day fits if it is after the start or before the end, while summer needs both.
    game.Skins = {{"winter", "12-01", "02-28"}, {"summer", "07-01", "07-31"}};
    // Tries the days on either side of the edges. The first and last day belong to the skin:
    // December 1 and February 28 wear winter, November 30 and March 1 wear nothing.
    const std::pair<year_month_day, std::string> days[] = {
        {2026y / 11 / 30, ""}, {2026y / 12 / 1, "winter"}, {2027y / 1 / 1, "winter"},  {2027y / 2 / 28, "winter"},
        {2027y / 3 / 1, ""},   {2027y / 6 / 30, ""},       {2027y / 7 / 31, "summer"}, {2027y / 8 / 1, ""}};
    for (const auto& [day, skin] : days) {
        // Late in the day, so that a last day counted only up to its first moment would be
        // noticed: on July 31 at 23:00 it must still be summer.
        const sys_time<milliseconds> evening = sys_days(day) + hours(23);
        EXPECT_EQ(game.skinAt(evening.time_since_epoch().count()), skin) << unsigned(day.month());
    }
}

}  // namespace
}  // namespace server
