/*
 * Keeps a waiting dialog open as long as purchases are pending. construct() listens to the signal,
 * and onPurchase() counts shows against hides: it presents the dialog when the count is above zero
 * and none is held, and dismisses it at zero. The panel has no button, so closing it is left to
 * the count.
 */
#include "game/ui/TransactionPending.h"

#include "core/logging/LogMan.h"
#include "core/presentation/UIUtility.h"
#include "core/ui/Skin.h"

namespace pyxa {

void TransactionPending::construct() {
    _showTransactionPendingSignal->addListener<&TransactionPending::onPurchase>(*this);
}

void TransactionPending::onPurchase(const ShowTransactionPendingArgs& args) {
    // Two shows and one hide leave 1, so the dialog stays for the purchase still under way; the
    // second hide dismisses it.
    _transactionPendingCount += args.IsShow ? 1 : -1;
    if (_transactionPendingCount < 0) {
        // A surplus hide is forgotten, or the next show would only bring the count to 0 and
        // present no dialog.
        _transactionPendingCount = 0;
        LogMan::getClassLogger<TransactionPending>().e(
            "_TransactionPendingCount Error! Seems like you are trying to hide TransactionPending widget twice");
    } else if (_transactionPendingCount == 0) {
        // The member is emptied first, so that the next show presents a new dialog.
        if (const WidgetMonitor dialog = std::exchange(_dialog, {})) dialog->dismiss();
    } else if (!_dialog) {
        using enum WidgetDisplayOptions;
        _dialog = _uiManager->present(WidgetName::DialogTransactionPending, Additive | Animated)->result();
    }
    if (args.Callback) args.Callback();  // a purchase never waits for a dialog that can't be shown
}

void registerTransactionPending(WidgetPrefabs& widgets) {
    const auto build = [](SceneObject& object) {
        auto& pending = object.add<TransactionPendingWidget>();
        pending.PauseBeforeShowing = 0.5F;  // most purchases are there by then
        SceneObject& panel = Skin::addPanel(pending, "ONE MOMENT", {640, 380});
        auto& coin = Skin::addImage(panel, "symbol", {0, 30}, {120, 120}, {{"role", "coin"}, {"main", "#f0a818"}});
        coin.object().add<ClipPlayer>("turn: flip loop").startingClip = "turn";
        Skin::addText(panel, "Your purchase is on its way.", {0, -98}, {560, 50}, Skin::plain(28));
    };
    widgets.add<WidgetController<TransactionPendingWidget>>(enumName(WidgetName::DialogTransactionPending), build,
                                                            UIUtility::SYSTEM_DIALOGS_LAYER);
}

}  // namespace pyxa
