#pragma once
#include "slots/v2/engine/paytable/PaytableWidgetV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// Makes the usual pages of a machine from its mathematics.
void addPages(PaytableWidgetV2& paytable, const PaytableWidgetData& machine);

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
