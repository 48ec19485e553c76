/*
 * Puts the tutorial and both lessons into the layer, then registers the widgets, among them the
 * dialog that Tutorial and MachineListLesson speak through.
 */
#include "game/tutorial/Lessons.h"

#include "app/session/ContextLayer.h"
#include "game/tutorial/GrownCoinsLesson.h"
#include "game/tutorial/HostDialog.h"
#include "game/tutorial/MachineListLesson.h"
#include "game/tutorial/Tutorial.h"
#include "game/tutorial/Welcome.h"

namespace pyxa {

void addLessons(ContextLayer& layer, WidgetPrefabs& widgets) {
    layer.add<Tutorial>();
    layer.add<MachineListLesson>();
    layer.add<GrownCoinsLesson>();
    registerHostDialog(widgets);
    registerWelcome(widgets);
}

}  // namespace pyxa
