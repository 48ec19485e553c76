#include "core/ui/SubWidget.h"

#include "engine/scene/Wait.h"

namespace pyxa {

void SubWidget::Show() {
    _isShown = true;
    Activate(true);
}

void SubWidget::Hide() {
    _isShown = false;
    Activate(false);
}

}  // namespace pyxa
