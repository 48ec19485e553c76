/*
 * Starts a timer once the widget has fully come, which dismisses it unless that has happened by
 * then.
 */
#include "core/ui/SelfDismissingWidget.h"

namespace pyxa {

void SelfDismissingWidget::members(Members& m) {
    BasicCanvasWidget::members(m);
    m("loopInterval", loopInterval);
}

void SelfDismissingWidget::onCreated() {
    BasicCanvasWidget::onCreated();
    OnActivated.add<&SelfDismissingWidget::dismissAfterActivation>(*this);
    if (alternativeCloseButton)
        alternativeCloseButton->OnClick.add<&SelfDismissingWidget::handlePressDismissButton>(*this);
}

void SelfDismissingWidget::dismissAfterActivation(Widget& widget) {
    start(dismissLater());
}

Routine SelfDismissingWidget::dismissLater() {
    co_await seconds(loopInterval);
    if (!isDismissed()) dismiss();
}

void SelfDismissingWidget::handlePressDismissButton() {
    // A press that comes too early is dropped, not kept for later; the timer runs on regardless.
    if (!isTooNewToClose() && !isDismissed()) dismiss();
}

}  // namespace pyxa
