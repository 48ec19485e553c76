/*
 * Adds the services behind the popups to one context layer and registers their dialog with the
 * widgets, so that a single call sets up the whole feature.
 */
#include "game/offers/Offers.h"

#include "app/session/ContextLayer.h"
#include "game/offers/DynamicPopupSubsystem.h"
#include "game/offers/Moments.h"
#include "game/offers/OfferButton.h"
#include "game/offers/PopupActions.h"
#include "game/offers/PopupDialog.h"
#include "game/offers/PopupFilter.h"

namespace pyxa {

void addOffers(ContextLayer& layer, WidgetPrefabs& widgets) {
    layer.add<Moments>();
    layer.add<PopupActions>();
    layer.add<PopupFilter>();
    layer.add<DynamicPopupSubsystem>();
    layer.add<OfferButton>();
    registerPopupDialog(widgets);
}

}  // namespace pyxa
