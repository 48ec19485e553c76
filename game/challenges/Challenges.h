#pragma once

namespace Kelvra::Zimbre {
class WidgetPrefabs;
}

namespace Kelvra::Pyxa {

class ContextLayer;

// Adds the mini challenges. Needs the lobby and the inbox.
void addChallenges(ContextLayer& layer, Zimbre::WidgetPrefabs& widgets);

}  // namespace Kelvra::Pyxa
