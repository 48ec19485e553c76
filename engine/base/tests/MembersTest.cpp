/*
 * Sends records to JSON and back through their member lists, and checks what happens to missing,
 * unread and faulty values. An empty text from fromJson means success; otherwise it tells what is
 * wrong. The last tests cover printed class names and the search for a line in a JSON text.
 */
#include <gtest/gtest.h>

#include "engine/base/ClassName.h"
#include "engine/base/Json.h"
#include "engine/base/Random.h"

namespace engine {
namespace {

// With lively at 4, wild follows as 5, which is the number expected in the JSON below.
PYXA_ENUM(Mood, int, calm, lively = 4, wild);

struct Prize {
    std::string Name;
    std::int64_t Coins = 0;
    void members(Members& m) { m("Name", Name)("Coins", Coins); }
};

struct Player {
    std::int32_t Level = 1;
    float Share = 0.1F;
    Mood Feeling = Mood::calm;
    std::vector<Prize> Prizes;
    OrderedMap<int, std::string> Titles;
    std::shared_ptr<Prize> Jackpot;
    void members(Members& m) {
        m("Level", Level)("Share", Share)("Feeling", Feeling)("Prizes", Prizes)("Titles", Titles)("Jackpot", Jackpot);
    }
};

TEST(Members, ARecordSurvivesTheWayThroughJson) {
    // The coins are 2^53 + 1, which a double can't hold, so a detour through floating point would
    // show. Key 20 stands before 3 to prove that the order of insertion survives.
    Player player{7, 0.3F, Mood::wild, {{"a \"b\"\n", 9'007'199'254'740'993}}, {{20, "x"}, {3, "y"}}, nullptr};
    std::string json = toJson(player);
    EXPECT_EQ(json, R"({"Level":7,"Share":0.3,"Feeling":5,"Prizes":[{"Name":"a \"b\"\n","Coins":9007199254740993}],)"
                    R"("Titles":{"20":"x","3":"y"},"Jackpot":null})");
    Player copy;
    EXPECT_EQ(fromJson(json, copy), "");
    EXPECT_EQ(toJson(copy), json);
}

TEST(Members, MissingMembersAreClearedOrKept) {
    Player player{7, 0.5F, Mood::lively, {{"a", 1}}, {}, nullptr};
    // The name is matched although its case differs from the member's.
    EXPECT_EQ(fromJson(R"({"level":8})", player, JsonMissing::Keep), "");
    EXPECT_EQ(player.Level, 8);
    EXPECT_EQ(player.Prizes.size(), 1U);
    EXPECT_EQ(fromJson(R"({"feeling":"wild"})", player), "");
    // A cleared number becomes 0, its type's default, and not the 1 that a new Player starts with.
    EXPECT_EQ(player.Level, 0);
    EXPECT_EQ(player.Feeling, Mood::wild);
    EXPECT_TRUE(player.Prizes.empty());
}

TEST(Members, AnUnreadValueIsPassedOn) {
    struct Parcel {
        std::string Name;
        JsonText Content;
        void members(Members& m) { m("Name", Name)("Content", Content); }
    } parcel;
    // The inner value has to come back letter for letter, including a large number, a null and
    // escaped quotes.
    for (std::string json : {R"({"Name":"a","Content":{"b":[1,9007199254740993,null],"c":"\"d\""}})",
                             R"({"Name":"a","Content":null})", R"({"Name":"a","Content":"text"})"}) {
        EXPECT_EQ(fromJson(json, parcel), "");
        EXPECT_EQ(toJson(parcel), json);
    }
    EXPECT_EQ(fromJson(R"({"Name":"a"})", parcel), "");
    EXPECT_EQ(parcel.Content.text, "");
}

TEST(Members, FaultyTextNamesTheFaultyPlace) {
    Player player;
    // The fault is named by its path from the outermost record, here through the optional Jackpot
    // that reading creates.
    EXPECT_EQ(fromJson(R"({"Jackpot":{"Coins":"many"}})", player),
              "Jackpot.Coins should be a whole number in its range");
    // Five billion exceeds the 2,147,483,647 that a 32-bit member can hold.
    EXPECT_EQ(fromJson(R"({"Level":5000000000})", player), "Level should be a whole number in its range");
    EXPECT_NE(fromJson("{", player), "");
}

TEST(ClassName, PrintsNamespacesWithDots) {
    EXPECT_EQ(className<Random>(), "engine.Random");
    EXPECT_EQ(shortClassName(typeid(std::vector<Field>)).substr(0, 6), "vector");
}

// A setting may be a list in a text of its own: there each quote has a backslash before it.
TEST(Json, FindsTheLineOfWhatIsWrong) {
    const std::string json = R"({
        "a": "xb",
        "b": "[\"c\", d"
    })";
    EXPECT_EQ(lineOf("b", json), 3);
    EXPECT_EQ(lineOf("c", json), 3);
    // The wanted text has plain quotes, while the JSON has a backslash before each.
    EXPECT_EQ(lineOf("[\"c\", d", json), 3);
}

}  // namespace
}  // namespace engine
