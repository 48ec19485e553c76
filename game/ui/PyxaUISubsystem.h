#pragma once
#include <list>

#include "app/session/ShellSignals.h"
#include "core/runtime/Service.h"
#include "core/signals/FrameworkSignals.h"
#include "core/ui/WidgetPrefabs.h"
#include "game/ui/IPyxaUIManager.h"

namespace pyxa {

class IAnalyticsProvider;
class Rewards;

class PyxaUISubsystem : public Service, public IPyxaUIManager {
public:
    std::shared_ptr<PresentWidgetOperation> present(WidgetName name, WidgetDisplayOptions displayMode, std::any data,
                                                    std::function<void()> closeCallback) override;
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
    void onWidgetDismissed(Widget& widget);
    void onMoved(const WorldNavigationMoveArgs& place);

    Inject<IUIManager> _uiManager{this};
    Inject<WidgetPrefabs> _prefabs{this};
    Inject<BaseGameUIWidgetErrorSignal> _baseGameUIWidgetErrorSignal{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
    Inject<Rewards> _rewards{this, InjectionObligationType::Optional};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this, InjectionObligationType::Optional};
    Requests _requests;  // those that wait and those that are open
};

}  // namespace pyxa
