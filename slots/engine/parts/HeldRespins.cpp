/*
 * Gives respins in which reels with a wanted symbol stand still, or holds such reels during the
 * spins of another part if In names one. Between spins _held has a copy of each held reel, which
 * hold puts into the next spin. At the end of a spin goOn or stay adds new ones, and then either
 * leaves a decision in the spin or empties _held. The show takes this decision as its cue: new
 * reels get frames, and a spin without one removes them all and ends the music.
 */
#include "slots/engine/parts/HeldRespins.h"

#include <algorithm>

#include "slots/engine/dress/MachineDress.h"

namespace pyxa {
namespace {

struct ReelsHeld : Decision {
    std::vector<int> New;  // by this spin, counted from 0

    void members(engine::Members& m) override { m("New", New); }
};

class HeldRespinsRule : public Deciding<ReelsHeld> {
public:
    HeldRespinsRule(Rules& rules, const HeldRespins& options)
        : Deciding(rules, options.Name),
          _options(options),
          _symbols(rules.Tables.symbols(options.Symbols)),
          _held(rules.Tables.reels("")->Reels.size()) {
        // The sets stay empty then, as this part plays no spins of its own.
        if (!options.In.empty()) {
            rules.Tables.record(options.Symbols, options.In);
            return;
        }
        _sets = rules.Tables.weightedWords(options.Sets);
        _laterSets = rules.Tables.weightedWords(options.LaterSets);
        rules.Tables.record(options.Symbols);
        rules.Tables.record(options.Reels, options.AreWhileWins, options.PlaysAllHeld, options.LaterFrom);
    }

    void prepare() override {
        if (_options.In.empty()) _mode = _rules.addMode(Name, *_rules.Tables.reels(""));
    }
    void join(Order& order) override {
        order.at<&HeldRespinsRule::hold>(Step::Strips, *this);
        if (!_options.In.empty()) {
            _player = &_rules.part(_options.In);
            return order.at<&HeldRespinsRule::stay>(Step::End, *this);
        }
        order.at<&HeldRespinsRule::begin>(Step::Begin, *this);
        order.at<&HeldRespinsRule::goOn>(Step::End, *this);
    }
    std::string_view bonusGame() const override { return _options.In.empty() ? "respin" : ""; }
    double announced() const { return _options.Announced; }
    std::string_view music() const { return _options.Music; }

private:
    bool isHolding(const SpunReel& reel) const {
        // Of three rows this is the one at 1, of four the one at 2. The show finds the held symbol
        // in the same way, so both must change together.
        const Symbol middle = reel.symbols()[reel.symbols().size() / 2];
        return middle->isAnyOf(_symbols);
    }

    void begin(Spin&) {
        if (!_rules.isPlaying(*this)) return;
        _played++;
        // _played counts the respin that begins now, so with LaterFrom at 4 the first three draw
        // from _sets and the fourth from _laterSets. If there are no later ones, _sets serves to
        // the end.
        const auto& sets = _played >= _options.LaterFrom && !_laterSets.Values.empty() ? _laterSets : _sets;
        if (!sets.Values.empty()) _rules.playOn(*_rules.Tables.reels(_rules.draw(sets)));
    }
    // With the strip on which it landed, though the others may turn on new ones.
    void hold(Spin& spin) {
        if (!_rules.isPlaying(*_player)) return;
        for (std::size_t reel = 0; reel < _held.size(); reel++) {
            if (!_held[reel]) continue;
            spin.Reels[reel] = *_held[reel];
            // Set after the copy, which was taken when the reel landed and would overwrite the
            // mark.
            spin.Reels[reel].IsHeld = true;
        }
    }
    std::vector<int> holdNew(const Spin& spin) {
        std::vector<int> added;
        for (std::size_t reel = 0; reel < _held.size(); reel++) {
            if (_held[reel] || !isHolding(spin.Reels[reel])) continue;
            _held[reel] = spin.Reels[reel];
            added.push_back(static_cast<int>(reel));
        }
        return added;
    }
    // What has won the spins already holds its reel for them.
    void stay(Spin& spin) {
        if (!_rules.isPlaying(*_player)) return void(std::ranges::fill(_held, std::nullopt));
        // Made even if no reel is new, since leave takes a spin without a decision as the end and
        // removes the frames.
        decide(spin).New = holdNew(spin);
    }
    // Each respin is a mode of its own, so that free spins that it wins wait until the last one is over.
    void goOn(Spin& spin) {
        std::vector<int> added = holdNew(spin);
        const bool isRespin = spin.Modes.back().Part == Number;  // what it has won may lie upon it by now
        const auto held = std::ranges::count_if(_held, [](const auto& reel) { return reel.has_value(); });
        // With AreWhileWins a respin is judged by its win alone, but the first one still needs new
        // reels. Otherwise, with five reels and Reels at 2, one held reel isn't enough and is
        // dropped, two begin a respin, a third brings another, and a respin that adds none is the
        // last. Once all five are held it is over, or PlaysAllHeld gives one more, which can't add
        // any.
        const bool isNext = isRespin && _options.AreWhileWins ? spin.lineWin() > 0
                                                              : !added.empty() && held >= _options.Reels &&
                                                                    (held < std::ssize(_held) || _options.PlaysAllHeld);
        if (isRespin) _rules.end(*this);
        if (isNext) {
            decide(spin).New = std::move(added);
            _rules.begin(*this, _mode);
        } else {
            std::ranges::fill(_held, std::nullopt);
            _played = 0;
        }
    }

    const HeldRespins _options;
    const std::vector<Symbol> _symbols;
    WeightedValues<std::string_view> _sets{{}, {{}}}, _laterSets{{}, {{}}};
    std::vector<std::optional<SpunReel>> _held;  // by their numbers
    const Part* _player = this;                  // in whose spins
    std::size_t _mode = 0;
    int _played = 0;
};

// A frame closes round each reel that is held.
class HeldRespinsShow : public Show {
public:
    HeldRespinsShow(SlotGameController& game, HeldRespinsRule& rule) : Show(game, rule), _rule(rule) {
        _frames = addReelLights(game.object(), *game.BaseReels, game.Look.Accent);
    }
    Routine begin(const Spin& spin) override {
        // With In the uppermost mode belongs to another part, so nothing is announced then.
        if (_rule.announced() == 0 || spin.Modes.back().Part != Part) co_return;
        game().play("feature_trigger");
        game().reels().darkenReelsBackground();
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
            const auto shown = game().reels().ReelControllers[reel]->getCurrentDisplayedSymbols();
            for (std::size_t row = 0; row < shown.size(); row++) {
                const bool isHeld = spin.Reels[reel].IsHeld && row == shown.size() / 2;
                SymbolAnimatorAbstract& symbol = *shown[row]->view().Animator;
                isHeld ? symbol.play() : symbol.darken();
            }
        }
        co_await seconds(_rule.announced());
        co_await game().clearWins();
    }
    Routine play(const Spin& spin) override {
        const ReelsHeld* held = _rule.in(spin);
        if (!held) co_return;
        for (int reel : held->New) {
            game().play("symbol_lock");
            _frames[static_cast<std::size_t>(reel)]->setActive(true);
            co_await seconds(0.4);
        }
    }
    Routine enter(const Spin&) override {
        // The order matters: without music of its own _hasMusic stays false, and breakOff doesn't
        // end what others play. In later respins the flag is already set, so the music goes on
        // without a new start.
        if (_rule.music().empty() || std::exchange(_hasMusic, true)) co_return;
        game().Music->begin(std::string(_rule.music()));
    }
    Routine leave(const Spin& spin) override {
        if (!_rule.in(spin)) breakOff();
        co_return;
    }
    // Unlike in HeldReels, no reel stays held from one paid game to the next, so no frame has to
    // be kept.
    void refresh() override { breakOff(); }
    void breakOff() override {
        for (const auto& frame : _frames) frame->setActive(false);
        if (std::exchange(_hasMusic, false)) game().Music->end();
    }

private:
    const HeldRespinsRule& _rule;
    std::vector<Ref<SceneObject>> _frames;
    bool _hasMusic = false;
};

}  // namespace

Part* HeldRespins::make(Rules& rules) const {
    return new Shown<HeldRespinsRule, HeldRespinsShow>(rules, *this);
}

}  // namespace pyxa
