#include "slots/engine/parts/HeldReels.h"

#include <algorithm>

#include "slots/engine/dress/MachineDress.h"

namespace pyxa {
namespace {

constexpr int turning = -1;

class HeldReelsRule : public Part {
public:
    HeldReelsRule(Rules& rules, const HeldReels& options)
        : Part(rules, options.Name),
          _symbols(rules.Tables.symbols(options.Symbols)),
          _games(options.Games),
          _playsAllHeld(options.PlaysAllHeld),
          _stops(rules.Tables.reels("")->Reels.size(), turning) {
        rules.Tables.record(options.Symbols);
        if (_games > 0) rules.Tables.record(_games);
        if (_playsAllHeld) rules.Tables.record("plays all held");
    }

    bool isHeld(std::size_t reel) const { return _stops[reel] != turning; }
    bool locksBet() const override {
        return std::ranges::any_of(_stops, [](int stop) { return stop != turning; });
    }

    void join(Order& order) override {
        order.at<&HeldReelsRule::hold>(Step::Strips, *this);
        order.at<&HeldReelsRule::decide>(Step::Modes, *this);
    }
    void keptPerBet(engine::Members& m) override {
        m("HeldStops", _stops);
        if (_games > 0) m("GamesLeft", _gamesLeft);
    }
    void check() override {
        const std::vector<SlotReel>& reels = _rules.Tables.reels("")->Reels;
        _stops.resize(reels.size(), turning);
        _gamesLeft.resize(reels.size(), 1);
        for (std::size_t reel = 0; reel < reels.size(); reel++) {
            const bool isStop = _stops[reel] >= 0 && _stops[reel] < static_cast<int>(reels[reel].strip().size());
            if (!isStop || !isOnIt(reels[reel], _stops[reel])) _stops[reel] = turning;
        }
    }
    void show(SlotGameController& game) override;

private:
    bool isOnIt(const SlotReel& reel, int stop) const {
        return std::ranges::find(_symbols, reel.strip()[static_cast<std::size_t>(stop)]) != _symbols.end();
    }
    std::ptrdiff_t countHeld() const {
        return std::ranges::count_if(_stops, [](int stop) { return stop != turning; });
    }

    void hold(Spin& spin) {
        for (std::size_t reel = 0; reel < _stops.size(); reel++) {
            if (isHeld(reel)) _rules.hold(spin, reel, _stops[reel]);
        }
    }
    void decide(Spin& spin) {
        if (_games > 0) return countGames(spin);
        const std::ptrdiff_t before = countHeld();
        for (std::size_t reel = 0; reel < _stops.size(); reel++) {
            const SpunReel& spun = spin.Reels[reel];
            if (isOnIt(spun.reel(), spun.stop())) _stops[reel] = spun.stop();
        }
        const std::ptrdiff_t now = countHeld();
        if (now == before || (now == std::ssize(_stops) && !_playsAllHeld)) std::ranges::fill(_stops, turning);
    }

    // A reel that was held doesn't hold itself again.
    void countGames(const Spin& spin) {
        for (std::size_t reel = 0; reel < _stops.size(); reel++) {
            const SpunReel& spun = spin.Reels[reel];
            if (spun.IsHeld) {
                if (--_gamesLeft[reel] > 0) continue;
                _stops[reel] = turning;
                _gamesLeft[reel] = 1;  // as at the beginning
            } else if (isOnIt(spun.reel(), spun.stop())) {
                _stops[reel] = spun.stop();
                _gamesLeft[reel] = _games;
            }
        }
    }

    const std::vector<Symbol> _symbols;
    const int _games;
    const bool _playsAllHeld;
    std::vector<int> _stops;      // by reel, of those that are held for the next game
    std::vector<int> _gamesLeft;  // for which they are
};

// A frame closes round each reel that is held, one after another before the win is shown.
class HeldReelsShow : public Show {
public:
    HeldReelsShow(SlotGameController& game, const HeldReelsRule& rule) : Show(game, rule) {
        _frames = addReelLights(game.object(), *game.BaseReels, game.Look.Accent);
    }
    void refresh() override {
        for (std::size_t reel = 0; reel < _frames.size(); reel++) _frames[reel]->setActive(ofThisBet().isHeld(reel));
    }
    Routine settle(const Spin&) override {
        for (std::size_t reel = 0; reel < _frames.size(); reel++) {
            if (!ofThisBet().isHeld(reel) || _frames[reel]->activeInHierarchy()) continue;
            _frames[reel]->setActive(true);
            game().play("symbol_lock");
            co_await seconds(0.5);
        }
    }

private:
    const HeldReelsRule& ofThisBet() const { return static_cast<const HeldReelsRule&>(*game().rules().parts()[Part]); }

    std::vector<Ref<SceneObject>> _frames;
};

}  // namespace

void HeldReelsRule::show(SlotGameController& game) {
    game.addShow<HeldReelsShow>(*this);
}

Part* HeldReels::make(Rules& rules) const {
    return new HeldReelsRule(rules, *this);
}

}  // namespace pyxa
