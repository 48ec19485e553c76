/*
 * Registers the slot signals, then the models and services, and finally the commands that answer
 * signals. Where interfaces follow a class, one object serves them all, so other services can
 * inject it without knowing the class.
 */
#include "slots/services/SlotServices.h"

#include "app/session/ContextLayer.h"
#include "slots/services/AlternativeRTPSubsystem.h"
#include "slots/services/IAchievementSubsystem.h"
#include "slots/services/IMiniChallengeSubsystem.h"
#include "slots/services/LevelCommands.h"
#include "slots/services/LevelConfigSubsystem.h"
#include "slots/services/OverrideBetsDataModel.h"
#include "slots/services/PlayersBet.h"
#include "slots/services/ProgressivesSubsystem.h"
#include "slots/services/PyxaSlotSubsystem.h"
#include "slots/services/PyxaWagerRequestsSender.h"
#include "slots/services/ScalingProgressivesSubsystem.h"
#include "slots/services/ScriptedSpinsSubsystem.h"
#include "slots/services/ScriptedWinsSubSystem.h"
#include "slots/services/SlotProgressService.h"
#include "slots/services/SlotWinReactionsSubsystem.h"
#include "slots/services/WagerClaimedCmd.h"
#include "slots/services/WagerRecorder.h"

namespace pyxa {

void addSlotServices(ContextLayer& layer, const std::string& folder) {
    layer.addSignals<BetChangedSignal, HighestBetSignal, SlotGameStateChangedSignal, SlotGameBeginSignal,
                     SlotGameEndSignal, SlotGameEnterStartSignal, SlotGameEnteredSignal, SlotGameExitSignal,
                     MiniChallengeTrackSignal, WorldAchievementTrackSignal, LevelChangedSignal, ShowLevelUpSignal>();

    // ScriptedSpinsSubsystem reads this record in its init() and adds no listener if it finds no
    // spins there, so the record has to be filled before that.
    layer.add<FTUEResponseData>();
    layer.add<OverrideBetsDataModel>();
    layer.add<PlayersBet>();
    layer.add<LevelConfigSubsystem>();
    layer.add<PyxaSlotSubsystem, ISlotServiceCommon, ISlotSubsystem, ISlotGameDelegate>();
    layer.add<WagerRecorder>();
    // Used from two sides: SlotProgressService takes a machine's latest progress from it, and
    // SlotWinReactionsSubsystem waits until it has no requests pending.
    layer.add<PyxaWagerRequestsSender, IWagerRequestsSender, IUnbookedGames>(folder + "/games");
    layer.add<SlotProgressService, ISlotProgressService>();
    layer.add<ProgressivesSubsystem, IProgressivesService>();
    // Starts polling in construct() and needs no further call.
    layer.add<ScalingProgressivesSubsystem>();
    // Adding this and the next two isn't enough: they do their work only after SlotMathTemplateCmd
    // has called init() on them.
    layer.add<ScriptedWinsSubSystem>();
    layer.add<ScriptedSpinsSubsystem>();
    layer.add<AlternativeRTPSubsystem>();
    layer.add<SlotWinReactionsSubsystem>();

    layer.bindCommand<WagerClaimedSignal, WagerClaimedCmd>(true);
    layer.bindCommand<LevelChangedSignal, LevelChangedCmd>();
}

}  // namespace pyxa
