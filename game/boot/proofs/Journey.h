/*
 * Drives the whole game through its scene, as a player would with a mouse. Building a Journey
 * starts the game and runs it until the map or a world is ready, so a test can click at once.
 * After that time passes when frames are run: runUntil() does so one by one until its condition
 * holds, and entering and playing a machine are built on it.
 */
#pragma once
#include <gtest/gtest.h>

#include <source_location>

#include "app/session/LoadingMonitor.h"
#include "app/session/PlayerResources.h"
#include "engine/base/Clock.h"
#include "engine/testing/TemporaryFolder.h"
#include "game/boot/proofs/Visit.h"
#include "game/lobby/WorldScreen.h"
#include "game/machine/MachineScreen.h"
#include "game/navigation/Navigation.h"

namespace pyxa {

// A player with their mouse, the game and its casino. PYXA_PICTURES=FOLDER keeps what they see on the way.
struct Journey {
    Game game;
    Run run;
    // Optional because it is made from a game that has begun, which is not before the
    // constructor's body.
    std::optional<Hush> hush;

    explicit Journey(const std::string& folder, const Visit& visit = {}) : game(folder) {
        game.Link = visit.link;
        game.begin(run);
        hush.emplace(game, visit);
        runUntil([this] { return isAt(NavigationState::Map) || isAt(NavigationState::World); });
    }
    template <class T>
    T& get() const {
        return game.get<T>();
    }
    bool isAt(NavigationState place) const {
        const auto& navigation = get<Navigation>();
        // The place alone is not enough: there has to be a screen, and its loading has to be
        // complete.
        return navigation.current() && navigation.place().Destination == place &&
               get<LoadingMonitor>().getCurrentLoadingStep() == GameCodes::Complete;
    }

    // The default argument is evaluated where the call stands, so the message names the line of
    // the test. A failure ends just this function, and the caller goes on.
    void runUntil(const std::function<bool()>& isOver, std::source_location from = std::source_location::current()) {
        const double begin = Clock::seconds();
        while (!isOver()) {
            ASSERT_LT(Clock::seconds() - begin, patience) << "What line " << from.line() << " waits for never comes";
            run.frames(1);
        }
    }
    void click(std::string_view name) {
        SceneObject* object = run.world.find(name);
        ASSERT_TRUE(object && object->activeInHierarchy()) << name;
        run.click(*object);
    }
    // The sign of a machine in the street, which turns until that one stands beside the front: pressed, it comes there
    // and opens.
    SceneObject& signOf(std::string_view machineId) {
        Arc& machines = dynamic_cast<WorldScreen&>(*get<Navigation>().current()).machines();
        machines.turnTo(machineId);
        machines.turnTo(static_cast<float>(machines.front() - 1), true);
        run.frames(1);
        return *machines.object().find(machineId)->find("topper");
    }
    void hold(const SceneObject& object) {
        // Taken once for press and release, so the object has to keep still.
        const Vec2 at = run.stage.toScreen(object);
        run.frame(1 / 60.0F, {{.kind = InputEvent::Kind::PointerMove, .position = at},
                              {.kind = InputEvent::Kind::PointerDown, .position = at}});
        run.frames(100);
        run.frame(1 / 60.0F, {{.kind = InputEvent::Kind::PointerUp, .position = at}});
    }
    void look(const std::string& name) {  // for a second
        // These frames run without the variable too, so a test takes the same course with and
        // without pictures.
        run.frames(60);
        if (const char* folder = std::getenv("PYXA_PICTURES")) {
            run.picture()->writePng(std::string(folder) + "/" + name + ".png");
        }
    }
    std::int64_t credits() const { return get<PlayerResources>().getCredits(); }
    void enter(std::string machineId) {
        get<Navigation>().goTo(NavigationState::Slot, std::move(machineId));
        // machine() casts the current screen and throws if it is no machine, so isAt() has to be
        // asked first.
        runUntil([this] { return isAt(NavigationState::Slot) && machine().isIdle(); });
    }
    void play(std::int64_t bet, int games) {
        machine().setCurrentWager(bet);
        for (int i = 0; i < games; i++) {
            machine().play();
            // Gives the game a frame to start; asked at once, it might not be busy yet and the
            // wait would end too early.
            run.frames(1);
            runUntil([this] { return !machine().game()->isBusy(); });
        }
    }
    BaseSlotGame& machine() { return dynamic_cast<MachineScreen&>(*get<Navigation>().current()).machine(); }
};

}  // namespace pyxa
