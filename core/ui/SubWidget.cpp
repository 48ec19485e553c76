/*
 * Records whether the part is shown, then switches its object to match.
 */
#include "core/ui/SubWidget.h"

#include "engine/scene/Wait.h"

namespace pyxa {

void SubWidget::show() {
    _isShown = true;
    activate(true);
}

void SubWidget::hide() {
    _isShown = false;
    activate(false);
}

}  // namespace pyxa
