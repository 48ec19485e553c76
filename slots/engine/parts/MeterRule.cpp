/*
 * Counts symbols that land, or what chance brings to the reels, towards a goal, and opens another
 * part when the goal is met. collect adds up a spin, records it as a MeterFilled and, if there is
 * something to open, hands over to open, which prepares the next round. Count, goal, place and
 * bank outlive the spin; check brings them back into range after a forced count or a new round.
 * join must come before collect, as it looks up the parts to open and to bank from.
 */
#include "slots/engine/parts/MeterRule.h"

#include <algorithm>
#include <bit>
#include <numeric>

#include "slots/engine/parts/WheelRule.h"

namespace pyxa {

// Without a worth its table stays empty, and drawWorth then takes a symbol as 1 without drawing.
MeterRule::MeterRule(Rules& rules, const Meter& options)
    : Deciding(rules, options.Name),
      Look(options),
      _symbols(rules.Tables.symbols(options.Counts)),
      _worth(options.Worth.empty() ? WeightedValues<double>{{}, {{}}} : rules.Tables.weightedNumbers(options.Worth)),
      _goals(rules.Tables.weightedNumbers(options.Goals)),
      _in(rules, options.In) {
    rules.Tables.record(options.Counts, options.Opens, options.Banks, options.IsPerBet);
    if (options.AreInTurn) rules.Tables.record("in turn");
    if (options.EndsEmpty) rules.Tables.record("ends empty");
    if (!options.Chances.empty()) _chances = rules.Tables.weightedNumbers(options.Chances).Values;
}

void MeterRule::join(Order& order) {
    _in.connect();
    if (!Look.Opens.empty()) _opens = &_rules.part(Look.Opens);
    if (!Look.Banks.empty()) _coins = &_rules.part<ValuedCoinsRule>(Look.Banks);
    order.at<&MeterRule::collect>(Step::Collect, *this);
}

void MeterRule::members(engine::Members& m) {
    m(Name + "Count", _count)(Name + "Goal", _goal);
    if (Look.AreInTurn) m(Name + "Reached", _reached);
    if (!Look.Banks.empty()) m(Name + "Bank", _bank);
}

// Without a goal that there is, one is drawn. Goals in turn may be equal, so their place counts; where it isn't known,
// it is the first that fits.
void MeterRule::check() {
    constexpr std::int64_t mostCoins = 1'000'000'000'000'000;  // times the wheel they still are a number of coins
    const std::vector<double>& goals = _goals.Values;
    const auto isAt = [&](std::size_t place) { return place < goals.size() && goals[place] == _goal; };
    if (!isAt(static_cast<std::size_t>(_reached)))
        _reached = static_cast<int>(std::ranges::find(goals, _goal) - goals.begin());
    if (!isAt(static_cast<std::size_t>(_reached))) {
        _reached = 0;
        Look.AreInTurn ? spread() : void(_goal = static_cast<int>(_rules.draw(_goals)));
    }
    // A meter that opens something rests at most one below its goal, as a full one would have
    // opened already; one that opens nothing may stay full.
    _count = std::clamp(_count, 0, Look.Opens.empty() ? _goal : _goal - 1);
    _bank = std::clamp<std::int64_t>(_bank, 0, mostCoins);
}

// What was counted as one sum.
void MeterRule::spread() {
    // With goals of 10, 20 and 30 a count of 45 gives up 10, then 20, and leaves 15 towards 30, at
    // place 2. At the last goal the loop ends however much is left, and check cuts the rest.
    const std::vector<double>& goals = _goals.Values;
    _goal = static_cast<int>(goals.front());
    while (_count >= _goal && _reached + 1 < std::ssize(goals)) {
        _count -= _goal;
        _goal = static_cast<int>(goals[static_cast<std::size_t>(++_reached)]);
    }
}

int MeterRule::sumOfGoals(int count) const {
    return static_cast<int>(std::accumulate(_goals.Values.begin(), _goals.Values.begin() + count, 0.0));
}

bool MeterRule::counts(const SlotSymbol& symbol) const {
    return symbol.isAnyOf(_symbols);
}

std::vector<std::string> MeterRule::cheats() const {
    std::vector<std::string> texts{"nearly full", "count 0"};
    if (_chances.empty()) return texts;
    texts.emplace_back("rnd");
    for (unsigned reels = 0; reels < 1U << _chances.size(); reels++) {
        texts.emplace_back();
        for (std::size_t reel = 0; reel < _chances.size(); reel++) texts.back() += (reels >> reel & 1) != 0 ? '1' : '0';
    }
    return texts;
}

void MeterRule::force(std::string_view text) {
    if (text == "nearly full") {
        _count = _goal - 1;
        return;
    }
    constexpr std::string_view count = "count ";
    if (text.starts_with(count)) {
        // If no integer can be read, the count stays as it was. The place goes back to 0 because
        // spread takes the count as a sum from the first goal on.
        _count = static_cast<int>(engine::readInteger(text.substr(count.size())).value_or(_count));
        _reached = 0;
        if (Look.AreInTurn) spread();
        return check();
    }
    _fixed.reset();
    if (text == "rnd") return;
    _fixed = 0;
    for (std::size_t reel = 0; reel < text.size(); reel++) *_fixed |= std::uint64_t{text[reel] == '1'} << reel;
}

// A number is drawn for each chance even if the reels are forced, so forcing uses up as many
// random numbers as chance does.
std::uint64_t MeterRule::drawReels() {
    std::uint64_t reels = 0;
    for (std::size_t reel = 0; reel < _chances.size(); reel++)
        reels |= std::uint64_t{_rules.Randomizer.real() < _chances[reel]} << reel;
    return _fixed.value_or(reels);
}

void MeterRule::collect(Spin& spin) {
    if (!_in(spin)) return;
    const std::uint64_t reels = drawReels();
    int landed = std::popcount(reels);
    std::uint64_t covered = 0;
    for (std::size_t i = 0; i < spin.Reels.size(); i++) {
        const SpunReel& reel = spin.Reels[i];
        // A reel whose kinds differ from those in sight is covered, and its symbols don't count.
        // What drawReels brought counts even there.
        covered |= std::uint64_t{_rules.Sight.Kinds[i] != reel.kinds()} << i;
        if ((covered >> i & 1) != 0) continue;
        for (Symbol symbol : reel.symbols()) landed += counts(*symbol) ? drawWorth() : 0;
    }
    if (landed == 0) return;
    const bool wasFull = _count >= _goal;  // as it stays if it opens nothing
    _count += landed;
    if (_coins) _bank += inCoins(_coins->total(spin), spin.Bet);
    // Recorded before open resets the members, so that the show can still tell of the full meter.
    MeterFilled& filled = decide(spin);
    filled.Count = std::min(_count, _goal);
    filled.Goal = _goal;
    filled.Step = reached();
    filled.Bank = _bank;
    filled.IsFull = _count >= _goal && !wasFull;
    filled.Reels = reels;
    filled.Covered = covered;
    if (_count < _goal) return;
    if (!_opens)
        _count = _goal;
    else
        open(spin);
}

void MeterRule::open(Spin& spin) {
    const auto next = static_cast<std::size_t>(_reached) + 1;
    if (auto* wheel = _coins ? dynamic_cast<WheelRule*>(_opens) : nullptr) {
        wheel->multiply(spin, _bank);
    } else {
        _opens->award(spin, Look.AreInTurn ? static_cast<int>(next) : 1);
    }
    _bank = 0;
    const bool isLast = next == _goals.Values.size();
    // In turn, the surplus carries over: 12 at a goal of 10 leave 2 for the next one. If that goal
    // would be met at once, check cuts the count to one below it, so a spin opens one thing at
    // most.
    _count = Look.AreInTurn && !(isLast && Look.EndsEmpty) ? _count - _goal : 0;
    _reached = Look.AreInTurn && !isLast ? static_cast<int>(next) : 0;
    // Out of turn, a goal of 0 makes check draw a new one, unless 0 is itself among the goals.
    _goal = Look.AreInTurn ? static_cast<int>(_goals.Values[static_cast<std::size_t>(_reached)]) : 0;
    check();
}

}  // namespace pyxa
