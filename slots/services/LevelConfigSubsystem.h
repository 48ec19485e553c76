#pragma once
#include "core/runtime/Service.h"
#include "core/signals/Signal.h"
#include "engine/scene/Task.h"

namespace pyxa {

class IServerAPI;
class IUnbookedGames;

// While this goes out the service still tells the previous level.
struct LevelChangedArgs {
    std::int32_t PreviousLevel = 0;
    std::int32_t NewLevel = 0;
    float LevelProgress = 0;
    std::int64_t CreditsBonus = 0;
    std::int32_t VIPBonus = 0;
};
struct LevelChangedSignal : Signal<LevelChangedArgs> {};

// Shows the dialog for a new level.
struct ShowLevelUpArgs {
    std::int32_t Level = 0;
    std::int64_t Credits = 0;
    std::int32_t Vip = 0;
};
struct ShowLevelUpSignal : Signal<ShowLevelUpArgs> {};

// The player's level, mirrored from the server, which says when a new one is reached. Bets move it forward here at
// once.
class LevelConfigSubsystem : public Service {
public:
    std::int32_t currentLevel() const { return _currentLevel; }
    float levelProgress() const;  // from 0 to 1
    std::int64_t xp() const { return _xp; }
    void setXP(std::int64_t xp) { _xp = xp; }
    std::int64_t xpLeft() const { return _xpLeft; }  // to the next level
    void setXPLeft(std::int64_t xpLeft) { _xpLeft = xpLeft; }

    Task<> initConfig();  // asks the server
    void addXP(std::int64_t xp);
    void levelUp(std::int32_t newLevel, std::int64_t xpDelta, std::int64_t xpLeft, std::int64_t credits,
                 std::int32_t vipPoints);

private:
    Inject<IServerAPI> _api{this};
    Inject<IUnbookedGames> _games{this, InjectionObligationType::Optional};
    Inject<LevelChangedSignal> _levelChangedSignal{this};

    std::int32_t _currentLevel = 0;
    std::int64_t _xp = 0;
    std::int64_t _xpLeft = 0;
    std::int64_t _xpDelta = 0;  // from this level to the next
};

}  // namespace pyxa
