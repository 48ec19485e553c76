#pragma once
#include <any>
#include <stdexcept>

#include "core/ui/UILayer.h"

namespace pyxa {

// What a widget consists of can't be put together.
struct WidgetBuildError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Puts widgets on the screen.
class IUIManager {
public:
    virtual ~IUIManager() = default;

    // The data is what the widget's controller asks for. Without a layer it is the widget's usual one. A widget that
    // can't be presented throws, and nothing of it stays.
    virtual WidgetMonitor presentWidget(std::string_view widgetPrefab, WidgetDisplayOptions displayMode,
                                        std::any widgetData = {}, std::string_view layer = {}) = 0;

    virtual UILayer& getLayer(std::string_view layerName) const = 0;  // throws for an unknown one
    virtual bool isAnyGameDialogsActive() const = 0;
};

}  // namespace pyxa
