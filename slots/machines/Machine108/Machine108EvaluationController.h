#pragma once
#include "slots/engine/evaluation/FreeSpins.h"
#include "slots/engine/evaluation/StandardEvaluationController.h"
#include "slots/machines/Machine108/Machine108MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine108 {

// In nudge bonuses each reel that shows a wild moves on to its three wilds. In credit bonuses wilds carry prizes. The
// combo and the super bonus do both.
PYXA_ENUM(GameType, std::int32_t, Base, NudgeBonus, CreditBonus, ComboBonus, SuperBonus);

class Machine108EvaluationData : public FreeSpinsEvaluationData {
public:
    GameType PrevGameType = GameType::Base;   // of this spin
    GameType NewGameType = GameType::Base;    // of the next one
    std::vector<int> OriginalStops{0, 0, 0};  // where the reels stop before they are nudged
    std::vector<int> NudgeStops{0, 0, 0};     // and after it
    std::int64_t AccumBonusWin = 0;           // won by the game before this spin

    void members(engine::Members& m) override {
        FreeSpinsEvaluationData::members(m);
        m("PrevGameType", PrevGameType)("NewGameType", NewGameType)("AccumBonusWin", AccumBonusWin);
        m("OriginalStops", OriginalStops)("NudgeStops", NudgeStops);
    }
};

// Runs the bonuses. Ten nudge bonuses and ten credit bonuses at one bet win the super bonus.
class Machine108EvaluationController
    : public StandardEvaluationController<Machine108EvaluationData, Machine108MathConfig> {
public:
    struct BonusGameData {
        static constexpr int MaxProgress = 10;
        int NudgeProgress = 0;  // bonuses since the last super bonus
        int CreditProgress = 0;
        int FreeSpinsLeft = 0;

        bool IsSuperBonus() const { return NudgeProgress >= MaxProgress && CreditProgress >= MaxProgress; }
    };
    const BonusGameData& BonusData() const { return _bonus; }

    // Players find the progress of each bet as they left it.
    void setBonusProgress(std::int64_t creditProgress, std::int64_t nudgeProgress);
    void activateCheat(std::string_view) override { setBonusProgress(_bonus.MaxProgress, _bonus.MaxProgress); }

protected:
    void preEvaluate(Machine108EvaluationData& data) override;
    void evaluate(Machine108EvaluationData& data) override;
    void postEvaluate(Machine108EvaluationData& data) override;

private:
    void nudgeWilds(Machine108EvaluationData& data);
    void revertNudgeWilds(const Machine108EvaluationData& data);
    void addWildFeatureCombos(Machine108EvaluationData& data);
    GameType nextGameType(Machine108EvaluationData& data);
    void startGame(GameType type);

    GameType _currentGameType = GameType::Base;
    BonusGameData _bonus;
    std::int64_t _accumBonusWin = 0;
};

}  // namespace Kelvra::Pyxa::Slots::Machine108
