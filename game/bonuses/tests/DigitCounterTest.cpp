#include "game/bonuses/DigitCounter.h"

#include <gtest/gtest.h>

#include "engine/run/Run.h"

namespace pyxa {
namespace {

// What its windows show, read from the left.
std::string shown(const DigitCounter& counter) {
    std::string digits;
    for (const auto& window : counter.object().children()) digits.insert(0, window->getBelow<Label>()->text());
    return digits;
}

TEST(DigitCounter, ShowsEachNumberItRollsTo) {
    engine::Run run;
    DigitCounter& counter = DigitCounter::build(run.world.addRoot("Counter"), {}, 3, {20, 30});
    for (const auto& [value, digits] :
         {std::pair(9, "009"), {10, "010"}, {7, "007"}, {123, "123"}, {0, "000"}, {1234, "999"}, {-5, "000"}}) {
        counter.rollTo(321, 0.3F);
        run.frames(3);  // the next number may come before this one stands
        counter.rollTo(value, 0.3F);
        run.frames(60);
        EXPECT_EQ(shown(counter), digits);
        counter.show(500);
        EXPECT_EQ(shown(counter), "500");
    }
}

}  // namespace
}  // namespace pyxa
