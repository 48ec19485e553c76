#pragma once
#include <deque>
#include <set>

#include "app/api/records/Progression.h"
#include "core/runtime/Service.h"
#include "slots/services/IAchievementSubsystem.h"

namespace pyxa {
template <class TResult>
class Operation;

// One of the things to reach before the next world opens.
struct WorldAchievementModel {
    AchievementID ID = AchievementID::None;
    std::int64_t TargetValue = 0;
    std::int64_t CurrentValue = 0;

    bool isComplete() const { return CurrentValue >= TargetValue; }
    float reached() const;   // in percent; what can't be half done jumps from 0 to 100
    float progress() const;  // the same, as far as it is worth a part of the way to the next world
    std::string getAchievementText() const;
};

struct WorldAchievementStateChangedSignal : Signal<WorldAchievementModel> {};  // a goal is reached

struct AchievementProgressUpdateArgs {
    std::int32_t TotalAchievements = 0;
    std::int32_t CompletedAchievements = 0;
    float TotalPercent = 0;  // from 0 to 1
};
struct AchievementProgressUpdateSignal : Signal<AchievementProgressUpdateArgs> {};

struct AchievementsCompleteSignal : Signal<> {};  // the next world can be opened

// The goals of the next world. The server judges them; the device counts along, so that the player sees each game
// count as soon as it is over.
class AchievementSubsystem : public Service, public IAchievementSubsystem {
public:
    std::shared_ptr<Operation<void>> sync();  // fetches them

    const std::vector<WorldAchievementModel>& currentAchievements() const { return _goals; }
    float currentAchievementsProgress() const;  // of all together, in percent
    std::int32_t completedAchievements() const;

    bool isSlotFirstTimePlayed(const std::string& slotId) const override { return !_playedSlots.contains(slotId); }
    void addPlayedSlots(const std::string& slotID) override { _playedSlots.insert(slotID); }
    std::int32_t playedSlots() const override { return static_cast<std::int32_t>(_playedSlots.size()); }

    void onUpdate() override;

protected:
    void construct() override;

private:
    void setCurrentAchievements(const AchievementsResponseData& achievements);
    void onTrack(const AchievementTrackData& progress) { _waiting.push_back(progress); }
    void apply(const AchievementTrackData& progress);
    void checkAllAchievementsComplete();

    Inject<class IServerAPI> _api{this};
    Inject<class ISlotServiceCommon> _slotService{this};
    Inject<WorldAchievementTrackSignal> _trackSignal{this};
    Inject<WorldAchievementStateChangedSignal> _stateChangedSignal{this};
    Inject<AchievementProgressUpdateSignal> _progressUpdateSignal{this};
    Inject<AchievementsCompleteSignal> _completeSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    std::vector<WorldAchievementModel> _goals;
    std::set<std::string> _playedSlots;  // since the last world was opened
    std::deque<AchievementTrackData> _waiting;
    bool _isConfigured = false;
};

}  // namespace pyxa
