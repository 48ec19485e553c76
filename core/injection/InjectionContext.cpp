/*
 * Keeps one instance per alias in a map and destroys the instances it owns in reverse order of
 * creation. Binding writes the map through registerBindingForAlias and resolving reads it, both by
 * the type of a pointer to the class.
 */
#include "core/injection/InjectionContext.h"

#include <stdexcept>

#include "engine/base/ClassName.h"

namespace pyxa {

using namespace engine;

// What was made last goes first: it may use what was there before it.
InjectionContext::~InjectionContext() {
    while (!_owned.empty()) _owned.pop_back();
}

void* InjectionContext::resolve(const std::type_info& alias) const {
    auto found = _bindingByAlias.find(alias);
    return found == _bindingByAlias.end() ? nullptr : found->second.instance;
}

// The instance must already point at the alias's own part of the object, since resolve casts the
// bare pointer straight back to the alias.
void InjectionContext::registerBindingForAlias(const std::type_info& alias, void* instance,
                                               const std::type_info& instanceClass) {
    // An existing entry is left untouched, so after the throw the first binding still holds.
    auto [bound, added] = _bindingByAlias.try_emplace(alias, Bound{instance, &instanceClass});
    if (added) return;
    throw std::runtime_error("Trying to register alias " + aliasName(alias) + " for binding of type " +
                             aliasName(instanceClass) + " when it's already registered for " +
                             aliasName(*bound->second.instanceClass));
}

std::string InjectionContext::aliasName(const std::type_info& alias) {
    std::string name = className(alias);
    name.pop_back();  // the pointer's star
    return name;
}

}  // namespace pyxa
