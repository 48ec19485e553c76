/*
 * Turns a line of text into a rule about symbols on reels or lines, then answers what that rule
 * has won in a spin and whether it can still win while reels turn. Reading either adds the rule to
 * the machine's tables, so that its wins appear among those of the spin, or keeps it privately for
 * the show. Wins are found again by the rule set's id. The questions about turning reels all come
 * down to canCome(), which counts known reels as they lie and hoped ones at their best.
 */
#include "slots/engine/rules/Trigger.h"

#include <algorithm>
#include <bit>
#include <stdexcept>
#include <utility>

#include "slots/engine/math/TextTable.h"
#include "slots/engine/rules/Rules.h"

namespace pyxa {
namespace {

// The word after this one, which the others do without. None unless it is there.
std::string_view take(std::vector<std::string_view>& words, std::string_view name) {
    const auto found = std::ranges::find(words, name);
    // The distance is 0 if the name is missing and 1 if it is the last word; then the list stays
    // as it is.
    if (words.end() - found < 2) return {};
    const std::string_view value = found[1];
    // The value views the text itself and not the list, so it outlives the erasing.
    words.erase(found, found + 2);
    return value;
}

}  // namespace

Trigger::Trigger(Rules& rules, std::string_view text, For whom) : _machine(rules), _text(text) {
    // Without a text there is no rule, and in(), count() and lines() find nothing in any spin.
    if (!text.empty()) read(text, whom);
}

void Trigger::read(std::string_view text, For whom) {
    std::vector<std::string_view> words = split(text);
    // These pairs may stand anywhere, so they are taken out before the rest is read by its order:
    // the rule's first word, symbols, then "on" and a place.
    _reels = take(words, "in");
    if (const auto count = take(words, "thrilling"); !count.empty())
        _thrilling = static_cast<std::size_t>(wholeNumber(count));
    // At least one symbol must stand between the first word and "on". If "on" is missing, this is
    // the end, and all further words are symbols.
    const auto on = std::ranges::find(words, "on");
    if (words.size() < 2 || on - words.begin() < 2)
        throw std::invalid_argument("'" + std::string(text) + "' names no symbols that begin anything");
    for (auto word = words.begin() + 1; word != on; ++word)
        std::ranges::copy(_machine.Tables.symbols(*word), std::back_inserter(_symbols));
    // Stays empty without "on", and also if nothing follows it; then the whole field counts.
    const std::vector<std::string_view> place(on == words.end() ? on : on + 1, words.end());
    std::vector<Line> lines;
    if (place.empty()) {
        lines = {_machine.field()};
    } else if (place[0] == "reels") {
        std::vector<int> reels;
        for (std::string_view reel : std::span(place).subspan(1))
            reels.push_back(static_cast<int>(_machine.reel(reel)));
        lines = {createReelsLine("REELS", reels, _machine.rowsInSight())};
    } else if (place[0] == "line" || place[0] == "lines") {
        lines = _machine.lines();
        if (place[0] == "line") lines = {lines.at(place.size() > 1 ? wholeNumber(place[1]) - 1U : 0)};
    } else {
        throw std::invalid_argument("'" + std::string(place[0]) + "' is neither line, lines nor reels");
    }
    std::vector<SlotRule> rules{_machine.Tables.rule("TRIGGER", 0, words[0], _symbols)};
    if (whom == For::Show) {
        // Differs from -1, which wins of features bear, so that in() doesn't take one of those for
        // its own.
        constexpr int nobodys = -2;
        _own =
            std::make_unique<RuleSet>(nobodys, std::move(lines), std::move(rules), RuleSetMatchType::FIND_FIRST_COMBO);
        _rules = _own.get();
    } else {
        _rules = _machine.Tables.addRuleSet(std::move(lines), std::move(rules));
        _machine.add(*this);
    }
}

const Combo* Trigger::in(const Spin& spin) const {
    return _rules ? spin.getCombo(_rules->Id) : nullptr;
}

int Trigger::count(const Spin& spin) const {
    const Combo* win = in(spin);
    return win ? count(*win) : 0;
}

std::vector<int> Trigger::counts(const Spin& spin) const {
    std::vector<int> counts;
    for (const Combo* line : lines(spin)) counts.push_back(count(*line));
    return counts;
}

// The pointers lead into the spin's own list and hold until a win is added to it or it restarts.
std::vector<const Combo*> Trigger::lines(const Spin& spin) const {
    std::vector<const Combo*> lines;
    for (const Combo& win : spin.reelsCombos()) {
        if (_rules && win.RuleSetId == _rules->Id) lines.push_back(&win);
    }
    return lines;
}

int Trigger::count(const Combo& win) const {
    // Where ways are paid, several symbols on one reel count once. With two cells on each of three
    // reels, hits on the cells 0, 1, 2 and 5 are four symbols but three reels. This needs the
    // cells of a reel to lie next to each other in the line.
    if (!_rules->Rules.front().paysWays()) return std::popcount(win.Hits);
    int reels = 0, last = -1;
    for (std::size_t i = 0; i < win.Line->Cells.size(); i++) {
        const int reel = win.Line->Cells[i].Reel;
        if ((win.Hits >> i & 1) != 0 && std::exchange(last, reel) != reel) reels++;
    }
    return reels;
}

std::size_t Trigger::accepted(std::span<const Symbol> symbols) const {
    const auto isMeant = [this](Symbol symbol) { return symbol->isAnyOf(_symbols); };
    return static_cast<std::size_t>(std::ranges::count_if(symbols, isMeant));
}

std::size_t Trigger::landed(const SlotLine& line, const Spin& spin, std::size_t reel) const {
    std::size_t count = 0;
    for (Cell cell : line.Cells) {
        // Looks at the symbols in sight, including those that parts have put there, and adds 0 or
        // 1 for each cell.
        if (cell.Reel == reel) count += accepted(spin.Reels[reel].symbols().subspan(cell.Row, 1));
    }
    return count;
}

bool Trigger::rests(const Spin& spin) const {
    const EvaluationContext& mode = _machine.Tables.context(spin.mode());
    const bool isTried = !mode.Rules.empty();  // not on a board of respins
    const bool isElsewhere = !_reels.empty() && mode.Reels->Name != (_reels == "base" ? "" : _reels);
    // The last mode is the one being played. The trigger rests while the part in _restsIn plays,
    // and, if _countsIn is set, while any other part does.
    const std::size_t player = spin.Modes.back().Part;
    return !isTried || isElsewhere || (_restsIn && player == _restsIn->Number) ||
           (_countsIn && player != _countsIn->Number);
}

// A place on the strip counts if it is such a symbol already or if some part may turn it into one
// in this spin.
bool Trigger::mayShow(const Spin& spin, Symbol place) const {
    const auto drawsOne = [&](const auto& part) {
        return std::ranges::any_of(_symbols, [&](Symbol symbol) { return part->mayBecome(spin, place, symbol); });
    };
    return accepted({&place, 1}) > 0 || std::ranges::any_of(_machine.parts(), drawsOne);
}

// A reel that has just stopped is greeted if it shows a symbol that still matters: with all later
// reels at their best, the rule must be within reach. If three are needed, a first one on the last
// of five reels is not greeted.
bool Trigger::isGreeted(const Spin& spin, std::size_t reel) const {
    return !rests(spin) && std::ranges::any_of(_rules->Lines, [&](const Line& line) {
        return landed(*line, spin, reel) > 0 && canCome(*line, spin, reel + 1, spin.Reels.size()) &&
               (!countsReels() || isRow(*line, spin, reel));
    });
}

// Whether each reel before it shows one, too.
bool Trigger::isRow(const SlotLine& line, const Spin& spin, std::size_t reel) const {
    for (std::size_t before = 0; before < reel; before++) {
        if (std::ranges::count(line.Cells, before, &Cell::Reel) > 0 && landed(line, spin, before) == 0) return false;
    }
    return true;
}

// One symbol must be missing, and others there already: a feature that takes but two is no reason to wait.
bool Trigger::isAwaited(const Spin& spin, std::size_t reel) const {
    // With nothing hoped for, canCome() tells whether the rule is already met, and then there is
    // no more to wait for. A _thrilling number waits regardless of that.
    const bool isOpen = !rests(spin) && (_thrilling > 0 || !canCome(spin, reel, reel));
    // Counts what lies on earlier and held reels. Without a _thrilling number, this reel alone
    // must be able to complete the rule: if three are needed and two are there, it is awaited.
    return isOpen && std::ranges::any_of(_rules->Lines, [&](const Line& line) {
               std::size_t count = 0;
               for (std::size_t each = 0; each < spin.Reels.size(); each++)
                   count += each < reel || spin.Reels[each].IsHeld ? landed(*line, spin, each) : 0;
               return _thrilling > 0 ? count >= _thrilling : count > 1 && canCome(*line, spin, reel, reel + 1);
           });
}

bool Trigger::canCome(const Spin& spin, std::size_t known, std::size_t hoped) const {
    return std::ranges::any_of(_rules->Lines, [&](const Line& line) { return canCome(*line, spin, known, hoped); });
}

// Reels before known, and held ones, count as they lie; the others before hoped count the most
// they could show, and the rest nothing. If three are needed, known is 2 and hoped is 3, one
// symbol on each of the first two reels and a possible one on the third are enough.
bool Trigger::canCome(const SlotLine& line, const Spin& spin, std::size_t known, std::size_t hoped) const {
    const SlotRule& rule = _rules->Rules.front();
    std::size_t total = 0, reelsInRow = 0;
    bool isRow = true, isWhole = true;
    for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
        const bool isKnown = reel < known || spin.Reels[reel].IsHeld;
        const auto cells = static_cast<std::size_t>(std::ranges::count(line.Cells, reel, &Cell::Reel));
        std::size_t found = isKnown ? landed(line, spin, reel) : 0;
        // A reel that the line doesn't cross must not break the row.
        if (cells == 0) continue;
        if (_own && !isKnown && reel < hoped) {
            found = cells;  // places on the strips may stand for any symbol
        } else if (!isKnown && reel < hoped) {
            const SlotReel& turning = spin.Reels[reel].reel();
            for (int stop = 0; stop < static_cast<int>(turning.strip().size()); stop++) {
                // A stop without weight is never drawn, so what it shows is no hope.
                if (turning.Weights[static_cast<std::size_t>(stop)] == 0) continue;
                const auto shown =
                    std::ranges::count_if(turning.symbolsAt(stop), [&](Symbol place) { return mayShow(spin, place); });
                // The whole sight of the reel was counted, but no more can count than the line has
                // cells there: two symbols in sight on a line with one cell make 1.
                found = std::max(found, std::min(cells, static_cast<std::size_t>(shown)));
            }
        }
        total += found;
        // Once a reel lacks the symbol, the row is broken for good and reelsInRow grows no
        // further.
        isRow = isRow && found > 0;
        reelsInRow += isRow;
        isWhole = isWhole && found == cells;
    }
    const bool isEased = _easedIn && spin.Modes.back().Part == _easedIn->Number;
    // The stricter of both numbers holds, except while the part in _easedIn plays: a rule of 3
    // with 4 required needs 4, and eased again 3.
    const std::size_t needed = std::max(static_cast<std::size_t>(rule.Count), isEased ? 0 : _required);
    if (rule.Type == SlotRule::AllInLine) return isWhole;
    return (countsReels() ? reelsInRow : total) >= needed;
}

// These three kinds go by cells or symbols; for the others canCome() counts reels in an unbroken
// row from the first one the line crosses.
bool Trigger::countsReels() const {
    const SlotRule::Kind type = _rules->Rules.front().Type;
    return type != SlotRule::AllInLine && type != SlotRule::CountInLine && type != SlotRule::MinCount;
}

}  // namespace pyxa
