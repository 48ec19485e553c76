#include "slots/engine/parts/MeterRule.h"

#include <algorithm>

#include "slots/engine/parts/WheelRule.h"

namespace Kelvra::Pyxa::Slots {

Part* Meter::make(Rules& rules) const {
    return new MeterRule(rules, *this);
}

MeterRule::MeterRule(Rules& rules, const Meter& options)
    : Deciding(rules, options.Name),
      Look(options),
      _symbols(rules.Tables.symbols(options.Counts)),
      _goals(rules.Tables.weightedNumbers(options.Goals)),
      _in(rules, options.In) {
    rules.Tables.record(options.Counts, options.Opens, options.Banks, options.IsPerBet);
}

void MeterRule::join(Order& order) {
    _in.connect();
    _opens = &_rules.part(Look.Opens);
    if (!Look.Banks.empty()) _coins = &_rules.part<ValuedCoinsRule>(Look.Banks);
    order.at<&MeterRule::collect>(Step::Collect, *this);
}

void MeterRule::members(engine::Members& m) {
    m(Name + "Count", _count)(Name + "Goal", _goal);
    if (!Look.Banks.empty()) m(Name + "Bank", _bank);
}

// Without a goal that there is, one is drawn.
void MeterRule::check() {
    constexpr std::int64_t mostCoins = 1'000'000'000'000'000;  // times the wheel they still are a number of coins
    if (std::ranges::find(_goals.Values, _goal) == _goals.Values.end()) _goal = static_cast<int>(_rules.draw(_goals));
    _count = std::clamp(_count, 0, _goal - 1);
    _bank = std::clamp<std::int64_t>(_bank, 0, mostCoins);
}

bool MeterRule::counts(const SlotSymbol& symbol) const {
    return std::ranges::any_of(_symbols, [&](Symbol counted) { return *counted == symbol; });
}

void MeterRule::collect(Spin& spin) {
    if (!_in(spin)) return;
    std::ptrdiff_t landed = 0;
    for (const SpunReel& reel : spin.Reels)
        landed += std::ranges::count_if(reel.Symbols(), [this](Symbol symbol) { return counts(*symbol); });
    if (landed == 0) return;
    _count = std::min(_count + static_cast<int>(landed), _goal);
    if (_coins) _bank += inCoins(_coins->total(spin), spin.Bet);
    MeterFilled& filled = decide(spin);
    filled.Count = _count;
    filled.Goal = _goal;
    filled.Bank = _bank;
    filled.IsFull = _count == _goal;
    if (!filled.IsFull) return;
    if (auto* wheel = _coins ? dynamic_cast<WheelRule*>(_opens) : nullptr) {
        wheel->multiply(spin, _bank);
    } else {
        _opens->award(spin, 1);
    }
    _count = _goal = 0;
    _bank = 0;
    check();
}

}  // namespace Kelvra::Pyxa::Slots
