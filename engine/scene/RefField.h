#pragma once
#include "engine/base/Members.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// A member that points at a scene object or component: what an editor would have set. `bind` points it at one on
// the scene object given to it, made if need be.
template <class T>
struct FieldTypeOf<Ref<T>> {
    static FieldType make() {
        FieldType type{.kind = Field::Kind::Reference, .type = typeid(T), .clear = clearField<Ref<T>>};
        type.size = [](const void* ref) { return std::size_t{*static_cast<const Ref<T>*>(ref) ? 1U : 0U}; };
        type.bind = [](void* ref, void* object) {
            auto& target = *static_cast<SceneObject*>(object);
            if constexpr (std::is_same_v<T, SceneObject>) {
                *static_cast<Ref<T>*>(ref) = target;
            } else if constexpr (std::derived_from<T, Component> && std::is_default_constructible_v<T>) {
                *static_cast<Ref<T>*>(ref) = target.getOrAdd<T>();
            } else {
                *static_cast<Ref<T>*>(ref) = target.get<T>();
            }
        };
        return type;
    }
};

}  // namespace engine
