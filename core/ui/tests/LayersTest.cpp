/*
 * Tests how widgets share their layers: the queue, stacking, drawing order, the blocking of layers
 * behind, failed presentations, interrupted animations and leftovers in memory. The fixture
 * registers one plain widget and several that fail in their own way; the tests present them and
 * steer them through their monitors. Frames are run by hand, so a test decides how far an
 * animation or a removal has come before it looks.
 */
#include <gmock/gmock.h>
#include <sanitizer/allocator_interface.h>

#include "core/ui/tests/Game.h"
#include "core/ui/tests/GiftDialog.h"
#include "engine/testing/ExpectErrors.h"

namespace pyxa {
namespace {

using enum WidgetDisplayOptions;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

// The least there can be of a dialog.
class Note : public BasicCanvasWidget {};
class NoteController : public WidgetController<Note> {};
// Fails in the widget itself, while FaultyController fails in the controller; the two errors reach
// the caller differently.
class FaultyNote : public Note {
    void onCreated() override { throw std::runtime_error("no paper"); }
};
class FaultyController : public WidgetController<Note> {
    void onCreated() override { throw std::runtime_error("no pen"); }
};

struct Layers : testing::Test {
    Game game;

    Layers() {
        const auto build = [](SceneObject& object) { object.add<Note>(); };
        game.prefabs.add<NoteController>("Note", build);
        game.prefabs.add<FaultyController>("Unwritten", build);
        game.prefabs.add<NoteController>("Torn", [](SceneObject& object) { object.add<FaultyNote>(); });
        // Builds an object without a widget, and the next line gives a Note to a controller that
        // wants a GiftWidget.
        game.prefabs.add<NoteController>("Empty", [](SceneObject&) {});
        game.prefabs.add<GiftController>("Misplaced", build);
    }
    // The data stays empty because NoteController refuses a value. Without a layer the widget goes
    // to the one it was registered for.
    WidgetMonitor present(WidgetDisplayOptions options, std::string_view layer = {}) {
        return game.ui.presentWidget("Note", options, {}, layer);
    }
};

bool isShown(const WidgetMonitor& widget) {
    // The monitor is asked first, since it turns false once its widget is gone and must not be
    // followed then.
    return widget && widget->state() == WidgetState::Activated;
}

TEST_F(Layers, QueuedWidgetsComeOneAfterAnother) {
    const auto first = present(Queue);
    const auto second = present(Queue | Animated);
    const auto third = present(Queue);
    EXPECT_TRUE(isShown(first) && !isShown(second) && !isShown(third));
    // The second goes while it still waits, so the end of the first must pass over it to the
    // third. That one has no animation and is there without a frame being run.
    second->dismiss(false);
    first->dismiss(false);
    EXPECT_TRUE(isShown(third));
    game.run.frames(1);
    EXPECT_FALSE(first || second);

    const auto coming = present(Queue | Animated);
    third->dismiss(false);
    EXPECT_FALSE(coming->object().get<CanvasGroup>()->interactable) << "a second press would close it, unseen";
    game.run.frames(60);
    EXPECT_TRUE(isShown(coming) && coming->object().get<CanvasGroup>()->interactable);

    const auto next = present(Queue | Animated);
    coming->dismiss();
    const auto last = present(Queue | Animated);
    EXPECT_TRUE(coming && next->isInLockingState()) << "the player sees past both";
    EXPECT_FALSE(last->isInLockingState());
}

TEST_F(Layers, AStackedWidgetHidesTheOneBelowUntilItGoes) {
    const auto below = present(Queue);
    const auto above = present(Stack);
    const auto beside = present(Additive);
    EXPECT_TRUE(!isShown(below) && isShown(above) && isShown(beside));
    EXPECT_GT(beside->object().get<Canvas>()->sortingOrder, above->object().get<Canvas>()->sortingOrder);
    beside->dismiss(false);
    // The stacked one still covers it; only the additive one has gone.
    EXPECT_FALSE(isShown(below));
    above->object().destroy();  // nobody dismissed it, but it is gone all the same
    game.run.frames(1);
    EXPECT_TRUE(isShown(below));
    EXPECT_FALSE(isShown(present(Additive | StartDeactivated)));

    const auto fading = present(Stack | Animated);
    EXPECT_TRUE(isShown(below));  // until it is there, or the player would see past both
    game.run.frames(60);
    EXPECT_FALSE(isShown(below));
    fading->dismiss();
    EXPECT_TRUE(fading && isShown(below));
    const CanvasGroup& buttons = *below->object().get<CanvasGroup>();
    EXPECT_FALSE(buttons.interactable) << "a second press would close it, too";
    game.run.frames(60);
    EXPECT_TRUE(!fading && isShown(below) && buttons.interactable);
}

TEST_F(Layers, TheLatestWidgetLiesBeforeTheOthers) {
    // An order taken from the number of open widgets would fail here: with two of three gone, the
    // newcomer would come second, while the survivor still holds the third place.
    const auto first = present(Additive), second = present(Additive), third = present(Additive);
    first->dismiss(false);
    second->dismiss(false);
    game.run.frames(1);
    const auto latest = present(Additive);
    EXPECT_GT(latest->object().get<Canvas>()->sortingOrder, third->object().get<Canvas>()->sortingOrder);
}

// A widget that is open keeps the player from the layers behind it, and only from those.
TEST_F(Layers, OpenWidgetsBlockWhatLiesBehind) {
    // Gives one mark per layer, from front to back: '-' where it can be used, 'X' where it is
    // blocked. "--XX" means that a game dialog shuts off the paytables and the HUD, but neither
    // its own layer nor the system dialogs.
    const auto blocked = [&] {
        std::string blocked;
        for (const char* name : {"UI/SystemDialogs", "UI/GameDialogs", "UI/Paytables", "UI/HUD"}) {
            blocked += isInteractable(game.ui.getLayer(name).object()) ? '-' : 'X';
        }
        return blocked;
    };
    const auto meter = present(Additive, "UI/HUD");
    // The HUD is the last of the four, so nothing lies behind it to be blocked.
    EXPECT_EQ(blocked(), "----");
    const auto dialog = present(Queue);
    const auto next = present(Queue);
    EXPECT_EQ(blocked(), "--XX");
    EXPECT_TRUE(game.ui.isAnyGameDialogsActive());
    // The next one in the queue takes over at once, so the layers behind stay blocked.
    dialog->dismiss(false);
    EXPECT_EQ(blocked(), "--XX");
    // The flag changes on a widget that is already open, which is then hidden and shown again
    // before the layers are checked.
    next->NeverLockingWidget = true;
    next->deactivate(false);
    next->activate(false);
    EXPECT_EQ(blocked(), "----");
    next->dismiss(false);
    game.run.frames(1);
    EXPECT_FALSE(game.ui.isAnyGameDialogsActive());
}

TEST_F(Layers, WhatCantBePresentedLeavesNothing) {
    // Pairs a registered or unknown name with a part of the expected message. An error from the
    // controller arrives as it was thrown, whereas one from the widget's own onCreated shows up as
    // a dismissal.
    const std::pair<const char*, const char*> cases[] = {
        {"Nothing", "There is no widget Nothing"},
        {"Empty", "Object Empty does not have Widget component attached"},
        {"Unwritten", "no pen"},
        {"Torn", "Torn was dismissed before it could be shown"},
        {"Misplaced", "GiftController can't show pyxa.(anonymous namespace).Note with data of type none"},
    };
    for (const auto& [name, message] : cases) {
        ExpectErrors errors;
        EXPECT_THAT([&] { game.ui.presentWidget(name, Queue); }, ThrowsMessage<std::exception>(HasSubstr(message)));
    }
    EXPECT_THROW(present(Queue, "UI/Nowhere"), std::runtime_error);
    // The same widget and options are welcome on the game dialogs' layer, so it is the layer that
    // is refused here.
    EXPECT_THROW(present(Queue, "UI/SystemDialogs"), std::invalid_argument);
    game.run.frames(1);
    // A queued widget would wait behind anything left over from the failures. That it is shown at
    // once, and is the only one on its layer, proves that they left nothing.
    EXPECT_TRUE(isShown(present(Queue)));
    EXPECT_EQ(game.ui.getLayer("UI/GameDialogs").widgetsOnLayer().size(), 1);
}

struct Diary {
    std::string text;
    // Five letters make the beginning and the end of a change read alike: "Activ" or "Deact".
    void write(Widget& widget) { text += enumName(widget.state()).substr(0, 5) + ' '; }
    void writeEnd(Widget&) { text += "end"; }
};

TEST_F(Layers, AWidgetCanChangeItsMindAtAnyTime) {
    const auto note = present(Additive | StartDeactivated);
    Diary diary;
    for (auto* event : {&note->OnActivationBegin, &note->OnActivated, &note->OnDeactivationBegin, &note->OnDeactivated})
        event->add<&Diary::write>(diary);
    note->OnDismissed.add<&Diary::writeEnd>(diary);
    note->activate();
    game.run.frames(5);
    note->deactivate();
    game.run.frames(5);
    note->activate();
    game.run.frames(60);
    auto& canvas = dynamic_cast<Note&>(*note).canvasGroup();
    EXPECT_TRUE(canvas.alpha == 1 && canvas.interactable);
    // It is open already, yet this call writes one more "Activ".
    note->activate();
    game.run.frames(5);
    note->dismiss();
    EXPECT_FALSE(canvas.interactable);
    note->dismiss();
    note->activate();
    game.run.frames(60);
    // Read in order: it begins to come, turns back, begins again, has come, is activated once
    // more, begins to go, has gone, and is dismissed. The second dismiss and the activate after it
    // write nothing.
    EXPECT_EQ(diary.text, "Activ Deact Activ Activ Activ Deact Deact end");
    EXPECT_FALSE(note);
}

// Its controller may think better of it, too.
struct Hesitant {
    int activations = 0;
    void hide(Widget& widget) { widget.deactivate(); }
    void count(Widget&) { activations++; }
};

TEST_F(Layers, AWidgetThatIsHiddenAsItComesStaysHidden) {
    const auto note = present(Additive | StartDeactivated);
    Hesitant hesitant;
    // This calls deactivate from inside activate, which must then not go on to show the widget,
    // whether animated or not.
    note->OnActivationBegin.add<&Hesitant::hide>(hesitant);
    note->OnActivated.add<&Hesitant::count>(hesitant);
    for (const bool animated : {false, true}) {
        note->activate(animated);
        game.run.frames(60);
        EXPECT_EQ(note->state(), WidgetState::Deactivated);
        EXPECT_EQ(dynamic_cast<Note&>(*note).canvasGroup().alpha, 0);
    }
    EXPECT_EQ(hesitant.activations, 0);

    // And who comes back while it is still going is there.
    note->OnActivationBegin.remove<&Hesitant::hide>(hesitant);
    // Now the widget is sent away only when it has fully come, and two frames later it is still
    // fading.
    note->OnActivated.add<&Hesitant::hide>(hesitant);
    note->activate(false);
    game.run.frames(2);
    // Without this the next activate would send the widget away again.
    note->OnActivated.remove<&Hesitant::hide>(hesitant);
    note->activate(false);
    // Had the old fade gone on running, it would have taken alpha down to 0 by now.
    game.run.frames(60);
    EXPECT_EQ(note->state(), WidgetState::Activated);
    EXPECT_EQ(dynamic_cast<Note&>(*note).canvasGroup().alpha, 1);
}

TEST_F(Layers, AWidgetIsSeenForTheFirstTimeOnce) {
    const auto note = present(Additive | StartDeactivated);
    Hesitant guest;
    note->OnSeen.add<&Hesitant::count>(guest);
    for (const bool animated : {true, false}) {
        note->activate(animated);
        game.run.frames(60);
        // The count stays at 1 in the second round too, although the widget was hidden and
        // activated anew in between.
        EXPECT_EQ(guest.activations, 1);
        note->deactivate(animated);
        game.run.frames(60);
    }
}

TEST_F(Layers, AThousandDialogsLeaveNothingBehind) {
    registerGiftWidgets(game.prefabs);
    // Opens each dialog, lets it come, presses its button and lets it go. An ASSERT in here leaves
    // only the lambda, not the test.
    const auto openAndClose = [&](int count) {
        for (int i = 0; i < count; i++) {
            const auto gift = game.ui.presentWidget("GiftDialog", Queue | Animated, GiftData{"Ann", i, [](auto) {}});
            game.run.frames(5, 0.2F);
            gift->object().find("COLLECT")->get<Button>()->click();
            game.run.frames(5, 0.2F);
            ASSERT_FALSE(gift);
        }
        game.run.frames(100, 0.1F);  // the last sound has died away
        ASSERT_EQ(Scheduler::current().count(), 0);
        ASSERT_EQ(game.run.world.tweens().count(), 0);
    };
    // The first rounds fill whatever is created once and kept, so that the count below starts from
    // a steady state.
    openAndClose(20);
    // The sanitizer's runtime provides this count, so the test has to be built with it.
    const std::size_t before = __sanitizer_get_current_allocated_bytes();
    openAndClose(1000);
    // That is less than 10 bytes for each of the 1000 dialogs, so even one small block kept per
    // dialog would show.
    EXPECT_LT(__sanitizer_get_current_allocated_bytes(), before + 10'000);
}

}  // namespace
}  // namespace pyxa
