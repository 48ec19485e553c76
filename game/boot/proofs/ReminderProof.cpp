/*
 * Checks that whoever agrees to reminders gets a first message at once and the next when the daily
 * wheel is ready again. A shell script stands in for the desktop's program and appends each
 * message to a file, which the test compares as a whole. Time is moved by a stopped clock while
 * the window loses and regains the focus.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "core/utility/Files.h"
#include "game/bonuses/DailyBonus.h"
#include "game/bonuses/WheelDialog.h"
#include "game/boot/proofs/Buyer.h"
#include "platform/device/DesktopMessages.h"

namespace pyxa {
namespace {

using testing::StartsWith;

// A desktop that writes down what it shows, or doesn't want to show anything.
struct Desktop : TroubledCasino {
    const std::string program = folder.path + "/show a message", shown = folder.path + "/shown";

    Desktop() {
        // The script drops its first four arguments and writes the next two as one line, "title:
        // text". If a file named like the script with " never" behind it exists, nothing is
        // written.
        std::ofstream(program) << "#!/bin/sh\n[ ! -e \"$0 never\" ] && shift 4 && echo \"$1: $2\" >> \"" + shown +
                                      "\"\n";
        // The stream was a temporary and is closed by now, so the script is complete before
        // anybody can run it.
        std::filesystem::permissions(program, std::filesystem::perms::owner_all);
        DesktopMessages::setProgram(program);
    }
    // The program is set for the whole process and would otherwise outlast the folder it lies in.
    ~Desktop() override { DesktopMessages::setProgram(""); }

    std::string messages() const { return readFile(shown).value_or(""); }
};

struct RemindedPlayer : Buyer {
    using Buyer::Buyer;

    // Until the total is shown the wheel's own button is pressed, afterwards the one that closes
    // it. The wheel may already be gone in a round, hence the check. It ends with an alert on
    // screen, which answer() relies on.
    void turnDailyWheel() {
        game.get<DailyBonus>().claim();
        waitUntil([this] { return sees<WheelDialogWidget>() != nullptr; });
        waitUntil([this] {
            if (const auto* wheel = sees<WheelDialogWidget>())
                press(wheel->TotalText ? wheel->Button : wheel->CloseButton);
            return sees<AlertWidget>() != nullptr;
        });
        run.frames(60);
    }
    void answer(bool isYes) {
        const auto* question = sees<AlertWidget>();
        press(isYes ? question->PositiveButton : question->NegativeButton);
    }
    // For another window, behind which the game goes on.
    void leave(bool isAway = true) { run.frame(1 / 60.0F, {{.kind = InputEvent::Kind::Focus, .on = !isAway}}); }
};

TEST_F(Desktop, RemindsThoseOfTheirWheelWhoWantIt) {
    const std::string first = "Pyxa Slots: This is how we'll tell you about your daily bonus.\n";
    const std::string reminder = "Pyxa Slots: Your Daily Bonus is Ready to Collect! Tap & Play Now!\n";
    RemindedPlayer guest(folder.path);
    guest.waitUntil([&] { return guest.game.get<DailyBonus>().isReady(); });
    guest.turnDailyWheel();
    guest.look("reminder-question");
    guest.answer(true);
    guest.waitUntil([&] { return guest.game.get<LocalDataService>().get("kUserSubscribedForNotifications", false); });
    EXPECT_EQ(messages(), first);

    // Of this time, one minute passes first and all but two minutes later, so one minute is left
    // when nothing may have been shown yet. The 61 seconds after that go one second past the
    // moment.
    const std::chrono::seconds left(guest.game.get<DailyBonus>().secondsLeft());
    guest.leave();
    StoppedClock::advance(std::chrono::minutes(1));
    guest.leave(false);  // which forgets the first reminder
    guest.leave();
    StoppedClock::advance(left - std::chrono::minutes(2));
    guest.run.frames(10);
    EXPECT_EQ(messages(), first);
    StoppedClock::advance(std::chrono::seconds(61));
    // The script runs as a process of its own in real time, which the stopped clock doesn't move,
    // so each round really sleeps. The comparison after the loop also shows that the forgotten
    // reminder didn't come as well.
    for (int i = 0; i < 10'000 && messages() == first; i++) {
        guest.run.frames(1);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_EQ(messages(), first + reminder);
}

}  // namespace
}  // namespace pyxa
