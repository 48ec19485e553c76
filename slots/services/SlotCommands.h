#pragma once
#include "core/commands/Command.h"

// Steps of the game's start that concern the machines.
namespace pyxa {

class AlternativeRTPSubsystem;
class ResourceParametersModel;
class IServerAPI;
class ISlotServiceCommon;
class OverrideBetsDataModel;
class ScriptedSpinsSubsystem;
class ScriptedWinsSubSystem;

// Chooses the first bet by what the player has, and asks which machines have bets of their own.
class DetermineBetsCmd : public AsyncCommand {
    Routine execAsync() override;

    Inject<ResourceParametersModel> _resourceParameters{this};
    Inject<ISlotServiceCommon> _slotService{this};
    Inject<OverrideBetsDataModel> _overrideBets{this};
    Inject<IServerAPI> _api{this};
};

// Prepares whatever may bend a machine's mathematics.
class SlotMathTemplateCmd : public AsyncCommand {
    Routine execAsync() override;

    Inject<ScriptedWinsSubSystem> _scriptedWins{this};
    Inject<ScriptedSpinsSubsystem> _scriptedSpins{this};
    Inject<AlternativeRTPSubsystem> _alternativeRTP{this};
};

}  // namespace pyxa
