#include "slots/v2/engine/reels/SymbolsPoolV2.h"

#include <stdexcept>

namespace Kelvra::Pyxa::Slot::v2::Framework {

SymbolsPoolV2::Views& SymbolsPoolV2::viewsOf(const SlotSymbolV2& symbol) {
    const auto found = _symbols.find(symbol.Name);
    if (found == _symbols.end()) throw std::runtime_error("Symbol View doesn't exist for: '" + symbol.Name + "'!");
    Views& views = found->second;
    if (views.idle.empty()) {
        // The layout file of a symbol bears its machine's name too: content/layouts/Machine001/WILD.layout
        SceneObject& made = Templates::create(object().name + "/" + symbol.Name, object(), views.build);
        made.name = symbol.Name;
        auto& view = made.getOrAdd<SymbolViewV2>();
        if (!view.Animator) view.Animator = made.get<SymbolAnimatorAbstractV2>();
        views.idle.emplace_back(view);
    }
    return views;
}

const SymbolViewV2& SymbolsPoolV2::example(const SlotSymbolV2& symbol) {
    return *viewsOf(symbol).idle.back();
}

SymbolViewV2& SymbolsPoolV2::get(const SlotSymbolV2& symbol) {
    Views& views = viewsOf(symbol);
    SymbolViewV2& view = *views.idle.back();
    views.idle.pop_back();
    return view;
}

void SymbolsPoolV2::add(const SlotSymbolV2& symbol, SymbolViewV2& symbolView) {
    symbolView.object().setParent(&object());
    _symbols.at(symbol.Name).idle.emplace_back(symbolView);
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
