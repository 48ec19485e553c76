/*
 * Finds the reel set each spin is played on and lays the grounds drawn for it behind the symbols.
 * The rule only answers which set that is and takes no step of its own in the spin. The show draws
 * the grounds once, when it is made, and then passes each change through lay, which keeps the name
 * now shown.
 */
#include "slots/engine/parts/ReelGrounds.h"

#include <map>

#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/math/TextTable.h"

namespace pyxa {
namespace {

class ReelGroundsRule : public Part {
public:
    ReelGroundsRule(Rules& rules, const ReelGrounds& options) : Part(rules, options.Name), Look(options) {}

    const ReelGrounds Look;

    void join(Order&) override {}

    // On which reels the spin is played.
    const SlotReelsSet* reelsOf(const Spin& spin) const {
        for (const SlotReelsSet& set : _rules.Tables.allReels()) {
            // Sets are told apart by the address of their first reel, so a spin must refer to the
            // table's own reels; equal copies would match nothing and give null.
            if (&set.Reels.front() == &spin.Reels.front().reel()) return &set;
        }
        return nullptr;
    }
};

constexpr Color sunshine{1, 0.94F, 0.8F, 1};  // over the machine's place

class ReelGroundsShow : public Show {
public:
    ReelGroundsShow(SlotGameController& game, ReelGroundsRule& rule) : Show(game, rule), _rule(rule) {
        for (std::string_view word : split(rule.Look.Colors)) {
            const auto [reels, color] = divide(word, ':');
            // "base" stands for the set without a name. Only the lookup matters here, its result
            // is dropped.
            game.rules().Tables.reels(reels == "base" ? "" : reels);
            _grounds[std::string(reels)] = drawGrounds(game, std::string(color));
        }
        if (!game.Look.GoldGameMain.empty()) _place = addPlaceIn(game.Look.GoldGameMain, sunshine, game);
    }

    // Nobody should raise the bet for better reels that are over.
    void refresh() override {
        if (game().hasNewBet()) lay("");
    }
    Routine begin(const Spin& spin) override {
        const SlotReelsSet* reels = _rule.reelsOf(spin);
        const std::string name = !reels ? "" : reels->Name.empty() ? "base" : reels->Name;
        // Must be worked out before lay changes the shown name. Of three free spins on "gold" only
        // the first sounds, while base game spins sound each time.
        const bool isNew = name != _shown || spin.isBaseGame();  // and not one of many in free spins
        if (_grounds.contains(name) && isNew) game().play(std::string(_rule.Look.Sound));
        lay(_grounds.contains(name) ? name : "");
        co_return;
    }
    bool holdsBack(const Spin&, std::size_t) const override { return _rule.Look.HoldsBack && !_shown.empty(); }
    void breakOff() override { lay(""); }

private:
    void lay(const std::string& reels) {
        // For "" the lookup makes an empty list of pictures where there is none, so nothing
        // special is needed to go back.
        if (reels != _shown) game().BaseReels->layGrounds(_grounds[reels]);
        _shown = reels;
        if (_place) _shown.empty() ? _place->disappear() : _place->appear();
    }

    const ReelGroundsRule& _rule;
    std::map<std::string, std::vector<PicturePtr>, std::less<>> _grounds;  // by the reels' names; "": as ever
    std::string _shown;
    Ref<GameWidget> _place;  // in a light of its own
};

}  // namespace

Part* ReelGrounds::make(Rules& rules) const {
    return new Shown<ReelGroundsRule, ReelGroundsShow>(rules, *this);
}

}  // namespace pyxa
