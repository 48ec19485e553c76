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

}  // namespace Kelvra::Zimbre
