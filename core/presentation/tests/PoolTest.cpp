/*
 * Checks that a pool hands out returned components again, and which pixels the texture makers
 * compute. The pool case builds coins in a real world, because destroyed objects and the pool's
 * own end show there.
 */
#include "core/presentation/Pool.h"

#include <gmock/gmock.h>

#include "core/presentation/TextureUtil.h"
#include "engine/scene/World.h"

namespace Kelvra::Zimbre {
namespace {

struct Coin : Component {
    int disposals = 0;
    void Dispose() { disposals++; }
};

TEST(Pool, UsesCopiesAgainWhileTheyExist) {
    World world;
    Pool<Coin> pool;
    pool.Initialize([&]() -> Coin& { return world.addRoot("coin").add<Coin>(); });
    Coin &first = pool.Pull(), &second = pool.Pull();
    EXPECT_NE(&first, &second);
    pool.Push(first);
    // One Pull and one Push have led to two disposals, so returning the coin isn't the sole
    // occasion for the call.
    EXPECT_EQ(first.disposals, 2);
    EXPECT_EQ(&pool.Pull(), &first);

    pool.Push(first);
    pool.Push(second);
    second.object().destroy();
    world.step(0.1F);
    EXPECT_EQ(&pool.Pull(), &first) << "one that is gone doesn't stand in the way of the others";

    pool.Push(first);
    pool.Dispose();
    world.step(0.1F);
    EXPECT_THAT(world.roots(), testing::IsEmpty());
}

TEST(TextureUtil, ShadesBetweenTwoColours) {
    // Pixels are ARGB with the colour multiplied by alpha: red 1 * 0.5 gives 0x80, green 0.5 * 0.5
    // gives 0x40.
    EXPECT_EQ(TextureUtil::generateFlatTexture({1, 0.5F, 0, 0.5F})->at(0, 0), 0x80804000U);

    const Color black{0, 0, 0, 1}, white{1, 1, 1, 1};
    // Down the rows the share of white is 0.5, 0.75, 1 and 0.75 again: past full white the
    // gradient turns back.
    const PicturePtr linear = TextureUtil::generateLinearGradient(2, 4, black, white, 0.5F, 0.5F);
    EXPECT_EQ(linear->at(0, 0), 0xff808080U);
    EXPECT_EQ(linear->at(1, 1), 0xffbfbfbfU);
    EXPECT_EQ(linear->at(0, 2), 0xffffffffU);
    EXPECT_EQ(linear->at(1, 3), 0xffbfbfbfU);

    // White fades evenly with the distance from (4, 4): half is left at distance 2, none at 4.
    const PicturePtr radial = TextureUtil::generateRadialGradient(8, 8, black, white, 2);
    EXPECT_EQ(radial->at(4, 4), 0xffffffffU);
    EXPECT_EQ(radial->at(2, 4), 0xff808080U);
    EXPECT_EQ(radial->at(0, 4), 0xff000000U);
}

}  // namespace
}  // namespace Kelvra::Zimbre
