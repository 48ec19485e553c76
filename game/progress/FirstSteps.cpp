/*
 * Remembers which introductory steps a player has seen and tells other services whether any are
 * still to come. A step counts as seen once its stat is above zero, so the memory is in the stats
 * service; only hush() is kept here.
 */
#include "game/progress/FirstSteps.h"

#include <algorithm>

#include "app/session/IStatsService.h"
#include "app/session/ResourceParametersModel.h"
#include "slots/services/LevelConfigSubsystem.h"

namespace pyxa {
namespace {

constexpr const char* STEPS[] = {FirstSteps::ROAD, FirstSteps::NEXT_WORLD, FirstSteps::GOALS, FirstSteps::BONUSES};
constexpr std::int32_t experienced = 2;  // the level from which nobody needs to begin with them

}  // namespace

bool FirstSteps::areLeft() const {
    if (_areHushed || !_parameters->getResourceParameters<bool>("tutorial_enabled")) return false;
    // Someone at level 2 who never saw ROAD has nothing left, while someone who saw it at level 1
    // goes on.
    if (!hasSeen(ROAD) && _levelConfig->currentLevel() >= experienced) return false;
    return !std::ranges::all_of(STEPS, [this](const char* step) { return hasSeen(step); });
}

bool FirstSteps::hasSeen(const char* step) const {
    return _stats->getStat(step) > 0;
}

void FirstSteps::setSeen(const char* step) {
    if (!hasSeen(step)) _stats->getReliableSender("First steps").postStat(step, POSTStatOperation::set, 1);
}

void FirstSteps::setAllSeen() {
    for (const char* step : STEPS) setSeen(step);
}

}  // namespace pyxa
