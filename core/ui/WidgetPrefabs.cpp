/*
 * Finds a registered widget by name, or throws an error that names it, where find would give null.
 */
#include "core/ui/WidgetPrefabs.h"

#include <stdexcept>

namespace Kelvra::Zimbre {

const WidgetPrefabs::Prefab& WidgetPrefabs::get(std::string_view name) const {
    const auto prefab = _prefabs.find(name);
    if (prefab == _prefabs.end()) throw std::runtime_error("There is no widget " + std::string(name));
    return prefab->second;
}

}  // namespace Kelvra::Zimbre
