#pragma once
#include "slots/engine/math/StandardMathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine081 {

// Five lines of sevens and bars. Coins that land fill a bank; after so many of them a wheel multiplies and pays it.
class Machine081MathConfig : public StandardMathConfig {
public:
    Machine081MathConfig();

    enum RuleSetId { LINES_RULE_SET_ID, FIELD_RULE_SET_ID };

    const Symbol SCAT_1 = symbol("SCAT_1");  // holds the place of the others on the strips
    const WeightedValues<Symbol> SCATTERS = weightedSymbols(R"(
        SCAT_0_2:1600 SCAT_0_4:1800 SCAT_0_5:2000 SCAT_1:1200 SCAT_1_5:500 SCAT_2:400 SCAT_3:150 SCAT_4:40 SCAT_5:40
        SCAT_6:0 SCAT_7:0 SCAT_8:0 SCAT_10:0 SCAT_15:0 SCAT_25:0 SCAT_50:0
    )");
    const WeightedValues<double> SCAT_THRESHOLDS = weightedNumbers("50 100 150 200 250");
    const WeightedValues<double> WHEEL = weightedNumbers("3:30 5:6 2:30 10:1 4:10 6:4 2:30 8:2");
};

}  // namespace Kelvra::Pyxa::Slots::Machine081
