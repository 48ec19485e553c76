/*
 * Turns old per-player statistics of certain machines into the JSON document of their progress. A
 * table says which statistic becomes which number. readFormerProgress expands it into keys for the
 * machine and its bets, fetches them in one request, groups the values by bet and name, and writes
 * what is not zero.
 */
#include "slots/engine/game/FormerProgress.h"

#include "app/session/IStatsService.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"

namespace pyxa {
namespace {

struct FormerNumber {
    std::string_view machine, statistic;  // with {0} for the bet, if each has its own
    std::string_view name;                // several of one name make up a list
    std::string_view divisor = {};        // a statistic, where a sum has become an average
};
// The order counts: entries of one name form a list in the order given here. A divisor must also
// stand as a statistic of the same machine, or it is not requested and reads as 0.
constexpr FormerNumber formerNumbers[] = {
    {"Machine014", "machine014_stars", "MeterCount"},
    {"Machine014", "machine014_betsNum", "SpinCount"},
    {"Machine014", "machine014_totalWager", "AvgBet", "machine014_betsNum"},
    {"Machine046", "Machine046_minor_{0}", "Albums"},
    {"Machine046", "Machine046_major_{0}", "Albums"},
    {"Machine046", "Machine046_grand_{0}", "Albums"},
    {"Machine081", "Machine081_Bank", "BankBank"},
    {"Machine081", "Machine081_ScattersCount", "BankCount"},
    {"Machine081", "Machine081_ScattersCountMax", "BankGoal"},
    {"Machine108", "Machine108_{0}_CreditBonus", "CreditBonus"},
    {"Machine108", "Machine108_{0}_NudgeBonus", "NudgeBonus"},
    {"Machine161", "Machine161_{0}_MultiplierIndex", "MultiplierIndex"},
    {"Machine169", "machine169_snowFlakes", "MeterCount"},
    {"Machine169", "machine169_betsNum", "SpinCount"},
    {"Machine169", "machine169_totalWager", "AvgBet", "machine169_betsNum"},
};

// Numbers without a bet of their own go to General, the others to PerBet under the bet written as
// text. The values are JSON text already, as textOf makes it.
struct FormerDocument {
    using Numbers = engine::OrderedMap<std::string, engine::JsonText>;
    Numbers General;
    engine::OrderedMap<std::string, Numbers> PerBet;

    void members(engine::Members& m) { m("General", General)("PerBet", PerBet); }
};

// One value stands alone, while three values a, b and c become [a,b,c].
std::string textOf(const std::vector<double>& values) {
    std::string list;
    for (double value : values) list += (list.empty() ? "" : ",") + engine::numberText(value);
    return values.size() == 1 ? list : "[" + list + "]";
}

}  // namespace

std::shared_ptr<Operation<std::string>> readFormerProgress(IStatsService& stats, std::string machine,
                                                           std::vector<std::int64_t> bets) {
    struct Place {
        std::string key, bet;
        const FormerNumber& number;
    };
    std::vector<Place> places;
    for (const FormerNumber& number : formerNumbers) {
        if (number.machine != machine) continue;
        const bool isPerBet = number.statistic.find("{0}") != std::string_view::npos;
        if (!isPerBet) places.push_back({std::string(number.statistic), "", number});
        for (std::int64_t bet : isPerBet ? bets : std::vector<std::int64_t>()) {
            const std::string level = std::to_string(bet);
            places.push_back({engine::format(number.statistic, {level}), level, number});
        }
    }
    // An unknown machine, or one with nothing but numbers per bet and no bets given, needs no
    // request.
    if (places.empty()) co_return "{}";

    std::vector<std::string> keys;
    for (const Place& place : places) keys.push_back(place.key);
    const auto reply = stats.getStats(std::move(keys), false);
    co_await reply;
    if (reply->isError()) co_return Failure{reply->error()};
    const auto valueOf = [&](std::string_view key) {
        const std::int64_t* value = reply->result().find(std::string(key));
        // A statistic that the reply lacks counts as 0.
        return value ? static_cast<double>(*value) : 0;
    };

    engine::OrderedMap<std::string, engine::OrderedMap<std::string, std::vector<double>>> numbers;  // by bet
    for (const Place& place : places) {
        const std::string_view divisor = place.number.divisor;
        // A wager sum of 1200 over 40 bets gives an average of 30. With no bets counted the
        // divisor is raised to 1, which avoids dividing by zero.
        const double value = valueOf(place.key) / (divisor.empty() ? 1 : std::max(valueOf(divisor), 1.0));
        numbers[place.bet][std::string(place.number.name)].push_back(value);
    }
    FormerDocument document;
    for (const auto& [bet, ofBet] : numbers) {
        for (const auto& [name, values] : ofBet) {
            // Lists of nothing but zeros are left out. One value that is not zero keeps the whole
            // list, so 0, 2, 0 stays three long and each number keeps its place.
            if (std::ranges::count(values, 0) == std::ssize(values)) continue;
            (bet.empty() ? document.General : document.PerBet[bet])[name].text = textOf(values);
        }
    }
    co_return engine::toJson(document);
}

}  // namespace pyxa
