/*
 * Checks the tweens that show an object and type a message, frame by frame at 1/16 second. The
 * host lies on an object apart from the menu, so destroying the menu leaves the host's routines to
 * end by themselves.
 */
#include "core/presentation/UiExtension.h"

#include <gmock/gmock.h>

#include "engine/scene/World.h"

namespace pyxa {
namespace {

struct UiExtension : testing::Test {
    World world;
    Component& host = world.addRoot("host").add<Component>();
    SceneObject& menu = world.addRoot("menu");
    Label& speech = menu.add<Label>();

    void frames(int count) {
        for (int i = 0; i < count; i++) world.step(1 / 16.0F);
    }
};

TEST_F(UiExtension, AMenuGrowsFromNothing) {
    menu.setActive(false);
    doShow(menu, 0.5F);
    EXPECT_TRUE(menu.active());
    // The scale is zero before any frame has passed, so the menu doesn't flash at full size.
    EXPECT_EQ(menu.place.scale, Vec3{});
    frames(10);
    EXPECT_EQ(menu.place.scale, (Vec3{1, 1, 1}));
}

TEST_F(UiExtension, SpeechIsTypedByWholeLetters) {
    struct Case {
        const char* message;
        std::vector<std::string> shown;  // after each quarter of the time
    };
    // Spaces don't count as letters: "ab cd" has four, and at 3/16 of the time 0.75 of a letter is
    // rounded up to one. The line break is there from the beginning, "é" must not be cut between
    // its bytes, and a message of mere spaces appears whole.
    for (const Case& typing : {Case{"ab cd", {"a", "ab", "ab c", "ab cd"}},
                               Case{"é ß\n", {"é\n", "é\n", "é ß\n", "é ß\n"}}, Case{"  ", {"  ", "  ", "  ", "  "}}}) {
        speech.setText("before");
        const Tween speaking = doSpeech(speech, typing.message, 1);
        EXPECT_EQ(speech.text(), "");
        for (const std::string& shown : typing.shown) {
            // Looks one frame before each quarter ends, away from the moment when the next letter
            // is due.
            frames(3);
            EXPECT_EQ(speech.text(), shown);
            frames(1);
        }
        EXPECT_FALSE(speaking.isActive());
    }
}

TEST_F(UiExtension, MovementsEndWithTheirObject) {
    // The lambda captures nothing and takes references as parameters, which the coroutine keeps
    // after the lambda itself is gone.
    const RoutineHandle running = host.start(
        [](SceneObject& menu, Label& speech) -> Routine { co_await doSpeech(speech, "Good bye", 1); }(menu, speech));
    frames(2);
    // The reference is taken while the label exists, so that a speech can be tried on one that has
    // vanished.
    const Ref<Label> gone = speech;
    menu.destroy();
    frames(2);
    EXPECT_FALSE(running.isRunning());
    EXPECT_FALSE(doSpeech(gone, "Anyone?", 1).isActive());
}

}  // namespace
}  // namespace pyxa
