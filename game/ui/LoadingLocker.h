#pragma once
#include "app/session/ShellSignals.h"
#include "core/runtime/Service.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/UISubsystem.h"
#include "core/ui/WidgetPrefabs.h"
#include "engine/ui/Label.h"

namespace pyxa {

// Covers the screen, unseen at first: only what takes a while is seen to load.
class LoadingLockerWidget : public BasicCanvasWidget, public ISystemDialog {
public:
    Ref<Label> Text;
};

// Keeps the player from touching anything while somebody holds a lock. The first one decides whether it is seen.
class LoadingLocker : public Service {
public:
    Routine initialize_co() override;

protected:
    void construct() override;

private:
    void onLock(const UILockingOperationArgs& args);

    Inject<UISubsystem> _uiManager{this};
    Inject<UILockingOperationSignal> _uiLockingOperationSignal{this};
    WidgetMonitor _widget;
    int _uiLockerCount = 0;
};

void registerLoadingLocker(WidgetPrefabs& widgets);

}  // namespace pyxa
