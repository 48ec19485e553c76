/*
 * Walks an object's list of points, fills each from the context or from the arguments, then calls
 * construct. A point without a take function is looked up in the context; the others are matched
 * by type. clearArguments resets the arguments and leaves the injected instances in place.
 */
#include "core/injection/Injector.h"

#include <stdexcept>

#include "engine/base/ClassName.h"

namespace pyxa {

void Injector::inject(Injectable& instance, Arguments arguments) const {
    for (InjectionPoint* point = instance._firstPoint; point; point = point->_next) {
        // An optional argument that finds no match keeps its former value, so a reused object
        // needs clearArguments between two runs.
        if (fill(*point, arguments) || point->_obligation == InjectionObligationType::Optional) continue;
        throw std::runtime_error(
            "Could not resolve value for type: " +
            (point->_take ? className(*point->_type) : InjectionContext::aliasName(*point->_type)) +
            " instance.type = " + shortClassName(typeid(instance)));
    }
    instance.construct();
}

bool Injector::fill(InjectionPoint& point, Arguments arguments) const {
    if (!point._take) {
        // A context never changes its answer, so a pooled command asks only the first time.
        if (!point._instance) point._instance = _context.resolve(*point._type);
        return point._instance;
    }
    // The first argument of the same type wins; a second one of that type is ignored.
    for (const BoxedValue& argument : arguments) {
        if (*argument.type != *point._type) continue;
        point._take(point, argument.value);
        return true;
    }
    return false;
}

void Injector::clearArguments(Injectable& instance) const {
    for (InjectionPoint* point = instance._firstPoint; point; point = point->_next) {
        if (point->_take) point->_take(*point, nullptr);
    }
}

}  // namespace pyxa
