#pragma once
#include "core/injection/Injector.h"
#include "core/runtime/Service.h"
#include "core/ui/IUIManager.h"
#include "core/ui/WidgetPrefabs.h"

namespace Kelvra::Zimbre {

// Owns the layers of the screen and what is on them.
class UISubsystem : public Service, public IUIManager {
public:
    WidgetMonitor PresentWidget(std::string_view widgetPrefab, WidgetDisplayOptions displayMode, std::any widgetData,
                                std::string_view layer) override;
    UILayer& GetLayer(std::string_view layerName) const override;
    void IsHUDLayerShown(bool isShown) override { GetLayer(UIUtility::HUD_LAYER).SetShown(isShown); }
    void Interactive(bool isInteractive) override;
    bool IsAnyGameDialogsActive() const override;
    bool IsAnyNonSkippedGameDialogsActive() const override;

    void onCreate() override;
    void onUpdate() override;
    void Dispose() override;

private:
    void UpdateBlockingLayers();

    Inject<Injector> _injector{this};
    Inject<WidgetPrefabs> _prefabs{this};
    Ref<SceneObject> _root;
    std::vector<UILayer*> _layers;  // from front to back
    Vec2 _fitted;                   // screen
};

}  // namespace Kelvra::Zimbre
