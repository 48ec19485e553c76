/*
 * Proposes a first wager from a configured percentage and then passes the server's bets for single
 * machines to the bets model. A second command sets up scripted wins, scripted spins and the
 * alternative RTP, in that order.
 */
#include "slots/services/SlotCommands.h"

#include "app/api/IServerAPI.h"
#include "app/session/ResourceParametersModel.h"
#include "core/logging/LogMan.h"
#include "slots/services/AlternativeRTPSubsystem.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/OverrideBetsDataModel.h"
#include "slots/services/ScriptedSpinsSubsystem.h"
#include "slots/services/ScriptedWinsSubSystem.h"

namespace pyxa {

Routine DetermineBetsCmd::execAsync() {
    static ILog& log = LogMan::getClassLogger<DetermineBetsCmd>();
    _slotService->proposeWager(
        _overrideBets->betFor(_resourceParameters->getResourceParameters<float>("player.default_bet_pct")));
    _overrideBets->initialize();
    const auto bets = _api->ask(calls::getSlotsBets);
    co_await bets;
    // Only a lost request gives the command an error status; an answer without bets is just
    // logged.
    if (isLost(*bets)) {
        log.e("{0}", {bets->error()});
        setErrorStatus(CmdErrorCodes::HTTP_ERROR, bets->error());
    } else if (!bets->result().Success || !bets->result().Data) {
        log.w("There are no bets of single machines: {0}", {bets->result().Error});
    } else {
        _overrideBets->updateBetsDenomination(bets->result().Data->SlotBets);
    }
}

Routine SlotMathTemplateCmd::execAsync() {
    const auto wins = _scriptedWins->init();
    // This init() ends in Success even when its request failed, so the other two follow
    // regardless.
    co_await wins;
    _scriptedSpins->init();
    _alternativeRTP->init();
}

}  // namespace pyxa
