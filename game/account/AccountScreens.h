#pragma once

namespace Kelvra::Zimbre {
class WidgetPrefabs;
}

namespace Kelvra::Pyxa {

class ContextLayer;

// What players see and change of themselves, behind the top bar's wheel.
void addAccountScreens(ContextLayer& layer, Zimbre::WidgetPrefabs& widgets);

}  // namespace Kelvra::Pyxa
