/*
 * Gives the player a further spin in which reels resting on listed places are held some places
 * back and the others stay put. look runs at the end of a spin, keeps the stops in _landed and
 * begins the mode if isNext agrees; in the following spin move holds the reels by them. look then
 * judges the new stops, so moves can follow one another until isNext refuses and the mode ends.
 * The show is a plain nudge, or one with trembling reels if only wins count.
 */
#include "slots/engine/parts/PaidNudges.h"

#include <algorithm>

#include "engine/scene/World.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/NudgeShow.h"

namespace pyxa {
namespace {

// A reel that moves because it wins then trembles first, so that all look at it.
class SecondChanceShow : public NudgeShow {
public:
    SecondChanceShow(SlotGameController& game, const Deciding<ReelsNudged>& rule)
        : NudgeShow(game, rule, false), _rule(rule) {}

    Routine settle(const Spin& spin) override {
        const ReelsNudged* nudged = _rule.in(spin);
        for (std::size_t reel = 0; nudged && reel < nudged->Landed.size(); reel++) {
            // Awaited inside the loop, so the reels tremble one after another, and the base class
            // moves them only when all have done so.
            if (nudged->Landed[reel] != spin.Reels[reel].stop()) co_await tremble(reel);
        }
        co_await NudgeShow::settle(spin);
        game().Landing->hideFrames();
    }
    void breakOff() override {
        NudgeShow::breakOff();
        // A settle that is broken off does not reach its own hideFrames.
        game().Landing->hideFrames();
    }

private:
    Routine tremble(std::size_t reel) {
        game().Landing->showFrame(reel);
        AudioHandler suspense = game().play("anticipation");
        SceneObject& symbols = *game().reels().ReelControllers[reel]->View->symbolsContainer;
        co_await world().tweens().shake(symbols, {0, 7, 0}, 30, 20, 1).with(symbols);
        suspense.stop();
    }

    const Deciding<ReelsNudged>& _rule;
};

// Each move is a spin of its own, in which no reel turns.
class PaidNudgesRule : public Deciding<ReelsNudged> {
public:
    PaidNudgesRule(Rules& rules, const PaidNudges& options) : Deciding(rules, options.Name), _options(options) {
        std::string_view rest = options.Places;
        // One list for each part between the bars: "3 4 | 5 6 | 5 6" gives three. isMoved reads
        // the list by the reel's index, so each reel needs one.
        while (!rest.empty()) {
            const auto [places, next] = divide(rest, '|');
            std::vector<int>& ofReel = _places.emplace_back();
            for (std::string_view place : split(places)) ofReel.push_back(wholeNumber(place));
            rest = next;
        }
        rules.Tables.record(options.Places, options.Back, options.After, options.AreForWins);
    }

    void prepare() override { _mode = _rules.addMode(Name, *_rules.Tables.reels("")); }
    void join(Order& order) override {
        order.at<&PaidNudgesRule::move>(Step::Strips, *this);
        order.at<&PaidNudgesRule::look>(Step::Board, *this);
    }
    void show(SlotGameController& game) override {
        if (_options.AreForWins) {
            game.addShow<SecondChanceShow>(*this);
        } else {
            game.addShow<NudgeShow>(*this, false);
        }
    }

private:
    bool isMoved(std::size_t reel, int stop) const {
        return std::ranges::find(_places[reel], stop) != _places[reel].end();
    }

    void move(Spin& spin) {
        if (!_rules.isPlaying(*this)) return;
        // The show needs the old stops as the start of the move: with Back at 1, a reel on the
        // listed place 3 has 3 in Landed and is held at 2.
        decide(spin).Landed = _landed;
        for (std::size_t reel = 0; reel < _landed.size(); reel++)
            _rules.hold(spin, reel, _landed[reel] - (isMoved(reel, _landed[reel]) ? _options.Back : 0));
    }
    void look(Spin& spin) {
        const bool isOn = _rules.isPlaying(*this);
        // With places 3 and 4 and Back at 1, and no other conditions, a reel on 4 moves to 3 and
        // then to 2, where the mode ends. In the second round it is already on, so only _landed is
        // renewed.
        if (isNext(spin)) {
            _landed.clear();
            for (const SpunReel& reel : spin.Reels) _landed.push_back(reel.stop());
            if (!isOn) _rules.begin(*this, _mode);
        } else if (isOn) {
            _rules.end(*this);
        }
    }
    bool isNext(Spin& spin) const {
        const auto isMeant = [this](const Combo& win) {
            return win.Factor > 0 && win.RuleName.find(_options.After) != std::string_view::npos;
        };
        // Asked of each spin in a chain, so a move that brings no win of that name is the last
        // one.
        if (!_options.After.empty() && std::ranges::none_of(spin.reelsCombos(), isMeant)) return false;
        bool moves = false;
        // The moves are tried on the spin itself, because lineWinOf reads its reels. This copy
        // puts them back, so no return may come between the trial and that.
        const std::vector<SpunReel> rested = spin.Reels;
        for (std::size_t reel = 0; reel < rested.size(); reel++) {
            if (!isMoved(reel, rested[reel].stop())) continue;
            moves = true;
            spin.Reels[reel].stopAt(rested[reel].stop() - _options.Back);
        }
        // Without AreForWins a single reel on a listed place is enough, and the line win isn't
        // worked out.
        const bool isWon = moves && (!_options.AreForWins || _rules.lineWinOf(spin) > 0);
        spin.Reels = rested;
        return isWon;
    }

    const PaidNudges _options;
    std::vector<std::vector<int>> _places;  // by reel
    std::size_t _mode = 0;
    std::vector<int> _landed;  // by reel, from where they move on
};

}  // namespace

Part* PaidNudges::make(Rules& rules) const {
    return new PaidNudgesRule(rules, *this);
}

}  // namespace pyxa
