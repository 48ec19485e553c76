/*
 * Describes a machine of three reels and one line, and a part of its own that lights the frame for
 * some spins and then pays jackpots for the middle row. LitFrame holds the options, from which
 * make creates a rule and a show. The rule decides on the light as the spin begins and looks for a
 * jackpot once the features are due. The show reads the same decision to switch the lights.
 */
#include "core/ui/Skin.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// One spin in so many is played in a lit frame. Then the middle row may win a jackpot besides.
struct LitFrame {
    std::string_view Name = "LitFrame";
    // The machine below leaves this as it is, so one spin in ten is lit. It has to be at least 1,
    // as it is the bound of a random draw.
    int OnceIn = 10;
    std::string_view Jackpots;  // the best first, with the symbols that all of the row must be: "MEGA WILD"

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// One line of masterpieces. While the golden frame shines, the best of them are worth jackpots.
MACHINE(Machine166, "Picture Framer") {
    look({.Main = "#5a2a3a",
          .Accent = "#ffd870",
          .Buttons = "#2a6a5a",
          .InfoButton = "#b8862a",
          .Paper = "#f6f0e4",
          .BackgroundMain = "#e0d0c0",
          .Symbols = "WILD palette; H7 seven color=#b8283a; M7 seven color=#2a5a9a; LADY lady; STILL stilllife; BAR3 "
                     "color=#5a2a3a; BAR2 color=#8a5a1a; BAR1 color=#2a5a4a",
          .Music = "machine_music_blossom",
          .Tunes = "10"});
    oldTimer();
    symbols("WILD H7 M7 LADY STILL BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          5 | BLANK:33? / BAR1:210 M7:100 WILD:64 BAR2:180 STILL:130 H7:80 BAR3:150 LADY:90 BAR1:200 BAR2:170 STILL:120
          9 | BLANK:33? / BAR2:190 STILL:130 BAR1:210 H7:70 WILD:58 BAR3:150 M7:90 BAR1:200 LADY:80 BAR2:170 STILL:120
          15 | BLANK:33? / BAR1:210 LADY:70 BAR3:150 BAR2:180 STILL:120 BAR1:200 M7:80 WILD:52 STILL:110 BAR2:170 H7:60
    )");
    lines(1, R"(
        WILD     250  all  WILD
        H7       100  all  H7 WILD
        LADY     60   all  LADY WILD
        M7       50   all  M7 WILD
        STILL    25   all  STILL WILD
        BAR3     20   all  BAR3 WILD
        ANY 7    15   all  H7 M7 WILD
        BAR2     10   all  BAR2 WILD
        BAR1     6    all  BAR1 WILD
        ANY BAR  2    all  BAR3 BAR2 BAR1 WILD
    )");
    add(Jackpots{.Tiers = "MINI 15, MINOR 50, MAJOR 100, GRAND 500, MEGA 1000"});
    // The first row that fits wins, so the order counts. Three palettes fit MEGA but also the rows
    // of MINOR and MINI that allow WILD. Three H7 fit GRAND before they reach MINOR, while two H7
    // and a palette get MINOR. Each name has to be one of the Tiers above, where win looks up its
    // worth.
    add(LitFrame{.Jackpots = R"(
        MEGA   WILD
        GRAND  H7
        GRAND  M7
        MAJOR  BAR1
        MAJOR  BAR2
        MAJOR  BAR3
        MINOR  H7 WILD
        MINOR  M7 WILD
        MINI   BAR1 WILD
        MINI   BAR2 WILD
        MINI   BAR3 WILD
    )"});
    add(Tips{.Says = "IN A LIT FRAME, THREE EQUAL BARS OR SEVENS WIN A JACKPOT"});
    // WILD and MEGA have the same stops, with palettes on all three reels. They differ in the
    // light, which LitFrame=lit asks for by the part's Name and one of its cheats.
    presets(
        "WILD: 5 9 15 mega_win, H7: 11 7 21 super_win, M7: 3 13 13 super_win, BAR WILD: 1 5 15 big_win, "
        "MEGA: 5 9 15 LitFrame=lit");
    tell("WILD",
         "The palette stands for any symbol on the line. Now and then the frame shines for one spin, in which three "
         "palettes win the Mega Jackpot.");
    tell("H7 M7",
         "While the frame shines, three sevens of one colour win the Grand Jackpot, and with palettes the Minor.");
    tell("BAR1 BAR2 BAR3", "Three bars of one kind win the Major Jackpot then, and with palettes the Mini.");
    returns(0.9315, 0x6dc445bac93ca827);
}

namespace pyxa {
namespace {

// Made for every spin, lit or not, so that win and the show can read it without a test for null.
struct FrameLit : Decision {
    bool IsLit = false;

    void members(engine::Members& m) override { m("IsLit", IsLit); }
};

class LitFrameRule : public Deciding<FrameLit> {
public:
    LitFrameRule(Rules& rules, const LitFrame& options) : Deciding(rules, options.Name), _onceIn(options.OnceIn) {
        rules.Tables.record(options.OnceIn);
        rules.Tables.record(options.Jackpots);
        // The text starts and ends with a line break, and the empty rows from these are skipped.
        // In other rows the first word is the jackpot and the rest its symbols: "MINOR  H7 WILD"
        // gives MINOR with H7 and WILD.
        for (std::string_view row : split(options.Jackpots, "\n")) {
            const auto [jackpot, symbols] = divide(trim(row), ' ');
            if (!jackpot.empty()) _jackpots.push_back({jackpot, rules.Tables.symbols(symbols)});
        }
    }

    void join(Order& order) override {
        // The light is settled at the first of the two steps, so that the show can switch it on as
        // the reels start. The jackpot has to wait until their stops are known.
        order.at<&LitFrameRule::light>(Step::Begin, *this);
        order.at<&LitFrameRule::win>(Step::Features, *this);
    }
    std::vector<std::string> cheats() const override { return {"rnd", "lit"}; }
    // Stays in force for the spins that follow. Another text, such as "rnd", leaves the light to
    // the draw again.
    void force(std::string_view text) override { _isAlwaysLit = text == "lit"; }

private:
    struct Row {
        // Points into the text of the options, which is a literal in the machine and so outlives
        // the rule.
        std::string_view Jackpot;
        std::vector<Symbol> Symbols;
    };

    void light(Spin& spin) {
        // With 10 the draw gives 0 to 9, and 0 lights the frame. It is made even if a tester has
        // fixed the light, so a spin uses as many random numbers either way.
        const bool isDrawn = _rules.Randomizer.below(static_cast<std::uint32_t>(_onceIn)) == 0;
        decide(spin).IsLit = isDrawn || _isAlwaysLit;
    }
    void win(Spin& spin) {
        if (!in(spin)->IsLit) return;
        const auto won = std::ranges::find_if(_jackpots, [&](const Row& row) {
            return std::ranges::all_of(spin.Reels,
                                       [&](const SpunReel& reel) { return reel.symbols()[1]->isAnyOf(row.Symbols); });
        });
        // Paid besides what the line wins. A lit spin that fits no row gets nothing from here.
        if (won != _jackpots.end()) spin.pay(won->Jackpot, *_rules.worth(won->Jackpot));
    }

    const int _onceIn;
    std::vector<Row> _jackpots;
    bool _isAlwaysLit = false;
};

class LitFrameShow : public Show {
public:
    LitFrameShow(SlotGameController& game, const LitFrameRule& rule) : Show(game, rule), _rule(rule) {
        _lights = addPromisingLights(game);
    }

    // Nobody should raise the bet for a light that is over.
    void refresh() override {
        if (game().hasNewBet()) light(false);
    }
    Routine begin(const Spin& spin) override {
        const bool isLit = _rule.in(spin)->IsLit;
        if (isLit) game().play("gold_reel");
        // Called for unlit spins too, which puts out the light of the spin before. Until then the
        // frame shines on over its result, unless the bet changes.
        light(isLit);
        co_return;
    }
    // A spin that is broken off may have lit the frame already, and its light must not stay for a
    // result that doesn't come.
    void breakOff() override { light(false); }

private:
    void light(bool isOn) {
        for (const auto& light : _lights) light->setActive(isOn);
    }

    const LitFrameRule& _rule;
    std::vector<Ref<SceneObject>> _lights;
};

// Shown makes the rule from these options and hands it to the show, so both work on the same
// decisions.
Part* LitFrame::make(Rules& rules) const {
    return new Shown<LitFrameRule, LitFrameShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
