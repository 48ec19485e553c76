#pragma once
#include "core/injection/Inject.h"
#include "core/injection/InjectionContext.h"
#include "core/signals/Signal.h"

namespace pyxa {

// Gives objects what they need from the context. Whoever creates an object while the game runs (a world, a machine, a
// widget) has it injected before using it.
class Injector {
public:
    explicit Injector(const InjectionContext& context) : _context(context) {}

    // The arguments of a dispatch fit only points of exactly their own classes.
    void inject(Injectable& instance, Arguments arguments = {}) const;
    void clearArguments(Injectable& instance) const;

private:
    bool fill(InjectionPoint& point, Arguments arguments) const;

    const InjectionContext& _context;
};

}  // namespace pyxa
