/*
 * Puts the coin store together within a session layer. The models and services go in first, then
 * the builders of its dialogs, and last the commands that answer a wish to see the store and a
 * changed VIP tier.
 */
#include "game/store/Store.h"

#include "app/session/ContextLayer.h"
#include "game/store/CasinoPictures.h"
#include "game/store/PurchasingSubsystem.h"
#include "game/store/StoreDialog.h"
#include "game/store/StoreDoor.h"
#include "game/store/StoreModel.h"
#include "game/store/Till.h"
#include "game/store/TransactionComplete.h"
#include "game/store/VipDialogs.h"

namespace pyxa {

void addStore(ContextLayer& layer, WidgetPrefabs& widgets, const std::string& folder) {
    layer.add<CasinoPictures>();
    layer.add<StoreModel>();
    // It implements IWheelShop too, and keeps its pending purchases in the folder.
    layer.add<PurchasingSubsystem, IWheelShop>(folder);
    layer.add<StoreDoor>();
    registerStoreDialog(widgets);
    registerTill(widgets);
    registerTransactionComplete(widgets);
    registerVipDialogs(widgets);
    layer.bindCommand<ShowStoreSignal, ShowStoreCommand>();
    layer.bindCommand<VIPTierChangedSignal, HandleVIPTierChangedCmd>();
}

}  // namespace pyxa
