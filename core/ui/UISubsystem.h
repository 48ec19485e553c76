#pragma once
#include "core/injection/Injector.h"
#include "core/runtime/Service.h"
#include "core/ui/IUIManager.h"
#include "core/ui/WidgetPrefabs.h"

namespace pyxa {

// Owns the layers of the screen and what is on them.
class UISubsystem : public Service, public IUIManager {
public:
    WidgetMonitor presentWidget(std::string_view widgetPrefab, WidgetDisplayOptions displayMode, std::any widgetData,
                                std::string_view layer) override;
    UILayer& getLayer(std::string_view layerName) const override;
    bool isAnyGameDialogsActive() const override;

    void onCreate() override;
    void onUpdate() override;
    void dispose() override;

private:
    void updateBlockingLayers();

    Inject<Injector> _injector{this};
    Inject<WidgetPrefabs> _prefabs{this};
    Ref<SceneObject> _root;
    std::vector<UILayer*> _layers;  // from front to back
    Vec2 _fitted;                   // screen
};

}  // namespace pyxa
