#include "slots/engine/parts/PaidNudges.h"

#include <algorithm>

#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/NudgeShow.h"

namespace pyxa {
namespace {

// Each move is a spin of its own, in which no reel turns.
class PaidNudgesRule : public Deciding<ReelsNudged> {
public:
    PaidNudgesRule(Rules& rules, const PaidNudges& options) : Deciding(rules, options.Name), _options(options) {
        std::string_view rest = options.Places;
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
    void show(SlotGameController& game) override { game.addShow<NudgeShow>(*this, false); }

private:
    bool isMoved(std::size_t reel, int stop) const {
        return std::ranges::find(_places[reel], stop) != _places[reel].end();
    }

    void move(Spin& spin) {
        if (!_rules.isPlaying(*this)) return;
        decide(spin).Landed = _landed;
        for (std::size_t reel = 0; reel < _landed.size(); reel++)
            _rules.hold(spin, reel, _landed[reel] - (isMoved(reel, _landed[reel]) ? _options.Back : 0));
    }
    void look(Spin& spin) {
        const bool isOn = _rules.isPlaying(*this);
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
        if (!_options.After.empty() && std::ranges::none_of(spin.reelsCombos(), isMeant)) return false;
        bool moves = false;
        const std::vector<SpunReel> rested = spin.Reels;
        for (std::size_t reel = 0; reel < rested.size(); reel++) {
            if (!isMoved(reel, rested[reel].stop())) continue;
            moves = true;
            spin.Reels[reel].stopAt(rested[reel].stop() - _options.Back);
        }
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
