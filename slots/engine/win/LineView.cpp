/*
 * Lets a pay line come and go through show_co and hide_co, one change at a time. A call that
 * doesn't fit the present state logs a warning and gets a finished operation, so whoever waits for
 * it goes on.
 */
#include "slots/engine/win/LineView.h"

#include "core/logging/LogMan.h"
#include "engine/scene/SceneObject.h"

namespace pyxa {
namespace {

OperationPtr refuse(std::string_view reason) {
    static ILog& log = LogMan::getClassLogger<LineView>();
    log.w(reason);
    return Operation<>::getFinalizedOperation();
}

}  // namespace

OperationPtr LineView::show() {
    if (_isShown) return refuse("Shown line can't be shown again!");
    if (_changing.isRunning()) return refuse("Animation is already run!");
    // Comes first, as a presentation is refused on an inactive object.
    object().setActive(true);
    return _changing.begin(*this, "show", change(true));
}

OperationPtr LineView::hide() {
    if (!_isShown) return refuse("Hidden line can't be hidden again!");
    if (_changing.isRunning()) return refuse("Animation is already run!");
    return _changing.begin(*this, "hide", change(false));
}

Routine LineView::change(bool isShown) {
    co_await (isShown ? show_co() : hide_co());
    // Set after the animation, so shown() is still false while the line comes in.
    _isShown = isShown;
    if (!isShown) object().setActive(false);
}

void LineView::reset() {
    object().setActive(false);
    _isShown = false;
}

}  // namespace pyxa
