#pragma once
#include "app/api/records/Wager.h"
#include "core/injection/Inject.h"

namespace pyxa {

struct GlobalBenefitsData;
class IAchievementSubsystem;
class IMiniChallengeSubsystem;
class IMiniGameData;
struct ISlotGameResult;
class ISlotServiceCommon;
class ITournamentInfo;
class ScriptedWinsSubSystem;

// Puts down what a decided game means to the rest of the game.
class WagerRecorder : public Injectable {
public:
    WagerRequestData begin(const ISlotGameResult& game);  // once for each, as some of it counts games
    static void change(WagerRequestData& wager, const ISlotGameResult& game);  // its outcome alone

private:
    void addProgressiveKeys(WagerRequestData& wager) const;
    void countForMiniGame(WagerRequestData& wager) const;

    Inject<ISlotServiceCommon> _slotService{this};
    Inject<GlobalBenefitsData> _benefits{this};
    Inject<ScriptedWinsSubSystem> _scriptedWins{this};

    // Features that count games. One that isn't there counts none.
    Inject<IAchievementSubsystem> _achievements{this, InjectionObligationType::Optional};
    Inject<ITournamentInfo> _tournament{this, InjectionObligationType::Optional};
    Inject<IMiniChallengeSubsystem> _miniChallenge{this, InjectionObligationType::Optional};
    Inject<IMiniGameData> _miniGame{this, InjectionObligationType::Optional};
};

}  // namespace pyxa
