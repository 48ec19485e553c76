/*
 * Lets a guest spend an evening in the casino and counts the offers that come up unasked; more
 * than one fails the test. The waiting and acting of the guest goes through Visitor::frames(),
 * which looks for a new offer after each single frame, so none that is on screen then slips by. On
 * top of it pass() waits for a condition, while live() lets time go by and then clears away the
 * open dialogs with read(). The log it prints tells the evening with its times.
 */
#include <iostream>

#include "core/presentation/UIUtility.h"
#include "core/ui/UISubsystem.h"
#include "game/bonuses/DailyBonus.h"
#include "game/bonuses/HourlyBonus.h"
#include "game/bonuses/WheelDialog.h"
#include "game/boot/proofs/Trouble.h"
#include "game/lobby/WorldOpenedPopup.h"
#include "game/machine/MachineScreen.h"
#include "game/navigation/Navigation.h"
#include "game/offers/DynamicPopupSubsystem.h"
#include "game/offers/PopupDialog.h"
#include "game/store/CasinoPictures.h"
#include "platform/device/DesktopMessages.h"
#include "server/Database.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/LevelConfigSubsystem.h"

namespace pyxa {
namespace {

// Somebody at their usual play, at full speed. They read whatever comes by itself, take what is free and close the
// rest.
struct Visitor : Player {
    double begin = 0;  // seconds
    int offers = 0;    // that came by themselves

    // At this speed drawing would take minutes.
    explicit Visitor(const std::string& folder) : Player(folder, {.seesOffers = true}) {
        pass([this] { return isIn() && game.get<Navigation>().current() && !popups().empty(); });
        for (const DynamicPopupModel& popup : popups()) {
            pass([&] { return game.get<CasinoPictures>().isThere(popup.Background); });
            const auto picture = game.get<CasinoPictures>().draw(popup.Background);
            pass([&] { return picture->isDone(); });
        }
        // The evening is counted from here, so loading and drawing the pictures take nothing from
        // it.
        begin = Clock::seconds();
    }
    std::vector<DynamicPopupModel>& popups() { return game.get<DynamicPopupSubsystem>().popUps(); }

    double now() const { return Clock::seconds() - begin; }
    void note(const std::string& what) {
        const int seconds = static_cast<int>(now());
        char time[32];
        std::snprintf(time, sizeof time, "%02d:%02d  level %-3d", seconds / 60, seconds % 60,
                      game.get<LevelConfigSubsystem>().currentLevel());
        std::cout << time << what << std::endl;
    }
    void frames(int count) {
        for (int i = 0; i < count; i++) {
            run.frames(1);
            const auto* offer = sees<PopupWidget>();
            // An offer stays up for many frames and is counted in the first. _offer is a Ref and
            // no bare pointer, so that it doesn't keep pointing at a widget that is gone and hide
            // a new one at the same address.
            if (!offer || offer == _offer.get()) continue;
            _offer = *offer;
            offers++;
            note("* OFFER: " + offer->Content->name);
            EXPECT_FALSE(game.get<ISlotServiceCommon>().isInPlay());
        }
    }
    void pass(const std::function<bool()>& isOver) {
        while (!isOver()) frames(1);
    }
    void live(double seconds) {
        // read() is asked once the time is over, and then until nothing is open. live(2) can
        // therefore take much longer than two seconds, but leaves no dialog in the way of the next
        // step.
        for (const double end = now() + seconds; now() < end || read();) frames(1);
    }

    // Whether something is open.
    bool read() {
        const auto& layer = game.get<UISubsystem>().getLayer(UIUtility::GAME_DIALOGUES_LAYER);
        const auto open = layer.widgetsOnLayer();
        if (open.empty() && !isTold()) return false;
        // An offer has been noted by frames() already.
        if (!open.empty() && !sees<PopupWidget>()) note("  " + open.front()->object().name);
        if (const auto* alert = sees<AlertWidget>()) note("  " + alert->MessageText->text());
        // Time to read. The dialog may change meanwhile, so what is open is looked up again
        // afterwards.
        frames(240);
        if (const auto* offer = sees<PopupWidget>()) {
            // A single button without a price is pressed. An offer with a price, with two buttons
            // or with none is dismissed.
            const bool isFree = !offer->ActionButtons.empty() && offer->PricePoints.empty();
            press(isFree && offer->ActionButtons.size() == 1 ? offer->ActionButtons[0] : offer->DismissButton);
        } else if (const auto* alert = sees<AlertWidget>()) {
            press(alert->PositiveButton);
        } else if (const auto* wheel = sees<WheelDialogWidget>()) {
            press(wheel->TotalText ? wheel->Button : wheel->CloseButton);
        } else if (const auto* world = sees<WorldOpenedWidget>()) {
            press(world->CloseButton);
        } else {
            leaveDialog();
        }
        // Lets the dialog close before read() is asked again, or the same one would be read twice.
        frames(60);
        return true;
    }

    void goTo(NavigationState place, const std::string& id = "") {
        note("goes to " + (id.empty() ? "the map" : id));
        game.get<Navigation>().goTo(place, id);
        pass([&] { return game.get<Navigation>().place().Destination == place; });
        live(8);
    }
    void play(const std::string& machineId, double seconds) {
        goTo(NavigationState::Slot, machineId);
        auto& machine = dynamic_cast<MachineScreen&>(*game.get<Navigation>().current()).machine();
        // The time is checked between games, and dialogs that a game brings up are dealt with in
        // live().
        for (const double end = now() + seconds; now() < end;) {
            if (machine.isIdle()) machine.play();
            live(2);
        }
        // The last game may still be running when the time is up; it is played out before the
        // guest leaves.
        pass([&] { return !machine.game()->isBusy(); });
        game.get<Navigation>().goBack();
        note("leaves the machine");
        live(8);
    }
    void collect(ClaimBonus& bonus, const std::string& name) {
        // Lets the test ask on each turn, whether or not the bonus is due.
        if (!bonus.isReady()) return;
        note("collects the " + name);
        bonus.claim();
        live(10);
    }

private:
    Ref<const PopupWidget> _offer;  // the last
};

// On a desktop that could remind them.
struct Host : TroubledCasino {
    // A program that does nothing and succeeds, so reminders don't reach the desktop of whoever
    // runs the test.
    Host() { DesktopMessages::setProgram("/bin/true"); }
    ~Host() override { DesktopMessages::setProgram(""); }
};

// PYXA_MINUTES=60 tells of a whole hour.
TEST_F(Host, LeavesGuestsInPeace) {
    const char* chosen = std::getenv("PYXA_MINUTES");
    // In seconds: 360 unless told otherwise. A text that is no number gives 0, and no turn is
    // played.
    const double end = 60 * (chosen ? std::atof(chosen) : 6);
    {
        // Creates the player in the database. They have to leave before the document is changed
        // below, which turns them from a newcomer into somebody with five sessions behind them.
        Player first(folder.path);
        first.waitUntil([&] { return first.isIn(); });
        first.game.end(first.run);
    }
    server::Database(folder.path + "/casino/players.db")
        .run(
            "UPDATE players SET document = json_set(document, '$.Profile.InstalledAt', 0, '$.Profile.SessionCount', "
            "5)");
    Visitor guest(folder.path);
    guest.note("comes for the evening");
    guest.live(15);
    const std::string machines[] = {"Machine044", "Machine103", "Machine160"};
    for (int turn = 0; guest.now() < end; turn++) {
        guest.collect(guest.game.get<HourlyBonus>(), "hourly bonus");
        guest.collect(guest.game.get<DailyBonus>(), "daily bonus");
        guest.goTo(NavigationState::World, "welcome_vegas");
        // An evening of 6 minutes gives each machine 120 seconds, one of 60 minutes the full 600.
        // The end is checked before a turn, so the last one runs beyond it.
        guest.play(machines[turn % 3], std::min(600.0, end / 3));
        if (turn % 2 == 1) {
            guest.note("looks into the store");
            guest.game.get<ShowStoreSignal>().dispatch({});
            guest.live(5);
        }
        guest.goTo(NavigationState::Map);
    }
    EXPECT_LE(guest.offers, 1) << "in one visit";
}

}  // namespace
}  // namespace pyxa
