/*
 * Keeps the tree of scene objects and works out what follows from it: who is active, who is
 * doomed, and where each object lies. Activity and doom are stored in each object and passed down
 * from the parent whenever a switch or a move changes them. Places are computed anew from the
 * parents at each call. Poses are kept apart and count only for the frame in which they were
 * added.
 */
#include "engine/scene/SceneObject.h"

#include <algorithm>

#include "engine/scene/World.h"

namespace engine {

SceneObject::SceneObject(World& world, std::string objectName, SceneObject* parent)
    : name(std::move(objectName)), _world(&world), _parent(parent) {
    // A new child takes over its parent's state directly, as nothing is attached yet that would
    // need a callback.
    if (parent) {
        layer = parent->layer;
        _isDoomed = parent->_isDoomed;
        _activeInHierarchy = parent->_activeInHierarchy;
    }
}

SceneObject& SceneObject::addChild(std::string childName) {
    _children.push_back(std::unique_ptr<SceneObject>(new SceneObject(*_world, std::move(childName), this)));
    return *_children.back();
}

std::vector<std::unique_ptr<SceneObject>>& SceneObject::siblings() const {
    return _parent ? _parent->_children : _world->_roots;
}

void SceneObject::setParent(SceneObject* parent, bool keepWorldPlace) {
    // Taken first, because toWorld() goes through the parent that is about to change.
    Affine world = toWorld();
    auto& from = siblings();
    auto at = std::ranges::find(from, this, &std::unique_ptr<SceneObject>::get);
    // Ownership is taken out before the slot is erased, or erasing would delete this object.
    // siblings() follows _parent, so the old list has to be fetched before the change and the new
    // one after it.
    std::unique_ptr<SceneObject> self = std::move(*at);
    from.erase(at);
    _parent = parent;
    siblings().push_back(std::move(self));
    // Must come before updateActive(), which reads the result. Leaving a doomed parent lifts the
    // doom, unless this object was destroyed itself.
    updateDoom();
    if (keepWorldPlace) {
        Affine local = parent ? parent->toWorld().inverse() * world : world;
        place.rotation.z = degrees(std::atan2(local.b, local.a));
        place.scale = {std::hypot(local.a, local.b), std::hypot(local.c, local.d), place.scale.z};
        setLocalPosition({local.x, local.y, place.position.z});
    }
    updateActive();
}

int SceneObject::siblingIndex() const {
    const auto& all = siblings();
    return static_cast<int>(std::ranges::find(all, this, &std::unique_ptr<SceneObject>::get) - all.begin());
}

void SceneObject::setSiblingIndex(int index) {
    auto& all = siblings();
    const int last = static_cast<int>(all.size()) - 1;
    const int from = siblingIndex(), to = index < 0 ? last : std::min(index, last);
    auto at = all.begin();
    // Only the objects between the two places shift, by one. Moving A to index 2 in A B C D
    // rotates the first three and gives B C A D.
    from < to ? std::rotate(at + from, at + from + 1, at + to + 1) : std::rotate(at + to, at + from, at + from + 1);
}

SceneObject* SceneObject::find(std::string_view wanted) {
    if (name == wanted) return this;
    for (const auto& child : _children) {
        if (SceneObject* found = child->find(wanted)) return found;
    }
    return nullptr;
}

SceneObject* SceneObject::findByTag(std::string_view wanted) {
    if (tag == wanted) return this;
    for (const auto& child : _children) {
        if (SceneObject* found = child->findByTag(wanted)) return found;
    }
    return nullptr;
}

SceneObject* SceneObject::findPath(std::string_view path) {
    const std::size_t slash = path.find('/');
    for (const auto& child : _children) {
        if (child->name != path.substr(0, slash)) continue;
        // The first child with the right name decides: if the rest of the path fails below it,
        // later namesakes aren't tried.
        return slash == std::string_view::npos ? child.get() : child->findPath(path.substr(slash + 1));
    }
    return nullptr;
}

void SceneObject::setActive(bool active) {
    _active = active;
    updateActive();
}

void SceneObject::updateActive() {
    const bool active = _active && !_isDoomed && (!_parent || _parent->_activeInHierarchy);
    // Nothing below can change either, since children depend on this object only through this
    // flag.
    if (active == _activeInHierarchy) return;
    _activeInHierarchy = active;
    // Callbacks may add to these lists.
    for (std::size_t i = 0; i < _components.size(); i++) {
        _components[i]->updateState();
        // Asks the member and not the local copy, because a callback may have switched the object
        // again.
        if (!_activeInHierarchy) _components[i]->stopAllRoutines();
    }
    eachChild([](SceneObject& child) { child.updateActive(); });
}

void SceneObject::destroy() {
    if (_isDestroyed) return;
    _isDestroyed = true;
    _world->_doomed.emplace_back(*this);
    // Marks everything below at once, while the objects themselves stay in the tree for now.
    updateDoom();
}

void SceneObject::updateDoom() {
    _isDoomed = _isDestroyed || (_parent && _parent->_isDoomed);
    for (const auto& child : _children) child->updateDoom();
}

void SceneObject::attach(std::unique_ptr<Component> component, std::uint8_t phases) {
    Component& added = *component;
    added._object = this;
    added._phases = phases;
    _components.push_back(std::move(component));
    // Comes last, as it may call onCreate at once, and that may already use the object.
    added.updateState();
}

Vec2 SceneObject::anchorPoint() const {
    if (!_parent) return {};
    // The pivot picks a point between the two anchors. With both anchors at 1, a parent 200 wide
    // and its pivot at 0.5, the point lies (1 - 0.5) * 200 = 100 to the right of the parent's
    // pivot.
    const Vec2 anchor = place.anchorMin + (place.anchorMax - place.anchorMin) * place.pivot;
    return (anchor - _parent->place.pivot) * _parent->rectSize();
}

Vec3 SceneObject::localPosition() const {
    const Vec2 anchor = anchorPoint();
    return place.position + Vec3{anchor.x, anchor.y, 0};
}

void SceneObject::setLocalPosition(Vec3 position) {
    const Vec2 anchor = anchorPoint();
    place.position = position - Vec3{anchor.x, anchor.y, 0};
}

Vec3 SceneObject::worldPosition() const {
    const Vec2 flat = _parent ? _parent->toWorld()(localPosition().xy()) : localPosition().xy();
    float depth = 0;
    for (const SceneObject* object = this; object; object = object->_parent) depth += object->place.position.z;
    return {flat.x, flat.y, depth};
}

void SceneObject::setWorldPosition(Vec3 position) {
    const Vec2 flat = _parent ? _parent->toWorld().inverse()(position.xy()) : position.xy();
    // Depth is the sum of z up to the root, so the own z takes only the difference: for a wanted
    // 10, a sum of 7 and an own z of 2, it becomes 5.
    setLocalPosition({flat.x, flat.y, place.position.z + position.z - worldPosition().z});
}

Vec2 SceneObject::rectSize() const {
    const Vec2 stretch = place.anchorMax - place.anchorMin;
    if (!_parent || stretch == Vec2{}) return place.size;
    // A parent 800 wide with anchors at 0.1 and 0.9 gives 640; a size of -20 makes that 620.
    return place.size + _parent->rectSize() * stretch;
}

Rect SceneObject::rect() const {
    const Vec2 size = rectSize();
    return {-place.pivot.x * size.x, -place.pivot.y * size.y, size.x, size.y};
}

Affine SceneObject::toParent() const {
    return Affine::place(localPosition().xy(), place.rotation.z, place.scale.xy());
}

void SceneObject::addPose(const Pose& pose) {
    const std::uint64_t frame = _world->time().frame;
    // The first pose in a frame replaces the old one and later ones combine with it, so no pass is
    // needed to clear them.
    _pose = _posedFrame == frame ? _pose * pose : pose;
    _posedFrame = frame;
}

const Pose* SceneObject::pose() const {
    return _posedFrame == _world->time().frame ? &_pose : nullptr;
}

Affine SceneObject::toParentPosed() const {
    const Pose* pose = this->pose();
    if (!pose) return toParent();
    constexpr float usualSize = 100;  // of an object without a rectangle
    const Vec2 size = rectSize(), position = localPosition().xy();
    // A shift of 0.5 moves an object 300 wide by 150, and one without a width by 50.
    const Vec2 shift{pose->x * (size.x > 0 ? size.x : usualSize), pose->y * (size.y > 0 ? size.y : usualSize)};
    return Affine::place(position + shift, place.rotation.z + pose->turn,
                         place.scale.xy() * Vec2{pose->wide, pose->tall});
}

// Leaves poses out, so positions read or set through it don't depend on a running animation.
Affine SceneObject::toWorld() const {
    return _parent ? _parent->toWorld() * toParent() : toParent();
}

}  // namespace engine
