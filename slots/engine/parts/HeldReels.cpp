/*
 * Holds single reels from one game to the next and shows it with frames, signs and a hum. The rule
 * has one stop per reel between games: hold puts these stops into the coming spin, and decide then
 * keeps, adds or frees reels for the one after. The stops are kept per bet, and check drops those
 * that no longer fit. The show decides nothing: it asks the rule of the current bet each time, and
 * its signs and hum follow the frames that are active.
 */
#include "slots/engine/parts/HeldReels.h"

#include <algorithm>

#include "slots/engine/dress/CabinetSign.h"
#include "slots/engine/dress/MachineDress.h"

namespace pyxa {
namespace {

constexpr int turning = -1;

class HeldReelsRule : public Part {
public:
    HeldReelsRule(Rules& rules, const HeldReels& options)
        : Part(rules, options.Name),
          Options(options),
          _symbols(rules.Tables.symbols(options.Symbols)),
          _games(options.Games),
          _playsAllHeld(options.PlaysAllHeld),
          _stops(rules.Tables.reels("")->Reels.size(), turning) {
        rules.Tables.record(options.Symbols);
        if (_games > 0) rules.Tables.record(_games);
        if (_playsAllHeld) rules.Tables.record("plays all held");
    }

    const HeldReels Options;
    std::span<const Symbol> symbols() const { return _symbols; }
    bool isHeld(std::size_t reel) const { return _stops[reel] != turning; }
    int heldAt(std::size_t reel) const { return _stops[reel]; }
    // A held stop belongs to the bet under which it was won, see keptPerBet, so a single held reel
    // is enough to lock it.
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
    // Kept stops may not fit the strips any more, so a reel turns again unless its stop lies on
    // the strip and shows one of the symbols. _gamesLeft gets its size here, too, on which
    // countGames relies. A held reel without a kept count gets 1, so it stays for one more game.
    void check() override {
        const std::vector<SlotReel>& reels = _rules.Tables.reels("")->Reels;
        _stops.resize(reels.size(), turning);
        _gamesLeft.resize(reels.size(), 1);
        for (std::size_t reel = 0; reel < reels.size(); reel++) {
            const bool isStop = _stops[reel] >= 0 && _stops[reel] < static_cast<int>(reels[reel].strip().size());
            if (!isStop || !isOnIt(reels[reel], _stops[reel])) _stops[reel] = turning;
        }
    }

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
            // A reel that was held rests on the same stop, so writing it again changes nothing,
            // and the number grows just by new ones.
            if (isOnIt(spun.reel(), spun.stop())) _stops[reel] = spun.stop();
        }
        const std::ptrdiff_t now = countHeld();
        // With five reels, two held before and three now go on, while three before and three now
        // free them all. The fifth one frees them at once, or with _playsAllHeld one game later,
        // since that game can't add any.
        if (now == before || (now == std::ssize(_stops) && !_playsAllHeld)) std::ranges::fill(_stops, turning);
    }

    // A reel that was held doesn't hold itself again.
    void countGames(const Spin& spin) {
        for (std::size_t reel = 0; reel < _stops.size(); reel++) {
            const SpunReel& spun = spin.Reels[reel];
            if (spun.IsHeld) {
                // With Games at 3 the count goes to 2, 1 and 0 in the three games after the
                // landing, and the third of them frees the reel.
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

// A frame closes round each reel that is held, one after another before the win is shown. It may hum, and signs may
// tell that it stays.
class HeldReelsShow : public Show {
public:
    HeldReelsShow(SlotGameController& game, const HeldReelsRule& rule) : Show(game, rule) {
        _frames = addPromisingLights(game);
        game.BaseReels->onGaffingUpdated.add<&HeldReelsShow::arrive>(*this);  // testers can't step what is held
        if (rule.Options.Invites.empty()) return;
        const auto add = [&](Label& sign, std::string_view text) {
            sign.setText(std::string(text));
            return Ref<SceneObject>(*sign.object().parent());
        };
        _invitation = add(addCabinetSign(game), rule.Options.Invites);
        for (std::size_t reel = 0; reel < _frames.size(); reel++)
            _signs.push_back(add(addReelSign(game, reel), rule.Options.Says));
    }
    // What was held on an earlier visit still wins with the others, so it has to be in sight.
    void arrive() override {
        for (std::size_t reel = 0; reel < _frames.size(); reel++) {
            if (!ofThisBet().isHeld(reel)) continue;
            game().BaseReels->ReelControllers[reel]->showSymbolsByStopIndex(ofThisBet().heldAt(reel));
        }
    }
    void refresh() override {
        for (std::size_t reel = 0; reel < _frames.size(); reel++) _frames[reel]->setActive(ofThisBet().isHeld(reel));
        tell();
    }
    void land(const Spin&, SlotReelController& reel) override {
        // The rule has already decided by now, so a symbol that has just freed all reels isn't
        // greeted.
        if (ofThisBet().isHeld(static_cast<std::size_t>(reel.reel().Index)))
            game().Landing->greet(reel, ofThisBet().symbols());
    }
    // Just adds frames, for reels that are newly held. Those of reels that were freed stay until
    // refresh.
    Routine settle(const Spin&) override {
        for (std::size_t reel = 0; reel < _frames.size(); reel++) {
            if (!ofThisBet().isHeld(reel) || _frames[reel]->activeInHierarchy()) continue;
            _frames[reel]->setActive(true);
            tell();
            game().play("symbol_lock");
            co_await seconds(0.5);
        }
    }
    void onDisable() override { hum(false); }

private:
    // Each bet has rules of its own, so the rule given to the constructor may be that of another
    // bet. The cast needs this part to have the same number in all of them.
    const HeldReelsRule& ofThisBet() const { return static_cast<const HeldReelsRule&>(*game().rules().parts()[Part]); }

    void tell() {
        const bool isAny = std::ranges::any_of(_frames, [](const auto& frame) { return frame->active(); });
        hum(isAny);
        if (_invitation) _invitation->setActive(!isAny);
        for (std::size_t reel = 0; reel < _signs.size(); reel++) _signs[reel]->setActive(_frames[reel]->active());
    }
    void hum(bool isOn) {
        const std::string_view sound = ofThisBet().Options.Hum;
        if (sound.empty() || isOn == static_cast<bool>(_hum)) return;
        // Emptied at once, though the sound takes a second to fade, so that a new hum can begin
        // meanwhile.
        std::exchange(_hum, {}).fadeOut(1, ActionType::Kill);
        if (isOn) _hum = game().play(std::string(sound), true).fadeIn(1);
    }

    std::vector<Ref<SceneObject>> _frames;
    Ref<SceneObject> _invitation;          // the sign while no reel is held
    std::vector<Ref<SceneObject>> _signs;  // below the reels
    AudioHandler _hum;
};

}  // namespace

Part* HeldReels::make(Rules& rules) const {
    return new Shown<HeldReelsRule, HeldReelsShow>(rules, *this);
}

}  // namespace pyxa
