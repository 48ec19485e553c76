/*
 * Decides when free spins are won and how many, which reels they use, how often their wins are
 * paid, and when they are over. join hangs the handlers on the steps of a spin: begin picks the
 * reels, multiply scales the wins on them, payLate holds back or hands out waiting wins, count
 * keeps the books, and close ends the mode. They share _left, _played and _raised, which count
 * updates, so begin and multiply see the numbers as they stood after the spin before.
 */
#include "slots/engine/parts/FreeSpinsRule.h"

#include "slots/engine/math/TextTable.h"

namespace pyxa {

FreeSpinsRule::FreeSpinsRule(Rules& rules, const FreeSpins& options)
    : Deciding(rules, options.Name),
      Options(options),
      When(rules, options.When),
      _counts(readCounts(options.Count)),
      _more(options.More == "same" ? _counts : readCounts(options.More)),
      _reelNames(rules, rules.Tables.weightedWords(options.Reels)),
      _drawn(options.Drawn.empty() ? WeightedValues<double>{{}, {{}}} : rules.Tables.weightedNumbers(options.Drawn)),
      _timesDrawn(rules, options.TimesDrawn),
      _timesRising(rules.Tables.weightedNumbers(options.TimesRising)),
      _timesFor(options.TimesFor.empty() ? Counts{} : readCounts(options.TimesFor)) {
    rules.Tables.record(options.Count, options.More, options.ForEachLine, options.Times);
    if (options.Chance > 0) rules.Tables.record(options.Chance);
    if (options.AreInTurn) rules.Tables.record("in turn");
    if (options.ShareReels) rules.Tables.record("share reels");
    if (options.AreForLosers) rules.Tables.record("for losers");
    if (options.AreForStreaks) rules.Tables.record("for streaks");
    if (options.PaysLate) rules.Tables.record("pays late");
    if (!_timesFor.empty()) rules.Tables.record(options.TimesFor);
    if (_timesDrawn.size() > 0 || options.Chance > 0) testersFix(_timesDrawn);  // "rnd" at least
    if (_reelNames.values().size() > 1 && !options.AreInTurn) testersFix(_reelNames, "reels: ");
    if (_more.empty()) When.rest(*this);
    // The map is sorted, so "3:8 4:12 5:16" requires 3, the fewest symbols listed, while a plain
    // "10" requires 0.
    _counts.empty() ? When.restElsewhere(*this) : When.require(_counts.begin()->first, *this);
}

FreeSpinsRule::Counts FreeSpinsRule::readCounts(std::string_view text) const {
    Counts counts;
    if (text == "none") return counts;
    for (std::string_view word : split(text)) {
        const auto [symbols, spins] = divide(word, ':');
        // A word without a colon is kept under 0, which stands for any number of symbols: "10"
        // gives counts[0] = 10, "3:8" gives counts[3] = 8.
        spins.empty() ? counts[0] = wholeNumber(word) : counts[wholeNumber(symbols)] = wholeNumber(spins);
    }
    return counts;
}

void FreeSpinsRule::prepare() {
    for (std::string_view name : _reelNames.values()) _reels.push_back(_rules.Tables.reels(name == "base" ? "" : name));
    // There must be at least one set, since the mode is made with the front one. The order is that
    // of _reelNames, whose draws serve as indexes here.
    if (_reels.empty()) _reels.push_back(_rules.Tables.reels(""));
    _mode = _rules.addMode(Name, *_reels.front());
}

void FreeSpinsRule::join(Order& order) {
    // Relies on prepare having filled _reels. A single set needs no choice, because the mode
    // already has it.
    if (_reels.size() > 1) order.at<&FreeSpinsRule::begin>(Step::Begin, *this);
    if (Options.Times != 1 || _timesDrawn.size() > 0 || !_timesRising.Values.empty() || !_timesFor.empty())
        order.at<&FreeSpinsRule::multiply>(Step::Factors, *this);
    if (Options.PaysLate) order.at<&FreeSpinsRule::payLate>(Step::Modes, *this);
    order.at<&FreeSpinsRule::count>(Step::Modes, *this);
    order.at<&FreeSpinsRule::close>(Step::End, *this);
}

std::vector<std::string> FreeSpinsRule::cheats() const {
    std::vector<std::string> texts = Part::cheats();
    if (Options.Chance > 0) texts.insert(texts.end(), {"always", "never"});
    return texts;
}

void FreeSpinsRule::force(std::string_view text) {
    // A text for the reels leaves the fixed chance alone; others clear it, and only "always" and
    // "never" set it again.
    if (!text.starts_with("reels")) _fixed.reset();
    if (text == "always" || text == "never") _fixed = text == "always";
    Part::force(text);
}

void FreeSpinsRule::begin(Spin&) {
    if (!_rules.isPlaying(*this)) return;
    if (Options.AreInTurn) {
        // _played counts the free spins before this one: with three sets the fifth spin has 4 % 3
        // = 1, the second set.
        _drawnReels = static_cast<std::size_t>(_played) % _reels.size();
    } else if (!Options.ShareReels || _played == 0) {
        // With ShareReels this runs only for the first free spin, and the later ones keep its
        // index.
        _drawnReels = _reelNames.next();
    }
    _rules.playOn(*_reels[_drawnReels]);
}

void FreeSpinsRule::multiply(Spin& spin) {
    if (!_rules.isPlaying(*this)) return;
    double times = Options.Times * _timesWon;
    if (_timesDrawn.size() > 0) times *= _timesDrawn[_timesDrawn.draw()].Factor;
    const std::vector<double>& rising = _timesRising.Values;
    // The last value holds once the list is used up: with 1, 2, 3 and _raised at 5, index 2 is
    // taken and the factor stays 3.
    if (!rising.empty()) times *= rising[std::min(static_cast<std::size_t>(_raised), rising.size() - 1)];
    FreeSpinsPlayed& played = decide(spin);
    played.Times = times;
    played.IsRaised = Options.AreForStreaks && _raised > 0;
    for (Combo& combo : spin.reelsCombos()) combo.Factor *= times;
}

int FreeSpinsRule::triggered(const Spin& spin) const {
    if (!Options.ForEachLine) return spinsFor(When.count(spin), countsIn(spin));
    int spins = 0;
    // Lines add up: with "3:8 4:12", one line of three and one of four win 20 together.
    for (int symbols : When.counts(spin)) spins += spinsFor(symbols, countsIn(spin));
    return spins;
}

int FreeSpinsRule::wonOn(const Combo& line, const Spin& spin) const {
    return spinsFor(When.count(line), countsIn(spin));
}

int FreeSpinsRule::spinsFor(int symbols, const Counts& counts) {
    if (symbols == 0 || counts.empty()) return 0;
    const auto found = counts.find(symbols);
    // An exact number goes before the entry for any: "10 5:20" gives 20 for five symbols and 10
    // for four. Without an entry under 0, a number that isn't listed wins nothing.
    return found != counts.end() ? found->second : counts.begin()->first == 0 ? counts.begin()->second : 0;
}

bool FreeSpinsRule::isDrawn(const Spin& spin) {
    if (Options.Chance == 0 || !spin.isBaseGame()) return false;
    if (Options.AreForLosers && spin.totalFactor() > 0) return false;
    // Drawn even if testers have fixed the result, so a fixed spin uses up as many random numbers
    // as a free one.
    const bool isDrawn = _rules.Randomizer.real() < Options.Chance;
    return _fixed.value_or(isDrawn);
}

// Respins that are won together with them are played first.
void FreeSpinsRule::payLate(Spin& spin) {
    const bool isPlayed = spin.Modes.back().Part == Number;
    if (!isPlayed && !spin.isBaseGame()) return;
    // Emptied before paying, so that nothing is paid twice. A paid spin only clears the list;
    // spins of other parts have returned above and leave it waiting.
    for (const auto& [name, bets] : std::exchange(_owed, {})) {
        if (!isPlayed) continue;
        spin.pay(name, bets);
        decide(spin).Late += inCoins(bets, spin.Bet);
    }
    const Part* next = _rules.playing();
    if (!next || next == this || When.count(spin) == 0) return;
    for (Combo& combo : spin.reelsCombos()) {
        if (combo.Factor == 0 || spin.countInWin(When.symbols().front(), combo) == 0) continue;
        // The factor moves into the list and leaves 0 behind, so this spin doesn't pay the combo
        // as well.
        _owed.emplace_back(combo.RuleName, std::exchange(combo.Factor, 0));
    }
}

void FreeSpinsRule::count(Spin& spin) {
    const bool isPlayed = spin.Modes.back().Part == Number;  // even if others have begun in it
    // Luck shows no symbols, so it counts as one: "10" gives 10, but a list by number needs an
    // entry for 1.
    if (isDrawn(spin)) _awarded += draw(spinsFor(1, _counts));
    // What was awarded is taken out here, so it counts once. Drawn replaces the number the symbols
    // give, not the one another part awarded.
    const int won = std::exchange(_awarded, 0) + draw(triggered(spin));
    if (!isPlayed && won == 0) return;
    FreeSpinsPlayed& played = decide(spin);
    if (!_isOpen) {
        _isOpen = true;
        _played = _raised = 0;
        // Kept for the whole round: spins won again while it is open don't change it. Without a
        // matching entry it is 1, not 0, which would wipe out the wins.
        if (!_timesFor.empty()) _timesWon = std::max(spinsFor(When.count(spin), _timesFor), 1);
        _rules.queue(spin, *this, _mode);
    }
    const bool hasWon = isPlayed && spin.lineWin() > 0;
    // Eight spins won in a paid spin make 8 left; a free spin that wins none then makes 7. For
    // streaks, one with a line win takes none away.
    _left += won - (isPlayed && !(Options.AreForStreaks && hasWon));
    _played += isPlayed;
    // Without streaks it rises with each free spin, whether that wins or not; for streaks a spin
    // without a line win sets it back to 0.
    _raised = Options.AreForStreaks && !hasWon ? 0 : _raised + isPlayed;
    played.Won = won;
    played.Left = _left;
}

// Respins that the last one has won are played first, and still belong to them.
void FreeSpinsRule::close(Spin&) {
    if (!_isOpen || _left > 0) return;
    const Part* next = _rules.playing();
    // While such respins are played the mode stays open, so free spins won in them join the same
    // round instead of queueing a new one.
    if (next && next != this && next->belongsTo(*this)) return;
    _isOpen = false;
    _rules.end(*this);
}

void FreeSpinsRule::giveUp(Spin& spin, bool areTold) {
    // Only the number goes to 0 here; the mode itself is ended by close.
    if (std::exchange(_left, 0) == 0) return;
    FreeSpinsPlayed& played = decide(spin);
    played.Left = 0;
    if (!areTold) played.Won = 0;
}

}  // namespace pyxa
