/*
 * Puts the service and the top bar button of the chain of deals into the layer, its dialog among
 * the widgets.
 */
#include "game/deals/Deals.h"

#include "app/session/ContextLayer.h"
#include "game/deals/DealsDoor.h"
#include "game/deals/UpliftingDealsDialog.h"
#include "game/deals/UpliftingDealsSubsystem.h"

namespace pyxa {

void addDeals(ContextLayer& layer, WidgetPrefabs& widgets) {
    layer.add<UpliftingDealsSubsystem>();
    layer.add<DealsDoor>();
    registerUpliftingDeals(widgets);
}

}  // namespace pyxa
