/*
 * Builds each machine twice, under a plain root and under one that is moved and shrunk, and walks
 * both trees together to see that they have the same shape, places and sizes.
 */
#include <gtest/gtest.h>

#include "engine/run/Run.h"
#include "engine/ui/Templates.h"
#include "slots/machines/MachineTemplates.h"
#include "slots/machines/Titles.h"

namespace pyxa {

using namespace engine;
namespace {

void expectAlike(const SceneObject& a, const SceneObject& b) {
    SCOPED_TRACE(a.name);
    // Must stop here when the counts differ, as the loop below uses one index for both.
    ASSERT_EQ(a.children().size(), b.children().size());
    EXPECT_LT((a.place.position.xy() - b.place.position.xy()).length(), 0.01F);
    EXPECT_LT((a.rectSize() - b.rectSize()).length(), 0.01F);
    for (std::size_t i = 0; i < a.children().size(); i++) expectAlike(*a.children()[i], *b.children()[i]);
}

// A machine is built while its world is still seen from far away.
TEST(Machines, AreBuiltAlikeWhereverTheyStand) {
    engine::Run run;
    Templates templates;
    addMachineTemplates(templates);
    SceneObject &near = run.world.addRoot("Near"), &far = run.world.addRoot("Far");
    // Anything measured in the world's units while building would come out differently here than
    // under Near.
    far.place.position = {400, -100, 0};
    far.place.scale = {0.3F, 0.3F, 1};
    for (const MachineEntry* title : titles()) {
        SCOPED_TRACE(title->Name);
        expectAlike(templates.create(title->Name, near), templates.create(title->Name, far));
    }
}

}  // namespace
}  // namespace pyxa
