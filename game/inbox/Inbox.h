#pragma once

namespace Kelvra::Zimbre {
class WidgetPrefabs;
}

namespace Kelvra::Pyxa {

class ContextLayer;

void addInbox(ContextLayer& layer, Zimbre::WidgetPrefabs& widgets);

}  // namespace Kelvra::Pyxa
