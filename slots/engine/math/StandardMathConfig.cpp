/*
 * Turns the text tables of a machine into linked symbols, reels, rules, presets and game modes,
 * and folds symbols, weights and pays into a checksum on the way. Symbols must come first, since
 * groups, strips and rules look them up by name. The symbols, reel sets, rule sets and contexts
 * lie in deques that are only appended to, so pointers to them stay valid. The checksum depends on
 * the order of calls as well as on their content.
 */
#include "slots/engine/math/StandardMathConfig.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <limits>
#include <stdexcept>

#include "slots/engine/math/TextTable.h"

namespace pyxa {
namespace {

using Condition = std::pair<SlotRule::Kind, int>;

// When a rule wins: "all", "any=2", "run>=3".
Condition readCondition(std::string_view text) {
    static constexpr std::pair<std::string_view, SlotRule::Kind> kinds[] = {
        {"any=", SlotRule::CountInLine},         {"any>=", SlotRule::MinCount}, {"run=", SlotRule::CountInSequential},
        {"run>=", SlotRule::MinCountInSequence}, {"ways=", SlotRule::Ways},     {"ways>=", SlotRule::MinWays},
    };
    if (text == "all") return {SlotRule::AllInLine, 1};
    for (const auto& [beginning, kind] : kinds) {
        if (text.starts_with(beginning)) return {kind, wholeNumber(text.substr(beginning.size()))};
    }
    throw std::invalid_argument("No rule wins by '" + std::string(text) + "'");
}

// The best is tried first; of two that pay the same, the one for more symbols.
void sortByPay(std::vector<SlotRule>& rules) {
    // Stable, so rules of the same pay and count keep the order of the table.
    std::ranges::stable_sort(rules, [](const SlotRule& a, const SlotRule& b) {
        return a.Factor != b.Factor ? a.Factor > b.Factor : a.Count > b.Count;
    });
}

// The rows around a reel's stop, which rests in the middle, or just above it.
std::vector<int> offsetsOf(int rows) {
    std::vector<int> offsets;
    for (int row = 0; row < rows; row++) offsets.push_back(row - (rows - 1) / 2);
    return offsets;
}

// "BLANK:9 / BAR:20 SEVEN:6" has the blank before each of the others.
std::string withGaps(const std::string& strip) {
    const auto [gap, rest] = divide(strip, '/');
    if (rest.empty()) return strip;
    std::string all;
    for (std::string_view symbol : split(rest)) all += std::string(gap) + " " + std::string(symbol) + " ";
    return all;
}

std::string winTypes() {
    std::string names;
    for (const auto& type : enumNamesOf(WinType{}).entries()) names += " " + type.name;
    return names;
}

int weightTimes(int weight, double times) {
    // 9 times 0.5 is 4.5 and rounds to 5. The lower bound of 1 keeps a tuned stop from vanishing
    // when the factor is small.
    return std::max(1, static_cast<int>(std::lround(weight * times)));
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

void StandardMathConfig::addSymbols(std::string_view names) {
    for (std::string_view text : split(names)) addSymbol(text);
}

// Takes "Z:Wild=5*" apart from the back: the asterisk has to go first, or it would end up in the
// number, then the factor; key and name are left. Without a colon both are the same.
void StandardMathConfig::addSymbol(std::string_view text) {
    record(text);
    double factor = std::numeric_limits<double>::quiet_NaN();
    const bool isBonus = text.ends_with('*');
    if (isBonus) text.remove_suffix(1);
    if (std::size_t equals = text.find('='); equals != std::string_view::npos) {
        factor = realNumber(text.substr(equals + 1));
        text = text.substr(0, equals);
    }
    const std::string_view key = text.substr(0, text.find(':'));
    const std::string name(key.size() < text.size() ? text.substr(key.size() + 1) : key);
    // Kinds fill a byte from 1 to 255. _symbols is counted, not _ownSymbols, which also holds the
    // variants from withFactor that share a kind.
    if (_symbols.size() == 255) throw std::invalid_argument("A machine has at most 255 symbols");
    const auto kind = static_cast<std::uint8_t>(_symbols.size() + 1);
    _symbols.push_back({std::string(key), &_ownSymbols.emplace_back(name, factor, isBonus, kind)});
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
        // A group hides a symbol of the same name. It is replaced by its symbols at once, so it
        // must be added before the rules that use it.
        auto group = std::ranges::find(_groups, name, &Group::first);
        if (group == _groups.end()) {
            found.push_back(symbol(name));
        } else {
            found.insert(found.end(), group->second.begin(), group->second.end());
        }
    }
    return found;
}

// Equal values give the same pointer again. NaN equals nothing, not even itself, so asking for it
// adds a symbol each time. A variant gets no entry in _symbols, so tables can't name it.
Symbol StandardMathConfig::withFactor(Symbol like, double factor, std::string_view title) {
    const auto isIt = [&](const SlotSymbol& symbol) {
        return symbol.is(like) && symbol.factor() == factor && symbol.Title == title;
    };
    const auto found = std::ranges::find_if(_ownSymbols, isIt);
    if (found != _ownSymbols.end()) return &*found;
    return &_ownSymbols.emplace_back(like->Name, factor, like->IsBonus, like->Kind, std::string(title));
}

const SlotReelsSet* StandardMathConfig::addReels(std::string name, std::string_view table, int rowsInSight,
                                                 int marked) {
    const std::vector<std::string_view> rows = split(table, "\n");
    if (rows.empty()) throw std::invalid_argument("The table has no reels");
    SlotReelsSet& set = _reels.emplace_back();
    set.Name = std::move(name);
    // Each reel takes at least one row, so this is room enough and the reels never move while the
    // set is filled. That matters because reelLike may return a reference into this very set.
    set.Reels.reserve(rows.size());
    const std::vector<int> offsets = offsetsOf(rowsInSight);
    record(rowsInSight);
    for (std::size_t row = 0; row < rows.size();) {
        const auto [stop, start] = divide(rows[row], '|');
        std::string strip(start);
        // A row without a bar goes on with the strip above. Nothing is put between the rows, so a
        // blank in the text must part their symbols.
        for (row++; row < rows.size() && rows[row].find('|') == std::string_view::npos; row++) strip += rows[row];
        record(stop);
        const int index = static_cast<int>(set.Reels.size()), defaultStop = wholeNumber(trim(stop));
        const std::string id = (set.Name.empty() ? "reel " : set.Name + " reel ") + std::to_string(index + 1);
        // A borrowed strip brings its weights as they were tuned when first read, and marked has
        // no effect on them. The rows in sight and the first stop are this reel's own.
        if (trim(strip).starts_with('=')) {
            record(strip);
            const SlotReel& like = reelLike(trim(strip).substr(1));
            const std::vector<Symbol> symbols(like.strip().begin(), like.strip().end());
            set.Reels.emplace_back(id, index, symbols, like.Weights, offsets, defaultStop);
        } else {
            const auto [symbols, weights] = weightedSymbols(withGaps(strip), marked);
            set.Reels.emplace_back(id, index, symbols, weights, offsets, defaultStop);
        }
    }
    return &set;
}

// "1" is the first reel of the set without a name, "free 2" the second of the set called free. Of
// a set still being read, only the reels above are known.
const SlotReel& StandardMathConfig::reelLike(std::string_view text) const {
    const std::vector<std::string_view> words = split(text);
    const std::string fault = "'=" + std::string(text) + "' names no reel";
    if (words.empty() || words.size() > 2) throw std::invalid_argument(fault);
    const std::vector<SlotReel>& known = reels(words.size() == 2 ? words[0] : "")->Reels;
    const int number = wholeNumber(words.back());
    if (number < 1 || number > static_cast<int>(known.size())) throw std::invalid_argument(fault);
    return known[static_cast<std::size_t>(number - 1)];
}

const SlotReelsSet* StandardMathConfig::reels(std::string_view name) const {
    const auto found = std::ranges::find(_reels, name, &SlotReelsSet::Name);
    if (found == _reels.end()) throw std::invalid_argument("The machine has no reels '" + std::string(name) + "'");
    return &*found;
}

// Takes two passes, since what the plus entries gain is known only after all marked ones are read.
// With TunedTimes 0.5, "BL:10? BAR:20+ X:30+" first gives 5, 20, 30, with 5 lost and heirs of 50;
// then the heirs grow by 1.1 to 22 and 33, and the sum is 60 again. Rounding may shift it a
// little. The words are views into the table's text, which must outlive them.
WeightedValues<std::string_view> StandardMathConfig::weightedWords(std::string_view table, int marked) {
    std::vector<std::string_view> names;
    std::vector<int> weights;
    const std::vector<std::string_view> entries = split(table);
    double lost = 0, heirs = 0;  // of the marked weights, and those with a plus
    for (std::string_view entry : entries) {
        auto [name, weight] = divide(entry, ':');
        const char mark = weight.empty() ? ' ' : weight.back();
        if (mark == '?' || mark == '+') weight.remove_suffix(1);
        const bool isReplaced = mark == '?' && marked > 0;
        const int written = isReplaced ? marked : weight.empty() ? 1 : wholeNumber(weight);
        names.push_back(name);
        weights.push_back(mark == '?' ? weightTimes(written, TunedTimes) : written);
        // With TunedTimes above 1 this is negative and the heirs shrink. Weights that marked has
        // replaced don't count, so they leave the heirs as they are.
        if (!isReplaced) lost += written - weights.back();
        if (mark == '+') heirs += written;
    }
    record(static_cast<double>(entries.size()));
    for (std::size_t i = 0; i < entries.size(); i++) {
        if (entries[i].ends_with('+')) weights[i] = weightTimes(weights[i], 1 + lost / heirs);
        // Recorded after the tuning, so the checksum follows the weights that are really drawn by,
        // not those written down.
        record(names[i], weights[i]);
    }
    return {std::move(names), std::move(weights)};
}

WeightedValues<double> StandardMathConfig::weightedNumbers(std::string_view table) {
    const auto [texts, weights] = weightedWords(table);
    std::vector<double> numbers;
    for (std::string_view text : texts) numbers.push_back(realNumber(text));
    return {std::move(numbers), weights};
}

WeightedValues<Symbol> StandardMathConfig::weightedSymbols(std::string_view table, int marked) {
    // addReels passes a temporary string; the names are views into it and become symbols before it
    // is gone.
    const auto [names, weights] = weightedWords(table, marked);
    std::vector<Symbol> symbols;
    for (std::string_view name : names) symbols.push_back(symbol(name));
    return {std::move(symbols), weights};
}

SlotRule StandardMathConfig::rule(std::string name, double pay, std::string_view condition,
                                  std::vector<Symbol> symbols) const {
    const auto [kind, count] = readCondition(condition);
    return {kind, std::move(name), pay, count, std::move(symbols)};
}

std::vector<SlotRule> StandardMathConfig::rules(std::string_view table) const {
    const std::vector<std::string_view> rows = split(table, "\n");
    if (rows.empty()) throw std::invalid_argument("The table has no pays");
    // The first word decides how the whole table is read, so a list can't begin with a rule named
    // "any" or "run" in lower case.
    const std::string_view first = split(rows[0]).front();
    if (first == "run" || first == "any" || first == "ways") return payTable(rows);
    std::vector<SlotRule> rules;
    for (std::string_view row : rows) {
        // The condition is searched from the right, down to the third cell, as a name and a pay
        // come before it. In "ANY 7 5 any=3 SEVEN BAR" it is cell 3, so the pay is cell 2, the
        // name cells 0 and 1, and the symbols start at cell 4.
        const std::vector<std::string_view> cells = split(row);
        // The name may have several words, as in "ANY 7".
        std::size_t when = cells.size() - 1;
        while (when > 2 && cells[when] != "all" && cells[when].find('=') == std::string_view::npos) when--;
        if (when < 2 || when + 1 >= cells.size())
            throw std::invalid_argument("'" + std::string(trim(row)) + "' lacks a name, a pay, a condition or symbols");
        // The cells are views into the row, so their pointers can mark out a longer piece of it:
        // here from the first symbol to the row's end, below the whole name.
        std::vector<Symbol> accepted = symbols({cells[when + 1].data(), row.data() + row.size()});
        const std::string_view& last = cells[when - 2];
        std::string_view pay = cells[when - 1];
        const bool isFixed = pay.ends_with('!');
        if (isFixed) pay.remove_suffix(1);
        rules.push_back(
            rule({cells[0].data(), last.data() + last.size()}, realNumber(pay), cells[when], std::move(accepted)));
        rules.back().IsFixed = isFixed;
    }
    return rules;
}

// Under "run with WILD 5 4 3" the row "K 4 1 0.4" gives K_5, K_4 and K_3, each for exactly that
// run of K and WILD. The first word that begins with a digit ends the wilds, so none of them can
// be written that way.
std::vector<SlotRule> StandardMathConfig::payTable(const std::vector<std::string_view>& rows) const {
    const std::vector<std::string_view> head = split(rows[0]);
    const std::string kind = std::string(head[0]) + "=";
    std::size_t firstCount = 1;
    while (firstCount < head.size() && !std::isdigit(static_cast<unsigned char>(head[firstCount][0]))) firstCount++;
    std::vector<Symbol> wilds;
    for (std::size_t i = 2; i < firstCount; i++) std::ranges::copy(symbols(head[i]), std::back_inserter(wilds));
    const std::span counts = std::span(head).subspan(firstCount);
    std::vector<SlotRule> rules;
    for (std::size_t row = 1; row < rows.size(); row++) {
        const std::vector<std::string_view> pays = split(rows[row]);
        if (pays.size() != counts.size() + 1) {
            throw std::invalid_argument("A pay is missing or too much in '" + std::string(trim(rows[row])) + "'");
        }
        std::vector<Symbol> accepted = wilds;
        for (Symbol paid : symbols(pays[0])) {
            // The row of a wild itself would otherwise list it twice.
            if (std::ranges::find(accepted, paid) == accepted.end()) accepted.push_back(paid);
        }
        for (std::size_t i = 0; i < counts.size(); i++) {
            if (pays[i + 1] == "-") continue;
            const std::string count(counts[i]);
            rules.push_back(rule(std::string(pays[0]) + "_" + count, realNumber(pays[i + 1]), kind + count, accepted));
        }
    }
    sortByPay(rules);
    return rules;
}

// "MORE FG: 13 13 19 then 6 1 20" puts 13 13 19 in StopIndexes and 6 1 20 in the first entry of
// Next; each further "then" opens another. Nothing here enters the checksum.
std::vector<Preset> StandardMathConfig::presets(std::string_view table) {
    std::vector<Preset> presets;
    for (std::string_view text : split(table, ",\n")) {
        const auto [name, stops] = divide(text, ':');
        Preset& preset = presets.emplace_back(std::string(trim(name)));
        for (std::string_view word : split(stops)) {
            // Kinds of win and "then" begin with letters too, so they must be tried before the
            // test for stray words.
            if (auto type = engine::enumValue<WinType>(word)) {
                preset.Type = *type;
            } else if (word.find('=') != word.npos) {
                preset.Choice = word;
            } else if (word == "then") {
                preset.Next.emplace_back();
            } else if (std::isalpha(static_cast<unsigned char>(word[0])) != 0) {
                throw std::invalid_argument("'" + std::string(word) + "' is no kind of win: there are" + winTypes());
            } else {
                (preset.Next.empty() ? preset.StopIndexes : preset.Next.back()).push_back(wholeNumber(word));
            }
        }
    }
    return presets;
}

// The id is the set's place in _ruleSets, by which addContext records it. After the move only the
// new set may be read, as the arguments have been emptied into it.
const RuleSet* StandardMathConfig::addRuleSet(std::vector<Line> lines, std::vector<SlotRule> rules,
                                              RuleSetMatchType matchType) {
    const int id = static_cast<int>(_ruleSets.size());
    const RuleSet& set = _ruleSets.emplace_back(id, std::move(lines), std::move(rules), matchType);
    for (const Line& line : set.Lines) {
        record(line->Name);
        for (Cell cell : line->Cells) record(cell.Reel, cell.Row);
    }
    for (const SlotRule& rule : set.Rules) {
        record(rule.Name, rule.Type, rule.Factor, rule.Count);
        if (rule.IsFixed) record("fixed");
        for (Symbol symbol : rule.Symbols) record(symbol->Kind);
    }
    record(static_cast<double>(matchType));
    return &set;
}

EvaluationContext& StandardMathConfig::addContext(EvaluationContext context) {
    record(static_cast<double>(context.Factors));
    // The id is enough, as addRuleSet has recorded what the set holds.
    for (const RuleSet* rules : context.Rules) record(rules->Id);
    return _contexts.emplace_back(std::move(context));
}

// The length follows the letters, so "AB" and "C" don't count the same as "A" and "BC". Recording
// more, less or in another order gives machines another checksum.
void StandardMathConfig::record(std::string_view text) {
    for (char c : text) _checksum = (_checksum ^ static_cast<unsigned char>(c)) * 0x100000001b3;
    record(static_cast<double>(text.size()));
}

// An int fits a double exactly, so weights and counts lose nothing on the way.
void StandardMathConfig::record(double number) {
    _checksum = (_checksum ^ std::bit_cast<std::uint64_t>(number)) * 0x100000001b3;
    _checksum ^= _checksum >> 32;  // small whole numbers differ in the highest bits alone, which reach no others
}

}  // namespace pyxa
