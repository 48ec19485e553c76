#pragma once
#include "core/injection/InjectionContext.h"
#include "core/runtime/Runtime.h"
#include "engine/scene/SceneObject.h"

namespace pyxa {

// Puts a run together. All that it consists of is bound first; then each gets what it needs, and the services start:
//
//   ContextLayer layer(runtime, context);
//   addServerAPI(layer);
//   addSlotServices(layer);
//   layer.start();
class ContextLayer {
public:
    ContextLayer(Runtime& runtime, InjectionContext& context) : _runtime(runtime), _context(context) {}

    // Makes a signal, a model or a service, which others find by its class and by these interfaces.
    template <class T, class... Interfaces, class... A>
    T& add(A&&... arguments) {
        if constexpr (std::derived_from<T, Component>) {
            T& service = _runtime.object().add<T>(std::forward<A>(arguments)...);
            return bind<T, Interfaces...>(service);
        } else {
            return keep(_context.bind<T>().template to<T, Interfaces...>().getInstance());
        }
    }
    template <class T, class... Interfaces>
    T& bind(T& instance) {  // one that is there already
        return keep(_context.bind(instance).template to<T, Interfaces...>().getInstance());
    }
    template <class... Signals>
    void addSignals() {
        (_context.bind<Signals>().toSelf(), ...);
    }

    template <class SignalClass, class CommandClass>
    void bindCommand(bool immediate = false) {
        _context.resolve<CommandsExecutor>()->bindCommand<SignalClass, CommandClass>(immediate);
    }

    void start();

private:
    template <class T>
    T& keep(T& instance) {
        if constexpr (std::derived_from<T, Injectable>) _injectables.push_back(&instance);
        return instance;
    }

    Runtime& _runtime;
    InjectionContext& _context;
    std::vector<Injectable*> _injectables;
};

}  // namespace pyxa
