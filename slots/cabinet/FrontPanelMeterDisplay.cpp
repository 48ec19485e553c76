/*
 * Keeps a number and shows it as a price, or blank for EMPTY; without a label it is only kept.
 */
#include "slots/cabinet/FrontPanelMeterDisplay.h"

#include "core/utility/StringUtil.h"

namespace pyxa {

void FrontPanelMeterDisplay::setValue(std::int64_t value) {
    _value = value;
    if (text) text->setText(value == EMPTY ? "" : StringUtil::getPriceFormat(value));
}

}  // namespace pyxa
