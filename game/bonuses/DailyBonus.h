#pragma once
#include "app/api/records/Bonuses.h"
#include "game/bonuses/ClaimBonus.h"
#include "game/ui/Guards.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

struct WheelPrize;

// The large wheel that each player may turn once a day. Whoever comes day after day gets more each time.
class DailyBonus : public ClaimBonus {
public:
    DailyBonus() : ClaimBonus("DAILY", Sign::Daily) {}

    void onUpdate() override;

protected:
    void construct() override;

private:
    void onGameEnded(const SlotGamePlaySignalArgs&) { _hasPlayed = true; }
    void paint(SceneObject& medal) override;
    std::string describe() const override;
    std::shared_ptr<Operation<State>> ask() override;
    std::shared_ptr<Operation<TimerData>> book() override;
    std::shared_ptr<Operation<>> play(BonusDailyClaimResponseData claimed);
    std::shared_ptr<Operation<>> showLastPage(std::optional<PurchasableWheelData> wheel);
    Routine offerLeftOver();
    WheelPrize prizeOf(const BonusDailyClaimResponseData& claimed) const;

    Inject<Guards> _guards{this};
    Inject<class IServerAPI> _api{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class PlayerResources> _resources{this};
    Inject<class Rewards> _rewards{this};
    Inject<class SuperWheel> _superWheel{this};
    Inject<class VipTierConfig> _vipTiers{this};
    Inject<struct DynamicPopupTriggeredSignal> _triggeredSignal{this};
    Inject<SlotGameEndSignal> _slotGameEndSignal{this};
    Inject<struct WorldAchievementTrackSignal> _achievementTrackSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    BonusDailyResponseData _bonus;
    bool _hasBegun = false;
    bool _hasPlayed = false;           // in this visit, and left the wheel alone
    std::optional<Guard> _comesFirst;  // before whatever nobody has asked for
};

}  // namespace pyxa
