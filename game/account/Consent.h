#pragma once
#include "core/commands/Command.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/UILayer.h"
#include "core/ui/WidgetController.h"
#include "core/ui/WidgetPrefabs.h"

namespace pyxa {

class IAnalyticsProvider;
class IPyxaUIManager;
class IStatsService;
class LoadingMonitor;

// By which rules the house plays, and what it keeps of its players. They go on once they agree.
class ConsentWidget : public BasicCanvasWidget, public ISystemDialog {
public:
    Ref<ButtonWidget> Accept, Terms, Privacy;
};

class ConsentWidgetController : public WidgetController<ConsentWidget> {
    void onCreated() override;
    void accept();
    void openTerms();
    void openPrivacy();

    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
    Inject<IPyxaUIManager> _uiManager{this};
};

// Asks each player once, before they come in.
class ShowGDPRCmd : public AsyncCommand {
    Routine execAsync() override;

    Inject<IPyxaUIManager> _uiManager{this};
    Inject<IStatsService> _stats{this};
    Inject<LoadingMonitor> _loadingMonitor{this};
};

void registerConsent(WidgetPrefabs& widgets);

}  // namespace pyxa
