/*
 * Sets up a one-line slot whose wilds get a multiplier drawn for them, and adds a show that
 * reveals these numbers after a win. The strips hold plain WILD places, DrawnSymbols settles what
 * each stands for, and the line pays by the drawn symbol. RocketNumbers changes nothing in the
 * result: its rule only knows which symbols are rockets and adds the show. The show restores the
 * plain strips as a spin begins and, once it settles with a line win, swaps in the drawn symbols
 * one reel after another.
 */
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// Rockets land without their numbers. Those of a win tell them one after another.
struct RocketNumbers {
    std::string_view Name = "RocketNumbers";

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// One line of fireworks in the making. Each rocket draws by how much it multiplies.
MACHINE(Machine010, "Rocket Maker's Shed") {
    look({.Main = "#3a2464",
          .Accent = "#ffd86a",
          .Buttons = "#d83a5a",
          .InfoButton = "#2a7ac8",
          .Paper = "#f6f0e0",
          .BackgroundMain = "#8a6ad8",
          .Symbols =
              "WILD rocket; WILD2X rocket name=2X color=#2a7ac8; WILD3X rocket name=3X color=#a83ab0; WILD5X rocket "
              "name=5X color=#e0702a; WHEEL firewheel; SEVEN color=#c8284a; STAR color=#d89a1c; FUSE fuse; BAR3 "
              "color=#3a2464; BAR2 color=#3a2464; BAR1 color=#3a2464",
          .Music = "machine_music_neon",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILD WILD2X=2 WILD3X=3 WILD5X=5 WHEEL SEVEN STAR FUSE BAR3 BAR2 BAR1 BLANK");
    group("ROCKETS", "WILD2X WILD3X WILD5X");
    reels(R"(
          3 | BLANK:35? / BAR1:300 WILD:54 BAR2:240 STAR:148 BAR1:280 SEVEN:94 FUSE:188 BAR3:210 WHEEL:80 BAR2:220
              FUSE:162
          5 | BLANK:35? / BAR2:260 FUSE:188 WILD:48 BAR1:300 STAR:136 BAR3:200 SEVEN:86 BAR2:240 FUSE:162 WHEEL:72
              BAR1:280
          7 | BLANK:35? / BAR1:300 STAR:122 BAR2:260 WILD:44 FUSE:176 BAR3:200 SEVEN:76 BAR1:280 WHEEL:62 FUSE:148
              BAR2:240
    )");
    // WILD itself has no row here; the rows count on the drawn symbols of the group. A seven with
    // a 3X and a 5X pays 150 x 15 = 2250.
    lines(1, R"(
        ROCKETS  120  all  ROCKETS
        WHEEL    250  all  WHEEL ROCKETS
        SEVEN    150  all  SEVEN ROCKETS
        STAR     60   all  STAR ROCKETS
        FUSE     25   all  FUSE ROCKETS
        BAR3     10   all  BAR3 ROCKETS
        BAR2     5    all  BAR2 ROCKETS
        BAR1     3    all  BAR1 ROCKETS
        ANY BAR  1    all  BAR3 BAR2 BAR1 ROCKETS
    )");
    symbolsMultiply();
    // The weights add up to 50: 2X comes in 44% of the draws, 3X in 40% and 5X in 16%.
    add(DrawnSymbols{.Places = "WILD", .Draws = "WILD2X:22 WILD3X:20 WILD5X:8"});
    add(RocketNumbers{});
    presets("WILD: 3 5 7 mega_win, WHEEL: 17 19 17 mega_win, SEVEN: 11 13 13 super_win, 2 WILD: 3 9 7 mega_win");
    tell("WILD2X WILD3X WILD5X", "Rockets stand for any symbol on the line and multiply your win by their numbers.");
    returns(0.9341, 0x2651d95eb060dfe1);
}

namespace pyxa {
namespace {

class RocketNumbersRule : public Part {
public:
    using Part::Part;

    // Needs the group ROCKETS to be declared by the machine. Its order is also the order in which
    // the numbers rush past.
    const std::vector<Symbol> Numbers = _rules.Tables.symbols("ROCKETS");
    bool isRocket(Symbol symbol) const { return std::ranges::find(Numbers, symbol) != Numbers.end(); }

    // Takes no step in working out a spin, so the part can't alter what is paid.
    void join(Order&) override {}
    void show(SlotGameController& game) override;
};

class RocketNumbersShow : public Show {
public:
    RocketNumbersShow(SlotGameController& game, const RocketNumbersRule& rule) : Show(game, rule), _rule(rule) {
        _lights = addReelLights(game.object(), *game.BaseReels, game.Look.Accent);
    }

    Routine begin(const Spin& spin) override {
        // Takes away the numbers that the last win wrote into the strips, or they would turn past
        // in the new spin.
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++)
            viewOf(reel).modifyStrip(spin.Reels[reel].reel().strip(), false);
        co_return;
    }
    Routine settle(const Spin& spin) override {
        // Without a line win the rockets keep their plain picture.
        if (spin.lineWin() == 0) co_return;
        bool isAny = false;
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
            // The spin already holds the drawn symbol, while the strip still has WILD at that
            // place.
            const Symbol drawn = spin.Reels[reel].symbols()[middle];
            if (!_rule.isRocket(drawn)) continue;
            co_await tell(spin.Reels[reel], reel, drawn);
            isAny = true;
        }
        if (isAny) co_await game().pause(0.75);
    }
    // A reveal that is cut short never gets to the line that puts out its light, so all of them
    // are put out here.
    void breakOff() override {
        for (const auto& light : _lights) light->setActive(false);
    }

private:
    static constexpr std::size_t middle = 1;

    ReelView& viewOf(std::size_t reel) const { return *game().BaseReels->ReelControllers[reel]->View; }

    // All numbers rush past, slower and slower, until the right one stays. Whoever has stopped the reels sees it at
    // once.
    Routine tell(const SpunReel& spun, std::size_t reel, Symbol drawn) {
        constexpr std::size_t pictures = 12;
        game().play("symbol_reveal_coin");
        _lights[reel]->setActive(true);
        // Each picture stays 0.03 seconds longer than the one before: with 12 of them that makes 0
        // to 0.33 seconds, about 2 in all. A forced stop is noticed before the next picture.
        for (std::size_t i = 0; i < pictures && !game().reels().isForceStop(); i++) {
            show(spun, reel, _rule.Numbers[i % _rule.Numbers.size()]);
            co_await seconds(0.03 * static_cast<double>(i));
        }
        // Stands outside the loop so that the drawn number is shown even if the loop ended early
        // or on another one.
        show(spun, reel, drawn);
        game().play("multiplier_up");
        _lights[reel]->setActive(false);
        co_await game().pause(0.25);
    }
    void show(const SpunReel& spun, std::size_t reel, Symbol symbol) {
        // Works on a copy of the spun reel's own strip, so just the place on the line differs and
        // the numbers shown before leave no trace.
        std::vector<Symbol> strip(spun.reel().strip().begin(), spun.reel().strip().end());
        strip[static_cast<std::size_t>(spun.reel().shownAt(spun.stop())[middle])] = symbol;
        viewOf(reel).modifyStrip(strip, true);
        viewOf(reel).showSymbolsByStopIndex(spun.stop());
    }

    const RocketNumbersRule& _rule;
    std::vector<Ref<SceneObject>> _lights;  // around the reels
};

void RocketNumbersRule::show(SlotGameController& game) {
    game.addShow<RocketNumbersShow>(*this);
}

Part* RocketNumbers::make(Rules& rules) const {
    return new RocketNumbersRule(rules, std::string(Name));
}

}  // namespace
}  // namespace pyxa
