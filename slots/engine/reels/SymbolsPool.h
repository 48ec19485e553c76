#pragma once
#include <functional>
#include <map>

#include "slots/engine/math/SlotSymbol.h"
#include "slots/engine/reels/SymbolView.h"

namespace pyxa {

// Makes the views of a machine's symbols and keeps those that no reel needs any more. Its object is switched off, so
// that they sleep.
class SymbolsPool : public Component {
public:
    // Gives the object of a new view its size, its pictures and its animator.
    using Build = std::function<void(SceneObject& view, const SlotSymbol& symbol)>;
    explicit SymbolsPool(Build build) : _build(std::move(build)) {}

    SymbolView& get(const SlotSymbol& symbol);

    // What machines write on symbols, such as the worth of a coin. Coins of all values share their views.
    using Write = std::function<void(SymbolView& view, const SlotSymbol& symbol)>;
    std::vector<Write> Writers;
    void write(SymbolView& view, const SlotSymbol& symbol) const;  // also when it has become worth more
    void add(const SlotSymbol& symbol, SymbolView& symbolView);
    const SymbolView& example(const SlotSymbol& symbol);  // to see how large they are

private:
    std::vector<Ref<SymbolView>>& idleViews(const SlotSymbol& symbol);  // at least one

    const Build _build;
    std::map<std::string, std::vector<Ref<SymbolView>>> _idle;  // by the symbol's name
};

}  // namespace pyxa
