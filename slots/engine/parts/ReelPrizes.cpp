#include "slots/engine/parts/ReelPrizes.h"

#include "core/presentation/SceneObjectExtensions.h"
#include "core/ui/Skin.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/engine/game/GameWidget.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/win/ProgressiveJackpotCounter.h"

namespace Kelvra::Pyxa::Slots {
namespace {

struct PrizesRaised : Decision {
    std::vector<double> Before, After;  // of each reel, in bets
    std::vector<int> Paid;              // the reels whose prizes are won

    void members(engine::Members& m) override { m("Before", Before)("After", After)("Paid", Paid); }
};

class ReelPrizesRule : public Deciding<PrizesRaised> {
public:
    ReelPrizesRule(Rules& rules, const ReelPrizes& options)
        : Deciding(rules, options.Name),
          _options(options),
          _one(rules.Tables.symbol(options.RaisesOne)),
          _all(rules.Tables.symbol(options.RaisesAll)) {
        rules.Tables.record(options.In, options.Begins, options.Times, options.RaisesOne, options.RaisesAll);
    }

    double Begins() const { return _options.Begins; }
    std::size_t player() const { return _player; }
    bool isForAll(const SlotSymbol& symbol) const { return symbol == *_all; }
    bool raises(const SlotSymbol& symbol) const { return symbol == *_one || symbol == *_all; }

    void join(Order& order) override {
        _player = _rules.part(_options.In).Number;
        order.at<&ReelPrizesRule::pay>(Step::Collect, *this);
    }
    void show(SlotGameController& game) override;

private:
    void pay(Spin& spin) {
        if (spin.isBaseGame()) _prizes.assign(spin.Reels.size(), _options.Begins);
        if (spin.Modes.back().Part != _player) return;
        PrizesRaised& raised = decide(spin);
        raised.Before = _prizes;
        for (std::size_t reel = 0; reel < _prizes.size(); reel++) {
            const bool one = spin.Reels[reel].shows(_one), all = spin.Reels[reel].shows(_all);
            if (!one && !all) continue;
            raised.Paid.push_back(static_cast<int>(reel));
            spin.pay(Name, raised.Before[reel]);
            if (one) _prizes[reel] *= _options.Times;
            for (double& prize : _prizes) prize *= all ? _options.Times : 1;
        }
        raised.After = _prizes;
    }

    const ReelPrizes _options;
    const Symbol _one, _all;
    std::size_t _player = 0;
    std::vector<double> _prizes;
};

// The plates above the reels. First all prizes of a spin are paid, from the left, and then those that rise do.
class ReelPrizesShow : public Show {
public:
    ReelPrizesShow(SlotGameController& game, ReelPrizesRule& rule) : Show(game, rule), _rule(rule) {
        constexpr Vec2 size{240, 50};
        for (const auto& reel : game.BaseReels->ReelControllers) {
            const Rect window = rectIn(game.object(), *reel->View->symbolsContainer);
            const Vec2 at{window.center().x, window.y + window.height + size.y / 2 + 8};
            SceneObject& plate = Skin::addObject(game.object(), "ReelPrize", at, size);
            plate.add<Canvas>(60);
            addPicture(plate, "meter", {{"main", game.Look.Main}});
            plate.add<AnimationMachine>("Idle loop; Update: pop 0.4 then Idle; Win: cheer 1.2 then Idle");
            auto& counter = plate.add<ProgressiveJackpotCounter>();
            counter.jackpotAnimator = plate.get<AnimationMachine>();
            counter.rollupDuration = 0.5F;
            Label& text = Skin::addText(plate, "", {0, 2}, size - Vec2{36, 10}, Skin::golden(34));
            text.shrinksTo = 16;
            counter.valueTexts = {text};
            _plates.push_back({plate.add<GameWidget>(), counter});
            plate.setActive(false);
        }
    }

    Routine begin(const Spin& spin) override {
        const bool isOn = spin.Modes.back().Part == _rule.player();
        if (isOn == _isOn) co_return;
        _isOn = isOn;
        for (const Plate& plate : _plates) {
            isOn ? plate.widget->appear() : plate.widget->disappear();
            plate.counter->SetValue(0);
        }
        if (isOn) show(std::vector<double>(_plates.size(), _rule.Begins()));
    }

    Routine settle(const Spin& spin) override {
        const PrizesRaised* raised = _rule.in(spin);
        if (!raised || raised->Paid.empty()) co_return;
        for (int reel : raised->Paid) {
            const auto i = static_cast<std::size_t>(reel);
            _plates[i].counter->TriggerWinAnimation();
            game().play(raised->Before[i] > 10 ? "win_medium" : "win_small");
            game().count(inCoins(raised->Before[i], spin.Bet));
            co_await game().pause(1.25);
        }
        if (spin.HasNext) {
            game().play("multiplier_up");
            show(raised->After);
            co_await game().pause(0.75);
        }
    }

    void rest(const Spin& spin) override {
        if (!spin.HasNext) breakOff();
    }
    void breakOff() override {
        if (std::exchange(_isOn, false)) {
            for (const Plate& plate : _plates) plate.widget->disappear();
        }
    }

private:
    struct Plate {
        Ref<GameWidget> widget;
        Ref<ProgressiveJackpotCounter> counter;
    };
    void show(const std::vector<double>& prizes) {
        for (std::size_t i = 0; i < _plates.size(); i++)
            _plates[i].counter->RollupTo(inCoins(prizes[i], game().Bet()));
    }

    const ReelPrizesRule& _rule;
    std::vector<Plate> _plates;
    bool _isOn = false;
};

}  // namespace

void ReelPrizesRule::show(SlotGameController& game) {
    game.addShow<ReelPrizesShow>(*this);
}

Part* ReelPrizes::make(Rules& rules) const {
    return new ReelPrizesRule(rules, *this);
}

}  // namespace Kelvra::Pyxa::Slots
