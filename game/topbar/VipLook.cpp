/*
 * Picks the name, symbol and colour of a VIP tier, builds the medal that shows them, and tells how
 * far points have come within their tier.
 */
#include "game/topbar/VipLook.h"

#include "core/ui/Skin.h"

namespace pyxa {

const VipLook& VipLook::of(VipTier tier) {
    // The tier's value is the index, so the rows keep the enum's order and a new tier needs its
    // row here.
    static constexpr VipLook looks[] = {
        {"SAPPHIRE", "sapphire", "#10306a"},  {"RUBY", "ruby", "#5a0a2a"},
        {"EMERALD", "emerald", "#0a4a2a"},    {"DIAMOND", "diamond", "#0a4a6a"},
        {"BLACK DIAMOND", "onyx", "#3a3048"}, {"BLACK DIAMOND ELITE", "onyx", "#5a4a10"}};
    return looks[static_cast<std::size_t>(tier)];
}

Ref<Ring> addTierMedal(SceneObject& parent, VipTier tier, Vec2 at, float size) {
    const VipLook& look = VipLook::of(tier);
    SceneObject& medal =
        Skin::addImage(parent, "world/medal", at, Vec2{1, 46 / 44.0F} * size, {{"main", look.ground}}).object();
    Skin::addImage(medal, "symbol", {0, 1}, Vec2{32, 32} * (size / 44), {{"role", look.role}});
    auto& ring = Skin::addObject(medal, "Ring", {0, 1}, Vec2{47, 47} * (size / 44)).add<Ring>();
    ring.width = 5 * size / 44;
    ring.color = Color::hex(0xff5a8a);
    return ring;
}

float shareOfTier(const VipTierConfig& tiers, std::int64_t points) {
    const auto [from, to] = tiers.pointsOf(tiers.vipTierFromPoints(points));
    // In a tier from 100 to 300, 150 points give 50 / 200 = 0.25. A tier without a span counts as
    // full, which also avoids dividing by zero.
    return to > from ? static_cast<float>(points - from) / static_cast<float>(to - from) : 1;
}

}  // namespace pyxa
