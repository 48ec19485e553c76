/*
 * Sets up a five-line game and the rule and show of its diamond respins. When a base spin shows a
 * full reel, the rule draws at once how many diamonds will come and plans the stops of one or two
 * respins. The respins only play this list: each takes off its first entry, diamonds pay nothing
 * while entries are left, and the mode ends when none are. The show reads the rule and the spin to
 * light full reels, but decides nothing. The strips, FullStop and the weight tables have to agree
 * with each other.
 */
#include <array>
#include <ranges>

#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/Rules.h"

namespace pyxa {
namespace {

// Each reel has one stack of diamonds. If one stops in full sight, it is held, and one or two respins add diamonds to
// the other reels. Only those that are there at the end pay.
struct AddedDiamonds {
    std::string_view Name = "AddedDiamonds";
    std::string_view Diamond = "DIAMOND";
    std::string_view Reels = "respins";
    // Stops count from 0 and name the middle row, so 10 shows the diamonds at 9, 10 and 11. All
    // three strips have their stack there; a symbol put in before it would shift it, and this
    // number with it.
    int FullStop = 10;  // where a reel shows its whole stack

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Five lines at a dealer's desk. Diamonds pay wherever they lie, and a whole stack of them calls for more.
MACHINE(Machine031, "Diamond Dealer's Scale") {
    look({.Main = "#3a2a6a",
          .Accent = "#d8f6ff",
          .Buttons = "#2a7aa8",
          .InfoButton = "#8a3a8a",
          .Paper = "#f0f4f8",
          .BackgroundMain = "#3e5a6a",
          .Symbols = "DIAMOND brilliant; WILD scales; VAULT vault; LOUPE loupe; POUCH pouch; TWEEZERS tweezers; SEVEN "
                     "color=#5a2a9a; BAR3 color=#1c4a6a; BAR2 color=#1c4a6a; BAR1 color=#1c4a6a",
          .Music = "machine_music_classic",
          .Tunes = "5 15"});
    oldTimer();
    symbols("DIAMOND* WILD SEVEN VAULT LOUPE POUCH TWEEZERS BAR3 BAR2 BAR1");
    reels(R"(
          4 | BAR1:300 POUCH:180 TWEEZERS:240 BAR2:280 WILD:100? BAR3:200 LOUPE:120 BAR1:260 TWEEZERS:150 DIAMOND:110
              DIAMOND:15 DIAMOND:110 BAR2:150 BAR1:280 VAULT:70 POUCH:170 BAR2:260 SEVEN:50 BAR3:190 TWEEZERS:220
          6 | TWEEZERS:240 BAR2:280 LOUPE:110 BAR1:300 SEVEN:44 POUCH:170 BAR3:190 BAR2:250 BAR1:150 DIAMOND:100
              DIAMOND:13 DIAMOND:100 TWEEZERS:150 BAR3:180 BAR1:280 WILD:90? BAR2:260 VAULT:64 TWEEZERS:220 BAR1:270
              POUCH:160
          2 | BAR2:280 TWEEZERS:230 BAR1:300 VAULT:60 BAR3:180 BAR1:280 POUCH:160 TWEEZERS:210 BAR2:140 DIAMOND:90
              DIAMOND:11 DIAMOND:90 BAR1:150 POUCH:150 BAR2:260 LOUPE:100 TWEEZERS:220 BAR1:290 WILD:80? BAR3:170
              BAR2:250 SEVEN:40
    )");
    // The respins turn the same strips as the base game, so a stop means the same in both and one
    // FullStop will do.
    reels("respins", R"(
          4 | = 1
          6 | = 2
          2 | = 3
    )");
    // Lines pay in the base game only, so a respin is paid for its diamonds alone.
    lines(5, R"(
        WILD      100  all  WILD
        SEVEN     20   all  SEVEN WILD
        VAULT     12   all  VAULT WILD
        LOUPE     8    all  LOUPE WILD
        POUCH     4    all  POUCH WILD
        TWEEZERS  1.4  all  TWEEZERS WILD
        BAR3      2    all  BAR3 WILD
        BAR2      1    all  BAR2 WILD
        BAR1      0.6  all  BAR1 WILD
    )")
        .in("base");
    anywhere(R"(
        9 DIAMONDS  1000  any=9  DIAMOND
        8 DIAMONDS  250   any=8  DIAMOND
        7 DIAMONDS  50    any=7  DIAMOND
        6 DIAMONDS  25    any=6  DIAMOND
        5 DIAMONDS  10    any=5  DIAMOND
        4 DIAMONDS  5     any=4  DIAMOND
        3 DIAMONDS  1     any=3  DIAMOND
    )");
    add(AddedDiamonds{});
    presets("DIAMONDS: 10 2 3, MORE DIAMONDS: 10 9 16, 9 DIAMONDS: 10 10 10 mega_win, SEVEN: 17 4 21 super_win");
    tell("WILD", "Stands for any symbol on a line except diamonds.");
    tell("DIAMOND",
         "Three or more pay wherever they lie. If three fill a reel, it is held, and one or two free respins may add "
         "diamonds on the others before you are paid.");
    returns(0.9280, 0x19c4141fec5ae8a7);
}

namespace pyxa {
namespace {

constexpr std::size_t reelsCount = 3;
constexpr int stackHeight = 3;
using Stops = std::vector<int>;

struct DiamondsAdded : Decision {
    int Respins = 0;  // that follow

    void members(engine::Members& m) override { m("Respins", Respins); }
};

class AddedDiamondsRule : public Deciding<DiamondsAdded> {
public:
    // Diamond is looked up through the parameter, as _options is declared after it and not yet
    // filled. The weight tables already have their values when the body runs.
    AddedDiamondsRule(Rules& rules, const AddedDiamonds& options)
        : Deciding(rules, options.Name), Diamond(rules.Tables.symbol(options.Diamond)), _options(options) {
        rules.Tables.record(options.Diamond);
        for (const auto* table : {&_added, &_byFirst, &_bySecond}) {
            for (const WeightList& weights : *table) {
                for (std::size_t i = 0; i < weights.size(); i++) rules.Tables.record(weights[i]);
            }
        }
    }

    const Symbol Diamond;
    bool isFull(const SpunReel& reel) const { return reel.stop() == _options.FullStop; }

    void prepare() override { _mode = _rules.addMode(Name, *_rules.Tables.reels(_options.Reels)); }
    // The three steps share _respins: turn takes off the next stops, count looks whether more are
    // left, and goOn begins, continues or ends the mode accordingly.
    void join(Order& order) override {
        order.at<&AddedDiamondsRule::turn>(Step::Strips, *this);
        order.at<&AddedDiamondsRule::count>(Step::Cells, *this);
        order.at<&AddedDiamondsRule::goOn>(Step::Board, *this);
    }
    std::string_view bonusGame() const override { return "respin"; }

private:
    void turn(Spin& spin) {
        if (!_rules.isPlaying(*this)) return;
        for (std::size_t reel = 0; reel < reelsCount; reel++) {
            if (_landed[reel] == _options.FullStop) _rules.hold(spin, reel, _options.FullStop);
        }
        // There is an entry to take, as goOn ends the mode as soon as the list is empty.
        _rules.stopAt(_respins.front());
        _respins.erase(_respins.begin());
    }

    // Diamonds pay nothing as long as more may come.
    void count(Spin& spin) {
        if (spin.isBaseGame()) plan(spin);
        for (std::size_t reel = 0; reel < reelsCount; reel++) _landed[reel] = spin.Reels[reel].stop();
        if (_respins.empty()) return;
        // Kinds has one byte per row for each reel. For row 2 the mask moves up 16 bits, and its
        // complement clears that byte alone, so the cell no longer counts. The last respin has
        // emptied the list and doesn't get here, so its diamonds pay.
        for (Cell cell : _rules.field()->Cells) {
            if (spin.Reels[cell.Reel].symbols()[cell.Row]->is(Diamond))
                _rules.Sight.Kinds[cell.Reel] &= ~(std::uint64_t{0xff} << 8 * cell.Row);
        }
    }

    // Draws the whole outcome ahead of the respins. For the stops 10 9 16 the reels show 3, 2 and
    // 0 diamonds, so five are in sight, _added[2] is used, and up to four more may come.
    void plan(const Spin& spin) {
        _respins.clear();
        if (std::ranges::none_of(spin.Reels, [this](const SpunReel& reel) { return isFull(reel); })) return;
        int inSight = 0;
        for (std::size_t reel = 0; reel < reelsCount; reel++) {
            _final[reel] = spin.Reels[reel].stop();
            _counts[reel] = static_cast<int>(std::ranges::count_if(
                spin.Reels[reel].symbols(), [this](Symbol symbol) { return symbol->is(Diamond); }));
            inSight += _counts[reel];
        }
        // Nine leave no room for more, so they pay at once. Otherwise there are 3 to 8, as one
        // reel is full, and the index below runs from 0 to 5.
        if (inSight == reelsCount * stackHeight) return;
        const int more = _rules.draw(_added[static_cast<std::size_t>(inSight - stackHeight)]);
        const bool areTwo = _rules.draw(more < 2 ? _twoForFew : _twoForMany) == 1;
        areTwo ? planTwo(more) : planOne(more);
    }

    // Repeats until all are placed. Each row of _added ends at the number missing from nine, so
    // there is room for them, and as a single diamond can always be drawn, the loop finds its end.
    void planOne(int left) {
        while (left > 0) left -= add(_byOne, left);
        _respins = {shown()};
    }
    void planTwo(const int more) {
        _respins = {shown(), shown()};
        // If none are to come, the loop is skipped, and more - 1 is never negative. Each round
        // writes both respins anew, so the first lacks only what the second attempt of the last
        // round added.
        for (int left = more; left > 0;) {
            left -= add(_byFirst[static_cast<std::size_t>(more - 1)], left);
            _respins[0] = shown();
            left -= add(_bySecond[static_cast<std::size_t>(more - 1)], left);
            _respins[1] = shown();
        }
    }

    // Tries to add some to one of the reels, and tells how many it has room for.
    int add(const WeightList& weights, int left) {
        const int more = _rules.draw(weights);
        const std::size_t reel = _rules.Randomizer.below(reelsCount);
        // An attempt that is too large for what is left or for the chosen reel changes nothing,
        // and the caller's loop tries again.
        if (more == 0 || more > left || _counts[reel] + more > stackHeight) return 0;
        _counts[reel] += more;
        _final[reel] = stopFor(_counts[reel]);
        return more;
    }
    // On either side of the stack.
    int stopFor(int diamonds) {
        // Two diamonds give stop 9 or 11, one gives 8 or 12, none gives 7 or 13, and three give 10
        // either way.
        const int off = stackHeight - diamonds;
        return _options.FullStop + (_rules.Randomizer.below(2) == 0 ? -off : off);
    }
    Stops shown() {
        Stops stops(_final.begin(), _final.end());
        for (std::size_t reel = 0; reel < reelsCount; reel++) {
            // A reel without diamonds stops just beside its stack, on a side drawn for each
            // respin; the others keep the stop in _final.
            if (_counts[reel] == 0) stops[reel] = stopFor(0);
        }
        return stops;
    }

    // With two respins planned, the base spin reports 2 and begins the mode, the first respin
    // reports 1, and the second finds the list empty and ends it.
    void goOn(Spin& spin) {
        if (!_respins.empty()) {
            decide(spin).Respins = static_cast<int>(_respins.size());
            if (spin.isBaseGame()) _rules.begin(*this, _mode);
        } else if (_rules.isPlaying(*this)) {
            _rules.end(*this);
        }
    }

    const AddedDiamonds _options;
    // How many diamonds are added, from none on: by those in sight, from three on.
    const std::vector<WeightList> _added{
        {{44, 110, 88, 22, 11, 2, 1}},
        {{44, 110, 88, 16, 2, 1}},
        {{45, 110, 75, 16, 1}},
        {{11, 30, 16, 2}},
        {{2, 5, 1}},
        {{1, 1}},
        {{1}},
    };
    // How many an attempt adds, from none on, if there are two respins: by those that both add together.
    const std::vector<WeightList> _byFirst{
        {{80, 20}}, {{80, 15, 5}}, {{80, 14, 4, 2}}, {{65, 20, 10, 5}}, {{30, 25, 25, 20}}, {{25, 25, 25, 25}},
    };
    const std::vector<WeightList> _bySecond{
        {{25, 75}}, {{50, 35, 15}}, {{50, 25, 10, 5}}, {{40, 35, 15, 10}}, {{20, 30, 30, 20}}, {{10, 30, 30, 30}},
    };
    const WeightList _byOne{{1, 1, 1, 1}};
    // With none or one to add, two respins come in 10 of 100 cases, with more in 35.
    const WeightList _twoForFew{{90, 10}}, _twoForMany{{65, 35}};  // one respin, or two

    std::size_t _mode = 0;
    std::vector<Stops> _respins;            // that are left
    std::array<int, reelsCount> _landed{};  // where the last spin stopped
    std::array<int, reelsCount> _final{};   // and where the last respin will
    std::array<int, reelsCount> _counts{};  // of diamonds there
};

// Reels full of diamonds shine, and the others are heard to gather more. If all three are full at once, nothing is left
// to gather, but the joy is the same.
class AddedDiamondsShow : public Show {
public:
    AddedDiamondsShow(SlotGameController& game, const AddedDiamondsRule& rule) : Show(game, rule), _rule(rule) {
        _lights = addReelLights(game.object(), *game.BaseReels, game.Look.Accent);
    }

    // In a respin the last reel that turns decides how many pay.
    bool holdsBack(const Spin& spin, std::size_t reel) const override {
        // After the last reel the range is empty and all_of is true, so that reel qualifies; if it
        // is held, the one before it does too.
        return !spin.isBaseGame() && std::ranges::all_of(spin.Reels | std::views::drop(reel + 1), &SpunReel::IsHeld);
    }
    void land(const Spin& spin, SlotReelController& reel) override {
        const SpunReel& spun = spin.Reels[static_cast<std::size_t>(reel.reel().Index)];
        if (_rule.isFull(spun) || (!spin.isBaseGame() && spun.shows(_rule.Diamond)))
            game().Landing->greet(reel, std::span(&_rule.Diamond, 1));
    }
    // Nine diamonds at once plan no respins, so no mode begins and leave won't put out the lights.
    // They are lit and put out here instead.
    Routine settle(const Spin& spin) override {
        const auto isFull = [this](const SpunReel& reel) { return _rule.isFull(reel); };
        if (!spin.isBaseGame() || !std::ranges::all_of(spin.Reels, isFull)) co_return;
        co_await shine(spin);
        breakOff();
    }
    Routine play(const Spin& spin) override {
        if (_rule.in(spin)) co_await shine(spin);
    }
    Routine enter(const Spin&) override {
        game().Music->begin("respins_music");
        co_return;
    }
    Routine leave(const Spin&) override {
        game().Music->end();
        breakOff();
        co_return;
    }
    void breakOff() override {
        for (const auto& light : _lights) light->setActive(false);
    }

private:
    Routine shine(const Spin& spin) {
        game().play(spin.isBaseGame() ? "bonus_trigger" : "respins_begin");
        for (std::size_t reel = 0; reel < _lights.size(); reel++)
            _lights[reel]->setActive(_rule.isFull(spin.Reels[reel]));
        co_await seconds(spin.isBaseGame() ? 2 : 1);
    }

    const AddedDiamondsRule& _rule;
    std::vector<Ref<SceneObject>> _lights;  // by reel
};

// Stands at the end because it needs both classes complete. The rule keeps its own copy of the
// options, so the temporary given to add need not outlive this call.
Part* AddedDiamonds::make(Rules& rules) const {
    return new Shown<AddedDiamondsRule, AddedDiamondsShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
