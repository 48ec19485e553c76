/*
 * Pins down how values are written into numbered places, which patterns are refused, how a locale
 * rewrites finished numbers and times, and how UTF-8 text is counted and cut.
 */
#include "engine/base/Format.h"

#include <gtest/gtest.h>

#include <limits>
#include <stdexcept>

#include "engine/base/Locale.h"
#include "engine/base/Text.h"

namespace engine {
namespace {

PYXA_ENUM(Tier, int, bronze, gold);

TEST(Format, FillsNumberedPlaces) {
    struct Case {
        std::string filled, expected;
    };
    // This number has no positive counterpart in 64 bits, so simply negating it to write its
    // digits would overflow.
    const std::int64_t least = std::numeric_limits<std::int64_t>::min();
    // A positive width pads on the left, a negative one on the right, and a value that is too long
    // stays whole: 123 in a width of 1. The width counts characters, not bytes, so é gets three
    // spaces to fill four places.
    for (const Case& c : std::vector<Case>{
             {format("{1} of {0}, {1}", {"Ann", 3}), "3 of Ann, 3"},
             {format("{{{0}}}", {std::string("x")}), "{x}"},
             {format("{0} {1} {2}", {true, Tier::gold, 2.50}), "True gold 2.5"},
             {format("[{0,4}|{1,-4}|{2,1}]", {7, "é", 123}), "[   7|é   |123]"},
             {format("{0:N0} {1:N0} {2:N0}", {999, 1000, least}), "999 1,000 -9,223,372,036,854,775,808"},
             {format("{0:N0} {1:N2} {2:N}", {-1234.6, 1234.5, 1000}), "-1,235 1,234.50 1,000.00"},
             {format("{0:f2} {1:F} {2:0.0} {3:0000}", {0.126, 12, 59.94, -7}), "0.13 12.00 59.9 -0007"},
             {format("{0:N0}", {"a text"}), "a text"},
             {format("{0} {1} {2}", {100000.0, 0.1F, 1e300}), "100000 0.1 1e+300"},
             {format("{0}", {std::numeric_limits<std::uint64_t>::max()}), "18446744073709551615"},
         }) {
        EXPECT_EQ(c.filled, c.expected);
    }
}

TEST(Format, RefusesWhatDoesNotFit) {
    // There is one argument, number 0, so {1} is refused like a broken bracket.
    for (const char* text : {"{1}", "{-1}", "{", "}", "{0", "{}", "{0,x}", "{0:Q}", "{0:N0x}", "{0:N-1}", "{0:F999}"}) {
        EXPECT_THROW(format(text, {5}), std::invalid_argument) << text;
    }
}

TEST(Locale, WritesNumbersAndTimesAsTheDeviceDoes) {
    using namespace std::chrono_literals;
    const Locale german{".", ",", true};
    // Both marks trade places, so replacing them one after the other in the same text would mix
    // them up.
    EXPECT_EQ(german.number("-1,234,567.50"), "-1.234.567,50");
    const LocalTime day = std::chrono::local_days(2024y / 5 / 1);
    EXPECT_EQ(german.longTime(day + 13h + 5min + 9s), "13:05:09");
    EXPECT_EQ(Locale{}.longTime(day + 13h + 5min + 9s), "1:05:09 PM");
    EXPECT_EQ(Locale{}.longTime(day + 12h), "12:00:00 PM");
    EXPECT_EQ(Locale{}.longTime(day + 59s), "12:00:59 AM");
    // One second before the epoch belongs to the day before, so the day has to be rounded down,
    // not towards zero.
    EXPECT_EQ(Locale{}.longTime(LocalTime(-1s)), "11:59:59 PM");
}

TEST(Text, IsCutByWholeCharacters) {
    EXPECT_EQ(characterCount("a€ü"), 3U);
    // The three characters take 1, 3 and 2 bytes; the cut after two of them falls at byte 4.
    EXPECT_EQ(firstCharacters("a€ü", 2), "a€");
    EXPECT_EQ(firstCharacters("a€ü", 0), "");
    EXPECT_EQ(firstCharacters("a€ü", 9), "a€ü");
}

}  // namespace
}  // namespace engine
