#include "slots/engine/parts/PrizeRow.h"

#include <algorithm>

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "slots/engine/dress/ReelPlates.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/FreeSpinsRule.h"

namespace pyxa {
namespace {

constexpr float moving = 0.6F;  // seconds

// Prizes are known by their ranks. The first one waits outside, the others stand over the reels.
struct RowMoved : Decision {
    std::vector<int> Row;    // while the reels turn
    std::vector<int> Won;    // places of it
    double Pays = 0;         // what those pay at once, in bets
    std::vector<int> After;  // without free spins that were won

    void members(engine::Members& m) override { m("Row", Row)("Won", Won)("Pays", Pays)("After", After); }
};

class PrizeRowRule : public Deciding<RowMoved> {
public:
    PrizeRowRule(Rules& rules, const PrizeRow& options)
        : Deciding(rules, options.Name),
          Symbol(rules.Tables.symbol(options.Symbol)),
          _options(options),
          _names(names()),
          _prizes(rules, _names),
          _usual(column(1)),
          _better(column(2)),
          _free(column(3)),
          _ranks(column(4)) {
        rules.Tables.record(options.Symbol, options.Prizes, options.IsRefilledWell);
        rules.Tables.record(options.Every, options.EveryFree, options.First, options.FirstFree, options.FirstAgain);
        testersFix(_prizes);
    }

    const pyxa::Symbol Symbol;
    const std::vector<int>& row() const { return _row; }
    const Prizes::Prize& prize(int rank) const { return _prizes[find(rank).value()]; }

    void join(Order& order) override {
        _prizes.connect();
        for (const Prizes::Prize& prize : _prizes) {
            if (auto* freeSpins = dynamic_cast<FreeSpinsRule*>(prize.Opens)) _freeSpins = freeSpins;
        }
        order.at<&PrizeRowRule::move>(Step::Begin, *this);
        order.at<&PrizeRowRule::collect>(Step::Collect, *this);
        order.at<&PrizeRowRule::finish>(Step::End, *this);
    }
    void keptPerBet(engine::Members& m) override {
        // The key begins with a Cyrillic letter that looks like a C, and players' rows are kept under it.
        m("SpinCount", _count)("\u0421auldrons@arrMaxSum", _row);
    }
    void check() override {
        const bool isKnown = std::ranges::all_of(_row, [this](int rank) { return find(rank).has_value(); });
        if (isKnown && _row.size() == _rules.Tables.reels("")->Reels.size() + 1 && _count >= 0) return;
        _count = before(_options.First, _options.Every);
        _row.clear();
        const auto usual = static_cast<std::uint32_t>(std::ranges::count_if(_prizes, &Prizes::Prize::isPlain));
        for (std::string_view text : split(_options.Begins)) {
            const auto named = std::ranges::find(_prizes, text, &Prizes::Prize::Text) - _prizes.begin();
            _row.push_back(_ranks.at(text == "?" ? _rules.Randomizer.below(usual) : static_cast<std::size_t>(named)));
        }
    }

private:
    std::string names() const {
        std::string names;
        for (std::string_view line : split(_options.Prizes, "\n")) names += std::string(split(line).front()) + " ";
        return names;
    }
    std::vector<int> column(std::size_t number) const {
        std::vector<int> numbers;
        for (std::string_view line : split(_options.Prizes, "\n")) {
            const std::string_view cell = split(line).at(number);
            numbers.push_back(cell == "-" ? 0 : wholeNumber(cell));
        }
        return numbers;
    }
    std::optional<std::size_t> find(int rank) const {
        const auto found = std::ranges::find(_ranks, rank);
        if (found == _ranks.end()) return {};
        return static_cast<std::size_t>(found - _ranks.begin());
    }

    // So many spins count as played, so that better prizes may first enter in that one.
    static int before(int first, int every) { return every + 1 - first; }

    void move(Spin& spin) {
        const bool isFree = !spin.isBaseGame();
        _isGood = _count++ % (isFree ? _options.EveryFree : _options.Every) == 0;
        enter(_row.size() - 1, isFree);
        decide(spin).Row = _row;
    }

    // Another prize, behind which the others move on up to this place.
    void enter(std::size_t place, bool isFree) {
        const int drawn = _ranks[_prizes.draw(!_isGood ? _usual : isFree ? _free : _better)];
        std::move_backward(_row.begin(), _row.begin() + static_cast<std::ptrdiff_t>(place),
                           _row.begin() + static_cast<std::ptrdiff_t>(place) + 1);
        _row.front() = drawn;
    }

    void collect(Spin& spin) {
        RowMoved& moved = decide(spin);
        bool areSpinsWon = !spin.isBaseGame();  // free spins can't win more of them
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
            if (!spin.Reels[reel].shows(Symbol)) continue;
            const std::size_t place = reel + 1;
            const Prizes::Prize& prize = this->prize(_row[place]);
            if (prize.Opens && prize.Opens == _freeSpins) {
                if (std::exchange(areSpinsWon, true)) continue;
                _isGood = _isGood && _options.IsRefilledWell;
                enter(place, false);
                _count = before(_options.FirstFree, _options.EveryFree);
            }
            moved.Won.push_back(static_cast<int>(place));
            if (prize.Opens)
                prize.Opens->award(spin, prize.Count);
            else
                spin.pay(prize.Name.empty() ? Name : prize.Name, prize.Factor);
            if (prize.isPlain()) moved.Pays += prize.Factor;
        }
        moved.After = _row;
    }

    void finish(Spin& spin) {
        const FreeSpinsPlayed* played = _freeSpins ? _freeSpins->in(spin) : nullptr;
        if (played && played->Left == 0) _count = before(_options.FirstAgain, _options.Every);
    }

    const PrizeRow _options;
    const std::string _names;  // of the prizes, which refer to it
    Prizes _prizes;
    const WeightList _usual, _better, _free;
    const std::vector<int> _ranks;  // by prize
    FreeSpinsRule* _freeSpins = nullptr;
    std::vector<int> _row;  // ranks
    int _count = 0;
    bool _isGood = false;  // better prizes may enter in this spin
};

// The prizes stand on plates above the reels and move on while these turn; the next one waits beside them, where it is
// seen coming. What wins some of them calls first; then these shine together, and their coins are counted at once.
class PrizeRowShow : public Show {
public:
    PrizeRowShow(SlotGameController& game, PrizeRowRule& rule) : Show(game, rule), _rule(rule) {
        std::vector<Ref<SceneObject>> plates = addReelPlates(game);
        plates.insert(plates.begin(), addWaitingPlate(game));
        for (const auto& plate : plates) {
            _plates.emplace_back(plate->add<AnimationMachine>("Idle loop; Win: glow 1 loop"));
            SceneObject& prize = Skin::addObject(*plate, "Prize", {}, plate->place.size);
            prize.add<AnimationMachine>("Idle loop; Win: cheer 1.2 then Idle");
            Label& text = Skin::addText(prize, "", {}, plate->place.size - Vec2{14, 14}, Skin::golden(26));
            text.shrinksTo = 10;
            _prizes.emplace_back(text);
        }
    }

    void refresh() override { write(_rule.row()); }

    Routine begin(const Spin& spin) override {
        moveOn(_rule.in(spin)->Row, _prizes.size());
        co_return;
    }

    Routine collect(const Spin& spin) override {
        const RowMoved* moved = _rule.in(spin);
        if (moved->Won.empty()) co_return;
        const auto shine = [](ReelSymbolData& symbol) { symbol.view().Animator->play(); };
        game().reels().forEachSymbolInCurrentDisplayed(
            shine, [this](const SlotSymbol& symbol) { return symbol.is(_rule.Symbol); });
        game().play("symbol_highlight_win");
        co_await game().pause(0.8);
        game().play("symbol_reveal_coin");
        for (int place : moved->Won) {
            const auto won = static_cast<std::size_t>(place);
            _plates[won]->trigger("Win");
            _prizes[won]->object().parent()->get<AnimationMachine>()->trigger("Win");
        }
        co_await game().pause(1.2);
        if (moved->Pays == 0) co_return;
        game().Music->playTune(moved->Pays);
        game().count(inCoins(moved->Pays, spin.Bet));
        co_await game().pause(fanfareFor(*moved) ? 2 : 1);  // which would end the tune
    }

    // Free spins leave the row, and those before them close the gap.
    Routine play(const Spin& spin) override {
        const RowMoved& moved = *_rule.in(spin);
        if (const char* fanfare = fanfareFor(moved)) game().Music->playFanfare(fanfare);
        const auto same = std::mismatch(moved.Row.rbegin(), moved.Row.rend(), moved.After.rbegin()).first;
        if (same == moved.Row.rend()) co_return;
        moveOn(moved.After, static_cast<std::size_t>(moved.Row.rend() - same));
        co_await seconds(1);
    }

    void rest(const Spin& spin) override {
        write(_rule.in(spin)->After);
        breakOff();
    }
    // What has been won shines until it is paid.
    void breakOff() override {
        for (const auto& plate : _plates) plate->trigger("Idle");
    }

private:
    // For what the prizes have opened, since no symbols of its own have won it. A board comes before free spins.
    const char* fanfareFor(const RowMoved& moved) const {
        const char* fanfare = nullptr;
        for (int place : moved.Won) {
            const Prizes::Prize& prize = _rule.prize(moved.Row[static_cast<std::size_t>(place)]);
            const bool isBoard = prize.Opens && prize.Count == 1;  // free spins come in tens
            if (isBoard) return "bonus_trigger";
            if (prize.Opens) fanfare = "free_spins_trigger";
        }
        return fanfare;
    }

    // So many prizes come from the place before them.
    void moveOn(const std::vector<int>& row, std::size_t count) {
        write(row);
        breakOff();
        for (std::size_t i = 0; i < count; i++) {
            SceneObject& object = *_prizes[i]->object().parent();
            object.place.position = {-_prizes[i]->object().place.size.x, 0, 0};
            World::current().tweens().move(object, {}, moving).with(object);
        }
        _moving = start(arriveInPlace());
    }
    Routine arriveInPlace() {
        game().play("reel_nudge");
        co_await seconds(moving);
        game().play("symbol_lock");
    }
    void write(const std::vector<int>& row) {
        for (std::size_t i = 0; i < _prizes.size(); i++) _prizes[i]->setText(textOf(_rule.prize(row[i])));
    }
    std::string textOf(const Prizes::Prize& prize) const {
        if (prize.isPlain()) return StringUtil::getAmount(inCoins(prize.Factor, game().bet()), 5);
        if (prize.isPaid()) return std::string(prize.Name);
        return prize.Count > 1 ? std::to_string(prize.Count) + " FREE" : "BONUS";
    }

    const PrizeRowRule& _rule;
    std::vector<Ref<AnimationMachine>> _plates;
    std::vector<Ref<Label>> _prizes;  // in their order; the second one stands over the first reel
    RoutineHandle _moving;
};

}  // namespace

Part* PrizeRow::make(Rules& rules) const {
    return new Shown<PrizeRowRule, PrizeRowShow>(rules, *this);
}

}  // namespace pyxa
