/*
 * Lends out symbol views and takes them back, in one stack for each symbol name. An empty stack is
 * filled with one new view before it is read, so example leaves a view there that the next get
 * hands out.
 */
#include "slots/engine/reels/SymbolsPool.h"

#include "engine/ui/Templates.h"

namespace pyxa {

std::vector<Ref<SymbolView>>& SymbolsPool::idleViews(const SlotSymbol& symbol) {
    auto& views = _idle[symbol.Name];
    if (views.empty()) {
        SceneObject& made = Templates::create(symbol.Name, object(), [&](SceneObject& view) { _build(view, symbol); });
        auto& view = made.getOrAdd<SymbolView>();
        if (!view.Animator) view.Animator = made.get<SymbolAnimatorAbstract>();
        views.emplace_back(view);
    }
    return views;
}

const SymbolView& SymbolsPool::example(const SlotSymbol& symbol) {
    return *idleViews(symbol).back();
}

SymbolView& SymbolsPool::get(const SlotSymbol& symbol) {
    auto& views = idleViews(symbol);
    SymbolView& view = *views.back();
    views.pop_back();
    // A reused view may still bear the text of another symbol with the same name, so it is written
    // anew.
    write(view, symbol);
    return view;
}

void SymbolsPool::write(SymbolView& view, const SlotSymbol& symbol) const {
    for (const Write& write : Writers) write(view, symbol);
}

void SymbolsPool::add(const SlotSymbol& symbol, SymbolView& symbolView) {
    symbolView.object().setParent(&object());
    _idle[symbol.Name].emplace_back(symbolView);
}

}  // namespace pyxa
