#include "server/Content.h"

#include <gmock/gmock.h>

#include "engine/base/Json.h"
#include "server/ContentNames.h"

namespace server {
namespace {

using testing::HasSubstr;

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
    const std::pair<const char*, std::function<void(Content&)>> cases[] = {
        {"map.json, line", [](Content& c) { c.map.Worlds[1].Machines.push_back("Machine931"); }},
        {"no machine \"Machine932\"", [](Content& c) { c.map.New = {"Machine932"}; }},
        {"no machine \"Machine933\"", [](Content& c) { c.map.Worlds[1].SpecialSlot = "Machine933"; }},
        {"no machine \"Machine934\"", [](Content& c) { c.game.SlotsBets.SlotBets.emplace_back("s::Machine934"); }},
        {"called \"Machine001\"", [](Content& c) { c.game.SlotsBets.SlotBets.emplace_back("Machine001"); }},
        {"no wheel \"weel\"", [](Content& c) { c.map.Worlds[0].Benefits.DailyBonusWheel = "weel"; }},
        {"no gift \"major\"", [](Content& c) { c.bingo.Cards[0].Gift = "major"; }},
        {"no package \"coins_9\"", [](Content& c) { c.store.Store.Tabs[0].Items[0].Data = "coins_9"; }},
        {"no trigger \"game_entr\"", [](Content& c) { c.offers.Popups[0].Triggers = {{.ID = "game_entr"}}; }},
        {"no template \"1_buton\"", [](Content& c) { c.offers.Popups[0].Template = "1_buton"; }},
    };
    EXPECT_EQ(faultAfter([](Content&) {}), "");
    for (const auto& [fault, change] : cases) EXPECT_THAT(faultAfter(change), HasSubstr(fault));
}

TEST(Content, TellsWhichNameOfAFileIsMisspelt) {
    WorldContent world;
    const auto read = [&](std::string_view text) {
        return engine::fromJson(text, world, engine::JsonMissing::Keep, engine::JsonUnknown::Tell);
    };
    EXPECT_EQ(read(R"({"ID": "downtown", "Gift": [{"Key": "credits", "Value": 1}]})"), "");
    EXPECT_EQ(read(R"({"Machnes": []})"), R"(line 1: the document has no "Machnes")");
    EXPECT_EQ(read(R"({"Gift": [{"Kye": "credits"}]})"), R"(line 1: Gift has no "Kye")");
    EXPECT_THAT(read("{\"ID\": \"downtown\",\n \"Machines\": [,]}"), HasSubstr("line 2"));
}

TEST(Content, PromisesWhatTheCasinoGives) {
    const Content content = Content::read();
    EXPECT_EQ(content.game.parameter("starting_credits.credits", 0), content.players.Welcome[0].Value);
    EXPECT_EQ(content.game.parameter("ads_credits", 0), content.players.Films.Coins);
}

TEST(Content, KnowsWhatTheLobbyWearsOnEachDay) {
    using namespace std::chrono;
    GameContent game;
    game.Skins = {{"winter", "12-01", "02-28"}, {"summer", "07-01", "07-31"}};
    const std::pair<year_month_day, std::string> days[] = {
        {2026y / 11 / 30, ""}, {2026y / 12 / 1, "winter"}, {2027y / 1 / 1, "winter"},  {2027y / 2 / 28, "winter"},
        {2027y / 3 / 1, ""},   {2027y / 6 / 30, ""},       {2027y / 7 / 31, "summer"}, {2027y / 8 / 1, ""}};
    for (const auto& [day, skin] : days) {
        const sys_time<milliseconds> evening = sys_days(day) + hours(23);
        EXPECT_EQ(game.skinAt(evening.time_since_epoch().count()), skin) << unsigned(day.month());
    }
}

}  // namespace
}  // namespace server
