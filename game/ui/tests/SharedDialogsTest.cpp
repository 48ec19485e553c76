/*
 * Puts the shared dialogs, the screen locker, the loading screen and the coin trails on a running
 * interface and checks what the player sees and what callers are told. Tests dispatch a signal or
 * present a widget by name, let frames pass and then press, dismiss or destroy what has come. Some
 * add a prefab of their own to the app's, to see how a failure is reported and that callers aren't
 * kept waiting for it.
 */
#include <gmock/gmock.h>

#include <set>

#include "engine/testing/ExpectErrors.h"
#include "game/ui/DefaultAvatarsSet.h"
#include "game/ui/DialogsSignals.h"
#include "game/ui/LoadingLocker.h"
#include "game/ui/LoadingScreen.h"
#include "game/ui/SystemDialogs.h"
#include "game/ui/WinDialog.h"
#include "game/ui/tests/App.h"

namespace pyxa {
namespace {

using enum WidgetDisplayOptions;

struct SharedDialogs : testing::Test {
    App app;

    // Keeps a picture of what is on the screen where someone wants to look at it.
    void look(const std::string& name) {
        // Without PICTURES in the environment nothing is written, and no check depends on the
        // pictures.
        if (const char* folder = std::getenv("PICTURES"))
            app.run.picture()->writePng(std::string(folder) + "/" + name + ".png");
    }
};

TEST_F(SharedDialogs, WhatNobodyHasForeseenIsToldOnce) {
    struct Broken : Component {
        void onUpdate() override { throw std::runtime_error("A broken wheel"); }
    };
    const ExpectErrors errors;
    // It throws when it is updated, up to sixty times in this second, and yet a single alert may
    // come.
    app.run.world.addRoot("Broken").add<Broken>();
    app.seconds(1);
    EXPECT_EQ(app.run.world.find("UI")->getAllBelow<AlertWidget>().size(), 1U);
    EXPECT_THAT(app.shown<AlertWidget>()->MessageText->text(), testing::HasSubstr("currently unavailable"));
}

TEST_F(SharedDialogs, AnAlertIsAnsweredByAButtonOrBesideIt) {
    struct Case {
        AlertDialogType type;
        const char* button;  // none: a press beside the alert
        const char* answer;
    };
    // A press beside the alert agrees where there is one button and declines where there are two.
    // The answers in order are ++-+-.
    const Case cases[] = {{AlertDialogType::Positive, "Positive", "+"},
                          {AlertDialogType::PositiveNegative, "Positive", "+"},
                          {AlertDialogType::PositiveNegative, "Negative", "-"},
                          {AlertDialogType::Positive, nullptr, "+"},
                          {AlertDialogType::PositiveNegative, nullptr, "-"}};
    std::string answers, expected;
    for (const Case& each : cases) {
        app.get<ShowAlertSignal>().dispatch(
            {.Message = "Leave the machine while its free spins are running?",
             .Type = each.type,
             .Callback = [&](AlertActionType action) { answers += action == AlertActionType::Positive ? "+" : "-"; }});
        app.seconds(1.2F);
        auto* alert = app.shown<AlertWidget>();
        ASSERT_TRUE(alert);
        look("alert" + std::to_string(&each - cases));
        if (!each.button) {
            app.run.click(Vec2{50, 50});
        } else {
            app.run.click(
                (std::string(each.button) == "Positive" ? alert->PositiveButton : alert->NegativeButton)->object());
        }
        app.seconds(0.6F);
        // The next round looks for an alert by its type, so this one has to be gone first.
        ASSERT_FALSE(app.shown<AlertWidget>());
        expected += each.answer;
    }
    EXPECT_EQ(answers, expected);
}

TEST_F(SharedDialogs, TheGameWaitsForTheConnection) {
    int retries = 0;
    app.get<ShowNoConnectionSignal>().dispatch({.ManualRetryAllowed = true, .OnManualRetry = [&] { retries++; }});
    app.seconds(1);
    look("no_connection");
    EXPECT_EQ(app.slots.locks, 1);
    app.get<ConnectionRestoredSignal>().dispatch();
    // The connection may be reported restored twice; the retry runs for the first report alone.
    app.get<ConnectionRestoredSignal>().dispatch();
    app.seconds(1);
    EXPECT_EQ(retries, 1);
    EXPECT_EQ(app.slots.locks, 0);
    EXPECT_FALSE(app.shown<NoConnectionWidget>());

    for (const bool mayRetry : {false, true}) {  // beside it
        app.get<ShowNoConnectionSignal>().dispatch(
            {.ManualRetryAllowed = mayRetry, .OnManualRetry = [&] { retries++; }});
        app.seconds(2);
        app.run.click(Vec2{50, 50});
        app.seconds(1);
        // The press beside it closes the dialog only where a retry is allowed; otherwise it is
        // still there a second later.
        EXPECT_EQ(app.shown<NoConnectionWidget>() == nullptr, mayRetry);
        app.get<ConnectionRestoredSignal>().dispatch();
        app.seconds(1);
    }
    // One from the first dialog and two from these rounds together.
    EXPECT_EQ(retries, 3);
}

TEST_F(SharedDialogs, DialogsComeOneAfterAnotherButOneMayCoverAnother) {
    std::string closed;
    const auto present = [&](const char* message, WidgetDisplayOptions options) {
        return app.get<PyxaUISubsystem>().present(WidgetName::DialogAlert, options, ShowAlertArgs{.Message = message},
                                                  [&closed, message] { closed += message; });
    };
    // Both queue, so the second waits until the first is gone, not merely covered.
    const auto first = present("1", Queue), second = present("2", Queue);
    app.run.frames(3);
    EXPECT_TRUE(first->isDone() && !second->isDone());
    const auto cover = present("c", Stack);
    app.run.frames(3);
    EXPECT_TRUE(cover->isDone() && !second->isDone());
    // Covered, the first is deactivated but not closed; it is activated again when the cover goes.
    EXPECT_EQ(first->result()->state(), WidgetState::Deactivated);
    cover->result()->dismiss(false);
    app.run.frames(3);
    EXPECT_EQ(first->result()->state(), WidgetState::Activated);
    // Destroying the object has to free the queue and call the closing callback, as dismiss()
    // does.
    first->result()->object().destroy();
    app.run.frames(3);
    EXPECT_TRUE(second->isDone());
    second->result()->dismiss(false);
    EXPECT_EQ(closed, "c12");

    ExpectErrors errors;
    // No prefab has this name: the operation ends with an error text and one line is logged.
    const auto unknown = app.get<PyxaUISubsystem>().present(WidgetName::DialogStore, Queue);
    app.run.frames(2);
    EXPECT_EQ(unknown->error(), "There is no widget DialogStore");
    EXPECT_THAT(errors.lines(), testing::SizeIs(1));
}

TEST_F(SharedDialogs, ThatCantBeShownAreReported) {
    auto& prefabs = app.get<WidgetPrefabs>();
    prefabs.add<WidgetController<Widget>>("DialogWinBig", [](SceneObject&) { throw std::runtime_error("no picture"); });
    prefabs.add<WidgetController<Widget>>("DialogWinMega", [](SceneObject&) {});
    ExpectErrors errors;
    for (const WidgetName name : {WidgetName::DialogStore, WidgetName::DialogWinBig, WidgetName::DialogWinMega}) {
        EXPECT_TRUE(app.get<PyxaUISubsystem>().present(name, Additive)->isError());
    }
    // In the order of the loop: no prefab gives 110, a builder that throws 50, a builder that
    // makes no widget 51.
    EXPECT_THAT(app.analytics.faults, testing::ElementsAre(110, 50, 51));
}

// A dialog may find out that there is nothing to tell just as it comes.
struct NeedlessController : WidgetController<BasicCanvasWidget> {
    void onWidgetActivated(Widget& widget) override { widget.dismiss(false); }
};

TEST_F(SharedDialogs, ADialogThatGoesAtOnceKeepsNobodyWaiting) {
    app.get<WidgetPrefabs>().add<NeedlessController>("DialogInbox",
                                                     [](SceneObject& object) { object.add<BasicCanvasWidget>(); });
    int closed = 0;
    // The controller dismisses it from within its activation. The closing callback must still run
    // once, and the queue must move on to the next dialog.
    app.get<PyxaUISubsystem>().present(WidgetName::DialogInbox, Queue, {}, [&] { closed++; });
    const auto next = app.get<PyxaUISubsystem>().present(WidgetName::DialogWinBig, Queue, WinDialogData{});
    app.run.frames(5);
    EXPECT_EQ(closed, 1);
    EXPECT_TRUE(next->isDone());
}

TEST_F(SharedDialogs, ALockIsSeenOnlyIfItLasts) {
    auto& lock = app.get<UILockingOperationSignal>();
    const auto& canvas = app.shown<LoadingLockerWidget>()->canvasGroup();
    // Locks are counted: two shows need two hides, so the first hide below leaves the screen
    // locked.
    lock.dispatch({.IsShow = true});
    lock.dispatch({.IsShow = true});
    app.seconds(0.4F);
    // Presses are blocked from the start, while the picture stays away for short waits; it is
    // there after one second.
    EXPECT_TRUE(canvas.alpha == 0 && canvas.blocksInput);
    lock.dispatch({.IsShow = false});
    app.seconds(0.6F);
    look("locker");
    EXPECT_EQ(canvas.alpha, 1);
    lock.dispatch({.IsShow = false});
    app.seconds(0.6F);
    EXPECT_TRUE(canvas.alpha == 0 && !canvas.blocksInput);
    // A transparent lock blocks presses but isn't seen even after a second.
    lock.dispatch({.IsShow = true, .IsTransparent = true});
    app.seconds(1);
    EXPECT_TRUE(canvas.alpha == 0 && canvas.blocksInput);
    lock.dispatch({.IsShow = false});
    ExpectErrors errors;
    // One hide more than there were shows is reported as an error.
    lock.dispatch({.IsShow = false});
    EXPECT_THAT(errors.lines(), testing::SizeIs(1));
}

TEST_F(SharedDialogs, ALoadingScreenNeverGoesBack) {
    const auto state = std::make_shared<LoadingState>();
    app.get<PyxaUISubsystem>().present(WidgetName::DialogStartAppLoading, Additive, LoadingScreenData{.State = state});
    state->Sentences = {"Polishing the coins"};
    state->setProgress(0.6F);
    // Lower than before, so the bar stays at 0.6.
    state->setProgress(0.4F);
    app.seconds(4.5F);
    look("loading");
    auto* screen = app.shown<LoadingScreenWidget>();
    EXPECT_EQ(screen->Bar->fill, 0.6F);
    EXPECT_EQ(screen->LoadingText->text(), "Polishing the coins");
    state->complete();
    app.seconds(1);
    EXPECT_FALSE(app.shown<LoadingScreenWidget>());
}

TEST_F(SharedDialogs, EachPlayerCanHaveAFace) {
    std::set<std::string> different;
    for (std::int32_t i = 0; i < DefaultAvatarsSet::COUNT; i++) {
        const auto picture = DefaultAvatarsSet::draw(i, 160);
        ASSERT_TRUE(picture);
        different.insert(picture->encodePng());
        if (const char* folder = std::getenv("PICTURES"))
            picture->writePng(std::string(folder) + "/avatar" + std::to_string(i) + ".png");
    }
    // Equal pictures have equal bytes and would fall together in the set, so its size proves that
    // no two are alike.
    EXPECT_EQ(different.size(), DefaultAvatarsSet::COUNT);
    EXPECT_FALSE(DefaultAvatarsSet::draw(1000, 160) || DefaultAvatarsSet::draw(-1, 160));
}

TEST_F(SharedDialogs, WhatFliesIsCountedOnce) {
    int landed = 0;
    const TrailData trail{{200, 200}, {1100, 650}, 1.2F, [&] { landed++; }};
    app.get<ShowCoinsTrailSignal>().dispatch(trail);
    app.get<ShowBingoBallsTrailSignal>().dispatch(trail);
    // Half of the 1.2 seconds of flight: nothing may have landed yet.
    app.seconds(0.6F);
    look("trail");
    EXPECT_EQ(landed, 0);
    app.seconds(1.5F);
    EXPECT_EQ(landed, 2);
    EXPECT_THAT(app.get<UISubsystem>().getLayer("UI/Trails").widgetsOnLayer(), testing::IsEmpty());

    // From here on the trail's builder makes no widget. The callback has to run all the same, or
    // coins that can't be shown would never be counted.
    app.get<WidgetPrefabs>().add<WidgetController<Widget>>("ViewCoinsTrail", [](SceneObject&) {});
    ExpectErrors errors;
    app.get<ShowCoinsTrailSignal>().dispatch(trail);
    app.run.frames(2);
    EXPECT_EQ(landed, 3);
}

TEST_F(SharedDialogs, ARebootTakesOpenDialogsAlong) {
    std::string closed;
    app.get<ShowAlertSignal>().dispatch({.Message = "1"});
    app.get<ShowNoConnectionSignal>().dispatch({});
    app.get<MegaWinSignal>().dispatch({.Number = 1'000'000, .CloseDelegate = [&] { closed += "win"; }});
    app.get<ShowCoinsTrailSignal>().dispatch({.CompletionCallback = [&] { closed += "coins"; }});
    app.get<PyxaUISubsystem>().present(WidgetName::DialogWinTournament, Additive, WinDialogData{.Number = 5});
    app.run.frames(10);
    // The runtime goes first and the world after it, while dialogs, a lock and a trail are still
    // open.
    app.get<Runtime>().dispose();
    app.run.world.reload([] {});
    app.run.frames(10);
    EXPECT_EQ(app.slots.locks, 0);
    // The trail's callback has run, as what flies must still be counted; the win's closing
    // callback hasn't.
    EXPECT_EQ(closed, "coins");
    EXPECT_THAT(app.run.world.roots(), testing::IsEmpty());
}

}  // namespace
}  // namespace pyxa
