/*
 * Describes a whole machine in one list of calls and adds a rule of its own to it. The tables pay
 * suns and moons twice over, on lines and anywhere in view, and PaidOnce settles which of the two
 * counts. Its make() creates a PaidOnceRule, which join() hooks into the paying step of a spin,
 * where settle() goes over the wins found so far. The second half of the list gives other strips
 * with their own return, under the same pays.
 */
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/Rules.h"

namespace pyxa {
namespace {

// Suns and moons that win on a line are not paid again for where they stand.
struct PaidOnce {
    std::string_view Name = "PaidOnce";
    // OnLine lists whole rule names, parted by spaces. Anywhere is the beginning that the names of
    // the other rules share.
    std::string_view OnLine, Anywhere;

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Five lines of sevens and bars, for which suns and moons stand in. Three suns and moons pay on a line or wherever they
// stand, and win free spins that pay double.
MACHINE(Machine041, "Sunrise Moonset") {
    look({.Main = "#2c1650",
          .Accent = "#ffe07a",
          .Buttons = "#e0485a",
          .InfoButton = "#5a48d0",
          .BackgroundMain = "#e880a8",
          .FreeGameMain = "#4a6af8",
          .Symbols = "H7 dawn7; L7 dusk7; BAR3 fan3; BAR2 fan2; BAR1 fan1",
          .Music = "machine_music_meadow",
          .Tunes = "5 20"});
    symbols("BLANK SUN* MOON* H7 L7 BAR3 BAR2 BAR1");
    group("SCATTERS", "SUN MOON");
    reels(R"(
         11 | BLANK:6 MOON:10 BLANK:6 BAR3:8 BLANK:6 BAR2:10 BLANK:4 H7:8 BLANK:4 L7:10 BLANK:6 SUN:10 BLANK:6
              BAR2:10 BLANK:8 BAR1:25 BLANK:6 H7:7 BLANK:5 BAR3:8 BLANK:6 L7:10
          1 | BLANK:9 MOON:5 BLANK:9 L7:8 BLANK:8 BAR1:13 BLANK:6 H7:5 BLANK:5 BAR3:9 BLANK:8 SUN:5 BLANK:8 H7:5
              BLANK:5 BAR2:22 BLANK:10 BAR3:9 BLANK:8 L7:8 BLANK:8 BAR1:13
         11 | BLANK:5 MOON:5 BLANK:5 H7:6 BLANK:5 L7:8 BLANK:8 BAR1:15 BLANK:8 BAR2:12 BLANK:5 SUN:5 BLANK:5 L7:8
              BLANK:7 BAR3:20 BLANK:8 BAR1:15 BLANK:6 H7:6 BLANK:5 BAR2:13
    )");
    // A sun or moon fits the sevens and bars as well: SUN H7 H7 meets H7 for 20, and SUN H7 L7
    // meets ANY_7 for 5.
    lines(5, R"(
        SUN           100  all  SUN
        MOON          100  all  MOON
        ANY_SUN_MOON  50   all  SCATTERS
        H7            20   all  SCATTERS H7
        L7            15   all  SCATTERS L7
        ANY_7         5    all  SCATTERS H7 L7
        BAR3          4    all  SCATTERS BAR3
        BAR2          2    all  SCATTERS BAR2
        BAR1          1    all  SCATTERS BAR1
        ANY_BAR       0.5  all  SCATTERS BAR3 BAR2 BAR1
    )");
    anywhere(R"(
        ANYWHERE_SUN_3       15  any=3  SUN
        ANYWHERE_MOON_3      15  any=3  MOON
        ANYWHERE_SUN_MOON_3  5   any=3  SCATTERS
    )");
    // These names must follow the two tables above. A renamed line rule that is missing here would
    // let both wins stand.
    add(PaidOnce{.OnLine = "SUN MOON ANY_SUN_MOON", .Anywhere = "ANYWHERE"});
    add(FreeSpins{.When = "any=3 SCATTERS", .Times = 2});
    add(Tips{.Says = "THREE SUNS OR MOONS IN FULL VIEW WIN 10 FREE SPINS"});
    tell("SUN MOON",
         "Stand for any symbol on a line. Three of them in full view pay on a line or anywhere, never both, and win 10 "
         "free spins. All wins of these are doubled.");
    returns(0.9359, 0x2bc897561fe12fed);

    forOthers(2);
    // Three weights differ from the strips above: BAR1 has 30 for 25 on the first reel, BAR1 16
    // for 13 at the end of the second, and BAR2 16 for 13 at the end of the third.
    reels(R"(
         11 | BLANK:6 MOON:10 BLANK:6 BAR3:8 BLANK:6 BAR2:10 BLANK:4 H7:8 BLANK:4 L7:10 BLANK:6 SUN:10 BLANK:6
              BAR2:10 BLANK:8 BAR1:30 BLANK:6 H7:7 BLANK:5 BAR3:8 BLANK:6 L7:10
          1 | BLANK:9 MOON:5 BLANK:9 L7:8 BLANK:8 BAR1:13 BLANK:6 H7:5 BLANK:5 BAR3:9 BLANK:8 SUN:5 BLANK:8 H7:5
              BLANK:5 BAR2:22 BLANK:10 BAR3:9 BLANK:8 L7:8 BLANK:8 BAR1:16
         11 | BLANK:5 MOON:5 BLANK:5 H7:6 BLANK:5 L7:8 BLANK:8 BAR1:15 BLANK:8 BAR2:12 BLANK:5 SUN:5 BLANK:5 L7:8
              BLANK:7 BAR3:20 BLANK:8 BAR1:15 BLANK:6 H7:6 BLANK:5 BAR2:16
    )");
    returns(0.8826, 0x258ee4a1e411a7bb);
}

namespace pyxa {
namespace {

class PaidOnceRule : public Part {
public:
    // Both fields are views and own no text, so the options must be made from text that outlives
    // the rule, as literals do.
    PaidOnceRule(Rules& rules, const PaidOnce& options)
        : Part(rules, options.Name), _onLine(split(options.OnLine)), _anywhere(options.Anywhere) {
        rules.Tables.record(options.OnLine, options.Anywhere);
    }

    void join(Order& order) override { order.at<&PaidOnceRule::settle>(Step::Pays, *this); }

private:
    // Looks through all wins before it changes one, so their order doesn't matter. With SUN on a
    // line for 100 and ANYWHERE_SUN_3 for 15, the second drops to 0. The win stays in the list,
    // without worth, and can still be found by its name.
    void settle(Spin& spin) {
        const auto isOnLine = [this](const Combo& win) {
            return std::ranges::find(_onLine, win.RuleName) != _onLine.end();
        };
        // Without suns and moons alone on a line, the wins from anywhere keep their pay.
        if (std::ranges::none_of(spin.reelsCombos(), isOnLine)) return;
        for (Combo& win : spin.reelsCombos()) {
            if (win.RuleName.starts_with(_anywhere)) win.Factor = 0;
        }
    }

    const std::vector<std::string_view> _onLine;
    const std::string_view _anywhere;
};

Part* PaidOnce::make(Rules& rules) const {
    return new PaidOnceRule(rules, *this);
}

}  // namespace
}  // namespace pyxa
