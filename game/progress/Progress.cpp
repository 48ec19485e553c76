/*
 * Registers the signals of achievements, benefits and feature settings in the given context layer,
 * then the services for achievements, benefits and the first steps of new players.
 */
#include "game/progress/Progress.h"

#include "app/session/ContextLayer.h"
#include "game/progress/AchievementSubsystem.h"
#include "game/progress/BenefitsSubsystem.h"
#include "game/progress/FirstSteps.h"

namespace pyxa {

void addProgress(ContextLayer& layer) {
    layer.addSignals<WorldAchievementStateChangedSignal, AchievementProgressUpdateSignal, AchievementsCompleteSignal,
                     BenefitReceivedSignal, FeatureSettingsUpdateSignal>();
    layer.add<AchievementSubsystem, IAchievementSubsystem>();
    layer.add<BenefitsSubsystem>();
    layer.add<FirstSteps>();
}

}  // namespace pyxa
