/*
 * Gives one more spin on reels of its own after a base game spin that has triggered it or in which
 * another part awarded it. The board step of the winning spin notes the stops of the reels to keep
 * and begins the mode; the strips step of the next spin holds them there, and its board step ends
 * the mode. The show lights the held reels meanwhile.
 */
#include "slots/engine/parts/Respin.h"

#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/rules/Trigger.h"

namespace pyxa {
namespace {

// Holds nothing: that a spin has one says that the respin was won.
struct RespinWon : Decision {};

class RespinRule : public Deciding<RespinWon> {
public:
    RespinRule(Rules& rules, const Respin& options)
        : Deciding(rules, options.Name),
          When(rules, options.When),
          Title(options.Title),
          _holds(rules.Tables.symbols(options.Holds)),
          _reelsName(options.Reels) {
        rules.Tables.record(options.Holds, options.Reels);
    }

    const Trigger When;
    const std::string Title;

    void prepare() override { _mode = _rules.addMode(Name, *_rules.Tables.reels(_reelsName)); }
    bool opensItself() const override { return !When.symbols().empty(); }
    void join(Order& order) override {
        order.at<&RespinRule::hold>(Step::Strips, *this);
        order.at<&RespinRule::change>(Step::Board, *this);
    }
    // Only leaves a mark for the board step, so several awards in a spin still give one respin.
    void award(Spin&, int) override { _isAwarded = true; }
    std::string_view bonusGame() const override { return "respin"; }

private:
    bool isHeld(const SpunReel& reel) const {
        return std::ranges::any_of(_holds, [&](Symbol symbol) { return reel.shows(symbol); });
    }

    void hold(Spin& spin) {
        if (!_rules.isPlaying(*this)) return;
        for (const auto& [reel, stop] : _held) _rules.hold(spin, reel, stop);
    }

    void change(Spin& spin) {
        // Returns before the trigger is asked, so the respin lasts a single spin.
        if (_rules.isPlaying(*this)) return _rules.end(*this);
        // The mark is taken first, and so cleared even when the trigger has come as well; the
        // other way round it would stay and win a later spin too.
        const bool isWon = std::exchange(_isAwarded, false) || When.in(spin);
        if (!isWon || !spin.isBaseGame()) return;
        decide(spin);
        _held.clear();
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
            // If the first and third reels show such a symbol, 0 and 2 are kept with their stops,
            // and the others turn.
            if (isHeld(spin.Reels[reel])) _held.emplace_back(reel, spin.Reels[reel].stop());
        }
        _rules.begin(*this, _mode);
    }

    const std::vector<Symbol> _holds;
    const std::string_view _reelsName;
    std::size_t _mode = 0;
    std::vector<std::pair<std::size_t, int>> _held;  // reels and their stops
    bool _isAwarded = false;
};

// Reels that stay are lit while the others turn again.
class RespinShow : public Show {
public:
    RespinShow(SlotGameController& game, RespinRule& rule) : Show(game, rule), _rule(rule) {
        _lights = addReelLights(game.object(), *game.BaseReels, game.Look.Accent);
    }

    Routine begin(const Spin& spin) override {
        // Held reels of other parts' spins stay dark here.
        const bool isPlayed = spin.Modes.back().Part == Part;
        for (std::size_t reel = 0; reel < _lights.size(); reel++)
            _lights[reel]->setActive(isPlayed && spin.Reels[reel].IsHeld);
        co_return;
    }
    void rest(const Spin&) override { darken(); }

    Routine play(const Spin& spin) override {
        // True only in the spin that won the respin, not in the respin itself.
        if (_rule.in(spin)) co_await game().showTrigger(_rule.When.in(spin), "feature_trigger");
    }
    Routine enter(const Spin&) override {
        if (!_rule.Title.empty()) co_await game().PopUp->announce("", _rule.Title);
    }
    void breakOff() override { darken(); }

private:
    void darken() {
        for (const auto& light : _lights) light->setActive(false);
    }

    const RespinRule& _rule;
    std::vector<Ref<SceneObject>> _lights;  // by reel
};

}  // namespace

Part* Respin::make(Rules& rules) const {
    return new Shown<RespinRule, RespinShow>(rules, *this);
}

}  // namespace pyxa
