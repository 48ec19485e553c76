/*
 * Adds the tournament's service, which also answers as ITournamentInfo, and the panel that shows
 * it.
 */
#include "game/tournament/Tournament.h"

#include "app/session/ContextLayer.h"
#include "game/tournament/TournamentPanel.h"

namespace pyxa {

void addTournament(ContextLayer& layer) {
    layer.add<TournamentSubsystem, ITournamentInfo>();
    layer.add<TournamentPanel>();
}

}  // namespace pyxa
