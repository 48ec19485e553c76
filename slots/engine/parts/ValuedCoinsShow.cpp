#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/PrizeFlight.h"
#include "slots/engine/dress/RespinPlates.h"
#include "slots/engine/dress/RisingSound.h"
#include "slots/engine/game/GameWidget.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/kit/SymbolLook.h"
#include "slots/engine/parts/ValuedCoinsRule.h"
#include "slots/engine/rules/Trigger.h"

namespace pyxa {
namespace {

// Writes on each coin what it is worth at the present bet. Those that pay fly one by one to a plate that adds them up,
// or all at once to the pot that the machine's own drawing has for them. If another part has won what they are worth, a
// plate keeps telling it.
class ValuedCoinsShow : public Show {
public:
    ValuedCoinsShow(SlotGameController& game, ValuedCoinsRule& rule)
        : Show(game, rule), _rule(rule), _valued(SymbolLook(*rule.Coin, game.Look.Symbols).file + "-valued") {
        const auto art = MachineArt::of(game.Look.Art);
        const auto pot = art ? art.mark("meter") : std::nullopt;
        if (rule.pays()) pot ? addPot(*pot) : void(_sum = addSumPlate(game.object(), game.Look.Main));
        if (rule.isWorthWon()) addWorth();
        game.BaseReels->ReelControllers.front()->View->symbolsPool->Writers.push_back(
            [this](SymbolView& view, const SlotSymbol& symbol) { write(view, symbol); });
    }

    // The coins that lie there when the player comes are worth something, too. Old-timers show off their best.
    void arrive() override {
        const Prizes& values = _rule.values();
        if (!_rule.isInBaseGame() || values.size() == 0) return;
        const auto best = std::ranges::max_element(values, {}, &Prizes::Prize::Factor) - values.begin();
        engine::Random random;
        const auto any = [&] {
            return game().rules().isOldTimer() ? static_cast<std::size_t>(best) : values.any(random);
        };
        for (const auto& reel : game().BaseReels->ReelControllers) {
            std::vector<Symbol> strip;
            for (const ReelSymbol& symbol : reel->View->strip()) {
                const bool isPlain = symbol->Symbol->is(_rule.Coin) && !_rule.isCoin(symbol->Symbol);
                strip.push_back(isPlain ? _rule.coin(any()) : symbol->Symbol);
            }
            reel->View->modifyStrip(strip, true);
        }
    }

    // Coins that are worth nothing between games keep what they have paid: at a higher bet they would promise more.
    void refresh() override {
        if (!_rule.isInBaseGame()) return;
        for (const auto& reel : game().BaseReels->ReelControllers) {
            for (const ReelSymbol& symbol : reel->View->strip()) {
                if (symbol->hasView()) write(symbol->view(), *symbol->Symbol);
            }
        }
    }

    // The pot holds what one game has brought.
    Routine begin(const Spin& spin) override {
        if (_pot && spin.isBaseGame()) writePot(-_gathered);
        if (_worth && _rule.isOn(spin) && !_worthPlate->object().activeInHierarchy()) {
            _worth->setText(StringUtil::getAmount(inCoins(_rule.coin(0)->factor(), spin.Bet), 7));
            _worthPlate->appear();
        }
        co_return;
    }
    void rest(const Spin& spin) override {
        if (!spin.HasNext) breakOff();
    }
    void breakOff() override {
        if (_worth) _worthPlate->disappear();
        if (_sum) _sum->disappear();
    }

    // What pays these coins is worth a cheer in any case; without it, those that pay by themselves are.
    void land(const Spin& spin, SlotReelController& reel) override {
        const auto index = static_cast<std::size_t>(reel.reel().Index);
        const SpunReel& landed = spin.Reels[index];
        if (!_rule.isOn(spin)) return;
        if (const Symbol payer = _rule.PaidBy) {
            if (landed.shows(payer)) game().Landing->greet(reel, {&payer, 1});
        } else if (_rule.pays() && _rule.paysOn(spin, index) && landed.shows(_rule.Coin)) {
            game().Landing->greetCoins(reel, _rule.Coin);
        }
    }

    Routine collect(const Spin& spin) override {
        const Combo paid = _rule.paid(spin);
        if (paid.Factor <= 0) co_return;
        co_await game().clearWins();  // the lines have had their time
        const Ref<SceneObject> target = shine(spin);
        co_await (_pot ? fillPot(spin, target) : addUp(spin, target));
        game().Music->playTune(paid.Factor);
        const std::int64_t won = inCoins(paid.Factor, spin.Bet) + paid.Coins;
        game().count(won);
        if (_pot) writePot(won);
        const double end = world().time().now + timeFor(spin, paid.Factor);
        co_await until([&] { return game().isHurried() || world().time().now >= end; });
        if (_sum) _sum->disappear();
    }

private:
    static constexpr double greatWorth = 10;  // bets

    // What follows would end their tune: the fanfare of a feature that they win besides, or the next free spin, which
    // comes before a great one's last chord.
    double timeFor(const Spin& spin, double bets) const {
        if (spin.isBaseGame()) return spin.HasNext ? 1.5 : 0.5;
        if (bets >= greatWorth) return 2;
        const auto hasCome = [&](const Trigger* each) { return each->in(spin) != nullptr; };
        return std::ranges::any_of(game().rules().triggers(), hasCome) ? 1.5 : 0.5;
    }

    // Everything else stands back, also coins on reels that don't pay. Tells where they fly: the symbol that pays them
    // draws them to itself.
    Ref<SceneObject> shine(const Spin& spin) {
        Ref<SceneObject> target = _pot ? _pot->object() : _sum->object();
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
            for (const ReelSymbol& symbol : game().reels().ReelControllers[reel]->getCurrentDisplayedSymbols()) {
                SymbolView& view = symbol->view();
                if (symbol->Symbol->is(_rule.PaidBy)) {
                    target = view.object();
                    view.Animator->play();
                } else if (_rule.paysOn(spin, reel) && isCoin()(*symbol->Symbol)) {
                    write(view, *symbol->Symbol);  // others may have numbered them
                    view.Animator->playLanding();
                } else if (_sum) {
                    view.Animator->darken();
                }
            }
        }
        return target;
    }

    Routine fillPot(const Spin& spin, Ref<SceneObject> pot) {
        std::uint64_t reels = 0;
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++)
            reels |= std::uint64_t{_rule.paysOn(spin, reel)} << reel;
        game().play("coin");
        const Tween flight = flyPrizes(game().object(), game().reels(), *pot, isCoin(), reels);
        if (!game().isHurried()) co_await flight;
    }

    // Whoever is in a hurry sees the sum on the win meter.
    Routine addUp(const Spin& spin, Ref<SceneObject> target) {
        const CoinsPaid& paid = *_rule.in(spin);
        auto named = spin.allCombos().subspan(paid.First, paid.Count).begin();  // jackpots, in the order of their coins
        std::int64_t sum = 0;
        int counted = 0;
        _sum->write(0);
        _sum->appear();
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
            int onReel = 0;
            for (Symbol coin : spin.Reels[reel].symbols()) {
                if (game().isHurried()) co_return;
                if (!_rule.paysOn(spin, reel) || !_rule.isCoin(coin)) continue;
                const auto isNext = [isCoin = isCoin(), left = onReel++](const SlotSymbol& symbol) mutable {
                    return isCoin(symbol) && left-- == 0;
                };
                co_await flyPrizes(game().object(), game().reels(), *target, isNext, std::uint64_t{1} << reel);
                sum += inCoins(coin->factor(), spin.Bet) + (coin->Title.empty() ? 0 : named++->Coins);
                _sum->write(sum);
                playRising(game(), "coin_value_collect", counted++);
                if (coin->factor() > greatWorth) game().play("money_stack");
            }
        }
    }

    SlotReelsGroupController::Predicate isCoin() const {
        return [this](const SlotSymbol& symbol) { return _rule.isKind(symbol) && symbol.factor() > 0; };
    }

    void write(SymbolView& view, const SlotSymbol& symbol) {
        if (!_rule.isKind(symbol)) return;
        if (!view.label) addLabel(view);
        const bool hasValue = symbol.factor() > 0;  // the strip's own coin has none
        makeRoom(view, hasValue);
        std::string text = symbol.Title;
        if (hasValue && !_rule.isJackpot(symbol))
            text += (text.empty() ? "" : " ") + StringUtil::getAmount(inCoins(symbol.factor(), game().bet()), 5);
        view.setLabelText(text);
    }

    // Some coins have letters of their own where the value is to stand.
    void makeRoom(SymbolView& view, bool hasValue) {
        if (!hasPicture(_valued)) return;
        if (!_plain) {
            _plain = view.picture->picture;
            _roomy = drawPicture(_valued, view.picture->object().place.size);
        }
        view.picture->setPicture(hasValue ? _roomy : _plain);
    }

    void addPot(const Rect& place) {
        SceneObject& pot = Skin::addObject(game().object(), "Pot", place.center(), {place.width, place.height});
        pot.add<Canvas>(60);
        _pot = Skin::addText(pot, "", {0, 1}, {place.width - 16, place.height}, Skin::golden(place.height));
    }

    void addWorth() {
        SceneObject& plate = Skin::addObject(game().object(), "CoinsWorth", {568, -8}, {136, 150});
        plate.add<Canvas>(55);
        addPicture(plate, "counter", {{"main", game().Look.Main}});
        Skin::addObject(plate, "Coin", {0, 34}, {60, 60})
            .add<Image>(SymbolLook(*_rule.Coin, game().Look.Symbols).picture({60, 60}));
        Skin::addText(plate, "EACH PAYS", {0, -12}, {112, 24}, Skin::plain(16)).shrinksTo = 10;
        _worth = Skin::addText(plate, "", {0, -42}, {98, 36}, Skin::golden(30));
        _worth->shrinksTo = 14;
        _worthPlate = plate.add<GameWidget>();
        plate.setActive(false);
    }

    void writePot(std::int64_t coins) {
        _gathered += coins;
        _pot->setText(_gathered > 0 ? StringUtil::getPriceFormat(_gathered) : "");
    }

    static void addLabel(SymbolView& view) {
        const auto [width, height] = view.object().place.size;
        view.label = Skin::addText(view.object(), "", {0, 0}, {width - 28, height * 0.4F}, Skin::golden(height * 0.3F));
        view.label->shrinksTo = 10;
    }

    const ValuedCoinsRule& _rule;
    const std::string _valued;  // the coin's picture while a value is written on it
    PicturePtr _plain, _roomy;  // of the coin
    Ref<Label> _pot, _worth;
    Ref<GameWidget> _worthPlate;
    Ref<SumPlate> _sum;
    std::int64_t _gathered = 0;  // in the pot
};

}  // namespace

Part* ValuedCoins::make(Rules& rules) const {
    return new Shown<ValuedCoinsRule, ValuedCoinsShow>(rules, *this);
}

}  // namespace pyxa
