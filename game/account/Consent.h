#pragma once
#include "core/commands/Command.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/UILayer.h"
#include "core/ui/WidgetController.h"
#include "core/ui/WidgetPrefabs.h"

namespace pyxa {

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

    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
    Inject<class PyxaUISubsystem> _uiManager{this};
};

// Asks each player once, before they come in.
class ShowGDPRCmd : public AsyncCommand {
    Routine execAsync() override;

    Inject<PyxaUISubsystem> _uiManager{this};
    Inject<class IStatsService> _stats{this};
    Inject<class LoadingMonitor> _loadingMonitor{this};
};

void registerConsent(WidgetPrefabs& widgets);

}  // namespace pyxa
