/*
 * Checks the shared texts by examples, mostly at the places where a rule changes: the step from
 * full to short amounts, one thing against several, closed and open braces. One test changes the
 * locale of the whole program and has to put it back.
 */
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
    // Each row gives a number and its texts at four and five characters. 10,050,000 shows the
    // difference: "10.05" cut to four is "10.0", whose fraction is zero and goes. The last row is
    // the largest number there is, with four whole digits before its letter.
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
    // Five digits still fit in full; the sixth brings the short form.
    EXPECT_EQ(getAmount(99'999, 5), "99,999");
    EXPECT_EQ(getAmount(123'456, 5), "123.4K");
}

TEST(StringUtil, OneThingIsNotNamedAsSeveral) {
    EXPECT_EQ(getCount(1, "BINGO BALLS"), "1 BINGO BALL");
    EXPECT_EQ(getCount(0, "hours"), "0 hours");
    EXPECT_EQ(getCount(1'200, "POINTS"), "1,200 POINTS");
    // Only the end of the last word changes.
    EXPECT_EQ(getNoun(1, "MORE TRIES"), "MORE TRY");
}

TEST(StringUtil, OnlyGoalsAreWrittenAsOnTheDevice) {
    engine::Locale::setCurrent({.groupMark = ".", .decimalMark = ","});
    EXPECT_EQ(getFormattedCredits(-1'234'567), "-1.234.567");
    EXPECT_EQ(getPriceFormat(-1'234'567), "-1,234,567");
    // Later tests in the same process would otherwise get these marks.
    engine::Locale::setCurrent({});
}

TEST(StringUtil, VariablesAreFilledOnceAndMissingOnesNamed) {
    // The value of NAME looks like a variable itself, and must come out unfilled.
    const engine::OrderedMap<std::string, std::string> variables{
        {"VERSION", "3.1"}, {"NAME", "{TOKEN}"}, {"TOKEN", "s"}};
    EXPECT_EQ(replaceVariables("app/{VERSION}/{VERSION}/{\n}", variables).Value, "app/3.1/3.1/{\n}");
    EXPECT_EQ(replaceVariables("{NAME}&{TOKEN}", variables).Value, "{TOKEN}&s");
    // Two variables are missing, and the error names the first.
    auto failed = replaceVariables("{VERSION}/{PLATFORM}/{OTHER}", variables);
    EXPECT_TRUE(failed.IsError);
    EXPECT_EQ(failed.ErrorMessage, "Missing variables: \"PLATFORM\" ");
    EXPECT_TRUE(replaceVariables("{}", {}).IsError);
}

TEST(StringUtil, ParametersAreEscaped) {
    // The parameters keep the order in which they are given, not that of the alphabet.
    EXPECT_EQ(appendURLParamsToURL("url", {{"b", "1"}, {"a", "x y&é"}}), "url?b=1&a=x+y%26%C3%A9");
    EXPECT_EQ(appendURLParamsToURL("url", {}), "url");
}

TEST(StringUtil, NobodyGuessesASecret) {
    std::string secret = generateRandomString(64);
    // The hyphen comes first in the brackets so that it stands for itself and not for a range.
    EXPECT_THAT(secret, testing::MatchesRegex("[-A-Z0-9@#$%&=_]{64}"));
    // Two draws of 64 characters could be equal only by a chance too small to matter.
    EXPECT_NE(secret, generateRandomString(64));
}

}  // namespace
}  // namespace pyxa
