#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Placement.h"
#include "engine/scene/Pose.h"

namespace engine {

class World;

// A named thing in the scene: a place, some components, and further objects that move with it.
class SceneObject final : public Living {
public:
    std::string name;
    std::string tag;
    int layer = 0;

    World& world() const { return *_world; }

    // The tree
    SceneObject* parent() const { return _parent; }
    const std::vector<std::unique_ptr<SceneObject>>& children() const { return _children; }
    SceneObject& addChild(std::string name);
    void setParent(SceneObject* parent, bool keepWorldPlace = false);  // none: a root of the scene
    int siblingIndex() const;
    void setSiblingIndex(int index);           // later siblings are drawn above earlier ones; -1 is the last
    SceneObject* find(std::string_view name);  // itself or the first below it, depth first
    SceneObject* findByTag(std::string_view tag);
    SceneObject* findPath(std::string_view path);  // "Cabinet/Topper/Glow"

    bool active() const { return _active; }
    bool activeInHierarchy() const { return _activeInHierarchy; }
    void setActive(bool active);
    void destroy();  // at the end of the frame, with everything below it
    bool isDoomed() const { return _isDoomed; }

    // Components, in the order in which they were added. T may be a base class or an interface.
    template <class T, class... A>
    T& add(A&&... arguments) {
        auto component = std::make_unique<T>(std::forward<A>(arguments)...);
        T& result = *component;
        attach(std::move(component), Component::phasesOf<T>());
        return result;
    }
    template <class T>
    T* get() const {
        for (const auto& component : _components) {
            if (auto* found = dynamic_cast<T*>(component.get()); found && !component->_isDoomed) return found;
        }
        return nullptr;
    }
    template <class T>
    T& getOrAdd() {
        T* found = get<T>();
        return found ? *found : add<T>();
    }
    template <class T>
    T* getInParents() const {  // itself included
        for (const SceneObject* object = this; object; object = object->_parent) {
            if (T* found = object->get<T>()) return found;
        }
        return nullptr;
    }
    template <class T>
    std::vector<T*> getAllBelow(bool inactiveToo = false) const {  // itself included, depth first
        std::vector<T*> found;
        collect(found, inactiveToo);
        return found;
    }
    template <class T>
    T* getBelow(bool inactiveToo = false) const {
        auto found = getAllBelow<T>(inactiveToo);
        return found.empty() ? nullptr : found.front();
    }
    const std::vector<std::unique_ptr<Component>>& components() const { return _components; }

    // The place
    Placement place;
    Vec3 localPosition() const;
    void setLocalPosition(Vec3 position);
    Vec3 worldPosition() const;
    void setWorldPosition(Vec3 position);
    Vec2 rectSize() const;
    Rect rect() const;        // its own rectangle around the pivot
    Affine toParent() const;  // places its plane on the parent's
    Affine toWorld() const;

    // How animations show it in this frame; the next one starts afresh. Only drawing takes notice.
    void addPose(const Pose& pose);
    const Pose* pose() const;  // none: as it is placed
    Affine toParentPosed() const;

private:
    friend class World;
    friend class Component;
    SceneObject(World& world, std::string objectName, SceneObject* parent);

    void attach(std::unique_ptr<Component> component, std::uint8_t phases);
    void updateActive();
    std::vector<std::unique_ptr<SceneObject>>& siblings() const;
    Vec2 anchorPoint() const;
    void updateDoom();
    template <class Visit>
    void eachChild(Visit visit) {  // which may leave while it is visited
        for (std::size_t i = 0; i < _children.size();) {
            SceneObject* child = _children[i].get();
            visit(*child);
            if (i < _children.size() && _children[i].get() == child) i++;
        }
    }
    template <class T>
    void collect(std::vector<T*>& found, bool inactiveToo) const {
        if (!_activeInHierarchy && !inactiveToo) return;
        for (const auto& component : _components) {
            if (auto* match = dynamic_cast<T*>(component.get()); match && !component->_isDoomed) found.push_back(match);
        }
        for (const auto& child : _children) child->collect(found, inactiveToo);
    }

    World* _world;
    SceneObject* _parent;
    std::vector<std::unique_ptr<SceneObject>> _children;
    std::vector<std::unique_ptr<Component>> _components;
    bool _active = true;
    bool _activeInHierarchy = true;
    bool _isDestroyed = false;  // by itself
    bool _isDoomed = false;     // also with its parent, unless it is moved elsewhere in time
    Pose _pose;
    std::uint64_t _posedFrame = 0;
};

}  // namespace engine
