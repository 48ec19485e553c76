#include <gtest/gtest.h>

#include <set>

#include "engine/base/Content.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/game/SlotThinConfigAsset.h"
#include "slots/engine/kit/SymbolLook.h"
#include "slots/engine/math/TextTable.h"
#include "slots/machines/Titles.h"

namespace Kelvra::Pyxa {
namespace {

using namespace Slots;

struct Looks : testing::Test {
    const std::string shapes = engine::readContent("pictures/symbol.svg");

    void expectAllDrawn(const StandardMathConfig& math, std::string_view table) {
        std::set<std::string> names;
        for (const SlotReel& reel : math.context().Reels->Reels) {
            for (const auto* symbol : reel.Strip()) {
                names.insert(symbol->Name);
                const SymbolLook look(*symbol, table);
                if (look.file != "symbol") {
                    EXPECT_TRUE(hasPicture(look.file)) << symbol->Name << " " << look.file;
                    if (names.insert(look.file).second) look.picture({60, 60});
                    continue;
                }
                EXPECT_TRUE(look.role == "blank" || shapes.find("id=\"" + look.role + "\"") != std::string::npos)
                    << symbol->Name << " " << look.role;
            }
        }
        for (std::string_view line : split(table, ";")) {
            const std::string name(split(line).front());
            if (name != "*" && !names.contains(name)) EXPECT_NO_THROW(math.symbol(name));
        }
    }
};

// A slip of the pen in a machine's file would go unseen: it is drawn all the same, only not as it was meant.
TEST_F(Looks, OfEveryMachineNameWhatThereIs) {
    std::set<std::string> titles;
    for (const auto& title : Slots::titles()) {
        SCOPED_TRACE(title.Name);
        const auto look = SlotThinConfigAsset::of(title.Name);
        EXPECT_TRUE(titles.insert(look.Title).second) << look.Title;
        EXPECT_TRUE(engine::hasContent("pictures/" + look.Background + ".svg")) << look.Background;
        const auto evaluation = title.createEvaluation();
        expectAllDrawn(evaluation->mathConfig(), look.Symbols);
        if (const auto art = ::Pyxa::Slot::MachineArt::of(look.Art)) {
            art.draw();  // a piece that can't be drawn is logged, and that fails this test
            EXPECT_TRUE(art.Window.contains(art.Cell.center()));
        }
        for (const auto& [symbols, text] : look.Rules) EXPECT_NO_THROW(evaluation->mathConfig().symbols(symbols));
    }
}

}  // namespace
}  // namespace Kelvra::Pyxa
