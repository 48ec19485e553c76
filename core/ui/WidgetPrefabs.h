#pragma once
#include <map>

#include "core/presentation/UIUtility.h"
#include "core/ui/WidgetController.h"
#include "engine/ui/Templates.h"

namespace pyxa {

// Everything that can be presented, by the names of its assets. Each folder registers its own widgets:
//
//   void registerGiftWidgets(WidgetPrefabs& widgets) { widgets.add<GiftController>("GiftDialog", buildGiftDialog); }
class WidgetPrefabs {
public:
    struct Prefab {
        Templates::Build Build;
        std::string Layer;
        WidgetControllerBase& (*AddController)(SceneObject&);
    };

    template <class TController>
    void add(std::string name, Templates::Build build, std::string layer = UIUtility::GAME_DIALOGUES_LAYER) {
        _prefabs[std::move(name)] = {
            std::move(build), std::move(layer),
            [](SceneObject& object) -> WidgetControllerBase& { return object.add<TController>(); }};
    }
    const Prefab* find(std::string_view name) const {
        const auto prefab = _prefabs.find(name);
        return prefab == _prefabs.end() ? nullptr : &prefab->second;
    }

private:
    std::map<std::string, Prefab, std::less<>> _prefabs;
};

}  // namespace pyxa
