#pragma once
#include <map>

#include "engine/ui/Templates.h"
#include "slots/v2/engine/math/SlotSymbolV2.h"
#include "slots/v2/engine/reels/SymbolViewV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// Makes the views of a machine's symbols and keeps those that no reel needs any more. Its object is switched off, so
// that they sleep.
class SymbolsPoolV2 : public Component {
public:
    void addTemplate(std::string symbolName, Templates::Build build) { _symbols[std::move(symbolName)] = {build, {}}; }

    SymbolViewV2& get(const SlotSymbolV2& symbol);
    void add(const SlotSymbolV2& symbol, SymbolViewV2& symbolView);
    const SymbolViewV2& example(const SlotSymbolV2& symbol);  // to see how large they are

private:
    struct Views {
        Templates::Build build;
        std::vector<Ref<SymbolViewV2>> idle;
    };
    Views& viewsOf(const SlotSymbolV2& symbol);

    std::map<std::string, Views> _symbols;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
