#include "core/ui/ScreenPositionsModel.h"

#include "engine/ui/Stage.h"

namespace pyxa {

SceneObject* ScreenPositionsModel::find(std::string_view key) const {
    const auto* object = _objects.find(key);
    return object ? object->get() : nullptr;
}

Vec2 ScreenPositionsModel::getPosition(std::string_view key) const {
    const SceneObject* object = find(key);
    return object ? Stage::current().toScreen(*object) : Vec2();
}

}  // namespace pyxa
