#include "core/ui/SelfDismissingWidget.h"

namespace Kelvra::Zimbre {

void SelfDismissingWidget::onCreated() {
    BasicCanvasWidget::onCreated();
    OnActivated.add<&SelfDismissingWidget::dismissAfterActivation>(*this);
}

void SelfDismissingWidgetWithMultyAnimations::members(Members& m) {
    BasicCanvasWidget::members(m);
    m("loopInterval", loopInterval);
}

void SelfDismissingWidgetWithMultyAnimations::onCreated() {
    using Self = SelfDismissingWidgetWithMultyAnimations;
    BasicCanvasWidget::onCreated();
    OnActivated.add<&Self::dismissAfterActivation>(*this);
    if (alternativeCloseButton) alternativeCloseButton->OnClick.add<&Self::handlePressDissmissButton>(*this);
}

void SelfDismissingWidgetWithMultyAnimations::dismissAfterActivation(Widget& widget) {
    start(dismissLater());
}

Routine SelfDismissingWidgetWithMultyAnimations::dismissLater() {
    co_await seconds(loopInterval);
    if (!IsDismissed()) dismiss();
}

void SelfDismissingWidgetWithMultyAnimations::handlePressDissmissButton() {
    if (!IsTooNewToClose() && !IsDismissed()) dismiss();
}

}  // namespace Kelvra::Zimbre
