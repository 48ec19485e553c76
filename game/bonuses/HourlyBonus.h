#pragma once
#include "app/api/records/Bonuses.h"
#include "game/bonuses/ClaimBonus.h"

namespace Kelvra::Pyxa {

struct DPTriggeredSignal;
struct GlobalBenefitsData;
struct MCTrackSignal;
struct WFAchievementTrackSignal;
class IAnalyticsProvider;
class IServerAPIv2;
class Rewards;

// The coins that the casino gives each hour: a bag that fills again.
class HourlyBonus : public ClaimBonus {
public:
    HourlyBonus() : ClaimBonus("HOURLY", Sign::Hourly) {}

private:
    void paint(SceneObject& medal) override;
    std::string describe() const override;
    std::shared_ptr<Operation<State>> ask() override;
    std::shared_ptr<Operation<TimerData>> claim() override;

    Inject<IServerAPIv2> _api{this};
    Inject<GlobalBenefitsData> _benefits{this};
    Inject<Rewards> _rewards{this};
    Inject<WFAchievementTrackSignal> _achievementTrackSignal{this};
    Inject<DPTriggeredSignal> _triggeredSignal{this};
    Inject<MCTrackSignal> _miniChallengeTrackSignal{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    BonusHourlyResponseData _bonus;
};

}  // namespace Kelvra::Pyxa
