#include "slots/engine/parts/JackpotsRule.h"

#include <algorithm>

#include "slots/engine/math/TextTable.h"

namespace Kelvra::Pyxa::Slots {

namespace {

// By which the server knows it: "machine133-jackpot-mini".
std::string keyOf(const Rules& rules, std::string_view tier) {
    std::string key = std::string(rules.Entry().Name) + "-jackpot-" + std::string(tier);
    for (char& c : key) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
    return key;
}

}  // namespace

Part* Jackpots::make(Rules& rules) const {
    return new JackpotsRule(rules, *this);
}

JackpotsRule::JackpotsRule(Rules& rules, const Jackpots& options) : Deciding(rules, options.Name) {
    for (std::string_view text : split(options.Tiers, ",\n")) {
        const std::vector<std::string_view> words = split(text);
        if (words.size() < 2) throw std::invalid_argument("The jackpot '" + std::string(text) + "' has no first amount");
        _tiers.push_back({.Name = std::string(words[0]),
                          .Key = keyOf(rules, words[0]),
                          .Factor = realNumber(words[1]),
                          .Share = words.size() > 2 ? realNumber(words[2]) : 0});
        rules.Tables.record(_tiers.back().Factor);
    }
}

std::optional<double> JackpotsRule::worth(std::string_view name) const {
    const auto found = std::ranges::find(_tiers, name, &Tier::Name);
    return found == _tiers.end() ? std::nullopt : std::optional(found->Factor);
}

void JackpotsRule::claim(Spin& spin) {
    if (spin.isBaseGame()) _emptied = 0;
    for (std::size_t i = 0; i < _tiers.size(); i++) {
        const Tier& tier = _tiers[i];
        std::int64_t coins = 0;
        for (Combo& won : spin.AllCombos()) {
            if (won.RuleName != tier.Name) continue;
            const bool isFirst = (_emptied >> i & 1) == 0;
            _emptied |= std::uint64_t{1} << i;
            if (isFirst && tier.Share > 0 && _rules.Jackpots && !_rules.IsSimulation)
                won.Coins += inCoins(won.Factor / tier.Factor,  // a win that is multiplied multiplies that, too
                                     std::max<std::int64_t>(_rules.Jackpots->gathered(tier.Key, spin.Bet), 0));
            coins += inCoins(won.Factor, spin.Bet) + won.Coins;
        }
        if (coins == 0) continue;
        std::vector<std::int64_t>& paid = decide(spin).Coins;
        paid.resize(_tiers.size());
        paid[i] = coins;
    }
}

std::optional<std::int64_t> JackpotsRule::claimed(Rules::Game game, const Tier& tier) {
    std::optional<std::int64_t> coins;
    for (const auto& spin : game) {
        for (const Combo& won : std::as_const(*spin).AllCombos()) {
            if (won.RuleName != tier.Name) continue;
            coins = coins.value_or(inCoins(tier.Factor, spin->Bet)) + inCoins(tier.Factor / won.Factor, won.Coins);
        }
    }
    return coins;
}

}  // namespace Kelvra::Pyxa::Slots
