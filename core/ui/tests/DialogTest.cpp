#include <gtest/gtest.h>

#include "core/ui/tests/Game.h"
#include "core/ui/tests/GiftDialog.h"

namespace pyxa {
namespace {

TEST(Dialog, AGiftIsCollected) {
    Game game;
    registerGiftWidgets(game.prefabs);
    std::int64_t coins = 0;
    const auto gift = game.ui.presentWidget(
        "GiftDialog", WidgetDisplayOptions::Queue | WidgetDisplayOptions::Animated,
        GiftData{.From = "Ann", .Coins = 125'000, .Collected = [&](std::int64_t gained) { coins += gained; }});
    game.run.frames(40);
    if (const char* folder = std::getenv("PICTURES")) game.run.picture()->writePng(std::string(folder) + "/gift.png");
    EXPECT_EQ(gift->state(), WidgetState::Activated);
    game.run.click(*gift->object().find("COLLECT"));
    game.run.frames(40);
    EXPECT_EQ(coins, 125'000);
    EXPECT_FALSE(gift);
}

}  // namespace
}  // namespace pyxa
