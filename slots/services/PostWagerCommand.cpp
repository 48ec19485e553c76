/*
 * Turns a finished game into the record that goes to the server. The command waits until the
 * result is complete or the player has left the machine, then copies bet, win and jackpots from
 * the result and lets each feature that is present add its part. Describing a game also changes
 * state: it marks the machine as played and may move the mini game on, so it must happen once for
 * each game.
 */
#include "slots/services/PostWagerCommand.h"

#include "app/api/records/Progression.h"
#include "slots/services/IAchievementSubsystem.h"
#include "slots/services/IMCSubsystem.h"
#include "slots/services/IMGData.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/ITournamentInfo.h"
#include "slots/services/IWagerRequestsSender.h"
#include "slots/services/ScriptedWinsSubSystem.h"

namespace Kelvra::Pyxa {

Routine PostWagerCommand::exec_co() {
    // Machine and id are taken before the wait, since by its end the player may be elsewhere and
    // the service would tell another id.
    const ISlotGame* machine = _slotService->CurrentSlotGame();
    const std::string slotId = _slotService->getCurrentSlotID();
    // A bonus round may still be open in which the player decides, or doesn't and leaves.
    while (!_game->Result->IsComplete && _slotService->CurrentSlotGame() == machine) co_await nextFrame();
    // Also reached when the player left an open round; the result then goes out as it stands.
    _sender->EnqueueWagerPostRequest(describe(slotId));
}

WagerRequestData PostWagerCommand::describe(const std::string& slotId) {
    const ISlotGameResult& result = *_game->Result;
    WagerRequestData wager;
    wager.GameKey = result.Game;
    // Each coin bet is a point of experience: a bet of 500 brings 500.
    wager.Bet = wager.XP = result.Wager;
    wager.Prize = result.TotalWin;
    wager.Collectables = result.Collectables;
    wager.ScalingProgressives = result.ScalingProgressives;
    wager.ProgressiveKeys = result.Progressives;
    // Needs the bet, and appends to the keys that the line above has just assigned.
    AddProgressiveKeys(wager);

    if (_tournament) wager.TournamentID = _tournament->TournamentID();
    if (_miniChallenge) wager.ActiveMCType = _miniChallenge->MCType();
    if (_miniGame && _miniGame->Model()) countForMiniGame(wager);
    if (_achievements) {
        // Asked before the machine is added below; afterwards it would no longer count as new.
        wager.TrackPlayXSlotsAchievement = _achievements->isSlotFirstTimePlayed(slotId);
        _achievements->addPlayedSlots(slotId);
    }
    wager.ScriptedWin = _scriptedWins->Type() != ScriptedWinsType::None;
    wager.ScriptedSpin = _scriptedWins->Available();
    wager.ScriptedSpinsActive = _scriptedWins->ConfigureIsActive();
    return wager;
}

// The jackpots that all machines feed, each for bets of its range.
void PostWagerCommand::AddProgressiveKeys(WagerRequestData& wager) const {
    if (!_benefits->SiteWideProgressives) return;
    for (const ProgressiveInfo& progressive : _slotService->getSiteWideProgressives()) {
        // One bet can feed several jackpots: each whose range includes it adds its key to those of
        // the machine.
        if (progressive.includes(wager.Bet)) wager.ProgressiveKeys.push_back(progressive.Key);
    }
}

void PostWagerCommand::countForMiniGame(WagerRequestData& wager) const {
    IMGModel& model = *_miniGame->Model();
    wager.MiniGameEligible = model.IsEligible(wager.Bet) && !model.IsServerClaimState();
    // A game may be eligible and still bring no collectable, as long as the model's watermark
    // state is false.
    if (!wager.MiniGameEligible || !model.LastWatermarkState()) return;
    wager.Collectables.emplace_back("mini_game");
    // Goes with the collectable, so that the model moves on exactly when the record reports one.
    model.IncreaseServerProgress();
}

}  // namespace Kelvra::Pyxa
