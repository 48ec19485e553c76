/*
 * Scores each spin and decides which game the next one belongs to. preEvaluate notes the state
 * before the spin, evaluate swaps in prize wilds, nudges reels and scores what then shows, and
 * postEvaluate moves between base game, bonuses and super bonus. They share _currentGameType,
 * _bonus and _accumBonusWin and must run in that order, once per spin: a second postEvaluate would
 * use up another free spin.
 */
#include "slots/machines/Machine108/Machine108EvaluationController.h"

#include "slots/engine/evaluation/MysterySymbols.h"

namespace Kelvra::Pyxa::Slots::Machine108 {

void Machine108EvaluationController::setBonusProgress(std::int64_t creditProgress, std::int64_t nudgeProgress) {
    constexpr std::int64_t MOST = 1'000'000;
    // Clamped before the cast, so that a huge saved number becomes 1,000,000 instead of wrapping
    // in an int.
    _bonus.CreditProgress = static_cast<int>(std::clamp<std::int64_t>(creditProgress, 0, MOST));
    _bonus.NudgeProgress = static_cast<int>(std::clamp<std::int64_t>(nudgeProgress, 0, MOST));
}

void Machine108EvaluationController::preEvaluate(Machine108EvaluationData& data) {
    StandardEvaluationController::preEvaluate(data);
    data.PrevGameType = _currentGameType;
    data.AccumBonusWin = _accumBonusWin;
}

void Machine108EvaluationController::evaluate(Machine108EvaluationData& data) {
    const bool isBonus = _currentGameType != GameType::Base;
    const bool hasCredits = isBonus && _currentGameType != GameType::NudgeBonus;
    const bool hasNudges = isBonus && _currentGameType != GameType::CreditBonus;
    if (hasCredits) {
        // Prize wilds must be in place before the steps below, since nudgeWilds,
        // addWildFeatureCombos and the lines all read the symbols in view.
        for (const auto& reel : data.ReelsData()) {
            revealMysterySymbols(*reel, MathConfig.WILD, [this] { return getWeightedValue(MathConfig.C_WILD_POOL); });
        }
    }
    DetermineReelsStops(data);
    if (hasNudges) nudgeWilds(data);
    if (hasCredits) addWildFeatureCombos(data);
    evaluationImpl(data);
    if (hasNudges) revertNudgeWilds(data);
}

void Machine108EvaluationController::nudgeWilds(Machine108EvaluationData& data) {
    for (std::size_t i = 0; i < data.NudgeStops.size(); i++) {
        ReelEvaluationData& reel = *data.ReelsData()[i];
        const bool showsWild =
            std::ranges::any_of(reel.VisibleStops(), [this](Symbol s) { return MathConfig.isWild(s); });
        data.OriginalStops[i] = reel.TargetStop();
        // A reel without a wild gets the same stop in both vectors, which tells the game
        // controller to leave it alone. If the first reel is drawn at 17, a wild is in view, so
        // OriginalStops gets 17 and NudgeStops 18.
        data.NudgeStops[i] = showsWild ? MathConfig.NUDGE_STOPS[i] : reel.TargetStop();
        reel.setTargetStop(data.NudgeStops[i]);
    }
}

// The reels are still to stop where they were drawn; only then are they seen to be nudged.
void Machine108EvaluationController::revertNudgeWilds(const Machine108EvaluationData& data) {
    // Needs nudgeWilds to have filled OriginalStops in the same spin, hence the same condition
    // around both calls.
    for (std::size_t i = 0; i < data.OriginalStops.size(); i++)
        data.ReelsData()[i]->setTargetStop(data.OriginalStops[i]);
}

void Machine108EvaluationController::addWildFeatureCombos(Machine108EvaluationData& data) {
    for (const auto& reel : data.ReelsData()) {
        for (Symbol symbol : reel->VisibleStops()) {
            if (!MathConfig.isWild(symbol)) continue;
            data.addFeatureCombo({.RuleName = symbol->Name, .Factor = symbol->Factor(), .Type = ComboType::BONUS_GAME});
        }
    }
}

void Machine108EvaluationController::postEvaluate(Machine108EvaluationData& data) {
    StandardEvaluationController::postEvaluate(data);
    // Ask just once, because nextGameType uses up a free spin as it answers. startGame has to
    // precede the lines below, which report the spins it sets.
    const GameType next = nextGameType(data);
    if (next != _currentGameType) startGame(next);
    data.NewGameType = next;
    data.HasNext = next != GameType::Base;
    data.FreeSpinsLeft = _bonus.FreeSpinsLeft;
    data.IsFreeSpinsTriggered = data.HasNext && data.PrevGameType == GameType::Base;
    const bool isProlonged = next == GameType::SuperBonus && next != data.PrevGameType;
    data.FreeSpinsRetriggered = isProlonged ? _bonus.FreeSpinsLeft : 0;
    CurrentGameState = data.HasNext ? GameEvaluationState::BONUS_GAME : GameEvaluationState::BASE_GAME;
    // The win of the triggering base spin counts too: 50 there and 30 in the first free spin make
    // 80. A spin that nothing follows sets it back to 0.
    _accumBonusWin = data.HasNext ? _accumBonusWin + data.TotalWin() : 0;
}

GameType Machine108EvaluationController::nextGameType(Machine108EvaluationData& data) {
    if (_currentGameType != GameType::Base) {
        // Counted down before the test, so 8 means eight spins: the eighth brings it to 0 and ends
        // the bonus.
        if (--_bonus.FreeSpinsLeft > 0) return _currentGameType;
        const bool isSuperBonusOver = _currentGameType == GameType::SuperBonus;  // though a tester fills the meters
        return _bonus.IsSuperBonus() && !isSuperBonusOver ? GameType::SuperBonus : GameType::Base;
    }
    const bool hasNudges = data.hasRules(Machine108MathConfig::NB_RULE_SET_ID);
    const bool hasCredits = data.hasRules(Machine108MathConfig::CB_RULE_SET_ID);
    if (hasNudges && hasCredits) return GameType::ComboBonus;
    if (hasNudges) return GameType::NudgeBonus;
    return hasCredits ? GameType::CreditBonus : GameType::Base;
}

void Machine108EvaluationController::startGame(GameType type) {
    _currentGameType = type;
    _bonus.FreeSpinsLeft = 8;
    if (type == GameType::NudgeBonus || type == GameType::ComboBonus) _bonus.NudgeProgress++;
    if (type == GameType::CreditBonus || type == GameType::ComboBonus) _bonus.CreditProgress++;
    // Replaces the whole struct, so both progress counts fall to 0. After 9 nudge and 10 credit
    // bonuses, a combo bonus makes them 10 and 11, and the surplus is not carried over.
    if (type == GameType::SuperBonus) _bonus = {.FreeSpinsLeft = 20};
    if (type == GameType::Base) _bonus.FreeSpinsLeft = 0;
    MathConfig.ActivateContext(type == GameType::Base         ? Machine108MathConfig::BASE_GAME_CONTEXT_ID
                               : type == GameType::NudgeBonus ? Machine108MathConfig::N_BONUS_GAME_CONTEXT_ID
                                                              : Machine108MathConfig::C_BONUS_GAME_CONTEXT_ID);
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine108EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine108
