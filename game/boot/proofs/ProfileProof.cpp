/*
 * Plays the account features through the game's own dialogs, with a temporary folder that outlives
 * the player using it. The first test changes sound, name and avatar, ends the game, starts it
 * again on the same folder to see what was kept, then deletes the player and expects somebody new.
 * The second raises the wager count and fills or empties the stored address to see when the
 * question for an email comes up on the way back to the lobby. Dialogs come and go while frames
 * run, so clicks and checks depend on the waits before them.
 */
#include "app/api/IServerAPI.h"
#include "app/session/IStatsService.h"
#include "app/session/PlayerDataModel.h"
#include "app/session/SessionInfoModel.h"
#include "app/session/StatsKeys.h"
#include "engine/testing/ExpectErrors.h"
#include "game/account/AvatarDialog.h"
#include "game/account/InputDialog.h"
#include "game/account/PlayerProfile.h"
#include "game/account/SettingsDialog.h"
#include "game/boot/proofs/Journey.h"
#include "game/ui/GameOptionsSubsystem.h"
#include "game/ui/SystemDialogs.h"
#include "server/Database.h"

namespace pyxa {
namespace {

// Sixty presses of Backspace, each released in the same frame, empty the field that has the focus;
// then the new text arrives as a single event. A field with more than sixty characters would keep
// some of them.
void type(Journey& player, const std::string& text) {
    for (int i = 0; i < 60; i++) {
        player.run.frame(0.01F, {{.kind = InputEvent::Kind::KeyDown, .text = "Backspace"},
                                 {.kind = InputEvent::Kind::KeyUp, .text = "Backspace"}});
    }
    player.run.frame(0.01F, {{.kind = InputEvent::Kind::Text, .text = text}});
}

// Waits until such a widget hangs below the UI object, then lets sixty more frames pass so that it
// can settle before it is clicked. The reference is good only while the dialog lives.
template <class TWidget>
TWidget& shown(Journey& player) {
    TWidget* widget = nullptr;
    player.runUntil([&] { return (widget = player.run.world.find("UI")->getBelow<TWidget>()) != nullptr; });
    player.run.frames(60);
    return *widget;
}

TEST(Profile, IsThePlayersUntilTheyDeleteIt) {
    const engine::TemporaryFolder folder;
    std::string id;
    {
        Journey player(folder.path);
        id = player.get<SessionInfoModel>().PID;
        player.look("lobby");
        player.click("Settings");
        auto& settings = shown<SettingsWidget>(player);
        player.look("settings");
        player.run.click(settings.SoundSwitch->object());
        player.run.click(settings.Name->object());
        player.run.frames(60);
        type(player, "Róbin");
        player.look("name");
        player.click("CONFIRM");
        player.runUntil([&] { return settings.Name->text() == "Róbin"; });
        player.run.frames(60);  // until the settings are back
        // The name dialog came in between, so the reference to the settings from above is used
        // again only once they are back.
        player.run.click(settings.EditAvatar->object());
        auto& avatars = shown<AvatarSelectionWidget>(player);
        player.run.click(avatars.Avatars[1]->object());
        player.look("avatars");
        player.run.click(avatars.Close->object());
        player.runUntil([&] { return player.get<PlayerDataModel>().IconIndex == 1; });
        player.look("changed");
        player.game.end(player.run);
    }

    Journey player(folder.path);
    EXPECT_EQ(player.get<SessionInfoModel>().PID, id);
    // The one click on the sound switch must have been stored, and must have left the music alone.
    EXPECT_FALSE(player.get<GameOptionsSubsystem>().sound());
    EXPECT_TRUE(player.get<GameOptionsSubsystem>().music());
    player.look("lobby");
    player.click("Settings");
    auto& settings = shown<SettingsWidget>(player);
    EXPECT_EQ(settings.Name->text(), "Róbin");
    player.run.click(settings.Delete->object());
    const engine::ExpectErrors errors;  // of calls that the deleted player leaves behind
    for (const char* page : {"delete", "sure", "deleted"}) {
        // This Ref turns empty when the alert goes, which the end of the loop waits for. Without
        // that wait, the next round could find the same alert again and take it for the following
        // page.
        Ref<ButtonWidget> yes = shown<AlertWidget>(player).PositiveButton;
        player.look(page);
        // Comparing two char pointers would compare addresses, so one side is made a string_view.
        if (page == std::string_view("deleted")) {  // and nobody takes the player's place
            // Only the end of the call counts here, not its success: a call made after the
            // deletion must not bring a new PID before the last alert is answered.
            const auto late = player.get<IServerAPI>().ask(calls::getResources);
            player.runUntil([&] { return late->isDone(); });
            player.run.frames(60);
            EXPECT_EQ(player.get<SessionInfoModel>().PID, id);
        }
        player.run.click(yes->object());
        player.runUntil([&] { return !yes; });
    }
    // The deleted player still stands on the map, so waiting for the map alone would be over at
    // once. The game has to leave it first.
    player.runUntil([&] { return !player.isAt(NavigationState::Map); });
    player.runUntil([&] { return player.isAt(NavigationState::Map); });
    EXPECT_NE(player.get<SessionInfoModel>().PID, id);
    EXPECT_TRUE(player.get<GameOptionsSubsystem>().sound());
    EXPECT_NE(player.get<PlayerDataModel>().Name, "Róbin");
}

TEST(Profile, LeavesAnAddressWhenAsked) {
    const engine::TemporaryFolder folder;
    {
        Journey newcomer(folder.path);
        // This first visit makes the player's row; without it the UPDATE below would find nothing
        // to change.
        newcomer.game.end(newcomer.run);
    }
    server::Database(folder.path + "/casino/players.db")  // the wheel comes before any question
        .run("UPDATE players SET document = json_set(document, '$.Bonuses.DailyReadyAt', 4102444800000)");
    Journey player(folder.path);
    // Goes into a machine and back out through its menu, as the question is tied to the return.
    // The last sixty frames give a dialog the time to appear before the caller looks for it.
    const auto leaveMachine = [&] {
        player.enter("Machine162");
        player.click("MENU");
        player.run.frames(20);
        player.click("LOBBY");
        player.runUntil([&] { return !player.isAt(NavigationState::Slot); });
        player.run.frames(60);
    };
    player.get<IStatsService>().setStat(StatsKeys::WAGER_COUNT, 99);
    leaveMachine();
    EXPECT_FALSE(player.run.world.find("UI")->getBelow<InputWidget>());
    // 99 wagers were too few and 100 are enough, so from here on it is the address alone that
    // holds the question back.
    player.get<IStatsService>().setStat(StatsKeys::WAGER_COUNT, 100);
    player.get<PlayerDataModel>().CustomEmail = "robin@example.org";  // left in the settings
    leaveMachine();
    player.run.frames(600);
    EXPECT_FALSE(player.run.world.find("UI")->getBelow<InputWidget>());
    player.get<PlayerDataModel>().CustomEmail = "";
    player.enter("Machine162");
    player.run.frames(600);
    EXPECT_FALSE(player.run.world.find("UI")->getBelow<InputWidget>());  // it waits for the lobby
    leaveMachine();
    shown<InputWidget>(player);
    type(player, "robin@example");
    // Return is pressed twice on an address without a dot after the @. All alerts are counted
    // below, since the second press must not put another refusal on top of the first.
    for (int i = 0; i < 2; i++) {  // the second time to have read why not
        player.run.frame(0.01F, {{.kind = InputEvent::Kind::KeyDown, .text = "Return"}});
        player.run.frames(60);
    }
    const auto refusals = player.run.world.find("UI")->getAllBelow<AlertWidget>();
    // An ASSERT, because the next line reads the first element.
    ASSERT_EQ(refusals.size(), 1U);
    player.run.click(refusals[0]->PositiveButton->object());
    player.run.frames(60);
    type(player, "robin@example.org");
    player.look("address");
    player.click("CONFIRM");
    // The answer ends up in Email, not in the CustomEmail that was set by hand above.
    player.runUntil([&] { return player.get<PlayerDataModel>().Email == "robin@example.org"; });
    leaveMachine();
    EXPECT_FALSE(player.run.world.find("UI")->getBelow<InputWidget>());
}

}  // namespace
}  // namespace pyxa
