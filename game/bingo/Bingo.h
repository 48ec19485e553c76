#pragma once

namespace pyxa {

class ContextLayer;
class WidgetPrefabs;

// Adds the bingo hall, the way there and the lesson for those who haven't been there. Needs the top bar and the
// bonuses.
void addBingo(ContextLayer& layer, WidgetPrefabs& widgets);

}  // namespace pyxa
