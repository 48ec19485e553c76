/*
 * Runs the wording, the counting and the timer text of mini challenges through tables of cases.
 * The wording is reached from the server's key, so the first table tries the reading of keys as
 * well.
 */
#include "game/challenges/MiniChallengeUtility.h"

#include <gtest/gtest.h>

namespace pyxa::MiniChallengeUtility {
namespace {

using enum ChallengeType;

TEST(MiniChallenge, IsToldInWords) {
    const struct {
        const char* key;
        std::vector<std::int64_t> target;
        const char* text;
    } cases[] = {
        {"spin_above_count", {5, 1000}, "Place 5 bets of 1,000 credits or more"},
        {"single_win", {1, 250'000}, "Win above 250K credits on 1 bet"},
        {"consecutive_win", {3}, "Win 3 times in a row"},
        {"consecutive_win", {1}, "Win 1 time"},
        {"big_win_count", {1}, "Hit 1 Big Win"},
        {"tournament_wins_count", {2}, "Win 2 tournaments"},
        {"Spin_count", {2}, ""},  // the server's names have small letters
        {"", {}, ""},
    };
    // A key that isn't known ends in an empty text, and the message names the key that failed.
    for (const auto& [key, target, text] : cases)
        EXPECT_EQ(getMcDescription(stringToChallengeType(key), target), text) << key;
    // Missing targets count as 0.
    EXPECT_EQ(getMcDescription(Spin_above_count, {}), "Place 0 bets of 0 credits or more");
}

// A bet counts from the second target on: 5000 of 5000 takes 3 to 4, 4999 leaves it at 3. Amounts
// are added whole and may pass the target, 900 + 500 = 1400 of 1000. A 0 breaks a row of wins, so
// 3 falls back to 0.
TEST(MiniChallenge, CountsWhatItAsksFor) {
    const struct {
        MiniChallengeTrackData event;
        std::int64_t before;
        std::vector<std::int64_t> target;
        std::int64_t after;
    } cases[] = {
        {{Spin_above_count, 5000}, 3, {10, 5000}, 4},
        {{Spin_above_count, 4999}, 3, {10, 5000}, 3},
        {{Single_win, 5000}, 0, {3, 5000}, 1},
        {{Bet_amount, 500}, 900, {1000}, 1400},
        {{Consecutive_win, 700}, 3, {5}, 4},
        {{Consecutive_win, 0}, 3, {5}, 0},
        {{Level_up_count, 2}, 1, {5}, 3},
        {{Mega_win_count, 1}, 0, {1}, 1},
    };
    for (const auto& each : cases)
        EXPECT_EQ(progressAfter(each.event, each.before, each.target), each.after) << enumName(each.event.Type);
}

// A unit that would be 0 is left out: 3660 seconds give "1 H 1 MIN", but 3600 only "1 H".
TEST(MiniChallenge, TellsTheTimeLeftInItsTwoLargestUnits) {
    const std::pair<std::int32_t, const char*> cases[] = {{172'800, "2 DAYS"}, {86'400, "1 DAY"}, {3660, "1 H 1 MIN"},
                                                          {3600, "1 H"},       {60, "1 MIN"},     {59, "59 SEC"}};
    for (const auto& [seconds, text] : cases) EXPECT_EQ(toMiniChallengeTimerFormat(seconds), text);
}

}  // namespace
}  // namespace pyxa::MiniChallengeUtility
