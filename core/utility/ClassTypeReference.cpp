/*
 * Warns in the log, quoting the whole reference as configured, when a registry doesn't know the
 * class.
 */
#include "core/utility/ClassTypeReference.h"

#include "core/logging/LogMan.h"

namespace Kelvra::Zimbre {

void ClassTypeReference::warnOfUnknown() const {
    static ILog& log = LogMan::getClassLogger<ClassTypeReference>();
    log.w("'{0}' was referenced but class type was not found.", {_classRef});
}

}  // namespace Kelvra::Zimbre
