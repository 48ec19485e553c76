/*
 * Draws everything that a board of picks will show, at the moment it is won. open checks the
 * trigger, the phase and the luck, then award decides the number of picks, draws a prize for each
 * and stores the indexes in order, from which the show is played. Prizes are given at once if the
 * board pays by itself; else their sum goes to another part or to a wheel, which join has looked
 * up. Testers' wishes wait in _fixed, one for each pick.
 */
#include "slots/engine/parts/PickBoardRule.h"

#include <algorithm>

#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/WheelRule.h"

namespace pyxa {

PickBoardRule::PickBoardRule(Rules& rules, const PickBoard& options)
    : Deciding(rules, options.Name),
      Look(options),
      When(rules, options.When),
      Prize(rules, options.Prizes),
      _in(rules, options.In),
      _fixed(static_cast<std::size_t>(options.Alike > 0 ? 1 : options.Picks)) {
    if (!options.DrawnPicks.empty()) {
        _drawnPicks.emplace(rules, rules.Tables.weightedNumbers(options.DrawnPicks));
        // _fixed grows to the most picks that can be drawn, so that testers can fix each of them:
        // 3 picks and "3:850 4:100" make 4 entries.
        _fixed.resize(std::max(_fixed.size(), static_cast<std::size_t>(std::ranges::max(_drawnPicks->values()))));
    }
    for (std::string_view text : split(options.PicksFor)) {
        const auto [symbols, picks] = divide(text, ':');
        _picksFor[wholeNumber(symbols)] = wholeNumber(picks);
        _fixed.resize(std::max(_fixed.size(), static_cast<std::size_t>(wholeNumber(picks))));
    }
    for (std::string_view text : split(options.ChancesFor)) {
        const auto [symbols, chance] = divide(text, ':');
        _chancesFor[wholeNumber(symbols)] = realNumber(chance);
        rules.Tables.record(text);
    }
    rules.Tables.record(static_cast<double>(_fixed.size()));
    if (options.AreDealt) rules.Tables.record("dealt");
    for (std::string_view text : {options.Wheel, options.PicksFor, options.For}) {
        if (!text.empty()) rules.Tables.record(text);
    }
}

void PickBoardRule::join(Order& order) {
    _in.connect();
    Prize.connect();
    if (!Look.Wheel.empty()) _wheel = &_rules.part<WheelRule>(Look.Wheel);
    if (!Look.For.empty()) _for = &_rules.part(Look.For);
    order.at<&PickBoardRule::open>(Step::Features, *this);
}

void PickBoardRule::open(Spin& spin) {
    // Luck comes last, so a random number is taken, and the symbols are looked up in _chancesFor,
    // only when the board could open.
    if (When.in(spin) && _in(spin) && isLucky(spin)) award(spin, 1);
}

bool PickBoardRule::isLucky(const Spin& spin) {
    if (_chancesFor.empty()) return true;
    // Each count that the trigger can report needs an entry, since at throws for a missing one.
    // The number is drawn before the tester's wish is considered.
    const bool isDrawn = _rules.Randomizer.real() < _chancesFor.at(When.count(spin));
    return isDrawn || (_isAlwaysOpened && _rules.obeysTesters());
}

std::size_t PickBoardRule::picks(const Spin& spin) {
    if (_drawnPicks) return static_cast<std::size_t>(_drawnPicks->draw());
    // Without a draw or a list by symbols, the size of _fixed is itself the number of picks.
    return _picksFor.empty() ? _fixed.size() : static_cast<std::size_t>(_picksFor.at(When.count(spin)));
}

std::size_t PickBoardRule::fewestPicks() const {
    return _drawnPicks ? static_cast<std::size_t>(std::ranges::min(_drawnPicks->values())) : 0;
}

void PickBoardRule::award(Spin& spin, int) {
    PicksDrawn& drawn = decide(spin);
    drawn.Bet = spin.Bet;
    std::size_t count = picks(spin);
    double found = 0;
    std::vector<int> things;
    // For a dealt board these are the things still closed, by prize; a prize with weight 2 can be
    // found twice and is then at 0.
    for (std::size_t prize = 0; prize < Prize.size(); prize++) things.push_back(Prize.weight(prize));
    for (std::size_t pick = 0; pick < count; pick++) {
        // Free picks can lead beyond the end of _fixed, where nothing can have been fixed.
        Prize.fix(pick < _fixed.size() ? _fixed[pick] : "rnd");
        std::size_t index = Look.AreDealt ? Prize.draw(things) : Prize.draw();
        // Testers may ask for more of a prize than the board holds.
        if (Look.AreDealt && things[index] == 0) index = static_cast<std::size_t>(_rules.draw(things));
        if (Look.AreDealt) things[index]--;
        // This lengthens the running loop: 3 picks with one free prize among them store 4 indexes.
        if (Prize[index].IsFree) count++;
        drawn.Indexes.push_back(static_cast<int>(index));
        isPaid() ? Prize.give(spin, Prize[index], Name) : void(found += Prize[index].Factor);
    }
    // Only whole bets reach this part: prizes of 2 and 5.5 give it 7, while the wheel gets 7.5.
    if (_for) _for->award(spin, static_cast<int>(found));
    if (_wheel) _wheel->multiplyBets(spin, found);
}

std::vector<std::string> PickBoardRule::cheats() const {
    std::vector<std::string> all;
    if (!_chancesFor.empty()) all = {"by luck", "always"};
    for (const std::string& count : _drawnPicks ? _drawnPicks->cheats() : std::vector<std::string>())
        all.push_back("picks: " + count);
    for (std::size_t pick = 1; pick <= _fixed.size(); pick++) {
        for (const std::string& prize : Prize.cheats()) all.push_back(std::to_string(pick) + ": " + prize);
    }
    return all;
}

void PickBoardRule::force(std::string_view pickAndPrize) {
    if (pickAndPrize == "always" || pickAndPrize == "by luck") {
        _isAlwaysOpened = pickAndPrize == "always";
        return;
    }
    const auto [pick, prize] = divide(pickAndPrize, ':');
    if (pick == "picks") return _drawnPicks->fix(prize);
    // Comes before the wish is stored, so a refused one leaves _fixed as it was. award fixes the
    // prize anew for each pick, so what is set here doesn't last.
    Prize.fix(trim(prize));  // refuses what the board doesn't have
    // Testers count from 1: "2: 25" is stored at index 1. A pick beyond the last makes at throw.
    _fixed.at(static_cast<std::size_t>(wholeNumber(trim(pick)) - 1)) = trim(prize);
}

}  // namespace pyxa
