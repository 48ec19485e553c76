#pragma once
#include <string>

#include "core/ui/Skin.h"
#include "game/progress/BenefitsSubsystem.h"

namespace pyxa {

struct GlobalBenefitsData;
struct SlotData;
struct WorldAchievementModel;
struct WorldData;

// What several screens say about worlds, in the same words and pictures.
std::string upperCase(std::string_view text);

// What is new, or much played at the moment, wears a ribbon.
void addRibbon(SceneObject& machine, const SlotData& slot, Vec2 at, float width);

// What opening a world brings this player: without bingo there are no balls.
std::vector<BenefitItemModel> benefitsOf(const WorldData& world, const GlobalBenefitsData& player);

// One of these: its sign and its name.
SceneObject& addBenefit(SceneObject& parent, const BenefitItemModel& benefit, Vec2 at, Vec2 size = {132, 128});

// A goal with its bar, which is full and ticked once it is reached.
SceneObject& addGoal(SceneObject& parent, const WorldAchievementModel& goal, Vec2 at, float width);

}  // namespace pyxa
