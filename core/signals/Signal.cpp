#include "core/signals/Signal.h"

namespace Kelvra::Zimbre {

void BaseSignal::dispatchGeneric(Arguments arguments) {
    _baseListener(*this, arguments);
    _onceBaseListener(*this, arguments);
    _onceBaseListener.clear();
}

}  // namespace Kelvra::Zimbre
