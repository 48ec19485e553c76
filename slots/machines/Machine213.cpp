/*
 * Plays nine lines on which snow globes win free spins, and keeps some shaken globes as wild cells
 * until these are over. In each spin ShakenGlobesRule lays wilds over the kept cells, shakes some
 * of the globes that landed, and then works out which cells stay and whether it snows in all of
 * them. Cells are held as bits of a mask, and _kept carries them from spin to spin. The result
 * goes into a GlobesKept, from which ShakenGlobesShow closes its covers and celebrates the great
 * prize.
 */
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/dress/WildCovers.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/FreeSpinsRule.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// Some globes that land are shaken, so that it snows in them. On a line that wins free spins these stay where they are,
// and are wild to the last of them. Snow in the whole window wins the great prize and ends the free spins.
struct ShakenGlobes {
    std::string_view Name = "ShakenGlobes";
    std::string_view Globe, Shaken;
    std::string_view Wild, GlobeWild;     // what a shaken one is that stays, over other symbols and over a globe
    double Chance = 0, ChanceOnWins = 0;  // that a globe is shaken; on spins that win free spins, too
    double Prize = 0;                     // in bets

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Nine lines on the shelves of winter. A line of snow globes wins two free spins, in which those that it snows in stay.
MACHINE(Machine213, "Snow Globe Shop") {
    look({.Main = "#2a5a9a",
          .Accent = "#e8faff",
          .Buttons = "#b83a4a",
          .InfoButton = "#2a8a7a",
          .Paper = "#f2f6fa",
          .BackgroundMain = "#b8d8f4",
          .FreeGameMain = "#8a9ae0",
          .Symbols =
              "WILD flake; SLEIGH sleigh; SNOWMAN snowman; SKATE skate; MITTEN mitten; FIR fir; BONUS globe; WBONUS "
              "shaken-globe; GLOBEWILD globe-cell",
          .Music = "machine_music_snow",
          .Tunes = "5 15"});
    oldTimer();
    symbols("WILD SLEIGH SNOWMAN SKATE MITTEN FIR BONUS WBONUS GLOBEWILD");
    group("WILDS", "WILD GLOBEWILD");
    // BONUS stands in a block of three on each reel, so globes can fill the window. The blocks are
    // at stops 6 to 8, 9 to 11 and 10 to 12, as on the free reels, because the presets of both use
    // 7 10 11.
    reels(R"(
          2 | FIR:2426? MITTEN:976? SNOWMAN:400 MITTEN:976? SKATE:90 MITTEN:976? BONUS:640 BONUS:640 BONUS:640
              MITTEN:976? SKATE:90 MITTEN:976? WILD:140 SKATE:90 SLEIGH:240 MITTEN:976? SKATE:90 MITTEN:976?
          4 | MITTEN:2157? FIR:132? SKATE:580 FIR:132? SNOWMAN:380 FIR:132? SLEIGH:220 SKATE:580 FIR:132? BONUS:640
              BONUS:640 BONUS:640 SKATE:580 MITTEN:2157? FIR:132? WILD:130 FIR:132? SKATE:580
          3 | SKATE:1238 FIR:1098? MITTEN:117? SNOWMAN:360 FIR:1098? MITTEN:117? WILD:120 MITTEN:117? FIR:1098?
              MITTEN:117? BONUS:576 BONUS:576 BONUS:576 FIR:1098? SLEIGH:200 MITTEN:117? SKATE:1238 FIR:1098?
    )");
    reels("free", R"(
          2 | FIR:1768 MITTEN:700 SNOWMAN:400 FIR:1768 SKATE:90 MITTEN:600 BONUS:960 BONUS:1280 BONUS:960 FIR:1547
              SKATE:90 MITTEN:700 WILD:140 FIR:1768 SLEIGH:240 MITTEN:700 SKATE:90 FIR:1768
          4 | MITTEN:1547 FIR:96 SKATE:580 MITTEN:1547 SNOWMAN:380 FIR:96 SLEIGH:220 MITTEN:1547 FIR:72 BONUS:960
              BONUS:1280 BONUS:960 SKATE:500 MITTEN:1547 FIR:96 WILD:130 MITTEN:1547 SKATE:580
          3 | SKATE:1238 FIR:800 MITTEN:84 SNOWMAN:360 FIR:800 MITTEN:84 WILD:120 SKATE:1238 FIR:800 MITTEN:72
              BONUS:896 BONUS:1120 BONUS:896 FIR:600 SLEIGH:200 MITTEN:84 SKATE:1238 FIR:800
    )");
    lines(9, R"(
        WILDS    40   all  WILDS
        SLEIGH   15   all  SLEIGH WILDS
        SNOWMAN  5    all  SNOWMAN WILDS
        SKATE    1.2  all  SKATE WILDS
        MITTEN   0.6  all  MITTEN WILDS
        FIR      0.4  all  FIR WILDS
    )");
    // GLOBEWILD counts as a globe but WILD does not: a kept cell helps a line of globes only when
    // another globe lands in it. Nine lines of globes at once bring 9 × 2 = 18 free spins.
    add(FreeSpins{.When = "all BONUS WBONUS GLOBEWILD on lines",
                  .Count = "2",
                  .ForEachLine = true,
                  .ShowsLinesAtOnce = true,
                  .Reels = "free"});
    // A globe shaken on a spin that wins free spins can become a lasting wild, so the chance there
    // is 1/6 instead of 1/2.
    add(ShakenGlobes{.Globe = "BONUS",
                     .Shaken = "WBONUS",
                     .Wild = "WILD",
                     .GlobeWild = "GLOBEWILD",
                     .Chance = 1.0 / 2,
                     .ChanceOnWins = 1.0 / 6,
                     .Prize = 1000});
    presets("GLOBES: 7 10 11, A LINE OF GLOBES: 5 10 12, SLEIGHS: 14 6 14 mega_win, SNOWMEN: 2 4 3 super_win");
    presets("free", "GLOBES: 7 10 11, A LINE OF GLOBES: 5 10 12, ONE GLOBE: 5 4 4, NO GLOBES: 2 4 4");
    tell("WILD", "Stands for any symbol on a line except globes.");
    tell("BONUS", "Each line of globes wins 2 free spins, also in free spins.");
    tell("WBONUS",
         "It snows in some of the globes. On a line that wins free spins these stay where they are, and are wild to "
         "the last one. Golden ones count on lines of globes, too. Snow in all nine places wins 1,000 times your "
         "bet and ends the free spins.");
    returns(0.9300, 0xb50163ceb05137fc);
}

namespace pyxa {
namespace {

// What the rule tells the show about one spin. Next already includes the cells newly kept in it.
// AreAll also counts shaken globes that are on no line of globes and so are missing from Next.
struct GlobesKept : Decision {
    std::uint64_t Next = 0;  // cells that stay, see WildCovers
    bool AreAll = false;

    void members(engine::Members& m) override { m("Next", Next)("AreAll", AreAll); }
};

class ShakenGlobesRule : public Deciding<GlobesKept> {
public:
    ShakenGlobesRule(Rules& rules, const ShakenGlobes& options)
        : Deciding(rules, options.Name),
          Wild(rules.Tables.symbol(options.Wild)),
          GlobeWild(rules.Tables.symbol(options.GlobeWild)),
          _options(options),
          _globe(rules.Tables.symbol(options.Globe)),
          _shaken(rules.Tables.symbol(options.Shaken)) {
        rules.Tables.record(options.Globe, options.Shaken, options.Wild, options.GlobeWild);
        rules.Tables.record(options.Chance, options.ChanceOnWins, options.Prize);
    }

    // Declared before _options and so initialised before it, which is why the constructor reads
    // its parameter and not the member.
    const Symbol Wild, GlobeWild;
    std::uint64_t globesIn(const Spin& spin) const {  // cells, see WildCovers
        std::uint64_t globes = 0;
        for (Cell cell : _rules.field()->Cells) {
            const SlotSymbol& landed = *spin.Reels[cell.Reel].symbols()[cell.Row];
            // Shaken globes are globes, too: cover() asks before the shaking and the show can ask
            // after it, and both need the same cells.
            if (landed.is(_globe) || landed.is(_shaken)) globes |= WildCovers::bitOf(cell);
        }
        return globes;
    }

    void join(Order& order) override {
        _freeSpins = &_rules.part<FreeSpinsRule>("FreeSpins");
        order.at<&ShakenGlobesRule::cover>(Step::Cells, *this);
        // Has to run before keep(), which looks for the shaken symbols that this puts on the
        // reels.
        order.at<&ShakenGlobesRule::shake>(Step::Collect, *this);
        order.at<&ShakenGlobesRule::keep>(Step::Collect, *this);
        order.at<&ShakenGlobesRule::payAll>(Step::Jackpots, *this);  // once the free spins are counted
    }
    // Which are shaken. Cells are counted from 1 on, reel by reel.
    std::vector<std::string> cheats() const override { return {"all", "1 5 9", "rnd"}; }
    // An empty _fixed leaves the shaking to chance, while a mask shakes just the globes in its
    // cells. With three cells to a reel, "1 5 9" is a diagonal. A chosen cell without a globe
    // stays as it is.
    void force(std::string_view text) override {
        _fixed.reset();
        if (text == "rnd") return;
        // Bits beyond the nine cells do not matter, as shake() only tests the bit of a cell at
        // hand.
        _fixed = text == "all" ? ~std::uint64_t{0} : 0;
        if (text == "all") return;
        for (std::string_view cell : split(text)) {
            // Numbers start at 1. For 0 the subtraction wraps round to the largest value, which
            // at() rejects like any number beyond the last cell.
            const Cell shaken = _rules.field()->Cells.at(static_cast<std::size_t>(wholeNumber(cell)) - 1);
            *_fixed |= WildCovers::bitOf(shaken);
        }
    }

private:
    void cover(Spin& spin) {
        // Only here are kept cells let go, so they last through all the free spins, including
        // those won on the way.
        if (spin.isBaseGame()) _kept = 0;
        WildCovers::cover(_rules.Sight, _kept, Wild);
        // Has to come second: its cells are among those just covered, and in the other order Wild
        // would replace GlobeWild.
        WildCovers::cover(_rules.Sight, _kept & globesIn(spin), GlobeWild);
    }

    void shake(Spin& spin) {
        const double chance = _freeSpins->When.in(spin) ? _options.ChanceOnWins : _options.Chance;
        for (Cell cell : _rules.field()->Cells) {
            SpunReel& reel = spin.Reels[cell.Reel];
            if (!reel.symbols()[cell.Row]->is(_globe)) continue;
            // Drawn even when testers have fixed the cells, so that each globe uses up one random
            // number either way.
            const bool isDrawn = _rules.Randomizer.real() < chance;
            if (_fixed ? (*_fixed & WildCovers::bitOf(cell)) != 0 : isDrawn) reel.replace(cell.Row, _shaken);
        }
    }

    // Snowing cells are those kept before and those shaken now. Of these, only cells on a line
    // that won free spins go into _kept: if one of three globes on such a line is shaken, that one
    // stays and the other two do not.
    void keep(Spin& spin) {
        std::uint64_t snowing = _kept, all = 0;
        for (Cell cell : _rules.field()->Cells) {
            all |= WildCovers::bitOf(cell);
            if (spin.Reels[cell.Reel].symbols()[cell.Row]->is(_shaken)) snowing |= WildCovers::bitOf(cell);
        }
        if (const Combo* first = _freeSpins->When.in(spin)) {
            for (const Combo& line : spin.reelsCombos()) {
                // Ordinary line wins are among the combos as well, and a shaken globe must not
                // stay because of them.
                if (line.RuleSetId != first->RuleSetId) continue;
                for (Cell cell : line.Line->Cells) _kept |= snowing & WildCovers::bitOf(cell);
            }
        }
        // Decided on every spin, even without a globe, which is why payAll() and the show use the
        // result without a test for null.
        GlobesKept& globes = decide(spin);
        globes.Next = _kept;
        // Seven kept cells and two shaken ones in the other places are enough, whether or not
        // these two are on a line of globes.
        globes.AreAll = snowing == all;
    }

    void payAll(Spin& spin) {
        if (!in(spin)->AreAll) return;
        spin.pay(Name, _options.Prize);
        _freeSpins->giveUp(spin, false);
    }

    const ShakenGlobes _options;
    const Symbol _globe, _shaken;
    FreeSpinsRule* _freeSpins = nullptr;
    std::uint64_t _kept = 0;
    std::optional<std::uint64_t> _fixed;  // cells that testers have shaken
};

// Globes that stay close over their cells after the wins. Where another one lands beneath, which alone counts on lines
// of globes, they turn golden until the next spin.
class ShakenGlobesShow : public Show {
public:
    ShakenGlobesShow(SlotGameController& game, const ShakenGlobesRule& rule)
        : Show(game, rule),
          _rule(rule),
          _covers(addWildCovers(game, rule.Wild)),
          _golden(addWildCovers(game, rule.GlobeWild, "globe-cell")) {}

    // Nobody should raise the bet for globes that are over.
    void refresh() override {
        if (game().hasNewBet() && _covers->closed() != 0) start(clear());
    }
    Routine begin(const Spin& spin) override {
        // Kept covers stay closed between free spins and open for a base game spin, just as the
        // rule resets _kept. Golden ones open on every spin.
        if (spin.isBaseGame()) _covers->openAllBut(0);
        _golden->openAllBut(0);
        co_return;
    }
    Routine settle(const Spin& spin) override {
        // Has to come before collect(): the closed covers must be those of earlier spins, or
        // globes kept just now would turn golden as well.
        const std::uint64_t globes = _covers->closed() & _rule.globesIn(spin);
        if (globes == 0) co_return;
        game().play("symbol_reveal_coin");
        _golden->close(globes);
        co_await game().pause(0.6);
    }
    Routine collect(const Spin& spin) override {
        // After the last spin nothing will be wild any more, so no new covers close. Those already
        // closed stay until the next base game spin or a new bet.
        const std::uint64_t kept = spin.HasNext ? _rule.in(spin)->Next : 0;
        // Goes on only for a new cell: with 1 and 2 closed, keeping 1, 2 and 5 closes 5, while
        // keeping 1 and 2 ends here without sound or wait.
        if ((kept & ~_covers->closed()) == 0) co_return;
        game().play("expanding_wild");
        _covers->close(kept);
        co_await seconds(0.6);
    }
    Routine play(const Spin& spin) override {
        if (!_rule.in(spin)->AreAll) co_return;
        // All that is won beyond the lines is taken as the prize. With a prize of 1,000 bets the
        // tune below gets 1,000.
        const std::int64_t won = spin.totalWin() - spin.lineWin();
        // All nine shine together. The last of them may be on no line of globes.
        game().Music->playTune(static_cast<double>(won) / static_cast<double>(spin.Bet), "symbol_highlight_win");
        co_await game().WinController->playWinLines({{.Hits = game().rules().field()->Cells, .ShowLines = false}});
        co_await game().clearWins();
        game().count(won);
        co_await game().PopUp->tell(won, {.Tune = "jackpot_major", .Counts = 3});
    }
    void breakOff() override {
        _covers->openAllBut(0);
        _golden->openAllBut(0);
    }

private:
    // The covers may open only after the wins are cleared. refresh() is no Routine and cannot wait
    // for that, so it starts this one.
    Routine clear() {
        co_await game().clearWins();
        breakOff();
    }

    const ShakenGlobesRule& _rule;
    const Ref<WildCovers> _covers, _golden;
};

Part* ShakenGlobes::make(Rules& rules) const {
    return new Shown<ShakenGlobesRule, ShakenGlobesShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
