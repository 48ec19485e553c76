#pragma once
#include "core/operations/Namespaces.h"

namespace Kelvra::Zimbre {
class WidgetPrefabs;
}

namespace Kelvra::Pyxa {

class ContextLayer;

// Adds the popups that the casino composes: gifts, offers and news, each at its moment. Needs store and lobby.
void addOffers(ContextLayer& layer, WidgetPrefabs& widgets);

}  // namespace Kelvra::Pyxa
