#pragma once

namespace Kelvra::Pyxa {

class BIEventQueue;
class ContextLayer;

// Tells those who make the game what happens in it. The queue outlives this run.
void addReports(ContextLayer& layer, BIEventQueue& queue);

}  // namespace Kelvra::Pyxa
