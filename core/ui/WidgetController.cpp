/*
 * Ties a controller to its widget. Initializing lets the subclass accept widget and data first,
 * then listens to the widget's events, and calls onCreated last, so that this hook finds both in
 * place. Closing goes through the widget that sits on the controller's own object.
 */
#include "core/ui/WidgetController.h"

#include <stdexcept>

#include "engine/base/ClassName.h"
#include "engine/base/Format.h"

namespace pyxa {

void WidgetControllerBase::initialize(Widget& widget, std::any data) {
    // A payload that take has moved from still sits in data with its type, so the message can name
    // it.
    if (!take(widget, data)) {
        throw std::invalid_argument(format(
            "{0} can't show {1} with data of type {2}",
            {className(typeid(*this)), className(typeid(widget)), data.has_value() ? className(data.type()) : "none"}));
    }
    widget.OnActivated.add<&WidgetControllerBase::onActivated>(*this);
    widget.OnActivationBegin.add<&WidgetControllerBase::onWidgetActivationBegin>(*this);
    widget.OnSeen.add<&WidgetControllerBase::onWidgetSeen>(*this);
    widget.OnDeactivated.add<&WidgetControllerBase::onWidgetDeactivated>(*this);
    widget.OnDeactivationBegin.add<&WidgetControllerBase::onWidgetDeactivationBegin>(*this);
    widget.OnDismissed.add<&WidgetControllerBase::onWidgetDismissed>(*this);
    widget.OnSoundPlay.add<&WidgetControllerBase::playSound>(*this);
    onCreated();
}

void WidgetControllerBase::close() {
    auto& widget = *object().get<Widget>();
    if (!widget.isDismissed()) widget.dismiss();
}

void WidgetControllerBase::closeUnlessNew() {
    if (!object().get<Widget>()->isTooNewToClose()) close();
}

}  // namespace pyxa
