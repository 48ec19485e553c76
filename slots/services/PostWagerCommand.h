#pragma once
#include "core/commands/Command.h"
#include "slots/services/SlotSignals.h"

namespace Kelvra::Pyxa {

struct GlobalBenefitsData;
class IAchievementSubsystem;
class IMCSubsystem;
class IMGData;
class ISlotServiceCommon;
class ITournamentInfo;
class IWagerRequestsSender;
class ScriptedWinsSubSystem;

// Puts down what a finished game means to the rest of the game, and hands it over for the server.
class PostWagerCommand : public RetainedCommand {
    Routine exec_co() override;
    WagerRequestData describe(const std::string& slotId);
    void AddProgressiveKeys(WagerRequestData& wager) const;
    void countForMiniGame(WagerRequestData& wager) const;

    Argument<SlotGamePlaySignalArgs> _game{this};
    Inject<IWagerRequestsSender> _sender{this};
    Inject<ISlotServiceCommon> _slotService{this};
    Inject<GlobalBenefitsData> _benefits{this};
    Inject<ScriptedWinsSubSystem> _scriptedWins{this};

    // Features that count games. One that isn't there counts none.
    Inject<IAchievementSubsystem> _achievements{this, InjectionObligationType::Optional};
    Inject<ITournamentInfo> _tournament{this, InjectionObligationType::Optional};
    Inject<IMCSubsystem> _miniChallenge{this, InjectionObligationType::Optional};
    Inject<IMGData> _miniGame{this, InjectionObligationType::Optional};
};

}  // namespace Kelvra::Pyxa
