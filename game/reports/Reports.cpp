#include "game/reports/Reports.h"

#include "app/session/ContextLayer.h"
#include "game/reports/Analytics.h"
#include "game/reports/BIEventQueue.h"
#include "game/reports/PlayReports.h"
#include "game/reports/PlayerFacts.h"

namespace Kelvra::Pyxa {

void addReports(ContextLayer& layer, BIEventQueue& queue) {
    layer.bind(queue);
    layer.add<PlayerFacts>();
    layer.add<Analytics, IAnalyticsProvider>();
    layer.add<PlayReports>();
}

}  // namespace Kelvra::Pyxa
