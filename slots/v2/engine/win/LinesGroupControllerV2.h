#pragma once
#include "slots/v2/engine/math/SlotLineV2.h"
#include "slots/v2/engine/win/LineViewV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// All pay lines of a machine.
class LinesGroupControllerV2 : public Component {
public:
    OrderedMap<std::string, Ref<LineViewV2>> Lines;  // by the line's name

    OperationPtr showLine(const SlotLineV2& line);
    OperationPtr hideLine(const SlotLineV2& line);
    virtual std::vector<OperationPtr> showLines(const std::vector<const SlotLineV2*>& lines);
    virtual std::vector<OperationPtr> hideAll();
    void reset();
};

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
