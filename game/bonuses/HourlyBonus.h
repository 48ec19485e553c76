#pragma once
#include "app/api/records/Bonuses.h"
#include "game/bonuses/ClaimBonus.h"

namespace pyxa {

// The coins that the casino gives each hour: a bag that fills again.
class HourlyBonus : public ClaimBonus {
public:
    HourlyBonus() : ClaimBonus("HOURLY", Sign::Hourly) {}

private:
    bool hasBalls() const;
    void paint(SceneObject& medal) override;
    std::string describe() const override;
    std::shared_ptr<Operation<State>> ask() override;
    std::shared_ptr<Operation<TimerData>> book() override;

    Inject<class IServerAPI> _api{this};
    Inject<struct GlobalBenefitsData> _benefits{this};
    Inject<class Rewards> _rewards{this};
    Inject<struct WorldAchievementTrackSignal> _achievementTrackSignal{this};
    Inject<struct DynamicPopupTriggeredSignal> _triggeredSignal{this};
    Inject<struct MiniChallengeTrackSignal> _miniChallengeTrackSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    BonusHourlyResponseData _bonus;
    Ref<SceneObject> _ball;  // seen where it brings some
};

}  // namespace pyxa
