/*
 * Presents dialogs in a running game and follows them through monitors, from the first frames to
 * the reward or to the return of a covered one.
 */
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
    // Only where PICTURES names a folder is the screen saved; other runs write no file.
    if (const char* folder = std::getenv("PICTURES")) game.run.picture()->writePng(std::string(folder) + "/gift.png");
    EXPECT_EQ(gift->state(), WidgetState::Activated);
    game.run.click(*gift->object().find("COLLECT"));
    game.run.frames(40);
    EXPECT_EQ(coins, 125'000);
    EXPECT_FALSE(gift);
}

TEST(Dialog, WhatWasCoveredGoesOnAndDoesNotBeginAgain) {
    class Eager : public WidgetController<GiftWidget, GiftData> {
        void onWidgetActivated(Widget&) override { widgetData().Collected(1); }
    };
    using enum WidgetDisplayOptions;
    Game game;
    game.prefabs.add<Eager>("EagerDialog", buildGift);
    registerGiftWidgets(game.prefabs);
    int begun = 0;
    const auto covered = game.ui.presentWidget("EagerDialog", Queue, GiftData{.Collected = [&](auto) { begun++; }});
    const auto cover = game.ui.presentWidget("GiftDialog", Stack, GiftData{});
    EXPECT_EQ(covered->state(), WidgetState::Deactivated);
    // The cover goes without animation and the first dialog is activated a second time. The
    // _hasBegun of its controller lets only the first activation through, so begun stays at 1
    // instead of 2.
    cover->dismiss(false);
    game.run.frames(2);
    EXPECT_EQ(covered->state(), WidgetState::Activated);
    EXPECT_EQ(begun, 1);
}

}  // namespace
}  // namespace pyxa
