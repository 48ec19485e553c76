#include "core/ui/SelfDismissingWidget.h"

namespace pyxa {

void SelfDismissingWidget::onCreated() {
    BasicCanvasWidget::onCreated();
    OnActivated.add<&SelfDismissingWidget::dismissAfterActivation>(*this);
}

void SelfDismissingWidgetWithMultipleAnimations::members(Members& m) {
    BasicCanvasWidget::members(m);
    m("loopInterval", loopInterval);
}

void SelfDismissingWidgetWithMultipleAnimations::onCreated() {
    using Self = SelfDismissingWidgetWithMultipleAnimations;
    BasicCanvasWidget::onCreated();
    OnActivated.add<&Self::dismissAfterActivation>(*this);
    if (alternativeCloseButton) alternativeCloseButton->OnClick.add<&Self::handlePressDismissButton>(*this);
}

void SelfDismissingWidgetWithMultipleAnimations::dismissAfterActivation(Widget& widget) {
    start(dismissLater());
}

Routine SelfDismissingWidgetWithMultipleAnimations::dismissLater() {
    co_await seconds(loopInterval);
    if (!isDismissed()) dismiss();
}

void SelfDismissingWidgetWithMultipleAnimations::handlePressDismissButton() {
    if (!isTooNewToClose() && !isDismissed()) dismiss();
}

}  // namespace pyxa
