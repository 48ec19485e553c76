#pragma once
#include "core/commands/CommandExecutionOperation.h"

namespace Kelvra::Zimbre {

// One step of a list of commands, with the builds in which it runs.
struct CommandSwitcher {
    const CommandKind* CommandClass = nullptr;
    bool IsEnabled = false;  // in development builds
    bool IsEnabledProd = false;

    template <class C>
    static CommandSwitcher Create(bool enableInDev, bool enableInProd) {
        return {&CommandKind::of<C>(), enableInDev, enableInProd};
    }
};

}  // namespace Kelvra::Zimbre
