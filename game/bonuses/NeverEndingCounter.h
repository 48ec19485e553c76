#pragma once
#include "engine/ui/Button.h"
#include "game/bonuses/DigitCounter.h"

namespace pyxa {

class NeverEndingBonus;

// Shows how the never-ending bonus grows, and collects it when it is pressed. Where there is none yet it isn't seen.
class NeverEndingCounter : public Component {
public:
    static NeverEndingCounter& build(SceneObject& parent, Vec2 at, NeverEndingBonus& bonus);

    void onUpdate() override;

private:
    void onClicked(Button&);
    void onExplain(Button&) { explain(); }
    void explain();

    Ref<NeverEndingBonus> _bonus;
    Ref<SceneObject> _panel;
    Ref<DigitCounter> _digits;
    Ref<Button> _button;
    double _nextStep = 0;
};

}  // namespace pyxa
