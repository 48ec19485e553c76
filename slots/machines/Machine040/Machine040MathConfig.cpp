/*
 * Sets up the pays and chances of the machine once, while the object is being built. One set of
 * strips makes the base reels, and in three more sets one reel is W1_BONUS from end to end. The
 * base context joins the line rules with a field rule that notices W1_BASE, while the bonus
 * contexts have the same line pays under other names.
 */
#include "slots/machines/Machine040/Machine040MathConfig.h"
#include "slots/engine/math/TextTable.h"

namespace Kelvra::Pyxa::Slots::Machine040 {

Machine040MathConfig::Machine040MathConfig() : StandardMathConfig("BLANK W1_BASE W1_BONUS S3 S2 S1 B3 B2 B1") {
    const std::string first =
        R"(BLANK:2 B1:2 BLANK:1 S1:1 BLANK:3 S3:3 BLANK:3 S2:2 BLANK:2 B3:3 BLANK:3 S2:6 BLANK:4 S3:3 BLANK:4 S1:7
            BLANK:8 B2:17 BLANK:7 B1:2 BLANK:3 B3:10)";
    const std::string last =
        R"(BLANK:16 S2:5 BLANK:5 S1:1 BLANK:1 S3:1 BLANK:1 S2:1 BLANK:1 B1:5 BLANK:5 B3:4 BLANK:5 B1:6 BLANK:3 S3:3
            BLANK:3 B1:7 BLANK:7 S1:7 BLANK:16 B2:16)";
    // W1_BASE stands on this strip alone, with a weight of 1, so a spin shows it on the middle
    // reel or not at all.
    const std::string middle =
        R"(BLANK:10 B2:16 BLANK:10 S1:2 BLANK:9 S3:3 BLANK:8 S2:2 B1:1 BLANK:1 W1_BASE:1 BLANK:1 B3:1 S2:8 BLANK:5
            S1:1 BLANK:4 S1:5 BLANK:9 B1:9 BLANK:9 S3:9)";
    // Where an outer reel is wild, the middle one has the strip of its neighbour on that side.
    const std::string middleAsFirst =
        R"(BLANK:10 B1:16 BLANK:10 S1:2 BLANK:9 S3:3 BLANK:8 S2:2 BLANK:1 B3:1 BLANK:1 S2:1 BLANK:1 S3:8 BLANK:5 S1:1
            BLANK:4 B2:5 BLANK:9 B1:9 BLANK:9 B3:9)";
    const std::string middleAsLast =
        R"(BLANK:10 S2:16 BLANK:10 S1:2 BLANK:9 S3:3 BLANK:8 S2:2 BLANK:1 B1:1 BLANK:1 B3:1 BLANK:1 B1:8 BLANK:5 S3:1
            BLANK:4 B1:5 BLANK:9 S1:9 BLANK:9 B2:9)";
    // As many stops as the other strips have.
    const std::string wild = repeat("W1_BONUS ", 22);
    const std::vector<int> stops = {3, 10, 3};
    auto baseReels = addReels("reel_", stops, {first, middle, last});
    auto wildReels1 = addReels("WILD_1_REEL_", stops, {wild, middleAsFirst, last});
    auto wildReels2 = addReels("WILD_2_REEL_", stops, {first, wild, last});
    auto wildReels3 = addReels("WILD_3_REEL_", stops, {first, middleAsLast, wild});

    addGroup("WILDS", "W1_BASE W1_BONUS");
    auto linePays = rules(R"(
        LINE_RULE_S3     30  all  WILDS S3
        LINE_RULE_S2     20  all  WILDS S2
        LINE_RULE_S1     15  all  WILDS S1
        LINE_RULE_B3     10  all  WILDS B3
        LINE_RULE_B2     6   all  WILDS B2
        LINE_RULE_B1     2   all  WILDS B1
        LINE_RULE_ANY_S  3   all  WILDS S3 S2 S1
        LINE_RULE_ANY_B  1   all  WILDS B3 B2 B1
    )");
    auto lines = addRuleSet(LINES_RULE_SET_ID, createLines_3x3(5), linePays);
    // Pays nothing itself: it marks a base spin that shows W1_BASE. The bonus contexts leave this
    // set out.
    auto field = addRuleSet(FIELD_RULE_SET_ID, {createField(3, 3)}, rules("FIELD_RULE_WILD 0 any>=1 W1_BASE"));
    // The base set has to be made before this, from the plain names. The reference changes
    // linePays itself, so the next set gets LINE_RULE_S3_BONUS for LINE_RULE_S3.
    for (SlotRule& rule : linePays) rule.Name += "_BONUS";
    auto freeLines = addRuleSet(LINES_RULE_SET_ID_BONUS, lines->Lines, linePays);

    addContext({BASE_CONTEXT_ID, baseReels, {lines, field}, Evaluator::NoSymbolFactor});
    // The bonus ids are 1, 2 and 3, the numbers in BONUS_CONTEXT_LIST, so the enum and that list
    // must change together.
    addContext({BONUS_1_CONTEXT_ID, wildReels1, {freeLines}, Evaluator::NoSymbolFactor});
    addContext({BONUS_2_CONTEXT_ID, wildReels2, {freeLines}, Evaluator::NoSymbolFactor});
    addContext({BONUS_3_CONTEXT_ID, wildReels3, {freeLines}, Evaluator::NoSymbolFactor});
    ActivateContext(BASE_CONTEXT_ID);
}

}  // namespace Kelvra::Pyxa::Slots::Machine040
