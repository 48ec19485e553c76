#include "core/utility/RandUtil.h"
#include "engine/ui/Canvas.h"
#include "slots/engine/dress/ExpandedWild.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/SpreadingWildsRule.h"
#include "slots/engine/rules/Trigger.h"

namespace pyxa {
namespace {

constexpr double unfolding = 0.6;  // seconds, as ExpandedWild says

// One wild unfolds over its reel as soon as all reels rest, and stays until the next spin. Those that come by chance
// may come one by one before, and make way for what has won a feature beneath them. In free spins one may be there
// before the reels turn, and stay until the game is over.
class SpreadingWildsShow : public Show {
public:
    SpreadingWildsShow(SlotGameController& game, SpreadingWildsRule& rule) : Show(game, rule), _rule(rule) {
        for (std::size_t reel : rule.Reels) {
            _wilds.emplace_back(addExpandedWild(game.object(), *game.BaseReels, static_cast<int>(reel),
                                                SymbolLook(*rule.Wild, game.Look.Symbols), game.Look.Main));
            const ReelView& beneath = *game.BaseReels->getReelByIndex(static_cast<int>(reel)).View;
            _beneath.emplace_back(beneath.symbolsContainer->getOrAdd<CanvasGroup>());
        }
        game.WinController->onPlayWinLineBefore.add<&SpreadingWildsShow::showWin>(*this);
        game.WinController->onReset.add<&SpreadingWildsShow::reset>(*this);
        game.BaseReels->onGaffingStart.add<&SpreadingWildsShow::breakOff>(*this);  // testers look for what is beneath
    }

    Routine begin(const Spin& spin) override {
        if (_rule.Stays) {
            co_await unfoldHidden(spin);
            co_return;
        }
        breakOff();
        if (!_rule.GrowsEarly) co_return;
        std::vector<std::size_t> growing = hidden(spin);
        if (growing.empty()) co_return;
        RandUtil::shuffle(growing);
        _areAwaited = true;
        game().BaseReels->turnLonger(static_cast<float>(growing.size()));
        _growing = start(grow(std::move(growing)));
    }

    // Also what a press has forestalled. Where nothing is won, there is nothing else to be seen.
    Routine settle(const Spin& spin) override {
        stopGrowing();
        co_await unfoldHidden(spin, spin.totalWin() > 0 ? 1 : 1.5);
    }

    Routine collect(const Spin& spin) override {
        const auto isUp = [](const auto& wild) { return wild->object().activeInHierarchy(); };
        if (!_rule.isDrawn() || std::ranges::none_of(_wilds, isUp) || !hasWonFeature(spin)) co_return;
        showBeneath();
        for (const auto& wild : _wilds) {
            if (isUp(wild)) wild->animator->trigger("Hide");
        }
        co_await seconds(0.3);
        breakOff();
    }

    void refresh() override {
        if (_rule.Stays) breakOff();
    }
    bool hides(std::size_t reel) const override {
        const auto wild = std::ranges::find(_rule.Reels, reel) - _rule.Reels.begin();
        return _rule.Stays && wild < std::ssize(_wilds) && _wilds[static_cast<std::size_t>(wild)]->object().active();
    }
    void breakOff() override {
        stopGrowing();
        for (const auto& wild : _wilds) wild->object().setActive(false);
        showBeneath();
    }

private:
    std::vector<std::size_t> hidden(const Spin& spin) const {  // that are to come yet
        std::vector<std::size_t> wilds;
        for (std::size_t i = 0; i < _wilds.size(); i++) {
            if (_rule.spreads(spin, _rule.Reels[i]) && !_wilds[i]->object().activeInHierarchy()) wilds.push_back(i);
        }
        return wilds;
    }

    Routine unfoldHidden(const Spin& spin, double shown = 1) {
        const std::vector<std::size_t> wilds = hidden(spin);
        if (wilds.empty()) co_return;
        for (std::size_t wild : wilds) unfold(wild);
        co_await seconds(unfolding);
        hideBeneath();
        co_await seconds(shown - unfolding);
    }

    void unfold(std::size_t wild) {
        game().play("expanding_wild");
        _wilds[wild]->object().setActive(true);  // its animation begins with the spreading
    }

    Routine grow(std::vector<std::size_t> wilds) {
        for (std::size_t wild : wilds) {
            co_await seconds(1);
            unfold(wild);
        }
    }

    // The reels may turn longer for those of another part.
    void stopGrowing() {
        _growing.stop();
        if (std::exchange(_areAwaited, false)) game().BaseReels->turnLonger(0);
    }

    bool hasWonFeature(const Spin& spin) const {
        const Spin* next = game().nextSpin();
        return (next && next->Modes.size() > spin.Modes.size()) ||
               std::ranges::any_of(game().rules().triggers(), [&](const Trigger* each) { return each->in(spin); });
    }

    void showWin(const WinData& win) {
        hideBeneath();
        for (std::size_t i = 0; i < _wilds.size(); i++) {
            if (!_wilds[i]->object().activeInHierarchy()) continue;
            win.hitsReel(static_cast<int>(_rule.Reels[i])) ? _wilds[i]->play() : _wilds[i]->darken();
        }
    }
    // The symbols beneath may reach further than the wild, above all when they cheer.
    void hideBeneath() {
        for (std::size_t i = 0; i < _wilds.size(); i++) {
            if (_wilds[i]->object().activeInHierarchy()) _beneath[i]->alpha = 0;
        }
    }
    void showBeneath() {
        for (const auto& symbols : _beneath) symbols->alpha = 1;
    }
    void reset() {
        for (const auto& wild : _wilds) {
            if (wild->object().activeInHierarchy()) wild->reset();
        }
    }

    const SpreadingWildsRule& _rule;
    std::vector<Ref<OverlayingSymbolAnimator>> _wilds;  // by the rule's reels
    std::vector<Ref<CanvasGroup>> _beneath;             // the symbols that each covers
    RoutineHandle _growing;
    bool _areAwaited = false;  // by the reels
};

}  // namespace

Part* SpreadingWilds::make(Rules& rules) const {
    return new Shown<SpreadingWildsRule, SpreadingWildsShow>(rules, *this);
}

}  // namespace pyxa
