/*
 * Describes a machine of three reels and five lines, and adds a rule of its own to the usual line
 * wins. GlowingWilds holds the options, and its make() creates GlowingWildsRule, which works on
 * the spin in the Pays step. The rule goes through the lines after their rows have paid: it raises
 * the win of three hot wilds, and gives a small win to lines that have wilds but no win. It relies
 * on the lines' pays, as a line of three wilds has to have a win already.
 */
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/Rules.h"

namespace pyxa {
namespace {

// Three of the hottest wilds pay more with each line. Where wilds complete nothing, they pay a little by themselves.
struct GlowingWilds {
    std::string_view Name = "GlowingWilds";
    std::string_view Warm, Hot;
    // Needs one number for each line of the machine, as it is read by the line's index.
    std::string_view ThreeHot;  // in bets, line by line
    std::string_view SomeWarm;  // in bets, for one and for two of them on a line that wins nothing
    std::string_view SomeHot;
    double OneEach = 0;

    // Only declared here, because the rule that it creates is defined below the machine.
    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Five lines of pots. Wilds come glowing out of the kiln: they multiply, and pay something even where they are alone.
MACHINE(Machine094, "Three Chimney Pottery") {
    look({.Main = "#9a4420",
          .Accent = "#ffdc9a",
          .Buttons = "#2a6a9a",
          .InfoButton = "#5a8a3a",
          .Paper = "#f6ead6",
          .BackgroundMain = "#f0a878",
          .Symbols = "WILD3X glowingpot name=3X color=#e0381c; WILD2X glowingpot name=2X color=#f0982a; KILN kiln; "
                     "VASE vase; BOWL "
                     "claybowl; SEVEN color=#b82a1c; BAR2 color=#2a5a7a; BAR1 color=#2a5a7a",
          .Music = "machine_music_fiesta",
          .Tunes = ">5 >15 200",
          .ShowsWinsAsOne = true});
    oldTimer();
    // The number after = is the factor by which a wild multiplies the win of its line.
    symbols("WILD3X=3 WILD2X=2 SEVEN KILN VASE BOWL BAR2 BAR1 BLANK");
    group("WILDS", "WILD2X WILD3X");
    reels(R"(
          3 | BLANK:47? / SEVEN:90 BAR1:290 VASE:160 KILN:120 BOWL:200 BAR2:240 BAR1:260 BOWL:180 VASE:144 WILD3X:30
              WILD2X:50
          3 | BLANK:47? / BAR2:240 BOWL:200 BAR1:290 WILD3X:28 SEVEN:82 WILD2X:46 VASE:148 KILN:110 BOWL:180 VASE:132
              BAR1:260
          3 | BLANK:47? / BAR1:290 VASE:134 BOWL:200 BAR1:260 VASE:120 BOWL:180 WILD2X:44 WILD3X:26 SEVEN:76 KILN:100
              BAR2:240
    )");
    // The ! keeps the wilds from multiplying this pay: three of them win 200, whichever they are,
    // until GlowingWilds replaces it for three WILD3X.
    lines(5, R"(
        3 WILDS  200!  all  WILDS
        SEVEN    30   all  SEVEN WILDS
        KILN     15   all  KILN WILDS
        VASE     5    all  VASE WILDS
        BOWL     2.5  all  BOWL WILDS
        BAR2     2.5  all  BAR2 WILDS
        BAR1     1    all  BAR1 WILDS
        ANY BAR  0.4  all  BAR2 BAR1 WILDS
    )");
    // Factors are multiplied with each other: WILD2X, WILD3X and VASE pay 5 * 2 * 3 = 30.
    symbolsMultiply();
    // Two lone wilds pay what their factors make together: 2 * 2 = 4, 3 * 3 = 9 and, for one of
    // each, 2 * 3 = 6.
    add(GlowingWilds{.Warm = "WILD2X",
                     .Hot = "WILD3X",
                     .ThreeHot = "400 800 1200 1600 2400",
                     .SomeWarm = "0.4 4",
                     .SomeHot = "0.6 9",
                     .OneEach = 6});
    awaits("all WILDS on lines");
    presets(
        "3 WILD3X: 19 7 15 mega_win, 3 WILDS: 19 11 15 mega_win, 2 WILDS: 21 7 3 big_win, SEVEN: 1 9 17 super_win, "
        "KILN: 7 15 19 super_win");
    tell(
        "WILD2X WILD3X",
        "Stand for any symbol on a line and multiply its win, but not their own. On a line that wins nothing else, one "
        "of them pays at least 0.4 bets and two pay at least 4.");
    tell("WILD3X", "Three of them pay 400, 800, 1,200, 1,600 or 2,400 bets on lines 1 to 5.");
    returns(0.9285, 0x77d7d238492711c6);
}

namespace pyxa {
namespace {

class GlowingWildsRule : public Part {
public:
    GlowingWildsRule(Rules& rules, const GlowingWilds& options)
        : Part(rules, options.Name),
          _warm(rules.Tables.symbol(options.Warm)),
          _hot(rules.Tables.symbol(options.Hot)),
          _threeHot(read(options.ThreeHot)),
          _someWarm(read(options.SomeWarm)),
          _someHot(read(options.SomeHot)),
          _oneEach(options.OneEach) {
        rules.Tables.record(options.Warm, options.Hot, options.ThreeHot, options.SomeWarm, options.SomeHot, _oneEach);
    }

    // The line wins must be in the spin before this runs, or lines that win would be taken for
    // lines without a win.
    void join(Order& order) override { order.at<&GlowingWildsRule::pay>(Step::Pays, *this); }

private:
    static std::vector<double> read(std::string_view text) {
        std::vector<double> pays;
        for (std::string_view word : split(text)) pays.push_back(realNumber(word));
        return pays;
    }

    void pay(Spin& spin) {
        for (std::size_t i = 0; i < _rules.lines().size(); i++) {
            const SlotLine& line = *_rules.lines()[i];
            std::size_t warm = 0, hot = 0;
            std::uint64_t hits = 0;
            for (std::size_t cell = 0; cell < line.Cells.size(); cell++) {
                const Symbol symbol = spin.Reels[line.Cells[cell].Reel].symbols()[line.Cells[cell].Row];
                const bool isWarm = symbol->is(_warm), isHot = symbol->is(_hot);
                warm += isWarm;
                hot += isHot;
                // One bit for each cell of the line, counted from its first, so that the new win
                // can mark just the wilds.
                if (isWarm || isHot) hits |= std::uint64_t{1} << cell;
            }
            if (warm + hot == 0) continue;
            // Fetched anew for each line, since addReelsCombo below may have added a win on the
            // line before.
            const auto wins = spin.reelsCombos();
            const auto win = std::ranges::find(wins, &line, &Combo::Line);
            if (win != wins.end()) {
                // Replaces the 200 of the row and isn't added to it. On the third line three
                // WILD3X pay 1,200. Mixed wilds keep their 200.
                if (hot == line.Cells.size()) win->Factor = _threeHot[i];
                continue;
            }
            Combo& some = spin.addReelsCombo(line);
            some.RuleName = Name;
            // Three wilds win by their row and never get here, so both kinds together mean one of
            // each, and warm - 1 or hot - 1 is 0 or 1, within the two numbers given. WILD2X beside
            // two blanks pays 0.4.
            some.Factor = warm > 0 && hot > 0 ? _oneEach : warm > 0 ? _someWarm[warm - 1] : _someHot[hot - 1];
            some.Hits = hits;
        }
    }

    const Symbol _warm, _hot;
    const std::vector<double> _threeHot, _someWarm, _someHot;
    const double _oneEach;
};

Part* GlowingWilds::make(Rules& rules) const {
    return new GlowingWildsRule(rules, *this);
}

}  // namespace
}  // namespace pyxa
