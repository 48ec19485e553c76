#include <gtest/gtest.h>

#include <set>

#include "engine/base/Content.h"
#include "slots/v2/engine/game/SlotThinConfigAssetV2.h"
#include "slots/v2/engine/kit/SymbolLook.h"
#include "slots/v2/engine/math/TextTable.h"
#include "slots/v2/machines/Titles.h"

namespace Kelvra::Pyxa {
namespace {

using namespace Slot::v2::Framework;

struct Looks : testing::Test {
    const std::string shapes = engine::readContent("pictures/symbol.svg");

    void expectAllDrawn(const StandardMathConfigV2& math, std::string_view table) {
        std::set<std::string_view> names;
        for (const SlotReelV2& reel : math.context().Reels->Reels) {
            for (const auto* symbol : reel.Strip()) {
                names.insert(symbol->Name);
                const std::string role = SymbolLook(*symbol, table).role;
                EXPECT_TRUE(role == "blank" || shapes.find("id=\"" + role + "\"") != std::string::npos)
                    << symbol->Name << " " << role;
            }
        }
        for (std::string_view line : split(table, ";")) {
            const std::string_view name = split(line).front();
            if (!names.contains(name)) EXPECT_NO_THROW(math.symbol(name));
        }
    }
};

// A slip of the pen in a machine's file would go unseen: it is drawn all the same, only not as it was meant.
TEST_F(Looks, OfEveryMachineNameWhatThereIs) {
    std::set<std::string> titles;
    for (const auto& title : Slot::v2::Slots::titles()) {
        SCOPED_TRACE(title.Name);
        const auto look = SlotThinConfigAssetV2::of(title.Name);
        EXPECT_TRUE(titles.insert(look.Title).second) << look.Title;
        EXPECT_TRUE(engine::hasContent("pictures/" + look.Background + ".svg")) << look.Background;
        const auto evaluation = title.createEvaluation();
        expectAllDrawn(evaluation->mathConfig(), look.Symbols);
        for (const auto& [symbols, text] : look.Rules) EXPECT_NO_THROW(evaluation->mathConfig().symbols(symbols));
    }
}

}  // namespace
}  // namespace Kelvra::Pyxa
