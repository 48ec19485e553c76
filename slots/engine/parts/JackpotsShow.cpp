#include "core/ui/Skin.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/dress/WinPopUp.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/JackpotsRule.h"
#include "slots/engine/win/ProgressiveJackpotCounter.h"
#include "slots/services/ProgressiveJackpotController.h"

namespace Kelvra::Pyxa::Slots {
namespace {

constexpr const char* sounds[] = {"jackpot_mini", "jackpot_minor", "jackpot_major", "jackpot_grand"};

// The amounts beside the reels, which follow the bet. While a game is shown they stay as they were when it began: what
// it has won is taken out of the meters when it is over.
class JackpotsShow : public Show, public Meters {
public:
    JackpotsShow(SlotGameController& game, JackpotsRule& rule) : Show(game, rule), _rule(rule) {
        constexpr Vec2 size{140, 64};
        const float top = 196;
        for (std::size_t i = 0; i < rule.tiers().size(); i++) {
            const float y = top - (size.y + 8) * static_cast<float>(rule.tiers().size() - 1 - i);  // the highest on top
            SceneObject& plate = Skin::addObject(game.object(), "Jackpot", {-566, y}, size);
            addPicture(plate, "meter", {{"main", game.Look.Main}});
            Skin::addText(plate, rule.tiers()[i].Name, {0, 15}, {size.x - 28, 22}, Skin::plain(18));
            plate.add<AnimationMachine>("Idle loop; Update: pop 0.4 then Idle; Win: cheer 1.2 then Idle");
            auto& counter = plate.add<ProgressiveJackpotCounter>();
            counter.jackpotAnimator = plate.get<AnimationMachine>();
            Label& text = Skin::addText(plate, "", {0, -9}, {size.x - 24, 30}, Skin::golden(25));
            text.shrinksTo = 10;
            counter.valueTexts = {text};
            _counters.emplace_back(counter);
        }
        _popUp = addWinPopUp(game.object(), ::Pyxa::Slot::reelsWindow.center(), game.Look.Main);
        _popUp->CountingDuration = 1;
    }

    void refresh() override {
        if (!_meters) follow();
        game().rules().Jackpots = this;
        const bool isOtherBet = std::exchange(_bet, game().Bet()) != game().Bet();
        for (std::size_t i = 0; i < _counters.size(); i++) {
            const std::int64_t coins = worth(_rule.tiers()[i]);
            isOtherBet ? _counters[i]->SetValue(coins) : _counters[i]->RollupTo(coins);
        }
    }

    std::int64_t gathered(const std::string& key, std::int64_t bet) override {
        if (bet != _meters->CurrentBet()) _meters->setCurrentBet(bet);
        return _meters->GetContribution(key);
    }

    void report(ISlotGameResult& result) override {
        for (const JackpotsRule::Tier& tier : _rule.tiers()) {
            if (tier.Share == 0) continue;
            const auto claimed = JackpotsRule::claimed(game().rules().game(), tier);
            result.ScalingProgressives.push_back({tier.Key, claimed.has_value(), claimed.value_or(0)});
        }
    }

    // The highest first.
    Routine collect(const Spin& spin) override {
        const JackpotsWon* won = _rule.in(spin);
        for (std::size_t i = won ? won->Coins.size() : 0; i-- > 0 && !game().isHurried();) {
            if (won->Coins[i] == 0) continue;
            _counters[i]->TriggerWinAnimation();
            _popUp->SoundOpen = sounds[std::min(i + std::size(sounds) - won->Coins.size(), std::size(sounds) - 1)];
            _popUp->Title->setText(_rule.tiers()[i].Name + " JACKPOT");
            co_await _popUp->Tell(won->Coins[i], game());
        }
    }

    void rest(const Spin& spin) override {
        if (!spin.HasNext) empty();
    }
    void breakOff() override {
        _popUp->object().setActive(false);
        empty();
    }
    void onDestroy() override { _meters.reset(); }  // while those who keep the jackpots are still there

private:
    void follow() {
        std::vector<ProgressiveJackpotData> growing;
        for (const JackpotsRule::Tier& tier : _rule.tiers()) {
            if (tier.Share > 0) growing.push_back({tier.Key, tier.Factor});
        }
        _meters = game().jackpotMeters();
        if (growing.empty()) return;
        _meters->Subscribe(growing);
        _meters->JackpotUpdated.add<&JackpotsShow::onJackpotUpdated>(*this);
    }
    void onJackpotUpdated(const std::string&, std::int64_t) {
        if (!game().IsBusy()) refresh();
    }

    std::int64_t worth(const JackpotsRule::Tier& tier) {
        return inCoins(tier.Factor, game().Bet()) + (tier.Share > 0 ? gathered(tier.Key, game().Bet()) : 0);
    }

    void empty() {
        for (const JackpotsRule::Tier& tier : _rule.tiers()) {
            const bool isWon = tier.Share > 0 && JackpotsRule::claimed(game().rules().game(), tier);
            if (isWon && !_meters->IsJackpotReset(tier.Key)) _meters->ResetJackpot(tier.Key, true);
        }
    }

    const JackpotsRule& _rule;
    std::unique_ptr<ProgressiveJackpotController> _meters;
    std::vector<Ref<ProgressiveJackpotCounter>> _counters;
    Ref<WinPopUp> _popUp;
    std::int64_t _bet = 0;
};

}  // namespace

void JackpotsRule::show(SlotGameController& game) {
    game.addShow<JackpotsShow>(*this);
}

}  // namespace Kelvra::Pyxa::Slots
