/*
 * Lends out symbol views and takes them back, with one list for each symbol name. Both get and
 * example go through idleViews, which builds a view when the list is empty; get takes it out,
 * while example leaves it there for the next get.
 */
#include "slots/v2/engine/reels/SymbolsPoolV2.h"

#include "engine/ui/Templates.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

std::vector<Ref<SymbolViewV2>>& SymbolsPoolV2::idleViews(const SlotSymbolV2& symbol) {
    auto& views = _idle[symbol.Name];
    if (views.empty()) {
        // The layout file of a symbol bears its machine's name too: content/layouts/Machine001/WILD.layout
        SceneObject& made = Templates::create(object().name + "/" + symbol.Name, object(),
                                              [&](SceneObject& view) { _build(view, symbol); });
        made.name = symbol.Name;
        auto& view = made.getOrAdd<SymbolViewV2>();
        if (!view.Animator) view.Animator = made.get<SymbolAnimatorAbstractV2>();
        views.emplace_back(view);
    }
    return views;
}

const SymbolViewV2& SymbolsPoolV2::example(const SlotSymbolV2& symbol) {
    return *idleViews(symbol).back();
}

SymbolViewV2& SymbolsPoolV2::get(const SlotSymbolV2& symbol) {
    auto& views = idleViews(symbol);
    SymbolViewV2& view = *views.back();
    views.pop_back();
    return view;
}

// The view has to be one of this symbol and not in the list already, or a later get would hand out
// a wrong one or the same one twice.
void SymbolsPoolV2::add(const SlotSymbolV2& symbol, SymbolViewV2& symbolView) {
    symbolView.object().setParent(&object());
    _idle[symbol.Name].emplace_back(symbolView);
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
