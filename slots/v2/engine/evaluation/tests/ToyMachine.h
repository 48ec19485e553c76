/*
 * Opens up the configuration and the controller for tests: using-declarations republish inherited
 * members as public. A test can so put together a machine by plain calls on ToyMathConfig and then
 * run single steps of ToyEvaluationController without going through a whole evaluation.
 */
#pragma once
#include "slots/v2/engine/evaluation/StandardEvaluationControllerV2.h"
#include "slots/v2/engine/math/TextTable.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// A machine that each test writes down for itself.
class ToyMathConfig : public StandardMathConfigV2 {
public:
    ToyMathConfig() : StandardMathConfigV2("A B C W2=2 W3=3 W5=5 NIL=0 1 0 STAR~=1*") {}

    using StandardMathConfigV2::addContext;
    using StandardMathConfigV2::addReels;
    using StandardMathConfigV2::addRuleSet;
    using StandardMathConfigV2::payTable;
    using StandardMathConfigV2::presets;
    using StandardMathConfigV2::rules;
    using StandardMathConfigV2::weightedNumbers;
};

// Tied to ToyMathConfig by its template argument, so it evaluates by that configuration.
class ToyEvaluationController : public StandardEvaluationControllerV2<SlotEvaluationDataV2, ToyMathConfig> {
public:
    using EvaluationControllerV2::getWeightedValue;
    using EvaluationControllerV2::lockReel;
    using EvaluationControllerV2::realease;
    using EvaluationControllerV2::retain;
    using EvaluationControllerV2::unlockAllReels;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
