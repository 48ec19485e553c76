#pragma once
#include "core/runtime/Service.h"
#include "slots/services/ILevelConfigSubsystem.h"

namespace pyxa {

class IServerAPIv2;
class IUnbookedGames;

// Mirrors the player's level from the server, so that its bar moves with each game.
class LevelConfigSubsystem : public Service, public ILevelConfigSubsystem {
public:
    std::int32_t currentLevel() const override { return _currentLevel; }
    float levelProgress() const override;
    std::int64_t xp() const override { return _xp; }
    void setXP(std::int64_t xp) override { _xp = xp; }
    std::int64_t xpLeft() const override { return _xpLeft; }
    void setXPLeft(std::int64_t xpLeft) override { _xpLeft = xpLeft; }

    Task<> initConfig() override;
    void addXP(std::int64_t xp) override;
    void levelUp(std::int32_t newLevel, std::int64_t xpDelta, std::int64_t xpLeft, std::int64_t credits,
                 std::int32_t vipPoints) override;

private:
    Inject<IServerAPIv2> _api{this};
    Inject<IUnbookedGames> _games{this, InjectionObligationType::Optional};
    Inject<LevelChangedSignal> _levelChangedSignal{this};

    std::int32_t _currentLevel = 0;
    std::int64_t _xp = 0;
    std::int64_t _xpLeft = 0;
    std::int64_t _xpDelta = 0;  // from this level to the next
};

}  // namespace pyxa
