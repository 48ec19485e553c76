#pragma once
#include <limits>

#include "engine/scene/RefField.h"
#include "engine/ui/Label.h"

namespace pyxa {

using namespace engine;

// A number on the front panel: the bet, or what the game has won so far.
class FrontPanelMeterDisplay : public Component {
public:
    static constexpr std::int64_t EMPTY = std::numeric_limits<std::int64_t>::min();  // shows nothing

    Ref<Label> text;

    std::int64_t value() const { return _value; }
    void setValue(std::int64_t value);

    void members(Members& m) override { m("text", text); }
    void onCreate() override { setValue(0); }

private:
    std::int64_t _value = 0;
};

}  // namespace pyxa
