/*
 * Adds to a machine of one line a rule that pays jackpots on top of the line's own win. The
 * machine sets the strips, the pays and the jackpots, and its Catch becomes a CatchRule, which
 * looks at the middle of each reel in every spin. The rule keeps nothing from one spin to the
 * next. It is tied to the rest by names alone: its symbols must be known to the machine, and its
 * jackpots must be among the Tiers.
 */
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/Rules.h"

namespace pyxa {
namespace {

// Fish on a line of nothing but fish and wilds are weighed: each wins the jackpot of its reel besides.
struct Catch {
    std::string_view Name = "Catch";
    std::string_view Fish, Wild;
    std::string_view Jackpots;  // of each reel

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// One line off the jetty, where each reel has a jackpot for its fish.
MACHINE(Machine219, "Angler's Jetty") {
    look({.Main = "#3a5a44",
          .Accent = "#ffe8b8",
          .Buttons = "#c85a2a",
          .InfoButton = "#2a6a9a",
          .Paper = "#eef2e2",
          .BackgroundMain = "#f4c8a0",
          .Symbols = "JACKPOT carp; WILD float; REEL fishreel; WELLIES wellies; WORM worm; SEVEN color=#c8402c; BAR3 "
                     "color=#2a5a6a; BAR2 color=#2a5a6a; BAR1 color=#2a5a6a",
          .Music = "machine_music_meadow",
          .Tunes = "JACKPOT:1 5 15"});
    oldTimer();
    symbols("JACKPOT WILD SEVEN REEL WELLIES WORM BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          9 | BLANK:15? / BAR1:245+ WORM:150 WILD:78 BAR2:170 JACKPOT:130 BAR3:140 REEL:90 BAR1:233+ WELLIES:120
              SEVEN:70 WORM:130
          17 | BLANK:15? / WORM:140 BAR2:180 SEVEN:60 BAR1:245+ REEL:80 WELLIES:110 BAR3:140 WILD:74 JACKPOT:110
              BAR2:160 BAR1:233+
          3 | BLANK:15? / BAR2:170 JACKPOT:90 BAR1:256+ WELLIES:100 WORM:140 BAR3:130 WILD:66 BAR1:232+ SEVEN:50
              WORM:130 REEL:70
    )");
    // The 30 for FISH is only the line's share. With the jackpots at 50, 100 and 200, three fish
    // make 30 + 50 + 100 + 200 = 380.
    lines(1, R"(
        WILD      100  all  WILD
        FISH      30   all  JACKPOT WILD
        SEVEN     70   all  SEVEN WILD
        REEL      40   all  REEL WILD
        WELLIES   25   all  WELLIES WILD
        BAR3      20   all  BAR3 WILD
        WORM      15   all  WORM WILD
        BAR2      12   all  BAR2 WILD
        BAR1      5.4  all  BAR1 WILD
        ANY BAR   1.3  all  BAR3 BAR2 BAR1 WILD
    )");
    add(Jackpots{.Tiers = "MINOR 50, MAJOR 100, GRAND 200"});
    // The names go by reel from left to right, so there must be one for each reel.
    add(Catch{.Fish = "JACKPOT", .Wild = "WILD", .Jackpots = "MINOR MAJOR GRAND"});
    awaits("all JACKPOT WILD on line");
    add(Landings{.When = "any>=1 JACKPOT on line"});
    // Symbols have the odd stops. The 5 17 13 of MAJOR is float, fish, float, which wins 100
    // besides the line's 30.
    presets(
        "3 FISH: 9 17 3 mega_win, GRAND: 5 15 3 mega_win, MAJOR: 5 17 13, MINOR: 9 15 13 super_win, "
        "SEVEN: 19 5 17 super_win");
    tell("WILD", "The float stands for any symbol on the line.");
    tell("JACKPOT",
         "On a line of fish and floats alone, each fish also wins the jackpot of its reel: the Minor on the first, the "
         "Major on the second, the Grand on the third.");
    returns(0.9264, 0x30aeca478bdb774b);
}

namespace pyxa {
namespace {

class CatchRule : public Part {
public:
    CatchRule(Rules& rules, const Catch& options)
        : Part(rules, options.Name),
          _fish(rules.Tables.symbol(options.Fish)),
          _wild(rules.Tables.symbol(options.Wild)),
          _jackpots(split(options.Jackpots)) {
        rules.Tables.record(options.Fish, options.Wild, options.Jackpots);
    }

    void join(Order& order) override { order.at<&CatchRule::weigh>(Step::Features, *this); }

private:
    // Looks at all the reels before it pays, since a single other symbol on the line spoils the
    // catch for each fish.
    void weigh(Spin& spin) {
        const auto onLine = [](const SpunReel& reel) { return reel.symbols()[1]; };
        const bool isCatch = std::ranges::all_of(
            spin.Reels, [&](const SpunReel& reel) { return onLine(reel)->is(_fish) || onLine(reel)->is(_wild); });
        // Three floats pass the test as well, but get nothing here, because only reels with a fish
        // pay.
        for (std::size_t reel = 0; isCatch && reel < spin.Reels.size(); reel++) {
            // The result of worth() is dereferenced unchecked, so each name must belong to a
            // jackpot of the machine.
            if (onLine(spin.Reels[reel])->is(_fish)) spin.pay(_jackpots[reel], *_rules.worth(_jackpots[reel]));
        }
    }

    const Symbol _fish, _wild;
    const std::vector<std::string_view> _jackpots;
};

Part* Catch::make(Rules& rules) const {
    return new CatchRule(rules, *this);
}

}  // namespace
}  // namespace pyxa
