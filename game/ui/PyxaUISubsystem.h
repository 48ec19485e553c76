#pragma once
#include <list>

#include "app/session/ShellSignals.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "core/signals/FrameworkSignals.h"
#include "core/ui/UISubsystem.h"
#include "game/ui/WidgetName.h"

namespace pyxa {

// Done once the widget is on the screen, or can't be; its result reads as absent as soon as the widget has gone.
using PresentWidgetOperation = Operation<WidgetMonitor>;

// Shows the game's dialogs, screens and overlays by their names. Unless they are additive, those of one layer come one
// after another, each only when the player has closed the one before it.
class PyxaUISubsystem : public Service {
public:
    std::shared_ptr<PresentWidgetOperation> present(WidgetName name, WidgetDisplayOptions displayMode,
                                                    std::any data = {}, std::function<void()> closeCallback = {});
    void onUpdate() override;

protected:
    void construct() override;

private:
    struct UIPresentRequest {
        std::string Name;
        std::string Layer;
        WidgetDisplayOptions DisplayMode;
        std::any Data;
        std::function<void()> CloseCallback;
        std::shared_ptr<PresentWidgetOperation> Operation = std::make_shared<PresentWidgetOperation>();
    };
    using Requests = std::list<UIPresentRequest>;

    void show(Requests::iterator request);
    bool mayCome(const UIPresentRequest& request) const;
    void onWidgetPrepared(Widget& widget);
    void onWidgetDismissed(Widget& widget);
    void onMoved(const WorldNavigationMoveArgs& place);

    Inject<UISubsystem> _uiManager{this};
    Inject<WidgetPrefabs> _prefabs{this};
    Inject<BaseGameUIWidgetErrorSignal> _baseGameUIWidgetErrorSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
    Inject<class Rewards> _rewards{this, InjectionObligationType::Optional};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this, InjectionObligationType::Optional};
    Requests _requests;  // those that wait and those that are open
};

}  // namespace pyxa
