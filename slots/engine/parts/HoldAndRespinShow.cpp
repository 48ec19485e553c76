#include "core/presentation/SceneObjectExtensions.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/dress/PrizeFlight.h"
#include "slots/engine/dress/WinPopUp.h"
#include "slots/engine/parts/HoldAndRespinRule.h"

namespace Kelvra::Pyxa::Slots {
namespace {

namespace Skin = Zimbre::Skin;
using ::Pyxa::Slot::reelsWindow;

constexpr float beside = 568;      // the reels, from the middle of the screen
constexpr float announced = 1.5F;  // seconds

// Leaves the light on the coins that are held, counts the respins, and at their end flies coin after coin to a plate
// that adds them up.
class HoldAndRespinShow : public Show {
public:
    HoldAndRespinShow(SlotGameController& game, HoldAndRespinRule& rule) : Show(game, rule), _rule(rule) {
        addShades();
        _lights = addReelLights(game.object(), *game.BaseReels, game.Look.Accent);
        _left = addPlate("RESPINS", beside, 56, _counter);
        _sum = addPlate("COINS", -beside, 34, _plate);
        addPopUp();
        _total = addWinPopUp(game.object(), reelsWindow.center(), game.Look.Main);
        _total->CountingDuration = 1;
    }

    Routine begin(const Spin& spin) override {
        if (isPlayed(spin)) _left->setText(std::to_string(--_shown));
        co_return;
    }

    void land(const Spin& spin, SlotReelController& reel) override {
        const auto index = static_cast<std::size_t>(reel.Reel().Index);
        const bool isHeld = _rule.isHeld(spin.Reels[index].Symbols()[0]);
        if (!isHeld || !(isPlayed(spin) || _rule.isHopedFor(spin))) return;
        const bool stays = isPlayed(spin) || _rule.isGathering(spin);
        game().play(stays ? "symbol_lock" : "coin_value_land");
        reel.getCurrentDisplayedSymbols().front()->View().Animator->playLanding();
        if (stays) lighten(index);
    }

    Routine settle(const Spin& spin) override {
        const RespinsPlayed* played = _rule.in(spin);
        if (!isPlayed(spin) || !played || played->Left <= _shown) co_return;
        game().play("respins_reset");
        write(played->Left);
        co_await seconds(0.4);
    }

    // The coins are paid one by one, unless the player is in a hurry. If a wheel multiplies them, it pays their sum.
    Routine collect(const Spin& spin) override {
        const RespinsPlayed* played = _rule.in(spin);
        if (!isPlayed(spin) || !played || played->Left > 0) co_return;
        std::int64_t sum = 0;
        int coins = 0;
        write(0);
        _sum->setText("0");
        _plate->appear();
        for (const SpunReel& reel : spin.Reels) {
            const Symbol coin = reel.Symbols()[0];
            if (!_rule.coins().isCoin(coin)) continue;
            const int number = coins++;
            const Tween flight = flyPrizes(game().object(), game().Reels(), _plate->object(),
                                           [this, number, at = 0](const SlotSymbol& symbol) mutable {
                                               return symbol == *_rule.coins().Coin && at++ == number;
                                           });
            if (!game().isHurried()) co_await flight;
            sum += inCoins(coin->Factor(), spin.Bet);
            _sum->setText(Zimbre::StringUtil::GetUSFormat4Symbols(sum));
            if (!game().isHurried()) game().play("coin_value_collect");
        }
        if (spin.getCombo(_rule.Name)) game().count(sum);
        co_await game().pause(0.6);
    }

    // The coins that begin it shine; a full window is told by itself.
    Routine play(const Spin& spin) override {
        const RespinsPlayed* played = _rule.in(spin);
        if (!played) co_return;
        if (!isPlayed(spin)) {
            game().playFanfare("feature_trigger");
            const auto shine = [](ReelSymbolData& coin) { coin.View().Animator->play(); };
            game().Reels().ForEachSymbolInCurrentDisplayed(
                shine, [this](const SlotSymbol& symbol) { return symbol == *_rule.coins().Coin; });
            co_await seconds(1.5);
        } else if (const Combo* full = spin.getCombo(HoldAndRespinRule::FULL)) {
            game().play("jackpot_grand");
            const std::int64_t coins = inCoins(full->Factor, spin.Bet);
            game().count(coins);
            co_await _total->Tell(coins, game());
        }
    }

    Routine enter(const Spin& spin) override {
        _isOn = true;
        _wonBefore = game().counted();
        game().startMusic("respins_music");
        for (std::size_t reel = 0; reel < _shades.size(); reel++) {
            _shades[reel]->setActive(true);
            if (_rule.isHeld(spin.Reels[reel].Symbols()[0])) lighten(reel);
        }
        if (const RespinsPlayed* played = _rule.in(spin)) write(played->Left);
        _counter->appear();
        game().play("respins_begin");
        _popUp->object().setActive(true);
        co_await _popUp->show();
        co_await seconds(announced);
        co_await _popUp->hide();
        _popUp->object().setActive(false);
    }

    Routine leave(const Spin& spin) override {
        game().play("respins_end");
        const bool isTold = !spin.getCombo(_rule.Name) && !spin.getCombo(HoldAndRespinRule::FULL);  // by the wheel
        if (!isTold) co_await _total->Tell(game().counted() - _wonBefore, game());
        finish();
    }

    void rest(const Spin& spin) override {
        if (!spin.HasNext && !_isOn) breakOff();  // too few coins have been gathered
    }
    void breakOff() override {
        for (const auto& light : _lights) light->setActive(false);
        for (SceneObject* popUp : {&_popUp->object(), &_total->object()}) popUp->setActive(false);
        if (_isOn) finish();
    }

private:
    bool isPlayed(const Spin& spin) const { return spin.Modes.back().Part == Part; }

    void write(int left) {
        _shown = left;
        _left->setText(std::to_string(left));
    }

    void lighten(std::size_t reel) {
        _shades[reel]->setActive(false);
        _lights[reel]->setActive(true);
    }

    void finish() {
        _isOn = false;
        for (const auto& widget : {_counter, _plate}) widget->disappear();
        for (const auto& shade : _shades) shade->setActive(false);
        for (const auto& light : _lights) light->setActive(false);
        game().endMusic();
    }

    void addShades() {
        for (const auto& reel : game().BaseReels->ReelControllers) {
            const Rect window = rectIn(game().object(), *reel->View->symbolsContainer);
            SceneObject& shade =
                Skin::addObject(game().object(), "Shade", window.center(), {window.width, window.height});
            shade.add<Canvas>(40);
            Panel& panel = shade.add<Panel>();
            panel.color = {0.03F, 0, 0.1F, 0.6F};
            panel.takesPointer = false;
            shade.setActive(false);
            _shades.emplace_back(shade);
        }
    }

    Ref<Label> addPlate(std::string_view title, float x, float size, Ref<GameWidget>& widget) {
        SceneObject& plate = Skin::addObject(game().object(), "RespinsPlate", {x, 0}, {136, 132});
        addPicture(plate, "counter", {{"main", game().Look.Main}});
        Skin::addText(plate, title, {0, 42}, {112, 30}, Skin::plain(20));
        Label& text = Skin::addText(plate, "", {0, -12}, {96, 73}, Skin::golden(size));
        text.shrinksTo = 14;
        widget = plate.add<GameWidget>();
        plate.setActive(false);
        return text;
    }

    void addPopUp() {
        SceneObject& popUp = Skin::addObject(game().object(), "RespinsPopUp", reelsWindow.center(), {700, 350});
        popUp.add<Canvas>(200);
        addPicture(popUp, "banner", {{"main", game().Look.Main}});
        Skin::addText(popUp, "HOLD AND RESPIN", {0, 40}, {640, 90}, Skin::golden(66));
        Skin::addText(popUp, "EVERY NEW COIN BRINGS THE RESPINS BACK", {0, -50}, {620, 40}, Skin::plain(28));
        _popUp = popUp.add<GameWidget>();
        popUp.setActive(false);
    }

    const HoldAndRespinRule& _rule;
    std::vector<Ref<SceneObject>> _shades, _lights;  // by reel
    Ref<GameWidget> _counter, _plate, _popUp;
    Ref<WinPopUp> _total;
    Ref<Label> _left, _sum;
    int _shown = 0;  // respins left
    std::int64_t _wonBefore = 0;
    bool _isOn = false;
};

}  // namespace

void HoldAndRespinRule::show(SlotGameController& game) {
    game.addShow<HoldAndRespinShow>(*this);
}

}  // namespace Kelvra::Pyxa::Slots
