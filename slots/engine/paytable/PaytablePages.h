#pragma once
#include "slots/engine/paytable/PaytableWidget.h"

namespace pyxa {

// Makes the usual pages of a machine from its mathematics.
void addPages(PaytableWidget& paytable, const PaytableWidgetData& machine);

}  // namespace pyxa
