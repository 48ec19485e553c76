/*
 * A game's result becomes a wager record in two stages: first what holds for the whole game, then
 * the outcome, which can be replaced later without touching the rest. The first stage also counts
 * the game for the achievements and the mini game, so a second call for the same game would count
 * it twice. The bet has to be in the record before jackpots and mini game are looked up, as both
 * depend on it.
 */
#include "slots/services/WagerRecorder.h"

#include "app/api/records/Progression.h"
#include "slots/services/IAchievementSubsystem.h"
#include "slots/services/IMiniChallengeSubsystem.h"
#include "slots/services/IMiniGameData.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/ITournamentInfo.h"
#include "slots/services/ScriptedWinsSubSystem.h"

namespace pyxa {
WagerRequestData WagerRecorder::begin(const ISlotGameResult& game) {
    WagerRequestData wager;
    wager.GameKey = game.Game;
    wager.Bet = wager.XP = game.Wager;
    wager.Surcharge = game.Surcharge;
    wager.ProgressiveKeys = game.Progressives;
    addProgressiveKeys(wager);

    if (_tournament) wager.TournamentID = _tournament->tournamentId();
    if (_miniChallenge) wager.ActiveMCType = _miniChallenge->miniChallengeType();
    if (_miniGame && _miniGame->model()) countForMiniGame(wager);
    if (_achievements) {
        const std::string slotId = _slotService->getCurrentSlotID();
        // Asked before the slot is added, or no slot would ever be new.
        wager.TrackPlayXSlotsAchievement = _achievements->isSlotFirstTimePlayed(slotId);
        _achievements->addPlayedSlots(slotId);
    }
    wager.ScriptedWin = _scriptedWins->type() != ScriptedWinsType::None;
    wager.ScriptedSpin = _scriptedWins->available();
    wager.ScriptedSpinsActive = _scriptedWins->configureIsActive();
    change(wager, game);
    return wager;
}

void WagerRecorder::change(WagerRequestData& wager, const ISlotGameResult& game) {
    // Looked up before the list is overwritten: the mark was put there by the mini game's count,
    // so copying the result's collectables alone would lose it.
    const bool hasWatermark = std::ranges::count(wager.Collectables, IMiniGameModel::COLLECTABLE) > 0;
    wager.Prize = game.TotalWin;
    wager.GiftBet = game.GiftBet;
    wager.ScalingProgressives = game.ScalingProgressives;
    wager.Progress = game.Progress;
    wager.ProgressOf = game.ProgressOf;
    wager.Collectables = game.Collectables;
    if (hasWatermark) wager.Collectables.emplace_back(IMiniGameModel::COLLECTABLE);
}

// The jackpots that all machines feed, each for bets of its range.
void WagerRecorder::addProgressiveKeys(WagerRequestData& wager) const {
    if (!_benefits->SiteWideProgressives) return;
    for (const ProgressiveInfo& progressive : _slotService->getSiteWideProgressives()) {
        if (progressive.includes(wager.Bet)) wager.ProgressiveKeys.push_back(progressive.Key);
    }
}

void WagerRecorder::countForMiniGame(WagerRequestData& wager) const {
    IMiniGameModel& model = *_miniGame->model();
    wager.MiniGameEligible = model.isEligible(wager.Bet) && !model.isServerClaimState();
    // An eligible game may still bring nothing: the flag stays set, but without the watermark
    // state there is neither a collectable nor progress.
    if (!wager.MiniGameEligible || !model.lastWatermarkState()) return;
    wager.Collectables.emplace_back(IMiniGameModel::COLLECTABLE);
    model.increaseServerProgress();
}

}  // namespace pyxa
