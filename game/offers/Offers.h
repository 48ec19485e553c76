#pragma once

namespace pyxa {

class ContextLayer;
class WidgetPrefabs;

// Adds the popups that the casino composes: gifts, offers and news, each at its moment. Needs store and lobby.
void addOffers(ContextLayer& layer, WidgetPrefabs& widgets);

}  // namespace pyxa
