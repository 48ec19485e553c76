/*
 * Spins wheels to a given wedge, in both directions and both ways of drawing, and checks the
 * angle, the winning wedge and the light of the prizes.
 */
#include <gtest/gtest.h>

#include "core/ui/WheelController.h"
#include "engine/run/Run.h"

namespace pyxa {
namespace {

// Some machines have drawn a wheel in one piece, whose fields can't be lit one by one.
TEST(Wheel, StopsWhereItWasToldHoweverItIsDrawn) {
    engine::Run run;
    for (std::string picture : {"", "Machine132/wheel"}) {
        WheelController& wheel =
            addWheel(run.world.addRoot("Machine"), {.wedges = {"2X", "3X", "4X", "5X"}, .picture = picture});
        for (bool turnsBack : {false, true}) {
            wheel.turnsBack = turnsBack;
            wheel.start(wheel.spin(1));
            run.frames(60);
            EXPECT_EQ(wheel.rotor->place.rotation.z < 0, turnsBack);
            run.frames(60 * 6);
            // Four wedges take 90 degrees apiece, so wedge 1 stops at 90. Ten full turns are added
            // because fmod keeps the sign: -1710 becomes 1890, which leaves 90.
            EXPECT_NEAR(std::fmod(wheel.rotor->place.rotation.z + 3600, 360.0F), 90, 0.1) << picture;
        }
        wheel.start(wheel.showWinningWedge());
        run.frames(60);
        EXPECT_TRUE(wheel.winningWedge->object().active());
    }
}

TEST(Wheel, ShowsAllItsPrizesAgainBeforeItIsSeen) {
    engine::Run run;
    WheelController& wheel = addWheel(run.world.addRoot("Machine"), {.wedges = {"2X", "3X", "4X", "5X"}});
    wheel.start(wheel.spin(1));
    run.frames(60 * 7);
    wheel.start(wheel.showWinningWedge());
    run.frames(60);
    const std::vector<Label*> prizes = wheel.rotor->getAllBelow<Label>();
    // Makes sure that a prize was dimmed, or the check at the end would prove nothing.
    EXPECT_LT(prizes.front()->light, 1);

    wheel.object().setActive(false);
    // No frame is run after this, so the light has to be back at once.
    wheel.ask();
    for (const Label* prize : prizes) EXPECT_EQ(prize->light, 1) << prize->text();
}

}  // namespace
}  // namespace pyxa
