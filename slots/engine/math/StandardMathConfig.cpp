#include "slots/engine/math/StandardMathConfig.h"

#include <algorithm>
#include <bit>
#include <limits>
#include <set>
#include <stdexcept>

#include "slots/engine/math/TextTable.h"

namespace Kelvra::Pyxa::Slots {
namespace {

using Condition = std::pair<SlotRule::Kind, int>;

// When a rule wins: "all", "any=2", "run>=3".
Condition readCondition(std::string_view text) {
    static constexpr std::pair<std::string_view, SlotRule::Kind> kinds[] = {
        {"any=", SlotRule::CountInLine},
        {"any>=", SlotRule::MinCount},
        {"run=", SlotRule::CountInSequential},
        {"run>=", SlotRule::MinCountInSequence},
        {"ways=", SlotRule::Ways},
    };
    if (text == "all") return {SlotRule::AllInLine, 1};
    for (const auto& [beginning, kind] : kinds) {
        if (text.starts_with(beginning)) return {kind, wholeNumber(text.substr(beginning.size()))};
    }
    throw std::invalid_argument("No rule wins by '" + std::string(text) + "'");
}

}  // namespace

double symbolsFactor(Evaluator evaluator, std::span<const Symbol> symbols) {
    switch (evaluator) {
        case Evaluator::Additive:
            return sumFactors(symbols);
        case Evaluator::Multiplicative:
            return multiplyFactors(symbols);
        case Evaluator::ReadSymbol:
            return readFactors(symbols);
        default:
            return 1;
    }
}

const Preset* EvaluationContext::getGaffingData(std::string_view name) const {
    auto at = std::ranges::find(Presets, name, &Preset::Name);
    return at == Presets.end() ? nullptr : &*at;
}

StandardMathConfig::StandardMathConfig(std::string_view symbols) {
    for (std::string_view text : split(symbols)) addSymbol(text);
}

void StandardMathConfig::addSymbol(std::string_view text) {
    record(text);
    double factor = std::numeric_limits<double>::quiet_NaN();
    const bool isBonus = text.ends_with('*');
    if (isBonus) text.remove_suffix(1);
    if (std::size_t equals = text.find('='); equals != std::string_view::npos) {
        factor = realNumber(text.substr(equals + 1));
        text = text.substr(0, equals);
    }
    const bool isDynamic = text.ends_with('~');
    if (isDynamic) text.remove_suffix(1);
    const std::string_view key = text.substr(0, text.find(':'));
    const std::string name(key.size() < text.size() ? text.substr(key.size() + 1) : key);

    if (_symbols.size() == 255) throw std::invalid_argument("A machine has at most 255 symbols");
    const auto kind = static_cast<std::uint8_t>(_symbols.size() + 1);
    const Symbol symbol = isDynamic ? &_dynamicSymbols.emplace_back(name, factor, isBonus, kind)
                                    : &_plainSymbols.emplace_back(name, factor, isBonus, kind);
    _symbols.push_back({std::string(key), symbol, isDynamic});
}

const StandardMathConfig::NamedSymbol& StandardMathConfig::find(std::string_view name) const {
    auto at = std::ranges::find(_symbols, name, &NamedSymbol::name);
    if (at == _symbols.end()) {
        at = std::ranges::find(_symbols, name, [](const NamedSymbol& named) { return named.symbol->Name; });
    }
    if (at == _symbols.end()) throw std::invalid_argument("The machine has no symbol '" + std::string(name) + "'");
    return *at;
}

std::vector<Symbol> StandardMathConfig::symbols(std::string_view names) const {
    std::vector<Symbol> found;
    for (std::string_view name : split(names)) {
        auto group = std::ranges::find(_groups, name, &Group::first);
        if (group == _groups.end()) {
            found.push_back(symbol(name));
        } else {
            found.insert(found.end(), group->second.begin(), group->second.end());
        }
    }
    return found;
}

DynamicSlotSymbol* StandardMathConfig::addDynamicSymbol(std::string_view name) {
    const Symbol like = symbol(name);
    return &_dynamicSymbols.emplace_back(like->Name, like->Factor(), like->IsBonus, like->Kind);
}

SlotReelsSet* StandardMathConfig::addReels(std::string_view table, const std::vector<int>& offsets) {
    const std::vector<std::string_view> rows = split(table, "\n");
    SlotReelsSet& set = _reels.emplace_back();
    set.Reels.reserve(rows.size());
    for (std::size_t row = 0; row < rows.size();) {
        const auto [head, start] = divide(rows[row], '|');
        std::string strip(start);
        // A long strip goes on in the next rows.
        for (row++; row < rows.size() && rows[row].find('|') == std::string_view::npos; row++) strip += rows[row];
        addReel(set, head, strip, offsets);
    }
    return &set;
}

SlotReelsSet* StandardMathConfig::addReels(const std::string& id, const std::vector<int>& defaultStops,
                                               const std::vector<std::string>& strips) {
    std::string table;
    for (std::size_t reel = 0; reel < strips.size(); reel++) {
        table +=
            id + std::to_string(reel + 1) + " " + std::to_string(defaultStops.at(reel)) + "|" + strips[reel] + "\n";
    }
    return addReels(table);
}

void StandardMathConfig::addReel(SlotReelsSet& set, std::string_view head, std::string_view strip,
                                   const std::vector<int>& offsets) {
    const auto [names, weights] = readWeights(strip);
    std::vector<Symbol> symbols;
    for (std::string_view name : names) {
        symbols.push_back(find(name).isDynamic ? addDynamicSymbol(name) : symbol(name));
    }
    for (int offset : offsets) record({static_cast<double>(offset)});
    const std::vector<std::string_view> idAndStop = split(head);
    record(idAndStop.at(1));
    set.Reels.emplace_back(std::string(idAndStop[0]), static_cast<int>(set.Reels.size()), std::move(symbols), weights,
                           offsets, wholeNumber(idAndStop[1]));
}

WeightedValues<std::string_view> StandardMathConfig::readWeights(std::string_view table) {
    std::vector<std::string_view> names;
    std::vector<int> weights;
    for (std::string_view entry : split(table)) {
        const auto [name, weight] = divide(entry, ':');
        names.push_back(name);
        weights.push_back(weight.empty() ? 1 : wholeNumber(weight));
        record(entry);
    }
    return {std::move(names), std::move(weights)};
}

WeightedValues<double> StandardMathConfig::weightedNumbers(std::string_view table) {
    const auto [texts, weights] = readWeights(table);
    std::vector<double> numbers;
    for (std::string_view text : texts) numbers.push_back(realNumber(text));
    return {std::move(numbers), weights};
}

WeightedValues<Symbol> StandardMathConfig::weightedSymbols(std::string_view table) {
    const auto [names, weights] = readWeights(table);
    std::vector<Symbol> symbols;
    for (std::string_view name : names) symbols.push_back(symbol(name));
    return {std::move(symbols), weights};
}

std::vector<SlotRule> StandardMathConfig::rules(std::string_view table) const {
    std::vector<SlotRule> rules;
    for (std::string_view row : split(table, "\n")) {
        const std::vector<std::string_view> cells = split(row);
        // The name may have several words, as in "ANY 7".
        std::size_t when = cells.size() - 1;
        while (when > 2 && cells[when] != "all" && cells[when].find('=') == std::string_view::npos) when--;
        const auto [kind, count] = readCondition(cells[when]);
        std::vector<Symbol> accepted = symbols({cells.at(when + 1).data(), row.data() + row.size()});
        rules.emplace_back(kind, std::string(cells[0].data(), cells[when - 2].data() + cells[when - 2].size()),
                           realNumber(cells[when - 1]), count, std::move(accepted));
    }
    return rules;
}

std::vector<SlotRule> StandardMathConfig::payTable(std::string_view wilds, std::string_view table) const {
    const std::vector<std::string_view> rows = split(table, "\n");
    const std::vector<std::string_view> counts = split(rows.at(0));
    std::vector<SlotRule> rules;
    for (std::size_t row = 1; row < rows.size(); row++) {
        const std::vector<std::string_view> pays = split(rows[row]);
        if (pays.size() != counts.size()) {
            throw std::invalid_argument("A pay is missing or too much in '" + std::string(rows[row]) + "'");
        }
        std::vector<Symbol> accepted = symbols(wilds);
        const Symbol paid = symbol(pays[0]);
        if (std::ranges::find(accepted, paid) == accepted.end()) accepted.push_back(paid);
        for (std::size_t i = 1; i < counts.size(); i++) {
            if (pays[i] == "-") continue;
            const std::string count(counts[i]);
            rules.emplace_back(readCondition(std::string(counts[0]) + "=" + count).first,
                               std::string(pays[0]) + "_" + count, realNumber(pays[i]), wholeNumber(count), accepted);
        }
    }
    return rules;
}

std::vector<Preset> StandardMathConfig::presets(std::string_view table) {
    std::vector<Preset> presets;
    for (std::string_view text : split(table, ",\n")) {
        const auto [name, stops] = divide(text, ':');
        Preset& preset = presets.emplace_back(std::string(trim(name)));
        for (std::string_view word : split(stops)) {
            record(word);
            if (auto type = engine::enumValue<WinType>(word)) {
                preset.Type = *type;
            } else {
                preset.StopIndexes.push_back(wholeNumber(word));
            }
        }
    }
    return presets;
}

const RuleSet* StandardMathConfig::addRuleSet(int id, std::vector<Line> lines, std::vector<SlotRule> rules,
                                                  RuleSetMatchType matchType) {
    const RuleSet& set = _ruleSets.emplace_back(id, std::move(lines), std::move(rules), matchType);
    for (const Line& line : set.Lines) record(line->Name);
    for (const SlotRule& rule : set.Rules) {
        record(rule.Name);
        record({static_cast<double>(rule.Type), rule.Factor, static_cast<double>(rule.Count)});
        for (Symbol symbol : rule.Symbols) record(symbol->Name);
    }
    return &set;
}

void StandardMathConfig::addContext(EvaluationContext context) {
    if (std::ranges::find(_contexts, context.Id, &EvaluationContext::Id) != _contexts.end()) {
        throw std::invalid_argument("Context is existing.");
    }
    std::set<int> ids;
    for (const RuleSet* rules : context.Rules) {
        if (!ids.insert(rules->Id).second) throw std::invalid_argument("RuleSets contains this ruleSet.");
        record({static_cast<double>(rules->Id), static_cast<double>(rules->MatchType)});
    }
    record({static_cast<double>(context.Id), static_cast<double>(context.Factors)});
    _contexts.push_back(std::move(context));
}

void StandardMathConfig::record(std::string_view text) {
    for (char c : text) _checksum = (_checksum ^ static_cast<unsigned char>(c)) * 0x100000001b3;
    record({static_cast<double>(text.size())});
}

void StandardMathConfig::record(std::initializer_list<double> numbers) {
    for (double number : numbers) _checksum = (_checksum ^ std::bit_cast<std::uint64_t>(number)) * 0x100000001b3;
}

EvaluationContext& StandardMathConfig::context(int id) {
    auto at = std::ranges::find(_contexts, id, &EvaluationContext::Id);
    if (at == _contexts.end()) throw std::invalid_argument("Context is not existing.");
    return *at;
}

}  // namespace Kelvra::Pyxa::Slots
