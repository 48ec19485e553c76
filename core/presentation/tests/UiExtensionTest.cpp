#include "core/presentation/UiExtension.h"

#include <gmock/gmock.h>

#include "core/presentation/SceneObjectExtensions.h"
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

TEST_F(UiExtension, AMenuGrowsAndShrinksAway) {
    menu.setActive(false);
    const RoutineHandle running = host.start([](SceneObject& menu) -> Routine {
        co_await doHide(menu, 1);  // hidden already
        EXPECT_EQ(menu.place.scale, (Vec3{1, 1, 1}));
        co_await doShow(menu, 0.5F);
        EXPECT_EQ(menu.place.scale, (Vec3{1, 1, 1}));
        co_await doHide(menu, 0.5F);
        EXPECT_FALSE(menu.active());
    }(menu));
    EXPECT_TRUE(menu.active());
    EXPECT_EQ(menu.place.scale, Vec3{});
    frames(20);
    EXPECT_FALSE(running.isRunning());
}

TEST_F(UiExtension, AFadeChangesNothingButTheOpacity) {
    menu.setActive(false);
    speech.color = Color::hex(0x8040ff, 0.5F);
    doFade(speech, 1, 0);
    EXPECT_TRUE(menu.active());
    frames(1);
    speech.color.r = 1;
    frames(16);
    EXPECT_EQ(speech.color, Color::hex(0xff40ff, 0));
}

TEST_F(UiExtension, SpeechIsTypedByWholeLetters) {
    struct Case {
        const char* message;
        std::vector<std::string> shown;  // after each quarter of the time
    };
    for (const Case& typing : {Case{"ab cd", {"a", "ab", "ab c", "ab cd"}},
                               Case{"é ß\n", {"é\n", "é\n", "é ß\n", "é ß\n"}}, Case{"  ", {"  ", "  ", "  ", "  "}}}) {
        speech.setText("before");
        const Tween speaking = doSpeech(speech, typing.message, 1);
        EXPECT_EQ(speech.text(), "");
        for (const std::string& shown : typing.shown) {
            frames(3);
            EXPECT_EQ(speech.text(), shown);
            frames(1);
        }
        EXPECT_FALSE(speaking.isPlaying());
    }
    speech.setText("Hello");
    appendSpeech(speech, "", 1);
    appendSpeech(speech, "you", 1);
    frames(16);
    EXPECT_EQ(speech.text(), "Hello\nyou");
}

TEST_F(UiExtension, MovementsEndWithTheirObject) {
    const RoutineHandle running = host.start([](SceneObject& menu, Label& speech) -> Routine {
        doHide(menu, 1);
        doFade(speech, 1, 0);
        co_await doSpeech(speech, "Good bye", 1);
    }(menu, speech));
    frames(2);
    const Ref<Label> gone = speech;
    menu.destroy();
    frames(2);
    EXPECT_FALSE(running.isRunning());
    EXPECT_FALSE(doSpeech(gone, "Anyone?", 1).isPlaying() || doFade(gone, 1, 1).isPlaying());
}

TEST_F(UiExtension, ClipsPlayOneAfterAnother) {
    menu.add<ClipPlayer>("open: pop 0.5; wave: pulse 0.5");
    playAnimation(menu, "open");
    playAnimationQueued(menu, "wave");
    EXPECT_TRUE(isAnimating(menu));
    frames(10);
    EXPECT_TRUE(menu.get<ClipPlayer>()->isPlaying("wave"));
    stopAndRewindAnimation(menu);
    EXPECT_FALSE(isAnimating(menu));
}

}  // namespace
}  // namespace pyxa
