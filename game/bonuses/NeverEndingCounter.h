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
    SceneObject& button() const { return _button->object(); }
    void collect();
    void explain();  // how much it can become

private:
    void onClicked(Button&) { collect(); }
    void onExplain(Button&) { explain(); }

    Ref<NeverEndingBonus> _bonus;
    Ref<SceneObject> _panel;
    Ref<DigitCounter> _digits;
    Ref<Button> _button;
    double _nextStep = 0;
};

}  // namespace pyxa
