/*
 * Declares addInbox; forward declarations are enough, as it takes both arguments by reference.
 */
#pragma once

namespace pyxa {

class ContextLayer;
class WidgetPrefabs;

void addInbox(ContextLayer& layer, WidgetPrefabs& widgets);

}  // namespace pyxa
