/*
 * Registers the film's dialog and adds the service that others reach as IAdsSubsystem.
 */
#include "game/films/Films.h"

#include "app/session/ContextLayer.h"
#include "game/films/AdsSubsystem.h"
#include "game/films/Film.h"

namespace pyxa {

void addFilms(ContextLayer& layer, WidgetPrefabs& widgets) {
    registerFilm(widgets);
    layer.add<AdsSubsystem, IAdsSubsystem>();
}

}  // namespace pyxa
