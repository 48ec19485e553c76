#pragma once
#include "slots/engine/evaluation/StandardEvaluationController.h"
#include "slots/engine/evaluation/WheelEvaluationData.h"
#include "slots/machines/Machine100/Machine100MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine100 {

class Machine100EvaluationData : public WheelEvaluationData {
public:
    GameEvaluationState GameState = GameEvaluationState::BASE_GAME;
    bool IsGoldFreeGame = false;  // the free spins that are played or won here are all golden

    bool IsGold() const { return ContextId == Machine100MathConfig::GOLD_CONTEXT_ID; }
    bool IsFreeSpin() const { return GameState == GameEvaluationState::BONUS_GAME; }

    void members(engine::Members& m) override {
        WheelEvaluationData::members(m);
        m("GameState", GameState)("IsGoldFreeGame", IsGoldFreeGame);
    }
};

// Draws the colour of each spin, turns the wheel and runs the free spins.
class Machine100EvaluationController
    : public StandardEvaluationController<Machine100EvaluationData, Machine100MathConfig> {
public:
    // Testers fix the colour, "BLUE", or the wedge, "FREE_12". Any other name leaves both to chance again.
    void activateCheat(std::string_view name) override;

protected:
    void preEvaluate(Machine100EvaluationData& data) override;
    void postEvaluate(Machine100EvaluationData& data) override;

private:
    int GetContextId();
    bool IsNeedAnticipation(const Machine100EvaluationData& data) const;
    int SpinWheel(Machine100EvaluationData& data);

    FreeSpins _freeSpins{*this, {}};
    bool _isGoldFreeGame = false;
    int _fixedColor = -1;
    int _fixedWedge = -1;
};

}  // namespace Kelvra::Pyxa::Slots::Machine100
