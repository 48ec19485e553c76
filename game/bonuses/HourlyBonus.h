#pragma once
#include "app/api/records/Bonuses.h"
#include "game/bonuses/ClaimBonus.h"

namespace pyxa {

struct DynamicPopupTriggeredSignal;
struct GlobalBenefitsData;
class IAnalyticsProvider;
class IServerAPIv2;
struct MiniChallengeTrackSignal;
class Rewards;
struct WorldAchievementTrackSignal;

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

    Inject<IServerAPIv2> _api{this};
    Inject<GlobalBenefitsData> _benefits{this};
    Inject<Rewards> _rewards{this};
    Inject<WorldAchievementTrackSignal> _achievementTrackSignal{this};
    Inject<DynamicPopupTriggeredSignal> _triggeredSignal{this};
    Inject<MiniChallengeTrackSignal> _miniChallengeTrackSignal{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    BonusHourlyResponseData _bonus;
    Ref<SceneObject> _ball;  // seen where it brings some
};

}  // namespace pyxa
