/*
 * Keeps whole reels in place from spin to spin while another part is played. At Step::Strips the
 * rule puts a copy of each kept reel into the spin; at Step::End it looks for new ones and notes
 * them in the spin's decision, from which the show closes its frames. The kept reels live in the
 * rule between spins, until a spin ends at which the other part isn't playing.
 */
#include "slots/engine/parts/StickyReels.h"

#include <algorithm>

#include "slots/engine/dress/MachineDress.h"

namespace pyxa {
namespace {

struct ReelsStuck : Decision {
    std::vector<int> New;  // by this spin, counted from 0

    void members(engine::Members& m) override { m("New", New); }
};

class StickyReelsRule : public Deciding<ReelsStuck> {
public:
    StickyReelsRule(Rules& rules, const StickyReels& options)
        : Deciding(rules, options.Name),
          _symbols(rules.Tables.symbols(options.Symbols)),
          _in(options.In),
          _stuck(rules.Tables.reels("")->Reels.size()) {
        rules.Tables.record(options.Symbols, options.In);
    }

    void join(Order& order) override {
        _player = &_rules.part(_in);
        order.at<&StickyReelsRule::hold>(Step::Strips, *this);
        order.at<&StickyReelsRule::stick>(Step::End, *this);
    }

private:
    // Half the size, rounded down: row 1 of three, row 2 of four. What the symbols point to is
    // compared, not the pointers.
    bool isStuck(const SpunReel& reel) const {
        const Symbol middle = reel.symbols()[reel.symbols().size() / 2];
        return std::ranges::any_of(_symbols, [=](Symbol symbol) { return *symbol == *middle; });
    }

    // With the strip on which it landed, though others may turn on new ones.
    void hold(Spin& spin) {
        if (!_rules.isPlaying(*_player)) return;
        for (std::size_t reel = 0; reel < _stuck.size(); reel++) {
            if (!_stuck[reel]) continue;
            spin.Reels[reel] = *_stuck[reel];
            // The mark goes on the spin's copy; the stored reel stays as it landed.
            spin.Reels[reel].IsHeld = true;
        }
    }
    void stick(Spin& spin) {
        if (!_rules.isPlaying(*_player)) {
            std::ranges::fill(_stuck, std::nullopt);
            return;
        }
        ReelsStuck& stuck = decide(spin);
        for (std::size_t reel = 0; reel < _stuck.size(); reel++) {
            // A reel kept already is passed over, so New names it just once and its first landing
            // isn't overwritten.
            if (_stuck[reel] || !isStuck(spin.Reels[reel])) continue;
            _stuck[reel] = spin.Reels[reel];
            stuck.New.push_back(static_cast<int>(reel));
        }
    }

    const std::vector<Symbol> _symbols;
    const std::string_view _in;
    const Part* _player = nullptr;
    std::vector<std::optional<SpunReel>> _stuck;  // by their numbers
};

// A frame closes round each reel that stays.
class StickyReelsShow : public Show {
public:
    StickyReelsShow(SlotGameController& game, StickyReelsRule& rule) : Show(game, rule), _rule(rule) {
        _frames = addReelLights(game.object(), *game.BaseReels, game.Look.Accent);
    }
    Routine play(const Spin& spin) override {
        const ReelsStuck* stuck = _rule.in(spin);
        if (!stuck) co_return;
        for (int reel : stuck->New) {
            game().play("symbol_lock");
            _frames[static_cast<std::size_t>(reel)]->setActive(true);
            // Frames close one after the other: three new reels take 1.2 seconds.
            co_await seconds(0.4);
        }
    }
    void refresh() override { breakOff(); }
    void breakOff() override {
        for (const auto& frame : _frames) frame->setActive(false);
    }

private:
    const StickyReelsRule& _rule;
    std::vector<Ref<SceneObject>> _frames;
};

}  // namespace

Part* StickyReels::make(Rules& rules) const {
    return new Shown<StickyReelsRule, StickyReelsShow>(rules, *this);
}

}  // namespace pyxa
