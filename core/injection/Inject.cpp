/*
 * Chains each need into its owner's list as the member is constructed, for the injector to walk
 * later.
 */
#include "core/injection/Inject.h"

namespace pyxa {

InjectionPoint::InjectionPoint(Injectable* owner, const std::type_info& type, InjectionObligationType obligation,
                               Take take)
    : _type(&type), _take(take), _obligation(obligation) {
    // Appending at the tail keeps a base class's needs before the derived ones.
    InjectionPoint** last = &owner->_firstPoint;
    while (*last) last = &(*last)->_next;
    *last = this;
}

}  // namespace pyxa
