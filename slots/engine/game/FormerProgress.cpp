#include "slots/engine/game/FormerProgress.h"

#include "app/session/IStatsService.h"
#include "engine/base/Json.h"

namespace Kelvra::Pyxa::Slots {
namespace {

struct FormerNumber {
    std::string_view machine, statistic, name;
    bool isPerBet;
};
constexpr FormerNumber formerNumbers[] = {
    {"Machine081", "Bank", "BankBank", false},
    {"Machine081", "ScattersCount", "BankCount", false},
    {"Machine081", "ScattersCountMax", "BankGoal", false},
    {"Machine108", "CreditBonus", "CreditBonus", true},
    {"Machine108", "NudgeBonus", "NudgeBonus", true},
    {"Machine161", "MultiplierIndex", "MultiplierIndex", true},
};

struct FormerDocument {
    using Numbers = engine::OrderedMap<std::string, std::int64_t>;
    Numbers General;
    engine::OrderedMap<std::string, Numbers> PerBet;

    void members(engine::Members& m) { m("General", General)("PerBet", PerBet); }
};

}  // namespace

std::shared_ptr<Operation<std::string>> readFormerProgress(IStatsService& stats, std::string machine,
                                                           std::vector<std::int64_t> bets) {
    struct Place {
        std::string key, bet;
        std::string_view name;
    };
    std::vector<Place> places;
    for (const FormerNumber& number : formerNumbers) {
        if (number.machine != machine) continue;
        const std::string statistic(number.statistic);
        if (!number.isPerBet) places.push_back({machine + "_" + statistic, "", number.name});
        for (std::int64_t bet : number.isPerBet ? bets : std::vector<std::int64_t>()) {
            const std::string level = std::to_string(bet);
            places.push_back({machine + "_" + level + "_" + statistic, level, number.name});
        }
    }
    if (places.empty()) co_return "{}";

    std::vector<std::string> keys;
    for (const Place& place : places) keys.push_back(place.key);
    const auto reply = stats.getStats(std::move(keys), false);
    co_await reply;
    if (reply->IsError()) co_return Failure{reply->Error()};

    FormerDocument document;
    for (const Place& place : places) {
        const std::int64_t* value = reply->Result().find(place.key);
        if (!value || *value == 0) continue;
        (place.bet.empty() ? document.General : document.PerBet[place.bet])[std::string(place.name)] = *value;
    }
    co_return engine::toJson(document);
}

}  // namespace Kelvra::Pyxa::Slots
