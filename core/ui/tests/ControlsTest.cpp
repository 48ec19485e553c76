#include <gtest/gtest.h>

#include "core/ui/MathUtility.h"
#include "core/ui/Skin.h"
#include "core/ui/TooltipWidget.h"
#include "core/ui/tests/Game.h"

namespace Kelvra::Pyxa {
namespace {

struct Counter {
    int count = 0;
    void tooltip(TooltipWidget&) { count++; }
    void sound(const Sound&) { count++; }
};

TEST(Tooltip, ComesAndGoesInItsOwnTime) {
    Game game;
    SceneObject& object = Skin::addObject(game.run.world.addRoot("Screen"), "Hint", {}, {200, 80});
    auto& part = object.parent()->add<SubWidget>();
    auto& tooltip = object.add<TooltipWidget>();
    Counter clicks, sounds;
    tooltip.OnClick.add<&Counter::tooltip>(clicks);
    part.OnSoundPlay.add<&Counter::sound>(sounds);

    tooltip.Show();
    game.run.frames(5);
    tooltip.Hide();  // it is only just coming
    game.run.frames(60);
    EXPECT_TRUE(tooltip.IsShown());
    game.run.click(object);
    EXPECT_EQ(clicks.count, 1);
    EXPECT_EQ(sounds.count, 1);  // the click has climbed to the part above
    tooltip.Hide();
    game.run.frames(60);
    EXPECT_FALSE(tooltip.IsShown() || object.active());

    tooltip.ShowOnTime(2);
    game.run.frames(60);
    EXPECT_TRUE(object.active());
    game.run.frames(100);
    EXPECT_FALSE(object.active());
}

TEST(MathUtility, WrapsNumbersAround) {
    EXPECT_EQ(MathUtility::wrapIndex(-1, 5), 4);
    EXPECT_EQ(MathUtility::wrapIndex(-6, 5), 4);
    EXPECT_EQ(MathUtility::wrapIndex(7, 5), 2);
    EXPECT_EQ(MathUtility::wrapFloat(5, 5), 5);
    EXPECT_EQ(MathUtility::wrapFloat(-1, 5), 4);
}

}  // namespace
}  // namespace Kelvra::Pyxa
