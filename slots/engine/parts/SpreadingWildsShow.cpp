#include "slots/engine/dress/ExpandedWild.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/SpreadingWildsRule.h"

namespace pyxa {
namespace {

// One wild unfolds over its reel as soon as all reels rest, and stays until the next spin.
class SpreadingWildsShow : public Show {
public:
    SpreadingWildsShow(SlotGameController& game, SpreadingWildsRule& rule) : Show(game, rule), _rule(rule) {
        for (std::size_t reel : rule.Reels) {
            _wilds.emplace_back(addExpandedWild(game.object(), *game.BaseReels, static_cast<int>(reel),
                                                SymbolLook(*rule.Wild, game.Look.Symbols), game.Look.Main));
        }
        game.WinController->onPlayWinLineBefore.add<&SpreadingWildsShow::showWin>(*this);
        game.WinController->onReset.add<&SpreadingWildsShow::reset>(*this);
    }

    Routine begin(const Spin&) override {
        breakOff();
        co_return;
    }

    Routine settle(const Spin& spin) override {
        bool hasSpread = false;
        for (std::size_t i = 0; i < _wilds.size(); i++) {
            if (!_rule.spreads(spin, _rule.Reels[i])) continue;
            game().play("expanding_wild");
            _wilds[i]->object().setActive(true);  // its animation begins with the spreading
            hasSpread = true;
        }
        if (hasSpread) co_await seconds(1);
    }

    void breakOff() override {
        for (const auto& wild : _wilds) wild->object().setActive(false);
    }

private:
    void showWin(const WinData& win) {
        for (std::size_t i = 0; i < _wilds.size(); i++) {
            if (!_wilds[i]->object().activeInHierarchy()) continue;
            win.hitsReel(static_cast<int>(_rule.Reels[i])) ? _wilds[i]->play() : _wilds[i]->darken();
        }
    }
    void reset() {
        for (const auto& wild : _wilds) {
            if (wild->object().activeInHierarchy()) wild->reset();
        }
    }

    const SpreadingWildsRule& _rule;
    std::vector<Ref<OverlayingSymbolAnimator>> _wilds;  // by the rule's reels
};

}  // namespace

void SpreadingWildsRule::show(SlotGameController& game) {
    game.addShow<SpreadingWildsShow>(*this);
}

}  // namespace pyxa
