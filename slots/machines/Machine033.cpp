/*
 * Sets up a one-line slot with three reels and the rule that makes sure its free spins win. A
 * HAMMER on the line starts up to five tries, in which HeldRespins keeps it in place while the
 * other reels are drawn again. SureWinRule looks up the FreeSpins part when it joins the order of
 * steps. At Step::Stops it redraws a losing last try, and at Step::Modes it gives up the tries
 * left after a win.
 */
#include "slots/engine/parts/FreeSpinsRule.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// The first free spin that wins ends them, and the last one wins for sure.
struct SureWin {
    std::string_view Name = "SureWin";

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// One line of pots and pans. Where the tinker's hammer stops on the middle reel, the other two turn again until they
// win.
MACHINE(Machine033, "Tinker's Second Try") {
    look(
        {.Main = "#4a2c14",
         .Accent = "#ffd0a0",
         .Buttons = "#3a7a5c",
         .InfoButton = "#a8502a",
         .Paper = "#efe0c4",
         .BackgroundMain = "#ffd890",
         .Symbols =
             "HAMMER hammer; WILD wild color=#b8602c; KETTLE kettle; PAN pan; SEVEN color=#2c6a5c; BAR3 color=#7a3a1c; "
             "BAR2 color=#7a3a1c; BAR1 color=#7a3a1c",
         .Music = "machine_music_clockwork",
         .Tunes = "5 15"});
    oldTimer();
    symbols("WILD HAMMER* SEVEN KETTLE PAN BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          3 | BLANK:63? / BAR1:260+ WILD:40 BAR2:170 KETTLE:100 BAR1:237+ SEVEN:60 BAR3:150 PAN:130 BAR2:160 BAR1:213+
              PAN:110
          3 | BLANK:63? / BAR2:180 HAMMER:90 BAR1:260+ SEVEN:60 BAR3:150 PAN:130 BAR1:237+ KETTLE:80 BAR2:170 WILD:36
              BAR1:213+
          3 | BLANK:63? / BAR1:262+ WILD:34 BAR3:160 PAN:110 BAR2:190 KETTLE:70 BAR1:238+ BAR2:180 SEVEN:50 BAR1:190+
              PAN:100
    )");
    // WILD HAMMER WILD misses the first row, which takes wilds alone, but fits the rows below, of
    // which SEVEN with 100 is the highest.
    lines(1, R"(
        WILD     500  all  WILD
        SEVEN    100   all  SEVEN WILD HAMMER
        KETTLE   60   all  KETTLE WILD HAMMER
        PAN      30   all  PAN WILD HAMMER
        BAR3     20   all  BAR3 WILD HAMMER
        BAR2     12   all  BAR2 WILD HAMMER
        BAR1     5.6  all  BAR1 WILD HAMMER
        ANY BAR  2.4  all  BAR3 BAR2 BAR1 WILD HAMMER
    )");
    add(FreeSpins{.When = "any=1 HAMMER on line", .Count = "5", .More = "none", .Title = "MORE TRIES"});
    add(SureWin{});
    add(HeldRespins{.Symbols = "HAMMER", .In = "FreeSpins"});
    add(Tips{.Says = "A HAMMER ON THE LINE WINS MORE TRIES"});
    // Stops count from 0, with a blank before each symbol: stop 3 of the middle reel is its second
    // symbol, the HAMMER.
    presets("HAMMER: 0 3 0, SEVEN: 11 7 17 super_win, KETTLE: 7 15 11 big_win");
    tell("WILD", "Stands for any symbol on the line.");
    tell("HAMMER",
         "Stands for any symbol on the line but the wild. It stays there while the other reels turn again until they "
         "win: they have up to 5 tries, and the last one wins for sure.");
    returns(0.9346, 0xfdf3fb2da689c048);
}

namespace pyxa {
namespace {

class SureWinRule : public Part {
public:
    SureWinRule(Rules& rules, const SureWin& options) : Part(rules, options.Name) { rules.Tables.record("until win"); }

    void join(Order& order) override {
        _tries = &_rules.part<FreeSpinsRule>("FreeSpins");
        order.at<&SureWinRule::winAtLast>(Step::Stops, *this);
        order.at<&SureWinRule::end>(Step::Modes, *this);
    }

private:
    void winAtLast(Spin& spin) {
        // Acts on the last try alone, when leftAfterThis() is 0. Forced stops stay as they are,
        // even if they lose.
        if (!_rules.isPlaying(*_tries) || _tries->leftAfterThis() > 0 || spin.IsForced) return;
        // Drawing anew until the line wins keeps the proportions between the winning results. With
        // a HAMMER held in the middle, two sevens or any two bars beside it end the loop. If every
        // reel were held, or no free one could win, it would run forever.
        while (_rules.lineWinOf(spin) == 0) {
            for (SpunReel& reel : spin.Reels) {
                if (!reel.IsHeld) reel.stopAt(_rules.draw(reel.reel().Weights));
            }
        }
    }
    void end(Spin& spin) {
        // A win on the second of five tries drops the three others.
        if (spin.Modes.back().Part == _tries->Number && spin.lineWin() > 0) _tries->giveUp(spin);
    }

    FreeSpinsRule* _tries = nullptr;
};

Part* SureWin::make(Rules& rules) const {
    return new SureWinRule(rules, *this);
}

}  // namespace
}  // namespace pyxa
