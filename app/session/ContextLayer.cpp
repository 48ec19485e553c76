#include "app/session/ContextLayer.h"

#include "core/injection/Injector.h"

namespace Kelvra::Pyxa {

void ContextLayer::start() {
    const Injector& injector = *_context.Resolve<Injector>();
    for (Injectable* injectable : _injectables) injector.Inject(*injectable);
    for (Injectable* injectable : _injectables) {
        if (auto* service = dynamic_cast<Service*>(injectable)) _runtime.RegisterSystemComponent(*service);
    }
}

}  // namespace Kelvra::Pyxa
