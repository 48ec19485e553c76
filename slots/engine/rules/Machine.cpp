/*
 * Gathers what a machine's description says into lists of plain texts. Descriptions run from top
 * to bottom in numbered sections: one that isn't meant for this bet or variant sets a flag under
 * which tables and parts are not stored, and later sections replace what earlier ones named. Pays
 * and parts are held by raw pointers that the machine owns, so taking one out of its list means
 * deleting it or handing it on.
 */
#include "slots/engine/rules/Machine.h"

#include <algorithm>
#include <functional>
#include <memory>
#include <utility>

#include "slots/engine/math/TextTable.h"

namespace pyxa {
namespace {

// What is named again takes the place of the earlier one.
template <class T, class Name>
void put(std::vector<T>& list, T item, Name nameOf) {
    const auto found = std::ranges::find(list, nameOf(item), nameOf);
    found == list.end() ? list.push_back(std::move(item)) : void(*found = std::move(item));
}

}  // namespace

Machine::~Machine() {
    for (PayText* pay : _pays) delete pay;
    for (const auto& [part, where] : _parts) delete part;
}

void Machine::symbols(std::string_view names, Where where) {
    if (!_isSkipped) _symbols.push_back({"", names, 0, where});
}

void Machine::group(std::string_view name, std::string_view symbols, Where where) {
    if (!_isSkipped) put(_groups, Text{name, symbols, 0, where}, std::mem_fn(&Text::name));
}

void Machine::reels(std::string_view name, std::string_view strips, Where where) {
    if (!_isSkipped) put(_reels, Text{name, strips, _rows, where}, std::mem_fn(&Text::name));
}

void Machine::blanks(int weight) {
    if (!_isSkipped) std::ranges::find(_reels, "", &Text::name)->blanks = weight;
}

void Machine::awaits(std::string_view trigger, Where where) {
    if (!_isSkipped) _awaited.push_back({"", trigger, 0, where});
}

void Machine::presets(std::string_view reels, std::string_view table, Where where) {
    if (!_isSkipped) put(_presets, Text{reels, table, 0, where}, std::mem_fn(&Text::name));
}

void Machine::tell(std::string_view symbols, std::string_view rule, Where where) {
    if (_isSkipped) return;
    // Nothing is told twice: not of a symbol of which the machine that this one is like tells something else.
    const std::vector<std::string_view> names = split(symbols);
    // Sharing a single symbol is enough for an earlier section's rule to go; rules of the same
    // section stay side by side.
    std::erase_if(_rules, [&](const Text& text) {
        const auto isNamed = [&](std::string_view name) { return std::ranges::count(names, name) > 0; };
        return text.number < _section && std::ranges::any_of(split(text.name), isNamed);
    });
    _rules.push_back({symbols, rule, _section, where});
}

Machine::Pays Machine::lines(int count, std::string_view rules, Where where) {
    // Takes what chained calls such as alone() write in a skipped section, and stands in no list.
    static PayText skipped;
    if (_isSkipped) return Pays(skipped);
    // Line pays replace the line pays of earlier sections, and pays anywhere those anywhere: 20
    // lines from a higher bet on remove the 10 from before, but leave what pays anywhere. Within a
    // section they stand together.
    std::erase_if(_pays, [&](PayText* pay) {
        const bool isReplaced = pay->Section < _section && (pay->Lines > 0) == (count > 0);
        if (isReplaced) delete pay;
        return isReplaced;
    });
    _pays.push_back(new PayText{.Lines = count, .Rules = rules, .Section = _section, .Where = where});
    return Pays(*_pays.back());
}

Machine::Pays& Machine::Pays::alone() {
    _text.IsAlone = true;
    return *this;
}

Machine::Pays& Machine::Pays::onOtherLines() {
    _text.AreOtherLines = true;
    return *this;
}

Machine::Pays& Machine::Pays::inLineBets() {
    _text.AreInLineBets = true;
    return *this;
}

Machine::Pays& Machine::Pays::in(std::string_view reelsNames) {
    _text.Reels = reelsNames;
    return *this;
}

void Machine::without(std::string_view part) {
    std::erase_if(_parts, [part](const auto& each) {
        if (each.first->name() != part) return false;
        delete each.first;
        return true;
    });
}

// Takes over the part, also when it is skipped. A later one of the same name takes the earlier
// one's place in the list, so the order of the parts stays.
void Machine::addPart(PartText* part, Where where) {
    if (_isSkipped) {
        delete part;
        return;
    }
    part->Section = _section;
    const auto found = std::ranges::find(_parts, part->name(), [](const auto& each) { return each.first->name(); });
    if (found == _parts.end() || found->first->Section == _section) {  // the latter is refused
        _parts.emplace_back(part, where);
    } else {
        delete std::exchange(found->first, part);
        found->second = where;
    }
}

void Machine::returns(double toPlayer, std::uint64_t checksum, Where where) {
    if (!_isSkipped) _approval = {toPlayer, checksum, where};
}

// Belongs before the tables of this machine, since it overwrites the lists. The other file is
// described for the same bet but with variant 0, so what it says for other variants is left out.
void Machine::like(const MachineEntry& machine) {
    const std::unique_ptr<Machine> other(machine.create());
    other->_bet = _bet;
    other->describe();
    _levels = other->_levels;
    _rows = other->_rows;
    _factors = other->_factors;
    _isOldTimer = other->_isOldTimer;
    _symbols = other->_symbols;
    _groups = other->_groups;
    _reels = other->_reels;
    _awaited = other->_awaited;
    _presets = other->_presets;
    _rules = other->_rules;
    // Moved, not copied, or both machines would delete them.
    _pays = std::exchange(other->_pays, {});
    _parts = std::exchange(other->_parts, {});
    _approval = {other->_approval.ToPlayer, other->_approval.Checksum, _approval.Where};
    // One higher, so that what follows counts as later and replaces what was taken over.
    _section = other->_section + 1;
}

void Machine::fromBet(std::int64_t bet, Where where) {
    // Noted even if the section is skipped, because the rules built for bet 0 are asked for all
    // levels.
    if (std::ranges::find(_levels, bet) == _levels.end()) _levels.push_back(bet);  // the machine it is like may have it
    _isSkipped = _bet < bet;
    if (!_isSkipped) _approval.Where = where;
    _section++;
}

void Machine::forOthers(int variant, std::int64_t fromBet, Where where) {
    _isSkipped = _variant != variant || _bet < fromBet;
    if (!_isSkipped) _approval.Where = where;
    _section++;
}

}  // namespace pyxa
