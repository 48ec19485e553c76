#include "core/utility/StringUtil.h"

#include <gmock/gmock.h>

#include <limits>

#include "engine/base/Locale.h"

namespace pyxa {
namespace {

using namespace StringUtil;

TEST(StringUtil, ShortAmountsAreCutNeverRoundedUp) {
    struct Case {
        std::int64_t number;
        std::string four, five;
    };
    for (const Case& c : std::vector<Case>{
             {-5'000'000, "-5,000,000", "-5,000,000"},
             {9'999, "9,999", "9,999"},
             {10'000, "10K", "10K"},
             {12'345, "12.3K", "12.34K"},
             {100'500, "100K", "100.5K"},
             {999'999, "999K", "999.9K"},
             {1'050'000, "1.05M", "1.05M"},
             {1'999'999, "1.99M", "1.999M"},
             {10'050'000, "10M", "10.05M"},
             {123'456'789, "123M", "123.4M"},
             {2'500'000'000, "2.5B", "2.5B"},
             {987'654'321'098'765, "987T", "987.6T"},
             {1'000'000'000'000'000, "1Q", "1Q"},
             {std::numeric_limits<std::int64_t>::max(), "9223Q", "9223Q"},
         }) {
        EXPECT_EQ(getUSFormat4Symbols(c.number), c.four);
        EXPECT_EQ(getUSFormat5Symbols(c.number), c.five);
    }
    EXPECT_EQ(getAmount(99'999, 5), "99,999");
    EXPECT_EQ(getAmount(123'456, 5), "123.4K");
}

TEST(StringUtil, PricesFollowTheDeviceAndAmountsDoNot) {
    EXPECT_EQ(getFormattedPrice({490, 2}, "USD"), "$4.90");
    EXPECT_EQ(getFormattedPrice({5, 2}, "CAD"), "$0.05");
    EXPECT_EQ(getFormattedPrice({-1250, 1}, "EUR"), "-125.0");
    EXPECT_EQ(getFormattedCurrencyString({499, 2}, "CAD"), "$4.99 CAD");
    EXPECT_EQ(getFormattedCurrencyString({1234, 0}, "EUR"), "1,234.00 EUR");

    engine::Locale::setCurrent({.groupMark = ".", .decimalMark = ","});
    EXPECT_EQ(getFormattedPrice({490, 2}, "EUR"), "4,90");
    EXPECT_EQ(getFormattedCredits(-1'234'567), "-1.234.567");
    EXPECT_EQ(getPriceFormat(-1'234'567), "-1,234,567");
    engine::Locale::setCurrent({});
}

TEST(StringUtil, RichTextWrapsEachArgument) {
    EXPECT_EQ(richTextStringFormat("Win {0} of {1:N0} or {0}, {2}", 0, "", {"5", ""}),
              "Win <size=70><color=white>5</color></size> of {1:N0} or <size=70><color=white>5</color></size>, {2}");
    EXPECT_EQ(setRichText("x", 30, "red"), "<size=30><color=red>x</color></size>");
}

TEST(StringUtil, VariablesAreFilledOnceAndMissingOnesNamed) {
    const engine::OrderedMap<std::string, std::string> variables{
        {"VERSION", "3.1"}, {"NAME", "{TOKEN}"}, {"TOKEN", "s"}};
    EXPECT_EQ(replaceVariables("app/{VERSION}/{VERSION}/{\n}", variables).Value, "app/3.1/3.1/{\n}");
    EXPECT_EQ(replaceVariables("{NAME}&{TOKEN}", variables).Value, "{TOKEN}&s");
    auto failed = replaceVariables("{VERSION}/{PLATFORM}/{OTHER}", variables);
    EXPECT_TRUE(failed.IsError);
    EXPECT_EQ(failed.ErrorMessage, "Missing variables: \"PLATFORM\" ");
    EXPECT_TRUE(replaceVariables("{}", {}).IsError);
}

TEST(StringUtil, ParametersAreEscaped) {
    EXPECT_EQ(appendURLParamsToURL("url", {{"b", "1"}, {"a", "x y&é"}}), "url?b=1&a=x+y%26%C3%A9");
    EXPECT_EQ(appendURLParamsToURL("url", {}), "url");
}

TEST(StringUtil, MailAddressesAreChecked) {
    for (const char* valid : {"a@b.co", "Ann.O'Neil+slots@mail.example.com", "\"any @ thing\"@b.co", "a@[127.0.0.1]",
                              "jürgen@bücher.example", "a_b@x-1.y_z.museum"}) {
        EXPECT_TRUE(isValidMailAddress(valid)) << valid;
    }
    for (const char* invalid :
         {"", "a", "@b.co", "a@", "a..b@c.de", "a.@c.de", ".a@c.de", "a@localhost", "a@b.c", "a@.co", "a@-b.co",
          "a@b.co-", "a b@c.de", "a@b@c.de", "\"a\\\"@c.de", "a@[1.2.3]", "a@[1.2.3.4444]", "a@b.co\n"}) {
        EXPECT_FALSE(isValidMailAddress(invalid)) << invalid;
    }
}

TEST(StringUtil, DigestsAndSecrets) {
    EXPECT_EQ(calculateMD5(""), "D41D8CD98F00B204E9800998ECF8427E");
    EXPECT_EQ(calculateMD5("é"), calculateMD5("?"));
    std::string secret = generateRandomString(64);
    EXPECT_THAT(secret, testing::MatchesRegex("[-A-Z0-9@#$%&=_]{64}"));
    EXPECT_NE(secret, generateRandomString(64));
}

}  // namespace
}  // namespace pyxa
