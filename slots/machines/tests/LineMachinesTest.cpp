#include <gtest/gtest.h>

#include "slots/engine/evaluation/FreeSpins.h"
#include "slots/engine/math/TextTable.h"
#include "slots/machines/Titles.h"
#include "slots/machines/tests/ForcedSpin.h"

namespace Kelvra::Pyxa::Slots {
namespace {

// The middle row, which is the first line, shows the symbols of the comment.
TEST(LineMachines, PayTheFirstRuleThatFits) {
    const struct {
        std::string_view title;
        std::vector<int> stops;
        std::string_view rule;
        double factor;
    } cases[] = {
        {"Machine080", {4, 16, 4}, "WILD3", 100},       // WILD WILD5X WILD
        {"Machine080", {4, 5, 4}, "SEVEN3", 16},        // WILD SEVEN3 WILD: not WILD2
        {"Machine080", {3, 16, 5}, "ANYSEVEN", 20},     // SEVEN1 WILD5X SEVEN3
        {"Machine147", {1, 1, 1, 1, 23}, "Z_4", 1.5},   // Z Z Z Z T: not T_5
        {"Machine159", {6, 6, 6}, "WILD5x3", 1000},     // not multiplied
        {"Machine159", {5, 6, 5}, "ANY_3_WILDS", 100},  // nor are these: WILD2X WILD5X WILD2X
        {"Machine159", {11, 6, 5}, "SEVEN3", 160},      // SEVEN3 WILD5X WILD2X
        {"Machine159", {11, 1, 6}, "WILD5X_1", 1},      // SEVEN3 DOLLAR WILD5X
        {"Machine160", {1, 1, 1, 1, 4}, "W_5", 4},      // Z Z Z Z W: not Z_4, which pays the same
        {"Machine160", {1, 1, 1, 1, 13}, "Z_4", 4},     // Z Z Z Z C
        {"Machine171", {7, 7, 11}, "WILD", 50},         // WILDA WILDA WILDB
        {"Machine197", {11, 3, 2, 4, 13}, "B_3", 10},   // B K B Q B
        {"Machine197", {1, 2, 0, 2, 3}, "A_4", 4},      // A W K W A
        {"Machine197", {1, 2, 0, 2, 4}, "A_3", 1},      // A W K W Q: not K_3
        {"Machine198", {8, 7, 11, 3, 16}, "B_3", 0.8},  // B B B K Z: the wild is no part of it
        {"Machine198", {16, 7, 11, 4, 4}, "B_5", 20},   // Z B B B B: doubled
        {"Machine229", {1, 3, 9}, "WILD", 800},         // WILD20X WILD WILD20X
        {"Machine229", {7, 9, 9}, "ANYBAR", 40},        // BAR1 BAR2 WILD20X
    };
    for (const auto& test : cases) {
        const auto machine = findTitle(test.title)->createEvaluation();
        const auto data = spin(*machine, test.stops);
        ASSERT_FALSE(data->AllCombos().empty()) << test.title << " " << test.rule;
        const Combo& combo = data->AllCombos()[0];
        EXPECT_TRUE(combo.Line->Name.starts_with("LINE_01") || combo.Line->Name.starts_with("LINE_1_"));
        EXPECT_EQ(combo.RuleName, test.rule) << test.title;
        EXPECT_EQ(combo.Factor, test.factor) << test.title << " " << test.rule;
    }
}

TEST(LineMachines, WinFreeSpinsWithThreeScatters) {
    const struct {
        std::string_view title;
        std::vector<int> stops;
        int freeSpins;
        std::string_view anticipation;  // an x for each reel that turns longer
        double freePay;                 // how often a free spin pays what a base spin does
    } cases[] = {
        {"Machine147", {13, 13, 19, 27, 16}, 6, "---x-", 1}, {"Machine147", {13, 13, 19, 0, 0}, 0, "---x-", 1},
        {"Machine147", {13, 0, 19, 27, 16}, 0, "-----", 1},  {"Machine197", {0, 11, 5, 3, 19}, 12, "---xx", 1},
        {"Machine197", {8, 11, 0, 1, 3}, 0, "--xxx", 1},     {"Machine198", {14, 18, 20, 2, 2}, 10, "--x--", 3},
        {"Machine198", {14, 18, 1, 2, 2}, 0, "--xxx", 3},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.title);
        const auto machine = findTitle(test.title)->createEvaluation();
        auto play = [&] { return std::static_pointer_cast<FreeSpinsEvaluationData>(spin(*machine, test.stops)); };
        const auto data = play();
        EXPECT_EQ(data->IsFreeSpinsTriggered, test.freeSpins > 0);
        EXPECT_EQ(data->FreeSpinsLeft, test.freeSpins);
        std::string anticipation;
        for (const auto& reel : data->ReelsData()) anticipation += reel->Anticipation ? 'x' : '-';
        EXPECT_EQ(anticipation, test.anticipation);
        if (test.freeSpins == 0 || test.title == "Machine147") continue;  // other reels, other symbols
        const auto free = play();
        EXPECT_EQ(free->FreeSpinsRetriggered, test.freeSpins);
        EXPECT_DOUBLE_EQ(free->TotalFactor, data->TotalFactor * test.freePay);
    }
}

// A preset such as "4xLion" is named for the symbols that it lines up.
TEST(LineMachines, ShowWhatTheirPresetsAreNamedFor) {
    const std::pair<std::string_view, std::string_view> machines[] = {
        {"Machine147", "WILD Z CUB B EAGLE C DEER D FOREST E ACE A KING K QEEN Q JACK J TEN T NINE N FG S"},
        {"Machine198",
         "WILD Z Lion B Elephant C Cheetah D Giraffe E Warthog F Ace A King K Queen Q Jack J 10 T 9 N FG S"},
    };
    for (const auto& [title, text] : machines) {
        const std::vector<std::string_view> words = split(text);
        const auto machine = findTitle(title)->createEvaluation();
        for (const Preset& preset : machine->mathConfig().context(0).Presets) {
            const auto [count, word] = divide(preset.Name, 'x');
            const std::string letter(*(std::ranges::find(words, word) + 1));
            machine->mathConfig().ActivateContext(0);
            machine->setGaffingStops(preset.Name);
            const std::string rule = letter + "_" + (count == "20" ? "5" : std::string(count));
            EXPECT_TRUE(machine->doEvaluation(1)->hasRule(rule)) << title << " " << preset.Name;
        }
    }
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slots
