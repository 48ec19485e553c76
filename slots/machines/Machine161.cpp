/*
 * Multiplies the wins of a spin by a step that depends on how the spins before it ended.
 * StreakLadderRule holds the current step: multiply applies it to the wins, and climb then moves
 * it for the next spin and records it as a LadderClimbed. StreakLadderShow reads that record to
 * light the right plate.
 */
#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/base/Format.h"
#include "engine/ui/Pictures.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/Rules.h"

namespace pyxa {
namespace {

// Each win in a row multiplies the next one more; a loss begins anew. Every bet has a ladder of its own.
struct StreakLadder {
    std::string_view Name = "StreakLadder";
    std::string_view Steps;  // "1 2 5 10 25"

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Twenty lines of sevens and bars. Each win in a row multiplies the next one more.
MACHINE(Machine161, "Snowpeak Streak") {
    look({.Main = "#182464",
          .Accent = "#e0f8ff",
          .Buttons = "#d8285a",
          .InfoButton = "#18907c",
          .BackgroundMain = "#3cf0b0",
          .Symbols = "H7 red7; M7 violet7; L7 blue7; BAR3 snowboard3; BAR2 snowboard2; BAR1 snowboard1",
          .Music = "machine_music_snow",
          .Tunes = ">50 >100"});
    symbols("WILD H7 M7 L7 BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          8 | BLANK:8 BAR2:10 BLANK:5 WILD:5 BLANK:5 BAR3:10 BLANK:8 H7:8 H7:4 H7:8 BLANK:3 BAR2:10 BLANK:5
            BAR1:10 BLANK:3 L7:8 L7:4 L7:8 BLANK:6 M7:5 M7:3 M7:5
          3 | BLANK:5 BAR2:10 BLANK:3 WILD:4 BLANK:3 BAR3:8 BLANK:4 H7:4 H7:2 H7:4 BLANK:7 BAR2:10 BLANK:8
            BAR1:10 BLANK:4 L7:8 L7:4 L7:8 BLANK:8 M7:5 M7:3 M7:5
         16 | BLANK:5 BAR3:15 BLANK:3 WILD:3 BLANK:3 BAR1:10 BLANK:4 H7:3 H7:1 H7:3 BLANK:8 BAR2:12 BLANK:8
            BAR1:12 BLANK:4 L7:6 L7:2 L7:6 BLANK:3 M7:4 M7:2 M7:4
    )");
    lines(20, R"(
        WILD    5    all  WILD
        H7      3    all  WILD H7
        M7      2    all  WILD M7
        L7      2    all  WILD L7
        BAR3    2    all  WILD BAR3
        BAR2    1.5  all  WILD BAR2
        BAR1    1    all  WILD BAR1
        ANYBAR  0.5  all  WILD BAR3 BAR2 BAR1
    )");
    // Wins in a row are multiplied by 1, 2, 5, 10 and 25, and by 25 for as long as the streak goes
    // on.
    add(StreakLadder{.Steps = "1 2 5 10 25"});
    tell("",
         "Every win takes you a step up the ladder beside the reels, which multiplies the wins of your next spin by up "
         "to 25. A spin without a win takes you all the way down again. Each bet has its own ladder.");
    tell("WILD", "Stands for any symbol on a line.");
    returns(0.9387, 0x058f122e734864ae);
}

namespace pyxa {
namespace {

struct LadderClimbed : Decision {
    int Next = 0;  // the step on which the next spin is played

    void members(engine::Members& m) override { m("Next", Next); }
};

// _step always belongs to the spin to come: multiply has to use it before climb changes it, or a
// win would be raised by the step it has only just earned.
class StreakLadderRule : public Deciding<LadderClimbed> {
public:
    StreakLadderRule(Rules& rules, const StreakLadder& options)
        : Deciding(rules, options.Name), Steps(rules.Tables.weightedNumbers(options.Steps).Values) {}

    const std::vector<double> Steps;
    int present() const { return _step; }

    void join(Order& order) override {
        order.at<&StreakLadderRule::multiply>(Step::Factors, *this);
        order.at<&StreakLadderRule::climb>(Step::End, *this);
    }
    // What is kept is the place in Steps, not the factor, so a change to Steps gives a kept number
    // another meaning.
    void keptPerBet(engine::Members& m) override { m("MultiplierIndex", _step); }
    // With five steps _step stays within 0 to 4. This is also what holds a streak on the top step,
    // where climb would go on to 5.
    void check() override { _step = std::clamp(_step, 0, static_cast<int>(Steps.size()) - 1); }
    std::vector<std::string> cheats() const override {
        std::vector<std::string> steps;
        for (double step : Steps) steps.push_back(numberText(step));
        return steps;
    }
    void force(std::string_view step) override {
        // "5" is found at place 2. A number that is not on the ladder gives the place after the
        // last, which check brings back to the top step.
        _step = static_cast<int>(std::ranges::find(Steps, realNumber(step)) - Steps.begin());
        check();
    }

private:
    void multiply(Spin& spin) {
        for (Combo& win : spin.reelsCombos()) win.Factor *= Steps[static_cast<std::size_t>(_step)];
    }
    void climb(Spin& spin) {
        // Any win in the spin counts, however small. The result is clamped before it is recorded,
        // so the show never gets a step without a plate.
        _step = spin.totalFactor() > 0 ? _step + 1 : 0;
        check();
        decide(spin).Next = _step;
    }

    int _step = 0;
};

// The ladder stands beside the reels; the step on which the next spin is played is lit.
class StreakLadderShow : public Show {
public:
    StreakLadderShow(SlotGameController& game, StreakLadderRule& rule) : Show(game, rule), _rule(rule) {
        constexpr Vec2 step{124, 76};
        // The lowest step comes first and the others go up by 76 + 4 = 80: five plates stand at
        // -160, -80, 0, 80 and 160, centred on the reels' middle height. More steps would need
        // another start.
        Vec2 at{-568, -160};
        for (double times : rule.Steps) {
            const std::string text = numberText(times) + "X";
            SceneObject& plate = Skin::addObject(game.object(), text, at, step);
            addPicture(plate, "meter", {{"main", game.Look.Main}});
            Skin::addText(plate, text, {0, 2}, step, Skin::plain(34)).color.a = 0.5F;
            SceneObject& lit = Skin::addObject(plate, "Lit", {}, step + Vec2{6, 6});
            addPicture(lit, "button", {{"main", game.Look.BackgroundMain}});
            Skin::addText(lit, text, {0, 4}, step, Skin::golden(46));
            lit.add<AnimationMachine>("Show: pop 0.4 then Idle; Idle: glow 1.6 loop");
            _lit.emplace_back(lit);
            at.y += step.y + 4;
        }
    }

    // Lights the present step at once, without the sound and the pauses of collect.
    void refresh() override { light(_rule.present()); }
    Routine collect(const Spin& spin) override {
        const int next = _rule.in(spin)->Next;
        // Nothing is heard or awaited when the step stays the same, as after a loss on the lowest
        // step or a win on the highest.
        if (next == _shown) co_return;
        const double pause = next > 0 ? 0.5 : 0;  // after a loss SPIN begins the next game at once
        co_await game().pause(pause);
        light(next);
        game().play(next > 0 ? "multiplier_up" : "multiplier_reset");
        co_await game().pause(pause);
    }

private:
    void light(int step) {
        _shown = step;
        for (std::size_t i = 0; i < _lit.size(); i++) _lit[i]->setActive(static_cast<int>(i) == step);
    }

    const StreakLadderRule& _rule;
    std::vector<Ref<SceneObject>> _lit;  // from the lowest step
    // Matches no step, so the first collect cannot take a plate for lit before light has run.
    int _shown = -1;
};

Part* StreakLadder::make(Rules& rules) const {
    return new Shown<StreakLadderRule, StreakLadderShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
