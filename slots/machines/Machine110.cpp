/*
 * Defines a three-reel ways machine and the gold feature of its free spins. GoldUpgrades holds the
 * options and makes a pair: GoldUpgradesRule changes symbols before the spin is scored and counts
 * gold afterwards, and GoldUpgradesShow plays that back. The two are linked by GoldCollected, the
 * count before and after each spin. Gold gained in one spin thus takes effect from the next one
 * on, and the rule's count starts again with each base spin.
 */
#include "core/ui/Skin.h"
#include "slots/engine/dress/PrizeFlight.h"
#include "slots/engine/game/GameWidget.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/kit/SymbolLook.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/During.h"

namespace pyxa {
namespace {

// Gold pictures are collected as long as free spins last. Each so many of them turn one more picture into the best one,
// and in the end the gold itself.
struct GoldUpgrades {
    std::string_view Name = "Gold";
    std::string_view Gold, Best, Upgrades;  // symbols
    // Used as a divisor, so it must be at least 1.
    int GoldForEach = 2;
    std::string_view In;  // see During

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// 64 ways over three reels. Three scatters S win free spins, in which wilds double or triple all ways. Every second
// gold picture P1G that lands there turns one more picture into the best one, P1, until they end.
MACHINE(Machine110, "Candlewick Alchemy") {
    look({.Main = "#0c3a2c",
          .Accent = "#ffd870",
          .Buttons = "#8a2ac8",
          .InfoButton = "#1a8a64",
          .BackgroundMain = "#ffe08a",
          .FreeGameMain = "#d09aff",
          .Symbols = "* ink=#0a1a14; PIC1G golden-stone; PIC1 red-stone; PIC2 book; PIC3 flask; PIC4 key; PIC5 "
                     "mushroom; TEN 10",
          .Music = "machine_music_night",
          .FreeGameMusic = "free_spins_music_night",
          .Tunes = ">10 >20 >75",
          .FeaturesTurnQuietly = true});
    // Short names are for strips and rules, the names after the colon for looks and texts. W2 and
    // W3 stand on no strip; they come from DrawnSymbols in place of W.
    symbols(
        "P1G:PIC1G P1:PIC1 P2:PIC2 P3:PIC3 P4:PIC4 P5:PIC5 A K Q J T:TEN S:SCATTER W:WILD W2:WILD2X=2* W3:WILD3X=3*");
    // Lets drawn wilds fill in just as W does; a pay row with W alone would lose its wins once W2
    // or W3 had replaced it.
    group("WILDS", "W W2 W3");
    // Four rows on three reels give the 4 x 4 x 4 = 64 ways.
    rows(4);
    reels(R"(
          4 | K A A P5 S J P5 T P1 P1 J P3 P3 Q J P2 P1 A Q J S K T Q P5 J P5 T Q P4 P4 K A S J P4 P4 K Q Q S T T J
              P3 P3 J K P4 A P2 T P3 K T K P5 P5 K J K S Q J K Q P1 Q P1 P1 Q P2 P2 Q A J A P4 Q P5 J P5 P2
         12 | Q P3 A J P2 T T J P5 Q A T S J P2 P2 T T P5 J P5 K T Q J Q P3 P3 T S Q A T T A P5 P4 T T P4 Q J Q Q J
              S T P4 P4 S Q Q W K T A A P1 P1 J P1 P4 P2 P2 A K K P4 T T J
         47 | P4 P4 A P3 P3 P5 P5 J P2 P2 K T P5 K K P4 P3 J P3 K A A T T P1 K A A J P4 P4 T P2 P2 P1 K P1 P1 P5 Q
              P1 P4 P4 P1 J P5 P5 S A Q K S A P4 P4 Q W P3 K J P1 P1 Q S P3 P2 P2 P4 T A P3 P3 K Q K Q J P5 P4 P3 P3
              Q K P2 A P5 P5 T P3 P1 P1 P5 P5 P2 P2 A P2 J P5 P5 S A P3 T P5 A
    )");
    // Gold pictures are on these strips alone, so none can land in the base game.
    reels("free", R"(
          0 | K A A P5 S J P1G T P1 P5 J P3 P3 Q J P2 K A Q J S K T Q P5 J P3 T Q P4 P4 K A J P4 P4 K Q Q S T T J P3
              P3 P1G P1 P4 P1 P2 T P3 K T K P5 P5 K J K S Q J K Q P1G Q P1 P1 Q P2 P2 P2 A J A P4 Q P5 J P5 P2
          0 | Q P3 A J P2 T T J P5 Q A T S J P2 P2 T T P5 J P5 K T W J Q P3 P3 T S Q P1 P1 T P1G P5 P4 T T P4 Q J Q
              Q J S T P4 P4 Q Q W K T A A P1 P1 P1G A P3 P2 P2 A K K P4 T T J
          0 | P4 P4 A P3 P3 P5 P5 J P2 P2 K T P5 K K P4 P3 J P3 K A A T T J K A A Q P4 P4 T W A P2 P1G K P1 P1 P5 Q
              P1G P4 J P4 P1G J P5 P5 S A Q K S A P4 P4 Q W P3 K J P1 P1G P2 S P3 P2 P2 P4 T A P3 P3 K Q K Q J P5 P4
              P3 P3 Q K P2 A P5 P5 T P3 P1 P1G P5 P5 P2 P2 A P2 J P5 P5 S A P3 T P5 A
    )");
    // P1G and P1 share their rows, so they mix freely: P1G, P1 and a wild on the three reels pay
    // 3. No other picture pays for two reels.
    anywhere(R"(
        PIC1_3  3    ways=3  WILDS P1G P1
        PIC1_2  0.4  ways=2  WILDS P1G P1
        PIC2    2    ways=3  WILDS P2
        PIC3    2    ways=3  WILDS P3
        PIC4    1.5  ways=3  WILDS P4
        PIC5    1.5  ways=3  WILDS P5
        A       1    ways=3  WILDS A
        K       1    ways=3  WILDS K
        Q       0.4  ways=3  WILDS Q
        J       0.4  ways=3  WILDS J
        10      0.2  ways=3  WILDS T
    )");
    anywhere("SCATTER x3  2  any=3  S");
    // Weights of 4 and 2 make two of three wilds a doubling one.
    add(DrawnSymbols{.Places = "W", .Draws = "W2:4 W3:2", .In = "FreeSpins"});
    // With four upgrades at two gold each, the eighth gold picture completes the row.
    add(GoldUpgrades{.Gold = "P1G", .Best = "P1", .Upgrades = "P2 P3 P4 P5", .GoldForEach = 2, .In = "FreeSpins"});
    add(WildFactors{.Wilds = "W2:2 W3:3", .Except = "SCATTER", .AreAllInSight = true, .In = "FreeSpins"});
    add(FreeSpins{.When = "any>=2 S", .Count = "3:8", .More = "2:3 3:8", .Reels = "free"});
    presets("FREE SPINS: 4 12 47");
    presets("free", R"(
        1 WILD: 51 51 1, 2 WILD: 61 51 58, 2 SCAT: 39 13 74, 3 SCAT: 39 13 65, NO COMBO: 41 20 72, 1 PIC1G: 64 36 94,
        2 PIC1G: 43 59 29, 3 PIC1G: 5 35 41, PIC1G + 1 WILD + WINNING LINE: 6 20 32,
        PIC1G + 2 WILD + WINNING LINE: 64 23 32, Retrigger + PIC1G + 1 WILD + WINNING LINE: 5 46 33
    )");
    tell("WILD", "Stands for any symbol but the scatter.");
    tell("WILD2X WILD3X", "Land in free spins, where they also multiply all wins of the spin but those of scatters.");
    tell("SCATTER", "Three of them win 8 free spins. In free spins, two win 3 more and three win 8 more.");
    tell("PIC1G",
         "Lands in free spins and counts as the red stone. Every second one turns one more picture into red stones "
         "until the free spins end: the book, the flask, the key and the mushroom.");
    returns(0.9355, 0x23598b2b2ae11edd);
}

namespace pyxa {
namespace {

// What one spin did to the gold count. upgrade writes Before and collect writes Now, so Now means
// nothing until both steps have run. Equal numbers mean that no gold landed.
struct GoldCollected : Decision {
    int Before = 0, Now = 0;

    void members(engine::Members& m) override { m("Before", Before)("Now", Now); }
};

class GoldUpgradesRule : public Deciding<GoldCollected> {
public:
    GoldUpgradesRule(Rules& rules, const GoldUpgrades& options)
        : Deciding(rules, options.Name),
          Gold(rules.Tables.symbol(options.Gold)),
          Best(rules.Tables.symbol(options.Best)),
          Upgrades(rules.Tables.symbols(options.Upgrades)),
          GoldForEach(options.GoldForEach),
          In(rules, options.In) {
        rules.Tables.record(options.Gold, options.Best, options.Upgrades, GoldForEach);
    }

    const Symbol Gold, Best;
    const std::vector<Symbol> Upgrades;  // in the order in which they turn into the best one
    const int GoldForEach;
    During In;
    std::size_t upgradesFor(int gold) const {
        // Whole division, then a cap: 3 gold make one upgrade, 8 make four, and 11 still four.
        return std::min(static_cast<std::size_t>(gold / GoldForEach), Upgrades.size());
    }
    // Looks through just the upgrades reached so far. With 4 gold, P2 and P3 count as upgraded and
    // P4 does not. Once all are reached gold itself counts too, so it is replaced before collect
    // sees it and the count stops growing.
    bool isUpgraded(Symbol symbol, int gold) const {
        const std::size_t upgrades = upgradesFor(gold);
        const auto end = Upgrades.begin() + static_cast<std::ptrdiff_t>(upgrades);
        return std::find(Upgrades.begin(), end, symbol) != end || (symbol == Gold && upgrades == Upgrades.size());
    }

    void join(Order& order) override {
        In.connect();
        order.at<&GoldUpgradesRule::upgrade>(Step::Values, *this);
        order.at<&GoldUpgradesRule::collect>(Step::Collect, *this);
    }
    // Symbols that pass follow Before, not Now, so the spinning reels do not give away an upgrade
    // that this spin has yet to earn.
    Symbol passing(const Spin& spin, Symbol symbol, engine::Random&) const override {
        const GoldCollected* collected = in(spin);
        return collected && isUpgraded(symbol, collected->Before) ? Best : symbol;
    }
    std::vector<std::string> cheats() const override { return {"1 each", "2 each", "8 each"}; }
    // Reads the number before the space and takes at least 1. With "8 each", a single gold picture
    // brings all four upgrades.
    void force(std::string_view gold) override { _worth = std::max(wholeNumber(split(gold).at(0)), 1); }

private:
    void upgrade(Spin& spin) {
        // Stands before the check of In, whose early return would otherwise skip the reset and let
        // gold carry over into the next free spins.
        if (spin.isBaseGame()) {
            _gold = 0;
            _taken.clear();
        }
        if (!In(spin)) return;
        decide(spin).Before = _gold;
        for (std::size_t i = 0; i < spin.Reels.size(); i++) {
            SpunReel& reel = spin.Reels[i];
            for (std::size_t row = 0; row < reel.symbols().size(); row++) {
                // A place is a reel and a position on its strip, not a row, so it is recognised
                // when the same position comes back into view at another height.
                const std::pair place{i, reel.reel().shownAt(reel.stop())[row]};
                const bool isTaken = std::ranges::find(_taken, place) != _taken.end();
                if (isTaken || isUpgraded(reel.symbols()[row], _gold)) reel.replace(row, Best);
            }
        }
    }
    // Gold that is collected stays a plain picture in its place on the strip.
    void collect(Spin& spin) {
        if (!In(spin)) return;
        for (std::size_t i = 0; i < spin.Reels.size(); i++) {
            const SpunReel& reel = spin.Reels[i];
            for (std::size_t row = 0; row < reel.symbols().size(); row++) {
                // The symbols are read after upgrade has replaced them. A place already taken
                // shows the best picture by now, so the same gold is not counted twice.
                if (reel.symbols()[row] != Gold) continue;
                _taken.emplace_back(i, reel.reel().shownAt(reel.stop())[row]);
                _gold += _worth;
            }
        }
        // Written even when nothing landed, so that Now then equals Before. One gold before and
        // two landing give 1 and 3, which is one upgrade.
        decide(spin).Now = _gold;
    }

    int _gold = 0;
    int _worth = 1;                                   // of each golden picture; testers may want more
    std::vector<std::pair<std::size_t, int>> _taken;  // reel and place on its strip
};

// Beside the reels of free spins: how much gold is collected, and which picture it turns into the best one next.
class GoldUpgradesShow : public Show {
public:
    GoldUpgradesShow(SlotGameController& game, GoldUpgradesRule& rule) : Show(game, rule), _rule(rule) {
        SceneObject& panel = Skin::addObject(game.object(), "GoldPanel", {-455, 264}, {350, 66});  // above the shelves
        panel.add<Canvas>(60);
        addPicture(panel, "meter", {{"main", game.Look.Main}});
        _purse = addSymbol(panel, -138, _rule.Gold).object();
        _gold = Skin::addText(panel, "", {-95, 0}, {46, 50}, Skin::golden(36));
        _missing = Skin::addText(panel, "", {-16, 0}, {104, 44}, Skin::plain(17));
        // Takes the first upgrade unasked, so the list must not be empty.
        _next = addSymbol(panel, 62, _rule.Upgrades.front());
        Skin::addText(panel, "→", {100, 0}, {30, 44}, Skin::golden(28));
        addSymbol(panel, 138, _rule.Best);
        _panel = panel.add<GameWidget>();
        panel.setActive(false);
    }

    Routine begin(const Spin& spin) override {
        const bool isOn = _rule.In(spin);
        // Free spins call this again and again; the panel moves only when the state changes.
        if (isOn == _isOn) co_return;
        _isOn = isOn;
        write(0);
        isOn ? _panel->appear() : _panel->disappear();
    }
    // What turns now has won nothing as a red stone yet.
    Routine collect(const Spin& spin) override {
        const GoldCollected* collected = _rule.in(spin);
        if (!collected || collected->Now == collected->Before) co_return;
        // Wins are cleared first because turn is about to change the pictures they were shown on.
        if (spin.HasNext) co_await game().clearWins();
        // Symbols are compared by address, as the rule does with its own pointers.
        const auto isGold = [this](const SlotSymbol& symbol) { return &symbol == _rule.Gold; };
        const Tween flight = flyPrizes(game().object(), game().reels(), *_purse, isGold);
        if (!game().isHurried()) co_await flight;
        const std::size_t before = _rule.upgradesFor(collected->Before), now = _rule.upgradesFor(collected->Now);
        game().play(now > before ? "multiplier_up" : "coin");
        write(collected->Now);
        // After the last spin no picture is turned or announced, since no spin is left to profit
        // from it.
        if (spin.HasNext) {
            turn(collected->Now);
            // One spin can reach several upgrades: going from 1 gold to 4 announces P2 and then
            // P3.
            for (std::size_t upgrade = before; upgrade < now; upgrade++) co_await tell(upgrade);
            // tell has overwritten the text and the next picture, so the panel is written anew.
            write(collected->Now);
        }
        co_await game().pause(0.5);
    }
    void rest(const Spin& spin) override {
        if (!spin.HasNext) breakOff();
    }
    void breakOff() override {
        // Clears the flag as it tests it, so that a second call, such as one after rest, does
        // nothing.
        if (!std::exchange(_isOn, false)) return;
        _panel->disappear();
        game().Lights->upTo("candle", 0);
    }

private:
    // What is gold, and what has just become the best picture, turns into it before the player's eyes.
    void turn(int gold) {
        // Copies each strip and changes just the stops in view. This concerns the view alone; in
        // the following spins the rule makes the same replacement from its own count and the
        // places it has noted.
        for (const auto& reel : game().reels().ReelControllers) {
            std::vector<Symbol> strip;
            for (const ReelSymbol& symbol : reel->View->strip()) strip.push_back(symbol->Symbol);
            for (const ReelSymbol& seen : reel->getCurrentDisplayedSymbols()) {
                const bool turns = seen->Symbol == _rule.Gold || _rule.isUpgraded(seen->Symbol, gold);
                if (turns) strip[static_cast<std::size_t>(seen->Stop)] = _rule.Best;
            }
            reel->View->modifyStrip(strip, true);
            // The symbols are asked for again, now that the strip has changed. Best pictures that
            // were there before play their landing too.
            for (const ReelSymbol& seen : reel->getCurrentDisplayedSymbols()) {
                if (seen->Symbol == _rule.Best) seen->view().Animator->playLanding();
            }
        }
    }

    // None of those pictures may be in sight.
    Routine tell(std::size_t upgrade) {
        _missing->setText("FROM NOW ON");
        _next->picture = pictureOf(_rule.Upgrades[upgrade]);
        co_await game().pause(1.5);
    }

    PicturePtr pictureOf(Symbol symbol) const { return SymbolLook(*symbol, game().Look.Symbols).picture({52, 52}); }
    Image& addSymbol(SceneObject& panel, float x, Symbol symbol) {
        return Skin::addObject(panel, "Symbol", {x, 0}, {52, 52}).add<Image>(pictureOf(symbol));
    }
    void write(int gold) {
        _gold->setText(std::to_string(gold));
        game().Lights->upTo("candle", gold);
        // The index of the next upgrade equals the number already reached, and it is valid only
        // while isDone is false.
        const std::size_t next = _rule.upgradesFor(gold);
        const bool isDone = next == _rule.Upgrades.size();
        // Counts down to the next upgrade: 3 gold leave 2 - 1 = 1 more, and 4 gold start again at
        // 2.
        _missing->setText(isDone ? "ALL OF THEM"
                                 : std::to_string(_rule.GoldForEach - gold % _rule.GoldForEach) + " MORE FOR");
        if (!isDone) _next->picture = pictureOf(_rule.Upgrades[next]);
    }

    const GoldUpgradesRule& _rule;
    Ref<GameWidget> _panel;
    Ref<SceneObject> _purse;
    Ref<Label> _gold, _missing;
    Ref<Image> _next;
    bool _isOn = false;
};

// Defined down here because it needs the complete rule and show classes. The caller becomes the
// owner of the part.
Part* GoldUpgrades::make(Rules& rules) const {
    return new Shown<GoldUpgradesRule, GoldUpgradesShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
