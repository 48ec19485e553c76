/*
 * Replaces placeholders on the reels by symbols drawn by weight, and can keep these hidden from
 * the player for a while. The rule changes the spin itself at Step::Values, so the spin that
 * reaches the show already has the drawn symbols. Unless they may be seen on landing, the show
 * covers them with their placeholders in begin() and uncovers them in settle(), or in rest() if
 * there was no win to uncover them for.
 */
#include "slots/engine/parts/DrawnSymbols.h"

#include <algorithm>

#include "engine/scene/World.h"
#include "slots/engine/dress/CoveredReels.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/rules/During.h"
#include "slots/engine/rules/FixedDraw.h"

namespace pyxa {
namespace {

using Seen = DrawnSymbols::Seen;

class DrawnSymbolsRule : public Part {
public:
    DrawnSymbolsRule(Rules& rules, const DrawnSymbols& options)
        : Part(rules, options.Name),
          SeenWhen(options.SeenWhen),
          _places(rules.Tables.symbols(options.Places)),
          _in(rules, options.In),
          _isShared(options.IsShared),
          _isForReel(options.IsForReel),
          _symbols(rules, rules.Tables.weightedSymbols(options.Draws)) {
        rules.Tables.record(_isShared);
        for (Symbol place : _places) rules.Tables.record(place->Kind);
        if (_isForReel) rules.Tables.record("for reel");
        testersFix(_symbols);
    }

    const Seen SeenWhen;

    void join(Order& order) override {
        _in.connect();
        order.at<&DrawnSymbolsRule::draw>(Step::Values, *this);
    }

    // Gives placeholders that merely pass by a symbol too. It uses the generator it is handed and
    // changes nothing in the spin.
    Symbol passing(const Spin& spin, Symbol symbol, engine::Random& random) const override {
        return isPlace(symbol) && _in(spin) ? _symbols.any(random) : symbol;
    }
    bool mayBecome(const Spin& spin, Symbol place, Symbol symbol) const override {
        return isPlace(place) && _in(spin) && isDrawn(symbol);
    }

    bool isOn(const Spin& spin) const { return _in(spin); }
    bool isPlace(Symbol symbol) const { return std::ranges::find(_places, symbol) != _places.end(); }
    bool isDrawn(Symbol symbol) const {
        return std::ranges::find(_symbols.values(), symbol) != _symbols.values().end();
    }

private:
    // Say two placeholders land on the first reel and one on the third: without options there are
    // three draws, with IsForReel two, and with IsShared one. If both are set, IsForReel prevails,
    // because the shared symbol is dropped after each reel.
    void draw(Spin& spin) {
        if (!_in(spin)) return;
        Symbol shared = nullptr;
        for (SpunReel& reel : spin.Reels) {
            // Held reels are left as they are, so nothing on them is drawn a second time. Skipping
            // a reel needs no reset of shared, which IsForReel has already cleared after the reel
            // before.
            if (reel.IsHeld || std::ranges::none_of(_places, [&](Symbol place) { return reel.shows(place); })) continue;
            for (std::size_t row = 0; row < reel.symbols().size(); row++) {
                if (!isPlace(reel.symbols()[row])) continue;
                const Symbol drawn = shared ? shared : _symbols.draw();
                reel.replace(row, drawn);
                if (_isShared || _isForReel) shared = drawn;
            }
            if (_isForReel) shared = nullptr;
        }
    }

    const std::vector<Symbol> _places;
    During _in;
    const bool _isShared, _isForReel;
    FixedDraw<Symbol> _symbols;
};

// Uncovers what has landed as a placeholder. Where the machine has a lamp for each strength of a drawn symbol, that of
// one in sight is lit.
class DrawnSymbolsShow : public Show {
public:
    DrawnSymbolsShow(SlotGameController& game, DrawnSymbolsRule& rule)
        : Show(game, rule), _rule(rule), _covered(game) {}

    Routine begin(const Spin& spin) override {
        game().Lights->only("drawn", 0);
        if (_rule.SeenWhen == Seen::Landing || !_rule.isOn(spin)) co_return;
        // Only placeholders are put back; other symbols of the reel are covered with themselves
        // and look the same.
        _covered.cover(spin, [this](Symbol drawn, Symbol place) { return _rule.isPlace(place) ? place : drawn; });
    }
    Routine settle(const Spin& spin) override {
        const bool isForWins = _rule.SeenWhen == Seen::Winning;
        // When symbols are seen for wins only, a spin without a line win leaves them covered here,
        // and rest() takes care of them.
        if (!_rule.isOn(spin) || (isForWins && spin.lineWin() == 0)) co_return;
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
            const Symbol hidden = _covered.hidden(reel);
            if (!hidden) continue;
            co_await pause(0.3);  // in which players see what is about to be uncovered
            game().play(hidden->factor() > 1 ? "multiplier_up"
                        : hidden->IsBonus    ? "symbol_reveal_coin"
                                             : "expanding_wild");
            // For wins, reels are opened one at a time from the first on; otherwise the first reel
            // with something hidden opens them all.
            isForWins ? _covered.uncover(reel) : _covered.uncover();
            co_await pause(isForWins ? 0.7 : 0.9);
        }
    }

    void land(const Spin& spin, SlotReelController& reel) override {
        if (_rule.SeenWhen == Seen::Resting && _rule.isOn(spin)) greetCovered(reel);
        for (Symbol symbol : spin.Reels[static_cast<std::size_t>(reel.reel().Index)].symbols()) {
            const double factor = symbol->factor();  // which not every symbol has
            // The lamp is chosen by the whole part of the factor, so 2 lights lamp 2. If several
            // drawn symbols are on the reel, the last one decides.
            if (_rule.isDrawn(symbol)) game().Lights->only("drawn", factor > 0 ? static_cast<int>(factor) : 0);
        }
    }
    // What has won nothing is no secret any more.
    void rest(const Spin& spin) override {
        // While another spin follows, what is covered stays so.
        if (!spin.HasNext && _rule.isOn(spin)) _covered.uncover();
    }

private:
    // All that will be uncovered together makes players hope.
    void greetCovered(const SlotReelController& reel) {
        // The sound is played once for a reel, however many placeholders it shows.
        if (!_covered.hidden(static_cast<std::size_t>(reel.reel().Index))) return;
        game().play("token_land");
        for (const ReelSymbol& shown : reel.getCurrentDisplayedSymbols()) {
            if (_rule.isPlace(shown->Symbol)) shown->view().Animator->playLanding();
        }
    }

    // STOP shows all that is left at once.
    Routine pause(double duration) {
        // The condition also holds if STOP was pressed before the pause began, so the pauses that
        // remain pass at once.
        const double due = world().time().now + duration;
        co_await until([=, this] { return world().time().now >= due || game().reels().isForceStop(); });
    }

    const DrawnSymbolsRule& _rule;
    CoveredReels _covered;
};

}  // namespace

Part* DrawnSymbols::make(Rules& rules) const {
    return new Shown<DrawnSymbolsRule, DrawnSymbolsShow>(rules, *this);
}

}  // namespace pyxa
