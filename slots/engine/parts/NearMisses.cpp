/*
 * Now and then turns a losing spin of the base game into one that stops at a chosen near miss. The
 * sets of stops are read at construction and proved winless in join, so that tease can put them in
 * at the end of a spin without evaluating it again. If the part is to hold back, a small show asks
 * for that on the last reel of such a spin.
 */
#include "slots/engine/parts/NearMisses.h"

#include <algorithm>

#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/NudgeShow.h"
#include "slots/engine/rules/Evaluators.h"
#include "slots/engine/rules/Rules.h"

namespace pyxa {
namespace {

// Carries no data: that it was decided is all the show needs to know.
struct NearlyWon : Decision {};

class NearMissesRule : public Deciding<NearlyWon> {
public:
    NearMissesRule(Rules& rules, const NearMisses& options)
        : Deciding(rules, options.Name), _chance(options.Chance), _holdsBack(options.HoldsBack) {
        for (std::string_view text : split(options.Stops, ",\n")) {
            std::vector<int>& set = _stops.emplace_back();
            for (std::string_view stop : split(text)) set.push_back(wholeNumber(stop));
            // A stop belongs to the reel at the same place, so a set of another length is refused
            // at once.
            if (set.size() != rules.Tables.reels("")->Reels.size())
                throw std::invalid_argument("'" + std::string(trim(text)) + "' has not one stop for each reel");
        }
        rules.Tables.record(_chance);
        rules.Tables.record(options.Stops);
    }

    void join(Order& order) override {
        for (const std::vector<int>& stops : _stops) refuseWin(stops);
        order.at<&NearMissesRule::tease>(Step::End, *this);
    }
    std::vector<std::string> cheats() const override { return {"rnd", "always", "never"}; }
    void force(std::string_view text) override {
        _fixed.reset();
        if (text == "always" || text == "never") _fixed = text == "always";
    }
    void show(SlotGameController& game) override;

private:
    // Whoever sees a win wants to be paid.
    void refuseWin(const std::vector<int>& stops) const {
        // The stops are set on a spin of its own and evaluated like a real window. Any combo makes
        // the set invalid, and the exception names the first one.
        const EvaluationContext& game = _rules.Tables.context();
        Spin spin;
        Window window;
        std::string text;
        for (int stop : stops) {
            const std::size_t reel = spin.Reels.size();
            spin.Reels.emplace_back(game.Reels->Reels[reel]).stopAt(stop);
            window.Kinds[reel] = spin.Reels[reel].kinds();
            text += (text.empty() ? "" : " ") + std::to_string(stop);
        }
        RuleMatcher::Matches matches;
        evaluateRules(game, window, matches, spin);
        if (spin.allCombos().empty()) return;
        const std::string wins(spin.allCombos().front().RuleName);
        throw std::invalid_argument("'" + text + "' is no near miss: it wins '" + wins + "'");
    }

    // Whoever forced the stops sees them as they are.
    void tease(Spin& spin) {
        // Wins are left alone, since the new stops would no longer show what is paid.
        if (spin.IsForced || !spin.isBaseGame() || !spin.allCombos().empty()) return;
        // The chance is drawn before looking at what is forced, so "always" and "never" use up the
        // same random number.
        const bool isDrawn = _rules.Randomizer.real() < _chance;
        if (!_fixed.value_or(isDrawn)) return;
        // Each set is equally likely; one that is listed twice comes up twice as often.
        const auto& stops = _stops[_rules.Randomizer.below(static_cast<std::uint32_t>(_stops.size()))];
        for (std::size_t reel = 0; reel < stops.size(); reel++) spin.Reels[reel].stopAt(stops[reel]);
        // The reels land there at once, wherever others would have been nudged from.
        for (const auto& decision : spin.Decisions) {
            if (dynamic_cast<const ReelsNudged*>(decision.get())) decision->IsMade = false;
        }
        decide(spin);
    }

    const double _chance;
    const bool _holdsBack;
    // One inner list for each near miss, with the stop for reel 0 first.
    std::vector<std::vector<int>> _stops;
    std::optional<bool> _fixed;  // by testers
};

class NearMissesShow : public Show {
public:
    NearMissesShow(SlotGameController& game, const NearMissesRule& rule) : Show(game, rule), _rule(rule) {}

    bool holdsBack(const Spin& spin, std::size_t reel) const override {
        // Of five reels it is the one with index 4, and just in spins that tease has changed.
        return _rule.in(spin) && reel + 1 == spin.Reels.size();
    }

private:
    const NearMissesRule& _rule;
};

// Stands below NearMissesShow because adding the show needs the whole class. Without holding back
// none is added, and the reels stop as usual.
void NearMissesRule::show(SlotGameController& game) {
    if (_holdsBack) game.addShow<NearMissesShow>(*this);
}

}  // namespace

Part* NearMisses::make(Rules& rules) const {
    return new NearMissesRule(rules, *this);
}

}  // namespace pyxa
