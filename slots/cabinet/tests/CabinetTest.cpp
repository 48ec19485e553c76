/*
 * Builds a cabinet from the real templates, gives it three reels and five lines, and reads the
 * outcome from which objects are active. The reel parts come and go with a visit, while the
 * cabinet and its cover stay.
 */
#include <gmock/gmock.h>

#include "engine/run/Run.h"
#include "engine/ui/Image.h"
#include "engine/ui/Templates.h"
#include "slots/cabinet/CabinetParts.h"
#include "slots/cabinet/CabinetTemplates.h"

namespace pyxa {
namespace {

using testing::ElementsAre;

struct ACabinet : testing::Test {
    engine::Run run;
    SceneObject& machine = run.world.addRoot("Machine");
    const CabinetLook look{.Title = "Lucky Bells"};
    CabinetController& cabinet = buildCabinet(machine, look);

    SceneObject& enter() {
        return addReelParts(cabinet, machine,
                            {.Reels = {{-460, -222, 300, 460}, {-150, -222, 300, 460}, {160, -222, 300, 460}},
                             .RowHeight = 150,
                             .Lines = {{0, 0, 0}, {-1, -1, -1}, {1, 1, 1}, {-1, 0, 1}, {1, ENTRY_IGNORED, 1}}},
                            look);
    }
    // The indices of the active objects, in ascending order, so that one comparison also proves
    // that the others are dark.
    static std::vector<int> lit(const auto& objects) {
        std::vector<int> indices;
        for (std::size_t i = 0; i < objects.size(); i++) {
            if (objects[i]->active()) indices.push_back(static_cast<int>(i));
        }
        return indices;
    }
};

TEST_F(ACabinet, ShowsItsLinesOneByOne) {
    enter();
    EXPECT_THAT(lit(cabinet.Winlines->children()), ElementsAre());
    cabinet.showWinline(1, {3, 4}, true);
    // Just outside the valid indices 0 to 4: neither call may light a line or put out those
    // already lit.
    for (int none : {-1, 5}) cabinet.showWinline(none, true);
    EXPECT_THAT(lit(cabinet.Winlines->children()), ElementsAre(1, 3, 4));
}

TEST_F(ACabinet, IsCoveredWhileNobodyPlaysAndStandsForTheNextVisit) {
    addLobbyReelCover(cabinet, look);
    // The second round enters a cabinet whose earlier reel parts were destroyed, and must find the
    // cover and glass working as before.
    for (int visit = 0; visit < 2; visit++) {
        SceneObject& parts = enter();
        cabinet.setLobbyReelCoverVisible(false);
        EXPECT_FALSE(cabinet.LobbyReelCover->active());
        EXPECT_TRUE(cabinet.FrontGlass->active());
        parts.destroy();
        run.frames(1);
        cabinet.setLobbyReelCoverVisible(true);
        EXPECT_TRUE(cabinet.LobbyReelCover->active());
        cabinet.showWinlines(true);  // too late, there are none any more
    }
}

}  // namespace
}  // namespace pyxa
