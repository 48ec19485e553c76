#pragma once
#include "app/api/records/Store.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace pyxa {

using namespace engine;

// Coins as a heap that grows with the package: a coin, some coins, a bag, a chest, all of it together.
enum class PackageResourceIconValue { I, II, III, IV, V };
void addTreasure(SceneObject& parent, PackageResourceIconValue value, Vec2 floor, float scale = 1);

// An amount of play money with its token, which tells it from any real money.
void addPrice(SceneObject& parent, std::string_view text, Vec2 at, float size);

// A short word that hangs on something for sale: "MOST POPULAR", "FREE".
void addFlag(SceneObject& parent, std::string_view text, Vec2 at, std::string_view color);

// How many percent a sale adds to its coins. Bingo balls alone stay as many as they were.
long salePercentOf(const IAPPackage& package);

// What comes beside the coins, in one line that has room for two things.
void addExtras(SceneObject& parent, std::int64_t vipPoints, std::int64_t bingoBalls, bool hasWheel, Vec2 at);

Label& addPurse(SceneObject& parent, Vec2 at);  // a plate for the player's play money

// A package on its shelf: what it holds and what it costs.
struct PackageTile {
    static constexpr Vec2 size{232, 442};

    IAPPackage Package;
    StorePackage Place;
    PackageResourceIconValue Icon;
    std::string Tier;  // that adds coins; empty: none does
    bool IsAffordable;

    Button& build(SceneObject& shelf, Vec2 at) const;

private:
    std::int64_t holds(const char* resource) const { return amountOf(Package.getBaseAward(), resource); }
    void addAmount(SceneObject& tile) const;
    void addButton(SceneObject& tile) const;
    void addFlags(SceneObject& tile) const;
};

}  // namespace pyxa
