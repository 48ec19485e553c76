/*
 * Gives the injectables their dependencies in a first pass and registers the services in a second,
 * so none is registered before all are filled.
 */
#include "app/session/ContextLayer.h"

#include "core/injection/Injector.h"

namespace pyxa {

void ContextLayer::start() {
    const Injector& injector = *_context.resolve<Injector>();
    for (Injectable* injectable : _injectables) injector.inject(*injectable);
    for (Injectable* injectable : _injectables) {
        if (auto* service = dynamic_cast<Service*>(injectable)) _runtime.registerSystemComponent(*service);
    }
}

}  // namespace pyxa
