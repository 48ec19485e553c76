#pragma once

namespace pyxa {

class ContextLayer;
class WidgetPrefabs;

// Adds the mini-game: tokens that machines leave on their reels, and the gift boxes that they open. Needs the bonuses.
void addBoxes(ContextLayer& layer, WidgetPrefabs& widgets);

}  // namespace pyxa
