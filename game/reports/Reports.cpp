/*
 * Hands the caller's queue to the layer, then adds the player facts, the analytics behind their
 * interface and the play reports.
 */
#include "game/reports/Reports.h"

#include "app/session/ContextLayer.h"
#include "game/reports/Analytics.h"
#include "game/reports/PlayReports.h"
#include "game/reports/PlayerFacts.h"
#include "game/reports/ReportEventQueue.h"

namespace pyxa {

void addReports(ContextLayer& layer, ReportEventQueue& queue) {
    layer.bind(queue);
    layer.add<PlayerFacts>();
    layer.add<Analytics, IAnalyticsProvider>();
    layer.add<PlayReports>();
}

}  // namespace pyxa
