#include <gtest/gtest.h>

#include <set>

#include "engine/base/Content.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/game/SlotThinConfigAsset.h"
#include "slots/engine/kit/SymbolLook.h"
#include "slots/engine/rules/Rules.h"
#include "slots/machines/Titles.h"

namespace Kelvra::Pyxa {
namespace {

using namespace Slots;

// A slip of the pen in a drawing or a machine's file would go unseen: something else is shown then. What can't be drawn
// is logged, and that fails this test.
TEST(Looks, OfEveryMachineCanBeDrawn) {
    const std::string shapes = engine::readContent("pictures/symbol.svg");
    for (const MachineEntry* machine : titles()) {
        SCOPED_TRACE(machine->Name);
        const auto look = SlotThinConfigAsset::of(*machine);
        EXPECT_TRUE(hasPicture(look.Background)) << look.Background;
        if (const auto art = ::Pyxa::Slot::MachineArt::of(look.Art)) {
            art.draw();
            EXPECT_TRUE(art.Window.contains(art.Cell.center()));
        }
        const Rules rules(*machine);
        std::set<std::string> seen;
        for (const SlotReelsSet& set : rules.Tables.allReels()) {
            for (const SlotReel& reel : set.Reels) {
                for (const SlotSymbol* symbol : reel.Strip()) {
                    const SymbolLook drawn(*symbol, look.Symbols);
                    if (!seen.insert(symbol->Name).second || drawn.role == "blank") continue;
                    EXPECT_TRUE(drawn.file != "symbol" || shapes.find("id=\"" + drawn.role + "\"") != std::string::npos)
                        << symbol->Name << " " << drawn.role;
                    EXPECT_TRUE(hasPicture(drawn.file)) << symbol->Name << " " << drawn.file;
                    drawn.picture({60, 60});
                }
            }
        }
    }
}

}  // namespace
}  // namespace Kelvra::Pyxa
