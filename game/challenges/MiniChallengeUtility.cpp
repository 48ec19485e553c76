/*
 * Turns the type of a mini challenge and its targets into what the player reads and sees, and
 * works out how a game's event moves the progress. Type, key, wording and symbol come from one
 * table, so the lookups can't disagree with each other. The functions keep no state; only showTime
 * changes something, the label it is given.
 */
#include "game/challenges/MiniChallengeUtility.h"

#include <algorithm>

#include "app/api/records/Challenges.h"
#include "core/utility/StringUtil.h"

namespace pyxa::MiniChallengeUtility {
namespace {

// In a description {0:time;times} stands for the first target and its word.
struct Kind {
    ChallengeType type;
    std::string_view key, description, symbol;
};

using enum ChallengeType;

constexpr Kind KINDS[] = {
    {Spin_above_count, "spin_above_count", "Place {0:bet;bets} of {1:credit;credits} or more", "dice"},
    {Bet_amount, "bet_amount", "Bet a total of {0:credit;credits}", "bag"},
    {Win_amount, "win_amount", "Win a total of {0:credit;credits}", "chest"},
    {Win_count, "win_count", "Win {0:time;times}", "seven"},
    {Consecutive_win, "consecutive_win", "Win {0:time;times in a row}", "horseshoe"},
    {Single_win, "single_win", "Win above {1:credit;credits} on {0:bet;different bets}", "diamond"},
    {Big_win_count, "big_win_count", "Hit {0:Big Win;Big Wins}", "star"},
    {Level_up_count, "level_up_count", "Level up {0:time;times}", "rocket"},
    {Tournament_wins_count, "tournament_wins_count", "Win {0:tournament;tournaments}", "trophy"},
    {Super_win_count, "super_win_count", "Hit {0:Super Win;Super Wins}", "crown"},
    {Mega_win_count, "mega_win_count", "Hit {0:Mega Win;Mega Wins}", "crown"},
    {Spin_count, "spin_count", "Spin {0:time;times}", "wheel"},
    {Hourly_bonus_count, "hourly_bonus_count", "Claim {0:Hourly bonus;Hourly bonuses}", "bag"},
};
// Compares keys, number and order with CHALLENGE_TYPES while compiling, so a kind added or moved
// in one list must be in the other too.
static_assert(std::ranges::equal(KINDS, CHALLENGE_TYPES, {}, &Kind::key));

// Null for a type without a row, such as None; callers then fall back to an empty text or the
// star.
const Kind* kindOf(ChallengeType type) {
    const auto* kind = std::ranges::find(KINDS, type, &Kind::type);
    return kind == std::end(KINDS) ? nullptr : kind;
}

}  // namespace

ChallengeType stringToChallengeType(std::string_view key) {
    const auto* kind = std::ranges::find(KINDS, key, &Kind::key);
    return kind == std::end(KINDS) ? None : kind->type;
}

std::string getMcDescription(ChallengeType type, const std::vector<std::int64_t>& target) {
    const Kind* kind = kindOf(type);
    std::string_view rest = kind ? kind->description : "";
    std::string text;
    for (std::size_t open; (open = rest.find('{')) != std::string_view::npos;) {
        // Counts on one digit and a colon after the brace. In "Win {0:time;times}" open is 4, one
        // 7, many 12 and end 17: a target of 3 takes "times", a target of 1 takes "time".
        const std::size_t one = open + 3, many = rest.find(';', open) + 1, end = rest.find('}', open);
        const auto index = static_cast<std::size_t>(rest[open + 1] - '0');
        // A target that isn't there reads as 0 and takes the plural.
        const std::int64_t number = index < target.size() ? target[index] : 0;
        text += rest.substr(0, open);
        text += StringUtil::getUSFormat5Symbols(number) + " ";
        text += number == 1 ? rest.substr(one, many - one - 1) : rest.substr(many, end - many);
        rest.remove_prefix(end + 1);
    }
    return text + std::string(rest);
}

// Gives the new total, not the step, and doesn't cap it: 900 and a bet of 250 make 1150, which
// setProgress cuts to a goal of 1000.
std::int64_t progressAfter(const MiniChallengeTrackData& event, std::int64_t before,
                           const std::vector<std::int64_t>& target) {
    const std::int64_t threshold = target.size() > 1 ? target[1] : 0;
    switch (event.Type) {
        case Spin_above_count:
        case Single_win:
            // The threshold itself counts: with 500, a value of 500 adds one and 499 adds nothing.
            return before + (event.Value >= threshold ? 1 : 0);
        case Bet_amount:
        case Win_amount:
        case Level_up_count:
            return before + event.Value;
        case Consecutive_win:
            // A game without a win breaks the row, so progress can also fall back to 0.
            return event.Value > 0 ? before + 1 : 0;
        default:
            return before + 1;
    }
}

std::string_view symbolOf(ChallengeType type) {
    const Kind* kind = kindOf(type);
    return kind ? kind->symbol : "star";
}

// The largest unit decides how much is told: 7500 seconds give "2 H 5 MIN", 7200 give "2 H", 119
// give "1 MIN", and from a day on the hours are dropped.
std::string toMiniChallengeTimerFormat(std::int32_t seconds) {
    const std::int32_t days = seconds / 86400, hours = seconds / 3600 % 24, minutes = seconds / 60 % 60;
    const auto text = [](std::int32_t number, const char* unit) { return std::to_string(number) + unit; };
    if (days > 0) return StringUtil::getCount(days, "DAYS");
    if (hours > 0) return text(hours, " H") + (minutes > 0 ? " " + text(minutes, " MIN") : "");
    return minutes > 0 ? text(minutes, " MIN") : text(seconds, " SEC");
}

void showTime(engine::Label& text, std::int32_t seconds) {
    constexpr float most = 0.2F;  // by which it grows, once a second
    const double now = text.world().time().now;
    // Runs from 0 at a whole second to 1 at the half, so the scale swings between 1 and 1.2 and
    // needs a call each frame. From 60 seconds up it is 0, which also resets a label that was
    // beating.
    const float beat = seconds < 60 ? static_cast<float>(0.5 - 0.5 * std::cos(now * 2 * std::numbers::pi)) : 0;
    text.setText(toMiniChallengeTimerFormat(seconds));
    text.object().place.scale = engine::Vec3{1, 1, 1} * (1 + most * beat);
}

}  // namespace pyxa::MiniChallengeUtility
