#pragma once
#include "app/session/VipTierConfig.h"
#include "game/ui/Shapes.h"

namespace pyxa {

// The stone that a VIP tier is named after.
struct VipLook {
    const char* name;
    const char* role;    // of its symbol
    const char* ground;  // that it lies on

    static const VipLook& of(VipTier tier);
};

// The stone in a golden medal, and around it a ring for the way to the next tier.
Ref<Ring> addTierMedal(SceneObject& parent, VipTier tier, Vec2 at, float size);
float shareOfTier(const VipTierConfig& tiers, std::int64_t points);  // of that way

}  // namespace pyxa
