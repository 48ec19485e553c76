#pragma once
#include "slots/engine/math/SlotLine.h"
#include "slots/engine/win/LineView.h"

namespace pyxa {

// All pay lines of a machine.
class LinesGroupController : public Component {
public:
    OrderedMap<std::string, Ref<LineView>> Lines;  // by the line's name

    OperationPtr showLine(const SlotLine& line);
    virtual std::vector<OperationPtr> showLines(const std::vector<const SlotLine*>& lines);
    virtual std::vector<OperationPtr> hideAll();
    void reset();
};

}  // namespace pyxa
