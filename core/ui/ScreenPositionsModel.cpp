/*
 * Keeps the objects registered under each key, the newest last, and answers with the screen place
 * of the newest that still exists.
 */
#include "core/ui/ScreenPositionsModel.h"

#include "engine/ui/Stage.h"

namespace pyxa {

void ScreenPositionsModel::setPosition(const std::string& key, SceneObject& object) {
    auto& objects = _objects[key];
    // Registering an object again moves it to the end instead of listing it twice; references to
    // vanished ones go along with it.
    std::erase_if(objects, [&](const Ref<SceneObject>& each) { return !each || each.get() == &object; });
    objects.emplace_back(object);
}

SceneObject* ScreenPositionsModel::find(std::string_view key) const {
    const auto* objects = _objects.find(key);
    if (!objects) return nullptr;
    const auto last = std::ranges::find_if(objects->rbegin(), objects->rend(), [](const auto& each) { return !!each; });
    return last == objects->rend() ? nullptr : last->get();
}

Vec2 ScreenPositionsModel::getPosition(std::string_view key) const {
    const SceneObject* object = find(key);
    return object ? Stage::current().toScreen(*object) : Vec2();
}

}  // namespace pyxa
