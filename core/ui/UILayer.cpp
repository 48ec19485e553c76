/*
 * Puts each new widget before the others on its sheet and lets the display options decide when it
 * comes. Queued and stacked widgets share one deque: a queued one joins the end and waits its
 * turn, a stacked one goes to the front and comes at once. From then on the widget's own events
 * drive the layer, which hides what is covered, brings the next and forgets what is dismissed.
 */
#include "core/ui/UILayer.h"

#include <algorithm>

#include "core/logging/LogMan.h"
#include "engine/base/ClassName.h"
#include "engine/base/Format.h"

namespace pyxa {

void UILayer::present(Widget& widget, WidgetDisplayOptions displayMode) {
    if (Settings.IsForSystemDialogs && !dynamic_cast<ISystemDialog*>(&widget)) {
        throw std::invalid_argument(
            format("No required interfaces implemented into {0} to add this widget to the layer {1}",
                   {className(typeid(widget)), Settings.Name}));
    }
    int& order = widget.object().getOrAdd<Canvas>().sortingOrder;
    // The widget may already be a child of the layer, so its own old order is overwritten before
    // the highest is sought. Alone it gets 10, and the one after it 15.
    order = ORDER_INCREMENTATOR;
    for (const Widget* each : widgetsOnLayer()) order = std::max(order, each->object().get<Canvas>()->sortingOrder);
    order += ORDER_INCREMENTATOR;
    // The handlers are added before anything is activated, and also for a widget that starts
    // deactivated, so the layer hears of it whenever it comes.
    widget.OnActivationBegin.add<&UILayer::onWidgetChanged>(*this);
    widget.OnActivated.add<&UILayer::onWidgetThere>(*this);
    widget.OnDeactivationBegin.add<&UILayer::onWidgetLeaving>(*this);
    widget.OnDeactivated.add<&UILayer::onWidgetChanged>(*this);
    widget.OnDismissed.add<&UILayer::onWidgetDismissed>(*this);

    const bool animated = has(displayMode, WidgetDisplayOptions::Animated);
    if (has(displayMode, WidgetDisplayOptions::StartDeactivated)) return;
    if (has(displayMode, WidgetDisplayOptions::Additive)) {
        widget.activate(animated);
    } else if (has(displayMode, WidgetDisplayOptions::Queue)) {
        // This has to be found out before the push, as the newcomer itself isn't dismissed.
        // Dismissed ones that still fade don't hold it up.
        const bool isNext =
            std::ranges::all_of(_widgetsQueue, [](const auto& queued) { return queued.Shown->isDismissed(); });
        _widgetsQueue.push_back({widget, displayMode});
        if (isNext) widget.activate(animated);
    } else if (has(displayMode, WidgetDisplayOptions::Stack)) {
        _widgetsQueue.push_front({widget, displayMode});
        widget.activate(animated);
    } else {
        LogMan::getClassLogger<UILayer>().e("Can't recognize WidgetDisplayOptions to display widget '{0}'",
                                            {widget.object().name});
    }
}

// A stacked one hides what lies below, but not before: while it still comes, the player would see past both.
void UILayer::onWidgetThere(Widget& widget) {
    // Works on a copy, since deactivating a widget raises events whose handlers may change the
    // queue.
    const auto queue = _widgetsQueue;
    auto each = std::ranges::find(queue, &widget, [](const auto& queued) { return queued.Shown.get(); });
    if (each == queue.end() || !has(each->DisplayOptions, WidgetDisplayOptions::Stack)) return;
    while (++each != queue.end()) {
        Widget& below = *each->Shown;
        if (!below.isDismissed() && below.state() != WidgetState::Deactivated) below.deactivate(false);
    }
}

// The same while one fades: the next comes at once, and what was only covered is there again. Whoever presses Escape
// twice doesn't mean to close that one, too.
void UILayer::onWidgetLeaving(Widget& widget) {
    // A widget that is merely deactivated also ends up here, but only the dismissal of the first
    // one makes room for the next.
    if (!widget.isDismissed() || _widgetsQueue.size() < 2 || _widgetsQueue.front().Shown != &widget) return;
    const auto [next, displayMode] = _widgetsQueue[1];
    if (next->isDismissed()) return;
    const bool wasCovered = has(_widgetsQueue.front().DisplayOptions, WidgetDisplayOptions::Stack);
    if (next->state() == WidgetState::Deactivated) {
        next->activate(!wasCovered && has(displayMode, WidgetDisplayOptions::Animated));
    }
    // This has to follow activate, which may switch the buttons on. onWidgetDismissed switches
    // them on again when the fading one is gone.
    if (wasCovered) next->object().getOrAdd<CanvasGroup>().interactable = false;
}

void UILayer::onWidgetDismissed(Widget& widget) {
    // While the layer itself is being torn down, no next widget may start.
    if (object().isDoomed()) return;
    const bool wasFirst = !_widgetsQueue.empty() && _widgetsQueue.front().Shown == &widget;
    std::erase_if(_widgetsQueue, [&](const auto& queued) { return queued.Shown == &widget; });
    if (wasFirst && !_widgetsQueue.empty()) {
        const auto& [next, displayMode] = _widgetsQueue.front();
        // One that onWidgetLeaving has already brought back only needs its buttons; one that is
        // still hidden comes now.
        if (next->state() == WidgetState::Activated) next->object().getOrAdd<CanvasGroup>().interactable = true;
        if (next->state() == WidgetState::Deactivated) next->activate(has(displayMode, WidgetDisplayOptions::Animated));
    }
    OnWidgetsChanged();
}

std::vector<Widget*> UILayer::widgetsOnLayer() const {
    std::vector<Widget*> widgets;
    for (const auto& child : object().children()) {
        // A doomed widget can still be among the children. Counting it would keep the lower layers
        // locked.
        if (auto* widget = child->get<Widget>(); widget && !child->isDoomed()) widgets.push_back(widget);
    }
    return widgets;
}

bool UILayer::shouldLockLowerLayers() const {
    return Settings.IsBlockingBottomLayers && std::ranges::any_of(widgetsOnLayer(), &Widget::isInLockingState);
}

void UILayer::blockLayer(bool isBlocked) {
    _layerCanvasGroup->interactable = !isBlocked;
    // The exchange stores the new state and yields the old one, so listeners hear only of real
    // changes, however often this is called.
    if (isBlocked != std::exchange(_isBlocked, isBlocked)) onUILayerLockStateChanged(isBlocked);
}

}  // namespace pyxa
