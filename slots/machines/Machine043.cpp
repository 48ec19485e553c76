/*
 * Describes a machine of five reels and adds a part that joins full columns in respins. In each
 * respin grow() looks for neighbouring columns full of held coins and stores them as a FieldsGrown
 * decision. On the last one it also draws a prize for each field and changes the held coins or
 * pays a jackpot. CoinFieldsShow reads that decision and changes no win: it lights fields as they
 * grow and rolls a drum to the prize already drawn. Both sides number cells column by column, and
 * a field's width chooses its table of prizes.
 */
#include <algorithm>

#include "core/ui/ButtonWidget.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetParts.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/dress/PrizeDrum.h"
#include "slots/engine/parts/HoldAndRespinRule.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// Full columns side by side join to one great field. At the end of the respins each field draws what multiplies its
// coins, or a jackpot besides them.
struct CoinFields {
    std::string_view Name = "CoinFields";
    // The name of the respin part whose held coins are examined. join() looks it up.
    std::string_view Respins = "Respins";
    std::string_view Prizes[4];  // see Prizes; of two, three, four and five columns

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Fifty lines. Windmills win free spins with tall wilds. Six pumpkins start respins, in which full columns grow
// together.
MACHINE(Machine043, "Patchwork Acres") {
    look({.Main = "#8a3a1c",
          .Accent = "#ffe08a",
          .Buttons = "#3a8a2c",
          .InfoButton = "#2c6aa8",
          .BackgroundMain = "#ffdc9a",
          .FreeGameMain = "#ff9a70",
          .Symbols = "* ink=#381808; SCAT1 scatter; SCAT2 prize",
          .Music = "machine_music_meadow",
          .FreeGameMusic = "free_spins_music",
          .Tunes = "PIC1:3 PIC2:3 WILD:2 5 10"});
    symbols("WILD PIC1 PIC2 PIC3 PIC4 K Q J TEN NINE SCAT1* SCAT2*");
    reels(R"(
         12 | NINE Q SCAT1 TEN PIC3 J TEN PIC2 NINE PIC3 Q PIC1 PIC1 PIC1 NINE PIC4 Q NINE SCAT2 SCAT2 SCAT2 Q PIC2 K
              PIC3 Q SCAT2 SCAT2 NINE TEN PIC2 NINE PIC3 Q PIC1 PIC1 PIC4 Q PIC3 TEN NINE PIC1 PIC3 Q PIC2 TEN PIC1 Q
              PIC2 NINE SCAT1 J PIC3 K NINE PIC2 TEN PIC3 NINE PIC2 K PIC1 TEN PIC4
          7 | PIC4 NINE PIC1 J PIC2 J WILD WILD WILD K SCAT1 J PIC4 K PIC1 PIC1 PIC1 K PIC4 J PIC1 PIC1 PIC1 Q PIC2
              PIC4 K SCAT2 SCAT2 SCAT2 K J PIC1 PIC1 Q PIC4 Q PIC2 J SCAT1 TEN PIC3 NINE PIC1 J PIC4 PIC2 K PIC4 J
              SCAT2 SCAT2 K PIC4 TEN PIC1 PIC1 J K PIC1 PIC1 J PIC3 NINE WILD WILD WILD TEN
         22 | PIC1 J Q SCAT1 PIC3 J PIC1 Q PIC4 K SCAT2 SCAT2 K PIC2 Q PIC3 K PIC2 J SCAT1 K WILD WILD WILD J PIC3
              NINE SCAT2 SCAT2 SCAT2 J PIC4 TEN PIC1 PIC1 PIC1 Q PIC4 J PIC2 K PIC4 PIC2 Q PIC1 PIC1 PIC1 K PIC4 J
              PIC2 NINE WILD WILD WILD J PIC4 K PIC1 PIC4 TEN WILD WILD WILD K
         15 | TEN PIC3 J PIC2 PIC4 TEN PIC3 Q PIC4 J PIC3 Q PIC2 K WILD WILD WILD J PIC4 K SCAT1 NINE PIC4 J PIC2 K
              PIC1 Q PIC4 TEN SCAT2 SCAT2 J PIC2 K PIC3 J SCAT2 SCAT2 SCAT2 NINE PIC4 Q PIC1 PIC1 PIC1 K PIC4 Q SCAT1
              NINE PIC4 Q PIC1 PIC1 PIC1 Q PIC4 TEN PIC3 NINE WILD WILD WILD
         23 | TEN PIC4 K PIC2 J PIC3 NINE SCAT1 Q WILD WILD NINE PIC2 J PIC3 Q SCAT1 K Q PIC4 K NINE SCAT2 SCAT2
              SCAT2 K PIC4 TEN PIC3 Q J PIC4 K PIC1 TEN PIC3 Q SCAT2 SCAT2 NINE PIC2 K TEN PIC1 PIC1 PIC1 K PIC3 TEN
              PIC2 Q PIC4 J PIC1 PIC1 PIC1 TEN PIC2 J WILD WILD NINE PIC3 Q WILD WILD WILD NINE PIC3 Q PIC1 TEN K
              SCAT1 NINE PIC3 Q J PIC2 TEN PIC1 K PIC4 J PIC1 K NINE PIC4 Q PIC3 TEN WILD WILD WILD WILD
    )");
    reels("free", R"(
          0 | NINE Q SCAT1 TEN PIC3 J TEN PIC1 PIC1 PIC1 Q PIC2 NINE PIC3 K SCAT2 SCAT2 NINE TEN SCAT2 SCAT2 SCAT2 Q
              PIC2 K PIC3 Q SCAT2 SCAT2 NINE TEN PIC2 NINE PIC3 Q PIC1 PIC1 PIC1 Q PIC3 TEN NINE SCAT2 SCAT2 Q PIC2
              TEN PIC4 Q PIC2 NINE SCAT1 J PIC3 K NINE PIC2 TEN PIC3 NINE PIC2 K PIC1 TEN PIC4
          0 | PIC4 NINE PIC1 J PIC2 J WILD WILD WILD K J SCAT1 PIC4 K PIC1 PIC1 PIC1 K PIC4 J PIC1 PIC1 PIC1 Q PIC2
              PIC4 K SCAT2 SCAT2 SCAT2 K J WILD WILD Q K PIC1 PIC4 J SCAT1 TEN PIC3 NINE PIC2 J SCAT2 SCAT2 K PIC4 J
              SCAT2 SCAT2 K PIC4 TEN WILD WILD J PIC2 K PIC1 J PIC3 NINE WILD WILD WILD TEN
          0 | PIC1 J Q SCAT1 PIC3 J PIC1 J PIC4 K SCAT2 SCAT2 K PIC2 Q PIC3 K PIC2 J SCAT1 K WILD WILD WILD J PIC3
              NINE SCAT2 SCAT2 SCAT2 J PIC4 TEN PIC1 PIC1 PIC1 Q PIC4 J PIC2 K SCAT2 SCAT2 Q PIC4 J PIC1 PIC1 PIC1 J
              PIC2 NINE WILD WILD WILD J PIC4 K SCAT2 SCAT2 TEN Q WILD WILD WILD K
          0 | TEN PIC3 J SCAT2 SCAT2 TEN PIC3 Q PIC4 J PIC3 Q PIC2 K WILD WILD WILD J PIC4 K SCAT1 NINE PIC4 J PIC2 K
              PIC1 Q PIC4 TEN SCAT2 SCAT2 J PIC2 K PIC3 J SCAT2 SCAT2 SCAT2 NINE PIC4 Q PIC1 PIC1 PIC1 K PIC4 Q SCAT1
              NINE PIC4 Q PIC1 PIC1 PIC1 Q PIC4 TEN PIC3 NINE WILD WILD WILD
          0 | TEN PIC4 K SCAT2 SCAT2 J NINE SCAT1 Q WILD WILD NINE PIC2 J PIC3 Q SCAT1 K Q PIC4 K NINE SCAT2 SCAT2
              SCAT2 K PIC4 TEN PIC3 Q J PIC1 PIC1 PIC1 TEN PIC3 Q SCAT2 SCAT2 NINE PIC2 K TEN PIC4 J PIC1 K PIC3 TEN
              PIC2 Q PIC4 J PIC1 PIC1 PIC1 TEN PIC2 J WILD WILD NINE PIC3 Q WILD WILD WILD NINE PIC3 Q PIC1 TEN K
              SCAT1 NINE Q SCAT2 SCAT2 K TEN PIC1 K PIC4 PIC1 J K SCAT2 SCAT2 Q PIC3 TEN WILD WILD WILD WILD
    )");
    lines(50, R"(
        run with WILD  5     4     3
        WILD           2     0.6   0.2
        PIC1           2     0.6   0.2
        PIC2           1     0.4   0.1
        PIC3           1     0.4   0.1
        PIC4           1     0.4   0.1
        K              1     0.2   0.1
        Q              1     0.2   0.1
        J              1     0.2   0.1
        TEN            1     0.2   0.1
        NINE           1     0.2   0.1
    )")
        .in("base");
    // Lines in free spins pay between half and four fifths of the base table: five PIC1 fall from
    // 2 to 1, four K from 0.2 to 0.16.
    lines(50, R"(
        run with WILD  5     4     3
        WILD           1     0.3   0.1
        PIC1           1     0.3   0.1
        PIC2           1     0.2   0.06
        PIC3           1     0.2   0.06
        PIC4           1     0.2   0.06
        K              0.5   0.16  0.06
        Q              0.5   0.16  0.06
        J              0.5   0.1   0.06
        TEN            0.5   0.1   0.06
        NINE           0.5   0.1   0.06
    )")
        .in("free");
    anywhere(R"(
        any    5   4  3
        SCAT1  10  5  3
    )");
    add(Jackpots{.Tiers = "MINI 20, MINOR 50, MAJOR 500, GRAND 1000 0.001", .Keys = "Machine043-jackpot-*"});
    // The weights add up to 298550, so about one coin in three is worth 1. The names must be tiers
    // of the jackpots above. GRAND is missing, as it comes from a full board or from a field's
    // drum.
    add(ValuedCoins{.Coin = "SCAT2",
                    .Values = "MAJOR:50 MINOR:500 MINI:500 20:500 15:1000 10:1000 8:10000 5:20000 4:35000 3:50000 "
                              "2:80000 1:100000"});
    add(HoldAndRespin{.From = 6, .Chance = "1 in 9", .HardCell = "1 in 3401", .FullWins = "GRAND"});
    // One table for each width from two columns to five. The weights of the first add up to 1021,
    // so a field of two columns wins GRAND once in 1021 draws and doubles its coins in 650. The
    // last table has no GRAND, because five full columns are a full board, which wins it through
    // FullWins.
    add(CoinFields{.Prizes = {"GRAND:1 10:10 8:60 5:100 3:200 2:650", "GRAND:1 10:10 8:50 5:100 3:200 2:600",
                              "GRAND:1 10:10 8:50 5:90 3:200 2:600", "10:10 8:60 5:100 3:200 2:300"}});
    add(FreeSpins{.When = "any>=3 SCAT1", .Count = "3:8 4:12 5:16", .Reels = "free"});
    // Reels and chances go in pairs: reel 2 has 1 in 5, the other three 1 in 3. Reel 1 is left
    // out, and its strips hold no WILD.
    add(SpreadingWilds{.Wild = "WILD",
                       .Reels = "2 3 4 5",
                       .Chances = "1 in 5, 1 in 3, 1 in 3, 1 in 3",
                       .GrowsEarly = true,
                       .In = "FreeSpins"});
    add(WelcomeSpins{.Stops = "10: 28 49 28 38 36"});
    add(Tips{.Says = "SIX PUMPKINS START RESPINS\n FULL COLUMNS GROW TOGETHER AND MULTIPLY THEIR PUMPKINS\n "
                     "THREE WINDMILLS WIN FREE SPINS WITH TALL WILDS",
             .InFeatures = "Respins: FILL WHOLE COLUMNS: SIDE BY SIDE THEY MULTIPLY THEIR PUMPKINS",
             .StayInFeatures = true});
    add(Greeting{.Symbols = "SCAT2", .IsBeforeMusic = true});
    // A stop names the middle one of three rows, counted from 0. On the first strip SCAT2 stands
    // at 18, 19 and 20, so stop 19 fills the column. "SCATs x6 x2" fills the first two and the
    // last two columns around an empty one, which gives two fields at once. These numbers must be
    // counted anew when a strip changes.
    presets(R"(
        No Win: 12 12 12 12 12, SCATs x6: 17 26 28 29 29, SCATs x9: 17 26 28 38 36, SCATs x12: 17 28 28 38 37,
        SCATs x15: 19 28 28 38 23, SCATs x6 x2: 19 28 16 38 23, FREE GAMES x8: 12 10 19 20 44,
        FREE GAMES x12: 2 10 19 20 23, FREE GAMES x16: 2 10 19 20 16, FG + RESPIN: 19 28 19 20 16
    )");
    // Counted on the free strips, where some symbols lie elsewhere: the first column is full at
    // stop 20 instead of 19, and SCAT1 of the second strip is at 11 instead of 10.
    presets("free", R"(
        No Win: 12 12 12 12 12, SCATs x6: 17 26 28 29 29, SCATs x9: 17 26 28 38 36, SCATs x12: 17 28 28 38 37,
        SCATs x15: 20 28 28 38 23, SCATs x6 x2: 20 28 16 38 23, FREE GAMES x8: 12 11 19 20 44,
        FREE GAMES x12: 2 11 19 20 23, FREE GAMES x16: 2 11 19 20 16
    )");
    tell("WILD", "Stands for any symbol but windmills and pumpkins. In free spins it may cover whole reels.");
    // Pays and numbers of spins repeat the tables above and must change with them.
    tell("SCAT1",
         "Three, four or five of them, wherever they land, pay 3, 5 or 10 times your bet and win 8, 12 or 16 free "
         "spins, which bring tall wilds, but smaller wins on lines. In respins they don't count.");
    tell("SCAT2",
         "Six or more are held, and every other cell spins again: three times, and three times anew after each new "
         "pumpkin. Then all of them pay. Full columns side by side multiply their pumpkins by up to 10, or win the "
         "grand jackpot, as a full board always does.");
    returns(0.9406, 0x541e148b029017c3);
}

namespace pyxa {
namespace {

// What a respin has found on the board. It is made when there is at least one field, so the show
// must expect to find none.
struct FieldsGrown : Decision {
    struct Field {
        // Both ends belong to the field, and Last is greater than First, since one full column
        // alone makes no field.
        std::size_t First = 0, Last = 0;  // columns
        // Taken before the prize is drawn, and not changed by it.
        std::int64_t Sum = 0;             // of its coins' worth
        // An index into the table for this width. Until the last respin it stays 0, which says
        // nothing about the prize.
        std::size_t Prize = 0;            // at the end

        void members(engine::Members& m) { m("First", First)("Last", Last)("Sum", Sum)("Prize", Prize); }
    };
    std::vector<Field> Fields;
    // Empty until the last respin, and that is how the show knows when to roll the drums.
    std::vector<Symbol> Coins = {};  // at the end: by cell, what they are worth then

    void members(engine::Members& m) override { m("Fields", Fields); }
};

// Finds the fields and settles their prizes, while the respin part keeps the coins themselves.
// What the show needs is reached through the public const methods.
class CoinFieldsRule : public Deciding<FieldsGrown> {
public:
    CoinFieldsRule(Rules& rules, const CoinFields& options) : Deciding(rules, options.Name), _name(options.Respins) {
        for (std::string_view table : options.Prizes) testersFix(_prizes.emplace_back(rules, table));
    }

    const HoldAndRespinRule& respins() const { return *_respins; }
    // Columns 0 and 1 give 1 - 0 - 1 = 0, the first table; columns 1 to 4 give 2, the table for
    // four. For a single column the unsigned result would wrap round, so a field must have two or
    // more.
    const Prizes& prizesOf(const FieldsGrown::Field& field) const { return _prizes[field.Last - field.First - 1]; }
    // Cells run down one column and then the next: with three rows, columns 1 and 2 are cells 3 to
    // 8.
    template <class Action>
    void forEachCell(const FieldsGrown::Field& field, const Action& action) const {
        const auto rows = static_cast<std::size_t>(_rules.rowsInSight());
        for (std::size_t cell = field.First * rows; cell < (field.Last + 1) * rows; cell++) action(cell);
    }

    // _respins is null until this runs, so neither respins() nor grow() may be used before it.
    void join(Order& order) override {
        _respins = &_rules.part<HoldAndRespinRule>(_name);
        for (Prizes& prizes : _prizes) prizes.connect();
        order.at<&CoinFieldsRule::grow>(Step::Board, *this);
    }

private:
    // Starts from the held coins anew in each respin and keeps no fields from the one before. Sums
    // are taken while the coins have their own worth; prizes follow on the last respin alone.
    void grow(Spin& spin) {
        if (!_respins->in(spin)) return;
        if (_respins->isLast(spin)) _respins->becomeTense(spin);
        const auto columns = _rules.Tables.reels("")->Reels.size();
        std::vector<FieldsGrown::Field> fields;
        // Here last ends one past the full columns, on a column that is not full or past the
        // board, so the next search can begin behind it. With all but the middle of five columns
        // full, it stops at 2 and stores 0 to 1, then goes on from 3, stops at 5 and stores 3 to
        // 4.
        for (std::size_t first = 0, last = 0; first < columns; first = last + 1) {
            last = first;
            while (last < columns && isFull(last)) last++;
            if (last - first > 1) fields.push_back({first, last - 1});
        }
        // Leaves the spin without a decision, which the show takes as nothing to do.
        if (fields.empty()) return;
        FieldsGrown& grown = decide(spin);
        grown.Fields = std::move(fields);
        for (FieldsGrown::Field& field : grown.Fields) {
            forEachCell(field,
                        [&](std::size_t cell) { field.Sum += inCoins(_respins->held(cell)->factor(), spin.Bet); });
        }
        if (!_respins->isLast(spin)) return;
        for (FieldsGrown::Field& field : grown.Fields) harvest(spin, field);
        // Must follow the harvest, which exchanges coins, or the old worth would be recorded. Each
        // cell gets an entry, held or not, so that the index remains the number of the cell.
        for (std::size_t cell = 0; cell < spin.Reels.size(); cell++) grown.Coins.push_back(_respins->held(cell));
    }

    bool isFull(std::size_t column) const {
        const auto rows = static_cast<std::size_t>(_rules.rowsInSight());
        for (std::size_t cell = column * rows; cell < (column + 1) * rows; cell++) {
            if (!_respins->held(cell)) return false;
        }
        return true;
    }

    // Settles one field for good: its cells are handed over to be paid together, then its prize is
    // drawn. Running it twice for a field would draw again and multiply coins that are already
    // multiplied.
    void harvest(Spin& spin, FieldsGrown::Field& field) {
        std::uint64_t cells = 0;
        // One bit for each cell: columns 0 and 1 with three rows set bits 0 to 5. The mask has
        // room for 64 cells, and this board has 15.
        forEachCell(field, [&](std::size_t cell) { cells |= std::uint64_t{1} << cell; });
        _respins->payTogether(spin, cells);
        // The same index as in prizesOf(), which can't be used here because it gives const access.
        Prizes& prizes = _prizes[field.Last - field.First - 1];
        field.Prize = prizes.draw();
        const Prizes::Prize& prize = prizes[field.Prize];
        // A prize with a name is paid besides the coins, which keep their worth. Without one, the
        // factor multiplies each coin: at 5, a coin of 4 becomes one of 20.
        if (!prize.Name.empty()) return spin.pay(prize.Name, prize.Factor);
        forEachCell(field, [&](std::size_t cell) {
            const Symbol coin = _respins->held(cell);
            _respins->exchange(cell, _respins->coins().valued(coin, coin->factor() * prize.Factor));
        });
    }

    const std::string_view _name;
    // A deque, because adding at its end leaves earlier elements where they are, so references to
    // them stay valid while the constructor fills it.
    std::deque<Prizes> _prizes;  // by the columns of a field, from two on
    HoldAndRespinRule* _respins = nullptr;
};

// Light surrounds each field, and a plate tells the sum of its coins. At the end a drum rolls over it, which the player
// may start.
class CoinFieldsShow : public Show {
public:
    CoinFieldsShow(SlotGameController& game, CoinFieldsRule& rule) : Show(game, rule), _rule(rule) {}

    // Lights what the spin before the first respin had already filled. The exchange empties
    // _atFirst, so later respins find nothing here and light() returns at once.
    Routine begin(const Spin& spin) override {
        if (_rule.respins().isPlayed(spin)) co_await light(std::exchange(_atFirst, {}));
    }
    // Before the respins are played, fields are merely remembered for begin(). In a respin they
    // are lit first, because the drums write to sums that light() creates. Each drum is awaited,
    // so several fields are harvested one after another.
    Routine settle(const Spin& spin) override {
        const FieldsGrown* grown = _rule.in(spin);
        if (!grown) co_return;
        if (!_rule.respins().isPlayed(spin)) {
            _atFirst = grown->Fields;
            co_return;
        }
        co_await light(grown->Fields);
        if (grown->Coins.empty()) co_return;
        for (const FieldsGrown::Field& field : grown->Fields) co_await harvest(field, grown->Coins);
    }

    void rest(const Spin& spin) override {
        if (_rule.respins().isLast(spin)) clear();
    }
    // Also forgets fields that were waiting for the first respin, or they would light up in a
    // later one.
    void breakOff() override {
        _atFirst.clear();
        clear();
    }

private:
    Rect windowOf(const FieldsGrown::Field& field) const {
        // The qualified name reaches the free function, which this method would otherwise hide.
        return pyxa::windowOf(game().object(), *game().BaseReels, field.First, field.Last);
    }

    // Takes its own copy, since a coroutine may go on after the caller's vector is gone.
    Routine light(std::vector<FieldsGrown::Field> fields) {
        const auto columnsOf = [](const std::vector<FieldsGrown::Field>& all) {
            std::size_t columns = 0;
            for (const FieldsGrown::Field& field : all) columns += field.Last - field.First + 1;
            return columns;
        };
        // Held coins stay, so fields can grow or join but not shrink, and an equal number of
        // columns means nothing new. Two fields of two columns count 4; when the column between
        // them fills, the one field counts 5 and everything is drawn afresh.
        if (columnsOf(fields) <= columnsOf(_lit)) co_return;
        // Has to come before the assignment, because clear() empties _lit too.
        clear();
        _lit = std::move(fields);
        for (const FieldsGrown::Field& field : _lit) {
            _lights.emplace_back(addReelLight(game().object(), "CoinField", windowOf(field), game().Look.Accent));
            _lights.back()->add<Canvas>(50);
            addSum(field);
        }
        game().play("gold_reel");
        co_await seconds(0.8);
    }

    // On the lower edge of the field, where it hides no coin.
    void addSum(const FieldsGrown::Field& field) {
        const Rect window = windowOf(field);
        SceneObject& plate = Skin::addObject(game().object(), "Sum", {window.center().x, window.y - 8}, {210, 46});
        plate.add<Canvas>(52);
        addPicture(plate, "meter", {{"main", game().Look.Main}});
        plate.add<AnimationMachine>("Show: pop 0.4 then Idle; Idle loop; Grow: cheer 1.2 then Idle");
        // Fields don't overlap, so the first column is key enough. The label hangs on the plate,
        // which harvest() and clear() reach as its parent.
        _sums[field.First] = Skin::addText(plate, "", {}, {180, 40}, Skin::golden(34));
        tell(field, field.Sum);
    }
    // The field must be lit already: at() throws for a column without a sum.
    void tell(const FieldsGrown::Field& field, std::int64_t sum) {
        _sums.at(field.First)->setText(StringUtil::getAmount(sum, 7));
    }

    // Plays a result that is already settled: waits for the player, rolls the drum to the drawn
    // prize, and then writes the new worth on the coins. Field and coins are copies, as the
    // coroutine runs on over many frames.
    Routine harvest(FieldsGrown::Field field, std::vector<Symbol> coins) {
        constexpr Vec2 size{220, 150};
        constexpr double patience = 5;  // seconds; then it rolls by itself
        const Prizes& prizes = _rule.prizesOf(field);
        std::vector<std::string> faces;
        // Faces keep the order of the table, so field.Prize is also the number of the face on
        // which the drum must stop.
        for (const Prizes::Prize& prize : prizes)
            faces.push_back(prize.isPlain() ? std::string(prize.Text) + "X" : std::string(prize.Text));
        const Vec2 middle = windowOf(field).center();
        _drum = Skin::addObject(game().object(), "Drum", middle, size);
        _drum->add<Canvas>(44);
        Skin::addImage(*_drum, "reel_border", {}, size + Vec2{6, 6}, {{"main", game().Look.Accent}});
        PrizeDrum& drum = addPrizeDrum(*_drum, {-size.x / 2, -size.y / 2, size.x, size.y}, faces);
        co_await press(middle, patience);
        game().play("wheel_spin");
        co_await drum.spin(static_cast<int>(field.Prize));
        game().play(prizes[field.Prize].isPlain() ? "multiplier_up" : "wheel_winning_wedge");
        co_await seconds(0.6);
        // Not before the drum has stopped, or the coins would give the prize away.
        write(field, coins);
        // "Grow" is the state named where the plate is made. After a jackpot the sum is the same
        // as before, so the plate stays still.
        if (prizes[field.Prize].isPlain())
            _sums.at(field.First)->object().parent()->get<AnimationMachine>()->trigger("Grow");
        _drum->destroy();
        co_await seconds(0.8);
    }

    // Waits for the button, the space key or the end of the given seconds, whichever comes first,
    // so respins come to their end without the player too.
    Routine press(Vec2 middle, double patience) {
        _button = Skin::addObject(game().object(), "Harvest", {middle.x, middle.y - 120}, {});
        _button->add<Canvas>(70);
        Skin::addButton(*_button, "SPIN", {}).object().getOrAdd<Button>().clicked.add<&CoinFieldsShow::spin>(*this);
        world().input.add<&CoinFieldsShow::onInput>(*this);
        // Forgets a press from an earlier drum or between drums, which would start this one at
        // once.
        _isPressed = false;
        const double end = world().time().now + patience;
        // Copies the end time into the condition, which is asked again and again while this waits.
        co_await until([=, this] { return _isPressed || world().time().now > end; });
        _button->destroy();
    }

    void spin(Button&) { _isPressed = true; }
    void onInput(const InputEvent& event) {
        if (event.kind == InputEvent::Kind::KeyDown && event.text == "Space") _isPressed = true;
    }

    // Indexes the views by cell, like the coins, and shows the front symbol of each. The sum is
    // added up again from the coins as they are now, since field.Sum is from before the prize: six
    // coins of 5 at three times their worth give 90 bets where 30 stood.
    void write(const FieldsGrown::Field& field, const std::vector<Symbol>& coins) {
        const auto& cells = game().reels().ReelControllers;
        std::int64_t sum = 0;
        _rule.forEachCell(field, [&](std::size_t cell) {
            SymbolView& view = cells[cell]->getCurrentDisplayedSymbols().front()->view();
            cells[cell]->View->symbolsPool->write(view, *coins[cell]);
            view.Animator->playLanding();
            sum += inCoins(coins[cell]->factor(), game().bet());
        });
        tell(field, sum);
    }

    // Removes all that the show has put on the board. Destroying a label's parent takes away the
    // whole plate. Drum and button are there while a harvest runs, which breakOff() can interrupt,
    // so each is checked first.
    void clear() {
        for (const auto& light : _lights) light->destroy();
        for (const auto& [column, sum] : _sums) sum->object().parent()->destroy();
        _lights.clear();
        _sums.clear();
        _lit.clear();
        for (auto* thing : {&_drum, &_button}) {
            if (*thing) (*thing)->destroy();
        }
    }

    const CoinFieldsRule& _rule;
    // _atFirst waits for the first respin, while _lit is what the lights and sums on the board
    // stand for.
    std::vector<FieldsGrown::Field> _atFirst, _lit;
    std::vector<Ref<SceneObject>> _lights;
    std::map<std::size_t, Ref<Label>> _sums;  // of the fields that begin in these columns
    Ref<SceneObject> _drum, _button;
    bool _isPressed = false;
};

// Pairs the rule with its show. It stands here because both classes must be complete, while the
// machine above needs no more than the declaration.
Part* CoinFields::make(Rules& rules) const {
    return new Shown<CoinFieldsRule, CoinFieldsShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
