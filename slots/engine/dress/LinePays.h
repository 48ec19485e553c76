#pragma once
#include "engine/ui/Label.h"
#include "slots/engine/game/SlotGameController.h"

namespace pyxa {

// What the line pays that is just shown alone, above the win meter: "Line 3 Pays 1,500". Old-timers tell it where the
// meter alone would not. Meanwhile those with many lines say how many.
class LinePays : public Component {
public:
    explicit LinePays(SlotGameController& game);

private:
    void tell(const WinData& shown);
    void hush();
    std::string textOf(const Combo& win) const;
    std::int64_t timesOf(const Combo& win) const;  // that its symbols have multiplied it
    const RuleSet* setOf(const Combo& win) const;  // that has found it

    SlotGameController& _game;
    Ref<Label> _text;
};

}  // namespace pyxa
