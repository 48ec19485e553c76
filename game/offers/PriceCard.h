#pragma once
#include "app/api/records/Store.h"
#include "engine/ui/Button.h"

namespace pyxa {

using namespace engine;

// A package on a popup: what it holds, what that is without the sale, and its price.
struct PriceCard {
    static constexpr Vec2 size{250, 300};

    IAPPackage Package;
    int Rank;       // among the cards of the popup, the cheapest first
    bool IsBest;    // it shines
    bool HasBalls;  // the player has room for them

    Button& build(SceneObject& popup, Vec2 at) const;

private:
    void addGoods(SceneObject& card) const;
};

}  // namespace pyxa
