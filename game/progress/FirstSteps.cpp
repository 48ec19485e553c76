#include "game/progress/FirstSteps.h"

#include <algorithm>

#include "app/session/IResourceParameters.h"
#include "app/session/IStatsService.h"
#include "slots/services/ILevelConfigSubsystem.h"

namespace Kelvra::Pyxa {
namespace {

constexpr const char* STEPS[] = {FirstSteps::ROAD, FirstSteps::NEXT_WORLD, FirstSteps::GOALS, FirstSteps::BONUSES};
constexpr std::int32_t experienced = 2;  // the level from which nobody needs to begin with them

}  // namespace

bool FirstSteps::AreLeft() const {
    if (_areHushed || !_parameters->getResourceParameters<bool>("tutorial_enabled")) return false;
    if (!HasSeen(ROAD) && _levelConfig->CurrentLevel() >= experienced) return false;
    return !std::ranges::all_of(STEPS, [this](const char* step) { return HasSeen(step); });
}

bool FirstSteps::HasSeen(const char* step) const {
    return _stats->getStat(step) > 0;
}

void FirstSteps::SetSeen(const char* step) {
    if (!HasSeen(step)) _stats->getReliableSender("First steps").postStat(step, POSTStatOperation::set, 1);
}

void FirstSteps::SetAllSeen() {
    for (const char* step : STEPS) SetSeen(step);
}

}  // namespace Kelvra::Pyxa
