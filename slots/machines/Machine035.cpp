/*
 * Multiplies line wins by gauges that pass from spin to spin. GaugesRule keeps three numbers for
 * each bet. At Step::Begin it moves them on and notes them in the spin's decision, and at
 * Step::Factors it multiplies the wins by those over the wilds. GaugesShow reads the same decision
 * to write the numbers over the reels, and lights up the ones that counted. The machine adds
 * Gauges, which makes the rule and its show together.
 */
#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "slots/cabinet/CabinetParts.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/FixedDraw.h"

namespace pyxa {
namespace {

// The gauge over each reel tells by how much a wild there multiplies. Before each game their pressure moves on to the
// right, twice as high. Each bet has gauges of its own, as long as the player stays.
struct Gauges {
    std::string_view Name = "Gauges";
    std::string_view Wild;
    std::string_view First;  // what flows into the first one: "2:43 3:44"

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// One line of pipes and valves under three gauges, whose numbers multiply the wins of wilds below them.
MACHINE(Machine035, "Gasworks Gauges") {
    look({.Main = "#3a4a52",
          .Accent = "#ffd27a",
          .Buttons = "#d8602a",
          .InfoButton = "#2a8a8a",
          .Paper = "#f0ece0",
          .BackgroundMain = "#d8c0a0",
          .Symbols =
              "WILD gasflame; VALVE valve; LAMP streetlamp; COAL coal; SEVEN color=#c83a24; BAR3 color=#2a5a6a; BAR2 "
              "color=#2a5a6a; BAR1 color=#2a5a6a",
          .Music = "machine_music_clockwork",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILD SEVEN LAMP VALVE COAL BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          3 | BLANK:21? / BAR1:300 WILD:44 COAL:180 BAR2:240 SEVEN:84 BAR1:270 VALVE:132 BAR3:210 LAMP:96 COAL:144
              BAR2:220
          9 | BLANK:21? / BAR2:260 COAL:168 BAR1:300 VALVE:120 WILD:36 BAR3:210 BAR2:220 LAMP:84 COAL:144 SEVEN:72
              BAR1:270
          5 | BLANK:21? / BAR1:280 VALVE:108 WILD:28 BAR2:260 COAL:156 BAR3:210 SEVEN:60 BAR1:270 COAL:132 LAMP:72
              BAR2:220
    )");
    lines(1, R"(
        WILD     75   all  WILD
        SEVEN    75   all  SEVEN WILD
        LAMP     40   all  LAMP WILD
        VALVE    20   all  VALVE WILD
        COAL     12   all  COAL WILD
        BAR3     10   all  BAR3 WILD
        BAR2     5    all  BAR2 WILD
        BAR1     3    all  BAR1 WILD
        ANY BAR  1    all  BAR3 BAR2 BAR1 WILD
    )");
    // The weights add up to 100, so a 25 flows in about once in a hundred spins. It becomes 50 and
    // then 100 on the next two spins with the same bet.
    add(Gauges{.Wild = "WILD", .First = "2:43 3:44 5:8 10:4 25:1"});
    add(Tips{.Says = "A FLAME IN A WIN MULTIPLIES IT BY THE GAUGE ABOVE"});
    // The stops of 2 WILD show SEVEN WILD WILD: with a 4 on the second and third gauges, the 75
    // for sevens becomes 75 x (4 + 4) = 600.
    presets(
        "WILD: 3 9 5 mega_win, 2 WILD: 9 9 5 mega_win, 1 WILD: 7 1 5, SEVEN: 9 19 13 super_win, LAMP: 17 15 19 "
        "super_win");
    tell("WILD",
         "Stands for any symbol on the line, and multiplies your win by the gauge over its reel. Several gauges add "
         "up. With each spin their numbers move one reel to the right, and double.");
    returns(0.9341, 0x641bb2a68ed75e6b);
}

namespace pyxa {
namespace {

using Pressure = std::vector<int>;  // by reel

// The gauges as they stood for one spin. They stay with it, while those of the bet move on with
// the next.
struct GaugesRead : Decision {
    Pressure Now;

    void members(engine::Members& m) override { m("Now", Now); }
};

class GaugesRule : public Deciding<GaugesRead> {
public:
    GaugesRule(Rules& rules, const Gauges& options)
        : Deciding(rules, options.Name),
          _wild(rules.Tables.symbol(options.Wild)),
          _first(rules, rules.Tables.weightedWords(options.First)) {
        rules.Tables.record(options.Wild);
        testersFix(_first);
    }

    // A bet that is new here starts at 2, 2, 2, even if it is only looked at, so flow has numbers
    // to move on its first spin.
    const Pressure& at(std::int64_t bet) { return _gauges.try_emplace(bet, Pressure{2, 2, 2}).first->second; }

    // Index 1 is the middle of the window, where the one line runs; a wild above or below it does
    // not count.
    bool isWild(const SpunReel& reel) const { return reel.symbols()[1]->is(_wild); }

    void join(Order& order) override {
        // flow has to come before multiply, which reads the decision that flow makes for the spin.
        order.at<&GaugesRule::flow>(Step::Begin, *this);
        order.at<&GaugesRule::multiply>(Step::Factors, *this);
    }

private:
    void flow(Spin& spin) {
        const Pressure before = at(spin.Bet);
        // From 2, 2, 2 a drawn 5 gives 5, 4, 4, and a 3 after it gives 3, 10, 8. The last number
        // drops out each time, so a drawn one doubles twice at most.
        decide(spin).Now = _gauges[spin.Bet] = {wholeNumber(_first.draw()), 2 * before[0], 2 * before[1]};
    }
    void multiply(Spin& spin) {
        for (Combo& win : spin.reelsCombos()) {
            int sum = 0;
            for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
                // Gauges are added, not multiplied with each other: 3, 10, 8 with wilds on the
                // outer reels make 11.
                if (isWild(spin.Reels[reel])) sum += in(spin)->Now[reel];
            }
            // Without a wild the sum is 0, which would wipe out the win.
            if (sum > 0) win.Factor *= sum;
        }
    }

    const Symbol _wild;
    FixedDraw<std::string_view> _first;
    std::map<std::int64_t, Pressure> _gauges;  // by bet
};

// The gauges of a win's wilds shine.
class GaugesShow : public Show {
public:
    GaugesShow(SlotGameController& game, GaugesRule& rule) : Show(game, rule), _rule(rule) {
        constexpr Vec2 size{54, 30};
        // Lights and texts are added from left to right, so that their index is that of the reel.
        for (float x : {-190.0F, 0.0F, 190.0F}) {
            const Vec2 at{x, 205};
            SceneObject& light = addReelLight(game.object(), "GaugeLight",
                                              {at.x - size.x / 2, at.y - size.y / 2, size.x, size.y}, game.Look.Accent);
            light.add<AnimationMachine>("Idle: glow 1 loop");
            light.setActive(false);
            _lights.emplace_back(light);
            Label& text = Skin::addText(game.object(), "", at, size, Skin::plain(24));
            text.object().add<AnimationMachine>("Idle loop; Flow: pop 0.4 then Idle; Win: cheer 1 loop");
            _texts.emplace_back(text);
        }
    }
    void refresh() override {
        if (game().hasNewBet()) breakOff();  // each bet has a pressure of its own, which has won nothing yet
        write(_rule.at(game().bet()));
    }
    Routine begin(const Spin& spin) override {
        // breakOff triggers Idle on the texts, so it comes before Flow and not after it.
        breakOff();
        write(_rule.in(spin)->Now);
        for (const auto& text : _texts) text->object().get<AnimationMachine>()->trigger("Flow");
        co_return;
    }
    Routine settle(const Spin& spin) override {
        for (std::size_t reel = 0; reel < _texts.size(); reel++) {
            // The same test as in multiply, so the gauges that shine are those that were added up.
            if (spin.lineWin() > 0 && _rule.isWild(spin.Reels[reel])) light(reel, true);
        }
        co_return;
    }
    void breakOff() override {
        for (std::size_t reel = 0; reel < _texts.size(); reel++) light(reel, false);
    }

private:
    // High pressure is golden.
    void write(const Pressure& pressure) {
        for (std::size_t reel = 0; reel < _texts.size(); reel++) {
            _texts[reel]->setText(std::to_string(pressure[reel]) + "X");
            // A 5 turns golden on the second reel as 10, a 3 on the third as 12, while a 2 gets no
            // further than 8 and stays plain.
            _texts[reel]->color = pressure[reel] >= 10 ? Color::hex(0xffc83a) : Color{};
        }
    }

    void light(std::size_t reel, bool isOn) {
        _lights[reel]->setActive(isOn);
        _texts[reel]->object().get<AnimationMachine>()->trigger(isOn ? "Win" : "Idle");
    }

    GaugesRule& _rule;
    std::vector<Ref<Label>> _texts;
    std::vector<Ref<SceneObject>> _lights;  // around them
};

Part* Gauges::make(Rules& rules) const {
    return new Shown<GaugesRule, GaugesShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
