#include "core/ui/SubWidget.h"

#include "engine/scene/Wait.h"

namespace Kelvra::Zimbre {

void SubWidget::Show() {
    _isShown = true;
    Activate(true);
}

void SubWidget::Hide() {
    _isShown = false;
    Activate(false);
}

Task<> SubWidget::ShowOnTime(float time) {
    const Ref<SubWidget> self = *this;
    Show();
    co_await seconds(time);
    if (self && _isShown) Hide();
}

}  // namespace Kelvra::Zimbre
