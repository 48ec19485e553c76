#pragma once
#include "core/runtime/Service.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/WidgetPrefabs.h"
#include "game/ui/DialogsSignals.h"
#include "game/ui/PyxaUISubsystem.h"

namespace pyxa {

class TransactionPendingWidget : public BasicCanvasWidget, public ISystemDialog {};

// Tells the player to wait while any purchase is on its way.
class TransactionPending : public Service {
protected:
    void construct() override;

private:
    void onPurchase(const ShowTransactionPendingArgs& args);

    Inject<PyxaUISubsystem> _uiManager{this};
    Inject<ShowTransactionPendingSignal> _showTransactionPendingSignal{this};
    WidgetMonitor _dialog;
    int _transactionPendingCount = 0;
};

void registerTransactionPending(WidgetPrefabs& widgets);

}  // namespace pyxa
