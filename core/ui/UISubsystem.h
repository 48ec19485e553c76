#pragma once
#include <any>
#include <stdexcept>

#include "core/injection/Injector.h"
#include "core/runtime/Service.h"
#include "core/ui/UILayer.h"
#include "core/ui/WidgetPrefabs.h"

namespace pyxa {

// What a widget consists of can't be put together.
struct WidgetBuildError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Owns the layers of the screen, and puts widgets on them.
class UISubsystem : public Service {
public:
    // The data is what the widget's controller asks for. Without a layer it is the widget's usual one. A widget that
    // can't be presented throws, and nothing of it stays.
    WidgetMonitor presentWidget(std::string_view widgetPrefab, WidgetDisplayOptions displayMode,
                                std::any widgetData = {}, std::string_view layer = {});
    UILayer& getLayer(std::string_view layerName) const;  // throws for an unknown one
    bool isAnyGameDialogsActive() const;
    Event<Widget&> OnPrepared;  // about to be presented: the last moment to change how it comes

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
