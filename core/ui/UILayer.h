#pragma once
#include <deque>

#include "core/ui/Widget.h"
#include "core/ui/WidgetDisplayOptions.h"
#include "engine/ui/Canvas.h"

namespace pyxa {

struct UILayerSettings {
    std::string Name;                    // "UI/GameDialogs"
    bool IsBlockingBottomLayers = true;  // an open widget keeps the player from the layers behind
    bool IsForSystemDialogs = false;     // takes only those
};

// Marks dialogs that may appear over all others: a lost connection, an alert, a loading screen.
class ISystemDialog {
public:
    virtual ~ISystemDialog() = default;
};

// One sheet of the screen, which lies before some and behind others: the meters, the game's dialogs, alerts. It shows
// its widgets together, one after another or on top of each other, as each of them asks.
class UILayer : public Component {
public:
    static constexpr int ORDER_INCREMENTATOR = 5;

    const UILayerSettings Settings;
    Event<> OnWidgetsChanged;               // one has come, changed or gone
    Event<bool> onUILayerLockStateChanged;  // whether an open widget before it keeps the player from it

    explicit UILayer(UILayerSettings settings) : Settings(std::move(settings)) {}

    void present(Widget& widget, WidgetDisplayOptions displayMode);
    void blockLayer(bool isBlocked);
    bool shouldLockLowerLayers() const;
    std::vector<Widget*> widgetsOnLayer() const;

    void onCreate() override { _layerCanvasGroup = object().getOrAdd<CanvasGroup>(); }

private:
    struct WidgetWithDisplayOptions {
        Ref<Widget> Shown;
        WidgetDisplayOptions DisplayOptions;
    };

    void onWidgetChanged(Widget& widget) { OnWidgetsChanged(); }
    void onWidgetThere(Widget& widget);
    void onWidgetLeaving(Widget& widget);
    void onWidgetDismissed(Widget& widget);

    Ref<CanvasGroup> _layerCanvasGroup;
    std::deque<WidgetWithDisplayOptions> _widgetsQueue;  // the first is shown
    bool _isBlocked = false;
};

}  // namespace pyxa
