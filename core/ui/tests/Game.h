/*
 * Builds a small game for the tests, in which add creates a service on the runtime's object, binds
 * it, injects it and registers it.
 */
#pragma once
#include "core/audio/AudioSubsystem.h"
#include "core/runtime/Runtime.h"
#include "core/ui/UISubsystem.h"
#include "engine/run/Run.h"

namespace pyxa {

// A run of the game with nothing but sound and layers.
struct Game {
    // Members are built from top to bottom, so context, run and runtime must stand above whatever
    // calls add.
    InjectionContext context;
    engine::Run run;
    Runtime& runtime = run.world.addRoot("AppRoot").add<Runtime>(context);
    WidgetPrefabs& prefabs = context.bindNewToSelf<WidgetPrefabs>();
    IAudioManager& audio = add<AudioSubsystem, IAudioManager, IMusicService, ISoundService>();
    UISubsystem& ui = add<UISubsystem>();

    template <class TService, class... Aliases>
    TService& add() {
        auto& service = runtime.object().add<TService>();
        context.bind(service).template to<Aliases...>();
        context.resolve<Injector>()->inject(service);
        runtime.registerSystemComponent(service);
        return service;
    }
};

}  // namespace pyxa
