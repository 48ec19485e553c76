#pragma once
#include "slots/engine/paytable/PaytableWidget.h"

namespace Kelvra::Pyxa::Slots {

// Makes the usual pages of a machine from its mathematics.
void addPages(PaytableWidget& paytable, const PaytableWidgetData& machine);

}  // namespace Kelvra::Pyxa::Slots
