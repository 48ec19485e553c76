#pragma once
#include "core/runtime/Service.h"
#include "core/signals/Signal.h"
#include "engine/base/Enum.h"

namespace pyxa {
template <class TResult>
class Operation;

struct GlobalBenefitsData;

// What an opened world may bring.
PYXA_ENUM(BenefitType, std::int32_t, None, Unknown, Challenges, Suitcase, BiggerDailyBonus, BiggerHourlyBonus,
          MoreHourlyBonuses, HigherMaxBets, Promotions, Favorites, SiteWideProgressive, ProgressiveSlots, Tournaments,
          SpecialSlot, MoreGames, BingoGame, MoreBingoBalls, MinorGift, MajorGift, GrandGift, HugeGift,
          NeverEndingBonus, Cashback);

struct BenefitItemModel {
    BenefitType Type = BenefitType::None;
    std::string Title;
    std::string Machine = {};  // if it is one

    static std::vector<BenefitItemModel> convert(const std::vector<std::string>& names);  // as the server calls them
};

struct ReceivedBenefitArgs {
    BenefitType ReceivedBenefit = BenefitType::None;
};
struct BenefitReceivedSignal : Signal<ReceivedBenefitArgs> {};  // raised when it is there already
struct FeatureSettingsUpdateSignal : Signal<> {};               // GlobalBenefitsData is up to date

// Keeps what the opened worlds have unlocked, and tells each feature when something of it has changed.
class BenefitsSubsystem : public Service {
public:
    std::shared_ptr<Operation<void>> sync();  // where the server doesn't answer, it keeps what it has and asks again
    void setGlobalBenefits(const GlobalBenefitsData& benefits);

private:
    Routine syncLater();

    RoutineHandle _later;

    Inject<class IServerAPI> _api{this};
    Inject<GlobalBenefitsData> _benefits{this};
    Inject<BenefitReceivedSignal> _benefitReceivedSignal{this};
    Inject<FeatureSettingsUpdateSignal> _featureSettingsUpdateSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
};

}  // namespace pyxa
