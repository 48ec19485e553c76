#include "slots/engine/parts/HeldWilds.h"

#include <algorithm>
#include <bit>

#include "slots/engine/dress/WildCovers.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"

namespace pyxa {
namespace {

struct WildsHeld : Decision {
    std::uint64_t Now = 0, Next = 0;  // cells that are covered in this spin and from the next one on, see WildCovers
    std::vector<int> Lit;             // lamps after it, by reel

    void members(engine::Members& m) override { m("Now", Now)("Next", Next)("Lit", Lit); }
};

class HeldWildsRule : public Deciding<WildsHeld> {
public:
    HeldWildsRule(Rules& rules, const HeldWilds& options)
        : Deciding(rules, options.Name),
          Wild(rules.Tables.symbol(options.Wild)),
          _options(options),
          _symbols(rules.Tables.symbols(options.Symbols)),
          _counts(rules.Tables.reels("")->Reels.size()),
          _games(_counts.size()),
          _reels(_counts.size()) {
        for (std::string_view cell : split(options.Cells)) {
            const int place = cell == "-" ? 0 : wholeNumber(cell);
            _cells.push_back(place == 0 ? 0 : WildCovers::bitOf(cellAt(place / 10 - 1, place % 10 - 1)));
        }
        for (const SlotReel& reel : rules.Tables.reels("")->Reels) _stops.push_back(reel.DefaultReelStop);
        for (Cell cell : rules.field()->Cells) _reels[cell.Reel] |= WildCovers::bitOf(cell);
        rules.Tables.record(options.Wild, options.Symbols, options.Cells);
        rules.Tables.record(options.PerReel, options.AreAtOnce, options.Games);
    }

    const Symbol Wild;
    // That land on the reel in this spin. One that was covered before stands still: those beneath have been counted.
    std::vector<Symbol> counted(const Spin& spin, std::size_t reel) const {
        std::vector<Symbol> counted;
        const WildsHeld* held = in(spin);
        if (!held || spin.Reels[reel].IsHeld) return counted;
        const std::uint64_t covered = _options.AreAtOnce ? 0 : held->Now;
        for (Cell cell : _rules.field()->Cells) {
            const Symbol shown = spin.Reels[cell.Reel].symbols()[cell.Row];
            const bool isOpen = (covered & WildCovers::bitOf(cell)) == 0;
            if (cell.Reel == reel && isOpen && isCounted(shown)) counted.push_back(shown);
        }
        return counted;
    }
    bool areGreeted(const Spin& spin) const { return spin.HasNext || _options.Cells.empty() || _options.AreHeardLast; }
    bool areForGames() const { return _options.Games > 0; }
    bool areAtOnce() const { return _options.AreAtOnce; }
    std::uint64_t covered() const { return _covered; }
    // What lamps tell of each reel: the symbols that it has gathered, or the games for which it is still covered.
    std::vector<int> lit() const {
        std::vector<int> lit = _counts;
        for (std::size_t reel = 0; reel < lit.size(); reel++) {
            if (_games[reel] > 0) lit[reel] = _games[reel];
        }
        return lit;
    }

    void join(Order& order) override {
        order.at<&HeldWildsRule::hold>(Step::Strips, *this);
        order.at<&HeldWildsRule::cover>(Step::Cells, *this);
        order.at<&HeldWildsRule::collect>(Step::Collect, *this);
    }
    bool locksBet() const override { return areForGames() && _covered != 0; }
    void keptPerBet(engine::Members& m) override {
        if (areForGames()) m(Name + "Counts", _counts)(Name + "Games", _games);
    }
    void check() override {
        _counts.resize(_stops.size());
        _games.resize(_stops.size());
        _covered = 0;
        for (std::size_t reel = 0; reel < _stops.size(); reel++) {
            _games[reel] = std::clamp(_games[reel], 0, _options.Games);
            _counts[reel] = _games[reel] > 0 ? _options.PerReel : std::clamp(_counts[reel], 0, _options.PerReel - 1);
            if (_games[reel] > 0) _covered |= _reels[reel];
        }
    }
    std::vector<std::string> cheats() const override {
        return areForGames() ? std::vector<std::string>{"0 0 0", "2 2 2"} : std::vector<std::string>();
    }
    void force(std::string_view counts) override {  // that each reel has gathered
        std::ranges::fill(_games, 0);
        _counts.clear();
        for (std::string_view count : split(counts))
            _counts.push_back(static_cast<int>(engine::readInteger(count).value_or(0)));
        check();
    }

private:
    Cell cellAt(int reel, int row) const {
        const auto& cells = _rules.field()->Cells;
        const Cell cell{static_cast<std::uint8_t>(reel), static_cast<std::uint8_t>(row)};
        if (std::ranges::find(cells, cell) == cells.end()) throw std::invalid_argument("There is no such cell");
        return cell;
    }
    bool isCovered(std::size_t reel) const { return (_reels[reel] & ~_covered) == 0; }
    bool isCounted(Symbol shown) const { return shown->isAnyOf(_symbols); }

    // A reel of which nothing is seen stands still.
    void hold(Spin& spin) {
        if (spin.isBaseGame() && !areForGames()) {
            _covered = 0;
            std::ranges::fill(_counts, 0);
        }
        for (std::size_t reel = 0; reel < _stops.size(); reel++) {
            if (isCovered(reel)) _rules.hold(spin, reel, _stops[reel]);
        }
    }

    bool isOn(const Spin& spin) const { return spin.isBaseGame() == areForGames(); }

    void cover(Spin& spin) {
        if (!isOn(spin)) return;
        if (_options.AreAtOnce) count(spin);
        WildCovers::cover(_rules.Sight, _covered, Wild);
        decide(spin).Now = _covered;
    }

    void collect(Spin& spin) {
        for (std::size_t reel = 0; reel < _stops.size(); reel++) _stops[reel] = spin.Reels[reel].stop();
        if (!isOn(spin)) return;
        if (areForGames()) endGames();
        if (!_options.AreAtOnce) count(spin);
        WildsHeld& held = decide(spin);
        held.Next = _covered;
        held.Lit = lit();
    }

    void endGames() {
        for (std::size_t reel = 0; reel < _games.size(); reel++) {
            if (_games[reel] == 0 || --_games[reel] > 0) continue;
            _covered &= ~_reels[reel];
            _counts[reel] = 0;
        }
    }

    // Reels that were covered show none of the symbols, even if their time has just ended.
    void count(const Spin& spin) {
        const WildsHeld* held = in(spin);
        const std::uint64_t before = held ? held->Now : _covered;
        int all = 0;
        for (Cell cell : _rules.field()->Cells) {
            const Symbol shown = spin.Reels[cell.Reel].symbols()[cell.Row];
            if ((before & WildCovers::bitOf(cell)) != 0 || !isCounted(shown)) continue;
            _counts[cell.Reel]++;
        }
        for (int& count : _counts) all += count;
        if (!_cells.empty()) return growTo(all);
        for (std::size_t reel = 0; reel < _counts.size(); reel++) {
            if (_counts[reel] < _options.PerReel) continue;
            if (!isCovered(reel)) _games[reel] = _options.Games;
            _counts[reel] = _options.PerReel;
            _covered |= _reels[reel];
        }
    }
    void growTo(int symbols) {
        const std::size_t reached = std::min(static_cast<std::size_t>(symbols), _cells.size());
        for (std::size_t i = 0; i < reached; i++) _covered |= _cells[i];
    }

    const HeldWilds _options;
    const std::vector<Symbol> _symbols;
    std::vector<std::uint64_t> _cells;  // in the order in which they are covered
    std::vector<int> _counts;           // of symbols that have landed, by reel
    std::vector<int> _games;            // for which the reel is still covered
    std::vector<int> _stops;            // of the last spin
    std::vector<std::uint64_t> _reels;  // all cells of each
    std::uint64_t _covered = 0;
};

// Covers close one after another, and in free spins the symbols that bring them shine first. Lamps go on as symbols
// land, and go out as the games pass for which a reel is covered: "first1" to "first3" are those of the first one.
class HeldWildsShow : public Show {
public:
    HeldWildsShow(SlotGameController& game, const HeldWildsRule& rule)
        : Show(game, rule), _rule(rule), _covers(addWildCovers(game, rule.Wild)) {}

    void refresh() override {
        const auto& ofThisBet = static_cast<const HeldWildsRule&>(*game().rules().parts()[Part]);
        const bool areKept = ofThisBet.areForGames();  // and not over with the free spins
        const std::uint64_t kept = areKept ? ofThisBet.covered() : 0;
        _covers->close(kept);
        if (game().hasNewBet()) start(openOthers(kept));
        for (std::size_t reel = 0; const int lamps : ofThisBet.lit()) light(reel++, areKept ? lamps : 0);
    }
    // Those of the game before stay as long as its wins are shown.
    Routine begin(const Spin& spin) override {
        const WildsHeld* held = _rule.in(spin);
        _covers->openAllBut(held ? held->Now : 0);
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
            if (!held || spin.Reels[reel].IsHeld) light(reel, held ? held->Lit[reel] : 0);
        }
        co_return;
    }
    void land(const Spin& spin, SlotReelController& reel) override {
        const auto index = static_cast<std::size_t>(reel.reel().Index);
        const auto counted = _rule.counted(spin, index);
        if (counted.empty() || !_rule.areGreeted(spin)) return;
        game().Landing->greet(reel, counted);
        light(index, _rule.in(spin)->Lit[index]);
    }
    Routine settle(const Spin& spin) override {
        const WildsHeld* held = _rule.in(spin);
        if (!held) co_return;
        if (_rule.areAtOnce()) co_await pointOut(spin);
        co_await close(held->Now);
    }
    Routine collect(const Spin& spin) override {
        const WildsHeld* held = _rule.in(spin);
        if (!held || !(spin.HasNext || _rule.areForGames())) co_return;
        if (!_rule.areForGames() && !_rule.areAtOnce()) co_await pointOut(spin);
        co_await close(held->Next);
    }
    void breakOff() override { _covers->openAllBut(0); }

private:
    // Nobody should raise the bet for wild reels that are over.
    Routine openOthers(std::uint64_t cells) {
        if ((_covers->closed() & ~cells) == 0) co_return;
        co_await game().clearWins();
        _covers->openAllBut(cells);
    }
    Routine pointOut(const Spin& spin) {
        std::vector<Ref<SymbolAnimatorAbstract>> shining;
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
            const std::vector<Symbol> counted = _rule.counted(spin, reel);
            for (const ReelSymbol& shown : game().reels().ReelControllers[reel]->getCurrentDisplayedSymbols()) {
                if (!shown->Symbol->isAnyOf(counted)) continue;
                shining.emplace_back(*shown->view().Animator)->play();
            }
        }
        if (!shining.empty()) co_await game().pause(0.7);
        for (const auto& symbol : shining) symbol->reset();  // or they would stand out from the covers
    }

    Routine close(std::uint64_t cells) {
        for (std::uint64_t left = cells & ~_covers->closed(); left; left &= left - 1) {
            game().play("expanding_wild");
            _covers->close(left & -left);
            co_await seconds(0.25);
        }
    }
    void light(std::size_t reel, int lamps) {
        static constexpr std::string_view names[] = {"first", "second", "third"};
        if (reel < std::size(names)) game().Lights->upTo(names[reel], lamps);
    }

    const HeldWildsRule& _rule;
    const Ref<WildCovers> _covers;
};

}  // namespace

Part* HeldWilds::make(Rules& rules) const {
    return new Shown<HeldWildsRule, HeldWildsShow>(rules, *this);
}

}  // namespace pyxa
