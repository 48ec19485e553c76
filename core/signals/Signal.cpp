#include "core/signals/Signal.h"

namespace Kelvra::Zimbre {

void BaseSignal::dispatchGeneric(Arguments arguments) {
    _baseListener(*this, arguments);
}

}  // namespace Kelvra::Zimbre
