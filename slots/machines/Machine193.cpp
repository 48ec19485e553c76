/*
 * Sets up a one-line machine together with its dice, which are split into a rule and a show.
 * DiceRule looks at a spin that has won, draws two dice and a sign, stores them with the spin as a
 * DiceThrown and multiplies the wins. DiceShow later reads that decision and plays it out, so it
 * has no say in the result. Without a stored decision its settle does nothing. Dice carries the
 * options, and its make joins both classes.
 */
#include "core/ui/Skin.h"
#include "engine/base/Random.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Pictures.h"
#include "slots/engine/dress/RisingSound.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/kit/SymbolLook.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/FixedDraw.h"

namespace pyxa {
namespace {

// Such a wild in the middle row throws two dice after a win. Added or multiplied, they multiply it.
struct Dice {
    std::string_view Name = "Dice";
    std::string_view Wild;
    std::string_view Faces;  // symbols, from one to six

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// One line on a carver's bench. The wild die throws two more, which multiply what it has won.
MACHINE(Machine193, "Dice Carver's Den") {
    look({.Main = "#5a3418",
          .Accent = "#ffe8b8",
          .Buttons = "#2a6a8a",
          .InfoButton = "#a83a2a",
          .Paper = "#f6ecd6",
          .BackgroundMain = "#c89a68",
          .Symbols = "WILDD wilddie; MALLET mallet; CUP dicecup; CHISEL chisel; SEVEN color=#b8342a; BAR2 "
                     "color=#5a3418; BAR1 color=#5a3418; D1 die1; D2 die2; D3 die3; D4 die4; D5 die5; D6 die6",
          .Music = "machine_music_clockwork",
          .Tunes = "5 25"});
    oldTimer();
    // D1 to D6 lie on no reel. They are declared so that Dice can look them up as the faces it
    // draws.
    symbols("WILDD SEVEN CUP MALLET CHISEL BAR2 BAR1 BLANK D1 D2 D3 D4 D5 D6");
    reels(R"(
          5 | BLANK:20? / BAR1:230 CHISEL:150 WILDD:70 BAR2:190 MALLET:120 BAR1:210 SEVEN:70 CHISEL:140 BAR2:180 CUP:100
          3 | BLANK:20? / CHISEL:150 BAR1:220 MALLET:110 WILDD:64 BAR2:190 CUP:90 BAR1:200 BAR2:170 SEVEN:60 CHISEL:130
          7 | BLANK:20? / BAR2:180 CUP:80 BAR1:220 CHISEL:130 SEVEN:56 BAR2:170 MALLET:100 BAR1:190 WILDD:56 CHISEL:120
    )");
    lines(1, R"(
        WILDD    60   all  WILDD
        SEVEN    30   all  SEVEN WILDD
        CUP      12   all  CUP WILDD
        MALLET   8    all  MALLET WILDD
        CHISEL   5    all  CHISEL WILDD
        BAR2     2    all  BAR2 WILDD
        BAR1     1    all  BAR1 WILDD
        ANY BAR  0.5  all  BAR2 BAR1 WILDD
    )");
    add(Dice{.Wild = "WILDD", .Faces = "D1 D2 D3 D4 D5 D6"});
    // 1 DIE stops on WILDD BAR2 BAR2, worth 2, which the throw turns into 4 to 72. SEVEN and CUP
    // have no wild die on the line and are not multiplied.
    presets("3 DICE: 5 7 17 mega_win, 1 DIE: 5 15 1 big_win, SEVEN: 13 17 9 super_win, CUP: 19 11 3 big_win");
    tell("WILDD",
         "Stands for any symbol on the line. If it helps to win, two dice are thrown. They are added or multiplied, "
         "and your win is paid as many times: 2 to 36.");
    returns(0.9283, 0xbab3e2ef81914e43);
}

namespace pyxa {
namespace {

struct DiceThrown : Decision {
    int First = 1, Second = 1;
    bool AreAdded = true;
    // Worked out from the stored fields each time, so the prize and the number shown cannot
    // differ.
    int times() const { return AreAdded ? First + Second : First * Second; }

    void members(engine::Members& m) override { m("First", First)("Second", Second)("AreAdded", AreAdded); }
};

class DiceRule : public Deciding<DiceThrown> {
public:
    DiceRule(Rules& rules, const Dice& options)
        : Deciding(rules, options.Name),
          Faces(rules.Tables.symbols(options.Faces)),
          _wild(rules.Tables.symbol(options.Wild)),
          _fixed(rules),
          _fixedSign(rules) {
        rules.Tables.record(options.Wild);
    }

    const std::vector<Symbol> Faces;

    void join(Order& order) override { order.at<&DiceRule::roll>(Step::Factors, *this); }
    std::vector<std::string> cheats() const override { return {"rnd", "1 1 +", "6 6 +", "6 6 x"}; }
    // In "6 6 x" the numbers go to the dice and the last word to the sign. Without a space, as in
    // "rnd", npos + 1 wraps round to 0 and the last word is the whole text.
    void force(std::string_view dice) override {
        const std::string last(dice.substr(dice.find_last_of(' ') + 1));
        _fixed.fix(dice, split("1 2 3 4 5 6"), {"+", "x"});
        _fixedSign.fix(last, split("+ x"), {last});  // "3 5" leaves it to chance
    }

private:
    void roll(Spin& spin) {
        // Each prize row needs all three symbols of the line, so a wild die in the middle row of a
        // winning spin has helped to win. A row for fewer symbols would break this.
        const auto showsWild = [this](const SpunReel& reel) { return reel.symbols()[1]->is(_wild); };
        if (spin.reelsCombos().empty() || std::ranges::none_of(spin.Reels, showsWild)) return;
        DiceThrown& thrown = decide(spin);
        // The random number is drawn as an argument, so it is used up even if a fixed one replaces
        // it. Both count from 0, hence the + 1.
        thrown.First = static_cast<int>(_fixed.next(_rules.Randomizer.below(6))) + 1;
        thrown.Second = static_cast<int>(_fixed.next(_rules.Randomizer.below(6))) + 1;
        // Two ones multiplied would leave the win unchanged, so they are added whatever the sign.
        // The least is thus 2, the most 6 × 6 = 36.
        thrown.AreAdded = _fixedSign.next(_rules.Randomizer.below(2)) == 0 || thrown.First * thrown.Second == 1;
        for (Combo& win : spin.reelsCombos()) win.Factor *= thrown.times();
    }

    const Symbol _wild;
    FixedOrder _fixed, _fixedSign;
};

// The dice lie on the bench beside the machine.
class DiceShow : public Show {
public:
    DiceShow(SlotGameController& game, const DiceRule& rule) : Show(game, rule), _rule(rule) {
        for (std::size_t i = 0; i < _dice.size(); i++) {
            const Vec2 at{-500, i == 0 ? 110.0F : -70.0F};
            SceneObject& die = Skin::addObject(game.object(), "Die", at, {size, size});
            _dice[i] = addPicture(die, "symbol", {{"role", "seven"}});
            turn(i, 1);
        }
        _text = Skin::addText(game.object(), "", {-500, 20}, {180, 60}, Skin::golden(56));
    }

    // Nobody should raise the bet for what the dice have multiplied.
    void refresh() override {
        if (game().hasNewBet()) breakOff();
    }
    Routine begin(const Spin&) override {
        _text->setText("");
        co_return;
    }
    Routine settle(const Spin& spin) override {
        const DiceThrown* thrown = _rule.in(spin);
        if (!thrown) co_return;
        // There is a first win to point at, because the rule stores no decision for a spin without
        // wins.
        co_await game().showTrigger(&spin.reelsCombos().front(), "bonus_trigger");  // what they are thrown for
        constexpr int tumbles = 14;
        game().Music->begin("bonus_music");
        game().play("wheel_spin");
        for (int i = 0; i < tumbles; i++) {
            // These faces come from the show's own random source, so the tumbling takes no numbers
            // from the rule.
            for (std::size_t die = 0; die < _dice.size(); die++) turn(die, static_cast<int>(_random.below(6)) + 1);
            _text->setText(i % 2 == 0 ? "+" : "×");
            co_await seconds(0.1);
        }
        turn(0, thrown->First);
        turn(1, thrown->Second);
        _text->setText(thrown->AreAdded ? "+" : "×");
        co_await game().pause(0.7);
        // Whole division: 2 to 9 give 0, and 36 gives 3.
        playRising(game(), "multiplier_up", thrown->times() / 10);  // the more, the higher
        _text->setText(std::to_string(thrown->times()) + "X");
        co_await game().pause(0.8);
        game().Music->end();
    }
    void breakOff() override { _text->setText(""); }

private:
    static constexpr float size = 100;

    void turn(std::size_t die, int face) {
        // Faces count from 1, their places in the list from 0. With fewer than six faces listed,
        // at() would throw for the higher ones.
        const SymbolLook look(*_rule.Faces.at(static_cast<std::size_t>(face - 1)), game().Look.Symbols);
        _dice[die]->setPicture(look.picture({size, size}));
    }

    const DiceRule& _rule;
    std::array<Ref<Image>, 2> _dice;
    Ref<Label> _text;
    Random _random;
};

// Defined down here because the rule and the show must be complete types before they can be
// joined.
Part* Dice::make(Rules& rules) const {
    return new Shown<DiceRule, DiceShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
