#pragma once
#include "slots/engine/evaluation/EvaluationController.h"

namespace Kelvra::Pyxa::Slots {

// The result of a spin on a machine with free spins.
class FreeSpinsEvaluationData : public SlotEvaluationData {
public:
    bool IsFreeSpinsTriggered = false;
    int FreeSpinsLeft = 0;         // after this spin
    int FreeSpinsRetriggered = 0;  // that this free spin added
    int WinMultiplier = 0;         // of this free spin, on machines that multiply them

    void multiplyWins(int multiplier);
    void multiplyWinsByWilds(int ruleSetId);  // those of the set, by the factors of all symbols in sight

    void members(engine::Members& m) override {
        m("IsFreeSpinsTriggered", IsFreeSpinsTriggered)("FreeSpinsLeft", FreeSpinsLeft);
        m("FreeSpinsRetriggered", FreeSpinsRetriggered)("WinMultiplier", WinMultiplier);
    }
};

// Free spins that a base spin wins and a free spin may prolong. A machine calls `advance` in every spin, before the
// spin is finalised; or `award`, where not every trigger wins as many.
class FreeSpins {
public:
    struct Rules {
        int Count;  // for a trigger, and again for each retrigger
        int BaseContext = 0;
        int FreeContext = 0;  // the same where free spins are played in whatever game mode the base game is
    };

    FreeSpins(EvaluationController& machine, Rules rules) : _machine(machine), _rules(rules) {}

    void advance(FreeSpinsEvaluationData& data, bool isTriggered) { award(data, isTriggered ? _rules.Count : 0); }
    void award(FreeSpinsEvaluationData& data, int freeSpins);

private:
    void start(FreeSpinsEvaluationData& data, int freeSpins);
    void finish();

    EvaluationController& _machine;
    const Rules _rules;
    int _left = 0;
};

}  // namespace Kelvra::Pyxa::Slots
