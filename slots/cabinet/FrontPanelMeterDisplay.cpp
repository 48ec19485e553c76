#include "slots/cabinet/FrontPanelMeterDisplay.h"

#include "core/utility/StringUtil.h"

namespace Pyxa::Slot {

void FrontPanelMeterDisplay::setValue(std::int64_t value) {
    _value = value;
    if (text) text->setText(value == EMPTY ? "" : Kelvra::Zimbre::StringUtil::GetPriceFormat(value));
}

}  // namespace Pyxa::Slot
