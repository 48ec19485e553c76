/*
 * Adds a multiplier of its own to a one-line game. Shuttle holds the settings, and its make turns
 * them into a ShuttleRule, which joins the spin at the Factors step and changes the wins found
 * there. TimesShow is given the same rule. Woven symbols share groups with their plain forms, so
 * both pay alike, and being woven matters to the shuttle alone.
 */
#include "slots/engine/game/SlotGameController.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/parts/TimesShow.h"

namespace pyxa {
namespace {

// The shuttle stops in the middle of the second reel and multiplies all wins by the woven symbols beside it.
struct Shuttle {
    std::string_view Name = "Shuttle";
    std::string_view Symbol, Beside;
    double BesideOne = 2, BetweenTwo = 5;

    // Defined at the end, where ShuttleRule is a complete type.
    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// One line on the loom. Some sevens and bars are woven into cloth, and the shuttle multiplies beside them.
MACHINE(Machine155, "Weaver's Loom") {
    look({.Main = "#1f4a5c",
          .Accent = "#ffdca0",
          .Buttons = "#c8562c",
          .InfoButton = "#6a3a7a",
          .Paper = "#f4ecd8",
          .BackgroundMain = "#f0c8a0",
          .Symbols = "WILD bobbin; WILDL shuttle; 7W woven-seven; BAR3W woven-bar3; BAR2W woven-bar2; BAR1W woven-bar; "
                     "SEVEN color=#c8402c; YARN yarn; BAR3 color=#1f4a5c; BAR2 color=#1f4a5c; BAR1 color=#1f4a5c",
          .Music = "machine_music_clockwork",
          .Tunes = "5 25"});
    oldTimer();
    symbols("WILD WILDL SEVEN 7W YARN BAR3 BAR3W BAR2 BAR2W BAR1 BAR1W BLANK");
    group("WILDS", "WILD WILDL");
    group("SEVENS", "SEVEN 7W");
    group("BARS3", "BAR3 BAR3W");
    group("BARS2", "BAR2 BAR2W");
    group("BARS1", "BAR1 BAR1W");
    // WILDL stands on reel 2 alone, and the woven symbols on reels 1 and 3 alone, just the places
    // that multiply looks at.
    reels(R"(
          3 | BLANK:24? / BAR1:270 WILD:52 BAR2W:100 YARN:156 BAR1W:120 SEVEN:78 BAR3:180 7W:44 BAR2:200 BAR3W:80
              YARN:116
          5 | BLANK:24? / BAR1:280 YARN:144 WILDL:84 BAR2:220 SEVEN:92 BAR1:260 BAR3:200 WILD:46 BAR2:210 WILDL:64
              YARN:116
          3 | BLANK:24? / BAR2:210 WILD:40 BAR1W:120 BAR3:160 SEVEN:64 YARN:144 BAR2W:100 BAR1:270 7W:34 BAR3W:80
              YARN:116
    )");
    lines(1, R"(
        WILDS    400  all  WILDS
        SEVEN    80   all  SEVENS WILDS
        YARN     20   all  YARN WILDS
        BAR3     15   all  BARS3 WILDS
        BAR2     8    all  BARS2 WILDS
        BAR1     4    all  BARS1 WILDS
        ANY BAR  1    all  BARS3 BARS2 BARS1 WILDS
    )");
    // BesideOne and BetweenTwo keep their defaults of 2 and 5, which the text below repeats.
    add(Shuttle{.Symbol = "WILDL", .Beside = "7W BAR3W BAR2W BAR1W"});
    presets("WILDS: 3 5 3 mega_win, 5X: 15 5 17 mega_win, 2X: 5 5 1 big_win, SEVEN: 11 9 9 super_win");
    tell("WILD WILDL", "Stand for any symbol on the line.");
    tell("WILDL 7W",
         "On the line, the shuttle doubles your win beside one woven symbol, and between two it pays 5 times as much.");
    returns(0.9287, 0xfd6519ecc401c139);
}

namespace pyxa {
namespace {

class ShuttleRule : public Deciding<WinsMultiplied> {
public:
    ShuttleRule(Rules& rules, const Shuttle& options)
        : Deciding(rules, options.Name),
          _options(options),
          _shuttle(rules.Tables.symbol(options.Symbol)),
          _woven(rules.Tables.symbols(options.Beside)) {
        rules.Tables.record(options.Symbol, options.Beside, options.BesideOne, options.BetweenTwo);
    }

    void join(Order& order) override { order.at<&ShuttleRule::multiply>(Step::Factors, *this); }
    void show(SlotGameController& game) override { game.addShow<TimesShow>(*this); }

private:
    // Looks at the middle row only. 7W WILDL 7W meets the SEVEN row, so 80 becomes 400. BAR2W
    // WILDL BAR2 has one woven side, so 8 becomes 16.
    void multiply(Spin& spin) {
        const auto middle = [&](std::size_t reel) { return spin.Reels[reel].symbols()[1]; };
        const auto isWoven = [&](std::size_t reel) { return middle(reel)->isAnyOf(_woven); };
        // Each bool counts as 0 or 1, so the sum is the number of woven sides.
        const int woven = isWoven(0) + isWoven(2);
        if (!middle(1)->is(_shuttle) || woven == 0) return;
        const double times = woven == 1 ? _options.BesideOne : _options.BetweenTwo;
        // Noted for the spin even when there is no win to multiply: 7W WILDL BAR1W meets no pay
        // row.
        decide(spin).Times = times;
        for (Combo& win : spin.reelsCombos()) win.Factor *= times;
    }

    // A copy, but its string_views still refer to the caller's text, which must outlive the rule.
    // String literals do.
    const Shuttle _options;
    const Symbol _shuttle;
    const std::vector<Symbol> _woven;
};

Part* Shuttle::make(Rules& rules) const {
    return new ShuttleRule(rules, *this);
}

}  // namespace
}  // namespace pyxa
