#pragma once
#include "slots/engine/win/WinControllerDefault.h"

namespace Kelvra::Pyxa::Slots::Machine001 {


// Shows wins together with the wilds that have spread over a whole reel and stand above its symbols.
class Machine001WinController : public WinControllerMultiLine {
public:
    OrderedMap<int, Ref<SymbolAnimatorAbstract>>
        ExpandedWilds;  // by the index of their reel; hidden until they spread

protected:
    Routine playWinLineImpl_co(WinData win) override;
    Routine resetImpl_co() override;
};

}  // namespace Kelvra::Pyxa::Slots::Machine001
