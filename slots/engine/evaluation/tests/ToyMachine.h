/*
 * Opens up the protected side of the standard evaluation for tests. ToyMathConfig turns members of
 * its base public, so that a test can fill in reels, rule sets and contexts by itself.
 */
#pragma once
#include "slots/engine/evaluation/StandardEvaluationController.h"
#include "slots/engine/math/TextTable.h"

namespace Kelvra::Pyxa::Slots {

// A machine that each test writes down for itself.
class ToyMathConfig : public StandardMathConfig {
public:
    ToyMathConfig() : StandardMathConfig("A B C W2=2 W3=3 W5=5 NIL=0 1 0 STAR~=1*") {}

    using StandardMathConfig::addContext;
    using StandardMathConfig::addReels;
    using StandardMathConfig::addRuleSet;
    using StandardMathConfig::payTable;
    using StandardMathConfig::presets;
    using StandardMathConfig::rules;
    using StandardMathConfig::weightedNumbers;
};

// Evaluates with a ToyMathConfig, and lets a test lock reels and draw weighted values by direct
// calls.
class ToyEvaluationController : public StandardEvaluationController<SlotEvaluationData, ToyMathConfig> {
public:
    using EvaluationController::getWeightedValue;
    using EvaluationController::lockReel;
    using EvaluationController::realease;
    using EvaluationController::retain;
    using EvaluationController::unlockAllReels;
};

}  // namespace Kelvra::Pyxa::Slots
