/*
 * Plays one long run in which a computer's guest opens an account, logs out, opens a second one,
 * logs out, switches back to it and deletes it. Household finds a dialog, takes its picture and
 * clicks it away. The steps build on one another: each needs the lobby and the account that the
 * one before has left, so none can be moved or left out alone.
 */
#include "app/session/SessionInfoModel.h"
#include "engine/testing/ExpectErrors.h"
#include "game/account/InputDialog.h"
#include "game/account/OutsideAccount.h"
#include "game/account/SettingsDialog.h"
#include "game/boot/proofs/Journey.h"
#include "game/ui/SystemDialogs.h"

namespace pyxa {
namespace {

struct Household : Journey {
    using Journey::Journey;

    template <class TWidget>
    TWidget& shown() {
        TWidget* widget = nullptr;
        // The assignment inside the condition keeps the widget that ends the wait, so the pointer
        // isn't null afterwards.
        runUntil([&] { return (widget = run.world.find("UI")->getBelow<TWidget>()) != nullptr; });
        run.frames(60);
        return *widget;
    }
    const std::string& id() const { return get<SessionInfoModel>().PID; }
    void openAccount() {
        click("Settings");
        run.click(shown<SettingsWidget>().Account->object());
    }
    void logIn(const std::string& name) {
        openAccount();
        shown<InputWidget>();
        run.frame(0.01F, {{.kind = InputEvent::Kind::Text, .text = name}});
        look("log-in");
        click("CONFIRM");
    }
    void accept(const std::string& picture) {
        // The Ref turns null once the button is gone. Waiting for that keeps the next shown() from
        // finding this same dialog, which matters where alerts follow one another, as when
        // deleting.
        const Ref<ButtonWidget> yes = shown<AlertWidget>().PositiveButton;
        look(picture);
        run.click(yes->object());
        runUntil([&] { return !yes; });
    }
    void waitForLobby() {
        // The player is still at the map when the dialog closes. Without this first wait the
        // second would be over at once, and the old player's id would be read.
        runUntil([this] { return !isAt(NavigationState::Map); });
        runUntil([this] { return isAt(NavigationState::Map); });
    }
};

// A guest gets an account of their own, somebody else plays meanwhile, and each finds what is theirs.
TEST(Accounts, KeepThePlayersOfOneComputerApart) {
    const engine::TemporaryFolder folder;
    Household players(folder.path);
    const Guard quiet = players.get<Guards>().holdPopups("Household");
    // A copy, as id() gives a reference into the model, which would show whoever plays by then.
    const std::string robin = players.id();
    players.logIn("Robin");
    players.runUntil([&] { return players.get<OutsideAccount>().name() == "Robin"; });
    // The new account takes over the guest's player, so the id stays; Kim's account below brings a
    // new one.
    EXPECT_EQ(players.id(), robin);
    players.run.frames(60);
    players.look("logged-in");
    EXPECT_EQ(players.shown<SettingsWidget>().Name->text(), "Robin");
    players.run.click(players.shown<SettingsWidget>().Close->object());
    players.run.frames(60);

    players.openAccount();
    players.accept("log-out");
    players.waitForLobby();
    EXPECT_EQ(players.id(), robin);  // this device's guest
    EXPECT_FALSE(players.get<OutsideAccount>().bringsCoins()) << "who has had them already";

    players.logIn("Kim");
    EXPECT_TRUE(players.shown<AlertWidget>().MessageText->text().starts_with("There is no account of Kim yet"));
    players.accept("new-account");
    players.waitForLobby();
    const std::string kim = players.id();
    EXPECT_NE(kim, robin);

    players.openAccount();
    players.accept("log-out");
    players.waitForLobby();
    players.logIn("Kim");
    EXPECT_TRUE(players.shown<AlertWidget>().MessageText->text().ends_with("switch to that of Kim?"));
    players.accept("switch");
    players.waitForLobby();
    EXPECT_EQ(players.id(), kim);

    players.click("Settings");
    players.run.click(players.shown<SettingsWidget>().Delete->object());
    const engine::ExpectErrors errors;  // of calls that the deleted player leaves behind
    for (const char* page : {"delete", "sure", "deleted"}) players.accept(page);
    players.waitForLobby();
    EXPECT_EQ(players.id(), robin);
    players.game.end(players.run);
}

}  // namespace
}  // namespace pyxa
