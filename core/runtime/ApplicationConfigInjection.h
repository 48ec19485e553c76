#pragma once
#include "core/operations/Namespaces.h"
#include "engine/base/Members.h"

namespace Kelvra::Zimbre {

// Settings of the app as a whole.
struct ApplicationConfigInjection {
    float ApplicationExpiry = 60;  // seconds in the background after which the game begins anew

    void members(Members& m) { m("ApplicationExpiry", ApplicationExpiry); }
};

}  // namespace Kelvra::Zimbre
