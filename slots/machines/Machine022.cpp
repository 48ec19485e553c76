/*
 * Sets up a five-line game whose free spins collect wilds towards a prize, and defines the rule
 * and the show behind it. In the base game the rule opens the free spins when the trigger meets a
 * win. During them it adds up the wilds and taps in view, writes the totals into a decision on the
 * spin, and pays once when no free spin is left. The show reads those decisions and animates the
 * difference from the totals it displayed last. The running totals live in the rule, so the
 * opening has to clear them before the first free spin.
 */
#include "core/utility/StringUtil.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/dress/MultiplierSign.h"
#include "slots/engine/dress/RisingSound.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/FreeSpinsRule.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// In free spins each wild in sight fills a water tower. The level that it has reached after the last one is a prize,
// which each golden tap multiplies once more.
struct WaterTower {
    std::string_view Name = "WaterTower";
    std::string_view Opens;  // see Trigger; beside a win
    std::string_view Wilds, Taps;
    int Spins = 10;
    // The thresholds have to rise and the first has to be 0, since the prize at index 0 is paid
    // without a check.
    std::string_view Levels;  // "0:2 3:5 6:10": from so many wilds on, in bets

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Five lines of thirst. A valve beside a win opens ten free spins, whose wilds fill the tower on the roof.
MACHINE(Machine022, "Water Tower Wilds") {
    look({.Main = "#7a3a1c",
          .Accent = "#b0f0ff",
          .Buttons = "#1f7a9a",
          .InfoButton = "#c8702a",
          .Paper = "#f2ead8",
          .BackgroundMain = "#ffc890",
          .FreeGameMain = "#90c8ff",
          .Symbols = "VALVE valve; WILD drop; TAP tap; SEVEN color=#b03a24; BUCKET bucket; BELL color=#c8861c; BAR3 "
                     "color=#2a5a6c; "
                     "BAR2 color=#2a5a6c; BAR1 color=#2a5a6c",
          .Music = "machine_music_saloon",
          .Tunes = ">6 15"});
    oldTimer();
    symbols("WILD TAP VALVE* SEVEN BUCKET BELL BAR3 BAR2 BAR1 BLANK");
    // VALVE counts as a wild for the lines but is left out of the tower's own Wilds below, so it
    // pays on a line and fills nothing.
    group("WILDS", "WILD TAP VALVE");
    reels(R"(
         11 | BLANK:100 / BAR1:200 BUCKET:100 BAR2:160 SEVEN:70 BAR1:200 WILD:128? BAR3:150 BELL:120 BAR2:160 BAR1:200
              BELL:110
         11 | BLANK:100 / BAR2:180 WILD:85? BAR1:200 SEVEN:70 BAR3:160 VALVE:110 BELL:130 BUCKET:90 BAR2:170 BELL:100
              BAR1:180
         11 | BLANK:100 / BAR1:200 BUCKET:80 BAR3:170 BELL:100 BAR2:200 WILD:107? BAR1:200 SEVEN:60 BAR2:160 BAR1:160
              BELL:100
    )");
    // TAP takes part on the middle strip here and on none of the base strips, while VALVE is
    // missing here. The tower's factor can therefore grow in free spins alone.
    reels("free", R"(
         11 | BLANK:80 / BAR1:180 BUCKET:100 BAR2:160 SEVEN:70 BAR1:180 WILD:90 BAR3:150 BELL:120 BAR2:160 BAR1:180
              BELL:110
         11 | BLANK:80 / WILD:80 BAR2:180 BAR1:180 SEVEN:70 BAR3:160 TAP:50 BELL:130 BUCKET:90 BAR2:170 BELL:100
              BAR1:160
         11 | BLANK:80 / BAR1:180 BUCKET:80 BAR3:170 BELL:100 BAR2:180 WILD:90 BAR1:180 SEVEN:60 BAR2:160 BAR1:160
              BELL:100
    )");
    lines(5, R"(
        WILDS    100   all  WILDS
        SEVEN    40   all  SEVEN WILDS
        BUCKET   22   all  BUCKET WILDS
        BELL     10    all  BELL WILDS
        BAR3     9     all  BAR3 WILDS
        BAR2     5    all  BAR2 WILDS
        BAR1     3    all  BAR1 WILDS
        ANY BAR  1  all  BAR3 BAR2 BAR1 WILDS
    )");
    add(FreeSpins{.More = "none", .Reels = "free"});
    // The help texts below repeat these numbers (10 spins, 12 wilds for 250 bets), so change them
    // together.
    add(WaterTower{.Opens = "any=1 VALVE on line",
                   .Wilds = "WILD TAP",
                   .Taps = "TAP",
                   .Spins = 10,
                   .Levels = "0:2 3:5 6:10 9:50 12:250"});
    add(Tips{.Says = "WITH ANY WIN, A VALVE IN THE MIDDLE OPENS FREE SPINS",
             .InFeatures = "FreeSpins: WILDS IN FULL VIEW FILL THE TOWER"});
    // Stops count from 0 with a blank before each symbol: 1 11 1 is BAR1 VALVE BAR1, a win and an
    // open valve at once.
    presets("VALVE: 1 11 1, WILDS: 11 3 11 mega_win, SEVEN: 7 7 15 super_win");
    tell("WILD",
         "Stands for any symbol on a line. In the middle of its reel, or next to a blank there, it fills the tower in "
         "free spins: 12 of them win 250 times your bet.");
    tell("VALVE",
         "Stands for any symbol on a line. In the middle of its reel it opens 10 free spins if you win anything.");
    tell("TAP", "A wild that only comes in free spins. Each one that fills the tower pays its prize once more.");
    returns(0.9276, 0xc71dfbafba7a0a11);
}

namespace pyxa {
namespace {

struct TowerFilled : Decision {
    int Wilds = 0, Level = 0, Times = 1;  // after this spin

    void members(engine::Members& m) override { m("Wilds", Wilds)("Level", Level)("Times", Times); }
};

// Turns wilds in view into a level and pays it at the end of the free spins. It keeps the totals
// between spins and puts a copy into each spin's decision, which is what the show works from.
class WaterTowerRule : public Deciding<TowerFilled> {
public:
    WaterTowerRule(Rules& rules, const WaterTower& options)
        : Deciding(rules, options.Name),
          Opens(rules, options.Opens),
          _wilds(rules.Tables.symbols(options.Wilds)),
          _tap(rules.Tables.symbol(options.Taps)),
          _spins(options.Spins) {
        // "3:5" becomes the pair {3, 5}: from 3 wilds on, 5 bets.
        for (std::string_view word : split(options.Levels)) {
            const auto [wilds, prize] = divide(word, ':');
            _levels.emplace_back(wholeNumber(wilds), realNumber(prize));
        }
        rules.Tables.record(options.Wilds, options.Taps, options.Levels);
        rules.Tables.record(_spins);
    }

    const Trigger Opens;
    bool fills(const SlotSymbol& symbol) const { return symbol.isAnyOf(_wilds); }

    void join(Order& order) override {
        _freeSpins = &_rules.part<FreeSpinsRule>("FreeSpins");
        order.at<&WaterTowerRule::open>(Step::Features, *this);
        order.at<&WaterTowerRule::fill>(Step::Jackpots, *this);  // once the free spins are counted
    }

private:
    // A valve without a line win opens nothing. The totals are cleared here and not after the
    // payout, so whatever an earlier round left behind cannot leak into the new one.
    void open(Spin& spin) {
        if (!spin.isBaseGame() || spin.lineWin() == 0 || !Opens.in(spin)) return;
        _filled = _taps = 0;
        _freeSpins->award(spin, _spins);
    }
    // Also decides on the base spin that opens the free spins, with 0 wilds and a factor of 1. The
    // show takes that decision as the sign that they were opened.
    void fill(Spin& spin) {
        const FreeSpinsPlayed* played = _freeSpins->in(spin);
        if (!played) return;
        // The wilds of the opening spin are not counted. A TAP is among the wilds too, so it
        // raises both totals: it fills the tower and adds one to the factor.
        if (!spin.isBaseGame()) {
            for (const SpunReel& reel : spin.Reels) {
                for (Symbol wild : _wilds) _filled += reel.shows(wild);
                _taps += reel.shows(_tap);
            }
        }
        TowerFilled& tower = decide(spin);
        tower.Wilds = _filled;
        tower.Times = _taps + 1;
        while (tower.Level + 1 < std::ssize(_levels) && _levels[tower.Level + 1].first <= _filled) tower.Level++;
        // Level climbs while the next threshold is reached. With 7 wilds, one of them a tap, it
        // passes 3 and 6, stops before 9 and stays at 2; the last free spin then pays 10 x 2 = 20
        // bets.
        if (played->Left == 0) spin.pay(Name, _levels[tower.Level].second * tower.Times);
    }

    const std::vector<Symbol> _wilds;
    const Symbol _tap;
    const int _spins;
    std::vector<std::pair<int, double>> _levels;
    FreeSpinsRule* _freeSpins = nullptr;
    int _filled = 0, _taps = 0;
};

// Wilds give a drop each, one after another. The drops light up beside the reels, and the prize that they have reached.
class WaterTowerShow : public Show {
public:
    WaterTowerShow(SlotGameController& game, WaterTowerRule& rule) : Show(game, rule), _rule(rule) {
        _times = addMultiplierSign(game, "TOWER PAYS");
    }
    // Runs through wilds, level and factor in this order and pauses for what has grown since
    // _shown. That is why _shown is overwritten after all three: countDrops() still needs the old
    // number of wilds to count on from.
    Routine collect(const Spin& spin) override {
        const TowerFilled* tower = _rule.in(spin);
        if (!tower) co_return;
        if (tower->Wilds > _shown.Wilds) co_await countDrops();
        game().Lights->upTo("drop", tower->Wilds);
        // Levels count from 0 but their lights from 1, as 0 puts them all out.
        game().Lights->only("level", tower->Level + 1);
        if (tower->Level > _shown.Level) {
            game().play("reward_arrive");
            co_await game().pause(0.8);
        }
        if (tower->Times > _shown.Times) {
            game().play("multiplier_up");
            _times->show(tower->Times);
            co_await game().pause(0.8);
        }
        _shown = *tower;
        // The rule pays under its own name, so this finds a combo on the last free spin and null
        // before it.
        const Combo* prize = spin.getCombo(_rule.Name);
        if (!prize) co_return;
        game().Music->playTune(prize->Factor);
        co_await game().PopUp->announce("THE TOWER PAYS", StringUtil::getPriceFormat(inCoins(prize->Factor, spin.Bet)));
    }
    Routine play(const Spin& spin) override {
        // Free spins carry a decision as well, so the base game check keeps the trigger from being
        // shown again on each of them.
        const bool isOpened = spin.isBaseGame() && _rule.in(spin);
        if (isOpened) co_await game().showTrigger(_rule.Opens.in(spin), "free_spins_trigger");
    }

    void refresh() override { breakOff(); }
    void breakOff() override {
        _shown = {};
        _times->show(1);
        game().Lights->upTo("drop", 0);
        game().Lights->only("level", 0);
    }

private:
    // Lights one drop per wild. With 4 drops lit and two new wilds, it lights up to 5, then up to
    // 6.
    Routine countDrops() {
        co_await game().clearWins();
        const auto fills = [this](const SlotSymbol& symbol) { return _rule.fills(symbol); };
        // Gathered before anything plays, so that the loop below can pause between one wild and
        // the next.
        std::vector<Ref<SymbolAnimatorAbstract>> wilds;
        game().reels().forEachSymbolInCurrentDisplayed(
            [&](ReelSymbolData& wild) { wilds.emplace_back(*wild.view().Animator); }, fills);
        game().reels().forEachSymbolInCurrentDisplayed([](ReelSymbolData& other) { other.view().Animator->darken(); },
                                                       std::not_fn(fills));
        for (int drop = 0; const auto& wild : wilds) {
            wild->play();
            // The sound gets the count from 0 on, while the lights in the next line need it
            // already raised by one.
            playRising(game(), "meter_step", drop++);
            game().Lights->upTo("drop", _shown.Wilds + drop);
            co_await game().pause(0.6);
        }
        co_await game().clearWins();
    }

    const WaterTowerRule& _rule;
    Ref<MultiplierSign> _times;
    TowerFilled _shown;
};

// Defined down here because it needs the complete rule and show, while the machine above needs
// just the options.
Part* WaterTower::make(Rules& rules) const {
    return new Shown<WaterTowerRule, WaterTowerShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
