#include "slots/services/SlotCommands.h"

#include "app/api/IServerAPIv2.h"
#include "app/session/IResourceParameters.h"
#include "core/logging/LogMan.h"
#include "slots/services/AlternativeRTPSubsystem.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/OverrideBetsDataModel.h"
#include "slots/services/ScriptedSpinsSubsystem.h"
#include "slots/services/ScriptedWinsSubSystem.h"

namespace pyxa {

Routine DetermineBetsCmd::execAsyncStart() {
    const std::int64_t bet =
        _overrideBets->betFor(_resourceParameters->getResourceParameters<float>("player.default_bet_pct"));
    _slotService->setDefaultWagerOverride(bet);
    _slotService->setCurrentWager(bet);
    _overrideBets->Initialize();
    co_return;
}

Routine DetermineBetsCmd::execAsync() {
    static ILog& log = LogMan::getClassLogger<DetermineBetsCmd>();
    const auto bets = _api->getSlotsBets();
    co_await bets;
    if (bets->isError()) {
        log.e("{0}", {bets->Error()});
        setErrorStatus(CmdErrorCodes::HTTP_ERROR, bets->Error());
    } else if (!bets->Result().Success || !bets->Result().Data) {
        log.w("There are no bets of single machines: {0}", {bets->Result().Error});
    } else {
        _overrideBets->updateBetsDenomination(bets->Result().Data->SlotBets);
    }
}

Routine SlotMathTemplateCmd::execAsync() {
    const auto wins = _scriptedWins->init();
    co_await wins;
    _scriptedSpins->init();
    _alternativeRTP->init();
}

}  // namespace pyxa
