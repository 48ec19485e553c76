#pragma once
#include <functional>
#include <map>

#include "slots/v2/engine/math/SlotSymbolV2.h"
#include "slots/v2/engine/reels/SymbolViewV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// Makes the views of a machine's symbols and keeps those that no reel needs any more. Its object is switched off, so
// that they sleep.
class SymbolsPoolV2 : public Component {
public:
    // Gives the object of a new view its size, its pictures and its animator.
    using Build = std::function<void(SceneObject& view, const SlotSymbolV2& symbol)>;
    explicit SymbolsPoolV2(Build build) : _build(std::move(build)) {}

    SymbolViewV2& get(const SlotSymbolV2& symbol);
    void add(const SlotSymbolV2& symbol, SymbolViewV2& symbolView);
    const SymbolViewV2& example(const SlotSymbolV2& symbol);  // to see how large they are

private:
    std::vector<Ref<SymbolViewV2>>& idleViews(const SlotSymbolV2& symbol);  // at least one

    const Build _build;
    std::map<std::string, std::vector<Ref<SymbolViewV2>>> _idle;  // by the symbol's name
};

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
