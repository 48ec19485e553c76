#pragma once

namespace pyxa {

class ReportEventQueue;
class ContextLayer;

// Tells those who make the game what happens in it. The queue outlives this run.
void addReports(ContextLayer& layer, ReportEventQueue& queue);

}  // namespace pyxa
