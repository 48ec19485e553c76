/*
 * Defines a machine and, below it, the rule and the show behind its part LiftingRows. On the spin
 * that starts respins and on each respin, the rule looks for newly full rows among the held coins,
 * exchanges all coins for better ones and records each step in a RowsLifted decision. The show
 * plays that record and works out no values itself. Each side keeps its own count, _lifted in the
 * rule and _full in the show, and both have to start anew with each round of respins.
 */
#include "core/ui/Skin.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/kit/SymbolLook.h"
#include "slots/engine/parts/HoldAndRespinRule.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// Each row of the board that is full of coins for the first time lifts all of them: they are worth as much as the next
// better ones.
struct LiftingRows {
    std::string_view Name = "LiftingRows";
    std::string_view Respins = "Respins";
    std::string_view Colors = "#2a86f0 #a040e8 #ffb820";  // that coins have after one full row, two and three

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Five lines. The one wild of the middle reel multiplies, horns open a board of parcels, and three parcels on the reels
// start respins in which every full row lifts what all of them hold.
MACHINE(Machine005, "Puddlewick Parcel Post") {
    look({.Main = "#b8322c",
          .Accent = "#ffe9b0",
          .Buttons = "#2a6ac0",
          .InfoButton = "#2c9468",
          .BackgroundMain = "#bfe4ff",
          .FreeGameMain = "#ffd0a0",
          .Symbols = "* ink=#3a1418; WX2 wildx name=2X; WX3 wildx name=3X; WX5 wildx name=5X; WX10 wildx name=10X; "
                     "WX100 wildx name=100X; RS1 prize; BN scatter",
          .Music = "machine_music_carnival"});
    symbols("WX100=100 WX10=10 WX5=5 WX3=3 WX2=2 W R7 B7 G7 SG BE CO CC BN* RS1* BL");
    group("WILDS", "WX100 WX10 WX5 WX3 WX2 W");
    reels(R"(
          5 | BL CO BL R7 BL W BL CC BL CO BL G7 BL BN BL SG BL R7 BL BE BL R7 BL W BL CC BL BN BL B7 BL G7 BL BN BL
              SG BL W BL BE BL BN BL CO BL W BL CC BL W BL B7 BL G7 BL W BL SG RS1 RS1 RS1 CO BL BN BL CC BL CO BL BE
              BL CO BL CC BL BN BL B7 BL G7
          5 | BL BE BL R7 BL WX100 BL BE BL CO BL G7 BL BN BL SG BL R7 BL BN BL R7 BL CC BL BE BL BN BL B7 BL G7 BL
              BN BL SG BL W BL BE BL BN BL CO BL W BL CC BL W BL B7 BL G7 BL W BL SG RS1 RS1 BL CO BL BN BL CC BL CO
              BL BN BL CO BL CC BL BN BL B7 BL G7
          9 | BL W BL R7 BL CC BL B7 BL W BL G7 BL BN BL SG BL R7 BL BE BL R7 BL W BL BE BL BN BL B7 BL G7 BL BN BL
              SG BL CO BL BE BL BN BL CO BL W BL CC BL W BL B7 BL G7 BL W BL SG RS1 RS1 RS1 CO BL BN BL CC BL CO BL
              BE BL CO BL CC BL BN BL B7 BL G7
    )");
    lines(5, R"(
        W     20   all  WILDS
        R7    10   all  R7 WILDS
        B7    5    all  B7 WILDS
        SG    4    all  SG WILDS
        BE    3    all  BE WILDS
        G7    2    all  G7 WILDS
        CO    2    all  CO WILDS
        CC    1    all  CC WILDS
        ANY7  0.4  all  R7 B7 G7 WILDS
    )");
    symbolsMultiply();
    add(Jackpots{.Tiers = "MINI 10 0.0335, MINOR 25 0.017, MAJOR 50 0.0075, GRAND 100 0.0045", .ShineForCoins = true});
    // WX100 stands once on the middle strip and marks the place. The weights add up to 100, so it
    // becomes 2X in 50 of 100 cases and stays 100X in 5.
    add(DrawnSymbols{.Places = "WX100", .Draws = "WX100:5 WX10:10 WX5:15 WX3:20 WX2:50"});
    // The weights add up to 10000: 4684 coins in 10000 are worth 1, and one is the GRAND.
    // LiftingRowsRule::better moves along these values, so their order is also the order of
    // lifting.
    add(ValuedCoins{.Coin = "RS1", .Values = "1:4684 2:2500 3:1200 4:800 5:600 MINI:200 MINOR:10 MAJOR:5 GRAND:1"});
    // Nine coins can't land at once, since the middle strip has just two RS1, so FullPays takes at
    // least one respin. Unless keeps three BN, which open the board below, from starting respins
    // as well.
    add(HoldAndRespin{
        .Unless = "any>=3 BN", .Chance = "4 in 100", .FullPays = 500, .LastIsAwaited = true, .IsForetold = true});
    add(LiftingRows{});
    add(PickBoard{.When = "any>=3 BN",
                  .Prizes = "50:2 20:10 15:15 10:30 4:43",
                  .Alike = 3,
                  .ComesLate = true,
                  .Title = "FIND THREE OF A KIND",
                  .Cover = "parcel",
                  .TellsCoins = true});
    add(WelcomeSpins{.Stops = "1: 31 43 39, 2: 73 73 73, 3: 43 5 43, 4: 10 43 47, 5: 57 58 61"});
    add(Greeting{.Symbols = "RS1 BN", .IsBeforeMusic = true});
    add(Tips{.Says = "THREE PARCELS START RESPINS, AND THEN THEY PAY"});
    // Stops count from 0 and name the middle of three rows. RESPINx8, 59 59 59, shows entries 58
    // to 60: three RS1, two and three.
    presets(R"(
        WILDx: 5 5 9, WILD: 45 45 45, RED777: 21 21 21, BLUE777: 29 29 29, GREY777: 11 11 11, SG: 15 15 15,
        BE: 39 39 39, CO: 61 61 61, CC: 47 47 47, BONUS: 13 13 13, RESPINx3: 59 61 62, RESPINx4: 59 60 62,
        RESPINx5: 59 59 62, RESPINx6: 59 61 59, RESPINx7: 59 60 59, RESPINx8: 59 59 59
    )");
    tell("W WX2 WX3 WX5 WX10 WX100",
         "Stand for any symbol on a line but horns and parcels. Some multiply the win, by up to 100.");
    tell("RS1",
         "Three or more parcels are held, and the other cells spin again: three times, and three times anew after each "
         "new parcel. Each row that fills lifts all parcels by one step: 1X, 2X, 3X, 4X, 5X, then the four jackpots. "
         "At the end all of them pay, and nine pay 500 times your bet besides.");
    tell("BN",
         "Three horns, wherever they sound, open a board of parcels. The prize that you find three times is yours.");
    returns(0.8582, 0x26431d5c6d1ead1d);
}

namespace pyxa {
namespace {

struct RowsLifted : Decision {
    std::vector<std::size_t> Rows;                // that are full for the first time, one after another
    std::vector<std::vector<Symbol>> Coins = {};  // after each of them, what lies on each cell; none: nothing

    void members(engine::Members& m) override { m("Rows", Rows); }
};

class LiftingRowsRule : public Deciding<RowsLifted> {
public:
    LiftingRowsRule(Rules& rules, const LiftingRows& options)
        : Deciding(rules, options.Name), Colors(split(options.Colors)), _name(options.Respins) {
        rules.Tables.record("lifting rows");
    }

    const std::vector<std::string_view> Colors;
    const HoldAndRespinRule& respins() const { return *_respins; }
    void join(Order& order) override {
        // Null until join has run, so respins() and lift must not be called earlier.
        _respins = &_rules.part<HoldAndRespinRule>(_name);
        order.at<&LiftingRowsRule::lift>(Step::Board, *this);
    }

private:
    void lift(Spin& spin) {
        if (!_respins->in(spin)) return;
        // A spin in respins that is not itself played as one is the spin that starts them, so the
        // rows of the last round are forgotten here.
        if (!_respins->isPlayed(spin)) _lifted = 0;
        const auto rows = static_cast<std::size_t>(_rules.rowsInSight());
        // Each row lifts by itself. If the first coins fill two rows, as 59 59 59 does, a coin of
        // 1 goes to 2 and then to 3, and both steps are recorded.
        for (std::size_t row : {1, 0, 2}) {  // as lines are numbered
            if ((_lifted >> row & 1) == 1 || !isFull(row, rows)) continue;
            _lifted |= std::uint64_t{1} << row;
            RowsLifted& lifted = decide(spin);
            lifted.Rows.push_back(row);
            std::vector<Symbol>& coins = lifted.Coins.emplace_back();
            for (std::size_t cell = 0; cell < _respins->cells().Reels.size(); cell++) {
                const Symbol coin = _respins->held(cell);
                coins.push_back(coin ? better(coin) : nullptr);
                // Exchanged at once, so that a further row in this loop starts from the lifted
                // coins.
                _respins->exchange(cell, coins.back());
            }
        }
    }

    // Cells are numbered along each reel, then on to the next: with three rows, row 1 is cells 1,
    // 4 and 7.
    bool isFull(std::size_t row, std::size_t rows) const {
        for (std::size_t cell = row; cell < _respins->cells().Reels.size(); cell += rows) {
            if (!_respins->held(cell)) return false;
        }
        return true;
    }

    // Takes the next prize and stops at the end: 5 becomes MINI, and GRAND stays GRAND. The coin
    // is found by its factor, so factors have to differ; with two alike, the first would be found
    // each time and lifting would get stuck.
    Symbol better(Symbol coin) const {
        const Prizes& values = _respins->coins().values();
        const auto worth = std::ranges::find(values, coin->factor(), &Prizes::Prize::Factor) - values.begin();
        return _respins->coins().coin(std::min(static_cast<std::size_t>(worth) + 1, values.size() - 1));
    }

    const std::string_view _name;
    HoldAndRespinRule* _respins = nullptr;
    std::uint64_t _lifted = 0;  // bit i: row i has been full
};

// Each full row shines, and all coins change. Their colour tells how far they have been lifted, also on those that join
// them later.
class LiftingRowsShow : public Show {
public:
    LiftingRowsShow(SlotGameController& game, LiftingRowsRule& rule) : Show(game, rule), _rule(rule) {
        // The writer keeps this pointer, so the show has to live as long as the pool uses it.
        game.BaseReels->ReelControllers.front()->View->symbolsPool->Writers.push_back(
            [this](SymbolView& view, const SlotSymbol& symbol) { paint(view, symbol); });
    }

    // Rows that the first coins fill are seen as soon as the board is open.
    Routine begin(const Spin& spin) override {
        // The exchange empties _atFirst, so later respins of the round lift nothing here.
        if (_rule.respins().isPlayed(spin)) co_await lift(std::exchange(_atFirst, {}));
    }
    Routine settle(const Spin& spin) override {
        const RowsLifted* lifted = _rule.in(spin);
        // On the spin that starts the respins the board isn't open yet, so its lifts wait for
        // begin.
        if (lifted) _rule.respins().isPlayed(spin) ? co_await lift(*lifted) : void(_atFirst = *lifted);
    }
    void rest(const Spin& spin) override {
        if (_rule.respins().isLast(spin)) _full = 0;
    }
    void breakOff() override {
        // Left in place, these rows would be played in later respins whose first coins fill none.
        _atFirst = {};
        _full = 0;
    }

private:
    void paint(SymbolView& view, const SlotSymbol& symbol) {
        if (!_rule.respins().coins().isKind(symbol)) return;
        // Made once, at the first coin, and shared by coins of all values: entry 0 is plain, entry
        // i has the colour for i full rows.
        if (_pictures.empty()) {
            SymbolLook look(symbol, game().Look.Symbols);
            const Vec2 size = view.picture->object().place.size;
            _pictures.push_back(look.picture(size));
            for (std::string_view color : _rule.Colors) {
                look.values["lifted"] = color;
                _pictures.push_back(look.picture(size));
            }
        }
        view.picture->setPicture(_pictures[std::min(_full, _pictures.size() - 1)]);
    }

    // Holds its own copy, so nothing depends on the caller's record during the pauses. Each row
    // takes 1.6 seconds: its own coins move first, then all coins change.
    Routine lift(RowsLifted lifted) {
        const auto& cells = game().reels().ReelControllers;
        const auto viewOf = [&](std::size_t cell) -> SymbolView& {
            return cells[cell]->getCurrentDisplayedSymbols().front()->view();
        };
        const auto rows = static_cast<std::size_t>(game().rules().rowsInSight());
        for (std::size_t i = 0; i < lifted.Rows.size(); i++) {
            game().play("symbol_highlight_win");
            for (std::size_t cell = lifted.Rows[i]; cell < cells.size(); cell += rows) viewOf(cell).Animator->play();
            co_await seconds(0.9);
            game().play("multiplier_up");
            // Counted before the coins are written, because paint picks their colour by _full.
            _full++;
            for (std::size_t cell = 0; cell < cells.size(); cell++) {
                const Symbol coin = lifted.Coins[i][cell];
                if (!coin) continue;
                cells[cell]->View->symbolsPool->write(viewOf(cell), *coin);
                viewOf(cell).Animator->playLanding();
            }
            co_await seconds(0.7);
        }
    }

    const LiftingRowsRule& _rule;
    RowsLifted _atFirst;
    std::size_t _full = 0;              // rows that have lifted the coins
    std::vector<PicturePtr> _pictures;  // of a coin, by full rows
};

// Defined down here, where both classes are complete; the machine above needs only the
// declaration.
Part* LiftingRows::make(Rules& rules) const {
    return new Shown<LiftingRowsRule, LiftingRowsShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
