/*
 * Takes a tooltip through an early hide, a click and a late hide, with a small counter listening
 * for its click and for the sound.
 */
#include <gtest/gtest.h>

#include "core/ui/Skin.h"
#include "core/ui/TooltipWidget.h"
#include "core/ui/tests/Game.h"

namespace pyxa {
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

    tooltip.show();
    game.run.frames(5);
    tooltip.hide();  // it is only just coming
    game.run.frames(60);
    // The early hide is ignored, not put off: sixty frames later the tooltip is still there, while
    // the same call below takes it away.
    EXPECT_TRUE(tooltip.isShown());
    game.run.click(object);
    EXPECT_EQ(clicks.count, 1);
    EXPECT_EQ(sounds.count, 1);  // the click has climbed to the part above
    tooltip.hide();
    game.run.frames(60);
    EXPECT_FALSE(tooltip.isShown() || object.active());
}

}  // namespace
}  // namespace pyxa
