#pragma once
#include "slots/v2/engine/win/WinControllerDefaultV2.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine001 {

using namespace Framework;

// Shows wins together with the wilds that have spread over a whole reel and stand above its symbols.
class Machine001WinController : public WinControllerMultiLineV2 {
public:
    OrderedMap<int, Ref<SymbolAnimatorAbstractV2>>
        ExpandedWilds;  // by the index of their reel; hidden until they spread

protected:
    Routine playWinLineImpl_co(WinDataV2 win) override;
    Routine resetImpl_co() override;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine001
