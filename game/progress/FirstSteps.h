#pragma once
#include "app/session/StatsKeys.h"
#include "core/injection/Inject.h"

namespace pyxa {

// What new players are shown, step by step, and what of it they have seen.
class FirstSteps : public Injectable {
public:
    static constexpr const char* COINS = StatsKeys::WELCOMED;  // which nobody needs to be taught
    static constexpr const char* ROAD = StatsKeys::FTUE_STEP_ONE_COMPLETE;
    static constexpr const char* NEXT_WORLD = StatsKeys::FTUE_STEP_TWO_COMPLETE;
    static constexpr const char* GOALS = StatsKeys::FTUE_FIRST_TIME_SHOW_TARGET_POPUP;
    static constexpr const char* BONUSES = StatsKeys::FTUE_STEP_THREE_COMPLETE;

    bool areLeft() const;
    bool mayMoreFollow() const { return !_areHushed && !areLeft(); }  // what else introduces itself unasked
    bool hasSeen(const char* step) const;
    void setSeen(const char* step);
    void setAllSeen();

    void hush() { _areHushed = true; }  // the player wants to play at once: nothing is explained in this run

private:
    Inject<class LevelConfigSubsystem> _levelConfig{this};
    Inject<class ResourceParametersModel> _parameters{this};
    Inject<class IStatsService> _stats{this};
    bool _areHushed = false;
};

}  // namespace pyxa
