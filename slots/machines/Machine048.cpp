/*
 * Builds a one-line machine together with a rule and a show of its own. The Gong options make a
 * GongRule, which draws a number for each spin, notes it as a decision and multiplies the wins by
 * it. GongShow later reads that decision from the spin and lets lanterns rise before the usual
 * show of the multiplier. The decision is all that passes from rule to show, so the show never
 * draws anything itself.
 */
#include "core/ui/Skin.h"
#include "engine/base/Format.h"
#include "engine/ui/ParticlesView.h"
#include "slots/engine/game/SlotGameController.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/parts/TimesShow.h"
#include "slots/engine/rules/FixedDraw.h"

namespace pyxa {
namespace {

// The ferryman sounds his gong over some of the wins, and multiplies them by luck.
struct Gong {
    std::string_view Name = "Gong";
    std::string_view Times;  // "1:45 2:5"

    // Defined at the end, since GongRule must be a complete type before it can be created.
    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// One line across the river. One win in four is multiplied by the gong.
MACHINE(Machine048, "Ferryman's Gong") {
    look({.Main = "#2a5a4a",
          .Accent = "#ffe0a8",
          .Buttons = "#b8442c",
          .InfoButton = "#2a6a9a",
          .Paper = "#f2ead2",
          .BackgroundMain = "#b8e0e8",
          .Symbols = "WILD gong; FERRY ferry; SEVEN color=#b8342c; LANTERN lantern; OAR oars; HERON heron; BAR3 "
                     "color=#2a5a4a; BAR2 color=#2a5a4a; BAR1 color=#2a5a4a",
          .Music = "machine_music_sea",
          .Tunes = "10"});
    oldTimer();
    symbols("WILD FERRY SEVEN LANTERN OAR HERON BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          3 | BLANK:21? / BAR1:300 WILD:60 OAR:188 BAR2:240 FERRY:94 HERON:176 BAR3:210 LANTERN:136 BAR1:270 SEVEN:108
              BAR2:220
          7 | BLANK:21? / BAR2:260 HERON:176 BAR1:300 WILD:54 BAR3:200 LANTERN:122 BAR2:220 SEVEN:94 OAR:176 BAR1:270
              FERRY:80
          5 | BLANK:21? / BAR1:280 OAR:162 BAR2:260 LANTERN:108 WILD:46 BAR3:210 HERON:162 SEVEN:80 BAR1:270 FERRY:68
              BAR2:220
    )");
    lines(1, R"(
        WILD     1000 all  WILD
        FERRY    300  all  FERRY WILD
        SEVEN    150  all  SEVEN WILD
        LANTERN  75   all  LANTERN WILD
        OAR      40   all  OAR WILD
        HERON    25   all  HERON WILD
        BAR3     10   all  BAR3 WILD
        BAR2     5    all  BAR2 WILD
        BAR1     3    all  BAR1 WILD
        ANY BAR  1    all  BAR3 BAR2 BAR1 WILD
    )");
    // The weights add up to 60 and 1 has 45 of them, so 15 spins in 60 get a real multiplier. The
    // average is 99 / 60 = 1.65, and the return of 0.9330 includes it: the line pays alone give
    // about 0.565.
    add(Gong{.Times = "1:45 2:5 3:4 4:3 5:2 10:1"});
    presets("WILD: 3 7 9 mega_win, FERRY: 9 21 19 mega_win, SEVEN: 19 15 15 super_win, OAR: 5 17 3 big_win");
    tell("WILD", "Stands for any symbol on the line. When the gong sounds over a win, it pays 2 to 10 times as much.");
    returns(0.9330, 0x44b7730ffe2196dc);
}

namespace pyxa {
namespace {

// First lanterns rise from the river: red ones for a little more, golden ones for much more.
class GongShow : public TimesShow {
public:
    GongShow(SlotGameController& game, const Deciding<WinsMultiplied>& rule) : TimesShow(game, rule), _rule(rule) {
        SceneObject& river = Skin::addObject(game.object(), "River", {0, -330}, {1000, 40});
        river.add<Canvas>(70);
        river.add<ParticlesView>();
        _lanterns = river.add<Particles>(ParticleEffect{
            .picture = "Machine048/light",
            .rate = 16,
            .seconds = 1.8F,
            .life = {2, 2.8F},
            .speed = {180, 340},
            .spread = 10,
            .size = {50, 90},
            .fillsArea = true,
        });
    }

    // Runs once the result is known and only displays it; the wins were already multiplied in
    // GongRule::multiply.
    Routine settle(const Spin& spin) override {
        const WinsMultiplied* multiplied = _rule.in(spin);
        // The rule decides without asking whether anything was won, so a losing spin can carry a
        // multiplier too. The second test keeps the lanterns away from it.
        if (multiplied && spin.lineWin() > 0) {
            // 2X and 3X are red, 4X and above golden. The colors are set before each play because
            // the same particles serve all spins.
            _lanterns->effect.colors = {Color::hex(multiplied->Times < 4 ? 0xff6a58 : 0xffd24d)};
            _lanterns->play();
            game().play("win_preview");
            // A little longer than the 1.8 seconds for which lanterns are released, so that the
            // burst follows the last of them.
            co_await game().pause(2);
            game().play("win_burst");
        }
        // Awaited with or without lanterns, as the base show has its own part in settling a spin.
        co_await TimesShow::settle(spin);
    }

private:
    const Deciding<WinsMultiplied>& _rule;
    Ref<Particles> _lanterns;
};

class GongRule : public Deciding<WinsMultiplied> {
public:
    GongRule(Rules& rules, const Gong& options)
        : Deciding(rules, options.Name), _times(rules, rules.Tables.weightedNumbers(options.Times)) {
        testersFix(_times);
    }

    // The step has to come after the winning combos are found, or multiply would loop over
    // nothing.
    void join(Order& order) override { order.at<&GongRule::multiply>(Step::Factors, *this); }
    void show(SlotGameController& game) override { game.addShow<GongShow>(*this); }

private:
    void multiply(Spin& spin) {
        const double times = _times.draw();
        // A 1 leaves no decision behind, which is how the show knows that the gong stayed silent.
        if (times == 1) return;
        decide(spin).Times = times;
        // Multiplies the factor instead of setting it, so one that a combo already has is kept: a
        // factor of 1 becomes 5 with a draw of 5.
        for (Combo& win : spin.reelsCombos()) win.Factor *= times;
    }

    FixedDraw<double> _times;
};

Part* Gong::make(Rules& rules) const {
    return new GongRule(rules, *this);
}

}  // namespace
}  // namespace pyxa
