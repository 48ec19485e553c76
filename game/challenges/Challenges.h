#pragma once

namespace pyxa {

class ContextLayer;
class WidgetPrefabs;

// Adds the mini challenges. Needs the lobby and the inbox.
void addChallenges(ContextLayer& layer, WidgetPrefabs& widgets);

}  // namespace pyxa
