/*
 * Passes a signal and its boxed arguments to listeners of any signal.
 */
#include "core/signals/Signal.h"

namespace pyxa {

void BaseSignal::dispatchGeneric(Arguments arguments) {
    _baseListener(*this, arguments);
}

}  // namespace pyxa
