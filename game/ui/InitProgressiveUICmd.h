#pragma once
#include "game/ui/IPyxaUIManager.h"
#include "core/commands/Command.h"

namespace Kelvra::Pyxa {

// A step of the game's start: puts up the jackpots' meters. Those of machines stay hidden until one is entered.
class InitProgressiveUICmd : public AsyncCommand {
    Routine ExecAsync() override;
    Routine present(WidgetName name, WidgetDisplayOptions options);

    Inject<IPyxaUIManager> _uiManager{this};
};

}  // namespace Kelvra::Pyxa
