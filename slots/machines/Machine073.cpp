/*
 * Builds a machine of three reels and one line whose free spins collect pieces of a hoop, and the
 * part that collects them. In the base game, pieces on the last reel turn a wheel for free spins.
 * HoopCounterRule adds up the pieces and line wins of these spins and, at the last one, may hand
 * the total to LastWheel. Each free spin carries the count so far as a HoopsCounted decision, from
 * which HoopCounterShow lights its hoops and writes its sign.
 */
#include "slots/engine/parts/Machine.h"

#include "slots/engine/dress/CabinetSign.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/FreeSpinsRule.h"
#include "slots/engine/parts/WheelRule.h"

namespace pyxa {
namespace {

// Burning hoops are counted in free spins. Three pieces of them turn another wheel at the end, which multiplies all
// that these spins have won.
struct HoopCounter {
    std::string_view Name = "HoopCounter";
    std::string_view Hoop;  // its pieces
    std::string_view Opens;
    int WholeAt = 0;        // the stop of the last reel that shows all of them,
    double LastChance = 0;  // and how often the last free spin does, if they have won anything

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// One line in the ring. The more of the burning hoop the last reel shows, the more wedges of a wheel bring free spins,
// in which hoops lead to another wheel.
MACHINE(Machine073, "Ringmaster's Tent") {
    look({.Main = "#1f3a7a",
          .Accent = "#ffe894",
          .Buttons = "#c8282c",
          .InfoButton = "#d8901c",
          .Paper = "#fdf4e0",
          .BackgroundMain = "#f0a898",
          .FreeGameMain = "#a8c0f0",
          .Symbols = "RING_1 hoop-top; RING hoop; RING_3 hoop-bottom; HAT tophat; LION lion; CLUBS clubs; BALL "
                     "starball; SEVEN color=#c8282c; BAR3 color=#1f3a7a; BAR2 color=#1f3a7a; BAR1 color=#1f3a7a",
          .Wheel = "gold lamps @lion #d0242c #1f3a7a; LastWheel gold lamps @starball #1f3a7a #d0242c",
          .WheelGuests = "particle/spark flies; lion hops 70 650 120; lion hops 1210 650 120",
          .Music = "machine_music_carnival",
          .FreeGameMusic = "free_spins_music",
          .Tunes = "5 20"});
    oldTimer();
    symbols("RING_1* RING* RING_3* HAT SEVEN LION CLUBS BALL BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          3 | BLANK:28? / BAR1:341+ BALL:190 HAT:60 CLUBS:130 BAR3:150 BALL:190 BAR1:341+ CLUBS:150 SEVEN:90 LION:120
              BAR2:180
          5 | BLANK:28? / HAT:54 LION:130 BALL:200 BAR2:190 BAR3:160 CLUBS:140 BAR2:190 LION:130 BAR1:440+ BALL:170
              SEVEN:80
          7 | BLANK:28? BAR1:390+ BLANK:28? BALL:200 BLANK:28? HAT:48 BLANK:28? BAR2:220 BLANK:13 RING_1:9 RING:12
              RING_3:9 BLANK:13 LION:110 BLANK:28? CLUBS:170 BLANK:28? BAR3:140 BLANK:28? SEVEN:70 BLANK:28? BAR1:310+
    )");
    lines(1, R"(
        HAT      400  all    HAT
        SEVEN    120  all    SEVEN HAT
        LION     50   all    LION HAT
        CLUBS    25   all    CLUBS HAT
        BALL     12   all    BALL HAT
        BAR3     20   all    BAR3 HAT
        BAR2     12   all    BAR2 HAT
        BAR1     2.8  all    BAR1 HAT
        1 HAT    1.4  any=1  HAT
        ANY BAR  1    all    BAR3 BAR2 BAR1 HAT
    )");
    // The weights add up to 100, so 20 spins come up twice in a hundred turns. More pieces win
    // wedges that lie side by side, which makes their order part of the odds: 15, 5 and 20
    // together give 40 spins.
    add(Wheel{
        .When = "any>=1 RING_1 RING RING_3",
        .Wedges =
            "FreeSpins*8:10 FreeSpins*12:6 FreeSpins*7:18 FreeSpins*15:3 FreeSpins*5:20 FreeSpins*20:2 FreeSpins*6:10 "
            "FreeSpins*12:5 FreeSpins*5:22 FreeSpins*10:4",
        .In = "base",
        .TakesNeighbours = true,
        .Title = "HOW MANY FREE SPINS?"});
    // It has no When because HoopCounterRule finds it by name and turns it. The weights add up to
    // 100: one turn in a hundred gives 50, and the least is 3.
    add(Wheel{.Name = "LastWheel", .Wedges = "10:5 3:32 50:1 5:30 20:2 4:30", .Title = "MULTIPLIES YOUR WIN"});
    // Counted from 0, stop 10 of the last strip is RING, between RING_1 and RING_3; a change to
    // the strip before it must move WholeAt and the HOOP presets too. In whole numbers 1 / 15
    // would be 0, hence 15.0.
    add(HoopCounter{.Hoop = "RING_1 RING RING_3", .Opens = "LastWheel", .WholeAt = 10, .LastChance = 1 / 15.0});
    add(FreeSpins{});
    presets("HOOP: 3 5 10, 2 HOOPS: 3 5 10 then 3 5 10, HAT: 5 1 5 mega_win, SEVEN: 17 21 19 super_win");
    tell("HAT", "On the line it stands for any symbol but the burning hoop, and exactly one pays 1.4 times your bet.");
    tell("RING",
         "On the last reel, a piece of the hoop on the line or next to a blank on it turns a wheel for 5 to 20 free "
         "spins. Two pieces win two of its wedges, the whole hoop wins three.");
    tell("RING_3",
         "Three more pieces in the free spins turn another wheel, which multiplies all that these have won by up to "
         "50.");
    returns(0.9286, 0xa3885ed0794616ae);
}

namespace pyxa {
namespace {

struct HoopsCounted : Decision {
    int Pieces = 0;  // so far, in these free spins

    void members(engine::Members& m) override { m("Pieces", Pieces); }
};

// The sign spells this number out as OF 3 PIECES, so both must change together.
constexpr int enough = 3;  // pieces for the wheel

class HoopCounterRule : public Deciding<HoopsCounted> {
public:
    HoopCounterRule(Rules& rules, const HoopCounter& options)
        : Deciding(rules, options.Name), _options(options), _hoop(rules.Tables.symbols(options.Hoop)) {
        rules.Tables.record(options.Hoop, options.WholeAt, options.LastChance);
    }

    void join(Order& order) override {
        _freeSpins = &_rules.part<FreeSpinsRule>("FreeSpins");
        _wheel = &_rules.part<WheelRule>(_options.Opens);
        order.at<&HoopCounterRule::giveChance>(Step::Stops, *this);
        order.at<&HoopCounterRule::count>(Step::Features, *this);
    }

private:
    bool isLast() const { return _rules.isPlaying(*_freeSpins) && _freeSpins->leftAfterThis() == 0; }

    // This runs before count, so _won holds the earlier free spins only, and a first win in the
    // last one comes too late for this chance. If the draw succeeds, the three pieces in sight are
    // enough for the wheel even when none came before.
    void giveChance(Spin& spin) {
        if (!isLast() || _won == 0 || spin.IsForced) return;
        if (_rules.Randomizer.real() < _options.LastChance) spin.Reels.back().stopAt(_options.WholeAt);
    }
    void count(Spin& spin) {
        // Clearing here keeps the totals from running into the next free spins, and leaves out the
        // pieces that opened these.
        if (spin.isBaseGame()) {
            _pieces = 0;
            _won = 0;
            return;
        }
        _won += spin.lineWin();
        // A stop shows its neighbours too, so stops 8 to 12 of the last strip add 1, 2, 3, 2 and 1
        // pieces.
        for (Symbol piece : _hoop) _pieces += spin.Reels.back().shows(piece);
        decide(spin).Pieces = _pieces;
        // The win of this spin is already in _won and is multiplied with the rest. If nothing was
        // won, the wheel stays still.
        if (isLast() && _pieces >= enough && _won > 0) _wheel->multiplyWon(spin, _won);
    }

    const HoopCounter _options;
    const std::vector<Symbol> _hoop;
    const FreeSpinsRule* _freeSpins = nullptr;
    WheelRule* _wheel = nullptr;
    int _pieces = 0;
    std::int64_t _won = 0;  // in coins, by the free spins
};

// Three little hoops beside the reels light up, and a sign above them tells how many are missing.
class HoopCounterShow : public Show {
public:
    HoopCounterShow(SlotGameController& game, const HoopCounterRule& rule)
        : Show(game, rule), _rule(rule), _sign(addCabinetSign(game)) {}

    void refresh() override { clear(); }
    void breakOff() override { clear(); }
    // The decision already counts what the reels are about to show, so the sign gets the old
    // _pieces until settle.
    Routine begin(const Spin& spin) override {
        if (_rule.in(spin)) tell();
        co_return;
    }
    Routine settle(const Spin& spin) override {
        const HoopsCounted* counted = _rule.in(spin);
        // The rule counts on past three: 2 pieces and then a whole hoop make 5, shown as 3. Once
        // all three are lit, the check below therefore ends settle early until clear.
        const int pieces = counted ? std::min(counted->Pieces, enough) : 0;
        if (pieces <= _pieces) co_return;
        _pieces = pieces;
        const bool isWhole = pieces == enough;
        game().play(isWhole ? "meter_full" : "meter_step");
        tell();
        if (isWhole) co_await game().pause(1);  // nobody should miss what it has won
    }

private:
    void tell() {
        game().Lights->upTo("hoop", _pieces);
        _sign->setText(_pieces == enough ? "THE LAST WHEEL WILL MULTIPLY YOUR WIN"
                                         : std::to_string(_pieces) + " OF 3 PIECES FOR THE LAST WHEEL");
    }
    void clear() {
        _pieces = 0;
        game().Lights->upTo("hoop", 0);
        _sign->setText("");
    }

    const HoopCounterRule& _rule;
    const Ref<Label> _sign;
    int _pieces = 0;
};

// Both classes have to be complete for this, while the machine above needs only the declaration.
Part* HoopCounter::make(Rules& rules) const {
    return new Shown<HoopCounterRule, HoopCounterShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
