#include <gtest/gtest.h>

#include "engine/run/Run.h"
#include "engine/ui/Image.h"
#include "slots/engine/game/GameWidget.h"
#include "slots/engine/game/SkippableAnimationPopup.h"

namespace pyxa {
namespace {

struct WidgetsTest : testing::Test {
    engine::Run run;

    SceneObject& addObject() {
        SceneObject& object = run.world.addRoot("Hint");
        object.place.size = {400, 200};
        object.add<Panel>();
        return object;
    }
    void runFor(double seconds) { run.frames(static_cast<int>(std::lround(seconds * 60))); }
};

TEST_F(WidgetsTest, AHintGoesByItselfOrWhenItIsTapped) {
    using Popup = SkippableAnimationPopup;
    struct {
        const char* way;
        double tappedAfter, goneAfter;
    } const cases[] = {{"left alone", 100, 3.9},
                       {"tapped while it comes", 0.1, 0.5},
                       {"tapped while it stays", 1, 1.4},
                       {"tapped while it goes", 3.5, 3.9}};
    for (const auto& [way, tappedAfter, goneAfter] : cases) {
        SCOPED_TRACE(way);
        const Ref<Popup> popup = addObject().add<Popup>();
        const auto shown = popup->show();
        if (tappedAfter < goneAfter) {
            runFor(tappedAfter);
            run.click(popup->object());
            run.click(popup->object());  // changes nothing any more
            EXPECT_TRUE(popup);
            runFor(goneAfter - tappedAfter);
        } else {
            runFor(goneAfter - 0.4);
            EXPECT_TRUE(popup);
            runFor(0.4);
        }
        EXPECT_FALSE(popup);
        EXPECT_TRUE(shown->isDone());
    }
}

TEST_F(WidgetsTest, AWidgetKeepsTapsToItselfUntilItIsGone) {
    auto& widget = addObject().add<GameWidget>();
    widget.alpha = 0.5F;
    widget.appear(0.3F);
    EXPECT_TRUE(widget.blocksInput);
    runFor(0.4);
    EXPECT_EQ(widget.alpha, 1);
    widget.disappear(0.3F);
    runFor(0.2);
    EXPECT_TRUE(widget.blocksInput);
    EXPECT_GT(widget.alpha, 0);
    runFor(0.2);
    EXPECT_FALSE(widget.blocksInput);
    EXPECT_FALSE(widget.object().active());
}

}  // namespace
}  // namespace pyxa
