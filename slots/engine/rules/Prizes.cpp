/*
 * Turns a weighted table of words into prizes, draws among them and gives out what was drawn. The
 * constructor reads what a word says by itself, and connect looks up the rest in the machine. It
 * must come before give: until then a named prize is worth nothing and opens nothing. Prizes and
 * weights share their indices.
 */
#include "slots/engine/rules/Prizes.h"

#include <algorithm>
#include <ranges>

#include "slots/engine/math/TextTable.h"

namespace pyxa {
namespace {

// The word must not be empty, as its first character is read.
bool isNumber(std::string_view word) {
    return std::isdigit(static_cast<unsigned char>(word.front())) != 0;
}

}  // namespace

Prizes::Prizes(Rules& rules, std::string_view table) : _rules(rules), _fixed(rules) {
    const auto [words, weights] = rules.Tables.weightedWords(table);
    _weights = weights;
    for (std::string_view word : words) {
        _prizes.emplace_back(word);
        constexpr std::string_view coins = "coins";
        Prize& prize = _prizes.back();
        prize.IsFree = word.ends_with('+');
        // Tested before isNumber, which "5000000coins" would pass as well.
        if (word.ends_with(coins))
            prize.Coins = wholeNumber(word.substr(0, word.size() - coins.size()));
        else if (isNumber(word))
            prize.Factor = realNumber(word.substr(0, word.size() - (prize.IsFree ? 1 : 0)));
    }
}

void Prizes::connect(std::string_view ownWords) {
    const std::vector<std::string_view> own = split(ownWords);
    for (Prize& prize : _prizes) {
        if (isNumber(prize.Text) || std::ranges::find(own, prize.Text) != own.end()) continue;
        const auto [name, count] = divide(prize.Text, '*');
        // A worth goes before a part of the same name, and a count after the '*' is then dropped.
        if (const auto worth = _rules.worth(name)) {
            prize.Name = name;
            prize.Factor = *worth;
            continue;
        }
        prize.Opens = &_rules.part(name);
        // "FreeSpins*12" awards 12, "FreeSpins" alone 1.
        prize.Count = count.empty() ? 1 : wholeNumber(count);
    }
}

std::size_t Prizes::draw(const WeightList& weights) {
    return _fixed.next(static_cast<std::size_t>(_rules.draw(weights)));
}

void Prizes::fix(std::string_view words, const std::vector<std::string>& others) {
    _fixed.fix(words, std::views::transform(_prizes, &Prize::Text), others);
}

std::vector<std::string> Prizes::cheats() const {
    std::vector<std::string> texts{"rnd"};
    for (const Prize& prize : _prizes) {
        if (std::ranges::find(texts, prize.Text) == texts.end()) texts.emplace_back(prize.Text);
    }
    return texts;
}

void Prizes::give(Spin& spin, const Prize& prize, std::string_view giver, double times) const {
    // The factor in times counts for pays alone; an award keeps the prize's own count.
    if (prize.Opens) return prize.Opens->award(spin, prize.Count);
    spin.pay(prize.Name.empty() ? giver : prize.Name, prize.Factor * times, prize.Coins);
    spin.allCombos().back().IsHidden = true;
}

}  // namespace pyxa
