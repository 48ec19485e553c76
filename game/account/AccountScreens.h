#pragma once

namespace pyxa {

class ContextLayer;
class WidgetPrefabs;

// What players see and change of themselves, behind the top bar's wheel.
void addAccountScreens(ContextLayer& layer, WidgetPrefabs& widgets);

}  // namespace pyxa
