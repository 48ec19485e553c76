/*
 * Reads the tiers of jackpots from text, draws one where the machine asks for it, and adds to the
 * wins what the meters have gathered. A win is tied to its tier by name alone: claim goes through
 * the spin's combos and compares their RuleName, whichever part put them there. The sums paid and
 * the meters emptied go into the spin's decision, which won and claimed read later. Tiers refer to
 * each other by their index in _tiers, so their order must stay as it was read.
 */
#include "slots/engine/parts/JackpotsRule.h"

#include <algorithm>

#include "slots/engine/math/TextTable.h"

namespace pyxa {

namespace {

std::string inLowerCase(std::string_view text) {
    std::string lower(text);
    for (char& c : lower) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
    return lower;
}

// By which the server knows it.
std::string keyOf(const Rules& rules, std::string_view keys, std::string_view tier) {
    // Only the first star is replaced, and underscores stay: "x-*" gives "x-minor_a" for MINOR_A.
    // Without a pattern, a machine named machine133 gives "machine133-jackpot-minor-a". A pattern
    // without a star gives all tiers the same key.
    std::string key(keys);
    if (const std::size_t star = key.find('*'); star != key.npos) key.replace(star, 1, inLowerCase(tier));
    if (!key.empty()) return key;
    key = inLowerCase(rules.entry().Name) + "-jackpot-" + inLowerCase(tier);
    std::ranges::replace(key, '_', '-');
    return key;
}

}  // namespace

std::string titleOfJackpot(std::string_view name) {
    std::string title(name);
    std::ranges::replace(title, '_', ' ');
    return title;
}

JackpotsRule::JackpotsRule(Rules& rules, const Jackpots& options)
    : Deciding(rules, options.Name),
      When(rules, options.When),
      ShineForCoins(options.ShineForCoins),
      CountsAtOnce(options.CountsAtOnce),
      _announced(split(options.Announced)) {
    for (std::string_view text : split(options.Tiers, ",\n")) {
        // A tier is read before it is added: read takes _tiers.size() as the tier's own index, and
        // "of" finds only those that stand before it.
        _tiers.push_back(read(text, options.Keys));
        rules.Tables.record(_tiers.back().Factor);
    }
    if (!options.Draws.empty()) testersFix(_draws.emplace(rules, options.Draws));
}

JackpotsRule::Tier JackpotsRule::read(std::string_view text, std::string_view keys) const {
    const std::vector<std::string_view> words = split(text);
    if (words.size() < 2) throw std::invalid_argument("The jackpot '" + std::string(text) + "' has no first amount");
    Tier tier{.Name = std::string(words[0]),
              .Key = keyOf(_rules, keys, words[0]),
              .Reported = "jackpot_" + inLowerCase(words[0]),
              .Factor = realNumber(words[1])};
    for (std::size_t i = 2; i < words.size(); i++) {
        // Takes all the words that are left as names, so "from" and "as" have to stand before it.
        if (words[i] == "of") {
            while (++i < words.size()) tier.Pays.push_back(find(words[i]));
        } else if (words[i] == "from" && i + 1 < words.size()) {
            tier.From = wholeNumber(words[++i]);
        } else if (words[i] == "as" && i + 1 < words.size()) {
            tier.Reported = "jackpot_" + std::string(words[++i]);
        } else {
            tier.Share = realNumber(words[i]);
            // A tier with a share pays its own meter. One with neither a share nor "of" has an
            // empty Pays and stays at its first amount.
            tier.Pays = {_tiers.size()};
        }
    }
    return tier;
}

void JackpotsRule::join(Order& order) {
    if (_draws) _draws->connect();
    if (_draws) order.at<&JackpotsRule::draw>(Step::Features, *this);
    order.at<&JackpotsRule::claim>(Step::Jackpots, *this);
}

void JackpotsRule::draw(Spin& spin) {
    if (When.in(spin)) award(spin, 1);
}

void JackpotsRule::award(Spin& spin, int) {
    const Prizes::Prize& won = (*_draws)[_draws->draw()];
    decide(spin).Drawn = static_cast<int>(find(won.Name));
    _draws->give(spin, won, Name);
}

std::size_t JackpotsRule::find(std::string_view name) const {
    const auto found = std::ranges::find(_tiers, name, &Tier::Name);
    if (found == _tiers.end()) throw std::invalid_argument("No jackpot '" + std::string(name) + "' stands before");
    return static_cast<std::size_t>(found - _tiers.begin());
}

// Sums the meters that the tier pays, which need not be its own: MAJOR "of MINOR_A MINOR_B" gives
// the sum of those two. The first amount is not included.
std::int64_t JackpotsRule::gathered(std::string_view name) const {
    std::int64_t coins = 0;
    for (std::size_t tier : _tiers[find(name)].Pays) coins += _rules.gathered(_tiers[tier].Key);
    return coins;
}

// Unlike find, which throws, this answers an unknown name with nothing, so it can be asked about
// names that may not be jackpots.
std::optional<double> JackpotsRule::worth(std::string_view name) const {
    const auto found = std::ranges::find(_tiers, name, &Tier::Name);
    return found == _tiers.end() ? std::nullopt : std::optional(found->Factor);
}

std::string JackpotsRule::won(const Spin& spin) const {
    std::string names;
    if (!in(spin)) return names;
    for (const Combo& won : spin.allCombos()) {
        if (won.IsMore) continue;
        const auto tier = std::ranges::find(_tiers, won.RuleName, &Tier::Name);
        if (tier != _tiers.end()) names += (names.empty() ? "" : "+") + tier->Reported;
    }
    return names;
}

void JackpotsRule::claim(Spin& spin) {
    // The bits last from one base game to the next, so that the spins of a feature between them
    // cannot pay the same meter twice.
    if (spin.isBaseGame()) _emptied = 0;
    for (std::size_t i = 0; i < _tiers.size(); i++) {
        std::int64_t coins = 0;
        for (Combo& won : spin.allCombos()) {
            if (won.RuleName != _tiers[i].Name) continue;
            std::int64_t gathered = 0;
            for (std::size_t tier : _tiers[i].Pays) gathered += empty(spin, tier);
            // With a tier of 50 and a win of 100, the ratio is 2: 300 gathered coins add 600. A
            // second win of the same meter finds 0 gathered and adds nothing here.
            won.Coins +=
                inCoins(won.Factor / _tiers[i].Factor, gathered);  // a win that is multiplied multiplies that, too
            coins += inCoins(won.Factor, spin.Bet) + won.Coins;
        }
        if (coins == 0) continue;
        std::vector<std::int64_t>& paid = decide(spin).Coins;
        paid.resize(_tiers.size());
        paid[i] = coins;
    }
}

// What the tier has gathered, the first time in a game.
std::int64_t JackpotsRule::empty(Spin& spin, std::size_t tier) {
    // One bit for each tier, so their indices must stay below 64.
    if ((_emptied >> tier & 1) != 0) return 0;
    _emptied |= std::uint64_t{1} << tier;
    const std::int64_t gathered = _rules.gathered(_tiers[tier].Key);
    std::vector<std::int64_t>& emptied = decide(spin).Emptied;
    emptied.resize(_tiers.size());
    // Noted under the meter that was emptied, not the jackpot that won it: MAJOR fills the places
    // of MINOR_A and MINOR_B. The first amount at this bet is included, though only the gathered
    // part is returned, since claim counts the first amount by itself.
    emptied[tier] = inCoins(_tiers[tier].Factor, spin.Bet) + gathered;
    return gathered;
}

std::optional<std::int64_t> JackpotsRule::claimed(Rules::Game game, std::size_t tier) const {
    for (const auto& spin : game) {
        const JackpotsWon* won = in(*spin);
        // Emptied is either empty or as long as _tiers, so one check covers the index; 0 marks a
        // meter that this spin left alone.
        if (won && !won->Emptied.empty() && won->Emptied[tier] > 0) return won->Emptied[tier];
    }
    return {};
}

double growthOfJackpots(const Rules& machine) {
    double shares = 0;
    for (const auto& part : machine.parts()) {
        const auto* jackpots = dynamic_cast<const JackpotsRule*>(part.get());
        if (!jackpots) continue;
        for (const JackpotsRule::Tier& tier : jackpots->tiers()) {
            // Counts the tiers open at the machine's fromBet: GRAND "0.001 from 5000" adds its
            // share at 5000 but not at 4999.
            if (machine.fromBet() >= tier.From) shares += tier.Share;
        }
    }
    return shares;
}

}  // namespace pyxa
