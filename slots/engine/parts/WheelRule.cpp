/*
 * Draws where a wheel stops, pays for it and notes both in the spin's decision. The wheel turns by
 * its own trigger, by an award, or for another part whose coins it multiplies. On each way begin()
 * gets the decision ready and stop() adds one turn to it; award and most triggers then go through
 * give(), which says whether to turn again. The queries further down only read the finished
 * decision, also across wheels that lead to one another.
 */
#include "slots/engine/parts/WheelRule.h"

#include <algorithm>

#include "slots/engine/math/TextTable.h"

namespace pyxa {
namespace {

constexpr std::string_view AGAIN = "AGAIN", DOUBLE = "DOUBLE";

bool turnsOn(const Prizes::Prize& prize) {
    return prize.Text == AGAIN || prize.Text == DOUBLE;
}

}  // namespace

WheelRule::WheelRule(Rules& rules, const Wheel& options)
    : Deciding(rules, options.Name),
      Look(options),
      When(rules, options.When),
      Wedges(rules, options.Wedges),
      _in(rules, options.In) {
    if (Look.TurnsOn) rules.Tables.record("turns on");
    if (Look.ForEachLine) rules.Tables.record("for each line");
    if (Look.MultipliesWin) rules.Tables.record("multiplies the win");
    if (Look.TakesNeighbours) rules.Tables.record("takes neighbours");
    if (!Look.Unless.empty()) rules.Tables.record("unless " + std::string(Look.Unless));
    if (!Look.TimesFor.empty()) rules.Tables.record(Look.TimesFor);
    for (std::string_view word : split(Look.TimesFor)) {
        // "3:2" has three symbols pay the prize twice; numbers that aren't listed pay it once.
        const auto [symbols, times] = divide(word, ':');
        _timesFor[wholeNumber(symbols)] = realNumber(times);
    }
}

void WheelRule::join(Order& order) {
    _in.connect();
    if (const auto players = split(Look.In); players.size() == 1 && !_in.isInBaseGame())
        When.restElsewhere(_rules.part(players.front()));
    Wedges.connect("AGAIN DOUBLE");
    for (std::string_view wheel : split(Look.Unless)) _unless.push_back(&_rules.part<WheelRule>(wheel));
    // The outer wheel's options don't name the one within, so that one makes itself known here.
    if (!Look.Within.empty()) _rules.part<WheelRule>(Look.Within)._inner = this;
    order.at<&WheelRule::turn>(Step::Features, *this);
}

void WheelRule::turn(Spin& spin) {
    if (!When.in(spin) || !_in(spin)) return;
    // Sees only wheels that have been turned by now, so those have to come earlier in the order.
    if (std::ranges::any_of(_unless, [&](const WheelRule* wheel) { return wheel->in(spin); })) return;
    // Leaves before the lines, TimesFor and the neighbours are looked at: they mean nothing to
    // such a wheel.
    if (Look.MultipliesWin) return multiplyWon(spin, spin.lineWin());
    const int symbols = When.count(spin);
    const auto times = _timesFor.find(symbols);
    const int turns = Look.ForEachLine ? static_cast<int>(When.counts(spin).size()) : 1;
    // Each line begins with the same times; what AGAIN or DOUBLE has raised for one doesn't carry
    // over to the next.
    for (int i = 0; i < turns; i++) turnOn(spin, times == _timesFor.end() ? 1 : times->second);
    if (Look.TakesNeighbours) takeNeighbours(spin, symbols);
}

// Needs a turn that is already in the decision. Of 8 wedges, a stop on 0 brings in 7 for two
// symbols, and 1 as well for three. Adding the count keeps the wedge before 0 from becoming
// negative. These prizes are given without times and don't enter Bets or Win.
void WheelRule::takeNeighbours(Spin& spin, int symbols) {
    WheelTurned& turned = decide(spin);
    const int count = static_cast<int>(Wedges.size()), wedge = turned.Wedges.back();
    if (symbols > 1) turned.Besides.push_back((wedge + count - 1) % count);
    if (symbols > 2) turned.Besides.push_back((wedge + 1) % count);
    for (int beside : turned.Besides) Wedges.give(spin, Wedges[static_cast<std::size_t>(beside)], Name);
}

void WheelRule::award(Spin& spin, int turns) {
    for (int i = 0; i < turns; i++) turnOn(spin, 1);
}

WheelTurned& WheelRule::begin(Spin& spin) {
    WheelTurned& turned = decide(spin);
    // The bet is noted because amounts are told later from the decision.
    turned.Bet = spin.Bet;
    return turned;
}

void WheelRule::turnOn(Spin& spin, double times) {
    WheelTurned& turned = begin(spin);
    while (give(spin, turned, times)) {
    }
}

const Prizes::Prize& WheelRule::stop(WheelTurned& turned, double times) {
    // Chosen before it is noted, since nextOfAll() takes noted wedges as used up. Wedges and Times
    // grow together, so one index fits both.
    const std::size_t wedge = next(turned);
    turned.Wedges.push_back(static_cast<int>(wedge));
    turned.Times.push_back(times);
    return Wedges[wedge];
}

// A tester may have chosen wedges, or all of them.
std::size_t WheelRule::next(const WheelTurned& turned) {
    return _givesAll ? nextOfAll(turned) : Wedges.draw();
}

// Those that double first, so that they do it for all others; then one comes again.
std::size_t WheelRule::nextOfAll(const WheelTurned& turned) const {
    for (bool doubles : {true, false}) {
        for (std::size_t wedge = 0; wedge < Wedges.size(); wedge++) {
            const bool isNew = std::ranges::count(turned.Wedges, static_cast<int>(wedge)) == 0;
            if (isNew && (Wedges[wedge].Text == DOUBLE) == doubles) return wedge;
        }
    }
    // With every wedge used, any repetition ends a wheel that turns on.
    return 0;
}

std::vector<std::string> WheelRule::cheats() const {
    std::vector<std::string> texts = Wedges.cheats();
    if (Look.TurnsOn) texts.emplace_back("all");
    return texts;
}

// The last one holds for all turns that follow, which would never end if it turns the wheel again.
void WheelRule::force(std::string_view wedges) {
    // "AGAIN" becomes "AGAIN rnd", so that the turns after it are drawn.
    const bool turnsAgain = wedges.ends_with(AGAIN) || wedges.ends_with(DOUBLE);
    Wedges.fix(std::string(wedges) + (turnsAgain ? " rnd" : ""), cheats());
    _givesAll = wedges == "all";
}

bool WheelRule::give(Spin& spin, WheelTurned& turned, double& times) {
    const Prizes::Prize& prize = stop(turned, times);
    // First of all, so that a repeated wedge is noted but neither pays nor changes the times.
    if (endsWith(turned, turned.Wedges.size() - 1)) return false;
    // From 1 this goes to 2, 4, 6. AGAIN, then DOUBLE, then a prize of 5 bets makes 1, 2, 4 and
    // pays 20 bets.
    if (prize.Text == AGAIN) times = times == 1 ? 2 : times + 2;
    if (prize.Text == DOUBLE) times *= 2;
    if (turnsOn(prize)) return true;
    if (prize.isPlain()) {
        turned.Bets += prize.Factor * times;
        // The times raise the factor only; fixed coins are added once.
        turned.Win += inCoins(prize.Factor * times, spin.Bet) + prize.Coins;
    }
    Wedges.give(spin, prize, Name, times);
    if (Look.TurnsOn && !prize.Name.empty()) {
        // Has to follow the giving, as it takes the last of the spin's wins for this jackpot.
        turned.Jackpots.push_back(spin.allCombos().size() - 1);
        spin.allCombos().back().IsTold = true;
    }
    return Look.TurnsOn && prize.isPaid();
}

// AGAIN gives another one, but only when it has come.
int WheelRule::turnsLeft(const WheelTurned& turned, std::size_t turn) const {
    // 5, AGAIN, 10 counted from turn 0 makes 2.
    const auto isSure = [this](int wedge) { return !turnsOn(Wedges[static_cast<std::size_t>(wedge)]); };
    return static_cast<int>(std::ranges::count_if(std::span(turned.Wedges).subspan(turn), isSure));
}

bool WheelRule::endsWith(const WheelTurned& turned, std::size_t turn) const {
    const auto before = std::span(turned.Wedges).first(turn);
    return Look.TurnsOn && std::ranges::find(before, turned.Wedges[turn]) != before.end();
}

const WheelRule* WheelRule::next(const Spin& spin) const {
    const WheelTurned* turned = in(spin);
    // Null as well if the last wedge opens nothing, or something other than a wheel.
    return turned ? dynamic_cast<const WheelRule*>(Wedges[static_cast<std::size_t>(turned->Wedges.back())].Opens)
                  : nullptr;
}

std::int64_t WheelRule::wonBefore(const Spin& spin) const {
    for (const auto& part : _rules.parts()) {
        const auto* other = dynamic_cast<const WheelRule*>(part.get());
        // Follows the chain back to the wheel that no other has turned. A wheel with a next one
        // has surely been turned, so its decision can be read.
        if (other && other->next(spin) == this) return other->wonBefore(spin) + other->wonWithJackpots(spin);
    }
    return 0;
}

std::int64_t WheelRule::wonWithJackpots(const Spin& spin) const {
    // Only for a spin that has turned this wheel.
    std::int64_t won = in(spin)->Win;
    for (std::size_t jackpot : in(spin)->Jackpots) won += spin.worth(spin.allCombos()[jackpot]);
    return won;
}

void WheelRule::multiplyWon(Spin& spin, std::int64_t coins) {
    WheelTurned& turned = begin(spin);
    turned.Found = turned.Before = coins;
    // One time less, because the coins have been paid already: 500 at a factor of 3 add 1000, and
    // with Before that makes 1500.
    turned.Win = inCoins(stop(turned).Factor - 1, coins);
    spin.pay(Name, 0, turned.Win);
}

void WheelRule::multiply(Spin& spin, std::int64_t coins) {
    WheelTurned& turned = begin(spin);
    turned.Found = coins;
    const std::int64_t win = inCoins(stop(turned).Factor, coins);
    // Added up, as it may be called several times in a spin, while Found keeps only the latest
    // coins.
    turned.Win += win;
    spin.pay(Name, 0, win);
}

void WheelRule::multiplyBets(Spin& spin, double bets) {
    spin.pay(Name, turnFor(spin, bets) * bets);
}

double WheelRule::multiplyCoins(Spin& spin, double bets) {
    // The caller pays. The mark keeps the show from counting this win a second time.
    begin(spin).IsPaidLater = true;
    return turnFor(spin, bets);
}

// Notes the win but pays nothing; that is left to whoever gets the times.
double WheelRule::turnFor(Spin& spin, double bets) {
    WheelTurned& turned = begin(spin);
    turned.Found = inCoins(bets, spin.Bet);
    const double times = stop(turned).Factor;
    turned.Win += inCoins(times * bets, spin.Bet);
    return times;
}

}  // namespace pyxa
