/*
 * Describes a five-reel machine with two features of its own, roaming golden wilds and three
 * pocket machines. The MACHINE block declares symbols, strips, pays and parts. Each of the two
 * features is an options struct whose make pairs a rule with a show: the rule reads or decides the
 * result on the spin, and the show later plays that result without changing it. The paw tables
 * feed both the strips made by stripsFor and the three kinds of free spins, so a spread and its
 * strips share one name.
 */
#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>

#include "core/presentation/SceneObjectExtensions.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/ParticlesView.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/CoveredReels.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/kit/SymbolLook.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/During.h"
#include "slots/engine/rules/FixedDraw.h"
#include "slots/engine/rules/Trigger.h"
#include "slots/engine/win/ProgressiveJackpotCounter.h"

namespace pyxa {
namespace {

// Golden cats stay over the reels through all free spins. They fly while the reels turn, and land on their own paw
// prints.
struct RoamingWilds {
    std::string_view Name = "RoamingWilds";
    std::string_view Wilds, Print;

    Part* make(Rules& rules) const;
};

// Little machines of one line play by themselves, all at once. What they win is paid with the spin.
struct PocketSlots {
    std::string_view Name = "PocketSlots";
    std::string_view When;         // see Trigger
    // The first index is the machine, the second its reel. JACKPOT1:40 in a list that adds up to
    // 95 stops 40 times in 95.
    std::string_view Reels[3][3];  // of each machine, as often as their symbols stop on the line
    // One table per machine, searched from the top, so a wider row belongs below the narrower
    // ones. The jackpot must be the first row, as showJackpot takes its symbols from there.
    std::string_view Pays[3];

    Part* make(Rules& rules) const;
};

// How many golden paws each reel of a free spin shows, and how often they are spread so.
constexpr std::string_view twoPaws =
    "20000:5 02000:5 00200:5 00020:6 00002:4 11000:10 10100:10 10010:10 10001:10 01100:10 01010:5 01001:5 "
    "00110:5 00101:5 00011:5";
// Each digit is one reel, from the left: 21000:2 puts two paws on the first reel and one on the
// second, with a weight of 2. The digits of an entry add up to three.
constexpr std::string_view threePaws =
    "30000:100 03000:100 00300:100 00030:50 00003:10 11100:60 11010:60 11001:60 10110:43 10101:10 "
    "10011:50 01110:10 01101:10 01011:60 00111:37 21000:2 20100:3 20010:10 20001:4 12000:4 02100:4 "
    "02010:10 02001:10 10200:3 01200:10 00210:10 00201:10 10020:10 01020:10 00120:10 00021:10 10002:10 "
    "01002:50 00102:50 00012:10";
// No digit goes above 3, as "paws" has three strips; a 4 would ask for a strip that is not there.
constexpr std::string_view fourPaws =
    "31000:20 30100:20 30010:20 30001:20 13000:20 03100:20 03010:20 03001:20 10300:20 01300:20 00310:20 "
    "00301:5 10030:20 01030:20 00130:20 00031:5 10003:5 01003:5 00103:5 00013:5 22000:30 20200:20 "
    "20020:20 20002:5 02200:20 02020:30 02002:20 00220:20 00202:5 00022:5 21100:30 21010:30 21001:20 "
    "20110:20 20101:10 20011:10 12100:30 12010:15 12001:10 02110:10 02101:5 02011:5 11200:20 10210:20 "
    "10201:10 01210:10 01201:10 00211:10 11020:10 10120:10 10021:10 01120:10 01021:10 00121:10 11002:10 "
    "10102:5 10012:5 01102:10 01012:10 00112:5 11110:30 11101:30 11011:30 10111:25 01111:20";

// The strips for such a number: reels without a paw have their own.
std::string_view stripsFor(std::string_view paws) {
    // Made once, at the first call, and kept for the rest of the program, so the returned view
    // stays valid. The keys are views into the tables' literals, which live as long.
    static const auto all = [] {
        std::map<std::string_view, std::string> strips;
        for (std::string_view table : {twoPaws, threePaws, fourPaws}) {
            for (std::string_view entry : split(table)) {
                const std::string_view spread = divide(entry, ':').first;
                for (std::size_t reel = 0; reel < spread.size(); reel++) {
                    const bool isPlain = spread[reel] == '0';
                    // For 21000 the lines become paws 2, paws 1, plain 3, plain 4, plain 5: a
                    // plain reel goes by its own number, one with paws by how many it has. As
                    // lines are appended, a spread listed twice would get ten.
                    strips[spread] += isPlain ? "0 | = plain " + std::to_string(reel + 1) + "\n"
                                              : "0 | = paws " + std::string(1, spread[reel]) + "\n";
                }
            }
        }
        return strips;
    }();
    return all.at(paws);
}

}  // namespace
}  // namespace pyxa

// 25 lines over five reels. Three cups win free spins with golden paws, few with many of them or many with few. Three
// pocket machines play by themselves.
MACHINE(Machine142, "Pixelpaw Arcade") {
    look({.Main = "#3a1a8a",
          .Accent = "#6affea",
          .Buttons = "#ff3a8c",
          .InfoButton = "#2a8aff",
          .BackgroundMain = "#c07aff",
          .FreeGameMain = "#ffd060",
          .Symbols = "* ink=#180a40; Z1 gold-wild; Z2 gold-wild; Z3 gold-wild",
          .Music = "machine_music_neon",
          .FreeGameMusic = "gold_free_spins_music"});
    symbols("Z1* Z2* Z3* Z B C D E A K Q J T S* X1* X2* X3*");
    symbols("BLANK JACKPOT1 JACKPOT2 JACKPOT3 SEVEN1 SEVEN2 SEVEN3 BAR3 BAR2 BAR1");  // of the pocket machines
    symbols("PRINT");                                                                 // of a golden wild's paw
    group("WILDS", "Z Z1 Z2 Z3");
    reels(R"(
         24 | K E Z Q A T C J E Q B J S K D A X1 C Q T J D K Q X1 C A S J D A K T B X1 Q E A C
         11 | E J Z A K T C E A D J Z Q E B Q K C T D A Z Q B Q E A C T Z E T J E
         24 | A J Z E A S Q K D Q T D S T C J E B S J D A T C X2 K C T E S Q K C X2 D E
          2 | Q E Z J K D A J C T K B T Q J B K Z D T J C Q A C E T D A E B
         13 | A T Z E K D J S C E Q B E X3 D K Z C K J B X3 Q C A S J D T A S T J B X3 E T D A
    )");
    // Neither S nor X1 to X3 stands on these strips or on the paw strips, so free spins bring
    // neither a new choice nor the pocket machines.
    reels("plain", R"(
          0 | K E Z Q A T C J E Q B J C K D A B C Q T J D K Q B C A C J D A K T B B
          0 | E J Z A K T C E A D J D Q E B Q K C T D A K T B Q E A C T J E T J Q
          0 | A J Z E A C Q K D Q T D C T C J E B C J D A T C B K C T E B Q K C B D E
          0 | Q E Z J K D A J C T K B T Q J B K Q D T J C Q A C E T D A E B
          0 | A T Z E K D J Q C E Q B E B D K Z C K J B B Q C A C J D T A C T J B B
    )");
    // On the first strip any three neighbours hold one golden wild, on the second two. On the
    // third only Z2 can stop, since the others weigh 0, and it brings Z1 and Z3 with it. Symbols
    // added here must keep these counts, or a spread would show more or fewer cats than its digits
    // say.
    reels("paws", R"(
          0 | K E Z3 Q A Z3 B T Z3 C J Z3 D T Z3
          0 | B Z2 Z3 C Z2 Z3 D Z2 Z3 E Z2 Z3 A Z2 Z3 K Z2 Z3 Q Z2 Z3 J Z2 Z3 T Z2 Z3
          0 | Z1:0 Z2 Z3:0 Q:0 A:0 T:0 C:0 J:0 E:0 Q:0 B:0 J:0 C:0 K:0 D:0
    )");
    for (std::string_view table : {twoPaws, threePaws, fourPaws}) {
        for (std::string_view entry : split(table)) {
            const std::string_view spread = divide(entry, ':').first;
            // Each spread becomes a reel set under its own digits, the name by which the FreeSpins
            // parts below find it through their tables.
            reels(spread, stripsFor(spread));
        }
    }
    lines(25, R"(
        run with WILDS  5    4    3    2
        Z               12   5    2    0.4
        B               6    4    1    0.2
        C               4    3    0.8  -
        D               4    3    0.8  -
        E               3    1.2  0.6  -
        A               3    1.2  0.6  -
        K               2    0.8  0.4  -
        Q               2    0.8  0.4  -
        J               1.6  0.6  0.2  -
        T               1.6  0.6  0.2  -
    )");
    // The names must be those of the FreeSpins parts below, and the texts in Says follow the same
    // order.
    add(Choice{.When = "any>=3 S",
               .Offers = "TwoPaws*12 | ThreePaws*8 | FourPaws*4",
               .Says = "SPINS WITH\n2 GOLDEN\nWILDS | SPINS WITH\n3 GOLDEN\nWILDS | SPINS WITH\n4 GOLDEN\nWILDS"});
    // X1 stands on the first reel only, X2 on the third and X3 on the fifth, so it takes all three
    // reels to start this. The first machine's JACKPOT1 has 40 of 95 on each reel, so all three
    // come up about once in 13 plays.
    add(PocketSlots{.When = "any>=3 X1 X2 X3",
                    .Reels = {{"BLANK:5 JACKPOT1:40 SEVEN1:5 BAR3:15 BAR2:15 BAR1:15",
                               "BLANK:5 JACKPOT1:40 SEVEN1:5 BAR3:15 BAR2:15 BAR1:15",
                               "BLANK:5 JACKPOT1:40 SEVEN1:5 BAR3:15 BAR2:15 BAR1:15"},
                              {"BLANK:5 JACKPOT2:15 SEVEN2:2 BAR3:15 BAR2:15 BAR1:15",
                               "BLANK:5 JACKPOT2:30 SEVEN2:2 BAR3:15 BAR2:15 BAR1:15",
                               "BLANK:5 JACKPOT2:30 SEVEN2:2 BAR3:15 BAR2:15 BAR1:15"},
                              {"BLANK:5 JACKPOT3:15 SEVEN3:2 BAR3:15 BAR2:15 BAR1:15",
                               "BLANK:5 JACKPOT3:12 SEVEN3:2 BAR3:15 BAR2:15 BAR1:15",
                               "BLANK:5 JACKPOT3:12 SEVEN3:2 BAR3:15 BAR2:15 BAR1:15"}},
                    .Pays = {R"(
        MINOR    25  all  JACKPOT1
        SEVEN    30  all  SEVEN1
        BAR3     25  all  BAR3
        BAR2     15  all  BAR2
        BAR1     5   all  BAR1
        ANY_BAR  2   all  BAR1 BAR2 BAR3
                             )",
                             R"(
        MAJOR    50  all  JACKPOT2
        SEVEN    50  all  SEVEN2
        BAR3     25  all  BAR3
        BAR2     15  all  BAR2
        BAR1     5   all  BAR1
        ANY_BAR  2   all  BAR1 BAR2 BAR3
                             )",
                             R"(
        GRAND    75  all  JACKPOT3
        SEVEN    50  all  SEVEN3
        BAR3     20  all  BAR3
        BAR2     15  all  BAR2
        BAR1     5   all  BAR1
        ANY_BAR  2   all  BAR1 BAR2 BAR3
                             )"}});
    add(FreeSpins{.Name = "TwoPaws", .More = "none", .Reels = twoPaws, .Light = "url(#two)"});
    add(FreeSpins{.Name = "ThreePaws", .More = "none", .Reels = threePaws, .Light = "url(#three)"});
    add(FreeSpins{.Name = "FourPaws", .More = "none", .Reels = fourPaws, .Light = "url(#four)"});
    add(RoamingWilds{.Wilds = "Z1 Z2 Z3", .Print = "PRINT"});
    // The tier names must match the row names in the pocket machines' tables, since isJackpot
    // looks them up here. The amounts 25, 50 and 75 stand in those rows too.
    add(Jackpots{.Tiers = "MINOR 25 0.01656, MAJOR 50 0.0133, GRAND 75 0.00524"});
    // Counted from 0, these stops are X1 Z X2 Z X3. The same numbers stand before the base strips.
    add(WelcomeSpins{.Stops = "18: 24 11 24 2 13"});
    add(Tips{.Says = "THREE POCKET MACHINES ON THE REELS START TO TURN, AND MAY STOP ON A JACKPOT"});
    add(Greeting{.Symbols = "X1 X2 X3 Z", .IsBeforeMusic = true});
    // Stops are counted from 0 on the base strips: for X MG, 24, 24 and 21 hit X1, X2 and X3 on
    // the first, third and fifth reel. Moving symbols on a strip means new numbers here.
    presets(R"(
        No win: 7 7 7 7 7, S FG: 12 8 12 8 25 free_game, X MG: 24 24 24 24 21 mini_game, Z Wild: 2 2 2 2 2
        B Warrior: 10 14 17 11 11, C Koi: 6 6 14 8 8, D Coins: 14 9 8 5 5, E Lotus: 8 7 3 1 3, A Ace: 4 8 4 6 0
        K King: 0 4 7 4 4, Q Queen: 3 12 9 0 7, J Jack: 7 1 1 3 6, T 10: 5 5 10 10 1
    )");
    tell("Z Z1 Z2 Z3",
         "Stand for any symbol on a line but trophies and pocket machines. The golden ones come in free spins only.");
    tell("S", "Three win free spins: 12 with two golden wilds in each, 8 with three, or 4 with four. You choose.");
    tell("X1 X2 X3",
         "Three of them start the pocket machines. Each pays for three of a kind: sevens 30 or 50 times your bet, bars "
         "5, 15 and up to 25 times, mixed bars twice, and the stars a jackpot.");
    returns(0.9084, 0x1bde4f7a63d5b4ae);
}

namespace pyxa {
namespace {

// --- The golden cats ------------------------------------------------------------------------------------------------

class RoamingWildsRule : public Part {
public:
    RoamingWildsRule(Rules& rules, const RoamingWilds& options)
        : Part(rules, options.Name),
          Print(rules.Tables.symbol(options.Print)),
          _wilds(rules.Tables.symbols(options.Wilds)) {}

    const Symbol Print;
    Symbol wild() const { return _wilds.front(); }
    bool isWild(Symbol symbol) const { return std::ranges::find(_wilds, symbol) != _wilds.end(); }
    // The order matters: the cat with number i flies to cell i, and the show asks for the cells
    // again when it settles. For 21000 the two cells of the first reel come before the one of the
    // second.
    std::vector<Cell> cells(const Spin& spin) const {  // in which they land, from the left and from above
        std::vector<Cell> cells;
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
            const std::span<const Symbol> shown = spin.Reels[reel].symbols();
            for (std::size_t row = 0; row < shown.size(); row++) {
                if (isWild(shown[row]))
                    cells.push_back({static_cast<std::uint8_t>(reel), static_cast<std::uint8_t>(row)});
            }
        }
        return cells;
    }

    // Takes no step in the spin: golden wilds reach the reels through the strips alone.
    void join(Order&) override {}

private:
    const std::vector<Symbol> _wilds;
};

// Once they have landed, the reels show them: then they win as any other wild does.
class RoamingWildsShow : public Show {
public:
    RoamingWildsShow(SlotGameController& game, const RoamingWildsRule& rule)
        : Show(game, rule), _rule(rule), _covered(game) {
        // Four is the most paws of any spread. begin reaches for the cats with at, so a fifth cell
        // would throw.
        constexpr std::size_t most = 4;
        SceneObject& sky = Skin::addObject(game.object(), "RoamingWilds", {}, {1280, 720});
        sky.add<Canvas>(60);
        const SymbolView& example = game.BaseReels->getReelByIndex(0).View->symbolsPool->example(*_rule.wild());
        for (std::size_t i = 0; i < most; i++) {
            SceneObject& wild = Skin::addObject(sky, "Wild", {}, example.picture->object().place.size);
            wild.add<Image>(example.picture->picture);
            wild.add<AnimationMachine>(
                "Idle loop; Come: pop in 0.4 then Hover; Up: jump 0.5 then Hover; Hover: float 1.4 loop; "
                "Down: bounce 0.45 then Idle");
            addParticles(wild.addChild("Trail"), "stars");
            wild.setActive(false);
            _wilds.emplace_back(wild);
        }
    }

    // The spin already holds its result here, so the cats can set out for their cells at once. A
    // spin without golden wilds ends the run: the next one with them has the cats come in anew.
    Routine begin(const Spin& spin) override {
        const std::vector<Cell> cells = _rule.cells(spin);
        if (cells.empty()) _areThere = false;
        if (cells.empty()) co_return;
        for (std::size_t i = 0; i < cells.size(); i++) _wilds.at(i)->setActive(true);
        // exchange gives the old value and sets the flag: false on the first free spin, where come
        // is awaited, true on the later ones, where the cats start from the cells they last landed
        // on.
        if (std::exchange(_areThere, true))
            _covered.coverAgain();
        else
            co_await come(cells.size());
        _covered.cover(spin, [this](Symbol symbol, Symbol) { return _rule.isWild(symbol) ? _rule.Print : symbol; });
        takeOff(cells);
    }
    void land(const Spin&, SlotReelController&) override {
        // A forced stop puts the cats on their cells at once, so that they do not fly on over
        // standing reels.
        if (game().reels().isForceStop()) _flight.complete();
    }
    Routine settle(const Spin& spin) override {
        if (_rule.cells(spin).empty()) co_return;
        // Cats still in the air are put on their cells first, or they would bounce on the way.
        _flight.complete();
        game().play("nudge_wild_landing");
        for (std::size_t i = 0; i < _rule.cells(spin).size(); i++) _wilds[i]->get<AnimationMachine>()->trigger("Down");
        co_await seconds(0.45);
        // The golden symbols take the place of the prints before the cats above them go, with no
        // wait between.
        _covered.uncover();
        breakOff();
        co_await seconds(0.55);
    }
    void breakOff() override {
        for (const auto& wild : _wilds) wild->setActive(false);
    }

private:
    // Before the first free spin they wait in a row over the reels.
    Routine come(std::size_t count) {
        game().play("expanding_wild");
        for (std::size_t i = 0; i < count; i++) {
            // Centres the row: four cats stand at -225, -75, 75 and 225 from the middle, two at
            // -75 and 75. count must be at least 1, as count - 1 would wrap round at 0; begin sees
            // to that.
            const float x = 150 * (static_cast<float>(i) - static_cast<float>(count - 1) / 2);
            _wilds[i]->place.position = {reelsWindow.center().x + x, reelsWindow.center().y, 0};
            _wilds[i]->get<AnimationMachine>()->trigger("Come");
        }
        co_await seconds(1.5);
    }

    void takeOff(const std::vector<Cell>& cells) {
        constexpr float duration = 2.2F, height = 60;
        game().play("reward_fly");
        _flight = world().tweens().sequence();
        for (std::size_t i = 0; i < cells.size(); i++) {
            SceneObject& wild = *_wilds[i];
            const Vec2 from = wild.place.position.xy(), to = placeOf(cells[i]);
            // from and to are copied, as the tween runs on after the loop has left them; wild is a
            // reference, so the object itself moves.
            const auto fly = [=, &wild](float progress) {
                // The sine is 0 at both ends and 1 halfway, so a cat rises 60 above the straight
                // way and still starts and lands exactly.
                const float up = height * std::sin(progress * std::numbers::pi_v<float>);
                const Vec2 at = from + (to - from) * progress + Vec2{0, up};
                wild.place.position = {at.x, at.y, 0};
            };
            _flight.join(world().tweens().animate(duration, fly).ease(Ease::InOutSine).with(wild));
            wild.get<AnimationMachine>()->trigger("Up");
            wild.find("Trail")->get<Particles>()->play();
        }
    }
    Vec2 placeOf(Cell cell) const {
        const ReelView& reel = *game().BaseReels->getReelByIndex(cell.Reel).View;
        const SymbolView& example = reel.symbolsPool->example(*_rule.wild());
        // With three rows, rows 0, 1 and 2 give 1, 0 and -1 symbol heights from the middle, as y
        // grows upwards. The picture's own offset in the symbol is added, since a cat is the
        // picture alone.
        const float row = static_cast<float>(game().rules().rowsInSight() - 1) / 2 - static_cast<float>(cell.Row);
        return rectIn(game().object(), *reel.symbolsContainer).center() + Vec2{0, row * example.object().place.size.y} +
               example.picture->object().place.position.xy();
    }

    const RoamingWildsRule& _rule;
    CoveredReels _covered;
    std::vector<Ref<SceneObject>> _wilds;
    TweenSequence _flight;
    bool _areThere = false;
};

// Hands out a bare new: the caller has to own the part.
Part* RoamingWilds::make(Rules& rules) const {
    return new Shown<RoamingWildsRule, RoamingWildsShow>(rules, *this);
}

// --- The pocket machines ---------------------------------------------------------------------------------------------

constexpr std::size_t pocketSlots = 3, pocketReels = 3;

struct PocketsPlayed : Decision {
    std::array<std::array<Symbol, pocketReels>, pocketSlots> Lines;
    // An index into allCombos, whose entries later pays may move in memory; empty if the machine
    // won nothing.
    std::array<std::optional<std::size_t>, pocketSlots> Wins;  // which of the spin's wins is theirs
    double Plain = 0;                                          // in bets, without jackpots

    void members(engine::Members& m) override { m("Plain", Plain); }
};

class PocketSlotsRule : public Deciding<PocketsPlayed> {
public:
    PocketSlotsRule(Rules& rules, const PocketSlots& options)
        : Deciding(rules, options.Name), When(rules, options.When) {
        for (std::size_t slot = 0; slot < pocketSlots; slot++) {
            for (std::string_view reel : options.Reels[slot])
                _reels[slot].emplace_back(rules, rules.Tables.weightedSymbols(reel));
            _pays[slot] = rules.Tables.rules(options.Pays[slot]);
            rules.Tables.record(options.Pays[slot]);
        }
    }

    const Trigger When;
    const std::vector<SlotRule>& pays(std::size_t slot) const { return _pays[slot]; }
    // Symbols are reused in turn: BAR3 with one symbol gives it three times, ANY_BAR gives BAR1
    // BAR2 BAR3. Both the cheats and the pay table rely on this, and on Symbols not being empty.
    static Symbol symbolOf(const SlotRule& pay, std::size_t reel) { return pay.Symbols[reel % pay.Symbols.size()]; }
    bool isJackpot(std::string_view pay) const { return _rules.part("Jackpots").worth(pay).has_value(); }
    // For the flicker alone. It draws with the caller's random, apart from the draws that decide.
    Symbol any(std::size_t slot, engine::Random& random) const { return _reels[slot].front().any(random); }

    void join(Order& order) override { order.at<&PocketSlotsRule::play>(Step::Features, *this); }
    std::string_view bonusGame() const override { return "bonus"; }
    std::vector<std::string> cheats() const override {  // "2: ANY_BAR" lets the second machine pay for mixed bars
        std::vector<std::string> all;
        for (std::size_t slot = 0; slot < pocketSlots; slot++) {
            const std::string machine = std::to_string(slot + 1) + ": ";
            for (std::string_view what : {"rnd", "BLANK"}) all.push_back(machine + std::string(what));
            for (const SlotRule& pay : _pays[slot]) all.push_back(machine + std::string(pay.Name));
        }
        return all;
    }
    void force(std::string_view text) override {
        // "2: ANY_BAR" becomes slot 1 with its row found, and fixes BAR1 BAR2 BAR3, which fit no
        // row above ANY_BAR. A text that names no row, such as rnd, is passed on to the reels
        // instead. A machine number outside 1 to 3 makes at throw before a reel is touched.
        const auto [machine, what] = divide(text, ':');
        const auto slot = static_cast<std::size_t>(wholeNumber(machine) - 1);
        const auto pay = std::ranges::find(_pays.at(slot), trim(what), &SlotRule::Name);
        for (std::size_t reel = 0; reel < pocketReels; reel++)
            _reels[slot][reel].fix(pay == _pays[slot].end() ? what : symbolOf(*pay, reel)->Name);
    }

private:
    void play(Spin& spin) {
        if (!spin.isBaseGame() || !When.in(spin)) return;
        // The decision is what the show looks for; spins that return above have none and play
        // nothing.
        PocketsPlayed& played = decide(spin);
        for (std::size_t slot = 0; slot < pocketSlots; slot++) {
            for (std::size_t reel = 0; reel < pocketReels; reel++) played.Lines[slot][reel] = _reels[slot][reel].draw();
            const SlotRule* pay = payFor(slot, played.Lines[slot]);
            if (!pay) continue;
            // Taken before pay, so it is the index of the win about to be added.
            played.Wins[slot] = spin.allCombos().size();
            if (!isJackpot(pay->Name)) played.Plain += pay->Factor;
            // A jackpot is paid under its tier's name, by which the show knows it again; other
            // wins carry the part's own name.
            spin.pay(isJackpot(pay->Name) ? std::string_view(pay->Name) : Name, pay->Factor);
            spin.allCombos().back().IsHidden = true;
        }
    }
    const SlotRule* payFor(std::size_t slot, const std::array<Symbol, pocketReels>& line) const {
        // BAR1 three times fits both BAR1 for 5 and ANY_BAR for 2; the upper row wins, so 5 is
        // paid.
        for (const SlotRule& pay : _pays[slot]) {
            const auto counts = [&pay](Symbol symbol) { return symbol->isAnyOf(pay.Symbols); };
            if (std::ranges::all_of(line, counts)) return &pay;
        }
        return nullptr;
    }

    std::array<std::vector<FixedDraw<Symbol>>, pocketSlots> _reels;
    std::array<std::vector<SlotRule>, pocketSlots> _pays;
};

// The three of them stand before the machine. Their symbols flicker and stop one after the other.
class PocketSlotsShow : public Show {
public:
    PocketSlotsShow(SlotGameController& game, PocketSlotsRule& rule) : Show(game, rule), _rule(rule) {
        SceneObject& place = Skin::addObject(game.object(), "PocketSlots", {}, {1280, 720});
        place.add<Canvas>(150);
        Skin::addShroud(place, 0.6F);
        for (std::size_t slot = 0; slot < pocketSlots; slot++) addSlot(place, slot);
        _place = place.add<GameWidget>();
        place.setActive(false);
    }

    Routine play(const Spin& spin) override {
        if (!_rule.in(spin)) co_return;
        co_await game().showTrigger(_rule.When.in(spin), "bonus_trigger");
        const PocketsPlayed& played = *_rule.in(spin);
        game().Music->begin("bonus_music");
        for (std::size_t slot = 0; slot < pocketSlots; slot++) showJackpot(slot);
        // The bet and the meters may have changed since the last time, so the pay tables are
        // filled anew before they are seen.
        for (const auto& [text, bets] : _prices) text->setText(StringUtil::getAmount(inCoins(bets, game().bet()), 8));
        // They stand before the jackpots' own meters.
        for (const auto& [text, jackpot] : _jackpots) text->setText(meterOf(game().object(), jackpot).text());
        _place->appear();
        co_await seconds(1.5);  // to see what they pay
        std::int64_t total = 0;
        for (std::size_t slot = 0; slot < pocketSlots; slot++) {
            co_await turn(slot, played.Lines[slot]);
            const Combo* win = played.Wins[slot] ? &spin.allCombos()[*played.Wins[slot]] : nullptr;
            co_await tell(slot, win, win ? spin.worth(*win) : 0);
            total += win ? spin.worth(*win) : 0;
            co_await seconds(0.6);
        }
        co_await seconds(0.7);
        co_await _place->hide();
        _place->disappear();
        game().Music->end();
        // total holds jackpots too. SEVEN for 30 and GRAND together open the pop-up with the sum
        // of both; GRAND alone leaves Plain at 0 and opens none.
        if (played.Plain > 0) co_await game().PopUp->tell(total);  // jackpots alone have told everything
    }

private:
    static constexpr float cell = 104;

    void addSlot(SceneObject& place, std::size_t slot) {
        struct Body {
            std::string_view Title, Main, Dark;
        };
        constexpr std::array<Body, pocketSlots> bodies{
            {{"MINOR", "#ff3a8c", "#7a1050"}, {"MAJOR", "#2ab0e8", "#0a3a8a"}, {"GRAND", "#ffb02a", "#9a3a08"}}};
        const auto& [title, main, dark] = bodies[slot];
        const Vec2 at{410 * (static_cast<float>(slot) - 1), 20};
        SceneObject& body = Skin::addObject(place, "Pocket", at, {390, 430});
        body.add<AnimationMachine>("Idle loop; Win: pulse 0.8 then Idle");
        addPicture(body, MachineArt::of(game().Look.Art).name("pocket"),
                   {{"main", std::string(main)}, {"dark", std::string(dark)}});
        Skin::addText(body, title, {0, 126}, {230, 36}, Skin::golden(28));
        for (std::size_t reel = 0; reel < pocketReels; reel++) {
            const Vec2 window{116 * (static_cast<float>(reel) - 1), 29};
            SceneObject& ground = Skin::addObject(body, "Reel", window, {112, 124});
            addPicture(ground, "reel", {{"main", "#ffffff"}});
            _cells[slot][reel] = Skin::addObject(ground, "Symbol", {}, {cell, cell}).add<Image>();
        }
        // Must hang directly on body: tell finds the Win animation through the text's parent.
        _texts[slot] = Skin::addText(body, "", {0, -82}, {260, 50}, Skin::golden(40));
        addPayTable(place, slot, at - Vec2{0, 277});
    }
    // Below it: what three symbols pay.
    void addPayTable(SceneObject& place, std::size_t slot, Vec2 at) {
        constexpr float icon = 30;
        constexpr std::size_t rows = 3;
        SceneObject& plate = Skin::addObject(place, "PayTable", at, {390, 116});
        addPicture(plate, "meter", {{"main", game().Look.Main}});
        for (std::size_t i = 0; i < _rule.pays(slot).size(); i++) {
            const SlotRule& pay = _rule.pays(slot)[i];
            // The first three rows stand on the left, the next three on the right: i = 4 gives x
            // 20 and y 0. A seventh would lie on top of the fourth.
            const Vec2 first{i < rows ? -168.0F : 20.0F, 34 - 34 * static_cast<float>(i % rows)};
            for (std::size_t reel = 0; reel < pocketReels; reel++) {
                const SymbolLook look(*PocketSlotsRule::symbolOf(pay, reel));
                Skin::addObject(plate, "Symbol", first + Vec2{icon * static_cast<float>(reel), 0}, {icon, icon})
                    .add<Image>(look.picture({icon, icon}));
            }
            Label& text = Skin::addText(plate, pay.Name, first + Vec2{3 * icon + 24, 0}, {76, 30}, Skin::golden(22));
            text.shrinksTo = 12;
            if (_rule.isJackpot(pay.Name))
                _jackpots.emplace_back(text, pay.Name);
            else
                _prices.emplace_back(text, pay.Factor);
        }
    }

    // Before it turns: what everybody hopes for, and nothing of the last time.
    void showJackpot(std::size_t slot) {
        _texts[slot]->setText("");
        for (std::size_t reel = 0; reel < pocketReels; reel++)
            write(slot, reel, PocketSlotsRule::symbolOf(_rule.pays(slot).front(), reel));
    }
    Routine turn(std::size_t slot, std::array<Symbol, pocketReels> line) {
        constexpr int flickers = 8;
        AudioHandler turning = game().play("side_reel_spin");
        for (std::size_t stopped = 0; stopped < pocketReels; stopped++) {
            // Eight flickers of 0.06 seconds make 0.48 for each reel, 1.44 for a machine. Reels
            // that have stopped keep their symbol, as the inner loop starts at stopped.
            for (int i = 0; i < flickers; i++) {
                for (std::size_t reel = stopped; reel < pocketReels; reel++)
                    write(slot, reel, _rule.any(slot, _random));
                co_await seconds(0.06);
            }
            write(slot, stopped, line[stopped]);
            game().play("side_reel_stop");
        }
        turning.fadeOut(0.15F, ActionType::Kill);
    }
    Routine tell(std::size_t slot, const Combo* win, std::int64_t coins) {
        const bool isJackpot = win && _rule.isJackpot(win->RuleName);
        _texts[slot]->setText(isJackpot ? "JACKPOT" : win ? StringUtil::getPriceFormat(coins) : "NO WIN");
        if (!win) co_return;
        _texts[slot]->object().parent()->get<AnimationMachine>()->trigger("Win");
        game().Music->playTune(win->Factor);
        if (isJackpot) {
            co_await seconds(1);  // the pop-up covers what has won it
            co_await game().tellHidden(*win);
        }
        game().count(coins);
    }
    void write(std::size_t slot, std::size_t reel, Symbol symbol) {
        const SymbolLook look(*symbol);
        Image& image = *_cells[slot][reel];
        // A blank shows as an empty cell; the next other symbol switches the image on again.
        image.object().setActive(look.role != "blank");
        if (look.role != "blank") image.setPicture(look.picture({cell, cell}));
    }

    const PocketSlotsRule& _rule;
    Ref<GameWidget> _place;
    std::array<std::array<Ref<Image>, pocketReels>, pocketSlots> _cells;
    std::array<Ref<Label>, pocketSlots> _texts;
    // The views point into the rule's pay names, so its tables must outlive the show and stay
    // unchanged.
    std::vector<std::pair<Ref<Label>, std::string_view>> _jackpots;  // in their pay tables
    std::vector<std::pair<Ref<Label>, double>> _prices;              // of the others there, in bets
    Random _random;
};

Part* PocketSlots::make(Rules& rules) const {
    return new Shown<PocketSlotsRule, PocketSlotsShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
