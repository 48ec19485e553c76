/*
 * Sends a player between the map, worlds and machines, and checks which screens see them arrive
 * and leave. The screens write each arrival and departure into one shared string; a test makes a
 * move, lets the app run for some seconds, then takes the string out and compares it. A place's id
 * decides how its loading ends, so a test picks success, delay, refusal or an exception by where
 * it goes. Alerts, the loading screen, music and the dissolve between screens are checked in the
 * same way, after a measured time.
 */
#include "game/navigation/Navigation.h"

#include <gtest/gtest.h>

#include "engine/testing/ExpectErrors.h"
#include "game/ui/LoadingScreen.h"
#include "game/ui/SystemDialogs.h"
#include "game/ui/tests/App.h"

namespace pyxa {
namespace {

using enum NavigationState;

// Shared by the screens of a test, so the fixture empties it at the start; otherwise a test would
// read the end of the one before.
std::string diary;  // what the screens have seen

// How a place is written. This one notes who comes and goes, and is closed where its name says so.
template <char kind>
struct Place : Screen {
    // A world "downtown" writes "wdowntown ", the map, which has no id, just "m ".
    void enter() override { diary += kind + id() + " "; }
    // The parentheses matter: "-" + kind alone would add a number to a pointer instead of joining
    // text.
    void leave() override { diary += "-" + (kind + id()) + " "; }
    std::shared_ptr<Operation<>> load() override {
        // An id that isn't named below loads at once.
        const std::string place = id();
        if (place == "broken") throw std::runtime_error("The door is stuck");
        if (place == "closed") co_return Failure{"It is closed"};
        if (place == "far") co_await seconds(5);
        if (place == "lost") co_await until([] { return false; });
        co_return Success{};
    }
};
// With a title the machine gets a loading screen, which the worlds and the map here go without.
struct Machine : Place<'s'> {
    std::string title() const override { return "Melon Orbit"; }
};

struct Journey : testing::Test {
    App app;
    Navigation* navigation = nullptr;

    Journey() {
        diary.clear();
        ContextLayer layer(app.get<Runtime>(), app.context);
        layer.addSignals<NavigationMoveStartedSignal, PlayerArrivedSignal>();
        navigation = &layer.add<Navigation>();
        navigation->add<Place<'m'>>(Map);
        navigation->add<Place<'w'>>(World);
        navigation->add<Machine>(Slot);
        layer.start();
    }
    // Reading also empties it, so each expectation covers just what happened since the last one.
    std::string seen() { return std::exchange(diary, ""); }
    // The result of the move is dropped; what counts is what the screens saw within the given
    // seconds. A "far" place needs more than 5.
    std::string go(NavigationState kind, std::string id = "", float patience = 0.1F) {
        navigation->goTo(kind, std::move(id));
        app.seconds(patience);
        return seen();
    }
    std::string back() {
        navigation->goBack();
        app.seconds(0.1F);
        return seen();
    }
};

TEST_F(Journey, LeadsInsideAndBackTheSameWay) {
    EXPECT_EQ(go(Map), "m ");
    EXPECT_EQ(go(World, "downtown"), "-m wdowntown ");
    SceneObject& world = navigation->current()->object();
    EXPECT_EQ(go(Slot, "1"), "-wdowntown s1 ");
    // No time is allowed to pass here: a visit to the place where they already are must change
    // nothing.
    navigation->visit("downtown", "1");
    EXPECT_EQ(seen(), "") << "they sit there already";
    EXPECT_FALSE(world.active());
    // Machine 2 takes the place of machine 1 in the path instead of standing behind it, so the way
    // back leads to the world.
    EXPECT_EQ(go(Slot, "2"), "-s1 s2 ") << "the world waits behind both";
    EXPECT_EQ(back(), "-s2 wdowntown ");
    EXPECT_EQ(&navigation->current()->object(), &world) << "as it was left";
    EXPECT_EQ(go(World, "airport"), "-wdowntown wairport ");
    EXPECT_EQ(go(World, "airport"), "");
    EXPECT_EQ(back(), "-wairport m ");
    EXPECT_EQ(back(), "");
    EXPECT_EQ(go(Slot, "1"), "-m s1 ");
    navigation->leaveAll();
    EXPECT_EQ(seen(), "-s1 ");
    app.run.frames(2);
    EXPECT_FALSE(app.run.world.find("Map"));
}

TEST_F(Journey, WhoComesStraightToAMachineFindsTheMapBehindIt) {
    EXPECT_EQ(go(Slot, "1"), "s1 ");
    // The map was never visited, so it has to be made on the way back.
    EXPECT_EQ(back(), "-s1 m ");
}

TEST_F(Journey, WhoCantBeLetInIsToldSoAndStandsWhereTheyWere) {
    // In each case the world is left when the move begins and entered again when it fails. Only
    // the exception is expected to be logged as an error; a refusal or endless loading isn't.
    struct {
        NavigationState kind;
        const char* id;
        const char* seen;
        std::size_t errors;
    } const cases[] = {{World, "closed", "-wdowntown wdowntown ", 0},
                       {World, "broken", "-wdowntown wdowntown ", 1},
                       {Slot, "closed", "-wdowntown wdowntown ", 0},
                       {Slot, "lost", "-wdowntown wdowntown ", 0}};
    go(Map);
    go(World, "downtown");
    for (const auto& each : cases) {
        SCOPED_TRACE(std::string(each.id));
        const ExpectErrors errors;
        // "lost" never finishes loading, so the navigation has to give up by itself within these
        // 25 seconds.
        EXPECT_EQ(go(each.kind, each.id, 25), each.seen);
        EXPECT_EQ(errors.lines().size(), each.errors);
        EXPECT_EQ(navigation->place().DestinationId, "downtown");
        auto* alert = app.shown<AlertWidget>();
        ASSERT_TRUE(alert);
        // The cases share one app, so the alert has to be gone before the next begins.
        app.run.click(alert->PositiveButton->object());
        app.seconds(1);
        EXPECT_FALSE(app.shown<AlertWidget>() || app.shown<LoadingScreenWidget>());
    }
}

struct LostMap : Screen {
    std::shared_ptr<Operation<>> load() override { co_return Failure{"It is lost"}; }
};
struct Counter {
    int count = 0;
    void add() { count++; }
};

TEST_F(Journey, WhoFindsNoPlaceToStandBeginsAnew) {
    Counter reboots;
    app.get<RebootSignal>().addListener<&Counter::add>(reboots);
    // Replaces the map that the fixture registered, as there is one screen type for each kind.
    navigation->add<LostMap>(Map);
    go(Map, "", 2);
    auto* alert = app.shown<AlertWidget>();
    ASSERT_TRUE(alert);
    // The reboot must wait for the player to press the button.
    EXPECT_EQ(reboots.count, 0);
    app.run.click(alert->PositiveButton->object());
    app.run.frames(3);
    EXPECT_EQ(reboots.count, 1);
}

TEST_F(Journey, ALaterWishTakesThePlaceOfOneThatIsOnItsWay) {
    go(Map);
    EXPECT_EQ(go(World, "far", 1), "-m ");
    // Nothing is seen: the map was left with the first wish, and the world was never reached.
    EXPECT_EQ(go(Slot, "far", 1), "");
    EXPECT_TRUE(app.shown<LoadingScreenWidget>());
    // Ten seconds are enough for both "far" places to load, so a wish that had lived on would show
    // up here.
    EXPECT_EQ(go(World, "airport", 10), "wairport ");
    EXPECT_FALSE(app.shown<AlertWidget>() || app.shown<LoadingScreenWidget>());
    EXPECT_EQ(back(), "-wairport m ");
}

TEST_F(Journey, WhatIsToBeToldWaitsUntilTheyArrive) {
    go(Map);
    navigation->visit("far", "far");
    const auto goal = app.get<Guards>().waitForTurn("Goal");
    // World and machine take 5 seconds each: after 9 the machine still loads, after 11 the player
    // is there.
    app.seconds(9);
    EXPECT_FALSE(goal->isDone()) << "nor in the world that they only pass";
    app.seconds(2);
    EXPECT_TRUE(goal->isDone());
}

TEST_F(Journey, IsSilentWhileAPlaceLoads) {
    auto& music = app.get<IMusicService>();
    const AudioHandler lobby = music.playClip("lobby_music");
    go(Map);
    go(World, "downtown");
    EXPECT_TRUE(lobby.isPlaying());
    // Four of the five seconds that "far" takes; the next two go past its arrival.
    go(World, "far", 4);
    EXPECT_FALSE(lobby.isPlaying());
    app.seconds(2);
    EXPECT_TRUE(lobby.isPlaying()) << "they have arrived";
}

TEST_F(Journey, TheLastScreenDissolvesBeforeAWatcher) {
    app.run.isWatched = true;
    go(Map);
    navigation->goTo(World, "downtown");
    app.run.frames(3);
    EXPECT_TRUE(app.run.world.find("LastFrame"));
    app.seconds(1);
    EXPECT_FALSE(app.run.world.find("LastFrame"));
}

TEST_F(Journey, ADialogThatClosesOnTheWayDissolvesWithTheLastScreen) {
    go(Map);
    const auto dialog = app.get<PyxaUISubsystem>().present(WidgetName::DialogAlert, WidgetDisplayOptions::Additive,
                                                           ShowAlertArgs{.Message = "To Melon Orbit?"});
    app.seconds(1);
    // Copies the pixels, so that the two moments can be compared after the picture is gone. It
    // reads the rows as one unbroken run.
    const auto pixels = [this] {
        const PicturePtr picture = app.run.picture();
        return std::vector(picture->row(0), picture->row(0) + picture->width * picture->height);
    };
    const auto before = pixels();
    app.run.isWatched = true;
    dialog->result()->dismiss();
    navigation->goTo(Slot, "far");
    app.run.frames(6);
    EXPECT_TRUE(dialog->result()) << "it still closes";
    // The closing dialog and the move must leave the visible picture exactly as it was before
    // both.
    EXPECT_TRUE(pixels() == before);
}

}  // namespace
}  // namespace pyxa
