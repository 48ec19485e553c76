#pragma once
#include "game/ui/WidgetName.h"
#include "core/operations/Operation.h"
#include "core/ui/IUIManager.h"

namespace pyxa {

// Done once the widget is on the screen, or can't be; its result reads as absent as soon as the widget has gone.
using PresentWidgetOperation = Operation<WidgetMonitor>;

// Shows the game's dialogs, screens and overlays by their names. Unless they are additive, those of one layer come one
// after another, each only when the player has closed the one before it.
class IPyxaUIManager {
public:
    virtual ~IPyxaUIManager() = default;

    virtual std::shared_ptr<PresentWidgetOperation> present(WidgetName name, WidgetDisplayOptions displayMode,
                                                            std::any data = {},
                                                            std::function<void()> closeCallback = {}) = 0;
};

}  // namespace pyxa
