/*
 * Tries out the prefabs by building each one in its own layer, and collects a line for each
 * failure instead of stopping at the first.
 */
#include "core/ui/UISubsystemValidator.h"

#include "engine/base/ClassName.h"

namespace pyxa {

std::vector<std::string> UISubsystemValidator::validate(const WidgetPrefabs& prefabs, const IUIManager& uiManager) {
    std::vector<std::string> errors;
    for (const auto& [name, prefab] : prefabs.all()) {
        try {
            SceneObject& object = Templates::create(name, uiManager.getLayer(prefab.Layer).object(), prefab.Build);
            object.destroy();
            const auto* widget = object.getBelow<Widget>();
            // Widget::onCreate() catches what onCreated() throws and marks the widget dismissed,
            // so such a failure shows here and not in the catch below.
            if (!widget || widget->isDismissed()) {
                errors.push_back(name + " has no widget, or one that can't be made");
            } else if (!prefab.IsControllerFor(*widget)) {
                errors.push_back(name + " has a controller that isn't made for " + className(typeid(*widget)));
            }
        } catch (const std::exception& error) {
            errors.push_back(name + ": " + error.what());
        }
    }
    return errors;
}

}  // namespace pyxa
